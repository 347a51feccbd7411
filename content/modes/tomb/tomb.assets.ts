/*
 * Lists the build jobs that write the tomb's pictures, together with its effects. The tables
 * choose an emblem, a color or a painter for each name, the scenery module does the larger
 * paintings, and helpers from `AdvConst` turn names into output paths. Banners share one path: an
 * entry of `BANNERS` is handed to `paint.niche`, which calls it between the light and the gold
 * frame. The entries therefore use the coordinates of a 552 by 200 picture.
 */
import type { Context } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { glyph, icon } from '#content/art/icon';
import { placed } from '#content/art/landscape/index';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import * as wood from '#content/hub/town/carpentry';
import { casket } from '#content/items/objects';
import { recipeOf } from '#content/kit/recipeOf';
import { figure } from '#content/shop/figures';
import { FIND_ICONS, CellType as T, TOMB_SCENE, TombEffect, tombBanner, tombPicture } from '#modes/tomb/AdvConst';
import * as paint from './scenery';

const GOLD = '#ffd870';
const RED = '#8c1f1a';
const JADE = '#2c7a5c';
const BLUE = '#28508c';
const PLUM = '#5c3080';
const OCHRE = '#9a6018';

// biome-ignore format: a table
const ICONS: Record<string, readonly [glyph: string, ground: string]> = {
  [T.spring]: ['bamboo-fountain', BLUE], [T.buff]: ['fire-bowl', RED], [T.quiz]: ['scroll-unfurled', JADE],
  [T.richQuiz]: ['scroll-unfurled', PLUM], [T.talk]: ['asian-lantern', BLUE], [T.event]: ['incense', PLUM],
  [FIND_ICONS[1] ?? 0]: ['cauldron', OCHRE],
  [T.box]: ['locked-chest', OCHRE], [T.key]: ['key', JADE], [T.lifePotion]: ['porcelain-vase', JADE],
  [T.soulPotion]: ['covered-jar', PLUM], [T.token]: ['stamper', OCHRE], [T.morra]: ['fist', RED],
  [T.gather]: ['crystal-growth', JADE], [T.merchant]: ['swap-bag', OCHRE], [T.wheel]: ['cartwheel', RED],
  [T.stairs]: ['3d-stairs', BLUE], target: ['open-treasure-chest', RED], treasury: ['coins-pile', OCHRE],
  rank: ['flying-flag', PLUM],
};

/**
 * The recipes of the figures on the banners, looked up once on import. `stands` reads them by
 * name, and the banner job receives the whole table.
 */
const puppets = Object.fromEntries(
  ['关羽', '赵云', '荀彧', '黄忠', '鲁肃', '山贼'].map((name) => [name, recipeOf(name)]),
);

/**
 * A name that is missing from `puppets` draws nothing and raises no error, so a new figure has to
 * be added there as well. A `facing` of -1 turns the figure the other way.
 */
function stands(context: Context, name: string, x: number, facing = 1): void {
  const recipe = puppets[name];
  if (recipe) figure(context, recipe, x, 190, 160, facing);
}

/** A puppet next to an object that belongs to it. */
const keeper = (name: string, thing: string) => (context: Context) => {
  // The figure stands left of the middle at 276 and the object is drawn to its right.
  stands(context, name, 220);
  glyph(context, thing, 356, 128, 104, '#d89838');
};

/**
 * The keys are passed to `tombBanner` and so decide the output names.
 */
const BANNERS: Record<string, (context: Context) => void> = {
  party(context) {
    // The two figures mirror each other: 110 from the left edge, and 552 - 110 = 442 with the
    // opposite facing.
    stands(context, '关羽', 110);
    stands(context, '赵云', 442, -1);
    lettering(context, '大汉皇陵', 276, 92, { size: 54 });
  },
  duel: (context) => lettering(context, '单挑', 276, 92, { size: 60, tone: 'red' }),
  quiz: keeper('荀彧', 'scroll-unfurled'),
  talk: keeper('黄忠', 'asian-lantern'),
  merchant: keeper('鲁肃', 'swap-bag'),
  morra: (context) => stands(context, '山贼', 276, -1),
  [`find${FIND_ICONS[0]}`]: paint.coffer,
  // The keys of the finds are built from `FIND_ICONS`, so the pictures follow that list. The
  // coffin belongs to its first entry and the tripod to its second, the same order as the texts in
  // `FINDS`.
  [`find${FIND_ICONS[1]}`]: (context) => wood.tripod(context, 276, 188, 150),
  box: (context) => placed(context, 183, 30, 1.86, () => casket(RED)(context)),
};

export default [
  job('tomb/hall', null, (out) => out.image(`assets/ui/${TOMB_SCENE}`, paint.hall())),
  job('tomb/banners', puppets, (out) => {
    for (const [name, more] of Object.entries(BANNERS)) out.image(tombBanner(name), paint.niche(more));
    // The wheel is a square picture with its own edge, so it is written here and not passed
    // through `niche` with the others.
    out.image(tombBanner('wheel'), paint.wheel());
  }),
  job('tomb/pictures', null, (out) => {
    for (const [name, [emblem, medallion]] of Object.entries(ICONS))
      out.image(tombPicture(name), icon(emblem, { color: GOLD, medallion, size: 96, density: 1.5 }));
    // The painter counts hands from 0 but the names count from 1, so index 0 becomes `hand1`.
    for (const index of [0, 1, 2]) out.image(tombPicture(`hand${index + 1}`), paint.hand(index));
    for (const [name, paintCell] of Object.entries(paint.CELLS)) out.image(tombPicture(name), paintCell());
  }),
  fx.effect(TombEffect.stairs, [fx.swirl('#80d0ff', 58)], { rate: 12 }),
  fx.effect(TombEffect.box, [fx.rays(GOLD, 66)], { rate: 8 }),
  fx.effect(TombEffect.slab, [fx.smoke('#b8a888', 60), fx.sparks(GOLD, 70)]),
  fx.effect(TombEffect.crossSlab, [fx.smoke('#90b0a0', 60), fx.sparks('#a0f0d0', 70)]),
  fx.effect(TombEffect.grandPrize, [fx.rays(GOLD, 84)], { rate: 8 }),
];
