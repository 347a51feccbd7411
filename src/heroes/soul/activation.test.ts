/*
 * Checks which bag entry activates a soul.
 */
import { expect, test } from 'vitest';
import { useBuiltTables } from '#test/support/tables';
import { activationItem } from './tables';

useBuiltTables();

// The longer-lasting 34000010 wins although it comes second, and 34000020 never counts for this
// soul.
test.each([
  [[34000017, 34000010], 34000010],
  [[34000020, 34000017], 34000017],
  [[34000020], undefined],
])('of %o the first soul is activated by %s', (bag, chosen) => {
  expect(
    activationItem(
      34000010,
      bag.map((base_id) => ({ base_id })),
    )?.base_id,
  ).toBe(chosen);
});
