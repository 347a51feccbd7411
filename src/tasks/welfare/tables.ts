import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'welfare_data_json';

/** A row that belongs to every cycle of an inclusive range. */
interface Cyclic {
  cycle_start: number;
  cycle_end: number;
}

const isOfCycle = ({ cycle_start, cycle_end }: Cyclic, cycle: number) => cycle_start <= cycle && cycle <= cycle_end;

export interface SignInRow extends Cyclic {
  sign_type: number;
  /** The place in the grid, or the days in a row that open the box. */
  day: number;
  award: ConfigReward[];
}

export const signInRows = defineRows<SignInRow>(TABLE, '1');

export const signInRowsOf = (signType: number, cycle: number): SignInRow[] =>
  signInRows
    .rows()
    .filter((row) => row.sign_type === signType && isOfCycle(row, cycle))
    .sort((a, b) => a.day - b.day);

export interface MonthCardRow {
  month_id: number;
  name: string;
  /** The yuan to be recharged for it. */
  price: number;
  days: number;
  /** Each day. */
  award: ConfigReward[];
}

export const monthCardRows = defineRows<MonthCardRow>(TABLE, '2');

export interface GiftRow extends Cyclic {
  gift_type: number;
  /** Also the product that buys it. */
  gift_id: number;
  name: string;
  lev: number;
  sort: number;
  /** In yuan. */
  price: number;
  gold: number;
  /** How many can be bought in a cycle. */
  purchase_time: number;
  award: ConfigReward[];
}

export const giftRows = defineRows<GiftRow>(TABLE, '3');

export const giftRowsOf = (giftType: number, cycle: number, level: number): GiftRow[] =>
  giftRows
    .rows()
    .filter((row) => row.gift_type === giftType && isOfCycle(row, cycle) && row.lev <= level)
    .sort((a, b) => a.sort - b.sort);

export interface FundRow {
  id: number;
  /** The grade, whose description and price each of its rows carries. */
  type: number;
  level: number;
  award: ConfigReward[];
  text: string;
  price: number;
}

export const fundRows = defineRows<FundRow>(TABLE, '5');

export const fundRowsOf = (grade: number): FundRow[] => fundRows.rows().filter(({ type }) => type === grade);

/** By grade; `id` is the product that buys it. */
export const fundGrades = defineRows<{ type: number; id: number }>(TABLE, '6');

export const freeGifts = defineRows<{ award: ConfigReward[] }>(TABLE, 'free');
export const FreeGift = { daily: 1, share: 2 } as const;

export interface GrowGiftRow {
  id: number;
  gift_id: number;
  gift_type: number;
  /** For servers opened within these times. */
  opentime_min: number;
  opentime_max: number;
  /** The total recharge that lets it be bought, and that from which it is listed. */
  price: number;
  show_price: number;
  /** Its worth and its price, in gold. */
  original_price: number;
  present_price: number;
  purchase_time: number;
  lev: number;
  sign: number;
  award: ConfigReward[];
}

export const growGiftRows = defineRows<GrowGiftRow>('grow_gift_data_json', '1');

export const growGiftRowsOf = (money: number, openTime: number): GrowGiftRow[] =>
  growGiftRows
    .rows()
    .filter((row) => money >= row.show_price && row.opentime_min <= openTime && openTime <= row.opentime_max);

export interface PrivilegeRow {
  id: number;
  name: string;
  /** Markup. */
  desc: string;
  box_num: number;
  color: number;
  /** How long it lasts: 0 for good, 1 a week, 2 a month, 3 fifteen days. */
  limit: number;
  /** The price in gold; empty for a pack that is bought with money. */
  loss: ConfigReward[];
  /** An item that stands for the privilege among the contents; 0 for none. */
  desc_item: number;
  award: ConfigReward[];
  lev: number;
  sort: number;
}

export const privilegeRows = defineRows<PrivilegeRow>('privilege_data_json', '1');
