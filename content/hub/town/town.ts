/** The painting behind the buildings: mountains, the walls, the streets and the canal, gardens and common houses. */
import { isolated, linear } from '#content/art/canvas';
import {
  type Brush,
  bamboo,
  blossomTree,
  boat,
  dab,
  grain,
  grove,
  lake,
  lampGlow,
  leafyTree,
  meadow,
  mist,
  pavilion,
  pine,
  placed,
  river,
  rocks,
  skyline,
  type Tree,
  wash,
  willow,
} from '#content/art/landscape/index';
import { lighten, mix, palette, withAlpha } from '#content/art/palette';
import { outline } from '#content/art/shapes';
import type { Plot } from '#hub/city/cityPlan';
import {
  battlements,
  block,
  eaves,
  festoon,
  inked,
  lantern,
  line,
  masonry,
  paints,
  pennant,
  railing,
  storey,
  tiles,
} from './carpentry';
import { bystander } from './folk';

/**
 * Heights of the scene's main layers. Much of the painting is placed relative to them, but the
 * streets and gardens use fixed coordinates, so moving one of these does not move everything.
 */
const HORIZON = 400;
const WALL_TOP = 992;
const WALL_FOOT = 1072;
/**
 * Shared by the avenue and the main gate, which keeps the two in line.
 */
const GATE_X = 360;
const CANAL_X = 762;
/** The upper edge and the depth of each street. */
const STREETS = [
  [508, 50],
  [704, 52],
  [898, 96],
] as const;
const PAVING = '#e6d0a0';

/** Covers a shape with flagstones. */
function pave({ context, mood, random }: Brush, shape: string, width: number): void {
  isolated(context, () => {
    const area = outline(shape);
    // The border is stroked before the clip, which would cut away its outer half. The stones then
    // cover the inner half, and the lighter stroke leaves an ink rim 1 wide outside.
    context.strokeStyle = withAlpha(mood.ink, 0.45);
    context.lineWidth = 5;
    context.stroke(area);
    context.strokeStyle = lighten(PAVING, 0.4);
    context.lineWidth = 3;
    context.stroke(area);
    context.clip(area);
    // Courses deepen towards the viewer, from about 7.7 at y 480 to about 16 near the wall, which
    // gives the ground its perspective. The rows begin above the first street at 508, and the clip
    // drops what lies outside.
    for (let y = 480, course = 0; y < WALL_TOP; course++) {
      const deep = y / 62;
      // Odd courses shift by half a stone, since each stone is 3.2 times as wide as it is deep.
      for (let x = -(course % 2) * deep * 1.6; x < width; x += deep * 3.2) {
        context.fillStyle = mix(PAVING, random.pick(['#c8ac7c', '#f6e8c0', '#cdbf9c']), random.between(0, 0.55));
        // The extra 0.5 makes neighbouring stones overlap, so no hairline gaps show between them.
        context.fillRect(x, y, deep * 3.2 + 0.5, deep + 0.5);
        context.strokeStyle = withAlpha('#7a5a30', 0.22);
        context.lineWidth = 0.8;
        context.strokeRect(x, y, deep * 3.2, deep);
      }
      y += deep;
    }
  });
}

/** A whitewashed house, 100 wide at scale 1. */
function house(brush: Brush, x: number, y: number, scale: number): void {
  const { context, random } = brush;
  // Slate is listed twice, so it is picked for two houses in five on average.
  const color = random.pick([tiles.slate, tiles.slate, '#5a6a6a', '#3f6470', '#7a5a48']);
  const floors = random.chance(0.35) ? 2 : 1;
  placed(context, x, y, scale, () => {
    for (let floor = 0; floor < floors; floor++) {
      // An upper floor starts 46 up, just under the top of the lower roof at 34 + 13. It is
      // painted later and 16 narrower, so it stands on that roof.
      const base = -floor * 46;
      const width = 80 - floor * 16;
      block(context, 0, base, width, 38, paints.plaster);
      for (const side of [-1, 1]) {
        block(context, side * width * 0.27, base - 11, 13, 13, '#ffc860');
        line(context, `M${side * width * 0.27} ${base - 24}v13m-6.5 -6.5h13`, paints.timber, 0.9);
      }
      if (floor === 0) block(context, 0, 0, 14, 25, paints.timber);
      eaves(brush, 0, base - 34, width + 26, floor === floors - 1 ? 24 : 13, color, 0.66);
    }
  });
}

