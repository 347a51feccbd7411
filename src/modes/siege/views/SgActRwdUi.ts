/*
 * Draws the siege's activity from `rewards.activity`, which the controller holds; the window keeps
 * no copy. Each `rewards` event runs `draw` again, which renews the countdown, the box and the
 * task list together. Taps go back to `rewards`, to claim something or to follow a task's link.
 */
import { getTimeFormat2, ViewUiBase } from '#framework';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { claimState, inShownOrder } from '#kit/claim/claimState';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import { column, defineSkin, dialog, group, label, picture, row, scrollList, widget } from '#ui';
import { ACTIVITY_BANNER, sourceOf } from '../paintings';
import { SiegeCtrl } from '../SiegeCtrl';

/**
 * The most tasks that are shown; `draw` takes the first ones in the order of the reply.
 */
const LISTED = 6;

const skin = defineSkin(
  'siege/SgActRwdSk',
  dialog(
    { title: '攻城犒赏', width: 672, gap: 8 },
    group(
      { width: 584, height: 180 },
      picture(sourceOf(ACTIVITY_BANNER), { fill: true }),
      label('timeLab', { style: 'outlined', right: 40, bottom: 16 }),
    ),
    row(
      { width: '100%', gap: 16 },
      column(label('', '完成任务', { style: 'small' }), label('doneLab', { style: 'accent' })),
      widget('boxes', MilestoneBar, { width: '100%', showsItems: true }),
    ),
    scrollList('tasks', ClaimRow, { width: '100%', height: 560, gap: 4 }),
  ),
);

/** The tasks of the siege's activity, and the box for completing enough of them. */
export class SgActRwdUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SiegeCtrl.gInst();

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'rewards', this.draw);
    // Draws at once what has already arrived, or the window would wait for the next event.
    this.draw();
  }

  private draw(): void {
    const { timeLab, doneLab, boxes, tasks } = this.parts;
    const { rewards } = this.ctrl;
    // Without an activity the parts stay as they are, and a later event can fill them in.
    if (!rewards.activity) return;
    const { end_time, finish_num, finish_num_max, progress_list, task_list } = rewards.activity;
    // An `end_time` of 0 means that there is no period to count down, so the label says "not open"
    // instead of "ended".
    this.countdown(timeLab, end_time, {
      format: (left) => `剩余时间：${getTimeFormat2(left)}`,
      over: end_time ? '已结束' : '未开启',
    });
    doneLab.text = `${finish_num}/${finish_num_max}`;
    boxes.show(
      finish_num,
      progress_list.slice(0, 1).map(({ num, status, award }) => ({
        need: num,
        rewards: award,
        state: claimState(status),
        // A box has no id here: it is claimed by the number of tasks that it needs.
        claim: () => rewards.claimBox(num),
      })),
    );
    tasks.items = inShownOrder(
      tasks.items,
      task_list.slice(0, LISTED).map(({ id, name, progress, max_progress, status, award, link }) => ({
        id,
        title: name,
        rewards: award,
        state: claimState(status),
        progress: [progress, max_progress],
        claim: () => rewards.claimTask(id),
        go: () => rewards.follow(link),
      })),
    );
  }
}
