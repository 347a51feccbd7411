/*
 * Checks the rules for replacing a ridden horse and the arithmetic of growth against the built
 * tables, without a server or views.
 */
import { expect, test } from 'vitest';
import { IEquipAttrType } from '#framework/ComCt';
import { useBuiltTables } from '#test/support/tables';
import { gHrsAttr, horseOf, levelStep, starStep } from './growth';
import { chkHrsSy } from './riding';

useBuiltTables();

const BLUE = 31000201;
const OTHER_BLUE = 31000202;
const PURPLE = 31000301;

const piece = (base_id: number, hrsStar = 0, hrsLv = 0, hrsStg = 0) => ({
  base_id,
  exattr: Object.entries({ hrsStar, hrsLv, hrsStg }).map(([name, value]) => ({
    type: IEquipAttrType[name as 'hrsLv'],
    value,
    target: 0,
    desc: '',
  })),
});

// The ridden horse has star 1 and level 5. Star decides before level, so the spare with star 0 and
// level 20 loses, and stage isn't compared at all, so the last spare only draws, which isn't
// enough.
test.each([
  ['a higher colour', piece(PURPLE), true],
  ['a higher star', piece(OTHER_BLUE, 2), true],
  ['a higher level', piece(BLUE, 1, 6), true],
  ['a higher level at a lower star', piece(OTHER_BLUE, 0, 20), false],
  ['only a higher stage', piece(OTHER_BLUE, 1, 5, 3), false],
])('a spare with %s is weighed against the ridden horse', (_, spare, isBetter) => {
  // The second call skips the comparison and passes for each spare. The spare of the ridden kind
  // passes too, because the horse in the slot to be filled doesn't count as a duplicate.
  const hero = { base_id: 205050, horse_list: [{ ...piece(BLUE, 1, 5), pos: 1 }] };
  expect([chkHrsSy(hero, spare, 1, [hero]), chkHrsSy(hero, spare, 1, [hero], false)]).toEqual([isBetter, true]);
});

test("the star's values join attack and life before its percentages raise them", () => {
  expect(gHrsAttr(horseOf(piece(BLUE, 1, 10)))).toEqual([
    { key: 13, value: 161 },
    { key: 11, value: 1127 },
    { key: 79, value: 66 },
    { key: 78, value: 132 },
  ]);
});

test('a horse that the tables do not know cannot be trained', () => {
  // No level or star row has a key for colour 9, so both steps are undefined and the attributes
  // are empty.
  const stray = { ...horseOf(piece(BLUE)), color: 9 };
  expect([levelStep(stray), starStep(stray), gHrsAttr(stray)]).toEqual([undefined, undefined, []]);
});
