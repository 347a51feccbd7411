import { clock } from '#engine';
import {
  AlertCtrl,
  CtrlBase,
  EResHttpItemType,
  GlobalCtrl,
  getTimeFormat,
  openPlace,
  RoleCtrl,
  Schedule,
  ViewMgr,
} from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HandbookHero } from '#heroes/roster/HeroData';
import { getHeroInfoDataByParam } from '#heroes/roster/rosterRules';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { type DrawCapInfo, ECjType } from './drawCaps';
import { againInfo, drawObstacle, type Purse } from './drawRules';
import { GoldDraws } from './GoldDraws';
import {
  ERecruitType,
  FAMOUS_TOKEN,
  HERO_BAG_FULL,
  POINT_DRAW,
  RECRUIT_ORDER,
  RECRUIT_TEN_COUNT,
  type RecruitAgainInfo,
  type RecruitBaseInfo,
  RecruitEffect,
  type RecruitEvents,
  RecruitText,
} from './RecruitConst';

/** The files that the animation of a draw needs. */
export const RESULT_FILES = ['recruit.json', 'recruit/js_pic_stage.jpg'];
const WINDOW_FILES = [...RESULT_FILES, 'recruit/js_pic_bg1.jpg'];
const RESULT_DELAY_MS = 400;

/** The kinds of recruiting with free draws, and the fields of `RecruitBaseInfo` that belong to each. */
const TICKETED = [
  { kind: ERecruitType.war, free: 'free_war', time: 'next_war_time' },
  { kind: ERecruitType.famous, free: 'free_famous', time: 'next_famous_time' },
] as const;

const fieldsOf = (kind: number) => TICKETED.find((fields) => fields.kind === kind);
const role = () => RoleCtrl.gInst().getRoleInfo();

/**
 * Controls hero recruiting: the countdowns to free draws, the checks before a draw, and its animation. It also keeps
 * the daily limits of all kinds of draw.
 */
export class RecruitCtrl extends CtrlBase<RecruitEvents> {
  readonly gold = new GoldDraws();
  private info: RecruitBaseInfo | undefined;
  /** The last draw that was requested. */
  private draw: { kind: ERecruitType; isFree: boolean } | undefined;
  /** True from the reply to a draw until its animation has ended. */
  private isShowing = false;
  private result: { again: RecruitAgainInfo; cards: HandbookHero[] } | undefined;
  private resultTimer: number | undefined;
  private countedAt = 0;
  private readonly caps = new Map<number, DrawCapInfo>();

  override regNetLit(): void {
    this.onReply(30401, this.recvRecruitInfo);
    this.aNetLit(30402, ({ netData }) => this.recvRecruitHero(netData));
  }

  override reqDataBeforeEnter(): void {
    // Close the popup that confirms a draw for gold. Its price may depend on a privilege that has just ended at
    // midnight.
    this.gold.closeTips();
    this.snMsg(30401);
  }

  /**
   * Shows the back button again if the reply to a draw was lost. Normally the button reappears at the end of the draw's
   * animation.
   */
  override finishAutoConnect(): void {
    if (!this.isShowing) this.resetReStatus();
  }

  override clearCtrlState(): void {
    Schedule.gInst().removeFrameCall(this.countDown, this);
    Schedule.gInst().removeTimesCall(this.resultTimer);
    this.caps.clear();
    this.info = this.result = this.draw = undefined;
    this.gold.closeTips();
    this.resetReStatus();
    this.resultTimer = undefined;
    this.countedAt = 0;
  }

  showRecruitView(): void {
    // A link in the chat may lead here while the results of a draw are open. Close them, or the inn would stay without
    // its banners.
    this.closeRecruitEffectView();
    this.snMsg(30401);
    this.showView('recruitUi', WINDOW_FILES);
  }

  /** Fills `recruitUi`. Call this once the view has been created. */
  exeAfterRecruitView(): void {
    GlobalCtrl.gInst().res.preLoadAniRes(RecruitEffect.fiveStarTurn, EResHttpItemType.uiEft, true);
    this.updateRecruitBase();
    this.updateRedPoint();
    this.exeEffUi();
  }

  closeRecruitView(): void {
    this.sendEvent('IS_RECRUIT_RET_EVT', true);
    Schedule.gInst().removeTimesCall(this.resultTimer);
    this.closeView('recruitUi');
    this.closeRecruitEffectView();
  }

  closeRecruitEffectView(): void {
    this.closeView('recruitEffectUi');
    this.sendEvent('VIEW_VISIBLE_EVT', true);
    this.isShowing = false;
  }

