import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward, ItemAttrs } from '#items/tables';
import type { DrawPrices, Prize } from '#kit/draw/drawRules';

const TABLE = 'god_animal_data_json';
const SEARCH = 'search_artifact_data_json';

export interface KindRow {
  name: string;
  /** What it does in a fight, in a few words; may be empty. */
  position: string;
  modelId: number;
  /** 1: it can be transformed. */
  can_change: number;
  max_lev: number;
  change_max_lev: number;
  /** What resolving gives, and a rebirth; both before the star row's `num`. */
  soul_score: ConfigReward[];
  return: ConfigReward[];
  base_attr: ItemAttrs;
}

export interface HandbookRow {
  id: number;
  god_animal_id1: number;
  god_animal_id2: number;
  title: string;
  /** What every hero gains by the pair. */
  attr: ItemAttrs;
}

export interface LevelRow {
  color: number;
  lev: number;
  /** Of the next level. */
  item_cost: ConfigReward[];
  /** All that the levels up to this one have cost. */
  return: ConfigReward[];
  attr: ItemAttrs;
}

export interface StarRow {
  /** Ten-thousandths on every attribute. */
  attr_per: number;
  /** "{self,N}": the next star takes N fresh copies. Empty for none. */
  loss: string;
  item_loss: ConfigReward[];
  /** How many artifacts have gone into one of this star. */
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
  /** Ten-thousandths on every attribute of the artifact that it assists. */
  attr_per: number;
  /** Goes into the total bonus. */
  attr: ItemAttrs;
  attr_name: string;
}

/** By base id. */
export const artifactKinds = defineRows<KindRow>(TABLE, '1');
export const handbookPairs = defineRows<HandbookRow>(TABLE, '2');
/** By colour x 1000 + level. */
export const artifactLevels = defineRows<LevelRow>(TABLE, '3');
/** By colour x 100 + star. */
export const artifactStars = defineRows<StarRow>(TABLE, '4');
export const artifactPositions = defineRows<{ role_lv: number }>(TABLE, '5');
/** By base id x 100 + star. */
export const starSkills = defineRows<StarSkillRow>(TABLE, '6');
/** By model id; the transformed look has the next. `stand_eff` is effect ids joined by ";". */
export const artifactLooks = defineRows<{ filePath: string; stand_eff: string }>(TABLE, '7');
/** One row, under the key 1. */
export const transforms = defineRows<{ attr_per: number; item_loss: ConfigReward[] }>(TABLE, '9');
/** By the assist's colour x 100 + star. */
export const assists = defineRows<AssistRow>(TABLE, '10');

/** The search for a band of role levels. */
export interface SearchBand extends DrawPrices {
  id: number;
  lev_min: number;
  lev_max: number;
  free_times: number;
  gold_times: number;
}

export interface SearchPrize extends Prize {
  id: number;
  /** The band. */
  unique_id: number;
  award_type: number;
  award_title: string;
}

export const searchBands = defineRows<SearchBand>(SEARCH, '1');
export const searchPrizes = defineRows<SearchPrize>(SEARCH, '4');
