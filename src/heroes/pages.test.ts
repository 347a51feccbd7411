/*
 * Plays through the hero, office and shop windows with a test client on a test server, and
 * compares what the windows show with what the player owns. The first test grants goods by command
 * and reads which amounts are red and which red dots appear. The second goes through actions that
 * get refused, and repeats some of them normally to show that nothing was lost. Within a test the
 * steps share one player, so balances and open windows carry over and the order of the steps
 * matters.
 */
import { expect, test } from 'vitest';
import { fragmentOf } from '#content/artifacts/kinds.data';
import { weaponId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { Container } from '#engine';
import { assign } from '#engine/assign';
import { RoleCtrl, ViewMgr } from '#framework';
import { IEquipAttrType } from '#framework/ComCt';
import { PropsCtrl } from '#items/PropsCtrl';
import { OfficePage } from '#office/GnrlConst';
import { GnrlCtrl } from '#office/GnrlCtrl';
import { openHero } from '#test/support/heroes';
import { inRed, looks } from '#test/support/looks';
import { findAll } from '#test/support/page/find';
import { count, icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';
import { withExattr } from './equipment/pieces';
import { HeroCtrl } from './roster/HeroCtrl';

const MAIN = 'heroMainUi';

test('培养, 觉醒, 神兵强化, 神器碎片, 神器商城: only what falls short is red', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '清空背包', '设等级 130', '激活武将 205010 1 10');
  client.command('激活武将 205010', '激活武将 205040 2 6');
  const [WEAPON, SHARDS] = ['shenBingStrengthenUi', 'gALsSysUi'] as const;
  // One artifact gets exactly the 80 fragments that it needs and the other one too few, so that
  // both sides of the limit are covered further down.
  client.command(
    `获得物品 ${Item.growthPill} 9999`,
    '一键全清元宝、铜钱',
    '获得非绑铜钱 300',
    `获得物品 ${fragmentOf(Item.xuanyuanSword)} 80`,
    `获得物品 ${fragmentOf(Item.nuwaStone)} 79`,
  );
  await openHero(client, '关羽');
  expect(inRed(MAIN, 'costGroup')).toEqual([]);
  await client.tap(MAIN, 'btnGroup');
  expect(inRed(MAIN, 'costGroup')).toEqual(['900']);
  const purse = RoleCtrl.gInst().getRoleInfo()!;
  // The loop below overwrites both values in the client's role record, so they are kept here to be
  // put back afterwards.
  const { coin: former, hero_exp } = purse;
  const lacks: string[] = [];
  // Only one resource falls short in each pass: first the coins, with the experience untouched,
  // then the experience, with plenty of coins.
  for (const poor of [
    { coin: former, hero_exp },
    { coin: 9999, hero_exp: 0 },
  ]) {
    assign(purse, poor);
    await client.wait(1000);
    await client.tap(MAIN, 'btnGroup');
    // Only the first name counts, so a pass adds at most one entry. If the window doesn't open,
    // the list comes out too short and the comparison fails.
    lacks.push(...client.texts('backpackNormalItemTips', 'nameLabel').slice(0, 1));
    backTo(MAIN);
  }
  assign(purse, { coin: former, hero_exp });
  expect(lacks).toEqual(['铜钱', '武将经验']);
  client.command('获得非绑铜钱 900');
  await client.wait(500);
  expect([inRed(MAIN, 'costGroup'), shown(MAIN, 'tabList_item1_redPoint')]).toEqual([[], ['tabList_item1_redPoint']]);
  // Money that has already been spent elsewhere can't pay for a level.
  const level = client.texts(MAIN, 'levLabel');
  // The tap happens only in the first pass, while the server's role has 0 coins. The second pass
  // sets the balance to exactly 900, on which the coin sums further down rest.
  for (const coin of [0, 900]) {
    player.act(({ role }) => {
      role.coin = coin;
    });
    // Whatever the change of coins has put into the inbox is dropped before the tap.
    player.inbox = [];
    if (coin === 0) await client.tap(MAIN, 'btnGroup');
  }
  expect(client.texts(MAIN, 'levLabel')).toEqual(level);
  await client.tap(MAIN, 'herogodui');
  // Both material slots have a red dot, but the button doesn't, because the player has too few of the required items.
  expect([inRed(MAIN, 'costLabel'), count(MAIN, 'bench_redImg')]).toEqual([['9999'], 2]);
  expect(await client.ways(MAIN, 'goBtn')).toEqual([]);
  // One more pill turns 9999 into 10000, and the coins become 900 + 19105 = 20005. The two weapon
  // copies are for the steps after this: one to wear, one to use up.
  client.command(`获得物品 ${Item.growthPill}`, '获得非绑铜钱 19105', `获得物品 ${weaponId(205010)} 2`);
  await client.wait(500);
  expect([inRed(MAIN, 'costLabel'), count(MAIN, 'bench_redImg')]).toEqual([[], 3]);
  await openHero(client, '关羽', 'equipui');
  expect(shown(MAIN, 'sbGroup_redImg')).toHaveLength(1);
  // The first tap opens the choice for the empty slot, the second puts a weapon on, and the third
  // opens the details of the weapon now worn. The parts lie in different windows, hence the search
  // of the whole stage.
  for (const part of ['sbGroup_slot', 'equipList_item1_btn', 'sbGroup_slot']) await client.tap('stage', part);
  const TIPS = 'shenBingTips';
  expect(shown(TIPS, 'changeRed', 'strengRed')).toEqual(['strengRed']);
  await client.tap(TIPS, 'strengBtn');
  expect(inRed(WEAPON, 'costs')).toEqual([]);
  expect(['sbSlot', 'costs'].flatMap((part) => icons(WEAPON, part))).toEqual([
    `item/${weaponId(205010)}`,
    `item/${weaponId(205010)}`,
    `item/${Item.coin}`,
  ]);
  await client.tap(WEAPON, 'strengBtn');
  // The spare copy is used up, so 0 are left, and the 20005 coins are down to 5.
  expect(inRed(WEAPON, 'costs')).toEqual(['0', '5']);
  // Only the button that replaces the weapon has a red dot: there is a stronger copy to put on, but no material to
  // strengthen the worn weapon.
  client.command(`获得物品 ${weaponId(205010)}`);
  const [copy] = PropsCtrl.gInst().findGoodsByBaseId(weaponId(205010));
  // The new copy is strengthened only in the client's record, which is enough to make it better
  // than the worn weapon.
  assign(copy!, withExattr(copy!, IEquipAttrType.weaponStren, 9));
  await openHero(client, '关羽', 'equipui', 'sbGroup_slot');
  expect(shown(TIPS, 'changeRed', 'strengRed')).toEqual(['changeRed']);
  await client.tap(TIPS, 'strengBtn');
  // The strengthened copy lies in the bag but doesn't count as material, so the count stays at 0.
  expect(inRed(WEAPON, 'costs')).toEqual(['0', '5']);
  client.command('获得非绑铜钱 900000', `获得物品 ${Item.weaponIron} 9`);
  // There is still no spare copy, so its 0 stays red, but the iron can take its place and the red
  // dot appears.
  expect([inRed(WEAPON, 'costs'), client.texts(WEAPON, 'material'), shown(WEAPON, 'red')]).toEqual([
    ['0'],
    ['9'],
    ['red'],
  ]);
  await client.show(SHARDS);
  await client.tap(SHARDS, { text: '神器碎片' });
  expect(inRed(SHARDS, 'countLabel')).toEqual(['79']);
  await client.tap(SHARDS, 'list_item2_btn');
  expect(client.texts().at(-1)).toBe('碎片不足');
  await client.tap(SHARDS, 'list_item1_btn');
  backTo(SHARDS);
  // The 80 fragments have been used up and their row is gone, which leaves only the artifact that
  // is one fragment short.
  expect(client.texts(SHARDS, 'list_countLabel')).toEqual(['数量：79/80']);
  // 160 fragments are enough for two artifacts. The same button now leads to a window instead of
  // using the fragments at once.
  client.command(`获得物品 ${fragmentOf(Item.xuanyuanSword)} 160`);
  await client.wait(500);
  expect(await client.ways(SHARDS, 'list_item1_btn')).toEqual(['backpackDebrisCompoundUi']);
  await client.show('gALtShop');
  // Counts of 0 are left out, so only fragments that the player has some of, but too few, remain.
  const missing = () => inRed('gALtShop', 'shop').filter((text) => text !== '0');
  expect(missing()).toEqual(['79']);
  client.command(`获得物品 ${Item.ancientIron} 900`);
  // The player can't buy more in this shop than the iron in the bag pays for.
  await client.tap('gALtShop', 'item3_buyGroup');
  await client.tap('shopBatchBuyUi', { text: '+10' });
  await client.tap('shopBatchBuyUi', 'okBtn');
  // Four fragments at 200 iron each cost 800 of the 900, so 100 is left and the count rises from
  // 79 to 83.
  expect(client.texts('gALtShop', 'roleAssetLab')).toEqual(['100']);
  expect([client.texts('gALtShop', 'item3'), missing()]).toEqual([['女娲石碎片', '拥有：83/80', '200'], []]);
});

