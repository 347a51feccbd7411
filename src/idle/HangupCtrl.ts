import { clock, type Timer } from '#engine';
import { assign } from '#engine/assign';
import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import {
  AlertCtrl,
  type AnimationNode,
  CtrlBase,
  EResHttpItemType,
  GlobalCtrl,
  getTimeFormat,
  RoleCtrl,
  type ViewId,
  ViewMgr,
} from '#framework';
import { noticeUpdate } from '#framework/res/explainMissing';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { SceneMgr } from '#render/SceneMgr';
import { BossAwards } from './BossAwards';
import { challengeState, chapterEntries, idleSeconds, timeTypeOf } from './campaignRules';
import { EntityMgr } from './EntityMgr';
import { ChallengeResult, EHgRedType, type HangupEvents, type StageBaseInfo } from './HangupConst';
import { HangupWalk } from './HangupWalk';
import { IdleGains } from './IdleGains';
import { OpeningGift } from './OpeningGift';
import { chapterOf, getCurFightStageInfo, getMapEffectIds, getStageHgInfo, getStageLimitLv } from './stageConfig';
import { mapEffects, stages } from './tables';

/** A player who enters the game is warned if the idle time will reach its cap within this time. */
const CAP_WARNING_SECONDS = 7200;
/** These popups can open after a victory, and would cover the banner for a new stage. So the banner waits for them. */
const STAGE_SHOW_COVERS: readonly ViewId[] = ['guideRoleLevUi', 'songliGitUi', 'rfmGifUi', 'backpackGetAwardTipsUi'];
const MS = { firstWalk: 500, challenge: 60, mapRetry: 3000 };

const roleLevel = () => RoleCtrl.gInst().level;

/** The idle campaign: its stages and chapters, the idle time, and the challenge of each stage's boss. */
export class HangupCtrl extends CtrlBase<HangupEvents> {
  readonly gains = new IdleGains(this);
  readonly awards = new BossAwards(this);
  readonly gift = new OpeningGift(this);
  private readonly walk = new HangupWalk(() => this.curStageId);
  /** The campaign's state on the server. Replies update single fields. */
  baseInfo: StageBaseInfo | undefined;
  /** True from the start of the march on the city until the server's reply. */
  ischanllaging = false;
  /**
   * The stage on the screen. When the player reaches a new stage, this changes only once the new stage's map has
   * loaded.
   */
  private curStageId = 0;
  private hgTime = 0;
  private needActiveChapterId = 0;
  /** The last stage of a finished chapter, until the chapter list has shown the step into the next chapter. */
  private leftStageId: number | undefined;
  /** Whether the banner for a new stage still has to be shown, once the map has loaded and no popup covers it. */
  private owesStageShow = false;
  private cooldownEnd = 0;
  private challengeDelay: Timer | undefined;
  private mapRetry: Timer | undefined;
  private readonly reds = new Set<EHgRedType>();

  override regNetLit(): void {
    const { gains, awards, gift } = this;
    this.onReply(14101, this.recvHangupBaseInfo);
    this.aNetLit(14102, ({ netData }) => this.recvChangllageResult(netData));
    this.onReply(14103, (reply) => gains.recvHangupAwards(reply));
    this.onReply(14104, (reply) => awards.recvGetStageAwards(reply));
    this.aNetLit(14105, ({ netData }) => gains.recvWipeoutAwards(netData));
    this.onReply(14106, (push) => gains.updateGainView(push));
    this.onReply(14107, (push) => awards.recvStageAwardList(push));
    this.aNetLit(14108, ({ netData }) => this.recvActiveChapterResult(netData));
    this.onReply(14109, (reply) => awards.rv14109(reply));
    this.onReply(14120, (reply) => gift.rv14120(reply));
    this.onReply(14121, (push) => gift.rv14121(push));
    this.onReply(14122, this.refused);
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(14101);
    this.snMsg(14120);
  }

  override clearCtrlState(): void {
    clock.offOwner(this);
    SceneMgr.gInst().resetOpenMapStatus();
    EntityMgr.gInst().idle.setOpenSceneVisible(false);
    for (const part of [this.walk, this.gains, this.awards, this.gift, this.reds]) part.clear();
    this.baseInfo = this.leftStageId = undefined;
    this.curStageId = this.hgTime = this.needActiveChapterId = this.cooldownEnd = 0;
    this.ischanllaging = this.owesStageShow = false;
    this.challengeDelay = this.mapRetry = undefined;
  }

  override startAutoConnect(): void {
    this.challengeDelay?.cancel();
    EntityMgr.gInst().idle.majorStopMove();
  }

