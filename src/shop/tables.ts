import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** A column of several entries: a list, or an object keyed "0", "1"... `Object.values` reads both. */
type Listed<Entry> = readonly Entry[] | Readonly<Record<string, Entry>>;

/** The price of a purchase once `min_count` to `max_count` have been made. */
export interface TierRow {
  min_count: number;
  max_count: number;
  /** Tenths of the usual price; 0 for no discount. */
  discount: number;
  /** The first entry is the money that is shown. */
  loss: Listed<ConfigReward>;
}

/** One good of a currency shop. A limit of 0 is none. */
export interface GoodsRow {
  id: number;
  shop_type: number;
  /** The shop type's hundreds. */
  tab: number;
  page: number;
  page_name: string;
  sort: number;
  base_id: number;
  /** Items for one purchase. */
  num: number;
  bind: number;
  lv_limit: number;
  vip_limit: number;
  /** Purchases a day, a week and for ever. The client goes by the server's maxima. */
  limit: number;
  week_limit: number;
  total_limit: number;
  /** 1: the cell shows the fragments owned against those that a hero needs. */
  player_own: number;
  /** Shown in place of the limit while the server says that the good's condition is not met. */
  shop_desc: string;
  today_buy_loss: Listed<TierRow>;
}

export const goodsRows = defineRows<GoodsRow>('shop_data_json', '1');

/** Something that a refresh shop may put out. */
export interface Stock {
  /** An item, or any item of a group and quality. */
  item: number | { group: number; color: number };
  num: number;
  /** Before the discount. */
  price: ConfigReward;
  weight: number;
  lev: number;
  /** Makes it a staple, which always lies at this position. */
  pos?: number;
}

export interface RefreshShopRow {
  shop_type: number;
  /** What a paid refresh costs. */
  refresh_loss_1: Listed<ConfigReward>;
  /** Paid refreshes a day. */
  total_refresh: number;
  /** The most free refreshes that can be saved up, and the seconds that each takes to come back. */
  total_free_refresh: number;
  free_refresh_time: number;
  size: number;
  /** Each good gets one of these; 0 is the full price. */
  discounts: number[];
  stock: Stock[];
}

export const refreshShopRows = defineRows<RefreshShopRow>('shop_data_json', 'refresh_shop');
