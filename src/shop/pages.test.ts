/*
 * Plays through the shop windows and the market with a test client that is connected to a test
 * server. The tests open a window, tap its parts and compare the texts and pictures on screen with
 * what the goods, limits and balances should give. Some also ask the server directly for its list
 * of drawn goods, to see that a purchase arrived there and not just on the page. Others feed the
 * client a reply of their own, or drop a request, to reach states that normal play would seldom
 * show.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { assign } from '#engine/assign';
import { type ViewId, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { heroBases } from '#heroes/roster/tables';
import { itemConfigs } from '#items/tables';
import { blank } from '#server/core/messages';
import { loseNextRequest } from '#test/support/asked';
import { areGrey, traits } from '#test/support/looks';
import { isShown, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, windowOver } from '#test/support/windows';
import { kfTabType, refreshShopType, shopType, tabType } from './ShopConst';
import { ShopCtrl } from './ShopCtrl';
import { shopPort } from './shopPort';

/** The player's balances. All are different, so that a number on screen tells which money it belongs to. */
// biome-ignore format: a table
const BALANCES = {
  gold: 2, hero_soul: 5, prestige: 6, exploit: 7, explore: 8, contribution: 9, artifact_soul: 16, strategy: 17, cloth: 67,
  horse_soul: 74, zl_score: 60, honour: 64, sword_door: 68, reputation: 70,
  military_exploit: 84,
};

/** The balance that each tab of the shop and of the market shows, and what else its goods cost. */
// biome-ignore format: a table
const MONEY_OF_TAB: Record<string, string> = {
  道具: '2', 将魂: '5,50重置', 远征: '7', 竞技: '6', 军团: '9', 寻宝: '8,30刷新', 时装: '67', 战马: '74',
  杂货: '2', 神兵: '16', 锦囊: '17',
  逐鹿: '60', 段位: '64', 剑门: '68', 龙战: '70', 攻城: '84',
};

test('商店, 跨服商店, 集市: each tab shows the money that it takes', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  client.act(({ role }) => assign(role, BALANCES));
  const found: Record<string, string> = {};
  const visit = async (shop: ViewId) => {
    for (const name of client.texts(shop, 'tabScroller')) {
      // Tap twice: at the first tap, the tab may still be scrolling into view.
      for (const _ of [1, 2]) await client.tap(shop, { path: 'tabScroller', text: name });
      // Joins the balance with the text of the refresh button. The hero tab, for example, gives
      // `5,50重置`, while a tab without a refresh button gives just its balance.
      found[name] = [...client.texts(shop, 'money'), ...client.texts(shop, 'refreshGroup')].join();
    }
  };
  await client.visit('shop');
  await visit('shopUi');
  ViewMgr.gInst().closeAllView();
  ShopCtrl.gInst().openShopKfUi(kfTabType.dzr);
  await client.wait(500);
  await visit('shopKfUi');
  ViewMgr.gInst().closeAllView();
  // The mock answers a single call, so it must be in place right before the window opens. The
  // first pass has already recorded the balance of the siege tab, so hiding the tab now loses
  // nothing from `found`.
  vi.spyOn(shopPort, 'isSiegeOpen').mockReturnValueOnce(false);
  ShopCtrl.gInst().openShopKfUi(kfTabType.dzr);
  await client.wait(500);
  expect(client.texts('shopKfUi', 'tabScroller')).not.toContain('攻城');
  expect(client.texts('shopKfUi', 'titleLabel')).toEqual(['跨服商店']);
  await client.visit('market');
  for (const name of ['杂货', '神兵', '锦囊']) {
    await client.tap('marketUi', { path: 'group', text: name });
    found[name] = client.texts('marketUi', 'money').join();
  }
  // The loop ended on the third tab, so that one alone must be selected.
  expect([1, 2, 3].flatMap((tab) => traits('marketUi', `tabBtn${tab}`, 'selected'))).toEqual([false, false, true]);
  // The money bar must belong to the open tab too: tapping it shows the tips of the item that the
  // third tab takes.
  await client.tap('marketUi', 'roleAssetAddGroup');
  expect(client.texts('backpackNormalItemTips', 'nameLabel')[0]).toBe(itemConfigs.row(Item.strategy)?.name);
  // The comparison covers the keys as well, so a tab that is missing or new fails the test, not
  // just one with the wrong money.
  expect(found).toEqual(MONEY_OF_TAB);
});

