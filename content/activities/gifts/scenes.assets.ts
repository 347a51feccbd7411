/** The painted backgrounds of the gift pages, and the objects in them. */
import { GiftEffect, giftArt, sceneOf } from '#activities/gifts/SwingGiftConst';
import { type Context, draw, linear } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { glyph, icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { cloud, EDGE, goldEdge, lacquer, rays } from '#content/art/ornament';
import { disc, fillShape, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { recipeOf } from '#content/kit/recipeOf';
import { figure } from '#content/shop/figures';

/**
 * The size of a page. The props are placed in these units, so 336 is the middle, and the trees at
 * 20 and 652 stand equally far from it.
 */
const SIZE = { width: 672, height: 1000, density: 1.25 };
const GOLD = '#ffc838';
const LAMP = '#ffe9a8';
const EARTH = '#b08048';

type Props = (brush: land.Brush) => void;

const bothSides =
  (tree: land.Tree, height: number): Props =>
  (brush) => {
    for (const x of [20, 652]) tree(brush, x, 560, height);
  };

/**
 * `satisfies` keeps the key names, so `SCENES` can name only props that exist here.
 */
const PROPS = {
  orchard: bothSides(land.blossomTree, 260),
  willows: bothSides(land.willow, 280),
  pines: bothSides(land.pine, 330),
  bamboo: bothSides(land.bamboo, 320),
  towers(brush) {
    for (const x of [70, 602]) land.pagoda(brush, x, 500, 110, 7);
  },
  palace: (brush) => land.hall(brush, 336, 430, 420),
  cliffs(brush) {
    for (const x of [0, 672]) land.mountain(brush, { x, y: 620, width: 380, height: 600, distance: 0.05 });
  },
} satisfies Record<string, Props>;

// biome-ignore format: a table
const SCENES: Record<number, [mood: land.MoodName, props: keyof typeof PROPS]> = {
  1101: ['spring', 'orchard'], 1102: ['summer', 'willows'], 1103: ['winter', 'pines'], 2801: ['dusk', 'orchard'],
  4401: ['marsh', 'bamboo'], 5101: ['dusk', 'towers'], 5102: ['night', 'towers'], 2601: ['lamplight', 'towers'],
  3001: ['desert', 'pines'], 3002: ['night', 'orchard'], 4101: ['marsh', 'willows'], 3101: ['autumn', 'pines'],
  3501: ['summer', 'cliffs'], 4201: ['fire', 'palace'],
  1001: ['desert', 'cliffs'], 1002: ['summer', 'bamboo'], 1003: ['lamplight', 'orchard'], 1004: ['dusk', 'palace'],
  1005: ['fire', 'pines'], 1006: ['spring', 'palace'],
};

/**
 * How far a painting extends beyond each side of the page. Without this extra width, the painted sun would be behind
 * the page's title.
 */
const MARGIN = 164;
/** Scenes that are mirrored, so that the sun does not stand behind the buttons on the right. */
const MIRRORED = ['1001', '1003', '1005', '1101', '1102', '1103', '3001', '3002', '5102'];

/**
 * Paints a landscape wider than the page, then copies the page's part of it, mirrored if needed.
 * `id` stays a string, as `Object.entries` gives it, because `MIRRORED` holds strings.
 */
function scene(id: string, [mood, props]: (typeof SCENES)[number]) {
  const { width, height, density } = SIZE;
  const wide = { width: width + 2 * MARGIN, height, density };
  // `placed` moves the origin by `MARGIN`, so that the props and the light can use page
  // coordinates on the painting, which is 672 + 2 * 164 = 1000 wide.
  const painting = land.landscape({ ...wide, mood, seed: `gift ${id}`, horizon: 0.44, front: 'field' }, (brush) =>
    land.placed(brush.context, MARGIN, 0, 1, () => {
      // The props come first, so that the light falls over them too.
      PROPS[props](brush);
      // Light up the ground, since the puppets in front of it are translucent.
      land.wash(brush.context, [336, 420], [400, 300], '#fff0c0', 0.8);
      rays(brush.context, 336, 380, 380, '#fffbe8', 0.3);
    }),
  );
  // Unmirrored, the painting starts 164 left of the page, so its columns 164 to 836 show.
  // Mirrored, it is drawn leftwards from 836, so column 836 lands at 0 and column 164 at 672. The
  // middle, 500, lands at 336 either way, and the props stay centered.
  const [x, facing] = MIRRORED.includes(id) ? [width + MARGIN, -1] : [-MARGIN, 1];
  // The size is given in page units, so the painting's own pixel density does not affect where it
  // lands.
  const paint = (context: Context) =>
    land.placed(context, x, 0, 1, () => context.drawImage(painting, 0, 0, wide.width, height), facing);
  return draw(width, height, paint, density);
}

/**
 * Paints from the outside in, and each smaller disc covers the middle of the one before. For a
 * radius of 260 and six colors the discs shrink from 254 by about 42 each time, and the last color
 * is the bull's-eye. The 6 left free at the rim gives room for the outline.
 */
function rings(context: Context, radius: number, colors: string[]): void {
  for (const [index, color] of colors.entries()) {
    const ring = disc(radius, radius, (radius - 6) * (1 - index / colors.length));
    fillShape(context, ring, color);
    strokeShape(context, ring, EDGE, 2);
  }
}

const target = () =>
  draw(
    520,
    520,
    (context) => {
      rings(context, 260, ['#8c1f1a', '#e8cf94', '#d8b874', '#2f7060', '#e8cf94', '#c9301f']);
      // 254 is the radius of the outermost disc in `rings`, 260 - 6, so the gold edge follows its
      // rim.
      goldEdge(context, disc(260, 260, 254), 0, 520, 8);
      for (const [x, y, size] of [
        [84, 470, -130],
        [436, 470, 130],
      ] as const)
        cloud(context, x, y, size);
    },
    1.5,
  );

const sight = () =>
  draw(
    120,
    120,
    (context) => {
      // The four marks stop 24 short of the center and leave it open. They cross the circle, whose
      // radius is 42.
      const marks = outline('M60 4V36M60 84V116M4 60H36M84 60H116');
      // Color is the outer loop, so both shapes get their dark stroke before either gets the red
      // one. Otherwise the dark stroke of the marks would cut across the red circle. The widths 9
      // and 5 leave a dark rim of 2 on each side.
      for (const [color, width] of [
        [EDGE, 9],
        ['#ff5038', 5],
      ] as const)
        for (const shape of [disc(60, 60, 42), marks]) strokeShape(context, shape, color, width);
    },
    2,
  );

/** An arrow that points right, with its tip at the picture's edge. */
const arrow = () =>
  draw(
    160,
    28,
    (context) => {
      // Shaft, feathers, then head: the head is painted last because it overlaps the end of the
      // shaft.
      for (const [data, color] of [
        ['M6 12H136V16H6Z', '#d8a858'],
        ['M2 2H26L42 12H14ZM2 26H26L42 16H14Z', '#c9301f'],
        ['M130 5L159 14L130 23L135 14Z', '#e8ecf0'],
      ] as const) {
        fillShape(context, outline(data), color);
        strokeShape(context, outline(data), EDGE, 1.5);
      }
    },
    2,
  );

const mound = () =>
  draw(
    88,
    88,
    (context) => {
      // The inset of 2 keeps the whole stroke inside the picture, since half of its width falls
      // outside the shape.
      const tile = rounded(2, 2, 84, 84, 10);
      fillShape(context, tile, linear(context, 0, 0, 0, 88, ['#b8925c', '#7c5630']));
      strokeShape(context, tile, EDGE, 2);
      const heap = outline('M10 68C20 64 26 34 44 34C62 34 68 64 78 68C64 78 24 78 10 68Z');
      fillShape(context, heap, linear(context, 0, 34, 0, 76, ['#e0c088', '#966838']));
      strokeShape(context, heap, '#5a3818', 1.5);
      strokeShape(context, outline('M44 34V20M44 34L36 23M44 34L53 24'), '#3f7a48', 3);
      for (const [x, y] of [
        [32, 60],
        [52, 52],
        [58, 66],
      ] as const)
        land.dab(context, x, y, 4, 2.6, '#6a4824');
    },
    2,
  );

const medal = (text: string, color: string) =>
  draw(
    116,
    52,
    (context) => {
      // The 3 and 49 below are the top and bottom of this plate, and 58, 26 is its center.
      const plate = rounded(3, 3, 110, 46, 22);
      lacquer(context, plate, 3, 49, color);
      goldEdge(context, plate, 3, 49, 3);
      lettering(context, text, 58, 26, { size: 28 });
    },
    2,
  );

/**
 * The order sets the picture names: the first becomes `gy_arft_t1` and the last `gy_arft_t4`.
 */
const CLASSES = [
  ['一等奖', '#b8281c'],
  ['二等奖', '#7a4fa3'],
  ['三等奖', '#2c5a92'],
  ['四等奖', '#2f7a5e'],
] as const;

const link = (name: string, medallion: string) => icon(name, { medallion, size: 80 });

export default [
  ...Object.entries(SCENES).map(([id, look]) =>
    job(`gift scene ${id}`, look, (out) => out.image(sceneOf(Number(id)), scene(id, look))),
  ),
  job('gift props', recipeOf('黄忠'), (out, archer) => {
    // The keys are the names handed to `giftArt`, so renaming one here changes the name that the
    // picture is written under.
    const pictures = {
      target: target(),
      sight: sight(),
      arrow: arrow(),
      mound: mound(),
      archer: draw(260, 300, (context) => figure(context, archer, 110, 292, 270), 1.5),
      marker: draw(72, 72, (context) => glyph(context, 'locked-chest', 36, 36, 66), 2),
      score: icon('tiger-head', { medallion: '#8c1f1a', size: 52 }),
      awards: link('open-treasure-chest', '#b4661c'),
      record: link('crossed-sabres', '#8c1f1a'),
      change: link('cycle', '#2c5a92'),
      shop: link('shop', '#2f7a5e'),
      ...Object.fromEntries(CLASSES.map(([text, color], index) => [`gy_arft_t${index + 1}`, medal(text, color)])),
    };
    for (const [name, picture] of Object.entries(pictures)) out.image(giftArt(name), picture);
  }),
  fx.effect(GiftEffect.pavilionGlow, [fx.embers(GOLD, 130, 130, 14)], { frames: 16, rate: 12 }),
  fx.effect(GiftEffect.bowDrawn, [fx.once(fx.swirl(GOLD, 70)), fx.during(0.6, 1, fx.flash(LAMP, 70))], { frames: 16 }),
  fx.effect(GiftEffect.arrowRain, [fx.once(fx.rays(GOLD, 120, 16)), fx.sparks(GOLD, 120, 20)], {
    frames: 18,
    rate: 12,
  }),
  fx.effect(GiftEffect.dig, [fx.smoke(EARTH, 36), fx.sparks(EARTH, 40), fx.during(0.6, 1, fx.flash(LAMP, 32))], {
    frames: 18,
    rate: 14,
  }),
  fx.effect(GiftEffect.sweep, [fx.pillar(GOLD, 44, 225)], { frames: 8 }),
  fx.effect(GiftEffect.nextBox, [fx.flash(LAMP, 60), fx.sparks(GOLD, 70)]),
];
