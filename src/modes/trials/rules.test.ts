/*
 * Checks the rules behind the trials without opening a view: recommendations, dots, listed floors,
 * next awards and the choice of heroes. `viewOf` builds a server record from the rows of a dungeon
 * type and passes it through `listViewOf`, as the rules expect. Many of the expected numbers come
 * from the built tables, so these must be loaded before the first test.
 */
import { beforeAll, expect, test } from 'vitest';
import { embattleHelpType } from '#formation/EmbattleConst';
import { useBuiltTables } from '#test/support/tables';
import { byPower, powerCap } from './assists/assistRules';
import { dailyDungeonType as Type } from './dungeons/DailyDungeonConst';
import { gDgnBase, hasFreeEntry, listViewOf, unmetCondition } from './dungeons/dungeonRules';
import { nextFirstAward } from './endless/endlessRules';
import { gDgnPassNext, gScDes, listedFloors } from './floors/floorRules';
import { entriesText, listedStages } from './realms/realmRules';

beforeAll(useBuiltTables);

const STRONG = { lev: 200, fc: 1e7 };

/**
 * The first `passed` stages get a history entry, so the passes have no gaps.
 */
function viewOf(type: number, passed: number, counts = {}, role = STRONG) {
  const dungeon_list = gDgnBase(type).map(({ id }) => ({ dungeon_id: id }));
  const his_list = dungeon_list
    .slice(0, passed)
    .map((stage) => ({ ...stage, count: 1, first_time: 1, is_pass_award: 1 }));
  // `counts` is spread last, so that a test can override single defaults.
  const day = { enter_count: 0, buy_count: 0, total_buy_count: 3, today_pass: 0, pass_limit: 0, ...counts };
  return listViewOf({ type, dungeon_list: [...dungeon_list, { dungeon_id: 5 }], his_list, ...day }, role);
}

test('the next stage is recommended if the role may enter it, and else the best that is passed', () => {
  const weak = { lev: 200, fc: 100 };
  // With two stages passed, index 2 is the next one. The weak role may not enter it and falls back
  // to index 1, the last that is passed.
  expect([viewOf(Type.coin, 2), viewOf(Type.coin, 2, {}, weak)].map(({ tuijian_index }) => tuijian_index)).toEqual([
    2, 1,
  ]);
  const stage = gDgnBase(Type.coin)[1];
  // The second role lacks power as well, yet the level is what gets reported.
  expect([weak, { lev: 1, fc: 1 }].map((role) => stage && unmetCondition(stage, role)?.name)).toEqual(['战力', '等级']);
});

test('a bought entry keeps the dot of the tower on, but not that of a resource dungeon', () => {
  const counts = { enter_count: 2, buy_count: 1 };
  expect([Type.runningMan, Type.coin].map((type) => hasFreeEntry(viewOf(type, 0, counts), 20))).toEqual([true, false]);
  expect([79, 80].map((level) => hasFreeEntry(viewOf(Type.fairyland, 0), level))).toEqual([false, true]);
});

test.each([
  [Type.runningMan, 0, 11, 10],
  [Type.runningMan, 35, 46, 5],
  [Type.runningMan, 400, 400, 0],
  [Type.singCamp_wu, 35, 45, 0],
])('type %i with %i floors passed lists %i, and has an award in %i', (type, passed, highest, ahead) => {
  const view = viewOf(type, passed);
  // The list begins with its highest floor. After 35 floors the next award is on floor 40, so it
  // is 5 ahead; after 400 nothing is left to add.
  expect([listedFloors(view)[0]?.dungeon_cfg.pass, gDgnPassNext(view)]).toEqual([highest, ahead]);
});

test.each([
  [5, 0, 10],
  [29, 10, 30],
  [35, 30, 60],
  [2500, 2000, 2000],
])('%i road floors lie between the thresholds %i and %i', (num, nowDes, nextDes) => {
  expect(gScDes(num)).toEqual({ num, nowDes, nextDes });
});

test('a secret realm lists one stage past the current, and words its entries by the privilege', () => {
  // With 5 passed, the list holds these, the current stage and one more, which makes 7. With none
  // passed that would be 2, but the realm's minimum of 3 applies.
  expect([0, 5, 10].map((passed) => listedStages(viewOf(Type.fairyland, passed), 1).length)).toEqual([3, 7, 10]);
  const view = viewOf(Type.fairyland, 0, { enter_count: 3 });
  expect([entriesText(view, true), entriesText(view, false)]).toEqual(['今日免费次数:  1', '今日可购买次数:  2']);
  // The bought entry raises the four free ones to five. After 4 entries one is left; after 5 the
  // text turns to the purchases, of which 3 - 1 = 2 remain.
  const bought = [4, 5].map((enter_count) => viewOf(Type.fairyland, 0, { enter_count, buy_count: 1 }));
  expect(bought.map((each) => entriesText(each, true))).toEqual(['今日免费次数:  1', '今日可购买次数:  2']);
});

test('first-pass rewards are offered in order, and none after the last', () => {
  const all = Array.from({ length: 200 }, (_, index) => 5 * (index + 1));
  expect([[], [5, 10], all].map(nextFirstAward)).toEqual([5, 15, undefined]);
});

test('the strongest heroes are offered first, but those that are wanted before all others', () => {
  const heroes = [7, 5, 9, 6].map((fc) => ({ fc }));
  // The heroes below 7 are the wanted ones. Each of the two groups is sorted by itself: 6, 5 and
  // then 9, 7.
  expect(byPower(heroes, ({ fc }) => fc < 7).map(({ fc }) => fc)).toEqual([6, 5, 9, 7]);
});

test('a lent hero may be a fifth stronger than the best: for the trial of all, on a road of its realm', () => {
  // Index 0 holds the best of all realms, so the first cap is 1000 × 1.2 = 1200. The second takes
  // realm 2: 200 × 1.2 = 240.
  const strongestOf = (realm: number) => [1000, 100, 200][realm] ?? 0;
  const caps = [embattleHelpType.emdless, embattleHelpType.singCamp].map((type) => powerCap(type, 2, strongestOf));
  expect(caps).toEqual([1200, 240]);
});
