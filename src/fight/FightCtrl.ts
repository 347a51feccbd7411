import { CtrlBase, GlobalCtrl, RoleCtrl, ViewMgr, type ViewUiBase } from '#framework';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { hubPort } from '#hub/hubPort';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import type { int64 } from '#net/protocol';
import { ERoundFightType as Type } from './FightConst';
import { type FightEvents, FightModel } from './FightModel';
import { FightResults } from './FightResults';
import { fightPort } from './fightPort';
import { fightModes } from './handBack';
import { isOnTab } from './mainFrame';
import { isPassShownAtStart, isStored, maySkip, SKIP_LEVEL } from './passRules';
import type { FightRecord, FightStats } from './record';
import { ReplayScheduler } from './replay/ReplayScheduler';
import { sideStatistics } from './statistics';

/** What a caller of `gCanFight` wants to see: a live fight or a stored record. */
export const FightGate = { fight: 0, record: 1 } as const;

/** The requests that ask for a stored fight. */
const RECORD_REQUESTS = [14009, 14044, 14045, 14047, 14292] as const;

const replay = () => ReplayScheduler.gInst();

/** Receives every fight and has it replayed, then hands control back to the feature that the fight belongs to. */
export class FightCtrl extends CtrlBase<FightEvents> {
  override readonly model = new FightModel();
  readonly results = new FightResults(this);
  /** The record being replayed. After the replay it is kept until the result view closes. */
  record: FightRecord | undefined;
  /** An endless trial is on the screen. Its next record continues on the same scene. */
  isShowEndless = false;
  private fightType: number = Type.none;
  /** The current replay was started from a result view, which is shown again afterwards. */
  private isPlayedAgain = false;
  /** One fight of a match has ended, and the next has not arrived yet. */
  private isBetweenFights = false;
  /** The views that were open when the player asked for the current fight. */
  private openAtRequest: ViewUiBase[] = [];
  /** Whether the server has not yet answered the last request for a fight. */
  private isAskedFor = () => false;

  override regNetLit(): void {
    this.onReply(14002, this.recvFightFrame);
    this.onReply(14014, (stats) => {
      if (this.isAwaited) this.showFightCountUi(stats);
    });
    for (const id of [14009, 14013] as const) {
      this.onReply(id, this.refused);
    }
  }

  /**
   * Stops a replay without handing control back to the fight's feature, which would open views although the player has
   * left the game.
   */
  override clearCtrlState(): void {
    replay().stop();
    this.record = undefined;
    this.isShowEndless = this.isPlayedAgain = this.isBetweenFights = false;
    this.fightType = Type.none;
    this.openAtRequest = [];
    this.isAskedFor = () => false;
    this.results.clear();
  }

  /**
   * Whether a fight or a record may be requested now. If not, a tip says why, unless an earlier request for a fight is
   * still unanswered. Call this right before the request: for a live fight it also notes the open views.
   */
  gCanFight(mode: number = FightGate.fight): boolean {
    if (mode === FightGate.fight && this.isAskedFor()) return false;
    const obstacle = this.obstacleTo(mode);
    if (obstacle) {
      GlobalCtrl.gInst().showErrorMsg(obstacle);
      return false;
    }
    if (mode === FightGate.fight) this.expectFight();
    return true;
  }

  /**
   * Notes which views have led to the fight. When it arrives, the dialogs and formations among them are closed. Call
   * this when a fight is about to be requested.
   */
  expectFight(): void {
    this.openAtRequest = ViewMgr.gInst().systemViews;
    this.isAskedFor = NetMgr.gInst().watchAnswers();
  }

  /**
   * Whether to request the fight now that its formation has been saved. After a second save the answer is no, since the
   * fight has already been requested.
   */
  followsSave(): boolean {
    if (this.isOnScreen || this.isAskedFor()) return false;
    this.expectFight();
    return true;
  }

  /** Requests a stored fight, which is replayed when it arrives. */
  lookRecord(recordId: int64): void {
    if (this.gCanFight(FightGate.record)) this.snMsg(14009, { record_id: recordId });
  }

  /** Requests a stored fight from a feature that keeps its own records. */
  send14047(recordId: int64, type: number): void {
    if (!this.gCanFight(FightGate.record)) return;
    const isMirrored = type === Type.kflolVd && fightPort.isMirrorLeague();
    this.snMsg(14047, { record_id: recordId, type: isMirrored ? Type.xslolVd : type });
  }

  /** Requests the statistics of a stored fight. */
  sd14013(recordId: int64): void {
    this.snMsg(14013, { record_id: recordId });
  }

  /** Plays a record again, as if it were a stored fight. Without an argument it replays the current record. */
  replayCurRoundFight(record = this.record): void {
    if (!record || replay().getIsFighting()) return;
    this.record = { ...record, record_type: 1 };
    this.isPlayedAgain = true;
    this.executeShowRoundFight(this.record);
  }

  /** Ends a replay that was started from a result view, if the player has gone to another main tab. */
  leaveReplay(): void {
    if (this.isPlayedAgain && !isOnTab('fight')) replay().fightPass(true);
  }

  /** Shows the statistics of a stored fight. Without an argument it shows those of the current record. */
  showFightCountUi(stats: FightStats | undefined = this.record): void {
    if (!stats?.hero_stat.length) return;
    this.showView('fightCountUi');
    this.sendEvent('INIT_COUNT_UI_EVT', sideStatistics(stats, true), sideStatistics(stats, false));
    this.selectCountStatus(1);
  }

  selectCountStatus(tab: number): void {
    this.sendEvent('SELECT_COUNT_EVT', tab);
  }

