/*
 * Builds the rows of four draws: limited heroes, a new hero, a chosen hero and a chosen artifact.
 * They share the helpers for prices, even shares, stage rewards and rules, and differ in tickets,
 * pools and featured prizes. Class 1 is the featured prize, which has its weight in `up_weight`;
 * the pool therefore starts at type 2, although `classes` names all of them. `check` runs on each
 * row as it is filled.
 */
import { drawRows } from '#activities/gifts/tables';
import type { DrawPrize, DrawRow } from '#activities/kinds/drawRows';
import { fragmentOf, ofColor } from '#content/artifacts/kinds.data';
import { fill, type References } from '#content/build/tables';
import { cast } from '#content/heroes/cast/cast.data';
import { Item } from '#content/items/items.data';
import { needsItems } from '#content/items/rewards';
import type { Amount } from '#items/tables';
import { weightOf } from '#kit/draw/drawRules';
import { FAMOUS_ONCE_GOLD, FAMOUS_TEN_GOLD, GOODS_PER_GOLD_DRAW } from '#shop/recruit/RecruitConst';
import * as the from './goods';
import { forRuns } from './runs.data';

/**
 * The weight that stands for 100%, so a weight of 300 means 3%.
 */
const WHOLE = 10_000;
/**
 * Draw counts, matched by position with the rewards given to `stagesOf`. There are five, and a
 * sixth reward would land on stage 0.
 */
const STAGES = [10, 30, 60, 100, 150];

type Ware = (count: number) => Amount;

/**
 * The gold prices default to those of the famous recruit; `newHero` passes its own, 250 and 2500,
 * which give no discount for ten.
 */
const prices = (ticket: Ware, bonus: Ware, one = FAMOUS_ONCE_GOLD, ten = FAMOUS_TEN_GOLD) => ({
  single_item_loss: [ticket(1)],
  multi_item_loss: [ticket(10)],
  single_gold_loss: [the.some(Item.gold)(one)],
  multi_gold_loss: [the.some(Item.gold)(ten)],
  single_award: [bonus(GOODS_PER_GOLD_DRAW)],
  multi_award: [bonus(10 * GOODS_PER_GOLD_DRAW)],
});

/** The prizes of one class. They divide the weight of the class evenly. */
const evenly = (type: number, weight: number, prizes: Amount[]): DrawPrize[] =>
  prizes.map(({ base_id, num }) => ({ type, item_id: base_id, number: num, weight: weight / prizes.length }));

const stagesOf = (...rewards: Amount[]) => rewards.map((item, index) => ({ stage: STAGES[index] ?? 0, items: [item] }));

/**
 * Adds the two lines common to all draws and then numbers the whole list, so a draw with two lines
 * of its own shows the common ones as 3 and 4.
 */
const rules = (...lines: string[]) =>
  [...lines, '每日0点获得1次免费机会。', '累计次数可领取阶段奖励，活动结束时未领取的将通过邮件发放。']
    .map((line, index) => `${index + 1}.${line}`)
    .join('\n');

/**
 * One of each hero with the given stars. `but` leaves out the featured heroes, which would
 * otherwise gain extra chances through the ordinary class.
 */
const named = (star: number, but: number[] = []) =>
  cast.flatMap(({ id, kind, star: own }) =>
    kind === 'hero' && own === star && !but.includes(id) ? the.some(id)() : [],
  );

/**
 * The weights are 300 + 200 + 3500 + 6000 = 10000. `ensure` feeds both the row and the rules text,
 * so the two agree.
 */
function heroDraw(name: string, heroes: string[], ticket: Ware, first: string): DrawRow {
  const ups = heroes.map(the.heroId);
  const ensure = 40;
  return {
    name,
    ups,
    ensure,
    up_number: 1,
    up_weight: 300,
    ...prices(ticket, the.heroExp),
    desc: rules(first, `每${ensure}次招募内必出UP武将，获得后重新计数。`),
    classes: ['5星 UP武将', '5星武将', '4星武将', '3星武将'],
    pool: [...evenly(2, 200, named(5, ups)), ...evenly(3, 3500, named(4)), ...evenly(4, 6000, named(3))],
    stages: stagesOf(the.growthPills(500), ticket(3), the.fiveStarFragments(50), ticket(10), the.heroChoice()),
  };
}

const limited = (name: string, ...heroes: string[]) =>
  heroDraw(name, heroes, the.eventRecruitOrders, `活动期间，${heroes.join('、')}的出现概率大幅提升。`);

const NEW_HERO = '关银屏';
const newFragments = the.some(the.heroId(NEW_HERO));

