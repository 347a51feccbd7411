/*
 * Draws a shop page for an activity, with its banner, prices and limits. When the page shows, it
 * asks for the shop; the reply comes back as EVT1 and is turned into rows for the ExchangeShop
 * widget. A purchase goes out through the controller, whose reply handler asks for the shop again,
 * so the same event also brings the new counts.
 */
import { gLang, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { BASE_ID_GOLD, BASE_ID_HELP } from '#items/PropsConst';
import { ExchangeShop } from '#kit/exchange/ExchangeShop';
import { type ExchangeGoods, isSoldOut } from '#kit/exchange/offers';
import { pageBanner } from '#kit/hub/pageBanner';
import { SteadyRows } from '#kit/pack/SteadyRows';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, widget } from '#ui';
import { bannerOf, GiftActivity, GiftText } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';

type Row = RecvRecord<19089>['list'][number] & { red?: boolean };

const skin = defineSkin(
  'midAutumnActivity/YbShopSk',
  { layout: 'column', gap: 4 },
  pageBanner(),
  widget('shop', ExchangeShop, { width: '100%', height: '100%' }),
);

function goodsOf(row: Row, buy: (id: number, num: number) => void): ExchangeGoods {
  const limits = (['daily', 'personal', 'server'] as const).map((kind) => {
    const max = row[`${kind}_limit`];
    // The server sends what is left, but the widget takes what is used: a limit of 5 with 4 left
    // gives 1.
    return { kind, max, used: max - row[`${kind}_left`] };
  });
  const { id, title, consume_list, exchange_list, red } = row;
  return { title, limits, costs: consume_list, gives: exchange_list, isRed: red, buy: (num) => buy(id, num) };
}

/** The base of two pages: the gold shop and the help-point shop. */
export class ActivityShopPage extends ViewUiBase.of(skin) {
  private readonly isGoldShop: boolean;
  private readonly rows = new SteadyRows<{ id: number; goods: ExchangeGoods }>(this, ({ id }) => id);

  constructor(activityId: number) {
    super();
    const { banner, tipsBtn } = this.parts;
    this.isGoldShop = activityId === GiftActivity.goldShop[0];
    banner.source = bannerOf(activityId);
    tipsBtn.visible = !this.isGoldShop;
    this.tap(tipsBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(GiftText.helpPoints) }));
  }

  override onHide(): void {
    // A row that sells out keeps its place while the page is open. Arranging on hiding puts the
    // rows in their new order for the next opening, before any reply.
    this.rows.arrange();
  }

  protected show(
    { list, end_time }: { list: readonly Row[]; end_time: number },
    buy: (id: number, num: number) => void,
  ) {
    // toSorted copies the reply's list, which stays as it came. The second sort is stable, so ids
    // still rise within both groups: with 1 sold out, 1, 2, 3 becomes 2, 3, 1.
    const rows = list
      .toSorted((a, b) => a.id - b.id)
      .map((row) => ({ id: row.id, goods: goodsOf(row, buy) }))
      .sort((a, b) => Number(isSoldOut(a.goods)) - Number(isSoldOut(b.goods)));
    this.rows.show(rows, (placed) => {
      const goods = placed.map((row) => row.goods);
      this.parts.shop.show({ goods, end_time, isWide: true, money: this.isGoldShop ? BASE_ID_GOLD : BASE_ID_HELP });
    });
  }
}

/** The page of the gold shop. */
export class YbShop extends ActivityShopPage {
  private readonly ctrl = SwingGiftCtrl.gInst();

  constructor(private readonly activityId: number) {
    super(activityId);
    this.aDEvtLit(this.ctrl, 'EVT1', (shop) => this.show(shop, (id, num) => this.ctrl.shop.sd19090(id, num)));
  }

  override onShow(): void {
    this.ctrl.shop.sd19089(this.activityId);
  }
}
