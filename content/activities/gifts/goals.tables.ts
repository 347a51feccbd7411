/*
 * Builds the goal lists of the gift activities and puts them in the `goalLists` table. `GOALS` is
 * keyed by activity, `forRuns` turns those keys into the ids of the runs in `RUNS`, and `fill`
 * receives the result. The callback hands each goal of a row to `checkAward`, together with
 * `needs`.
 */
import { fill } from '#content/build/tables';
import type { Amount } from '#items/tables';
import { goalLists } from '#server/activities/gifts/tables';
import type { Deed } from '#tasks/deeds';
import * as the from './goods';
import { forRuns } from './runs.data';

const {
  gold,
  coin,
  heroExp,
  growthPills,
  heroOrders,
  eventRecruitOrders,
  fiveStarFragments,
  summons,
  heroChoice,
  spades,
} = the;

/** A list of goals. Players claim a goal by its target, so the target is also its id. */
const list = (deed: Deed, lines: [target: number, ...award: Amount[]][], { tips = '', hero_base_id = 0 } = {}) => ({
  tips,
  hero_base_id,
  goals: lines.map(([target, ...award]) => ({ id: target, deed, target, award })),
});

/**
 * 1201 and 1202 share this ladder and differ only in `ticket`, so a change here reaches both.
 */
const charging = (ticket: typeof eventRecruitOrders) =>
  list('recharge', [
    [6, ticket(1), spades(3), coin(100_000)],
    [30, ticket(3), spades(5), growthPills(200)],
    [98, ticket(5), the.arrows(50), growthPills(500)],
    [198, ticket(8), fiveStarFragments(25), summons(1)],
    [328, ticket(10), fiveStarFragments(50), summons(2)],
    [648, ticket(20), heroChoice(), summons(4)],
  ]);

/**
 * Passed as the `tips` of 4901; the other lists keep the empty default.
 */
const TARGET_RULES =
  '1.活动期间，在限时招募中招募达到指定次数即可领奖，免费招募也计入次数。\n2.活动结束时未领取的奖励将通过邮件发放。';

/**
 * A key that has no run in `RUNS` is dropped by `forRuns` without an error. In 1010 the award
 * grows with the day: day 5 gives `gold(250)` and `heroOrders(5)`.
 */
const GOALS = {
  1010: list(
    'login',
    [1, 2, 3, 5, 7].map((day) => [day, gold(50 * day), heroOrders(day)]),
  ),
  1201: charging(heroOrders),
  1202: charging(eventRecruitOrders),
  2901: list(
    'heroStar',
    [
      [5, heroOrders(2), growthPills(300)],
      [6, heroOrders(3), heroExp(500_000)],
      [7, heroOrders(5), growthPills(1000)],
      [8, fiveStarFragments(50), coin(2_000_000)],
      [9, the.wholeHero('赵云'), growthPills(2000)],
      [10, heroChoice(), the.wholeHero('赵云'), gold(1000)],
    ],
    { hero_base_id: the.heroId('赵云') },
  ),
  4301: list('spendGold', [
    [500, the.recruitOrders(5), coin(200_000)],
    [2000, heroOrders(2), growthPills(300)],
    [5000, heroOrders(3), the.weaponIron(50)],
    [10_000, fiveStarFragments(25), summons(1)],
    [20_000, fiveStarFragments(50), summons(2)],
    [50_000, heroChoice(), summons(5)],
  ]),
  4901: list(
    'limitedRecruit',
    [
      [1, gold(50), coin(50_000)],
      [10, eventRecruitOrders(1), growthPills(200)],
      [30, eventRecruitOrders(2), heroExp(300_000)],
      [60, eventRecruitOrders(3), fiveStarFragments(25)],
      [100, eventRecruitOrders(5), fiveStarFragments(50)],
    ],
    { tips: TARGET_RULES },
  ),
};

export default [
  fill(goalLists, forRuns(GOALS), ({ goals }, needs) => {
    for (const goal of goals) the.checkAward(goal, needs);
  }),
];
