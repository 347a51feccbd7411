/*
 * Checks the red dots, lists and quick levels that the artifact screens derive from a player's
 * holdings, and the attributes that deployed artifacts share out. The cases build small artifacts
 * with `one`, and most wrap them with `holding` into a plain `Holdings` object, so no window or
 * server takes part. Colours, costs and bonuses still come from the built tables.
 */
import { beforeAll, expect, it } from 'vitest';
import { Item } from '#content/items/items.data';
import { useBuiltTables } from '#test/support/tables';
import { EGodAnimalListUiType } from './GAConst';
import { type Artifact, artifactOf, getLvCost, totalBonus } from './growth';
import { checkPosRed, getLsByUiType, type Holdings, pagesOf, quickLevels } from './holdings';

const STAFF = Item.bambooStaff;
const PEARL = Item.firePearl;
const FAN = Item.palmFan;
const SWORD = Item.xuanyuanSword;

// This runs after the case tables below have been evaluated. The spares in them are therefore
// wrapped in functions, because `artifactOf` looks up the colour.
beforeAll(useBuiltTables);

const one = (id: number, base_id: number, growth: Partial<Artifact> = {}) => ({
  ...artifactOf({ id, base_id }),
  ...growth,
});

function holding(
  holder: Artifact,
  spares: Artifact[],
  { assist, purse = 0 }: { assist?: Artifact; purse?: number } = {},
): Holdings {
  const stored = [holder, ...spares, ...(assist ? [assist] : [])];
  // `owned` reports the same purse for any item, so a cost passes or fails on its amount alone.
  return { stored, deployed: [{ pos: 1, artifact: holder, assist }], roleLevel: 140, owned: () => purse };
}

it.each([
  ['a higher colour', () => one(2, SWORD), [true, true]],
  ['a lower colour', () => one(2, STAFF, { star: 5 }), [false, true]],
  ['the same colour with more stars', () => one(2, FAN, { star: 2 }), [true, true]],
  ['its own kind with more stars', () => one(2, PEARL, { star: 2 }), [true, false]],
  ['its own kind', () => one(2, PEARL), [false, false]],
])('%s lights a filled position, and an empty one', (_name, spare, reds) => {
  const held = holding(one(1, PEARL, { star: 1 }), [spare()]);
  expect([1, 2].map((pos) => checkPosRed(held, pos))).toEqual(reds);
  // Position 2 is closed at level 80, so even a spare that could fill it lights nothing.
  expect(checkPosRed({ ...held, roleLevel: 80 }, 2)).toBe(false);
});

it('a star takes only copies that are fresh and free', () => {
  const isRed = (spares: Artifact[], assist?: Artifact) =>
    pagesOf(holding(one(1, PEARL), spares, { assist, purse: 99 }), one(1, PEARL)).starUp;
  const grown = [{ lev: 2 }, { star: 1 }].map((growth) => isRed([one(2, PEARL, growth)]));
  expect([isRed([one(2, PEARL)]), ...grown, isRed([], one(2, PEARL))]).toEqual([true, false, false, false]);
  // An artifact can't be used up for its own star.
  expect(pagesOf(holding(one(1, PEARL), [one(2, FAN)], { purse: 99 }), one(2, FAN)).starUp).toBe(false);
});

it('lists the deployed first, and keeps serving kinds out of the assists but for the own', () => {
  const spares = [one(2, STAFF, { star: 4 }), one(3, SWORD, { isHx: true, star: 3 }), one(4, FAN), one(5, PEARL)];
  const held = holding(one(1, PEARL), spares, { assist: one(6, FAN) });
  const ids = (type: number, pos?: number) => getLsByUiType(held, type, pos).map(({ id }) => id);
  // 1 is deployed, 3 is transformed, and 2 has four stars. The starless rest goes by descending
  // base id, and the two fans keep their stored order.
  expect(ids(EGodAnimalListUiType.myAnimal)).toEqual([1, 3, 2, 4, 6, 5]);
  expect([1, 2].map((pos) => ids(EGodAnimalListUiType.xiezhen, pos))).toEqual([
    [3, 2, 4],
    [3, 2],
  ]);
});

it.each([
  [95, 98, [98]],
  [98, 130, [100, 130]],
  [99, 100, [100]],
  [100, 130, [130]],
  [120, 121, [121]],
  [120, 120, []],
])('at level %i with stone up to %i the quick buttons offer %j', (lev, paidUpTo, offer) => {
  const artifact = one(1, STAFF, { lev });
  // From 98 up to 130 the range passes 100, so both are offered. From 99 up to 100 the two
  // coincide.
  expect(quickLevels(holding(artifact, [], { purse: getLvCost(artifact, paidUpTo)[0]?.num }), artifact)).toEqual(offer);
});

it('gives each hero a thirtieth of what is deployed, with what the assists add', () => {
  // The sum is rounded down once, after the division by 30: any total from 18390 to 18419 gives
  // 613.
  const bonus = totalBonus([{ pos: 1, artifact: one(1, STAFF), assist: one(2, SWORD, { star: 2 }) }]);
  expect(bonus.map(({ key, value }) => [key, value])).toEqual([
    [13, 92],
    [11, 613],
    [29, 30],
    [30, 30],
    [22, 150],
  ]);
});
