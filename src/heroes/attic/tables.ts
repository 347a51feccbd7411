import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

const TABLE = 'hero_attic_data_json';

export interface AtticStar {
  star: number;
  loss: ConfigReward[];
  /** What every hero gains. One of `TALENT_ATTRS` is only for the heroes of the attic's role. */
  attr: AttrMap;
  desc: string;
}

/** What one raise towards a star costs; keyed by `atticKey(attic, star)`. */
export const atticLevels = defineRows<{ star: number; loss: ConfigReward[] }>(TABLE, 'attic_lev');
/** Keyed by `atticKey(attic, star)`. */
export const atticStars = defineRows<AtticStar>(TABLE, 'attic_star');
/** The entries; keyed by `atticKey(attic, type)`. */
export const atticTypes = defineRows<{ name: string }>(TABLE, 'attic_type');
/** How far an entry goes on the way to a star, and what each plain raise of it adds; keyed by `valueKey`. */
export const atticValues = defineRows<{ max: number; unit_value: number }>(TABLE, 'attic_value');
/** The bonuses by master level. */
export const atticMasters = defineRows<{ star: number; attr: AttrMap }>(TABLE, 'attic_common');

export const atticKey = (attic: number, step: number) => 100 * attic + step;
export const valueKey = (attic: number, star: number, type: number) => 1000 * attic + 100 * star + type;
