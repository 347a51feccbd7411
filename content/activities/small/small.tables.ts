/*
 * Fills the tables of the levies, the online gifts, the half-year gift and the newbie tasks, and
 * schedules the half-year run. Levy awards are multiplied out from two short lists, while the
 * other rewards are written down directly. Most tables are checked as they are filled, so that
 * their awards refer to real items.
 */
import { HALF_YEAR_ACTIVITY, halfYearGifts } from '#activities/small/halfYear/tables';
import { ETypes, levyBands, levyKinds } from '#activities/small/levy/tables';
import { newbieActivities, newbieTasks } from '#activities/small/newbie/tables';
import { onlineGifts } from '#activities/small/online/tables';
import { saved } from '#content/build/savedNumbers';
import { fill, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain, needsItems } from '#content/items/rewards';
import { EType } from '#tasks/AcvConst';

/**
 * `worth` multiplies the coins of a band and is dropped before the kinds are filled, so it never
 * becomes a column.
 */
const LEVIES = [
  { type: ETypes.free, name: '例行征收', times: 1, gold: 0, worth: 1 },
  { type: ETypes.gold1, name: '加征商税', times: 3, gold: 20, worth: 2 },
  { type: ETypes.gold2, name: '清点府库', times: 2, gold: 50, worth: 6 },
];

/** The role levels at which a free levy starts to bring more, each with the coins that it then brings. */
// biome-ignore format: a table
const BANDS = [[1, 5000], [15, 8000], [30, 12_000], [45, 18_000], [61, 25_000], [101, 40_000], [151, 60_000], [201, 80_000]] as const;

/**
 * Makes one row for each pair of levy and band. A band ends one level before the next begins, so
 * `BANDS` must stay in rising order; the last ends at 9999. For `gold2`, the band from 15 covers
 * levels 15 to 29 and brings 8000 * 6 = 48,000 coins.
 */
const bands = LEVIES.flatMap(({ type, worth }) =>
  BANDS.map(([level_lower, coin], index) => ({
    type,
    level_lower,
    level_upper: (BANDS[index + 1]?.[0] ?? 10_000) - 1,
    award: [P.coin(coin * worth)],
  })),
);

/** The online gifts: how many minutes each comes after the one before, and what it holds. */
// biome-ignore format: a table
const ONLINE = [
  [2, P.coin(10_000)], [3, P.heroExp(5000)], [5, P.recruitOrders(2)], [5, P.gold(50)],
  [5, P.growthPills(40)], [10, P.fourStarFragments(30)], [10, P.coin(50_000)], [10, P.heroOrders(1)],
  [10, P.gold(100)], [20, P.heroExp(30_000)], [20, P.heroOrders(2)], [20, P.fiveStarFragments(50)],
] as const;

/**
 * Both the key of the gift and the `unique_id` of the scheduled run, so the two must change
 * together.
 */
const HALF_YEAR_RUN = 3157010;

/**
 * The waits of the online gifts are turned from minutes into seconds, 2 becoming 120, and are not
 * summed; together they come to 120 minutes. The newbie activity names its tasks in a string, so a
 * new task needs its id there, a higher `task_number` and a row under the same key.
 */
export default [
  fill(
    levyKinds,
    keyedBy(
      LEVIES.map(({ worth: _, ...kind }) => kind),
      ({ type }) => type,
    ),
  ),
  fill(levyBands, P.numbered(bands), P.checkAward),
  fill(
    onlineGifts,
    P.numbered(ONLINE.map(([minutes, gift], index) => ({ id: index + 1, ol_time: minutes * 60, award: [gift] }))),
    P.checkAward,
  ),
  saved('onlineGifts', onlineGifts, ({ award }) => P.goodsOf(...award)),
  fill(
    halfYearGifts,
    { [HALF_YEAR_RUN]: { award: [P.heroOrders(10), gain(Item.anniversaryRedPacket)] } },
    P.checkAward,
  ),
  schedule([
    { unique_id: HALF_YEAR_RUN, activity_id: HALF_YEAR_ACTIVITY, first_day: 1, days: 14, every: 182, lev: 40 },
  ]),
  fill(newbieActivities, {
    1: { id: 1, time: 259_200, task_number: 3, task_list: '101,102,103', extra_award: [P.wholeHero('吕布')] },
  }),
  fill(
    newbieTasks,
    {
      101: { id: 101, type: EType.lvPs, name: '征战[0]/65关', value: 65, front_ward: [P.fiveStarFragments(50)] },
      102: { id: 102, type: EType.login, name: '次日登录', value: 2, front_ward: [P.wholeHero('貂蝉')] },
      103: { id: 103, type: EType.atvMth, name: '激活至尊月卡', value: 1, front_ward: [P.wholeHero('华雄')] },
    },
    ({ front_ward }, needs) => needsItems(needs, front_ward),
  ),
  saved('newbieTasks', newbieTasks, ({ type, value }) => `kind ${type} (${value})`),
];