  override finishAutoConnect(): void {
    // The march has ended, since the connection was lost.
    this.ischanllaging = false;
    this.leaveCity();
    // Walk on even during a fight: not every kind of fight sets the formation walking when it ends.
    this.prepareMoveMonsPoint();
    this.comfirmUpdateChanllageView();
  }

  /** The stage on the screen; 0 before the first map has loaded. */
  getCurStage(): number {
    return this.curStageId;
  }

  /** The highest stage won. */
  get wonStage(): number {
    const isWon = this.baseInfo?.pass_all === 1 || this.needActiveChapterId !== 0;
    return Math.max(0, isWon ? this.curStageId : this.curStageId - 1);
  }

  /** Whether the challenge button is still counting down. */
  private get isCoolingDown(): boolean {
    return this.cooldownEnd > clock.now();
  }

  /** The idle seconds whose gains have not been collected yet. */
  getGgTime(): number {
    return this.hgTime;
  }

  openHangupUi(): void {
    this.showView('hangupUi');
    this.showStage();
    this.updateHgTimeView();
    this.updateChanllageView();
    this.gains.updateQuickRedPoint();
    this.awards.refresh();
    this.sendEvent('shown');
  }

  setAchieveActRed(isShown: boolean): void {
    this.sendEvent('UPDATE_ACHIEVE_ACT_RED_EVT', isShown);
  }

  setTravelRed(isShown: boolean): void {
    this.setHgRedVisible(EHgRedType.travel, isShown);
    this.sendEvent('TRAVEL_RED_EVT', isShown);
  }

  setHgRedVisible(type: EHgRedType, isShown: boolean): void {
    if (isShown) this.reds.add(type);
    else this.reds.delete(type);
    MainCtrl.gInst().setFuncRedPointVisible(funcGroup.fight, this.reds.size > 0);
  }

  /**
   * Opens the formation, whose fight button calls `reqChanllgeStage`. Called when the player taps the challenge button.
   */
  challageStageBoss(): void {
    if (this.ischanllaging || this.isCoolingDown || !FightCtrl.gInst().gCanFight() || this.curStageId === 0) return;
    if (this.baseInfo?.pass_all) this.showTips('全部关卡已挑战成功');
    else if (this.checkLevel()) EmbattleCtrl.gInst().openEmbattle(embattleType.base, embattleSecType.hangup);
  }

  reqChanllgeStage(): void {
    if (this.ischanllaging) return;
    if (this.isCoolingDown) this.showTips('挑战冷却中！');
    else if (this.checkLevel()) {
      this.ischanllaging = true;
      this.walk.attackCity(() => this.enterChanllageBoss());
      this.setChanllageRed(false);
    }
  }

  /** Starts the countdown on the challenge button; 0 ends it. */
  updateChanllageView(seconds = 0): void {
    if (this.needActiveChapterId === 0) this.cooldownEnd = clock.now() + seconds * 1000;
    if (seconds > 0) clock.addTick(this.chanllageTick, this);
    this.comfirmUpdateChanllageView();
  }

  comfirmUpdateChanllageView(): void {
    if (this.curStageId === 0) return;
    const state = challengeState({
      allPassed: this.baseInfo?.pass_all === 1,
      chapterWaits: this.needActiveChapterId !== 0,
      cooldownMs: this.cooldownEnd - clock.now(),
      level: roleLevel(),
      levelNeeded: getStageLimitLv(this.curStageId),
    });
    this.sendEvent('UPDATE_CHANLLAGE_EVT', state);
    const isBusy = this.ischanllaging || FightCtrl.gInst().getFightType() === ERoundFightType.hangup;
    this.setChanllageRed((state.activation || state.canAttack) && !isBusy);
  }

  /**
   * Lets the formation on the map walk on. Call this when a fight's result view has closed, however the player left it.
   */
  executeFinishFight(): void {
    if (!EntityMgr.gInst().getIsFighting()) this.prepareMoveMonsPoint();
  }

  prepareMoveMonsPoint(): void {
    if (!this.ischanllaging) this.walk.prepareMoveMonsPoint();
  }

  openStageShowUi(): void {
    const isCovered = STAGE_SHOW_COVERS.some((id) => ViewMgr.gInst().viewIsVisible(id));
    this.owesStageShow = isCovered || SceneMgr.gInst().isLoading;
    if (this.owesStageShow) return;
    const before = getStageHgInfo(this.curStageId - 1);
    const now = getStageHgInfo(this.curStageId);
    if (!before || !now || this.wonStage === this.curStageId) return;
    if (!MainCtrl.gInst().isCurFunc(funcGroup.fight) || EntityMgr.gInst().getIsFighting()) return;
    this.showView('hgStageShowUi');
    this.sendEvent('INIT_STAGE_SHOW_EVT', stages.row(this.curStageId)?.name ?? '', before, now);
  }

