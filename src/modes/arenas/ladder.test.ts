/*
 * Checks small rules that the ladders share, and those of the league's results, on hand-made
 * records with just the fields that each rule needs.
 */
import { beforeAll, expect, test } from 'vitest';
import { int64 } from '#net/protocol';
import { useBuiltTables } from '#test/support/tables';
import { maxHidden } from './LadderConst';
import { isWonBy } from './ladder';
import { Variant } from './league/KfLolConst';
import { expChange, type MatchResult, type Statistics, statisticsLines } from './league/leagueRules';
import { challengeButton } from './local/challengeButton';

beforeAll(useBuiltTables);

// The result is told from the attacker's side, so -1 is a win for the defender. Ids are built
// separately and must be compared by value.
test.each([
  ['attacker', 1, true],
  ['attacker', -1, false],
  ['defender', -1, true],
  ['defender', 1, false],
])('for the %s a match that ended with %i is won: %s', (side, all_result, won) => {
  const self = int64.from(7);
  expect(isWonBy(self, { t_role_id: side === 'defender' ? int64.from(7) : int64.from(8), all_result })).toBe(won);
});

// Rank 0 stands for a player without a rank, who may hide one team.
test('the first twenty may hide two teams, and all others one', () => {
  expect([0, 1, 20, 21].map(maxHidden)).toEqual([1, 2, 2, 1]);
});

test('a challenge costs a token only once the free ones are gone', () => {
  expect([1, 0].map((free) => challengeButton(free).cost?.num)).toEqual([undefined, 1]);
});

// Three wins in four matches give 75%, and one in three gives 33%, rounded from 33.3.
test("a league player's rates count the defeats, each kind of match for itself", () => {
  const counts = { regular_win: 3, regular_fail: 1, king_win: 1, king_fail: 2, max_dmg: int64.from(5) };
  const lines = statisticsLines({ ...counts, level: 2, max_level: 3 } as Statistics, Variant.league);
  expect(lines).toEqual(expect.arrayContaining(['常规赛胜率：75%', '王者赛胜率：33%']));
});

// A change across divisions counts through the border. Division 1 ends at 30 here, so the fall
// takes 5 in division 2 and 9 more from 30 to 21, which makes -14.
test.each([
  ['within a division', [2, 10], [2, 40], 30],
  ['by a promotion', [1, 30], [2, 0], 0],
  ['by a fall', [2, 5], [1, 21], -14],
])('the experience that a match moves %s', (_, [old_level, old_exp], [new_level, new_exp], change) => {
  const result = { sys_type: Variant.league, old_level, old_exp, new_level, new_exp };
  expect(expChange(result as MatchResult)).toBe(change);
});
