/** Finds out which characters the files of the font packages can draw. */
import { readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { inflateSync } from 'node:zlib';

const WOFF_HEADER = 44;
const WOFF_ENTRY = 20;

function tableOf(woff: Buffer, tag: string): Buffer {
  for (let index = 0; index < woff.readUInt16BE(12); index++) {
    const at = WOFF_HEADER + index * WOFF_ENTRY;
    if (woff.toString('latin1', at, at + 4) !== tag) continue;
    const offset = woff.readUInt32BE(at + 4);
    const stored = woff.readUInt32BE(at + 8);
    const length = woff.readUInt32BE(at + 12);
    const bytes = woff.subarray(offset, offset + stored);
    // WOFF compresses tables one by one with zlib, and one stored at its full length is not
    // compressed.
    return stored < length ? inflateSync(bytes) : bytes;
  }
  throw new Error(`The font has no table ${tag}`);
}

/** The characters in a WOFF file, read from its 16-bit character map. */
export function charactersIn(file: string): Set<string> {
  const cmap = tableOf(readFileSync(file), 'cmap');
  const maps = Array.from({ length: cmap.readUInt16BE(2) }, (_, index) => cmap.readUInt32BE(8 + index * 8));
  // Format 4 is the 16-bit map made of segments. A font without one yields an empty set.
  const start = maps.find((offset) => cmap.readUInt16BE(offset) === 4);
  const found = new Set<string>();
  if (start === undefined) return found;
  // Twice the number of segments, which is also the length in bytes of each of the parallel arrays
  // read below.
  const width = cmap.readUInt16BE(start + 6);
  for (let at = start + 14; at < start + 14 + width; at += 2) {
    const last = cmap.readUInt16BE(at);
    const first = cmap.readUInt16BE(at + width + 2);
    // The arrays of ends, starts, deltas and glyph offsets follow each other, with 2 spare bytes
    // after the ends.
    const glyphsAt = at + 3 * width + 2;
    const glyphs = cmap.readUInt16BE(glyphsAt);
    for (let code = first; code <= last && code < 0xffff; code++) {
      // An offset of 0 means the glyph comes from the delta, and the code counts as present.
      // Otherwise the offset counts from its own position to a list of glyphs, where 0 marks a
      // missing one.
      if (!glyphs || cmap.readUInt16BE(glyphsAt + glyphs + 2 * (code - first))) found.add(String.fromCharCode(code));
    }
  }
  return found;
}

/**
 * The font slices that have the wanted characters. Besides the main file, a package has numbered slices with rare
 * characters.
 */
export function fromSlices(mainFile: string, wanted: readonly string[]): { file: string; characters: string[] }[] {
  const slice = new RegExp(`^${basename(mainFile).replace('chinese-simplified', '\\d+')}$`);
  let left = wanted;
  return readdirSync(dirname(mainFile))
    .filter((name) => slice.test(name))
    .flatMap((name) => {
      const file = join(dirname(mainFile), name);
      const has = charactersIn(file);
      const characters = left.filter((character) => has.has(character));
      // A character goes to the first slice that has it, so no two slices repeat one. Characters
      // found in no slice are absent from the result.
      left = left.filter((character) => !has.has(character));
      return characters.length > 0 ? [{ file, characters }] : [];
    });
}
