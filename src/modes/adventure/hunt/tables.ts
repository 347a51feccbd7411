import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Prize } from '#kit/draw/drawRules';

const TABLE = 'treasure_data_json';

/**
 * A possible prize of one box on a tier's wheel. For each box the server picks one of them, all with the same chance.
 */
export interface HuntPrize extends Prize {
  id: number;
  type: number;
  /** The lowest role level at which this prize is offered. */
  level_lower: number;
  /** The highest role level at which this prize is offered. */
  level_upper: number;
  box_index: number;
  /** Whether this prize can be won only once until the wheel is refreshed. */
  is_rare: boolean;
}

export const luckRewards = defineRows<{ id: number; type: number; luck_value: number; award: ConfigReward[] }>(
  TABLE,
  '2',
);
export const huntPrizes = defineRows<HuntPrize>(TABLE, '5');
