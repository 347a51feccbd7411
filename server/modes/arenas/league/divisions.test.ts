/*
 * Checks how a single match moves a division through its bar, buffer and promotion series.
 */
import { expect, test } from 'vitest';
import { afterMatch, type Division } from './divisions';

/**
 * With 90 to fill, the buffer holds at most 30, and a drop to the first division leaves floor(30 *
 * 0.7) = 21.
 */
const ROWS = [
  { need_exp: 30, cond: 1 },
  { need_exp: 90, cond: 2 },
  { need_exp: 999, cond: 2 },
];
const at = (level: number, exp: number, buffer = 0, series: number[] = []): Division => ({
  level,
  exp,
  buffer,
  series,
});

test.each([
  ['a win fills the bar', at(2, 10), true, at(2, 40)],
  ['a full bar starts the series, and its rest is buffered', at(2, 80), true, at(2, 90, 20, [2, 2, 2])],
  ['one win of two needed goes on', at(2, 90, 0, [0, 2, 2]), true, at(2, 90, 0, [0, 1, 2])],
  ['the second win promotes', at(2, 90, 20, [0, 1, 2]), true, at(3, 0, 30)],
  ['a lost series keeps the division', at(1, 30, 5, [2]), false, at(1, 21, 5)],
  ['the buffer is spent before the division', at(2, 5, 8), false, at(2, 0, 0)],
  ['without it the division falls', at(2, 5), false, at(1, 21)],
  ['nobody falls from the first', at(1, 0), false, at(1, 0)],
  ['nor rises from the last', at(3, 990), true, at(3, 999)],
])('%s', (_, before, won, after) => {
  // Levels count from 1, so level 4 has no row and level 3 is the last.
  expect(afterMatch(before, won, 30, (level) => ROWS[level - 1])).toEqual(after);
});
