import { saved } from '#content/build/savedNumbers';
import { fill, keyedBy } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { loss } from '#content/items/rewards';
import type { ConfigReward } from '#items/tables';
import { linkOf } from '#tasks/deeds';
import { FIRST_TASK_TAB, targetBoxes, targetDays, targetGifts, targetTasks } from '#tasks/targets/tables';
import { goalName, type WordedDeed } from '../goals.data';

const GIFT_TAB = 1;

type Tab = [name: string, deed: WordedDeed, ...targets: number[]];

/**
 * Three tabs of goals for each day. They suit a player who pays nothing: the first goal of a tab is reached on the
 * evening before, the next two or three during the day, and the last within ten days.
 */
// biome-ignore format: a day to a line
const DAYS: Tab[][] = [
  [['主线征战', 'stage', 5, 15, 25, 35, 50], ['主公成长', 'level', 10, 15, 20, 25, 30], ['招贤纳士', 'recruit', 5, 15, 30, 45, 60]],
  [['操练武将', 'heroLevel', 50, 60, 65, 70, 80], ['演武争锋', 'arenaFight', 2, 4, 6, 9, 12], ['兵贵神速', 'quickIdle', 1, 2, 3, 5, 7]],
  [['开疆拓土', 'stage', 60, 68, 72, 76, 80], ['日常历练', 'dungeon', 12, 18, 22, 26, 32], ['游历四方', 'travel', 4, 6, 8, 10, 14]],
  [['声名渐起', 'level', 50, 62, 66, 70, 75], ['过关斩将', 'towerFloor', 80, 90, 95, 100, 110], ['太庙祭祀', 'heroResolve', 50, 60, 64, 80, 100]],
  [['厉兵秣马', 'power', 60_000, 70_000, 80_000, 90_000, 110_000], ['军团同心', 'guildDungeonFight', 6, 9, 10, 12, 14], ['名将来投', 'famousRecruit', 90, 110, 120, 130, 150]],
  [['逐鹿中原', 'stage', 75, 82, 85, 88, 92], ['守卫荆州', 'endlessStage', 70, 82, 84, 95, 115], ['寻宝探秘', 'treasureHunt', 8, 14, 16, 18, 22]],
  [['威震一方', 'level', 75, 84, 87, 90, 95], ['将星云集', 'fiveStarHero', 35, 40, 42, 45, 50], ['百战之师', 'heroLevel', 110, 121, 123, 128, 135]],
];

/** The reward of a goal, by its position in a tab. */
const awardOf = (day: number, step: number): ConfigReward[] =>
  [
    [P.gold(10), P.coin(5000 * day)],
    [P.gold(10), P.heroExp(2500 * day)],
    [P.gold(20), P.growthPills(10 * day)],
    [P.gold(20), P.recruitOrders(1)],
    [P.gold(30), P.fiveStarFragments(2)],
  ][step] ?? [];

/** The bargain of each day. Its icon is also the icon of its button. `worth` is the price in gold at the shops. */
const BARGAINS: [name: string, prize: ConfigReward, worth: number][] = [
  ['招募令', P.recruitOrders(10), 180],
  ['进阶丹', P.growthPills(200), 200],
  ['名将令', P.heroOrders(3), 660],
  ['寻宝符', P.huntCharms(10), 500],
  ['神兵精铁', P.weaponIron(30), 900],
  ['招贤令', P.summons(1), 1000],
  ['五星碎片', P.fiveStarFragments(50), 2000],
];

const tabId = (day: number, tab: number) => FIRST_TASK_TAB * day + tab;

const days = DAYS.map((tabs, index) => ({
  day: index + 1,
  tab_id: [...tabs.map((_, tab) => tabId(index + 1, tab)), GIFT_TAB].join(),
  tab_name: [...tabs.map(([name]) => name), '半价礼包'].join(),
  icon_id: BARGAINS[index]?.[1].base_id ?? 0,
}));

const tasks = DAYS.flatMap((tabs, index) =>
  tabs.flatMap(([, deed, ...targets], tab) =>
    targets.map((client_value, step) => {
      const day = index + 1;
      const goal_type = tabId(index + 1, tab);
      const words = { name: goalName(deed, client_value), task_type: linkOf(deed) };
      return {
        task_id: 10 * goal_type + step,
        day,
        goal_type,
        deed,
        client_value,
        ...words,
        award: awardOf(day, step),
      };
    }),
  ),
);

const gifts = BARGAINS.flatMap(([name, prize, worth], index) => {
  const day = index + 1;
  const exp = 10_000 + 3000 * day;
  const gift = (
    place: number,
    caption: string,
    limit: number,
    full: number,
    price: number,
    ...award: ConfigReward[]
  ) => ({
    gift_id: 10 * day + place,
    day,
    name: caption,
    limit,
    award,
    origin_price: [loss(Item.gold, full)],
    current_price: [loss(Item.gold, price)],
  });
  // The full prices follow the shops: 2 gold for a thousand coins or a thousand experience, and 18 gold for a recruit
  // order.
  return [
    gift(1, `第${day}天犒赏`, 1, 20 * day + 18, 0, P.coin(10_000 * day), P.recruitOrders(1)),
    gift(2, '练兵礼包', 3, exp / 500, exp / 1000, P.heroExp(exp)),
    gift(3, `${name}礼包`, 1, worth, worth / 2, prize),
  ];
});

const boxes = [P.gold(200), P.heroOrders(3), P.fiveStarFragments(50), P.heroChoice()].map((prize, index) => ({
  id: index + 1,
  num: 20 * (index + 1),
  award: [prize],
}));

export default [
  fill(targetDays, P.numbered(days), ({ icon_id }, needs) => needs.file(`assets/icon/item/${icon_id}.png`)),
  fill(
    targetTasks,
    keyedBy(tasks, ({ task_id }) => task_id),
    P.checkAward,
  ),
  fill(
    targetGifts,
    keyedBy(gifts, ({ gift_id }) => gift_id),
    P.checkAward,
  ),
  fill(targetBoxes, P.numbered(boxes), P.checkAward),
  saved('targetTasks', targetTasks, ({ day, deed, client_value }) => `day ${day} ${deed} (${client_value})`),
  saved('targetBoxes', targetBoxes, ({ num }) => `tasks (${num})`),
];
