/*
 * Shows a returning player either the return gift or, once that is claimed, one login day, a box
 * and the tasks. The controller owns the data: the window draws its last reply when built and
 * again at each `change`, and `is_reward` decides which of the two pages appears. Buttons only
 * send requests through the controller, so the page turns when a new reply arrives, not at the
 * tap.
 */
import { Tween } from '#engine';
import { getTimeFormat2, timeLayout2, ViewMgr, ViewUiBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { claimState } from '#kit/claim/claimState';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import {
  button,
  column,
  defineSkin,
  dialog,
  group,
  label,
  list,
  panel,
  picture,
  row,
  scrollList,
  text,
  widget,
} from '#ui';
import { ETaskState } from '../../AcvConst';
import { BackRwdCtrl, type ReturnRewardInfo } from '../BackRwdCtrl';

/**
 * A longer task list is cut to this length, in the order in which the reply holds it.
 */
const SHOWN_TASKS = 6;

/**
 * `only` ties a part to the state `gift` or `tasks`, which draw() sets. `timeLab` has no such
 * limit, so both pages share it and each must set it up for itself.
 */
const skin = defineSkin(
  'backRwd/BackRwdSk',
  dialog(
    { title: '回归有礼', width: 680, gap: 8 },
    group(
      { width: 592, height: 220 },
      picture('assets/ui/tasks/returning.webp', { fill: true }),
      button('daysBtn', '登录奖励', { size: 'small', right: 24, bottom: 12, only: ['tasks'] }),
    ),
    label('timeLab', { style: 'good' }),
    column(
      { width: '100%', gap: 20, align: 'center', only: ['gift'] },
      label('tipsLab', { style: 'large', align: 'center' }),
      panel({ tone: 'well', width: '100%', align: 'center' }, widget('gift', RewardRow, { slotScale: 1 })),
      button('giftBtn', '领取', { tone: 'primary', size: 'large', anchorCenter: true }),
    ),
    column(
      { width: '100%', gap: 4, only: ['tasks'] },
      list('login', ClaimRow, { width: '100%' }),
      row(
        { width: '100%', gap: 16, padding: [0, 8] },
        column(
          { gap: 6, align: 'center' },
          text('完成任务', { style: 'strong' }),
          label('countLab', { style: 'accent' }),
        ),
        widget('box', MilestoneBar, { width: '100%', showsItems: true }),
      ),
      scrollList('tasks', ClaimRow, { width: '100%', height: 390, gap: 4 }),
    ),
  ),
);

/**
 * The window for a returning player. It first shows the return gift, and after that has been claimed, the login days
 * and the tasks.
 */
export class BackRwdUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackRwdCtrl.gInst();

  constructor() {
    super();
    const { closeBtn, giftBtn, daysBtn } = this.parts;
    this.popup({ close: closeBtn });
    this.addVTapLit(giftBtn, () => this.ctrl.sd19351());
    this.tap(daysBtn, () => this.ctrl.opBackDayRwdUi());
    // One round takes two seconds and ends at the scale it began with, so the loop restarts
    // without a jump.
    Tween.of(giftBtn, { loop: true })
      .to({ scaleX: 0.9, scaleY: 0.9 }, 800)
      .to({ scaleX: 1.1, scaleY: 1.1 }, 800)
      .to({ scaleX: 1, scaleY: 1 }, 400);
    this.aDEvtLit(this.ctrl, 'change', this.draw);
    this.draw();
  }

  private draw(): void {
    const { info } = this.ctrl;
    // When the activity closes there is nothing to draw, and the controller closes the window
    // itself.
    if (!info) return;
    this.currentState = info.is_reward === 1 ? 'tasks' : 'gift';
    if (info.is_reward === 1) this.drawTasks(info);
    else this.drawGift(info);
  }

  private drawGift({ tips, start_time, end_time, return_gift }: ReturnRewardInfo): void {
    const { tipsLab, timeLab, gift } = this.parts;
    // The task page binds a countdown to this label. Without the release, a later tick could write
    // over the dates.
    this.unbind(timeLab);
    // `end_time` is the first moment after the activity, so one unit is taken off: an end at
    // midnight on 15 January is shown as 14 January.
    timeLab.text = `活动时间：${timeLayout2(start_time, false)}-${timeLayout2(end_time - 1, false)}`;
    tipsLab.text = tips;
    gift.show(return_gift);
  }

  private drawTasks(info: ReturnRewardInfo): void {
    const { ctrl, parts } = this;
    const format = (left: number) => `剩余时间：${getTimeFormat2(left)}`;
    this.countdown(parts.timeLab, info.task_end_time, { format, over: '活动已结束' });
    this.drawLogin(info);
    parts.countLab.text = `${info.finish_num}/${info.finish_num_max}`;
    // Only the first box is shown, and it stands at the full task count, whatever its own `num`
    // is. The claim still sends `num`, by which the request names the box. An empty list gives a
    // bar without boxes.
    const boxes = info.treasure_list.slice(0, 1).map(({ num, status, award }) => ({
      need: info.finish_num_max,
      rewards: award,
      state: claimState(status),
      claim: () => ctrl.sd19355(num),
    }));
    parts.box.show(info.finish_num, boxes);
    parts.tasks.items = info.task_list.slice(0, SHOWN_TASKS).map((task) => ({
      title: task.name,
      progress: [task.progress, task.max_progress],
      rewards: task.award,
      state: claimState(task.status),
      claim: () => ctrl.sd19354(task.id),
      go: () => ctrl.clickLink(task),
    }));
  }

  /**
   * Picks the single day to show: the first that can be claimed, else the first still to be
   * reached, else the last of the list. With day 1 claimed on login day 1, that is day 2, titled
   * 1/2. When all days are claimed the last one stays, and an empty list shows no row.
   */
  private drawLogin({ login_list, login_day }: ReturnRewardInfo): void {
    const first = (wanted: ETaskState) => login_list.find(({ status }) => status === wanted);
    const shown = first(ETaskState.finish) ?? first(ETaskState.doing) ?? login_list.at(-1);
    this.parts.login.items = (shown ? [shown] : []).map(({ day, status, award }) => ({
      title: `登陆天数（${login_day}/${day}）`,
      rewards: award,
      state: claimState(status),
      claim: () => this.ctrl.sd19352(day),
      tooEarly: () => ViewMgr.gInst().showTips('登录天数不足，请明日再试'),
    }));
  }
}
