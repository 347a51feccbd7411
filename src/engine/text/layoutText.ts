import { inOneFace } from './faceGaps';
import { mergeFormat, type TextFormat, type TextRun } from './format';
import { measurerFor } from './measure';

export interface Glyph {
  char: string;
  width: number;
  format: TextFormat;
}

export interface Line {
  glyphs: Glyph[];
  top: number;
  width: number;
  height: number;
}

export interface TextLayout {
  lines: Line[];
  width: number;
  height: number;
}

/** One character as the reader sees it: with its accents, or a whole joined emoji or flag. */
const CHARACTER = /\p{RI}{2}|.(?:\p{M}|\p{Emoji_Modifier}|\u200d.)*/gsu;
const NEVER_FIRST = /[，。、；：？！）》〉」』】〕”’…～·％,.;:?!)\]}%]/;
const NEVER_LAST = /[（《〈「『【〔“‘([{￥$]/;
const IN_WORD = /[\w.%+'\u00a0]/;
/** Allows for rounding: a text must still fit a width that was computed from its own measured width. */
const TOLERANCE = 0.01;

const widthOf = (glyphs: Glyph[]) => glyphs.reduce((sum, glyph) => sum + glyph.width, 0);

function mayBreak(before: Glyph | undefined, after: Glyph | undefined): boolean {
  if (!before || !after || NEVER_FIRST.test(after.char) || NEVER_LAST.test(before.char)) return false;
  return !(IN_WORD.test(before.char) && IN_WORD.test(after.char));
}

/** Finds the index at which the line that begins at `start` ends. Each line has at least one character. */
function lineEnd(glyphs: Glyph[], start: number, limit: number): number {
  let end = start + 1;
  for (let width = glyphs[start]?.width ?? 0; end < glyphs.length; end++) {
    width += glyphs[end]?.width ?? 0;
    if (width > limit + TOLERANCE) break;
  }
  if (end >= glyphs.length) return glyphs.length;
  for (let at = end; at > start; at--) if (mayBreak(glyphs[at - 1], glyphs[at])) return at;
  return end;
}

function wrap(paragraph: Glyph[], limit: number): Glyph[][] {
  if (paragraph.length === 0) return [[]];
  const lines: Glyph[][] = [];
  for (let start = 0; start < paragraph.length; ) {
    const end = lineEnd(paragraph, start, limit);
    const line = paragraph.slice(start, end);
    while (end < paragraph.length && line.at(-1)?.char === ' ') line.pop();
    lines.push(line);
    for (start = end; paragraph[start]?.char === ' '; ) start++;
  }
  return lines;
}

function paragraphsOf(runs: readonly TextRun[], base: TextFormat): Glyph[][] {
  let paragraph: Glyph[] = [];
  const paragraphs = [paragraph];
  for (const run of runs) {
    const format = mergeFormat(base, run.style);
    const measure = measurerFor(format);
    for (const char of run.text.replace(/\r\n?/g, '\n').match(CHARACTER) ?? []) {
      if (char === '\n') {
        paragraph = [];
        paragraphs.push(paragraph);
      } else paragraph.push({ char, width: measure(char), format });
    }
  }
  return paragraphs;
}

function endWithEllipsis(line: Glyph[], base: TextFormat, limit: number): void {
  const format = line.at(-1)?.format ?? base;
  const ellipsis = { char: '…', width: measurerFor(format)('…'), format };
  while (line.length > 0 && widthOf(line) + ellipsis.width > limit + TOLERANCE) line.pop();
  line.push(ellipsis);
}

/**
 * Breaks runs into lines no wider than `limit`. Chinese breaks between any two characters, except before closing and
 * after opening punctuation; Latin words and numbers stay whole unless they are longer than a line.
 */
export function layoutText(runs: readonly TextRun[], asked: TextFormat, limit = Infinity): TextLayout {
  const format = inOneFace(asked, runs);
  const all = paragraphsOf(runs, format).flatMap((paragraph) => wrap(paragraph, limit));
  const rows = all.slice(0, format.maxLines);
  if (rows.length < all.length) endWithEllipsis(rows.at(-1) ?? [], format, limit);
  let top = 0;
  const lines = rows.map((glyphs) => {
    const height = glyphs.reduce((most, glyph) => Math.max(most, glyph.format.size), 0) || format.size;
    const line = { glyphs, top, width: widthOf(glyphs), height };
    top += height + format.lineSpacing;
    return line;
  });
  const width = Math.ceil(Math.max(...lines.map((line) => line.width)) - TOLERANCE);
  return { lines, width: Math.max(0, width), height: top - format.lineSpacing };
}