/**
 * Here the featured prize is a stack of fragments large enough for the whole hero, which is why
 * `up_number` is not 1. The weights are 150 + 850 + 1500 + 3000 + 4500 = 10000. The 50 and 30 in
 * the rules are typed by hand and must follow `ensure` and `gold_times`.
 */
const newHero: DrawRow = {
  name: '新将招募',
  ups: [the.heroId(NEW_HERO)],
  ensure: 50,
  gold_times: 30,
  up_number: the.wholeHero(NEW_HERO).num,
  up_weight: 150,
  ...prices(the.plumWine, the.heroExp, 250, 2500),
  desc: rules(`每50次招募内必得足以合成${NEW_HERO}的碎片。`, '每日最多使用元宝招募30次。'),
  classes: ['新将', '新将碎片', '5星碎片', '4星碎片', '养成资源'],
  pool: [
    ...evenly(2, 850, [newFragments(5), newFragments(2)]),
    ...evenly(3, 1500, [the.fiveStarFragments(10), the.fiveStarFragments(5)]),
    ...evenly(4, 3000, [the.fourStarFragments(30), the.fourStarFragments(15)]),
    ...evenly(5, 4500, [the.growthPills(300), the.coin(400_000), the.heroExp(200_000)]),
  ],
  stages: stagesOf(newFragments(10), the.plumWine(3), newFragments(25), the.plumWine(10), the.wholeHero(NEW_HERO)),
};

/**
 * Two prizes for each artifact, the whole piece and a bundle of fragments. Since a class is shared
 * evenly, half of its weight goes to whole pieces: 950 of the 1900 for color 3.
 */
const artifacts = (color: number, fragments: number) =>
  ofColor(color).flatMap(({ id }) => [the.some(id)(), the.some(fragmentOf(id))(fragments)]);

const artifactDraw = (ups: number[]): DrawRow => ({
  name: '神器宝阁',
  ups,
  ensure: 80,
  up_number: 1,
  up_weight: 100,
  ...prices(the.artifactCharms, the.forgeStones),
  desc: rules('可随时更换心愿神器，保底次数不会因此重置。', '每80次抽取内必出心愿神器，获得后重新计数。'),
  classes: ['上古神器', '传说神器', '稀有神器', '养成资源'],
  pool: [
    ...evenly(2, 1900, artifacts(3, 15)),
    ...evenly(3, 3000, artifacts(2, 10)),
    ...evenly(4, 5000, [the.forgeStones(30_000), the.artifactSouls(10), the.ancientIron(1000), the.coin(300_000)]),
  ],
  stages: stagesOf(
    ...[the.forgeStones(100_000), the.artifactCharms(3), the.artifactSouls(50)],
    ...[the.artifactCharms(10), the.ancientIron(20_000)],
  ),
});

function check({ pool, up_weight, ups, stages }: DrawRow, needs: References): void {
  // Even shares can be fractions, such as 200 / 3, whose sum may miss the whole by a tiny error.
  // Rounding absorbs that.
  needs.that(Math.round(weightOf(pool) + up_weight) === WHOLE, 'the odds do not add up to 100%');
  // Plain ids become amounts here, because `needsItems` takes amounts; their count does not matter
  // for the check.
  const prizes = [...ups, ...pool.map(({ item_id }) => item_id)].map((id) => the.some(id)());
  needsItems(needs, [...prizes, ...stages.flatMap(({ items }) => items)]);
}

const LIMITED = {
  1101: limited('桃园结义', '刘备', '关羽', '张飞'),
  1102: limited('江东群英', '孙权', '周瑜', '陆逊'),
  1103: limited('魏武扬鞭', '曹操', '郭嘉', '张辽'),
};
/**
 * All four heroes are kept out of the five star class, so the pool holds none of them, whichever
 * one the player picks.
 */
const chosen = heroDraw(
  '煮酒论英雄',
  ['司马懿', '诸葛亮', '孙策', '吕布'],
  the.plumWine,
  '可随时从四名武将中选择一名作为UP武将。',
);
const ARTIFACTS = {
  5101: artifactDraw([Item.nuwaStone, Item.fuxiZither, Item.heavenPagoda]),
  5102: artifactDraw([Item.xuanyuanSword, Item.demonGourd, Item.kunlunMirror, Item.panguAxe]),
};

export default [
  fill(drawRows.limitedRecruit, forRuns(LIMITED), check),
  fill(drawRows.newHeroRecruit, forRuns({ 2801: newHero }), check),
  fill(drawRows.chosenRecruit, forRuns({ 4401: chosen }), check),
  fill(drawRows.chosenArtifact, forRuns(ARTIFACTS), check),
];
