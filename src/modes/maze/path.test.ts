/*
 * Checks the exit's place and the steps from the edges and middle of rows, up to the exit.
 */
import { expect, test } from 'vitest';
import { choicesFrom, EXIT, START } from './path';

test('the path has 29 places, and each leads to its neighbours in the next row', () => {
  expect(EXIT).toBe(29);
  expect([START, 7, 8, 9, 10, 25, 26, 27, 28].map(choicesFrom).join(' ')).toBe('6,7 9,10 11 11,12 12 27 28 28 29');
});
