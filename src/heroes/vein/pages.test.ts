/*
 * Plays through the dragon vein from the player's side, with a `TestServer` that answers and a
 * `TestClient` that taps and reads the views. The first test covers what lent gear looks like and
 * which buttons refuse to raise it. The second covers a vein that isn't active yet and the price
 * of its slots, and the third activation, levels, seats, cooldowns and resets. Steps within a test
 * build on each other: money, stones and seats carry over, so their order matters.
 */
import { expect, test } from 'vitest';
import { treasureId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { EActType } from '#hub/city/NCityConst';
import { EWayType } from '#items/tips/TipsConst';
import { NetMgr } from '#net/NetMgr';
import { getTipsNetDt } from '#office/details/tipsRecord';
import { GnrlCtrl } from '#office/GnrlCtrl';
import { DAY } from '#server/core';
import { vein } from '#server/heroes/vein/veinState';
import { lastAsked } from '#test/support/asked';
import { hasSideDot, showCity } from '#test/support/city';
import { heroNamed, openHero } from '#test/support/heroes';
import { areGrey } from '#test/support/looks';
import { count, icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, isOpen } from '#test/support/windows';
import { HeroCtrl } from '../roster/HeroCtrl';
import { TipsCtrl } from '../tips/TipsCtrl';

const MAIN = 'heroMainUi';
const VEIN = 'dgnUi';

test('龙脉: what it lends cannot be raised on the hero, but refined', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const hero = player.request(20001, { id: heroNamed('关羽').id });
  const lent = { pos: 1, dragon_seal_lev: 77, dragon_destiny_lev: 55 };
  // Only the client hears of the loan. The same hero is sent again without it further down, which
  // takes the loan back.
  await client.hear(20001, { ...hero, dragon_slot: 2, dragon_seal_list: [lent] });
  await openHero(client, '关羽', 'equipui');
  expect(client.texts(MAIN, 'sealItem0')).toEqual(['+1', '+77', '命55']);
  await client.tap(MAIN, 'sealItem0');
  expect([1, 2, 3].flatMap((track) => areGrey('sealTips', `raise${track}_btn`))).toEqual([true, false, true]);
  await client.hear(20001, hero);
  const { weapon_list, seal_list } = heroNamed('关羽');
  const wayType = EWayType.hero_equip;
  // The hero has no loan any more, so the grey buttons below come from `isNotStreng` alone.
  TipsCtrl.gInst().showShenBingTips({ item: weapon_list[0]!, wayType, isNotStreng: true });
  TipsCtrl.gInst().showSealTips({ item: seal_list[0]!, wayType, isNotStreng: true });
  await client.wait(500);
  expect(areGrey('shenBingTips', 'strengBtn')).toEqual([true]);
  expect([1, 2, 3].flatMap((track) => areGrey('sealTips', `raise${track}_btn`))).toEqual([true, false, true]);
  await client.tap('sealTips', 'raise1_btn');
  expect(client.texts().at(-1)).toBe('龙脉共享中的宝器不能强化');
  const dgnSealList = [{ dgnSealPos: 1, dgnSealLev: 77, dgnDesLev: 0 }];
  GnrlCtrl.gInst().openHeroTips(getTipsNetDt({ ...heroNamed('关羽'), dgnSealList, dgnSbLev: 88 }));
  await client.wait(500);
  expect(client.texts('heroTips', 'sealItem1')).toContain('+77');
  expect(client.texts('heroTips', 'shenBingItem')).toContain('+88');
  await client.tap('heroTips', { text: '战马' });
  expect(count('heroTips', 'page_slot')).toBe(2);
  // Lent equipment is marked, and the hero's own equipment isn't.
  await openHero(client, '关羽', 'equipui');
  // The hero's own four pieces serve as the lent list in the first round, and an empty list in the
  // second, which gives 4 marks and then 0.
  const marks = [heroNamed('关羽').eqm_list, []].map((dgnEequipLs) => {
    HeroCtrl.gInst().amend(() => ({ dgnEequipLs }));
    return count(MAIN, 'ggImg');
  });
  expect(marks).toEqual([4, 0]);
});

/**
 * Names the visible ones of three parts. Comparing with a list of one name also proves that the
 * other two are hidden.
 */
const veinParts = () => shown(VEIN, 'hintGroup', 'activateBtn', 'levelPanel');

