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
import { fill, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { awardExists } from '#content/recharge/wares';
import type { ConfigReward } from '#items/tables';
import { CYCLE, NEVER, numbered, wares } from './wares';

const { gold, coin, heroExp, pills, orders, famousOrders, summons, fourStars, fiveStars, chosenHero } = wares;
const { heroTickets, horseTickets, jadeTickets, artifactTickets } = wares;
const { levelGift, amassCharge, totalCharge } = LimitedActivity;
const LAST_CYCLE = 32_000;

const levels = [15, 20, 30, 40, 50, 60, 70, 80, 100, 120, 150].map((lev) => ({
  ...{ lev, copies: 1100 - 5 * lev },
  award: [gold(2 * lev), lev < 40 ? orders(2) : famousOrders(Math.floor(lev / 40)), heroExp(20 * lev * lev)],
}));

const weekend = [
  { day: 6, award: [gold(50), orders(2)] },
  { day: 7, award: [gold(50), famousOrders(1)] },
  { day: 1, award: [coin(100_000), pills(100)] },
];

const goals = (values: number[], awardOf: (value: number) => ConfigReward[]) =>
  values.map((value) => ({ value, award: awardOf(value) }));
const per = (value: number, share: number) => Math.ceil(value / share);
const SUMS = [30, 100, 300, 600, 1000, 2000];

const earlyGoals = goals(SUMS, (yuan) => [famousOrders(per(yuan, 40)), fiveStars(per(yuan, 20)), pills(2 * yuan)]);
const laterGoals = goals(SUMS, (yuan) => [heroTickets(per(yuan, 100)), horseTickets(per(yuan, 60)), pills(3 * yuan)]);
const totalGoals = goals([500, 1000, 2000, 3000, 5000], (yuan) => [
  ...[chosenHero(per(yuan, 2000)), summons(yuan / 250)],
  ...[jadeTickets(yuan / 100), artifactTickets(yuan / 100)],
]);
const idsFrom = (first: number) => SUMS.map((_, index) => first + index);

/** Every fifth day brings more. */
const dayRows = (cycle_start: number, cycle_end: number, grand: (day: number) => ConfigReward) =>
  Array.from({ length: 15 }, (_, index) => {
    const day = index + 1;
    const award = day % 5 === 0 ? [grand(day), gold(200)] : [day % 2 ? orders(2) : fourStars(15), gold(50)];
    return { day, cycle_start, cycle_end, award: [...award, coin(20_000 * day)] };
  });

const byDay = (rows: [day: number, ...award: ConfigReward[]][]) =>
  Object.fromEntries(rows.map(([day, ...award]) => [day, { day, award }]));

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
  fill(levelGifts, keyedBy(levels, ({ lev }) => lev), awardExists),
  fill(weekendGifts, numbered(weekend), awardExists),

  fill(amassBands, { 1: { lower: 1, upper: CYCLE, ids: idsFrom(1) }, 2: { lower: CYCLE + 1, upper: NEVER, ids: idsFrom(11) } }),
  fill(amassGoals, { ...numbered(earlyGoals), ...numbered(laterGoals, 11) }, awardExists),
  fill(totalChargeGoals, numbered(totalGoals), awardExists),

  fill(chargeDays, numbered([
    ...dayRows(1, 1, (day) => (day === 15 ? chosenHero(1) : famousOrders(day))),
    ...dayRows(2, LAST_CYCLE, (day) => (day === 15 ? fiveStars(50) : summons(day / 5))),
  ]), awardExists),
  fill(chargeRunDays, byDay([1, 2, 3, 4, 5, 6, 7].map((day) => [day, famousOrders(1 + (day >> 1)), pills(100 * day), coin(100_000)])), awardExists),
  fill(chargeRunTargets, byDay([[1, gold(200)], [2, summons(1)], [3, fiveStars(25)], [5, heroTickets(5)], [7, chosenHero(1)]]), awardExists),
];
