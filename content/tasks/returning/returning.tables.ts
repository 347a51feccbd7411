/*
 * Fills the tables for returning players: one welcome gift, seven days of rewards, six tasks and a
 * box for the tasks. Days and task ids come from list positions, and the box takes its number from
 * the length of the task list, so these lists decide most of the rest.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill, fillWhole } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain } from '#content/items/rewards';
import { Way } from '#content/items/ways.data';
import { getWays } from '#items/tables';
import { returnBoxes, returnDays, returnGift, returnTasks } from '#tasks/returning/tables';
import { goalName } from '../goals.data';

const gift = {
  tips: '主公远游归来，三军翘首以盼。\n些许薄礼，聊为主公洗尘。',
  award: [P.gold(500), P.heroOrders(5), P.heroExp(100_000), P.coin(200_000)],
};

const days = [
  [P.gold(100), P.coin(50_000)],
  [P.heroOrders(2), gain(Item.returnRedPacket)],
  [P.gold(150), P.growthPills(150)],
  [P.heroOrders(2), P.huntCharms(5)],
  [P.gold(200), P.coin(150_000)],
  [P.summons(1), P.heroExp(100_000)],
  [P.fiveStarFragments(50), P.gold(300)],
].map((award, index) => ({ day: index + 1, award }));

/**
 * `as const` keeps each deed as its exact name, where a plain array would widen it to `string`.
 * The ids count up from 2001, so the last task is 2006, and a task inserted in the middle would
 * change the ids after it.
 */
const tasks = (
  [
    ['idleCollect', 3, Way.idle, P.coin(100_000)],
    ['quickIdle', 5, Way.idle, P.heroExp(80_000)],
    ['recruit', 10, Way.recruit, P.heroOrders(2)],
    ['marketBuy', 3, Way.market, P.growthPills(150)],
    ['signIn', 3, Way.signIn, P.gold(200)],
    ['dailyTask', 15, Way.dailyTasks, P.fiveStarFragments(20)],
  ] as const
).map(([deed, target, link, prize], index) => ({
  id: 2001 + index,
  deed,
  target,
  link,
  name: goalName(deed, target),
  award: [prize],
}));

/**
 * The box is keyed by the number of tasks and asks for that same number, now 6, so it still covers
 * all of them when a task is added.
 */
export default [
  fillWhole(returnGift, gift, P.checkAward),
  fill(returnDays, P.numbered(days), P.checkAward),
  fill(returnTasks, byId(tasks), (row, needs) => {
    // This callback takes the place where the other tables pass `checkAward` directly, so it must
    // call it itself besides checking the link.
    P.checkAward(row, needs);
    needs.row(getWays, row.link);
  }),
  saved('returnTasks', returnTasks, ({ deed, target }) => `${deed} (${target})`),
  fill(returnBoxes, { [tasks.length]: { num: tasks.length, award: [P.heroChoice()] } }, P.checkAward),
];
