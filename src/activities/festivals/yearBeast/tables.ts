import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PriceBand } from '#kit/tries/tryRules';

const TABLE = 'year_beast_data_json';

export type Setting =
  | 'daily_buy_times'
  | 'daily_fight_times'
  | 'fight_max_times'
  | 'base_score'
  | 'box_times'
  | 'unit_id'
  | 'show_figure'
  | `skill${1 | 2 | 3 | 4}_show`;

export interface BuffRow {
  id: number;
  /** The number of the slot that the buff fits into, from 1. */
  group: number;
  /** The buff's slot opens once the player has won at this difficulty. */
  unlock_lev: number;
  /** The buff's level. A fight becomes this much more difficult. */
  buff_lev: number;
  score: number;
  skill_name: string;
  effect: string;
  buff_icon: string;
  /** The beasts' attributes that the buff raises by `percent`. */
  raises: number[];
  percent: number;
}

export interface ScoreBox {
  /** The level of the score box, from 1. */
  box_type: number;
  box_name: string;
  box_icon: string;
  score_condition: number;
  box_award: ConfigReward[];
}

export const yearBeastSettings = defineRows<{ val: number }>(TABLE, 'base');
export const yearBeastBuffs = defineRows<BuffRow>(TABLE, 'buff');
export const tryPrices = defineRows<PriceBand>(TABLE, 'buy');
export const scoreBoxes = defineRows<ScoreBox>(TABLE, 'scoreBox');
export const yearBeastRanks = defineRows<{ low: number; up: number; award: ConfigReward[] }>(TABLE, 'rank');

export const setting = (name: Setting): number => yearBeastSettings.row(name)?.val ?? 0;

export const rankBands = () =>
  yearBeastRanks.rows().map(({ low, up, award }) => ({ rank1: low, rank2: up, rwDtLs: award }));
