/*
 * Defines the animated effects of the hero screens and banners. Each entry joins an effect id to a
 * list of layers from the effect library, with frame count and rate given only where they differ
 * from that library's defaults.
 */
import * as fx from '#content/art/effect/index';
import { HeroEffect } from '#heroes/widgets/HeroEffect';
import { BannerEffect } from '#render/BannerEffect';

const { at, during, effect, flat, once } = fx;
const GOLD = '#ffc838';
const LAMP = '#ffe9a8';
const FIRE = '#ff7a2c';
const VIOLET = '#c070ff';
const FROST = '#70e8f0';

/**
 * Shared recipe for both card reveals, so they differ only in id and colour. The flash keeps the
 * lamp colour in either case.
 */
const reveal = (id: number, color: string) =>
  effect(
    id,
    [fx.flash(LAMP, 190), once(fx.rays(color, 200, 16)), fx.shockwave(color, 200), fx.sparks(color, 200, 22)],
    {
      frames: 14,
    },
  );

/**
 * `during` takes fractions of the run: in `materialFused` the flash waits until 0.4, about frame 6
 * of 16, so the flames come first. The frames of the two drawn effects are 194 high and shifted by
 * -100, about half their height, whereas the ten-star and woken glows stay at the origin.
 */
export default [
  effect(
    HeroEffect.levelUp,
    [flat(fx.shockwave(FIRE, 110)), fx.pillar(GOLD, 120, 230), once(fx.embers(FIRE, 150, 220, 18))],
    { frames: 14 },
  ),
  effect(HeroEffect.materialIn, [fx.flash(GOLD, 110), fx.sparks(GOLD, 140)]),
  effect(HeroEffect.materialFused, [once(at(0, 90, fx.flames(FIRE, 150, 220))), during(0.4, 1, fx.flash(GOLD, 120))], {
    frames: 16,
  }),
  effect(HeroEffect.tenStarGlow, [fx.runningFrame(GOLD, 140, 190, 7)], { frames: 20, rate: 12 }),
  effect(HeroEffect.wokenGlow, [fx.runningFrame(FROST, 140, 190, 7)], { frames: 20, rate: 12 }),
  effect(BannerEffect.glints, [fx.embers(GOLD, 300, 80, 14)], { frames: 16, rate: 10 }),
  effect(BannerEffect.burst, [fx.flash(LAMP, 110), fx.sparks(GOLD, 170, 20)]),
  effect(BannerEffect.sweep, [flat(fx.shockwave(GOLD, 340), 0.14)]),
  effect(HeroEffect.pipLit, [fx.flash(LAMP, 28), fx.sparks(FIRE, 40, 8)], { frames: 8 }),
  effect(HeroEffect.pipGlow, [at(0, 10, fx.embers(GOLD, 26, 40, 3))], { rate: 10 }),
  effect(HeroEffect.powerSweep, [fx.thrust(GOLD, 260), during(0.3, 1, fx.sparks(GOLD, 60, 10))]),
  effect(HeroEffect.underfoot, [flat(fx.trigrams(FIRE, 110), 0.26), fx.embers(FIRE, 190, 150, 10)], {
    frames: 16,
    rate: 12,
  }),
  effect(HeroEffect.sacrificed, [once(fx.flames(FIRE, 100, 160)), once(fx.embers(GOLD, 90, 190))], { frames: 16 }),
  effect(HeroEffect.fourStarDrawn, [at(0, -100, fx.runningFrame(VIOLET, 144, 194, 7))], { frames: 16, rate: 14 }),
  effect(HeroEffect.fiveStarDrawn, [at(0, -100, fx.runningFrame(GOLD, 144, 194, 7)), fx.embers(GOLD, 160, 220)], {
    frames: 16,
    rate: 14,
  }),
  reveal(HeroEffect.reveal, VIOLET),
  reveal(HeroEffect.fiveStarReveal, GOLD),
];
