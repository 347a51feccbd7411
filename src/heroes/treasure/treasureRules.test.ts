/*
 * Checks the treasure rules as plain functions, without a server or a view. Small pieces are built
 * from a base id and up to three levels, passed through comparison, choice, offers, lent levels,
 * destiny and break-up, and compared with exact numbers. Those numbers come from the built config
 * tables, so a change to a table row can fail a test although the rules are the same.
 */
import { describe, expect, test } from 'vitest';
import { treasureId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { getFighting2 } from '#framework/global/fighting';
import { useBuiltTables } from '#test/support/tables';
import { gearAttrs } from '../equipment/describe';
import type { Piece } from '../equipment/pieces';
import {
  activationFloors,
  activeAttrs,
  attrsAt,
  costOf,
  destinyProgress,
  givenAttrs,
  LEVEL_ATTRS,
  levelOf,
  levelRow,
  offeredLevel,
  Track,
} from './growth';
import { getSealComparison, gSealBt, masterLevel, resolveReturns, withLentLevels } from './treasureRules';

useBuiltTables();

/**
 * Both ids share realm and type and differ in colour alone, so a green one can also be a material
 * for refining the blue one.
 */
const GREEN = treasureId(1, 1, 1);
const BLUE = treasureId(1, 1, 2);
const COIN = 4;
const SOUL = 20;
const PILL = 76;

/** A treasure with these strengthen, refine and destiny levels. */
const treasure = (base_id: number, ...levels: number[]) => ({
  base_id,
  pos: 1,
  exattr: levels.map((value, track) => ({ type: LEVEL_ATTRS[track]!, target: 0, value, desc: '' })),
});

describe('the better treasure', () => {
  test.each([
    ['a higher colour, however little grown', treasure(GREEN, 20, 3), treasure(BLUE)],
    ['a higher refine level at the same strength', treasure(BLUE, 3, 1), treasure(BLUE, 3, 2)],
    ['far more strength, even with a lower refine level', treasure(BLUE, 0, 2), treasure(BLUE, 30, 1)],
  ])('has %s, and never the other way round too', (_, worse, better) => {
    // The colour difference decides first: 2 - 1 is positive, so power isn't compared in the first
    // case. An equal colour gives 0 and falls through to the power difference.
    expect([getSealComparison(worse, better), getSealComparison(better, worse)]).toEqual([true, false]);
  });

  test('is worn at one tap unless the hero would lose by it', () => {
    const powerOf = (each: Piece) => getFighting2(givenAttrs(each, 1, 0).flat());
    const grown = treasure(GREEN, 20, 3);
    const fresh = treasure(BLUE);
    const bestOf = (worn: Piece | undefined, ...bag: Piece[]) => gSealBt(worn, bag, powerOf);
    // The first call finds a better colour that would weaken the hero, the second a lower colour,
    // and the third an equal treasure, which isn't strictly better.
    expect([bestOf(grown, fresh), bestOf(fresh, grown), bestOf(fresh, treasure(BLUE))]).toEqual([
      undefined,
      undefined,
      undefined,
    ]);
    // With nothing worn there is no colour filter, so the grown green one wins by power over the
    // fresh blue one.
    expect([bestOf(treasure(GREEN), fresh), bestOf(undefined, fresh, grown)]).toEqual([fresh, grown]);
  });
});

test('quick mode offers what can be paid, all ten when nothing can, and nothing at the cap', () => {
  // The soul price of going from level 3 to 8. Soul is the only item kept short; the player owns
  // 1e9 of everything else.
  const fiveSteps = costOf(BLUE, Track.strengthen, 3, 8).find(({ base_id }) => base_id === SOUL)!.num;
  const offer = (lev: number, soul: number, isQuick = true) =>
    offeredLevel(treasure(BLUE, lev), Track.strengthen, isQuick, (id) => (id === SOUL ? soul : 1e9));
  // The exact price reaches 8 and one soul less reaches 7. With no soul the full ten steps are
  // still offered, 3 + 10 = 13, so that the price can be shown. Without quick mode it is one step,
  // 4.
  expect([offer(3, fiveSteps), offer(3, fiveSteps - 1), offer(3, 0), offer(3, 1e9), offer(3, 1e9, false)]).toEqual([
    8, 7, 13, 13, 4,
  ]);
  // The cap is 40, so 36 + 10 is cut to 40. At the cap the offered level equals the current one.
  expect([offer(36, 0), offer(40, 1e9), offer(40, 1e9, false)]).toEqual([40, 40, 40]);
});

test('a treasure is listed with what it gives at its level', () => {
  expect([0, 10].map((lev) => gearAttrs(treasure(BLUE, lev)).map(({ value }) => value))).toEqual([
    [160, 19],
    [280, 34],
  ]);
});

test('lent levels count where they are higher, on copies', () => {
  const worn = [treasure(BLUE, 35, 2, 9), { ...treasure(BLUE, 4, 5), pos: 2 }];
  const before = structuredClone(worn);
  const counted = withLentLevels(
    worn,
    [1, 2].map((dgnSealPos) => ({ dgnSealPos, dgnSealLev: 20, dgnDesLev: 6 })),
  );
  // The first keeps its own 35 and 9 over the lent 20 and 6. The second rises from 4 to 20, and
  // its missing destiny level counts as 0 and becomes 6.
  expect(counted.map((each) => [levelOf(each, Track.strengthen), levelOf(each, Track.destiny)])).toEqual([
    [35, 9],
    [20, 6],
  ]);
  // The lower level of the pair decides: 4 is too low for any master level, 20 gives the second
  // one, and a missing treasure counts as 0.
  expect([worn, counted, counted.slice(0, 1)].map((pair) => masterLevel(pair, Track.strengthen))).toEqual([0, 2, 0]);
  expect(worn).toEqual(before);
});

test('destiny grows, costs and activates by its table', () => {
  // Subtracting the 1800 of level 0 leaves the gain alone. It is 180 a level at first but 1890 at
  // level 10, so growth isn't linear.
  expect([0, 1, 2, 10, 50, 100].map((lev) => attrsAt(GREEN, Track.destiny, lev)[0]!.value - 1800)).toEqual([
    0, 180, 360, 1890, 18450, 59400,
  ]);
  // A row holds the price of the level after it, so row 99 is what reaching level 100 costs.
  expect([0, 7, 99].map((lev) => levelRow(GREEN, Track.destiny, lev)!.loss[0]!.num)).toEqual([36, 84, 4620]);
  expect(levelRow(GREEN, Track.destiny, 100)!.back[0]!.num).toBe(163_500);
  expect([activationFloors(13, 3), activationFloors(70, 1)]).toEqual([10, 2000]);
  expect([9, 10].map((floors) => Object.keys(activeAttrs(3, floors)))).toEqual([[], ['13']]);
  // `reached` is set only when the floor count hits a threshold exactly: 45 lies between two and
  // has just a `next`, while 2000 is the last and has none.
  const names = [10, 45, 2000].map(destinyProgress).map(({ reached, next }) => [reached?.desc, next?.desc]);
  expect(names).toEqual([
    ['攻击', '物防'],
    [undefined, '法防'],
    ['暴伤减免', undefined],
  ]);
});

test('clean treasures resolve into soul, and grown ones into themselves and all that they cost', () => {
  // Each gives 30 soul, and equal items are merged into one entry.
  expect(resolveReturns([treasure(GREEN), treasure(GREEN)])).toEqual([{ base_id: SOUL, num: 60 }]);
  // The treasure itself comes back once, and the green one is the copy that refining used up. The
  // pills are the prices of destiny levels 1 to 3. The order is by ascending base id.
  expect(resolveReturns([treasure(BLUE, 1, 3, 3)])).toEqual([
    { base_id: COIN, num: 304_000 },
    { base_id: SOUL, num: 20 },
    { base_id: PILL, num: 42 + 49 + 56 },
    { base_id: Item.nightPearl, num: 60 },
    { base_id: GREEN, num: 1 },
    { base_id: BLUE, num: 1 },
  ]);
});