test.each([
  [139, 30, ['道具', '将魂', '远征', '竞技', '军团', '寻宝', '时装'], undefined],
  [140, 31, ['道具', '将魂', '远征', '竞技', '军团', '寻宝', '时装', '战马'], 'shopKfUi'],
] as const)(
  '商店, 跨服商店: which tabs there are at level %i, and at level %i',
  async (level, crossLevel, tabs, window) => {
    const client = new TestClient(new TestServer().enter(), `设等级 ${level}`);
    await client.visit('shop');
    expect(client.texts('shopUi', 'tabScroller')).toEqual(tabs);
    client.command(`设等级 ${crossLevel}`);
    ViewMgr.gInst().closeAllView();
    ShopCtrl.gInst().openShopKfUi(kfTabType.dzr);
    // At level 30, `crossShopRefusal` gives a reason and `openShopKfUi` returns before it shows
    // anything, so no window lies over the main one. At level 31 the same call opens the shop.
    expect(windowOver('mainUpUi')).toBe(window);
    expect(client.texts('shopKfUi', 'tabScroller')).toEqual(window ? ['逐鹿', '段位', '剑门', '龙战'] : []);
  },
);

test('商店: the goods tell their limit, their price and their discount', async () => {
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 30',
    '获得非绑元宝 2000',
    `获得物品 ${heroId('张郃')} 20`,
  );
  const parts = ['nameLab', 'goodNum', 'butCountLab', 'priceLabel', 'discountLabel'];
  const goods = (count: number) => client.rows('shopUi', 'shopList', count, ...parts);
  await client.visit('shop');
  // Parts that a good doesn't show are left out of its row. This good has no amount, and the last
  // one has neither a limit nor a discount.
  const first = ['招募令', '每周限购：0/20个', '2000', '5折'];
  const others = [
    ['进阶丹', '50', '每日限购：0/10个', '30', '6折'],
    ['招募令', '10', '每日限购：0/5个', '180'],
    ['小袋铜钱', '20'],
  ];
  expect(goods(5)).toEqual([first, ['名将令', '每日限购：0/5个', '110', '5折'], ...others]);
  expect(pictures('shopUi', 'shopList_moneyImg').slice(0, 3)).toEqual(['tubiao_4', 'tubiao_2', 'tubiao_2']);
  await client.tap('shopUi', 'shopList_item5_buyGroup');
  expect(client.texts('shopBatchBuyUi').slice(0, 4)).toEqual(['小袋铜钱', '单价：', '20', '购买数量：1']);
  backTo('shopUi');
  await client.tap('shopUi', 'shopList_item2_buyGroup');
  // The price reads "from 110", because it rises with the number of purchases.
  expect(client.texts('shopBatchBuyUi', 'unitList')).toEqual(['110起']);
  await client.tap('shopBatchBuyUi', 'okBtn');
  // One purchase moves the second good to its next tier: from 110 at `5折` to 176 at `8折`. The
  // other rows must stay as they were.
  expect(goods(5)).toEqual([first, ['名将令', '每日限购：1/5个', '176', '8折'], ...others]);
  // The id is shop type 101 times 1000, plus 2. One purchase has been made, so 4 more reach the
  // daily limit of 5 and the good is sold out. `quickBuy` opens no dialog.
  ShopCtrl.gInst().quickBuy(101_002, 4);
  await client.wait(250);
  const isSoldOut = (number: number) => [
    isShown('shopUi', `shopList_item${number}_yigoumai`),
    ...areGrey('shopUi', `shopList_item${number}_buyGroup`),
  ];
  // The first good is untouched. The second has both the sold-out mark and a grey button.
  expect([isSoldOut(1), isSoldOut(2)]).toEqual([
    [false, false],
    [true, true],
  ]);
  // The reply to a purchase must update the count, even if the server sends no message with the shop's counters.
  const counts = { today_buy_count: 7, total_buy_count: 7, week_buy_count: 7 };
  // The id belongs to the third good, which has a daily limit of 10, so its label must now read
  // 7/10.
  await client.hear(12101, { ...blank(12101), type: shopType.Normal, id: 101_003, ...counts });
  expect(client.texts('shopUi', 'shopList_item3_butCountLab')).toEqual(['每日限购：7/10个']);
  backTo('shopUi');
  await client.wait(500);
  await client.tap('shopUi', 'shopList_item1_buyGroup');
  await client.tap('shopBatchBuyUi', 'okBtn');
  expect(client.texts('shopUi', 'shopList_item1_butCountLab')).toEqual(['每周限购：1/20个']);
  await client.visit('expeditionShop');
  // The fragments show how many the player owns instead of a limit. The 20 of the first good were
  // granted at the start of the test.
  expect(goods(2)).toEqual([
    ['张郃碎片', '10', '拥有：20/50', '500'],
    ['黄忠碎片', '10', '拥有：0/50', '500'],
  ]);
  await client.tap('shopUi', 'shopList_item1_buyGroup');
  // The player has none of this shop's money to spend, so the message must name that money.
  expect(client.texts().filter((text) => text.endsWith('不足'))).toEqual(['战功不足']);
});

