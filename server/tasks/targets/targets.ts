/*
 * Runs the goals of a player's first ten days. The day number, counted from the day of creation,
 * decides which goals and gifts are open. Progress comes from lifetime counts, so what was done
 * before a goal opened counts once its day arrives. Finished goals add up to open boxes, while
 * gifts are paid for and limited in number. Claims and purchases check the day first; when the
 * tenth day ends, unclaimed rewards are mailed once.
 */
import { DONE, defineFeature, defineState, midnightOf, type Player, refuse } from '#server/core';
import { grant, pay } from '#server/items/rewards';
import { settleEarned } from '#server/kit/unclaimed';
import {
  type TargetGiftRow,
  type TargetTaskRow,
  targetBoxes,
  targetDays,
  targetGifts,
  targetTasks,
} from '#tasks/targets/tables';
import { defineClaims } from '../claims';
import { lifetime } from '../deeds';

/** How many days the player has for the goals: seven that bring new ones, and three more to finish them. */
const DAYS = 10;
/** The level from which on the city shows the button for the goals. Below it, the client is sent nothing about them. */
const SHOWN_LEVEL = 5;

const state = defineState('targets', () => ({ firstDay: 0, bought: {} as Record<number, number>, isSettled: false }));
const tasks = defineClaims('targets.tasks');
const boxes = defineClaims('targets.boxes');

/**
 * Counts from 1: for a player created on day 40, day 42 is the third.
 */
const dayOf = (player: Player) => Math.max(1, player.day - state.of(player).firstDay + 1);

const isShown = (player: Player) => dayOf(player) <= DAYS && player.role.lev >= SHOWN_LEVEL;

function needDay(player: Player, day: number): void {
  // The end is checked first, so that after day 10 each request gets the same answer, whatever its
  // day.
  if (dayOf(player) > DAYS) refuse('活动已结束');
  if (day > dayOf(player)) refuse('暂未到达指定天数');
}

/** Goals of a locked day show no progress. Otherwise the day's red dot would be lit although nothing can be claimed. */
const progressOf = (player: Player, { day, deed, client_value }: TargetTaskRow) =>
  day > dayOf(player) ? 0 : Math.min(lifetime.of(player, deed), client_value);

const isMet = (player: Player, row: TargetTaskRow) => progressOf(player, row) === row.client_value;

/**
 * A claimed goal counts without another look at its progress.
 */
const finished = (player: Player) =>
  targetTasks.rows().filter((row) => tasks.has(player, row.task_id) || isMet(player, row));

/**
 * A gift with no entry was never bought: a limit of 3 leaves 3, and after two purchases 1.
 */
const remaining = (player: Player, { gift_id, limit }: TargetGiftRow) =>
  limit - (state.of(player).bought[gift_id] ?? 0);

function dayState(player: Player, day: number) {
  const ofDay = (row: { day: number }) => row.day === day;
  return {
    day,
    task_list: targetTasks
      .rows()
      .filter(ofDay)
      .map((row) => ({
        task_id: row.task_id,
        progress: progressOf(player, row),
        status: tasks.status(player, row.task_id, isMet(player, row)),
      })),
    gift_list: targetGifts
      .rows()
      .filter(ofDay)
      .map((row) => ({ gift_id: row.gift_id, remain_num: remaining(player, row) })),
  };
}

/** At the end of the last day, mails the rewards that were earned but not claimed. */
function settle(player: Player): void {
  const saved = state.of(player);
  // On day 9 this returns; from day 10 on it goes through once, and the flag stops later day ends
  // from mailing again.
  if (saved.isSettled || dayOf(player) < DAYS) return;
  saved.isSettled = true;
  const done = finished(player);
  const reached = targetBoxes.rows().filter(({ num }) => done.length >= num);
  settleEarned(player, '七日目标', [
    ...done.map(({ task_id, award }) => ({ claims: tasks, id: task_id, award })),
    ...reached.map(({ id, award }) => ({ claims: boxes, id, award })),
  ]);
}

function sendState(player: Player): void {
  const days = targetDays.rows();
  // On day 4 the end is `midnightOf(now, 7)`, on day 10 `midnightOf(now, 1)`, so the time stays
  // the same all along. A claimed box is sent as its id, an unclaimed one as 0, and after day 10
  // no days are listed.
  player.send(30901, {
    end_time: midnightOf(player.world.now, DAYS + 1 - dayOf(player)),
    day: Math.min(dayOf(player), days.length),
    finish_num: finished(player).length,
    treasure_list: targetBoxes.rows().map(({ id }) => ({ id: boxes.has(player, id) ? id : 0 })),
    day_list: dayOf(player) > DAYS ? [] : days.map(({ day }) => dayState(player, day)),
    deprecate_task_list: [],
  });
}

export const sevenDayTargets = defineFeature({
  name: 'sevenDayTargets',

  requests: {
    30901: sendState,

    30904(player, { task_id }) {
      const row = targetTasks.row(task_id) ?? refuse('没有这个任务');
      needDay(player, row.day);
      tasks.take(player, task_id, isMet(player, row));
      player.send(30904, { ...DONE, task_id });
      grant(player, row.award);
    },

    30905(player, { treasure_id }) {
      const box = targetBoxes.row(treasure_id) ?? refuse('没有这个宝箱');
      // Boxes belong to no day; passing 1 leaves only the check for the end.
      needDay(player, 1);
      boxes.take(player, treasure_id, finished(player).length >= box.num);
      player.send(30905, { ...DONE, treasure_id });
      grant(player, box.award);
    },

    30906(player, { gift_id }) {
      const row = targetGifts.row(gift_id) ?? refuse('没有这个礼包');
      needDay(player, row.day);
      if (remaining(player, row) <= 0) refuse('已售完');
      const { bought } = state.of(player);
      bought[gift_id] = (bought[gift_id] ?? 0) + 1;
      pay(player, row.current_price);
      // `remain_num` is read after the count was raised, so it already excludes this purchase.
      player.send(30906, { ...DONE, gift_id, remain_num: remaining(player, row) });
      grant(player, row.award);
    },
  },

  on: {
    created(player) {
      state.of(player).firstDay = player.day;
    },

    deed(player, _deed, advanced) {
      if (!isShown(player)) return;
      // Locked days are left out, as `progressOf` would report 0 for them.
      const moved = targetTasks
        .rows()
        .filter((row) => row.day <= dayOf(player) && advanced(lifetime, row.deed, row.client_value));
      for (const row of moved) player.send(30903, { task_id: row.task_id, progress: progressOf(player, row) });
      if (moved.some((row) => isMet(player, row))) player.send(30902, { finish_num: finished(player).length });
    },

    levelChanged(player, from) {
      // Sent on crossing the threshold: a rise from 4 to 6 sends the state, one from 6 to 7 does
      // not.
      if (from < SHOWN_LEVEL && isShown(player)) sendState(player);
    },

    dayEnds: settle,
    newDay: sendState,
  },
});
