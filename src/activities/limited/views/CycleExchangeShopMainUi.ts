/*
 * Builds a tabbed window from the rows of `exchanges`, with a shop page behind each tab. A page
 * requests the state of its exchange when it is shown. The SCMD_19024 answer is then joined with
 * the goods tables and handed to the shop widget, whose buy callbacks send 19025. Tab visibility
 * is read from the calendar, so the hub refreshes whenever the calendar changes.
 */
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { daysAfter } from '#engine/time/calendar';
import { DAY } from '#engine/time/units';
import { RoleCtrl, ViewUiBase } from '#framework';
import { pointsOf } from '#items/points';
import { itemConfigs } from '#items/tables';
import { ExchangeShop } from '#kit/exchange/ExchangeShop';
import type { ExchangeGoods } from '#kit/exchange/offers';
import { pageBanner } from '#kit/hub/pageBanner';
import { TabbedHub } from '#kit/hub/TabbedHub';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, widget } from '#ui';
import { exchangeBanner } from '../LimitedConst';
import { StallsCtrl } from '../StallsCtrl';
import { exchangeGoods, exchanges } from '../tables';

const skin = defineSkin(
  'desenoActivity/CycleExchangeShopSkin',
  { layout: 'column', gap: 0 },
  pageBanner(),
  widget('shop', ExchangeShop, { width: '100%', height: '100%' }),
);

class CycleExchangeShopUi extends ViewUiBase.of(skin) {
  private readonly ctrl = StallsCtrl.gInst();

  constructor(private readonly activityId: number) {
    super();
    this.parts.banner.source = exchangeBanner(activityId);
    this.aDEvtLit(this.ctrl, 'SCMD_19024', this.showGoods);
  }

  override onShow(): void {
    this.ctrl.send19024(this.activityId);
  }

  private showGoods({ activity_id, item_num, buy_list, end_time }: RecvRecord<19024>): void {
    // Pages of other exchanges listen to the same controller, so an answer for another id must not
    // overwrite these goods.
    const row = exchanges.row(activity_id);
    if (!row || activity_id !== this.activityId) return;
    const money = { icon: pointsOf({ base_id: row.item_id }).icon, owned: item_num };
    // An id without a row in `exchangeGoods` yields an empty array, which `flatMap` drops, so the
    // rest of the shop still shows.
    const goods = row.list
      .flatMap((id) => exchangeGoods.row(id) ?? [])
      .map(({ id, award, price, purchase_times, level, value }): ExchangeGoods => {
        // Goods that are not in `buy_list` count as bought 0 times.
        const used = buy_list.find(({ shop_id }) => shop_id === id)?.num ?? 0;
        return {
          gives: award,
          costs: [{ ...money, num: price }],
          isBargain: value === 1,
          limits: [{ kind: 'personal', max: purchase_times, used }],
          locked: RoleCtrl.gInst().level < level ? `${level}级可购` : undefined,
          buy: (count) => this.ctrl.send19025(activity_id, id, count),
        };
      });
    // `delay` is divided by DAY because `daysAfter` counts in days: a delay of 2 * DAY keeps the
    // shop open for two days after `end_time`.
    this.parts.shop.show({ goods, money, end_time: daysAfter(end_time, row.delay / DAY) });
  }
}

/** The shops of all exchanges that are on the calendar. Each has a tab with the name of its token. */
export class CycleExchangeShopMainUi extends TabbedHub {
  constructor() {
    const calendar = CalendarCtrl.gInst();
    super(
      '活动商店',
      exchanges.rows().map(({ activity_id: id, item_id }) => ({
        id,
        caption: itemConfigs.row(item_id)?.name ?? '',
        page: () => new CycleExchangeShopUi(id),
        // The calendar is asked anew at each call, so a refresh picks up exchanges that have
        // started or ended.
        isShown: () => calendar.exists(id),
      })),
      StallsCtrl.gInst().shownExchange,
    );
    this.aDEvtLit(calendar, 'change', this.refresh);
  }
}
