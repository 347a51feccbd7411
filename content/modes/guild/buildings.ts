/**
 * The buildings of the guild's compound, and the cities of the guild war. The middle of each building's foot is at the
 * origin.
 */
import { type Context, draw } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { goldEdge, lacquer } from '#content/art/ornament';
import { palette } from '#content/art/palette';
import { cartouche } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import * as wood from '#content/hub/town/carpentry';
import { bystander } from '#content/hub/town/folk';

/**
 * The emblems are drawn at this density too, so a change here resizes both sets of pictures.
 */
export const DENSITY = 1.5;
const SIDES = [-1, 1];
const { vermilion, timber, marble, stone, plaster } = wood.paints;
const { tiles } = wood;

/**
 * Paints a building with its foot at the origin. Up is negative, so a part that stands on a podium
 * 28 high has its foot at -28.
 */
type Painter = (brush: land.Brush) => void;

/**
 * A gateway with a round arch. `width` is half the opening and also the radius of the arch, while
 * `height` includes the arch, so it must not be less than `width`. At 22 and 50 the sides are
 * straight for 28 and the arch adds the other 22.
 */
const gate = (context: Context, width: number, height: number) =>
  wood.inked(context, `M${-width} 0V${width - height}a${width} ${width} 0 0 1 ${2 * width} 0V0z`, '#5a1a12');

/**
 * The gate is sized from the wall's height alone and painted last, over the masonry. A wall 62
 * high gets an opening about 45 wide and 50 high, however long the wall is.
 */
function wall(brush: land.Brush, width: number, height: number, color: string): void {
  wood.masonry(brush, 0, 0, width, height, color, 4);
  wood.battlements(brush.context, 0, -height, width - 8, color);
  gate(brush.context, height * 0.36, height * 0.8);
}

function councilHall(brush: land.Brush): void {
  const { context } = brush;
  for (const side of SIDES) wood.pennant(context, side * 168, -10, 170, vermilion, side);
  wood.storey(context, 0, -28, 250, 78, { bays: 5, door: true });
  // This roof starts at -102 and is 34 high, which brings it to -136, the foot of the upper
  // storey. Changing one of these numbers means moving everything above it.
  wood.eaves(brush, 0, -102, 330, 34, tiles.red, 0.62);
  wood.storey(context, 0, -136, 170, 42, { bays: 5 });
  wood.railing(context, 0, -136, 192, vermilion);
  wood.eaves(brush, 0, -176, 256, 56, tiles.red);
  wood.block(context, 0, -144, 30, 32, '#1f3f78');
  lettering(context, '盟', 0, -160, { size: 22 });
  for (const x of [-100, -50, 50, 100]) wood.lantern(context, x, -94, 8);
  // The podium is 28 high to match the lower storey's foot at -28. It follows the building, and
  // the stairs follow it, because each stands in front of the last.
  wood.masonry(brush, 0, 0, 350, 28, marble, 3);
  wood.stairs(context, 0, 0, 100, 30, vermilion);
  for (const side of SIDES) bystander(context, 'guard', side * 78, 0, -side, 0.95);
}

/** The entrance to the dungeon: an enemy fort against a cliff. */
function fort(brush: land.Brush): void {
  const { context } = brush;
  // The cliff comes first, as the whole fort stands before it.
  land.mountain(brush, { x: 0, y: -20, width: 200, height: 150, distance: 0 });
  wood.storey(context, 0, -62, 84, 36, { bays: 3, wood: '#3a2a28' });
  wood.eaves(brush, 0, -96, 132, 30, tiles.slate);
  // The wall is 62 high and the storey behind it has its foot at -62, so the keep seems to rise
  // from the top of the wall.
  wall(brush, 190, 62, '#77706a');
  for (const side of SIDES) wood.pennant(context, side * 80, -66, 70, '#3a2a4a', side);
  glyph(context, 'tiger-head', 0, -58, 30);
}

