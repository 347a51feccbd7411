/** The backgrounds of the storeroom and the forge: a lamp-lit wall with furniture in front. */
import { type Context, draw, isolated, linear, radial } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import { EDGE, fretCorner, goldEdge, keyFret, lacquer, paperGrain, rays, stud } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import {
  disc,
  fillShape,
  inCorners,
  innerShadow,
  inside,
  mirrored,
  outline,
  rounded,
  strokeShape,
} from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { floor } from '#content/heroes/stageArt';

const WIDTH = 672;
const DENSITY = 1.5;

type Shape = ReturnType<typeof outline>;

/**
 * The edge is stroked after the fill, which would otherwise cover the inner half of the line.
 */
function solid(context: Context, shape: Shape, paint: Parameters<typeof fillShape>[2]): void {
  fillShape(context, shape, paint);
  strokeShape(context, shape, EDGE, 2);
}

/** Paints an object that stands on (x, y). */
const standing = (context: Context, x: number, y: number, scale: number, paint: () => void) =>
  isolated(context, () => {
    // The move comes before the scaling, so x and y stay in the coordinates of the room. The other
    // way round, a jar at 56 with scale 1.1 would land at 61.6.
    context.translate(x, y);
    context.scale(scale, scale);
    paint();
  });

/**
 * Shades a body as if it were round, with a highlight on the left and the darkest tone on the
 * right. The gradient is centred on x = 0, so the shape must be drawn around its own origin.
 */
const rounding = (context: Context, radius: number, color: string) =>
  linear(context, -radius, 0, radius, 0, [darken(color, 0.4), lighten(color, 0.25), color, darken(color, 0.5)]);

/**
 * The colour fades to full transparency exactly at the disc's radius, so no rim shows.
 */
function glow(context: Context, x: number, y: number, radius: number, color: string, strength: number): void {
  fillShape(
    context,
    disc(x, y, radius),
    radial(context, x, y, radius, [withAlpha(color, strength), withAlpha(color, 0)]),
  );
}

function lattice(context: Context, x: number, y: number, width: number, height: number): void {
  const pane = rounded(x, y, width, height, 3);
  fillShape(context, pane, linear(context, 0, y, 0, y + height, ['#fff0c0', '#f0b868']));
  inside(context, pane, () => {
    // Each step draws both diagonals of a square as high as the pane. The first square starts one
    // height to the left, or the lower left corner would lack bars. A pane at 50 that is 130 by 64
    // gets ten crosses, from -14 to 166, and the clip cuts off what sticks out.
    for (let at = x - height; at < x + width; at += 20) {
      strokeShape(context, outline(`M${at} ${y}l${height} ${height}m0 ${-height}l${-height} ${height}`), '#7a3c18', 2);
    }
  });
  // Drawn last, so that the frame hides the cut ends of the bars.
  strokeShape(context, pane, '#4a2010', 5);
}

/**
 * Paints the scene first and the frame over it, so anything close to the border is partly hidden.
 */
function framed(height: number, paint: (context: Context) => void) {
  const room = (context: Context) => {
    const whole = rounded(0, 0, WIDTH, height, 0);
    paint(context);
    paperGrain(context, WIDTH, height);
    innerShadow(context, whole, '#2a0c04', 36, 0.55);
    // Half of this line falls outside the picture. The visible 6 end where the gold edge begins.
    strokeShape(context, whole, palette.lacquer, 12);
    goldEdge(context, rounded(6, 6, WIDTH - 12, height - 12, 2), 0, height, 2);
    inCorners(context, WIDTH, height, () => fretCorner(context, 2, 2, 28));
  };
  return draw(WIDTH, height, room, DENSITY);
}

/**
 * The origin is the middle of the foot and the jar rises into negative y, so standing can put it
 * on the floor by that point. The chest, the sack and the scrolls follow the same rule.
 */
function wineJar(context: Context, glaze: string): void {
  solid(
    context,
    outline('M-18 0C-42 -30 -38 -58 -14 -66V-74H14V-66C38 -58 42 -30 18 0Z'),
    rounding(context, 36, glaze),
  );
  solid(context, outline('M-20 -66L-14 -74Q0 -90 14 -74L20 -66Q0 -72 -20 -66Z'), '#b8301f');
  solid(context, outline('M0 -56L21 -35L0 -14L-21 -35Z'), '#d8482c');
  lettering(context, '酒', 0, -35, { size: 22, tone: 'gold' });
}

function chest(context: Context, color: string): void {
  const body = rounded(-52, -54, 104, 54, 5);
  lacquer(context, body, -54, 0, color);
  keyFret(context, -45, -15, 90, 9, withAlpha(palette.gold, 0.7));
  strokeShape(context, outline('M-52 -38H52'), EDGE, 2);
  goldEdge(context, body, -54, 0, 2.5);
  stud(context, 0, -36, 8);
}

