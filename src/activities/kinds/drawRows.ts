import type { Amount } from '#items/tables';
import type { DrawPrices, Prize } from '#kit/draw/drawRules';

/** The `type` of the featured prizes. */
export const UP_TYPE = 1;

export interface DrawPrize extends Prize {
  /** The prize's class, from 1. `UP_TYPE` is the class of the featured prizes. */
  type: number;
}

/** One edition of an event draw, with its own featured prizes. In the tables it is keyed by `unique_id`. */
export interface DrawRow extends DrawPrices {
  name: string;
  desc: string;
  /** The featured prizes, or the candidates from which the player chooses the featured one. */
  ups: number[];
  /** How many pieces of a featured prize the player gets. */
  up_number: number;
  /** The weight of all featured prizes together. */
  up_weight: number;
  /** A featured prize comes within this many draws at the latest. With 0, it may never come. */
  ensure: number;
  /** How many draws a day the player can pay for with gold. Without this field, there is no limit. */
  gold_times?: number;
  /** The names of the prize classes. */
  classes: string[];
  /** All prizes that are not featured. */
  pool: DrawPrize[];
  stages: { stage: number; items: Amount[] }[];
}

/** All prizes of a draw, with their weights, while it features `ups`. */
export const poolOf = ({ pool, up_number, up_weight }: DrawRow, ups: readonly number[]): DrawPrize[] => [
  ...ups.map((item_id) => ({ type: UP_TYPE, item_id, number: up_number, weight: up_weight / ups.length })),
  ...pool,
];
