/*
 * Draws trigrams and two circles as flat marks; callers squash the context first to lay them on
 * the ground.
 */
import type { Context } from '#content/art/canvas';
import { disc, strokeShape } from '#content/art/shapes';

/** The eight trigrams in a ring around the origin. */
export function trigramRing(context: Context, radius: number, color: string): void {
  const bar = radius * 0.035;
  const length = radius * 0.36;
  context.fillStyle = color;
  for (let trigram = 0; trigram < 8; trigram++) {
    // Eight turns of 45 degrees bring the context back to its starting angle, but the fill style
    // stays changed.
    context.rotate(Math.PI / 4);
    for (let line = 0; line < 3; line++) {
      const y = radius * (0.72 + 0.08 * line);
      // A set bit makes two halves that meet as a whole line; a clear bit leaves a gap of a fifth.
      const piece = (trigram >> line) & 1 ? length / 2 : length * 0.4;
      context.fillRect(-length / 2, y, piece, bar * 1.3);
      context.fillRect(length / 2 - piece, y, piece, bar * 1.3);
    }
  }
  for (const share of [1, 0.64]) strokeShape(context, disc(0, 0, radius * share), color, bar * 0.6);
}
