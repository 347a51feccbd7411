/*
 * Shows the goods that the boss score can buy and closes itself when the activity leaves the
 * calendar. Opening the window requests the offers; the score comes from the boss state that
 * ActivityBoss holds. A purchase goes back through that part, whose events redraw the list.
 */
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { RoleCtrl, ViewUiBase } from '#framework';
import { ExchangeShop } from '#kit/exchange/ExchangeShop';
import { pageBanner } from '#kit/hub/pageBanner';
import { defineSkin, screenFrame, widget } from '#ui';
import { bannerOf, GiftActivity, giftArt } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';

const [ACTIVITY] = GiftActivity.boss;

const skin = defineSkin(
  'swingGift/HyBossShopSkin',
  screenFrame({ title: '积分商城' }, pageBanner(), widget('shop', ExchangeShop, { width: '100%', height: '100%' })),
);

/** The shop where players spend the score that they won against the boss. */
export class HyBossShopMainUi extends ViewUiBase.of(skin) {
  private readonly boss = SwingGiftCtrl.gInst().boss;

  constructor() {
    super();
    const calendar = CalendarCtrl.gInst();
    this.parts.banner.source = bannerOf(ACTIVITY);
    this.tap(this.parts.backBtn, this.onHide);
    this.aDEvtLit(this.boss, 'EVT14', this.showShop);
    this.aDEvtLit(this.boss, 'EVT11', this.showShop);
    // Any calendar change triggers this, so check that this activity is really gone before
    // closing.
    this.aDEvtLit(calendar, 'change', () => {
      if (!calendar.exists(ACTIVITY)) this.onHide();
    });
  }

  override onShow(): void {
    this.boss.send19316();
  }

  private showShop(): void {
    const { scmd19313Data: state, scmd19316Data: shop } = this.boss;
    // The offers and the score come in separate replies, in either order. Nothing is drawn until
    // both are there, and the later one's event completes the window.
    if (!state || !shop) return;
    const money = { icon: giftArt('score'), owned: state.score };
    const goods = shop.buy_list.map((offer) => ({
      gives: [{ base_id: offer.gain_bid, num: offer.gain_num }],
      costs: [{ ...money, num: offer.cost_num }],
      limits: [{ kind: 'personal', max: offer.limit_num, used: offer.had_num } as const],
      locked: RoleCtrl.gInst().level < offer.buy_lev ? `${offer.buy_lev}级可购` : undefined,
      isBargain: offer.is_value === 1,
      // The reply to this command updates the offer's `had_num` and sends EVT14, which redraws the
      // limit.
      buy: (num: number) => this.boss.send19317(offer.shop_id, num),
    }));
    this.parts.shop.show({ goods, money, end_time: shop.end_time });
  }
}
