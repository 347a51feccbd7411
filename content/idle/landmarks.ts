/** Man-made landmarks on the maps: camps, villages and cities. */

import { isolated, linear } from '#content/art/canvas';
import {
  type Brush,
  dab,
  grass,
  hall,
  type Point,
  pagoda,
  pavilion,
  placed,
  roof,
  sample,
  stroke,
  trace,
  wash,
} from '#content/art/landscape/index';
import { darken, lighten, mix, palette, withAlpha } from '#content/art/palette';
import { font } from '#content/art/typefaces';
import { assign } from '#engine/assign';
import { CAMP_FIRE } from './mapLayout';

const WOOD = '#7a5230';

/**
 * Fills the shape before outlining it, so that the fill cannot cover the inner half of the line.
 * The closed shape remains the context's current path afterwards, and `masonry` relies on this for
 * its clip.
 */
function inked(
  { context, mood }: Brush,
  points: readonly Point[],
  fill: string | ReturnType<typeof linear>,
  line = 1.2,
) {
  trace(context, points);
  // Joins the last point to the first, so callers need not repeat the starting point.
  context.closePath();
  context.fillStyle = fill;
  context.fill();
  context.strokeStyle = withAlpha(mood.ink, 0.8);
  context.lineWidth = line;
  context.stroke();
}

/**
 * (x, y) is the top left corner and y grows downwards, so things that stand on the ground pass a
 * negative y.
 */
const box = (x: number, y: number, width: number, height: number): Point[] => [
  [x, y],
  [x + width, y],
  [x + width, y + height],
  [x, y + height],
];

function write({ context }: Brush, words: string, x: number, y: number, size: number, color: string): void {
  assign(context, { font: font(size, 'brush'), textAlign: 'center', textBaseline: 'middle', fillStyle: color });
  context.fillText(words, x, y);
}

export interface Colors {
  color: string;
  /** The Chinese character on the flag. */
  sign: string;
}

/** A war flag with a flame edge. Its pole stands on (x, y). */
function banner(brush: Brush, x: number, y: number, height: number, { color, sign }: Colors): void {
  // The flag is drawn 100 units high with its foot at the origin, then scaled: a height of 136
  // enlarges everything 1.36 times.
  placed(brush.context, x, y, height / 100, () => {
    // The edge jumps between two distances from the pole: shares of 0, 0.1 and 0.2 give an x of
    // 44, 52 and 44.
    const flames = sample(10, (share) => [44 + ((share * 10) % 2) * 8, -94 + share * 44]);
    inked(brush, [[0, -96], ...flames, [0, -52]], lighten(palette.lacquer, 0.15), 0.8);
    inked(brush, box(0, -93, 40, 39), color, 0.8);
    write(brush, sign, 20, -73, 30, palette.ink);
    inked(brush, box(-1.3, -102, 2.6, 102), WOOD, 0.6);
    dab(brush.context, 0, -104, 2.6, 4.5, palette.gold);
  });
}

function tent(brush: Brush, x: number, y: number, width: number, color: string): void {
  const { context, mood } = brush;
  const cloth = mix(mood.haze, '#f4ead2', 0.6);
  wash(context, [x + 6, y], [width * 0.7, width * 0.16], mood.ink, 0.35);
  placed(context, x, y, width / 100, () => {
    const shaded = linear(context, -50, 0, 50, 0, [cloth, lighten(cloth, 0.4), darken(cloth, 0.28)]);
    // A hem runs from left to right and sags by 7 in the middle. That direction matters, because
    // the outlines below continue from their left corner into the hem and on to their right
    // corner.
    const hem = (level: number, half: number) =>
      sample(12, (share) => [(share * 2 - 1) * half, level + Math.sin(share * Math.PI) * 7]);
    inked(brush, [[-43, -34], ...hem(-3, 45), [43, -34]], shaded);
    inked(brush, [[0, -28], ...hem(-3, 12), [0, -28]], darken(mood.ink, 0.1));
    // The roof comes after the walls and the doorway. Its hem reaches 50 to each side, so it hangs
    // over the top of the walls, which ends at 43.
    inked(brush, [[0, -76], [-20, -52], ...hem(-35, 50), [20, -52]], shaded);
    for (const [seamX, seamY] of hem(-35, 50).filter((_, index) => index % 2 === 0)) {
      // The power makes the seam fall steeply first and spread later, like hanging cloth: halfway
      // down, it has covered only about 0.38 of its way sideways.
      const seam = sample(6, (share) => [seamX * share ** 1.4, -76 + (seamY + 76) * share]);
      stroke(brush, seam, 0.9, withAlpha(mood.ink, 0.4));
    }
    for (const [scallopX, scallopY] of hem(-33, 46)) dab(context, scallopX, scallopY, 4.6, 5, color);
    dab(context, 0, -78, 3.5, 5, color);
  });
}

