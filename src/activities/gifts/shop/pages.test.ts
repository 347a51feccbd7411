import { expect, test } from 'vitest';
import { loseNextRequest } from '#test/support/asked';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';

const FESTIVAL = 'midAutumnActivityUi';

test('元宝商店: what is sold out goes to the end', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '开启活动 3301', '获得非绑元宝 9000');
  const money = () => client.texts(FESTIVAL, 'moneyBar');
  const firstWares = () =>
    ['titleLabel', 'noteLabel'].map((part) => client.texts(FESTIVAL, `rowList_${part}`).slice(0, 2));
  await client.openTab(FESTIVAL, '元宝商店');
  expect(money()).toEqual(['9000']);
  for (const more of [[], ['+10']]) {
    await client.tap(FESTIVAL, `rowList_item${1 + more.length}_exchangeBtn`);
    for (const text of more) await client.tap('shopBatchBuyUi', { text });
    await client.tap('shopBatchBuyUi', 'okBtn');
    backTo(FESTIVAL);
    await client.wait(1000, 500);
  }
  expect(firstWares()).toEqual([
    ['每日军饷', '招贤纳士'],
    ['今日剩余：4', '今日剩余：0'],
  ]);
  await client.tap(FESTIVAL, { path: 'tabList', text: '佳节任务' });
  // The page must show its rows in their new order as soon as it opens, without waiting for the server. To test this,
  // its request gets lost here.
  loseNextRequest();
  await client.tap(FESTIVAL, { path: 'tabList', text: '元宝商店' });
  expect(firstWares()).toEqual([
    ['每日军饷', '名将归心'],
    ['今日剩余：4', '剩余：2'],
  ]);
});
