/*
 * Produces the art of the accessory screens: a sheet of small pictures, three large grounds and
 * three effects. The helpers at the top each draw one canvas, and the jobs in the default export
 * call them and name the results for output. The round grounds share `onDisc`, which puts the
 * origin at the centre, and `around`, which repeats an ornament about that origin.
 */
import { type Context, draw, isolated, linear, radial } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { icon, QUALITY_COLORS } from '#content/art/icon';
import { landscape } from '#content/art/landscape/index';
import { cloud, fretCorner, goldEdge, lacquer, spiral } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { disc, dropShadow, fillShape, inCorners, outline, rounded, starShape, strokeShape } from '#content/art/shapes';
import { wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { AccessoryEffect } from '#heroes/choice/AccessoryEffect';
import { jadeKindList } from '../jade/jade.data';

const GOLD = '#ffc838';
const LAMP = '#ffe9a8';
const JADE = '#70e8b0';
/**
 * Endings of the name pictures, matched to `jadeKindList` by position. The two lists must keep the
 * same order, and a ninth kind would need a ninth ending, or its picture would be named with
 * "undefined".
 */
const NAME_ART = ['sm', 'gs', 'zs', 'js', 'ql', 'bh', 'zq', 'xw'];

/** The rosette on which an equipped silk bag lies. */
const rosette = (color: string) =>
  draw(
    92,
    92,
    (context) => {
      const petals = starShape(46, 46, 44, 39, 16);
      const face = disc(46, 46, 37);
      dropShadow(context, petals, 2);
      lacquer(context, petals, 2, 90, darken(color, 0.25));
      goldEdge(context, petals, 2, 90, 1.5);
      // The face has a radius of 37, less than either radius of the petals, 44 and 39, so a darker
      // lacquered border stays visible around it.
      fillShape(context, face, radial(context, 46, 42, 40, [lighten(color, 0.55), color, darken(color, 0.4)]));
      goldEdge(context, face, 8, 84, 2);
    },
    2,
  );

/** Runs `paint` `count` times, evenly spaced around the origin. */
function around(context: Context, count: number, paint: () => void): void {
  for (let index = 0; index < count; index++) {
    // Each turn has to start from the unrotated context, or the angles would add up. The half step
    // leaves a gap at the top instead of an ornament: with a count of 10 the angles are 18, 54, 90
    // and so on up to 342 degrees.
    isolated(context, () => {
      context.rotate((2 * Math.PI * (index + 0.5)) / count);
      paint();
    });
  }
}

/**
 * Moves the origin to the middle of a 420 square, so painters can use plain radii. The largest
 * disc here has a radius of 202, which leaves 8 units on each side for its edge and shadow.
 */
const onDisc = (paint: (context: Context) => void) =>
  draw(
    420,
    420,
    (context) => {
      context.translate(210, 210);
      paint(context);
    },
    1.4,
  );

/** A round piece of embroidered silk, for under the ring of bags. */
const brocade = () =>
  onDisc((context) => {
    const cloth = disc(0, 0, 202);
    dropShadow(context, cloth);
    fillShape(context, cloth, radial(context, 0, 0, 202, ['#4a78a0', '#2c4a70', '#182640']));
    goldEdge(context, cloth, -202, 202, 5);
    strokeShape(context, starShape(0, 0, 146, 134, 24), withAlpha(palette.gold, 0.6), 2);
    strokeShape(context, disc(0, 0, 126), withAlpha(palette.gold, 0.8), 3);
    // Fades the clouds alone. It stays in force for whatever is drawn next, so the solid layers
    // have to be painted before it.
    context.globalAlpha = 0.45;
    around(context, 10, () => cloud(context, 0, -170, 62));
  });

/** A large disc of pale jade, for under the eight jade slots. */
const jadePlate = () =>
  onDisc((context) => {
    const rim = disc(0, 0, 202);
    const hole = disc(0, 0, 112);
    dropShadow(context, rim);
    fillShape(context, rim, linear(context, -140, -200, 140, 200, ['#cfeed8', '#7cbfa0', palette.jade]));
    goldEdge(context, rim, -202, 202, 4);
    // Radius and number of spirals for each ring. The counts grow with the radius to keep the
    // spacing even: 2π × 134 / 24 is about 35 units, and 2π × 182 / 32 about 36.
    for (const [radius, count] of [
      [134, 24],
      [158, 28],
      [182, 32],
    ] as const) {
      around(context, count, () => strokeShape(context, spiral(0, -radius, 7, 0, 1.4), withAlpha('#1f5a48', 0.5), 2));
    }
    // The middle is not cut out: parchment is painted over the jade, so it must follow the rim.
    fillShape(context, hole, radial(context, 0, 0, 112, [palette.parchment, '#d8c498']));
    goldEdge(context, hole, -112, 112, 4);
  });

const stand = () =>
  draw(
    180,
    64,
    (context) => {
      const legs = outline(
        'M20 18H160Q176 40 166 60H148Q154 44 136 38Q112 48 90 38Q68 48 44 38Q26 44 32 60H14Q4 40 20 18Z',
      );
      // The slab comes second. It reaches down to 22 while the legs begin at 18, so it hides their
      // upper edge.
      for (const shape of [legs, rounded(6, 6, 168, 16, 7)]) {
        lacquer(context, shape, 4, 62);
        goldEdge(context, shape, 4, 62, 2);
      }
    },
    2,
  );

const frame = () =>
  draw(
    120,
    120,
    (context) => {
      // The middle is left unpainted, so whatever lies behind the frame shows through.
      strokeShape(context, rounded(3, 3, 114, 114, 3), darken(palette.lacquer, 0.3), 6);
      goldEdge(context, rounded(6, 6, 108, 108, 2), 0, 120, 2);
      inCorners(context, 120, 120, () => fretCorner(context, 10, 10, 28));
    },
    2,
  );

export default [
  job(
    'accessory sheet',
    jadeKindList.map(({ name }) => name),
    (out) => {
      // Both lists hold pairs of picture name and canvas, ready for `Object.fromEntries`. In the
      // second, `slice(1)` drops entry 0, so index 0 stands for colour 1 and gives `wj_bg_jntb2`,
      // while index 5, colour 6, wraps round to `wj_bg_jntb1`.
      const names = jadeKindList.map(({ name }, index) => [
        `wj_art_ys${NAME_ART[index]}`,
        wordArt(name, { size: 30, tone: 'silver' }),
      ]);
      // The number in a frame's name is 1 for golden bags, and 2 to 6 for the colours 1 to 5.
      const frames = QUALITY_COLORS.slice(1).map((color, index) => [
        `wj_bg_jntb${((index + 1) % 6) + 1}`,
        rosette(color),
      ]);
      // The grid of `wj_pic_yskuang` must fit the drawing in `frame`: 44 + 32 + 44 makes its 120
      // units. The corner ornaments start at 10 with a size of 28, so they end near 38, outside
      // the middle part.
      const pictures = {
        ...Object.fromEntries([...names, ...frames]),
        wj_bg_jnkong: rosette('#5c4c3e'),
        wj_pic_yszuo: stand(),
        wj_pic_yskuang: { canvas: frame(), grid: [44, 44, 32, 32] },
        wj_icon_jntujian: icon('open-book', { size: 80, medallion: palette.lacquer }),
        wj_icon_jnfangan: icon('tied-scroll', { size: 80, medallion: palette.jade }),
        wj_icon_ysxiangqing: icon('scroll-unfurled', { size: 80, medallion: palette.jade }),
        wj_icon_gaiming: icon('quill-ink', { size: 44, medallion: palette.jade }),
      };
      out.sheet('assets/ui/accessories', pictures, { density: 2, group: 'later' });
    },
  ),
  job('accessory grounds', 0, (out) => {
    out.image('assets/ui/hero/wj_pic_jnpan.webp', brocade());
    out.image('assets/ui/hero/wj_pic_yspan.webp', jadePlate());
    out.image(
      'assets/ui/hero/wj_bg_yspy.webp',
      landscape({ width: 900, height: 720, mood: 'night', seed: 'jade', horizon: 0.6 }),
    );
  }),
  fx.effect(AccessoryEffect.jadeGrown, [fx.flash(JADE, 110), fx.shockwave(LAMP, 130), fx.sparks(GOLD, 140, 18)], {
    frames: 14,
  }),
  fx.effect(AccessoryEffect.rowSweep, [fx.thrust(GOLD, 150), fx.during(0.3, 1, fx.sparks(GOLD, 50, 10))]),
  fx.effect(AccessoryEffect.silkRing, [fx.trigrams(GOLD, 60)], { frames: 20, rate: 8 }),
];
