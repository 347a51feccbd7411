/*
 * Plays fusion and conversion through the real windows, with a client connected to a test server.
 * Chat-like commands set up the account, taps drive the screen, and the checks read the visible
 * texts, icons and parts. Each test starts its own server and client, but the steps within a test
 * build on each other, so their order matters.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { loseNextRequest } from '#test/support/asked';
import { looks } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';
import type { List } from '#ui';
import { HeroCtrl } from '../roster/HeroCtrl';
import type { HeroGrowth } from '../roster/HeroData';
import { HeroFuseCtrl } from './HeroFuseCtrl';

test('铜雀台, 武将转化: it asks for what a conversion still lacks', async () => {
  const VIEW = 'heroFuseUi';
  const client = new TestClient(new TestServer().enter(), '设等级 70', '激活武将 205010 1 7', '激活武将 205040 3');
  HeroFuseCtrl.gInst().openHFuUi();
  await client.wait(500);
  // Tells which of the three parts are visible at the moment of the call. The snapshots are
  // collected in `seen` and compared together further down.
  const parts = () => shown(VIEW, 'pillGroup', 'actionGroup', 'addHint');
  const fusion = looks(VIEW);
  const seen = [parts()];
  await client.tap(VIEW, { text: '武将转化' });
  seen.push(parts());
  await client.tap(VIEW, 'list_item1_goodsItem');
  expect(client.texts(VIEW, 'cost')).toEqual(['10']);
  for (const card of [2, 3]) {
    seen.push([...parts(), ...client.texts(VIEW, 'materialLabel')]);
    await client.tap(VIEW, 'addBtn');
    await client.tap('heroFuseChoiceUi', `list_item${card}`);
    // The first round marks one card, the second two: the hero confirmed in the first round must
    // still be marked when the window opens again.
    expect(count('heroFuseChoiceUi', 'gouGroup')).toBe(card - 1);
    await client.tap('heroFuseChoiceUi', 'okBtn');
  }
  seen.push([...parts(), ...client.texts(VIEW, 'materialLabel')]);
  client.command(`获得物品 ${Item.conversionPill} 10`);
  expect([...client.texts(VIEW, 'pills'), ...icons(VIEW, 'recipe')]).toEqual([
    ...['10', 'hero/205010', 'hero/205040', 'hero/205040'],
  ]);
  await client.tap(VIEW, 'actionBtn');
  await tapInVain(client, VIEW, 'okBtn', 'aletNormalUi');
  // In order: fusion mode, conversion without a hero, then a hero with 0, 1 and 2 of its 2
  // materials. The plus sign goes away only when the material is complete.
  expect(seen).toEqual([
    ['actionGroup'],
    ['pillGroup'],
    ['pillGroup', 'actionGroup', 'addHint', '选择材料武将\n0/2'],
    ['pillGroup', 'actionGroup', 'addHint', '张飞\n1/2'],
    ['pillGroup', 'actionGroup', '张飞\n2/2'],
  ]);
  // Read now, because the steps below replace the material and with it the result.
  const result = client.texts(VIEW, 'resultPodium_nameLabel');
  client.command('激活武将 205070');
  const stars = ['heroHead', 'resultHead'].map((head) => looks(VIEW, `${head}_stars`));
  // The result must show the stars of the converted hero, not the five stars of the material.
  expect(stars[1]).toEqual(stars[0]);
  await client.tap(VIEW, 'addBtn');
  // The new hero moves the two chosen cards from places 2 and 3 to 3 and 4. Tapping them takes
  // them out, which has to come first because a choice can't mix two kinds.
  for (const card of ['list_item3', 'list_item4']) await client.tap('heroFuseChoiceUi', card);
  await client.tap('heroFuseChoiceUi', { text: '马超' });
  await client.tap('heroFuseChoiceUi', 'okBtn');
  expect([...result, ...client.texts(VIEW, 'resultPodium_nameLabel')]).toEqual(['张飞', '马超']);
  await client.tap(VIEW, 'realms_item1');
  expect(shown(VIEW, 'empty')).toEqual(['empty']);
  await client.tap(VIEW, { text: '武将融合' });
  // Back in fusion mode the screen must look just as it did at the start, with no trace of the
  // conversion.
  expect(looks(VIEW)).toEqual(fusion);
  // A hero in use can still be chosen as the one to be raised.
  const targets = find({ scope: VIEW, path: 'list' }) as List<HeroGrowth>;
  // The index counts from 0 and the names of the list items from 1, hence the `+ 1` below.
  // Scrolling first brings the item into view for the tap.
  const zhaoYun = targets.items.findIndex(({ base_id }) => base_id === 205050);
  targets.scrollToIndex(zhaoYun);
  await client.tap(VIEW, `list_item${zhaoYun + 1}_goodsItem`);
  await client.tap(VIEW, 'material1');
  await client.tap('heroFuseChoiceUi', 'list_item1');
  // The automatic choice has already put the hero into this slot, so the tap takes it out and the
  // count drops to 0.
  expect(client.texts('heroFuseChoiceUi', 'countLabel')).toEqual(['已选择：0/1']);
  backTo(VIEW);
  await client.tap(VIEW, { text: '武将转化' });
  // Converting a woken hero costs more.
  client.command('设置武将觉醒 2');
  await client.wait(500);
  await client.tap(VIEW, 'list_item1_goodsItem');
  // The cost row is looked up by wake level too: pills go up from 10 to 40 and copies from 2 to 6.
  expect(['podium_nameLabel', 'cost', 'materialLabel'].flatMap((part) => client.texts(VIEW, part))).toEqual([
    ...['神·关羽', '40', '选择材料武将\n0/6'],
  ]);
  await client.tap(VIEW, 'goAddBtn');
  expect(client.texts('welfareUi')).toContain('招兵礼包');
});

test('铜雀台, 武将转化: the result shows the new kind, even if the roster has yet to hear of it', async () => {
  const VIEW = 'heroFuseUi';
  const client = new TestClient(new TestServer().enter(), '设等级 70', '激活武将 205010 1 7', '激活武将 205040 3');
  client.command(`获得物品 ${Item.conversionPill} 10`);
  HeroFuseCtrl.gInst().openHFuUi();
  await client.wait(500);
  for (const part of [{ text: '武将转化' }, 'list_item1_goodsItem', 'addBtn']) await client.tap(VIEW, part);
  for (const part of ['list_item2', 'list_item3', 'okBtn']) await client.tap('heroFuseChoiceUi', part);
  await client.tap(VIEW, 'actionBtn');
  // Must stand between the opening of the dialog and its confirmation, so that the request lost is
  // the conversion itself. The reply is then supplied by hand, while the roster still holds the
  // old hero.
  loseNextRequest();
  await client.tap('aletNormalUi', 'okBtn');
  await client.hear(20048, { res: 1, msg: '' });
  const sides = ['before', 'after'].map((side) => client.texts('heroTranSuccessUi', `${side}_nameLabel`));
  expect(sides).toEqual([['关羽'], ['张飞']]);
});

test('铜雀台, 武将融合: each fusion raises whom it shows', async () => {
  const [VIEW, CHOICE] = ['heroFuseUi', 'heroFuseChoiceUi'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 70', '激活武将 204010 6', '激活武将 204020 9');
  client.command('激活武将 203010 12');
  HeroFuseCtrl.gInst().openHFuUi();
  await client.wait(500);
  const targets = find({ scope: VIEW, path: 'list' }) as List<HeroGrowth>;
  const later = targets.items.findIndex(({ base_id, star }) => base_id === 204010 && star === 6);
  targets.scrollToIndex(later);
  // Another target is shown first, so the fusions below also prove that the screen follows the
  // card tapped last.
  await client.tap(VIEW, `list_item${later + 1}_goodsItem`);
  targets.scrollToIndex(0);
  const raised: string[][] = [];
  for (const target of [1, 2]) {
    await client.tap(VIEW, `list_item${target}_goodsItem`);
    // The third slot takes random heroes, which the automatic choice on the bench leaves empty.
    // The button in the window fills it.
    await client.tap(VIEW, 'material3');
    for (const part of ['autoBtn', 'okBtn']) await client.tap(CHOICE, part);
    // Neither a second tap on the same card nor a refusal clears the chosen material.
    await client.tap(VIEW, `list_item${target}_goodsItem`);
    await tapInVain(client, VIEW, 'actionBtn');
    await client.tap(VIEW, 'actionBtn');
    // The effect has to end before the next round, since a burn that starts during another is
    // refused with a tip.
    await client.wait(4000, 500);
    backTo(VIEW);
    const heroes = HeroCtrl.gInst().getHeroDataByRealm();
    // 赵云 has five stars without any fusion here, so he is left out.
    raised.push(heroes.flatMap(({ name, star }) => (star === 5 && name !== '赵云' ? name : [])));
  }
  // The snapshots add up: the second still contains the hero raised in the first round.
  expect(raised).toEqual([['魏延'], ['魏延', '庞统']]);
});
