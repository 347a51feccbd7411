/*
 * Shows the privileges of one VIP level at a time, with the progress and the tasks that lead to
 * the next level. Opening the window requests the state, and each 12401 event runs `showState`,
 * which fills the task area and may call `showPrivileges`. The arrows call `showPrivileges`
 * directly, so browsing needs no request. `level` links these paths: while it is 0, tutorial steps
 * are held back.
 */
import { type DisplayObject, Tween } from '#engine';
import { assign } from '#engine/assign';
import { type GuideStep, ViewMgr, ViewUiBase } from '#framework';
import { playEffect } from '#render/playEffect';
import { findByPath } from '#ui';
import { RechargeEffect } from '../../RechargeConst';
import { VipCtrl } from '../VipCtrl';
import { getTeQuanListByLev, type VipState } from '../vipRules';
import { VipItem } from './VipItem';
import { LINE, skin, TASKS } from './VipUi.skin';

const SLIDE = { from: 160, ms: 200, stepMs: 50 };

export class VipUi extends ViewUiBase.of(skin) {
  private readonly ctrl = VipCtrl.gInst();
  /** The level whose privileges are shown; 0 until the first reply. */
  private level = 0;
  private isSliding = false;
  private stopSliding: (() => void) | undefined;
  /** A tutorial step that began before the tasks had arrived. It is shown once they are there. */
  private earlyStep: GuideStep | undefined;

  constructor() {
    super();
    const { leftBtn, rightBtn, glow } = this.parts;
    this.tap(leftBtn, () => {
      if (!this.isSliding) this.showPrivileges(this.level - 1);
    });
    this.tap(rightBtn, () => {
      if (!this.isSliding) this.showPrivileges(this.level + 1);
    });
    this.aDEvtLit(this.ctrl, 'SCMD_12401_EVT', this.showState);
    playEffect(glow, RechargeEffect.activate, { loop: true });
    this.parts.group.visible = false;
  }

  override onShow(): void {
    this.ctrl.send12401();
  }

  override guideProgress(step: GuideStep): void {
    this.earlyStep = this.level === 0 ? step : undefined;
    if (!this.earlyStep) super.guideProgress(step);
  }

  override dropGuideStep(): void {
    super.dropGuideStep();
    this.earlyStep = undefined;
  }

  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    const task = findByPath(this.parts.taskGroup, step.targetPath.split('_'));
    // The step's path may name a button that is hidden in the task's present status, so the step
    // points at the part that is visible.
    return task instanceof VipItem ? task.action : super.guideTarget(step);
  }

  private showState({ vip_lv, next_level, task_num, num, task_list }: VipState): void {
    const { group, guideGroup, levelLab, progress, taskGroup, itemGroup, activateBtn, glow, topImg } = this.parts;
    const isDone = num >= task_num;
    group.visible = true;
    levelLab.text = `VIP${next_level}`;
    progress.maximum = task_num;
    progress.value = Math.min(num, task_num);
    topImg.visible = isDone && next_level === vip_lv;
    guideGroup.visible = !topImg.visible;
    const missing = Math.max(0, task_num - num);
    this.tap(guideGroup, () => ViewMgr.gInst().showTips(`再完成${missing}项任务，即可激活VIP${next_level}`));
    activateBtn.visible = glow.visible = isDone && !topImg.visible;
    activateBtn.label = `激活 VIP${next_level}`;
    this.tap(activateBtn, () => this.ctrl.send12405(next_level));
    itemGroup.items = isDone ? [] : task_list;
    // Once the tasks are done, the area keeps their height for the button. Otherwise everything above it would jump.
    const lines = Math.ceil(task_list.length / TASKS.columns) || TASKS.titleLines;
    // Four tasks give 2 lines and a height of 12 + 144 * 2 = 300. An empty list gives 0 lines,
    // which falls back to `titleLines`, so the height is 300 as well.
    taskGroup.height = TASKS.padding + TASKS.lineHeight * lines;
    // A reply also brings a player who has browsed elsewhere back to the next level. If that level
    // is already shown, its lines don't slide in again.
    if (next_level !== this.level) this.showPrivileges(next_level);
    // This must follow `showPrivileges`: while `level` is 0, `guideProgress` would only store the
    // step again.
    if (this.earlyStep) this.guideProgress(this.earlyStep);
  }

  private showPrivileges(level: number): void {
    const [office, ...privileges] = getTeQuanListByLev(level);
    if (!office) return;
    const { officeLab, officeImg, titleImg, leftBtn, rightBtn } = this.parts;
    this.level = level;
    officeLab.markup = office.remark;
    titleImg.source = `vip_artf_tq${level}`;
    this.loadVIcon(`office/${level}.png`, officeImg);
    leftBtn.visible = level > 1;
    rightBtn.visible = getTeQuanListByLev(level + 1).length > 0;
    // If there are only a few lines, spread them over the panel.
    const step = Math.min(LINE.widest, (LINE.count * LINE.height) / privileges.length);
    // With 4 privileges, `step` is min(64, 272 / 4) = 64, and the lines are at y = 15, 79, 143 and
    // 207. With 8, it is 34, and they are at 0, 34, 68 and so on.
    const placeOf = (index: number) => (index + 0.5) * step - LINE.height / 2;
    for (const [index, line] of this.parts.line.entries()) {
      const privilege = privileges[index];
      // The last line moves until 50 * 8 + 200 = 600 ms, but the arrows work again after 400 ms,
      // so an old tween may still be running here.
      Tween.remove(line);
      assign(line, { visible: privilege !== undefined, x: SLIDE.from, y: placeOf(index), alpha: 0 });
      line.parts.content.markup = privilege?.remark ?? '';
      line.parts.newFlag.visible = privilege?.logo === 1;
      Tween.of(line)
        .wait(SLIDE.stepMs * (index + 1))
        .to({ x: 0, alpha: 1 }, SLIDE.ms);
    }
    this.isSliding = true;
    // A reply can start a new slide during the old one. Without this call, the old timer would
    // unlock the arrows too early.
    this.stopSliding?.();
    this.stopSliding = this.after(SLIDE.stepMs * LINE.count, () => {
      this.isSliding = false;
    });
  }
}
