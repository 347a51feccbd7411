/*
 * Plays through the bag window as a player would, and checks where its tabs, dots and buttons
 * lead. Console commands such as 清空背包 and 获得物品 set up the bag, then taps on named parts drive the
 * window, and the tests read texts, dots or recorded requests. The last two tests skip the window
 * and ask the controller directly how items are sorted into pages and ordered.
 */
import { expect, test } from 'vitest';
import { horses } from '#content/heroes/horse/horses.data';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { rowNamed } from '#content/kit/rowNamed';
import { type BagItem, EItemType } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { requests } from '#test/support/asked';
import { looks } from '#test/support/looks';
import { isShown, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test('背包: fragments of heroes for whom there is no room lead to more of it', async () => {
  // The 50 pieces make the fragment ready to combine, while the activated heroes take up the room
  // that the new hero would need.
  const client = new TestClient(
    new TestServer().enter(),
    '清空背包',
    `获得物品 ${heroId('赵云')} 50`,
    `激活武将 ${heroId('魏军谋士')} 150`,
  );
  await client.visit('bag');
  await client.tap('backpackSystemUi', { path: 'tabList', text: '碎 片' });
  await client.tap('backpackSystemUi', 'itemGroup_item1_slot');
  await client.tap('backpackDebrisTipsUi', 'hechengBtn');
  expect(client.texts('aletNormalUi')).toContain('前往扩充');
  // Recruiting runs into the same limit, and here the button of the alert is followed to the
  // window that sells more places.
  await client.visit('recruit');
  await client.tap('recruitUi', 'freeBtn1');
  await client.tap('aletNormalUi', { text: '前往扩充' });
  expect(client.texts().join()).toContain('扩充5个武将位置');
});

test('背包: a tab has a dot for each of its reasons', async () => {
  const { base_id } = itemConfigs.rows().find(({ group }) => group === ItemGroup.horseFragment)!;
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 140', `获得物品 ${base_id} 100`);
  await client.visit('bag');
  expect(client.redTabs('backpackSystemUi')).toEqual(['战 马']);
  await client.tap('backpackSystemUi', { path: 'tabList', text: '战 马' });
  // This is read before the handbook has anything to claim, so the last check proves that the dot
  // comes from the pair of horses and not from the fragments.
  const before = isShown('backpackSystemUi', 'rightRed');
  client.command(`获得物品 ${Item.horseBox}`);
  // The sub-tab's dot is listed before those of the main tabs. The box adds the dot on 道 具, while
  // the fragments still light the other two.
  expect(client.redTabs('backpackSystemUi')).toEqual(['战马碎片', '道 具', '战 马']);
  // With these two horses, the player can claim a pair in the handbook.
  client.command(...['黄骠', '青骢'].map((name) => `获得物品 ${rowNamed(horses, name).id}`));
  await client.wait(500);
  expect([before, isShown('backpackSystemUi', 'rightRed')]).toEqual([false, true]);
});

test.each([
  ['小袋铜钱', Item.coinBag, 17008, { quantity: 1 }],
  ['吉庆红包', Item.redPacket, 31704, { mark: '' }],
])('背包: a single %s is used at once', async (_, base_id, request, record) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 60', `获得物品 ${base_id} 1`);
  // The id is read before the tap, because using the single item empties the bag.
  const [{ id }] = BackpackCtrl.gInst().gBagData() as [BagItem];
  await client.visit('bag');
  await client.tap('backpackSystemUi', 'itemGroup_item1_slot');
  await client.tap('backpackNormalItemTips', 'useBtn');
  // The two requests name the stack differently: 17008 has it as `id`, 31704 as `item_id`. With
  // only 1 piece, neither item goes through the batch window.
  const held = request === 17008 ? { id } : { item_id: id };
  expect(requests()).toHaveBeenCalledWith(request, { ...held, ...record });
  expect(BackpackCtrl.gInst().gBagData()).toEqual([]);
});

test('背包: beneath each page are the ways on', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await client.visit('bag');
  const BAG = 'backpackSystemUi';
  const found: Record<string, string[]> = {};
  // The order matters: 宝 器 is a sub-tab of 装 备 and can only be tapped right after it. 道 具 comes
  // last, so the final check finds it selected after the switches.
  for (const page of ['装 备', '宝 器', '碎 片', '战 马', '神 兵', '锦 囊', '玉 石', '道 具']) {
    await client.tap(BAG, { path: page === '宝 器' ? 'subTabs' : 'tabList', text: page });
    const buttons = shown(BAG, 'btnGroup_leftBtn', 'btnGroup_rightBtn');
    // The captions come first, followed by the windows that the visible buttons open.
    found[page] = [...client.texts(BAG, 'btnGroup'), ...(await client.ways(BAG, ...buttons))];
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
  expect(looks(BAG, 'tabList')).toContain('道 具 tabOn');
});

test('背包: each kind of thing lies on its own page', () => {
  const groups = [...new Set(itemConfigs.rows().map(({ group }) => group))].filter(
    (group) => group !== ItemGroup.money,
  );
  // The first table row of each group stands for the whole group, so one item per group other than
  // money is put into the bag.
  const one = groups.map((group) => `获得物品 ${itemConfigs.rows().find((row) => row.group === group)?.base_id}`);
  new TestClient(new TestServer().enter(), '清空背包', '设等级 140', ...one);
  const names = (page: EItemType) =>
    BackpackCtrl.gInst()
      .getGoodsByType(page)
      .map(({ base_id }) => itemConfigs.row(base_id)?.name);
  // The large item page is only counted, and the other pages are compared by name. Since they are
  // taken from `EItemType` itself, a new kind fails this test until its items are listed here.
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

test('背包: the most precious things come first', () => {
  const server = new TestServer();
  // The items are given in a first session, and the client then enters the same server anew, so
  // the order is that of a freshly loaded bag.
  server.enter('tester', '清空背包', `获得物品 ${Item.heroOrder} 1`, `获得物品 ${Item.coinBag} 1`);
  new TestClient(server.enter());
  expect(
    BackpackCtrl.gInst()
      .getGoodsByType(EItemType.item)
      .map(({ base_id }) => base_id),
  ).toEqual([Item.heroOrder, Item.coinBag]);
});
