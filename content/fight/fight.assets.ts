import {
  at,
  during,
  effect,
  embers,
  flash,
  flat,
  glow,
  rays,
  shockwave,
  slash,
  sparks,
  splash,
  turned,
} from '#content/art/effect/index';
import { palette } from '#content/art/palette';
import { job } from '#content/build/assets';
import { DENSITY } from '#content/theme/picture';
import { fightControls, scenePictures } from './controls';
import { floatWords } from './floats';
import { resultPictures } from './results';

const GOLD = '#ffc850';
const FIRE = '#ff7a30';
const LOOP = { frames: 24, rate: 14 };

export default [
  job('fight/sheet', null, (out) => {
    const pictures = { ...fightControls(), ...floatWords(), ...resultPictures() };
    out.sheet('assets/ui/fight', pictures, { group: 'later', density: DENSITY });
    out.sheet('assets/ui/fightScene', scenePictures(), { group: 'base', density: DENSITY });
  }),

  // The burst behind the words at the start of a fight. The game plays it at twice this size.
  effect(
    100000201,
    [
      during(0.1, 1, splash(palette.lacquer, 120)),
      during(0, 0.4, turned(-20, slash(GOLD, 96))),
      during(0.05, 0.45, turned(200, slash(GOLD, 96))),
      during(0.16, 0.7, shockwave(GOLD, 140)),
      during(0.16, 0.9, sparks(FIRE, 140, 20)),
    ],
    { frames: 18, rate: 18 },
  ),

  // The victory banner has five pieces. Each of these effects plays when one of them lands.
  effect(100003901, [flat(shockwave(GOLD, 340), 0.25)]),
  effect(100003902, [flash(GOLD, 170), shockwave(GOLD, 220), sparks(FIRE, 230, 20)]),
  effect(100003903, [at(-170, -70, sparks(GOLD, 110))]),
  effect(100003904, [at(170, -70, sparks(GOLD, 110))]),
  effect(100003905, [flash('#fff2c0', 240)], { frames: 8 }),
  effect(1000046, [rays(GOLD, 210, 14)], LOOP),
  effect(1000042, [glow(GOLD, 150)], LOOP),
  effect(1000041, [at(-190, 50, embers(GOLD, 200, 170, 9))], LOOP),
  effect(1000045, [flash(GOLD, 36), sparks(GOLD, 84, 16)], { frames: 14 }),
  // Ash that drifts over the defeat banner.
  effect(1000038, [at(0, 40, embers('#9fb0c8', 420, 130, 14))], { frames: 24, rate: 10 }),
];
