/*
 * Checks the edge cases of the siege's map tiles, pass days, typed thresholds, hero places and
 * team count by calling each function directly with plain values.
 */
import { expect, test } from 'vitest';
import { DAY } from '#engine/time/units';
import { tilesIn } from './paintings';
import { heroesIn, passDaysLeft, teamCountAt, wholeUpTo } from './siegeRules';

test('only the tiles in sight are wanted, and none beyond the edges', () => {
  // A row has 15 tiles. The width covers columns 1 and 2, and the 129th pixel of height reaches
  // row 1, which begins at tile 15.
  expect(tilesIn(128, 0, 256, 129)).toEqual([1, 2, 16, 17]);
  expect(tilesIn(1800, 1680, 720, 1280)).toEqual([209]);
  expect(tilesIn(-50, -50, 4000, 4000)).toHaveLength(210);
});

test('the pass does not count the days after the 25th', () => {
  const march = new Date(2026, 2, 10).getTime() / 1000;
  const february = new Date(2026, 1, 10).getTime() / 1000;
  // March has 31 days, so 6 come off: 10 - (31 - 25) = 4. February 2026 has 28, so only 3 come
  // off.
  expect(passDaysLeft(march, march + 10 * DAY)).toBe(4);
  expect(passDaysLeft(february, february + 10 * DAY)).toBe(7);
  expect(passDaysLeft(march, march + DAY)).toBe(-5);
});

test('a threshold is a whole number in range', () => {
  // Only 1000 fails by size; the other four rejects aren't made of digits alone.
  expect(['0', '120', '', '1.5', '-1', '1e2', '1000'].map((typed) => wholeUpTo(typed, 999))).toEqual([
    ...[0, 120],
    ...Array(5).fill(undefined),
  ]);
});

test('each hero of a team stands in its own place', () => {
  const hero = (id: number) => ({ id, base_id: 100 + id, lev: 1, star: 5, wake_lev: 0 });
  const pos_list = [
    { pos: 5, id: 1 },
    { pos: 2, id: 2 },
  ];
  expect(heroesIn({ hero_list: [hero(1), hero(2)], pos_list }).map((placed) => placed?.base_id)).toEqual([
    ...[undefined, 102, undefined],
    ...[undefined, 101, undefined],
  ]);
});

test('teams open by level', () => {
  expect([119, 120, 159, 160].map(teamCountAt)).toEqual([1, 2, 2, 3]);
});
