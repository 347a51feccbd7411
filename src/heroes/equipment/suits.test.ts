/*
 * Checks against the built tables which suit counts for two, three and four pieces, and when a
 * golden effect holds. The helpers turn grades into worn pieces, the first grade in slot 1, the
 * next in slot 2 and so on.
 */
import { expect, test } from 'vitest';
import { equipmentId } from '#content/heroes/equipment/gearIds';
import { useBuiltTables } from '#test/support/tables';
import { suitBonuses, suitLines } from './suits';

useBuiltTables();

/** The grade of suit 1 (purple). */
const FIRST = 4;
/** The grade of suit 10 (golden). */
const GOLDEN = 13;
const worn = (...grades: number[]) => grades.map((grade, index) => ({ base_id: equipmentId(index + 1, grade) }));
const lines = (grade: number, ...grades: number[]) => suitLines(equipmentId(1, grade), worn(...grades));

test('so many pieces reach the suit of the worst among them, and a line not reached speaks of the piece’s own', () => {
  const summary = (...grades: number[]) =>
    lines(FIRST + 8, ...grades).map(({ suitId, isActivate }) => [suitId, isActivate]);
  // The grades stand for suits 4, 5, 3 and 5. Sorted best first they are 5, 5, 4, 3, so the
  // second, third and fourth give the three lines.
  expect(summary(FIRST + 3, FIRST + 4, FIRST + 2, FIRST + 4)).toEqual([
    [5, true],
    [4, true],
    [3, true],
  ]);
  // Only two pieces have a suit, so three and four pieces reach none, and those lines fall back to
  // suit 9 of the piece itself.
  expect(summary(FIRST, FIRST, 0, 0)).toEqual([
    [1, true],
    [9, false],
    [9, false],
  ]);
  expect(lines(0, FIRST, FIRST)).toEqual([]);
});

test('a golden effect holds only where golden pieces alone reach the line', () => {
  const grades = [GOLDEN, GOLDEN, FIRST, FIRST];
  expect(lines(GOLDEN, ...grades).map(({ golden }) => golden?.isActivate)).toEqual([true, undefined, false]);
  expect(Object.assign({}, ...suitBonuses(worn(...grades)))).toEqual({ 51: 1200, 23: 400, 53: 300, 77: 150 });
});
