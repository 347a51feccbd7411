/*
 * Paints weapons, coats, skirts and boots from path outlines. `equipmentArt` picks the painter for
 * a slot and passes it the finish, whose rank chooses shapes and adds ornaments while its colours
 * tint the parts. Small helpers fill a part, draw a seam, lay armour plates or set a boss. Later
 * calls cover earlier ones, so the order of the calls decides what lies on top.
 */
import { type Context, isolated } from '#content/art/canvas';
import { cloud, keyFret, spiral, stud } from '#content/art/ornament';
import { darken, lighten } from '#content/art/palette';
import { disc, dropShadow, inside, mirrored, outline, rounded, strokeShape } from '#content/art/shapes';
import { solid } from '#content/items/objects';

/** The materials of an equipment set. `rank` runs from 1 (plain cloth) to 6. */
export interface Finish {
  rank: number;
  /**
   * Colours the armour plates only. Blades have fixed colours, so this does not change a weapon.
   */
  metal: string;
  trim: string;
  cloth: string;
}

type Piece = (context: Context, finish: Finish) => void;

/**
 * `top` and `bottom` are the heights between which the part is shaded. Without them `solid` uses
 * its own defaults.
 */
const part = (context: Context, path: string, color: string, top?: number, bottom?: number) =>
  solid(context, outline(path), color, top, bottom);

const seam = (context: Context, path: string, color: string, width = 1.6) =>
  strokeShape(context, outline(path), darken(color, 0.6), width);

/** The outline of one armour plate for each rank from 2 on: laced strips, fish scales, then the mountain pattern. */
const PLATES = ['v8m0 -8h8', 'a4 6 0 0 0 8 0', 'a4 6 0 0 0 8 0', 'l4 -4l4 4m-4 -4v-4', 'l4 -4l4 4m-4 -4v-4'];

/**
 * Needs rank 2 or higher, since rank 1 has no entry in `PLATES` and would put "undefined" into the
 * path. The callers check this first.
 */
function plated(context: Context, path: string, { rank, metal }: Finish): void {
  // Lays 13 rows of 13 plates, 8 units apart, which spans the whole 100-unit picture. Odd rows
  // shift left by 4, like bricks: cell 14 is row 1, column 1, and starts at "M4 8".
  const cells = Array.from({ length: 13 * 13 }, (_, cell) => {
    const row = Math.floor(cell / 13);
    return `M${(cell % 13) * 8 - (row % 2) * 4} ${row * 8}${PLATES[rank - 2]}`;
  });
  part(context, path, metal);
  inside(context, outline(path), () => seam(context, cells.join(''), metal, 1.4));
}

/** The round plate over the heart, or the clasp of a belt. */
function boss(context: Context, x: number, y: number, radius: number, { rank, trim }: Finish): void {
  solid(context, disc(x, y, radius), trim, y - radius, y + radius);
  if (rank >= 5) strokeShape(context, spiral(x, y, radius * 0.7, 0, 1.6), darken(trim, 0.55), 1.6);
  else stud(context, x, y, radius * 0.4);
}

/** Weapons by rank, standing upright around the origin: the blade, and the fitting below it. */
const ARMS = [
  ['M-6 22V-44Q-5 -56 9 -62Q11 -30 7 22Z', 'M-10 21H11V27H-10Z'],
  ['M-6 22V-48L0 -62L6 -48V22Z', 'M-13 19L0 23L13 19L11 27L0 31L-11 27Z'],
  ['M0 -64Q14 -34 11 -26L4 -14H-4L-11 -26Q-14 -34 0 -64Z', 'M-6 -16H6V-9H-6Z'],
  ['M0 -64L7 -42L3 -34V-28H13Q14 -38 27 -46Q18 -22 27 2Q14 -6 13 -16H3V-6H-3V-34L-7 -42Z', 'M-5 -8H5V-1H-5Z'],
  ['M-5 4V-20L-14 -28L-6 -32Q-6 -48 -12 -63Q20 -46 15 -14Q13 -4 7 4Z', 'M-9 2H10Q12 12 4 14H-4Q-11 12 -9 2Z'],
  ['M-8 20V-46L0 -64L8 -46V20Z', 'M-19 13Q-8 22 0 15Q8 22 19 13Q19 29 6 30H-6Q-19 29 -19 13Z'],
] as const;

