/*
 * Checks the arithmetic of feeding and the ranking of jades without a client or server. The jades
 * are bare objects, so their colour and kind come from the built item tables through `base_id`.
 */
import { expect, test } from 'vitest';
import { jadeFeedId, jadeId } from '#content/heroes/jade/jade.data';
import { IEquipAttrType } from '#framework/ComCt';
import { useBuiltTables } from '#test/support/tables';
import { climb, unitsToGather } from './feeding';
import { betterJade, gMaterials, isPrecious } from './jadeRules';

useBuiltTables();

const jade = (color: number, lev = 0, kind = 1) => ({
  base_id: jadeId(kind, color),
  exattr: [{ type: IEquipAttrType.ysLev, value: lev, target: 0, desc: '' }],
});

// Level 1 takes 200 and level 2 takes 300. With 9000 more, 9140 - 200 - 300 leaves 8640, which
// stays as surplus at level 3.
test.each([
  [59, { lev: 1, exp: 199 }],
  [60, { lev: 2, exp: 0 }],
  [9000, { lev: 3, exp: 8640 }],
])('%i more experience leads to %o', (added, reached) => {
  expect(climb({ lev: 1, exp: 140, maxLev: 3, expAt: (lev) => 100 * (lev + 1) }, added)).toEqual(reached);
});

test('a level is gathered from whole units in order, passing over what is worthless', () => {
  const stock = [
    { left: 9, exp: 0 },
    { left: 3, exp: 25 },
    { left: 2, exp: 300 },
  ];
  // For 76, three units of 25 leave 1 missing, so a whole unit of 300 is taken.
  expect([40, 76, 9999].map((missing) => unitsToGather(missing, stock))).toEqual([
    [0, 2, 0],
    [0, 3, 1],
    [0, 3, 2],
  ]);
});

test('colour beats level, and of equals the worn or the first stays', () => {
  const spares = [jade(4, 2), jade(4, 5), jade(4, 5)];
  // `toBe` tells the two equal jades apart.
  expect(betterJade(spares)).toBe(spares[1]);
  expect(betterJade(spares, jade(4, 5))).toBeUndefined();
  expect(betterJade([...spares, jade(5)], jade(4, 9))).toEqual(jade(5));
});

test('materials are of the kind, never golden, and fine ones want a question', () => {
  const feed = { base_id: jadeFeedId(1) };
  const bag = [jade(6), jade(4, 2), jade(3, 0, 2), jade(4), feed, jade(3)];
  expect(gMaterials(bag, 1)).toEqual([feed, jade(3), jade(4), jade(4, 2)]);
  expect([feed, jade(3), jade(4)].map((material) => isPrecious(material, jade(4)))).toEqual([false, false, true]);
  // Against a golden jade the limit is red, not golden.
  expect([jade(4), jade(5)].map((material) => isPrecious(material, jade(6)))).toEqual([false, true]);
});
