import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/**
 * A table column with several entries: a list, or an object with the keys "0", "1" and so on. Read either with
 * `Object.values`.
 */
type Listed<Entry> = readonly Entry[] | Readonly<Record<string, Entry>>;

/** The price of a purchase if the player has bought the good between `min_count` and `max_count` times before. */
export interface TierRow {
  min_count: number;
  max_count: number;
  /** The price in tenths of the usual one; 0 for no discount. */
  discount: number;
  /** The price. Shops show its first entry. */
  loss: Listed<ConfigReward>;
}

/** A good of a currency shop. A limit of 0 means that there is none. */
export interface GoodsRow {
  id: number;
  shop_type: number;
  /** The `shop_type` without its last two digits. */
  tab: number;
  page: number;
  page_name: string;
  sort: number;
  base_id: number;
  /** The number of items in one purchase. */
  num: number;
  bind: number;
  lv_limit: number;
  vip_limit: number;
  /** Daily purchase limit. The client goes by the server's `today_buy_count_max` instead. */
  limit: number;
  /** Weekly purchase limit. */
  week_limit: number;
  /** Lifetime purchase limit. */
  total_limit: number;
  /** 1 if the shop says above the price how many fragments the player has, and how many a hero needs. */
  player_own: number;
  /**
   * The condition for buying the good, in words. It is shown instead of the limit until the player meets the condition.
   */
  shop_desc: string;
  today_buy_loss: Listed<TierRow>;
}

export const goodsRows = defineRows<GoodsRow>('shop_data_json', '1');

/** Something that may be on sale in a shop whose goods the server draws. */
export interface Stock {
  /** The id of an item. With a group and a quality, it can be any item that has both. */
  item: number | { group: number; color: number };
  num: number;
  /** The price before any discount. */
  price: ConfigReward;
  weight: number;
  lev: number;
  /** If set, the item is always on sale, at this position. */
  pos?: number;
}

export interface RefreshShopRow {
  shop_type: number;
  /** The price for drawing new goods once the free refreshes are used up. */
  refresh_loss_1: Listed<ConfigReward>;
  /** The number of paid refreshes per day. */
  total_refresh: number;
  /** How many free refreshes a player can save up. */
  total_free_refresh: number;
  /** How many seconds it takes until the player gets another free refresh. */
  free_refresh_time: number;
  size: number;
  /** The possible discounts, of which each good gets one. 0 is the full price. */
  discounts: number[];
  stock: Stock[];
}

export const refreshShopRows = defineRows<RefreshShopRow>('shop_data_json', 'refresh_shop');
