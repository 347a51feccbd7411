import { expect, test } from 'vitest';
import { type BagItem, EItemType } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { blank } from '#server/core/messages';
import { loseNextRequest, requests } from '#test/support/asked';
import { traits } from '#test/support/looks';
import { isShown, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';

test('fragments of heroes for whom there is no room lead to more of it', async () => {
  const client = new TestClient(new TestServer().enter(), '清空背包', '获得物品 205050 50', '激活武将 101010 150');
  await client.visit('bag');
  await client.tap({ path: 'tabList', text: '碎 片' }, 'backpackSystemUi');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  await client.tap('hechengBtn', 'backpackDebrisTipsUi');
  expect(client.texts('', 'aletNormalUi')).toContain('前往扩充');
  await client.visit('recruit');
  await client.tap('freeBtn1', 'recruitUi');
  await client.tap({ text: '前往扩充' }, 'aletNormalUi');
  expect(client.texts().join()).toContain('扩充5个武将位置');
});

test('fragments for one hero make it at once, and those for two ask how many', async () => {
  const client = new TestClient(new TestServer().enter(), '清空背包', '获得物品 205050 100', '获得物品 105010 49');
  const compound = async () => {
    await client.visit('bag');
    await client.tap({ path: 'tabList', text: '碎 片' }, 'backpackSystemUi');
    await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
    await client.tap('hechengBtn', 'backpackDebrisTipsUi');
  };
  await compound();
  expect(client.texts('progress', 'backpackDebrisCompoundUi')).toEqual(['100/50']);
  expect(client.texts('countBar', 'backpackDebrisCompoundUi')).toContain('2');
  const marks = ['item1_spImg', 'item1_redImg', 'item2_redImg'];
  expect(marks.map((mark) => isShown('backpackSystemUi', `itemGroup_${mark}`))).toEqual([true, true, false]);
  expect(client.texts('itemGroup', 'backpackSystemUi')).toEqual(['100/50', '49/50']);
  backTo('backpackSystemUi');
  await client.tap('itemGroup_item2_slot', 'backpackSystemUi');
  await client.tap('hechengBtn', 'backpackDebrisTipsUi');
  expect(client.texts().at(-1)).toBe('数量不足');
  client.command('清空背包', '获得物品 205050 99');
  await compound();
  await client.wait(1000);
  expect(client.texts('item1', 'backpackGetAwardTipsUi')).toEqual(['赵云']);
  expect(isShown('backpackGetAwardTipsUi', 'spImg')).toBe(false);
  await client.tap('item1_item', 'backpackGetAwardTipsUi');
  expect(client.texts('', 'heroTips').slice(0, 2)).toEqual(['Lv.1', '赵云']);

  // What is left leads to more.
  client.command('设等级 60');
  await client.visit('bag');
  await client.tap({ path: 'tabList', text: '碎 片' }, 'backpackSystemUi');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  for (const part of ['getWayBtn', 'itemList_item1']) await client.tap(part, 'backpackDebrisTipsUi');
  expect(isOpen('backpackDebrisTipsUi')).toBe(false);

  // As many horses are made as were asked for.
  client.command('清空背包', '设等级 140', '获得物品 32000201 40');
  await client.visit('bag');
  for (const text of ['战 马', '战马碎片']) await client.tap({ text }, 'backpackSystemUi');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  await client.tap('hechengBtn', 'backpackDebrisTipsUi');
  await client.tap('okBtn', 'backpackDebrisCompoundUi');
  expect(BackpackCtrl.gInst().gBItemByGrp(ItemGroup.horse)).toHaveLength(2);
});

test('a tab of the bag has a dot for each of its reasons', async () => {
  const { base_id } = itemConfigs.rows().find(({ group }) => group === ItemGroup.horseFragment)!;
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 140', `获得物品 ${base_id} 100`);
  await client.visit('bag');
  expect(client.redTabs('backpackSystemUi')).toEqual(['战 马']);
  await client.tap({ path: 'tabList', text: '战 马' }, 'backpackSystemUi');
  const before = isShown('backpackSystemUi', 'rightRed');
  client.command('获得物品 1005010');
  expect(client.redTabs('backpackSystemUi')).toEqual(['战马碎片', '道 具', '战 马']);
  // A pair for the handbook.
  client.command('获得物品 31000201', '获得物品 31000202');
  await client.wait(500);
  expect([before, isShown('backpackSystemUi', 'rightRed')]).toEqual([false, true]);
});

test.each([
  [2000010, 17008, { quantity: 1 }],
  [27000010, 31704, { mark: '' }],
])('a single piece of item %i is used at once', async (base_id, request, record) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 60', `获得物品 ${base_id} 1`);
  const [{ id }] = BackpackCtrl.gInst().gBagData() as [BagItem];
  await client.visit('bag');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  await client.tap('useBtn', 'backpackNormalItemTips');
  const held = request === 17008 ? { id } : { item_id: id };
  expect(requests()).toHaveBeenCalledWith(request, { ...held, ...record });
  expect(BackpackCtrl.gInst().gBagData()).toEqual([]);
});

