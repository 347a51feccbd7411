/*
 * Plays the floor treasure through its page against a test server. The first test covers the limit
 * and the rising price of spades; the second goes from the first choice through digging and
 * changing the treasure to the next floor. The steps of each test build on the ones before, so
 * their order and the waits matter: while an animation plays, the page ignores digs and the
 * choose, change and next buttons.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { dull } from '#test/support/looks';
import { count } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { SdgcActUi } from './views/SdgcActUi';

test('蜀道古藏: a treasure says how many are left, and spades cost more as the day goes on', async () => {
  const QUANTITY = 'shopBatchBuyUi';
  const client = new TestClient(new TestServer().enter(), '设等级 60', '获得非绑元宝 5000');
  await client.open(new SdgcActUi(3501));
  await client.tap('stage', 'chooseBtn');
  expect(client.texts('sdgcSeUi')).toEqual(expect.arrayContaining(['30/30', '5/5']));
  ViewMgr.gInst().closeAllView();
  const askForEleven = async () => {
    await client.tap('stage', 'buyBtn');
    await client.tap(QUANTITY, { text: '+10' });
    return ['limitLab', 'totalList'].flatMap((part) => client.texts(QUANTITY, part));
  };
  expect(await askForEleven()).toEqual(['限购60个', '440']);
  await client.tap(QUANTITY, 'okBtn');
  ViewMgr.gInst().closeAllView();
  await client.wait(2000, 1000);
  // 60 less the 11 just bought leaves 49, and some of the next 11 fall on dearer steps of the
  // price list.
  expect(await askForEleven()).toEqual(['限购49个', '480']);
  // From 11, four more taps would make 51, so the count stops at the 49 that are left.
  for (let tens = 0; tens < 4; tens++) await client.tap(QUANTITY, { text: '+10' });
  expect(client.texts(QUANTITY, 'countLab')).toEqual(['购买数量：49']);
});

test('蜀道古藏: what can be chosen, and what is left to dig', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '开启活动 3501', `获得物品 ${Item.spade} 3`);
  await client.open(new SdgcActUi(3501));
  const marks = () => ['marker', 'chooseBtn', 'changeBtn', 'nextBtn'].map((path) => count('stage', path));
  expect(marks()).toEqual([1, 1, 0, 0]);
  await client.tap('stage', 'chooseBtn');
  expect(client.texts('sdgcSeUi', 'options').join(' ')).toBe(
    '5 名将令 30/30 25 5星随机碎片 5/5 招贤令 5/5 5 神器符 80级可选 50 黄忠碎片 第3层可选 5星名将自选箱 第5层可选',
  );
  await client.tap('sdgcSeUi', 'options_item2_box');
  await client.tap('sdgcSeUi', 'okBtn');
  // Longer than the 1500 ms of the burial, after which the page asks for the cells again.
  await client.wait(3000, 100);
  const counts = async () => {
    await client.tap('stage', 'awardBtn');
    const [finals, finds] = ['finals', 'finds'].map((list) => client.texts('sdgcRewUi', `${list}_leftLab`));
    ViewMgr.gInst().closeAllView();
    // parseInt reads the number before the slash, so 29/30 counts as 29; the words for a used-up
    // treasure give NaN and count as 0.
    return [finals, finds?.reduce((sum, text) => sum + (Number.parseInt(text, 10) || 0), 0)];
  };
  expect([marks(), await counts()]).toEqual([
    [0, 0, 1, 0],
    [['1/1'], 35],
  ]);
  await client.tap('stage', 'changeBtn');
  expect(client.texts('sdgcSeUi', 'options_noteLab'), 'without the chosen one').toHaveLength(5);
  ViewMgr.gInst().closeAllView();
  for (const cell of [1, 2, 3]) {
    await client.tap('stage', `cell${cell}`);
    await client.wait(2500, 100);
    ViewMgr.gInst().closeAllView();
  }
  // Three digs take away three mounds, all three spades and three of the 35 finds.
  expect([count('stage', 'mound'), client.texts('stage', 'spades'), (await counts())[1]]).toEqual([32, ['0'], 32]);
  await client.tap('stage', 'cell4');
  expect(client.texts('shopBatchBuyUi', 'limitLab'), 'without a spade').toEqual(['限购60个']);
  ViewMgr.gInst().closeAllView();
  await client.tap('stage', 'changeBtn');
  await client.tap('sdgcSeUi', 'options_item1_box');
  // A treasure is already chosen, so a second window asks for confirmation.
  for (const dialog of ['sdgcSeUi', 'sdgcSureUi'] as const) await client.tap(dialog, 'okBtn');
  expect(client.texts('stage', 'final')).toEqual(['5']);

  client.command(`获得物品 ${Item.spade} 40`);
  // Sends the 32 remaining digs past the page, which would ignore taps during each animation.
  for (let index = 4; index <= 35; index++) NetMgr.gInst().sendMsg(19224, { index });
  await client.wait(4000, 500);
  ViewMgr.gInst().closeAllView();
  // Changes the top floor that the page hears of. The button works only while layer is below
  // layer_upper, so on floor 1 a top of 1 blocks it and a top of 2 doesn't.
  const canGoOn = async (layer_upper: number) => {
    await client.hearChanged(19221, { layer_upper }, { activity_id: 3501 });
    return dull('stage', 'nextBtn').length === 0;
  };
  expect([await canGoOn(1), await canGoOn(2)], 'from the last floor, and from the one before').toEqual([false, true]);
  await client.tap('stage', 'nextBtn');
  await client.tap('aletNormalUi', 'okBtn');
  await client.tap('stage', 'chooseBtn');
  await client.tap('sdgcSeUi', 'options_item1_box');
  await client.tap('sdgcSeUi', 'okBtn');
  await client.wait(3000, 100);
  await client.tap('stage', 'cell1');
  await client.wait(2500, 100);
  ViewMgr.gInst().closeAllView();
  expect([marks(), await counts()], 'on the next floor').toEqual([
    [0, 0, 1, 0],
    [['1/1'], 34],
  ]);
});