  showDesView(): void {
    this.showView('recruitDesUi');
  }

  showPointView(): void {
    const hasRecharged = (role()?.money ?? 0) >= POINT_DRAW.recharged;
    const affordable = hasRecharged && (role()?.call_score ?? 0) >= POINT_DRAW.points;
    this.showView('recruitPointUi');
    this.sendEvent('UPDATE_ITEM_VIEW_EVT', itemConfigs.row(POINT_DRAW.shownItem), affordable, !hasRecharged);
  }

  /** Says that the hero roster is full, and offers ways to make room. */
  showMaxAlert(): void {
    const heroes = HeroCtrl.gInst();
    AlertCtrl.gInst().showAlert({
      str: '当前武将背包剩余空间不足，您可以分解武将或扩充武将背包，是否前往分解或扩充？',
      rightName: '前往扩充',
      leftName: '前往分解',
      showClose: true,
      backFun: () => heroes.openHeroBuyGirdUi(),
      backFun2: () => openPlace('sacrifice', () => this.closeRecruitEffectView()),
    });
  }

  freeRecruit(kind: ERecruitType): void {
    if (!this.isRecruiting) this.reqRecruitHero(kind);
  }

  onceRecruit(kind: ERecruitType): void {
    this.paidRecruit(kind, 1);
  }

  tenRecruit(kind: ERecruitType): void {
    this.paidRecruit(kind, RECRUIT_TEN_COUNT);
  }

  pointRecruit(): void {
    if (!this.isRecruiting) this.reqRecruitHero(ERecruitType.point);
  }

  againRecruit(kind: ERecruitType, count: number): void {
    if (count === 1 || count === RECRUIT_TEN_COUNT) this.paidRecruit(kind, count);
  }

  reqRecruitHero(kind: ERecruitType, times = 1): void {
    if (this.isUnderWay(30402)) {
      this.showTips('招募正在进行中');
      return;
    }
    if (!this.snMsg(30402, { type: kind, times })) return;
    // The request doesn't say whether the draw is free: if a free draw is ready, the server uses it for any single
    // draw.
    const free = fieldsOf(kind)?.free;
    this.draw = { kind, isFree: times === 1 && Boolean(free && this.info?.[free]) };
    this.sendEvent('IS_RECRUIT_RET_EVT', false);
  }

  /**
   * Lets the player draw again, and shows the back button. Call this when a draw has failed or its animation has ended.
   */
  resetReStatus(): void {
    this.isShowing = false;
    this.sendEvent('IS_RECRUIT_RET_EVT', true);
  }

  setIsRecruiting(isRecruiting: boolean): void {
    this.isShowing = isRecruiting;
  }

  /**
   * Plays the result of a draw. Call this once `recruitEffectUi` has been created, and for each further draw while it
   * is open.
   */
  showGainHeroEffect(): void {
    if (!this.result) return;
    this.sendEvent('EVT2', this.result.again);
    this.exeEffUi();
    this.sendEvent('EVT4', this.result.cards);
  }

  previewEndHandler(): void {
    this.sendEvent('EVT5');
  }

  /** The daily limit of a kind of draw (an `ECjType`); undefined until the server has sent it. */
  capOf(kind: number): DrawCapInfo | undefined {
    return this.caps.get(kind);
  }

  keepCaps(caps: readonly DrawCapInfo[]): void {
    for (const cap of caps) {
      this.caps.set(cap.type, cap);
      this.sendEvent('drawCap', cap.type);
      if (cap.type <= ECjType.jg3) this.upDayNums(cap.type);
    }
  }

  upDayNums(capKind: number): void {
    this.sendEvent('EVT6', this.capOf(capKind));
  }

  updateRedPoint(): void {
    if (!this.info) return;
    const war = this.info.free_war > 0;
    const famous = this.info.free_famous > 0;
    this.sendEvent('UPDATE_RED_POINT_EVT', war, famous);
    CityCtrl.gInst().setFuncBtnRed(EFuncType.recruit, war || famous);
  }

  private exeEffUi(): void {
    for (const kind of [ERecruitType.war, ERecruitType.friend, ERecruitType.famous]) this.upDayNums(kind);
  }

  private get isRecruiting(): boolean {
    return this.isShowing || this.isUnderWay(30402);
  }

  private get purse(): Purse {
    const { energy: friendship = 0, gold = 0 } = role() ?? {};
    const props = PropsCtrl.gInst();
    return { orders: props.getOwned(RECRUIT_ORDER), tokens: props.getOwned(FAMOUS_TOKEN), friendship, gold };
  }

