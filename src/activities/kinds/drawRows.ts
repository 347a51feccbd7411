import type { Amount } from '#items/tables';
import type { DrawPrices, Prize } from '#kit/draw/drawRules';

/** The class of what a draw features. */
export const UP_TYPE = 1;

export interface DrawPrize extends Prize {
  /** Its class, from 1. */
  type: number;
}

/** One edition of an event draw, by `unique_id`. */
export interface DrawRow extends DrawPrices {
  name: string;
  desc: string;
  /** What it features, or offers to choose from. */
  ups: number[];
  /** How many of it a draw gives, its weight, and within how many draws it is certain (0: never). */
  up_number: number;
  up_weight: number;
  ensure: number;
  /** Draws a day that gold may pay for; no limit when absent. */
  gold_times?: number;
  /** The captions of the classes. */
  classes: string[];
  /** All that it does not feature. */
  pool: DrawPrize[];
  stages: { stage: number; items: Amount[] }[];
}

/** What is rolled while `ups` are featured. */
export const poolOf = ({ pool, up_number, up_weight }: DrawRow, ups: readonly number[]): DrawPrize[] => [
  ...ups.map((item_id) => ({ type: UP_TYPE, item_id, number: up_number, weight: up_weight / ups.length })),
  ...pool,
];
