/** The tabs of the recharge hall; `type4` is the limited value shop. */
export const tabType = { charge: 0, dayGift: 1, privilegeShop: 2, growUpGift: 3, type4: 4 } as const;
export type tabType = (typeof tabType)[keyof typeof tabType];

/** The two tiers of the first-charge offer, and the daily first charge. */
export const chargeType = { type1: 1, type2: 2, type3: 3 } as const;
export type chargeType = (typeof chargeType)[keyof typeof chargeType];

/** The kinds of draw that have a daily cap. */
export const ECjType = {
  /** Recruiting with orders, with friendship points, and of famous heroes. */
  jg1: 1,
  jg2: 2,
  jg3: 3,
  /** The office summon. */
  jjf: 4,
  /** The artifact search. */
  sxsq: 5,
  /** The treasure hunt. */
  xb: 6,
  /** The limited recruit and the new-hero recruit. */
  xszm: 7,
  xjzm: 8,
  /** The festival's kit draw. */
  dhmb: 9,
  /** The jade draw. */
  tgys: 10,
  /** The artifact pavilion. */
  sqbg: 11,
  /** The point-hero draw. */
  djt: 12,
  /** The horse draw. */
  jzmz: 13,
  /** The choose-hero recruit and the choose-artifact draw. */
  xbxjzm: 14,
  xbsqbg: 15,
} as const;
export type ECjType = (typeof ECjType)[keyof typeof ECjType];

/** The states of the hero gift: not earned (`none`, `six`), claimable, claimed. */
export const EDbgType = { none: 0, six: 1, act: 2, gain: 3 } as const;

export const LIMITED_CHARGE_ACTIVITY = 5501;

/** One kind's draws of today, and how many are allowed. */
export interface DrawCapInfo {
  type: number;
  cur: number;
  max: number;
}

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
