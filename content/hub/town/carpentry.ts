/** The parts of the town's buildings. Each part stands on `floor`, centred on `x`. Upwards is negative. */
import { type Context, isolated, linear } from '#content/art/canvas';
import { type Brush, dab, type Mood, type Point, roof, trace, wash } from '#content/art/landscape/index';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, outline, strokeShape } from '#content/art/shapes';

/** The colours of the town at dusk, when the lamps are lit. */
export const townMood: Mood = {
  skyTop: '#6fa3b0',
  haze: '#fbe2ae',
  sun: '#e2502e',
  peak: '#1f6690',
  slope: '#3f9a7c',
  foot: '#d8ae66',
  ink: '#2c2019',
  water: '#5aa6a4',
  ground: '#a9b570',
  leaf: '#2c6b4c',
  blossom: '#f2929c',
};

export const paints = {
  vermilion: '#b8301f',
  timber: '#7a4524',
  plaster: '#f3e6c8',
  marble: '#ebe0c8',
  stone: '#a9a08a',
  bronze: '#4f8a74',
} as const;

export const tiles = {
  gold: '#d99a26',
  slate: '#4a5c68',
  jade: '#2c8068',
  blue: '#27589a',
  plum: '#6a4488',
  red: '#a8402a',
  thatch: '#b8904a',
} as const;

/**
 * Outlines take the ink of the mood, so a change to the mood's ink reaches the carpentry as well.
 */
const INK = townMood.ink;

/** Fills a shape from SVG path data and outlines it in ink. */
export function inked(context: Context, data: string, paint: Context['fillStyle'], weight = 1.1): void {
  // The same shape is filled first and outlined second, since the fill would otherwise cover the
  // inner half of the outline.
  const shape = outline(data);
  fillShape(context, shape, paint);
  strokeShape(context, shape, INK, weight);
}

export const line = (context: Context, data: string, color: string = INK, weight = 1) =>
  strokeShape(context, outline(data), color, weight);

/** A block lit from above. `batter` makes its sides lean inwards. */
export function block(
  context: Context,
  x: number,
  floor: number,
  width: number,
  height: number,
  color: string,
  batter = 0,
) {
  // Both ends of the gradient have x 0, so the shading runs straight down and looks the same
  // wherever the block stands.
  const shades = linear(context, 0, floor - height, 0, floor, [lighten(color, 0.16), color, darken(color, 0.16)]);
  // The top is narrower by twice the batter: a width of 150 with a batter of 24 gives a top of
  // 102. A negative batter widens it instead. Keep the width above twice the batter, or the sides
  // cross.
  inked(context, `M${x - width / 2} ${floor}l${batter} ${-height}h${width - 2 * batter}l${batter} ${height}z`, shades);
}

/**
 * The block supplies the body and the outline, and the bricks are tinted over it. They are
 * translucent, so the block's shading still shows through.
 */
export function masonry(
  brush: Brush,
  x: number,
  floor: number,
  width: number,
  height: number,
  color: string,
  batter = 0,
) {
  const { context, random } = brush;
  block(context, x, floor, width, height, color, batter);
  isolated(context, () => {
    // The clip repeats the outline of the block, because the rows of bricks overrun the leaning
    // sides and the top. A change to the block's path has to be made here too.
    context.clip(outline(`M${x - width / 2} ${floor}l${batter} ${-height}h${width - 2 * batter}l${batter} ${height}z`));
    context.strokeStyle = withAlpha(INK, 0.28);
    context.lineWidth = 0.7;
    for (let course = 0; course * 9 < height; course++) {
      // Odd courses start 11 further left, half a brick, so that the joints are staggered. The
      // loop may begin outside the wall, and the clip trims it.
      for (let left = x - width / 2 - (course % 2) * 11; left < x + width / 2; left += 22) {
        context.fillStyle = withAlpha(random.chance(0.5) ? '#fff4d8' : INK, random.between(0, 0.13));
        context.fillRect(left, floor - course * 9 - 9, 22, 9);
        context.strokeRect(left, floor - course * 9 - 9, 22, 9);
      }
    }
  });
}

