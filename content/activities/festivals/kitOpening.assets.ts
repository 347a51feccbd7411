/*
 * Draws the casket as a still image and the four effects of its opening, whose names come from
 * KIT_OPENING. The still image and the shaking effect share one casket painter.
 */
import { festivalArt, KIT_OPENING } from '#activities/festivals/MidAutumnActivityConst';
import { draw } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { job } from '#content/build/assets';
import { casket } from '#content/items/objects';

const GOLD = '#ffc838';
const LAMP = '#ffe9a8';
/**
 * Taken by position: reordering KIT_OPENING would give each name another effect.
 */
const [[, shake], [, shine], [, burst], [, blind]] = KIT_OPENING;
const kitCasket = casket('#6c3a8c', 'swap-bag');

/** The casket shakes harder and harder. */
const shakingCasket: fx.Layer = {
  reach: [84, 84, 84, 84],
  paint(context, time) {
    context.rotate(Math.sin(time * 70) * 0.1 * time);
    context.scale(1.5, 1.5);
    // Shifting by half of the 100 unit drawing puts its centre on the origin, so the tilt and the
    // scaling above act around the centre. `Math.abs` makes the casket hop upwards only.
    context.translate(-50, -50 - 4 * time * Math.abs(Math.sin(time * 45)));
    kitCasket(context);
  },
};

export default [
  job('kit casket', null, (out) => out.image(festivalArt('kitCasket'), draw(100, 100, kitCasket, 4))),
  // The page plays these effects at twice their size.
  fx.effect(shake, [fx.glow(GOLD, 100), shakingCasket], { frames: 17, rate: 12 }),
  fx.effect(shine, [fx.at(0, -8, fx.pillar(GOLD, 110, 190))], { frames: 10 }),
  fx.effect(burst, [fx.once(fx.rays(GOLD, 180, 16)), fx.shockwave(GOLD, 170), fx.sparks(GOLD, 180, 24)], {
    frames: 12,
  }),
  fx.effect(blind, [fx.flash(LAMP, 200)], { frames: 10 }),
];
