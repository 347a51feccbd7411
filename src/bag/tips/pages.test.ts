/*
 * Opens item tips in a test client and checks what the player can read and tap there. The first
 * test compares the buttons of the same item in the bag and outside it, the second checks the
 * balance line for money, and the third checks the list of ways to get an item. Each test starts
 * its own client, and each waits after opening the tips before it reads their texts.
 */
import { expect, test } from 'vitest';
import { fragmentOf } from '#content/artifacts/kinds.data';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { EWayType } from '#items/tips/TipsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { isShown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { windowOver } from '#test/support/windows';

test.each([
  ['小袋铜钱', Item.coinBag, ['使用'], ['确定']],
  ['粗陶罐', Item.clayPot, ['出售'], ['确定']],
  ['神兵精铁', Item.weaponIron, ['确定'], ['确定']],
  ['炼妖壶碎片', fragmentOf(Item.demonGourd), ['出售'], ['详 情']],
  ['赵云碎片', heroId('赵云'), ['详情', '合成'], ['详情']],
  ['神器随机碎片', Item.artifactFragment, ['合成'], []],
])('物品提示: that of %s offers what can be done in the bag, and elsewhere', async (_, base_id, inBag, elsewhere) => {
  // The bag is emptied first, so that entry 0 is the item under test and the owned number is
  // exactly 3.
  const client = new TestClient(new TestServer().enter(), '清空背包', `获得物品 ${base_id} 3`);
  const offers: string[][] = [];
  // The bag comes first, because the offers are compared with `[inBag, elsewhere]` in that order.
  for (const wayType of [EWayType.backpack, EWayType.normal]) {
    // Without this, the tips of the first pass could still be open when the second pass looks for
    // its window.
    ViewMgr.gInst().closeAllView();
    const slot = assign(new ItemSlot(), { wayType });
    slot.updateData(BackpackCtrl.gInst().gBagData()[0]);
    slot.itemClick();
    await client.wait(250, 250);
    const tips = windowOver('cityMainUi')!;
    expect(client.texts(tips, 'numLabel')).toEqual(['3']);
    expect(client.texts(tips, 'descLabel')).toHaveLength(1);
    offers.push(client.texts(tips, 'btnGroup'));
  }
  expect(offers).toEqual([inBag, elsewhere]);
});

test.each([
  ['经验', Item.roleExp, []],
  ['铜钱', Item.coin, ['拥有：', '5000']],
])('物品提示: that of %s tells the balance, if there is one', async (_, money, owned) => {
  const client = new TestClient(new TestServer().enter());
  BackpackCtrl.gInst().showItemTips(money);
  await client.wait(250);
  expect(client.texts('backpackNormalItemTips', 'numGroup')).toEqual(owned);
});

test.each([0, 1, 2])('获取途径: the tips of an item that has %i', async (count) => {
  // Splitting an empty text still gives one part, so an item without a link needs its own case to
  // count as 0.
  const ways = ({ link }: { link: string }) => (link ? link.split(',').length : 0);
  const { base_id } = itemConfigs.rows().find((row) => row.group === ItemGroup.material && ways(row) === count)!;
  const client = new TestClient(new TestServer().enter());
  // The index doubles as the amount: 0 coins and 1 piece of the material. The new player lacks
  // only the material, so its tips are the ones to open.
  GetWayCtrl.gInst().canAfford([Item.coin, base_id].map((each, num) => ({ base_id: each, num })));
  await client.wait(500);
  expect(client.texts('backpackNormalItemTips', 'nameLabel')[0]).toBe(itemConfigs.row(base_id)?.name);
  expect(isShown('backpackNormalItemTips', 'getWays')).toBe(count > 0);
  expect(client.texts('backpackNormalItemTips', 'itemList')).toHaveLength(count);
});
