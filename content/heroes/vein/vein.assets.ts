/*
 * Declares what the dragon vein needs from the art build: its item, the scene and the effects. The
 * scene job hands `dragon` to `landscape` as a callback, and `dragon` in turn places the jointed
 * puppet from `paintDragon` between a glow and two clouds.
 */
import { type Context, isolated, radial } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { landscape } from '#content/art/landscape/index';
import { cloud, rays } from '#content/art/ornament';
import { withAlpha } from '#content/art/palette';
import { disc, fillShape } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { ItemGroup, item, Way } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { VEIN_SCENE, VeinEffect } from '#heroes/vein/DgnConst';
import { paintDragon } from './dragon';

/**
 * These colours serve the effects and the glow. The dragon keeps the default dye of `paintDragon`,
 * so a change to JADE here does not recolour it.
 */
const JADE = '#5cf2e0';
const GOLD = '#ffc838';
const LAMP = '#ffe9a8';
const WIDTH = 720;
const HEIGHT = 560;

/** A dragon coiled in a disc of light above the ridges. */
function dragon(context: Context): void {
  const x = WIDTH / 2;
  const y = 215;
  // The gradient reaches zero alpha at the disc's own radius of 210, which leaves no visible rim.
  fillShape(
    context,
    disc(x, y, 210),
    radial(context, x, y, 210, ['#fffbe0', withAlpha(LAMP, 0.75), withAlpha(LAMP, 0)]),
  );
  rays(context, x, y, 320, '#fffbe0', 0.5);
  // At 0.9 the dragon is about 430 wide, which fits the width of 720.
  isolated(context, () => {
    context.translate(x + 10, y - 20);
    context.scale(0.9, 0.9);
    paintDragon(context);
  });
  // The clouds come last so that they lie over the dragon where they meet it.
  cloud(context, x - 250, y + 40, -110);
  cloud(context, x + 220, y + 50, 110);
}

export default [
  item(
    Item.veinStone,
    '龙脉石',
    ['dragon-orb', ['#d0fff0', '#28a890']],
    4,
    ItemGroup.material,
    '蕴含地脉龙气的灵石，用于解锁龙脉槽位、提升龙脉等级。',
    {
      type: 2,
      openview: Way.dragonVein,
      ways: [Way.tower],
    },
  ),
  job('dragon vein scene', VEIN_SCENE, (out, path) => {
    // `as const` keeps words such as 'field' as literal types; otherwise they would widen to
    // string.
    const scene = {
      width: WIDTH,
      height: HEIGHT,
      mood: 'lamplight',
      seed: 'vein',
      horizon: 0.62,
      front: 'field',
      density: 1.5,
    } as const;
    out.image(
      `assets/ui/${path}`,
      landscape(scene, ({ context }) => dragon(context)),
    );
  }),
  fx.effect(VeinEffect.gather, [fx.once(fx.swirl(JADE, 220, 5))], { frames: 14 }),
  fx.effect(VeinEffect.burst, [fx.flash(LAMP, 260), fx.shockwave(JADE, 320), fx.sparks(GOLD, 300, 24)], { frames: 14 }),
  fx.effect(VeinEffect.levelUp, [fx.flash(LAMP, 140), fx.shockwave(JADE, 190), fx.sparks(GOLD, 200)]),
  fx.effect(VeinEffect.envoysAppear, [fx.flat(fx.shockwave(JADE, 340), 0.2), fx.once(fx.embers(GOLD, 620, 160, 26))], {
    frames: 18,
  }),
  fx.effect(VeinEffect.aura, [fx.at(0, 110, fx.embers(GOLD, 520, 220, 22))], { frames: 16, rate: 8 }),
  fx.effect(VeinEffect.lent, [fx.runningFrame(JADE, 96, 96, 8)], { frames: 16, rate: 12 }),
];
