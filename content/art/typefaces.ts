import { createRequire } from 'node:module';
import { GlobalFonts } from '@napi-rs/canvas';
import { charactersIn } from '#content/theme/coverage';

const sources = {
  brush: '@fontsource/ma-shan-zheng/files/ma-shan-zheng-chinese-simplified-400-normal.woff',
  sans: '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-500-normal.woff',
  heavy: '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-900-normal.woff',
} as const;

export type Typeface = keyof typeof sources;

export const typefaceFile = (face: Typeface) => createRequire(import.meta.url).resolve(sources[face]);

/** A value for `context.font`. Only the game's own fonts are used, so a picture looks the same on every machine. */
export function font(size: number, face: Typeface = 'brush'): string {
  const family = `art-${face}`;
  if (!GlobalFonts.has(family)) GlobalFonts.registerFromPath(typefaceFile(face), family);
  return `${size}px "${family}"`;
}

let brushCharacters: Set<string> | undefined;

/** Throws an error if the brush font lacks a Chinese character of the text. The character would appear as a box. */
export function checkBrush(text: string): void {
  brushCharacters ??= charactersIn(typefaceFile('brush'));
  for (const character of text) {
    if (/\p{Script=Han}/u.test(character) && !brushCharacters.has(character))
      throw new Error(`The brush face cannot write ${character} of ${text}`);
  }
}