function grainSack(context: Context, word: string): void {
  const cloth = rounding(context, 34, '#c8a468');
  solid(context, outline('M-28 0C-42 -20 -30 -48 -8 -58L-16 -72Q0 -66 16 -72L8 -58C30 -48 42 -20 28 0Z'), cloth);
  strokeShape(context, outline('M-10 -58H10l8 10'), '#a02818', 3.5);
  lettering(context, word, 0, -26, { size: 28, tone: 'ink' });
}

/**
 * Stacks rows of three, two and one. Three scrolls lie at -21, 0 and 21, two at -10.5 and 10.5, so
 * an upper scroll rests over a gap. The lowest centres are at -10 with radius 10 and just touch
 * the ground.
 */
function scrollPile(context: Context): void {
  for (const [line, count] of [3, 2, 1].entries()) {
    for (let index = 0; index < count; index++) {
      const x = (index - (count - 1) / 2) * 21;
      const y = -10 - line * 18;
      solid(context, disc(x, y, 10), palette.parchment);
      solid(context, disc(x, y, 3.5), palette.jade);
    }
  }
}

function floorBoards(context: Context, top: number, bottom: number): void {
  solid(context, rounded(0, top, WIDTH, bottom - top, 0), linear(context, 0, top, 0, bottom, ['#a86830', '#4a2010']));
}

/**
 * Painted from back to front: wall, windows and pillars, light, floor, goods. The light comes
 * before the goods, so it brightens only the wall behind them.
 */
export const storeroom = () =>
  framed(160, (context) => {
    fillShape(context, rounded(0, 0, WIDTH, 160, 0), linear(context, 0, 0, 0, 160, ['#b86c2c', '#ecb868']));
    mirrored(context, WIDTH, () => {
      lattice(context, 50, 24, 130, 64);
      solid(context, rounded(214, 0, 16, 140, 0), linear(context, 214, 0, 230, 0, ['#5e100c', '#b8301f', '#5e100c']));
    });
    glow(context, 336, 80, 150, '#fff6d4', 0.95);
    rays(context, 336, 84, 170, '#fffbe8', 0.5);
    floorBoards(context, 134, 160);
    standing(context, 56, 146, 1.1, () => wineJar(context, '#6a4428'));
    standing(context, 118, 148, 0.82, () => wineJar(context, '#3f7a68'));
    standing(context, 204, 147, 0.9, () => chest(context, '#1f5a5c'));
    // This pile stands on the chest before it, whose lid is at 147 - 54 * 0.9 = 98.4. If the chest
    // moves or changes size, the pile must follow.
    standing(context, 200, 98, 0.9, () => scrollPile(context));
    for (const [x, y] of [
      [306, 78],
      [366, 78],
      [336, 62],
    ] as const) {
      standing(context, x, y, 1, () => {
        // The gradient is made in the ingot's own coordinates, from -24 to 6, so it fits wherever
        // the ingot stands.
        const gold = linear(context, 0, -24, 0, 6, ['#fff3c0', '#f0c040', '#b87818']);
        solid(context, disc(0, -12, 11), gold);
        solid(context, outline('M-27 -20Q0 0 27 -20Q22 6 0 6Q-22 6 -27 -20Z'), gold);
      });
    }
    // Painted after the ingots on purpose. Its lid is at 149 - 54 * 1.28, about 80, while the two
    // lower ingots reach down to 84, so the chest hides their undersides.
    standing(context, 336, 149, 1.28, () => chest(context, palette.lacquer));
    standing(context, 468, 147, 0.9, () => chest(context, '#4a2a5c'));
    glyph(context, 'porcelain-vase', 468, 70, 60, ['#f4f8ff', '#5c88c0']);
    standing(context, 620, 146, 1.15, () => grainSack(context, '粮'));
    standing(context, 560, 149, 0.92, () => grainSack(context, '盐'));
  });

function furnace(context: Context): void {
  const bronze = rounding(context, 90, '#4a8468');
  // Legs and handles are drawn for one side and mirrored about x = 0. They come before the body,
  // which covers their inner ends.
  mirrored(context, 0, () => {
    solid(context, outline('M-62 -40L-78 0H-54L-34 -28Z'), bronze);
    solid(context, outline('M-78 -96C-116 -96 -104 -134 -112 -146H-94C-88 -130 -96 -112 -78 -112Z'), bronze);
  });
  solid(context, outline('M-88 -126H88V-114H80C96 -2 -96 -2 -80 -114H-88Z'), bronze);
  keyFret(context, -70, -108, 140, 14, palette.gold);
  const door = outline('M-28 -44V-64C-28 -92 28 -92 28 -64V-44Z');
  // The brightest point is at -48, just above the sill at -44, so the fire seems to burn at the
  // bottom of the door.
  fillShape(context, door, radial(context, 0, -48, 40, ['#fff6c8', '#ffa030', '#c83010']));
  goldEdge(context, door, -90, -44, 3);
  mirrored(context, 0, () => stud(context, -52, -70, 6));
}