  /**
   * Shows the banner for a new stage if it had to wait for this view. Call this when any view has closed. It takes
   * effect a frame later, since whatever closed the view may still be changing the screen.
   */
  uncoverStageShow(id: ViewId): void {
    if (this.owesStageShow && STAGE_SHOW_COVERS.includes(id)) clock.after(0, this.openOwedStageShow, this);
  }

  /** If a guide takes over the screen, the banner is left out. */
  private openOwedStageShow(): void {
    if (!this.owesStageShow) return;
    if (GuideCtrl.gInst().isGuideNear) this.owesStageShow = false;
    else this.openStageShowUi();
  }

  activeNextChapter(): void {
    if (this.needActiveChapterId !== 0) this.snMsg(14108, { chapter_id: this.needActiveChapterId });
  }

  openChapterView(): void {
    this.showView('hgChapterUi', ['newhangup.json', 'hangup/chapterbg.jpg']);
  }

  exeAfterChapterView(): void {
    const stageId = this.leftStageId ?? this.curStageId;
    const entries = chapterEntries(stageId, roleLevel(), this.leftStageId !== undefined);
    this.leftStageId = undefined;
    this.sendEvent('INIT_CHAPTER_EVT', entries, stages.row(stageId)?.chapter ?? 1);
  }

  closeChapterView(): void {
    this.closeView('hgChapterUi');
    this.comfirmUpdateChanllageView();
  }

  /**
   * Closes the chapter list and shows the banner of the new stage. Called when the player taps the go button of a new
   * chapter.
   */
  closeChapterViewByShow(): void {
    this.closeChapterView();
    this.openStageShowUi();
  }

  recvEnterSceneResult(stageId: number, ok: boolean): void {
    if (!ok) {
      this.showTips('地图加载失败，正在重试');
      void noticeUpdate();
      this.mapRetry = clock.after(MS.mapRetry, () => this.updateCurStage(stageId), this);
      return;
    }
    const map = EntityMgr.gInst().idle;
    this.curStageId = stageId;
    // The city that the formation was marching on is gone with the old map, so the march has ended.
    this.ischanllaging = false;
    map.createMajor();
    EmbattleCtrl.gInst().changeHangupHero();
    this.walk.enterChapter();
    map.walkOnAfter(MS.firstWalk);
    this.updateChanllageView();
    this.showStage();
    this.awards.refresh();
    if (this.owesStageShow) this.openStageShowUi();
  }

  getMapEffect(stageId: number): AnimationNode[] {
    return getMapEffectIds(stageId).flatMap((id) => {
      const row = mapEffects.row(id);
      const node = row && GlobalCtrl.gInst().res.getAnimation(row.ani_id, EResHttpItemType.mapEft);
      if (!row || !node) return [];
      const { offsetX: x, offsetY: y, scaleX, scaleY, angle: rotation } = row;
      return assign(node, { x, y, scaleX, scaleY, rotation });
    });
  }

  /** Updates the idle time by the server's clock. When the cap is reached, the player is warned once. */
  calculateHgTime(): void {
    this.gift.endWhenDue();
    const before = this.hgTime;
    this.hgTime = this.idleTime;
    if (this.hgTime === before) return;
    this.updateHgTimeView();
    if (this.secondsToCap === 0) this.showHangupTimeTips();
  }

  private get idleTime(): number {
    const { last_time = 0, max_minute = 0 } = this.baseInfo ?? {};
    return idleSeconds(NetMgr.gInst().getTime(), last_time, max_minute);
  }

  private get secondsToCap(): number {
    return (this.baseInfo?.max_minute ?? 0) * 60 - this.hgTime;
  }

  private recvHangupBaseInfo(info: StageBaseInfo): void {
    const isFirst = !this.baseInfo;
    this.baseInfo = info;
    this.needActiveChapterId = info.need_to_active;
    this.hgTime = this.idleTime;
    clock.addTick(this.calculateHgTime, this);
    this.awards.reset(info);
    this.updateCurStage(info.cur_id);
    this.updateHgTimeView();
    if (isFirst && this.secondsToCap < CAP_WARNING_SECONDS) this.showHangupTimeTips();
    this.comfirmUpdateChanllageView();
    this.gains.updateQuickRedPoint();
    // Update the quick idle window, which may be open: this reply also comes at midnight.
    this.gains.exeAfterQuickView();
    this.awards.refresh();
  }

