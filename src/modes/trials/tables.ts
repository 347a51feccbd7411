import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PriceBand } from '#kit/tries/tryRules';

export interface EnterCondition {
  type: 'cond';
  label: 'lev' | 'fight_capacity' | 'realm_heroes';
  /** What the condition requires: a number, or for the heroes of a realm a text like "{[realm,count]}". */
  target_value: string;
}

/** A stage or a floor. The ids ascend within each dungeon type. */
export interface DungeonBaseRow {
  id: number;
  /** A `dailyDungeonType`. */
  type: number;
  /** The id of the stage before; 0 for the first. */
  pre_id: number;
  /** The id of the next stage; 0 for the last. */
  next_id: number;
  /** The stage's number within its dungeon type, from 1. */
  pass: number;
  name: string;
  /** The recommended power. The server scales the enemies to the stage's `guardPower`, which is somewhat higher. */
  fc: number;
  unit_id: number;
  /** The difficulty of a stage in a resource dungeon, from 1 to 6. */
  diff?: number;
  /** The step within the difficulty. Only the difficulties from 4 on have steps. */
  diff_lv?: number;
  enter_conds: EnterCondition[];
  award: ConfigReward[];
  /** The additional reward for the first pass. */
  first_award: ConfigReward[];
  /** In a secret realm, the possible rewards for passing the stage again. */
  show_award?: ConfigReward[];
  /** In a secret realm, the guaranteed rewards for passing the stage for the first time. */
  first_show_award?: ConfigReward[];
  /** The award that the player claims by hand. Every tenth floor of the tower has one. */
  pass_award: ConfigReward[] | '';
}

export interface DungeonTypeRow {
  /** How many entries are free each day. */
  count: number;
  /** How many more entries are free with the secret-realm privilege. */
  privilege_count: number;
}

export interface RealmShowRow {
  txt: string;
  /** The fewest stages that the realm's screen lists. */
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

/** The effects of a buff in the endless trial. Its name and description are in the fight's buff table. */
export interface EndlessBuffRow {
  id: number;
  /** The attributes that the buff adds to every hero until the end of the trial. */
  attr: Record<number, number>;
  /** The share of their health that living heroes regain at once. */
  heal: number;
  /** The share of their health with which fallen heroes return to the fight. */
  revive: number;
}

export const dungeonRows = defineRows<DungeonBaseRow>('dungeon_data_json', 'baseConfig');
export const dungeonTypes = defineRows<DungeonTypeRow>('dungeon_data_json', 'typeConfig');
export const dungeonCosts = defineSection<(PriceBand & { type: number })[]>('dungeon_data_json', 'costConfig');

/** What each secret realm shows: a text, and the rage skills of three guards. Keyed by realm. */
export const secretAreas = defineRows<RealmShowRow>('fairyland_data_json', 'secretArea');
export const secretAreaRanks = defineSection<RankBandRow[]>('fairyland_data_json', 'secretAreaRank');

/** The entries of the training hub, keyed by `IType`. */
export const hubRows = defineRows<{ bgImg: string; desc: string; lev: number }>('lilian_data_json', 'lilian');

export const endlessStages = defineRows<EndlessStageRow>('trial_data_json', '2');
/** The first-pass rewards, by stage. */
export const endlessFirstAwards = defineRows<{ award: ConfigReward[] }>('trial_data_json', '3');
export const endlessRanks = defineRows<RankBandRow>('trial_data_json', '4');
export const endlessBuffs = defineRows<EndlessBuffRow>('trial_data_json', 'buffs');
