/*
 * Checks how the entries of a round become frames, and how one amount is divided among the blows
 * of a skill. Small records go through `framesOf`, and the casts that come out are compared with
 * the changes, targets and order expected. The shares are read blow by blow through `sharesOf`,
 * first for fixed examples and then for random amounts and splits.
 */
import fc from 'fast-check';
import { describe, expect, it } from 'vitest';
import { cast, recordOf } from '#test/support/fightRecords';
import { EFrameType } from '../FightConst';
import { framesOf } from './frames';
import { type SkillFrameInfo, shareOf } from './shares';

describe('frames', () => {
  it('end an order or a round at the first gap', () => {
    const [play] = cast('L1', 0, { R1: [] }).plays!;
    // The skill id tells the place of an entry: 21 is step 1 of order 2.
    const action = (order: number, ...steps: number[]) => ({
      order,
      skill_play_list: steps.map((sub_order) => ({ ...play!, sub_order, skill_id: order * 10 + sub_order })),
    });
    // Round 1 has no order 1, so it gives no frame. In round 2, step 4 follows a missing step 3
    // and order 4 a missing order 3, so both are dropped.
    const frames = framesOf([
      { round: 1, skill_action_list: [action(2, 1)], buff_action_list: [] },
      { round: 2, skill_action_list: [action(1, 1, 2, 4), action(2, 1), action(4, 1)], buff_action_list: [] },
    ]);
    expect(frames.map(({ round, cast }) => `${round}:${cast?.skillId}`)).toEqual(['2:11', '2:12', '2:21']);
  });

  it.each([
    ['a hero', 1, [{ key: 4, val: 2 }], [2]],
    ['an artifact', 2, [], [1, 2]],
  ])('sum the changes of each target, and tell %s from its friends', (_name, self_type, own, friends) => {
    const first = cast('L1', 7, { R2: [[2, -100]], L1: [[4, 2]], R1: [], L2: [] }, { self_type });
    const second = cast('L1', 7, { R2: [[2, -50]] }, { self_type });
    // The entries of `second` come first in the record, so R2 gets -100 - 50 = -150 and still
    // stands before R1.
    const [frame] = framesOf(recordOf([{ plays: [...second.plays!, ...first.plays!] }]).round_list);
    expect(frame?.cast?.atkAttrGroup).toEqual(own);
    expect(frame?.cast?.friends.map(({ id }) => id)).toEqual(friends);
    expect(frame?.cast?.enemies).toEqual([
      { id: 2, changes: [{ key: 2, val: -150 }] },
      { id: 1, changes: [] },
    ]);
  });
});

describe('the shares of the blows', () => {
  const sharesOf = (amount: number, split: SkillFrameInfo) =>
    Array.from({ length: split.count }, (_, index) => shareOf(amount, index + 1, split));

  // Rounding is made up for at the end: six shares of 137 make 822, which leaves 178 of 1000 for
  // the last. With 5 over seven blows, the last two get nothing.
  it.each([
    [-1000, EFrameType.maxLast, 18, [-137, -137, -137, -137, -137, -137, -178]],
    [-1000, EFrameType.almost, 0, [-334, -334, -332]],
    [900, EFrameType.almost, 0, [300, 300, 300]],
    [-5, EFrameType.almost, 0, [-1, -1, -1, -1, -1, 0, 0]],
    [-80, EFrameType.maxLast, 30, [-80]],
  ])('split %i', (amount, type, param, shares) => {
    expect(sharesOf(amount, { count: shares.length, type, param })).toEqual(shares);
  });

  it('add up to the amount and never turn against it', () => {
    const split = fc.record({ count: fc.integer({ min: 1, max: 9 }), type: fc.constantFrom(1, 2), param: fc.nat(100) });
    fc.assert(
      fc.property(fc.integer(), split, (amount, info) => {
        const shares = sharesOf(amount, info);
        expect(shares.reduce((sum, share) => sum + share, 0)).toBe(amount);
        // The product is negative only if a share has the opposite sign, so shares of 0 pass.
        expect(shares.some((share) => share * amount < 0)).toBe(false);
      }),
    );
  });
});
