import { expect, test } from 'vitest';
import { getAnsrAwdLs, potionsForSale, spinWaits } from './tombRules';

test('a reward rule gives the entry of a count, and nothing for any other', () => {
  const rule = '[{1,[{4,500}]},{2,[{1,900},{2,5}]}]';
  expect([1, 2, 4].map((count) => getAnsrAwdLs(rule, count))).toEqual([
    [{ base_id: 4, num: 500 }],
    [
      { base_id: 1, num: 900 },
      { base_id: 2, num: 5 },
    ],
    [],
  ]);
});

test.each([
  { soul_potion: 0, left_soul_potion: 8, most: 5 },
  { soul_potion: 1, left_soul_potion: 5, most: 4 },
  { soul_potion: 3, left_soul_potion: 2, most: 0 },
])('with $soul_potion soul potions and $left_soul_potion uses left, $most are sold', ({ most, ...supplies }) => {
  expect(potionsForSale(supplies)).toBe(most);
});

test("the wheel's light stops slowly on the won slot", () => {
  expect([9, 12, 1, 8].map((won) => spinWaits(won).length)).toEqual([93, 96, 97, 104]);
  expect([0, 20, 72, 103].map((made) => spinWaits(8)[made])).toEqual([200, 0, 0, 200]);
});
