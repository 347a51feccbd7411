// The rows that every pass's table has in common.

import type { ConfigReward } from '#items/tables';

/** What the advanced pass of a term costs, and what it gives at once. */
export interface PassOfferRow {
  charge_id: number;
  buy_preview: ConfigReward[];
}

export interface LevelledPassRow extends PassOfferRow {
  id: number;
  /** In gold. */
  lev_price: number;
  max_lev: number;
  /** The levels that come with the advanced pass. */
  bonus_lev: number;
  /** The rules, as markup. */
  explain: string;
}

/** `exp` is what it takes to leave the level. */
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
  /** Pass experience. */
  award: number;
  /** A get-way key. */
  link: number;
}

/** How often a pass's tasks begin anew; `month` is once a term. */
export type PassTaskKind = 'daily' | 'week' | 'month';
