/** The twelve buildings that players can enter. The middle of each building's foot is at the origin. */
import { type Context, linear, radial } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import { type Brush, dab, mountain, pine, rocks, wash } from '#content/art/landscape/index';
import { spiral } from '#content/art/ornament';
import { darken, palette, realmColors, withAlpha } from '#content/art/palette';
import { disc, fillShape, starShape, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { EFuncType } from '#hub/city/NCityConst';
import {
  awning,
  battlements,
  block,
  drum,
  eaves,
  festoon,
  inked,
  jar,
  lantern,
  line,
  masonry,
  paints,
  pennant,
  railing,
  stairs,
  storey,
  tiles,
  tripod,
} from './carpentry';
import { bystander } from './folk';

/**
 * Left and right. The sign multiplies an offset from the middle, so one loop body paints both
 * halves of a symmetrical building.
 */
const SIDES = [-1, 1];
const { vermilion, timber, marble, stone, plaster } = paints;

/** A strip of cloth with one Chinese character on it. It hangs from (x, top). */
function streamer(context: Context, x: number, top: number, word: string, color: string): void {
  // The four steps of the tail add up to 28 leftwards and 0 down, so closing the path gives a
  // straight left side. A change to one step needs a matching change in another.
  inked(context, `M${x - 14} ${top}h28v44l-7 -5l-7 7l-7 -7l-7 5z`, color);
  // The panel spans top + 5 to top + 34, because a block is placed by its lower edge. The
  // character at top + 19 is therefore nearly centred on it.
  block(context, x, top + 34, 22, 29, plaster);
  lettering(context, word, x, top + 19, { size: 20, tone: 'ink' });
}

/**
 * Paints from back to front: side wings, hall, upper storey, then the terraces that cover the foot
 * of the hall. The two courses of 20 put the terrace top at -40, which is the floor given to the
 * hall, so these numbers must move together.
 */
function generalOffice(brush: Brush): void {
  const { context } = brush;
  for (const side of SIDES) {
    storey(context, side * 146, -34, 72, 50, { bays: 2 });
    eaves(brush, side * 146, -82, 104, 28, tiles.gold);
  }
  storey(context, 0, -40, 220, 76, { bays: 5, door: true });
  eaves(brush, 0, -112, 300, 34, tiles.gold, 0.6);
  storey(context, 0, -146, 164, 44, { bays: 5 });
  railing(context, 0, -146, 184, vermilion);
  eaves(brush, 0, -188, 250, 56, tiles.gold);
  // The board reaches from -186 to -156, so the character at -171 sits in its middle.
  block(context, 0, -156, 26, 30, '#1f3f78');
  lettering(context, '帅', 0, -171, { size: 20 });
  for (const x of [-88, -44, 44, 88]) lantern(context, x, -104, 8);
  for (const side of SIDES) lantern(context, side * 110, -186, 7);
  masonry(brush, 0, -20, 376, 20, marble, 3);
  railing(context, 0, -40, 366, marble);
  masonry(brush, 0, 0, 396, 20, marble, 3);
  stairs(context, 0, 0, 104, 54, vermilion);
  // The facing is the opposite of the side, which makes the two guards mirror images of each
  // other.
  for (const side of SIDES) bystander(context, 'guard', side * 74, -1, -side, 0.9);
}

function inn(brush: Brush): void {
  const { context } = brush;
  block(context, 0, 0, 214, 8, stone);
  storey(context, 0, -8, 180, 66, { bays: 3, wood: timber, door: true });
  eaves(brush, 0, -72, 236, 22, tiles.slate, 0.74);
  storey(context, 0, -94, 156, 50, { bays: 4, wood: timber });
  // She is painted before the railing, so that the rails cross in front of her and she appears to
  // stand on the balcony.
  bystander(context, 'dame', 22, -92, -1, 0.72);
  railing(context, 0, -94, 184, vermilion, 13);
  eaves(brush, 0, -142, 210, 24, tiles.slate, 0.5);
  storey(context, 0, -164, 76, 26, { bays: 3, wood: timber });
  eaves(brush, 0, -188, 126, 28, tiles.slate, 0.45);
  for (const side of SIDES) {
    // Each cord is 3.2 times the lantern's size, here 19.2, which is longer than the drop of 15.
    // The three lanterns therefore join into one string.
    for (const drop of [0, 15, 30]) lantern(context, side * 96, -146 + drop, 6);
    lantern(context, side * 32, -66, 8);
  }
  streamer(context, -104, -76, '酒', '#1f5a8a');
  // The raised jar comes first and stands midway between the other two. Their tops reach about 23
  // above the ground and hide its foot at -16, so it seems to rest on them.
  for (const [x, floor, size] of [
    [88, -16, 20],
    [76, 0, 22],
    [100, 0, 22],
  ] as const)
    jar(context, x, floor, size);
}

function shop(brush: Brush): void {
  const { context, random } = brush;
  block(context, 0, 0, 206, 8, stone);
  // The back wall, the light and the stocked shelves are painted before the open storey, which
  // then adds just pillars and a beam in front. A storey with walls would hide the goods.
  block(context, 0, -8, 170, 74, '#8a4a1c');
  wash(context, [0, -44], [100, 44], '#ffd878', 0.9);
  for (const shelf of [-32, -50]) {
    block(context, 0, shelf + 3, 166, 3, timber);
    // Jars stand from -72 to 72 in steps of 18, which makes nine on a shelf. The board's top is
    // level with `shelf`, the floor of the jars.
    for (let x = -72; x < 80; x += 18)
      jar(context, x, shelf, 13, random.pick(['#dfe8ee', '#3f8f73', '#3b6ea8', '#d9b45b']));
  }
  storey(context, 0, -8, 170, 80, { bays: 3, open: true });
  // The three bays are about 56.7 wide, so counters centred at 57 fill the outer two and leave the
  // middle one free as the entrance.
  for (const side of SIDES) block(context, side * 57, -8, 52, 20, vermilion);
  eaves(brush, 0, -86, 220, 20, tiles.jade, 0.7);
  storey(context, 0, -106, 124, 28, { bays: 4 });
  eaves(brush, 0, -132, 176, 32, tiles.jade);
  for (const side of SIDES) lantern(context, side * 98, -88, 8);
  fillShape(context, disc(0, -104, 18), linear(context, 0, -122, 0, -86, ['#fff0b0', '#d09a30']));
  for (const radius of [18, 14.5]) strokeShape(context, disc(0, -104, radius), darken(timber, 0.4), 1.1);
  // The square's lower edge is 6 below the disc's centre at -104, which centres its height of 12
  // on the disc.
  block(context, 0, -98, 12, 12, darken(timber, 0.4));
}

function temple(brush: Brush): void {
  const { context } = brush;
  // Each floor is set 2 below the top of the roof beneath it. For the first tier, -34 - 54 + 2
  // puts the eaves at -86, and a pitch of 26 takes the roof to -112, so the next floor is -110. A
  // change in height or pitch has to be carried up to the tiers above.
  for (const [floor, wall, height, width, pitch, bays] of [
    [-34, 140, 54, 206, 26, 5],
    [-110, 104, 24, 164, 24, 5],
    [-154, 70, 22, 122, 52, 3],
  ] as const) {
    storey(context, 0, floor, wall, height, { bays, door: floor === -34 });
    // Three bays mark the top tier, which gets the pointed roof. The lower two keep a flat ridge
    // for the next storey to stand on.
    eaves(brush, 0, floor - height + 2, width, pitch, tiles.blue, bays === 3 ? 0 : 0.5);
  }
  // The upper terrace is painted first so that the railing of the lower one crosses its face. Two
  // courses of 17 reach -34, the floor of the first tier.
  for (const [floor, width] of [
    [-17, 200],
    [0, 244],
  ] as const) {
    masonry(brush, 0, floor, width, 17, marble, 2);
    railing(context, 0, floor - 17, width - 10, marble, 9);
  }
  stairs(context, 0, 0, 74, 45);
  for (const side of SIDES) tripod(context, side * 62, 0, 34);
}

function starTower(brush: Brush): void {
  const { context } = brush;
  wash(context, [0, -306], [36, 34], '#fff0a0', 0.9);
  masonry(brush, 0, 0, 128, 18, marble, 4);
  stairs(context, 0, 0, 46, 18);
  for (let level = 0; level < 5; level++) {
    // The ground floor stands on the base of 18 and the others follow every 50, from -78 at level
    // 1 to -228 at level 4. That step is a wall of 36 plus a roof of 17, less 3 of overlap, so it
    // depends on both heights.
    const floor = level ? -28 - level * 50 : -18;
    const size = 1 - level * 0.11;
    const height = level ? 36 : 46;
    storey(context, 0, floor, 84 * size, height, { bays: 3, door: true });
    if (level) railing(context, 0, floor, 98 * size, vermilion, 8);
    eaves(brush, 0, floor - height + 2, 140 * size, level === 4 ? 28 : 17, tiles.plum, level === 4 ? 0 : 0.55);
    for (const side of SIDES) lantern(context, side * 64 * size, floor - height - 1, 4.5);
  }
  const star = starShape(0, -308, 15, 6.5);
  fillShape(context, star, linear(context, 0, -323, 0, -295, ['#fffbe0', '#f0b030']));
  strokeShape(context, star, darken(palette.gold, 0.6), 1);
}

/**
 * Paints a counter with three heaps of fruit around `x`. It works from back to front: posts,
 * counter, fruit, the baskets that hide the bottom of the fruit, and the awning over the post
 * tops.
 */
function stall(brush: Brush, x: number, floor: number, color: string, wares: readonly string[]): void {
  const { context } = brush;
  for (const side of SIDES) block(context, x + side * 36, floor, 3, 66, timber);
  block(context, x, floor, 78, 20, '#a8703a');
  for (const [index, ware] of wares.entries()) {
    // Indexes 0, 1 and 2 land at -24, 0 and 24 from the middle. The layout expects three wares,
    // since a fourth would land at 48, beyond the counter's half width of 39.
    const middle = x + (index - 1) * 24;
    // The heap is listed from the bottom row up, three, two and one, so that higher fruit overlaps
    // the fruit below.
    for (const [across, up] of [
      [-6, 0],
      [0, 0],
      [6, 0],
      [-3, 5],
      [3, 5],
      [0, 10],
    ] as const) {
      fillShape(context, disc(middle + across, floor - 26 - up, 3.6), ware);
      strokeShape(context, disc(middle + across, floor - 26 - up, 3.6), darken(ware, 0.6), 0.6);
    }
    // The negative batter makes the basket flare, from 18 wide at its foot to 22 at its rim.
    block(context, middle, floor - 18, 18, 7, tiles.thatch, -2);
  }
  awning(context, x, floor - 82, 92, 20, color);
}

function market(brush: Brush): void {
  const { context } = brush;
  storey(context, 0, -14, 170, 84, { bays: 3, open: true });
  for (const side of SIDES) eaves(brush, side * 64, -97, 82, 17, tiles.red);
  storey(context, 0, -98, 58, 24, { bays: 1, open: true });
  eaves(brush, 0, -121, 104, 24, tiles.red);
  block(context, 0, -88, 30, 24, '#1f3f78');
  lettering(context, '市', 0, -100, { size: 19 });
  festoon(context, [-44, -84], [44, -84], 3, 6);
  bystander(context, 'pedlar', 0, -6, -1, 0.95);
  stall(brush, -86, 0, '#c83a28', ['#f08a28', '#8cc048', '#e04838']);
  stall(brush, 86, 0, '#2a7a98', ['#f2d050', '#9a5ab0', '#f4a0a0']);
}

function mountainPass(brush: Brush): void {
  const { context } = brush;
  mountain(brush, { x: 6, y: -6, width: 200, height: 178, distance: 0 });
  // The glowing arch is painted before the gate. The open storey has one bay, so it adds pillars
  // at -39 and 39 that frame the arch without covering it.
  inked(
    context,
    'M-38 -2Q-44 -70 0 -78Q44 -70 38 -2z',
    radial(context, 0, -14, 66, ['#fff0a8', '#e08a28', '#3a1c14']),
    2,
  );
  storey(context, 0, 0, 78, 70, { bays: 1, open: true, wood: timber });
  eaves(brush, 0, -68, 122, 22, tiles.thatch, 0.6);
  for (const side of SIDES) lantern(context, side * 52, -68, 6);
  stairs(context, 0, 0, 56, 12);
  pine(brush, 74, -14, 92, -1);
  rocks(brush, -72, -8, 40);
}

function smithy(brush: Brush): void {
  const { context } = brush;
  block(context, 0, 0, 222, 7, stone);
  block(context, 28, -7, 144, 78, '#4a2414');
  wash(context, [-10, -34], [120, 50], '#ff9030', 0.85);
  // The weapons hang inside the workshop, so they have to be painted before the storey whose beam
  // and pillars stand in front.
  for (const x of [56, 70, 84]) {
    line(context, `M${x} -8V-52`, timber, 2);
    inked(context, `M${x} -68l4 12l-4 5l-4 -5z`, '#dde4e8', 0.7);
  }
  storey(context, 28, -7, 144, 82, { bays: 1, open: true, wood: timber });
  eaves(brush, 24, -86, 178, 46, tiles.thatch, 0.62);
  // The chimney starts at -70, while the hearth painted after it rises to -75, so the hearth
  // covers the joint.
  masonry(brush, -68, -70, 44, 100, '#a8583a', 8);
  block(context, -68, -166, 36, 7, '#6a3a28');
  masonry(brush, -68, -7, 78, 68, '#a8583a', 10);
  inked(
    context,
    'M-87 -12v-22a19 19 0 0 1 38 0v22z',
    radial(context, -68, -14, 42, ['#fffbd0', '#ffb030', '#b02810']),
    2,
  );
  bystander(context, 'smith', -8, -6, 1, 0.95);
  block(context, 30, -6, 20, 13, timber);
  // The anvil's foot ends at y -19, exactly the top of the wooden block beneath it, and both are
  // centred on x 30.
  inked(context, 'M12 -32h36q-2 6 -12 7l4 6h-20l4 -6q-10 -1 -12 -7z', '#59636c');
  lantern(context, 102, -90, 7);
}

function altar(brush: Brush): void {
  const { context } = brush;
  // Object.values follows the order in which realmColors declares its keys, so these four names
  // are right just as long as that order stays wei, shu, wu, qun.
  const [wei, shu, wu, qun] = Object.values(realmColors);
  // The poles go in before the terraces, because their feet lie behind the stone: -50 is inside
  // the top step and -26 inside the middle one.
  pennant(context, -46, -50, 116, shu ?? '', -1);
  pennant(context, 46, -50, 116, wu ?? '');
  pennant(context, -72, -26, 104, wei ?? '', -1);
  pennant(context, 72, -26, 104, qun ?? '');
  wash(context, [0, -120], [54, 54], '#fff0a8', 0.9);
  for (const [floor, width] of [
    [-40, 116],
    [-20, 164],
    [0, 212],
  ] as const) {
    masonry(brush, 0, floor, width, 20, '#c8b48c', 4);
    block(context, 0, floor - 17, width - 2, 4, vermilion);
  }
  stairs(context, 0, 0, 76, 60, '#d9a030');
  glyph(context, 'deer', 0, -136, 58);
  tripod(context, 0, -60, 60);
}

function ring(brush: Brush): void {
  const { context } = brush;
  // The back wall and the disc are painted first and show through the open storey in front of
  // them.
  block(context, 0, -40, 132, 92, '#7a1c16');
  fillShape(context, disc(0, -92, 26), linear(context, 0, -118, 0, -66, ['#fff0b8', '#e0a840']));
  lettering(context, '武', 0, -92, { size: 38, tone: 'ink' });
  storey(context, 0, -40, 132, 96, { bays: 1, open: true });
  eaves(brush, 0, -134, 196, 38, tiles.red, 0.4);
  for (const side of SIDES) {
    lantern(context, side * 86, -136, 7);
    drum(context, side * 94, -40, 17);
  }
  block(context, 0, -32, 232, 10, '#d03a26', 8);
  masonry(brush, 0, 0, 226, 32, stone);
  // Five swags of 45.2 fill the platform's width of 226. The bound of 110 stops before a sixth at
  // 113, whereas the knots below run to 114 so that the right end gets one too, six in all.
  for (let x = -113; x < 110; x += 45.2) inked(context, `M${x} -32q22.6 26 45.2 0q-22.6 10 -45.2 0z`, '#e0442c', 0.8);
  for (let x = -113; x < 114; x += 45.2) dab(context, x, -31, 4.5, 4.5, palette.gold);
  bystander(context, 'champion', -44, -37, 1);
  bystander(context, 'challenger', 44, -37, -1);
}

function fortress(brush: Brush): void {
  const { context } = brush;
  const rock = '#7f8890';
  pennant(context, -38, -104, 92, realmColors.wu, -1);
  pennant(context, 38, -104, 92, realmColors.wei);
  masonry(brush, 0, 0, 170, 104, rock);
  battlements(context, 0, -104, 150, rock);
  inked(context, 'M-38 0v-50a38 38 0 0 1 76 0v50z', darken(rock, 0.3));
  // The inner arch has a radius of 31 against 38 for the dark one, which leaves a frame 7 wide
  // around the light.
  inked(context, 'M-31 0v-50a31 31 0 0 1 62 0v50z', radial(context, 0, -42, 52, ['#ffffff', '#8ad8ff', '#3a3aa0']));
  // The turns are about a third of a circle apart in radians, which spaces the three arms evenly.
  for (const turn of [0, 2.1, 4.2]) strokeShape(context, spiral(0, -42, 28, turn, 0.9), withAlpha('#ffffff', 0.7), 1.6);
  glyph(context, 'crossed-sabres', 0, -118, 52, ['#ffffff', '#c4ccd6']);
  // The towers follow the gate wall and overlap its ends: they start 58 from the middle, and the
  // wall reaches 85.
  for (const side of SIDES) {
    masonry(brush, side * 96, 0, 76, 122, rock, 9);
    storey(context, side * 96, -124, 44, 34, { bays: 2 });
    // The battlements come after the storey so that they hide its foot behind the parapet.
    battlements(context, side * 96, -122, 66, rock, 10);
    eaves(brush, side * 96, -156, 84, 36, '#33404e', 0);
    streamer(context, side * 96, -100, side < 0 ? '战' : '盟', vermilion);
  }
}

function observatory(brush: Brush): void {
  const { context } = brush;
  masonry(brush, 0, 0, 150, 84, '#b0a488', 24);
  battlements(context, 0, -84, 106, '#b0a488', 10);
  inked(context, 'M-15 0v-26a15 15 0 0 1 30 0v26z', linear(context, 0, -42, 0, 0, ['#40180c', '#ffd078']));
  for (const side of SIDES) lantern(context, side * 30, -56, 6);
  inked(context, 'M-22 -92q14 -6 16 -16h12q2 10 16 16z', paints.bronze);
  for (const [across, down, turn] of [
    [34, 34, 0],
    [34, 10, 0],
    [34, 13, 0.9],
    [34, 13, -0.6],
  ] as const) {
    // The path stays current after a stroke, so one ellipse serves both passes. Gold 3 wide over
    // dark 5 wide leaves a dark rim of 1 on each side.
    context.beginPath();
    context.ellipse(0, -138, across, down, turn, 0, Math.PI * 2);
    for (const [color, weight] of [
      [darken(palette.gold, 0.75), 5],
      [palette.gold, 3],
    ] as const) {
      context.strokeStyle = color;
      context.lineWidth = weight;
      context.stroke();
    }
  }
  fillShape(context, disc(0, -138, 7), vermilion);
}

/**
 * The Record type demands a painter for each value of EFuncType, so a new value without one fails
 * to compile. The key alone ties a function to its building.
 */
export const buildingPainters: Record<EFuncType, (brush: Brush) => void> = {
  [EFuncType.generalOffice]: generalOffice,
  [EFuncType.recruit]: inn,
  [EFuncType.shop]: shop,
  [EFuncType.heroresolve]: temple,
  [EFuncType.heroFuse]: starTower,
  [EFuncType.market]: market,
  [EFuncType.adventure]: mountainPass,
  [EFuncType.combEquip]: smithy,
  [EFuncType.warlords]: altar,
  [EFuncType.arena]: ring,
  [EFuncType.crossFight]: fortress,
  [EFuncType.key12]: observatory,
};
