import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

/** An attribute jade can also ascend, refine and reforge; a skill jade is only strengthened. */
export const JadeType = { attribute: 1, skill: 2 } as const;

/** What a jade gives at one level. The row of `passives` with the same key says what a skill jade does in a fight. */
interface JadeEffect {
  desc2: string;
  attr: AttrMap;
  fc: number;
}

interface Ascent {
  /** The jade's base id after the ascent, if it changes. */
  id2?: number;
  loss: ConfigReward[];
}

const TABLE = 'hero_jade_data_json';

/** What it takes to open a jade slot, keyed by the slot's position. */
export const jadeSlots = defineRows<{ need_role_lev: number; need_star: number; need_type: number }>(
  TABLE,
  'hero_jade_pos',
);
/** The types of jade, keyed by an item's `type`. `rolls` are the attributes that ascending and reforging can give. */
export const jadeKinds = defineRows<{ jade_type: number; rolls: number[] }>(TABLE, 'hero_jade_type');
export const jadeCaps = defineRows<{ type: number; color: number; stren_lev: number }>(TABLE, 'hero_jade_limit');
/**
 * The experience at a jade's level, keyed by `jadeLevelKey`. `exp` is needed for the next level; `back_exp` is what
 * another jade gains when this one is fed to it.
 */
export const jadeLevels = defineRows<{ exp: number; back_exp: number }>(TABLE, 'hero_jade_lev');
/** The experience that an experience item gives, keyed by its base id. */
export const jadeFeeds = defineRows<{ exp: number }>(TABLE, 'hero_jade_exp');
/** What a jade gives at each level, keyed by `jadeEffectKey`. */
export const jadeEffects = defineRows<JadeEffect>(TABLE, 'hero_jade_data');
/** What a jade's first ascent costs and leads to, keyed by the jade's base id. */
export const firstAscents = defineRows<Ascent>(TABLE, '7');
/** What the further ascents cost and lead to, keyed by `ascentKey` with the rank before the ascent. */
export const laterAscents = defineRows<Ascent>(TABLE, '8');
export const refineLevels = defineRows<{ exp: number }>(TABLE, '10');
/** The highest refine level, keyed by the jade's rank. */
export const refineCaps = defineRows<{ extract_lev: number }>(TABLE, '11');
/** What a reforge costs, keyed by the jade's rank. */
export const reforgeCosts = defineRows<{ loss: ConfigReward[] }>(TABLE, '12');
/** What an attribute from ascending or reforging is worth, keyed by `rollKey`. */
export const jadeRolls = defineRows<{ attr: AttrMap }>(TABLE, '13');

export const jadeLevelKey = (jadeType: number, color: number, lev: number) => 1000 * jadeType + 100 * color + lev;
export const jadeEffectKey = (baseId: number, lev: number) => 100 * baseId + lev;
export const ascentKey = (kind: number, rank: number) => 100 * kind + rank;
export const rollKey = (tlLev: number, roll: number) => 100000 + 100 * tlLev + roll;
