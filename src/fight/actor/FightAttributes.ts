/** What the replay knows about a fighter. */
export interface FightAttributes {
  curHp: number;
  maxHp: number;
  anger: number;
  /** Shield points. Damage takes them before the hit points. */
  yujia: number;
  level: number;
  name: string;
  /** The hero's realm. */
  campId: number;
  star: number;
  /** The position in the formation, 1 to 6. */
  pos: number;
  baseId: number;
  /**
   * For a hero in a skin, the key of the skin's look. For a transformed artifact, the id under which it is shown.
   * Otherwise 0.
   */
  skinId: number;
}

export const blankAttributes = (): FightAttributes => ({
  curHp: 0,
  maxHp: 0,
  anger: 0,
  yujia: 0,
  level: 0,
  name: '',
  campId: 0,
  star: 0,
  pos: 0,
  baseId: 0,
  skinId: 0,
});
