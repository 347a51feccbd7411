import { type AttrMap, AttrNameConst } from '../role/AttrNameConst';

/**
 * How much fighting power one point of an attribute gives, in hundredths, so that the products are exact. Other
 * attributes give none.
 */
const WEIGHTS: Record<number, number> = {
  [AttrNameConst.Player_dmg]: 100,
  [AttrNameConst.Player_hp_max]: 15,
  [AttrNameConst.Player_phy_def]: 300,
  [AttrNameConst.Player_spell_def]: 300,
};

export const getAttrFighting = (id: number, value: number | string): number =>
  Math.floor(((WEIGHTS[id] ?? 0) * Number(value)) / 100);

/** The fighting power of a list of attributes. The power of each attribute is rounded down. */
export const getFighting2 = (attributes: readonly { key: number; value: number | string }[]): number =>
  attributes.reduce((sum, { key, value }) => sum + getAttrFighting(key, value), 0);

/** The fighting power of a map of attributes. */
export const getFighting = (attributes: AttrMap): number =>
  getFighting2(Object.entries(attributes).map(([id, value]) => ({ key: Number(id), value })));
