/*
 * Checks the price and limit rules of the currency shops without a server or a window. A small
 * factory builds one good through `parseGoods`, and the tests vary only its counters and its
 * money. They cover the tier for a count, the quantity and total price, the red dot and the text
 * of a price.
 */
import { expect, test } from 'vitest';
import { BASE_ID_GOLD, BASE_ID_ICON } from '#items/PropsConst';
import {
  type Counters,
  isCoinBargain,
  nextTier,
  parseGoods,
  priceText,
  purchasesLeft,
  tierAt,
  totalCost,
} from './goodsRules';
import type { GoodsRow } from './tables';

/**
 * A good with price tiers for 0 to 2, 5 to 9, and 10 or more purchases. The tiers are out of order, and in an object
 * instead of a list.
 */
function goods(counters: Partial<Counters> = {}, base_id = BASE_ID_GOLD) {
  const tier = (min_count: number, max_count: number, num: number) => ({
    min_count,
    max_count,
    discount: 0,
    loss: { 0: { type: 'loss', label: '', bind: 1, base_id, num } },
  });
  // JavaScript iterates integer keys in ascending order, so the tiers arrive as 10 and more, 0 to
  // 2, 5 to 9, and `parseGoods` has to sort them.
  const today_buy_loss = { 7: tier(10, 999_999, 30), 8: tier(0, 2, 10), 9: tier(5, 9, 20) };
  return { ...parseGoods({ today_buy_loss } as unknown as GoodsRow), ...counters };
}

test('a count finds its tier, and one in a gap or beyond them all finds the last', () => {
  const priceAt = (count: number) => tierAt(goods().today_buy_loss, count)?.loss[0]?.num;
  // 3 lies in the gap between the first two tiers, so it gets the last price, 30.
  expect([0, 2, 3, 5, 9, 10, 2e6].map(priceAt)).toEqual([10, 10, 30, 20, 20, 30, 30]);
  expect(tierAt([], 0)).toBeUndefined();
});

test('the weekly count sets the price, and the tightest limit the quantity', () => {
  const limited = goods({ today_buy_count: 4, today_buy_count_max: 5, week_buy_count: 7, week_buy_count_max: 20 });
  // 5 - 4 = 1 is left today and 20 - 7 = 13 this week, so the daily limit decides.
  expect(purchasesLeft(limited)).toBe(1);
  expect(nextTier(limited)?.min_count).toBe(5);
  // The first three purchases follow weekly counts 7, 8 and 9 and cost 20 each. The fourth follows
  // count 10 and costs 30.
  expect(totalCost(limited, 4)).toEqual([{ base_id: BASE_ID_GOLD, num: 3 * 20 + 30 }]);
  expect([purchasesLeft(goods()), nextTier(goods())?.min_count]).toEqual([999, 10]);
});

test.each([
  [{ today_buy_count: 2, today_buy_count_max: 3 }, BASE_ID_ICON, true],
  [{ total_buy_count_max: 1 }, BASE_ID_ICON, true],
  [{ today_buy_count: 3, today_buy_count_max: 3 }, BASE_ID_ICON, false],
  [{ week_buy_count_max: 3 }, BASE_ID_ICON, false],
  [{}, BASE_ID_ICON, false],
  [{ today_buy_count_max: 3 }, BASE_ID_GOLD, false],
])('%o in money %i lights the dot: %s', (counters, money, isLit) => {
  expect(isCoinBargain(goods(counters, money))).toBe(isLit);
});

test('a price never reads lower than what is paid', () => {
  expect([9999, 10_000, 18_000, 120_000].map(priceText)).toEqual(['9999', '1万', '18000', '12万']);
});
