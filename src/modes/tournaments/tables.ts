import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** The ranks from `low` to `up`, what each of them gets, and what the screens show of it. */
export interface RankAwardRow {
  id: number;
  low: number;
  up: number;
  award: ConfigReward[];
  show_award: ConfigReward[];
}

export const localAwards = defineRows<RankAwardRow>('warlords_data_json', '2');
export const crossAwards = defineRows<RankAwardRow>('kfwarlords_data_json', '2');
