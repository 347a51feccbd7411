import type { Canvas } from '@napi-rs/canvas';
import { draw } from './canvas';
import { edgeWidth, type Lettering, lettering, textWidth } from './wordArt';

/** The characters that numbers are written with, including shortened ones. */
const NUMERALS = '0123456789+-.,/:%x万亿';

export interface BitmapFontOptions extends Lettering {
  /** More characters that the font needs, besides those of `NUMERALS`. */
  extra?: string;
}

/** The glyphs of a number font at density 2: `out.font(path, bitmapFont({ size: 32 }), { density: 2 })`. */
export function bitmapFont({ size = 32, face = 'heavy', tone, extra = '' }: BitmapFontOptions): Record<string, Canvas> {
  const height = Math.ceil(size + 2 * edgeWidth(size));
  const glyph = (character: string) => {
    // Chinese characters are drawn smaller, so that they are as tall as the digits.
    const look = { size: character > '~' ? size * 0.82 : size, face, tone };
    const width = Math.ceil(textWidth(character, look) + edgeWidth(size) * (character > '~' ? 2 : 1.2));
    return draw(width, height, (context) => lettering(context, character, width / 2, height / 2, look), 2);
  };
  return Object.fromEntries([...NUMERALS, ...extra].map((character) => [character, glyph(character)]));
}
