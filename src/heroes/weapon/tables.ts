import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward, ItemAttrs } from '#items/tables';

const TABLE = 'hero_weapon_data_json';

/** The divine weapon of a hero kind, and the star from which the hero can wear it. */
export interface WeaponOwner {
  base_id: number;
  weapon_id: number;
  need_star: number;
}

export interface WeaponLevel {
  /** The clean copies that the step to the next level takes. */
  num: number;
  /** Its other costs. */
  loss: ConfigReward[];
  /** What this level adds to the weapon's own attributes. */
  attr: ItemAttrs;
  /** What resolving a weapon of this level gives. */
  back: ConfigReward[];
}

export interface WeaponTalent {
  lev: number;
  desc: string;
  attr: ItemAttrs;
}

/** By hero kind. */
export const weaponOwners = defineRows<WeaponOwner>(TABLE, 'base_info');
export const weaponLevels = defineRows<WeaponLevel>(TABLE, 'strengthen');
/** By level, for every weapon. */
export const weaponTalents = defineRows<WeaponTalent>(TABLE, 'talent_info');
/** By weapon: the talent that it has in place of the common one of that level. */
export const ownTalents = defineRows<WeaponTalent>(TABLE, 'strengthen_talent');
