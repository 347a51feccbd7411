import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { CtrlBase } from '#framework';
import { type ClaimState, stateOf } from '#kit/claim/claimState';
import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '#tasks/AcvConst';

interface FestivalEvents {
  /** The state of a festival's sign-in has changed. */
  SCMD_19145: [signIn: RecvRecord<19145>];
  /** A festival's tasks have changed. */
  SCMD_19155: [tasks: RecvRecord<19155>];
  /** The festival's targets, or the player's progress towards them, have changed. */
  EVT3: [targets: RecvRecord<19425>];
}

type Target = RecvRecord<19425>['list'][number];

export const targetState = ({ finish_times, all_times, had_reward_times }: Target): ClaimState =>
  stateOf(finish_times >= all_times, had_reward_times > 0);

const hasClaimable = (rows: readonly { status: number }[]) => rows.some(({ status }) => status === ETaskState.finish);

/**
 * Controls the festival hub, and the sign-in, tasks and targets of all festivals, even if their pages are in another
 * hub.
 */
export class MidAutumnActivityCtrl extends CtrlBase<FestivalEvents> {
  private keptSignIn: RecvRecord<19145> | undefined;
  private keptTasks: RecvRecord<19155> | undefined;

  override regNetLit(): void {
    this.onReply(19145, this.keepSignIn);
    this.onReply(19146, this.signedIn);
    this.onReply(19155, this.keepTasks);
    this.onAccepted(19156, (reply) => this.changeTasks([{ id: reply.id, status: ETaskState.gain }]));
    this.onReply(19157, ({ list }) => this.changeTasks(list));
    this.onReply(19425, this.keepTargets);
    this.onReply(19426, ({ msg }) => this.showTips(msg));
  }

  override clearCtrlState(): void {
    this.keptSignIn = this.keptTasks = undefined;
  }

  /** Opens the festival hub, on the given tab if there is one. */
  selectTab(tab?: number): void {
    CalendarCtrl.gInst().hubs[EEnterType.midm].requestTab(tab);
    this.showView('midAutumnActivityUi');
  }

  /** Asks for a festival's sign-in. */
  send19145(activity_id: number): void {
    this.snMsg(19145, { activity_id });
  }

  /** Claims the reward for a day of the sign-in. */
  send19146(day: number): void {
    this.snMsg(19146, { day });
  }

  /** Asks for a festival's tasks. */
  send19155(activity_id: number): void {
    this.snMsg(19155, { activity_id });
  }

  /** Claims a task's reward. */
  send19156(id: number): void {
    this.snMsg(19156, { id });
  }

  /** Asks for the festival's targets and their rewards. */
  send19425(): void {
    this.snMsg(19425);
  }

  /** Claims a target's reward. */
  send19426(id: number): void {
    this.snMsg(19426, { id });
  }

  /**
   * Keeps the state of a sign-in if it is open. News of a closed sign-in must not replace the state of the open one.
   */
  private keepSignIn(signIn: RecvRecord<19145>): void {
    if (!CalendarCtrl.gInst().markPage(signIn, hasClaimable(signIn.list))) return;
    this.keptSignIn = signIn;
    this.sendEvent('SCMD_19145', signIn);
  }

  private signedIn(reply: RecvRecord<19146>): void {
    const signIn = this.keptSignIn;
    if (this.refused(reply) || !signIn) return;
    for (const row of signIn.list) if (row.day === reply.day) row.status = ETaskState.gain;
    this.keepSignIn(signIn);
  }

  private keepTasks(tasks: RecvRecord<19155>): void {
    if (!CalendarCtrl.gInst().markPage(tasks, hasClaimable(tasks.list), tasks.status > 0)) return;
    this.keptTasks = tasks;
    this.sendEvent('SCMD_19155', tasks);
  }

  private changeTasks(changes: readonly { id: number; status: number }[]): void {
    const tasks = this.keptTasks;
    if (!tasks) return;
    const list = tasks.list.map((task) => ({ ...task, ...changes.find(({ id }) => id === task.id) }));
    this.keepTasks({ ...tasks, list });
  }

  private keepTargets(targets: RecvRecord<19425>): void {
    const isRed = targets.list.some((target) => targetState(target) === 'claimable');
    if (CalendarCtrl.gInst().markPage(targets, isRed)) this.sendEvent('EVT3', targets);
  }
}
