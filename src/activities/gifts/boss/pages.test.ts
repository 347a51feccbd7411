/*
 * Checks the boss page and its score shop through a test client wired to a test server. Fights are
 * sent to the server directly as command 19314, so no battle has to be played; the client then
 * opens the page and the tests compare the texts and button states it shows.
 */
import { expect, test } from 'vitest';
import { blank } from '#server/core/messages';
import { traits } from '#test/support/looks';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';
import { HyBossUi } from './views/HyBossUi';

const GIFTS = 'swingGiftMainUi';

test('讨伐董卓: a try costs more each time', async () => {
  const ALERT = 'aletNormalUi';
  const server = new TestServer();
  const fightAndReturn = async () => {
    server.enter().send(19314);
    const client = new TestClient(server.enter());
    await client.open(new HyBossUi());
    return client;
  };
  // With the fight inside fightAndReturn this makes two fights, which leave 1 try and a score of
  // 200. The second call to fightAndReturn uses up that last try.
  server.enter('tester', '设等级 60', '获得非绑元宝 5000').send(19314);
  let client = await fightAndReturn();
  expect(client.texts('stage', 'tries')).toEqual(['剩余挑战次数 : 1', '剩余可购买次数 : 3']);
  expect(client.texts('stage', 'scoreLab')).toEqual(['200']);
  client = await fightAndReturn();
  const before = client.texts('stage', 'tries');
  // A refused purchase shows its message but must leave the counts alone, because the reply is
  // merged into the state only when `res` is 1.
  await client.hear(19315, { ...blank(19315), msg: '元宝不足' });
  expect(client.texts('stage', 'tries')).toEqual(before);
  for (const price of [50, 100]) {
    await client.wait(2000, 1000);
    await client.tap('stage', 'tries_buyBtn');
    expect(client.texts(ALERT).join()).toContain(`${price}元宝`);
    await client.tap(ALERT, 'okBtn');
  }
  // From 0 tries, two purchases give 2, and the purchases left drop from 3 to 1.
  expect(client.texts('stage', 'tries')).toEqual(['剩余挑战次数 : 2', '剩余可购买次数 : 1']);
});

test('积分商城, 讨伐董卓: the score buys again and again, and nobody fights after the run', async () => {
  const canFight = () => ['fightBtn', 'tries_buyBtn'].flatMap((path) => traits(GIFTS, path, 'enabled'));
  const server = new TestServer();
  server.enter('veteran').send(19314);
  const client = new TestClient(server.enter('veteran'));
  await client.show('hyBsShopUi');
  // The second pass buys from the list that the first reply has updated, so it fails if the shop
  // stops responding after one purchase.
  for (let times = 0; times < 2; times++) {
    await client.tap('hyBsShopUi', 'goodsList_item4_buyGroup');
    await client.tap('shopBatchBuyUi', 'btn3');
    await client.tap('shopBatchBuyUi', 'okBtn');
    backTo('hyBsShopUi');
    await client.wait(1000, 500);
  }
  expect(client.texts('hyBsShopUi', 'goodsList_item4')).toContain('限购：4/35');
  expect(client.texts('hyBsShopUi', 'moneyBar')).toEqual(['160']);
  await client.openTab(GIFTS, '讨伐董卓');
  expect([canFight(), client.texts(GIFTS, 'rewards')]).toEqual([
    [true, true],
    ['3.0万', '2.0万', '80', '5'],
  ]);
  // An ended activity keeps its page listed, so the tab can still be opened, but both buttons must
  // be disabled.
  client.command('结束活动 4201');
  await client.openTab(GIFTS, '讨伐董卓');
  expect(canFight()).toEqual([false, false]);
});
