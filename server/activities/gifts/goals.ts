/*
 * Tracks five lists of activity goals: deeds are booked against them, and players claim the
 * rewards of reached goals by request. The lists share one goal kit, each bound to its own
 * activity ids, and read their goals from the table edition that belongs to the run. The star list
 * differs: it is counted from the heroes the player owns instead of from deeds, and a state
 * outside the run carries its paid goals over to later runs. When a run changes, the lists are
 * settled first, and only then is that memory written.
 */
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { activityStatus } from '#framework/ComCt';
import { headerOf, openRunOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, defineFeature, defineState, type Player } from '#server/core';
import { heroesOf } from '#server/heroes/roster';
import { defineRunGoals, type RunGoal } from '#server/kit/runGoals';
import { ETaskState } from '#tasks/AcvConst';
import { editionOf } from './editions';
import { goalLists } from './tables';

/** By the hero's `base_id`: the star goals whose rewards were already paid in earlier runs of the activity. */
const risen = defineState('gifts.risen', () => ({ stars: {} as Record<number, number[]> }));

/**
 * Returns copies, so marking a goal as spent never alters the table row that all players share.
 * The memory is looked up by featured hero: with [1, 2] stored for a hero, goals 1 and 2 come back
 * spent, while a run with another hero is judged by that hero's own list.
 */
function goalsOf(run: Run, player: Player): RunGoal[] {
  const { goals, hero_base_id } = editionOf(goalLists, run);
  const paid = risen.of(player).stars[hero_base_id] ?? [];
  return goals.map((goal) => ({ ...goal, isSpent: paid.includes(goal.id) }));
}

function defineGoals(kind: keyof typeof GiftActivity, subject: string) {
  const ids = GiftActivity[kind];
  const goals = defineRunGoals(`gifts.${kind}`, { ids, subject, goalsOf });
  function header(player: Player) {
    const run = headerOf(player, ...ids);
    // The edition is spread last, so its fields win where a name occurs in both.
    return { ...run, ...editionOf(goalLists, run) };
  }
  return { ...goals, header };
}

const days = defineGoals('dayList', '连日有礼');
const charge = defineGoals('charge', '累充豪礼');
const spending = defineGoals('spending', '累计消费');
const targets = defineGoals('targets', '礼贤下士');
const stars = defineGoals('risingStar', '将星高照');

function sendDays(player: Player): void {
  // The goal's id doubles as the day number, and the claim request sends the same number back as
  // `day`.
  player.send(19033, { ...days.header(player), list: days.list(player).map((goal) => ({ ...goal, day: goal.id })) });
}

function sendTargets(player: Player): void {
  // Progress is capped at the target: a value of 12 against a target of 10 is sent as 10.
  const task_list = targets.list(player).map(({ target, value, status, items }) => ({
    target,
    status,
    task_name: '累计限时招募[0]次',
    progress: Math.min(value, target),
    award: items,
  }));
  player.send(19370, { ...targets.header(player), task_list });
}

/**
 * Counts the stars of the featured hero towards the star goals, even if they were reached before the activity. Returns
 * whether the hero has more stars than were counted before.
 */
function countStars(player: Player): boolean {
  const run = openRunOf(player, ...GiftActivity.risingStar);
  if (!run) return false;
  const { hero_base_id } = editionOf(goalLists, run);
  // Other heroes count as 0, and the leading 0 covers a player without heroes, for whom `Math.max`
  // would otherwise give -Infinity.
  const best = Math.max(0, ...heroesOf(player).map(({ base_id, star }) => (base_id === hero_base_id ? star : 0)));
  // `book` takes an increase, not a total, so only the difference is passed: with 5 stars now and
  // 3 counted before, it books 2.
  return stars.book(player, 'heroStar', best - stars.count(player, 'heroStar')) !== undefined;
}

function sendStars(player: Player): void {
  // Counting comes first, so that the page includes stars raised before the activity began.
  countStars(player);
  const list = stars.list(player).map((goal) => ({ ...goal, star: goal.target }));
  player.send(19081, { ...stars.header(player), list });
}

/**
 * When the activity is over, remembers which star goals it has paid for, so that it does not pay for them again next
 * time.
 */
function closeStars(player: Player, run: Run): void {
  // This is called for changes of other activities' runs too, and for runs that are still open;
  // neither may touch the memory.
  if (!GiftActivity.risingStar.some((id) => id === run.activity_id) || run.status === activityStatus.open) return;
  const paid = stars.standing(player, run).filter(({ status }) => status === ETaskState.gain);
  // This replaces the hero's whole list, so a goal stays remembered only if `standing` reports it
  // as gained.
  risen.of(player).stars[editionOf(goalLists, run).hero_base_id] = paid.map(({ id }) => id);
}

/** The rewards for logging in, charging, spending, recruiting and raising a hero's stars. */
export const eventGoals = defineFeature({
  name: 'eventGoals',

  requests: {
    19033: sendDays,
    19081: sendStars,
    19370: sendTargets,

    19040(player) {
      const acc_list = charge.list(player).map((goal) => ({ ...goal, money: goal.id }));
      player.send(19040, { ...charge.header(player), acc_charge: charge.count(player, 'recharge'), acc_list });
    },

    19325(player) {
      const acc_list = spending.list(player).map((goal) => ({ ...goal, cost: goal.id }));
      player.send(19325, { ...spending.header(player), total: spending.count(player, 'spendGold'), acc_list });
    },

    19034(player, { day }) {
      days.claim(player, day);
      player.send(19034, { ...DONE, day });
    },

    // The claim runs while the reply is being built, so if it throws, nothing is sent. `money`
    // comes last and echoes the request.
    19042: (player, { money }) => player.send(19042, { ...DONE, ...charge.claim(player, money), money }),
    19327: (player, { cost }) => player.send(19327, { ...DONE, ...spending.claim(player, cost), cost }),

    19082(player, { id }) {
      stars.claim(player, id);
      player.send(19082, { ...DONE, id });
    },

    19371(player, { target }) {
      targets.claim(player, target);
      player.send(19371, { ...DONE, target });
    },
  },

  on: {
    deed(player, deed, _advanced, gained) {
      // The deed is compared first because `book` changes state: each list may only count its own
      // kind of deed.
      if (deed === 'login' && days.book(player, deed, gained)) sendDays(player);
      if (deed === 'limitedRecruit' && targets.book(player, deed, gained)) sendTargets(player);
      const charging = deed === 'recharge' && charge.book(player, deed, gained);
      if (charging) player.send(19041, { ...charging, acc_charge: charge.count(player, deed) });
      const spent = deed === 'spendGold' && spending.book(player, deed, gained);
      if (spent) player.send(19326, { ...spent, total: spending.count(player, deed) });
    },

    heroesChanged(player) {
      if (!player.simulated && countStars(player)) sendStars(player);
    },

    activityChanged(player, run) {
      // Settling must come before `closeStars`: once that has stored the paid goals, `goalsOf`
      // reports them as spent.
      for (const goals of [days, charge, spending, targets, stars]) goals.settle(player, run);
      closeStars(player, run);
    },
  },
});
