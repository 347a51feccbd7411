/*
 * Connects the siege's battle pass and its activity with the server. The pass keeps its own state:
 * replies go into its setters, and its claims and purchases come back through the callbacks it is
 * given here. The activity is kept as the server last sent it, and single progress messages update
 * its tasks. Each change to the activity ends in the controller's `udAllRed`, which reads the red
 * state from here.
 */
import { assign } from '#engine/assign';
import { activityStatus } from '#framework/ComCt';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '#tasks/AcvConst';
import { ACTIVITY_BANNER, PASS_PICTURES } from './paintings';
import { SIEGE_ACTIVITY } from './SiegeConst';
import { SiegePart } from './SiegePart';
import { SiegePass } from './SiegePass';
import { passes, passTasksOf } from './tables';

/**
 * The claim request for each kind of task. The keys must match the `kinds` of the pass.
 */
const TASK_CLAIMS = { daily: 31892, week: 31890, month: 31891 } as const;

const PASS_LOOK = {
  ...PASS_PICTURES,
  offerDesc: "解锁高阶战令，激活专属奖励<font color='#ffba00'>+直升10级</font>",
  expItem: 30000010,
};

/** The siege's battle pass, and the activity that belongs to the siege. */
export class SiegeRewards extends SiegePart {
  /** The state of the activity; `undefined` while it is not running. */
  activity: RecvRecord<19410> | undefined;

  readonly pass = new SiegePass({
    kinds: ['daily', 'week', 'month'],
    rowOf: (id) => passes.row(id),
    // The term is ignored: a task is found by its kind and id alone.
    taskRowOf: (_term, kind, id) => passTasksOf(kind).find(({ task_id }) => task_id === id),
    lookOf: () => PASS_LOOK,
    claimLevel: (lev) => this.snMsg(31889, { lev }),
    claimTask: (kind, id) => this.snMsg(TASK_CLAIMS[kind], { id }),
    buyLevels: (num) => this.snMsg(31886, { num }),
    closeWindow: () => this.closeView('siegeZlSysUi'),
  });

  /**
   * False while no activity is running, since both lists then default to empty. One finished entry
   * in either is enough.
   */
  get isActivityRed(): boolean {
    const { task_list = [], progress_list = [] } = this.activity ?? {};
    return [...task_list, ...progress_list].some(({ status }) => status === ETaskState.finish);
  }

  override regNetLit(): void {
    const { pass } = this;
    this.onReply(31881, (state) => pass.setState(state));
    this.onReply(31882, (records) => pass.setRecords(records));
    this.onReply(31883, ({ lev_award }) => pass.setMarks(lev_award));
    this.onReply(31884, ({ week_tasks }) => pass.setTasks('week', week_tasks));
    this.onReply(31885, ({ month_tasks }) => pass.setTasks('month', month_tasks));
    this.onReply(31893, ({ daily_tasks }) => pass.setTasks('daily', daily_tasks));
    // The replies to claims and purchases only go to `refused`. They set no state here.
    for (const id of [31886, 31887, 31888, 31889, 31890, 31891, 31892, 19412, 19413] as const)
      this.onReply(id, this.refused);

    this.onReply(19410, (activity) => {
      // An activity that isn't open is dropped, which also clears its red dot and closes its
      // window.
      this.activity = activity.status === activityStatus.open ? activity : undefined;
      if (!this.activity) this.closeView('sgActRwdUi');
      this.ctrl.udAllRed();
    });
    this.onReply(19411, (progress) => {
      // Progress for an unknown task, or without a running activity, is ignored.
      const task = this.activity?.task_list.find(({ id }) => id === progress.id);
      if (task) assign(task, progress);
      // Has to follow the update, because it reads the tasks' `status`.
      this.ctrl.udAllRed();
    });
  }

  /**
   * `SiegeCtrl` calls this once the player's level is high enough for the siege.
   */
  override reqDataBeforeEnter(): void {
    this.exeSiegeSys();
    this.sd19410();
  }

  override clearCtrlState(): void {
    this.activity = undefined;
    // The pass object lives as long as the controller, so it is emptied, not replaced.
    this.pass.clear();
  }

  /** Asks for the battle pass, with its levels and tasks. Runs after `siegeZlSysUi` is created. */
  exeSiegeSys(): void {
    for (const id of [31881, 31882] as const) this.snMsg(id);
  }

  opActRwd(): void {
    this.showView('sgActRwdUi', [ACTIVITY_BANNER]);
  }

  /** Asks for the tasks and boxes of the siege's activity. */
  sd19410(): void {
    this.snMsg(19410, { activity_id: SIEGE_ACTIVITY });
  }

  claimTask(id: number): void {
    this.snMsg(19412, { id });
  }

  /**
   * A box is claimed by its `reward_num`, whereas a task is claimed by its id.
   */
  claimBox(reward_num: number): void {
    this.snMsg(19413, { reward_num });
  }

  /** Leads to the place where a task of the activity is done. */
  follow(link: number): void {
    const ways = GetWayCtrl.gInst();
    ways.getWayHandler(ways.getGetWayDataByKey(link), () => this.closeView('sgActRwdUi'));
  }
}
