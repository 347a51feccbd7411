import { defineRows } from '#framework/config/ConfigTable';

/** Keyed "0", "1" and so on. */
export type RewardColumn = Record<string, { base_id: number; num: number }>;

export interface StageRow {
  chapter: number;
  name: string;
  /** The role level needed to challenge the boss. */
  lev_limit: number;
  /** The monsters of the skirmishes, joined by ";". */
  mon_warehouse: string;
  /** Group sizes, as "count:weight" joined by ";". */
  monster_count: string;
  mon_dmg: number;
  /** Idle gains for each minute: role and hero experience, coins and travel value. */
  pm_role_exp: number;
  pm_hero_exp: number;
  pm_coin: number;
  pm_info: number;
  show_reward: RewardColumn;
  /** What the two sides shout before the boss fight. */
  we_shout: string;
  enemy_shout: string;
  /** The boss group, as "position#monster id" joined by ";". */
  city_mon: string;
}

export interface ChapterRow {
  /** The map's id, which is also the id of the fight's background. */
  scene: number;
  name: string;
  bg_index: number;
  /** Stage ids joined by ",". */
  list: string;
  /** The monster point, counted from 1, on which the formation starts. */
  born_point: number;
  /** "number:x#y" joined by ";". */
  mon_point: string;
  /** The neighbours of each point, as "number:a#b" joined by ";". */
  adj_point: string;
  /** "x#y" joined by ";": the start, the halt, the gate, the enemy's place and where both sides meet. */
  atk_city_points: string;
  /** Map effect ids joined by ";". */
  scene_effect: string;
}

/** How a goal or a gift shows on the idle screen. */
export interface ShowColumns {
  /** An `EOGST`. */
  show_type: number;
  /** A hero's base id or an item's icon. */
  show_res: number;
  /** The end of the title picture's name, or empty. */
  show_title: string;
  show_name: string;
}

export interface BossAwardRow extends ShowColumns {
  stage_id: number;
  reward: RewardColumn;
  /** 1 when the stage is also a goal, whose prize is `goal_reward`. */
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

/** What only the server reads of a stage. */
export interface StageFightRow {
  /** The boss group's row in the unit table. */
  unit: number;
  /** For the win. */
  reward: RewardColumn;
  /** Items that idling finds, each about once in so many minutes. */
  drops: { base_id: number; minutes: number }[];
}

export interface OpeningTaskRow extends ShowColumns {
  id: number;
  name: string;
  /** The stage to win. */
  stage_id: number;
  reward: RewardColumn;
  /** "[0]" stands for the stages still to win. */
  tips: string;
}

export const stages = defineRows<StageRow>('main_guard_data_json', 'stageData');
export const chapters = defineRows<ChapterRow>('main_guard_data_json', 'chapterData');
/** Keyed from 1, in the order of their stages. */
export const bossAwards = defineRows<BossAwardRow>('main_guard_data_json', 'bossAwardData');
export const stageFights = defineRows<StageFightRow>('main_guard_data_json', 'stageFight');
export const openingTasks = defineRows<OpeningTaskRow>('main_guard_data_json', 'openingTask');
/** Keyed 0 to 9. */
export const idleTips = defineRows<{ describe: string }>('tips_json', 'tips');
export const mapEffects = defineRows<MapEffectRow>('effect_data_json', 'hangupmapEffectData');
