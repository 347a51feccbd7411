import { type RunTimes, scheduledRun, timesFrom } from '#calendar/runs';
import { type ActivityRow, activityRows } from '#calendar/tables';
import { activityStatus } from '#framework/ComCt';
import { DAY, HOUR, midnightOf, refuse, type World } from '../core';
import { defineWorldState } from '../core/state';

/** One run of an activity. The names are those of the messages, so a reply can spread it. */
export interface Run extends RunTimes {
  activity_id: number;
  unique_id: number;
  entrance: number;
  status: number;
}

/** What a developer has put in the place of the schedule, by kind. It holds until `until`. */
const overrides = defineWorldState('calendar.overrides', () => ({
  byKind: {} as Record<number, RunTimes & { unique_id: number; until: number }>,
}));

/** By `unique_id`: the run at a time of an activity that keeps to another calendar than the server's own days. */
const calendars = new Map<number, (time: number) => RunTimes | undefined>();

/** For a feature that says itself when its activity runs. Its row still says for whom, and lasts when a developer opens it. */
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

/** Every run that is open or settling, whatever level it asks for. */
export const worldRuns = (world: World, time = world.now): Run[] =>
  activityRows.rows().flatMap((row) => {
    const times = timesOf(world, row, time);
    if (!times) return [];
    const status = time < times.end_time ? activityStatus.open : activityStatus.end;
    return { activity_id: row.activity_id, unique_id: row.unique_id, entrance: row.entrance, status, ...times };
  });

/** When a run that is listed at `time` next ends or leaves the list; a day later when none does sooner. */
export function nextEnd(world: World, time: number): number {
  const ends = worldRuns(world, time).flatMap(({ end_time, close_time }) => [end_time, close_time]);
  return Math.min(time + DAY, ...ends.filter((end) => end > time));
}

/** Tells a run from every other, also from the other runs of its row. */
export const runKey = ({ unique_id, start_time }: Run): string => `${unique_id}@${start_time}`;

/** The run with the start that a saved key gives it. */
export const runAsSaved = (key: string, run: Run): Run => ({ ...run, start_time: Number(key.split('@')[1]) });

/** Whether a saved key is this run's. Where clocks change, an older save has runs that began an hour off their midnight. */
export function isKeyOf(key: string, { unique_id, start_time }: Run): boolean {
  const [id, start = 0] = key.split('@').map(Number);
  if (id !== unique_id) return false;
  const isHourOff = Math.abs(start - start_time) === HOUR;
  return start === start_time || (isHourOff && [start, start_time].some((time) => time === midnightOf(time)));
}

export const isSameRun = (one: Run, other: Run): boolean =>
  one.unique_id === other.unique_id && isKeyOf(runKey(one), other);

/** Starts a fresh run now. `id` is an activity id, or the `unique_id` of one edition. */
export function openActivity(world: World, id: number): void {
  const rows = activityRows.rows();
  const row = rows.find(({ activity_id }) => activity_id === id) ?? activityRows.row(id) ?? refuse('没有这个活动');
  const { byKind } = overrides.of(world);
  // Two runs that began in the same second would share their state.
  const times = timesFrom(row, world.now - Number(byKind[row.kind]?.start_time === world.now));
  byKind[row.kind] = { unique_id: row.unique_id, ...times, until: times.close_time };
}

/** Ends a run now. With `settles` it stays listed for its row's settling days. */
export function endActivity(world: World, id: number, settles: boolean): void {
  const run = worldRuns(world).find(({ activity_id }) => activity_id === id) ?? refuse('活动未开启');
  const { unique_id, start_time } = run;
  const end_time = Math.min(world.now, run.end_time);
  const close_time = end_time + (settles ? run.close_time - run.end_time : 0);
  const kind = activityRows.row(unique_id)?.kind ?? id;
  overrides.of(world).byKind[kind] = { unique_id, start_time, end_time, close_time, until: run.close_time };
}
