/*
 * Checks `icon` by the alpha of single pixels and by its error messages.
 */
import { expect, test } from 'vitest';
import { icon } from './icon';

test('an icon leaves its corners clear unless it has a ground', () => {
  // At density 2, pixel 16 lies at unit 8, near a corner, and pixel 120 at unit 60, on the
  // padlock.
  const alphaAt = (quality: number | undefined, at: number) =>
    icon('padlock', { quality }).getContext('2d').getImageData(at, at, 1, 1).data[3];
  expect([alphaAt(undefined, 16), alphaAt(undefined, 120), alphaAt(2, 16)]).toEqual([0, 255, 255]);
});

test('a glyph or a quality that does not exist fails by name', () => {
  expect(() => icon('no-such-glyph')).toThrow('no-such-glyph');
  expect(() => icon('padlock', { quality: 9 })).toThrow('quality 9');
});
