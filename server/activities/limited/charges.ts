/*
 * Turns a player's payments into rewards that are claimed on request. The `deed` hook books the
 * recharged amount on two goal lists, while the `purchased` hook counts days, once in a saved
 * cycle and once in the state of the activity's run. Requests read the same states, check a claim
 * against them and record it before the reward is granted. When a run changes, rewards are settled
 * first and the client is told afterwards, so its record is built from the settled state.
 */
import { CHARGE_DAY_YUAN, CHARGE_RUN_IDS, CHARGE_RUN_YUAN, LimitedActivity } from '#activities/limited/LimitedConst';
import {
  chargeRunDays,
  chargeRunTargets,
  getAmassChargeConfigList,
  getAmassChargeDaysConfigList,
  totalChargeGoals,
} from '#activities/limited/tables';
import { assign } from '#engine/assign';
import { activityStatus } from '#framework/ComCt';
import { countingRunOf, defineRunState, headerOf, needOpen, openRunOf, runOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { claimedTasks, defineRunGoals } from '#server/kit/runGoals';
import { settleClaims } from '#server/kit/unclaimed';
import { toGoods } from '#server/tasks/claims';
import { ETaskState } from '#tasks/AcvConst';

const { amassCharge, totalCharge } = LimitedActivity;

const asGoal = <Row extends { value: number }>(row: Row) => ({ ...row, deed: 'recharge' as const, target: row.value });

const amassed = defineRunGoals('limited.amassCharge', {
  ids: [amassCharge],
  subject: '累计充值',
  // The goals depend on the start of the run and on the world's `openTime`, so they are looked up
  // for the run at hand.
  goalsOf: (run, { world }) => getAmassChargeConfigList(run.start_time, world.openTime).map(asGoal),
});

const total = defineRunGoals('limited.totalCharge', {
  ids: [totalCharge],
  subject: '至尊累充',
  goalsOf: () => totalChargeGoals.rows().map(asGoal),
});

const amassRecord = (player: Player) => ({
  ...headerOf(player, amassCharge),
  acc_charge: amassed.count(player, 'recharge'),
  task_list: claimedTasks(amassed.list(player)),
});

const totalRecord = (player: Player) => ({
  ...headerOf(player, totalCharge),
  total: total.count(player, 'recharge'),
  acc_list: total.list(player).map(({ id, target, status, items }) => ({ task_id: id, cost: target, status, items })),
});

/**
 * The player's days with a purchase, which bring rewards in endless cycles. `lastDay` is the last day that counted, and
 * `lastClaim` the day of the last claim.
 */
const dayCount = defineState('limited.chargeDays', () => ({
  cycle: 1,
  days: 0,
  lastDay: 0,
  lastClaim: 0,
  claimed: [] as number[],
}));

/**
 * The player's current cycle of days with a purchase. Once all its rewards are claimed, the next cycle starts at
 * midnight.
 */
function daysOf(player: Player) {
  const state = dayCount.of(player);
  const isSpent = getAmassChargeDaysConfigList(state.cycle).every(({ id }) => state.claimed.includes(id));
  // The next cycle starts lazily, on the first call after the day of the last claim. If the last
  // reward of cycle 2 is claimed on day 12, calls on day 12 still return cycle 2 with its claims,
  // and the first call on day 13 moves to cycle 3 with 0 days.
  if (isSpent && state.lastClaim !== player.day) assign(state, { cycle: state.cycle + 1, days: 0, claimed: [] });
  return state;
}

function sendDays(player: Player): void {
  // Because of `daysOf`, merely sending the record can start the next cycle.
  const { cycle, days, claimed } = daysOf(player);
  player.send(19101, { cycle, days, reward_his: claimed.map((id) => ({ id })) });
}

const RUN_REWARDS = { list: chargeRunDays, tar_list: chargeRunTargets };
type RunList = keyof typeof RUN_REWARDS;

/**
 * The two reward lists share `days` but keep separate claims, so claiming a day in one leaves the
 * same day in the other untouched.
 */
const chargeRun = defineRunState('limited.chargeRun', () => ({
  days: 0,
  lastDay: 0,
  claimed: { list: [], tar_list: [] } as Record<RunList, number[]>,
}));

function runRewards(player: Player, run: Run, list: RunList) {
  const { days, claimed } = chargeRun.of(player, run);
  return RUN_REWARDS[list].rows().map(({ day, award }) => {
    // A claim outranks the day count. With 3 days and day 1 claimed, rows for days 1, 3 and 7
    // become `gain`, `finish` and `doing`.
    const open = days >= day ? ETaskState.finish : ETaskState.doing;
    return { day, award, items: toGoods(award), status: claimed[list].includes(day) ? ETaskState.gain : open };
  });
}

function sendChargeRun(player: Player, run = runOf(player, ...CHARGE_RUN_IDS)): void {
  if (!run || run.status === activityStatus.close) {
    player.send(19150, {
      ...(run ?? headerOf(player, ...CHARGE_RUN_IDS)),
      day: 0,
      is_charge: 0,
      list: [],
      tar_list: [],
    });
    return;
  }
  const { days, lastDay } = chargeRun.of(player, run);
  player.send(19150, {
    ...run,
    day: days,
    is_charge: Number(lastDay === player.day),
    list: runRewards(player, run, 'list'),
    tar_list: runRewards(player, run, 'tar_list'),
  });
}

/**
 * Builds the handler for one reward list. `list` picks both the rows and the array of claims, so a
 * handler cannot check one list and mark the other.
 */
const claimOfRun =
  (list: RunList, reply: 19151 | 19152) =>
  (player: Player, { day }: { day: number }): void => {
    const run = needOpen(player, ...CHARGE_RUN_IDS);
    const { status, award } = runRewards(player, run, list).find((row) => row.day === day) ?? refuse('没有这个奖励');
    if (status !== ETaskState.finish) refuse(status === ETaskState.gain ? '奖励已领取' : '尚未达成');
    // Once the day is recorded, `runRewards` reports it as `gain`, and a second request for it is
    // refused.
    chargeRun.of(player, run).claimed[list].push(day);
    player.send(reply, { ...DONE, day });
    grant(player, award);
  };

function settleChargeRun(player: Player, run: Run): void {
  const { claimed } = chargeRun.of(player, run);
  // Each row carries the name of its list, because the day alone would not tell the callback which
  // array of claims to extend.
  const rows = (['list', 'tar_list'] as const).flatMap((list) =>
    runRewards(player, run, list).map((row) => ({ ...row, list })),
  );
  settleClaims(player, '连充好礼', rows, ({ list, day }) => claimed[list].push(day));
}

/** Counts today as a day with a purchase. Returns false if it is already counted. */
function countDay(player: Player, state: { days: number; lastDay: number }): boolean {
  // Two purchases on day 8 raise `days` once: the first sets `lastDay` to 8, and the second stops
  // here.
  if (state.lastDay === player.day) return false;
  state.days++;
  state.lastDay = player.day;
  return true;
}

/**
 * Rewards for recharging: for the sum paid during an activity (there are two of these), for the number of days with a
 * purchase, and for such days during an activity.
 */
export const limitedCharges = defineFeature({
  name: 'limitedCharges',

  requests: {
    19028: (player) => player.send(19028, amassRecord(player)),
    19030(player, { task_id }) {
      amassed.claim(player, task_id);
      player.send(19030, { ...DONE, activity_id: amassCharge, task_id });
    },

    19329: (player) => player.send(19329, totalRecord(player)),
    19331(player, { task_id }) {
      total.claim(player, task_id);
      player.send(19331, { ...DONE, task_id });
    },

    19101: sendDays,
    19103(player, { id }) {
      const state = daysOf(player);
      const row = getAmassChargeDaysConfigList(state.cycle).find((each) => each.id === id) ?? refuse('没有这个奖励');
      if (state.claimed.includes(id)) refuse('奖励已领取');
      if (state.days < row.day) refuse('尚未达成');
      state.claimed.push(id);
      // This date keeps a fully claimed cycle in place until the next day.
      state.lastClaim = player.day;
      player.send(19103, { ...DONE, id });
      grant(player, row.award);
    },

    19150: (player) => sendChargeRun(player),
    19151: claimOfRun('list', 19151),
    19152: claimOfRun('tar_list', 19152),
  },

  on: {
    deed(player, deed, _advanced, gained) {
      if (deed !== 'recharge') return;
      if (amassed.book(player, deed, gained)) player.send(19029, amassRecord(player));
      if (total.book(player, deed, gained)) player.send(19330, totalRecord(player));
    },

    purchased(player, { price }) {
      // This must come before `countDay`. If a new cycle is due, `days` is reset first and today's
      // purchase becomes its day 1; in the other order the reset would wipe out the purchase.
      const state = daysOf(player);
      if (price >= CHARGE_DAY_YUAN && countDay(player, state)) player.send(19102, state);
      // The cycle above tests the price of this single purchase, whereas the run tests
      // `every_day_charge`, so one purchase may count for either, both or neither.
      const run = player.role.every_day_charge >= CHARGE_RUN_YUAN && countingRunOf(player, ...CHARGE_RUN_IDS);
      const isNew = run && countDay(player, chargeRun.of(player, run));
      // The day is already counted at this point, so it stays counted even if no open run is found
      // and nothing is sent.
      if (isNew && openRunOf(player, ...CHARGE_RUN_IDS)) sendChargeRun(player, run);
    },

    newDay(player) {
      // A new day can start the next cycle, and it turns `is_charge` back to 0 because `lastDay`
      // is no longer today.
      sendDays(player);
      if (openRunOf(player, ...CHARGE_RUN_IDS)) sendChargeRun(player);
    },

    activityChanged(player, run) {
      amassed.settle(player, run);
      total.settle(player, run);
      if (run.activity_id === amassCharge) player.send(19028, amassRecord(player));
      if (run.activity_id === totalCharge) player.send(19329, totalRecord(player));
      if (!CHARGE_RUN_IDS.some((id) => id === run.activity_id)) return;
      if (run.status !== activityStatus.open) settleChargeRun(player, run);
      sendChargeRun(player, run);
    },
  },
});
