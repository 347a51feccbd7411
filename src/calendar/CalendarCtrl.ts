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
  /** A push has changed or removed the row of an activity. */
  UPDATE_ACTIVITY_SINGLE_EVT: [activityId: number];
  /** The list has changed in any way. */
  change: [];
  /** A push has told that activities have begun or are over. */
  turned: [];
}

/** What asks for an activity's own data when it enters the list. The features' modules bring the rows. */
export const activityRequests = new Registry<number, (activityId: number) => void>('the activity');

/** The activity registry: the server's list of timed activities, and the hubs that show them. */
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

  /** Takes the whole list of activities. */
  scmd19002Handler({ activity_list }: RecvRecord<19002>): void {
    const before = this.list;
    this.list = activity_list;
    // What closed while the connection was down is asked once more, so that its owner hears of it.
    const gone = before.filter(({ activity_id }) => !this.getActDat(activity_id));
    for (const { activity_id } of [...gone, ...activity_list]) this.updateSingleActivity(activity_id);
    this.listChanged();
  }

  /** Takes activities that have come, changed or gone. */
  scmd19003Handler({ activity_list }: RecvRecord<19003>): void {
    let hasTurned = false;
    for (const row of activity_list) {
      const held = this.getActDat(row.activity_id);
      const isListed = row.status === activityStatus.open || row.status === activityStatus.end;
      const isNews = held ? held.status !== row.status || held.start_time !== row.start_time : isListed;
      if (held && isListed) assign(held, row);
      else if (held) this.list = this.list.filter((other) => other !== held);
      else if (isListed) this.list.push({ ...row });
      if (held) this.sendEvent('UPDATE_ACTIVITY_SINGLE_EVT', row.activity_id);
      // Not every page follows the list: the owner hears from the answer that the activity has begun or is over.
      if (isNews) this.updateSingleActivity(row.activity_id);
      hasTurned ||= isNews;
    }
    this.listChanged();
    if (hasTurned) this.sendEvent('turned');
  }

  updateSingleActivity(activityId: number): void {
    activityRequests.get(activityId)?.(activityId);
  }

  /** An `activityStatus`; `close2` when the activity does not exist for this player. */
  getActivityStatus(activityId: number): number {
    const level = RoleCtrl.gInst().getRoleInfo()?.lev ?? Number.POSITIVE_INFINITY;
    const row = this.list.find(
      ({ activity_id, start_time }) =>
        activity_id === activityId && level >= (this.getAcCfg3(activityId, start_time)?.condition.lev ?? 0),
    );
    return row?.status ?? activityStatus.close2;
  }

  /** Whether its tab or entry shows. */
  exists(activityId: number): boolean {
    return this.getActivityStatus(activityId) !== activityStatus.close2;
  }

  /** For a draw, a purchase or a claim: false, after a tip, unless the activity is open. */
  checkOpen(activityId: number): boolean {
    const isOpen = this.getActivityStatus(activityId) === activityStatus.open;
    if (!isOpen) this.showTips(ACTIVITY_ENDED);
    return isOpen;
  }

  /** Its row of the list, whatever level it asks for. */
  getActDat(activityId: number): ActivityInfo | undefined {
    return this.list.find(({ activity_id }) => activity_id === activityId);
  }

  /** The hub of an entrance. An entrance without one withdraws the activity from every hub. */
  getAcModel(entrance: number, activityId: number): ActivityHubModel | undefined {
    const hubs: Partial<Record<number, ActivityHubModel>> = this.hubs;
    if (!hubs[entrance]) for (const hub of Object.values(this.hubs)) hub.setPage(activityId, false);
    return hubs[entrance];
  }

  /** What an owner says after each reply: whether the page is live in the reply's hub, and its dot. Gives `isLive`. */
  markPage(
    { entrance, activity_id, status }: Pick<ActivityInfo, 'entrance' | 'activity_id' | 'status'>,
    isRed = false,
    isLive = status === activityStatus.open,
  ): boolean {
    const hub = this.getAcModel(entrance, activity_id);
    // Its last run may have been in another.
    for (const other of Object.values(this.hubs)) if (other !== hub) other.setPage(activity_id, false);
    hub?.setPage(activity_id, isLive, isRed);
    return isLive;
  }

  getAcCfg(uniqueId: number): ActivityRow | undefined {
    return activityRows.row(uniqueId);
  }

  /** The row whose schedule has a run that starts at that time. */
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

  /** The rank bands of a run. */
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
