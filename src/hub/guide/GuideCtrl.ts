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

/** While one of these views is open, no guide starts or continues. */
const RESULT_VIEWS = ['fightSuccessUi', 'hgQuickUi', 'hgGainUi', 'guideRoleLevUi'] as const;

const LOADING_CHECK_MS = 200;

const views = () => ViewMgr.gInst();

/**
 * Runs the tutorial guides that the server sends, one at a time. It also handles the naming of a new role and the
 * level-up popup.
 */
export class GuideCtrl extends CtrlBase<GuideEvents> {
  /** The last position of the overlay's finger. */
  lastFinger: Point | undefined;
  private waiting: number[] = [];
  /**
   * Whether the next guide had to wait because the player was doing something else. By now the player may have done
   * what the guide teaches, so ask the server again before starting it.
   */
  private isStale = false;
  private guideId = 0;
  /** The id of the guide that was started last. */
  private lastId = 0;
  /** The id of the guide that was running when the connection was lost. */
  private brokenOff = 0;
  private steps: Step[] = [];
  private index = -1;
  /** The step whose window could not be loaded. */
  private missedStep: Step | undefined;
  private isPaused = false;
  private voice = '';
  private heldLevelUp: RecvRecord<12075> | undefined;
  private resultWasFight = false;
  private waitsForCity = false;
  private readonly pointer = new StepPointer(() => this.closeUpView('guideUi'));

  /** Whether a guide has been started and hasn't ended yet. It may be paused. */
  get isGuideIng(): boolean {
    return this.guideId !== 0;
  }

  get curGuideId(): number {
    return this.guideId;
  }

  /** Whether a guide is running, or may start as soon as the player is free. */
  get isGuideNear(): boolean {
    const [next] = this.waiting;
    return this.isGuideIng || (next !== undefined && this.isAtRest(next)) || this.isUnderWay(11201);
  }

  get paused(): boolean {
    return this.isPaused;
  }

  /** The index of the last step shown. */
  get currentStep(): number {
    return this.index;
  }

  /** Whether a paused guide is waiting for the reward popup. */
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
    // Close the overlay when the connection is lost. Otherwise it would cover the messages about the lost connection.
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

  /** Starts a guide immediately. If another one is running, this replaces it. */
  starGuide(guideId: number): void {
    this.clearGuide();
    this.guideId = this.lastId = guideId;
    this.brokenOff = 0;
    this.steps = stepsOf(guideId, RoleCtrl.gInst().getRoleInfo()?.is_new_eight_login === 1);
    this.nextStep();
  }

  /** Goes on to the next step. A paused guide continues. */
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

  /**
   * Finds a step's target by its path of child names, starting at `root`. `skipFirst` ignores the path's first name.
   */
  getTarget(stepOrPath: GuideStep | string, root: DisplayObject | undefined, skipFirst = false) {
    const names =
      typeof stepOrPath === 'string'
        ? stepOrPath.split('_')
        : stepOrPath.targetPath.split('_').slice(Number(skipFirst));
    return root && findByPath(root, names);
  }

  /** Points the overlay at the target of a step. Does nothing unless `step` is the guide's current step. */
  openGuideUi(target: DisplayObject | undefined, step: GuideStep, position?: Point): void {
    const due = this.pointer.step;
    if (step !== due || !target?.isShown) return;
    this.pointer.target = target;
    this.showUpView('guideUi');
    this.sendEvent('EVT1', target, due, position);
  }

  /** Closes the overlay. The guide itself stays at its step. */
  closeGuideUi(): void {
    this.closeUpView('guideUi');
  }

  /** Handles a tap on the target of a step. Does nothing unless `step` is the guide's current step. */
  clickGuideStep(step: GuideStep): void {
    const due = this.pointer.step;
    if (step !== due) return;
    if (due.pause === 1) this.pause();
    else this.nextStep();
  }

  /**
   * Goes back one step if the current step points into a window that can't be loaded, so that the player opens the
   * window again. Call this when a window fails to load. After a second failure, the guide stays at its step until the
   * window opens, and the player can do something else.
   */
  missWindow(id: ViewId): void {
    const { step } = this.pointer;
    if (step?.uiName !== id || step === this.missedStep || this.index === 0) return;
    this.missedStep = step;
    this.pointer.stop();
    // nextStep() adds one, so this leads to the previous step.
    this.index -= 2;
    this.nextStep();
  }

