import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

const TABLE = 'hero_attic_data_json';

export interface AtticStar {
  star: number;
  loss: ConfigReward[];
  /** What all heroes gain from the star. An attribute of `TALENT_ATTRS` only counts for heroes of the attic's role. */
  attr: AttrMap;
  desc: string;
}

/** What it costs to raise an attic's attributes once on the way to a star, keyed by `atticKey(attic, star)`. */
export const atticLevels = defineRows<{ star: number; loss: ConfigReward[] }>(TABLE, 'attic_lev');
/** The cost and the bonuses of a star, keyed by `atticKey(attic, star)`. */
export const atticStars = defineRows<AtticStar>(TABLE, 'attic_star');
/** The names of the attributes that an attic raises, keyed by `atticKey(attic, type)`. */
export const atticTypes = defineRows<{ name: string }>(TABLE, 'attic_type');
/** How many points make an attic's attribute full, and the bonus from each normal raise, keyed by `valueKey`. */
export const atticValues = defineRows<{ max: number; unit_value: number }>(TABLE, 'attic_value');
/** The bonuses of each master level. The master level is the lowest star of the four attics. */
export const atticMasters = defineRows<{ star: number; attr: AttrMap }>(TABLE, 'attic_common');

export const atticKey = (attic: number, step: number) => 100 * attic + step;
export const valueKey = (attic: number, star: number, type: number) => 1000 * attic + 100 * star + type;
