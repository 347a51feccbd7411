import { activityStatus, CtrlBase, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '../AcvConst';
import { RETURN_ACTIVITY } from './tables';

export type ReturnRewardInfo = RecvRecord<19350>;

const BUTTON = EActivityId.backRwd;
/** This task is handed out before its place opens. */
const EARLY_TASK = { id: 2011, from: 40, opensAt: 56 };

/** The rewards of a player who has come back. */
export class BackRwdCtrl extends CtrlBase<{ change: [] }> {
  /** Absent while the activity is closed. */
  info: ReturnRewardInfo | undefined;

  override regNetLit(): void {
    this.onReply(19350, this.rv19350);
    this.onReply(19353, (changed) => {
      const { info } = this;
      if (!info) return;
      for (const task of info.task_list) if (task.id === changed.id) Object.assign(task, changed);
      this.changed(info);
    });
    for (const id of [19351, 19352, 19354, 19355] as const) this.onReply(id, this.refused);
  }

  override clearCtrlState(): void {
    this.info = undefined;
  }

  opBackRwdUi(): void {
    if (this.info) this.showView('backRwd');
    else this.showTips('活动未开启');
  }

  /** After `backRwd` is created. */
  exeBackRwd(): void {
    this.sd19350(RETURN_ACTIVITY);
  }

  opBackDayRwdUi(): void {
    this.showView('backDayRwd');
  }

  sd19350(activity_id: number): void {
    this.snMsg(19350, { activity_id });
  }

  /** Claims the return gift. */
  sd19351(): void {
    this.snMsg(19351);
  }

  /** Claims a login day. */
  sd19352(day: number): void {
    this.snMsg(19352, { day });
  }

  /** Claims a task. */
  sd19354(id: number): void {
    this.snMsg(19354, { id });
  }

  /** Claims a box. */
  sd19355(reward_num: number): void {
    this.snMsg(19355, { reward_num });
  }

  /** The go button of a task. */
  clickLink({ id, link }: { id: number; link: number }): void {
    const { level } = RoleCtrl.gInst();
    if (id === EARLY_TASK.id && level >= EARLY_TASK.from && level < EARLY_TASK.opensAt) {
      this.showTips(`暂未开放，该玩法${EARLY_TASK.opensAt}级开放`);
      return;
    }
    const ways = GetWayCtrl.gInst();
    this.closeView('backRwd');
    ways.getWayHandler(ways.getGetWayDataByKey(link));
  }

  private rv19350(info: ReturnRewardInfo): void {
    const city = CityCtrl.gInst();
    if (info.status !== activityStatus.open && info.status !== activityStatus.end) {
      this.info = undefined;
      city.setAcivityBtnRed(BUTTON, false);
      city.delAcivityBtn(BUTTON);
      this.closeView('backRwd');
      return;
    }
    city.addAcivityBtn(BUTTON);
    city.setAcivityBtnTime(BUTTON, info.status === activityStatus.open ? info.task_end_time : info.end_time);
    this.info = info;
    this.changed(info);
  }

  private changed({ is_reward, login_list, task_list, treasure_list }: ReturnRewardInfo): void {
    const waits = [...login_list, ...task_list, ...treasure_list].some(({ status }) => status === ETaskState.finish);
    CityCtrl.gInst().setAcivityBtnRed(BUTTON, is_reward === 0 || waits);
    this.sendEvent('change');
  }
}