function warTower(brush: land.Brush): void {
  const { context } = brush;
  for (const side of SIDES) wood.pennant(context, side * 72, -30, 130, side < 0 ? '#27589a' : vermilion, side);
  // The podium's height of 40 sets the foot of the storey and the drum and the height of the
  // stairs. All four have to change together.
  wood.masonry(brush, 0, 0, 180, 40, stone, 3);
  wood.storey(context, 0, -40, 104, 76, { bays: 1, open: true });
  wood.drum(context, 0, -40, 24);
  wood.eaves(brush, 0, -114, 156, 42, tiles.gold, 0.3);
  wood.stairs(context, 0, 0, 56, 40, vermilion);
  for (const side of SIDES) bystander(context, 'guard', side * 60, 0, -side, 0.9);
}

export function altar(brush: land.Brush): void {
  const { context } = brush;
  land.wash(context, [0, -110], [70, 70], '#fff0b0', 0.8);
  for (const side of SIDES) wood.pennant(context, side * 74, -22, 120, '#d9a426', side);
  // The upper tier of two. Each is 22 high, which is why the railing stands at -44 and the stairs
  // climb 44 across both tiers.
  wood.masonry(brush, 0, -22, 140, 22, marble, 2);
  wood.railing(context, 0, -44, 132, marble);
  wood.masonry(brush, 0, 0, 200, 22, marble, 2);
  wood.stairs(context, 0, 0, 56, 44, vermilion);
  wood.tripod(context, 0, -46, 70);
  glyph(context, 'flame', 0, -130, 46, ['#ffe070', '#e8501c']);
}

function drillYard(brush: land.Brush): void {
  const { context } = brush;
  wood.block(context, 0, 0, 200, 10, stone);
  wood.storey(context, 0, -10, 160, 70, { bays: 3, door: true });
  // Ends at -78 - 24 = -102, where the upper storey begins.
  wood.eaves(brush, 0, -78, 214, 24, tiles.blue, 0.7);
  wood.storey(context, 0, -102, 90, 28, { bays: 3 });
  wood.eaves(brush, 0, -128, 140, 32, tiles.blue);
  glyph(context, 'crossed-swords', 0, -96, 40, '#f6d070');
  for (const side of SIDES) bystander(context, 'guard', side * 84, 0, -side, 0.9);
}

function store(brush: land.Brush): void {
  const { context } = brush;
  wood.block(context, 0, 0, 196, 8, stone);
  wood.storey(context, 0, -8, 160, 96, { bays: 4, wood: timber });
  wood.eaves(brush, 0, -102, 212, 46, tiles.jade);
  wood.awning(context, 0, -76, 176, 24, '#8a2c50');
  wood.block(context, 0, -6, 130, 22, timber);
  // The counter is 22 high with its foot at -6, so the jars stand on its top at -28. They are 30
  // apart and centred: -45, -15, 15 and 45.
  for (const [index, color] of ['#dfe8ee', '#3f8f73', '#d9b45b', '#3b6ea8'].entries())
    wood.jar(context, index * 30 - 45, -28, 20, color);
  for (const side of SIDES) wood.lantern(context, side * 94, -102, 8);
}

/** The peach garden, where members help each other. */
function peachGarden(brush: land.Brush): void {
  const { context } = brush;
  // The trees differ in height, 120 on the left and 104 on the right, so the garden does not look
  // mirrored. They go first to stay behind the pavilion.
  for (const side of SIDES) land.blossomTree(brush, side * 62, -8, side < 0 ? 120 : 104);
  wood.block(context, 0, 0, 136, 10, stone);
  wood.storey(context, 0, -10, 96, 72, { bays: 1, open: true });
  wood.eaves(brush, 0, -80, 156, 54, tiles.thatch, 0);
  // Painted after the open storey so that its posts and roof do not cover the two figures, who
  // stand on the platform at -10.
  bystander(context, 'dame', -20, -10, 1, 0.9);
  bystander(context, 'guard', 20, -10, -1, 0.9);
}

