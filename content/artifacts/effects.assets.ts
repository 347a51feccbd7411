/** What the artifacts' skills look and sound like. */
import { GAEffect } from '#artifacts/GAConst';
import * as fx from '#content/art/effect/index';
import { flying, looming, petals, sign, spikes, sword, wave } from '#content/art/effect/skills/figures';
import { tints } from '#content/art/effect/skills/tints';
import { FIGHT_SPEEDS } from '#content/fight/speeds';
import { sharedSound } from '#content/sound/record';
import type { Tape } from '#content/sound/Tape';
import type { Shape } from './figures';
import { kinds } from './kinds.data';
import { ATTACK, STAND_EFFECTS, skillOf, strikeEffectOf } from './skills.data';

const { at, during, effect, flat, once, together, turned } = fx;
const GOLD = '#ffc838';
const LAMP = '#ffe9a8';

/**
 * Strikes are drawn around the target's feet, so this lifts a layer by 90 to the middle of the
 * body.
 */
const chest = (layer: fx.Layer) => at(0, -90, layer);
const ground = (color: string) => during(0.25, 1, flat(fx.shockwave(color, 115)));
const blast = (color: string) => during(0.3, 1, chest(together(fx.flash(color, 85), fx.sparks(color, 110))));
/**
 * Plays the layer three times, overlapping: from 0 to 0.6, 0.2 to 0.8 and 0.4 to 1. The last run
 * ends exactly with the effect, so a later start would need a shorter run.
 */
const waves = (layer: fx.Layer) => together(...[0, 0.2, 0.4].map((from) => during(from, from + 0.6, layer)));
/**
 * Progress of a fall that speeds up and is over after a third of the effect: 0.25 at time 1/6, 1
 * at time 1/3, and 1 from then on. The strikes that use it start their impact layers at 0.25 or
 * 0.3, just before the landing.
 */
const dropping = (time: number) => Math.min(1, time * 3) ** 2;

/** What strikes the targets, drawn around their feet. */
const STRIKES: Record<Shape, (color: string) => fx.Layer[]> = {
  // The record's type demands an entry for each shape, so a new shape does not compile until it
  // has a strike here.
  staff: (color) => [ground(color), chest(looming(sign('bamboo', color, 170), 0.8)), petals(color, 170, 220)],
  parasol: (color) => [
    waves(chest(turned(60, fx.thrust(color, 220)))),
    at(0, -135, once(flat(fx.swirl(color, 90, 6)))),
    blast(color),
  ],
  pearl: (color) => [wave(color, 170), during(0.25, 1, looming(fx.flames(color, 150, 210))), blast(GOLD)],
  fan: (color) => [waves(at(-60, -95, fx.slash(color, 120))), fx.smoke('#cdb48a', 100), petals(color, 200, 190)],
  gourd: (color) => [
    once(flat(fx.trigrams(color, 110))),
    waves(at(0, -60, flying(0, 70, flat(fx.swirl(color, 90), 0.4)))),
    during(0.3, 1, fx.pillar(color, 110, 280)),
  ],
  sword: (color) => [ground(color), flying(0, -120, sword(GOLD, 220), dropping), during(0.3, 0.9, fx.bolt(color, 260))],
  stone: (color) => [
    ...[tints.jade, tints.frost, color, tints.gold, tints.blood].map((each, index) =>
      at(index * 26 - 52, 0, during(index * 0.05, 1, fx.pillar(each, 44, 250))),
    ),
    once(fx.embers(GOLD, 150, 220)),
  ],
  zither: (color) => [
    waves(chest(fx.shockwave(color, 115))),
    at(0, -150, flying(0, 70, looming(sign('lotus', color, 90)))),
  ],
  mirror: (color) => [
    at(0, -210, once(fx.rays(GOLD, 90))),
    fx.pillar(GOLD, 90, 230),
    during(0.3, 1, looming(fx.flames(color, 130, 130))),
  ],
  pagoda: (color) => [
    ground(color),
    at(0, -110, flying(0, -90, looming(sign('pagoda', color, 190), 0.75), dropping)),
    during(0.3, 1, chest(once(fx.ward(color, 105)))),
  ],
  axe: (color) => [
    during(0, 0.6, at(-80, -130, fx.slash(color, 180))),
    during(0.3, 1, spikes('#7a5a3a', 190, 130)),
    during(0.3, 1, chest(fx.splash(color, 120))),
  ],
  bell: (color) => [
    at(0, -130, flying(0, -100, looming(sign('ringing-bell', color, 150), 0.85), dropping)),
    during(0.3, 1, waves(flat(fx.shockwave(color, 130)))),
  ],
};

/**
 * Makes one recording for each pair of healing or striking and fight speed. All artifacts of that
 * sort share it under their own names, which end in the number of the speed, counted from 1.
 */
const sounds = [false, true].flatMap((heals) =>
  FIGHT_SPEEDS.map((speed, step) => {
    const names = kinds
      .filter(({ id }) => skillOf(id, 0).rule.heals === heals)
      .map(({ id }) => `skill/${id}_${step + 1}`);
    // The moment of the blow in seconds, shortened by the fight speed. With a blow at 9, a rate of
    // 18 and a speed of 2 it would be 9 / 18 / 2 = 0.25.
    const blow = ATTACK.blow / ATTACK.rate / speed;
    const play = (tape: Tape) => {
      tape.sweep(0, 0, 7, blow / 9, 0.5);
      // The second bell follows 0.12 after the first at every speed, while the other times shrink
      // with `blow`.
      if (heals) tape.bell(blow, 10).bell(blow + 0.12, 12, 0.7);
      else
        tape
          .whoosh(blow / 2, blow / 2, 0.8)
          .drum(blow, 1.2)
          .gong(blow, 0.9);
    };
    return sharedSound(`artifact ${heals ? 'blessing' : 'blow'} ${step + 1}`, names, blow + 1, play);
  }),
);

const LOOP = { frames: 16, rate: 10 };

export default [
  ...kinds.map(({ id, shape, tint }) =>
    effect(strikeEffectOf(id), STRIKES[shape](tints[tint]), { frames: 14, rate: 18, input: [shape, tint] }),
  ),
  effect(STAND_EFFECTS[0], [at(0, -20, fx.embers(GOLD, 180, 200, 7))], LOOP),
  effect(STAND_EFFECTS[1], [at(0, -10, fx.embers(tints.fire, 210, 230, 14))], LOOP),
  effect(GAEffect.lateArtifact, [fx.swirl('#b8c4e8', 30, 4)], LOOP),
  effect(
    GAEffect.search,
    [
      once(fx.trigrams(GOLD, 84)),
      during(0.3, 1, together(fx.flash(LAMP, 90), fx.shockwave(GOLD, 92), fx.sparks(GOLD, 92, 22))),
    ],
    { frames: 18 },
  ),
  ...sounds,
];
