export { type DrawCapInfo, ECjType } from '#shop/recruit/drawCaps';

/** The tabs of the recharge hall; `type4` is the limited value shop. */
export const tabType = { charge: 0, dayGift: 1, privilegeShop: 2, growUpGift: 3, type4: 4 } as const;
export type tabType = (typeof tabType)[keyof typeof tabType];

/** The two tiers of the first-charge offer, and the daily first charge. */
export const chargeType = { type1: 1, type2: 2, type3: 3 } as const;
export type chargeType = (typeof chargeType)[keyof typeof chargeType];

/** The states of the hero gift: not earned (`none`, `six`), claimable, claimed. */
export const EDbgType = { none: 0, six: 1, act: 2, gain: 3 } as const;

export const LIMITED_CHARGE_ACTIVITY = 5501;

export const HALL_SHEET = 'recharge.json';

/** The posters below "assets/ui/", each of one popup. */
export const posterOf = (name: string) => `recharge/${name}.webp`;
export const posterSource = (name: string) => `assets/ui/${posterOf(name)}`;

export const RechargeEffect = {
  heroGlow: 1000165,
  fragmentGlow: 1000306,
  giftRays: 1000313,
  activate: 1000314,
} as const;
