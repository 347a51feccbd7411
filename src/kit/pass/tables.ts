// The table rows that all passes have in common.

import type { ConfigReward } from '#items/tables';

/** The price of the advanced pass, and what the player gets immediately. */
export interface PassOfferRow {
  charge_id: number;
  buy_preview: ConfigReward[];
}

export interface LevelledPassRow extends PassOfferRow {
  id: number;
  /** The price of a level in gold. */
  lev_price: number;
  max_lev: number;
  /** How many levels come with the advanced pass. */
  bonus_lev: number;
  /** The rules of the pass, as markup. */
  explain: string;
}

/** A level of a pass. `exp` is the experience that it takes to reach the next level. */
export interface PassLevelRow {
  lev: number;
  exp: number;
  award: ConfigReward[];
  award2: ConfigReward[];
}

export interface PassTaskRow {
  task_id: number;
  title: string;
  desc: string;
  target: number;
  /** The pass experience that the task gives. */
  award: number;
  /** The place where the task is done, as a key of `getWays`. */
  link: number;
}

/** How often the tasks of a pass are replaced. Those of the kind `month` last for the whole term. */
export type PassTaskKind = 'daily' | 'week' | 'month';
