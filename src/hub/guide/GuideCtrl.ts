import { clock, type DisplayObject, loader, type Point } from '#engine';
import {
  BASE_ID_GOLD,
  CtrlBase,
  GameConfig,
  GlobalCtrl,
  type GuideStep,
  RoleCtrl,
  SoundMgr,
  type ViewId,
  ViewMgr,
} from '#framework';
import { entranceOf } from '#framework/places';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { findByPath } from '#ui';
import { hubPort } from '../hubPort';
import { funcGroup } from '../main/MainConst';
import { MainCtrl } from '../main/MainCtrl';
import {
  AFTER_FIGHT_GUIDES,
  AFTER_VIEW_GUIDES,
  FIRST_CHARGE_GUIDE,
  type GuideEvents,
  RECRUIT_GUIDES,
  REWARD_GUIDES,
  ROAD_GUIDE,
  type Step,
  TRAVEL_GUIDE,
} from './GuideConst';
import { functionsFor, goldBetween, isSequel, linesOf, startsInCity, stepsOf } from './guideRules';
import { StepPointer } from './StepPointer';

/** While one of these shows, no guide starts or goes on. */
const RESULT_VIEWS = ['fightSuccessUi', 'hgQuickUi', 'hgGainUi', 'guideRoleLevUi'] as const;

const LOADING_CHECK_MS = 200;

const views = () => ViewMgr.gInst();

/** Runs the guides that the server sends, one at a time. The first naming and the level-up popup are here too. */
export class GuideCtrl extends CtrlBase<GuideEvents> {
  /** Where the overlay's finger last pointed. */
  lastFinger: Point | undefined;
  private waiting: number[] = [];
  /** The first of them has found the player elsewhere, who may learn meanwhile what it shows. */
  private isStale = false;
  private guideId = 0;
  /** The guide that was started last. */
  private lastId = 0;
  /** The guide that ran when the connection was lost. */
  private brokenOff = 0;
  private steps: Step[] = [];
  private index = -1;
  /** The step whose window could not be had. */
  private missedStep: Step | undefined;
  private isPaused = false;
  private voice = '';
  private heldLevelUp: RecvRecord<12075> | undefined;
  private resultWasFight = false;
  private waitsForCity = false;
  private readonly pointer = new StepPointer(() => this.closeUpView('guideUi'));

  /** True from a guide's start to its end, also while it is paused. */
  get isGuideIng(): boolean {
    return this.guideId !== 0;
  }

  get curGuideId(): number {
    return this.guideId;
  }

  get paused(): boolean {
    return this.isPaused;
  }

  /** The index of the step shown last. */
  get currentStep(): number {
    return this.index;
  }

  /** Whether the guide waits for the reward popup. */
  get isGetRewardGuide(): boolean {
    return this.isPaused && REWARD_GUIDES.includes(this.guideId);
  }

  get isCanGoOnGuide(): boolean {
    return !RESULT_VIEWS.some((id) => views().viewIsVisible(id));
  }

  override regNetLit(): void {
    this.onReply(11201, ({ id }) => this.queue(id));
    this.onReply(12071, this.roleNamed);
    this.onReply(12075, this.showLevelUp);
    // The overlay must not cover what the player is told about the connection.
    NetMgr.gInst().on('socketclose', this.dropGuides, this);
  }

  override clearCtrlState(): void {
    clock.offOwner(this);
    this.dropGuides();
    this.lastId = this.brokenOff = 0;
    this.heldLevelUp = undefined;
    this.resultWasFight = false;
    this.lastFinger = undefined;
    this.voice = '';
  }

  override finishAutoConnect(): void {
    this.dropGuides();
    if (RoleCtrl.gInst().getRoleInfo()?.rename_cnt !== 0) this.closeGuideNameUi();
    this.askForGuides();
  }

  /** Starts a guide now, in place of any that runs. */
  starGuide(guideId: number): void {
    this.clearGuide();
    this.guideId = this.lastId = guideId;
    this.brokenOff = 0;
    this.steps = stepsOf(guideId, RoleCtrl.gInst().getRoleInfo()?.is_new_eight_login === 1);
    this.nextStep();
  }

  /** Shows the next step, also of a paused guide. */
  nextStep(): void {
    if (!this.isGuideIng) return;
    this.isPaused = false;
    this.leaveStep();
    const step = this.steps[++this.index];
    if (!step) {
      this.finishGuide();
      return;
    }
    if (step.story_win) MainCtrl.gInst().selectMainFunc(step.story_win === 1 ? funcGroup.city : funcGroup.fight);
    if (step.voice) this.speak(`packin/${step.voice}`);
    if (step.story_id) this.openStory(step.story_id);
    else this.pointer.start(step);
  }

  /** Follows a step's path of child names from `root`; `skipFirst` leaves out its first name. */
  getTarget(stepOrPath: GuideStep | string, root: DisplayObject | undefined, skipFirst = false) {
    const names =
      typeof stepOrPath === 'string'
        ? stepOrPath.split('_')
        : stepOrPath.targetPath.split('_').slice(Number(skipFirst));
    return root && findByPath(root, names);
  }

