import { CtrlBase, EFunOpenLevel, openPlace, RoleCtrl, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { MainCtrl } from '#hub/main/MainCtrl';
import { HangupCtrl } from '#idle/HangupCtrl';
import { LevelledPass } from '#kit/pass/LevelledPass';
import type { RecvRecord } from '#net/protocol';
import { ETaskState, TaskTab } from './AcvConst';
import { DAILY_LINKS, LINKS, type Route } from './links';
import { lookOf, PASS_BUTTONS, taskRowOf } from './pass/battlePass';
import { passes } from './pass/tables';
import { achievements, dailyTasks } from './tables';

interface AcvEvents {
  /** The achievements, the daily tasks, their boxes or the battle pass have changed. */
  change: [];
  /** The open tasks window should show another tab. */
  EVT15: [page: number];
}

const isClaimable = ({ status }: { status: number }) => status === ETaskState.finish;

/** Updates a goal's progress, and tells whether this has just completed the goal. A claimed goal stays claimed. */
function advance(entry: { progress: number; status: number }, progress: number, target: number): boolean {
  const finishes = entry.status === ETaskState.doing && progress >= target;
  entry.progress = progress;
  if (finishes) entry.status = ETaskState.finish;
  return finishes;
}

/** Handles achievements, daily tasks with their boxes and the battle pass, and opens the place where a goal is done. */
export class AcvCtrl extends CtrlBase<AcvEvents> {
  /** The achievements; undefined until the first reply. */
  acvDt: RecvRecord<12501>['achieve_list'] | undefined;
  /** The daily tasks; undefined until the first reply. */
  taskDt: RecvRecord<30501>['task_list'] | undefined;
  /** The activity points and boxes of the daily tasks; undefined until the first reply. */
  activity: RecvRecord<30505> | undefined;
  /** The tab with which the tasks window opens. */
  acvPage: number = TaskTab.daily;

  readonly pass = new LevelledPass({
    kinds: ['week', 'month'],
    rowOf: (kind) => passes.row(kind),
    taskRowOf,
    lookOf,
    claimLevel: (lev) => this.snMsg(19129, { lev }),
    claimTask: (period, id) => this.snMsg(period === 'week' ? 19130 : 19131, { id }),
    buyLevels: (num) => this.snMsg(19126, { num }),
    claimWeeklyGift: () => this.snMsg(19128),
    closeWindow: () => this.closeView('achieveActUi'),
  });

  override regNetLit(): void {
    this.onReply(12501, ({ achieve_list }) => {
      this.acvDt = achieve_list;
      this.changed();
    });
    this.onReply(12502, this.achievementMoved);
    this.onAccepted(12503, (reply) => {
      this.acvDt = this.acvDt?.filter(({ id }) => id !== reply.id);
      this.changed();
    });
    this.onReply(30501, ({ task_list, ...activity }) => {
      this.taskDt = task_list;
      this.setActivity(activity);
    });
    this.onReply(30502, this.taskMoved);
    this.onAccepted(30503, (reply) => this.markClaimed(this.taskOf(reply.task_id)));
    this.onAccepted(30504, (reply) => this.markClaimed(this.activity?.active_list[reply.index - 1]));
    this.onReply(30505, this.setActivity);

    this.onReply(19121, (state) => this.pass.setState(state));
    this.onReply(19122, (records) => this.pass.setRecords(records));
    this.onReply(19123, ({ lev_award }) => this.pass.setMarks(lev_award));
    this.onReply(19124, ({ week_tasks }) => this.pass.setTasks('week', week_tasks));
    this.onReply(19125, ({ month_tasks }) => this.pass.setTasks('month', month_tasks));
    for (const id of [19126, 19127, 19128, 19129, 19130, 19131] as const) this.onReply(id, this.refused);
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.dailyTask, () => {
      for (const id of [12501, 30501, 19121, 19122] as const) this.snMsg(id);
    });
  }

  override clearCtrlState(): void {
    this.acvDt = this.taskDt = this.activity = undefined;
    this.acvPage = TaskTab.daily;
    this.pass.clear();
  }

  onPassChanged(): void {
    const { isOpen, state, isRed } = this.pass;
    for (const { kind, button } of PASS_BUTTONS)
      CityCtrl.gInst().setActivityBtn(button, isOpen && state?.id === kind, { isRed });
    this.changed();
  }

  /** Claims an achievement. */
  send12503(id: number): void {
    this.snMsg(12503, { id });
  }

  /** Claims a daily task. */
  send30503(task_id: number): void {
    this.snMsg(30503, { task_id });
  }

  /** Claims a box of the daily tasks. Boxes are counted from 0. */
  send30504(box: number): void {
    this.snMsg(30504, { index: box + 1 });
  }

  /** A text that says at which level the tasks open; undefined once they are open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(EFunOpenLevel.dailyTask, `${EFunOpenLevel.dailyTask}级解锁`);
  }

  /** Opens the tasks window on a tab. If the window is already open, it switches to that tab. */
  openAcvAct(page: number = TaskTab.daily): void {
    if (this.turnsAway(this.refusal)) return;
    this.acvPage = page;
    const isOpen = ViewMgr.gInst().viewIsVisible('achieveActUi');
    this.showView('achieveActUi');
    if (isOpen) this.sendEvent('EVT15', page);
  }

  /** Requests the achievements and the battle pass. Call this when `achieveActUi` has been created. */
  exeAcvAct(): void {
    this.snMsg(12501);
    if (this.pass.isOpen) for (const id of [19121, 19122] as const) this.snMsg(id);
  }

  /** Whether an achievement can be claimed. */
  gHvGain(): boolean {
    return this.acvDt?.some(isClaimable) ?? false;
  }

  /** Whether a daily task, or a box for doing daily tasks, can be claimed. */
  gHvGainTsk(): boolean {
    return [...(this.taskDt ?? []), ...(this.activity?.active_list ?? [])].some(isClaimable);
  }

  /** Whether the task buttons have a red dot. */
  gHvGainAct(): boolean {
    return this.gHvGain() || this.gHvGainTsk() || this.pass.isRed;
  }

  /** Opens the place where a goal with this link (`EType`) is done. */
  jumpToFunc(type: number): void {
    this.follow(LINKS[type]);
  }

  /** Opens the place where a daily task is done. */
  taskGoFunc(taskId: number): void {
    this.follow(DAILY_LINKS[taskId]);
  }

  private follow(route: Route = []): void {
    openPlace(route.at(-1), () => {
      this.closeView('achieveActUi');
      for (const screen of route.slice(0, -1)) openPlace(screen);
    });
  }

  private taskOf(id: number) {
    return this.taskDt?.find(({ task_id }) => task_id === id);
  }

  private achievementMoved({ id, progress }: RecvRecord<12502>): void {
    const row = achievements.row(id);
    if (!this.acvDt || !row) return;
    const entry = this.acvDt.find((each) => each.id === id);
    if (!entry) this.acvDt.push({ id, progress, status: Number(progress >= row.client_value) });
    else if (advance(entry, progress, row.client_value)) {
      this.showActTips(false, row.name, () => this.acvDt?.some((each) => each.id === id && isClaimable(each)) ?? false);
    }
    this.changed();
  }

  private taskMoved({ task_id, progress }: RecvRecord<30502>): void {
    const entry = this.taskOf(task_id);
    const row = dailyTasks.row(task_id);
    if (entry && row && advance(entry, progress, row.value)) {
      this.showActTips(true, row.name, () => this.taskOf(task_id)?.status === ETaskState.finish);
    }
    this.changed();
  }

  private setActivity(activity: RecvRecord<30505>): void {
    this.activity = activity;
    this.changed();
  }

  private markClaimed(entry: { status: number } | undefined): void {
    if (entry) entry.status = ETaskState.gain;
    this.changed();
  }

  private showActTips(isTask: boolean, name: string, isNews: () => boolean): void {
    if (RoleCtrl.gInst().level <= EFunOpenLevel.dailyTask) return;
    MainCtrl.gInst().tellAfterFight(() => this.showUpView('achieveActTipsUi')?.show(isTask, name, isNews));
  }

  private changed(): void {
    this.sendEvent('change');
    CityCtrl.gInst().setAchieveActRed(this.gHvGainAct());
    HangupCtrl.gInst().setAchieveActRed(this.gHvGainAct());
  }
}
