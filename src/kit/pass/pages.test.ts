/*
 * Checks three features' step lists for repeated `need` values, because marks are found by `need`
 * and two such steps would share one mark.
 */
import { expect, test } from 'vitest';
import { passStepsOf } from '#modes/adventure/mine/mineRules';
import { passSteps } from '#modes/arenas/league/KfLolConst';
import { stepsOf } from '#modes/maze/tables';

test.each([
  ['段位战令', passSteps],
  ['神将之证', stepsOf],
  ['天工之证', passStepsOf],
])('%s: in its second term each step is listed once', (_, steps) => {
  const needs = steps(2).map(({ need }) => need);
  expect(needs).toEqual([...new Set(needs)]);
});