const weapon: Piece = (context, finish) =>
  isolated(context, () => {
    const { rank, trim, cloth } = finish;
    const [steel, fitting] = ARMS[rank - 1] ?? ARMS[0];
    // Ranks 3 to 5 have a long shaft and a tassel. The others are swords with a short grip.
    const isPolearm = rank >= 3 && rank <= 5;
    // The arms are drawn upright around the origin, so they are scaled, turned and then moved to
    // the middle, in the reverse of the order written. A tip at (0, -64) ends near (90, 10), the
    // upper right corner.
    context.translate(50, 50);
    context.rotate(Math.PI / 4);
    context.scale(0.88, 0.88);
    dropShadow(context, outline(steel));
    // The shaft runs from -14 to 58 and the grip from 24 to 50. Either goes in before the blade
    // and fitting, which cover its upper end.
    solid(
      context,
      rounded(-3.5, isPolearm ? -14 : 24, 7, isPolearm ? 72 : 26, 2),
      isPolearm ? '#8c3020' : cloth,
      -60,
      90,
    );
    if (!isPolearm) seam(context, 'M-3 33l6 3M-3 39l6 3M-3 45l6 3', cloth);
    // The tassel hangs just under the fitting, whose height differs by rank: it starts at -10 for
    // rank 3, 1 for rank 4 and 12 for rank 5.
    if (isPolearm)
      part(context, `M-4 ${rank * 11 - 43}h8q8 10 10 22l-8 -5l-6 8l-6 -8l-8 5q2 -12 10 -22Z`, '#e0402c', -60, 60);
    part(context, steel, rank === 6 ? '#ffe9a0' : '#c8d4e0', -64, 60);
    seam(context, isPolearm ? 'M0 -42V-18' : 'M0 -44V18', '#c8d4e0', 1.2);
    part(context, fitting, trim, -20, 40);
    // Passing rank 1 keeps the pommel a plain stud, even where the weapon's own rank would give a
    // spiral.
    boss(context, 0, 55, 5.5, { ...finish, rank: 1 });
    if (rank === 6) stud(context, 0, 23, 4);
  });

const coat: Piece = (context, finish) => {
  const { rank, trim, cloth } = finish;
  const robe = outline('M38 12H62L82 22L96 56L76 64L71 50L76 90H24L29 50L24 64L4 56L18 22Z');
  dropShadow(context, robe);
  solid(context, robe, cloth);
  mirrored(context, 100, () => part(context, 'M6 51L26 59L24 65L4 57Z', trim));
  // The cloth coat has a crossed collar. Its two flaps are drawn one by one instead of mirrored,
  // because the second has to lie over the first.
  if (rank === 1) {
    part(context, 'M36 12H44L58 34L52 40Z', trim);
    part(context, 'M64 12H56L30 52L34 59Z', trim);
  } else {
    plated(context, 'M29 20L39 13Q50 28 61 13L71 20L69 62L74 84Q50 94 26 84L31 62Z', finish);
    part(context, 'M38 11Q50 24 62 11L65 17Q50 34 35 17Z', trim, 0, 40);
  }
  if (rank >= 3) {
    mirrored(context, 100, () => {
      // Both endings complete the curve begun by `Q18` and stop at x 12, where the common lower
      // edge takes over. From rank 5 the shoulder flares out to x 6.
      plated(context, `M33 16Q18 ${rank >= 5 ? '20 6 10Q6 20 12 26' : '14 12 28'}L8 42Q20 48 31 42Z`, finish);
      if (rank >= 4) boss(context, 22, 28, 6, finish);
    });
  }
  if (rank >= 4) boss(context, 50, 43, 11, finish);
  // The belt follows the plates so that it lies across them.
  solid(context, rounded(28, 60, 44, 8, 2), rank === 1 ? darken(trim, 0.2) : '#c8382a', 50, 76);
  mirrored(context, 100, () => part(context, 'M50 66L41 84L48 83Z', rank === 1 ? trim : '#c8382a'));
  stud(context, 50, 64, 4);
  if (rank === 6) mirrored(context, 100, () => cloud(context, 20, 86, 32));
};

