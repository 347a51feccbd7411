/*
 * Checks the rules for a step's state, the scroll target and the progress bar against one small
 * pass.
 */
import { expect, test } from 'vitest';
import { focusIndex, type PassStanding, stepState, stretchFill } from './passRules';

const prize = [{ base_id: 2, num: 1 }];
/**
 * The second step has no free reward and the third no advanced one, so each kind is also tested
 * alone.
 */
const steps = [
  { need: 10, free: prize, advanced: prize },
  { need: 20, free: [], advanced: prize },
  { need: 40, free: prize, advanced: [] },
];
const taken = (...needs: number[]) => needs.map((need) => ({ need, is_reward: 1, is_adv_reward: 0 }));

// With 25 reached and step 10's free reward taken, only advanced rewards remain, so the focus
// moves to index 2, the first step above 25. A closed pass still focuses by points.
test.each<[Partial<PassStanding>, string, number]>([
  [{ reached: 9 }, 'ahead ahead ahead', 0],
  [{ reached: 25 }, 'claimable locked ahead', 0],
  [{ reached: 25, marks: taken(10) }, 'locked locked ahead', 2],
  [{ reached: 50, marks: taken(10, 40) }, 'locked locked claimed', 2],
  [{ reached: 50, marks: taken(10, 40), isAdvanced: true }, 'claimable claimable claimed', 0],
  [{ reached: 25, isOpen: false }, 'ahead ahead ahead', 2],
])('what the steps offer, and which is shown first: %j', (given, states, focus) => {
  const standing = { isOpen: true, isAdvanced: false, reached: 0, marks: [], ...given };
  expect(steps.map((step) => stepState(step, standing)).join(' ')).toBe(states);
  expect(focusIndex(steps, standing)).toBe(focus);
});

// At 13, the first fill is 0.5 + 3/10 = 0.8, and the second, 0.5 - 7/10, is clamped to 0. Past the
// last step there is no neighbour, so 41 fills it.
test.each([
  [5, [0, 0, 0]],
  [13, [0.8, 0, 0]],
  [17, [1, 0.2, 0]],
  [40, [1, 1, 0.5]],
  [41, [1, 1, 1]],
])('the stretches join into one bar at %i', (reached, fills) => {
  expect(steps.map((_, index) => stretchFill(steps, index, reached))).toEqual(
    fills.map((fill) => expect.closeTo(fill)),
  );
});