  private updateCurStage(stageId: number): void {
    const mapId = chapterOf(stageId)?.scene;
    if (!mapId) return;
    this.mapRetry?.cancel();
    if (SceneMgr.gInst().isCurMap(mapId)) {
      this.curStageId = stageId;
      this.showStage();
    } else SceneMgr.gInst().enterOpenScene(mapId, stageId, this);
  }

  private showStage(): void {
    const id = this.curStageId;
    const rate = getStageHgInfo(id);
    const progress = getCurFightStageInfo(id);
    if (!rate || !progress) return;
    const title = `第${stages.row(id)?.chapter}回 ${chapterOf(id)?.name} ${id}关`;
    this.sendEvent('UPDATE_FIGHT_STAGE_INFO_EVT', title, progress, `${id}关  挂机奖励`);
    this.sendEvent('UPDATE_HG_INFO_EVT', rate);
    MainCtrl.gInst().reachStage();
  }

  private updateHgTimeView(): void {
    if (!this.baseInfo) return;
    const minutes = Math.floor(this.hgTime / 60);
    const text = getTimeFormat(this.hgTime).slice(0, -3);
    this.sendEvent('UPDATE_HG_TIME_EVT', text, minutes / this.baseInfo.max_minute, timeTypeOf(minutes));
  }

  private showHangupTimeTips(): void {
    // The tutorial's overlay would lie over the question and take all taps.
    if (GuideCtrl.gInst().isGuideIng) return;
    AlertCtrl.gInst().showAlert({
      str: '你的挂机收益即将达到上限，请前往挂机界面领取',
      leftName: '取消',
      rightName: '前往',
      backFun: () => MainCtrl.gInst().selectMainFunc(funcGroup.fight),
    });
  }

  private checkLevel(): boolean {
    const suffices = roleLevel() >= getStageLimitLv(this.curStageId);
    if (!suffices) this.showTips('等级不足，请提升等级！');
    return suffices;
  }

  private enterChanllageBoss(): void {
    this.challengeDelay = clock.after(MS.challenge, this.meetBoss, this);
  }

  /**
   * Requests the boss fight. The reply comes before the fight, and its new stage, level and awards would give away the
   * outcome. So the campaign's screen is hidden first.
   */
  private meetBoss(): void {
    if (MainCtrl.gInst().isCurFunc(funcGroup.fight)) MainCtrl.gInst().cover({ withDialogs: false });
    this.gains.ask(14102);
    // Until the fight covers the map, the armies stay where they have met.
    NetMgr.gInst().whenAnswered(this.leaveCity.bind(this));
  }

  /**
   * Puts the formation back on its starting point. If no fight has come, after a refusal or when the record was lost,
   * this also brings the campaign's screen back, and the formation walks on.
   */
  private leaveCity(): void {
    this.walk.updateMajorBornPos();
    if (EntityMgr.gInst().getIsFighting()) return;
    MainCtrl.gInst().uncover();
    this.prepareMoveMonsPoint();
  }

  private recvChangllageResult(reply: RecvRecord<14102> | null): void {
    this.ischanllaging = false;
    if (reply?.res === ChallengeResult.won) this.recvVictory(reply);
    // `lost` without a message is a lost fight, whose replay follows. Everything else is a refusal.
    else if (reply?.res !== ChallengeResult.lost || reply.msg) {
      GlobalCtrl.gInst().showErrorMsg(reply?.msg);
      this.comfirmUpdateChanllageView();
    }
    this.awards.refresh();
  }

  private recvVictory({ pass_all, next_id }: RecvRecord<14102>): void {
    if (this.baseInfo) this.baseInfo.pass_all = pass_all;
    if (next_id !== this.curStageId) this.updateCurStage(next_id);
    else if (!pass_all) this.needActiveChapterId = (stages.row(next_id)?.chapter ?? 0) + 1;
  }

  private recvActiveChapterResult(reply: RecvRecord<14108> | null): void {
    if (reply?.res !== 1) {
      GlobalCtrl.gInst().showErrorMsg(reply?.msg);
      return;
    }
    this.needActiveChapterId = 0;
    this.updateCurStage(reply.next_id);
    if (!this.isAwaited) return;
    this.leftStageId = reply.next_id - 1;
    this.openChapterView();
  }

  private chanllageTick(): void {
    if (this.cooldownEnd <= clock.now()) clock.removeTick(this.chanllageTick, this);
    this.comfirmUpdateChanllageView();
  }

  private setChanllageRed(isShown: boolean): void {
    this.setHgRedVisible(EHgRedType.chanllage, isShown);
    this.sendEvent('CHANLLAGE_RED_EVT', isShown);
  }
}
