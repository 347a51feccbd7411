import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { LevelledPassRow, PassLevelRow } from '#kit/pass/tables';
import type { PassDeedRow } from '../deeds';

const TABLE = 'war_order_data_json';

/** By pass kind. `exp_item_id` stands for pass experience; `week_award` is the advanced pass's weekly gift. */
export const passes = defineRows<
  LevelledPassRow & { exp_item_id: number; week_exp: number; week_award: ConfigReward[] }
>(TABLE, '2');

/** In the next three, `id` is the pass kind. The client gets the levels from the server. */
export const passLevels = defineRows<PassLevelRow & { id: number }>(TABLE, '3');
export const passWeekTasks = defineRows<PassDeedRow & { id: number }>(TABLE, '4');
export const passMonthTasks = defineRows<PassDeedRow & { id: number }>(TABLE, '5');

/** The pass experience of a daily task. */
export const dailyPassExp = defineRows<{ award: number }>(TABLE, '6');
export const dailyPassExpKey = (kind: number, taskId: number) => 100 * kind + taskId;

/** The name and the pictures of a pass. The pictures are files below "zhanling/". */
export interface PassLookRow {
  name: string;
  banner1_ui: string;
  banner2_ui: string;
  common_ui: string;
  advance_ui: string;
  flag_ui: string;
}

export const passLooks = defineRows<PassLookRow>(TABLE, '7');

export const passPicture = (key: string) => `assets/ui/zhanling/${key}.webp`;
