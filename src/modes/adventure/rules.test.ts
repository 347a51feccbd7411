/*
 * Checks the rules of the dispatch, hunt, mine and dice modes as plain functions, with no screen
 * or server. Tests that depend on the game's tables load them first.
 */
import { expect, test } from 'vitest';
import { useBuiltTables } from '#test/support/tables';
import { rollCost } from './dice/diceRules';
import { autoChoice, getCostByTime, isMet } from './dispatch/dispatchRules';
import { BOXES, latestRecords, SLOW_STEP_MS, spinSteps } from './hunt/huntRules';
import { cartLoad, fieldState, gFastCost } from './mine/mineRules';

/** Reads heroes and conditions. "魏4" is a hero of Wei with four stars; "4" and "魏" are conditions. */
const read = (words: string) =>
  words.split(' ').map((word, id) => ({
    id,
    base_id: id,
    word,
    realm: '魏蜀吴群'.indexOf(word.charAt(0)) + 1,
    star: Number(/\d/.exec(word) ?? 0),
  }));

// One hero can meet several conditions: 魏4 covers both "4" and "魏", so only 蜀2 joins it. In the
// third case 蜀5 covers two, and the weaker 魏1 is preferred to 魏9 for the last. Conditions that
// nobody meets are left open, as in the last case.
test.each([
  ['4 魏 蜀', '魏3 魏5 魏4 蜀2', '魏4 蜀2'],
  ['5 吴', '蜀6 吴2', '蜀6 吴2'],
  ['5 魏 蜀', '魏9 魏1 蜀5', '蜀5 魏1'],
  ['3 群 群', '群3 群4', '群3'],
  ['6 魏 吴', '魏5 蜀5', '魏5'],
])('for the conditions %s, of %s, go %s', (conditions, heroes, party) => {
  expect(autoChoice(read(conditions), read(heroes)).map(({ word }) => word)).toEqual(party.split(' '));
});

test('a hero of just so many stars will do', () => {
  expect(read('4 5 蜀').map((condition) => isMet(condition, read('魏4 魏1')))).toEqual([true, false, false]);
});

// If the spin starts on its target, it still has to run, for five full laps.
test('a spin from anywhere ends on its target, after four laps and three slow steps', () => {
  for (let from = 0; from < BOXES; from++)
    for (let target = 0; target < BOXES; target++) {
      const steps = spinSteps(from, target);
      expect((from + steps.length) % BOXES).toBe(target);
      // The first number is 5 for more than four and up to five laps. The second counts from the
      // first slow step to the end.
      expect([Math.ceil(steps.length / BOXES), steps.length - steps.indexOf(SLOW_STEP_MS)]).toEqual([5, 3]);
    }
});

// Of the 49 records of type 1, the newest 20 stay, with ids 30 to 49. The only one of type 2
// follows them, which makes 21.
test("one tier's records do not push out the other's", () => {
  const kept = latestRecords(Array.from({ length: 50 }, (_, id) => ({ id, type: id === 0 ? 2 : 1 })));
  expect([kept.length, kept[0]?.id, kept.at(-1)?.id]).toEqual([21, 30, 0]);
});

// A full hour still has the lower price: 3600 seconds of digging cost 10, and 3601 cost 20. For a
// dispatch the first hour is free.
test('haste costs the same throughout an hour, and the last price beyond the table', async () => {
  await useBuiltTables();
  expect([0, 1, 3600, 3601, 24 * 3600].map(gFastCost)).toEqual([0, 10, 10, 20, 120]);
  expect([0, 1, 3600, 3601, 7200, 24 * 3600].map(getCostByTime)).toEqual([0, 0, 0, 20, 20, 60]);
});

test('each paid roll costs dice, also beyond the table', async () => {
  await useBuiltTables();
  const priceAfter = (buy_times: number) => rollCost({ left_free_times: 0, buy_times })?.num;
  expect([0, 4, 5, 15, 9999].map(priceAfter)).toEqual([1, 1, 2, 3, 3]);
});

// The time is 9, so an end at 9 already counts as done. Without a shovel the field is locked.
test("a dig in the privilege's field goes on when that has ended", async () => {
  await useBuiltTables();
  const stateAt = (shovel_id: number, end_time: number) =>
    fieldState({ id: 5, shovel_id, item_id: 0, end_time }, false, 9);
  expect([stateAt(1, 10), stateAt(1, 9), stateAt(0, 0)]).toEqual(['digging', 'done', 'locked']);
});

// A third is exceeded, not just reached, before the load grows: with 400 of 600 left it is still
// 1.
test('a cart fills by thirds', () => {
  expect([450, 400, 300, 200, 100, 0].map((left) => cartLoad(left, 600))).toEqual([1, 1, 2, 2, 3, 3]);
});
