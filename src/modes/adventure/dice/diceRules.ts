import type { Amount } from '#items/tables';
import { type CellRow, diceCells, rollCosts } from './tables';

/** The id under which the shop sells a single die. */
export const DICE_GOODS = 1501001;

export const cellsOf = (mapId: number): CellRow[] => diceCells.rows().filter(({ maze_id }) => maze_id === mapId);

/** The cells after `from`, up to and including `to`. */
export const pathOf = (mapId: number, from: number, to: number): CellRow[] =>
  cellsOf(mapId).filter(({ ground }) => ground > from && ground <= to);

/**
 * The price of the next roll; `undefined` while it is free. Beyond the table's last row, it stays at the last price.
 */
export function rollCost({
  left_free_times,
  buy_times,
}: {
  left_free_times: number;
  buy_times: number;
}): Amount | undefined {
  if (left_free_times > 0) return undefined;
  const rows = rollCosts.rows();
  const ordinal = Math.min(buy_times + 1, rows.at(-1)?.up ?? 0);
  return rows.findLast(({ low, up }) => low <= ordinal && ordinal <= up)?.loss[0];
}
