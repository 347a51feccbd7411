import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Deed } from '#tasks/deeds';

/** The VIP levels. `task_list` has the ids of the tasks that lead to the next level, joined by commas. */
export const vipLevels = defineRows<{ lev: number; task_num: number; task_list: string }>('vip_data_json', '1');

/** The VIP privileges whose amounts the code reads. All others are only shown as text. */
export const VipPrivilege = {
  /** Extra coins from the tax levy, in hundredths of a percent. */
  levyBonus: 'goldpointing_pro',
  /** For how many more minutes idling earns rewards before the player has to collect them. */
  idleMinutes: 'idle_minute',
  /** How many more draws of each kind the player can make each day. */
  draws: 'draw_num',
} as const;

/** At each of these VIP levels the player can buy one more entry to a resource dungeon. */
export const ENTRY_PURCHASE_LEVELS = [0, 2, 4, 6, 9];
/** After this many VIP levels, the player can help guild members once more each day. */
export const LEVELS_PER_AID = 3;

export interface VipPrivilegeRow {
  lev: number;
  type: string;
  value: number;
  /** The text that describes the privilege in the VIP window, as markup. A row without text is not shown. */
  remark: string;
  /** Rows with a higher number are listed first. 1 marks a privilege that is new at this level. */
  logo: number;
  key: number;
}

export const vipPrivileges = defineRows<VipPrivilegeRow>('vip_data_json', '2');

export interface VipTaskRow {
  task_id: number;
  /** The link (`EType`) of the task's go button. */
  type: number;
  deed: Deed;
  name: string;
  client_value: number;
  award: ConfigReward[];
}

export const vipTasks = defineRows<VipTaskRow>('vip_data_json', '3');

export const getTqCfg = (level: number, kind: string): VipPrivilegeRow | undefined =>
  vipPrivileges.rows().find(({ lev, type }) => lev === level && type === kind);

export const tasksOfLevel = (level: number): VipTaskRow[] =>
  (vipLevels.row(level)?.task_list.split(',') ?? []).flatMap((id) => vipTasks.row(id) ?? []);
