import { assign } from '#engine/assign';
import { activityStatus, CtrlBase, RoleCtrl } from '#framework';
import { Registry } from '#framework/core/Registry';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { ActivityHubModel } from './ActivityHubModel';
import { ACTIVITY_ENDED, EEnterType } from './DesenoActivityConst';
import { rankBandsOf, scheduledRun, targetsOf } from './runs';
import { type ActivityRow, activityRewards, activityRows } from './tables';

export type ActivityInfo = RecvRecord<19002>['activity_list'][number];

interface CalendarEvents {
  /** The server has changed an activity, or has removed it from the list of activities. */
  UPDATE_ACTIVITY_SINGLE_EVT: [activityId: number];
  /** The list of activities has changed in any way. */
  change: [];
  /**
   * Some activities have just started or ended. Not raised when the server sends the whole list, as it does after a
   * login.
   */
  turned: [];
}

/**
 * Functions that request an activity's data from the server, by activity id. They are called for every activity when
 * the whole list arrives, and for a single one when it starts or ends. Features add theirs in their modules.
 */
export const activityRequests = new Registry<number, (activityId: number) => void>('the activity');

/** Keeps the server's list of timed activities, and the hubs that show their pages. */
export class CalendarCtrl extends CtrlBase<CalendarEvents> {
  private list: ActivityInfo[] = [];
  readonly hubs = {
    [EEnterType.swing]: new ActivityHubModel(EActivityId.singDrinking),
    [EEnterType.midm]: new ActivityHubModel(EActivityId.zhongqiuActivity),
    [EEnterType.propi]: new ActivityHubModel(EActivityId.propitiousActivity),
  };

  override regNetLit(): void {
    this.onReply(19002, this.scmd19002Handler);
    this.onReply(19003, this.scmd19003Handler);
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(19002);
  }

  override clearCtrlState(): void {
    this.list = [];
    for (const hub of Object.values(this.hubs)) hub.clear();
  }

  /** Replaces the list of activities. */
  scmd19002Handler({ activity_list }: RecvRecord<19002>): void {
    const before = this.list;
    this.list = activity_list;
    // Activities may have ended while the connection was down. Request their data once more, so that their features
    // notice.
    const gone = before.filter(({ activity_id }) => !this.getActDat(activity_id));
    for (const { activity_id } of [...gone, ...activity_list]) this.updateSingleActivity(activity_id);
    this.listChanged();
  }

  /** Adds, updates and removes single activities. */
  scmd19003Handler({ activity_list }: RecvRecord<19003>): void {
    let hasTurned = false;
    for (const row of activity_list) {
      const held = this.getActDat(row.activity_id);
      const isListed = row.status === activityStatus.open || row.status === activityStatus.end;
      let isNews = isListed;
      if (held) isNews = held.status !== row.status || held.start_time !== row.start_time;
      if (held && isListed) assign(held, row);
      else if (held) this.list = this.list.filter((other) => other !== held);
      else if (isListed) this.list.push({ ...row });
      if (held) this.sendEvent('UPDATE_ACTIVITY_SINGLE_EVT', row.activity_id);
      // Some features don't watch the list of activities. They only learn from the reply to this request that their
      // activity has started or ended.
      if (isNews) this.updateSingleActivity(row.activity_id);
      hasTurned ||= isNews;
    }
    this.listChanged();
    if (hasTurned) this.sendEvent('turned');
  }

  updateSingleActivity(activityId: number): void {
    activityRequests.get(activityId)?.(activityId);
  }

  /** The state of an activity, as an `activityStatus`. It is `close2` if the activity doesn't exist for this player. */
  getActivityStatus(activityId: number): number {
    const level = RoleCtrl.gInst().getRoleInfo()?.lev ?? Number.POSITIVE_INFINITY;
    const row = this.list.find(
      ({ activity_id, start_time }) =>
        activity_id === activityId && level >= (this.getAcCfg3(activityId, start_time)?.condition.lev ?? 0),
    );
    return row?.status ?? activityStatus.close2;
  }

  /** Whether an activity exists for this player, so that its tab or entrance should be shown. */
  exists(activityId: number): boolean {
    return this.getActivityStatus(activityId) !== activityStatus.close2;
  }

  /** Whether an activity is open; if not, a tip says so. Call this before a draw, a purchase or a claim. */
  checkOpen(activityId: number): boolean {
    const isOpen = this.getActivityStatus(activityId) === activityStatus.open;
    if (!isOpen) this.showTips(ACTIVITY_ENDED);
    return isOpen;
  }

  /**
   * The activity's entry in the server's list of activities. Unlike `getActivityStatus`, this ignores the player's
   * level.
   */
  getActDat(activityId: number): ActivityInfo | undefined {
    return this.list.find(({ activity_id }) => activity_id === activityId);
  }

  /**
   * The hub that shows an activity; `entrance` is an `EEnterType`. If no hub shows the activity, this removes its page
   * from all hubs.
   */
  getAcModel(entrance: number, activityId: number): ActivityHubModel | undefined {
    const hubs: Partial<Record<number, ActivityHubModel>> = this.hubs;
    if (!hubs[entrance]) for (const hub of Object.values(this.hubs)) hub.setPage(activityId, false);
    return hubs[entrance];
  }

  /**
   * Updates an activity's page in the hub that the server's reply names. Features call this after each reply about
   * their activity. Returns `isLive`.
   */
  markPage(
    { entrance, activity_id, status }: Pick<ActivityInfo, 'entrance' | 'activity_id' | 'status'>,
    isRed = false,
    isLive = status === activityStatus.open,
  ): boolean {
    const hub = this.getAcModel(entrance, activity_id);
    // Remove the page from the other hubs, since one of them may have shown it before.
    for (const other of Object.values(this.hubs)) if (other !== hub) other.setPage(activity_id, false);
    hub?.setPage(activity_id, isLive, isRed);
    return isLive;
  }

  getAcCfg(uniqueId: number): ActivityRow | undefined {
    return activityRows.row(uniqueId);
  }

  /** The table row for the version of an activity that starts at `startTime`. */
  getAcCfg3(activityId: number, startTime: number): ActivityRow | undefined {
    const openTime = NetMgr.gInst().getOpenServerTime();
    return activityRows
      .rows()
      .find(
        (row) => row.activity_id === activityId && scheduledRun(row, openTime, startTime)?.start_time === startTime,
      );
  }

  getRewardDataByKey(rewardKey: number) {
    return activityRewards.row(rewardKey);
  }

  /** The rewards of an activity's ranking, for each range of ranks. */
  getRkAwrdDt(uniqueId: number) {
    const row = this.getAcCfg(uniqueId);
    return row && rankBandsOf(row);
  }

  getTargetRewardDataById(uniqueId: number) {
    const row = this.getAcCfg(uniqueId);
    return row && targetsOf(row);
  }

  private listChanged(): void {
    for (const hub of Object.values(this.hubs)) hub.keepOnly((id) => this.getActDat(id) !== undefined);
    this.sendEvent('change');
  }
}
