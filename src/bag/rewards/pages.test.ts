/*
 * Checks the floating line for received coins: the bonus appears only with the vipFloat notice and
 * a VIP level above 0.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { Notice } from '#items/bag/BackpackConst';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test.each([
  [0, Notice.vipFloat, '铜钱x100'],
  [4, Notice.vipFloat, '铜钱x100(VIP4加成20%)'],
  [4, Notice.float, '铜钱x100'],
])('获得铜钱: at VIP %i those of notice %i float as %s', async (vip, notice, words) => {
  // The level is set first, because the line reads it when it is built.
  const client = new TestClient(new TestServer().enter(), `设VIP等级 ${vip}`, `获得物品 ${Item.coin} 100 ${notice}`);
  await client.wait(300);
  expect(client.texts('stage', 'lblInfo').at(-1)).toBe(words);
});
