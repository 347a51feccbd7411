import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { BASE_ID_ICON, ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { EWayType } from '#items/tips/TipsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { isShown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { windowOver } from '#test/support/windows';

test.each([
  [2000010, ['使用'], ['确定']],
  [1002010, ['出售'], ['确定']],
  [1000150, ['确定'], ['确定']],
  [14040010, ['出售'], ['详 情']],
  [205050, ['详情', '合成'], ['详情']],
  [33040010, ['合成'], []],
])('the tips of item %i offer what can be done in the bag, and elsewhere', async (base_id, inBag, elsewhere) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', `获得物品 ${base_id} 3`);
  const offers: string[][] = [];
  for (const wayType of [EWayType.backpack, EWayType.normal]) {
    ViewMgr.gInst().closeAllView();
    const slot = assign(new ItemSlot(), { wayType });
    slot.updateData(BackpackCtrl.gInst().gBagData()[0]);
    slot.itemClick();
    await client.wait(250, 250);
    const tips = windowOver('cityMainUi')!;
    expect(client.texts('numLabel', tips)).toEqual(['3']);
    expect(client.texts('descLabel', tips)).toHaveLength(1);
    offers.push(client.texts('btnGroup', tips));
  }
  expect(offers).toEqual([inBag, elsewhere]);
});

test.each([
  [1, []],
  [4, ['拥有：', '5000']],
])('the tips of money %i tell the balance, if there is one', async (money, owned) => {
  const client = new TestClient(new TestServer().enter());
  BackpackCtrl.gInst().showItemTips(money);
  await client.wait(250);
  expect(client.texts('numGroup', 'backpackNormalItemTips')).toEqual(owned);
});

test.each([0, 1, 2])('the tips of an item with %i get-ways', async (count) => {
  const ways = ({ link }: { link: string }) => (link ? link.split(',').length : 0);
  const { base_id } = itemConfigs.rows().find((row) => row.group === ItemGroup.material && ways(row) === count)!;
  const client = new TestClient(new TestServer().enter());
  GetWayCtrl.gInst().canAfford([BASE_ID_ICON, base_id].map((each, num) => ({ base_id: each, num })));
  await client.wait(500);
  expect(client.texts('nameLabel', 'backpackNormalItemTips')[0]).toBe(itemConfigs.row(base_id)?.name);
  expect(isShown('backpackNormalItemTips', 'getWays')).toBe(count > 0);
  expect(client.texts('itemList', 'backpackNormalItemTips')).toHaveLength(count);
});
