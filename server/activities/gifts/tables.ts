/**
 * Tables that only the server reads: its replies carry everything that the pages show. All are keyed by `unique_id`.
 */
import { defineRows } from '#framework/config/ConfigTable';
import type { Amount } from '#items/tables';
import type { Ware } from '#server/kit/exchange';
import type { RunGoal } from '#server/kit/runGoals';
import type { Deed } from '#tasks/deeds';
import type { RunPack } from '../kinds/runPacks';

const TABLE = 'activity_event_gift_data_json';

export interface Sale {
  gift_name: string;
  /** The hero on show, or 0. */
  hero_base_id: number;
  /** The skin on show, or 0. */
  skid_id: number;
  /** The packs on sale. `origin` is what a pack is worth in yuan. */
  packs: (RunPack & { gift_name: string; origin: number })[];
}

export const sales = defineRows<Sale>(TABLE, 'sales');

export const goalLists = defineRows<{ goals: RunGoal[]; hero_base_id: number; tips: string }>(TABLE, 'goals');

export interface CustomGift {
  charge_id: number;
  name: string;
  limit: number;
  fixed: Amount[];
  /**
   * The places of the pack that the player fills, each with the items to choose from. Requests number both places and
   * items from 1.
   */
  grids: Amount[][];
}

export const customGifts = defineRows<{ tips: string; gifts: CustomGift[] }>(TABLE, 'custom');

/** Each purchase pays back `tenths` tenths of its price in gold, until the player has received `gold` in all. */
export const rebates = defineRows<{ tenths: number; gold: number }>(TABLE, 'rebates');

export const goldShops = defineRows<{ wares: (Ware & { title: string })[] }>(TABLE, 'shops');

export interface LotteryRow {
  periods: number;
  tasks: { id: number; task_name: string; deed: Deed; target: number; link: number }[];
  /**
   * The prize classes, the best first. A ticket wins the first class whose drawn number has the same last `digits`
   * digits.
   */
  classes: { digits: number; award: Amount[] }[];
}

export const lotteries = defineRows<LotteryRow>(TABLE, 'lotteries');

export interface BossRow {
  desc: string;
  hero_base_id: number;
  /** The boss's attributes except for its life, as a percentage of those of a hero without gear. */
  strength: number;
  /** The boss's life, as a percentage of that of a hero without gear. */
  life: number;
  /**
   * The rewards for damaging the boss. The first stage is for taking part. `hp_stage` is the damage that a stage
   * requires, in hundredths of a percent of the boss's life.
   */
  stages: { hp_stage: number; score: number; award: Amount[] }[];
  wares: (Ware & { price: number; isBargain: boolean })[];
}

export const bosses = defineRows<BossRow>(TABLE, 'bosses');