  /**
   * Ends the running guide, and starts the next one if it is due. If `guideId` is the running guide, this also reports
   * it to the server as done, unless a step has done so already.
   */
  skipGuide(guideId: number): void {
    const saving = this.steps.findIndex(({ save }) => save === 1);
    if (guideId === this.guideId && this.index <= saving) this.snMsg(11202, { id: guideId });
    this.finishGuide();
  }

  /** Ends the running guide without telling the server, and without starting the next one. */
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

  /** Continues a guide that waits for the reward popup. Call this when the popup has finished opening. */
  guideGetAwardUiHandler(): void {
    if (this.isGetRewardGuide) this.nextStep();
  }

  /**
   * Shows the level-up popup, or starts the guide that was waiting. Call this after a fight, or when a popup with a
   * dark mask has closed, such as a result or a reward. It takes effect a frame later, since whatever closed the popup
   * may still be changing the screen.
   */
  goOnSoon(): void {
    clock.after(0, this.goOnWhenRead, this);
  }

  /** Starts the next guide if nothing prevents it any more. Call this when a view without a dark mask has closed. */
  startSoon(): void {
    clock.after(0, this.startNextGuide, this);
  }

  /**
   * Continues a guide that waits until the player has drawn heroes. Call this when the view of recruited heroes shows
   * its buttons.
   */
  guideRecruitEffectUiHandler(): void {
    if (RECRUIT_GUIDES.includes(this.guideId)) this.nextStep();
  }

  /**
   * Shows the level-up popup if it had to wait for a result view, otherwise lets the guide continue. Call this when a
   * result view has closed.
   */
  finishOpenRoleLevUi(fromFight = false): void {
    if (this.waitForWindow(() => this.finishOpenRoleLevUi(fromFight))) return;
    this.resultWasFight = fromFight;
    if (this.heldLevelUp) this.showLevelUp(this.heldLevelUp);
    else this.goOnAfterResult();
  }

  /**
   * Starts a guide that had to wait until the player was back in the city. Also ends a paused guide if the player has
   * left it halfway. Call this when the city has been shown.
   */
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

  /** Names a new role; `sex` is 1 for a man and 0 for a woman. */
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

  /**
   * Loads the naming dialog and its greeting in advance. On a slow connection, they would otherwise appear seconds
   * after the city.
   */
  expectNewcomer(): void {
    void loader.load('guide2_json');
    SoundMgr.gInst().loadSound('packin/yindao_1');
  }

  /**
   * Asks a new player for a name, and the server for the guides that are due. Call this when the player has entered the
   * game.
   */
  welcome(): void {
    if (RoleCtrl.gInst().getRoleInfo()?.rename_cnt !== 0) {
      this.askForGuides();
      return;
    }
    // The naming dialog's files normally start to load when the role is created. Load them here too, for a player who
    // left before choosing a name.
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
    // Wait for pending replies: the last tap of the previous guide may have requested a fight, which would close this
    // guide's story.
    NetMgr.gInst().whenAnswered(() => this.startNextGuide());
  }

  /**
   * Starts the first guide in the queue, if nothing prevents it. If the player has kept it waiting, this asks the
   * server again which guides are due.
   */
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

  /**
   * Whether only the city is open, or the campaign for a guide that starts there. A guide closes all other views when
   * it starts, so it has to wait until the player has closed them.
   */
  private isAtRest(guideId: number): boolean {
    const open = views().shownViews;
    const screen = open.length === 1 ? open[0]?.viewId : undefined;
    return screen === 'cityMainUi' || (screen === 'hangupUi' && !startsInCity(guideId));
  }

  /** Whether the player is in a fight, watching an animation, or reading a result or a reward. */
  private get isPlayerBusy(): boolean {
    const isReading = !this.isCanGoOnGuide || views().viewIsVisible('backpackGetAwardTipsUi');
    return isReading || hubPort.isFighting() || hubPort.isMarching() || hubPort.isShowRunning();
  }

  /**
   * Ends a paused guide when the player returns to the city. The player has left whatever the guide was waiting for,
   * such as a fight, before its end.
   */
  private finishForsaken(): void {
    if (this.isPaused && !this.isPlayerBusy) this.finishGuide();
  }

  /**
   * Whether a window is still loading. If so, this also calls `retry` a little later: a guide or popup that opened now
   * would be closed when the window opens.
   */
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

  /**
   * Leaves the current step. If the step's `save` is 1, this also tells the server that the guide is done. Telling it
   * only when the player's tap is handled could be too late: if the tap closes a result view, the guide has already
   * moved on by then.
   */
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
    // An open story would keep the level-up popup from opening. Close the story, since its guide is skipped below
    // anyway.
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
