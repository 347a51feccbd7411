/*
 * Plays through the office in one long test: swap, shop, item tips, odds, summon, and the daily
 * limit. A `TestClient` taps the real windows, and the results are read from the texts on screen,
 * the player's items and the recorded requests. The steps depend on their order, since each one
 * works with the items and the selection that the earlier ones left.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { ViewMgr } from '#framework';
import { ECjType } from '#recharge/RechargeConst';
import { lastAsked, requests } from '#test/support/asked';
import { find } from '#test/support/page/find';
import { count, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';
import type { List } from '#ui';
import { GnrlConst, OfficePage } from './GnrlConst';
import { GnrlCtrl } from './GnrlCtrl';

test('将军府, 武将置换, 招贤纳士: it swaps a lesser hero for less, and keeps the tokens of who has summoned enough', async () => {
  const VIEW = 'generalOfficeSystemUi';
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 30', '激活武将 205040', '激活武将 204010');
  // Just enough for what follows: two swaps at 20 use up the 40 swap jade, and one of the two
  // tokens remains after the summon.
  client.command(`获得物品 ${Item.summons} 2`, `获得物品 ${Item.swapJade} 40`);
  GnrlCtrl.gInst().openMainUi(OfficePage.swap);
  await client.wait(500);
  const prices: string[] = [];
  for (const card of [1, 2]) {
    await client.tap(VIEW, `goodsList_item${card}`);
    prices.push(...['leftItem_nameLabel', 'costLabel'].flatMap((part) => client.texts(VIEW, part)));
  }
  // The two prices are those of stars 5 and 4 in `ZHCS_SGC`. The second card stays selected, so
  // the swaps below cost 20 each.
  expect(prices).toEqual(['张飞', '100', '魏延', '20']);
  // The first swap is dropped, and the second one is kept.
  for (const answer of ['quxiaoBtn', 'baocunBtn']) {
    // In the second round this also proves that dropping the first swap left the hero as it was.
    expect([shown(VIEW, 'quxiaoBtn', 'hint'), client.texts(VIEW, 'goodsList_nameLabel')]).toEqual([
      [],
      ['张飞', '魏延'],
    ]);
    await client.tap(VIEW, 'zhihuanBtn');
    await client.tap(VIEW, answer);
  }
  // The kept hero has taken the place of the second card, and the first card is unchanged.
  expect(client.texts(VIEW, 'goodsList_nameLabel')).toEqual(['张飞', ...client.texts(VIEW, 'leftItem_nameLabel')]);
  await client.tap(VIEW, 'goodsList_item1');
  // The page accepts a tap again, which `clickHeroItem` refuses while a swap awaits its answer.
  expect(client.texts(VIEW, 'leftItem_nameLabel')).toEqual(['张飞']);
  // 40 - 20 - 20 = 0, so the dropped swap was paid for as well.
  expect(player.owned(GnrlConst.ZHYID_SGC)).toBe(0);
  const isEmpty = [];
  for (const realm of [4, 0]) {
    await client.tap(VIEW, `typeGroup_item${realm}`);
    isEmpty.push(count(VIEW, 'empty'));
  }
  // The player has no hero to swap from realm 4, while realm 0 lists all realms.
  expect(isEmpty).toEqual([1, 0]);
  await client.tap(VIEW, 'shopBtn');
  expect(client.texts('gnrlShop', 'goodsList_item1')).toEqual(['5星随机碎片', '50', '25']);
  const goods = find({ scope: 'gnrlShop', path: 'goodsList' }) as List<unknown>;
  const all = goods.items.length;
  await client.tap('gnrlShop', 'typeGroup_item1');
  expect(goods.items.length).toBeLessThan(all);
  backTo(VIEW);
  for (const [purse, item] of ['招贤令', '置换玉', '玉璧'].entries()) {
    await client.tap(VIEW, `purse${purse + 1}`);
    expect(client.texts('backpackNormalItemTips')).toContain(item);
    backTo(VIEW);
  }
  await client.tap(VIEW, { text: '招贤纳士' });
  expect(client.texts(VIEW, 'numLabel')).toEqual(['1']);
  expect(pictures(VIEW, 'realmImg')).toEqual(['wei', 'shu', 'wu', 'qun'].map((realm) => `jjf_icon_zy${realm}`));
  await client.tap(VIEW, 'btnGroup_item2_lookBtn');
  // The buttons count from 0, so item 2 belongs to realm 3.
  expect(client.texts('oddsUi').slice(4, 7)).toEqual(['50', '周瑜', '1.25%']);
  backTo(VIEW);
  for (const part of ['btnGroup_item1_realmGroup', 'btnGroup_item0_realmGroup', 'zhaohuanBtn'])
    await client.tap(VIEW, part);
  // Of the two realms tapped, the last one counts: item 0 is realm 1. The summon has taken one of
  // the two tokens.
  expect([client.texts(VIEW, 'purse1'), lastAsked(30301)]).toEqual([['1'], { realm_id: 1 }]);
  // A player who leaves during the animation still sees the reward.
  ViewMgr.gInst().closeView(VIEW);
  await client.wait(500);
  expect(isOpen('backpackGetAwardTipsUi')).toBe(true);
  ViewMgr.gInst().closeAllView();
  GnrlCtrl.gInst().openMainUi();
  await client.wait(500);
  // The label has the form "a/b". Reading the limit from it keeps the test independent of the
  // configured number.
  const [, most] = client.texts(VIEW, 'cp0').join().split('/');
  client.command(`设今日抽取次数 ${ECjType.jjf} ${most}`);
  await client.tap(VIEW, 'btnGroup_item0_realmGroup');
  await client.tap(VIEW, 'zhaohuanBtn');
  // The request was stopped before it was sent, so the second token is still there.
  expect([client.texts().at(-1), player.owned(GnrlConst.ZXLID_SGC)]).toEqual(['今日剩余次数不足', 1]);
  // The reward popup's button summons from the same realm as the last summon.
  client.command(`设今日抽取次数 ${ECjType.jjf} 0`);
  const ctrl = GnrlCtrl.gInst();
  for (const realm of [1, 2]) ctrl.send30301(realm);
  ctrl.clickAgain();
  const summons = requests().mock.calls.filter(([id]) => id === 30301);
  // Realm 1 was requested before realm 2, so repeating the first realm instead of the last would
  // fail here.
  expect(summons.slice(-2).map(([, record]) => record)).toEqual([{ realm_id: 2 }, { realm_id: 2 }]);
});
