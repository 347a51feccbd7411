import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

interface NewbieActivity {
  id: number;
  /** Seconds from the role's first day. */
  time: number;
  task_number: number;
  task_list: string;
  extra_award: ConfigReward[];
}

export interface NewbieTask {
  id: number;
  /** The link of its go button, and what it counts. */
  type: number;
  /** "[0]" is the progress. */
  name: string;
  value: number;
  front_ward: ConfigReward[];
}

export const newbieActivities = defineRows<NewbieActivity>('new_data_json', '1');
export const newbieTasks = defineRows<NewbieTask>('new_data_json', '2');

export const newbieActivity = () => newbieActivities.row(1);

export const NewbieStatus = { doing: 0, claimable: 1, completed: 2, claimed: 3 } as const;
