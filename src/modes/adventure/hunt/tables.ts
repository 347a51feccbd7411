import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Prize } from '#kit/draw/drawRules';

const TABLE = 'treasure_data_json';

/** What a box of a tier's wheel may hold. The prizes of one box weigh the same, and one of them is put in. */
export interface HuntPrize extends Prize {
  id: number;
  type: number;
  /** The role levels for which it holds. */
  level_lower: number;
  level_upper: number;
  box_index: number;
  /** A rare box is empty once it is won. */
  is_rare: boolean;
}

export const luckRewards = defineRows<{ id: number; type: number; luck_value: number; award: ConfigReward[] }>(
  TABLE,
  '2',
);
export const huntPrizes = defineRows<HuntPrize>(TABLE, '5');