/**
 * Stakes are painted in the order of the line, and each may overlap the one before. Lines should
 * therefore run from the back to the front.
 */
function palisade(brush: Brush, line: readonly Point[]): void {
  for (const [x, y] of line) {
    const top = y - brush.random.between(22, 29);
    const stake: Point[] = [
      [x - 3, y],
      [x - 3, top + 5],
      [x, top],
      [x + 3, top + 5],
      [x + 3, y],
    ];
    inked(brush, stake, lighten(WOOD, brush.random.between(0, 0.3)), 0.7);
  }
}

/** Tents inside a ring of stakes that is open at the front, about 340 wide. */
export function camp(brush: Brush, [x, y]: Point, colors: Colors): void {
  const { context, mood } = brush;
  // Angles are in radians, with y downwards: -1.57 is the back of the ring, 0 the right, 1.57 the
  // front and 3.14 the left. A quarter of the ring asks for 31 samples.
  const ring = (from: number, to: number) =>
    sample(Math.round(Math.abs(to - from) * 20), (share) => {
      const angle = from + (to - from) * share;
      return [x + Math.cos(angle) * 170, y + Math.sin(angle) * 84];
    });
  wash(context, [x, y], [240, 130], mix(mood.foot, '#d8b47c', 0.5), 0.9);
  // The back half is painted before the tents, so that they stand in front of it. Both arms start
  // at the back and come forward.
  palisade(brush, [...ring(-1.57, 0), ...ring(-1.57, -3.14)]);
  banner(brush, x + 56, y - 44, 136, colors);
  tent(brush, x - 4, y - 16, 124, colors.color);
  tent(brush, x - 106, y + 22, 80, colors.color);
  tent(brush, x + 104, y + 24, 80, colors.color);
  // The offset is shared with the map layout, so that the painted embers stay where the layout
  // says the fire is.
  const fireX = x + CAMP_FIRE[0];
  const fireY = y + CAMP_FIRE[1];
  wash(context, [fireX, fireY], [46, 20], '#ffb040', 0.6);
  dab(context, fireX, fireY, 13, 5, darken(WOOD, 0.5));
  // The front stakes come last, to stand before the tents. The angles between 1.25 and 1.9 stay
  // free, which leaves an entrance of roughly 55 to each side of the middle.
  palisade(brush, [...ring(0, 1.25), ...ring(3.14, 1.9)]);
}

function cottage(brush: Brush, x: number, y: number, width: number): void {
  const { context, mood } = brush;
  wash(context, [x, y], [width * 0.7, width * 0.14], mood.ink, 0.3);
  placed(context, x, y, width / 100, () => {
    inked(brush, box(-36, -34, 72, 34), mix(mood.haze, '#e9d9b0', 0.6));
    inked(brush, box(-20, -24, 15, 24), darken(WOOD, 0.3));
    inked(brush, box(8, -24, 17, 12), '#f6dfa4');
    // The roof is painted over the top of the walls and is 100 wide against their 72, which gives
    // it eaves.
    roof(brush, { x: 0, y: -30, width: 100, height: 30, ridge: 0.62, color: mix(mood.foot, '#a8843c', 0.6) });
  });
}

/** A few cottages behind their fields, about 300 wide. */
export function village(brush: Brush, [x, y]: Point): void {
  const { mood, random } = brush;
  for (const [across, down] of [
    [-128, 10],
    [-4, 10],
    [-92, 58],
    [32, 58],
  ] as const) {
    // Turns fractions of a field into a point on the map. The lower edge is shifted 30 to the
    // right, so the field is a slanted parallelogram.
    const corner = (right: number, lower: number): Point => [
      x + across + right * 114 + lower * 30,
      y + down + lower * 40,
    ];
    const crop = mix(mood.ground, random.pick([mood.slope, mood.foot, mood.water]), 0.55);
    inked(brush, [corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)], crop, 0.7);
    for (let plant = 0; plant < 24; plant++) {
      // Three rows of eight plants: number 10 is in column 2 of row 1, at the fractions 0.31 and
      // 0.58. The largest fractions are about 0.94 and 0.88, so all plants are rooted inside the
      // field.
      grass(brush, ...corner((plant % 8) / 8 + 0.06, Math.floor(plant / 8) * 0.3 + 0.28), 9);
    }
  }
  cottage(brush, x + 4, y - 36, 88);
  cottage(brush, x - 84, y - 6, 100);
  cottage(brush, x + 84, y - 2, 80);
}

