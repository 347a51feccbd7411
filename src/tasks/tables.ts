import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Deed } from './deeds';

export interface AchievementRow {
  id: number;
  /** The achievement that must be claimed before this one is listed; 0 for the first of a chain. */
  prev: number;
  /** The role level from which the achievement is listed. */
  lev: number;
  name: string;
  deed: Deed;
  /** The progress at which the achievement is complete. */
  client_value: number;
  /** The link (`EType`) to the place where the achievement is earned. */
  type: number;
  award: ConfigReward[];
}

export const achievements = defineRows<AchievementRow>('achieve_data_json', 'achieve');

export interface DailyTaskRow {
  id: number;
  lev: number;
  name: string;
  deed: Deed;
  /** The progress at which the task is complete. */
  value: number;
  /** The activity points for claiming the task. */
  active: number;
  award: ConfigReward[];
}

export const dailyTasks = defineRows<DailyTaskRow>('daily_task_data_json', 'daily_task');

/** The boxes of the daily tasks. `active` is the number of activity points that opens a box. Keys start at 1. */
export const activityBoxes = defineRows<{ active: number; award: ConfigReward[] }>(
  'daily_task_data_json',
  'task_preview',
);
