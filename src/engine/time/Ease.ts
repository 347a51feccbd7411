import { Easing } from '@tweenjs/tween.js';

/** Maps the share of time gone (0 to 1) to the share of the way gone. */
export type EaseFunction = (share: number) => number;

export const Ease = {
  linear: Easing.Linear.None,
  quadIn: Easing.Quadratic.In,
  quadOut: Easing.Quadratic.Out,
  quadInOut: Easing.Quadratic.InOut,
  cubicIn: Easing.Cubic.In,
  cubicOut: Easing.Cubic.Out,
  cubicInOut: Easing.Cubic.InOut,
  quartOut: Easing.Quartic.Out,
  quintIn: Easing.Quintic.In,
  quintOut: Easing.Quintic.Out,
  sineIn: Easing.Sinusoidal.In,
  sineOut: Easing.Sinusoidal.Out,
  sineInOut: Easing.Sinusoidal.InOut,
  circIn: Easing.Circular.In,
  circOut: Easing.Circular.Out,
  circInOut: Easing.Circular.InOut,
  backIn: Easing.Back.In,
  backOut: Easing.Back.Out,
  backInOut: Easing.Back.InOut,
  bounceOut: Easing.Bounce.Out,
  elasticOut: Easing.Elastic.Out,
} satisfies Record<string, EaseFunction>;
