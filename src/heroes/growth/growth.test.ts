/*
 * Checks the growth rules as plain functions on the built tables, without any window. The samples
 * are small hero objects, mostly made by `zhaoYun`, and the expected numbers come from the tables,
 * so a change of table data can break a test as well as a change of code. One test plays every
 * hero kind from its first step to its last. The others pin down single rules on level costs,
 * attributes, talents, material slots, sacrifice returns and handbook cards.
 */
import { describe, expect, test } from 'vitest';
import { numbers } from '#framework/util/numbers';
import { sumAmounts } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { useBuiltTables } from '#test/support/tables';
import { handbookEntries } from '../handbook/entries';
import { attrValue } from '../roster/HeroData';
import { heroBases } from '../roster/tables';
import { fightAttrs, gHAttrSum, mainAttrs } from './attributes';
import { canLevelUp, levelCapOf, nextLevels, stageCeiling, stageCost, stageFor } from './levels';
import { cardIds, getlossData, lossList, MaterialStock, nextStarCost, starUpCost, wakeCost } from './materials';
import { paidReturns, quickPicks, resetReturns, sacrificePreview, sacrificeReturns } from './returns';
import { gHTalentLevLs, stageTalentText, starTalentText, talentLines } from './talents';

useBuiltTables();

const ZHAO_YUN = 205050;
const WEI_YAN = 204010;
const starUpCard = (star: number) => 3600000 + star;
/**
 * A purse that never runs out, so that the level cap alone limits a level-up.
 */
const RICH = { coin: 1e12, hero_exp: 1e12 };
/**
 * `career` is fixed here, but `fightAttrs` looks it up by `base_id`, while `nextLevels` uses the
 * one given. Both have to agree with the table.
 */
const zhaoYun = (lev: number, stage = 1, star = 5) => ({
  base_id: ZHAO_YUN,
  career: 1,
  lev,
  stage,
  star,
  wakeLev: 0,
});

test('every kind can go every step to its last star, and each step makes it stronger', () => {
  for (const kind of heroBases.rows()) {
    const hero = { base_id: kind.base_id, career: kind.career, lev: 1, stage: kind.stage, star: kind.star, wakeLev: 0 };
    // The loop has no condition of its own. It ends when none of the four ways to grow is open any
    // more.
    for (let power = 0; ; ) {
      const { fc } = fightAttrs(hero);
      // The hero is the failure message, since it shows at which step of which kind the power
      // didn't rise.
      expect(fc, JSON.stringify(hero)).toBeGreaterThan(power);
      power = fc;
      // Levels jump straight to the cap, where `nextLevels` counts 0, so the next round has to try
      // a stage, then a star, then waking. Each round takes one step, so the power is compared
      // step by step.
      if (nextLevels(hero, RICH).count > 0) hero.lev = levelCapOf(hero)!;
      else if (stageCost(hero)) hero.stage++;
      else if (nextStarCost(hero, 200)?.nodes.length) hero.star++;
      else if (wakeCost(hero, 200)) hero.wakeLev++;
      else break;
    }
    expect(hero, kind.name).toMatchObject({ star: kind.max_star, stage: stageCeiling(hero), wakeLev: kind.wake_lev });
  }
});

test('a level-up takes up to five levels below 60: as many as fit the cap and the purse', () => {
  // Five levels from 57 would lead to 62, but the cap at stage 3 is 60, so three remain.
  const three = nextLevels(zhaoYun(57, 3), RICH);
  expect(three.count).toBe(3);
  // With one coin too few for the third level, the last affordable sum is that of two levels.
  expect(nextLevels(zhaoYun(57, 3), { ...RICH, coin: three.coin - 1 }).count).toBe(2);
  // An empty purse can't pay for even one level, so the price of all three comes back, the same as
  // for a rich player.
  expect(nextLevels(zhaoYun(57, 3), { coin: 0, hero_exp: 0 })).toEqual(three);
  expect([zhaoYun(1), zhaoYun(60, 4), zhaoYun(60, 3)].map((hero) => nextLevels(hero, RICH).count)).toEqual([5, 1, 0]);
  // A hero in the dragon vein can't be levelled up, since the vein decides the level.
  expect([false, true].map((isDgn) => canLevelUp({ ...zhaoYun(1), isDgn }, RICH))).toEqual([true, false]);
});

