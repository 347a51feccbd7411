import { during, effect, flash, once, rays, shockwave, sparks } from '#content/art/effect/index';
import { DRAW_EFFECT } from '#kit/draw/drawRules';

const GOLD = '#ffc838';
const LAMP = '#ffe9a8';

// The draw pages play this effect at four times its size.
export default [
  effect(
    DRAW_EFFECT,
    [
      once(rays(GOLD, 90, 16)),
      during(0.2, 1, flash(LAMP, 84)),
      during(0.3, 1, shockwave(GOLD, 90)),
      during(0.3, 1, sparks(GOLD, 92, 24)),
    ],
    { frames: 18 },
  ),
];
