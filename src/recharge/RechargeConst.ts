export { type DrawCapInfo, ECjType } from '#shop/recruit/drawCaps';

/** The tabs of the recharge hall. `type4` is the limited value shop. */
export const tabType = { charge: 0, dayGift: 1, privilegeShop: 2, growUpGift: 3, type4: 4 } as const;
export type tabType = (typeof tabType)[keyof typeof tabType];

/** The kinds of first charges: the two tiers of the first-charge offer, and the daily first charge. */
export const chargeType = { type1: 1, type2: 2, type3: 3 } as const;
export type chargeType = (typeof chargeType)[keyof typeof chargeType];

/** The state of the hero gift: not earned yet (`none` and `six`), claimable or claimed. */
export const EDbgType = { none: 0, six: 1, act: 2, gain: 3 } as const;

export const LIMITED_CHARGE_ACTIVITY = 5501;

export const HALL_SHEET = 'recharge.json';

/** The file of a popup's poster, relative to "assets/ui/". */
export const posterOf = (name: string) => `recharge/${name}.webp`;
export const posterSource = (name: string) => `assets/ui/${posterOf(name)}`;

export const RechargeEffect = {
  heroGlow: 1000165,
  fragmentGlow: 1000306,
  giftRays: 1000313,
  activate: 1000314,
} as const;
