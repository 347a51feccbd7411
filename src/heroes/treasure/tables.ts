import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward, ItemAttrs } from '#items/tables';

const TABLE = 'hero_seal_data_json';
const DESTINY_TABLE = 'hero_seal_destiny_data_json';

export interface TreasureInfo {
  country_type: number;
  /** How many `BASE_ID_WARE_SOUL` items the player gets for breaking up the treasure, if it was never raised. */
  resolve_soul: number;
  max_lev: number;
  max_refine_lev: number;
}

/**
 * One level of a treasure. `loss` is what the next level costs, `attr` is the bonus, and `back` is what the player gets
 * back for all levels so far.
 */
export interface TreasureLevel {
  loss: ConfigReward[];
  attr: ItemAttrs;
  back: ConfigReward[];
}

/**
 * A price of `num` treasures of this colour that were never raised. Their realm and type are those of the treasure that
 * needs them.
 */
export interface Copies {
  color: number;
  num: number;
}

export interface RefineLevel extends TreasureLevel {
  num: Copies[];
  return_num: Copies[];
}

export interface MasterLevel {
  lev: number;
  /** The level that both treasures must have reached. */
  need_lev: number;
  attr: ItemAttrs;
}

/**
 * The destiny attributes that count after `min_sum_pass_fb` passed floors. Each row adds one attribute, which `desc`
 * names.
 */
export interface DestinyActivation {
  color: number;
  min_sum_pass_fb: number;
  max_sum_pass_fb: number;
  attr: ItemAttrs;
  desc: string;
}

/** The treasures, keyed by base id. */
export const treasureInfos = defineRows<TreasureInfo>(TABLE, '1');
/** What strengthening costs and gives at each level, keyed by `levelKey`. */
export const strengthenLevels = defineRows<TreasureLevel>(TABLE, '2');
/** What refining costs and gives at each level, keyed by `levelKey`. */
export const refineLevels = defineRows<RefineLevel>(TABLE, '3');
export const refineMasters = defineRows<MasterLevel>(TABLE, '4');
export const strengthenMasters = defineRows<MasterLevel>(TABLE, '5');
/** The treasure of the same realm and type in another colour, keyed by `relatedKey`. */
export const relatedTreasures = defineRows<{ to_bid: number }>(TABLE, '6');

/** The destiny attributes that passed floors activate, keyed by `destinyKey` with the number of floors as the step. */
export const destinyActivations = defineRows<DestinyActivation>(DESTINY_TABLE, '2');
/** What destiny levels cost and give, keyed by `destinyKey` with the level as the step. */
export const destinyLevels = defineRows<TreasureLevel>(DESTINY_TABLE, '3');
/** The highest destiny level, keyed by the treasure's colour. */
export const destinyCaps = defineRows<{ lev_max: number }>(DESTINY_TABLE, '4');

export const levelKey = (type: number, color: number, lev: number) => 10000 * type + 1000 * color + lev;
export const relatedKey = (baseId: number, color: number) => 10 * baseId + color;
export const destinyKey = (color: number, step: number) => 10000 * color + step;

/** The destiny attributes, in the order in which they become active. */
export const DESTINY_ATTRS: readonly number[] = [13, 29, 30, 11, 82, 79, 77, 78, 53, 27, 28, 51, 22, 23, 18, 70];
