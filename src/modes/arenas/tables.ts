import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PassOfferRow } from '#kit/pass/tables';
import type { PriceBand } from '#kit/tries/tryRules';

/** The ranks from `low` to `up`, and what each of them gets. */
export interface BandRow {
  low: number;
  up: number;
  award: ConfigReward[];
}

export interface AwardRow {
  award: ConfigReward[];
}

export const arenaDailyBands = defineRows<BandRow>('arena_data_json', 'rankreward');
export const arenaSeasonBands = defineRows<BandRow>('arena_data_json', 'seasonreward');
/** By the number of challenges that opens the chest. */
export const arenaChests = defineRows<AwardRow>('arena_data_json', 'targetreward');

export const ringBands = defineRows<BandRow>('kf_arena_data_json', 'rank');
export const ringPrices = defineSection<PriceBand[]>('kf_arena_data_json', 'buy');
export const ringSettings = defineRows<{ val: number }>('kf_arena_data_json', 'primary');

export const teamBands = defineRows<BandRow>('kf_multiarena_data_json', 'rankreward');
export const teamChests = defineRows<AwardRow>('kf_multiarena_data_json', 'targetreward');

/** A card of the cross-server hub. */
export interface CrossModeRow {
  /** An `IFightType`. */
  type: number;
  /** 0 for a mode that is still to come. */
  fin: number;
  /** The world level that it needs; of the siege only a number in its text. */
  cond1: number;
  cond1_txt: string;
  /** The role level that it needs. */
  role_cond: number | '';
  cond2_txt: string;
  bgImg: string;
  /** While it is closed, and while it is open. */
  up_txt: string;
  down_txt: string;
}

export const crossModes = defineRows<CrossModeRow>('crossfight_data_json', 'crossfight');

export interface DivisionRow {
  name: string;
  /** The family, from 1 to 7, and the numeral within it. */
  prefix: number;
  suffix: number;
  need_exp: number;
  /** The wins that its promotion series takes: one of one, or two of three. */
  cond: number;
  /** For reaching it first in a season, and at each settlement. */
  frist_award: ConfigReward[] | '';
  blance_award: ConfigReward[];
}

const leagueSheets = (table: string) => ({
  constants: defineRows<{ val: number | string }>(table, '1'),
  divisions: defineRows<DivisionRow>(table, '2'),
  /** By the number of the day's purchase. */
  prices: defineRows<{ gold: number }>(table, '3'),
  zones: defineRows<{ name: string; icon: number }>(table, '5'),
});

export const leagueTable = leagueSheets('kfdan_data_json');
export const mirrorTable = leagueSheets('act_kfdan_data_json');

export interface PassAwardRow {
  term_id: number;
  win_num: number;
  award: ConfigReward[] | '';
  award2: ConfigReward[];
}

export const passTerms = defineRows<PassOfferRow & { preview: ConfigReward[] }>('duan_war_order_data_json', 'phase');
export const passAwards = defineSection<PassAwardRow[]>('duan_war_order_data_json', 'award');
