/*
 * Works out the rewards for levels, weekends and recharging, and fills the tables with them beside
 * the schedule of their activities. The amounts come from formulas over a level, a sum or a day,
 * and the rows get their keys from `numbered`, `keyedBy` or `byDay` before `fill` checks their
 * awards. In the schedule, `amassCharge` starts on day 1 and `totalCharge` on day 8, both for 7
 * days in every 14, so they take turns week by week.
 */
import { LimitedActivity } from '#activities/limited/LimitedConst';
import {
  amassBands,
  amassGoals,
  chargeDays,
  chargeRunDays,
  chargeRunTargets,
  levelGifts,
  totalChargeGoals,
  weekendGifts,
} from '#activities/limited/tables';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { saved } from '#content/build/savedNumbers';
import { fill, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import {
  checkAward,
  coin,
  fiveStarFragments,
  fourStarFragments,
  gold,
  growthPills,
  heroChoice,
  heroExp,
  heroOrders,
  recruitOrders,
  summons,
} from '#content/items/prizes';
import type { ConfigReward } from '#items/tables';
import { artifactCharms, CYCLE, horseOrders, jadeCharms, NEVER, numbered, rollCallOrders } from './wares';

const { levelGift, amassCharge, totalCharge } = LimitedActivity;
/**
 * The upper end of the second set of day rows, which starts at cycle 2. Cycle 1 has a set of its
 * own.
 */
const LAST_CYCLE = 32_000;

/**
 * The copies shrink as the level rises, from 1025 at level 15 to 350 at level 150, and would reach
 * zero at 220. Hero orders start at level 40 because the division gives 0 below it; level 80 gives
 * 2, and level 150 gives 3.
 */
const levels = [15, 20, 30, 40, 50, 60, 70, 80, 100, 120, 150].map((lev) => ({
  lev,
  copies: 1100 - 5 * lev,
  award: [gold(2 * lev), lev < 40 ? recruitOrders(2) : heroOrders(Math.floor(lev / 40)), heroExp(20 * lev * lev)],
}));

/**
 * `day` is the weekday, while the row's id is its place in this list, so weekday 1 has id 3.
 */
const weekend = [
  { day: 6, award: [gold(50), recruitOrders(2)] },
  { day: 7, award: [gold(50), heroOrders(1)] },
  { day: 1, award: [coin(100_000), growthPills(100)] },
];

const goals = (values: number[], awardOf: (value: number) => ConfigReward[]) =>
  values.map((value) => ({ value, award: awardOf(value) }));
/**
 * Rounds up, so that even the smallest sum earns one: 30 / 40 gives 1, and 100 / 40 gives 3.
 */
const per = (value: number, share: number) => Math.ceil(value / share);
const SUMS = [30, 100, 300, 600, 1000, 2000];

/**
 * These goals get ids 1 to 6 and the later ones 11 to 16. With more than ten sums the two sets
 * would share ids, and the later goals would replace the earlier ones.
 */
const earlyGoals = goals(SUMS, (yuan) => [
  heroOrders(per(yuan, 40)),
  fiveStarFragments(per(yuan, 20)),
  growthPills(2 * yuan),
]);
const laterGoals = goals(SUMS, (yuan) => [
  rollCallOrders(per(yuan, 100)),
  horseOrders(per(yuan, 60)),
  growthPills(3 * yuan),
]);
/**
 * Summons and charms are divided without rounding, so a goal must be a multiple of 500 to give
 * whole amounts. A goal of 3000 gives 2 hero choices, 12 summons and 30 of each charm.
 */
const totalGoals = goals([500, 1000, 2000, 3000, 5000], (yuan) => [
  ...[heroChoice(per(yuan, 2000)), summons(yuan / 250)],
  ...[jadeCharms(yuan / 100), artifactCharms(yuan / 100)],
]);
/**
 * Lists as many ids as there are sums, so a band keeps pointing at all its goals when `SUMS`
 * grows.
 */
const idsFrom = (first: number) => SUMS.map((_, index) => first + index);

/** The rewards of 15 days. Every fifth day has a grand one. */
const dayRows = (cycle_start: number, cycle_end: number, grand: (day: number) => ConfigReward) =>
  Array.from({ length: 15 }, (_, index) => {
    const day = index + 1;
    const plain = [day % 2 ? recruitOrders(2) : fourStarFragments(15), gold(50)];
    // `grand` is called for days 5, 10 and 15 alone, which lets a caller divide the day by 5 and
    // still get a whole number.
    const award = day % 5 === 0 ? [grand(day), gold(200)] : plain;
    return { day, cycle_start, cycle_end, award: [...award, coin(20_000 * day)] };
  });

/**
 * The first entry of a row is its day and the rest are its award. Days may be skipped, as in the
 * targets for 1, 2, 3, 5 and 7.
 */
const byDay = (rows: [day: number, ...award: ConfigReward[]][]) =>
  keyedBy(
    rows.map(([day, ...award]) => ({ day, award })),
    ({ day }) => day,
  );

// biome-ignore format: a table
export default [
  schedule([
    { activity_id: levelGift, unique_id: levelGift, first_day: 1, days: 21, every: CYCLE, lev: 12 },
    { activity_id: amassCharge, unique_id: amassCharge, first_day: 1, days: 7, every: 14, lev: 12 },
    { activity_id: totalCharge, unique_id: totalCharge, first_day: 8, days: 7, every: 14, lev: 60 },
    { activity_id: 1601, unique_id: 1601, first_day: 1, days: 10, every: CYCLE, lev: 30 },
    { activity_id: 1602, unique_id: 1602, first_day: 19, days: 10, every: CYCLE, lev: 30 },
    { activity_id: 1603, unique_id: 1603, first_day: NEVER, days: 1, entrance: EEnterType.midm },
  ]),
  fill(levelGifts, keyedBy(levels, ({ lev }) => lev), checkAward),
  fill(weekendGifts, numbered(weekend), checkAward),
  saved('weekendGifts', weekendGifts, ({ day }) => `weekday ${day}`),

  fill(amassBands, { 1: { lower: 1, upper: CYCLE, ids: idsFrom(1) }, 2: { lower: CYCLE + 1, upper: NEVER, ids: idsFrom(11) } }),
  fill(amassGoals, { ...numbered(earlyGoals), ...numbered(laterGoals, 11) }, checkAward),
  fill(totalChargeGoals, numbered(totalGoals), checkAward),
  saved('amassGoals', amassGoals, ({ value }) => `recharge (${value})`),
  saved('totalChargeGoals', totalChargeGoals, ({ value }) => `recharge (${value})`),

  fill(chargeDays, numbered([
    ...dayRows(1, 1, (day) => (day === 15 ? heroChoice(1) : heroOrders(day))),
    ...dayRows(2, LAST_CYCLE, (day) => (day === 15 ? fiveStarFragments(50) : summons(day / 5))),
  ]), checkAward),
  saved('chargeDays', chargeDays, ({ cycle_start, day }) => `cycle ${cycle_start} day ${day}`),
  fill(chargeRunDays, byDay([1, 2, 3, 4, 5, 6, 7].map((day) => [day, heroOrders(1 + (day >> 1)), growthPills(100 * day), coin(100_000)])), checkAward),
  fill(chargeRunTargets, byDay([[1, gold(200)], [2, summons(1)], [3, fiveStarFragments(25)], [5, rollCallOrders(5)], [7, heroChoice(1)]]), checkAward),
];
