/*
 * Opens the jade handbook in a test client and checks the headings and names on both tabs.
 */
import { expect, test } from 'vitest';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test('玉石图鉴: every kind lies beneath its type', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  BackpackCtrl.gInst().opYsBkUi();
  await client.wait(500);
  const types = () => [1, 2, 3, 4].map((number) => client.texts('ysBkui', `types_item${number}_titleLabel`).join());
  expect(types()).toEqual(['生命玉石', '攻击玉石', '增伤玉石', '减伤玉石']);
  // Each type gives four texts, a heading and three jades, so the second type takes up positions 4
  // to 7.
  expect(client.texts('ysBkui', 'types').slice(4, 8)).toEqual(['攻击玉石', '攻击灵玉', '攻击琢玉', '攻击璞玉']);
  await client.tap('ysBkui', { text: '技能玉石' });
  expect(client.texts('ysBkui', 'types').slice(4, 8)).toEqual(['白虎玉石', '白虎灵玉', '白虎琢玉', '白虎璞玉']);
});
