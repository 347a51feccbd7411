/*
 * Checks how many pieces for sale the heroes could still use. Each case sells three plain pieces
 * and varies what the heroes wear and which better pieces stay in the bag.
 */
import { expect, test } from 'vitest';
import { equipmentId } from '#content/heroes/equipment/gearIds';
import { equipPower } from '#heroes/equipment/HeroEquipment';
import type { WornItem } from '#heroes/roster/HeroData';
import { useBuiltTables } from '#test/support/tables';
import { countNeeded } from './neededGear';

// countNeeded looks up each piece's slot in the item tables, so they must be built first.
useBuiltTables();

const PLAIN = 1;
const GOOD = 3;
const BEST = 6;
/**
 * Without a grade the hero wears nothing. Lent pieces go into a separate list, and a single one
 * there rules the hero out.
 */
const hero = (grade?: number, lent = 0) => {
  const worn = (count: number, base: number) =>
    Array.from({ length: count }, () => ({ base_id: equipmentId(1, base) }) as WornItem);
  return { eqm_list: grade === undefined ? [] : worn(1, grade), dgnEequipLs: worn(lent, BEST) };
};
const stack = (grade: number, quantity: number) => {
  const base_id = equipmentId(1, grade);
  return { id: base_id, base_id, quantity, power: equipPower({ base_id }) } as Parameters<
    typeof countNeeded
  >[1][number];
};

test.each([
  ['a bare hero needs one of many', [hero()], [], 1],
  ['two bare heroes need two of many', [hero(), hero()], [], 2],
  ['none is needed where better is worn', [hero(GOOD), hero(PLAIN)], [], 0],
  ['none is needed where the same is worn', [hero(PLAIN)], [], 0],
  ['lent gear needs no other', [hero(undefined, 4)], [], 0],
  ['the better that stays goes first', [hero(), hero(GOOD)], [stack(GOOD, 1)], 0],
  ['the better that stays does for one', [hero(), hero()], [stack(GOOD, 1)], 1],
])('%s', (_, heroes, kept, needed) => {
  const sale = [stack(PLAIN, 3)];
  // With two bare heroes and one good piece that stays, the good piece goes to the first hero and
  // a plain one to the second, so 1 is needed.
  expect(countNeeded(sale, [...sale, ...kept], heroes)).toBe(needed);
});
