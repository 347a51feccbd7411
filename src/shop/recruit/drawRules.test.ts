/*
 * Tests the payment rules with plain purses and limits, without a controller or server. Two tables
 * feed one case per row to `drawObstacle` and `offerLines`, and the last test compares four
 * results of `againInfo`.
 */
import { expect, test } from 'vitest';
import { againInfo, CostIcon, drawObstacle } from './drawRules';
import { offerLines } from './goldOffers';
import { ERecruitType, EShowType } from './RecruitConst';

const { war, friend, famous } = ERecruitType;

// The rows sit on the edges of the limit: 90 + 10 draws reach 100 and pass, 91 + 10 exceed it.
// With 4 tokens, ten famous draws at 91 would also need gold, so that row proves that the limit is
// reported first.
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

// The two `godAnimal` rows differ only in the price passed in: 176 replaces the usual 220.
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
  // The lazy `.*?` removes each tag separately; a greedy match would also swallow the words
  // between tags.
  expect(lines.join('').replace(/<.*?>/g, '')).toBe(words);
});

test('drawing again takes its own ticket, and for a famous hero gold once the tokens do not suffice', () => {
  const purse = { orders: 7, tokens: 10, friendship: 345, gold: 500 };
  const costs = [
    againInfo(war, 10, purse),
    againInfo(friend, 10, purse),
    againInfo(famous, 10, purse),
    againInfo(famous, 10, { ...purse, tokens: 9 }),
  ];
  expect(costs.map(({ haveCount, needCount, iconPath }) => [haveCount, needCount, iconPath])).toEqual([
    [7, 10, CostIcon.order],
    [345, 1000, CostIcon.friendship],
    [10, 10, CostIcon.token],
    [500, 2000, CostIcon.gold],
  ]);
});