test('将魂商店: it sells what was chosen, and has other goods once it is bare', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 60', `获得物品 ${Item.heroSoul} 9999`);
  await client.visit('heroShop');
  const shop = player.request(12110, { type: refreshShopType.Hero });
  // Tells the client that every good except the one at position 2 is sold, while the server still
  // has them all for sale. The next purchase therefore empties the shop in the client's eyes.
  const list = shop.list.map((goods) => ({ ...goods, is_buy: Number(goods.pos !== 2) }));
  await client.hear(12110, { ...shop, list });
  await client.tap('shopUi', 'refreshList_item2_buyGroup');
  const chosen = shop.list.find(({ pos }) => pos === 2);
  expect(['item', 'totalList'].map((part) => client.texts('shopBatchBuyUi', part).join())).toEqual([
    String(chosen?.num),
    String(chosen?.price),
  ]);
  await client.tap('shopBatchBuyUi', 'okBtn');
  // The server has sold only the chosen good, because the altered list existed just in the client.
  expect(
    player.request(12110, { type: refreshShopType.Hero }).list.flatMap(({ pos, is_buy }) => (is_buy ? pos : [])),
  ).toEqual([2]);
  // With its last good sold, `markBought` requests the list again. The server's answer replaces
  // the altered one, so the first good is for sale again. Without that request it would still be
  // marked as sold.
  expect([1, 2].map((number) => isShown('shopUi', `refreshList_item${number}_yigoumai`))).toEqual([false, true]);

  client.command(`获得物品 ${Item.huntPoint} 9999`);
  ViewMgr.gInst().closeAllView();
  ShopCtrl.gInst().openShopUi(tabType.Treasure);
  await client.wait(1500, 500);
  // The numbers are those of `tabType`: 2 is the hero tab, which was open before, and 6 is the
  // treasure tab.
  expect([2, 6].flatMap((tab) => traits('shopUi', `tabBtn${tab}`, 'selected'))).toEqual([false, true]);
  const wares = () => client.texts('shopUi', 'refreshList_nameLab');
  // The names must be read before the tap, because the refresh replaces the goods on the page.
  const before = wares();
  await client.tap('shopUi', 'refreshGroup');
  expect(wares()).not.toEqual(before);
});

