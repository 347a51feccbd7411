/** The backgrounds and pictures of the tomb. */
import { type Context, draw, linear, radial } from '#content/art/canvas';
import { glyph, medallion } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { fretCorner, goldEdge, keyFret, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, withAlpha } from '#content/art/palette';
import { disc, fillShape, inCorners, innerShadow, inside, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import * as wood from '#content/hub/town/carpentry';

/**
 * Besides the walls, this color is the ground of `hand` for an index that has no color of its own.
 */
const BRICK = '#5a4234';
const FLAME = '#ffc060';

/**
 * The point (`x`, `y`) is where the flame meets the bowl. The flame reaches 58 above it and the
 * shaft ends 72 below it. The glow is painted first so that it lies behind the torch.
 */
function torch(context: Context, x: number, y: number): void {
  land.wash(context, [x, y - 20], [170, 190], FLAME, 0.6);
  land.placed(context, x, y, 1, () => {
    wood.inked(context, 'M-5 10h10l-2 62h-6Z', '#3a2418');
    wood.inked(context, 'M-20 0h40q-4 20-20 20t-20-20Z', '#8a6a30');
    // The path runs from the bowl at 0 up to -58, and the gradient in the next call spans the same
    // range. That makes the tip red and the root pale, so both must change together.
    const tongue = outline('M-15 0C-26-22-4-30-4-58C12-44 6-32 14-38C22-20 22-10 15 0Z');
    fillShape(context, tongue, linear(context, 0, -58, 0, 0, ['#e85820', '#ffb030', '#fff4c0']));
  });
}

/** A brick wall above a floor whose middle is lit by a lamp. */
function chamber(context: Context, width: number, height: number, floor: number): void {
  const brush = land.makeBrush(context, 'fire', 'tomb');
  // The wall is drawn at a third of its size and enlarged by 3, which is why the lengths are
  // divided by 3. For the hall, 720 / 3 + 4 = 244 becomes 732, so the bricks run a little past the
  // edges and leave no gap.
  land.placed(context, 0, 0, 3, () => wood.masonry(brush, width / 6, floor / 3, width / 3 + 4, floor / 3 + 4, BRICK));
  const ground = linear(context, 0, floor, 0, height, ['#3a2a20', '#7a5a3a', '#2a1c16']);
  fillShape(context, rounded(0, floor, width, height - floor, 0), ground);
  // The band covers the seam between wall and floor. The fret is painted after it because it lies
  // on top of the band.
  wood.block(context, width / 2, floor + 6, width + 8, 24, '#3c5a50');
  keyFret(context, 0, floor - 14, width, 16, withAlpha('#e0c070', 0.8));
}

export const hall = () =>
  draw(
    720,
    1376,
    (context) => {
      chamber(context, 720, 1376, 360);
      // The pillars mirror each other around the middle at 360. Each is 44 wide and centered 14
      // from its edge, so 8 of its width fall outside the picture.
      for (const x of [14, 706]) wood.block(context, x, 1376, 44, 1376, '#5a1c16');
      land.wash(context, [360, 720], [480, 520], FLAME, 0.55);
      for (const x of [90, 630]) {
        torch(context, x, 170);
        wood.tripod(context, x, 1230, 120);
      }
      // These torches hang on the pillars and must be painted after them.
      for (const x of [22, 698]) for (const y of [480, 900]) torch(context, x, y);
      // The shadow comes last so that it darkens the edges of everything painted before, torches
      // included.
      innerShadow(context, rounded(0, 0, 720, 1376, 0), '#0c0604', 90, 0.6);
    },
    1.25,
  );

/** A niche between two torches. `more` paints what stands in their light. */
export const niche = (more: (context: Context) => void) =>
  draw(
    552,
    200,
    (context) => {
      // The frame keeps 2 free on each side of the 552 by 200 picture, which leaves room for the
      // gold edge.
      const frame = rounded(2, 2, 548, 196, 10);
      inside(context, frame, () => {
        chamber(context, 552, 200, 170);
        for (const x of [30, 522]) torch(context, x, 76);
        // This light is painted before `more`, so the figures stand in front of it and are not
        // washed out.
        land.wash(context, [276, 110], [330, 190], '#ffe8b0', 0.95);
        more(context);
      });
      // The edge and the corners are drawn after the `inside` call, so they lie over whatever
      // `more` has painted.
      goldEdge(context, frame, 0, 200, 3);
      inCorners(context, 552, 200, () => fretCorner(context, 8, 8, 20));
    },
    1.5,
  );

/** A stone coffin whose lid has slipped, so that gold shines through. */
export function coffer(context: Context): void {
  // The coordinates are those of a `niche`, whose middle is at 276. Outside a picture of that size
  // the coffin would be misplaced.
  wood.block(context, 276, 190, 250, 74, '#7c766a');
  keyFret(context, 160, 150, 232, 16, withAlpha('#d9b45b', 0.7));
  // The glow goes between the coffin and the lid: over the one and partly hidden by the other.
  land.wash(context, [250, 112], [150, 60], '#ffe070', 1);
  // The lid is drawn around its own origin so that the rotation tilts it in place. It sits at 300,
  // which is 24 to the right of the coffin's middle, and -0.07 radians (about 4 degrees) raises
  // its right end.
  land.placed(context, 300, 118, 1, () => {
    context.rotate(-0.07);
    wood.block(context, 0, 0, 268, 24, '#989284');
  });
}

/**
 * Paints the emblem of a slab. The color comes from `stone`, which derives it from the color of
 * the slab.
 */
type Carving = (context: Context, color: string) => void;

const carved =
  (emblem: string): Carving =>
  (context, color) =>
    glyph(context, emblem, 64, 53, 64, color);

/** A cell of the board. With a `carving` it is the slab that covers the cell, otherwise the floor below. */
const stone = (color: string, carving?: Carving) =>
  draw(
    128,
    114,
    (context) => {
      // The face of a slab ends at 2 + 102 = 104, while the side behind it reaches 10 + 103 = 113,
      // so a strip of 9 shows below as the slab's thickness. The floor has no side, and its face
      // ends at 112.
      const face = rounded(2, 2, 124, carving ? 102 : 110, 8);
      if (carving) fillShape(context, rounded(2, 10, 124, 103, 8), darken(color, 0.6));
      fillShape(context, face, radial(context, 64, 50, 100, [lighten(color, 0.25), color, darken(color, 0.25)]));
      innerShadow(context, face, darken(color, 0.7), 8, 0.5);
      // The height given here is that of the face plus its margin of 2 above and below (102 + 4 =
      // 106, or 110 + 4 = 114), so the lower corners land on the face and not on the slab's side.
      inCorners(context, 128, carving ? 106 : 114, () =>
        fretCorner(context, 10, 10, 18, withAlpha(darken(color, 0.5), 0.5)),
      );
      // The alpha applies to everything drawn from here on, so the carving has to stay the last
      // step.
      context.globalAlpha = 0.55;
      carving?.(context, lighten(color, 0.3));
    },
    1.5,
  );

/**
 * Each entry is a function, so a cell is painted when it is called and not on import. The keys
 * become picture names in `tomb.assets.ts`.
 */
export const CELLS = {
  floor: () => stone('#e0bc80'),
  slab1: () => stone('#5c5850', carved('tiger-head')),
  slab2: () => stone('#3c5c54', carved('turtle-shell')),
  /** The slab over the leader's cell. */
  seal: () => stone('#7a2018', (context) => lettering(context, '陵', 64, 54, { size: 70 })),
};

/** The lengths of the four fingers in the hand signs for stone, scissors and cloth. */
const FINGERS = [
  [10, 12, 11, 8],
  [36, 38, 10, 8],
  [30, 36, 33, 25],
];

/**
 * The `index` picks a row of `FINGERS` and a ground color: 0 is stone, 1 scissors, 2 cloth.
 */
export const hand = (index: number) =>
  draw(
    128,
    128,
    (context) => {
      // A finger or thumb that turns around its root at (`x`, `y`). It extends `reach` above the
      // root and 10 below, so that the lower end overlaps the palm.
      const limb = (x: number, y: number, angle: number, reach: number) =>
        land.placed(context, x, y, 1, () => {
          context.rotate(angle);
          const shape = rounded(-5.5, -reach, 11, reach + 10, 5.5);
          fillShape(context, shape, '#f6d4a0');
          strokeShape(context, shape, '#5a2c14', 1.6);
        });
      medallion(context, 128, ['#8c1f1a', '#2c6a58', '#28508c'][index] ?? BRICK);
      wood.inked(context, 'M42 62h44v18q0 16-12 20h-20q-12-4-12-20Z', '#eec088', 1.6);
      for (const [at, reach] of (FINGERS[index] ?? []).entries())
        limb(47.5 + at * 11, 62, reach > 20 ? (at - (index === 1 ? 0.5 : 1.5)) * (index === 1 ? 0.4 : 0.14) : 0, reach);
      // The thumb is drawn after the fingers so that it can lie across them. The open hand
      // stretches it out to the left, the other two fold it to the right over the palm.
      if (index === 2) limb(46, 86, -0.9, 26);
      else limb(48, 84, 1.25, 20);
      wood.inked(context, 'M50 98h28v10h-28Z', '#d9b45b', 1.6);
    },
    1.5,
  );

export const wheel = () =>
  draw(
    592,
    592,
    (context) => {
      // The larger disc must come first, or it would cover the smaller one. Its radius of 292
      // leaves 4 of the 296 for the gold edge.
      for (const [radius, color] of [
        [292, '#7a1c16'],
        [160, '#2c5a50'],
      ] as const) {
        lacquer(context, disc(296, 296, radius), 296 - radius, 296 + radius, color);
        goldEdge(context, disc(296, 296, radius), 296 - radius, 296 + radius, 5);
      }
      // Starting at 0.5 puts the twelve pairs of studs at 15, 45, 75 degrees and so on, halfway
      // between the multiples of 30. The radii 178 and 276 both fall on the ring between the two
      // discs.
      for (let turn = 0.5; turn < 12; turn++)
        for (const reach of [178, 276])
          stud(context, 296 + Math.sin((turn * Math.PI) / 6) * reach, 296 + Math.cos((turn * Math.PI) / 6) * reach, 6);
      context.globalAlpha = 0.5;
      glyph(context, 'yin-yang', 296, 296, 280, '#c8a858');
    },
    1.25,
  );
