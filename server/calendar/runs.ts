import { type RunTimes, scheduledRun, timesFrom } from '#calendar/runs';
import { type ActivityRow, activityRows } from '#calendar/tables';
import { activityStatus } from '#framework/ComCt';
import { DAY, HOUR, midnightOf, refuse, type World } from '../core';
import { defineWorldState } from '../core/state';

/**
 * One run of an activity, from its opening to the closing of its page. The fields have the names that messages use, so
 * a reply can spread the whole object.
 */
export interface Run extends RunTimes {
  activity_id: number;
  unique_id: number;
  entrance: number;
  status: number;
}

/**
 * By `kind` of the activity's row: a run that a developer has opened or ended. It replaces the schedule until `until`.
 */
const overrides = defineWorldState('calendar.overrides', () => ({
  byKind: {} as Record<number, RunTimes & { unique_id: number; until: number }>,
}));

/**
 * By `unique_id`, for activities that don't follow the server's own days: a function that returns the activity's run at
 * a given time.
 */
const calendars = new Map<number, (time: number) => RunTimes | undefined>();

/**
 * Lets a feature decide when its activity is open. The activity's row still sets the required level, and how long the
 * activity lasts when a developer opens it.
 */
export const keepCalendar = (unique_id: number, runAt: (time: number) => RunTimes | undefined): void =>
  void calendars.set(unique_id, runAt);

function timesOf(world: World, row: ActivityRow, time: number): RunTimes | undefined {
  const override = overrides.of(world).byKind[row.kind];
  if (!override || time >= override.until) {
    const runAt = calendars.get(row.unique_id);
    return runAt ? runAt(time) : scheduledRun(row, world.openTime, time);
  }
  const { unique_id, start_time, end_time, close_time } = override;
  return unique_id === row.unique_id && time < close_time ? { start_time, end_time, close_time } : undefined;
}

/**
 * The present run of every activity, whatever level it requires. A run that has ended is included until its page
 * closes.
 */
export const worldRuns = (world: World, time = world.now): Run[] =>
  activityRows.rows().flatMap((row) => {
    const times = timesOf(world, row, time);
    if (!times) return [];
    const status = time < times.end_time ? activityStatus.open : activityStatus.end;
    return { activity_id: row.activity_id, unique_id: row.unique_id, entrance: row.entrance, status, ...times };
  });

/**
 * The next time after `time` at which an activity ends or its page closes. If nothing does within a day, this is a day
 * after `time`.
 */
export function nextEnd(world: World, time: number): number {
  const ends = worldRuns(world, time).flatMap(({ end_time, close_time }) => [end_time, close_time]);
  return Math.min(time + DAY, ...ends.filter((end) => end > time));
}

/** A key for one run of an activity. No other run has the same key, not even one with the same row. */
export const runKey = ({ unique_id, start_time }: Run): string => `${unique_id}@${start_time}`;

/** This run, but with the start time from a saved key. */
export const runAsSaved = (key: string, run: Run): Run => ({ ...run, start_time: Number(key.split('@')[1]) });

/**
 * Whether a saved key belongs to this run. The start may differ by an hour, because in time zones with daylight saving
 * older saves have runs that start an hour off midnight.
 */
export function isKeyOf(key: string, { unique_id, start_time }: Run): boolean {
  const [id, start = 0] = key.split('@').map(Number);
  if (id !== unique_id) return false;
  const isHourOff = Math.abs(start - start_time) === HOUR;
  return start === start_time || (isHourOff && [start, start_time].some((time) => time === midnightOf(time)));
}

export const isSameRun = (one: Run, other: Run): boolean =>
  one.unique_id === other.unique_id && isKeyOf(runKey(one), other);

/** Opens an activity now. `id` is an activity id, or the `unique_id` of one of the activity's rows. */
export function openActivity(world: World, id: number): void {
  const rows = activityRows.rows();
  const row = rows.find(({ activity_id }) => activity_id === id) ?? activityRows.row(id) ?? refuse('没有这个活动');
  const { byKind } = overrides.of(world);
  // Two runs that start in the same second would share their state, so start this one a second earlier.
  const times = timesFrom(row, world.now - Number(byKind[row.kind]?.start_time === world.now));
  byKind[row.kind] = { unique_id: row.unique_id, ...times, until: times.close_time };
}

/** Ends an activity now. With `settles`, its page stays open for claims for as many days as its row says. */
export function endActivity(world: World, id: number, settles: boolean): void {
  const run = worldRuns(world).find(({ activity_id }) => activity_id === id) ?? refuse('活动未开启');
  const { unique_id, start_time } = run;
  const end_time = Math.min(world.now, run.end_time);
  const close_time = end_time + (settles ? run.close_time - run.end_time : 0);
  const kind = activityRows.row(unique_id)?.kind ?? id;
  overrides.of(world).byKind[kind] = { unique_id, start_time, end_time, close_time, until: run.close_time };
}
