import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { CountedDeed, Deed } from '#tasks/deeds';

/** What a task counts: a `CountedDeed`, or something that only festival tasks count. */
export type TaskKind =
  | CountedDeed
  | `fin_${'coin' | 'exp' | 'hero' | 'shenbing' | 'jinnang'}_dun`
  | 'add_active'
  | 'challenge_share'
  | 'play_skin_record'
  | 'coin_loss'
  | 'guild_contribution_consume';

export interface FestivalTask {
  task_id: number;
  /** The id of the activity that the task belongs to. */
  id: number;
  /** The first day on which the player can do the task. Day 1 is the day on which the activity starts. */
  day_start: number;
  /** The last day on which the player can do the task. */
  day_end: number;
  type: TaskKind;
  value: number;
  title: string;
  desc: string;
  /** The key of the get-way that the task's go button opens, or 0 if there is no button. */
  link: number;
  award: ConfigReward[];
}

export const festivalTasks = defineRows<FestivalTask>('activity_active_task_data_json', '1');

/** The sign-in's rewards. Only the server reads this table, and sends the rewards to the client. */
export const signInDays = defineRows<{ activity_id: number; day: number; award: ConfigReward[] }>(
  'activity_festival_data_json',
  '1',
);
/** The targets and their rewards. Only the server reads this table, and sends the targets to the client. */
export const festivalTargets = defineRows<{
  id: number;
  deed: Deed;
  target: number;
  desc: string;
  award: ConfigReward[];
}>('activity_festival_data_json', '2');
