import { CtrlBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { type ClaimState, stateOf } from '#kit/claim/claimState';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { NewbieStatus, newbieActivity } from './tables';

type Tasks = RecvRecord<31101>;

interface NewbieEvents {
  /** The tasks or the final reward have changed. */
  EVT1: [];
}

/** Controls a new player's three tasks, and the final reward for completing them all. */
export class MxActCtrl extends CtrlBase<NewbieEvents> {
  /** The state of the tasks and of the final reward. */
  tData: Tasks | undefined;

  override regNetLit(): void {
    this.onReply(31101, this.uptTaskDat);
    this.onReply(31102, (push) => this.changeTask(push));
    this.onReply(31103, (push) => this.change(push));
    this.onAccepted(31104, (reply) => this.changeTask({ id: reply.id, status: NewbieStatus.claimed }));
    this.onAccepted(31105, () => this.change({ reward_extra: 1 }));
  }

  override reqDataBeforeEnter(): void {
    this.send31101();
  }

  override clearCtrlState(): void {
    this.tData = undefined;
  }

  /** The state of the final reward, which can be claimed once all tasks are complete. */
  get finalState(): ClaimState {
    const { finish_num = 0, reward_extra = 0 } = this.tData ?? {};
    return stateOf(finish_num === newbieActivity()?.task_number, reward_extra === 1);
  }

  openMxActUi(): void {
    this.showView('newbieActivityUi');
  }

  /** Asks for the newbie tasks. */
  send31101(): void {
    this.snMsg(31101);
  }

  /** Claims a newbie task. */
  send31104(id: number): void {
    this.snMsg(31104, { id });
  }

  /** Claims the final reward. */
  send31105(): void {
    this.snMsg(31105);
  }

  private changeTask(changes: Partial<Tasks['task_list'][number]>): void {
    const task_list = this.tData?.task_list.map((task) => (task.id === changes.id ? { ...task, ...changes } : task));
    this.change({ task_list });
  }

  private change(changes: Partial<Tasks>): void {
    if (this.tData) this.uptTaskDat({ ...this.tData, ...changes });
    else this.send31101();
  }

  private uptTaskDat(tasks: Tasks): void {
    this.tData = tasks;
    const until = tasks.end_time;
    const isRed =
      this.finalState === 'claimable' || tasks.task_list.some(({ status }) => status === NewbieStatus.claimable);
    CityCtrl.gInst().setActivityBtn(EActivityId.noobActivities, until > NetMgr.gInst().getTime(), { isRed, until });
    this.sendEvent('EVT1');
  }
}