function flames(context: Context): void {
  const tongues =
    'M-76 0C-104 -40 -70 -60 -82 -100C-60 -88 -58 -72 -52 -66C-62 -130 -6 -130 0 -186C40 -140 50 -110 50 -68C60 -76 72 -88 76 -108C104 -56 92 -28 76 0Z';
  // One outline serves three times, largest first. It stands on y = 0, so the smaller copies share
  // its foot and rise to about 149 and 104 inside the outer 186.
  for (const [color, size] of [
    ['#d8401c', 1],
    ['#ff9a2c', 0.8],
    ['#ffe9a8', 0.56],
  ] as const) {
    standing(context, 0, 0, size, () => fillShape(context, outline(tongues), color));
  }
}

const FORGE_HEIGHT = 740;

/**
 * The shortest screen shows the middle 400 pixels of the forge. A taller one also shows the rafters and the floor in
 * front of the fire.
 */
export const forge = () =>
  draw(
    WIDTH,
    FORGE_HEIGHT,
    (context) => {
      const whole = rounded(0, 0, WIDTH, FORGE_HEIGHT, 0);
      fillShape(context, whole, linear(context, 0, 0, 0, 520, ['#1c0c08', '#3a1a0e', '#6a3018']));
      for (let line = 0; line < 17; line++) {
        // Odd courses start half a brick to the left, at -36, which staggers the joints.
        for (let x = (line % 2) * -36; x < WIDTH; x += 72) {
          strokeShape(context, rounded(x, line * 30, 72, 30, 2), withAlpha('#120804', 0.35), 1.5);
        }
      }
      // Moves the origin down by 170, so that 0 to 400 is the part the shortest screen shows.
      // Negative y lies in the rafters, and y above 400 in the foreground.
      context.translate(0, (FORGE_HEIGHT - 400) / 2);
      glow(context, 336, 170, 360, '#ff9a2c', 0.7);
      rays(context, 336, 130, 320, '#ffe0a0', 0.3);
      const steel = ['#f0f6ff', '#7c8ca0'] as const;
      // The beam is wider than the picture on both sides, which keeps its end edges out of sight.
      solid(context, rounded(-10, -136, WIDTH + 20, 26, 2), linear(context, 0, -136, 0, -110, ['#8a5028', '#4a2410']));
      for (const [index, name] of ['spears', 'lamellar', 'round-shield', 'quiver'].entries()) {
        // Names and positions are paired by index. A name without a position would be painted at x
        // = 0.
        const x = [92, 232, 440, 580][index] ?? 0;
        stud(context, x, -122, 5);
        glyph(context, name, x, -62, 84, steel);
      }
      mirrored(context, WIDTH, () => solid(context, rounded(28, 50, 176, 10, 3), '#8a5028'));
      for (const [index, name] of ['pincers', 'flat-hammer', 'crescent-blade', 'glaive'].entries()) {
        const x = [76, 156, 516, 596][index] ?? 0;
        glyph(context, name, x, 100, 76, steel);
        stud(context, x, 55, 4);
      }
      floor(context, WIDTH, 312, 580);
      glyph(context, 'flat-hammer', 66, 296, 88, ['#b8c0cc', '#48505c']);
      standing(context, 612, 336, 1.05, () => wineJar(context, '#6a4428'));
      // The flames go before the furnace. Their foot is at 214 and the furnace's rim at 336 - 126
      // = 210, so the rim hides where they start.
      standing(context, 336, 214, 1, () => flames(context));
      standing(context, 336, 336, 1, () => furnace(context));
      glyph(context, 'coal-pile', 170, 474, 120, ['#6a6460', '#1c1614']);
      standing(context, 520, 476, 1.2, () => chest(context, '#1f5a5c'));
      // A second, weaker glow lies over the finished objects, so they too catch the firelight.
      glow(context, 336, 380, 200, '#ff9a2c', 0.35);
      // Undoes the move by 170, because the grain must cover the picture from its real top.
      context.translate(0, (400 - FORGE_HEIGHT) / 2);
      paperGrain(context, WIDTH, FORGE_HEIGHT);
    },
    DENSITY,
  );
