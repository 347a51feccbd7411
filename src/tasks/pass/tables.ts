import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { LevelledPassRow, PassLevelRow } from '#kit/pass/tables';
import type { PassDeedRow } from '../deeds';

const TABLE = 'war_order_data_json';

/**
 * The battle passes by kind. `exp_item_id` is the item that stands for pass experience in a list of rewards.
 * `week_award` is the weekly gift of the advanced pass.
 */
export const passes = defineRows<
  LevelledPassRow & { exp_item_id: number; week_exp: number; week_award: ConfigReward[] }
>(TABLE, '2');

/** The levels of all passes. `id` is the pass kind. The client gets the levels from the server. */
export const passLevels = defineRows<PassLevelRow & { id: number }>(TABLE, '3');
/** The weekly tasks of all passes. `id` is the pass kind. */
export const passWeekTasks = defineRows<PassDeedRow & { id: number }>(TABLE, '4');
/** The tasks that last for the whole term of a pass. `id` is the pass kind. */
export const passMonthTasks = defineRows<PassDeedRow & { id: number }>(TABLE, '5');

/** How much pass experience each daily task gives. `dailyPassExpKey` returns the key of a task's row. */
export const dailyPassExp = defineRows<{ award: number }>(TABLE, '6');
export const dailyPassExpKey = (kind: number, taskId: number) => 100 * kind + taskId;

/** The name and the pictures of a pass. The pictures are names of files in "zhanling/". */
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
