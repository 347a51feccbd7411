/*
 * Shows the packs of the limited shop with a slogan and a countdown. The window sends no request
 * itself: it draws whatever `EVT25` brings. `CityOffers` sends that event for each reply and again
 * after a purchase, which updates the counts here.
 */
import { timeLeftText, ViewUiBase } from '#framework';
import { PaidPackRow } from '#kit/pack/PaidPackRow';
import { defineSkin, dialog, label, list, picture } from '#ui';
import { giftArt } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';

const SLOGAN = '超值特惠限时贩售，错过商会就不知何时才会遇上了！';

const skin = defineSkin(
  'limitDt/LimitDtSkin',
  dialog(
    { title: '限购商店', width: 700, gap: 8 },
    picture(giftArt('limitedShop'), { width: 552, height: 220 }),
    label('sloganLab', { style: 'small' }),
    list('packs', PaidPackRow, { width: '100%', gap: 4 }),
    label('timeLab', { style: 'note' }),
  ),
);

/** The window of the limited shop. */
export class LimitDtUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = SwingGiftCtrl.gInst();
    const { window, closeBtn, sloganLab, packs, timeLab } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(ctrl, 'EVT25', ({ activity_id, slogan, list, end_time }) => {
      // The standard slogan stands in when the server sends an empty one.
      sloganLab.text = slogan || SLOGAN;
      this.countdown(timeLab, end_time, { format: timeLeftText });
      // An empty list leaves the rows as they are; the slogan and the countdown have been updated
      // by then.
      if (list.length === 0) return;
      packs.items = list.map(({ charge_id, gift_name, origin, price, buy_times, limit, items }) => ({
        name: gift_name,
        flag: `价值${origin}元`,
        contents: items,
        limit: `限购：${buy_times}/${limit}次`,
        price: `${price} 元抢购`,
        closed: buy_times >= limit && '已购买',
        // `ctrl.packs` checks that the activity is open before it starts the payment.
        buy: () => ctrl.packs.buy(activity_id, charge_id),
      }));
    });
  }
}
