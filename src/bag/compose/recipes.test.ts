/*
 * Checks two calculations: how many products the materials allow, and how amounts of coins are
 * shortened.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { gain, loss } from '#content/items/rewards';
import { coinText, selectionOf } from './recipes';
import type { CombRecipe } from './tables';

const MAIN = 3100101;
const SECOND = Item.divineEssence;
const plain: CombRecipe = {
  id: 1,
  type1: 1,
  type2: 1,
  gain: [gain(3100102)],
  loss: [loss(MAIN, 3)],
  currency_loss: [],
};
const divine: CombRecipe = { ...plain, loss: [loss(MAIN, 1), loss(SECOND, 20)] };

// The columns are the recipe, both stocks and the expected number. With 5 and 45 pieces, `divine`
// allows 5 / 1 = 5 and 45 / 20 = 2 after rounding down, so 2.
test.each([
  [plain, 2, 0, 0],
  [plain, 23, 0, 7],
  [divine, 5, 45, 2],
  [divine, 1, 45, 1],
  [divine, 5, 19, 0],
])('the scarcer material limits the composes (%#)', (recipe, main, second, most) => {
  expect(selectionOf(recipe, (baseId) => (baseId === MAIN ? main : second)).most).toBe(most);
});

test('coins are cut short from a hundred thousand on', () => {
  // Digits are dropped, not rounded: 129,999 gives 12万, not 13万.
  expect([99_999, 129_999, 250_000_000].map(coinText)).toEqual(['99999', '12万', '2亿']);
});