  /** Whether the player may skip the fight. If not, a tip says what the player needs for it. */
  getIsJump(): boolean {
    const allowed = maySkip(this.record, RoleCtrl.gInst().getRoleInfo());
    if (!allowed) this.showTips(`达到${SKIP_LEVEL}级或者首充后才能跳过哦`);
    return allowed;
  }

  /** The replay has ended: brings back the screen that the fight began on, and hands control to the fight's feature. */
  executeFinishFight(skipped = false): void {
    const mode = fightModes.get(this.fightType);
    const isRecord = this.getIsRecord();
    this.isBetweenFights = !isRecord && mode?.goesOn?.({ skipped }) === true;
    if (this.isBetweenFights) return;
    const isWatched = isOnTab('fight');
    const { isPlayedAgain } = this;
    this.isPlayedAgain = false;
    this.comeBack();
    if (!isRecord) mode?.handBack?.({ ctrl: this, skipped, won: this.getIsFightSuccess(), isWatched });
    else if (!isPlayedAgain) mode?.watched?.();
    this.fightType = Type.none;
    fightPort.offerChallenge();
    GuideCtrl.gInst().goOnSoon();
  }

  /** Ends a match, even one that still waits for its next record. */
  endMatch(): void {
    this.comeBack();
    this.fightType = Type.none;
  }

  /** Leaves the fight's scene and brings back the screens that it covered. */
  private comeBack(): void {
    const overlay = fightModes.get(this.fightType)?.overlay;
    const screens = MainCtrl.gInst().uncover();
    // uncover() may reopen the campaign, and with it the overlay. So close the overlay only afterwards.
    if (overlay) this.closeView(overlay);
    // After a live fight, renew all screens, since their content is out of date. After a stored fight, renew only those
    // that are marked as stale.
    ViewMgr.gInst().renew(this.getIsRecord() ? screens.filter(({ isStale }) => isStale) : screens);
    this.openAtRequest = [];
    this.isBetweenFights = false;
  }

  /** An `ERoundFightType`. It is `none` while no fight is on. */
  getFightType(): number {
    return this.fightType;
  }

  isArenaFight(): boolean {
    return this.fightType === Type.arena;
  }

  isStillEndlessFight(): boolean {
    return this.fightType === Type.endlessTrial && !fightPort.isEndlessOver();
  }

  getIsFightSuccess(): boolean {
    return this.record?.result === 1;
  }

  getIsRecord(): boolean {
    return this.record !== undefined && isStored(this.record);
  }

  recvFightFrame(record: FightRecord): void {
    if (replay().getIsFighting() || record.role_list.length === 0) return;
    // If the player has left the screen that requested a stored fight, drop the fight.
    if (isStored(record) && this.isUnderWay(...RECORD_REQUESTS) && !this.isAwaited) return;
    const mode = fightModes.get(record.type);
    if (!isStored(record) && mode?.isAwaited?.() === false) return;
    this.record = record;
    this.isBetweenFights = false;
    if (this.isShowEndless && record.type === Type.endlessTrial) {
      this.fightType = record.type;
      replay().enterRemainEndlessRoundFight(record);
      return;
    }
    // A campaign fight closes nothing: it may run unseen or beneath an open chat.
    if (!isStored(record) && record.type !== Type.hangup) this.closeChallenge();
    this.executeShowRoundFight(record);
    this.isShowEndless = record.type === Type.endlessTrial;
    mode?.arrived?.();
  }

  private executeShowRoundFight(record: FightRecord): void {
    this.fightType = record.type;
    replay().startRoundFight(record, isPassShownAtStart(record, RoleCtrl.gInst().level));
    // A campaign fight covers only the campaign's own tab. On any other tab it runs unseen.
    const isAwaitedHere = record.type !== Type.hangup && !this.hasPlayerLeft();
    if (isStored(record) || isOnTab('fight') || isAwaitedHere) {
      MainCtrl.gInst().cover({ withDialogs: isStored(record) });
    }
  }

  /** The tip that says why no fight or record can be shown now; undefined if one can. */
  private obstacleTo(mode: number): string | undefined {
    const isRecord = mode === FightGate.record;
    if (this.isOnScreen || this.isFightComing(mode)) {
      return isRecord ? '战斗中无法查看录像' : '当前有一场战斗正在进行中';
    }
    const league = fightPort.matchingLeague();
    if (!league) return undefined;
    return isRecord ? `${league}匹配中无法查看录像` : `当前正在${league}匹配中`;
  }

  private get isOnScreen(): boolean {
    return replay().getIsFighting() || this.isBetweenFights || hubPort.isMarching();
  }

  /**
   * Whether another fight is on its way. If so, refuse a new request: the record that arrives second would be dropped,
   * and its match would wait for it forever.
   */
  private isFightComing(mode: number): boolean {
    return fightPort.isMatchComing() || (mode === FightGate.fight && this.isUnderWay(...RECORD_REQUESTS));
  }

  /** Whether the player has left the screens from which the fight, or its match, was requested. */
  private hasPlayerLeft(): boolean {
    const screens = this.openAtRequest.filter(({ viewId }) => viewId !== 'mainUpUi');
    return screens.length > 0 && screens.every(({ isDestroyed }) => isDestroyed);
  }

  /** Closes the dialogs and formations that led to the fight. Views that were opened later stay. */
  private closeChallenge(): void {
    for (const { viewId, isDestroyed, isMainDown } of this.openAtRequest) {
      const isChallenge = !isMainDown || viewId === 'embattleUi' || viewId === 'comEmbattleUi';
      if (viewId && !isDestroyed && isChallenge) this.closeView(viewId);
    }
  }
}
