import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** The key is the number of kills. It must fit into one signed byte of the request. */
export const killTargets = defineRows<{ num: number; desc: string; award: ConfigReward[] }>(
  'adventure_data_json',
  'target',
);
