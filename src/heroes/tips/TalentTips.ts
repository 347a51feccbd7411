/*
 * Lists a hero's talents in a popup, one row for each line that EVT5 brings.
 */
import { ViewUiBase } from '#framework';
import { tipsPanel } from '#items/tips/tipsPanel';
import { defineSkin, heading, scrollList } from '#ui';
import { TalentTipsItemRenderer } from './TalentTipsItemRenderer';
import { TipsCtrl } from './TipsCtrl';

const skin = defineSkin(
  'tips/TalentTipsSkin',
  tipsPanel(
    heading('', '武将天赋'),
    scrollList('talentList', TalentTipsItemRenderer, { width: '100%', maxHeight: 720, gap: 8, virtual: false }),
  ),
);

/** The talents of a hero. */
export class TalentTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = TipsCtrl.gInst();
    this.popup({ close: this.parts.closeBtn });
    this.setMaskClickFunc(() => ctrl.closeAllTips());
    // TipsCtrl.showTalentTips() sends this only with at least one line, so the popup needs no note
    // for an empty list.
    this.aDEvtLit(ctrl, 'EVT5', (lines) => {
      this.parts.talentList.items = lines;
    });
  }
}
