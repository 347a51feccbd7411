import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Deed } from '../deeds';

const TABLE = 'seven_day_goal_data_json';

/** Tabs with a lower id list gifts. */
export const FIRST_TASK_TAB = 100;

/** The ids and the captions of the tabs are joined by commas. */
export const targetDays = defineRows<{ day: number; tab_id: string; tab_name: string; icon_id: number }>(TABLE, '1');

export interface TargetTaskRow {
  task_id: number;
  day: number;
  /** The id of its tab. */
  goal_type: number;
  /** One of `EType`. */
  task_type: number;
  name: string;
  deed: Deed;
  /** The target. */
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

/** `num` finished targets open a box. */
export const targetBoxes = defineRows<{ id: number; num: number; award: ConfigReward[] }>(TABLE, '4');
