import { beforeAll, expect, test } from 'vitest';
import { type Amount, itemConfigs } from '#items/tables';
import { parseGoods } from '#shop/goodsRules';
import { itemsOf } from '#shop/stock';
import { goodsRows, refreshShopRows } from '#shop/tables';
import { targetGifts } from '#tasks/targets/tables';
import { useBuiltTables } from '#test/support/tables';
import { mazeStock } from './modes/maze/tables';
import { stock as tombStock } from './modes/tomb/tables';

beforeAll(useBuiltTables);

const keyOf = (money: Amount | undefined, base_id: number) => `${money?.base_id} ${base_id}`;

/**
 * The highest price that any shop asks for a single piece of a good, for each kind of money. If a shop sells a box, its
 * price counts for the content.
 */
function shopPrices(): Map<string, number> {
  const counters = goodsRows.rows().map((row) => ({ ...row, price: parseGoods(row).today_buy_loss.at(-1)?.loss[0] }));
  const stalls = refreshShopRows
    .rows()
    .flatMap(({ stock }) => stock.flatMap((line) => itemsOf(line).map((base_id) => ({ ...line, base_id }))));
  const prices = new Map<string, number>();
  for (const { base_id, num, price } of [...counters, ...stalls]) {
    const { gives = [], draws } = itemConfigs.row(base_id)?.effect ?? {};
    const [good = { base_id, num: 1 }, ...others] = gives;
    if (!price || others.length > 0 || draws) continue;
    const key = keyOf(price, good.base_id);
    prices.set(key, Math.max(prices.get(key) ?? 0, price.num / num / good.num));
  }
  return prices;
}

test('no offer claims to be worth more than the shops ask for the same', () => {
  const prices = shopPrices();
  const offers = [
    ...targetGifts.rows().map(({ award, origin_price: [worth] }) => ({ gives: award, worth })),
    ...mazeStock.rows().map(({ gives, price, discount }) => {
      const worth = { ...price, num: (10 * price.num) / (discount || 10) };
      return { gives: [gives], worth };
    }),
    ...(tombStock.value ?? []).map(({ gives, price }) => ({ gives: [gives], worth: price })),
  ];
  const claims = offers.flatMap(({ gives, worth }) => {
    // If no shop sells a good for this money, there is no price to compare with.
    const asked = gives.reduce(
      (sum, { base_id, num }) => sum + num * (prices.get(keyOf(worth, base_id)) ?? Infinity),
      0,
    );
    const names = gives.map(({ base_id }) => itemConfigs.row(base_id)?.name).join();
    return worth && worth.num > asked ? `${names}: ${worth.num} for ${asked}` : [];
  });
  expect(claims).toEqual([]);
});
