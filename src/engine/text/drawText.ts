import { cssColor } from '../color';
import { boundsOf, cornersOf, type Rect } from '../geometry';
import type { Glyph, Line } from './layoutText';
import { cssFont } from './measure';

/** The part of a Chinese character's square that lies below the baseline. */
export const DESCENT = 0.12;

/** A line with its place in the field. */
export interface PlacedLine extends Line {
  left: number;
}

/**
 * How far the text of a line is raised above the line's bottom. If the line has a large blank that makes room for a
 * picture, the text is centred vertically beside it.
 */
function riseOf({ glyphs, height }: Line): number {
  const sizes = glyphs.flatMap(({ char, format }) => (char.trim() ? format.size : []));
  return (height - Math.max(0, ...sizes)) / 2;
}

/** Calls `visit` with the left edge and the bottom of each character. */
export function eachGlyph(
  lines: readonly PlacedLine[],
  visit: (glyph: Glyph, x: number, bottom: number) => void,
): void {
  for (const line of lines) {
    let x = line.left;
    const bottom = line.top + line.height;
    const rise = riseOf(line);
    for (const glyph of line.glyphs) {
      visit(glyph, x, glyph.char.trim() ? bottom - rise : bottom);
      x += glyph.width;
    }
  }
}

/** The rectangle that the lines can cover, including their outlines and overhangs. */
export function inkedArea(lines: readonly PlacedLine[]): Rect {
  let margin = 0;
  eachGlyph(lines, ({ format }) => {
    margin = Math.max(margin, Math.ceil(format.stroke + format.size / 4));
  });
  return boundsOf(
    lines.flatMap(({ left, top, width, height }) =>
      cornersOf({ x: left - margin, y: top - margin, width: width + 2 * margin, height: height + 2 * margin }),
    ),
  );
}

/**
 * Joins neighbouring characters of the same format, to draw them in one call. Each still lands where it was measured,
 * because kerning is off.
 */
function joined(line: PlacedLine): PlacedLine {
  const glyphs: Glyph[] = [];
  for (const glyph of line.glyphs) {
    const last = glyphs.at(-1);
    if (last?.format === glyph.format) {
      last.char += glyph.char;
      last.width += glyph.width;
    } else glyphs.push({ ...glyph });
  }
  return { ...line, glyphs };
}

export function drawText(context: CanvasRenderingContext2D, placed: readonly PlacedLine[]): void {
  const lines = placed.map(joined);
  let current: Glyph['format'] | undefined;
  const use = ({ format }: Glyph) => {
    if (format === current) return;
    current = format;
    context.font = cssFont(format);
    context.fillStyle = cssColor(format.color);
    context.strokeStyle = cssColor(format.strokeColor);
    context.lineWidth = format.stroke * 2;
  };
  context.lineJoin = 'round';
  context.fontKerning = 'none';
  // Draw all outlines first. Otherwise an outline would cover part of the text before it.
  eachGlyph(lines, (glyph, x, bottom) => {
    if (glyph.format.stroke <= 0) return;
    use(glyph);
    context.strokeText(glyph.char, x, bottom - glyph.format.size * DESCENT);
  });
  eachGlyph(lines, (glyph, x, bottom) => {
    use(glyph);
    context.fillText(glyph.char, x, bottom - glyph.format.size * DESCENT);
    if (glyph.format.underline) context.fillRect(x, bottom + 1, glyph.width + 0.5, Math.max(1, glyph.format.size / 16));
  });
}
