/** The lit screens on which heroes are shown, and the woodwork around them. */
import { type Context, draw, isolated, linear, radial } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import {
  cloud,
  EDGE,
  fretCorner,
  goldEdge,
  goldLeaf,
  keyFret,
  lacquer,
  parchment,
  rays,
  stud,
} from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import {
  disc,
  fillShape,
  inCorners,
  innerShadow,
  mirrored,
  notched,
  outline,
  rounded,
  strokeShape,
} from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { picture } from '#content/theme/picture';
import { HERO_STAGE_HEIGHT } from '#heroes/roster/sheets';

/**
 * The density of the three large screens: stage, result cloth and altar.
 */
const SHARPNESS = 1.5;

/**
 * A lit cloth with far hills at the sides. The lamp is low in the middle, so that dark leather stands out against it.
 */
export function litCloth(context: Context, width: number, height: number, seed: string, lampY: number): void {
  const brush = land.makeBrush(context, 'lamplight', seed);
  const whole = { x: 0, y: 0, width, height };
  // Hills take 62% of the height but stop growing at 400. The result cloth, 384 high, gets about
  // 238; the cap takes over from a height of about 645.
  const hills = Math.min(height * 0.62, 400);
  // The land is painted from back to front, with `distance` falling from 0.76 to 0.42, so nearer
  // shapes cover farther ones. Reordering these calls would put the far ridge over the mountains.
  land.sky(brush, whole);
  land.farRidge(brush, { left: 0, right: width, y: height - 70, height: hills * 0.6, distance: 0.76 });
  land.range(brush, { left: 0, right: width, y: height - 40, height: hills * 0.45, distance: 0.68 });
  land.mountain(brush, { x: 30, y: height - 10, width: 320, height: hills, distance: 0.42 });
  land.mountain(brush, { x: width - 24, y: height - 10, width: 300, height: hills * 0.88, distance: 0.42 });
  // Both clouds sit above the hills because their heights are multiples of `hills` greater than 1.
  land.cloud(brush, width * 0.24, height - hills * 1.08, 130, -1);
  land.cloud(brush, width * 0.78, height - hills * 1.2, 120, 1);
  land.mist(brush, { ...whole, y: height - 110, height: 130 }, 0.8);
  // The glow and the rays share a centre at `lampY`. They follow the landscape so that they light
  // it, and the inner shadow comes last to darken the edges of the whole cloth.
  land.wash(context, [width / 2, lampY], [width * 0.46, hills * 0.85], '#fff6d4', 0.85);
  rays(context, width / 2, lampY, width * 0.62, '#fffbe8', 0.3);
  land.grain(brush, whole, 1.2);
  innerShadow(context, rounded(0, 0, width, height, 0), '#8a3c0c', 80, 0.6);
}

export function floor(context: Context, width: number, top: number, bottom: number): void {
  fillShape(
    context,
    rounded(0, top, width, bottom - top, 0),
    linear(context, 0, top, 0, bottom, ['#c98a44', '#7a3c18']),
  );
  for (let x = -240; x < width + 240; x += 56) {
    // The lower end of each seam lies 1.25 times as far from the middle as the upper end, which
    // gives the floor its perspective. At a width of 720, a seam that starts at x = 40 ends at 360
    // - 320 * 1.25 = -40.
    const plank = outline(`M${x} ${top}L${width / 2 + (x - width / 2) * 1.25} ${bottom}`);
    strokeShape(context, plank, withAlpha(EDGE, 0.25), 1);
  }
  strokeShape(context, outline(`M0 ${top}H${width}`), withAlpha(EDGE, 0.5), 1.5);
  land.wash(context, [width / 2, top + 14], [width * 0.3, 18], '#fff0b8', 0.6);
}

function pillar(context: Context, height: number): void {
  const { lacquer: red } = palette;
  // The shaft starts four units left of the canvas, so its outer outline falls out of sight. The
  // caller mirrors this left pillar to get the right one.
  const shaft = rounded(-4, 0, 28, height, 0);
  fillShape(
    context,
    shaft,
    linear(context, 0, 0, 24, 0, [darken(red, 0.6), red, lighten(red, 0.22), darken(red, 0.3)]),
  );
  strokeShape(context, shaft, EDGE, 2);
}

