import { activityStatus, openPlace, type Place, RoleCtrl } from '#framework';
import { Registry } from '#framework/core/Registry';
import type { Entrance } from '#framework/places';
import type { Amount } from '#items/tables';
import { NetMgr } from '#net/NetMgr';
import { CalendarCtrl } from './CalendarCtrl';
import { ACTIVITY_ENDED, EEnterType } from './DesenoActivityConst';
import { activityRows } from './tables';

/**
 * Functions that open the page of an activity, for activities that are in none of the three hubs. Features add theirs
 * in their modules.
 */
export const activityPages = new Registry<number, () => unknown>('the page of activity');

/**
 * Functions that return the rewards of an activity, by activity id. Only needed for activities whose rewards differ
 * from run to run.
 */
export const runRewards = new Registry<
  number,
  (start_time: number, openTime: number) => readonly { award: readonly Amount[] }[]
>('the rewards of activity');

const HUBS = {
  [EEnterType.swing]: 'giftHub',
  [EEnterType.midm]: 'festival',
  [EEnterType.propi]: 'luckBeast',
} satisfies Record<keyof CalendarCtrl['hubs'], Place>;

/**
 * Returns a function that checks whether the player can open a hub. It gives the reason for a refusal, or undefined if
 * the hub has a page at the moment.
 */
export const hubRefusal = (entrance: keyof CalendarCtrl['hubs']) => () =>
  CalendarCtrl.gInst().hubs[entrance].isLive ? undefined : ACTIVITY_ENDED;

function gives(activityId: number, itemId: number): boolean {
  const rewardsOf = runRewards.get(activityId);
  if (!rewardsOf) return true;
  const start = CalendarCtrl.gInst().getActDat(activityId)?.start_time ?? 0;
  const rewards = rewardsOf(start, NetMgr.gInst().getOpenServerTime());
  return rewards.some(({ award }) => award.some(({ base_id }) => base_id === itemId));
}

const runningOf = (ids: readonly number[]) =>
  ids.filter((id) => CalendarCtrl.gInst().getActivityStatus(id) === activityStatus.open);

function openPage(activityId: number): void {
  const calendar = CalendarCtrl.gInst();
  const entrance = calendar.getActDat(activityId)?.entrance;
  if (entrance === EEnterType.swing || entrance === EEnterType.midm || entrance === EEnterType.propi) {
    openPlace(HUBS[entrance]);
    calendar.hubs[entrance].sendEvent('visit', activityId);
  } else activityPages.get(activityId)?.();
}

/**
 * The reason why none of these activities can be opened. If the player's level is too low for all of them, the text
 * names the lowest level that is needed.
 */
function refusalOf(ids: readonly number[], itemId?: number): string {
  const ended = itemId === undefined ? ACTIVITY_ENDED : '暂无活动产出该道具';
  const levels = activityRows
    .rows()
    .flatMap(({ activity_id, condition }) => (ids.includes(activity_id) ? condition.lev : []));
  return RoleCtrl.gInst().levelRefusal(levels.sort((a, b) => a - b)[0] ?? 0) ?? ended;
}

/** The page of the first of these activities that is running. With `itemId`, the activity must also give that item. */
export function pageOf(ids: readonly number[], itemId?: number): Entrance {
  const find = () => runningOf(ids).find((id) => itemId === undefined || gives(id, itemId));
  return {
    open() {
      const id = find();
      if (id !== undefined) openPage(id);
    },
    refusal: () => (find() === undefined ? refusalOf(ids, itemId) : undefined),
  };
}
