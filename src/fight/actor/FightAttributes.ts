/** What the replay knows of a fighter. */
export interface FightAttributes {
  curHp: number;
  maxHp: number;
  anger: number;
  /** Shield points, which are lost before hit points. */
  yujia: number;
  level: number;
  name: string;
  /** The realm. */
  campId: number;
  star: number;
  /** The position in the formation, 1 to 6. */
  pos: number;
  baseId: number;
  /** The key of a skin's look, or a transformed artifact's id; 0 for neither. */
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
