/*
 * Checks the order of rows within a tab and the rule for a day's red dot, on small hand-made
 * states combined with the built tables. No client or server takes part.
 */
import { expect, test } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { isDayRed, type SeTgtInfo, tabsOf } from './targetRules';

/**
 * Neither sorted by id nor by stock, so that the expected order can only come from the sort.
 */
const GIFTS = [
  { gift_id: 13, remain_num: 1 },
  { gift_id: 12, remain_num: 0 },
  { gift_id: 11, remain_num: 1 },
];

function infoOf(change: Partial<SeTgtInfo>): SeTgtInfo {
  const days = [1, 2].map((day) => ({ day, task_list: [], gift_list: GIFTS }));
  return { end_time: 0, day: 1, finish_num: 0, treasure_list: [], day_list: days, deprecate_task_list: [], ...change };
}

test("a day's tasks lead with what can be claimed, its gifts with what is sold out", () => {
  useBuiltTables();
  // Task 1000 is claimed, 1001 unfinished and 1002 claimable. Task 1003 is in no list and so
  // counts as claimed, while the withdrawn 1004 must not appear.
  const task_list = [2, 0, 1].map((status, step) => ({ task_id: 1000 + step, progress: 3, status }));
  const info = infoOf({
    day_list: [{ day: 1, task_list, gift_list: GIFTS }],
    deprecate_task_list: [{ task_id: 1004 }],
  });
  const [stages, , , gifts] = tabsOf(info, 1);
  expect(stages?.tasks.map(({ task_id }) => task_id)).toEqual([1002, 1001, 1000, 1003]);
  expect(gifts?.gifts.map(({ gift_id, price }) => [gift_id, price])).toEqual([
    [12, 13],
    [11, 0],
    [13, 90],
  ]);
});

test('a free gift has a dot while it is there, from its day on', () => {
  useBuiltTables();
  // Both days hold the same free gift, but the player has only reached day 1.
  expect([1, 2].map((day) => isDayRed(infoOf({}), day))).toEqual([true, false]);
  // Gift 13 is still there but costs 90, so it gives no dot.
  const day_list = [{ day: 1, task_list: [], gift_list: [...GIFTS.slice(0, 2), { gift_id: 11, remain_num: 0 }] }];
  expect(isDayRed(infoOf({ day_list }), 1)).toBe(false);
});
