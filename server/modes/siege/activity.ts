import { SIEGE_ACTIVITY } from '#modes/siege/SiegeConst';
import { activityBoxes, activityTasks } from '#modes/siege/tables';
import { defineRunGoals } from '#server/activities/kinds/runGoals';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { toGoods } from '#server/tasks/claims';
import { ETaskState } from '#tasks/AcvConst';

const goals = defineRunGoals('siegeActivity.goals', {
  ids: [SIEGE_ACTIVITY],
  subject: '攻城犒赏',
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

const doneCount = (player: Player) => goals.list(player).filter(({ status }) => status !== ETaskState.doing).length;

function sendActivity(player: Player): void {
  const run = runOf(player, SIEGE_ACTIVITY);
  const finish_num = doneCount(player);
  const progress_list = activityBoxes.rows().map(({ num, award }) => {
    const waiting = finish_num >= num ? ETaskState.finish : ETaskState.doing;
    const isOpened = run && opened.of(player, run).nums.includes(num);
    return { num, status: isOpened ? ETaskState.gain : waiting, award: toGoods(award) };
  });
  player.send(19410, {
    ...headerOf(player, SIEGE_ACTIVITY),
    ...{ task_list: tasksOf(player), progress_list },
    ...{ finish_num, finish_num_max: progress_list.at(-1)?.num ?? 0 },
  });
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
      const { nums } = opened.of(player, needOpen(player, SIEGE_ACTIVITY));
      const box = activityBoxes.row(reward_num) ?? refuse('没有这个奖励');
      if (nums.includes(box.num)) refuse('奖励已领取');
      if (doneCount(player) < box.num) refuse('尚未达成');
      nums.push(box.num);
      grant(player, box.award);
      player.send(19413, DONE);
      sendActivity(player);
    },
  },

  on: {
    deed(player, deed, _advanced, gained) {
      if (!activityTasks.rows().some((task) => task.deed === deed) || !goals.book(player, deed, gained)) return;
      const moved = tasksOf(player).filter((task) => task.deed === deed && task.value - gained < task.target);
      for (const task of moved) player.send(19411, task);
      // A finished task also moves the box.
      if (moved.some(({ status }) => status === ETaskState.finish)) sendActivity(player);
    },

    activityChanged(player, run) {
      if (run.activity_id !== SIEGE_ACTIVITY) return;
      goals.settle(player, run);
      sendActivity(player);
    },
  },
});
