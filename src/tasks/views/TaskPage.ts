/*
 * Shows the daily tasks as claim rows beneath a bar of activity boxes. Every change event from the
 * controller redraws both, and taps on them only call the controller. The tutorial's button is
 * looked up in the list as it was last drawn.
 */
import type { DisplayObject } from '#engine';
import { ViewUiBase } from '#framework';
import type { Amount } from '#items/tables';
import { type Claim, ClaimRow } from '#kit/claim/ClaimRow';
import { claimState, inShownOrder } from '#kit/claim/claimState';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import { column, defineSkin, group, label, picture, row, scrollList, text, widget } from '#ui';
import { AcvCtrl } from '../AcvCtrl';
import { DAILY_LINKS } from '../links';
import { dailyPassExp, dailyPassExpKey } from '../pass/tables';
import { activityBoxes, dailyTasks } from '../tables';

const skin = defineSkin(
  'achieve/TaskPageSk',
  { layout: 'column', gap: 8 },
  group(
    { width: 672, height: 160 },
    picture('assets/ui/tasks/daily.webp', { fill: true }),
    row(
      { fill: true, padding: [8, 20, 0], gap: 12 },
      column(
        { width: 116, gap: 6, align: 'center' },
        text('今日活跃', { style: 'outlined' }),
        label('activeLab', { style: 'outlinedGold' }),
      ),
      widget('boxes', MilestoneBar, { width: '100%' }),
    ),
  ),
  scrollList('tasks', ClaimRow, { width: '100%', height: '100%', gap: 4 }),
);

/** The page with the daily tasks and their activity boxes. */
export class TaskPage extends ViewUiBase.of(skin) {
  private readonly ctrl = AcvCtrl.gInst();

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'change', this.draw);
    this.draw();
  }

  /** The button that the tutorial points at. */
  get firstButton(): DisplayObject | undefined {
    // Claimed tasks are sorted last, so row 0 is an unclaimed one unless all are claimed. Without
    // a row the result is undefined.
    const first = this.parts.tasks.rowAt(0);
    return first?.data.state === 'claimable' ? first.parts.gainBtn : first?.parts.goBtn;
  }

  private draw(): void {
    const { ctrl, parts } = this;
    // Before the activity data exists, the defaults give the label 0/0.
    const { active = 0, max_active = 0, active_list = [] } = ctrl.activity ?? {};
    parts.activeLab.text = `${active}/${max_active}`;
    // Boxes and their statuses are matched by position alone, and the same index goes into the
    // claim request, so the table's order must agree with active_list. A missing entry counts as
    // status 0.
    const boxes = activityBoxes.rows().map((box, index) => ({
      need: box.active,
      rewards: box.award,
      state: claimState(active_list[index]?.status ?? 0),
      claim: () => ctrl.send30504(index),
    }));
    parts.boxes.show(active, boxes);
    const isDone = ({ state }: Claim) => Number(state === 'claimed');
    // The sort is stable, so it only moves claimed rows to the end: claimed A, claimable B,
    // claimed C have the keys 1, 0, 1 and become B, A, C.
    parts.tasks.items = inShownOrder(parts.tasks.items, this.rows()).sort((a, b) => isDone(a) - isDone(b));
  }

  private rows(): Claim[] {
    const { ctrl } = this;
    return (ctrl.taskDt ?? []).flatMap(({ task_id: id, progress, status }) => {
      const task = dailyTasks.row(id);
      if (!task) return [];
      return {
        id,
        title: task.name,
        note: `活跃+${task.active}`,
        progress: [progress, task.value],
        rewards: [...task.award, ...this.passExpOf(id)],
        state: claimState(status),
        claim: () => ctrl.send30503(id),
        go: DAILY_LINKS[id] && (() => ctrl.taskGoFunc(id)),
      };
    });
  }

  private passExpOf(taskId: number): Amount[] {
    const { isOpen, state, look } = this.ctrl.pass;
    const num = dailyPassExp.row(dailyPassExpKey(state?.id ?? 0, taskId))?.award;
    // An empty array adds nothing to the task's rewards. That is the result when the pass is
    // closed, has no look, or has no award or an award of 0 for this task.
    return isOpen && look && num ? [{ base_id: look.expItem, num }] : [];
  }
}