export function battlements(context: Context, x: number, floor: number, width: number, color: string, size = 12): void {
  // Aims at gaps half as wide as a merlon: a width of 106 at size 10 gives 7. The spacing divides
  // by count - 1, so the width must be at least 2.25 times the size to give two merlons.
  const count = Math.round(width / (size * 1.5));
  for (let index = 0; index < count; index++) {
    // The first and last merlons end flush with the wall, and the others share the space between
    // them evenly.
    const at = x - width / 2 + size / 2 + (index * (width - size)) / (count - 1);
    block(context, at, floor, size, size * 0.8, color);
  }
  block(context, x, floor + size * 0.35, width + 3, size * 0.35, lighten(color, 0.2));
}

export function stairs(
  context: Context,
  x: number,
  floor: number,
  width: number,
  height: number,
  carpet?: string,
): void {
  // The sides lean in 0.3 for each unit of height, the same slope that shortens the step lines
  // below. Change both together, or the lines will miss the edges.
  block(context, x, floor, width, height, paints.marble, height * 0.3);
  if (carpet) block(context, x, floor, width * 0.42, height, carpet, height * 0.1);
  // Lines start one step up and stop short of the top, so a flight 18 high gets them at 4, 8, 12
  // and 16.
  for (let rise = 4; rise < height; rise += 4) {
    const half = width / 2 - rise * 0.3;
    line(context, `M${x - half} ${floor - rise}h${2 * half}`, withAlpha(INK, 0.4), 0.7);
  }
}

export function railing(context: Context, x: number, floor: number, width: number, color: string, height = 11): void {
  // Counts gaps rather than posts, and the loop below paints one post more. A width of 184 gives
  // 11 gaps and 12 posts. The minimum of 2 also protects the division by `posts`.
  const posts = Math.max(2, Math.round(width / 17));
  // The extra 1.2 is half the thickness of a rail, which centres the rail on its share of the
  // height.
  for (const share of [0.4, 0.85]) block(context, x, floor - height * share + 1.2, width, 2.4, color);
  for (let post = 0; post <= posts; post++)
    block(context, x + (post / posts - 0.5) * width, floor, 3, height + 2, color);
}

export interface Storey {
  /**
   * The number of equal spaces between pillars, at least 1, since the width is divided by it. An
   * odd number is needed for `door` to have a middle bay.
   */
  bays: number;
  wood?: string;
  /** Makes the middle bay an open, lit doorway. */
  door?: boolean;
  /** Leaves out the walls between the pillars. */
  open?: boolean;
}

/**
 * The upper 66 per cent is glowing paper behind thin bars, and the rest is a wooden panel with a
 * gold frame.
 */
function lattice(context: Context, left: number, top: number, width: number, height: number, wood: string): void {
  const paper = height * 0.66;
  context.fillStyle = linear(context, 0, top, 0, top + paper, ['#f0a848', '#fff0b8', '#ffd880']);
  context.fillRect(left, top, width, paper);
  context.fillStyle = darken(wood, 0.25);
  const across = Math.max(2, Math.round(width / 5));
  // Bars start at 1 and stop before `across`, because the pillars of the storey cover the two
  // edges.
  for (let bar = 1; bar < across; bar++) context.fillRect(left + (bar * width) / across - 0.35, top, 0.7, paper);
  for (let y = 5; y < paper; y += 5) context.fillRect(left, top + y, width, 0.6);
  block(context, left + width / 2, top + height, width, height - paper, darken(wood, 0.1));
  context.strokeStyle = withAlpha(palette.gold, 0.7);
  context.lineWidth = 0.7;
  context.strokeRect(left + 5, top + paper + 3, width - 10, height - paper - 6);
}

/** Pillars with lit paper windows between them, under a painted beam. */
export function storey(context: Context, x: number, floor: number, width: number, height: number, look: Storey): void {
  const { bays, wood = paints.vermilion, door, open } = look;
  const left = x - width / 2;
  const top = floor - height;
  const bay = width / bays;
  // Without walls the loop is skipped, so `open` also overrides `door`. Whatever was painted
  // earlier stays visible between the pillars.
  const walls = open ? 0 : bays;
  for (let index = 0; index < walls; index++) {
    // With 5 bays the middle index is 2. An even number gives a fraction, such as 1.5 for 4 bays,
    // which no index equals, so no door appears.
    if (door && index === (bays - 1) / 2) {
      context.fillStyle = linear(context, 0, top, 0, floor, ['#40180c', '#a8501c', '#ffd078']);
      context.fillRect(left + index * bay, top, bay, height);
    } else lattice(context, left + index * bay, top + 8, bay, height - 8, wood);
  }
  // Pillars follow the walls to hide the seams between bays, and the beam follows both to cover
  // the upper ends.
  for (let index = 0; index <= bays; index++) block(context, left + index * bay, floor, 5.5, height, wood);
  block(context, x, top + 10, width + 8, 10, '#1f6a72');
  for (let at = left + 2; at < left + width; at += 9) dab(context, at + 2, top + 6, 2.2, 1.5, '#f0cf78');
}

