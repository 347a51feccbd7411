import { ModelBase } from '#framework';
import type { ConfigReward } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { parseGoods, type RefreshGoods, type RefreshShopList, type ShopGoods } from './goodsRules';
import { marketTab, tabType } from './ShopConst';
import { goodsRows, refreshShopRows } from './tables';

export interface ShopEvents {
  /** The player has bought something in any shop. */
  bought: [purchase: RecvRecord<12101>];
  /** The server has sent how often the player has bought each good of a shop. */
  SHOP_DATA_UPDATE: [];
  /** The player has bought a good, so its purchase counters have changed. */
  SHOP_DATA_SINGLE: [purchase: RecvRecord<12101>];
  /** The good that the quantity dialog should offer. */
  SHOP_BUS_EVT: [goods: ShopGoods | RefreshGoods];
  /** A shop whose goods the server draws has received its goods. */
  REFRESH_SHOP_UPDATE: [type: number];
  /** The player has bought a drawn good. */
  REFRESH_SHOP_SINGLE: [pos: number];
}

export class ShopModel extends ModelBase<ShopEvents> {
  /** The tab with which a shop window opens, as a `tabType` or a `kfTabType`. */
  currentMain: number = tabType.Normal;
  /** The tab with which the market opens. */
  marketTab: number = marketTab.Spirit;
  /** The types of the shops that have a bargain. While there are any, the shop's button in the city has a red dot. */
  readonly redShops = new Set<number>();
  private goods: ShopGoods[] | undefined;
  private readonly refreshLists = new Map<number, RefreshShopList>();

  /**
   * All goods of the currency shops, sorted by id. Every caller gets the same objects, so updated counters are visible
   * everywhere.
   */
  getShopConfig(): readonly ShopGoods[] {
    this.goods ??= goodsRows.rows().map(parseGoods);
    return this.goods;
  }

  getRefreshShopDataByType(type: number): Readonly<RefreshShopList> | undefined {
    return this.refreshLists.get(type);
  }

  /** The price for drawing new goods once the free refreshes are used up. */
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
