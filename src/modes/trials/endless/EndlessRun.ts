import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import type { AssistChoice } from '#formation/records';
import { CtrlPart } from '#framework';
import { EntityMgr } from '#idle/EntityMgr';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { RecvRecord } from '#net/protocol';
import { type EndlessEvents, type EndlessRunTotal, EState } from './ETConst';
import type { ETCtrl } from './ETCtrl';
import { totalPay } from './endlessRules';

interface Batch {
  buffId: number;
  /** The stages that were won, and those still to be replayed. */
  won: number[];
  queue: number[];
  /** Whether the run goes on after it. */
  goesOn: boolean;
}

/** A run of the endless trial: the choice of a buff, the batch that the server fights, its replay and what follows. */
export class EndlessRun extends CtrlPart<EndlessEvents> {
  /** From the reply to a buff until the end of the last replay. */
  batch: Batch | undefined;
  /** The stage that is entered or replayed. */
  fightId = 0;
  /** The lent hero, for the first choice of a run. */
  private helpD: AssistChoice | undefined;

  constructor(private readonly trial: ETCtrl) {
    super(trial.model);
  }

  override regNetLit(): void {
    this.onReply(11033, (choice) => {
      // It was refused.
      if (choice.enter_id === 0) {
        this.closeView('eTBfUi');
        return;
      }
      this.setFightId(choice.enter_id);
      this.sendEvent('EVT0', choice);
      this.trial.runBegan();
    });
    this.onAccepted(11031, (reply) => this.startBatch(reply));
    this.onAccepted(11034, (reply) => this.enterStage(reply.id));
    this.onAccepted(11035, () => {
      if (!this.batch) return;
      this.batch.goesOn = false;
      this.cutReplay();
    });
  }

  /** The request for the next record may have been lost. */
  override finishAutoConnect(): void {
    if (this.batch) this.cutReplay();
  }

  override clearCtrlState(): void {
    this.batch = this.helpD = undefined;
    this.fightId = 0;
  }

  /** Whether a batch is on the fight scene. */
  get isShowing(): boolean {
    return this.batch !== undefined && FightCtrl.gInst().getFightType() === ERoundFightType.endlessTrial;
  }

  /** Begins a run, with the lent hero if any, or goes on with it: both lead to a choice of buffs. */
  opEBuffUi(pick?: AssistChoice): void {
    this.helpD = pick;
    this.showView('eTBfUi');
    this.snMsg(11033, this.assistFields);
  }

  choiceBuffId(buff_id: number): void {
    if (this.isUnderWay(11031, 11034) || this.isShowing) return;
    if (FightCtrl.gInst().gCanFight()) this.snMsg(11031, { ...this.assistFields, buff_id });
    else this.closeView('eTBfUi');
  }

  /** Lays the overlay over the replay. */
  opETFightUi(): void {
    if (!this.isShowing) return;
    this.showView('eTFightUi');
    this.closeView('eTBfUi');
  }

  /** Quits the run. */
  sd11035(): void {
    this.snMsg(11035, {});
  }

  /** Whether a run is under way that has not fought yet, so that its line-up may still change. */
  get isFresh(): boolean {
    const state = this.trial.endLsData;
    return state?.status === EState.fighting && this.fightId === state.sId;
  }

  /** Whether the last fight of the batch has been asked for. */
  isStageEmpty(): boolean {
    return !this.batch?.queue.length;
  }

  /** What the day has paid so far. */
  gAccuRw(): EndlessRunTotal {
    return totalPay(this.trial.endLsData?.psIds ?? []);
  }

  /** Shows what a run has paid that is over and whose end nobody has watched. */
  showPay(): void {
    if (!this.batch) BackpackCtrl.gInst().rewards.showHeld(Notice.endOfFight);
  }

  /** Asks for the next record of the batch, and tells whether there is one. */
  exeStageShow(): boolean {
    const id = this.batch?.queue[0];
    if (id) this.snMsg(11034, { id });
    return id !== undefined;
  }

  /** The batch has been watched, or skipped. */
  finishEtFight(isWatched: boolean): void {
    const { won = [], goesOn = false } = this.batch ?? {};
    FightCtrl.gInst().isShowEndless = false;
    this.batch = undefined;
    this.count(won);
    if (!isWatched) {
      this.trial.askState();
      return;
    }
    // Midnight may have ended the run meanwhile, and asking for its buffs would begin another.
    if (goesOn && this.trial.endLsData?.status === EState.fighting) {
      this.opEBuffUi();
      return;
    }
    this.trial.opLessUi();
    if (BackpackCtrl.gInst().rewards.gEndFightRw()) FightCtrl.gInst().results.showFightSuccess(true);
  }

  private get assistFields() {
    return { assist_role_id: this.helpD?.role_id ?? 0, assist_pos: this.helpD?.pos ?? 0 };
  }

  private startBatch({ ids, is_win, is_quit, buff_id }: RecvRecord<11031>): void {
    const queue = ids.map(({ id }) => id);
    if (queue.length === 0) return;
    const won = is_win === 1 ? [...queue] : queue.slice(0, -1);
    this.batch = { buffId: buff_id, won, queue, goesOn: is_win === 1 && !is_quit };
    this.exeStageShow();
  }

  private enterStage(id: number): void {
    const { batch } = this;
    if (!batch) return;
    batch.queue = batch.queue.filter((stage) => stage !== id);
    this.count(batch.won.filter((stage) => stage < id));
    this.setFightId(id);
  }

  private setFightId(stage: number): void {
    const state = this.trial.endLsData;
    this.fightId = stage;
    if (state) state.maxId = Math.max(state.maxId, stage - 1);
    this.sendEvent('EVT10');
  }

  private count(stages: readonly number[]): void {
    const state = this.trial.endLsData;
    if (state) state.psIds = [...new Set([...state.psIds, ...stages])];
    this.sendEvent('EVT11', this.gAccuRw());
  }

  /** Ends the batch's replay at once, be it before, in or between its records. */
  private cutReplay(): void {
    if (this.isShowing) EntityMgr.gInst().replay.fightPass(true);
    else {
      this.batch = undefined;
      this.trial.askState();
    }
  }
}
