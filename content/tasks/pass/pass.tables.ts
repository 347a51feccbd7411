/*
 * Builds the tables of the three battle passes: terms, level rewards, weekly and monthly tasks,
 * daily experience and pictures. Nearly everything is made by crossing `PASS_KINDS` with a shared
 * list, so the passes differ only in their hero, their preview and their pictures. While the
 * tables are filled, links, products, items and picture files are checked against what they refer
 * to.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain, needsItems } from '#content/items/rewards';
import { Way } from '#content/items/ways.data';
import { chargeProducts } from '#framework/global/tables';
import { getWays } from '#items/tables';
import { Border, Bubble, Title } from '#looks/lookIds';
import {
  dailyPassExp,
  dailyPassExpKey,
  passes,
  passLevels,
  passLooks,
  passMonthTasks,
  passPicture,
  passWeekTasks,
} from '#tasks/pass/tables';
import { goalName, type WordedDeed } from '../goals.data';
import { DAILY } from '../tasks.tables';
import { PASS_KINDS } from './pass.data';

const PRODUCT = 1301;
const TOP_LEVEL = 50;
/**
 * Each level costs the same, and `week_exp` uses this value too, so changing it changes both.
 */
const LEVEL_EXP = 1000;
const DAILY_EXP = 60;

/**
 * These figures are plain text. They don't follow the constants or tables, so they must be edited
 * by hand when a rule changes.
 */
const EXPLAIN = [
  '1.每期战令持续28天，完成日常任务和试炼挑战可获得战令经验，提升战令等级。',
  '2.每级都有普通奖励；购买进阶战令后，还可领取进阶奖励和每周礼包。',
  '3.每周挑战每7天刷新，本期挑战只能完成一次。',
  '4.本期结束后，等级、经验和未领取的奖励都会清除。',
].join('\n');

/**
 * Four entries suffice, because every fifth level has its own reward in `level`. A fifth entry
 * would never be given.
 */
const FREE = [P.coin(20_000), P.growthPills(20), P.heroExp(10_000), P.recruitOrders(2)];
const ADVANCED = [P.fiveStarFragments(5), P.heroOrders(1), P.growthPills(100), P.weaponIron(5)];

/**
 * The order of the tests matters: 50 is also divisible by 10 and 5, and 10 by 5, so the rarest
 * level must be tested first. Level 10 gives the pass's hero, level 15 gives a summons, and level
 * 7 has place (7 - 1) % 5 = 1, which picks the second entry of both lists.
 */
function level(lev: number, hero: string) {
  const pick = <Each>(list: Each[]) => list.slice((lev - 1) % 5).slice(0, 1);
  if (lev === TOP_LEVEL) return { award: [P.fiveStarFragments(50)], award2: [P.heroChoice(), P.gold(1000)] };
  if (lev % 10 === 0) return { award: [P.heroOrders(2)], award2: [P.wholeHero(hero), P.gold(300)] };
  if (lev % 5 === 0) return { award: [P.gold(100)], award2: [P.summons(), P.gold(200)] };
  return { award: pick(FREE), award2: pick(ADVANCED) };
}

type Task = [title: string, deed: WordedDeed, target: number, link: number];

const WEEK: Task[] = [
  ['勤于政务', 'signIn', 5, Way.signIn],
  ['兵贵神速', 'quickIdle', 7, Way.idle],
  ['广纳贤才', 'recruit', 15, Way.recruit],
  ['厉兵秣马', 'idleCollect', 10, Way.idle],
  ['货通南北', 'marketBuy', 5, Way.market],
  ['以武会友', 'arenaFight', 12, Way.arena],
  ['历练四方', 'dungeon', 14, Way.coinDungeon],
  ['游历天下', 'travel', 10, Way.travel],
];

const MONTH: Task[] = [
  ['日理万机', 'dailyTask', 120, Way.dailyTasks],
  ['求贤若渴', 'famousRecruit', 30, Way.recruit],
  ['将星云集', 'fiveStarHero', 4, Way.recruit],
  ['百炼成钢', 'forge', 10, Way.compose],
  ['礼贤下士', 'summon', 3, Way.office],
  ['技压群雄', 'arenaWin', 40, Way.arena],
  ['同袍同泽', 'guildDungeonFight', 20, Way.guildDungeon],
  ['千金散尽', 'spendGold', 5000, Way.shop],
];

