/*
 * Builds the rows of the siege mode's tables: cities, ranking rewards, activity tasks and the pass
 * with its levels and tasks. Short tuples are first expanded into full rows, and the list at the
 * end fills the tables and checks that the items, products and links in the rows exist. Pass tasks
 * and activity tasks both go through `goal`, so a deed has the same wording and link in either
 * place. Many ids come from the position in a list, so the order of the entries matters.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain, needsItems } from '#content/items/rewards';
import { Way } from '#content/items/ways.data';
import { chargeProducts } from '#framework/global/tables';
import { numbers } from '#framework/util/numbers';
import { type ConfigReward, getWays } from '#items/tables';
import type { PassTaskKind } from '#kit/pass/tables';
import { Bubble, Title } from '#looks/lookIds';
import { LAST_DAY, SIEGE_ACTIVITY, SiegeBoard } from '#modes/siege/SiegeConst';
import * as table from '#modes/siege/tables';
import type { Deed } from '#tasks/deeds';
import { CITIES, ROADS } from './cities.data';
import { TEXTS } from './texts.data';

const OPEN_LEVEL = 80;
const PASS_PRODUCT = 1305;
const TOP_LEVEL = 40;

const merit = (count: number) => gain(Item.siegeMerit, count);

/**
 * The points that a city gives its realm after each battle, by city type. Every member of the realm who has fought gets
 * the same amount of merit.
 */
const WORTH = [0, 100, 40, 20, 10];

/**
 * The position in `CITIES` gives the id, and `ROADS` refers to cities by that id. A city moved
 * within the list would take over the roads and first realm of another.
 */
const cities = CITIES.map(([city_name, city_type, x, y, figure], index): table.CityRow => {
  // The first eight cities are dealt out to the four realms in turn: ids 1 and 5 go to realm 1,
  // ids 4 and 8 to realm 4. From id 9 on, a city starts without a holder.
  const id = index + 1;
  // Type 0 is worth nothing, which also selects the description that says it is never attacked.
  const worth = WORTH[city_type] ?? 0;
  // A road is written once but works both ways: [3, 7] puts 7 among the roads of city 3 and 3
  // among those of city 7.
  return {
    id,
    city_name,
    city_type,
    x,
    y,
    score: worth,
    merit: worth,
    figure: P.heroId(figure),
    cli_desc: worth ? `每日阵营积分+${worth}，军功+${worth}` : '阵营的根基，不会被攻打',
    roads: ROADS.filter((road) => road.includes(id)).map(([from, to]) => (from === id ? to : from)),
    first_realm: id <= 8 ? (index % 4) + 1 : 0,
  };
});

/** The reward bands of a ranking. `ends` has the last rank of each band. */
const bands = (rank_type: number, ends: number[], awardOf: (index: number) => ConfigReward[]) =>
  ends.map((up, index) => ({ rank_type, low: (ends[index - 1] ?? 0) + 1, up, award: awardOf(index) }));

/**
 * The ends must rise, as each band starts one after the end before it. These give ranks 1, 2, 3, 4
 * to 10, 11 to 20 and 21 to 100.
 */
const PERSONAL_BANDS = [1, 2, 3, 10, 20, 100];
/**
 * One share for each band above. A band without a share would get rewards with a count of 0.
 */
const SHARES = [10, 8, 6, 4, 2, 1];
/**
 * First place has share 10 and gets 2000 merit and 1000 gold. Ranks 4 to 10 have share 4 and get
 * 800 and 400.
 */
const personal = (index: number) => [merit(200 * (SHARES[index] ?? 0)), P.gold(100 * (SHARES[index] ?? 0))];

/**
 * Realm rewards fall by a fixed step: the first realm gets 3000 merit, 10 hero orders and 1000
 * gold, the fourth 1500, 4 and 400. The steps would bring all three to 0 at a sixth band. The
 * bubble and the title go only to the first place of their boards.
 */
