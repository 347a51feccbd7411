/*
 * Checks `suits` against the real tables, with a roster in which another hero already wears two of
 * the three kinds.
 */
import { expect, test } from 'vitest';
import { useBuiltTables } from '#test/support/tables';
import { suits } from './silkRules';

// Without rows in the tables, `kindAllows` would refuse every silk bag.
useBuiltTables();

const SHARED = 9050010;
const UNIQUE = 9060060;
const SPARE_UNIQUE = 9060070;

test('what another hero wears suits too, unless only one at a time may wear it', () => {
  const hero = { base_id: 205050, jinnang_list: [] };
  const roster = [hero, { base_id: 205010, jinnang_list: [{ base_id: SHARED }, { base_id: UNIQUE }] }];
  expect([SHARED, UNIQUE, SPARE_UNIQUE].filter((kind) => suits(hero, kind, roster))).toEqual([SHARED, SPARE_UNIQUE]);
});
