import { activityStatus, openPlace, type Place, RoleCtrl } from '#framework';
import { Registry } from '#framework/core/Registry';
import type { Entrance } from '#framework/places';
import { CalendarCtrl } from './CalendarCtrl';
import { ACTIVITY_ENDED, EEnterType } from './DesenoActivityConst';
import { activityRows } from './tables';

/** What opens the page of an activity that lies in none of the three hubs. The features' modules bring the rows. */
export const activityPages = new Registry<number, () => unknown>('the page of activity');

const HUBS = {
  [EEnterType.swing]: 'giftHub',
  [EEnterType.midm]: 'festival',
  [EEnterType.propi]: 'luckBeast',
} satisfies Record<keyof CalendarCtrl['hubs'], Place>;

/** Why a hub can't be opened: it has no page. */
export const hubRefusal = (entrance: keyof CalendarCtrl['hubs']) => () =>
  CalendarCtrl.gInst().hubs[entrance].isLive ? undefined : ACTIVITY_ENDED;

const runningOf = (ids: readonly number[]) =>
  ids.find((id) => CalendarCtrl.gInst().getActivityStatus(id) === activityStatus.open);

function openPage(activityId: number): void {
  const calendar = CalendarCtrl.gInst();
  const entrance = calendar.getActDat(activityId)?.entrance;
  if (entrance === EEnterType.swing || entrance === EEnterType.midm || entrance === EEnterType.propi) {
    openPlace(HUBS[entrance]);
    calendar.hubs[entrance].sendEvent('visit', activityId);
  } else activityPages.get(activityId)?.();
}

/** None is listed below the lowest of their levels. */
function refusalOf(ids: readonly number[]): string {
  const levels = activityRows
    .rows()
    .flatMap(({ activity_id, condition }) => (ids.includes(activity_id) ? condition.lev : []));
  return RoleCtrl.gInst().levelRefusal(levels.sort((a, b) => a - b)[0] ?? 0) ?? ACTIVITY_ENDED;
}

/** The page of the first of these activities that runs, wherever the calendar has it now. */
export const pageOf = (ids: readonly number[]): Entrance => ({
  open() {
    const id = runningOf(ids);
    if (id !== undefined) openPage(id);
  },
  refusal: () => (runningOf(ids) === undefined ? refusalOf(ids) : undefined),
});