const rankRewards = [
  ...bands(SiegeBoard.realms, [1, 2, 3, 4], (index) => [
    ...(index === 0 ? [gain(Bubble.siege)] : []),
    ...[merit(3000 - 500 * index), P.heroOrders(10 - 2 * index), P.gold(1000 - 200 * index)],
  ]),
  ...bands(SiegeBoard.damage, PERSONAL_BANDS, (index) => [...(index ? [] : [gain(Title.siege)]), ...personal(index)]),
  ...bands(SiegeBoard.kills, PERSONAL_BANDS, personal),
];

/** The wording of each goal, and the place where players work on it. */
const GOALS = {
  siegeMarch: [(days) => (days > 1 ? `在${days}天中派兵出征` : '派一支队伍出征'), Way.siege],
  siegeFight: [(count) => `攻城战出战${count}场`, Way.siege],
  siegeKill: [(count) => `攻城战杀敌${count}名`, Way.siege],
  siegeVictory: [(count) => `攻下或守住城池${count}次`, Way.siege],
  chat: [(count) => `在聊天中发言${count}次`, Way.siegeChat],
  shopBuy: [(count) => `在商店购买${count}次`, Way.siegeShop],
} satisfies Partial<Record<Deed, [words: (target: number) => string, link: number]>>;

/**
 * Accepts only deeds that have an entry in `GOALS`, so a task without wording or link does not
 * compile.
 */
function goal(deed: keyof typeof GOALS, target: number) {
  const [words, link] = GOALS[deed];
  return { deed, target, link, desc: words(target) };
}

type Task = [title: string, deed: keyof typeof GOALS, target: number];

/**
 * Ids run on from `firstId`: 1 to 3 for daily, 101 to 104 for weekly and 201 to 204 for monthly
 * tasks. The groups are later merged into one object, where an id used twice would drop the
 * earlier task, so the ranges must stay apart.
 */
const passTasks = (kind: PassTaskKind, firstId: number, award: number, tasks: Task[]) =>
  keyedBy(
    tasks.map(([title, deed, target], index) => ({
      kind,
      task_id: firstId + index,
      title,
      award,
      ...goal(deed, target),
    })),
    ({ task_id }) => task_id,
  );

const DAILY = passTasks('daily', 1, 200, [
  ['调兵遣将', 'siegeMarch', 1],
  ['身先士卒', 'siegeFight', 1],
  ['共商军机', 'chat', 1],
]);

const WEEK = passTasks('week', 101, 800, [
  ['枕戈待旦', 'siegeMarch', 4],
  ['屡战不退', 'siegeFight', 8],
  ['斩将搴旗', 'siegeKill', 15],
  ['犒赏三军', 'shopBuy', 3],
]);

const MONTH = passTasks('month', 201, 2500, [
  ['南征北战', 'siegeMarch', 15],
  ['身经百战', 'siegeFight', 40],
  ['所向披靡', 'siegeKill', 80],
  ['开疆拓土', 'siegeVictory', 12],
]);

/**
 * This list and the next have four entries, one for each level between two multiples of 5. A fifth
 * entry would never be given out.
 */
const FREE = [merit(30), P.coin(100_000), P.growthPills(100), P.heroExp(50_000)];
const ADVANCED = [merit(120), P.heroOrders(1), P.fiveStarFragments(10), P.weaponIron(10)];

function level(lev: number) {
  // Gives a list of one entry, or an empty list past the end, so no undefined reward can slip in.
  // Level 7 has an offset of 6 % 5 = 1 and takes the second entry of each list.
  const pick = <Each>(list: Each[]) => list.slice((lev - 1) % 5).slice(0, 1);
  // The rarest case must come first: 40 is also a multiple of 10 and of 5, and 10 is a multiple of
  // 5. Level 30 thus gets the reward for tens and level 35 the one for fives.
  if (lev === TOP_LEVEL) return { award: [P.fiveStarFragments(50)], award2: [P.heroChoice(), P.gold(1000)] };
  if (lev % 10 === 0) return { award: [P.heroOrders(2)], award2: [P.wholeHero('曹操'), P.gold(400)] };
  if (lev % 5 === 0) return { award: [P.gold(100)], award2: [P.summons(), P.gold(300)] };
  return { award: pick(FREE), award2: pick(ADVANCED) };
}