export function woodenFrame(context: Context, width: number, height: number): void {
  const frame = rounded(6, 6, width - 12, height - 12, 4);
  // Both strokes follow the same path. The red one is 3 units narrower, which leaves a dark rim of
  // 1.5 on either side.
  strokeShape(context, frame, EDGE, 13);
  strokeShape(context, frame, palette.lacquer, 10);
  goldEdge(context, rounded(11, 11, width - 22, height - 22, 2), 0, height, 2);
  inCorners(context, width, height, () => fretCorner(context, 4, 4, 34));
}

/** The stage of the hero windows. */
export const heroStage = () =>
  draw(
    720,
    HERO_STAGE_HEIGHT,
    (context) => {
      // The floor takes the bottom 42 units. The lamp and the two rings below share a centre 198
      // units above it, so these numbers must change together.
      const ground = HERO_STAGE_HEIGHT - 42;
      litCloth(context, 720, HERO_STAGE_HEIGHT, 'hero stage', ground - 198);
      // `litCloth` keeps its hills within 400 units, so these clouds and birds fill the tall space
      // above them. They have a brush and seed of their own.
      const brush = land.makeBrush(context, 'lamplight', 'high over the stage');
      land.cloud(brush, 560, ground - 700, 170, -1);
      land.cloud(brush, 170, ground - 800, 150, 1);
      land.birds(brush, 420, ground - 780, 5);
      for (const [radius, width] of [
        [214, 5],
        [202, 1.5],
      ] as const) {
        strokeShape(context, disc(360, ground - 198, radius), withAlpha('#d8702a', 0.4), width);
      }
      // The floor covers the foot of the landscape, and the pillars follow so that they stand in
      // front of it.
      floor(context, 720, ground, HERO_STAGE_HEIGHT);
      mirrored(context, 720, () => pillar(context, HERO_STAGE_HEIGHT));
    },
    SHARPNESS,
  );

/** The framed screen for a result, with a board below for names. */
export const resultCloth = () =>
  draw(
    660,
    440,
    (context) => {
      litCloth(context, 660, 384, 'result', 250);
      // The floor hides the last 24 units of the cloth and runs 2 units under the board, which
      // starts at 386, so no gap shows between them.
      floor(context, 660, 360, 388);
      const board = rounded(0, 386, 660, 54, 0);
      lacquer(context, board, 386, 440, darken(palette.lacquer, 0.3));
      goldEdge(context, board, 380, 400, 2);
      woodenFrame(context, 660, 440);
    },
    SHARPNESS,
  );

function tripod(context: Context): void {
  const bronze = linear(context, -50, 0, 50, 0, ['#23483c', '#6aa484', '#3f7a60', '#1c3a30']);
  // Three copies of one flame, from the large red one to the small pale one. Each is scaled about
  // the point (0, -78), so they share a foot and nest inside each other. The isolation keeps one
  // copy's shift and scale from adding to the next.
  for (const [color, size] of [
    ['#d8401c', 1],
    ['#ff9a2c', 0.72],
    ['#ffe9a8', 0.42],
  ] as const) {
    isolated(context, () => {
      context.translate(0, -78);
      context.scale(size, size);
      fillShape(
        context,
        outline(
          'M-34 0C-52 -30 -24 -40 -28 -70C-14 -60 -14 -50 -10 -46C-16 -80 4 -92 2 -122C30 -96 14 -66 20 -48C26 -54 30 -62 30 -72C52 -40 44 -18 34 0Z',
        ),
        color,
      );
    });
  }
  const shapes = [
    'M-34 -34L-40 0H-28L-18 -28Z',
    'M34 -34L40 0H28L18 -28Z',
    'M-46 -84V-102H-30V-84Z',
    'M46 -84V-102H30V-84Z',
  ];
  // The bowl comes last in the list, so it covers the upper ends of the legs, the lower ends of
  // the handles and the foot of the fire.
  for (const data of [...shapes, 'M-52 -86H52V-76H46C52 -8 -52 -8 -46 -76H-52Z']) {
    fillShape(context, outline(data), bronze);
    strokeShape(context, outline(data), EDGE, 2);
  }
  keyFret(context, -40, -70, 80, 16, palette.gold);
  stud(context, 0, -40, 6);
}

