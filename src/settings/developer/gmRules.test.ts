/*
 * Pins down the order and size of the command history, and which texts the client parses as its
 * own commands.
 */
import { expect, test } from 'vitest';
import { type HistoryEntry, localCommand, remembered } from './gmRules';

test('the history keeps the ten newest commands, and a repeat does not move', () => {
  // Eleven different letters exceed the limit of ten, so "a" drops out. The second "c" changes
  // nothing.
  const texts = [...'abcdefghijk', 'c'];
  const history = texts.reduce<readonly HistoryEntry[]>(
    (before, showStr) => remembered(before, { tabIndex: 0, showStr }),
    [],
  );
  expect(history.map(({ showStr }) => showStr).join('')).toBe('kjihgfedcb');
});

test.each([
  ['mt', undefined],
  ['设等级 80', undefined],
  ['mt:1;0;2;3', { name: 'mt', param: '1;0;2;3' }],
  ['yd 0', { name: 'yd', param: '0' }],
])('%s is carried out here as %j', (text, local) => {
  expect(localCommand(text)).toEqual(local);
});
