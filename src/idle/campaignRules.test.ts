/*
 * Checks the campaign rules against the built game tables: idle time, challenge button, chapter
 * list and boss awards, then the numbering of stages and the geometry of the maps. The expected
 * values therefore depend on table contents as well as on code.
 */
import { beforeAll, expect, test } from 'vitest';
import { getLength, subtract } from '#framework/util/TwVector';
import { useBuiltTables } from '#test/support/tables';
import {
  challengeState,
  chapterEntries,
  getAllBossAwards,
  idleSeconds,
  stagesToNextAward,
  timeTypeOf,
} from './campaignRules';
import { getAtkCityPosGroup, getChapterRoads, getStageLimitLv, stageIdsOf } from './stageConfig';
import { chapters } from './tables';

beforeAll(useBuiltTables);

test('idle time stays between nothing and the cap, and fills the chest in four steps', () => {
  expect([-5, 90, 99_999].map((now) => idleSeconds(now, 0, 120))).toEqual([0, 90, 7200]);
  // The values lie on both sides of the steps at 1, 5, 29 and 59 minutes.
  expect([0, 1, 4, 5, 28, 29, 58, 59].map(timeTypeOf)).toEqual([0, 1, 1, 2, 2, 3, 3, 4]);
});

// Each case changes a few of the ready facts. 2001 ms round up to 3 seconds, and a waiting chapter
// outranks a cooldown.
test.each([
  [{}, { label: '攻击城池', canAttack: true }],
  [{ level: 9 }, { label: '10级挑战', canAttack: false }],
  [
    { level: 9, cooldownMs: 2001 },
    { label: '00:03', cooling: true },
  ],
  [
    { chapterWaits: true, cooldownMs: 1 },
    { activation: true, cooling: false },
  ],
  [
    { chapterWaits: true, allPassed: true },
    { label: '已通关', activation: false },
  ],
])('the challenge button with %o', (facts, state) => {
  const ready = { allPassed: false, chapterWaits: false, cooldownMs: 0, level: 10, levelNeeded: 10 };
  expect(challengeState({ ...ready, ...facts })).toMatchObject(state);
});

test('the chapter list tells what is passed, under way and locked, and opens only the next chapter', () => {
  // Enough for chapter 4, which starts at stage 61, but not for chapter 5 at stage 81. Stage 40 is
  // the last of chapter 2.
  const level = getStageLimitLv(61);
  const list = (isLeaving: boolean) =>
    chapterEntries(40, level, isLeaving)
      .slice(0, 5)
      .map(({ state, note }) => note || state);
  const tooLow = `解锁条件：达到${getStageLimitLv(81)}级`;
  expect(list(false)).toEqual(['passed', '挂机中 ...(20/20)', '上一回通关后解锁', '上一回通关后解锁', tooLow]);
  expect(list(true)).toEqual(['passed', 'passing', 'waiting', '上一回通关后解锁', tooLow]);
});

test('claimed boss awards come last', () => {
  const awards = getAllBossAwards(new Set([1]), new Set([2]), 2);
  expect(awards.slice(0, 2)).toMatchObject([
    { stageId: 2, isPass: true, isGain: false },
    { stageId: 3, isPass: false, stageContent: '（2/3）' },
  ]);
  expect(awards.at(-1)).toMatchObject({ stageId: 1, isGain: true });
  // After 10 wins the next award is at stage 15; after 120 none is left.
  expect([10, 120].map(stagesToNextAward)).toEqual([5, 0]);
});

test('stages are numbered without gaps, and every map can be walked', () => {
  const ids = chapters.rows().map(stageIdsOf);
  expect(ids.flat()).toEqual(ids.flat().map((_, index) => index + 1));
  for (const [stageId = 0] of ids) {
    const { points, neighbours } = getChapterRoads(stageId);
    // `CityAttack` reads these five points by their index.
    expect(getAtkCityPosGroup(stageId)).toHaveLength(5);
    for (const [index, point] of points.entries()) {
      const hops = neighbours.get(index)!.map((next) => subtract(points[next]!, point));
      expect(Math.min(...hops.map(getLength))).toBeGreaterThan(240);
      expect(Math.min(...hops.map(({ y }) => Math.abs(y)))).toBeGreaterThan(100);
    }
  }
});
