import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/**
 * One version of an activity, and when it takes place. Its days are counted from the day on which the server opened,
 * which is day 1.
 */
export interface ActivityRow {
  unique_id: number;
  activity_id: number;
  /** The hub that shows the activity, as an `EEnterType`; 0 for none. */
  entrance: number;
  /** Activities of the same kind share one record on the client, so only one of them can run at a time. */
  kind: number;
  /** The day on which the activity starts for the first time. The server opened on day 1. */
  first_day: number;
  /** How many days the activity is open each time; 0 for ever. */
  days: number;
  /** How many days the activity stays in the list of activities after it has ended. */
  settle_days: number;
  /** How many days after its start the activity starts again; 0 if it takes place only once. */
  every: number;
  condition: { lev: number };
  /** The targets that players can reach, with their rewards, written as "[{value,reward key},...]". */
  rules: string;
  /** The rewards of the ranking for each range of ranks, written as "[{first rank,last rank,reward key},...]". */
  rules2: string;
}

export const activityRows = defineRows<ActivityRow>('activity_data_json', '2');

/** The rewards for targets and ranks, by reward key. */
export const activityRewards = defineRows<{ award: ConfigReward[] }>('activity_data_json', '3');
