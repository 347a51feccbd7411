import { Easing } from '@tweenjs/tween.js';

/** Maps the share of time gone (0 to 1) to the share of the way gone. */
export type EaseFunction = (share: number) => number;

export const Ease = {
  linear: Easing.Linear.None,
  quadIn: Easing.Quadratic.In,
  quadOut: Easing.Quadratic.Out,
  quadInOut: Easing.Quadratic.InOut,
  cubicIn: Easing.Cubic.In,
  quintIn: Easing.Quintic.In,
  quintOut: Easing.Quintic.Out,
  sineIn: Easing.Sinusoidal.In,
  sineOut: Easing.Sinusoidal.Out,
  sineInOut: Easing.Sinusoidal.InOut,
  circOut: Easing.Circular.Out,
  backOut: Easing.Back.Out,
  backInOut: Easing.Back.InOut,
  bounceOut: Easing.Bounce.Out,
} satisfies Record<string, EaseFunction>;
