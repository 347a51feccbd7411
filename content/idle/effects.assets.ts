/*
 * Lists the animated and still pictures of the idle screen, each as an id, a list of layers and
 * optional settings for the frames. The layers come from the shared effect library and from the
 * treasure shapes, and `at` shifts a layer from the effect's origin, with negative y upwards.
 */
import {
  arrow,
  at,
  comet,
  during,
  effect,
  embers,
  flames,
  flat,
  glow,
  pillar,
  rays,
  runningFrame,
  slash,
  stamp,
} from '#content/art/effect/index';
import { wordArt } from '#content/art/wordArt';
import { CHEST_GLITTER, IdleEffect } from '#idle/HangupConst';
import { MapEffect } from './mapLayout';
import { Missile } from './skirmishSkills';
import { chest, coinFountain, heap, sack } from './treasure';

const GOLD = '#ffd060';
/**
 * For pictures that do not move, so a single frame is enough.
 */
const STILL = { frames: 1 };

/**
 * The two chests share one shape and differ in the function for the lid: the closed one stays at
 * 0, while the opening one rises to 1 by a time of about 0.29 and then holds.
 */
export default [
  effect(IdleEffect.challenge, [runningFrame(GOLD, 272, 78, 30)], { frames: 20, rate: 16 }),
  effect(
    IdleEffect.notice,
    [
      at(
        0,
        -34,
        stamp(() => wordArt('战', { size: 48, tone: 'red' }), 56, 56),
      ),
    ],
    { frames: 10 },
  ),
  effect(IdleEffect.gate, [flat(glow('#ff9838', 110)), pillar('#ffb850', 76, 110), embers(GOLD, 110, 130)]),
  effect(MapEffect.campFire, [flames('#ff7a20', 26, 44), embers(GOLD, 30, 80, 5)], { rate: 12 }),
  effect(Missile.arrow, [arrow('#ffe6a8', 52)], { frames: 4 }),
  effect(Missile.spell, [comet('#3a9cf0', 13)], { frames: 6 }),
  effect(Missile.arc, [at(-24, 0, during(-0.8, 1.8, slash('#ff8a20', 34)))], STILL),
  effect(Missile.javelin, [arrow('#e05030', 68)], { frames: 4 }),

  effect(IdleEffect.chest, [chest(() => 0)], STILL),
  effect(IdleEffect.chestOpening, [at(0, -70, rays(GOLD, 120)), chest((time) => Math.min(1, time * 3.5))]),
  effect(CHEST_GLITTER, [at(0, -20, embers('#fff0b0', 150, 120))], { frames: 20, rate: 12 }),
  effect(IdleEffect.coinBurst, [at(0, -60, coinFountain(340, 170))]),
  effect(1000024, [heap(210, 44, 0)], STILL),
  effect(1000025, [heap(84, 30, 2)], STILL),
  effect(1000026, [heap(88, 26, 3)], STILL),
  effect(1000027, [sack('#b08a4a'), at(-28, 0, heap(40, 8, 1))], STILL),
  effect(1000028, [sack('#3f8f73'), at(28, 0, heap(40, 8, 1))], STILL),
];
