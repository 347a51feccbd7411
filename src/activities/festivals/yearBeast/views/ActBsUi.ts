/*
 * Runs the main screen of the year beast. The constructor wires the buttons to the controller,
 * places the beast and its skills once, and then draws what can change. `draw` runs again on each
 * `EVT0` and reads everything from the controller's current data, so the view holds no copy that
 * could go stale.
 */
import { Tween } from '#engine';
import { activityStatus, GlobalCtrl, getTimeFormat2, gLang, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { skills } from '#skills/tables';
import { ActBsText, yearBeastIcon } from '../ActBsConst';
import { ActBsCtrl } from '../ActBsCtrl';
import { scoreBoxes, setting } from '../tables';
import { totalsOf } from '../yearBeastRules';
import { skin } from './ActBsUi.skin';

const FIGURE_SCALE = 1.5;
const SKILLS = [1, 2, 3, 4] as const;

/** The year beast's screen. */
export class ActBsUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ActBsCtrl.gInst();

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.helpBtn, () => ctrl.opHelp());
    this.tap(parts.rankBtn, () => ctrl.showView('actBsRank'));
    this.tap(parts.rankAwardBtn, () => ctrl.send19207());
    this.tap(parts.fightBtn, () => ctrl.chanllenge());
    this.tap(parts.boxBtn, () => ctrl.opAwBox());
    parts.tries.onBuy(() => ctrl.addNums());
    this.aDEvtLit(ctrl, 'EVT0', this.draw);
    // This stays out of `draw`, since each call adds another figure to the stage.
    this.showBeast();
    this.draw();
  }

  private showBeast(): void {
    const figure = GlobalCtrl.gInst().res.getHBonesAni(undefined, setting('show_figure'));
    if (figure) this.parts.figure.addChild(figure).scale = FIGURE_SCALE;
    for (const place of SKILLS) {
      const id = setting(`skill${place}_show`);
      const cell = this.parts.skill[place - 1];
      // A place without a cell in the skin is passed over.
      if (!cell) continue;
      cell.show({ icon: `skill/${skills.row(id)?.icon}.png` });
      this.addVTapLit(cell, () => TipsCtrl.gInst().showSkillTips(id));
    }
  }

  private draw(): void {
    const { ctrl, parts } = this;
    // Before the first data arrives there is nothing to draw; the `EVT0` listener makes up for it
    // later.
    if (!ctrl.bsDt) return;
    const { activity_status, end_time, score, difficulty_lev, remain_enter_num, remain_buy_num, buff_list } = ctrl.bsDt;
    // Slots whose id has no row in the buff table add nothing to these totals.
    const added = totalsOf(buff_list);
    // Any status other than open passes an end time of 0, which is long past, so that no remaining
    // time is counted down.
    this.countdown(parts.timeLab, activity_status === activityStatus.open ? end_time : 0, {
      format: (left) => `剩余时间：${getTimeFormat2(left)}`,
      over: '结算中',
    });
    parts.slots.items = ctrl.slots;
    parts.scoreLab.text = `累计积分：${score}`;
    parts.difficultyLab.text = gLang(ActBsText.difficulty, difficulty_lev);
    parts.buffLab.text = gLang(ActBsText.buffDifficulty, added.difficulty);
    parts.baseLab.text = gLang(ActBsText.baseScore, setting('base_score'));
    parts.bonusLab.text = added.score > 0 ? `+${added.score}` : '';
    parts.tries.show(
      gLang(ActBsText.tries, `${remain_enter_num}/${setting('fight_max_times')}`),
      gLang(ActBsText.buys, remain_buy_num),
    );
    this.showBox(score);
  }

  /**
   * Shows the next score box, with a bar that covers only the stretch since the box before it. If
   * that one needs 100 points and this one 300, a score of 180 fills 80 of 200, while the label
   * reads 180/300. Without a previous box, the stretch starts at 0.
   */
  private showBox(score: number): void {
    const { boxGroup, boxLab, progressLab, boxBar, boxImg, boxRed } = this.parts;
    const { nextBox: box, canClaimBox } = this.ctrl;
    boxGroup.visible = box !== undefined;
    // The wobble loops, so the one from an earlier draw has to go first, even when no box is left.
    // Otherwise each draw would add another loop to the same picture.
    Tween.remove(boxImg);
    if (!box) return;
    const from = scoreBoxes.row(box.box_type - 1)?.score_condition ?? 0;
    boxLab.text = `${box.box_name}Lv.${box.box_type}`;
    progressLab.text = gLang(ActBsText.boxProgress, `${score}/${box.score_condition}`);
    boxBar.setProgress(score - from, box.score_condition - from);
    this.loadVIcon(yearBeastIcon(box.box_icon), boxImg);
    boxRed.visible = canClaimBox;
    // A removed wobble may have stopped at an angle.
    boxImg.rotation = 0;
    if (!canClaimBox) return;
    // One round takes 700 ms of turning, three steps of 200 and one of 100, and then rests for a
    // second.
    const wobble = Tween.of(boxImg, { loop: true });
    for (const rotation of [15, -15, 15]) wobble.to({ rotation }, 200);
    wobble.to({ rotation: 0 }, 100).wait(1000);
  }
}
