/*
 * Runs the weekly siege activity, in which deeds advance tasks and finished tasks unlock reward
 * boxes. The shared goals keep the tasks, while this code stores only which boxes were taken in a
 * run. The status of a box is derived afresh from the two each time, so claiming and settling see
 * the same state. When a run is no longer open, whatever is still unclaimed goes out by mail.
 */
import { activityStatus } from '#framework/ComCt';
import { SIEGE_ACTIVITY } from '#modes/siege/SiegeConst';
import { activityBoxes, activityTasks } from '#modes/siege/tables';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import { keepCalendar, type Run } from '#server/calendar/runs';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { defineRunGoals } from '#server/kit/runGoals';
import { mailUnclaimed, takeDue } from '#server/kit/unclaimed';
import { toGoods } from '#server/tasks/claims';
import { ETaskState } from '#tasks/AcvConst';
import { weekAt } from './schedule';

const SUBJECT = '攻城犒赏';

// The run spans exactly the week of the siege schedule and closes the moment it ends. Without a
// week at that time, the falsy result is passed on.
keepCalendar(SIEGE_ACTIVITY, (time) => {
  const week = weekAt(time);
  return week && { start_time: week.start, end_time: week.end, close_time: week.end };
});

const goals = defineRunGoals('siegeActivity.goals', {
  ids: [SIEGE_ACTIVITY],
  subject: SUBJECT,
  goalsOf: () => activityTasks.rows(),
});

const opened = defineRunState('siegeActivity.boxes', () => ({ nums: [] as number[] }));

const tasksOf = (player: Player) =>
  goals.list(player).map((goal) => ({
    ...goal,
    progress: Math.min(goal.value, goal.target),
    max_progress: goal.target,
    award: goal.items,
  }));

/**
 * Counts claimed tasks as well as finished ones, so claiming a task's reward never locks a box
 * again.
 */
const doneCount = (player: Player, run: Run | undefined) =>
  run ? goals.standing(player, run).filter(({ status }) => status !== ETaskState.doing).length : 0;

const boxesOf = (player: Player, run: Run | undefined) =>
  activityBoxes.rows().map((box) => {
    const waiting = doneCount(player, run) >= box.num ? ETaskState.finish : ETaskState.doing;
    // A taken box stays taken whatever the count is. With 3 tasks done, a box with num 3 is
    // `finish`, and becomes `gain` once 3 is in `nums`.
    return { ...box, status: run && opened.of(player, run).nums.includes(box.num) ? ETaskState.gain : waiting };
  });

function sendActivity(player: Player): void {
  const run = runOf(player, SIEGE_ACTIVITY);
  const finish_num = doneCount(player, run);
  const progress_list = boxesOf(player, run).map((box) => ({ ...box, award: toGoods(box.award) }));
  player.send(19410, {
    ...headerOf(player, SIEGE_ACTIVITY),
    task_list: tasksOf(player),
    progress_list,
    finish_num,
    finish_num_max: progress_list.at(-1)?.num ?? 0,
  });
}

/** Mails the unclaimed rewards of goals and boxes together. */
function settle(player: Player, run: Run): void {
  const { nums } = opened.of(player, run);
  // The callback notes each due box in `nums`, so a later settlement of the same run finds it
  // taken and doesn't mail it twice.
  const boxes = takeDue(boxesOf(player, run), ({ num }) => nums.push(num));
  mailUnclaimed(player, SUBJECT, [...goals.collect(player, run), ...boxes]);
}

export const siegeActivity = defineFeature({
  name: 'siegeActivity',

  requests: {
    19410: sendActivity,

    19412(player, { id }) {
      goals.claim(player, id);
      player.send(19412, DONE);
      sendActivity(player);
    },

    19413(player, { reward_num }) {
      const run = needOpen(player, SIEGE_ACTIVITY);
      const box = boxesOf(player, run).find(({ num }) => num === reward_num) ?? refuse('没有这个奖励');
      if (box.status !== ETaskState.finish) refuse(box.status === ETaskState.gain ? '奖励已领取' : '尚未达成');
      // Recorded before the full state is sent below, which then shows the box as taken and makes
      // a second claim fail the check above.
      opened.of(player, run).nums.push(box.num);
      grant(player, box.award);
      player.send(19413, DONE);
      sendActivity(player);
    },
  },

  on: {
    deed(player, deed, _advanced, gained) {
      if (!activityTasks.rows().some((task) => task.deed === deed) || !goals.book(player, deed, gained)) return;
      // Keeps only tasks that were still short of their target before this gain. With target 10, a
      // gain of 3 that leads to 12 is sent, as 12 - 3 = 9, but a further gain of 1 is not, as 13 -
      // 1 = 12.
      const moved = tasksOf(player).filter((task) => task.deed === deed && task.value - gained < task.target);
      for (const task of moved) player.send(19411, task);
      // A finished task also advances the activity's reward boxes, which are only part of the full state.
      if (moved.some(({ status }) => status === ETaskState.finish)) sendActivity(player);
    },

    activityChanged(player, run) {
      if (run.activity_id !== SIEGE_ACTIVITY) return;
      // Settling comes first, so the state sent afterwards already shows the mailed boxes as
      // taken.
      if (run.status !== activityStatus.open) settle(player, run);
      sendActivity(player);
    },
  },
});
