import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** The kinds of levy. */
export const ETypes = { free: 1, gold1: 2, gold2: 3 } as const;

/** The hours of the day at which new levies come. */
export const LEVY_HOURS = [0, 9, 19];

/** The kinds of levy. `times` is how many come at each refresh, and `gold` is the price of one. */
export const levyKinds = defineRows<{ type: number; name: string; times: number; gold: number }>('tax_data_json', '1');

interface LevyBand {
  type: number;
  level_lower: number;
  level_upper: number;
  award: ConfigReward[];
}

export const levyBands = defineRows<LevyBand>('tax_data_json', '2');

/** What a levy brings at a role level, without the VIP bonus. */
export const levyAward = (type: number, level: number): ConfigReward | undefined =>
  levyBands.rows().find((row) => row.type === type && row.level_lower <= level && level <= row.level_upper)?.award[0];
