import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { toGoal } from './campaignRules';
import { type OpGiftData, TaskStatus } from './HangupConst';
import type { HangupCtrl } from './HangupCtrl';

/** The tasks of a new player's first days. As long as they last, they replace the stage goal on the idle screen. */
export class OpeningGift {
  private data: OpGiftData | undefined;

  constructor(private readonly ctrl: HangupCtrl) {}

  clear(): void {
    this.data = undefined;
  }

  /** Handles the reply with all tasks of the opening gift. */
  rv14120({ end_time, task_list }: RecvRecord<14120>): void {
    const tasks = task_list.map((task) => ({
      ...toGoal(task, task.progress, task.max_progress),
      id: task.id,
      tName: task.name,
      status: task.status,
      items: task.award.map(({ base_id, quantity }) => ({ base_id, num: quantity })),
      tips: task.tips,
      isCur: false,
    }));
    this.show({ eTime: end_time, tasks });
  }

  /** Updates a single task of the opening gift. */
  rv14121({ id, progress, status }: RecvRecord<14121>): void {
    if (!this.data) return;
    const tasks = this.data.tasks.map((task) => (task.id === id ? { ...task, cVal: progress, status } : task));
    this.show({ ...this.data, tasks });
    this.ctrl.sendEvent('EVT4', this.data);
    if (tasks.every(({ status }) => status === TaskStatus.claimed)) this.askForGoal();
  }

  /** Claims a task's reward. */
  sd14122(id: number): void {
    NetMgr.gInst().sendMsg(14122, { id });
  }

  /** Fills the opening gift's window. */
  exeOpG(): void {
    if (this.data) this.ctrl.sendEvent('EVT6', this.data);
  }

  /** Shows the gift's entry while there is a task to do and time left. Otherwise hides it and closes the window. */
  exeHgUi(): void {
    const { ctrl, data } = this;
    if (!ctrl.baseInfo?.show_new_task) return;
    const isOn = data?.tasks.some(({ isCur }) => isCur) === true && data.eTime > NetMgr.gInst().getTime();
    ctrl.sendEvent('EVT5', isOn);
    if (isOn) ctrl.sendEvent('EVT3', data);
    else ctrl.closeView('opGiftUi');
  }

  /** Ends the opening gift when its time is up. */
  endWhenDue(): void {
    const isOver = this.data && this.data.eTime < NetMgr.gInst().getTime();
    if (!isOver || !this.ctrl.baseInfo?.show_new_task) return;
    this.exeHgUi();
    this.data = undefined;
    this.askForGoal();
  }

  /** Requests the campaign's state, whose next stage goal replaces the finished gift. */
  private askForGoal(): void {
    NetMgr.gInst().sendMsg(14101);
  }

  private show({ eTime, tasks }: OpGiftData): void {
    const sorted = tasks.toSorted((a, b) => a.status - b.status || a.id - b.id);
    const marked = sorted.map((task, index) => ({ ...task, isCur: index === 0 && task.status < TaskStatus.claimed }));
    this.data = { eTime, tasks: marked };
    this.exeHgUi();
  }
}
