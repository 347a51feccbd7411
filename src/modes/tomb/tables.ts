import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** By the number of kills, which a request carries in one signed byte. */
export const killTargets = defineRows<{ num: number; desc: string; award: ConfigReward[] }>(
  'adventure_data_json',
  'target',
);
