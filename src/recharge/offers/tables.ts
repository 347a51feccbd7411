import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface TimedOfferRow {
  id: number;
  /** The player gets the offer for winning this stage. */
  stage: number;
  name: string;
  charge_id: number;
  price: number;
  /** The price in tenths of the value: 3 is a discount of 70%. */
  discount: number;
  /** The value of the contents, in gold. */
  origin: number;
  slog: string;
  award: ConfigReward[];
}

export const timedOffers = defineRows<TimedOfferRow>('luoyang_data_json', 'luoyang_basic');

/** The gifts for gold. The player gets the offer for winning the stage `id`. */
export const oneOffGifts = defineRows<{ id: number; gold: number; award: ConfigReward[] }>(
  'luoyang_data_json',
  'one_off',
);

export interface ListedOfferRow {
  /** The offer's id, which is also the id of its product. */
  id: number;
  /** The role level at which the player gets the offer; 0 if a hero's stars bring it. */
  lev: number;
  /** The hero stars at which the player gets the offer; 0 if the role level brings it. */
  star: number;
  desc: string;
  /** The value of the contents, in yuan. */
  worth: number;
  award: ConfigReward[];
}

export const listedOffers = defineRows<ListedOfferRow>('luoyang_data_json', 'listed');
