/** What only the server reads: the replies carry all that the pages show. Each is keyed by `unique_id`. */
import { defineRows } from '#framework/config/ConfigTable';
import type { Amount } from '#items/tables';
import type { Ware } from '#server/kit/exchange';
import type { RunGoal } from '#server/kit/runGoals';
import type { Deed } from '#tasks/deeds';
import type { RunPack } from '../kinds/runPacks';

const TABLE = 'activity_event_gift_data_json';

export interface Sale {
  gift_name: string;
  /** The hero and the skin on show; 0 for none. */
  hero_base_id: number;
  skid_id: number;
  /** `origin` is the worth in yuan. */
  packs: (RunPack & { gift_name: string; origin: number })[];
}

export const sales = defineRows<Sale>(TABLE, 'sales');

export const goalLists = defineRows<{ goals: RunGoal[]; hero_base_id: number; tips: string }>(TABLE, 'goals');

export interface CustomGift {
  charge_id: number;
  name: string;
  limit: number;
  fixed: Amount[];
  /** The options of each grid. Grids and options are numbered from 1. */
  grids: Amount[][];
}

export const customGifts = defineRows<{ tips: string; gifts: CustomGift[] }>(TABLE, 'custom');

/** `tenths` of a purchase's worth in gold come back, until `gold` has. */
export const rebates = defineRows<{ tenths: number; gold: number }>(TABLE, 'rebates');

export const goldShops = defineRows<{ wares: (Ware & { title: string })[] }>(TABLE, 'shops');

export interface LotteryRow {
  periods: number;
  tasks: { id: number; task_name: string; deed: Deed; target: number; link: number }[];
  /** The best first. A number wins the first class with whose number it shares its last `digits`. */
  classes: { digits: number; award: Amount[] }[];
}

export const lotteries = defineRows<LotteryRow>(TABLE, 'lotteries');

export interface BossRow {
  desc: string;
  hero_base_id: number;
  /** Percentages of a bare hero of the challenger's level. */
  strength: number;
  life: number;
  /** The first is for taking part. `hp_stage` is in hundredths of a percent. */
  stages: { hp_stage: number; score: number; award: Amount[] }[];
  wares: (Ware & { price: number; isBargain: boolean })[];
}

export const bosses = defineRows<BossRow>(TABLE, 'bosses');
