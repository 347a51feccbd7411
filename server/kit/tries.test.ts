/*
 * Uses up, buys and renews daily tries on a test server. Key 7 is spent while key 8 stays
 * untouched, which shows that keys are counted apart.
 */
import { expect, test } from 'vitest';
import { priceOfBuy } from '#kit/tries/tryRules';
import { TestServer } from '#test/support/TestServer';
import { DAY } from '../core';
import { defineTries } from './tries';

const bands = [
  { min_count: 1, max_count: 1, gold: 20 },
  { min_count: 2, max_count: 3, gold: 50 },
];
const tries = defineTries('test.tries', { free: () => 1, buyLimit: () => 2, price: (n) => priceOfBuy(bands, n) });

test('tries run out, are bought at a rising price up to the limit, and are back the next day', () => {
  const server = new TestServer();
  const player = server.enter('tester', '获得非绑元宝 500');
  const { gold } = player.role;
  const use = () => player.act((self) => tries.use(self, 7));
  const buy = () => player.act((self) => tries.buy(self, 7));
  expect(buy).toThrow('今日还有免费次数');
  use();
  expect(use).toThrow('挑战次数不足');
  buy();
  buy();
  expect(buy).toThrow('今日购买次数已达上限');
  // The first purchase costs 20 and the second 50, one from each band.
  expect(player.role.gold).toBe(gold - 70);
  use();
  // 1 free and 2 bought, less 2 used, leave 1.
  expect(player.act((self) => tries.of(self, 7))).toMatchObject({ left: 1, buysLeft: 0 });
  expect(player.act((self) => tries.of(self, 8))).toMatchObject({ left: 1, buysLeft: 2, price: 20 });
  server.advance(DAY);
  // The bought try left over has lapsed: this 1 is the new day's free one.
  expect(player.act((self) => tries.of(self, 7))).toMatchObject({ left: 1, used: 0, bought: 0 });
});
