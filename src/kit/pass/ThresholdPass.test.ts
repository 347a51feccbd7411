/*
 * Checks that `setMarks` merges a partial list into the marks the term already has.
 */
import { expect, test } from 'vitest';
import { ThresholdPass } from './ThresholdPass';

test('a claim leaves the earlier ones as they are', () => {
  const steps = [1, 2].map((need) => ({ need, free: [{ base_id: 1, num: 5 }], advanced: [] }));
  const pass = new ThresholdPass({ stepsOf: () => steps, offerOf: () => undefined, claim() {} });
  pass.setTerm({ id: 1, end_time: 0, status: 1, is_adv: 0, points: 2, marks: [] });
  const waiting = [1, 2].map((need) => {
    pass.setMarks([{ need, is_reward: 1, is_adv_reward: 0 }]);
    return pass.hasStepToClaim;
  });
  // Step 2 still waits after the first claim. Had the second call dropped the first mark, step 1
  // would be waiting again.
  expect(waiting).toEqual([true, false]);
});
