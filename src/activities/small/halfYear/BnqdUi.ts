/*
 * Fills the popup for the half-year gift from the state that its controller holds. A tap on the
 * button only sends the claim; once the server accepts it, the controller sets the status to 1 and
 * sends 'e1', and that event redraws the window with the button disabled.
 */
import { timeLeftText, ViewUiBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { RewardRow } from '#items/widgets/RewardRow';
import { button, defineSkin, dialog, label, markRed, panel, picture, widget } from '#ui';
import { posterProps, smallPicture } from '../pictures';
import { BnqdCtrl } from './BnqdCtrl';

const skin = defineSkin(
  'bnqd/BnqdSkin',
  dialog(
    { title: '半年庆典', gap: 12 },
    picture(smallPicture('halfYear'), posterProps),
    panel(
      { tone: 'well', width: '100%', align: 'center' },
      widget('goods', RewardRow, { slotScale: 1 }),
      label('giftLab', { style: 'strong' }),
    ),
    label('timeLab', { style: 'accent' }),
    button('getBtn', '领取', { tone: 'primary', size: 'large' }),
  ),
);

/** The window of the half-year gift. */
export class BnqdUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BnqdCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.tap(this.parts.getBtn, () => this.ctrl.send19361());
    this.aDEvtLit(this.ctrl, 'e1', this.draw);
    // The reply may have come before the window opened, so draw once now. Without data, draw
    // returns early and the next 'e1' fills the parts.
    this.draw();
  }

  private draw(): void {
    const { goods, giftLab, timeLab, getBtn } = this.parts;
    if (!this.ctrl.gActInfo) return;
    const { gift, end_time, reward_status } = this.ctrl.gActInfo;
    const [first] = gift;
    goods.show(gift);
    // Names only the first reward; an id without an item row leaves the name blank but keeps the
    // count.
    if (first) giftLab.text = `${itemConfigs.row(first.base_id)?.name ?? ''}  x${first.quantity}`;
    this.countdown(timeLab, end_time, { format: timeLeftText });
    getBtn.label = reward_status ? '已领取' : '领取';
    getBtn.enabled = !reward_status;
    // The mark also needs role level 50: at level 49 an unclaimed gift has an enabled button and
    // no mark.
    markRed(getBtn, this.ctrl.redStatus);
  }
}
