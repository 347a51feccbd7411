import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { CountedDeed, Deed } from '#tasks/deeds';

/** What a task counts: a deed, or something that only these tasks ask for. */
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
  /** The activity. */
  id: number;
  /** The days of the run on which it counts, from 1. */
  day_start: number;
  day_end: number;
  type: TaskKind;
  value: number;
  title: string;
  desc: string;
  /** The get-way of its go button; 0 for none. */
  link: number;
  award: ConfigReward[];
}

export const festivalTasks = defineRows<FestivalTask>('activity_active_task_data_json', '1');

/** The client gets these two from the server. */
export const signInDays = defineRows<{ activity_id: number; day: number; award: ConfigReward[] }>(
  'activity_festival_data_json',
  '1',
);
export const festivalTargets = defineRows<{
  id: number;
  deed: Deed;
  target: number;
  desc: string;
  award: ConfigReward[];
}>('activity_festival_data_json', '2');
