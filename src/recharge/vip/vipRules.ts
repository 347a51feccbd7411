import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '#tasks/AcvConst';
import { tasksOfLevel, type VipPrivilegeRow, type VipTaskRow, vipLevels, vipPrivileges } from './tables';

export type VipTask = VipTaskRow & { progress: number; status: number };

export interface VipState {
  vip_lv: number;
  /** The same as `vip_lv` at the top. */
  next_level: number;
  /** How many tasks lead to the next level, and how many are claimed. */
  task_num: number;
  num: number;
  task_list: VipTask[];
}

/** A task that the server does not list has been claimed. */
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

/** What the window tells of a level: its office first, then its privileges. */
export const getTeQuanListByLev = (level: number): VipPrivilegeRow[] =>
  vipPrivileges
    .rows()
    .filter(({ lev, remark }) => lev === level && remark !== '')
    .sort((a, b) => b.logo - a.logo || a.key - b.key);
