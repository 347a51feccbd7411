import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'travel_world_data_json';

export const CellKind = { plain: 1, treasure: 2, goal: 3 } as const;

export interface CellRow {
  /** Its map, and its number along the track, from 1. */
  maze_id: number;
  ground: number;
  /** Its middle, on the map's picture. */
  x: number;
  y: number;
  /** A `CellKind`. */
  type: number;
  /** What passing it gives. */
  award: ConfigReward[];
}

type Setting = 'open_lev' | 'dice_id' | 'dice_price' | 'free_times' | 'max_round';

export const diceSettings = defineRows<{ val: number }>(TABLE, '1');
export const diceMaps = defineRows<{ bg: string; name: string }>(TABLE, '2');
export const diceCells = defineRows<CellRow>(TABLE, '3');
/** What the paid rolls of a day cost, from the `low`th to the `up`th. */
export const rollCosts = defineRows<{ low: number; up: number; loss: ConfigReward[] }>(TABLE, '7');

export const diceSetting = (key: Setting): number => diceSettings.row(key)?.val ?? 0;
