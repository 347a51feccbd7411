/*
 * Runs a personal ten-day event for players who return after a long absence. Entering or a new day
 * first settles the last event, then may start another, which raises `returns`. The tally and the
 * claims are keyed by that number, so raising it gives tasks, rewards and boxes a clean slate.
 * Requests take a claim, then reply, refresh the state and grant the award. Deeds push task
 * progress while the event is on; once it is over, earned leftovers are mailed.
 */
import { assign } from '#engine/assign';
import { activityStatus } from '#framework/ComCt';
import { lookType } from '#looks/lookIds';
import type { Run } from '#server/calendar/runs';
import { DONE, defineFeature, defineState, midnightOf, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { settleEarned } from '#server/kit/unclaimed';
import { RETURN_ACTIVITY, returnBoxes, returnDays, returnGift, returnTasks } from '#tasks/returning/tables';
import { defineClaims, toGoods } from '../claims';
import { defineTally } from '../deeds';

/** A player who comes back after this many days without a login is welcomed. */
const ABSENCE_DAYS = 7;
/** The lowest level at which players are welcomed back. */
const LOWEST_LEVEL = 20;
/** How many days a welcome lasts. */
const DAYS = 10;

const GIFT = 1;

/**
 * `returns` is the number of the current or last welcome, and `settled` that of the last one whose unclaimed rewards
 * were mailed.
 */
const state = defineState('returning', () => ({ lastSeen: 0, returns: 0, settled: 0, start: 0, end: 0 }));

/**
 * Serves as the period of the tally and claims below. It changes in `welcome` alone, so what is
 * read after the end still belongs to the welcome that ended.
 */
const welcomeOf = (player: Player) => state.of(player).returns;
const deeds = defineTally('returning.deeds', welcomeOf);
const gift = defineClaims('returning.gift', welcomeOf);
const days = defineClaims('returning.days', welcomeOf);
const tasks = defineClaims('returning.tasks', welcomeOf);
const boxes = defineClaims('returning.boxes', welcomeOf);

/**
 * `end` is exclusive, and its initial 0 makes this false before the first welcome.
 */
const isOn = (player: Player) => player.world.now < state.of(player).end;

function runOf(player: Player): Run {
  const { start, end } = state.of(player);
  const status = isOn(player) ? activityStatus.open : activityStatus.close;
  const ids = { activity_id: RETURN_ACTIVITY, unique_id: RETURN_ACTIVITY, entrance: 0 };
  return { ...ids, status, start_time: start, end_time: end, close_time: end };
}

function welcome(player: Player): void {
  const saved = state.of(player);
  const { now } = player.world;
  // The day of the return is the first of the ten, so the end is a midnight and not ten times 24
  // hours from now.
  assign(saved, { returns: saved.returns + 1, start: now, end: midnightOf(now, DAYS) });
  const mark = player.role.looks.find(({ key }) => key === lookType.back);
  // `assign` changes the mark in place and hands it back, so the save and the message carry the
  // same end time.
  if (mark) player.send(12202, { list: [assign(mark, { val: saved.end })] });
}

function notice(player: Player): void {
  const saved = state.of(player);
  // Must come before `welcome`: a new number would hide the old deeds and claims, and their
  // rewards could no longer be found.
  settle(player);
  // A `lastSeen` of 0 means the player was never seen, so a newcomer is not taken for a returner.
  // Last seen on day 10, day 17 gives 7 and fails, day 18 gives 8 and passes.
  const wasAway = saved.lastSeen > 0 && player.day - saved.lastSeen > ABSENCE_DAYS;
  if (wasAway && player.role.lev >= LOWEST_LEVEL && !isOn(player)) welcome(player);
  saved.lastSeen = player.day;
}

function taskOf(player: Player, { id, deed, target }: ReturnType<typeof returnTasks.rows>[number]) {
  // Capped at the target, so that equality is enough to tell a finished task: 9 deeds with a
  // target of 5 give 5.
  const progress = Math.min(deeds.of(player, deed), target);
  return { id, progress, status: tasks.status(player, id, progress === target) };
}

/** At least 1: the day of the return counts, even if its login was reported before the welcome began. */
const loginDays = (player: Player) => Math.max(1, deeds.of(player, 'login'));

/**
 * Returns the table's own row objects. The `deed` hook looks rows up in this list by identity, so
 * copies would not match.
 */
const finishedTasks = (player: Player) =>
  returnTasks.rows().filter((row) => taskOf(player, row).progress === row.target);

/** When the welcome of a returning player is over, mails the rewards that were earned but not claimed. */
function settle(player: Player): void {
  const saved = state.of(player);
  // For a player never welcomed both numbers are 0, so nothing is mailed.
  if (isOn(player) || saved.settled === saved.returns) return;
  saved.settled = saved.returns;
  const done = finishedTasks(player);
  // Lists everything earned, claimed or not; each entry names its claims and id, by which the two
  // can be told apart. The gift has no condition, as the welcome itself earns it.
  settleEarned(player, '回归有礼', [
    { claims: gift, id: GIFT, award: returnGift.value?.award ?? [] },
    ...returnDays
      .rows()
      .filter(({ day }) => loginDays(player) >= day)
      .map(({ day, award }) => ({ claims: days, id: day, award })),
    ...done.map(({ id, award }) => ({ claims: tasks, id, award })),
    ...returnBoxes
      .rows()
      .filter(({ num }) => done.length >= num)
      .map(({ num, award }) => ({ claims: boxes, id: num, award })),
  ]);
}

function sendState(player: Player): void {
  const run = runOf(player);
  const finished = finishedTasks(player).length;
  player.send(19350, {
    ...run,
    task_end_time: run.end_time,
    is_reward: Number(gift.has(player, GIFT)),
    return_gift: toGoods(returnGift.value?.award ?? []),
    tips: returnGift.value?.tips ?? '',
    login_day: Math.min(loginDays(player), DAYS),
    login_list: returnDays.rows().map(({ day, award }) => ({
      day,
      status: days.status(player, day, loginDays(player) >= day),
      award: toGoods(award),
    })),
    task_list: returnTasks
      .rows()
      .map((row) => ({ ...row, ...taskOf(player, row), max_progress: row.target, award: toGoods(row.award) })),
    finish_num: finished,
    finish_num_max: returnTasks.rows().length,
    treasure_list: returnBoxes
      .rows()
      .map(({ num, award }) => ({ num, status: boxes.status(player, num, finished >= num), award: toGoods(award) })),
  });
}

/** Finishes a claim of any of the four kinds: checks that the welcome is still on, answers and grants the reward. */
function payOut(player: Player, reply: 19351 | 19352 | 19354 | 19355, award: Parameters<typeof grant>[1]): void {
  if (!isOn(player)) refuse('活动已结束');
  player.send(reply, DONE);
  // The caller has already taken the claim, so this state shows it as claimed.
  sendState(player);
  grant(player, award);
}

export const returningPlayers = defineFeature({
  name: 'returningPlayers',

  requests: {
    19350: sendState,

    19351(player) {
      gift.take(player, GIFT);
      payOut(player, 19351, returnGift.value?.award ?? []);
    },

    19352(player, { day }) {
      const row = returnDays.row(day) ?? refuse('没有这个奖励');
      days.take(player, day, loginDays(player) >= day);
      payOut(player, 19352, row.award);
    },

    19354(player, { id }) {
      const row = returnTasks.row(id) ?? refuse('没有这个任务');
      tasks.take(player, id, taskOf(player, row).progress === row.target);
      payOut(player, 19354, row.award);
    },

    19355(player, { reward_num }) {
      const box = returnBoxes.row(reward_num) ?? refuse('没有这个宝箱');
      boxes.take(player, reward_num, finishedTasks(player).length >= reward_num);
      payOut(player, 19355, box.award);
    },
  },

  commands: {
    // Skips the checks for absence and level. Each use starts a new number, with an empty tally
    // and empty claims.
    开启回归活动(player) {
      welcome(player);
      sendState(player);
    },
  },

  on: {
    entered: notice,
    newDay: notice,

    personalRuns(player, runs) {
      if (isOn(player)) runs.push(runOf(player));
    },

    activityChanged(player, { activity_id }) {
      if (activity_id !== RETURN_ACTIVITY) return;
      settle(player);
      sendState(player);
    },

    deed(player, deed, advanced) {
      if (!isOn(player)) return;
      // A login may unlock a day's reward, which the task messages below do not show.
      if (deed === 'login') sendState(player);
      const moved = returnTasks.rows().filter((row) => advanced(deeds, row.deed, row.target));
      for (const row of moved) player.send(19353, taskOf(player, row));
      // A finished task also advances the boxes, which only the full state shows.
      if (moved.some((row) => finishedTasks(player).includes(row))) sendState(player);
    },
  },
});
