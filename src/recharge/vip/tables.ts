import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { Deed } from '#tasks/deeds';

/** By level. The tasks of a level lead to the next; `task_list` joins their ids by commas. */
export const vipLevels = defineRows<{ lev: number; task_num: number; task_list: string }>('vip_data_json', '1');

/** The privileges that carry an amount; the others are only told. */
export const VipPrivilege = {
  /** More coin from the tax levy, in hundredths of a percent. */
  levyBonus: 'goldpointing_pro',
  /** Minutes for which the idle gains accrue beyond the usual. */
  idleMinutes: 'idle_minute',
  /** Draws of each kind a day, beyond the usual. */
  draws: 'draw_num',
} as const;

/** The VIP levels that each bring one more purchase of a resource dungeon's entry. */
export const ENTRY_PURCHASE_LEVELS = [0, 2, 4, 6, 9];
/** So many VIP levels bring one more aid to the guild's members a day. */
export const LEVELS_PER_AID = 3;

export interface VipPrivilegeRow {
  lev: number;
  type: string;
  value: number;
  /** Markup; blank keeps the row out of the window. */
  remark: string;
  /** Higher stands first; 1 marks what is new at the level. */
  logo: number;
  key: number;
}

export const vipPrivileges = defineRows<VipPrivilegeRow>('vip_data_json', '2');

export interface VipTaskRow {
  task_id: number;
  /** The link of its go button. */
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
