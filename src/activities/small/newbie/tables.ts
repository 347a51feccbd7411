import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

interface NewbieActivity {
  id: number;
  /** How long the activity lasts, in seconds. It begins when the role is created. */
  time: number;
  task_number: number;
  task_list: string;
  extra_award: ConfigReward[];
}

export interface NewbieTask {
  id: number;
  /** An `EType`. It says where the task's go button leads, and what the task counts. */
  type: number;
  /** The task's title. "[0]" is replaced by the progress. */
  name: string;
  value: number;
  front_ward: ConfigReward[];
}

export const newbieActivities = defineRows<NewbieActivity>('new_data_json', '1');
export const newbieTasks = defineRows<NewbieTask>('new_data_json', '2');

export const newbieActivity = () => newbieActivities.row(1);

export const NewbieStatus = { doing: 0, claimable: 1, completed: 2, claimed: 3 } as const;
