import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'maze_rules_json';

/**
 * The base ids of the heroes for rent in taverns, and of the captives in lairs, each with the unit that guards the
 * lair.
 */
export const guests = defineSection<{ tavern: number[]; lairs: { base_id: number; unit: number }[] }>(TABLE, 'guests');
export const mazeStock = defineRows<{ id: number; gives: ConfigReward; price: ConfigReward; discount: number }>(
  TABLE,
  'stock',
);

/** `jade` is the content of a box at the easy difficulty. */
export const gridLayers = defineRows<{ options: ConfigReward[]; award: ConfigReward[]; jade: number }>(
  TABLE,
  'gridLayers',
);
export const gridUnits = defineSection<number[]>(TABLE, 'gridUnits');
export const gridWares = defineRows<{ id: number; gives: ConfigReward; jade: number; limit: number; layer: number }>(
  TABLE,
  'gridWares',
);
export const gridBands = defineSection<{ rank1: number; rank2: number; rewards: ConfigReward[] }[]>(TABLE, 'gridBands');
