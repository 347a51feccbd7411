/*
 * Shows how much of the recharge rebate is left and leads the player to a place to spend. The data
 * comes with `EVT22`, which `CityOffers` sends for each reply to 19088. The button passes the
 * offer back to `btnBuy`, which closes this window and chooses the destination.
 */
import { ViewUiBase } from '#framework';
import { button, defineSkin, dialog, group, label, picture, text } from '#ui';
import { giftArt } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { countdownText } from '../../views/countdownText';

const skin = defineSkin(
  'desenoActivity/XrscActSk',
  dialog(
    { title: '新人特惠' },
    group(
      picture(giftArt('rebate'), { width: 552, height: 220 }),
      label('percentLab', { style: 'banner', width: 280, align: 'center', right: 0, bottom: 32 }),
    ),
    text('活动期间任意充值，按比例额外返还元宝，返完为止。', { style: 'small' }),
    label('goldLab', { style: 'accent', fontSize: 28 }),
    button('goBtn', '前往充值', { tone: 'primary', size: 'large' }),
    label('timeLab', { style: 'note' }),
  ),
);

/** The window of the recharge rebate. */
export class XrscActUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = SwingGiftCtrl.gInst();
    const { window, closeBtn, percentLab, goldLab, goBtn, timeLab } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(ctrl, 'EVT22', (offer) => {
      // `percent` counts in tens: 5 means 50%.
      percentLab.text = `${offer.percent}0%`;
      goldLab.text = `剩余元宝：${offer.left_gold}`;
      // Once `left_gold` is down to 0, recharging returns nothing more, so the button is disabled
      // and says so.
      goBtn.enabled = offer.left_gold > 0;
      goBtn.label = offer.left_gold > 0 ? '前往充值' : '已领完';
      this.countdown(timeLab, offer.end_time, { format: countdownText });
      // Bound anew for each offer, as `btnBuy` reads the activity and the month and week flags
      // from it.
      this.tap(goBtn, () => ctrl.offers.btnBuy(offer));
    });
  }
}
