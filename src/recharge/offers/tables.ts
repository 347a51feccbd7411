import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface TimedOfferRow {
  id: number;
  /** The stage whose win brings it. */
  stage: number;
  name: string;
  charge_id: number;
  price: number;
  /** In tenths of the value. */
  discount: number;
  /** The value in gold. */
  origin: number;
  slog: string;
  award: ConfigReward[];
}

export const timedOffers = defineRows<TimedOfferRow>('luoyang_data_json', 'luoyang_basic');

/** The gifts for gold, each brought by the win of the stage that is its id. */
export const oneOffGifts = defineRows<{ id: number; gold: number; award: ConfigReward[] }>(
  'luoyang_data_json',
  'one_off',
);

export interface ListedOfferRow {
  /** The product. */
  id: number;
  /** The role level or the hero star that brings it; the other is 0. */
  lev: number;
  star: number;
  desc: string;
  /** In yuan. */
  worth: number;
  award: ConfigReward[];
}

export const listedOffers = defineRows<ListedOfferRow>('luoyang_data_json', 'listed');
