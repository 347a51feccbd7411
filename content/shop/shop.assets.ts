/*
 * Paints the two wide pictures at the top of the shop and market pages and registers the effect
 * that marks new goods. `counter` is drawn inside a gold frame that clips it, while `street` fills
 * its picture without one. Both paint strictly from back to front, so the order of their calls
 * decides what hides what. Each picture goes into a sheet of its own.
 */
import { type Context, draw, linear } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { glyph } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { goldEdge, keyFret, lacquer } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { scholar } from '#content/art/puppet/recipe';
import { fillShape, inside, rounded } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { buildingPainters } from '#content/hub/town/buildings';
import * as wood from '#content/hub/town/carpentry';
import { bystander } from '#content/hub/town/folk';
import { EFuncType } from '#hub/city/NCityConst';
import { NEW_GOODS_EFFECT } from '#shop/ShopConst';
import { figure } from './figures';

/**
 * Used for drawing the pictures and again for their sheets, so that both agree on the scale.
 */
const DENSITY = 1.5;
const WIDTH = 672;

const shopkeeper = scholar('official', 'foldingFan', ['orange', 'gold', 'teal'], { beard: 'long', pattern: 'coins' });
const JAR_COLORS = ['#2f6a9c', '#e8dcc0', '#3f8f73', '#a8402a', '#6a3a22'];
const WARES = ['scroll-unfurled', 'teapot', 'swap-bag', 'incense', 'book-pile', 'gong'];

/** A painting in a gold frame, for the top of a page. */
const framed = (height: number, paint: (context: Context) => void) =>
  draw(
    WIDTH,
    height,
    (context) => {
      const frame = rounded(2, 2, WIDTH - 4, height - 4, 12);
      inside(context, frame, () => paint(context));
      goldEdge(context, frame, 0, height, 3);
    },
    DENSITY,
  );

/**
 * Paints the shelves, then the shopkeeper, then the counter top. His feet are at y 290, below the
 * picture's height of 216, and the top that starts at 148 hides him from there down, so he seems
 * to stand behind it.
 */
function counter(context: Context): void {
  fillShape(context, rounded(0, 0, WIDTH, 216, 0), linear(context, 0, 0, 0, 150, ['#4a2814', '#8a5428']));
  for (const [shelf, floor] of [68, 140].entries()) {
    for (let place = 0; place < 9; place++) {
      const x = 226 + place * 52;
      // Shifts the pattern by four places on the second shelf. Goods stand at places 1, 4 and 7 of
      // the first shelf and at 0, 3 and 6 of the second, with jars between them, so the two rows
      // do not line up.
      const turn = place + shelf * 4;
      if (turn % 3 === 1) glyph(context, WARES[(place + shelf) % WARES.length] ?? 'gong', x, floor - 23, 44);
      else wood.jar(context, x, floor, 30 + (turn % 2) * 6, JAR_COLORS[turn % JAR_COLORS.length]);
    }
    wood.block(context, 440, floor + 8, 490, 8, wood.paints.timber);
  }
  land.wash(context, [104, 90], [170, 150], '#ffe9a8', 0.95);
  land.placed(context, 24, 0, 2, () => wood.lantern(context, 0, 4, 7));
  figure(context, shopkeeper, 104, 290, 290);
  const top = rounded(-4, 148, WIDTH + 8, 72, 0);
  lacquer(context, top, 148, 216);
  keyFret(context, 0, 196, WIDTH, 14, withAlpha(palette.gold, 0.35));
  goldEdge(context, top, 148, 216, 3);
  glyph(context, 'abacus', 150, 178, 48);
  glyph(context, 'coins-pile', 64, 178, 44);
}

/** How much of the street the shortest screen shows. Taller ones show more of the sky and the paving. */
const STREET_HEIGHT = 480;
/**
 * The line on which the buildings and the pedlar stand. The skyline ends 12 above it, at 290, and
 * the paving starts 16 above it, at 286, so the overlap leaves no gap between them.
 */
const PAVEMENT = 302;

function street(context: Context): void {
  const brush = land.makeBrush(context, wood.townMood, 'market street');
  land.skyline(brush, { x: 0, y: 0, width: WIDTH, height: PAVEMENT - 12 });
  land.cloud(brush, 150, 60, 150);
  land.cloud(brush, 520, 96, 110);
  const stones = linear(context, 0, PAVEMENT - 16, 0, STREET_HEIGHT, ['#d8c098', '#ecd8ac', '#c8a878']);
  fillShape(context, rounded(0, PAVEMENT - 16, WIDTH, STREET_HEIGHT, 0), stones);
  // The rows of stones get larger towards the viewer.
  for (let y = PAVEMENT + 6, depth = 9; y < STREET_HEIGHT; y += depth, depth *= 1.28) {
    wood.line(context, `M0 ${y}H${WIDTH}`, withAlpha('#7a5a30', 0.3));
    // The start of the joints depends on the depth, which staggers the rows: the first begins at
    // 63 % 40 = 23 and the second at about 0.6. Joints lean away from the middle of the picture,
    // by 0.04 of their distance from it.
    for (let x = (depth * 7) % 40; x < WIDTH; x += depth * 3.4)
      wood.line(context, `M${x} ${y}L${x + (x - WIDTH / 2) * 0.04} ${y + depth}`, withAlpha('#7a5a30', 0.3));
  }
  land.placed(context, 116, PAVEMENT, 0.82, () => buildingPainters[EFuncType.market](brush));
  land.placed(context, 362, PAVEMENT, 0.74, () => buildingPainters[EFuncType.shop](brush));
  land.blossomTree(brush, 600, PAVEMENT, 110);
  bystander(context, 'pedlar', 240, PAVEMENT);
  wood.festoon(context, [470, 172], [WIDTH, 172], 6);

  // These people stand lower in the picture than the pedlar and are drawn larger and later, which
  // puts them in front of the buildings. The jars and the upper festoon follow for the same
  // reason.
  bystander(context, 'dame', 190, 394, 1, 1.3);
  bystander(context, 'girl', 240, 400, -1, 1.2);
  bystander(context, 'poet', 440, 380, -1, 1.2);
  bystander(context, 'guard', 566, 392, -1, 1.3);
  for (const [x, floor, size, color] of [
    [26, 412, 50, '#2f6a9c'],
    [62, 420, 60, '#6a3a22'],
    [24, 442, 54, '#a8402a'],
    [76, 450, 50, '#3f8f73'],
  ] as const)
    wood.jar(context, x, floor, size, color);
  wood.festoon(context, [0, 20], [WIDTH, 20], 9);
}

export default [
  job('shop sheet', null, (out) =>
    out.sheet('assets/ui/shop', { sd_counter: framed(216, counter) }, { density: DENSITY }),
  ),
  job('market sheet', null, (out) =>
    out.sheet('assets/ui/market', { js_street: draw(WIDTH, STREET_HEIGHT, street, DENSITY) }, { density: DENSITY }),
  ),
  fx.effect(NEW_GOODS_EFFECT, [fx.flash('#ffe9a8', 100), fx.sparks('#ffc838', 96)], { frames: 10 }),
];