  private paidRecruit(kind: ERecruitType, count: number): void {
    if (this.isRecruiting || !this.info) return;
    const obstacle = drawObstacle(kind, count, this.purse, this.capOf(kind));
    if (obstacle === 'orders') this.showTips('招募令不够');
    else if (obstacle === 'friendship') this.showTips('友情点不够');
    else if (obstacle === 'cap') this.shLang(RecruitText.capReached);
    else if (obstacle === 'gold') this.gold.showTips(count);
    else this.reqRecruitHero(kind, count);
  }

  private recvRecruitInfo(reply: RecvRecord<30401>): void {
    this.info = { ...reply };
    for (const { time } of TICKETED) this.startCountdown(this.info, time, reply[time]);
    this.updateRecruitBase();
    this.updateRedPoint();
  }

  private recvRecruitHero(reply: RecvRecord<30402> | null): void {
    const draw = reply && reply.type === this.draw?.kind && this.draw;
    if (!reply || !draw || reply.res === 0) {
      if (draw && reply.msg === HERO_BAG_FULL) this.showMaxAlert();
      else if (draw) GlobalCtrl.gInst().showErrorMsg(reply.msg);
      this.resetReStatus();
      return;
    }
    this.isShowing = true;
    this.noteDraw(reply, draw.isFree);
    const cards = reply.change_list.map(({ base_id }) => getHeroInfoDataByParam(base_id));
    this.result = { again: againInfo(draw.kind, cards.length, this.purse), cards };
    this.closeView('recruitPointUi');
    this.updateRecruitBase();
    this.updateRedPoint();
    this.sendEvent('VIEW_VISIBLE_EVT', false);
    this.resultTimer = Schedule.gInst().onceCall(RESULT_DELAY_MS, () => {
      if (ViewMgr.gInst().viewIsVisible('recruitEffectUi')) this.showGainHeroEffect();
      else this.showOwedView('recruitEffectUi', RESULT_FILES);
    });
  }

  private noteDraw(reply: RecvRecord<30402>, isFree: boolean): void {
    const { info } = this;
    if (!info) return;
    info.flag = reply.flag;
    info.init_left_times = reply.init_left_times;
    const fields = fieldsOf(reply.type);
    if (!fields || !isFree) return;
    info[fields.free] = 0;
    this.startCountdown(info, fields.time, reply[fields.time]);
  }

  private startCountdown(info: RecruitBaseInfo, time: (typeof TICKETED)[number]['time'], seconds: number): void {
    info[time] = seconds * 1000;
    this.countedAt = clock.now();
    Schedule.gInst().removeFrameCall(this.countDown, this);
    Schedule.gInst().addFrameCall(this.countDown, this);
  }

  private countDown(): void {
    const { info } = this;
    const running = TICKETED.filter(({ time }) => info?.[time]);
    if (!info || running.length === 0) {
      Schedule.gInst().removeFrameCall(this.countDown, this);
      return;
    }
    const elapsed = clock.now() - this.countedAt;
    this.countedAt = clock.now();
    for (const { time, free } of running) {
      info[time] = Math.max(0, info[time] - elapsed);
      if (info[time] > 0) continue;
      info[free] = 1;
      this.updateRecruitBase();
      this.updateRedPoint();
    }
    this.updateRemainTimeView(info);
  }

  private updateRemainTimeView({ next_war_time, next_famous_time }: RecruitBaseInfo): void {
    const text = (ms: number) => `${getTimeFormat(Math.ceil(ms / 1000))}后免费`;
    this.sendEvent('UPDATE_TIME_VIEW_EVT', text(next_war_time), text(next_famous_time));
  }

  private updateRecruitBase(): void {
    const { info } = this;
    this.sendEvent('UPDATE_POINT_VIEW_EVT', role()?.call_score ?? 0, role()?.call_score_max ?? 0);
    this.sendEvent('MUST_IS_SHOW_EVT', info?.flag === 0, info?.init_left_times ?? 0);
    if (info) this.updateRemainTimeView(info);
    this.updatePurse();
  }

  /** Shows what the player has to pay for draws, and what the draws cost. */
  updatePurse(): void {
    const { info } = this;
    if (!info) return;
    const { orders, friendship, tokens } = this.purse;
    this.sendEvent('UPDATE_FREE_VIEW_EVT', info.free_war > 0, info.free_famous > 0, !info.free_famous && !tokens);
    this.sendEvent('UPDATE_CURRENY_VIEW_EVT', orders, friendship, tokens);
    this.sendEvent('UPDATE_TEN_RECRUIT_EVT', tokens < RECRUIT_TEN_COUNT);
  }
}
