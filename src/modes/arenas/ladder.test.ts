import { expect, test } from 'vitest';
import { int64 } from '#net/protocol';
import { maxHidden } from './LadderConst';
import { isWonBy } from './ladder';
import { challengeButton } from './local/challengeButton';

test.each([
  ['attacker', 1, true],
  ['attacker', -1, false],
  ['defender', -1, true],
  ['defender', 1, false],
])('for the %s a match that ended with %i is won: %s', (side, all_result, won) => {
  const self = int64.from(7);
  expect(isWonBy(self, { t_role_id: side === 'defender' ? int64.from(7) : int64.from(8), all_result })).toBe(won);
});

test('the first twenty may hide two teams, and all others one', () => {
  expect([0, 1, 20, 21].map(maxHidden)).toEqual([1, 2, 2, 1]);
});

test('a challenge costs a token only once the free ones are gone', () => {
  expect([1, 0].map((free) => challengeButton(free).cost?.num)).toEqual([undefined, 1]);
});
