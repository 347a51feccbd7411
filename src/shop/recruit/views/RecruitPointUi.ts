/*
 * Shows the hero on offer for recruiting points and whether the player may draw. The controller
 * decides that and sends the result by event; a tap on the button only asks it to draw.
 */
import { ViewUiBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, defineSkin, dialog, group, label, picture, text, widget } from '#ui';
import { POINT_DRAW } from '../RecruitConst';
import { RecruitCtrl } from '../RecruitCtrl';

const skin = defineSkin(
  'recruit/RecruitPointUiSkin',
  dialog(
    { title: '积分招募' },
    group(
      { width: 400, height: 200 },
      picture('ui_radiance', { size: 280, center: true, touchable: false }),
      widget('itemView', ItemSlot, { center: true, scale: 1.3 }),
    ),
    text(`消耗${POINT_DRAW.points}招募积分，必得一名5星武将`, { style: 'strong' }),
    label('noticeLabel', `累计充值满${POINT_DRAW.recharged}元后可招募`, { style: 'bad' }),
    button('recruitBtn', '招募', { tone: 'primary' }),
  ),
);

/** Offers the draw that costs recruiting points. */
export class RecruitPointUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = RecruitCtrl.gInst();
    const { itemView, noticeLabel, recruitBtn, closeBtn } = this.parts;
    this.popup({ black: true, close: closeBtn });
    this.tap(recruitBtn, () => ctrl.pointRecruit());
    this.aDEvtLit(ctrl, 'UPDATE_ITEM_VIEW_EVT', (item, affordable, showsNotice) => {
      // Without an item the slot keeps what it showed before.
      if (item) itemView.showKind(item.base_id);
      // Button and notice are set separately: too few points disable the button without the
      // notice, which is about recharging only.
      recruitBtn.enabled = affordable;
      noticeLabel.visible = showsNotice;
    });
  }
}
