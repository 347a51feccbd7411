import { expect, test } from 'vitest';
import { passStepsOf } from '#modes/adventure/mine/mineRules';
import { passSteps } from '#modes/arenas/league/KfLolConst';
import { stepsOf } from '#modes/maze/tables';

test.each([
  ['league', passSteps],
  ['maze', stepsOf],
  ['mine', passStepsOf],
])("in its second term the %s's pass lists each step once", (_, steps) => {
  const needs = steps(2).map(({ need }) => need);
  expect(needs).toEqual([...new Set(needs)]);
});
