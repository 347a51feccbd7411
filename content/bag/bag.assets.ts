/*
 * Registers the pictures of the bag screens: two painted backgrounds, a sheet of tabs and the
 * three effects of composing. A background's job gets its path from sourceOf, while the tabs name
 * their own sheet.
 */
import { CombEffect } from '#bag/compose/CombConst';
import { FORGE } from '#bag/paintings';
import * as fx from '#content/art/effect/index';
import { job } from '#content/build/assets';
import { sideTab } from '#content/heroes/stageArt';
import { DENSITY } from '#content/theme/picture';
import { sourceOf } from '#heroes/roster/sheets';
import { STOREROOM } from '#items/bag/BackpackConst';
import { forge, storeroom } from './rooms';

/**
 * The keys are picture names. Each entry gives two pictures, one under its key and one with a 2
 * added, so nine entries make eighteen.
 */
const tabs = {
  bb_art_5wq: ['武器', 'pointy-sword'],
  bb_art_6yf: ['上衣', 'lamellar'],
  bb_art_7mz: ['下装', 'metal-skirt'],
  bb_art_8xz: ['鞋子', 'boots'],
  bb_art_jinzhuang: ['神装', 'dragon-head'],
  tj_artf_wei: ['魏国', 'eagle-head'],
  tj_artf_shu: ['蜀国', 'sea-dragon'],
  tj_artf_wu: ['吴国', 'tiger-head'],
  tj_artf_qun: ['群雄', 'wolf-head'],
} as const;

const FIRE = '#ffb838';
/** How far the comet flies in the compose view: from the first material to the target. */
const FLIGHT = 184;

/** Moves a layer to the right while it plays. */
const flying = (distance: number, layer: fx.Layer): fx.Layer => ({
  reach: [layer.reach[0], layer.reach[1], layer.reach[2] + distance, layer.reach[3]],
  // The shift grows with time and reaches the full distance at time 1. The third number of the
  // reach grows by the same distance, so that it still covers the layer at the end of its flight.
  paint(context, time, ...rest) {
    context.translate(distance * time, 0);
    layer.paint(context, time, ...rest);
  },
});

export default [
  job('bag/storeroom', sourceOf(STOREROOM), (out, path) => out.image(path, storeroom())),
  job('bag/forge', sourceOf(FORGE), (out, path) => out.image(path, forge())),
  job('bag/compose tabs', null, (out) => {
    const pictures = Object.entries(tabs).flatMap(([name, [caption, emblem]]) => [
      [name, sideTab(caption, emblem, false)],
      [`${name}2`, sideTab(caption, emblem, true)],
    ]);
    // The density is written into the sheet. Without it, the output would record a density of 1.
    out.sheet('assets/ui/comb', Object.fromEntries(pictures), { density: DENSITY });
  }),
  fx.effect(CombEffect.flare, [fx.flash('#fff0b8', 80), fx.sparks(FIRE, 100)], { frames: 8 }),
  fx.effect(CombEffect.flight, [flying(FLIGHT, fx.comet(FIRE, 18))], { frames: 7, rate: 30 }),
  fx.effect(CombEffect.made, [fx.flash('#fff6d4', 64), fx.shockwave(FIRE, 72), fx.sparks(FIRE, 90, 20)]),
];
