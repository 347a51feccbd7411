/*
 * Shows the price and the goods of a draw for gold in a modal popup and passes the answer to the
 * controller's gold part. The window keeps no state of the draw; both lines arrive by event.
 */
import { ViewUiBase } from '#framework';
import { button, defineSkin, dialog, label, panel, picture, row, text } from '#ui';
import { CostIcon } from '../drawRules';
import { RecruitCtrl } from '../RecruitCtrl';

const skin = defineSkin(
  'recruit/RecruitGoldTipsSkin',
  dialog(
    { title: '提示', gap: 24 },
    panel(
      { width: '100%', padding: [32, 12], gap: 16 },
      row({ gap: 4 }, text('是否消耗'), picture(CostIcon.gold, { size: 40 }), label('label1')),
      label('label2'),
    ),
    row({ gap: 40 }, button('cancleBtn', '取消'), button('confirmBtn', '确定', { tone: 'primary' })),
  ),
);

/** Asks the player to confirm a draw for gold. */
export class RecruitGoldTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = RecruitCtrl.gInst();
    const { label1, label2, closeBtn, cancleBtn, confirmBtn } = this.parts;
    this.popup({ modal: true });
    for (const button of [closeBtn, cancleBtn]) this.tap(button, () => ctrl.gold.closeTips());
    this.tap(confirmBtn, () => ctrl.gold.confirmGoldRecruit());
    this.aDEvtLit(ctrl, 'UPDATE_TIPS_VIEW_EVT', (priceLine, goodsLine) => {
      // The lines carry font tags, such as the red for too little gold, so they must be set as
      // markup and not as plain text.
      label1.markup = priceLine;
      label2.markup = goodsLine;
    });
  }
}
