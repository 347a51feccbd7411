import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** The kinds of levy. */
export const ETypes = { free: 1, gold1: 2, gold2: 3 } as const;

/** The hours at which the levies come back. */
export const LEVY_HOURS = [0, 9, 19];

/** By kind: how many each refresh brings, and the price of one. */
export const levyKinds = defineRows<{ type: number; name: string; times: number; gold: number }>('tax_data_json', '1');

interface LevyBand {
  type: number;
  level_lower: number;
  level_upper: number;
  award: ConfigReward[];
}

export const levyBands = defineRows<LevyBand>('tax_data_json', '2');

/** What one levy of a kind brings at a level, before the VIP's bonus. */
export const levyAward = (type: number, level: number): ConfigReward | undefined =>
  levyBands.rows().find((row) => row.type === type && row.level_lower <= level && level <= row.level_upper)?.award[0];