function farQuarter(brush: Brush, width: number): void {
  const { context, mood, random } = brush;
  const far = mix(paints.stone, mood.haze, 0.35);
  // The wall's top is at HORIZON - 26, the floor of the battlements on the next line, so its
  // position and height are tied to that number.
  masonry(brush, width / 2, HORIZON + 14, width + 20, 40, far);
  battlements(context, width / 2, HORIZON - 26, width + 20, far, 8);
  for (const x of [70, 660, 1260]) {
    masonry(brush, x, HORIZON + 16, 74, 52, far, 5);
    pavilion(brush, x, HORIZON - 36, 76);
  }
  // Rows run from far to near, each lower and larger than the last. Mist follows the first two
  // rows before the next is painted, so distant houses fade while the nearest, with a veil of 0,
  // stay clear.
  for (const [y, scale, veil] of [
    [438, 0.56, 0.4],
    [470, 0.68, 0.22],
    [503, 0.8, 0],
  ] as const) {
    for (let x = random.between(0, 40); x < width - 250; x += scale * random.between(96, 130)) {
      // Within 46 of the canal a willow takes the place of a house and is moved to the nearer
      // bank, 36 from the middle, which keeps the water free.
      if (Math.abs(x - CANAL_X) < 46) willow(brush, x < CANAL_X ? CANAL_X - 36 : CANAL_X + 36, y, 100 * scale);
      else if (random.chance(0.3)) random.pick([leafyTree, blossomTree, blossomTree])(brush, x, y, 105 * scale);
      else house(brush, x, y + random.between(-5, 3), scale);
    }
    if (veil) mist(brush, { x: 0, y: y - 50, width, height: 70 }, veil);
  }
  for (const x of [1400, 1610]) grove(brush, x, 490, 110);
}

/** A humped bridge over the canal. */
function bridge({ context }: Brush, y: number, scale: number): void {
  placed(context, CANAL_X, y, scale, () => {
    wash(context, [0, 6], [50, 12], '#12383c', 0.5);
    inked(context, 'M-58 -26Q0 -62 58 -26V-4Q0 -40 -58 -4z', PAVING);
    const face = linear(context, 0, -30, 0, 8, [paints.marble, paints.stone]);
    inked(context, 'M-60 8V-4Q0 -42 60 -4V8H26a26 21 0 0 0 -52 0z', face);
    for (const lift of [0, 22]) {
      line(context, `M-58 ${-14 - lift}Q0 ${-51 - lift} 58 ${-14 - lift}`, paints.vermilion, 2.6);
      for (let post = -3; post <= 3; post++)
        block(context, post * 19, -23 - lift + post * post * 2.05, 3.4, 13, paints.vermilion);
    }
  });
}

function lotusPond(brush: Brush, x: number, y: number): void {
  const { context, mood, random } = brush;
  dab(context, x, y, 128, 44, paints.stone);
  dab(context, x, y + 1, 122, 39, mood.water);
  wash(context, [x, y - 8], [100, 22], mood.haze, 0.4);
  for (let leaf = 0; leaf < 26; leaf++) {
    // The range slightly exceeds a full turn of about 6.28, so leaves can lie in any direction.
    const angle = random.between(0, 7);
    // The lower limit leaves open water in the middle, and the upper one keeps whole leaves inside
    // the pond: 0.92 * 114 is about 105, with the shore at 122.
    const reach = random.between(0.4, 0.92);
    const atX = x + Math.cos(angle) * reach * 114;
    const atY = y + Math.sin(angle) * reach * 34;
    dab(context, atX, atY, 9, 3.6, mix('#2c7a4c', '#7ab860', random.next()));
    // One leaf in four carries a flower, which gives 7 for the 26 leaves.
    if (leaf % 4 === 0) inked(context, `M${atX} ${atY}q-7 -2 -6 -7l4 2l2 -5l2 5l4 -2q1 5 -6 7z`, '#f8a8b8', 0.5);
  }
  rocks(brush, x + 112, y + 22, 40);
}

function gardens(brush: Brush): void {
  const trees: [Tree, number, number, number][] = [
    [blossomTree, 150, 524, 130],
    [blossomTree, 596, 524, 124],
    [pine, 1052, 520, 130],
    [leafyTree, 14, 640, 110],
    [blossomTree, 470, 640, 84],
    [bamboo, 1030, 690, 120],
    [willow, 722, 660, 120],
    [blossomTree, 1240, 690, 130],
    [pine, 1612, 700, 150],
    [willow, 806, 850, 130],
    [leafyTree, 706, 840, 96],
    [blossomTree, 20, 830, 90],
    [blossomTree, 1090, 886, 120],
    [bamboo, 1340, 890, 110],
    [willow, 1606, 870, 130],
  ];
  // Houses and pond come before the trees, so that the trees can overlap them.
  house(brush, 1270, 620, 0.9);
  house(brush, 1080, 830, 0.9);
  lotusPond(brush, 1470, 846);
  for (const [tree, x, y, height] of trees) tree(brush, x, y, height);
}

/** The avenue from the gate to the general's office, under strings of lanterns. */
function avenue(brush: Brush): void {
  const { context } = brush;
  // The carpet widens from 44 at the far end to 72 at the near end, in keeping with the
  // perspective of the paving.
  inked(context, `M${GATE_X - 22} 518h44l14 400h-72z`, linear(context, 0, 518, 0, 918, ['#c83a26', '#a82a1c']), 0.8);
  line(context, `M${GATE_X - 18} 518l-13 400M${GATE_X + 18} 518l13 400`, palette.gold, 1.4);
  bystander(context, 'poet', 326, 668, 1, 0.92);
  bystander(context, 'dame', 398, 672, -1, 0.92);
  for (const [y, half, height] of [
    [640, 70, 74],
    [836, 82, 88],
  ] as const) {
    for (const side of [-1, 1]) {
      block(context, GATE_X + side * half, y, 4, height, paints.vermilion);
      block(context, GATE_X + side * half, y + 2, 11, 8, paints.stone);
    }
    festoon(context, [GATE_X - half, y - height + 3], [GATE_X + half, y - height + 3], 6);
  }
}