test('beneath each page of the bag are the ways on', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await client.visit('bag');
  const BAG = 'backpackSystemUi';
  const found: Record<string, string[]> = {};
  for (const page of ['装 备', '宝 器', '碎 片', '战 马', '神 兵', '锦 囊', '玉 石', '道 具']) {
    await client.tap({ path: page === '宝 器' ? 'subTabs' : 'tabList', text: page }, BAG);
    const buttons = shown(BAG, 'btnGroup_leftBtn', 'btnGroup_rightBtn');
    found[page] = [...client.texts('btnGroup', BAG), ...(await client.ways(BAG, ...buttons))];
  }
  expect(found).toEqual({
    '装 备': ['一键出售', 'backpackSellSettingUi'],
    '宝 器': ['分 解', '合 成', 'resolveSystemUi', 'combSystemUi'],
    '碎 片': [],
    '战 马': ['战马重生', '战马图鉴', 'gAResUi', 'hrsBookUi'],
    '神 兵': [],
    '锦 囊': ['一键出售', '锦囊图鉴', 'sellSilk', 'heroSilkBookSystemUi'],
    '玉 石': ['玉石图鉴', 'ysBkui'],
    '道 具': [],
  });
});

test('each kind of thing lies on its own page of the bag', () => {
  const groups = [...new Set(itemConfigs.rows().map(({ group }) => group))].filter(
    (group) => group !== ItemGroup.money,
  );
  const one = groups.map((group) => `获得物品 ${itemConfigs.rows().find((row) => row.group === group)?.base_id}`);
  new TestClient(new TestServer().enter(), '清空背包', '设等级 140', ...one);
  const names = (page: EItemType) =>
    BackpackCtrl.gInst()
      .getGoodsByType(page)
      .map(({ base_id }) => itemConfigs.row(base_id)?.name);
  const { item, ...pages } = EItemType;
  expect(names(item)).toHaveLength(13);
  expect(Object.fromEntries(Object.entries(pages).map(([name, page]) => [name, names(page)]))).toEqual({
    equip: ['乡勇刀'],
    seal: ['魏·校尉铜印'],
    debris: ['神器随机碎片', '3星随机碎片'],
    shenbing: ['冢虎羽扇'],
    silkbag: ['厉兵秣马'],
    ys: ['生命玉髓', '生命璞玉'],
    hrs: ['黄骠'],
    hrschip: ['黄骠碎片'],
  });
});

test('the bag lists the most precious things first', () => {
  const server = new TestServer();
  server.enter('tester', '清空背包', '获得物品 1000080 1', '获得物品 2000010 1');
  new TestClient(server.enter());
  expect(
    BackpackCtrl.gInst()
      .getGoodsByType(EItemType.item)
      .map(({ base_id }) => base_id),
  ).toEqual([1000080, 2000010]);
});

test.each([
  [2000010, 'backpackBatchUseUi', '2'],
  [2000130, 'backpackGiftSelectUi', '1'],
] as const)('of two pieces of item %i the dialog %s offers to use %s', async (base_id, dialog, count) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', `获得物品 ${base_id} 2`);
  await client.visit('bag');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  if (dialog === 'backpackBatchUseUi') await client.tap('useBtn', 'backpackNormalItemTips');
  expect(client.texts('countBar', dialog)).toEqual(['-10', count, '+10']);
  if (dialog === 'backpackBatchUseUi') return;
  const realms: (string | undefined)[] = [];
  for (const realm of [4, 3, 2, 1]) {
    await client.tap(`realms_item${realm}`, dialog);
    realms.push(client.texts('choices_nameLabel', dialog)[0]);
  }
  expect(realms).toEqual(['董卓碎片', '孙策碎片', '关羽碎片', '司马懿碎片']);
  for (const part of ['btn3', 'choices_item1_cbox', 'choices_item2_cbox']) await client.tap(part, dialog);
  // A refusal leaves the choice as it is.
  loseNextRequest();
  await client.tap('okBtn', dialog);
  await client.hear(17037, { ...blank(17037), res: 0 });
  expect(traits(dialog, 'choices_cbox', 'selected').slice(0, 2)).toEqual([false, true]);
  await client.tap('okBtn', dialog);
  expect(BackpackCtrl.gInst().gBItemByGrp(ItemGroup.gift)).toEqual([]);
});
