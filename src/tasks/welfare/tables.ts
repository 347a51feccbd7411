import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'welfare_data_json';

/**
 * The sign-in and the packs repeat in numbered cycles. This row applies from `cycle_start` to `cycle_end`, both
 * included.
 */
interface Cyclic {
  cycle_start: number;
  cycle_end: number;
}

const isOfCycle = ({ cycle_start, cycle_end }: Cyclic, cycle: number) => cycle_start <= cycle && cycle <= cycle_end;

export interface SignInRow extends Cyclic {
  sign_type: number;
  /** For a day of the sign-in, its number. For a box, how many days in a row the player must sign in to open it. */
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
  /** How many yuan the player must recharge to get the card. */
  price: number;
  days: number;
  /** What the player gets on each day that the card lasts. */
  award: ConfigReward[];
}

export const monthCardRows = defineRows<MonthCardRow>(TABLE, '2');

export interface GiftRow extends Cyclic {
  gift_type: number;
  /** The pack's id, which is also the id of its product. */
  gift_id: number;
  name: string;
  lev: number;
  sort: number;
  /** The price in yuan. */
  price: number;
  gold: number;
  /** How often the pack can be bought in a cycle. */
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
  /** The grade of the growth fund. `text` and `price` are the same in all rows of a grade. */
  type: number;
  level: number;
  award: ConfigReward[];
  text: string;
  price: number;
}

export const fundRows = defineRows<FundRow>(TABLE, '5');

export const fundRowsOf = (grade: number): FundRow[] => fundRows.rows().filter(({ type }) => type === grade);

/** The growth fund's grades. `id` is the product that buys a grade. */
export const fundGrades = defineRows<{ type: number; id: number }>(TABLE, '6');

export const freeGifts = defineRows<{ award: ConfigReward[] }>(TABLE, 'free');
export const FreeGift = { daily: 1, share: 2 } as const;

export interface GrowGiftRow {
  id: number;
  gift_id: number;
  gift_type: number;
  /** The gift is for servers that opened at this time or later. */
  opentime_min: number;
  /** The gift is for servers that opened at this time or earlier. */
  opentime_max: number;
  /** The total recharge from which the gift can be bought. */
  price: number;
  /** The total recharge from which the gift is listed. */
  show_price: number;
  /** The value of the contents, in gold. */
  original_price: number;
  /** The price, in gold. */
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
  /** The description, as markup. */
  desc: string;
  box_num: number;
  color: number;
  /** How long the privilege lasts: 0 is permanent, 1 a week, 2 a month, 3 fifteen days. */
  limit: number;
  /** The price in gold. It is empty if the pack is bought with money. */
  loss: ConfigReward[];
  /** The item that represents the privilege in the list of contents; 0 for none. */
  desc_item: number;
  award: ConfigReward[];
  lev: number;
  sort: number;
}

export const privilegeRows = defineRows<PrivilegeRow>('privilege_data_json', '1');
