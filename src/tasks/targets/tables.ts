import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Deed } from '../deeds';

const TABLE = 'seven_day_goal_data_json';

/** A tab with a lower id than this lists gifts instead of tasks. */
export const FIRST_TASK_TAB = 100;

/**
 * The days of the seven-day targets. `tab_id` and `tab_name` are lists, joined by commas, with an entry for each tab.
 */
export const targetDays = defineRows<{ day: number; tab_id: string; tab_name: string; icon_id: number }>(TABLE, '1');

export interface TargetTaskRow {
  task_id: number;
  day: number;
  /** The id of the tab that lists the task. */
  goal_type: number;
  /** The link (`EType`) to the place where the task is done. */
  task_type: number;
  name: string;
  deed: Deed;
  /** The progress at which the task is complete. */
  client_value: number;
  award: ConfigReward[];
}

export const targetTasks = defineRows<TargetTaskRow>(TABLE, '2');

export interface TargetGiftRow {
  gift_id: number;
  day: number;
  name: string;
  limit: number;
  origin_price: ConfigReward[];
  current_price: ConfigReward[];
  award: ConfigReward[];
}

export const targetGifts = defineRows<TargetGiftRow>(TABLE, '3');

/** The boxes of the seven-day targets. A box opens when `num` targets are complete. */
export const targetBoxes = defineRows<{ id: number; num: number; award: ConfigReward[] }>(TABLE, '4');