/**
 * A roof with a row of tile ends. `ridge` is the length of the ridge as a share of the width; 0 makes the roof pointed.
 */
export function eaves(brush: Brush, x: number, y: number, width: number, height: number, color: string, ridge = 0.55) {
  const { context } = brush;
  isolated(context, () => {
    // The shadow lands just on pixels that are already painted, not on transparent background. A
    // storey must therefore be painted before its eaves, or it gets no shadow.
    context.globalCompositeOperation = 'source-atop';
    wash(context, [x, y + 2], [width * 0.5, 12], INK, 0.55);
  });
  roof(brush, { x, y, width, height, ridge, color, weight: 1.1 });
  // `across` runs over half widths from the middle, so a step of 14 / width is 7 units whatever
  // the size of the roof.
  for (let across = -0.9; across < 0.95; across += 14 / width) {
    // The fourth power keeps the row nearly level in the middle and lifts it at the corners: 0.02
    // of the roof's height halfway out, but 0.24 at 0.9.
    dab(context, x + (across * width) / 2, y - across ** 4 * height * 0.36 + 2.4, 1.7, 1.7, darken(color, 0.35));
  }
  // A pointed roof has no ridge ends to carry the gold ornaments.
  if (ridge === 0) return;
  for (const side of [-1, 1]) {
    const end = `${x + side * width * ridge * 0.54} ${y - height * 1.1}`;
    inked(context, `M${end}m0 4q${side * 4} -8 ${side * -3} -11q${side * 2} 5 ${side * -5} 11z`, palette.gold, 0.8);
  }
}

/** A lit lantern that hangs from (x, y). */
export function lantern(context: Context, x: number, y: number, size = 7): void {
  const middle = y + size * 1.4;
  wash(context, [x, middle], [size * 2.8, size * 2.8], '#ffc860', 0.5);
  // The cord runs on behind the body, which ends 2.26 sizes down, so the rest up to 3.2 shows
  // below as a tassel.
  line(context, `M${x} ${y}v${size * 3.2}`, '#d8a030', 1);
  // Two half ellipses are needed, because an SVG arc that ends where it starts draws nothing.
  const body = `M${x - size} ${middle}a${size} ${size * 0.86} 0 1 0 ${2 * size} 0a${size} ${size * 0.86} 0 1 0 ${-2 * size} 0`;
  inked(context, body, '#d82c1c', 0.8);
  wash(context, [x, middle], [size * 0.8, size * 0.85], '#ffd870', 0.9);
  for (const side of [-1, 1]) dab(context, x, middle + side * size * 0.86, size * 0.45, size * 0.16, '#f0c860');
}

/** Lanterns on a sagging cord. */
export function festoon(context: Context, [fromX, fromY]: Point, [toX, toY]: Point, count: number, sag = 16): void {
  // The sine is 0 at both ends and 1 in the middle, so the cord meets its two points exactly and
  // sags most halfway.
  const at = (share: number): Point => [
    fromX + (toX - fromX) * share,
    fromY + (toY - fromY) * share + Math.sin(share * Math.PI) * sag,
  ];
  trace(
    context,
    Array.from({ length: 21 }, (_, step) => at(step / 20)),
  );
  context.strokeStyle = INK;
  context.lineWidth = 0.9;
  context.stroke();
  // Dividing by count + 1 keeps lanterns off the ends: three hang at 0.25, 0.5 and 0.75.
  for (let index = 1; index <= count; index++) lantern(context, ...at(index / (count + 1)), 5.5);
}

/** A pole with a flame-edged pennant that flies to the right, or with `facing` -1 to the left. */
export function pennant(context: Context, x: number, floor: number, height: number, color: string, facing = 1): void {
  isolated(context, () => {
    // The origin moves to the top of the pole before the mirroring, so the shapes are written once
    // for the right and flip around the pole. From here the ground is at y `height`.
    context.translate(x, floor - height);
    context.scale(facing, 1);
    inked(context, `M0 4l14 -2l-2 4l13 1l-3 4l13 5l-6 3l8 7l-11 0l1 6l-10 -3l-1 6l-8 -4l-8 5z`, palette.gold, 0.8);
    inked(context, 'M0 7Q16 8 30 23Q14 27 0 32z', color, 0.8);
    fillShape(context, disc(10, 19, 4), withAlpha('#fff4d8', 0.9));
    block(context, 0, height, 2.6, height, paints.timber);
    inked(context, 'M0 -8l3 8h-6z', palette.gold, 0.7);
  });
}

