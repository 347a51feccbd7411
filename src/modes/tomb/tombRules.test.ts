/*
 * Checks the pure rules of the tomb without a client or server. The states hold just the fields
 * that a rule reads, so a rule that starts to read another field needs it added here.
 */
import { expect, test } from 'vitest';
import { type AdvMainData, NFLS_SGC } from './AdvConst';
import { getAnsrAwdLs, joinRefusal, killText, nextFighter, potionsForSale, spinWaits } from './tombRules';

test('the chosen hero fights on while it lives, and then the first who does', () => {
  const party = (...lives: number[]) => ({
    hero_list: lives.map((hp, index) => ({ id: index + 1, hp })),
    select_hero_id: 3,
  });
  // The third hero is the chosen one. It fights while it lives, then the second as the first
  // survivor, and nobody when all have fallen.
  const fighters = [party(1, 1, 1), party(0, 1, 0), party(0, 0, 0)].map(
    (state) => nextFighter(state as AdvMainData)?.id,
  );
  expect(fighters).toEqual([3, 2, undefined]);
});

test('the kills count towards the next target, and up to the last', () => {
  const text = (kill_num: number, ...statuses: number[]) =>
    killText({
      kill_num,
      kill_process_list: statuses.map((status, index) => ({ num: 5 * (index + 1), status })),
    } as AdvMainData);
  // With 12 kills and the second target reached but unclaimed, no target has status 0, so the text
  // falls back to the last one, 10.
  expect([text(4, 0, 0), text(7, 1, 0), text(12, 2, 1), text(12, 2, 2)]).toEqual(['4/5', '7/10', '12/10', '已领取']);
});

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
  // For slot 8 the wait falls from 200 ms to 0 by step 20, stays there through step 72, and is
  // back at 200 at the last step, 103.
  expect([0, 20, 72, 103].map((made) => spinWaits(8)[made])).toEqual([200, 0, 0, 200]);
});

test('a party is five different heroes, none of them a healer', () => {
  const party = [101, 102, 103, 104].map((base_id) => ({ base_id }));
  const [healer = 0] = NFLS_SGC;
  expect([105, 104, healer].map((baseId) => joinRefusal(party, baseId))).toEqual([
    undefined,
    '不能同时上阵2个相同武将',
    '不能上阵治疗武将',
  ]);
  // The fullness of the party is checked first, so even a new hero gets this answer.
  expect(joinRefusal([...party, { base_id: 105 }], 106)).toBe('上阵人数已满');
});
