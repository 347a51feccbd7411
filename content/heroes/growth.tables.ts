import { fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { gain, loss, needsItems } from '#content/items/rewards';
import { errorTexts } from '#framework/global/tables';
import { numbers } from '#framework/util/numbers';
import { HeroConst } from '#heroes/roster/HeroConst';
import { ROSTER_FULL } from '#heroes/roster/rosterRules';
import {
  careerKey,
  careerStages,
  careerStars,
  heroLevels,
  heroStages,
  heroStars,
  heroWakes,
  levelCapKey,
  levelCaps,
} from '#heroes/roster/tables';
import type { ConfigReward } from '#items/tables';
import { type Career, careerAttrs } from './careers';
import { CARD_STARS, starUpCard } from './heroItems';

const { HSTAGEM_SGC: TOP_STAGE } = HeroConst;
const CAREERS: Career[] = [1, 2, 3, 4];
const TOP_LEVEL = 300;

/**
 * A hero's growth stages, from 1: the level cap, the price of the next stage, and the attributes gained so far. `worth`
 * is the number of levels that would give as much.
 */
const stages = [
  { cap: 30, pills: 20, coin: 10_000, worth: 0 },
  { cap: 45, pills: 60, coin: 30_000, worth: 6 },
  { cap: 60, pills: 150, coin: 80_000, worth: 15 },
  { cap: 80, pills: 400, coin: 200_000, worth: 28 },
  { cap: 100, pills: 1000, coin: 500_000, worth: 46 },
  { cap: 100, pills: 0, coin: 0, worth: 70 },
];

type Star = [cap: number, rise: number, roleLevel: number, pills: number, material: string];

/**
 * A hero's stars, from 1: the level cap at the last growth stage, the rise of life and attack, and what the next star
 * takes (role level, pills and material).
 */
// biome-ignore format: one star to a line
const stars: Star[] = [
  [100, 0, 1, 0, ''],
  [100, 1000, 1, 0, ''],
  [100, 2000, 1, 0, ''],
  [100, 3500, 1, 0, '{self,2},{realm_rand,4,2},{realm_rand,3,4}'],
  [100, 5000, 1, 0, '{self,1},{realm_point,4,2},{realm_rand,5,3}'],
  [145, 8000, 30, 1500, '{realm_rand,5,4}'],
  [165, 10_500, 40, 3000, '{realm_rand,6,1},{realm_rand,5,2}'],
  [185, 13_000, 50, 5000, '{self,1},{realm_rand,6,1},{realm_rand,5,2}'],
  [205, 16_000, 60, 8000, '{self,2},{realm_rand,6,1},{rand,9,1}'],
  [255, 22_000, 120, 12_000, '{self,1},{rand,9,1}'],
  [255, 26_000, 130, 15_000, '{self,1},{rand,6,1},{rand,9,1}'],
  [255, 30_000, 150, 20_000, '{self,2},{rand,6,1},{rand,9,1}'],
  [255, 35_000, 160, 25_000, '{self,2},{rand,9,2}'],
  [255, 40_000, 170, 30_000, '{self_point,6,1},{rand,9,2}'],
  [255, 46_000, 170, 0, ''],
];

const WAKE_PILLS = 10_000;
const WAKE_MATERIAL = '{self,1},{rand,6,2}';

/** The souls for sacrificing a hero, by the star with which the hero began (1 to 5). */
const SOULS = [2, 5, 15, 60, 300];

const some = (entries: ConfigReward[]) => entries.filter(({ num }) => num > 0);
const total = (amounts: number[]) => amounts.reduce((sum, amount) => sum + amount, 0);

const expOf = (lev: number) => Math.round((10 + 6 * lev + 0.8 * lev ** 2 + 0.012 * lev ** 3) / 10) * 10;
const coinOf = (lev: number) => expOf(lev) * 1.5;

const levelRow = (career: Career, lev: number) => ({
  loss: lev < TOP_LEVEL ? [loss(Item.heroExp, expOf(lev)), loss(Item.coin, coinOf(lev))] : [],
  return: some([
    gain(Item.heroExp, total(numbers(1, lev - 1).map(expOf))),
    gain(Item.coin, total(numbers(1, lev - 1).map(coinOf))),
  ]),
  attr: careerAttrs(career, lev - 1),
});

const stageRows = CAREERS.flatMap((career) =>
  stages.map(({ pills, coin, worth }, index) => {
    const passed = stages.slice(0, index);
    return {
      career,
      stage: index + 1,
      loss: some([loss(Item.growthPill, pills), loss(Item.coin, coin)]),
      return: some([
        gain(Item.growthPill, total(passed.map((each) => each.pills))),
        gain(Item.coin, total(passed.map((each) => each.coin))),
      ]),
      attr: careerAttrs(career, worth),
    };
  }),
);

function capOf(star: number, stage: number, wakeLev: number): number {
  if (stage < TOP_STAGE) return stages[stage - 1]?.cap ?? 0;
  return wakeLev > 0 ? TOP_LEVEL : (stars[star - 1]?.[0] ?? 0);
}

const capRows = numbers(1, stars.length).flatMap((star) =>
  numbers(1, TOP_STAGE).flatMap((stage) =>
    [0, 1].map((wake_lev) => ({
      star,
      stage,
      wake_lev,
      lev_limit: capOf(star, stage, wake_lev),
      star_lev_limit: capOf(star, Math.min(star, TOP_STAGE), wake_lev),
    })),
  ),
);

/**
 * What a sacrificed hero returns for the heroes that were consumed as its material: one card for each, with the same
 * star. Consumed copies of the sacrificed hero itself count as heroes with `ownStar` stars.
 */
function cardsFor(material: string, ownStar: number): ConfigReward[] {
  const taken = [...material.matchAll(/{self,(\d+)}|{\w+,(\d+),(\d+)}/g)].map(([, copies, star, num]) =>
    copies ? { star: ownStar, num: Number(copies) } : { star: Number(star), num: Number(num) },
  );
  return some(
    CARD_STARS.map((star) => gain(starUpCard(star), total(taken.map((each) => (each.star === star ? each.num : 0))))),
  );
}

/**
 * What a sacrificed hero returns: souls and pills for the star with which it began (`ownStar`), and the costs of all
 * stars above that.
 */
function decomposeOf(star: number, ownStar: number): ConfigReward[] {
  const passed = stars.slice(ownStar - 1, star - 1);
  const material = passed.map(([, , , , text]) => text).join();
  return [
    gain(Item.heroSoul, SOULS[ownStar - 1]),
    gain(Item.growthPill, 5 * ownStar + total(passed.map(([, , , pills]) => pills))),
    ...cardsFor(material, ownStar),
  ];
}

const starRows = stars.map(([, , lev_limit, pills, material], index) => {
  const star = index + 1;
  return {
    lev_limit,
    item_loss: some([loss(Item.growthPill, pills)]),
    loss: material,
    decompose: decomposeOf(star, Math.min(star, SOULS.length)),
    decompose_4: decomposeOf(star, Math.min(star, 4)),
  };
});

const starAttrRows = CAREERS.flatMap((career) =>
  stars.map(([, rise], index) => ({
    career,
    star: index + 1,
    attr: careerAttrs(career, 8 * Math.max(0, index - 4)),
    hp: rise,
    dmg: rise,
  })),
);

const fromOne = <Row>(rows: Row[]) => Object.fromEntries(rows.map((row, index) => [index + 1, row]));

export default [
  fill(
    heroLevels,
    Object.fromEntries(
      CAREERS.flatMap((career) => numbers(1, TOP_LEVEL).map((lev) => [careerKey(career, lev), levelRow(career, lev)])),
    ),
  ),
  fill(
    careerStages,
    keyedBy(stageRows, ({ career, stage }) => careerKey(career, stage)),
    (row, needs) => needsItems(needs, row.loss),
  ),
  fill(heroStages, fromOne(stages.slice(0, -1).map(({ cap }) => ({ need_lev: cap })))),
  fill(
    levelCaps,
    keyedBy(capRows, ({ star, stage, wake_lev }) => levelCapKey(star, stage, wake_lev)),
  ),
  fill(heroStars, fromOne(starRows), (row, needs) => needsItems(needs, row.decompose)),
  fill(
    careerStars,
    keyedBy(starAttrRows, ({ career, star }) => careerKey(career, star)),
  ),
  fill(heroWakes, {
    1: {
      wake_item_loss: [loss(Item.growthPill, WAKE_PILLS)],
      wake_hero_loss: WAKE_MATERIAL,
      decompose: [gain(Item.growthPill, WAKE_PILLS), ...cardsFor(WAKE_MATERIAL, 5)],
    },
  }),
  fill(errorTexts, { [ROSTER_FULL.code]: ROSTER_FULL.text }),
  texts({
    3418: '请先选择要献祭的武将',
    3425: '献祭预览',
    5608: '这些武将会<font color=#bf2a22>永久消失</font>，并获得以下物品：',
    8401: '将回到1级1阶，保留星级与觉醒，并返还：',
    8402: '1级武将无需重置',
    8513: '龙脉槽位中的武将无法重置',
    10650: '武将处于攻城战上阵中',
  }),
];
