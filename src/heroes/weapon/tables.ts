import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward, ItemAttrs } from '#items/tables';

const TABLE = 'hero_weapon_data_json';

/** A hero's divine weapon, and the star from which the hero can wear it. */
export interface WeaponOwner {
  base_id: number;
  weapon_id: number;
  need_star: number;
}

export interface WeaponLevel {
  /** How many copies the next level uses up. They must never have been strengthened. */
  num: number;
  /** The items that the next level costs in addition to the copies. */
  loss: ConfigReward[];
  /** What a weapon of this level has in addition to its own attributes. */
  attr: ItemAttrs;
  /** What the player gets for breaking up a weapon of this level. */
  back: ConfigReward[];
}

export interface WeaponTalent {
  lev: number;
  desc: string;
  attr: ItemAttrs;
}

/** The heroes' divine weapons, keyed by the hero's base id. */
export const weaponOwners = defineRows<WeaponOwner>(TABLE, 'base_info');
export const weaponLevels = defineRows<WeaponLevel>(TABLE, 'strengthen');
/** The talents that all weapons share, keyed by level. */
export const weaponTalents = defineRows<WeaponTalent>(TABLE, 'talent_info');
/** A weapon's own talent, keyed by the weapon's base id. It replaces the shared talent of the same level. */
export const ownTalents = defineRows<WeaponTalent>(TABLE, 'strengthen_talent');
