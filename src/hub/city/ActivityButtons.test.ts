/*
 * Checks the bookkeeping of activity buttons on four small rows, and then the pure functions that
 * place the buttons and word their countdowns. The role starts at level 5, so rows 3 and 4, which
 * need level 10, stay hidden until `reachLevel(10)`.
 */
import { expect, test } from 'vitest';
import { ActivityButtons, type ButtonLabel } from './ActivityButtons';
import { countdownText, placeButtons } from './activityLayout';

const row = (icon_type: number, sort: number, lev: number, is_always = 0) => ({
  icon_name: '',
  name: '',
  icon_type,
  sort,
  lev,
  effect: 0,
  is_always,
});
const rows = { 1: row(2, 1, 1, 1), 2: row(1, 2, 1), 3: row(1, 1, 10), 4: row(1, 3, 10, 1) };
const ids = ({ list }: ActivityButtons) => list.map(({ id }) => id);
const countdown: ButtonLabel = { is_showTime: true, time: 500, timeType: '' };

test('a button added below its level shows at that level, with its label and its dot', () => {
  const buttons = new ActivityButtons(rows, 5);
  // In turn: shown now, shown already, kept waiting for level 10, and no such row.
  expect([buttons.add(2, 1), buttons.add(2, 5), buttons.add(3, 5), buttons.add(99, 5)]).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(buttons.setLabel(3, countdown)).toBeUndefined();
  expect(buttons.setRed(3, true)).toBeUndefined();
  expect(ids(buttons)).toEqual([2, 1]);

  // Buttons that are always shown come before the waiting ones here, hence 4 before 3; only `list`
  // sorts by group and order.
  expect(buttons.reachLevel(10)).toEqual([
    { id: 4, isRed: false },
    { id: 3, isRed: true },
  ]);
  expect(ids(buttons)).toEqual([3, 2, 4, 1]);
  expect(buttons.list[0]?.timeData).toBe(countdown);
  expect(rows[3]).not.toHaveProperty('timeData');
});

test('a removed button stays away, unless it is always shown, and a barred one never shows', () => {
  const buttons = new ActivityButtons(rows, 5, (id) => id !== 4);
  buttons.add(3, 5);
  for (const id of [1, 3]) buttons.remove(id);
  expect(buttons.add(4, 10)).toBe(false);
  // Button 1 returns because its `is_always` is 1, while 3 lost its place among the waiting ones.
  buttons.reachLevel(10);
  expect(ids(buttons)).toEqual([1]);
});

// Places run leftwards in steps of 94. Six buttons end at 205,171; with eight, the fold takes that
// place and the last three move to the row at 293.
test.each([
  [[1, 1, 1, 1, 1, 1, 1, 1, 2, 2], '111,71 675,171 581,171 487,171', undefined],
  [[2], '675,171', undefined],
  [[2, 2, 3, 3, 4, 4], '487,171 393,171 299,171 205,171', undefined],
  [[2, 2, 3, 3, 4, 4, 5, 5], '299,171 675,293 581,293 487,293', { x: 205, y: 171 }],
])('the groups %j end at %s', (groups, last, fold) => {
  const layout = placeButtons(groups);
  const ends = layout.places.slice(-4).map(({ x, y }) => `${x},${y}`);
  expect([ends.join(' '), layout.fold]).toEqual([last, fold]);
});

test.each([
  [90_000, '', '1天1小时'],
  [86_400, 'dbGift', '24:00:00'],
  [3725, 'warlords', '01:02:05后开启'],
  [3725, 'gldwr', '挑战阶段\n01:02:05'],
])('%i seconds of the kind "%s" read %j', (seconds, kind, text) => {
  expect(countdownText(seconds, kind)).toBe(text);
});