// The levels lie on both sides of `KIT_MARKET_LEVEL`, which is 56: at 55 the third tab is still
// grey.
test.each([
  [55, true],
  [56, false],
])('集市: at level %i it has its free refreshes, and a third stall that is grey: %s', async (level, isGrey) => {
  const client = new TestClient(new TestServer().enter(), `设等级 ${level}`, `获得物品 ${Item.growthPill} 3`);
  await client.visit('market');
  expect(areGrey('marketUi', 'tabBtn3')).toEqual([isGrey]);
  expect(client.texts('marketUi', 'freeTimeLab')).toEqual(['次数已满']);
  await client.tap('marketUi', 'itemGroup_item4_buyGroup');
  // The 3 that the player owns are those granted at the start. The dialog is then declined, so
  // nothing is bought before the refresh.
  expect(client.texts('aletNormalUi')[0]).toBe('是否购买进阶丹x10(拥有:3)?\n价格：500铜钱');
  await client.tap('aletNormalUi', 'noBtn');
  await client.wait(500);
  await client.tap('marketUi', 'refreshGroup');
  // Using one free refresh takes the count below its maximum, so a countdown replaces the text
  // that said it was full.
  expect(client.texts('marketUi', 'freeTimeLab')[0]).toMatch(/^01:59/);
});

test('集市: its refresh comes with its goods', async () => {
  const client = new TestClient(new TestServer().enter());
  // This has to come before the visit, so that the market opens without an answer to its request
  // for goods.
  loseNextRequest();
  await client.visit('market');
  const isThere = () => [isShown('marketUi', 'refreshGroup'), client.texts('marketUi', 'refreshGroup')];
  expect(isThere()).toEqual([false, []]);
  // This request is answered, so the goods arrive and the refresh button appears with its count of
  // free refreshes.
  ShopCtrl.gInst().send12110(refreshShopType.Spirit);
  await client.wait(250);
  expect(isThere()).toEqual([true, ['免费刷新(3/3)']]);
  loseNextRequest();
  await client.tap('marketUi', 'tabBtn2');
  // The first tab's goods have arrived, but its refresh button must not stay on screen while the
  // second tab still waits for its own.
  expect(isThere(), 'of another stall').toEqual([false, []]);
});

test('神兵集市: it marks the weapons of fielded heroes', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  await client.visit('weaponMarket');
  // Builds the names that the weapons of the main line-up have in the market: the hero's name
  // followed by `专属`.
  const fielded = HeroCtrl.gInst().reds.mainSzHeroList.map(({ base_id }) => `${heroBases.row(base_id)?.name}专属`);
  const goods = client.rows('marketUi', 'itemGroup', 9, 'nameLab', 'useMark');
  // Makes sure that at least one good is marked; otherwise the comparison below could pass with no
  // marks at all.
  expect(goods.filter(([, mark]) => mark).length).toBeGreaterThan(0);
  const anyHero = client.rows('marketUi', 'itemGroup', 9, 'nameLab', 'commonGroup').filter(([, mark]) => mark);
  expect(new Set(anyHero.flat())).toEqual(new Set(['神兵精铁', '通用']));
  // Compares all nine goods in both directions, so a missing mark fails as well as a wrong one. A
  // row without a name counts as not fielded.
  expect(goods.map(([, mark]) => mark === '上阵')).toEqual(goods.map(([name]) => fielded.includes(name ?? '')));
  await client.tap('marketUi', 'itemGroup_item3_buyGroup');
  await tapInVain(client, 'marketUi', 'okBtn', 'aletNormalUi');
  // The first attempt to confirm has no effect, so no good may be marked as sold. The purchase is
  // then repeated and goes through.
  expect(isShown('marketUi', 'itemGroup_yigoumai')).toBe(false);
  await client.tap('marketUi', 'itemGroup_item3_buyGroup');
  await client.tap('aletNormalUi', 'okBtn');
  const { list } = player.request(12110, { type: refreshShopType.Weapon });
  // On the server, only the third of the nine goods is sold. The check of the page below must
  // agree for the first four.
  expect(list.map(({ is_buy }) => is_buy)).toEqual([0, 0, 1, 0, 0, 0, 0, 0, 0]);
  backTo('marketUi');
  const soldOut = [1, 2, 3, 4].map((number) => isShown('marketUi', `itemGroup_item${number}_yigoumai`));
  expect(soldOut).toEqual([false, false, true, false]);
});
