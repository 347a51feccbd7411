import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { DrawPrices, Prize } from '#kit/draw/drawRules';
import type { PointsWare } from '../pointsShop';

const TABLE = 'activity_east_han_data_json';

/** The item that can pay for a kit draw instead of gold. */
export const KIT_KEY = 1000190;

export const KitClass = { red: 1, orange: 2, purple: 3, other: 4 } as const;

export const CLASS_NAMES: Record<number, string> = { 1: '红色锦囊', 2: '橙色锦囊', 3: '紫色锦囊', 4: '其他' };

export interface KitPeriod extends DrawPrices {
  unique_id: number;
  activity_name: string;
  /** The rules, as markup. */
  desc: string;
  /** The five items that the page presents. */
  show_item: number[];
  /** The id of the hero whose sample fight the page shows. */
  record_id: number;
  stages: { stage: number; items: ConfigReward[] }[];
}

export interface KitPrize extends Prize {
  unique_id: number;
  /** The prize's class, as a `KitClass`. */
  type: number;
  /** 1 for a featured silk bag, otherwise 0. */
  is_up: number;
}

/** Each run of the kit draw, keyed by `unique_id`. */
export const kitPeriods = defineRows<KitPeriod>(TABLE, '1');
export const kitPrizes = defineRows<KitPrize>(TABLE, '5');
/** The items in the kit draw's shop, keyed by `shop_id`. */
export const kitWares = defineRows<PointsWare>(TABLE, '6');

export const poolOf = (uniqueId: number): KitPrize[] =>
  kitPrizes.rows().filter(({ unique_id }) => unique_id === uniqueId);
