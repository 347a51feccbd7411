import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PassOfferRow } from '#kit/pass/tables';
import type { PriceBand } from '#kit/tries/tryRules';

/** The reward for each rank from `low` to `up`. */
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
/** The chests of the local arena, keyed by the number of challenges that unlocks them. */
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
  /** 0 for a mode that is yet to come. */
  fin: number;
  /** The world level that the mode needs. For the siege it is only shown, not checked. */
  cond1: number;
  cond1_txt: string;
  /** The role level that the mode needs; empty if any will do. */
  role_cond: number | '';
  cond2_txt: string;
  bgImg: string;
  /** The text on the card while the mode is closed. */
  up_txt: string;
  /** The text on the card while the mode is open. */
  down_txt: string;
}

export const crossModes = defineRows<CrossModeRow>('crossfight_data_json', 'crossfight');

export interface DivisionRow {
  name: string;
  /** The family of the division, from 1 to 7. */
  prefix: number;
  /** The number of the division within its family. */
  suffix: number;
  need_exp: number;
  /** How many fights of the promotion series must be won: 1 of 1, or 2 of 3. */
  cond: number;
  /** The reward for reaching the division for the first time in a season. */
  frist_award: ConfigReward[] | '';
  /** The reward for being in the division at a settlement. */
  blance_award: ConfigReward[];
}

const leagueSheets = (table: string) => ({
  constants: defineRows<{ val: number | string }>(table, '1'),
  divisions: defineRows<DivisionRow>(table, '2'),
  /** The price of another match. The key is the number of the purchase that day, from 1. */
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
