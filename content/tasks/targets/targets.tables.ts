import { fill, keyedBy } from '#content/build/tables';
import * as P from '#content/items/prizes';
import { loss } from '#content/items/rewards';
import type { ConfigReward } from '#items/tables';
import { linkOf } from '#tasks/deeds';
import { FIRST_TASK_TAB, targetBoxes, targetDays, targetGifts, targetTasks } from '#tasks/targets/tables';
import { goalName, type WordedDeed } from '../goals.data';

const GIFT_TAB = 1;

type Tab = [name: string, deed: WordedDeed, ...targets: number[]];

/** Three tabs a day. A keen player stands at about stage 30 after the first day, and at about 70 after the seventh. */
// biome-ignore format: a day to a line
const DAYS: Tab[][] = [
  [['主线征战', 'stage', 5, 10, 15, 20, 25], ['主公成长', 'level', 8, 10, 12, 15, 18], ['招贤纳士', 'recruit', 3, 5, 10, 15, 20]],
  [['操练武将', 'heroLevel', 20, 25, 30, 35, 40], ['演武争锋', 'arenaFight', 1, 3, 5, 8, 12], ['兵贵神速', 'quickIdle', 1, 2, 3, 5, 8]],
  [['开疆拓土', 'stage', 30, 33, 36, 40, 45], ['日常历练', 'dungeon', 2, 4, 8, 12, 16], ['游历四方', 'travel', 1, 3, 5, 8, 12]],
  [['声名渐起', 'level', 22, 25, 28, 31, 34], ['过关斩将', 'towerFloor', 3, 6, 10, 15, 20], ['太庙祭祀', 'heroResolve', 1, 3, 5, 10, 15]],
  [['厉兵秣马', 'power', 20_000, 30_000, 40_000, 50_000, 60_000], ['军团同心', 'guildDungeonFight', 1, 2, 4, 6, 8], ['名将来投', 'famousRecruit', 5, 10, 15, 25, 40]],
  [['逐鹿中原', 'stage', 48, 52, 56, 60, 65], ['无尽试炼', 'endlessStage', 5, 10, 15, 20, 30], ['寻宝探秘', 'treasureHunt', 1, 3, 5, 10, 20]],
  [['威震一方', 'level', 36, 39, 42, 45, 50], ['将星云集', 'fiveStarHero', 4, 6, 8, 10, 14], ['百战之师', 'heroLevel', 45, 50, 55, 60, 70]],
];

/** By the place in a tab. */
const awardOf = (day: number, step: number): ConfigReward[] =>
  [
    [P.gold(10), P.coin(5000 * day)],
    [P.gold(10), P.heroExp(2500 * day)],
    [P.gold(20), P.pills(10 * day)],
    [P.gold(20), P.recruitOrders(1)],
    [P.gold(30), P.fiveStar(2)],
  ][step] ?? [];

/** A day's bargain, whose icon is also that of its button. */
const BARGAINS: [name: string, prize: ConfigReward, worth: number][] = [
  ['招募令', P.recruitOrders(10), 300],
  ['进阶丹', P.pills(200), 400],
  ['名将令', P.heroOrders(3), 660],
  ['寻宝符', P.huntCharms(10), 500],
  ['神兵精铁', P.weaponIron(30), 900],
  ['招贤令', P.summons(1), 1000],
  ['五星碎片', P.fiveStar(50), 2000],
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
    origin_price: [loss('gold', full)],
    current_price: [loss('gold', price)],
  });
  return [
    gift(1, `第${day}天犒赏`, 1, 100, 0, P.coin(10_000 * day), P.recruitOrders(1)),
    gift(2, '练兵礼包', 3, 100, 50, P.heroExp(10_000 + 3000 * day)),
    gift(3, `${name}礼包`, 1, worth, worth / 2, prize),
  ];
});

const boxes = [P.gold(200), P.heroOrders(3), P.fiveStar(50), P.heroChoice()].map((prize, index) => ({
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
];
