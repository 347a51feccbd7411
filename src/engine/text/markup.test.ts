/*
 * Checks that `parseMarkup` turns tags into styled runs and leaves unknown or broken ones as text,
 * that `escapeMarkup` reverses exactly through it, and that parsing time stays bounded on hostile
 * lengths.
 */
import process from 'node:process';
import fc from 'fast-check';
import { expect, test } from 'vitest';
import type { RunStyle } from './format';
import { escapeMarkup, parseMarkup } from './markup';

test.each<[string, Record<string, RunStyle>]>([
  [
    '<font color = 0xff0000 size=\'30\' bold="true">甲</font>乙',
    { 甲: { color: 0xff0000, size: 30, bold: true }, 乙: {} },
  ],
  [
    '<FONT color=#0f0>甲<font color="#0000ff">乙</font>丙',
    { 甲: { color: 0xff00 }, 乙: { color: 0xff }, 丙: { color: 0xff00 } },
  ],
  ['<b><u>甲</b>乙</u></font>丙', { 甲: { bold: true, underline: true }, 乙: { underline: true }, 丙: {} }],
  ['<a href="event:1,2">甲</a><br/>', { 甲: { href: 'event:1,2' }, '\n': {} }],
  ['<font color="" size=big>甲', { 甲: {} }],
  ['等级<10 <img src=x> <bold>', { '等级<10 <img src=x> <bold>': {} }],
])('%s', (markup, runs) => {
  // The keys become the expected runs in insertion order, so a case can't contain the same text
  // twice.
  expect(parseMarkup(markup)).toEqual(Object.entries(runs).map(([text, style]) => ({ text, style })));
});

test('escaped text comes back as it was, in content and in an attribute, and styles nothing', () => {
  const pieces = fc.constantFrom('<b>', '</a>', '&lt;', '&', '"', "'", '>', '<', ' size=9', '关');
  fc.assert(
    fc.property(fc.string({ unit: pieces, minLength: 1 }), (text) => {
      const safe = escapeMarkup(text);
      // The parentheses keep spaces at the ends of `text`, as in " size=9", from being trimmed off
      // the attribute's value.
      expect(parseMarkup(`<a href="(${safe})">${safe}</a>`)).toEqual([{ text, style: { href: `(${text})` } }]);
    }),
  );
});

test('a long text of broken markup is read in no time', () => {
  const texts = [
    `<${' '.repeat(65_000)}`,
    `<font ${'a'.repeat(65_000)}>`,
    '<b>a'.repeat(16_000),
    '<b><i></b>'.repeat(6500),
  ];
  const start = process.cpuUsage();
  for (const text of texts) parseMarkup(text);
  // CPU time, unlike elapsed time, leaves out waiting while other processes run. `cpuUsage` gives
  // microseconds, hence the division.
  expect(process.cpuUsage(start).user / 1000, 'milliseconds').toBeLessThan(2000);
});