/** A war drum on its stand, seen from its face. */
export function drum(context: Context, x: number, floor: number, radius: number): void {
  const y = floor - radius * 1.7;
  line(
    context,
    `M${x - radius * 0.8} ${floor}L${x + radius * 0.4} ${y}M${x + radius * 0.8} ${floor}L${x - radius * 0.4} ${y}`,
    INK,
    3,
  );
  // The discs go from large to small, because each covers the middle of the one before.
  for (const [share, color] of [
    [1, paints.vermilion],
    [0.76, '#f3dca4'],
    [0.26, paints.vermilion],
  ] as const) {
    fillShape(context, disc(x, y, radius * share), color);
    strokeShape(context, disc(x, y, radius * share), INK, 1);
  }
}

export function jar(context: Context, x: number, floor: number, size: number, color = '#6a3a22'): void {
  const wide = size * 0.72;
  const neck = size * 0.24;
  const shades = linear(context, x - size / 2, 0, x + size / 2, 0, [lighten(color, 0.3), color, darken(color, 0.3)]);
  const belly = `C${x - wide} ${floor - size * 0.6} ${x - size / 2} ${floor - size * 0.9} ${x - neck} ${floor - size * 0.9}`;
  // Mirrors the control points of `belly` in reverse order, as the path comes back down the right
  // side. Altering one alone makes the jar lopsided.
  const back = `C${x + size / 2} ${floor - size * 0.9} ${x + wide} ${floor - size * 0.6} ${x + neck} ${floor}`;
  inked(context, `M${x - neck} ${floor}${belly}h${2 * neck}${back}z`, shades, 0.8);
  block(context, x, floor - size * 0.88, neck * 2.3, size * 0.16, paints.vermilion);
}

/** A bronze tripod, about `size` high. */
export function tripod(context: Context, x: number, floor: number, size: number): void {
  isolated(context, () => {
    context.translate(x, floor);
    // The shapes are drawn 50 high with the feet at 0, so a size of 34 scales them by 0.68,
    // outlines included.
    context.scale(size / 50, size / 50);
    const bronze = linear(context, -22, 0, 22, 0, [
      lighten(paints.bronze, 0.35),
      paints.bronze,
      darken(paints.bronze, 0.4),
    ]);
    inked(context, 'M-17 -16l-3 16h6l5 -14zM17 -16l3 16h-6l-5 -14zM-3 -14v14h6v-14z', bronze, 0.9);
    inked(context, 'M-20 -38v-12h9v12h-3v-9h-3v9zM20 -38v-12h-9v12h3v-9h3v9z', bronze, 0.9);
    inked(context, 'M-25 -39h50v4h-3Q25 -10 0 -10Q-25 -10 -22 -35h-3z', bronze, 0.9);
    line(context, 'M-18 -24v-7h7v5h-4M-6 -24v-7h12v7M18 -24v-7h-7v5h4M-20 -21h40', palette.gold, 1);
  });
}

/** A striped cloth that slopes out from a wall, with a scalloped edge. */
export function awning(context: Context, x: number, top: number, width: number, height: number, color: string): void {
  // Setting the lowest bit makes the count odd, so both outer stripes have the main colour. A
  // width of 92 gives 7, and a rounded 8 would become 9.
  const count = Math.round(width / 13) | 1;
  for (let index = 0; index < count; index++) {
    const from = (index / count - 0.5) * width;
    const to = ((index + 1) / count - 0.5) * width;
    const hem = `L${x + to} ${top + height}q${(from - to) / 2} 11 ${from - to} 0z`;
    const cloth = index % 2 ? paints.plaster : color;
    const shades = linear(context, 0, top, 0, top + height, [darken(cloth, 0.2), lighten(cloth, 0.1)]);
    // The top edge is 0.8 of the hem's width, which makes the stripes fan out as if the cloth came
    // forward.
    inked(context, `M${x + from * 0.8} ${top}H${x + to * 0.8}${hem}`, shades, 0.7);
  }
}
