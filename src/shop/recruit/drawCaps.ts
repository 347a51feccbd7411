/** The kinds of draw with a daily limit. */
export const ECjType = {
  /** Recruiting with recruiting orders. */
  jg1: 1,
  /** Recruiting with friendship points. */
  jg2: 2,
  /** Recruiting famous heroes. */
  jg3: 3,
  /** Summoning in the general's office. */
  jjf: 4,
  /** The artifact search. */
  sxsq: 5,
  /** The treasure hunt. */
  xb: 6,
  /** The limited recruit. */
  xszm: 7,
  /** The new-hero recruit. */
  xjzm: 8,
  /** The festival's draw for silk bags. */
  dhmb: 9,
  /** The jade draw. */
  tgys: 10,
  /** The artifact pavilion. */
  sqbg: 11,
  /** The point-hero draw. */
  djt: 12,
  /** The horse draw. */
  jzmz: 13,
  /** The recruit in which players choose the hero. */
  xbxjzm: 14,
  /** The draw in which players choose the artifact. */
  xbsqbg: 15,
} as const;
export type ECjType = (typeof ECjType)[keyof typeof ECjType];

/** How many draws of a kind the player has made today, and how many are allowed. */
export interface DrawCapInfo {
  type: number;
  cur: number;
  max: number;
}
