/*
 * Builds the day-by-day rewards of two funds for each of five terms. Every combination of fund,
 * term and day becomes one row, whose reward comes from one of two lists: `prizes` on special days
 * and `usual` on the others. Both lists wrap around when a term outlasts them, and later terms
 * start further along, so terms don't open with the same rewards.
 */
import { byId, fill, keyedBy } from '#content/build/tables';
import {
  checkAward,
  coin,
  fiveStarFragments,
  gold,
  growthPills,
  heroChoice,
  heroExp,
  heroOrders,
  summons,
  weaponIron,
} from '#content/items/prizes';
import { productPrice } from '#content/recharge/products.data';
import type { ConfigReward } from '#items/tables';
import { EFundIds, MILESTONE_DAYS } from '#tasks/funds/FundsConst';
import { type FundDayRow, fundDays, fundRows } from '#tasks/funds/tables';
import { MonthCard } from '#tasks/welfare/WelfareConst';

/** How many days of rewards a fund has, by the `term_id` of the term in which it is sold. The ids start at 0. */
const TERM_DAYS = [30, 20, 20, 20, 20];
/**
 * Applies to the terms after the first. The first term takes its prize days from `MILESTONE_DAYS`.
 */
const PRIZE_EVERY = 5;

// biome-ignore format: a table
const FUNDS = [
  {
    fund_id: EFundIds.fundId1,
    value: 18_800,
    usual: [gold(300), growthPills(400), heroOrders(2), heroExp(300_000), gold(300), coin(600_000)],
    prizes: [heroOrders(5), gold(888), fiveStarFragments(50), summons(3), heroOrders(10), weaponIron(100), heroChoice(1)],
  },
  {
    fund_id: EFundIds.fundId2,
    value: 48_800,
    usual: [gold(800), summons(1), heroOrders(5), growthPills(1200), gold(800), heroExp(900_000)],
    prizes: [heroOrders(10), gold(1888), fiveStarFragments(100), summons(8), heroChoice(1), weaponIron(300), heroChoice(2)],
  },
];

/**
 * Returns a list of one reward, since `award` is a list. The place wraps around: place 7 in a list
 * of six gives the second entry.
 */
const turn = (list: ConfigReward[], place: number) => list.slice(place % list.length).slice(0, 1);

const days = FUNDS.flatMap(({ fund_id, usual, prizes }) =>
  TERM_DAYS.flatMap((length, term_id) =>
    Array.from({ length }, (_, index): FundDayRow => {
      const day = index + 1;
      // In term 1, day 5 is a prize day with place 5 / 5 + 1 = 2, the third prize. Day 1 of that
      // term has index 0 and place 0 + 1 = 1, the second usual reward. On days without a prize,
      // `prize` may be -1 or a fraction, but is then not used.
      const isPrize = term_id === 0 ? MILESTONE_DAYS.includes(day) : day % PRIZE_EVERY === 0;
      const prize = term_id === 0 ? MILESTONE_DAYS.indexOf(day) : day / PRIZE_EVERY + term_id;
      const award = isPrize ? turn(prizes, prize) : turn(usual, index + term_id);
      // Stays unique while a term has fewer than 100 days and there are at most ten terms. Day 7
      // of term 2 ends in 207.
      const id = fund_id * 1000 + term_id * 100 + day;
      return { id, fund_id, term_id, day, award, preview_award: isPrize && term_id === 0 ? award : [] };
    }),
  ),
);

/**
 * The fund's id is also the product id by which its price is looked up.
 */
const funds = FUNDS.map(({ fund_id, value }) => ({
  fund_id,
  month_id: MonthCard.supreme,
  price: productPrice(fund_id),
  value,
}));

export default [
  fill(
    fundRows,
    keyedBy(funds, ({ fund_id }) => fund_id),
  ),
  fill(fundDays, byId(days), checkAward),
];
