import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** One edition of an activity, and the server days on which it runs. */
export interface ActivityRow {
  unique_id: number;
  activity_id: number;
  /** The hub that shows it (`EEnterType`); 0 for none. */
  entrance: number;
  /** Activities of one kind share their record on the client, so only one of them runs at a time. */
  kind: number;
  /** The server day on which the first run opens. */
  first_day: number;
  /** How long a run is open; 0 is for ever. */
  days: number;
  /** How long a run stays listed after its end. */
  settle_days: number;
  /** The days from one run's start to the next; 0 runs once. */
  every: number;
  condition: { lev: number };
  /** Targets: "[{value,reward key},...]". */
  rules: string;
  /** Rank bands: "[{first rank,last rank,reward key},...]". */
  rules2: string;
}

export const activityRows = defineRows<ActivityRow>('activity_data_json', '2');

/** What the targets and the rank bands pay. */
export const activityRewards = defineRows<{ award: ConfigReward[] }>('activity_data_json', '3');
