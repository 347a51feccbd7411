import { expect, test } from 'vitest';
import { againInfo, drawObstacle } from './drawRules';
import { offerLines } from './goldOffers';
import { ERecruitType, EShowType } from './RecruitConst';

const { war, friend, famous } = ERecruitType;

test.each([
  [war, 10, undefined, 'orders'],
  [war, 1, 99, undefined],
  [war, 1, 100, 'cap'],
  [friend, 10, 90, undefined],
  [friend, 10, 95, 'cap'],
  [famous, 10, 91, 'cap'],
  [famous, 10, 90, 'gold'],
  [famous, 1, undefined, undefined],
])('kind %i, %i draws, %s of 100 made today: %s', (type, count, cur, obstacle) => {
  const purse = { orders: 9, tokens: 4, friendship: 1000, gold: 0 };
  expect(drawObstacle(type, count, purse, cur === undefined ? undefined : { type, cur, max: 100 })).toBe(obstacle);
});

test.each([
  [EShowType.pjSets, 10, undefined, '5000（拥有：3000）购买50000武将经验（同时附赠10次点将）'],
  [EShowType.charger, 10, undefined, '2000（拥有：3000）购买50000战马青草（同时附赠10次相马）'],
  [EShowType.heroRecruitNew, 1, undefined, '250（拥有：3000）购买5000武将经验（同时附赠1次招募）'],
  [EShowType.kit, 10, undefined, '2000（拥有：3000）购买50000武将经验（同时附赠10枚东汉秘宝）'],
  [EShowType.jadeDraw, 1, undefined, '220（拥有：3000）购买5000武将经验（同时附赠1次雕琢）'],
  [EShowType.godAnimal, 1, 176, '176（拥有：3000）购买5000锻器石（同时附赠1次抽奖次数）'],
  [EShowType.godAnimal, 1, undefined, '220（拥有：3000）购买5000锻器石（同时附赠1次抽奖次数）'],
])('the gold offer of show type %i for %i draws, own price %s', (showType, count, price, words) => {
  const lines = offerLines(showType, count, 3000, price);
  expect(lines.join('').replace(/<.*?>/g, '')).toBe(words);
});

test('drawing again takes tokens as long as they suffice, and then gold', () => {
  const purse = { orders: 0, tokens: 10, friendship: 0, gold: 500 };
  const costs = [purse, { ...purse, tokens: 9 }].map((held) => againInfo(famous, 10, held));
  expect(costs.map(({ haveCount, needCount }) => [haveCount, needCount])).toEqual([
    [10, 10],
    [500, 2000],
  ]);
});
