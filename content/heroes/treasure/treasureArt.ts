/*
 * Paints the two kinds of treasure, a seal and a war drum. Both functions take colours and return
 * a painter for a canvas context, so one drawing serves every grade and realm. The shapes are
 * layered from back to front, so the order of the calls matters.
 */
import { type Context, linear, radial } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import { cloud, keyFret, spiral, stud } from '#content/art/ornament';
import { darken, lighten } from '#content/art/palette';
import { dropShadow, fillShape, inside, outline, rounded, strokeShape } from '#content/art/shapes';
import { solid } from '#content/items/objects';

/** A square seal under a carved beast. Its cord has the realm's colour. */
export const seal =
  (stone: string, cord: string, beast = 'sea-dragon') =>
  (context: Context) => {
    const face = rounded(16, 56, 68, 32, 3);
    dropShadow(context, face);
    solid(context, face, stone, 50, 96);
    // The sloping top reaches down to 58, two units into the face, so no gap shows between them.
    solid(context, outline('M16 58L26 46H74L84 58Z'), lighten(stone, 0.3), 40, 62);
    keyFret(context, 22, 66, 56, 11, darken(stone, 0.55));
    fillShape(context, rounded(17, 83, 66, 5, 2), '#b02820');
    glyph(context, beast, 50, 30, 50, [lighten(stone, 0.35), stone]);
    // The same path is stroked twice, dark at width 6 and then light at 3, which leaves a dark rim
    // of 1.5 on both sides.
    strokeShape(context, outline('M66 48Q90 46 88 68'), darken(cord, 0.7), 6);
    strokeShape(context, outline('M66 48Q90 46 88 68'), lighten(cord, 0.2), 3);
    solid(context, outline('M88 64L95 88H81Z'), cord, 60, 90);
  };

/** A barrel drum on its stand. The whorl on its skin has the realm's colour. */
export const warDrum = (body: string, whorl: string) => (context: Context) => {
  // The stand comes first so that the barrel hides its middle.
  solid(context, outline('M26 66L12 92H24L36 74H66L76 92H88L76 66Z'), darken(body, 0.35), 60, 96);
  const barrel = outline('M38 10Q62 4 78 16Q92 30 92 44Q92 58 78 72Q62 84 38 78Z');
  solid(context, barrel, body, 4, 84);
  inside(context, barrel, () => cloud(context, 80, 44, 30));
  // Two half ellipses that close into one around 38, 44.
  const skin = outline('M38 10A29 34 0 0 0 38 78A29 34 0 0 0 38 10Z');
  strokeShape(context, skin, darken(body, 0.78), 6);
  fillShape(context, skin, radial(context, 34, 38, 40, ['#fff6dc', '#ecd4a0', '#b89058']));
  strokeShape(context, spiral(38, 44, 17, 0, 1.8), linear(context, 20, 26, 56, 62, [whorl, darken(whorl, 0.3)]), 4.5);
  // Seven nails follow the right side of the skin's ellipse, moved 5 to the right so that they sit
  // on the barrel.
  for (let nail = -3; nail <= 3; nail++)
    stud(context, 43 + 29 * Math.cos(nail * 0.42), 44 + 34 * Math.sin(nail * 0.42), 2.4);
};
