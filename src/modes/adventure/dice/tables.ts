import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'travel_world_data_json';

export const CellKind = { plain: 1, treasure: 2, goal: 3 } as const;

export interface CellRow {
  /** The id of the map that the cell is on. */
  maze_id: number;
  /** The cell's number on the way through the map, from 1. */
  ground: number;
  /** The centre of the cell, in pixels of the map's picture. */
  x: number;
  y: number;
  /** A `CellKind`. */
  type: number;
  /** The rewards for passing the cell. */
  award: ConfigReward[];
}

type Setting = 'open_lev' | 'dice_id' | 'dice_price' | 'free_times' | 'max_round';

export const diceSettings = defineRows<{ val: number }>(TABLE, '1');
export const diceMaps = defineRows<{ bg: string; name: string }>(TABLE, '2');
export const diceCells = defineRows<CellRow>(TABLE, '3');
/** The price of a paid roll. Each row is for the `low`th to the `up`th paid roll of a day. */
export const rollCosts = defineRows<{ low: number; up: number; loss: ConfigReward[] }>(TABLE, '7');

export const diceSetting = (key: Setting): number => diceSettings.row(key)?.val ?? 0;