function masonry(brush: Brush, left: number, right: number, foot: number, height: number): void {
  const { context, mood, random } = brush;
  const stone = mix(mix('#a39c8c', mood.foot, 0.25), mood.haze, 0.15);
  const top = foot - height;
  // The battlements reach one unit below the top of the wall, and the face painted next hides that
  // edge. The limit keeps the last one from sticking out on the right.
  for (let x = left + 6; x < right - 22; x += 30) inked(brush, box(x, top - 15, 20, 16), lighten(stone, 0.15));
  const face: Point[] = [
    [left, top],
    [right, top],
    [right + 12, foot],
    [left - 12, foot],
  ];
  inked(brush, face, linear(context, 0, top, 0, foot, [lighten(stone, 0.2), stone, darken(stone, 0.3)]), 1.8);
  isolated(context, () => {
    // Clips to the face that `inked` has just traced, so no other path may be traced in between.
    // The clip has to end with this block, because the ledge painted afterwards is wider than the
    // wall's top.
    context.clip();
    for (let course = 0; course * 13 < height; course++) {
      // Every other course starts 16 further right, half a stone, so that the joints alternate.
      // Stones are 30.5 by 11.5 in steps of 32 by 13, which leaves the joints open.
      for (let x = left - 30 + (course % 2) * 16; x < right + 12; x += 32) {
        context.fillStyle = withAlpha(random.pick([mood.ink, mood.haze, mood.slope]), random.between(0.03, 0.16));
        context.fillRect(x, top + course * 13, 30.5, 11.5);
      }
    }
  });
  inked(brush, box(left - 3, top, right - left + 6, 6), darken(stone, 0.2));
}

function gateway(brush: Brush, x: number, foot: number, name: string): void {
  // A half circle on straight sides that are 58 high. The halves of 54 and 44 used below leave a
  // stone frame 10 wide around the dark passage.
  const arch = (half: number): Point[] => [
    [x - half, foot],
    ...sample(16, (share) => [x - Math.cos(share * Math.PI) * half, foot - 58 - Math.sin(share * Math.PI) * half]),
    [x + half, foot],
  ];
  inked(brush, arch(54), mix('#d5cdb8', brush.mood.haze, 0.3), 1.6);
  inked(brush, arch(44), linear(brush.context, 0, foot - 100, 0, foot, ['#140c0a', '#2a1a12', '#8a5a28']));
  for (const side of [-1, 1]) {
    // The inner edge of the open door is 8 higher than the outer one, so the leaf seems to swing
    // back into the passage.
    const leaf: Point[] = [
      [x + side * 43, foot],
      [x + side * 43, foot - 72],
      [x + side * 24, foot - 80],
      [x + side * 24, foot - 8],
    ];
    inked(brush, leaf, lighten(palette.lacquer, 0.08));
    for (let nail = 0; nail < 10; nail++) {
      // The lowest bit picks one of two columns and the remaining bits one of five rows: nail 7
      // sits 38 from the middle and 52 above the ground.
      dab(brush.context, x + side * (29 + (nail % 2) * 9), foot - 16 - (nail >> 1) * 12, 1.7, 1.7, palette.gold);
    }
  }
  inked(brush, box(x - 60, foot - 156, 120, 40), palette.gold);
  inked(brush, box(x - 56, foot - 152, 112, 32), palette.ink);
  write(brush, name, x, foot - 135, 29, '#f3d98a');
}

/** A walled town about 900 wide, with its gate at the given point. */
export function city(brush: Brush, [x, y]: Point, name: string, colors: Colors): void {
  // The town is painted from back to front: the buildings inside, the long wall, the corner towers
  // with their flags, and finally the gatehouse. Reordering the calls would put distant parts over
  // near ones.
  const { context, mood, random } = brush;
  wash(context, [x, y], [560, 60], mood.ink, 0.4);
  pagoda(brush, x - 250, y - 150, 96);
  for (const [across, up, width] of [
    [230, 170, 190],
    [-120, 180, 150],
    [-330, 110, 130],
    [320, 108, 130],
    [-190, 100, 120],
    [180, 96, 110],
  ] as const) {
    hall(brush, x + across, y - up + random.between(-4, 4), width);
  }
  // This wall stands 10 behind the gate and is 108 high, so its top is at y - 118, exactly where
  // the flags below are planted.
  masonry(brush, x - 420, x + 420, y - 10, 108);
  for (const side of [-1, 1]) {
    // The pavilion stands at the height of the tower's top and is painted first, so the
    // battlements cover its foot. The hall over the gate works the same way.
    pavilion(brush, x + side * 420, y - 132, 116);
    masonry(brush, x + side * 420 - 52, x + side * 420 + 52, y, 132);
    for (const across of [200, 310]) banner(brush, x + side * across - 16, y - 118, 92, colors);
  }
  hall(brush, x, y - 166, 270);
  masonry(brush, x - 140, x + 140, y, 168);
  gateway(brush, x, y, name);
}
