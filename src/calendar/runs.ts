import { daysAfter, daysBetween } from '#engine/time/calendar';
import { type ActivityRow, activityRewards } from './tables';

/** The end time of activities that never end: the highest time that a message can hold. */
const FOR_EVER = 2 ** 31 - 1;

export interface RunTimes {
  start_time: number;
  end_time: number;
  close_time: number;
}

/** When an activity that starts at `start_time` ends, and when it disappears from the list of activities. */
export function timesFrom({ days, settle_days }: ActivityRow, start_time: number): RunTimes {
  const after = (count: number) => (days === 0 ? FOR_EVER : Math.min(daysAfter(start_time, count), FOR_EVER));
  return { start_time, end_time: after(days), close_time: after(days + settle_days) };
}

/** The times of an activity, if it is in the activity list at the time `now`. `openTime` is when the server opened. */
export function scheduledRun(row: ActivityRow, openTime: number, now: number): RunTimes | undefined {
  const today = daysBetween(openTime, now) + 1;
  if (today < row.first_day) return undefined;
  const firstDay = row.every > 0 ? today - ((today - row.first_day) % row.every) : row.first_day;
  const times = timesFrom(row, daysAfter(openTime, firstDay - 1));
  return now < times.close_time ? times : undefined;
}

/** Reads the numbers of each record in a text such as "[{1,1,5}, {2,10,6}]". */
const recordsOf = (text: string) =>
  (text.match(/\{[^}]*\}/g) ?? []).map((record) => (record.match(/\d+/g) ?? []).map(Number));

const awardOf = (key: number) => activityRewards.row(key)?.award ?? [];

export const rankBandsOf = ({ rules2 }: ActivityRow) =>
  recordsOf(rules2).map(([rank1 = 0, rank2 = 0, rewardKey = 0]) => ({
    rank1,
    rank2,
    rewardKey,
    rewardList: awardOf(rewardKey),
  }));

export const targetsOf = ({ rules }: ActivityRow) =>
  recordsOf(rules).map(([client_value = 0, id = 0]) => ({ client_value, id, award: awardOf(id) }));
