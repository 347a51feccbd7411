/*
 * Checks `rewardsOfRank` at the edges of its bands.
 */
import { expect, test } from 'vitest';
import { rewardsOfRank } from './bands';

test('a band pays from its first rank to its last', () => {
  // The bands are 1 to 1, 4 to 10 and 11 to 100, so rank 2 falls into a gap.
  const bands = [1, 4, 11].map((rank1, index) => ({ rank1, rank2: 10 ** index, rwDtLs: [{ base_id: 2, num: rank1 }] }));
  const paid = [0, 1, 2, 4, 10, 11, 100, 101].map((rank) => rewardsOfRank(bands, rank).map(({ num }) => num));
  expect(paid).toEqual([[], [1], [], [4], [4], [11], [11], []]);
});
