import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward, ItemAttrs } from '#items/tables';

const TABLE = 'hero_weapon_data_json';

/** The divine weapon of a kind of hero, and the star from which the hero can wear it. */
export interface WeaponOwner {
  base_id: number;
  weapon_id: number;
  need_star: number;
}

export interface WeaponLevel {
  /** How many copies that were never strengthened the next level costs. */
  num: number;
  /** The other costs of the next level. */
  loss: ConfigReward[];
  /** What a weapon of this level has in addition to its own attributes. */
  attr: ItemAttrs;
  /** What resolving a weapon of this level gives. */
  back: ConfigReward[];
}

export interface WeaponTalent {
  lev: number;
  desc: string;
  attr: ItemAttrs;
}

/** Keyed by the kind of hero. */
export const weaponOwners = defineRows<WeaponOwner>(TABLE, 'base_info');
export const weaponLevels = defineRows<WeaponLevel>(TABLE, 'strengthen');
/** The talents that all weapons share, keyed by level. */
export const weaponTalents = defineRows<WeaponTalent>(TABLE, 'talent_info');
/** Keyed by weapon: its own talent, which replaces the shared one of the same level. */
export const ownTalents = defineRows<WeaponTalent>(TABLE, 'strengthen_talent');
