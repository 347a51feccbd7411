/*
 * Builds the rows of a festival in which guilds feed a beast, for two runs in each cycle of 28
 * days. RUNS drives everything: `unique_id` marks the rows of a run, and `is_cross` decides which
 * rankings it has. The level awards, rank bands and wares are written once as short lists and
 * unfolded for both runs. Each run enters the calendar twice, first as the beast activity and then
 * as its shop.
 */
import {
  LUCK_BEAST,
  LUCK_BEAST_SHOP,
  OPEN_SECONDS,
  OPENING_HOURS,
  RANK_REWARD_TEXT,
  rkType,
} from '#activities/festivals/luckBeast/PropitiousActivityConst';
import { beastActivities, beastLevels, beastRankRewards, beastWares } from '#activities/festivals/luckBeast/tables';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { saved } from '#content/build/savedNumbers';
import { fill, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { texts } from '#content/framework/texts';
import { gain } from '#content/items/rewards';
import { HOUR } from '#engine/time/units';
import type { ConfigReward } from '#items/tables';
import { Bubble, Title } from '#looks/lookIds';
import * as P from './prizes';

/**
 * Five days of activity and two of shop fill a week, so the first run ends on day 7 and the second
 * starts on day 8.
 */
const RUNS = [
  { unique_id: 2201001, first_day: 1, is_cross: 0 },
  { unique_id: 2201008, first_day: 8, is_cross: 1 },
];
const DAYS = 5;
/**
 * Used for the settling time, the length of the shop's own run and rule 5, which therefore agree.
 */
const SHOP_DAYS = 2;

/**
 * Rules 1 and 2 repeat by hand the values of `scores`, `copper_upper` and `sliver_upper` below, so
 * change them together. Rules 4 and 5 follow the constants.
 */
const RULES = [
  '1.军团成员以香炉供奉瑞兽：铜香炉10分，银香炉30分，金香炉100分',
  '2.每人至多供奉铜香炉60个、银香炉30个，金香炉不限；香炉来自佳节任务、佳节签到与福袋',
  '3.供奉过的成员可领取瑞兽每一级的奖励，奖励归于供奉最多的军团；积分可在瑞兽商店兑换',
  `4.福袋每日${OPENING_HOURS.map((hour) => `${hour}点`).join('、')}开启，每次${OPEN_SECONDS / HOUR}小时`,
  `5.活动结束时邮件发放排行奖励，商店再开放${SHOP_DAYS}天`,
].join('\n');

/** The rewards for each level of the luck beast, from level 1. */
// biome-ignore format: a table
const LEVEL_AWARDS = [
  [P.coin(50_000), P.copperCensers(2)], [P.heroExp(50_000), P.growthPills(100)], [P.gold(100), P.silverCensers(1)], [P.heroOrders(1), P.coin(100_000)],
  [P.gold(150), P.growthPills(200)], [P.heroOrders(2), P.goldenCensers(1)], [P.gold(200), P.heroExp(200_000)], [P.summons(1), P.growthPills(400)],
  [P.gold(300), P.heroOrders(3)], [P.fiveStarFragments(50), P.gold(500)],
];

/**
 * A range of ranks with both ends included, followed by one or more rewards. Within a list each
 * band starts right after the last one ends; a rank beyond the final band has no row.
 */
type Band = [lower: number, upper: number, ...award: ConfigReward[]];

// biome-ignore format: a table
const PLAYER_BANDS: Band[] = [
  [1, 1, gain(Title.beast), gain(Bubble.beast), P.fiveStarFragments(50), P.gold(800)], [2, 3, gain(Bubble.beast), P.heroOrders(5), P.gold(500)],
  [4, 10, P.heroOrders(3), P.gold(300)], [11, 30, P.heroOrders(2), P.gold(150)], [31, 100, P.heroOrders(1), P.gold(80)],
];
const GUILD_BANDS: Band[] = [
  [1, 1, P.summons(2), P.gold(500)],
  [2, 3, P.summons(1), P.gold(300)],
  [4, 10, P.heroOrders(1), P.gold(150)],
];

// biome-ignore format: a table
const WARES: P.Ware[] = [
  [P.coin(50_000), 30, 0], [P.heroExp(50_000), 40, 20], [P.growthPills(100), 60, 10], [P.heroOrders(1), 150, 5, { value: 1 }],
  [P.kitKeys(1), 150, 5], [P.fourStarFragments(30), 200, 3], [P.summons(1), 500, 2], [P.fiveStarFragments(50), 900, 1, { value: 1 }], [P.heroChoice(1), 2000, 1, { level: 80 }],
];

const bands = (unique_id: number, type: number, list: Band[]) =>
  list.map(([lower, upper, ...award]) => ({ unique_id, type, lower, upper, award }));

/**
 * The empty award put in front makes the index equal to the level, so level 0 has a row without
 * rewards. Contribution runs 100, 250, 400 and so on up to 1450 at level 9; level 10 gets 0
 * because no level follows it.
 */
const levels = (unique_id: number) =>
  [[], ...LEVEL_AWARDS].map((award, lev) => ({
    unique_id,
    lev,
    award,
    contribution: lev < LEVEL_AWARDS.length ? 100 + 150 * lev : 0,
  }));

const CYCLE = { every: 28, lev: 30 };

/**
 * The shop's calendar entry needs an id of its own, so run 2201001 also appears as 2301001, on
 * days 6 and 7. The wares stay under the id of the beast run. A cross run ranks guilds and players
 * as two types, the other run only players.
 */
export default [
  fill(
    beastActivities,
    keyedBy(
      RUNS.map(({ unique_id, is_cross }) => ({
        unique_id,
        is_cross,
        copper_upper: 60,
        sliver_upper: 30,
        scores: { 3: 10, 2: 30, 1: 100 },
        desc: RULES,
      })),
      ({ unique_id }) => unique_id,
    ),
  ),
  fill(beastLevels, P.numbered(RUNS.flatMap(({ unique_id }) => levels(unique_id))), P.checkAward),
  fill(
    beastRankRewards,
    P.numbered(
      RUNS.flatMap(({ unique_id, is_cross }) =>
        is_cross
          ? [...bands(unique_id, rkType.type2, GUILD_BANDS), ...bands(unique_id, rkType.type3, PLAYER_BANDS)]
          : bands(unique_id, rkType.type1, PLAYER_BANDS),
      ),
    ),
    P.checkAward,
  ),
  ...RUNS.map(({ unique_id }) => fill(beastWares, P.shelf(unique_id, WARES), P.checkAward)),
  saved('beastWares', beastWares, ({ award }) => P.goodsOf(...award)),
  schedule(
    RUNS.flatMap(({ unique_id, first_day }) => [
      {
        ...CYCLE,
        unique_id,
        activity_id: LUCK_BEAST,
        entrance: EEnterType.midm,
        first_day,
        days: DAYS,
        settle_days: SHOP_DAYS,
      },
      {
        ...CYCLE,
        unique_id: unique_id + 100_000,
        activity_id: LUCK_BEAST_SHOP,
        first_day: first_day + DAYS,
        days: SHOP_DAYS,
      },
    ]),
  ),
  texts({ [RANK_REWARD_TEXT]: '活动结束后，奖励通过邮件发给供奉过瑞兽的玩家' }),
];
