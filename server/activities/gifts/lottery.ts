import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { TicketStatus } from '#activities/gifts/tables';
import { defineRunState, headerOf, needOpen, openRunOf, runOf } from '#server/calendar/calendar';
import { type Run, runKey } from '#server/calendar/runs';
import { DONE, dateAt, dayOf, defineFeature, midnightOf, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { today } from '#server/tasks/deeds';
import { editionOf, hasClosed, whileOpen } from './editions';
import { lotteries } from './tables';

const ids = GiftActivity.lottery;
const EIGHT_DIGITS = [10_000_000, 99_999_999] as const;

interface Ticket {
  value: number;
  /** The ticket's number, or 0 until the task is done. */
  draw_num: number;
  isClaimed: boolean;
}

/** By day of the activity and task id: the player's tickets. */
const tickets = defineRunState('gifts.lottery', () => ({ held: {} as Record<number, Record<number, Ticket>> }));

/**
 * The current day of the activity, from 1. After the last day with tasks, the page stays open for claims and this
 * number keeps growing.
 */
const dayOfRun = (player: Player, run: Run) => player.world.today - dayOf(tickets.begun(player, run).start_time) + 1;

/**
 * Updates today's tasks from the player's deeds, and gives each finished task a ticket number. Returns whether anything
 * has changed.
 */
function enter(player: Player, run: Run): boolean {
  const { periods, tasks } = editionOf(lotteries, run);
  const loop = dayOfRun(player, run);
  if (loop > periods) return false;
  const { held } = tickets.of(player, run);
  const period = held[loop] ?? {};
  const advanced = tasks.filter(({ id, deed, target }) => {
    const value = Math.min(target, today.of(player, deed));
    if (value <= (period[id]?.value ?? 0)) return false;
    period[id] = { value, draw_num: value === target ? player.dice.int(...EIGHT_DIGITS) : 0, isClaimed: false };
    return true;
  });
  held[loop] = period;
  return advanced.length > 0;
}

function periodOf(player: Player, run: Run, loop: number, isDrawn: boolean) {
  const { tasks, classes } = editionOf(lotteries, run);
  const begun = tickets.begun(player, run);
  const dice = player.world.diceFor(`lottery ${runKey(begun)} ${loop}`);
  const draw_list = classes.map(({ digits, award }, index) => ({
    draw_type: index + 1,
    award_list: award,
    digits,
    draw_num: isDrawn ? dice.int(...EIGHT_DIGITS) : 0,
  }));
  const task_list = tasks.map(({ id, task_name, target, link }) => {
    const ticket = tickets.of(player, run).held[loop]?.[id];
    const { value = 0, draw_num = 0 } = ticket ?? {};
    const won = draw_list.find((each) => isDrawn && draw_num && (each.draw_num - draw_num) % 10 ** each.digits === 0);
    let status: number = TicketStatus.open;
    if (won) status = ticket?.isClaimed ? TicketStatus.claimed : TicketStatus.won;
    else if (draw_num) status = TicketStatus.numbered;
    return {
      id,
      task_name,
      link,
      value,
      draw_num,
      target_value: target,
      draw_type: won?.draw_type ?? 0,
      ticket,
      award: won?.award_list ?? [],
      status,
    };
  });
  const { month, day } = dateAt(midnightOf(begun.start_time, loop - 1));
  return { loop, end_name: `${month}月${day}日24点`, draw_list, task_list };
}

/**
 * The days (periods) that have begun. The winning numbers of each are drawn when the day is over, or when the activity
 * closes early.
 */
function periodsOf(player: Player, run: Run) {
  const day = dayOfRun(player, run);
  const length = Math.max(1, Math.min(day, editionOf(lotteries, run).periods));
  return Array.from({ length }, (_, index) => periodOf(player, run, index + 1, index + 1 < day || hasClosed(ids, run)));
}

/** Marks all prizes that were won as claimed, and returns them. */
function collect(player: Player, run: Run) {
  const won = periodsOf(player, run).flatMap(({ task_list }) =>
    task_list.filter(({ status }) => status === TicketStatus.won),
  );
  for (const { ticket } of won) if (ticket) ticket.isClaimed = true;
  return won.flatMap(({ award }) => award);
}

function sendLottery(player: Player): void {
  const run = runOf(player, ...ids);
  if (run) enter(player, run);
  const list = run ? periodsOf(player, run) : [];
  player.send(19170, { ...headerOf(player, ...ids), cur_loop: list.length, list });
}

export const eventLottery = defineFeature({
  name: 'eventLottery',

  requests: {
    19170: sendLottery,

    19172(player) {
      const run = needOpen(player, ...ids);
      const rewards = collect(player, run);
      if (rewards.length === 0) refuse('没有可以领取的奖励');
      grant(player, rewards);
      player.send(19172, DONE);
      for (const period of periodsOf(player, run)) player.send(19173, { list: [period] });
    },
  },

  on: {
    deed(player) {
      const run = openRunOf(player, ...ids);
      if (run && enter(player, run)) player.send(19173, { list: periodsOf(player, run).slice(-1) });
    },

    newDay: whileOpen(ids, sendLottery),

    activityChanged(player, run) {
      if (hasClosed(ids, run)) mailUnclaimed(player, '天降鸿运', collect(player, run));
    },
  },
});
