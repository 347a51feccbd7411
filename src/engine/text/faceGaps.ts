import type { TextFormat, TextRun } from './format';

const gaps = new Map<string, Set<string>>();

/**
 * Tells which characters a font family lacks. A text with one of these characters is set entirely in the next family
 * that its `fontFamily` lists.
 */
export function setFaceGaps(family: string, characters: string): void {
  gaps.set(family, new Set(characters));
}

export function inOneFace(format: TextFormat, runs: readonly TextRun[]): TextFormat {
  const comma = format.fontFamily.indexOf(',');
  const lacked = gaps.get(format.fontFamily.slice(0, comma));
  if (!lacked || !runs.some(({ text }) => [...text].some((char) => lacked.has(char)))) return format;
  return { ...format, fontFamily: format.fontFamily.slice(comma + 1).trim() };
}
