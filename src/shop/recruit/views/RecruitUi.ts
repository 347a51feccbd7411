/*
 * Connects the inn's window to RecruitCtrl. Taps ask the controller to act, and its events carry
 * finished values that are handed to the banners, the countdown and the points bar. The window
 * itself decides nothing about prices or free draws. Changes to the backpack or the role go the
 * other way: they make the controller recalculate the purse, whose results come back as events.
 */
import { type DisplayObject, Tween } from '#engine';
import { discardChildren, GameWorld, type GuideStep, gLang, RoleCtrl, ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { playEffect } from '#render/playEffect';
import { ERecruitType, RecruitEffect, RecruitText } from '../RecruitConst';
import { RecruitCtrl } from '../RecruitCtrl';
import { skin } from './RecruitUi.skin';

const SLIDE_MS = 300;

/** The inn, with three kinds of recruiting and the points that they earn. */
export class RecruitUi extends ViewUiBase.of(skin) {
  private readonly ctrl = RecruitCtrl.gInst();

  constructor() {
    super();
    const { ctrl } = this;
    const { war, friend, famous, retBtn, cp3, cp4 } = this.parts;
    this.tap(this.parts.describeBtn, () => ctrl.showDesView());
    this.tap(this.parts.pointBtn, () => ctrl.showPointView());
    this.tap(retBtn, () => ctrl.closeRecruitView());

    this.aDEvtLit(ctrl, 'UPDATE_FREE_VIEW_EVT', (warIsFree, famousIsFree, takesGold) => {
      // War draws are never offered for gold here, so only the famous banner receives the flag.
      war.showOnce(warIsFree, false);
      famous.showOnce(famousIsFree, takesGold);
      // Comes after both banners have switched their buttons, since guideTarget picks whichever of
      // them is visible.
      this.resumeGuide();
    });
    this.aDEvtLit(ctrl, 'UPDATE_TIME_VIEW_EVT', (warTime, famousTime) => {
      war.parts.freeTime.text = warTime;
      famous.parts.freeTime.text = famousTime;
    });
    this.aDEvtLit(ctrl, 'UPDATE_CURRENY_VIEW_EVT', (orders, friendship, tokens) => {
      war.showHeld(orders);
      friend.showHeld(friendship);
      famous.showHeld(tokens);
    });
    this.aDEvtLit(ctrl, 'UPDATE_RED_POINT_EVT', (warIsFree, famousIsFree) => {
      war.parts.redPoint.visible = warIsFree;
      famous.parts.redPoint.visible = famousIsFree;
    });
    this.aDEvtLit(ctrl, 'MUST_IS_SHOW_EVT', (visible, drawsLeft) => {
      cp3.visible = visible;
      cp4.text = String(drawsLeft);
    });
    this.aDEvtLit(ctrl, 'IS_RECRUIT_RET_EVT', (visible) => {
      retBtn.visible = visible;
    });
    this.aDEvtLit(ctrl, 'EVT6', (cap) => {
      if (!cap) return;
      // A type that is neither friendship nor famous ends up on the war banner.
      let banner = war;
      if (cap.type === ERecruitType.friend) banner = friend;
      else if (cap.type === ERecruitType.famous) banner = famous;
      banner.parts.cap.text = `${gLang(RecruitText.drawsToday)}${cap.cur}/${cap.max}`;
    });
    this.aDEvtLit(ctrl, 'UPDATE_TEN_RECRUIT_EVT', (takesGold) => famous.showTen(takesGold));
    this.aDEvtLit(ctrl, 'UPDATE_POINT_VIEW_EVT', this.showPoints);
    this.aDEvtLit(ctrl, 'VIEW_VISIBLE_EVT', this.showContent);
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', () => ctrl.updatePurse());
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', () => ctrl.updatePurse());
  }

  /** If the tutorial points at a free draw that has been used, it points at the paid draw in the same place instead. */
  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    // The step's path names a button that may be hidden, so it is mapped to whichever single-draw
    // button the banner shows now.
    if (step.targetPath === 'bgGroup_freeBtn1') return this.parts.war.singleDraw;
    if (step.targetPath === 'bgGroup_freeBtn3') return this.parts.famous.singleDraw;
    return super.guideTarget(step);
  }

  protected override onDestroy(): void {
    this.ctrl.setIsRecruiting(false);
  }

  private showPoints(points: number, max: number): void {
    const { recruitLabel, recruitProgress, progressEffect, pointEffectGroup } = this.parts;
    recruitLabel.text = `${points}/${max}`;
    // Keeps the bar's maximum above zero while no limit is known; the label still shows the real
    // 0.
    recruitProgress.maximum = max || 1;
    recruitProgress.value = points;
    // Runs on each update, so the looping effects are removed first; otherwise they would pile up.
    // They return only when the points reach the limit: 999 of 1000 shows none, 1000 does.
    discardChildren(progressEffect);
    discardChildren(pointEffectGroup);
    if (max === 0 || points < max) return;
    playEffect(progressEffect, RecruitEffect.fullBar, { loop: true });
    playEffect(pointEffectGroup, RecruitEffect.pointsReady, { loop: true });
  }

  private showContent(visible: boolean): void {
    const { bgGroup } = this.parts;
    // Stops a slide that is still running, which would otherwise go on moving the group after it
    // has been put back.
    Tween.remove(bgGroup);
    // The content returns at once and only leaves with a slide. Half the screen plus 360, half the
    // group's width, puts its left edge on the right edge of the screen: on a screen 720 wide,
    // centerX ends at 720.
    if (visible) bgGroup.centerX = 0;
    else
      Tween.of<{ centerX: number }>(bgGroup as { centerX: number }).to(
        { centerX: GameWorld.winWidth / 2 + 360 },
        SLIDE_MS,
      );
  }
}
