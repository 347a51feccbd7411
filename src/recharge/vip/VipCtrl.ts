import { CtrlBase, RoleCtrl } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '#tasks/AcvConst';
import { vipTasks } from './tables';
import { type VipState, vipStateOf } from './vipRules';

const OPEN_LEVEL = 4;
export const VIP_SCENE = 'vip/vip_bg_1.jpg';

interface VipEvents {
  /** The VIP level or its tasks have changed. */
  SCMD_12401_EVT: [state: VipState];
}

/** Controls the VIP levels, which the player reaches by completing tasks. */
export class VipCtrl extends CtrlBase<VipEvents> {
  private reply: RecvRecord<12401> | undefined;

  override regNetLit(): void {
    this.onReply(12401, (reply) => {
      this.reply = reply;
      this.update();
    });
    this.onReply(12402, this.taskMoved);
    this.onAccepted(12403, this.taskClaimed);
    this.onReply(12404, this.refused);
    this.onAccepted(12405, () => this.send12401());
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(OPEN_LEVEL, () => this.send12401());
  }

  override clearCtrlState(): void {
    this.reply = undefined;
    MainCtrl.gInst().setFuncRedPointVisible(funcGroup.vip, false);
  }

  openVipUi(): void {
    this.showView('vipUi', ['vip.json', VIP_SCENE]);
  }

  /** Makes the VIP window the main screen, and closes the other views. Call this when `vipUi` has been created. */
  exeAfterVipUi(): void {
    MainCtrl.gInst().enterWindow('vipUi');
  }

  /** Requests the VIP level and its tasks. */
  send12401(): void {
    this.snMsg(12401);
  }

  /** Claims a task's reward. */
  send12403(taskId: number): void {
    this.snMsg(12403, { task_id: taskId });
  }

  /** Activates the next VIP level. */
  send12405(level: number): void {
    this.snMsg(12405, { vip_lev: level });
  }

  private taskMoved({ task_id, progress }: RecvRecord<12402>): void {
    const task = this.reply?.task_list.find((entry) => entry.task_id === task_id);
    if (task) task.progress = progress;
    if (task && progress >= (vipTasks.row(task_id)?.client_value ?? Infinity)) task.status = ETaskState.finish;
    this.update();
  }

  private taskClaimed(reply: RecvRecord<12403>): void {
    if (this.reply) this.reply.task_list = this.reply.task_list.filter(({ task_id }) => task_id !== reply.task_id);
    this.update();
  }

  private update(): void {
    if (!this.reply) {
      this.send12401();
      return;
    }
    const state = vipStateOf(this.reply);
    const isRed = state.task_list.some(({ status }) => status === ETaskState.finish);
    MainCtrl.gInst().setFuncRedPointVisible(funcGroup.vip, isRed);
    this.sendEvent('SCMD_12401_EVT', state);
  }
}
