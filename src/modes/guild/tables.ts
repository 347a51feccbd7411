import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

type Attrs = Record<number, number>;

/** Keyed by guild level. `exp` is the experience that the guild needs for the next level. */
export const guildLevels = defineRows<{ exp: number; members: number }>('guild_data_json', '4');

export interface ActiveEventRow {
  type: number;
  /** The activeness that the deed earns each time. */
  value: number;
  /** How many times a day the deed counts. */
  limit: number;
  desc: string;
}

export interface ActiveLevelRow {
  lev: number;
  /** The experience that the next level of activeness needs. */
  exp: number;
  /** The attributes that all of the player's heroes have at this level of activeness. */
  attr: Attrs;
  award: ConfigReward[];
}

export const activeEvents = defineRows<ActiveEventRow>('guild_active_data_json', '1');
export const activeLevels = defineRows<ActiveLevelRow>('guild_active_data_json', '2');

/** The key is career x 10 + position. `base_attr` is what each level adds to one attribute, in ten-thousandths. */
export const skillPositions = defineRows<{ career: number; pos: number; base_attr: Attrs }>(
  'guild_skill_data_json',
  '1',
);
/** The key is position x 1000 + the level that is bought. The price is in coins, then in contribution. */
export const skillCosts = defineRows<{ pos: number; lev: number; loss: ConfigReward[] }>('guild_skill_data_json', '2');
/** What a reset of a career's guild skills returns, by the sum of their levels. */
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
/** The price of another try. The key is the number of the purchase that day, from 1. */
export const tryPrices = defineRows<{ gold: number }>('guild_dungeon_data_json', '3');

export interface BossBand {
  lower: number;
  upper: number;
  award: ConfigReward[];
}

/**
 * A single row with the key 1. `snatch_rate` is in ten-thousandths. The `units` take turns as the boss, one each day.
 */
export const bossRules = defineRows<{ snatch_rate: number; units: number[] }>('guild_boss_data_json', '1');
export const bossGuildBands = defineRows<
  BossBand & { world_lev_lower: number; world_lev_upper: number; unit_id: number }
>('guild_boss_data_json', '2');
export const bossOwnBands = defineRows<BossBand>('guild_boss_data_json', '3');

export interface CityRow {
  id: number;
  city_name: string;
  /** The city's type: 1 for a town, 2 for a city and 3 for the capital. */
  city_icon: number;
  /** Which of the defenders is shown as the city's figure, from 1. */
  city_hero: number;
  unit_id: number;
}

const WAR = 'guild_war_new_data_json';

export const warRules = defineSection<{ role_times: { value: number }; win_award: { value: ConfigReward[] } }>(
  WAR,
  'guild_newwar_basic',
);
export const warCities = defineRows<CityRow>(WAR, 'guild_newwar_city');
/** The possible contents of each type of box. */
export const warAwards = defineRows<{ id: number; type: number; weight: number; award: ConfigReward[] }>(
  WAR,
  'guild_newwar_award',
);
export const crossWarBands = defineRows<{ rank_min: number; rank_max: number; award: ConfigReward[] }>(
  WAR,
  'guild_newwar_rankaward',
);
