import type { Amount } from '#items/tables';
import { type CellRow, diceCells, rollCosts } from './tables';

/** The id under which the shop sells a single die. */
export const DICE_GOODS = 1501001;

export const cellsOf = (mapId: number): CellRow[] => diceCells.rows().filter(({ maze_id }) => maze_id === mapId);

/** The cells after `from`, up to and including `to`. */
export const pathOf = (mapId: number, from: number, to: number): CellRow[] =>
  cellsOf(mapId).filter(({ ground }) => ground > from && ground <= to);

/** The price of the next roll; `undefined` while it is free. */
export function rollCost({
  left_free_times,
  buy_times,
}: {
  left_free_times: number;
  buy_times: number;
}): Amount | undefined {
  if (left_free_times > 0) return undefined;
  return rollCosts.rows().findLast(({ low, up }) => low <= buy_times + 1 && buy_times + 1 <= up)?.loss[0];
}