test('龙脉: a young one says what it waits for, and leads to heroes for it', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 160');
  for (const [button, view] of [
    ['recruitBtn', 'recruitUi'],
    ['officeBtn', 'generalOfficeSystemUi'],
  ] as const) {
    await client.show(VEIN);
    expect([veinParts(), client.texts(VEIN, 'hintGroup')]).toEqual([['hintGroup'], ['六名使者都达到140级可激活龙脉']]);
    await client.tap(VEIN, 'slotList_item1');
    await client.tap('dgnSel', button);
    expect(isOpen(view)).toBe(true);
  }
  expect(await client.ways(VEIN, 'pathBtn', 'helpBtn')).toEqual(['backpackNormalItemTips', 'stringTips']);
  // The first round has no stones, so the question offers gold instead. The second has exactly the
  // 20 stones needed, which also lights the city's red dot. Only the question of the second round
  // is confirmed.
  for (const [command, question] of [
    ['清空背包', '龙脉石不足20个，是否改用200元宝解锁该槽位？'],
    [`获得物品 ${Item.veinStone} 20`, '是否消耗20个龙脉石解锁该槽位？'],
  ] as const) {
    client.command(command);
    expect(hasSideDot(EActType.dgn)).toBe(command !== '清空背包');
    await client.show(VEIN);
    await client.tap(VEIN, 'addBtn');
    expect(client.texts('aletNormalUi')).toContain(question);
  }
  // Once the player has unlocked a slot, the next one costs more.
  await client.tap('aletNormalUi', 'okBtn');
  // The 20 stones are spent and the next slot costs 40, so nothing is affordable and the dot goes
  // out.
  expect(hasSideDot(EActType.dgn)).toBe(false);
  await client.tap(VEIN, 'addBtn');
  expect(client.texts('aletNormalUi')).toContain('龙脉石不足40个，是否改用400元宝解锁该槽位？');
  // A player who can't pay gets no slot.
  const slots = client.texts(VEIN, 'countLabel');
  await client.tap('aletNormalUi', 'okBtn');
  expect(client.texts(VEIN, 'countLabel')).toEqual(slots);
});

