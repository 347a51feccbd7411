import { rankBandsOf, scheduledRun, targetsOf } from '#calendar/runs';
import { type ActivityRow, activityRewards, activityRows } from '#calendar/tables';
import { type Filling, fill, keyedBy, type References } from '#content/build/tables';
import { daysAfter } from '#engine/time/calendar';

type Required = 'unique_id' | 'activity_id' | 'first_day' | 'days';
type Entry = Pick<ActivityRow, Required> & Partial<Omit<ActivityRow, 'condition'>> & { lev?: number };

/** The days on which activities are checked for clashes: enough for schedules with different periods to coincide. */
const CHECKED_DAYS = Array.from({ length: 730 }, (_, day) => day);
/** From this id on, all ids with the same hundreds (801 and 802, say) are one activity, offered in different hubs. */
const FIRST_FAMILY = 800;

/** Whether the activity ever opens by itself. Those that only a developer can open start centuries from now. */
export const isScheduled = ({ first_day }: ActivityRow): boolean => first_day <= CHECKED_DAYS.length;

function check(row: ActivityRow, needs: References): void {
  needs.that(row.every === 0 || (row.days > 0 && row.days + row.settle_days <= row.every), 'its runs overlap');
  for (const { rewardKey } of rankBandsOf(row)) needs.row(activityRewards, rewardKey);
  for (const { id } of targetsOf(row)) needs.row(activityRewards, id);
  for (const other of activityRows.rows()) {
    if (other.kind !== row.kind || other.unique_id >= row.unique_id) continue;
    const day = CHECKED_DAYS.find((day) => [row, other].every((one) => scheduledRun(one, 0, daysAfter(0, day))));
    needs.that(day === undefined, `it meets ${other.unique_id}, of the same kind, on day ${(day ?? 0) + 1}`);
  }
}

/** Puts activities on the calendar, from any feature's `*.tables.ts`. */
export function schedule(entries: readonly Entry[]): Filling {
  const rows = entries.map(({ lev = 0, ...entry }): ActivityRow => {
    const id = entry.activity_id;
    const kind = id < FIRST_FAMILY ? id : id - (id % 100);
    return { entrance: 0, kind, settle_days: 0, every: 0, rules: '', rules2: '', condition: { lev }, ...entry };
  });
  return fill(
    activityRows,
    keyedBy(rows, ({ unique_id }) => unique_id),
    check,
  );
}
