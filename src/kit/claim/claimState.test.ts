/*
 * Checks the pure functions that order rewards, fill bars and shorten counts.
 */
import { expect, test } from 'vitest';
import { claimState, inShownOrder, milestoneFill, shortCount } from './claimState';

const rows = (statuses: Record<number, number>) =>
  Object.entries(statuses).map(([id, status]) => ({ id: Number(id), state: claimState(status) }));

test('a list opens with the claimable first, and then only new rows find a place', () => {
  const first = inShownOrder([], rows({ 11: 2, 12: 0, 13: 1, 14: 0 }));
  expect(first.map(({ id }) => id)).toEqual([13, 12, 14, 11]);
  // Row 13 keeps its place though now claimed; 15 is new and claimable, 10 new but unfinished.
  const later = inShownOrder(first, rows({ 10: 0, 11: 2, 13: 2, 14: 1, 15: 1 }));
  expect(later.map(({ id }) => id)).toEqual([15, 13, 14, 11, 10]);
  // Rows 11 and 13 are no longer claimed, which makes everything sort anew.
  const nextDay = inShownOrder(later, rows({ 10: 0, 11: 0, 13: 0, 14: 1, 15: 0 }));
  expect(nextDay.map(({ id }) => id)).toEqual([14, 10, 11, 13, 15]);
});

test('a bar reaches each of its evenly spaced marks with its need', () => {
  // For 55, one mark is passed and 45 of the next 90 are done: (1 + 0.5) / 2 = 0.75.
  expect([0, 5, 10, 55, 100, 120].map((value) => milestoneFill(value, [10, 100]))).toEqual([0, 0.25, 0.5, 0.75, 1, 1]);
});

test('large counts are cut short, never rounded up', () => {
  expect([99_999, 109_999, 1e8].map(shortCount)).toEqual(['99999', '10万', '1亿']);
});
