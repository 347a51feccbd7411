import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** The reward for the ranks from `low` to `up`. The screens show `show_award`. */
export interface RankAwardRow {
  id: number;
  low: number;
  up: number;
  award: ConfigReward[];
  show_award: ConfigReward[];
}

export const localAwards = defineRows<RankAwardRow>('warlords_data_json', '2');
export const crossAwards = defineRows<RankAwardRow>('kfwarlords_data_json', '2');
