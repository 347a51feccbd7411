/*
 * Shows a new player's tasks, how many are complete, the time left and the final reward. Each task
 * the server reports is joined by id with its config row and becomes a ClaimRow with its own claim
 * and go actions. Claims leave through the controller, which merges accepted replies and pushes
 * into tData and sends 'EVT1', and the window redraws from there.
 */
import { FightCtrl } from '#fight/FightCtrl';
import { format, setComponentGray, timeLeftText, ViewMgr, ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { RewardRow } from '#items/widgets/RewardRow';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { stateOf } from '#kit/claim/claimState';
import { int64 } from '#net/protocol';
import { posterSource } from '#recharge/RechargeConst';
import { AcvCtrl } from '#tasks/AcvCtrl';
import { button, column, defineSkin, dialog, group, iconButton, label, list, markRed, picture, row, widget } from '#ui';
import { posterProps, smallPicture } from '../pictures';
import { MxActCtrl } from './MxActCtrl';
import { NewbieStatus, newbieActivity, newbieTasks } from './tables';

const HERO = { base_id: 405020, star: 10, stage: 6, lev: 255 };
const SAMPLE_FIGHT = int64.from(1);
/**
 * The texts for a tap on the final button that cannot claim. claimFinal looks them up by state
 * after ruling out 'claimable', so any further ClaimState needs an entry here.
 */
const EXCUSES = { doing: '完成上方所有任务后才能领取', claimed: '该奖励已领取', closed: '活动已结束' };

const skin = defineSkin(
  'newbieActivity/MxActiSkin',
  dialog(
    { title: '新手活动', gap: 8 },
    group(
      picture(smallPicture('newbie'), posterProps),
      row(
        { right: 40, bottom: 6, gap: 16 },
        iconButton('lookBtn', posterSource('look'), '武将预览', { scale: 0.8 }),
        iconButton('recordBtn', posterSource('record'), '战斗演示', { scale: 0.8 }),
      ),
    ),
    list('tasks', ClaimRow, { width: '100%', gap: 0 }),
    row(
      { width: '100%', padding: [0, 16], gap: 12 },
      widget('prize', RewardRow),
      column(
        { width: '100%', gap: 4, align: 'start' },
        label('countLab', { style: 'strong' }),
        label('timeLab', { style: 'small' }),
      ),
      button('finalBtn', '领取', { tone: 'primary', minWidth: 148 }),
    ),
  ),
);

/** The window with a new player's three tasks. */
export class MxActUi extends ViewUiBase.of(skin) {
  private readonly ctrl = MxActCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, lookBtn, recordBtn, finalBtn, prize } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // The final reward comes from the config table and not from tData, so it is set once here and
    // draw leaves it alone.
    prize.show(newbieActivity()?.extra_award ?? []);
    this.tap(lookBtn, () => HeroCtrl.gInst().handbook.opHeroHBMUi(HERO, { showBtn: false }));
    this.tap(recordBtn, () => FightCtrl.gInst().lookRecord(SAMPLE_FIGHT));
    this.tap(finalBtn, this.claimFinal);
    this.aDEvtLit(this.ctrl, 'EVT1', this.draw);
    this.draw();
  }

  private draw(): void {
    const { tasks, countLab, timeLab, finalBtn } = this.parts;
    const { tData, finalState } = this.ctrl;
    if (!tData) return;
    // flatMap lets a task drop out: an id without a config row returns an empty array and adds no
    // row to the list.
    tasks.items = tData.task_list.flatMap(({ id, status, progress }) => {
      const task = newbieTasks.row(id);
      if (!task) return [];
      // Status 1 makes a task claimable. Both 2 and 3 pass as claimed, because the test is >=
      // completed, and 0 passes false for both.
      return {
        title: format(task.name, progress),
        rewards: task.front_ward,
        caption: '前往完成',
        state: stateOf(status === NewbieStatus.claimable, status >= NewbieStatus.completed),
        claim: () => this.ctrl.send31104(id),
        go: () => AcvCtrl.gInst().jumpToFunc(task.type),
      };
    });
    countLab.text = `完成任务 ${tData.finish_num}/${newbieActivity()?.task_number}`;
    this.countdown(timeLab, tData.end_time, { format: timeLeftText });
    finalBtn.label = finalState === 'claimed' ? '已领取' : '领取';
    setComponentGray(finalBtn, finalState === 'claimable');
    markRed(finalBtn, finalState === 'claimable');
  }

  /**
   * Handles a tap in every state. With 2 of 3 tasks complete the reward is not claimable, so no
   * request is sent and a tip gives the reason instead.
   */
  private claimFinal(): void {
    const { finalState } = this.ctrl;
    if (finalState === 'claimable') this.ctrl.send31105();
    else ViewMgr.gInst().showTips(EXCUSES[finalState]);
  }
}
