/*
 * Runs the tasks of the opening gift, which pay for winning certain stages within three days. Task
 * progress is not saved: stateOf works it out from the stages won, and the stored state holds just
 * the end time, the claims and whether the gift is settled. Claims and pushes stop when the time
 * is up or all tasks are claimed.
 */
import { assign } from '#engine/assign';
import { TaskStatus } from '#idle/HangupConst';
import { awardItems } from '#idle/stageConfig';
import { type OpeningTaskRow, openingTasks } from '#idle/tables';
import { DAY, DONE, defineState, type Player, refuse } from '../core';
import { grant } from '../items/rewards';
import { mailUnclaimed } from '../kit/unclaimed';
import { wonStages } from './progress';

const GIFT_DAYS = 3;

/** `endTime` is 0 for a player without an opening gift. */
export const gift = defineState('campaign.openingGift', () => ({
  endTime: 0,
  claimed: [] as number[],
  isSettled: false,
}));

export function startGift(player: Player): void {
  assign(gift.of(player), { endTime: player.world.now + GIFT_DAYS * DAY, claimed: [], isSettled: false });
}

function stateOf(player: Player, { id, stage_id }: OpeningTaskRow) {
  // Capped at the task's own stage: for a task at stage 4, 3 wins give 3 and under way, 9 wins
  // give 4 and claimable.
  const progress = Math.min(wonStages(player), stage_id);
  const unclaimed = progress === stage_id ? TaskStatus.claimable : TaskStatus.underWay;
  return { id, progress, status: gift.of(player).claimed.includes(id) ? TaskStatus.claimed : unclaimed };
}

export function isGiftOn(player: Player): boolean {
  const { endTime, claimed } = gift.of(player);
  return player.world.now < endTime && claimed.length < openingTasks.rows().length;
}

export function sendGift(player: Player): void {
  const task_list = openingTasks.rows().map((task) => ({
    ...task,
    ...stateOf(player, task),
    max_progress: task.stage_id,
    award: awardItems(task.reward).map(({ base_id, num }) => ({ base_id, quantity: num })),
  }));
  player.send(14120, { end_time: gift.of(player).endTime, task_list });
}

/** Pushes the tasks that this win has advanced. */
export function advanceGift(player: Player, stageId: number): void {
  if (!isGiftOn(player)) return;
  // Tasks for earlier stages were complete before this win, so nothing about them has changed.
  for (const task of openingTasks.rows()) if (task.stage_id >= stageId) player.send(14121, stateOf(player, task));
}

export function claimGift(player: Player, id: number): void {
  const task = openingTasks.row(id) ?? refuse('没有这个任务');
  const { status } = stateOf(player, task);
  // Comes before the check of the gift itself: claiming the last task ends the gift, and a
  // repeated claim would otherwise be told that the activity is over.
  if (status === TaskStatus.claimed) refuse('奖励已领取');
  if (!isGiftOn(player)) refuse('活动已结束');
  if (status !== TaskStatus.claimable) refuse('任务尚未完成');
  gift.of(player).claimed.push(id);
  player.send(14122, DONE);
  player.send(14121, stateOf(player, task));
  grant(player, awardItems(task.reward));
}

/** When the gift's days are over, mails the rewards that were earned but not claimed. */
export function settleGift(player: Player): void {
  const saved = gift.of(player);
  if (saved.isSettled || saved.endTime === 0 || player.world.now < saved.endTime) return;
  // Set at once, because the heartbeat calls this again and again and the mail must go out once.
  saved.isSettled = true;
  const due = openingTasks.rows().filter((task) => stateOf(player, task).status === TaskStatus.claimable);
  saved.claimed.push(...due.map(({ id }) => id));
  mailUnclaimed(
    player,
    '开服豪礼',
    due.flatMap(({ reward }) => awardItems(reward)),
  );
}