describe('attributes and talents', () => {
  test('the handbook shows what a bare hero has, and a percentage raises what is worn too', () => {
    const hero = zhaoYun(255, 6, 10);
    // The handbook's entries also carry an `index`, which `toMatchObject` ignores. The number of
    // entries and their order still have to agree.
    expect(gHAttrSum(10, 6, 255, 1, ZHAO_YUN)).toMatchObject(mainAttrs(fightAttrs(hero).attr_list));
    const woken = { ...zhaoYun(300, 6, 10), wakeLev: 1 };
    expect(gHAttrSum(10, 6, 300, 1, ZHAO_YUN, 1)).toMatchObject(mainAttrs(fightAttrs(woken).attr_list));
    const attack = (...bonuses: Record<number, number>[]) => attrValue(fightAttrs(zhaoYun(1), bonuses).attr_list, 13)!;
    // Five stars raise attack by 50%, so a bonus of 100 counts as 150.
    expect(attack({ 13: 100 }) - attack()).toBe(150);
    // The percentages add up before they are applied: 5000 from the stars and 2000 from the bonus
    // make 7000, so 100 counts as 170. Multiplying them would give 180. The 2000 is on both sides,
    // so its effect on the hero's own attack cancels out.
    expect(attack({ 13: 100 }, { 53: 2000 }) - attack({ 53: 2000 })).toBe(170);
  });

  test('a hero that was reset keeps its star talents and loses those of its stages', () => {
    // The 600 belongs to the stage talents and the 800 to a star talent. A talent's row includes
    // those below it, so without the subtraction in `talentGains` the 600 would return at stage 1.
    const rates = (stage: number) => [79, 77].map((id) => attrValue(fightAttrs(zhaoYun(1, stage, 6)).attr_list, id));
    expect(rates(6)).toEqual([600, 800]);
    expect(rates(1)).toEqual([0, 800]);
  });

  test('talents unlock by stage and star, and the woken ones wait for role level 150', () => {
    expect(gHTalentLevLs(5, 3).map(({ level }) => level)).toEqual([1, 2, 3]);
    // Level 5 appears twice, so the levels in this list can't serve as unique keys.
    expect(gHTalentLevLs(8, 6).map(({ level }) => level)).toEqual([1, 2, 3, 4, 5, 5, 6, 7, 8]);
    expect([149, 150].map((level) => talentLines(ZHAO_YUN, [], 1, level).length)).toEqual([10, 15]);
    expect(stageTalentText(ZHAO_YUN, 6)).toBe('无');
    expect([10, 11].map((star) => starTalentText(ZHAO_YUN, star))).toEqual([
      '【常山虎将】攻击加成+20%',
      '【神躯】生命加成+15%',
    ]);
  });
});

describe('material', () => {
  const nodesOf = (text: string) => getlossData(heroBases.row(ZHAO_YUN)!, text);
  const copies = (count: number) => numbers(1, count).map((id) => ({ id, base_id: ZHAO_YUN, star: 5, realm: 2 }));

  test('a text gives its first three known entries', () => {
    expect(nodesOf('')).toEqual([]);
    // `self` takes only a number, and its star is the kind's own, 5. The unknown `other` is
    // dropped before the cut to three, so the last `{self,1}` is the fourth known entry and falls
    // away. `listIndex` counts the entries that are kept.
    expect(nodesOf('{self,2},{other,1},{realm_rand,4,3},{rand,9,1},{self,1}')).toMatchObject([
      { base_id: ZHAO_YUN, star: 5, num: 2, realm: 2, listIndex: 0 },
      { base_id: 0, star: 4, num: 3, realm: 2, listIndex: 1, name: '4星随机卡' },
      { base_id: 0, star: 9, num: 1, realm: 0, listIndex: 2 },
    ]);
  });

  // In the third row, copy 1 is the hero itself and copy 2 fills the first slot. Only copy 3 is
  // left for a slot of two, so one is missing, and the single card of the fourth row makes up for
  // it.
  test.each([
    ['{self,2}', 2, 0, false],
    ['{self,2}', 3, 0, true],
    ['{self,1},{realm_rand,5,2}', 3, 0, false],
    ['{self,1},{realm_rand,5,2}', 3, 1, true],
  ])('%s from %i copies, one of them the hero itself, and %i cards: %s', (text, count, cards, fills) => {
    expect(new MaterialStock(copies(count), () => cards).fills(nodesOf(text), 1)).toBe(fills);
  });

  test('a request names a bag entry once for each card, and leaves empty lists out', () => {
    // Bag entry 7 gives the card ids -70003, -70002 and -70001. Dividing by 10000 and rounding
    // down leads each of them back to 7.
    expect(lossList([[4], [], [9, ...cardIds(7, 3).slice(0, 2)]])).toEqual([
      { ids: [{ id: 4 }], item_ids: [] },
      { ids: [{ id: 9 }], item_ids: [{ id: 7 }, { id: 7 }] },
    ]);
  });
});