/** The roll of honour, under a roof of its own. */
function honourBoard(brush: land.Brush): void {
  const { context } = brush;
  wood.block(context, 0, 0, 180, 12, stone);
  for (const side of SIDES) wood.block(context, side * 66, -12, 12, 110, vermilion);
  wood.block(context, 0, -36, 124, 76, timber);
  // Three planks of 32 at a spacing of 38 leave gaps of 6 and take up 108 of the board's 124. A
  // longer text would need a wider board, as the offset of 38 centres exactly three.
  for (const [index, word] of [...'功勋榜'].entries()) {
    wood.block(context, index * 38 - 38, -44, 32, 60, plaster);
    lettering(context, word, index * 38 - 38, -74, { size: 26, tone: 'ink' });
  }
  wood.eaves(brush, 0, -118, 196, 34, tiles.plum, 0.6);
  for (const side of SIDES) wood.lantern(context, side * 86, -118, 8);
}

/**
 * Paints a building above a name board. The foot is 40 above the bottom edge, so the default size
 * leaves 184 above it and 118 to each side. A larger building has to pass its own size, as the
 * council hall does.
 */
function named(name: string, paint: Painter, width = 236, height = 224) {
  return draw(
    width,
    height,
    (context) => {
      land.wash(context, [width / 2, height - 38], [width / 2, 18], '#3a2a10', 0.4);
      land.placed(context, width / 2, height - 40, 1, () => paint(land.makeBrush(context, wood.townMood, name)));
      // The board starts 4 above the building's foot and is painted later, so it hides the lowest
      // strip. Its width of 164 is fixed, whatever the length of the name.
      const board = cartouche(width / 2 - 82, height - 44, 164, 41);
      lacquer(context, board, height - 44, height, palette.lacquer);
      goldEdge(context, board, height - 44, height, 2.5);
      lettering(context, name, width / 2, height - 24, { size: 29 });
    },
    DENSITY,
  );
}

/** The buildings by the names of their buttons. */
export const compound = () => ({
  jt_hall_infoBtn: named('议事厅', councilHall, 420, 300),
  jt_hall_dungeonBtn: named('军团副本', fort),
  jt_hall_warBtn: named('军团战', warTower),
  jt_hall_feteBtn: named('军团祭祀', altar),
  jt_hall_skillBtn: named('军团技能', drillYard),
  jt_hall_shopBtn: named('军团商店', store),
  jt_hall_helpBtn: named('军团互助', peachGarden),
  jt_hall_activeBtn: named('军团活跃', honourBoard),
});

/** A walled city of the guild war. `kind` is 1 for a town, 2 for a city and 3 for the capital. */
export function walledCity(brush: land.Brush, kind: number): void {
  const { context } = brush;
  // Widths are 118, 144 and 170 for the three kinds, and heights are 33, 38 and 43.
  const width = 92 + 26 * kind;
  const height = 28 + 5 * kind;
  // A kind outside 1 to 3 falls back to slate.
  const roof = [tiles.slate, tiles.jade, tiles.gold][kind - 1] ?? tiles.slate;
  // A town has no corner towers, so the loop gets an empty list.
  for (const side of kind > 1 ? SIDES : []) {
    wood.storey(context, side * (width / 2 - 20), -height, 24, 20, { bays: 1 });
    wood.eaves(brush, side * (width / 2 - 20), -height - 18, 44, 16, roof, 0);
  }
  wood.storey(context, 0, -height, 64, 30, { bays: 3 });
  // From kind 2 on, this roof is just 14 high because a second storey stands on it, with its foot
  // at -height - 28 - 14. In a town it is the top roof and rises to 24.
  wood.eaves(brush, 0, -height - 28, 96, kind > 1 ? 14 : 24, roof, 0.6);
  if (kind > 1) {
    wood.storey(context, 0, -height - 42, 46, 16, { bays: 3 });
    wood.eaves(brush, 0, -height - 56, 76, 20, roof);
  }
  // The wall comes last and stands in front of the feet of the towers and the hall. The capital's
  // is reddish instead of stone.
  wall(brush, width, height, kind > 2 ? '#b8705a' : stone);
}

/**
 * Sized for the capital: its wall of 170 leaves 5 free on each side, and its upper roof reaches
 * about 119 of the 124 above the foot.
 */
export const cityPicture = (kind: number) =>
  draw(
    180,
    130,
    (context) => {
      land.wash(context, [90, 122], [90, 8], '#3a2a10', 0.5);
      land.placed(context, 90, 124, 1, () => walledCity(land.makeBrush(context, wood.townMood, kind), kind));
    },
    DENSITY,
  );
