/*
 * Checks the pure rules on small hand-made entries: when a colour gets its dot, how many tactics
 * flash, and how lists are sorted. The built tables are loaded first because some rules look up
 * rows in them.
 */
import { beforeAll, expect, it } from 'vitest';
import { useBuiltTables } from '#test/support/tables';
import { bookRows, flashesOf, inWearOrder, progressRow } from './tacticRules';

beforeAll(useBuiltTables);

it.each([
  ['enough of everything', {}, true],
  ['a free draw', { loss: [] }, true],
  ['too few items', { loss: [{ base_id: 1, num: 11 }] }, false],
  ['too few heroes', { progress: 1 }, false],
  ['nothing left to draw', { active_num: 14 }, false],
])('marks a colour with %s', (_, changes, red) => {
  // The base entry just meets each condition: 10 items for a cost of 10, and 2 of 2 heroes. A
  // failing case breaks exactly one.
  const entry = {
    color: 4,
    active_num: 3,
    active_num_max: 14,
    progress: 2,
    target: 2,
    loss: [{ base_id: 1, num: 10 }],
  };
  expect(progressRow({ ...entry, ...changes }, 10).red).toBe(red);
});

it('flashes less the fewer tactics are left, and the drawn one last', () => {
  // The picker takes the last candidate instead of a random one. With none left, the picks are
  // undefined and dropped, which leaves the drawn 9.
  const draws = [7, 6, 3, 2, 0].map((left) => flashesOf(Array(left).fill(1), 9, (count) => count - 1));
  expect(draws.map((ids) => ids.join(''))).toEqual(['111111119', '1111119', '1111119', '11119', '9']);
});

it('lists the suited tactics first, and the sets that can be activated', () => {
  const rows = [0, 1, 0, 1].map((is_suit, base_id) => ({ base_id, is_suit, hero_id: 0, hero_name: '', pos: 0 }));
  expect(inWearOrder(rows).map(({ base_id }) => base_id)).toEqual([3, 1, 2, 0]);
  const sets = bookRows(
    [2, 0, 1, 0].map((status, index) => ({ base_id: index + 1, status, tactics_list: [{ base_id: 8000102 }] })),
    () => 72000,
  );
  // Set 3 is ready, sets 2 and 4 are unmet and set 1 is active.
  expect(sets.map(({ id }) => id)).toEqual([3, 2, 4, 1]);
  expect(sets.at(-1)?.tacticsList.map(({ isJh }) => isJh)).toEqual([false, true, false]);
  expect(sets[0]?.attrList.map(({ value }) => value)).toEqual([1000, 10000, 500, 72000]);
});
