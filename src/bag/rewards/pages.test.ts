import { expect, test } from 'vitest';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test.each([
  [0, 16, '铜钱x100'],
  [4, 16, '铜钱x100(VIP4加成20%)'],
  [4, 2, '铜钱x100'],
])('at VIP %i coins of notice %i float as %s', async (vip, notice, words) => {
  const client = new TestClient(new TestServer().enter(), `设VIP等级 ${vip}`, `获得物品 4 100 ${notice}`);
  await client.wait(300);
  expect(client.texts('lblInfo').at(-1)).toBe(words);
});
