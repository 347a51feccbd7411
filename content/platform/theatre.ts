/** The shadow-play theatre of the login screen. */
import type { Canvas } from '@napi-rs/canvas';
import { type Context, draw, isolated, linear, radial } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { cloud, EDGE, fretCorner, goldEdge, goldLeaf, keyFret, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { fillShape, innerShadow, inside, mirrored, notched, outline, rounded, strokeShape } from '#content/art/shapes';
import { font } from '#content/art/typefaces';
import { lettering } from '#content/art/wordArt';

/**
 * The stage's functions draw in this space of 720 by 1280. `FLOOR` and `LANTERN_HOOKS` use it too,
 * so the puppets and lanterns of the duel fit the painted stage.
 */
const WIDTH = 720;
const HEIGHT = 1280;
/** The lit cloth between the pillars. */
const SCREEN = { x: 44, y: 120, width: 632, height: 800 };
/** The y position on which the puppets stand. */
export const FLOOR = SCREEN.y + SCREEN.height - 8;
/** The points from which the two lanterns hang. */
export const LANTERN_HOOKS = [
  [86, 104],
  [634, 104],
] as const;

const LAMP_LIGHT = '#ffe9a8';

/**
 * Paints the landscape on the cloth from back to front, so the order of the calls decides what
 * hides what. It fills the full width, beyond the cloth's edges, and the pillars cover the surplus
 * later.
 */
function backdrop(context: Context): void {
  const brush = land.makeBrush(context, 'lamplight', 'opening night');
  const whole = { x: 0, y: SCREEN.y, width: WIDTH, height: SCREEN.height };
  const across = { left: 0, right: WIDTH };
  land.sky(brush, whole);
  land.sun(brush, 360, 470, 150);
  land.wash(context, [360, 600], [330, 210], brush.mood.haze, 1);
  land.farRidge(brush, { ...across, y: 740, height: 270, distance: 0.74 });
  land.range(brush, { ...across, y: 790, height: 230, distance: 0.66 });
  land.mountain(brush, { x: 60, y: 830, width: 380, height: 420, distance: 0.38 });
  land.mountain(brush, { x: 680, y: 830, width: 360, height: 380, distance: 0.38 });
  land.cloud(brush, 190, 452, 150, -1);
  land.cloud(brush, 540, 424, 130, 1);
  land.mist(brush, { ...whole, y: 730, height: 120 }, 0.8);
  // The lake gets a copy of the brush whose water has the colour of the haze. The brush itself
  // stays as it was for the steps after it.
  land.lake({ ...brush, mood: { ...brush.mood, water: brush.mood.haze } }, { ...whole, y: 790, height: 240 });
  // The lamp is low behind the puppets, so that they stand out.
  land.wash(context, [360, 760], [340, 250], '#fff6d4', 0.55);
  land.grain(brush, whole, 1.2);
  // Comes last, so that the shadow falls on the whole landscape along the cloth's edges.
  innerShadow(context, rounded(SCREEN.x, SCREEN.y, SCREEN.width, SCREEN.height, 0), '#8a3c0c', 70, 0.6);
}

/**
 * Draws the left pillar; `theatre` mirrors it for the right side. The shaft starts at -4, which
 * puts its outer outline off the picture, and ends at 46, two pixels over the edge of the cloth.
 */
function pillar(context: Context): void {
  const shades = [
    darken(palette.lacquer, 0.6),
    palette.lacquer,
    lighten(palette.lacquer, 0.22),
    darken(palette.lacquer, 0.3),
  ];
  const shaft = rounded(-4, 100, 50, 830, 0);
  fillShape(context, shaft, linear(context, 0, 0, 46, 0, shades));
  strokeShape(context, shaft, EDGE, 2);
  for (const y of [196, 868]) {
    const collar = rounded(-4, y, 53, 30, 3);
    fillShape(context, collar, goldLeaf(context, y, y + 30));
    strokeShape(context, collar, EDGE, 1.5);
    keyFret(context, 0, y + 8, 46, 14, withAlpha(EDGE, 0.7));
  }
}

/**
 * Writes a vertical line of verse on either pillar. This can't be part of the mirrored pillar,
 * because the characters would come out reversed.
 */
function couplet(context: Context): void {
  context.font = font(34);
  context.textAlign = 'center';
  for (const [x, line] of [
    [WIDTH - 22, '一口道尽千古事'],
    [22, '双手对舞百万兵'],
  ] as const) {
    // Each character is drawn twice, first dark and slightly offset as a shadow, then in gold.
    // Seven characters at steps of 56 put the baselines from 390 to 726, between the two collars
    // of the pillar.
    for (const [index, character] of [...line].entries()) {
      context.fillStyle = EDGE;
      context.fillText(character, x + 1, 392 + index * 56);
      context.fillStyle = '#f3d584';
      context.fillText(character, x, 390 + index * 56);
    }
  }
}

/** Swags of red silk, with tassels between them. */
function valance(context: Context): void {
  // Must divide the width evenly: 720 / 120 gives six whole swags.
  const span = 120;
  for (let x = 0; x < WIDTH; x += span) {
    // The curve sinks half as far as `drop` says, because that is the height of its control point.
    // A drop of 68 reaches down to 138 + 34 = 172, and the shadow with 84 reaches 180.
    const swag = (drop: number) => outline(`M${x} 124v14q${span / 2} ${drop} ${span} 0v-14z`);
    fillShape(context, swag(84), withAlpha('#5a2408', 0.25));
    fillShape(context, swag(68), linear(context, 0, 124, 0, 174, ['#5e100c', '#b8301f', '#dc5230']));
    for (const drop of [18, 42]) strokeShape(context, swag(drop), withAlpha('#3a0806', 0.35), 2);
    goldEdge(context, swag(68), 100, 200, 2);
  }
  // Starts one span in and stops before the right edge, so the five tassels hang just where two
  // swags meet.
  for (let x = span; x < WIDTH; x += span) {
    fillShape(context, outline(`M${x - 2} 138h4l4 42h-12z`), goldLeaf(context, 138, 180));
    stud(context, x, 142, 6);
  }
}

function eaves(context: Context): void {
  fillShape(context, rounded(0, 0, WIDTH, 100, 0), '#150c0a');
  // The beam reaches down to 128 and so hides the upper edge of the swags, which begin at 124.
  // That is why the eaves are painted after the valance.
  const beam = rounded(-4, 84, WIDTH + 8, 44, 0);
  lacquer(context, beam, 84, 128, '#1f5a5c');
  keyFret(context, 0, 100, WIDTH, 18, palette.gold);
  goldEdge(context, beam, 84, 128, 3);
  for (let x = 0; x <= WIDTH; x += 30) {
    fillShape(context, outline(`M${x} 0h30v76q-15 18 -30 0z`), linear(context, 0, 0, 0, 86, ['#0c1214', '#1c3438']));
    for (let y = 12; y < 80; y += 16)
      strokeShape(context, outline(`M${x} ${y}q15 12 30 0`), withAlpha('#000000', 0.45), 1.5);
  }
  // These round ribs cover the seams between the tiles, which lie at the same multiples of 30.
  for (let x = 0; x <= WIDTH; x += 30) {
    fillShape(
      context,
      rounded(x - 8, -10, 16, 86, 8),
      linear(context, x - 8, 0, x + 8, 0, ['#122226', '#3c6a68', '#122226']),
    );
    stud(context, x, 74, 8);
  }
  fillShape(
    context,
    rounded(0, 0, WIDTH, 66, 0),
    linear(context, 0, 0, 0, 66, [withAlpha('#0c0605', 0.85), withAlpha('#0c0605', 0)]),
  );
}

/** The front of the stage. It is dark because buttons and small print lie on it. */
function apron(context: Context): void {
  const top = SCREEN.y + SCREEN.height;
  const front = rounded(0, top, WIDTH, HEIGHT - top, 0);
  fillShape(context, front, linear(context, 0, top, 0, HEIGHT, ['#5a130f', '#38100c', '#1c0c09', '#120a08']));
  inside(context, front, () => {
    const look = { line: withAlpha(palette.gold, 0.1), fill: withAlpha(palette.gold, 0.03) };
    for (let row = 0; row < 3; row++) {
      // Odd rows start 75 pixels further left, half of the step of 150, so that the clouds are
      // staggered.
      for (let x = row % 2 ? 60 : 135; x < WIDTH; x += 150) cloud(context, x, top + 92 + row * 62, 76, look);
    }
  });
  strokeShape(context, notched(22, top + 52, WIDTH - 44, 296, 14), withAlpha(palette.gold, 0.4), 2);
  mirrored(context, WIDTH, () => fretCorner(context, 40, top + 68, 36, withAlpha(palette.gold, 0.55)));
  // The rail begins four pixels above the apron and covers the seam with the cloth. Its top is at
  // 916, just below the puppets' floor at 912.
  const rail = rounded(-4, top - 4, WIDTH + 8, 42, 0);
  lacquer(context, rail, top - 4, top + 38);
  keyFret(context, 0, top + 8, WIDTH, 18, palette.gold);
  goldEdge(context, rail, top - 4, top + 38, 4);
}

/**
 * Later parts cover earlier ones: the valance hangs in front of the pillars, the eaves hide its
 * upper edge, and the apron hides the pillars' feet.
 */
export const theatre = (): Canvas =>
  draw(WIDTH, HEIGHT, (context) => {
    backdrop(context);
    mirrored(context, WIDTH, () => pillar(context));
    couplet(context);
    valance(context);
    eaves(context);
    apron(context);
  });

/** The game's name, with a seal. */
export const title = (density: number): Canvas =>
  draw(
    504,
    190,
    (context) => {
      // The coordinates below therefore belong to a space 560 wide, since 504 / 0.9 = 560.
      context.scale(0.9, 0.9);
      const characters = [
        ['灯', 84, 92, 148],
        ['影', 210, 112, 136],
        ['三', 336, 90, 128],
        ['国', 456, 108, 146],
      ] as const;
      context.textAlign = 'center';
      // All the pale outlines come before the first gold character. In a single pass, the wide
      // outline of one character would run over the face of its neighbour.
      for (const [character, x, y, size] of characters) {
        context.font = font(size);
        context.strokeStyle = withAlpha(LAMP_LIGHT, 0.9);
        context.lineWidth = 24;
        // Text is placed by its baseline, so about a third of the size is added to centre the
        // character on `y`.
        context.strokeText(character, x, y + size * 0.35);
      }
      for (const [character, x, y, size] of characters) lettering(context, character, x, y, { size, tone: 'gold' });
      isolated(context, () => {
        // Moves the origin to the middle of the seal. Its text at x = 0 relies on the centred
        // alignment set above.
        context.translate(336, 176);
        fillShape(context, rounded(-44, -19, 88, 38, 6), '#a8231a');
        strokeShape(context, rounded(-44, -19, 88, 38, 6), LAMP_LIGHT, 2.5);
        context.font = font(25);
        context.fillStyle = LAMP_LIGHT;
        context.fillText('皮影戏', 0, 9);
      });
    },
    density,
  );

/**
 * The duel takes the lantern's pivot from this width, so that it swings from its cord.
 */
export const LANTERN_SIZE = [84, 200] as const;

/** A lit silk lantern. Its cord hangs from the middle of the upper edge. */
export const lantern = (density: number): Canvas =>
  draw(
    ...LANTERN_SIZE,
    (context) => {
      // Half of the lantern's width, so x = 0 is the cord. Change it together with `LANTERN_SIZE`.
      // The silk bulges about 41.5 to either side and nearly fills the picture.
      context.translate(42, 0);
      strokeShape(context, outline('M0 0V150'), '#7a4a1c', 2.5);
      const silk = outline('M-16 56C-50 62 -50 120 -16 126H16C50 120 50 62 16 56Z');
      fillShape(context, silk, radial(context, 0, 94, 44, ['#ffe08a', '#f2702e', '#b01c14']));
      for (const bulge of [-32, -12, 12, 32]) {
        strokeShape(
          context,
          outline(`M${bulge / 3} 56C${bulge * 1.1} 66 ${bulge * 1.1} 116 ${bulge / 3} 126`),
          withAlpha('#7a1208', 0.5),
          1.2,
        );
      }
      strokeShape(context, silk, EDGE, 1.5);
      // The two gold caps cover the ends of the silk, at 56 and 126.
      for (const y of [48, 124]) {
        fillShape(context, rounded(-18, y, 36, 10, 2), goldLeaf(context, y, y + 10));
        strokeShape(context, rounded(-18, y, 36, 10, 2), EDGE, 1.2);
      }
      fillShape(context, outline('M-3 148h6l5 46h-16z'), linear(context, 0, 148, 0, 194, ['#8c1f1a', '#d8452a']));
      stud(context, 0, 146, 4.5);
    },
    density,
  );

/**
 * The wings of the theatre, which fill the sides of a wide window. A narrow strip near their outer edge is stretched as
 * wide as needed.
 */
export const wings = (): Canvas =>
  draw(220, HEIGHT, (context) => {
    fillShape(context, rounded(0, 0, 220, HEIGHT, 0), palette.ink);
    // Seven folds of 28 fill the space from 24 to 220 exactly. The strip before them stays plain
    // ink.
    for (let x = 24; x < 220; x += 28) {
      const fold = linear(context, x, 0, x + 28, 0, ['#3a0c0a', '#7a1a14', '#5a120e', '#300a08']);
      fillShape(context, rounded(x, 0, 28, HEIGHT, 0), fold);
    }
    // The shade begins with two opaque colours, which keep the outer side plain, so stretching it
    // shows no distorted folds.
    const shade = [1, 1, 0.75, 0.45, 0.25].map((alpha) => withAlpha(palette.ink, alpha));
    fillShape(context, rounded(0, 0, 220, HEIGHT, 0), linear(context, 0, 0, 220, 0, shade));
    // Painted after the shade, so that the gold trim next to the stage isn't dimmed.
    fillShape(context, rounded(216, 0, 4, HEIGHT, 0), darken(palette.gold, 0.35));
  });
