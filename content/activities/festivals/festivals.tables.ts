/*
 * Fills the tables of festival tasks, sign-in gifts and growth targets, and schedules the
 * activities that use them. Short lists of goals and prizes are expanded into rows: `tasksOf`
 * spreads goals over the days and numbers them, and sign-in gifts get their day from their
 * position. Each `fill` also checks the awards of its rows. The schedule repeats every 28 days,
 * and its lengths have to agree with the number of days for which tasks and gifts are written
 * here.
 */
import {
  type FestivalTask,
  festivalTargets,
  festivalTasks,
  signInDays,
  type TaskKind,
} from '#activities/festivals/tables';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { saved } from '#content/build/savedNumbers';
import { byId, fill, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { gain, Way } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { goalName, type WordedDeed } from '#content/tasks/goals.data';
import { getWays, type ConfigReward as Reward } from '#items/tables';
import { Border, Bubble, Title } from '#looks/lookIds';
import { dailyDungeonOpenLev } from '#modes/trials/dungeons/DailyDungeonConst';
import * as P from './prizes';

/**
 * `value` is the amount to reach. The titles and descriptions of the fixed goals spell it out by
 * hand, so change both together: 8,000,000 is written as 800万.
 */
type Goal = [type: TaskKind, value: number, title: string, desc: string, link: number];

// biome-ignore format: a table
const DUNGEONS: Goal[] = [
  ['fin_coin_dun', 3, '富甲一方', '通关3次铜钱副本', Way.coinDungeon],
  ['fin_exp_dun', 3, '勤学苦练', '通关3次经验副本', Way.expDungeon],
  ['fin_hero_dun', 3, '招兵买马', '通关3次武将副本', Way.heroDungeon],
  ['fin_shenbing_dun', 3, '神兵在手', '通关3次神兵副本', Way.weaponDungeon],
  ['fin_jinnang_dun', 3, '锦囊妙计', '通关3次锦囊副本', Way.silkDungeon],
];

/**
 * The lowest of the three entrance levels below, which are 20, 25 and 30. A dungeon open at this
 * level is therefore open to everyone whom the schedule admits.
 */
const LOWEST_LEVEL = 20;
/**
 * Matches by position, so `DUNGEONS` must keep the order of `dailyDungeonOpenLev`. A dungeon
 * without a level there counts as open.
 */
const openDungeons = DUNGEONS.filter((_, index) => (dailyDungeonOpenLev[index] ?? 0) <= LOWEST_LEVEL);

/**
 * The open dungeons take turns, one a day. With three open, day 4 returns to the first. At least
 * one must be open, or the day has only three goals and the later ones move up to the wrong
 * rewards.
 */
const dayGoals = (day: number): Goal[] => [
  ['login', 1, '登录有礼', '登录1次', 0],
  ...openDungeons.filter((_, index) => index === (day - 1) % openDungeons.length),
  ['add_active', 100, '日理万机', '获得100点活跃度', Way.dailyTasks],
  ['challenge_share', 1, '以武会友', '分享1次切磋或录像', Way.friends],
];

const help = (times: number): Goal => ['guildHelp', times, '同袍之谊', `军团互助${times}次`, Way.guildHelp];
const wins = (times: number): Goal => ['arenaWin', times, '演武扬名', `竞技场获胜${times}次`, Way.arena];
const SPEND: Goal = ['coin_loss', 8_000_000, '腰缠万贯', '累计消耗800万铜钱', Way.heroes];
const FORGE: Goal = ['forge', 10, '千锤百炼', '铁匠铺合成10次', Way.compose];
const CHAT: Goal = ['chat', 5, '高谈阔论', '在聊天中发言5次', Way.chat];
const BOSS: Goal = ['guildBossFight', 3, '共讨强敌', '挑战军团BOSS3次', Way.guildBoss];
const watch = (way: number): Goal => ['play_skin_record', 1, '一睹风采', '观看1次名将战斗演示', way];
const GIVE: Goal = ['guild_contribution_consume', 1000, '论功行赏', '消耗1000军团贡献', Way.guildShop];

/**
 * A festival's tasks. First come four tasks for each day, with the rewards of `daily` in order, then the tasks of
 * `whole`, which last for the whole festival.
 */
function tasksOf(id: number, firstId: number, days: number, daily: Reward[], whole: [Goal, Reward][]): FestivalTask[] {
  const task = (day_start: number, day_end: number, [type, value, title, desc, link]: Goal, award: Reward[]) => ({
    id,
    day_start,
    day_end,
    type,
    value,
    title,
    desc,
    link,
    award,
  });
  // `slice` gives each goal the reward at its own position, as a list of one. A goal beyond the
  // end of `daily` gets an empty award instead of an undefined one.
  const byDay = Array.from({ length: days }, (_, before) =>
    dayGoals(before + 1).map((goal, index) => task(before + 1, before + 1, goal, daily.slice(index, index + 1))),
  );
  const rows = [...byDay.flat(), ...whole.map(([goal, award]) => task(1, days, goal, [award]))];
  // Ids follow the order of the rows. Festival 1901 has 7 * 4 = 28 daily tasks, 54001 to 54028,
  // and its nine longer ones run from 54029 to 54037. A task inserted in the middle shifts all ids
  // after it.
  return rows.map((row, index) => ({ ...row, task_id: firstId + index }));
}

// biome-ignore format: a table
const TASKS = [
  ...tasksOf(1901, 54001, 7, [P.arenaOrders(1), P.arrows(2), P.spades(3), P.kitKeys(1)], [
    [help(1), P.spades(2)], [help(5), P.arrows(3)], [help(15), P.plumWine(1)], [help(25), P.plumWine(2)], [wins(10), P.kitKeys(2)],
    [watch(Way.newHeroRecruit), P.plumWine(1)], [BOSS, P.eventRecruitOrders(2)], [GIVE, P.spades(5)], [CHAT, P.arrows(2)],
  ]),
  ...tasksOf(1902, 55001, 7, [P.copperCensers(3), P.copperCensers(3), P.silverCensers(2), P.silverCensers(1)], [
    [wins(10), P.goldenCensers(1)], [FORGE, P.kitKeys(2)], [CHAT, P.copperCensers(5)], [SPEND, P.goldenCensers(3)],
    [help(1), P.silverCensers(2)], [help(5), P.eventRecruitOrders(1)], [watch(Way.limitedRecruit), P.goldenCensers(1)], [BOSS, P.eventRecruitOrders(2)],
  ]),
  ...tasksOf(1903, 56001, 4, [P.gold(50), P.coin(100_000), P.eventRecruitOrders(1), P.kitKeys(1)], [
    [wins(10), P.kitKeys(2)], [FORGE, P.gold(100)], [SPEND, P.eventRecruitOrders(3)], [help(5), P.gold(200)],
  ]),
];

// biome-ignore format: a table
const SIGN_INS: Record<number, Reward[]> = {
  1801: [P.copperCensers(10), P.goldPurses(2), P.silverCensers(5), P.goldenCensers(2), P.eventRecruitOrders(2), P.kitKeys(3), P.giftHampers(1)],
  1802: [P.gold(100), P.kitKeys(2), P.growthPills(300), P.eventRecruitOrders(2), P.gold(200), P.heroOrders(2), P.fiveStarFragments(50)],
};

// biome-ignore format: a table
const TARGETS: [id: number, deed: WordedDeed, target: number, ...award: Reward[]][] = [
  [1, 'heroLevelUp', 20, P.heroExp(50_000), P.coin(50_000)],
  [2, 'heroLevelUp', 80, P.heroExp(200_000), gain(Bubble.festival)],
  [3, 'heroStarUp', 2, P.gold(100), P.growthPills(200)],
  [4, 'heroStarUp', 6, gain(Bubble.lotus), P.heroOrders(2)],
  [5, 'heroStarUp', 12, gain(Border.festival), P.fiveStarFragments(50)],
  [6, 'fiveStarHero', 3, P.heroOrders(1), P.coin(100_000)],
  [7, 'fiveStarHero', 7, P.heroOrders(3), gain(Title.festival)],
  [8, 'fiveStarHero', 12, P.redPackets(1), gain(Item.portrait)],
];

/**
 * The entrances share out the 28 days: the festival page has the weeks from day 1 and day 8, the
 * gift hub the one from day 15, and the luck hub the one from day 22.
 */
const WEEK = { days: 7, every: 28 };
const IN_GIFT_HUB = { ...WEEK, entrance: EEnterType.swing, lev: LOWEST_LEVEL };
const IN_FESTIVAL = { ...WEEK, entrance: EEnterType.midm, lev: 25 };
const IN_LUCK_HUB = { ...WEEK, entrance: EEnterType.propi, lev: 30, first_day: 22 };

/**
 * A `unique_id` is the activity's id times 1000 plus its first day, so 1801 from day 8 is 1801008.
 * This keeps apart the two runs of 1802, from days 15 and 22. Activity 1903 overrides the week
 * with 4 days, the same number that `tasksOf` gets for it.
 */
export default [
  fill(
    festivalTasks,
    keyedBy(TASKS, ({ task_id }) => task_id),
    (task, needs) => {
      P.checkAward(task, needs);
      // Tasks also carry a link, so they need this check besides that of the award. The other two
      // tables pass `checkAward` alone.
      needs.row(getWays, task.link);
    },
  ),
  saved('festivalTasks', festivalTasks, ({ day_start, type, value }) => `day ${day_start} ${type} (${value})`),
  fill(
    signInDays,
    P.numbered(
      Object.entries(SIGN_INS).flatMap(([id, gifts]) =>
        gifts.map((gift, before) => ({ activity_id: Number(id), day: before + 1, award: [gift] })),
      ),
    ),
    P.checkAward,
  ),
  fill(
    festivalTargets,
    byId(TARGETS.map(([id, deed, target, ...award]) => ({ id, deed, target, award, desc: goalName(deed, target) }))),
    P.checkAward,
  ),
  saved('festivalTargets', festivalTargets, ({ deed, target }) => `${deed} (${target})`),
  schedule([
    ...[1801, 1902, 5601].flatMap((activity_id) =>
      [1, 8].map((first_day) => ({
        ...IN_FESTIVAL,
        activity_id,
        first_day,
        unique_id: activity_id * 1000 + first_day,
      })),
    ),
    { ...IN_GIFT_HUB, unique_id: 1802015, activity_id: 1802, first_day: 15 },
    { ...IN_GIFT_HUB, unique_id: 1901015, activity_id: 1901, first_day: 15 },
    { ...IN_LUCK_HUB, unique_id: 1802022, activity_id: 1802 },
    { ...IN_LUCK_HUB, unique_id: 1903022, activity_id: 1903, days: 4 },
  ]),
];
