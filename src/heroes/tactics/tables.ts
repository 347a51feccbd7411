import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';

export interface Tactic {
  /** The tactic's id, which is also the base id of its item. */
  tactics_id: number;
  /** The tactic's colour: 4 orange, 5 red, 6 gold. */
  color: number;
  /** The base ids of the heroes that may wear the tactic, separated by commas. Empty for all. */
  suit_hero: string;
  suit_hero_desc: string;
  max_wear: number;
  attr: AttrMap;
  /** The passive skill that the tactic has in fights, or 0 if it only adds attributes. */
  talent_id: number;
  power: number;
  desc: string;
}

export interface StarAndWake {
  star: number;
  wake: number;
}

/** One of a hero's tactic slots. */
export interface TacticLock {
  index: number;
  unlock_cond: { current_hero?: StarAndWake };
  loss: readonly ConfigReward[];
  unlock_cond_desc: string;
}

/** A set of tactics in the handbook. */
export interface TacticBook {
  handbook_id: number;
  handbook_name: string;
  /** The ids of the tactics, separated by commas. */
  tactics_id_list: string;
  /** The attributes that every hero gains once the set is activated. */
  attr: AttrMap;
}

/** What a draw costs while `active_min` to `active_max` tactics of its colour are activated. */
export interface TacticStep {
  id: number;
  color: number;
  active_min: number;
  active_max: number;
  active_cond: { possess_hero: StarAndWake & { count: number } };
  loss: readonly ConfigReward[];
}

/** A tactic's chance of being drawn. It can't be drawn before `first_limit` tactics of its colour are activated. */
interface TacticLot {
  id: number;
  tactics_id: number;
  color: number;
  weight: number;
  first_limit: number;
}

const TABLE = 'tactics_data_json';

export const tacticSettings = defineRows<{ key: string; val: string | number; desc: string }>(TABLE, 'base_data');
export const tactics = defineRows<Tactic>(TABLE, 'tactics_data');
export const tacticLocks = defineRows<TacticLock>(TABLE, 'tactics_lock');
export const tacticBooks = defineRows<TacticBook>(TABLE, 'tactics_book');
export const tacticSteps = defineRows<TacticStep>(TABLE, 'tactics_wake');
export const tacticLots = defineRows<TacticLot>(TABLE, 'tactics_room');