/**
 * The second line of `explain` spells out the 10 levels of `bonus_lev`, so the two must be changed
 * together. The last day, by contrast, is filled in from its constant.
 */
const pass = {
  id: 1,
  charge_id: PASS_PRODUCT,
  lev_price: 200,
  max_lev: TOP_LEVEL,
  bonus_lev: 10,
  buy_preview: [merit(1000), P.heroOrders(10), P.summons(2)],
  explain: [
    '1.霸业之证每月一期，完成攻城任务可获得战令经验，提升战令等级。',
    '2.每级都有普通奖励；购买进阶战令后直升10级，还可领取进阶奖励。',
    `3.攻城战在${LAST_DAY}日结束，之后仍可领取奖励。`,
    '4.月底本期结束，等级、经验和未领取的奖励都会清除。',
  ].join('\n'),
};

/**
 * Here each task has its own reward, unlike the pass tasks, which share one award per group. `as
 * const` keeps the deeds as literal names, which `goal` requires.
 */
const activityTasks = (
  [
    ['siegeMarch', 1, merit(50)],
    ['siegeFight', 1, P.gold(50)],
    ['siegeMarch', 3, P.heroOrders(1)],
    ['siegeFight', 6, merit(150)],
    ['siegeKill', 10, P.gold(100)],
    ['siegeVictory', 2, P.fiveStarFragments(10)],
  ] as const
).map(([deed, target, award], index) => {
  // The wording is taken out because these rows carry it as `name`, while pass tasks keep it as
  // `desc`.
  const { desc, ...rest } = goal(deed, target);
  return { id: 2001 + index, name: desc, ...rest, award: [award] };
});

const BOX = { num: 5, award: [P.summons()] };

/**
 * The function passed to `fill` names what a row depends on, such as the link of a task in
 * `getWays`. The activity lasts 7 days and comes round every 7, so one run follows directly on
 * another.
 */
export default [
  fill(table.cities, P.numbered(cities)),
  saved('siegeCities', table.cities, ({ city_name }) => `city (${city_name})`),
  fill(table.rankRewardRows, P.numbered(rankRewards), P.checkAward),
  fill(table.activityTasks, byId(activityTasks), P.checkAward),
  saved('siegeActivityTasks', table.activityTasks, ({ deed, target }) => `${deed} (${target})`),
  fill(table.activityBoxes, { [BOX.num]: BOX }, P.checkAward),
  schedule([
    { unique_id: SIEGE_ACTIVITY, activity_id: SIEGE_ACTIVITY, first_day: 1, days: 7, every: 7, lev: OPEN_LEVEL },
  ]),
  fill(table.passes, { [pass.id]: pass }, (row, needs) => {
    // The pass can only be sold if its product is a row of the charge table.
    needs.row(chargeProducts, row.charge_id);
    needsItems(needs, row.buy_preview);
  }),
  fill(
    table.passLevels,
    P.numbered(numbers(1, TOP_LEVEL).map((lev) => ({ lev, exp: 1000, ...level(lev) }))),
    (row, needs) => needsItems(needs, [...row.award, ...row.award2]),
  ),
  fill(table.shortTasks, { ...DAILY, ...WEEK }, (row, needs) => needs.row(getWays, row.link)),
  fill(table.monthTasks, MONTH, (row, needs) => needs.row(getWays, row.link)),
  saved('siegePassTasks', { ...DAILY, ...WEEK, ...MONTH }, ({ deed, target }) => `${deed} (${target})`),
  texts(TEXTS),
];
