/*
 * Paints two bronze objects, a key and a compass, for pictures 100 units wide and high. Each shape
 * gets its shadow, then a thick outline, then the metal on top, so that only the outer half of the
 * outline remains visible. Details such as cord and engraving follow.
 */
import { type Context, isolated, linear } from '#content/art/canvas';
import { EDGE } from '#content/art/ornament';
import { darken, lighten, palette } from '#content/art/palette';
import { disc, dropShadow, fillShape, outline, rounded, strokeShape } from '#content/art/shapes';

const ENGRAVING = '#6a4418';
const CORD = '#d8382a';

/**
 * The gradient lies in the coordinates of the moment. It therefore turns with the key, whose
 * context has already been moved and rotated.
 */
const metal = (context: Context, color: string) =>
  linear(context, -30, -40, 80, 90, [lighten(color, 0.5), color, darken(color, 0.35)]);

/** The key of a slide lock, on a red cord. It is a flat bar with a cloud-shaped head and a folded bit. */
export const barKey = (color: string) => (context: Context) =>
  isolated(context, () => {
    // The key is drawn around 0, 0, so the origin goes to the centre before the rotation;
    // otherwise it would swing around the corner.
    context.translate(50, 50);
    context.rotate(0.7);
    const key = outline(
      'M0 -50C8 -46 18 -42 17 -32C16 -23 8 -23 5 -25V24H20V46H-5V-25C-8 -23 -16 -23 -17 -32C-18 -42 -8 -46 0 -50Z',
    );
    dropShadow(context, key);
    strokeShape(context, key, EDGE, 4);
    fillShape(context, key, metal(context, color));
    strokeShape(context, outline('M21 31H7V39H14'), EDGE, 3);
    fillShape(context, disc(0, -36, 4), EDGE);
    // Starts near the hole in the head and is painted after the metal, so the cord lies over the
    // key.
    strokeShape(context, outline('M0 -38C-22 -46 -30 -24 -24 -4'), CORD, 3);
    fillShape(context, outline('M-27 -6H-21L-17 18H-31Z'), CORD);
  });

/** An ancient compass (司南): a lodestone ladle on a square bronze plate. */
export function southPointer(context: Context): void {
  const plate = rounded(12, 12, 76, 76, 4);
  dropShadow(context, plate);
  strokeShape(context, plate, EDGE, 4);
  fillShape(context, plate, metal(context, '#d8a848'));
  strokeShape(context, rounded(17, 17, 66, 66, 2), ENGRAVING, 1.5);
  for (const radius of [23, 31]) strokeShape(context, disc(50, 50, radius), ENGRAVING, 1.5);
  isolated(context, () => {
    context.translate(50, 50);
    for (let mark = 0; mark < 24; mark++) {
      // The turns add up: 24 steps of 15 degrees make a full circle. The ladle's own angle below
      // therefore starts from upright again.
      context.rotate(Math.PI / 12);
      // Each mark runs from radius 23 to 31 and so joins the two rings.
      strokeShape(context, outline('M0 -23V-31'), ENGRAVING, 1.2);
    }
    context.rotate(0.8);
    const ladle = outline('M0 16C-14 16 -14 -4 -4 -8L-2 -38H2L4 -8C14 -4 14 16 0 16Z');
    // The pale outline sets the dark ladle off from the bronze.
    strokeShape(context, ladle, palette.parchment, 2.5);
    fillShape(context, ladle, linear(context, -10, 0, 10, 0, ['#5a6068', palette.ink]));
  });
}
