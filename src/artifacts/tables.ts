import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward, ItemAttrs } from '#items/tables';
import type { DrawPrices, Prize } from '#kit/draw/drawRules';

const TABLE = 'god_animal_data_json';
const SEARCH = 'search_artifact_data_json';

export interface KindRow {
  name: string;
  /** What the artifact does in a fight, in a few words. May be empty. */
  position: string;
  modelId: number;
  /** 1 if the artifact can be transformed. */
  can_change: number;
  max_lev: number;
  change_max_lev: number;
  /** What the player gets for breaking up the artifact, multiplied by `num` in the row of its star. */
  soul_score: ConfigReward[];
  /** What the player gets for a rebirth of the artifact, multiplied by `num` in the row of its star. */
  return: ConfigReward[];
  base_attr: ItemAttrs;
}

export interface HandbookRow {
  id: number;
  god_animal_id1: number;
  god_animal_id2: number;
  title: string;
  /** The attributes that every hero gains once this pair of artifacts is activated in the handbook. */
  attr: ItemAttrs;
}

export interface LevelRow {
  color: number;
  lev: number;
  /** The cost of the next level. */
  item_cost: ConfigReward[];
  /** The total cost of the levels up to this one. */
  return: ConfigReward[];
  attr: ItemAttrs;
}

export interface StarRow {
  /** By how much the star raises every attribute of the artifact, in ten-thousandths. */
  attr_per: number;
  /** "{self,N}": the next star uses up N artifacts of the same kind that have never been upgraded. Empty for none. */
  loss: string;
  item_loss: ConfigReward[];
  /** How many artifacts have gone into one with this star, itself included. */
  num: number;
  return: ConfigReward[];
}

export interface StarSkillRow {
  skill_id: number;
  skill_desc: string;
  change_desc: string;
  star: number;
}

export interface AssistRow {
  /** How much the assist raises every attribute of the assisted artifact, in ten-thousandths. */
  attr_per: number;
  /** What the assist adds to the total bonus for all heroes. */
  attr: ItemAttrs;
  attr_name: string;
}

/** The artifacts, keyed by base id. */
export const artifactKinds = defineRows<KindRow>(TABLE, '1');
export const handbookPairs = defineRows<HandbookRow>(TABLE, '2');
/** What the artifacts' levels cost and give, keyed by colour x 1000 + level. */
export const artifactLevels = defineRows<LevelRow>(TABLE, '3');
/** What the artifacts' stars cost and give, keyed by colour x 100 + star. */
export const artifactStars = defineRows<StarRow>(TABLE, '4');
export const artifactPositions = defineRows<{ role_lv: number }>(TABLE, '5');
/** The artifacts' skills, keyed by base id x 100 + star. */
export const starSkills = defineRows<StarSkillRow>(TABLE, '6');
/**
 * The models of the artifacts, keyed by model id; the transformed look has the next id. `stand_eff` holds effect ids,
 * separated by ";".
 */
export const artifactLooks = defineRows<{ filePath: string; stand_eff: string }>(TABLE, '7');
/** What a transform costs and gives: a single row, under the key 1. */
export const transforms = defineRows<{ attr_per: number; item_loss: ConfigReward[] }>(TABLE, '9');
/** What an assist gives, keyed by the assist's colour x 100 + star. */
export const assists = defineRows<AssistRow>(TABLE, '10');

/** Prices and limits of the artifact search for a range of player levels. */
export interface SearchBand extends DrawPrices {
  id: number;
  lev_min: number;
  lev_max: number;
  free_times: number;
  gold_times: number;
}

export interface SearchPrize extends Prize {
  id: number;
  /** The `id` of the `SearchBand` in which this prize can be found. */
  unique_id: number;
  award_type: number;
  award_title: string;
}

export const searchBands = defineRows<SearchBand>(SEARCH, '1');
export const searchPrizes = defineRows<SearchPrize>(SEARCH, '4');