describe('sacrifice', () => {
  test('quick add takes only lesser heroes that are in no use', () => {
    const uses = [
      { field_list: [20] },
      { field_list: [41] },
      { field_list: [9] },
      { replace_status: 1 },
      { arena_status: 1 },
      { lock_status: 1 },
      { isDgn: true },
      { star: 4 },
      { star: 3 },
      {},
    ];
    // A hero's id is its position in `uses`. Ids 0 to 6 are ruled out by a line-up or a status,
    // and 7 by its four stars.
    const heroes = uses.map((use, id) => ({ id, base_id: 1, star: 1, lev: 1, field_list: [], ...use }));
    expect(quickPicks(heroes).map(({ id }) => id)).toEqual([9, 8]);
  });

  test('the preview sums plain things and lists each weapon by itself', () => {
    const piece = (base_id: number, value = 0) => ({
      id: 1,
      base_id,
      pos: 1,
      hero_id: 1,
      isDng: false,
      exattr: [{ type: 1, target: 0, value, desc: '' }],
    });
    const wearer = (level: number) => ({
      ...zhaoYun(1),
      eqm_list: [piece(3_100_000)],
      weapon_list: [piece(11_000_000, level)],
      jinnang_list: [],
      seal_list: [piece(22_000_000)],
      ysList: [piece(25_000_000)],
      horse_list: [piece(31_000_000)],
    });
    const preview = sacrificePreview([wearer(0), wearer(5)]);
    // The checks count from the end of the preview, so what it lists before these nine entries
    // doesn't matter.
    expect(preview.slice(-6).map(({ base_id }) => base_id / 1_000_000)).toEqual([22, 22, 25, 25, 31, 31]);
    expect(preview.slice(-9, -6)).toMatchObject([
      { base_id: 3_100_000, quantity: 2 },
      { base_id: 11_000_000, quantity: 1, exattr: [{ value: 0 }] },
      { base_id: 11_000_000, quantity: 1, exattr: [{ value: 5 }] },
    ]);
  });

  test.each([ZHAO_YUN, WEI_YAN])('each hero that the stars of %i have taken comes back as a card of his star', (id) => {
    const { star: ownStar, max_star: star } = heroBases.row(id)!;
    // Each cost is that of the next star, so the last one paid is at `star - 1`.
    const nodes = numbers(ownStar, star - 1).flatMap((each) => starUpCost(id, each, 200)!.nodes);
    const taken = sumAmounts(nodes.map((node) => ({ base_id: starUpCard(node.star), num: node.num })));
    const returns = sacrificeReturns({ ...zhaoYun(1, 1, star), base_id: id });
    const cards = sumAmounts(returns).filter(({ base_id }) => itemConfigs.row(base_id)?.group === ItemGroup.starUp);
    // Guards the comparison below, which two empty lists would also pass.
    expect(taken.length).toBeGreaterThan(3);
    expect(new Set(cards)).toEqual(new Set(taken));
  });

  test('training that has become the dragon vein’s is not promised', () => {
    const hero = zhaoYun(100, stageFor(100, 5));
    const ids = (veinLev: number) => paidReturns({ ...hero, veinLev }, resetReturns).map(({ base_id }) => base_id);
    expect(ids(0).length).toBeGreaterThan(0);
    // A vein level of 100 covers the hero's whole level, so nothing is left to return. At 60,
    // something is, but less than without the vein.
    expect(ids(100)).toEqual([]);
    const [part] = paidReturns({ ...hero, veinLev: 60 }, resetReturns);
    const [all] = paidReturns(hero, resetReturns);
    expect(part!.num).toBeLessThan(all!.num);
  });
});

test('the handbook has a card for each step of a kind, in colour only where it was owned', () => {
  const cards = (roleLevel: number) =>
    handbookEntries(2, { ids: [{ base_id: ZHAO_YUN, star: 6 }], wake_list: [] }, roleLevel)
      .filter(({ base_id }) => base_id === ZHAO_YUN)
      .map(({ star, wakeLev, lev, isActivate }) => [star, wakeLev, lev, isActivate]);
  expect(cards(110)).toEqual([
    [5, 0, 100, false],
    [6, 0, 145, true],
    [10, 0, 255, false],
    [10, 1, 300, false],
  ]);
  // One role level less, and one of the four cards is missing.
  expect(cards(109)).toHaveLength(3);
});
