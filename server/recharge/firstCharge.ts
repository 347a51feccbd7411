/*
 * Rewards players for reaching tiers of payment: lasting ones, a daily one, and those of a limited
 * activity. All three keep their progress in the same shape, so the same functions compute, claim
 * and settle them. Computing a tier also notes when it was reached, and the days since then decide
 * which of its rewards are due. The tiers must therefore be computed after a payment and before
 * the day or the run is settled. What is left unclaimed of the daily and limited tiers goes out by
 * mail.
 */
import { activityStatus } from '#framework/ComCt';
import { type FirstChargeRow, firstCharges, limitedCharges } from '#recharge/firstCharge/tables';
import { DayStatus, type Tier, tierOf } from '#recharge/firstCharge/tiers';
import { chargeType, LIMITED_CHARGE_ACTIVITY } from '#recharge/RechargeConst';
import { countingRunOf, defineRunState, headerOf, needOpen, openRunOf } from '../calendar/calendar';
import { DONE, dayOf, defineDailyState, defineFeature, defineState, type Player, refuse } from '../core';
import { grant } from '../items/rewards';
import { mailUnclaimed } from '../kit/unclaimed';
import { toGoods } from '../tasks/claims';

/** `reached` is the time at which the player had paid enough for each tier. */
const newProgress = () => ({ reached: {} as Record<number, number>, claimed: [] as number[] });
type Progress = ReturnType<typeof newProgress>;

const first = defineState('recharge.first', newProgress);
/**
 * The same shape as `first`, but it starts empty each day, so the daily tier has to be paid for
 * and claimed anew.
 */
const daily = defineDailyState('recharge.daily', newProgress);
/**
 * Each run of the activity has its own sum and claims, so a second run starts at 0 again.
 */
const limited = defineRunState('recharge.limited', () => ({ ...newProgress(), charge: 0 }));

/** The state of a tier for a player who has paid `charged` yuan towards it. */
function standing({ world }: Player, row: FirstChargeRow, { reached, claimed }: Progress, charged: number): Tier {
  // `??=` keeps the first time. The days of a tier count from it, so a later payment or another
  // look at the tier must not move it.
  if (charged >= row.charge) reached[row.type] ??= world.now;
  const since = reached[row.type];
  // 0 on the day on which the tier was reached, 1 on the next, and `undefined` as long as it has
  // not been reached.
  return tierOf(row, claimed, since === undefined ? undefined : world.today - dayOf(since));
}

/**
 * Looks for the id among the rewards of the given tier only, so the reward of another tier is
 * refused as unknown. `progress` must be the one from which the tier was computed: the id noted
 * there is what stops a second claim.
 */
function claim(player: Player, { days }: Tier, progress: Progress, id: number): void {
  const { status, award } = days.find((day) => day.id === id) ?? refuse('没有这个奖励');
  if (status === DayStatus.claimed) refuse('奖励已领取');
  if (status !== DayStatus.claimable) refuse(status === DayStatus.waiting ? '明日再来' : '充值金额不足');
  progress.claimed.push(id);
  grant(player, award);
}

/**
 * Pairs each tier with the amount and the state that belong to it: today's payments for the daily
 * tier, the total for the others. The result has the order of `claim`'s parameters, so that it can
 * be spread into them.
 */
function firstTier(player: Player, row: FirstChargeRow): [Tier, Progress] {
  const { money, every_day_charge } = player.role;
  const [state, charged] = row.type === chargeType.type3 ? [daily, every_day_charge] : [first, money];
  return [standing(player, row, state.of(player), charged), state.of(player)];
}

function sendFirst(player: Player): void {
  // Called for its side effect: it notes the tiers that were just reached. Without it, their times
  // would go out as 0 below.
  for (const row of firstCharges.rows()) firstTier(player, row);
  const { reached, claimed } = first.of(player);
  player.send(12301, {
    reward_his: claimed.map((reward_id) => ({ reward_id })),
    is_reward_dfc: daily.of(player).claimed.length,
    six_time: reached[chargeType.type1] ?? 0,
    hundred_time: reached[chargeType.type2] ?? 0,
  });
}

