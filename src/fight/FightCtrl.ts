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

/** What `gCanFight` is asked about. */
export const FightGate = { fight: 0, record: 1 } as const;

/** Requests for stored fights. */
const RECORD_REQUESTS = [14009, 14044, 14045, 14047, 14292] as const;

const replay = () => ReplayScheduler.gInst();

/** The gate through which every fight reaches the screen, and from which control goes back to its feature. */
export class FightCtrl extends CtrlBase<FightEvents> {
  override readonly model = new FightModel();
  readonly results = new FightResults(this);
  /** The record being shown or just ended, until its result view closes. */
  record: FightRecord | undefined;
  /** While an endless trial is on the screen, its next record continues there. */
  isShowEndless = false;
  private fightType: number = Type.none;
  /** The record plays again for a result view, which waits for its end. */
  private isPlayedAgain = false;
  /** The next fight of a match is on its way. */
  private isBetweenFights = false;
  /** What was open when a fight was last asked for, until it is over. */
  private openAtRequest: ViewUiBase[] = [];
  /** Whether a fight has been asked for and not been answered. */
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

  /** A replay ends without its hand-back, which would only open views for a player who has left. */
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
   * The gate before a request for a fight or a record, and no mere question: it tells the player why not, but for a second
   * tap on the same button, or else expects the fight and notes what is open. So call it right before the request.
   */
  gCanFight(mode: number = FightGate.fight): boolean {
    if (mode === FightGate.fight && this.isAskedFor()) return false;
    const league = fightPort.matchingLeague();
    const isBusy = this.isOnScreen || this.isFightComing(mode);
    const [beforeFight, beforeRecord] = isBusy
      ? ['当前有一场战斗正在进行中', '战斗中无法查看录像']
      : league
        ? [`当前正在${league}匹配中`, `${league}匹配中无法查看录像`]
        : [];
    GlobalCtrl.gInst().showErrorMsg(mode === FightGate.record ? beforeRecord : beforeFight);
    if (beforeFight) return false;
    if (mode === FightGate.fight) this.expectFight();
    return true;
  }

  /** A fight is about to be asked for, and what is open now has led to it. */
  expectFight(): void {
    this.openAtRequest = ViewMgr.gInst().systemViews;
    this.isAskedFor = NetMgr.gInst().watchAnswers();
  }

  /** The formation that was opened for a fight is saved: tells whether the fight may follow. A second save has none. */
  followsSave(): boolean {
    if (this.isOnScreen || this.isAskedFor()) return false;
    this.expectFight();
    return true;
  }

  /** Asks for a stored fight, which is played when it arrives. */
  lookRecord(recordId: int64): void {
    if (this.gCanFight(FightGate.record)) this.snMsg(14009, { record_id: recordId });
  }

  /** Asks for a stored fight of a feature that keeps its own. */
  send14047(recordId: int64, type: number): void {
    if (!this.gCanFight(FightGate.record)) return;
    const isMirrored = type === Type.kflolVd && fightPort.isMirrorLeague();
    this.snMsg(14047, { record_id: recordId, type: isMirrored ? Type.xslolVd : type });
  }

  /** Asks for the statistics of a stored fight. */
  sd14013(recordId: int64): void {
    this.snMsg(14013, { record_id: recordId });
  }

  /** Plays a record again, as a stored one: by default the held one. */
  replayCurRoundFight(record = this.record): void {
    if (!record || replay().getIsFighting()) return;
    this.record = { ...record, record_type: 1 };
    this.isPlayedAgain = true;
    this.executeShowRoundFight(this.record);
  }

  /** Ends the replay of a result that the player has left by the bar. */
  leaveReplay(): void {
    if (this.isPlayedAgain && !isOnTab('fight')) replay().fightPass(true);
  }

  /** The statistics of a stored fight, or of the held record. */
  showFightCountUi(stats: FightStats | undefined = this.record): void {
    if (!stats?.hero_stat.length) return;
    this.showView('fightCountUi');
    this.sendEvent('INIT_COUNT_UI_EVT', sideStatistics(stats, true), sideStatistics(stats, false));
    this.selectCountStatus(1);
  }

  selectCountStatus(tab: number): void {
    this.sendEvent('SELECT_COUNT_EVT', tab);
  }

  /** The skip rule. A refusal tells the player what it takes. */
  getIsJump(): boolean {
    const allowed = maySkip(this.record, RoleCtrl.gInst().getRoleInfo());
    if (!allowed) this.showTips(`达到${SKIP_LEVEL}级或者首充后才能跳过哦`);
    return allowed;
  }

  /** The replay has ended: the screen that it began on comes back, and its feature takes over. */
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

  /** Ends a match, which may have waited for its next record. */
  endMatch(): void {
    this.comeBack();
    this.fightType = Type.none;
  }

  /** Ends the stay on the fight's scene. */
  private comeBack(): void {
    const overlay = fightModes.get(this.fightType)?.overlay;
    const screens = MainCtrl.gInst().uncover();
    // Not before: that may have opened the campaign anew, and with it the overlay.
    if (overlay) this.closeView(overlay);
    // A live fight has changed what its screens show.
    ViewMgr.gInst().renew(this.getIsRecord() ? screens.filter(({ isStale }) => isStale) : screens);
    this.openAtRequest = [];
    this.isBetweenFights = false;
  }

  /** An `ERoundFightType`; `none` between fights. */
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
    // Who has asked for a stored fight and left is not taken back to it.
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
    // The campaign's fight also goes on unseen, or beneath an open chat.
    if (!isStored(record) && record.type !== Type.hangup) this.closeChallenge();
    this.executeShowRoundFight(record);
    this.isShowEndless = record.type === Type.endlessTrial;
    mode?.arrived?.();
  }

  private executeShowRoundFight(record: FightRecord): void {
    this.fightType = record.type;
    replay().startRoundFight(record, isPassShownAtStart(record, RoleCtrl.gInst().level));
    // The campaign's fight is asked for on its own tab.
    const isAwaitedHere = record.type !== Type.hangup && !this.hasPlayerLeft();
    if (isStored(record) || isOnTab('fight') || isAwaitedHere) {
      MainCtrl.gInst().cover({ withDialogs: isStored(record) });
    }
  }

  private get isOnScreen(): boolean {
    return replay().getIsFighting() || this.isBetweenFights || hubPort.isMarching();
  }

  /** Of two fights that are on their way the later one would be dropped, and a match would then wait for it for ever. */
  private isFightComing(mode: number): boolean {
    return fightPort.isMatchComing() || (mode === FightGate.fight && this.isUnderWay(...RECORD_REQUESTS));
  }

  /** Whether the player has gone elsewhere since the fight, or the match that it belongs to, was asked for. */
  private hasPlayerLeft(): boolean {
    const screens = this.openAtRequest.filter(({ viewId }) => viewId !== 'mainUpUi');
    return screens.length > 0 && screens.every(({ isDestroyed }) => isDestroyed);
  }

  /** The cards and formations that have led to a fight are done with. What has been opened since stays. */
  private closeChallenge(): void {
    for (const { viewId, isDestroyed, isMainDown } of this.openAtRequest) {
      const isChallenge = !isMainDown || viewId === 'embattleUi' || viewId === 'comEmbattleUi';
      if (viewId && !isDestroyed && isChallenge) this.closeView(viewId);
    }
  }
}
