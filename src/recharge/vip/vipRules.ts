import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '#tasks/AcvConst';
import { tasksOfLevel, type VipPrivilegeRow, type VipTaskRow, vipLevels, vipPrivileges } from './tables';

export type VipTask = VipTaskRow & { progress: number; status: number };

export interface VipState {
  vip_lv: number;
  /** The next level. At the highest level it equals `vip_lv`. */
  next_level: number;
  /** How many tasks lead to the next level. */
  task_num: number;
  /** How many of those tasks have been claimed. */
  num: number;
  task_list: VipTask[];
}

/** The state of the VIP window. If the server's list leaves a task out, it has been claimed. */
export function vipStateOf({ vip_lv, task_list: listed }: RecvRecord<12401>): VipState {
  const task_list = tasksOfLevel(vip_lv).map((task) => {
    const entry = listed.find(({ task_id }) => task_id === task.task_id);
    return { ...task, progress: entry?.progress ?? task.client_value, status: entry?.status ?? ETaskState.gain };
  });
  return {
    vip_lv,
    next_level: vipLevels.row(vip_lv + 1) ? vip_lv + 1 : vip_lv,
    task_num: vipLevels.row(vip_lv)?.task_num ?? 0,
    num: task_list.filter(({ status }) => status === ETaskState.gain).length,
    task_list,
  };
}

/** What the VIP window lists for a level: first the official title that the level gives, then its privileges. */
export const getTeQuanListByLev = (level: number): VipPrivilegeRow[] =>
  vipPrivileges
    .rows()
    .filter(({ lev, remark }) => lev === level && remark !== '')
    .sort((a, b) => b.logo - a.logo || a.key - b.key);
