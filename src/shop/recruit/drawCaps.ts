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

/** One kind's draws of today, and how many are allowed. */
export interface DrawCapInfo {
  type: number;
  cur: number;
  max: number;
}
