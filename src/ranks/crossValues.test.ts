/*
 * Checks the texts for cross-server rankings and the packing of star counts into decimal digits.
 */
import { expect, test } from 'vitest';
import { int64 } from '#net/protocol';
import { artifactStarSummary, heroClassLabel, packStarCounts } from './crossValues';

// In the first case, `val2` 2,003,999 gives 2 for seven stars and 3 for six. The last three
// digits, 999, belong to no count and must be ignored.
test.each([
  ['500000000000000', 2_003_999, '七星 : 2   六星 : 3   五星 : 5   '],
  ['12000000000007', 0, '四星 : 12   零星 : 7   '],
  // Larger than 2^53, so a `number` would lose the last digit.
  ['20000000000001001', 0, '五星 : 200   一星 : 1   零星 : 1   '],
  ['0', 0, ''],
])('the packed stars %s and %i read "%s"', (val1, val2, text) => {
  expect(artifactStarSummary(int64.from(val1), val2)).toBe(text);
});

test('a count that is too large for its digits does not spill into the next', () => {
  // The 150 has two digits of room and becomes 99, while 300 fits below the limit of 9999.
  const { val1, val2 } = packStarCounts([0, 1, 300, 150, 0, 0, 0, 1]);
  expect([val1.dataStr, val2]).toEqual(['30099000000000001', 1000]);
});

test('heroes above ten stars are named by their wake stage', () => {
  expect([10, 13].map((star) => heroClassLabel(int64.from(star), 2))).toEqual([
    '十星武将数量 : 2',
    '觉醒3阶武将数量 : 2',
  ]);
});
