import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PriceBand } from '#kit/tries/tryRules';

export interface EnterCondition {
  type: 'cond';
  label: 'lev' | 'fight_capacity' | 'realm_heroes';
  /** A number; for the heroes of a realm "{[realm,count]}". */
  target_value: string;
}

/** One stage or floor. The ids of a chain ascend. */
export interface DungeonBaseRow {
  id: number;
  /** A `dailyDungeonType`. */
  type: number;
  /** 0 at the ends of the chain. */
  pre_id: number;
  next_id: number;
  /** Its number in the chain. */
  pass: number;
  name: string;
  /** The recommended power. The server brings the unit to its `guardPower`. */
  fc: number;
  unit_id: number;
  /** Of a resource dungeon: its difficulty from 1 to 6, and from 4 on a step within it. */
  diff?: number;
  diff_lv?: number;
  enter_conds: EnterCondition[];
  award: ConfigReward[];
  /** On top of `award`, for the first pass. */
  first_award: ConfigReward[];
  /** Of a secret realm: what may drop on later passes, and what is certain on the first. */
  show_award?: ConfigReward[];
  first_show_award?: ConfigReward[];
  /** What is claimed by hand, on every tenth floor of the tower. */
  pass_award: ConfigReward[] | '';
}

export interface DungeonTypeRow {
  /** Free entries a day, and those that the secret-realm privilege adds. */
  count: number;
  privilege_count: number;
}

export interface RealmShowRow {
  txt: string;
  /** How many stages the list shows at least. */
  number: number;
  skill1_id: number;
  skill2_id: number;
  skill3_id: number;
}

export interface RankBandRow {
  min: number;
  max: number;
  award: ConfigReward[];
}

export interface EndlessStageRow {
  name: string;
  award: ConfigReward[];
  fc: number;
  unit_id: number;
}

/** What a buff of the endless trial does. Its name and text are a row of the fight's buff table. */
export interface EndlessBuffRow {
  id: number;
  /** Added to every hero for the rest of the run. */
  attr: Record<number, number>;
  /** The share of their life that the living regain at once, and the share with which the fallen rise. */
  heal: number;
  revive: number;
}

export const dungeonRows = defineRows<DungeonBaseRow>('dungeon_data_json', 'baseConfig');
export const dungeonTypes = defineRows<DungeonTypeRow>('dungeon_data_json', 'typeConfig');
export const dungeonCosts = defineSection<(PriceBand & { type: number })[]>('dungeon_data_json', 'costConfig');

/** By realm. */
export const secretAreas = defineRows<RealmShowRow>('fairyland_data_json', 'secretArea');
export const secretAreaRanks = defineSection<RankBandRow[]>('fairyland_data_json', 'secretAreaRank');

/** The entries of the training hub, by `IType`. */
export const hubRows = defineRows<{ bgImg: string; desc: string; lev: number }>('lilian_data_json', 'lilian');

export const endlessStages = defineRows<EndlessStageRow>('trial_data_json', '2');
/** By the stage that earns it. */
export const endlessFirstAwards = defineRows<{ award: ConfigReward[] }>('trial_data_json', '3');
export const endlessRanks = defineRows<RankBandRow>('trial_data_json', '4');
export const endlessBuffs = defineRows<EndlessBuffRow>('trial_data_json', 'buffs');
