import { CtrlBase, GlobalCtrl, RoleCtrl } from '#framework';
import { HangupCtrl } from '#idle/HangupCtrl';
import type { int64 } from '#net/protocol';
import { EntityMgr } from '#render/EntityMgr';
import { ERoundFightType as Type } from './FightConst';
import { type FightEvents, FightModel } from './FightModel';
import { FightResults } from './FightResults';
import { fightModes, fightPort, type HandBack, returnTo } from './handBack';
import { backToIdleView, hideIdleView, selectTab } from './mainFrame';
import { isPassShownAtStart, isStored, maySkip } from './passRules';
import type { FightRecord, FightStats } from './record';
import { sideStatistics } from './statistics';

/** What `gCanFight` is asked about. */
export const FightGate = { fight: 0, record: 1 } as const;

const replay = () => EntityMgr.gInst().replay;

/** The gate through which every fight reaches the screen, and from which control goes back to its feature. */
export class FightCtrl extends CtrlBase<FightEvents> {
  override readonly model = new FightModel();
  readonly results = new FightResults(this);
  /** The record being shown or just ended, until its result view closes. */
  record: FightRecord | undefined;
  /** While an endless trial is on the screen, its next record continues there. */
  isShowEndless = false;
  private fightType: number = Type.none;
  /** Opens again the offer whose showcase is playing. */
  private reopenOffer: (() => void) | undefined;

  override regNetLit(): void {
    this.onReply(14002, this.recvFightFrame);
    this.onReply(14014, this.showFightCountUi);
    for (const id of [14009, 14013] as const) {
      this.onReply(id, this.refused);
    }
  }

  /** A replay ends without its hand-back, which would only open views for a player who has left. */
  override clearCtrlState(): void {
    replay().stop();
    this.record = this.reopenOffer = undefined;
    this.isShowEndless = false;
    this.fightType = Type.none;
  }

  /** Whether a fight or a record may be asked for. When not, the player is told why. */
  gCanFight(mode: number = FightGate.fight): boolean {
    const league = fightPort.matchingLeague();
    const isBusy = replay().getIsFighting() || HangupCtrl.gInst().ischanllaging;
    const [beforeFight, beforeRecord] = isBusy
      ? ['当前有一场战斗正在进行中', '战斗中无法查看录像']
      : league
        ? [`当前正在${league}匹配中`, `${league}匹配中无法查看录像`]
        : [];
    GlobalCtrl.gInst().showErrorMsg(mode === FightGate.record ? beforeRecord : beforeFight);
    return beforeFight === undefined;
  }

  /**
   * Asks for a stored fight, which then arrives and is replayed, and tells whether it could. A showcase ends in the city,
   * with `reopenOffer`.
   */
  lookRecord(recordId: int64, reopenOffer?: () => void): boolean {
    if (!this.gCanFight(FightGate.record)) return false;
    this.reopenOffer = reopenOffer;
    selectTab('fight');
    return this.snMsg(14009, { record_id: recordId });
  }

  /** Asks for a stored fight of a feature that keeps its own. */
  send14047(recordId: int64, type: number): void {
    if (!this.gCanFight(FightGate.record)) return;
    selectTab('fight');
    const isMirrored = type === Type.kflolVd && fightPort.isMirrorLeague();
    this.snMsg(14047, { record_id: recordId, type: isMirrored ? Type.xslolVd : type });
  }

  /** Asks for the statistics of a stored fight. */
  sd14013(recordId: int64): void {
    this.snMsg(14013, { record_id: recordId });
  }

  /** Plays the held record again, as a stored one. */
  replayCurRoundFight(): void {
    const { record } = this;
    if (!record || replay().getIsFighting()) return;
    record.record_type = 1;
    // Started first, so that what waits for the result views to close goes on waiting.
    this.executeShowRoundFight(record);
    this.results.closeAll();
    selectTab('fight');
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
    if (!allowed) this.showTips('达到30级或者首充后才能跳过哦');
    return allowed;
  }

  /** The replay has ended: its feature takes over. */
  executeFinishFight(skipped = false): void {
    const ending = { ctrl: this, skipped, won: this.getIsFightSuccess(), isRecord: this.getIsRecord() };
    const handBack: HandBack = fightModes.get(this.fightType)?.handBack ?? backToIdleView;
    const { reopenOffer } = this;
    this.reopenOffer = undefined;
    if (reopenOffer && ending.isRecord) returnTo('city', reopenOffer);
    else if (handBack(ending) === 'stop') return;
    this.fightType = Type.none;
    HangupCtrl.gInst().comfirmUpdateChanllageView();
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
    const mode = fightModes.get(record.type);
    if (!isStored(record) && mode?.isAwaited?.() === false) return;
    this.record = record;
    if (this.isShowEndless && record.type === Type.endlessTrial) {
      this.fightType = record.type;
      replay().enterRemainEndlessRoundFight(record);
      return;
    }
    this.executeShowRoundFight(record);
    if (record.type === Type.hangup) EntityMgr.gInst().idle.prepareHangupFight();
    if (mode?.takesTab === 'onArrival') selectTab('fight');
    this.isShowEndless = record.type === Type.endlessTrial;
    mode?.arrived?.();
  }

  private executeShowRoundFight(record: FightRecord): void {
    this.fightType = record.type;
    replay().startRoundFight(record, isPassShownAtStart(record, RoleCtrl.gInst().level));
    hideIdleView();
    if (fightModes.get(record.type)?.takesTab === 'always') selectTab('fight');
  }
}
