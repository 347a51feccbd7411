/*
 * Gives each player a timed set of tasks whose progress is worked out on demand from lifetime
 * deeds and the month card. Until `end_time`, set at creation, rewards are claimed by 31104 for a
 * task and 31105 for the final one. After that the heartbeat and the end of a day call `settle`,
 * which mails the rest. Claiming and mailing share `claims`, where the final reward has id 0.
 */
import { NewbieStatus, type NewbieTask, newbieActivity, newbieTasks } from '#activities/small/newbie/tables';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { settleEarned } from '#server/kit/unclaimed';
import { defineClaims } from '#server/tasks/claims';
import { lifetime } from '#server/tasks/deeds';
import { hasMonthCard } from '#server/tasks/welfare/monthCards';
import { EType } from '#tasks/AcvConst';
import type { Deed } from '#tasks/deeds';
import { MonthCard } from '#tasks/welfare/WelfareConst';

/** The final reward's id in `claims`. */
const FINAL_REWARD = 0;

const state = defineState('newbieTasks', () => ({ end_time: 0, isSettled: false }));
const claims = defineClaims('newbieTasks.claims');

/** By task type: the deed that may advance such a task. */
const DEEDS: Partial<Record<number, Deed>> = {
  [EType.lvPs]: 'stage',
  [EType.login]: 'login',
  [EType.atvMth]: 'monthCards',
};

/**
 * A month card counts as 0 or 1 and other deeds by their lifetime total. A type without an entry
 * in `DEEDS` gives 0.
 */
function progressOf(player: Player, { type }: NewbieTask): number {
  const deed = DEEDS[type];
  // Once the activity is over, check whether the player had the month card when it ended. So the task stays done even
  // if the card runs out later.
  const time = Math.min(player.world.now, state.of(player).end_time);
  if (deed === 'monthCards') return Number(hasMonthCard(player, MonthCard.supreme, time));
  return deed ? lifetime.of(player, deed) : 0;
}

function standingOf(player: Player, task: NewbieTask) {
  // Capped at the goal, so with a `value` of 50 a total of 80 is sent as 50 and the task is
  // claimable.
  const progress = Math.min(progressOf(player, task), task.value);
  const open = progress < task.value ? NewbieStatus.doing : NewbieStatus.claimable;
  return { id: task.id, progress, status: claims.has(player, task.id) ? NewbieStatus.claimed : open };
}

const standings = (player: Player) => newbieTasks.rows().map((task) => standingOf(player, task));
/**
 * Claimed tasks count too, so taking a task's reward doesn't move the final reward further away.
 */
const finished = (player: Player) => standings(player).filter(({ status }) => status !== NewbieStatus.doing).length;
/**
 * The moment `end_time` itself is already closed, so requests stop exactly when `settle` may
 * start.
 */
const isOpen = (player: Player) => player.world.now < state.of(player).end_time;

function sendState(player: Player): void {
  player.send(31101, {
    end_time: state.of(player).end_time,
    finish_num: finished(player),
    reward_extra: Number(claims.has(player, FINAL_REWARD)),
    task_list: standings(player),
  });
}

/** When the activity is over for a player, mails the rewards that were earned but not claimed. */
function settle(player: Player): void {
  const activity = newbieActivity();
  const mine = state.of(player);
  if (!activity || mine.isSettled || isOpen(player)) return;
  // Set before anything is mailed, so that later heartbeats return early.
  mine.isSettled = true;
  // Claimed tasks must stay in this list because they count towards `task_number`. `settleEarned`
  // gets `claims` to tell them apart.
  const tasks = newbieTasks.rows().filter((task) => progressOf(player, task) >= task.value);
  const earned = tasks.map(({ id, front_ward }) => ({ claims, id, award: front_ward }));
  if (tasks.length >= activity.task_number) earned.push({ claims, id: FINAL_REWARD, award: activity.extra_award });
  settleEarned(player, '新手活动', earned);
  // Update the page, which may be open.
  sendState(player);
}

export const newbieTaskList = defineFeature({
  name: 'newbieTasks',

  requests: {
    31101: sendState,

    31104(player, { id }) {
      const task = newbieTasks.row(id) ?? refuse('没有这个任务');
      if (!isOpen(player)) refuse('活动已结束');
      // The claim comes before the reward, so an unfinished or already claimed task is refused
      // with nothing granted.
      claims.take(player, id, progressOf(player, task) >= task.value);
      player.send(31104, { ...DONE, id });
      grant(player, task.front_ward);
    },

    31105(player) {
      const activity = newbieActivity();
      if (!activity || !isOpen(player)) refuse('活动已结束');
      claims.take(player, FINAL_REWARD, finished(player) >= activity.task_number);
      player.send(31105, DONE);
      grant(player, activity.extra_award);
    },
  },

  on: {
    created(player) {
      // Without an activity `end_time` is the present moment, so the tasks are closed from the
      // start.
      state.of(player).end_time = player.world.now + (newbieActivity()?.time ?? 0);
    },

    heartbeat: settle,
    dayEnds: settle,

    deed(player, deed) {
      const task = newbieTasks.rows().find(({ type }) => DEEDS[type] === deed);
      if (!task || !isOpen(player)) return;
      player.send(31102, standingOf(player, task));
      player.send(31103, { finish_num: finished(player) });
    },
  },
});
