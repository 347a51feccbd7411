import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Deed } from './deeds';

export interface AchievementRow {
  id: number;
  /** Listed once this one is claimed; 0 for the first of a chain. */
  prev: number;
  /** Listed from this role level on. */
  lev: number;
  name: string;
  deed: Deed;
  /** The target. */
  client_value: number;
  /** One of `EType`. */
  type: number;
  award: ConfigReward[];
}

export const achievements = defineRows<AchievementRow>('achieve_data_json', 'achieve');

export interface DailyTaskRow {
  id: number;
  lev: number;
  name: string;
  deed: Deed;
  /** The target. */
  value: number;
  /** The activity points that claiming it brings. */
  active: number;
  award: ConfigReward[];
}

export const dailyTasks = defineRows<DailyTaskRow>('daily_task_data_json', 'daily_task');

/** By box number, from 1. */
export const activityBoxes = defineRows<{ active: number; award: ConfigReward[] }>(
  'daily_task_data_json',
  'task_preview',
);
