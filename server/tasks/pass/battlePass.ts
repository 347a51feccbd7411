/*
 * Connects the shared levelled pass to this game's tables and messages, in rolling terms of 28
 * days. The kit holds levels, tasks and purchases, and calls back here to send changes to the
 * client. Experience arrives from daily tasks through `payDailyExp` and from the weekly gift,
 * whose claim is kept outside the kit.
 */
import type { Amount } from '#items/tables';
import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { announce, grant, Notice } from '#server/items/rewards';
import { defineLevelledPass } from '#server/kit/pass/levelledPass';
import { rollingTerms } from '#server/kit/pass/tracks';
import { EZLType } from '#tasks/AcvConst';
import { dailyPassExp, dailyPassExpKey, passes, passLevels, passMonthTasks, passWeekTasks } from '#tasks/pass/tables';
import { defineClaims } from '../claims';

/** The level from which on the city shows the button for the pass. */
const OPEN_LEVEL = 15;
/**
 * There is one gift a week, so its claim needs just one fixed id. The week, not the id, tells one
 * gift from the next.
 */
const WEEKLY_GIFT = 1;

const termOf = rollingTerms({ days: 28, kinds: EZLType.type3, level: OPEN_LEVEL });

/**
 * `kind` selects the pass: each table holds the rows of several passes, told apart by `id`.
 */
const pass = defineLevelledPass('battlePass', {
  termOf,
  rowOf: (kind) => passes.row(kind),
  levelsOf: (kind) => passLevels.rows().filter(({ id }) => id === kind),
  // The pass has no daily tasks of its own. The daily task list covers them and pays their
  // experience through `payDailyExp`.
  tasksOf: (kind, period) =>
    period === 'daily'
      ? []
      : (period === 'week' ? passWeekTasks : passMonthTasks).rows().filter(({ id }) => id === kind),
  pushState: sendState,
  pushMarks: (player, lev_award) => player.send(19123, { lev_award }),
  pushTasks: (player, period, tasks) =>
    period === 'week' ? player.send(19124, { week_tasks: tasks }) : player.send(19125, { month_tasks: tasks }),
});

/**
 * Has to follow `pass`, which supplies the week. `sendState` is handed to `pass` earlier but reads
 * this constant, so it must not run before this line has.
 */
const weeklyGift = defineClaims('battlePass.gift', pass.weekOf);

function sendState(player: Player): void {
  player.send(19121, { ...pass.state(player), is_reward_week: Number(weeklyGift.has(player, WEEKLY_GIFT)) });
}

function sendAll(player: Player): void {
  sendState(player);
  player.send(19122, pass.records(player));
}

/** Adds experience to the pass. Returns it as an item, so that the reward notice can show it. */
function payExp(player: Player, exp: number | undefined): Amount[] {
  const { id, isOpen } = termOf(player);
  const row = passes.row(id);
  // An empty list lets callers spread the result without a check, whether the pass is closed, its
  // row is missing or there is no experience to pay.
  if (!isOpen || !row || !exp) return [];
  // The experience is booked here. Callers should just announce the returned item, since granting
  // it as well would pay twice.
  pass.gainExp(player, exp);
  return [{ base_id: row.exp_item_id, num: exp }];
}

/**
 * The amount depends on both the current pass and the task. A task without a row for this pass
 * pays nothing.
 */
export const payDailyExp = (player: Player, taskId: number): Amount[] =>
  payExp(player, dailyPassExp.row(dailyPassExpKey(termOf(player).id, taskId))?.award);

export const battlePass = defineFeature({
  name: 'battlePass',

  requests: {
    19121: sendState,
    19122: (player) => player.send(19122, pass.records(player)),

    19126(player, { num }) {
      pass.buyLevels(player, num);
      player.send(19126, DONE);
    },

    19128(player) {
      pass.needOpen(player);
      if (!pass.isAdvanced(player)) refuse('请先购买进阶战令');
      // Claim after the two checks above, so that a refused player keeps the gift for later in the
      // week.
      weeklyGift.take(player, WEEKLY_GIFT);
      const { week_award = [], week_exp } = passes.row(termOf(player).id) ?? {};
      // The items are already granted silently by the time the popup lists them together with the
      // experience.
      announce(player, [...grant(player, week_award, Notice.silent), ...payExp(player, week_exp)], Notice.popup);
      player.send(19128, DONE);
    },

    19129(player, { lev }) {
      pass.claimLevel(player, lev);
      player.send(19129, DONE);
    },

    19130(player, { id }) {
      pass.claimTask(player, 'week', id);
      player.send(19130, DONE);
    },

    19131(player, { id }) {
      pass.claimTask(player, 'month', id);
      player.send(19131, DONE);
    },
  },

  sells: { [ProductKind.taskPass]: (player, { id }) => pass.upgrade(player, id) },

  commands: {
    // Goes straight to the pass, without the check for an open term in `payExp` and without a
    // reward notice.
    获得战令经验: (player, [exp]) => pass.gainExp(player, wholeNumber(exp, 1)),
    重置战令活动(player) {
      pass.reset(player);
      // The gift's claim is stored apart from the pass, so `pass.reset` does not clear it.
      weeklyGift.reset(player);
      sendAll(player);
    },
  },

  on: {
    deed: (player, _deed, advanced) => pass.onDeed(player, advanced),

    levelChanged(player, from, to) {
      // Sends when the opening level is crossed, even by a jump: 14 to 16 qualifies, 15 to 16 does
      // not.
      if (from < OPEN_LEVEL && to >= OPEN_LEVEL) sendAll(player);
    },

    // A new day can also begin a new week, which makes the gift claimable again, so the client
    // needs fresh state.
    newDay(player) {
      if (termOf(player).isOpen) sendAll(player);
    },
  },
});
