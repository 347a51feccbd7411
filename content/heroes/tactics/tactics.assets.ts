/*
 * Produces the pictures, items and effects that belong to the tactics. The exported list joins the
 * scroll material, an item for each entry of `tacticList`, the landscape behind the tactics, a
 * sheet of interface pictures and two effects. A tactic's picture is its glyph painted on an open
 * book of slips, and its text comes from `describeTactic`, so both follow from the tactic's data.
 */
import { type Context, draw, linear } from '#content/art/canvas';
import { effect, flash, glow, once, runningFrame, shockwave, sparks } from '#content/art/effect/index';
import { glyph, icon } from '#content/art/icon';
import { landscape } from '#content/art/landscape/index';
import { EDGE } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, rounded, strokeShape } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { trigramRing } from '#content/formation/trigrams';
import { ItemGroup, item } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { TACTICS_GROUND, TacticEffect } from '#heroes/tactics/TacticsConst';
import { describeTactic } from './describe';
import { tacticList } from './tactics.data';

/**
 * The two inks of a glyph by tactic colour. The keys match the colours in `tacticKinds`. A new
 * colour needs an entry here, because unlike `SLIPS` this lookup has no fallback.
 */
const INKS: Record<number, readonly [string, string]> = {
  4: ['#ffe2a8', '#ff9a32'],
  5: ['#fff0e0', '#ff7a5c'],
  6: ['#fff0a0', '#d09a1c'],
};

/**
 * The tint of the slips by tactic colour. A colour without an entry gets jade.
 */
const SLIPS: Record<number, string> = { 4: '#6b4a2a', 5: '#4a2428', 6: '#3f5f4e' };

/** An open book of bamboo slips. */
function slips(context: Context, tint: string): void {
  // The slips stand 12 apart and are 11.5 wide, which leaves a thin gap between neighbours. Those
  // with an odd index sit one unit lower, so the edge looks uneven.
  for (let slip = 0; slip < 7; slip++) {
    const x = 8 + 12 * slip;
    const y = 10 + (slip % 2);
    const shape = rounded(x, y, 11.5, 79, 3);
    // The gradient starts at the slip's own x, so each slip is lit on its left and dark on its
    // right.
    fillShape(context, shape, linear(context, x, 0, x + 12, 0, [lighten(tint, 0.25), tint, darken(tint, 0.2)]));
    strokeShape(context, shape, withAlpha(EDGE, 0.8), 1);
  }
  // The two bindings come after the loop because they must cross over the slips. They run from 6
  // to 94 and so stick out a little on both sides.
  for (const y of [19, 78]) fillShape(context, rounded(6, y, 88, 3, 1.5), palette.lacquer);
}

/**
 * Returns a painter for later use, not a picture. The slips go first, as they would cover the
 * glyph.
 */
const onSlips = (name: string, color: number) => (context: Context) => {
  slips(context, SLIPS[color] ?? palette.jade);
  glyph(context, name, 50, 50, 66, INKS[color]);
};

/** The board with a hero's three tactic slots. */
const compass = () =>
  draw(
    320,
    320,
    (context) => {
      // With the origin in the middle of the 320 square, the disc, ring and glyph can all be
      // centred on 0, 0.
      context.translate(160, 160);
      fillShape(context, disc(0, 0, 156), withAlpha(palette.gold, 0.22));
      trigramRing(context, 156, withAlpha(palette.lacquer, 0.18));
      // This fades everything drawn after it, so it must follow the disc and the ring, which carry
      // their own alpha.
      context.globalAlpha = 0.45;
      glyph(context, 'yin-yang', 0, 0, 110, '#b9772e');
    },
    2,
  );

export default [
  item(
    Item.tacticsScroll,
    '兵书残卷',
    ['tied-scroll', '#e8cf8e'],
    4,
    ItemGroup.material,
    '散佚的兵家典籍，参悟后可激活战法。',
  ),
  ...tacticList.map((tactic) => {
    const { id, name, color } = tactic;
    const made = item(id, name, onSlips(tactic.glyph, color), color, ItemGroup.tactic, describeTactic(tactic));
    // The painter hides the glyph's name inside a function. Listing the name in `input` makes a
    // change of glyph visible there.
    return { ...made, input: [made.input, tactic.glyph] };
  }),
  job('tactics ground', TACTICS_GROUND, (out, path) =>
    out.image(
      `assets/ui/${path}`,
      landscape({ width: 720, height: 1376, mood: 'night', seed: 'tactics', horizon: 0.62 }),
    ),
  ),
  job('tactics sheet', 0, (out) =>
    out.sheet(
      'assets/ui/tactics',
      {
        zf_icon_tujian: icon('book-pile', { size: 80, medallion: palette.lacquer }),
        zf_icon_zhanfa: icon('scroll-unfurled', { size: 80, medallion: palette.jade }),
        zf_pic_luopan: compass(),
      },
      { density: 2, group: 'later' },
    ),
  ),
  effect(TacticEffect.flash, [once(glow('#ffe98a', 84)), once(runningFrame('#fff6c8', 108, 108))], { frames: 8 }),
  effect(TacticEffect.drawn, [flash('#ffe98a', 130), shockwave('#ffd45a', 130), sparks('#fff6c8', 150)], {
    frames: 14,
  }),
];
