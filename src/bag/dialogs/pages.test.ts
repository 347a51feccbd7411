/*
 * Walks through the bag's dialogs as a player would, with a test client talking to a test server,
 * and checks the texts and marks that the open windows show. The first test makes heroes and then
 * horses from fragments, and its steps build on each other: each command resets or adds to the
 * stock that the next taps rely on. The second runs once for a batch of coin bags and once for a
 * gift with a choice, and follows the gift on through a refused request.
 */
import { expect, test } from 'vitest';
import { horses } from '#content/heroes/horse/horses.data';
import { horseFragmentId } from '#content/heroes/mountIds';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { rowNamed } from '#content/kit/rowNamed';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import { blank } from '#server/core/messages';
import { loseNextRequest } from '#test/support/asked';
import { traits } from '#test/support/looks';
import { isShown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';

test('碎片合成: fragments for one hero make it at once, and those for two ask how many', async () => {
  const fragment = heroId('赵云');
  const others = `获得物品 ${heroId('司马懿')} 49`;
  const client = new TestClient(new TestServer().enter(), '清空背包', `获得物品 ${fragment} 100`, others);
  // Goes from the bag to the compose button of the first stack. What opens next depends on the
  // stock: the dialog that asks for a number, or the reward popup at once.
  const compound = async () => {
    await client.visit('bag');
    await client.tap('backpackSystemUi', { path: 'tabList', text: '碎 片' });
    await client.tap('backpackSystemUi', 'itemGroup_item1_slot');
    await client.tap('backpackDebrisTipsUi', 'hechengBtn');
  };
  await compound();
  // One hero takes 50 fragments, so 100 are enough for two, and the dialog starts at that highest
  // number.
  expect(client.texts('backpackDebrisCompoundUi', 'progress')).toEqual(['100/50']);
  expect(client.texts('backpackDebrisCompoundUi', 'countBar')).toContain('2');
  const marks = ['item1_spImg', 'item1_redImg', 'item2_redImg'];
  // The second stack holds 49 of 50, one too few, so it has no red mark.
  expect(marks.map((mark) => isShown('backpackSystemUi', `itemGroup_${mark}`))).toEqual([true, true, false]);
  expect(client.texts('backpackSystemUi', 'itemGroup')).toEqual(['100/50', '49/50']);
  backTo('backpackSystemUi');
  await client.tap('backpackSystemUi', 'itemGroup_item2_slot');
  await client.tap('backpackDebrisTipsUi', 'hechengBtn');
  expect(client.texts().at(-1)).toBe('数量不足');
  // 99 fragments make one hero, not two, so there is no number to ask for. The 49 left over serve
  // the steps below.
  client.command('清空背包', `获得物品 ${fragment} 99`);
  await compound();
  // The popup unfolds for 200 ms and waits another 400 ms before it reveals the first reward, so a
  // shorter wait could find nothing.
  await client.wait(1000);
  expect(client.texts('backpackGetAwardTipsUi', 'item1')).toEqual(['赵云']);
  expect(isShown('backpackGetAwardTipsUi', 'spImg')).toBe(false);
  await client.tap('backpackGetAwardTipsUi', 'item1_item');
  expect(client.texts('heroTips').slice(0, 2)).toEqual(['Lv.1', '赵云']);

  // The tips of the fragments that are left over link to a place where the player gets more of them.
  client.command('设等级 60');
  await client.visit('bag');
  await client.tap('backpackSystemUi', { path: 'tabList', text: '碎 片' });
  await client.tap('backpackSystemUi', 'itemGroup_item1_slot');
  for (const part of ['getWayBtn', 'itemList_item1']) await client.tap('backpackDebrisTipsUi', part);
  expect(isOpen('backpackDebrisTipsUi')).toBe(false);

  // The dialog makes the chosen number of horses.
  client.command('清空背包', '设等级 140', `获得物品 ${horseFragmentId(rowNamed(horses, '黄骠'))} 40`);
  await client.visit('bag');
  for (const text of ['战 马', '战马碎片']) await client.tap('backpackSystemUi', { text });
  await client.tap('backpackSystemUi', 'itemGroup_item1_slot');
  await client.tap('backpackDebrisTipsUi', 'hechengBtn');
  await client.tap('backpackDebrisCompoundUi', 'okBtn');
  // The number in the dialog was left as it was, and 40 fragments gave two horses, so it had
  // started at the highest.
  expect(BackpackCtrl.gInst().gBItemByGrp(ItemGroup.horse)).toHaveLength(2);
});

test.each([
  ['批量使用', '2', Item.coinBag, 'backpackBatchUseUi'],
  ['自选礼包', '1', Item.heroChoice, 'backpackGiftSelectUi'],
] as const)('%s: of two pieces it offers to use %s', async (_, count, base_id, dialog) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', `获得物品 ${base_id} 2`);
  await client.visit('bag');
  await client.tap('backpackSystemUi', 'itemGroup_item1_slot');
  // A plain item shows its tips first, while a gift opens its own dialog straight from the slot.
  if (dialog === 'backpackBatchUseUi') await client.tap('backpackNormalItemTips', 'useBtn');
  expect(client.texts(dialog, 'countBar')).toEqual(['-10', count, '+10']);
  if (dialog === 'backpackBatchUseUi') return;
  const realms: (string | undefined)[] = [];
  // Each realm has its own list of choices, so the first name must change with every tap.
  for (const realm of [4, 3, 2, 1]) {
    await client.tap(dialog, `realms_item${realm}`);
    realms.push(client.texts(dialog, 'choices_nameLabel')[0]);
  }
  expect(realms).toEqual(['董卓碎片', '孙策碎片', '关羽碎片', '司马懿碎片']);
  for (const part of ['btn3', 'choices_item1_cbox', 'choices_item2_cbox']) await client.tap(dialog, part);
  // After a refusal, the item that the player has chosen from the gift is still ticked.
  loseNextRequest();
  await client.tap(dialog, 'okBtn');
  // The request was dropped, so no answer comes from the server. This message with res 0 plays the
  // part of the refusal.
  await client.hear(17037, { ...blank(17037), res: 0 });
  // Ticking the second choice has unticked the first.
  expect(traits(dialog, 'choices_cbox', 'selected').slice(0, 2)).toEqual([false, true]);
  await client.tap(dialog, 'okBtn');
  // The second attempt gets through and uses up both gifts.
  expect(BackpackCtrl.gInst().gBItemByGrp(ItemGroup.gift)).toEqual([]);
});