/**
 * The weekly tasks get 101 to 108 and the monthly ones 201 to 208. The ranges stay apart while
 * there are at most 100 weekly tasks.
 */
const FIRST_WEEK_TASK = 101;
const FIRST_MONTH_TASK = 201;

/**
 * Leaves out the title and the link, so rewording a title doesn't change this text: the first
 * weekly task gives "signIn (5)".
 */
const goalOf = ([, deed, target]: Task) => `${deed} (${target})`;

/**
 * Every pass repeats the same task ids, so the rows can't be keyed by `task_id` and are numbered
 * instead. Eight tasks in three passes make 24 rows.
 */
const taskRows = (tasks: Task[], firstId: number, award: number) =>
  P.numbered(
    PASS_KINDS.flatMap(({ id }) =>
      tasks.map(([title, deed, target, link], index) => ({
        id,
        task_id: firstId + index,
        title,
        deed,
        target,
        link,
        award,
        desc: goalName(deed, target),
      })),
    ),
  );

const terms = PASS_KINDS.map(({ id }) => ({
  id,
  charge_id: PRODUCT,
  lev_price: 150,
  max_lev: TOP_LEVEL,
  bonus_lev: 15,
  buy_preview: [
    P.heroOrders(10),
    ...(id === 1 ? [P.summons(2), gain(Border.pass)] : [gain(Title.pass), gain(Bubble.pass)]),
  ],
  exp_item_id: Item.passExp,
  week_exp: LEVEL_EXP,
  week_award: [P.gold(100), P.heroOrders(1)],
  explain: EXPLAIN,
}));

/**
 * Three passes of 50 levels make 150 rows. `lev` starts at 1, as `level` expects.
 */
const levels = PASS_KINDS.flatMap(({ id, hero }) =>
  Array.from({ length: TOP_LEVEL }, (_, index) => ({ id, lev: index + 1, exp: LEVEL_EXP, ...level(index + 1, hero) })),
);

/**
 * One key for each pair of pass and daily task, so a task added to `DAILY` gets its experience in
 * all passes without a change here.
 */
const dailyKeys = PASS_KINDS.flatMap(({ id }) => DAILY.map(([taskId]) => dailyPassExpKey(id, taskId)));

const looks = PASS_KINDS.map(({ id, name }) => ({
  name,
  banner1_ui: `zl_bg_level${id}`,
  banner2_ui: `zl_bg_task${id}`,
  flag_ui: `zl_bg_offer${id}`,
  common_ui: 'zl_badge_common',
  advance_ui: `zl_badge_${id}`,
}));

export default [
  fill(passes, byId(terms), (row, needs) => {
    needs.row(chargeProducts, row.charge_id);
    needsItems(needs, [...row.buy_preview, ...row.week_award, gain(row.exp_item_id)]);
  }),
  fill(passLevels, P.numbered(levels), (row, needs) => needsItems(needs, [...row.award, ...row.award2])),
  fill(passWeekTasks, taskRows(WEEK, FIRST_WEEK_TASK, 500), (row, needs) => needs.row(getWays, row.link)),
  fill(passMonthTasks, taskRows(MONTH, FIRST_MONTH_TASK, 1500), (row, needs) => needs.row(getWays, row.link)),
  saved('passWeekTasks', P.numbered(WEEK, FIRST_WEEK_TASK), goalOf),
  saved('passMonthTasks', P.numbered(MONTH, FIRST_MONTH_TASK), goalOf),
  fill(dailyPassExp, Object.fromEntries(dailyKeys.map((key) => [key, { award: DAILY_EXP }]))),
  fill(passLooks, P.numbered(looks), ({ name: _name, ...pictures }, needs) => {
    // `name` is taken out first because every remaining value is treated as a picture that must
    // exist. A new field that isn't a picture has to be taken out as well.
    for (const key of Object.values(pictures)) needs.file(passPicture(key));
  }),
];
