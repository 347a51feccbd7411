/*
 * Builds a record by running compareNumbers on an empty text, then runs it again on that record
 * with changed rows to see which changes count as problems. The record passes between the calls as
 * plain text, so writing it and reading it back are tested together. No file is read or written.
 */
import { expect, test } from 'vitest';
import { compareNumbers, saved, UNLIMITED } from './savedNumbers';

const goals = (...meanings: string[]) => [saved('goals', meanings, (meaning) => meaning)];
const FIRST = ['level (10)', 'level (20)', 'recruit (5)'];

test('a saved number may be tuned, but never stands for something else', () => {
  const { text, added } = compareNumbers('', goals(...FIRST));
  expect(added).toEqual(['goals 0', 'goals 1', 'goals 2']);
  const after = (...meanings: string[]) => {
    const { problems } = compareNumbers(text, goals(...meanings));
    // Cuts each message at its first full stop and space, which drops the advice. The meanings
    // used here must not contain that pair.
    return problems.map((problem) => problem.replace(/\. .*/, ''));
  };

  expect(after(...FIRST, 'level (30)')).toEqual([]);
  expect(after('level (12)', 'level (24)', 'recruit (6)')).toEqual([]);
  expect(after('level (10)', 'login (3)', 'recruit (5)')).toEqual([
    'goals 1 stood for level (20) and now for login (3)',
  ]);
  // Goal 1 still starts with "level", but its old meaning, level (20), now sits at 2, so it counts
  // as moved, not tuned. Goal 2 changed too and becomes the "1 more".
  expect(after('level (10)', 'level (15)', 'level (20)', 'recruit (5)')).toEqual([
    'goals 1 stood for level (20) and now for level (15), and so on for 1 more',
  ]);
  expect(after('level (10)', 'level (20)')).toEqual(['goals 2 stood for recruit (5) and now for nothing']);
});

test('goods may get their first limit, while those that have one stay in their places', () => {
  const { text } = compareNumbers('', goals(UNLIMITED, '20 (soul)', UNLIMITED));
  expect(compareNumbers(text, goals('76 (pill)', '20 (soul)', UNLIMITED))).toMatchObject({
    problems: [],
    added: ['goals 0'],
  });
  expect(compareNumbers(text, goals(UNLIMITED, UNLIMITED, '20 (soul)')).problems).toHaveLength(1);
});

test('what is gone for good leaves its number to no other, and tells nothing else', () => {
  const gone = compareNumbers('', goals(...FIRST)).text.replace('recruit (5)', 'nothing');
  const { problems, text } = compareNumbers(gone, goals('level (10)', 'level (20)'));
  // The "nothing" line survives because the new text merges old lines with current rows.
  expect([problems, text]).toEqual([[], gone]);
  expect(compareNumbers(gone, goals(...FIRST)).problems).toHaveLength(1);
});