function sendLimited(player: Player): void {
  const run = openRunOf(player, LIMITED_CHARGE_ACTIVITY);
  const state = run && limited.of(player, run);
  const tiers = state ? limitedCharges.rows().map((row) => standing(player, row, state, state.charge)) : [];
  const list = tiers.map(({ type, need, days }) => ({
    type,
    need_charge: need,
    reward_list: days.map(({ id, status, award }, day) => ({
      reward_id: id,
      day: day + 1,
      status,
      award: toGoods(award),
    })),
  }));
  // This is sent even if no run is open to the player, then with a charge of 0 and no tiers.
  player.send(19420, { ...headerOf(player, LIMITED_CHARGE_ACTIVITY), charge: state?.charge ?? 0, list });
}

/** Mails all rewards that the player has paid for, even those for days after the offer's end. */
function settle(player: Player, subject: string, rows: readonly FirstChargeRow[], progress: Progress): void {
  // Pass 0 yuan: each purchase has already noted the tiers that it reached.
  const days = rows.flatMap((row) => standing(player, row, progress, 0).days);
  const due = days.filter(({ status }) => status === DayStatus.claimable || status === DayStatus.waiting);
  const rewards = due.flatMap(({ award }) => award);
  // Noting them as claimed keeps a second settling of the same progress from mailing them again.
  progress.claimed.push(...due.map(({ id }) => id));
  mailUnclaimed(player, subject, rewards);
}

export const firstCharge = defineFeature({
  name: 'firstCharge',

  requests: {
    12301: sendFirst,

    12302(player, { type, reward_id }) {
      claim(player, ...firstTier(player, firstCharges.row(type) ?? refuse('没有这个奖励')), reward_id);
      player.send(12302, { ...DONE, reward_id });
    },

    19420: sendLimited,

    19421(player, { type, id }) {
      const state = limited.of(player, needOpen(player, LIMITED_CHARGE_ACTIVITY));
      const row = limitedCharges.row(type) ?? refuse('没有这个奖励');
      claim(player, standing(player, row, state, state.charge), state, id);
      player.send(19421, { ...DONE, type, id });
    },
  },

  on: {
    purchased(player, { price }) {
      // The role's totals already include the price here, so this notes the tiers that the
      // purchase has reached. The sum of the limited run is kept separately and has to be raised
      // below.
      sendFirst(player);
      // A run can count payments while it is not open to the player. Then the sum grows silently:
      // 30 and 6 yuan paid at too low a level show up as 36 once the level suffices.
      const run = countingRunOf(player, LIMITED_CHARGE_ACTIVITY);
      if (!run) return;
      limited.of(player, run).charge += price;
      if (openRunOf(player, LIMITED_CHARGE_ACTIVITY)) sendLimited(player);
    },

    // Don't use the role's `every_day_charge` here: if the player is away, it is still that of the last visit.
    dayEnds(player) {
      // Only the daily tier is settled. The progress of the others outlasts the day, so their
      // rewards can still be claimed later.
      const rows = firstCharges.rows().filter(({ type }) => type === chargeType.type3);
      settle(player, '每日充值', rows, daily.of(player));
    },

    newDay(player) {
      sendFirst(player);
      // Another day has passed since the tiers were reached, so rewards that were waiting may now
      // be due.
      if (openRunOf(player, LIMITED_CHARGE_ACTIVITY)) sendLimited(player);
    },

    activityChanged(player, run) {
      if (run.activity_id !== LIMITED_CHARGE_ACTIVITY) return;
      // Use the run that has changed, so that its own progress is settled and not that of another
      // run.
      if (run.status !== activityStatus.open)
        settle(player, '限时首充', limitedCharges.rows(), limited.of(player, run));
      sendLimited(player);
    },
  },
});
