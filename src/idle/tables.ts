import { defineRows } from '#framework/config/ConfigTable';

/** Rewards with the keys "0", "1" and so on. */
export type RewardColumn = Record<string, { base_id: number; num: number }>;

export interface StageRow {
  chapter: number;
  name: string;
  /** The role level needed to challenge the boss. */
  lev_limit: number;
  /** The ids of the monsters that appear in skirmishes, joined by ";". */
  mon_warehouse: string;
  /** How many monsters appear: "count:weight" pairs, joined by ";". */
  monster_count: string;
  mon_dmg: number;
  /** Role experience from a minute of idling. */
  pm_role_exp: number;
  /** Hero experience from a minute of idling. */
  pm_hero_exp: number;
  /** Coins from a minute of idling. */
  pm_coin: number;
  /** Travel value from a minute of idling. */
  pm_info: number;
  show_reward: RewardColumn;
  /** What the player's side shouts before the boss fight. */
  we_shout: string;
  /** What the enemy shouts before the boss fight. */
  enemy_shout: string;
  /** The boss group: "position#monster id" pairs, joined by ";". */
  city_mon: string;
}

export interface ChapterRow {
  /** The map's id, which is also the id of the fight's background. */
  scene: number;
  name: string;
  bg_index: number;
  /** The ids of the chapter's stages, joined by ",". */
  list: string;
  /** The monster point on which the formation starts, counted from 1. */
  born_point: number;
  /** The monster points: "number:x#y", joined by ";". */
  mon_point: string;
  /** The neighbours of each point, as "number:a#b" joined by ";". */
  adj_point: string;
  /**
   * The points of the attack on the city: "x#y", joined by ";". They are the formation's start, its halt, the gate, the
   * enemy's place, and where both sides meet.
   */
  atk_city_points: string;
  /** Map effect ids joined by ";". */
  scene_effect: string;
}

/** How a goal or a gift is pictured on the idle screen. */
export interface ShowColumns {
  /** Whether the picture is a hero or an item, as an `EOGST`. */
  show_type: number;
  /** A hero's base id, or the id of an item's icon. */
  show_res: number;
  /** The end of the title picture's file name; empty for no title. */
  show_title: string;
  show_name: string;
}

export interface BossAwardRow extends ShowColumns {
  stage_id: number;
  reward: RewardColumn;
  /** 1 if the stage is also a stage goal, with `goal_reward` as its reward. */
  show_sign: number;
  goal_reward: RewardColumn;
}

export interface MapEffectRow {
  ani_id: number;
  offsetX: number;
  offsetY: number;
  scaleX: number;
  scaleY: number;
  angle: number;
  blend_type: number;
}

/** The part of a stage that only the server reads. */
export interface StageFightRow {
  /** The id of the boss group's row in the unit table. */
  unit: number;
  /** The reward for winning the stage. */
  reward: RewardColumn;
  /** Items found while idling. On average each one is found once in `minutes`. */
  drops: { base_id: number; minutes: number }[];
}

export interface OpeningTaskRow extends ShowColumns {
  id: number;
  name: string;
  /** The stage that must be won. */
  stage_id: number;
  reward: RewardColumn;
  /** "[0]" is replaced by the number of stages still to win. */
  tips: string;
}

export const stages = defineRows<StageRow>('main_guard_data_json', 'stageData');
export const chapters = defineRows<ChapterRow>('main_guard_data_json', 'chapterData');
/** The awards for winning certain stages. The keys count from 1, in the order of the stages. */
export const bossAwards = defineRows<BossAwardRow>('main_guard_data_json', 'bossAwardData');
export const stageFights = defineRows<StageFightRow>('main_guard_data_json', 'stageFight');
export const openingTasks = defineRows<OpeningTaskRow>('main_guard_data_json', 'openingTask');
/** The tips that heroes say on the idle map. The keys run from 0 to 9. */
export const idleTips = defineRows<{ describe: string }>('tips_json', 'tips');
export const mapEffects = defineRows<MapEffectRow>('effect_data_json', 'hangupmapEffectData');
