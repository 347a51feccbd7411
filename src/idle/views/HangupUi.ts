/*
 * Connects the campaign's main screen to its controllers. Taps go out as calls to the controller
 * and its parts, and campaign state comes back as events whose handlers set the visible parts, so
 * no copy of that state is kept here. The constructor adds the listeners before it sends
 * `viewCreated`, so anything sent in answer finds them in place. The role's level and travel value
 * take another path: `showRole` reads them from the role controller, once at the start and again
 * on both role events.
 */
import { type Container, type DisplayObject, Shape, Tween } from '#engine';
import { assign } from '#engine/assign';
import {
  EFunOpenLevel,
  GlobalCtrl,
  type GuideStep,
  gLang,
  openPlace,
  RoleCtrl,
  setComponentGray,
  ViewUiBase,
} from '#framework';
import { entranceOf } from '#framework/places';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { type ChallengeState, IdleEffect, MAX_TRAVEL_VALUE } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';
import { skin } from './HangupUi.skin';

/** The only role level at which a hint urges the player to attack the city. */
const HINT_LEVEL = 5;
const PULSE = { scale: 1.03, ms: 100 };

/** The campaign's screen, which lies over the map. It shows what the controller's events say, and passes on taps. */
export class HangupUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HangupCtrl.gInst();
  private readonly travelShare = this.parts.travelGroup.addChild(new Shape());

  constructor() {
    super();
    const glow = GlobalCtrl.gInst().res.getAnimation(IdleEffect.challenge);
    if (glow) this.parts.chanllageEftGroup.addChild(glow).playAni(-1);
    // Only the sector that `showRole` draws into this shape lets the ring show through, which is
    // how the ring fills as travel grows.
    this.parts.travelRing.mask = this.travelShare;
    this.wireTaps();
    this.listen();
    this.showRole();
    this.ctrl.sendEvent('viewCreated', ...this.entryPlace);
  }

  /** The container to which other features add their entries, and the goal's entry next to it. */
  get entryPlace(): [top: Container, goal: Container] {
    return [this.parts.upGroup, this.parts.cp0];
  }

  /** The tutorial's path to the award button leaves out the group that contains the button, so find the button here. */
  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    return step.targetPath.endsWith('_bossAwardBtn') ? this.parts.bossAwardBtn : super.guideTarget(step);
  }

  private wireTaps(): void {
    const { parts, ctrl } = this;
    const { gains, awards } = ctrl;
    this.tap(parts.challengeBtn, () => ctrl.challageStageBoss());
    this.tap(parts.chapterBtn, () => ctrl.activeNextChapter());
    this.tap(parts.quickBtn, () => gains.openQuickView());
    this.tap(parts.hgChapterBtn, () => ctrl.openChapterView());
    this.tap(parts.bossAwardBtn, () => awards.openBossAwardView());
    this.tap(parts.shiBtn, () => TipsCtrl.gInst().showWorldLevelTips(parts.shiBtn.localToGlobal()));
    this.tap(parts.travelGroup, () => openPlace('dispatch'));
    this.tap(parts.achieveActBtn, () => openPlace('tasks'));
    this.tap(parts.rankBtn, () => entranceOf('campaignRank').open());
    this.addVTapLit(parts.cp0, () => awards.openOpGift());
    // `collect` is handed to `checkCollect` to run, and the screen may be gone by then, hence the
    // check. The request for the awards goes out when the chest has finished opening, or at once
    // if its animation has not loaded. A tap during the opening sends nothing, because `open`
    // returns early.
    const collect = () => !this.isDestroyed && parts.chest.open(() => gains.reqGetHangupAwards());
    this.addVTapLit(parts.gainHgRect, () => gains.checkCollect(collect));
  }

  private listen(): void {
    const { parts, ctrl } = this;
    // These events carry a single flag, which becomes the visibility of the part beside it. `as
    // const` keeps the event names as literal types instead of widening them to plain strings.
    for (const [event, part] of [
      ['UPDATE_QUICK_RED_POINT_EVT', parts.quickRedpoint],
      ['UPDATE_ACHIEVE_ACT_RED_EVT', parts.achieveActRed],
      ['CHANLLAGE_RED_EVT', parts.chanllageRed],
      ['TRAVEL_RED_EVT', parts.travelRed],
      ['EVT5', parts.cp0],
    ] as const) {
      this.aDEvtLit(ctrl, event, (isShown) => {
        part.visible = isShown;
      });
    }
    this.aDEvtLit(ctrl, 'UPDATE_HG_INFO_EVT', (rate) => parts.rates.show(rate));
    this.aDEvtLit(ctrl, 'UPDATE_HG_TIME_EVT', (text, fill, timeType) => {
      parts.hgTimeLabel.text = text;
      // `fill` is a share of 1, so 0.5 fills half the bar. The chest gets `timeType` instead and
      // works out for itself which heaps to show.
      parts.timeProgram.setProgress(fill, 1);
      parts.chest.fill(timeType);
    });
    this.aDEvtLit(ctrl, 'UPDATE_FIGHT_STAGE_INFO_EVT', (title, { content, precent }, label) => {
      parts.chapterName.text = title;
      // The label ignores the bar's own numbers and returns the controller's text. It is set
      // before the progress, so a redraw caused by the new value already finds the new text.
      parts.chapterProgress.labelFunction = () => content;
      parts.chapterProgress.setProgress(precent, 1);
      parts.stageName.text = label;
    });
    // Methods passed like this are not bound, so they rely on `aDEvtLit` calling them with this
    // screen as `this`.
    this.aDEvtLit(ctrl, 'UPDATE_CHANLLAGE_EVT', this.showChallenge);
    this.aDEvtLit(ctrl, 'UPDATE_BOSS_RED_POINT_EVT', this.showBossAward);
    this.aDEvtLit(ctrl, 'EVT2', this.pulseTravel);
    this.aDEvtLit(ctrl, 'EVT3', (gift) => parts.cp0.showGift(gift));
    this.aDEvtLit(ctrl, 'EVT7', (goal) => parts.cp0.showGoal(goal));
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_data', this.showRole);
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', this.showRole);
  }

  /**
   * Without role information, level and travel count as 0, so entries with a higher opening level
   * stay hidden. Level and travel are redrawn together, whichever role event arrives.
   */
  private showRole(): void {
    const { parts } = this;
    const { lev = 0, travel = 0 } = RoleCtrl.gInst().getRoleInfo() ?? {};
    parts.rankBtn.visible = lev >= EFunOpenLevel.rank;
    parts.achieveActBtn.visible = lev >= EFunOpenLevel.dailyTask;
    parts.awardGroup.visible = lev >= EFunOpenLevel.passAward;
    parts.shiBtn.visible = lev >= EFunOpenLevel.shijieLevel;
    parts.txtGroup.visible = lev === HINT_LEVEL;
    parts.travelValue.text = String(travel);
    const { x, y, width } = parts.travelRing;
    // Travel at half of `MAX_TRAVEL_VALUE` gives a sweep of 180, so the sector runs from -90 to 90
    // degrees. Anything above the maximum is capped at 360. The old sector must be cleared first,
    // or the ring could not shrink when travel is spent. The width serves for both axes, so the
    // ring has to be as high as it is wide.
    const sweep = Math.floor(360 * Math.min(travel / MAX_TRAVEL_VALUE, 1));
    this.travelShare.clear().sector(x + width / 2, y + width / 2, width / 2, -90, sweep - 90);
  }

  /**
   * `activation` decides which of the two buttons is visible, so they never show together. The
   * second argument of `setComponentGray` means "in colour": false turns the button grey. The glow
   * serves both buttons, for a chapter that can be activated and for a boss that can be attacked.
   */
  private showChallenge({ activation, label, cooling, canAttack, allPassed }: ChallengeState): void {
    const { chapterBtn, challengeBtn, chanllageEftGroup } = this.parts;
    chapterBtn.visible = activation;
    assign(challengeBtn, { visible: !activation, label, enabled: !allPassed });
    // Only grey the button out during the countdown, and keep it enabled. A button that has just been enabled ignores
    // its first taps, but players who have waited for the countdown tap at once.
    setComponentGray(challengeBtn, !cooling);
    chanllageEftGroup.visible = activation || canAttack;
  }

  /**
   * With 3 stages still to win, the label is text 8604 with the number 3, and `cp11` shows. With 0
   * stages and nothing to claim, `cp11` is hidden. A claimable award takes precedence, and the
   * number is then ignored.
   */
  private showBossAward(isClaimable: boolean, stagesToWin: number): void {
    const { bossRedpoint, cp10, cp11 } = this.parts;
    bossRedpoint.visible = isClaimable;
    cp10.text = isClaimable ? gLang(8603) : gLang(8604, stagesToWin);
    cp11.visible = isClaimable || stagesToWin > 0;
  }

  private pulseTravel(): void {
    const { travelGroup } = this.parts;
    // Drop a pulse that is still running, or two tweens would work on the same scale. The new
    // pulse ends at exactly 1, so an interrupted one leaves no lasting change in size.
    Tween.remove(travelGroup);
    Tween.of(travelGroup).to({ scale: PULSE.scale }, PULSE.ms).to({ scale: 1 }, PULSE.ms);
  }
}
