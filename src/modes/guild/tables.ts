import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

type Attrs = Record<number, number>;

/** By guild level. `exp` completes it. */
export const guildLevels = defineRows<{ exp: number; members: number }>('guild_data_json', '4');

export interface ActiveEventRow {
  type: number;
  /** The activeness for each time, of which `limit` count in a day. */
  value: number;
  limit: number;
  desc: string;
}

export interface ActiveLevelRow {
  lev: number;
  /** What the next level takes. */
  exp: number;
  /** What every hero has at this level. */
  attr: Attrs;
  award: ConfigReward[];
}

export const activeEvents = defineRows<ActiveEventRow>('guild_active_data_json', '1');
export const activeLevels = defineRows<ActiveLevelRow>('guild_active_data_json', '2');

/** By career x 10 + position. `base_attr` is one attribute's gain per level, in ten-thousandths. */
export const skillPositions = defineRows<{ career: number; pos: number; base_attr: Attrs }>(
  'guild_skill_data_json',
  '1',
);
/** By position x 1000 + the level that the payment reaches: coin, then contribution. */
export const skillCosts = defineRows<{ pos: number; lev: number; loss: ConfigReward[] }>('guild_skill_data_json', '2');
/** By a career's total level. */
export const skillRefunds = defineRows<{ return: ConfigReward[] }>('guild_skill_data_json', '3');

export interface RiteRow {
  type: number;
  name: string;
  loss: ConfigReward[];
  contribution: number;
  guild_exp: number;
}

export const rites = defineRows<RiteRow>('guild_fete_data_json', '1');
export const feteChests = defineRows<{ count: number; award: ConfigReward[] }>('guild_fete_data_json', '2');

export interface ChapterRow {
  id: number;
  name: string;
  unit_id: number;
  hp: number;
  kill_guild_exp: number;
  hurt_award: ConfigReward[];
  kill_award: ConfigReward[];
}

export interface ChapterBand {
  dungeon_id: number;
  min: number;
  max: number;
  award: ConfigReward[];
}

export const chapters = defineRows<ChapterRow>('guild_dungeon_data_json', '1');
export const chapterBands = defineRows<ChapterBand>('guild_dungeon_data_json', '2');
/** By the number of the day's purchase. */
export const tryPrices = defineRows<{ gold: number }>('guild_dungeon_data_json', '3');

export interface BossBand {
  lower: number;
  upper: number;
  award: ConfigReward[];
}

/** One row, under the key 1. `snatch_rate` is in ten-thousandths, and the `units` take turns by day. */
export const bossRules = defineRows<{ snatch_rate: number; units: number[] }>('guild_boss_data_json', '1');
export const bossGuildBands = defineRows<
  BossBand & { world_lev_lower: number; world_lev_upper: number; unit_id: number }
>('guild_boss_data_json', '2');
export const bossOwnBands = defineRows<BossBand>('guild_boss_data_json', '3');

export interface CityRow {
  id: number;
  city_name: string;
  /** Its kind, 1 to 3. */
  city_icon: number;
  /** Which of the defenders stands for the city, from 1. */
  city_hero: number;
  unit_id: number;
}

const WAR = 'guild_war_new_data_json';

export const warRules = defineSection<{ role_times: { value: number }; win_award: { value: ConfigReward[] } }>(
  WAR,
  'guild_newwar_basic',
);
export const warCities = defineRows<CityRow>(WAR, 'guild_newwar_city');
/** What a box of a type may hold. */
export const warAwards = defineRows<{ id: number; type: number; weight: number; award: ConfigReward[] }>(
  WAR,
  'guild_newwar_award',
);
export const crossWarBands = defineRows<{ rank_min: number; rank_max: number; award: ConfigReward[] }>(
  WAR,
  'guild_newwar_rankaward',
);
