/*
 * Checks line breaking, the choice of font, measured sizes and link areas, partly on the layout
 * function and partly through a whole field.
 */
import { expect, test, vi } from 'vitest';
import { stage } from '../display/Stage';
import { setFaceGaps } from './faceGaps';
import { defaultTextFormat } from './format';
import { layoutText } from './layoutText';
import { parseMarkup } from './markup';
import { TextField } from './TextField';

// Without a browser, a Chinese character counts as wide as the type size, and a Latin one as half of that.
test.each([
  ['天下大势分久必合', Infinity, '天下大势|分久必合'],
  ['天下大势，分久', Infinity, '天下大|势，分久'],
  ['天下大「势分」', Infinity, '天下大|「势分」'],
  ['获得了<b>12</b>345个', Infinity, '获得了|12345个'],
  ['go west now abcdefghijk', Infinity, 'go west|now|abcdefgh|ijk'],
  ['甲\r\n\n乙', Infinity, '甲||乙'],
  ['天下大👨‍👩‍👧势', Infinity, '天下大👨‍👩‍👧|势'],
  ['天下大势分久必合合久', 2, '天下大势|分久必…'],
])('%j breaks properly at four characters', (markup, maxLines, expected) => {
  // At size 10, the limit of 40 holds four Chinese characters or eight Latin ones.
  const { lines } = layoutText(parseMarkup(markup), { ...defaultTextFormat, size: 10, maxLines }, 40);
  expect(lines.map((line) => line.glyphs.map((glyph) => glyph.char).join('')).join('|')).toBe(expected);
});

test('a text with a character that its face lacks is set in the next, and the text after it is not', () => {
  setFaceGaps('Brush', '灯');
  const format = { ...defaultTextFormat, fontFamily: 'Brush, Plain' };
  // The glyph looked at is 影 from the first run, so a gap in the second run must change the face
  // of the first too.
  const faceOf = (text: string) =>
    layoutText([{ text: '影' }, { text }], format).lines[0]?.glyphs[0]?.format.fontFamily;
  expect(['灯', '子'].map(faceOf)).toEqual(['Plain', 'Brush, Plain']);
});

test('a field is measured at once after each change', () => {
  const field = new TextField('天下大势', { size: 20, lineSpacing: 4 });
  expect([field.width, field.height]).toEqual([80, 20]);
  field.wrapWidth = 70;
  // Three characters of 20 fit into 70, which makes the field 60 wide. Two lines and the spacing
  // between them are 20 + 4 + 20 = 44 high.
  expect([field.width, field.height]).toEqual([60, 44]);
  field.width = 1;
  // A character wider than the limit still gets a line of its own.
  expect(field.lineCount).toBe(4);
  field.width = 200;
  field.markup = '天<font size=30>下</font>';
  expect([field.text, field.textWidth, field.height]).toEqual(['天下', 50, 30]);
});

test('only a tap on the link itself raises it', () => {
  const field = stage.addChild(new TextField('', { size: 20, align: 'right' }));
  const followed = vi.fn();
  field.width = 200;
  field.markup = '<a href=event:7>前往</a>领取';
  field.on('link', followed);
  // The text is 80 wide and ends at 200, so the link covers 120 to 160. The taps hit the blank,
  // the link and the plain text after it.
  for (const x of [10, 130, 170]) stage.touch.tap(x, 10);
  expect(followed.mock.calls).toEqual([['7']]);
});

test('text stands in the middle beside a larger blank, and on the ground beside larger text', () => {
  const field = new TextField('', { size: 20 });
  for (const [beside, y] of [
    ['\u3000', 10],
    ['大', 20],
  ] as const) {
    // The wide space is trimmed away when the largest character is sought, so the link is raised
    // by (40 - 20) / 2 = 10. Beside 大 it is not raised, and its top is at 40 - 20 = 20.
    field.markup = `<font size=40>${beside}</font><a href=event:1>看</a>`;
    expect(field.linkAreas()[0]?.area.y).toBe(y);
  }
});