  /** Points the overlay at the target of the step that is due. */
  openGuideUi(target: DisplayObject | undefined, step: GuideStep, position?: Point): void {
    const due = this.pointer.step;
    if (step !== due || !target?.isShown) return;
    this.pointer.target = target;
    this.showUpView('guideUi');
    this.sendEvent('EVT1', target, due, position);
  }

  /** The guide keeps its state. */
  closeGuideUi(): void {
    this.closeUpView('guideUi');
  }

  /** The player has tapped a step's target. A step that is no longer due does nothing. */
  clickGuideStep(step: GuideStep): void {
    const due = this.pointer.step;
    if (step !== due) return;
    if (due.pause === 1) this.pause();
    else this.nextStep();
  }

  /**
   * A window that can't be had. When the due step points into it, the tap that has asked for it is due again; after a
   * second failure the player is left alone, and the step waits for the window.
   */
  missWindow(id: ViewId): void {
    const { step } = this.pointer;
    if (step?.uiName !== id || step === this.missedStep || this.index === 0) return;
    this.missedStep = step;
    this.pointer.stop();
    this.index -= 2;
    this.nextStep();
  }

  /** Ends the running guide. If it is the one named, it counts as done. */
  skipGuide(guideId: number): void {
    const saving = this.steps.findIndex(({ save }) => save === 1);
    if (guideId === this.guideId && this.index <= saving) this.snMsg(11202, { id: guideId });
    this.finishGuide();
  }

  /** Drops the running guide without a report, and starts no other. */
  clearGuide(): void {
    this.pointer.stop();
    this.guideId = 0;
    this.steps = [];
    this.index = -1;
    this.missedStep = undefined;
    this.isPaused = false;
    this.closeGuideUi();
    this.closeView('guideStoryUi');
  }

  /** The reward popup has finished opening. */
  guideGetAwardUiHandler(): void {
    if (this.isGetRewardGuide) this.nextStep();
  }

  /**
   * A fight has ended, or a popup that is read alone has closed: the level-up or the guide that has waited for that comes.
   * Whatever closed the popup may still be changing the screen, so it waits a frame.
   */
  goOnSoon(): void {
    clock.after(0, this.goOnWhenRead, this);
  }

  /** Another view has closed, and the player may be back where a guide can start. */
  startSoon(): void {
    clock.after(0, this.startNextGuide, this);
  }

  /** The recruit result shows its buttons. */
  guideRecruitEffectUiHandler(): void {
    if (RECRUIT_GUIDES.includes(this.guideId)) this.nextStep();
  }

  /** A result view has closed: shows the level-up that it held back, or lets the tutorial go on. */
  finishOpenRoleLevUi(fromFight = false): void {
    if (this.waitForWindow(() => this.finishOpenRoleLevUi(fromFight))) return;
    this.resultWasFight = fromFight;
    if (this.heldLevelUp) this.showLevelUp(this.heldLevelUp);
    else this.goOnAfterResult();
  }

  /** The city has been shown. */
  closeCampHd(): void {
    if (this.isPaused) NetMgr.gInst().whenAnswered(() => this.finishForsaken());
    if (!this.waitsForCity) return;
    this.waitsForCity = false;
    this.startNextGuide();
  }

  closeGuideStoryUi(): void {
    this.closeView('guideStoryUi');
    if (this.guideId === FIRST_CHARGE_GUIDE) entranceOf('firstCharge').open();
  }

  /** Names the role for the first time; `sex` is 1 for a man and 0 for a woman. */
  send12071(name: string, sex: number): void {
    this.snMsg(12071, { name, sex });
  }

  closeGuideNameUi(): void {
    this.closeView('guideNameUi');
  }

  closeGuideRoleLevUi(): void {
    this.closeView('guideRoleLevUi');
    this.goOnAfterResult();
    hubPort.showOffers();
  }

  /** On a slow line the question for the name would come seconds after the city, and the greeting unheard. */
  expectNewcomer(): void {
    void loader.load('guide2_json');
    SoundMgr.gInst().loadSound('packin/yindao_1');
  }

  /** The player has entered: a new one is asked for a name. */
  welcome(): void {
    if (RoleCtrl.gInst().getRoleInfo()?.rename_cnt !== 0) {
      this.askForGuides();
      return;
    }
    // Whoever left before that has been here already.
    this.expectNewcomer();
    this.showOwedView('guideNameUi', ['guide2.json']);
  }

  private roleNamed({ res, msg }: RecvRecord<12071>): void {
    if (res === 0) {
      GlobalCtrl.gInst().showErrorMsg(msg);
      return;
    }
    this.closeGuideNameUi();
    this.askForGuides();
  }

  private askForGuides(): void {
    if (PlatformMgr.gInst().isOutside() || GameConfig.gInst().getDynamicValue('guide') === 1) this.snMsg(11201);
  }

