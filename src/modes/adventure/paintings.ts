/** The pictures of the adventure modes, below "assets/ui/". */

export { sourceOf } from '#framework/res/paths';

export const HUB_SCENE = 'hero/ll_bg_1.jpg';

export const DISPATCH_SHEET = 'travel.json';
export const DISPATCH_SCENE = 'travel/yl_bg.jpg';

export const HUNT_SHEET = 'treasure.json';
export const huntScene = (tier: number) => `treasure/xb_bg_${tier}.jpg`;
export const huntWheel = (tier: number) => `treasure/xb_pan_${tier}.webp`;
/** `ring` is the distance from the centre of the wheel to its boxes. */
export const WHEEL = { size: 472, ring: 170 };

export const DICE_SHEET = 'dice.json';
export const DICE_CLOUD = 'dice/yt_pic_yun.webp';
export const diceMap = (name: string) => `dice/${name}.jpg`;
/** The size of a dice map. A short window shows only the middle of it. */
export const MAP_SIZE = { width: 720, height: 1376 };

export const MINE_SHEET = 'ysEct.json';
export const MINE_SCENE = 'ysEct/ys_bg_kc1.jpg';
export const MINE_PASS_BANNER = 'ysEct/ys_bg_zl1.webp';
export const FIELD_SIZE = { width: 328, height: 244 };

/** The picture of a cart, which the first four types of jade share. `load`, from 1 to 3, says how full the cart is. */
export const cartPicture = (jadeType: number, load: number) =>
  `ys_pic_kc${'abcde'[Math.min(4, Math.max(0, jadeType - 4))]}${load}`;

export const Effect = {
  travelPrivilege: 1000056,
  dispatched: 1000057,
  wheelRefresh: 1000100,
  die: 1000305,
  /** The effect ids of a dig, one for each colour of shovel. The first is for a blue shovel. */
  digging: [1000249, 1000251, 1000253, 1000255],
  resting: 1000257,
  collect: 1000265,
  /** The effect ids of the ore's glow, one for each colour of jade. The first is for purple jade. */
  oreGlow: [1000266, 1000267, 1000268],
} as const;

/** How long the die tumbles, in milliseconds. */
export const DIE_MS = 1000;
