import { ModelBase } from '#framework';
import type { ConfigReward } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { parseGoods, type RefreshGoods, type RefreshShopList, type ShopGoods } from './goodsRules';
import { marketTab, tabType } from './ShopConst';
import { goodsRows, refreshShopRows } from './tables';

export interface ShopEvents {
  /** A purchase in any shop has gone through. */
  bought: [purchase: RecvRecord<12101>];
  /** The counters of some shop have arrived. */
  SHOP_DATA_UPDATE: [];
  /** Something has been bought. */
  SHOP_DATA_SINGLE: [purchase: RecvRecord<12101>];
  /** The quantity-buy window is to offer this. */
  SHOP_BUS_EVT: [goods: ShopGoods | RefreshGoods];
  /** A shop has drawn other goods. */
  REFRESH_SHOP_UPDATE: [type: number];
  /** One of the drawn goods has been bought. */
  REFRESH_SHOP_SINGLE: [pos: number];
}

export class ShopModel extends ModelBase<ShopEvents> {
  /** The tab at which a shop window opens: a `tabType` or a `kfTabType`. */
  currentMain: number = tabType.Normal;
  /** The same for the market. */
  marketTab: number = marketTab.Spirit;
  /** The shop types that light the city's dot. */
  readonly redShops = new Set<number>();
  private goods: ShopGoods[] | undefined;
  private readonly refreshLists = new Map<number, RefreshShopList>();

  /** Every good, by ascending id. All holders share these records, so all see their counters. */
  getShopConfig(): readonly ShopGoods[] {
    this.goods ??= goodsRows.rows().map(parseGoods);
    return this.goods;
  }

  getRefreshShopDataByType(type: number): Readonly<RefreshShopList> | undefined {
    return this.refreshLists.get(type);
  }

  /** What a paid refresh costs. */
  getRefreshConsumeConfig(type: number): ConfigReward | undefined {
    return Object.values(refreshShopRows.row(type)?.refresh_loss_1 ?? [])[0];
  }

  updateRefreshShopList(reply: RecvRecord<12110>): void {
    const list = reply.list.map((goods) => ({ ...goods, type: reply.type })).sort((a, b) => a.pos - b.pos);
    this.refreshLists.set(reply.type, { ...reply, list });
  }

  clear(): void {
    this.goods = undefined;
    this.refreshLists.clear();
    this.redShops.clear();
    this.currentMain = tabType.Normal;
    this.marketTab = marketTab.Spirit;
  }
}