  private goOnWhenRead(): void {
    if (views().isReading) return;
    if (this.waitForWindow(this.goOnWhenRead)) return;
    if (this.heldLevelUp) this.showLevelUp(this.heldLevelUp);
    else this.startNextGuide();
  }

  private queue(guideId: number): void {
    if (guideId !== this.guideId && !this.waiting.includes(guideId)) this.waiting.push(guideId);
    // The last tap of the guide before may have asked for a fight, which would close this one's story.
    NetMgr.gInst().whenAnswered(() => this.startNextGuide());
  }

  /** Starts the guide that has come first, or asks anew for one that the player has kept waiting. */
  private startNextGuide(): void {
    const [next] = this.waiting;
    if (next === undefined || this.isGuideIng || this.waitsForCity) return;
    if (this.waitForWindow(this.startNextGuide)) return;
    const goesOn = next === this.brokenOff || isSequel(next, this.lastId);
    if (this.isPlayerBusy || (!goesOn && !this.isAtRest(next))) {
      this.isStale = !goesOn;
    } else if (this.isStale) {
      this.waiting = [];
      this.isStale = false;
      this.askForGuides();
    } else {
      this.waiting.shift();
      this.starGuide(next);
    }
  }

  /** A guide begins by closing all views, so it comes only where nothing is open over its main screen, or the city. */
  private isAtRest(guideId: number): boolean {
    const open = views().shownViews;
    const screen = open.length === 1 ? open[0]?.viewId : undefined;
    return screen === 'cityMainUi' || (screen === 'hangupUi' && !startsInCity(guideId));
  }

  /** The player has yet to see what a fight or the last guide has won them. */
  private get isPlayerBusy(): boolean {
    const isReading = !this.isCanGoOnGuide || views().viewIsVisible('backpackGetAwardTipsUi');
    return isReading || hubPort.isFighting() || hubPort.isMarching() || hubPort.isShowRunning();
  }

  /** A paused guide waits for what its last tap has led to. Who is back in the city without it has left that half-way. */
  private finishForsaken(): void {
    if (this.isPaused && !this.isPlayerBusy) this.finishGuide();
  }

  /** A window that is still loading will close whatever opens before it. Tells whether `retry` runs later for one. */
  private waitForWindow(retry: () => void): boolean {
    const isLoading = views().isUpViewVisible('viewLoadUi');
    if (isLoading) clock.after(LOADING_CHECK_MS, retry, this);
    return isLoading;
  }

  private finishGuide(): void {
    this.waitsForCity = this.guideId === ROAD_GUIDE && this.waiting.includes(TRAVEL_GUIDE);
    this.clearGuide();
    this.startNextGuide();
  }

  private dropGuides(): void {
    if (this.isGuideIng) this.brokenOff = this.guideId;
    this.clearGuide();
    this.waiting = [];
    this.isStale = false;
    this.waitsForCity = false;
  }

  private pause(): void {
    this.isPaused = true;
    this.leaveStep();
    this.closeGuideUi();
  }

  /** Saves on leaving a step and not on its tap, because the tap may close a result view that moves the guide on. */
  private leaveStep(): void {
    if (this.pointer.step?.save === 1) this.snMsg(11202, { id: this.guideId });
    this.pointer.stop();
  }

  private speak(voice: string): void {
    if (this.voice !== voice) SoundMgr.gInst().removeSoundCache(this.voice);
    this.voice = voice;
    SoundMgr.gInst().playSound(voice);
  }

  private openStory(storyId: number): void {
    this.closeGuideUi();
    if (this.guideId === FIRST_CHARGE_GUIDE) this.snMsg(11202, { id: FIRST_CHARGE_GUIDE });
    this.showView('guideStoryUi');
    this.sendEvent('EVT3', linesOf(storyId));
  }

  private goOnAfterResult(): void {
    const resumed = this.resultWasFight ? AFTER_FIGHT_GUIDES : AFTER_VIEW_GUIDES;
    if (this.isCanGoOnGuide && resumed.includes(this.guideId)) this.nextStep();
    else this.startNextGuide();
  }

  private showLevelUp(levels: RecvRecord<12075>): void {
    const isHeldBack =
      hubPort.isFighting() || views().viewIsVisible('fightSuccessUi') || views().viewIsVisible('hgGainUi');
    this.heldLevelUp = isHeldBack ? levels : undefined;
    if (isHeldBack) return;
    const { old_lev: from, new_lev: to } = levels;
    // A story would keep the popup from opening, and its guide is about to be skipped anyway.
    this.closeView('guideStoryUi');
    this.showView('guideRoleLevUi');
    if (this.isGuideIng && !this.isPaused) this.skipGuide(this.guideId);
    this.sendEvent(
      'EVT4',
      [{ base_id: BASE_ID_GOLD, quantity: goldBetween(from, to) }],
      functionsFor(from, to),
      from,
      to,
    );
  }
}
