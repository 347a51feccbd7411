import { expect, test } from 'vitest';
import { inShownPlaces } from './inShownPlaces';

const rows = (...ids: number[]) => ids.map((id) => ({ id }));
const order = (shown: number[], next: number[]) =>
  inShownPlaces(rows(...shown), rows(...next), ({ id }) => id).map(({ id }) => id);

test('rows keep their places until one comes or goes', () => {
  expect(order([1, 2, 3], [2, 3, 1]), 'the first has sold out').toEqual([1, 2, 3]);
  expect(order([1, 2, 3], [3, 1]), 'one has gone').toEqual([3, 1]);
  expect(order([1, 2, 3], [4, 3, 1]), 'one has been replaced').toEqual([4, 3, 1]);
  expect(order([], [2, 1])).toEqual([2, 1]);
});