const skirt: Piece = (context, finish) => {
  const { rank, trim, cloth } = finish;
  const legs = outline('M28 16H72Q86 50 78 72L74 90H58L55 72L50 46L45 72L42 90H26L22 72Q14 50 28 16Z');
  dropShadow(context, legs);
  solid(context, legs, cloth);
  mirrored(context, 100, () => {
    part(context, 'M22 71H45L42 90H26Z', rank === 1 ? trim : darken(cloth, 0.3));
    seam(context, 'M23 76l21 3M25 83l18 3M31 34q-4 14 -1 28', cloth);
    // Leaves only this half of the mirrored drawing. The belt and ties below are still painted for
    // rank 1.
    if (rank === 1) return;
    // Outer edge and lower hem of the thigh plates. Rank 2 gets short, narrow ones that end near
    // 54, higher ranks reach 70.
    const [out, hem] = rank === 2 ? [15, 54] : [7, 70];
    plated(context, `M27 20H48L44 ${hem + 6}Q26 ${hem + 10} ${out} ${hem}Z`, finish);
    if (rank >= 3)
      part(context, `M${out} ${hem}Q26 ${hem + 10} 44 ${hem + 6}v6Q24 ${hem + 16} ${out - 2} ${hem + 5}Z`, trim);
  });
  if (rank >= 4) part(context, 'M40 22H60L62 56Q56 66 50 72Q44 66 38 56Z', '#c8382a');
  if (rank >= 5) cloud(context, 50, 50, 20);
  // Painted late to hide the upper ends of the plates and the front panel.
  solid(context, rounded(24, 11, 52, 13, 3), trim, 4, 34);
  if (rank >= 3) keyFret(context, 27, 14, 46, 7, darken(trim, 0.55));
  if (rank === 1) mirrored(context, 100, () => part(context, 'M50 20L39 44L47 42Z', trim));
  boss(context, 50, 18, rank >= 4 ? 10 : 6, finish);
};

/** A pair of boots with turned-up toes and thick white soles. The lowest rank has cloth shoes. */
const boots: Piece = (context, finish) => {
  const { rank, trim, cloth } = finish;
  // Height of the boot's opening. Smaller is higher, so 14 gives a tall boot and 46 a low shoe.
  const top = rank === 1 ? 46 : 14;
  const upper = outline(`M10 ${top}L40 ${top - 4}L39 52Q48 62 62 62Q68 60 69 52Q78 60 72 74H11Q8 62 13 52Z`);
  // The far boot comes first, and the near one, further left and lower, overlaps it.
  for (const [x, y] of [
    [19, -2],
    [1, 12],
  ] as const) {
    isolated(context, () => {
      // Low shoes move up by 12, which makes up for part of the missing shaft.
      context.translate(x, rank === 1 ? y - 12 : y);
      dropShadow(context, upper);
      solid(context, upper, cloth, top, 84);
      // The plates cover the shaft from 14 to 54, so they suit only the tall boots.
      if (rank >= 3) plated(context, 'M11 18L40 14L39 48Q26 54 13 48Z', finish);
      else seam(context, 'M13 56Q26 62 39 53M52 61Q50 68 54 74', cloth);
      part(context, `M8 ${top - 2}L42 ${top - 7}V${top + 2}L9 ${top + 7}Z`, trim, top - 10, top + 16);
      if (rank >= 4) cloud(context, 50, 67, 26);
      if (rank >= 5) boss(context, 25, 52, 6, finish);
      part(context, 'M10 74H73Q70 82 60 82H11Z', lighten('#f1e3c2', 0.5), 70, 110);
    });
  }
};

/** How each slot's piece is painted, from slot 1. */
const PIECES = [weapon, coat, skirt, boots];

/**
 * Slots count from 1. For a slot outside 1 to 4 the painter draws nothing and raises no error.
 */
export const equipmentArt = (slot: number, finish: Finish) => (context: Context) => PIECES[slot - 1]?.(context, finish);
