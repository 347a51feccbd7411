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
  /** The search for artifacts. */
  sxsq: 5,
  /** The treasure hunt. */
  xb: 6,
  /** The limited hero draw. */
  xszm: 7,
  /** The draw for a new hero. */
  xjzm: 8,
  /** The kit draw, in which players win silk bags. */
  dhmb: 9,
  /** The jade draw. */
  tgys: 10,
  /** The draw for a featured artifact. */
  sqbg: 11,
  /** The draw for a wished hero. */
  djt: 12,
  /** The horse draw. */
  jzmz: 13,
  /** The draw for a hero of the player's choice. */
  xbxjzm: 14,
  /** The draw for an artifact of the player's choice. */
  xbsqbg: 15,
} as const;
export type ECjType = (typeof ECjType)[keyof typeof ECjType];

/** How many draws of a kind the player has made today, and how many are allowed. */
export interface DrawCapInfo {
  type: number;
  cur: number;
  max: number;
}