/** The names of the hero's tabs that have a red dot. */
const redPages = () =>
  findAll({ scope: MAIN, path: 'tabList_redPoint' }).flatMap(({ parent }) =>
    parent instanceof Container ? parent.children.map(({ name }) => name).slice(0, 1) : [],
  );

test('升星, 觉醒, 武将进阶, 武将重置, 武将献祭, 武将置换, 武阁: a refusal takes no hero, choice or price, and is no success', async () => {
  const [ALTAR, OFFICE, ROSTER] = ['resolveSystemUi', 'generalOfficeSystemUi', 'heroSystemUi'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 120', '获得非绑铜钱 9000000', '获得非绑元宝 9999');
  client.command(`获得物品 ${Item.growthPill} 20000`, `获得物品 ${Item.heroExp} 9000000`);
  client.command(`获得物品 ${Item.swapJade} 200`, `获得物品 ${Item.atticTile} 99`);
  for (const hero of ['205050', '204010 2', '204020 2', '204030 2', '205010 2', '205040 1 10', '205040', '205020 2 6'])
    client.command(`激活武将 ${hero}`);
  await openHero(client, '赵云', 'btnGroup', 'lockBtn');
  expect([client.texts().at(-1), looks(MAIN, 'lockBtn')[0]]).toEqual(['锁定成功', 'wj_icon_suoding']);
  await tapInVain(client, MAIN, 'lockBtn');
  // The hero must still be locked after the refusal, because this tap has to unlock it.
  await client.tap(MAIN, 'lockBtn');
  expect(client.texts().at(-1)).toBe('解锁成功');
  // A hero in a line-up can't be used up for another copy of the same hero.
  HeroCtrl.gInst().opHMainFun(
    HeroCtrl.gInst()
      .getHeroDataByRealm()
      .findLast(({ name }) => name === '赵云')!,
  );
  for (const part of ['starupui', 'slot1']) await client.tap(MAIN, part);
  // The hero opened above is the copy with the highest id, since the roster is listed by ascending
  // id. The copy offered here is another one, which stands in a line-up.
  await client.tap('heroChoiceUi', 'list_item1');
  expect([client.texts().at(-1), ...client.texts('heroChoiceUi', 'countLabel')]).toEqual([
    '武将处于主线关卡上阵中',
    '已选择：0/1',
  ]);
  await openHero(client, '赵云');
  await client.tap(MAIN, 'resetBtn');
  await tapInVain(client, 'hResetUi', 'okBtn');
  await openHero(client, '赵云', 'starupui', 'slot3', 'autoBtn', 'okBtn');
  expect(client.texts(MAIN, 'slot3_count')).toEqual(['3/3']);
  // The red dots are read from the open window, so this has to happen before the next hero
  // replaces this one.
  const red = [redPages()];
  await tapInVain(client, MAIN, 'goBtn');
  await openHero(client, '张飞', 'herogodui', 'slot1', 'autoBtn', 'okBtn', 'slot2', 'autoBtn', 'okBtn');
  expect(client.texts(MAIN, 'slot2_count')).toEqual(['2/2']);
  expect([...red, redPages()]).toEqual([
    ['infoui', 'starupui'],
    ['infoui', 'herogodui'],
  ]);
  await tapInVain(client, MAIN, 'goBtn');
  // No slot is filled again after the refusal. The wake can succeed only if the chosen heroes are
  // still in place.
  await client.tap(MAIN, 'goBtn');
  expect(client.texts('heroWakeRtUi', 'talentLabel').join()).toContain('【断喝·极】抗暴几率+12%');
  await openHero(client, '关羽');
  await client.tap(MAIN, 'btnGroup', 3000);
  await client.tap(MAIN, 'stageUpBtn');
  await tapInVain(client, 'heroPromotionUi', 'okBtn');
  // There is only a red dot if the player can pay for the next stage.
  const calls: number[] = [];
  // The first pass adds a pill and expects one red dot. The second empties the bag and expects
  // none.
  for (const command of [`获得物品 ${Item.growthPill}`, '清空背包']) {
    client.command(command);
    await openHero(client, '关羽');
    calls.push(count(MAIN, 'group_redImg'));
  }
  expect(calls).toEqual([1, 0]);
  // The emptied bag also lost the jade and the tiles, which the attic and the swap below need.
  client.command(`获得物品 ${Item.swapJade} 200`, `获得物品 ${Item.atticTile} 99`);
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  await client.tap(ROSTER, 'addBtn');
  await tapInVain(client, ROSTER, 'okBtn', 'heroBuyGirdUi');
  await client.tap(ROSTER, { text: '武阁' });
  for (const part of ['goBtn', 'btn']) await tapInVain(client, ROSTER, part);
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().sacrifice.openHeroResolveUi();
  await client.wait(500);
  for (const part of ['list_item1', 'okBtn']) await client.tap(ALTAR, part);
  await tapInVain(client, ALTAR, 'okBtn', 'heroResolveRewardUi');
  ViewMgr.gInst().closeAllView();
  GnrlCtrl.gInst().openMainUi(OfficePage.swap);
  await client.wait(500);
  await client.tap(OFFICE, 'goodsList_item1');
  await tapInVain(client, OFFICE, 'zhihuanBtn');
  // This swap goes through and leaves an offer to answer. Both answers are then refused in turn,
  // so the first refusal must leave the offer open for the second.
  await client.tap(OFFICE, 'zhihuanBtn');
  for (const part of ['quxiaoBtn', 'baocunBtn']) await tapInVain(client, OFFICE, part);
});