/**
 * Works from back to front: water, pennants, the long wall, then the two gates. The pennants
 * precede the wall so that the battlements hide the feet of their poles.
 */
function frontWall(brush: Brush, width: number, height: number): void {
  const { context } = brush;
  const brick = '#948c7c';
  lake(brush, { x: 0, y: WALL_FOOT - 40, width, height: height - WALL_FOOT + 120 });
  for (const x of [40, 200, 520, 660, 880, 1040, 1200, 1330]) pennant(context, x, WALL_TOP, 44, paints.vermilion);
  masonry(brush, width / 2, WALL_FOOT, width + 20, WALL_FOOT - WALL_TOP, brick);
  battlements(context, width / 2, WALL_TOP, width + 20, brick, 18);
  // Each string ends where the next begins, 140 further on. The first starts off the canvas at
  // -20.
  for (let x = -20; x < width; x += 140) festoon(context, [x, WALL_TOP + 10], [x + 140, WALL_TOP + 10], 3, 12);
  for (const x of [GATE_X, 1480]) {
    storey(context, x, WALL_TOP - 14, 116, 46, { bays: 3, door: true });
    eaves(brush, x, WALL_TOP - 58, 178, 20, tiles.slate);
    storey(context, x, WALL_TOP - 78, 80, 24, { bays: 3 });
    eaves(brush, x, WALL_TOP - 100, 134, 30, tiles.slate, 0.45);
    railing(context, x, WALL_TOP - 14, 150, paints.vermilion);
    // The gate's base is 100 high from WALL_FOOT + 6, so its top is at WALL_TOP - 14, the floor of
    // the gatehouse above. It covers the plain wall behind it.
    masonry(brush, x, WALL_FOOT + 6, 200, 100, lighten(brick, 0.12), 14);
    for (const side of [-1, 1]) lantern(context, x + side * 76, WALL_TOP - 58, 7);
    inked(context, `M${x - 34} ${WALL_FOOT + 6}v-44a34 34 0 0 1 68 0v44z`, paints.vermilion, 4);
    line(context, `M${x} ${WALL_FOOT + 6}v-78`);
    // The nails form four rows of six: the remainder picks the column, from -25 to 25, and the
    // quotient picks the row.
    for (let nail = 0; nail < 24; nail++) {
      dab(context, x - 25 + (nail % 6) * 10, WALL_FOOT - 44 + Math.floor(nail / 6) * 13, 2, 2, palette.gold);
    }
  }
  boat(brush, 900, WALL_FOOT + 26, 60);
}

/**
 * Paints the backdrop from far to near, so the order of the calls is the depth of the scene. Of
 * the buildings on `plots` it adds just a shadow on the ground.
 */
export function paintTown(brush: Brush, width: number, height: number, plots: readonly Plot[]): void {
  const { context, mood } = brush;
  const whole = { x: 0, y: 0, width, height };
  // The sky and the far mountains are mirrored, so that the sun is in the gap between the city's buttons.
  placed(context, width, 0, 1, () => skyline(brush, { ...whole, height: HORIZON }, 0.4), -1);
  meadow(brush, { x: 0, y: HORIZON, width, height: height - HORIZON });
  // Streets extend 10 past both sides, which keeps their end borders off the canvas.
  const streets = STREETS.map(([top, depth]) => `M-10 ${top}H${width + 10}v${depth}H-10z`).join('');
  // The streets and the avenue form one shape, so their crossings are paved once. They are all
  // drawn in the same direction, which keeps the overlaps filled under the default winding rule.
  pave(brush, `${streets}M${GATE_X - 66} 520h132l36 400h-204z`, width);
  // The canal follows the paving in order to cut through the streets, and the bridges come later
  // to span it.
  river(
    brush,
    [
      [CANAL_X, HORIZON - 4],
      [CANAL_X - 6, 600],
      [CANAL_X + 6, 800],
      [CANAL_X, WALL_FOOT],
    ],
    44,
  );
  farQuarter(brush, width);
  // The cap of 56 holds the bridge on the deep front street at 898 + 56 - 6 = 948. The others
  // stand at 552 and 750. Scale grows by 0.1 for each nearer street.
  for (const [index, [top, depth]] of STREETS.entries())
    bridge(brush, top + Math.min(depth, 56) - 6, 0.86 + index * 0.1);
  for (const plot of plots) {
    wash(context, [plot.x, plot.y], [plot.width * 0.62, 20], mood.ink, 0.4);
  }
  gardens(brush);
  avenue(brush);
  frontWall(brush, width, height);
  // Grain and lamplight go over the finished scene, so anything painted after them would miss
  // both.
  grain(brush, whole, 0.6);
  lampGlow(brush, whole, 0.5);
}