test('龙脉: an activated one rises to its cap, and keeps its envoys from a reset', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  await client.show(VEIN);
  expect(veinParts()).toEqual(['activateBtn']);
  expect(['levLabel', 'lbLv'].flatMap((part) => client.texts(VEIN, part))).toEqual([
    ...['龙脉等级：185', '300级', '255级', '255级', '185级', '185级', '185级'],
  ]);
  await client.tap(VEIN, 'gpMod3');
  expect(client.texts(MAIN, 'nameLabel')[0]).toBe('张飞');
  backTo(VEIN);
  await client.tap(VEIN, 'activateBtn');
  await client.tap('aletNormalUi', 'okBtn');
  await client.wait(3000, 500);
  // Four different heroes make it visible which id feeds which line. The shared values come from
  // this record, but names and levels are looked up in the client's own heroes, which is why 赵云
  // appears with level 1.
  const lent = {
    ...player.request(12601),
    weapon_hero_id: heroNamed('刘备').id,
    seal_hero_id: heroNamed('赵云').id,
    destiny_hero_id: heroNamed('周瑜').id,
  };
  await client.hear(12601, lent);
  await client.tap(VEIN, 'shareBtn');
  expect(client.texts('dngTips', 'linesLabel')[0]?.split('\n')).toEqual([
    '装备共享：红色1星（取自300级神·关羽）',
    '神兵共享：10级（取自255级刘备）',
    '宝器强化共享：19级（取自1级赵云）',
    '宝器命格共享：橙色0级（取自185级周瑜）',
  ]);
  backTo(VEIN);
  // If the player confirms without having picked a hero, nothing happens.
  await client.tap(VEIN, 'slotList_item1');
  await client.tap('dgnSel', 'okBtn');
  expect(client.texts(VEIN, 'countLabel')).toEqual(['6/8']);
  const costs: string[][] = [];
  // The cap is 300, so 299 is the last level with a price. At 300 the cost list is empty, and an
  // empty list never counts as affordable, so the last entry of `costs` has neither prices nor
  // `levRed`.
  for (const [level, caption] of [
    [200, '升 级'],
    [299, '升 级'],
    [300, '已达上限'],
  ] as const) {
    // This changes the level on the server only. The client learns of it from the reply to the
    // 12601 request that follows.
    client.act((self) => {
      vein.of(self).level = level;
    });
    NetMgr.gInst().sendMsg(12601);
    await client.wait(300);
    expect([veinParts(), client.texts(VEIN, 'levUpBtn')]).toEqual([['levelPanel'], [caption]]);
    costs.push([...client.texts(VEIN, 'costGroup'), ...shown(VEIN, 'levRed')]);
    client.command('一键全清元宝、铜钱');
    expect(shown(VEIN, 'levRed')).toEqual([]);
    // Without this refill the next round couldn't show `levRed`, as the money has just been taken
    // away.
    client.command('获得非绑元宝 1000', '获得非绑铜钱 9000000');
  }
  expect(costs).toEqual([['38.4万', '57.6万', '4', 'levRed'], ['117.7万', '176.5万', '6', 'levRed'], []]);
  for (const [hero, reason] of [
    ['赵云', '1级武将无需重置'],
    ['周瑜', '龙脉槽位中的武将无法重置'],
  ] as const) {
    HeroCtrl.gInst().sacrifice.opRsetUi(heroNamed(hero));
    await client.wait(500);
    expect(client.texts().at(-1)).toBe(reason);
  }
  // If the vein's levels are higher than those of a hero who isn't an envoy, the vein lends them to the hero.
  client.command(`获得物品 ${treasureId(1, 1, 4)}`);
  HeroCtrl.gInst().equipment.puOnEquipByHero(heroNamed('典韦').id);
  await client.show(VEIN);
  for (const part of ['slotList_item1', { text: '典韦' }, { text: '确定' }]) await client.tap('stage', part);
  // Each level line shows the higher of the hero's own and the lent level, so 0 becomes 19.
  // Without a weapon there is nothing to lift, and the line says "无" and "未共享". Equipment of the
  // hero's own stays as it is.
  expect(client.texts('dgnRslt', 'lines')).toEqual([
    ...['等级', '1级', '100级', '装备品质', '自身装备', '自身装备', '神兵等级', '无', '未共享'],
    ...['宝器强化', '0级', '19级', '宝器命格', '红色0级', '红色0级'],
    ...['战鼓强化', '0级', '19级', '战鼓命格', '红色0级', '红色0级'],
  ]);
  backTo(VEIN);
  expect(icons(VEIN, 'slotList')).toEqual(['hero/105140']);
  // A push only names the slots that have changed, so the others must stay as they are.
  await client.hear(12603, { slot_hero_list: [] });
  expect(client.texts(VEIN, 'countLabel')).toEqual(['7/8']);
  client.act((self) => {
    vein.of(self).level = 200;
  });
  NetMgr.gInst().sendMsg(12601);
  await client.wait(300);
  await tapInVain(client, VEIN, 'levUpBtn');
  // After an envoy has left, the seat cools down for a day. For gold it can be filled again at once.
  const marks = ['cdGroup', 'addImg', 'red'].map((part) => `envoyList_item1_${part}`);
  // Every round taps the same seat, and each one depends on the last: the envoy leaves, gold ends
  // the cooldown, a hero is seated, and that hero leaves again. `shows` lists the marks expected
  // on the seat after the round's taps.
  for (const [view, says, shows, ...parts] of [
    ['dgnDmt', '红色1星', marks.slice(0, 1), 'okBtn'],
    ['aletNormalUi', '是否消耗100元宝立即结束冷却？', marks.slice(1), 'okBtn'],
    ['dgnSel', '选择龙脉使者', [], 'heroList_item2', 'heroList_item1', 'okBtn'],
    ['dgnDmt', '红色1星', marks.slice(0, 1), 'okBtn'],
  ] as const) {
    await client.tap(VEIN, 'envoyList_item1');
    expect(client.texts(view)).toContain(says);
    if (view === 'dgnDmt') expect(icons(view, 'window')).toEqual(Array(2).fill('herocard/205010'));
    // The hero picker doesn't list heroes who have a seat. All the heroes that it does list are at level 1, except the
    // former envoy.
    const free = ['item1_nameLabel', 'item2_goodNum'].flatMap((part) => client.texts('dgnSel', `heroList_${part}`));
    for (const part of parts) await client.tap(view, part);
    expect(shown(VEIN, ...marks)).toEqual(shows);
    if (view === 'dgnSel') {
      // The second hero is tapped before the first, and the request names the first, so the last
      // pick counts.
      expect([free, lastAsked(12606)]).toEqual([['神·关羽', 'Lv.1'], { index: 1, hero_id: heroNamed('关羽').id }]);
      // For an envoy the left column says "未激活" for everything shared, whatever the hero owns.
      // Destiny levels differ by colour, so that line only says "已激活".
      expect(client.texts('dgnRslt', 'lines')).toEqual([
        ...['等级', '300级', '300级', '装备共享', '未激活', '红色1星', '神兵共享', '未激活', '10级'],
        ...['强化共享', '未激活', '19级', '命格共享', '未激活', '已激活'],
      ]);
    }
    backTo(VEIN);
  }
  // 关羽 has left the seat in the last round, so the refusal is no longer the one for seated heroes,
  // which 周瑜 got above.
  HeroCtrl.gInst().sacrifice.opRsetUi(heroNamed('关羽'));
  await client.wait(500);
  expect(client.texts().at(-1)).toBe('该武将的等级已归入龙脉，无法重置');
  // With no stones and no money, neither a slot nor a level can light the dot. What lights it a
  // day later is the seat whose cooldown has ended.
  client.command('清空背包', '一键全清元宝、铜钱');
  await showCity(client);
  const hasDot = hasSideDot(EActType.dgn);
  await client.wait(DAY * 1000, DAY * 100);
  expect([hasDot, hasSideDot(EActType.dgn)]).toEqual([false, true]);
  await client.show(VEIN);
  expect(shown(VEIN, ...marks)).toEqual(marks.slice(1));
  // There is no red dot for levels that the vein lends.
  await openHero(client, '典韦', 'equipui');
  expect(shown(MAIN, 'sealItem0_dgnGp', 'sealItem0_redImg', 'sealItem1_redImg')).toEqual(['sealItem0_dgnGp']);
});