/** A bronze tripod with its fire. */
export const altar = () =>
  draw(
    664,
    264,
    (context) => {
      litCloth(context, 664, 230, 'altar', 130);
      floor(context, 664, 206, 230);
      const step = rounded(0, 228, 664, 36, 0);
      lacquer(context, step, 228, 264, '#4a1410');
      goldEdge(context, step, 220, 240, 2);
      // The glow fades to nothing at its rim and is painted before the tripod, so it shines from
      // behind.
      fillShape(
        context,
        disc(332, 110, 110),
        radial(context, 332, 110, 110, [withAlpha('#ff9a2c', 0.6), withAlpha('#ff9a2c', 0)]),
      );
      isolated(context, () => {
        // The tripod is drawn around the middle of its feet; this places them at y = 222, on the
        // floor strip between 206 and 230.
        context.translate(332, 222);
        tripod(context);
      });
      strokeShape(context, rounded(2, 2, 660, 260, 2), EDGE, 5);
      goldEdge(context, rounded(3, 3, 658, 258, 2), 0, 264, 2.5);
    },
    SHARPNESS,
  );

/** A painted beam with swags of red silk. */
export const valance = () =>
  picture(720, 84, (context) => {
    for (let x = 0; x < 720; x += 120) {
      // A quadratic curve reaches half the depth of its control point. The silk, with a drop of
      // 68, hangs to 38 + 34 = 72, and its shadow, with 84, to 80, just inside the picture's 84.
      const swag = (drop: number) => outline(`M${x} 24v14q60 ${drop} 120 0v-14z`);
      fillShape(context, swag(84), withAlpha('#5a2408', 0.25));
      fillShape(context, swag(68), linear(context, 0, 24, 0, 74, ['#5e100c', '#b8301f', '#dc5230']));
      goldEdge(context, swag(68), 0, 100, 2);
      fillShape(context, outline(`M${x - 2} 38h4l4 40h-12z`), goldLeaf(context, 38, 78));
    }
    // The beam is painted after the swags to hide their upper edge, which starts at 24 while the
    // beam reaches down to 32.
    const beam = rounded(-4, 2, 728, 30, 0);
    lacquer(context, beam, 2, 32, '#1f5a5c');
    keyFret(context, 0, 10, 720, 14, palette.gold);
    goldEdge(context, beam, 2, 32, 2.5);
  });

/** The front of the stage, dark enough for figures to stand out. */
export const rail = () =>
  picture(720, 60, (context) => {
    // The board is 4 units wider than the picture on both sides, so the ends of its gold edge stay
    // out of view.
    const front = rounded(-4, 2, 728, 56, 0);
    lacquer(context, front, 2, 58, darken(palette.lacquer, 0.3));
    const look = { line: withAlpha(palette.gold, 0.14), fill: withAlpha(palette.gold, 0.04) };
    // Four clouds, at 130, 290, 450 and 610, faint enough to remain a pattern in the lacquer.
    for (let x = 130; x < 720; x += 160) cloud(context, x, 32, 60, look);
    goldEdge(context, front, 2, 58, 3.5);
  });

/** A tab of the hero window: lacquer when selected, otherwise paper. */
export const sideTab = (caption: string, emblem: string, isSelected: boolean) =>
  picture(100, 88, (context) => {
    // Both states use the same outline and positions, so a tab does not shift when it is selected.
    const face = notched(3, 3, 94, 82, 7);
    if (isSelected) lacquer(context, face, 3, 85);
    else parchment(context, face, 14, '#e6cf9e');
    if (isSelected) goldEdge(context, face, 3, 85, 3);
    else strokeShape(context, face, '#96703c', 2);
    glyph(context, emblem, 50, 30, 42, isSelected ? palette.gold : '#b0763c');
    lettering(context, caption, 50, 66, { size: 27, tone: isSelected ? 'gold' : 'ink' });
  });
