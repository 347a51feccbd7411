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
  /** The stages of the batch that were won. */
  won: number[];
  /** The stages of the batch that are still to be replayed. */
  queue: number[];
  /** Whether the run continues after this batch. */
  goesOn: boolean;
}

/**
 * A run of the endless trial. The player chooses a buff, the server fights a batch of stages, and the client replays
 * them.
 */
export class EndlessRun extends CtrlPart<EndlessEvents> {
  /** The current batch, from the reply to the choice of a buff until the last replay has ended. */
  batch: Batch | undefined;
  /** The stage that comes next, or that is being replayed. */
  fightId = 0;
  /** The lent hero for this run. The server needs it with the first choice of a buff. */
  private helpD: AssistChoice | undefined;

  constructor(private readonly trial: ETCtrl) {
    super(trial.model);
  }

  override regNetLit(): void {
    this.onReply(11033, (choice) => {
      // The server has refused to offer buffs.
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

  /** Ends the replay, since the request for the next record may have been lost. */
  override finishAutoConnect(): void {
    if (this.batch) this.cutReplay();
  }

  override clearCtrlState(): void {
    this.batch = this.helpD = undefined;
    this.fightId = 0;
  }

  /** Whether the fight scene shows the replay of a batch. */
  get isShowing(): boolean {
    return this.batch !== undefined && FightCtrl.gInst().getFightType() === ERoundFightType.endlessTrial;
  }

  /** Begins or continues a run, and opens the choice of a buff. `pick` is the lent hero for a new run. */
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

  /** Opens the overlay with the run's state and its buttons over the replay. */
  opETFightUi(): void {
    if (!this.isShowing) return;
    this.showView('eTFightUi');
    this.closeView('eTBfUi');
  }

  /** Quits the run. */
  sd11035(): void {
    this.snMsg(11035, {});
  }

  /** Whether a run has begun but no stage has been fought yet. Until then the player can still change the line-up. */
  get isFresh(): boolean {
    const state = this.trial.endLsData;
    return state?.status === EState.fighting && this.fightId === state.sId;
  }

  /** Whether no further record of the batch is left to ask for. */
  isStageEmpty(): boolean {
    return !this.batch?.queue.length;
  }

  /** The sum of today's rewards so far. */
  gAccuRw(): EndlessRunTotal {
    return totalPay(this.trial.endLsData?.psIds ?? []);
  }

  /** Shows the rewards of a run that has ended while the player was elsewhere. */
  showPay(): void {
    if (!this.batch) BackpackCtrl.gInst().rewards.showHeld(Notice.endOfFight);
  }

  /** Asks for the next record of the batch. Returns false if there is none. */
  exeStageShow(): boolean {
    const id = this.batch?.queue[0];
    if (id) this.snMsg(11034, { id });
    return id !== undefined;
  }

  /**
   * Ends the batch after its replay. `isWatched` says whether the player was on the fight's tab when the replay ended.
   */
  finishEtFight(isWatched: boolean): void {
    const { won = [], goesOn = false } = this.batch ?? {};
    FightCtrl.gInst().isShowEndless = false;
    this.batch = undefined;
    this.count(won);
    if (!isWatched) {
      this.trial.askState();
      return;
    }
    // Check the state first: midnight may have ended the run, and asking for buffs would begin another.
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

  /** Ends the batch's replay at once, or the batch itself if no replay is showing. */
  private cutReplay(): void {
    if (this.isShowing) EntityMgr.gInst().replay.fightPass(true);
    else {
      this.batch = undefined;
      this.trial.askState();
    }
  }
}
