import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

/** An attribute jade can also ascend, refine and reforge; a skill jade is only strengthened. */
export const JadeType = { attribute: 1, skill: 2 } as const;

/** What a jade gives at one level. What a skill jade does in a fight is in the row of `passives` with the same key. */
interface JadeEffect {
  desc2: string;
  attr: AttrMap;
  fc: number;
}

interface Ascent {
  /** The kind that the jade turns into. */
  id2?: number;
  loss: ConfigReward[];
}

const TABLE = 'hero_jade_data_json';

/** Keyed by the slot's position. */
export const jadeSlots = defineRows<{ need_role_lev: number; need_star: number; need_type: number }>(
  TABLE,
  'hero_jade_pos',
);
/** Keyed by kind, which is an item's `type`. `rolls` are the attributes that ascending and reforging can give. */
export const jadeKinds = defineRows<{ jade_type: number; rolls: number[] }>(TABLE, 'hero_jade_type');
export const jadeCaps = defineRows<{ type: number; color: number; stren_lev: number }>(TABLE, 'hero_jade_limit');
/**
 * Keyed by `jadeLevelKey`. `exp` is needed for the next level; `back_exp` is what the jade gives when it is fed to
 * another.
 */
export const jadeLevels = defineRows<{ exp: number; back_exp: number }>(TABLE, 'hero_jade_lev');
/** Keyed by the base id of an experience item. */
export const jadeFeeds = defineRows<{ exp: number }>(TABLE, 'hero_jade_exp');
/** Keyed by `jadeEffectKey`. */
export const jadeEffects = defineRows<JadeEffect>(TABLE, 'hero_jade_data');
/** The first ascent of a jade, keyed by its base id. */
export const firstAscents = defineRows<Ascent>(TABLE, '7');
/** The further ascents, keyed by `ascentKey` with the rank before the ascent. */
export const laterAscents = defineRows<Ascent>(TABLE, '8');
export const refineLevels = defineRows<{ exp: number }>(TABLE, '10');
/** The highest refine level, keyed by the jade's rank. */
export const refineCaps = defineRows<{ extract_lev: number }>(TABLE, '11');
/** What a reforge costs, keyed by the jade's rank. */
export const reforgeCosts = defineRows<{ loss: ConfigReward[] }>(TABLE, '12');
/** Keyed by `rollKey`. */
export const jadeRolls = defineRows<{ attr: AttrMap }>(TABLE, '13');

export const jadeLevelKey = (jadeType: number, color: number, lev: number) => 1000 * jadeType + 100 * color + lev;
export const jadeEffectKey = (baseId: number, lev: number) => 100 * baseId + lev;
export const ascentKey = (kind: number, rank: number) => 100 * kind + rank;
export const rollKey = (tlLev: number, roll: number) => 100000 + 100 * tlLev + roll;
