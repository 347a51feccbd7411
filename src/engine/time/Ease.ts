/** Maps the share of the time that has passed (0 to 1) to the share of the way that has been covered. */
export type EaseFunction = (share: number) => number;

/** How far `backOut` overshoots. This value makes it a tenth of the way. */
const SWING = 1.70158;
/** How far `backInOut` overshoots. It does so at both ends, within half of the duration each. */
const DOUBLE_SWING = SWING * 1.525;

const drawBack = (share: number, swing: number) => share ** 2 * (share - swing * (1 - share));

/** Falls to the end like a ball and bounces off it three times. Each bounce lasts half as long as the one before. */
function bounceOut(share: number): number {
  const time = share * 2.75;
  let middle = 0;
  let half = 1;
  while (time > middle + half && half > 1 / 8) {
    middle += half * 1.5;
    half /= 2;
  }
  return 1 - half ** 2 + (time - middle) ** 2;
}

export const Ease = {
  linear: (share) => share,
  quadIn: (share) => share ** 2,
  quadOut: (share) => 1 - (1 - share) ** 2,
  quadInOut: (share) => (share < 0.5 ? 2 * share ** 2 : 1 - 2 * (1 - share) ** 2),
  cubicIn: (share) => share ** 3,
  quintIn: (share) => share ** 5,
  quintOut: (share) => 1 - (1 - share) ** 5,
  sineIn: (share) => 1 - Math.cos((share * Math.PI) / 2),
  sineOut: (share) => Math.sin((share * Math.PI) / 2),
  sineInOut: (share) => (1 - Math.cos(share * Math.PI)) / 2,
  circOut: (share) => Math.sqrt(1 - (1 - share) ** 2),
  backOut: (share) => 1 - drawBack(1 - share, SWING),
  backInOut: (share) =>
    share < 0.5 ? drawBack(2 * share, DOUBLE_SWING) / 2 : 1 - drawBack(2 - 2 * share, DOUBLE_SWING) / 2,
  bounceOut,
} satisfies Record<string, EaseFunction>;
