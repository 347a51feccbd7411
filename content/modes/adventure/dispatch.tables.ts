/*
 * Derives the tables of timed hero errands from one list, RARITIES: the rarities themselves, the
 * named events of each and the possible rewards. The position of a row in RARITIES, counted from
 * 1, is the rare_id that ties these tables together, so reordering the rows renumbers everything.
 * The hero requirements are strings that refer to the rows of `conditions` by id.
 */
import { saved } from '#content/build/savedNumbers';
import { fill, keyedBy } from '#content/build/tables';
import * as P from '#content/items/prizes';
import { needsItems } from '#content/items/rewards';
import * as table from '#modes/adventure/dispatch/tables';

/**
 * The first number of each pair is a condition_id. Ids 6 to 9 are the four realm rows of
 * `conditions`, and the equal second numbers add up to 100, the same total as in first_condition.
 */
const ANY_REALM = '{6,25};{7,25};{8,25};{9,25}';

// biome-ignore format: a table
const RARITIES = [
  // name, minutes, heroes, star condition, weight, events, rewards
  ['普通', 120, 2, 1, 34, '遗失荷包 迷路孩童 天价草鞋 馋嘴小兽 黄巾毛贼 锦铃宵小', [P.gold(10), P.growthPills(15), P.coin(15_000)]],
  ['精良', 240, 2, 1, 30, '海盗之危 梅林之望 信笺传情 倭国来使 寻药老翁 六韬三略', [P.gold(20), P.growthPills(30), P.recruitOrders(1)]],
  ['稀有', 360, 3, 2, 21, '山野精怪 东城画饼 游子家书 塞北风光 七星宝刀 千里良驹', [P.gold(40), P.huntCharms(1), P.fourStarFragments(5), P.travelOrders(2)]],
  ['史诗', 480, 3, 3, 10, '南蛮火神 白马骁骑 青梅煮酒 江东英杰 隆中先生 木牛流马', [P.gold(80), P.huntCharms(3), P.fourStarFragments(15)]],
  ['传说', 720, 4, 4, 4, '湖边洛神 粉黛佳人 惑众妖道 水镜新语 杜康美酒 铜雀金乌', [P.gold(160), P.heroOrders(1), P.fiveStarFragments(5), P.grandHuntCharms(1)]],
  ['不朽', 960, 4, 5, 1, '传国玉玺 海外蓬莱 南华仙人 顾曲周郎 世外桃源 济世神医', [P.gold(360), P.summons(1), P.fiveStarFragments(15)]],
] as const;

/**
 * The star value goes into first_condition as a condition_id, not as a star count: 1 refers to the
 * row for star 2. Later conditions are filled up to the number of heroes, so an errand for two
 * heroes leaves the third and fourth empty.
 */
const rarities = RARITIES.map(([rare_name, time, number, stars, weight], index) => ({
  rare_id: index + 1,
  rare_name,
  travel_value: 2000,
  time,
  number,
  weight,
  first_condition: `{${stars},100}`,
  second_condition: ANY_REALM,
  third_condition: number >= 3 ? ANY_REALM : '',
  fourth_condition: number >= 4 ? ANY_REALM : '',
}));

/**
 * The base_id runs on across the rarities. With six names in each, the second rarity starts at
 * 100007, so a name inserted in the middle shifts the ids of all events after it.
 */
const events = RARITIES.flatMap(([, , , , , names], index) =>
  names.split(' ').map((event_name) => ({ rare_id: index + 1, event_name })),
).map((event, index) => ({ ...event, base_id: 100001 + index }));

/**
 * Each band begins where the last one ended. The first, up to 60, is free; the next costs 20, and
 * every further band costs 10 more, up to 60 for the last.
 */
const speedUps = [60, 120, 240, 360, 480, 960].map((max_time, index, ends) => ({
  id: index + 1,
  min_time: ends[index - 1] ?? 0,
  max_time,
  expend: index === 0 ? 0 : 10 + 10 * index,
}));

/**
 * The order matters, because the ids are positions: the star rows take 1 to 5 and the realm rows 6
 * to 9. ANY_REALM and the star column of RARITIES rely on this, so new conditions belong at the
 * end.
 */
const conditions = [
  ...[2, 3, 4, 5, 6].map((star) => ({ realm: 0, star, remarks: `任意阵营${star}星` })),
  ...[...'魏蜀吴群'].map((name, index) => ({ realm: index + 1, star: 0, remarks: `任意${name}` })),
].map((condition, index) => ({ ...condition, condition_id: index + 1 }));

const rewards = RARITIES.flatMap(([, , , , , , awards], index) =>
  awards.map((award) => ({ rare_id: index + 1, award })),
);

export default [
  fill(table.rarities, P.numbered(rarities)),
  fill(
    table.travelEvents,
    keyedBy(events, ({ base_id }) => base_id),
  ),
  saved('travelEvents', table.travelEvents, ({ rare_id }) => `rarity ${rare_id}`),
  fill(table.speedUps, P.numbered(speedUps)),
  fill(table.travelConditions, P.numbered(conditions)),
  saved('travelConditions', table.travelConditions, ({ realm, star }) => `realm ${realm} star ${star}`),
  fill(table.travelRewards, P.numbered(rewards), ({ award }, needs) => needsItems(needs, [award])),
];
