import { assign } from '#engine/assign';
import { activityStatus, CtrlBase, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '../AcvConst';
import { RETURN_ACTIVITY } from './tables';

export type ReturnRewardInfo = RecvRecord<19350>;

/**
 * A task for a returning player whose go button leads to a place that only opens at level `opensAt`. From level `from`
 * on, a tap on the button says so.
 */
const EARLY_TASK = { id: 2011, from: 40, opensAt: 56 };

/** The rewards for a player who returns after a long absence. */
export class BackRwdCtrl extends CtrlBase<{ change: [] }> {
  /** The last reply; undefined while the activity is closed. */
  info: ReturnRewardInfo | undefined;

  override regNetLit(): void {
    this.onReply(19350, this.keepWelcome);
    this.onReply(19353, (changed) => {
      const { info } = this;
      if (!info) return;
      for (const task of info.task_list) if (task.id === changed.id) assign(task, changed);
      this.changed(info);
    });
    for (const id of [19351, 19352, 19354, 19355] as const) this.onReply(id, this.refused);
  }

  override clearCtrlState(): void {
    this.info = undefined;
  }

  get refusal(): string | undefined {
    return this.info ? undefined : '活动未开启';
  }

  opBackRwdUi(): void {
    if (!this.turnsAway(this.refusal)) this.showView('backRwd');
  }

  /** Requests the rewards for a returning player. Call this when `backRwd` has been created. */
  exeBackRwd(): void {
    this.sd19350(RETURN_ACTIVITY);
  }

  opBackDayRwdUi(): void {
    this.showView('backDayRwd');
  }

  /** Requests the rewards for a returning player. */
  sd19350(activity_id: number): void {
    this.snMsg(19350, { activity_id });
  }

  /** Claims the return gift. */
  sd19351(): void {
    this.snMsg(19351);
  }

  /** Claims the login reward of a day. */
  sd19352(day: number): void {
    this.snMsg(19352, { day });
  }

  /** Claims the reward of one of a returning player's tasks. */
  sd19354(id: number): void {
    this.snMsg(19354, { id });
  }

  /** Claims the box for having completed `reward_num` tasks. */
  sd19355(reward_num: number): void {
    this.snMsg(19355, { reward_num });
  }

  /** Opens the place where a task is done. Called for a tap on the task's go button. */
  clickLink({ id, link }: { id: number; link: number }): void {
    const { level } = RoleCtrl.gInst();
    if (id === EARLY_TASK.id && level >= EARLY_TASK.from && level < EARLY_TASK.opensAt) {
      this.showTips(`暂未开放，该玩法${EARLY_TASK.opensAt}级开放`);
      return;
    }
    const ways = GetWayCtrl.gInst();
    ways.getWayHandler(ways.getGetWayDataByKey(link), () => this.closeView('backRwd'));
  }

  private keepWelcome(info: ReturnRewardInfo): void {
    this.info = info.status === activityStatus.open || info.status === activityStatus.end ? info : undefined;
    this.changed(info);
    if (this.info) return;
    this.closeView('backDayRwd');
    this.closeView('backRwd');
  }

  private changed(info: ReturnRewardInfo): void {
    const rows = [...info.login_list, ...info.task_list, ...info.treasure_list];
    const isRed = info.is_reward === 0 || rows.some(({ status }) => status === ETaskState.finish);
    const until = info.status === activityStatus.open ? info.task_end_time : info.end_time;
    CityCtrl.gInst().setActivityBtn(EActivityId.backRwd, this.info !== undefined, { isRed, until });
    this.sendEvent('change');
  }
}
