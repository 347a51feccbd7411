/*
 * Paints item pictures from vector shapes, deriving the shades of a body from the one colour that
 * the caller gives. Layers go from back to front: shadow, hidden parts, main body, then highlights
 * and details. The order of calls therefore decides what covers what. The coordinates are fixed
 * for the square of 100, and `paintArt` scales the context to the size needed.
 */
import { type Context, isolated, linear, radial } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import { cloud, EDGE, goldEdge, lacquer, spiral, stud } from '#content/art/ornament';
import { darken, lighten, withAlpha } from '#content/art/palette';
import { disc, dropShadow, fillShape, inside, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';

// Old Chinese objects that are missing from the icon set. Each function returns a painter for a square of 100, for use
// with `item`.

type Painter = (context: Context) => void;
/**
 * Taken from the result of `outline`; discs and rounded boxes are passed as this type too.
 */
type Shape = ReturnType<typeof outline>;

/** A shaded body in a dark outline. */
export function solid(context: Context, shape: Shape, color: string, top = 10, bottom = 90): void {
  // The stroke comes first, so the fill covers its inner half and leaves a dark rim of about 2.5
  // units outside the shape.
  strokeShape(context, shape, darken(color, 0.78), 5);
  // `top` and `bottom` should match the height of the shape. With the default 10 to 90, a low
  // shape would show only a slice of the gradient.
  fillShape(context, shape, linear(context, 30, top, 60, bottom, [lighten(color, 0.6), color, darken(color, 0.4)]));
}

const gleam = (context: Context, path: string) => strokeShape(context, outline(path), withAlpha('#ffffff', 0.75), 3);

/** A boat-shaped ingot. */
export const ingot =
  (color: string): Painter =>
  (context) => {
    const boat = outline('M7 36Q26 52 50 52Q74 52 93 36Q90 62 74 76Q50 88 26 76Q10 62 7 36Z');
    dropShadow(context, boat);
    // The rim and the dome come before the boat, which then hides their lower edges. That makes
    // the dome seem to rise from inside.
    solid(context, outline('M7 36Q22 28 50 34Q78 28 93 36Q50 76 7 36Z'), darken(color, 0.25), 28, 56);
    solid(context, outline('M29 54Q27 22 50 22Q73 22 71 54Z'), color, 18, 60);
    solid(context, boat, color, 40, 88);
    gleam(context, 'M38 38Q40 29 48 28M18 50Q22 62 30 69');
    strokeShape(context, outline('M36 68Q50 74 64 68'), withAlpha(darken(color, 0.5), 0.7), 2);
  };

/**
 * Positions and sizes follow the radius, but line widths are fixed. For a radius of 34, `hole` is
 * 8.16, so the square is 16.32 wide and the inner ring has a radius of 27.88.
 */
function oneCoin(context: Context, x: number, y: number, radius: number, color: string): void {
  const face = disc(x, y, radius);
  const hole = radius * 0.24;
  dropShadow(context, face);
  solid(context, face, color, y - radius, y + radius);
  strokeShape(context, disc(x, y, radius * 0.82), darken(color, 0.45), 2);
  // Four small scrolls stand where a coin has its characters, at 0.55 of the radius from the
  // centre.
  for (const [dx, dy] of [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ] as const) {
    strokeShape(
      context,
      spiral(x + dx * radius * 0.55, y + dy * radius * 0.55, radius * 0.14, 0, 1.3),
      darken(color, 0.55),
      1.8,
    );
  }
  const square = rounded(x - hole, y - hole, hole * 2, hole * 2, 1);
  // The fill covers the inner half of this light stroke and leaves a thin bright rim. The hole is
  // dark paint, not a gap, so nothing behind the coin shows through.
  strokeShape(context, square, lighten(color, 0.5), 5);
  fillShape(context, square, darken(color, 0.8));
}

/** Two coins with square holes. */
export const coins =
  (color: string): Painter =>
  (context) => {
    // The smaller, darker coin goes first, because the front one overlaps it.
    oneCoin(context, 62, 38, 29, darken(color, 0.15));
    oneCoin(context, 42, 58, 34, color);
  };

/** A jade disc on a red cord. */
export const jadeDisc =
  (color: string): Painter =>
  (context) => {
    const ring = disc(50, 52, 25);
    // The ring is a thick stroke, not a fill, which keeps the middle open. At radius 25, a width
    // of 28 covers 11 to 39 from the centre, and the dark stroke of 33 shows 2.5 units beyond on
    // both sides.
    strokeShape(context, ring, darken(color, 0.78), 33);
    strokeShape(context, ring, linear(context, 20, 15, 80, 90, [lighten(color, 0.7), color, darken(color, 0.35)]), 28);
    for (let turn = 0; turn < 8; turn++) {
      // Eight scrolls, 45 degrees apart. The offset of 0.4 radians puts the top of the ring about
      // midway between two of them, where the cord runs.
      const angle = (turn * Math.PI) / 4 + 0.4;
      strokeShape(
        context,
        spiral(50 + Math.cos(angle) * 25, 52 + Math.sin(angle) * 25, 6, angle, 1.4),
        darken(color, 0.4),
        1.8,
      );
    }
    const cord = outline('M50 42V12Q40 0 38 9Q40 14 50 12Q60 0 62 9Q60 14 50 12');
    // The same path is stroked twice, so 1.5 units of `EDGE` remain on each side of the red.
    strokeShape(context, cord, EDGE, 7);
    strokeShape(context, cord, '#d8382a', 4);
  };

/** A pill on a cloud. */
export const pill =
  (color: string): Painter =>
  (context) => {
    const ball = disc(50, 45, 31);
    strokeShape(context, ball, darken(color, 0.78), 5);
    // A radial gradient centred up and to the left of the ball makes it look round, which is why
    // `solid` is not used.
    fillShape(context, ball, radial(context, 40, 33, 50, [lighten(color, 0.75), color, darken(color, 0.55)]));
    strokeShape(context, spiral(52, 47, 19, 1, 1.8), withAlpha('#ffe9a8', 0.85), 3);
    gleam(context, 'M28 38Q31 25 43 21');
    cloud(context, 50, 78, 76);
  };

/** A lacquered tally with a tassel and one brushed Chinese character. */
export const tally =
  (color: string, character: string): Painter =>
  (context) =>
    isolated(context, () => {
      // Moving the origin to the centre and back makes the tally tilt about its middle, by some 9
      // degrees, instead of about the corner of the picture.
      context.translate(50, 50);
      context.rotate(0.16);
      context.translate(-50, -50);
      // The tassel starts at 78, above the tip of the board at 84, so the board painted next hides
      // the joint.
      solid(context, outline('M47 78H53L60 96H40Z'), '#d8382a', 70, 100);
      const board = outline(
        'M50 5Q56 14 68 14Q78 16 76 28L72 74Q60 76 50 84Q40 76 28 74L24 28Q22 16 32 14Q44 14 50 5Z',
      );
      dropShadow(context, board);
      lacquer(context, board, 5, 84, color);
      goldEdge(context, board, 5, 84, 4);
      stud(context, 50, 21, 4);
      lettering(context, character, 50, 51, { size: 38 });
    });

/** A lacquered casket with a glyph on its front, or with a coin if no glyph is given. */
export const casket =
  (color: string, emblem?: string): Painter =>
  (context) => {
    const body = rounded(13, 44, 74, 40, 4);
    const lid = outline('M8 48V36L22 18H78L92 36V48Z');
    dropShadow(context, body);
    // The body goes first: the lid reaches down to 48 and covers the body's upper edge at 44.
    for (const [shape, top, bottom] of [
      [body, 36, 90],
      [lid, 14, 60],
    ] as const) {
      lacquer(context, shape, top, bottom, lighten(color, 0.08));
      // Both parts use the same strap path, each clipped to its own shape, so the straps line up
      // across the seam.
      inside(context, shape, () =>
        strokeShape(context, outline('M27 18L22 36V84M73 18L78 36V84M8 36H92'), '#e8c468', 3),
      );
      goldEdge(context, shape, top, bottom, 3.5);
    }
    if (emblem) glyph(context, emblem, 50, 58, 42, '#ffe9a8');
    else oneCoin(context, 50, 52, 14, '#f0c040');
  };

/** An unknown hero: a shadow behind the lit screen. */
export const shadowHero =
  (color: string): Painter =>
  (context) => {
    const screen = rounded(3, 3, 94, 94, 8);
    fillShape(context, screen, radial(context, 50, 42, 66, ['#fff0c0', lighten(color, 0.25), darken(color, 0.25)]));
    const bust =
      'M8 97Q10 74 36 68Q30 62 31 54L24 56Q26 26 45 21L47 14Q42 8 50 4Q58 8 53 14L55 21Q74 26 76 56L69 54Q70 62 64 68Q90 74 92 97Z';
    // Clipping keeps the shoulders within the rounded screen, and the slight transparency lets
    // some light through.
    inside(context, screen, () => fillShape(context, outline(bust), withAlpha('#1d1613', 0.9)));
    lettering(context, '?', 50, 47, { size: 38 });
  };

/** A bronze tripod with two ears and a band of scrolls. */
export const tripod =
  (color: string): Painter =>
  (context) => {
    const belly = outline('M17 33H83Q86 72 50 73Q14 72 17 33Z');
    dropShadow(context, belly);
    // The middle leg is darker and painted first, so it seems to stand at the back. The belly
    // later covers the tops of the legs, and the rim covers the feet of the ears.
    solid(context, outline('M45 66H55L54 88H46Z'), darken(color, 0.3), 60, 92);
    for (const side of ['M24 58L37 68L29 93H19Q27 78 24 58Z', 'M76 58L63 68L71 93H81Q73 78 76 58Z'])
      solid(context, outline(side), color, 55, 95);
    for (const ear of ['M23 28L20 10H34V28', 'M77 28L80 10H66V28']) {
      // An ear is an open line, so its outline is a wider stroke beneath, not a call of `solid`.
      strokeShape(context, outline(ear), darken(color, 0.78), 9);
      strokeShape(context, outline(ear), color, 4.5);
    }
    solid(context, belly, color, 28, 76);
    solid(context, rounded(12, 26, 76, 9, 3), color, 24, 38);
    // `x` also serves as the start angle, so the four scrolls are turned differently.
    for (const x of [29, 43, 57, 71]) strokeShape(context, spiral(x, 47, 6, x, 1.5), darken(color, 0.55), 2);
  };
