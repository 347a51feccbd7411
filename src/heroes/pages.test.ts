import { expect, test } from 'vitest';
import { weaponId } from '#content/heroes/equipment/gearIds';
import { assign } from '#engine/assign';
import { RoleCtrl, type ViewId } from '#framework';
import { IEquipAttrType } from '#framework/ComCt';
import { PropsCtrl } from '#items/PropsCtrl';
import { DAY } from '#server/core';
import { openHero } from '#test/support/heroes';
import { areGrey, inRed } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';
import { List } from '#ui';
import { withExattr } from './equipment/pieces';

const MAIN = 'heroMainUi';

// biome-ignore format: a table
const LINKS: [hero: string, taps: string, view: ViewId, found: string][] = [
  ['关羽', 'attrBtn btn', 'gdSkillUi', '军团技能'],
  ['典韦', 'starupui slot1 recruitBtn', 'recruitUi', '免费招募'],
  ['典韦', 'starupui slot1 officeBtn', 'generalOfficeSystemUi', '将军府'],
  ['典韦', 'starupui costGroup', 'heroFuseUi', '铜雀台'],
  ['关羽', 'starupui costGroup', 'backpackNormalItemTips', '进阶丹'],
  ['关羽', 'equipui sealItem0 raise2_btn', 'heroSealCultivateUi', '精炼消耗'],
  ['关羽', 'equipui sealItem0 raise3_btn', 'heroSealCultivateUi', '升级消耗'],
  ['关羽', 'equipui sealItem0 changeBtn', 'heroChoiceEquipUi', '宝器更换'],
  ['关羽', 'equipui sealItem1 changeBtn', 'heroChoiceEquipUi', '战鼓更换'],
  ['关羽', 'equipui sbGroup_slot changeBtn', 'heroChoiceEquipUi', '神兵更换'],
  ['关羽', 'ysui bookBtn', 'ysBkui', '玉石图鉴'],
  ['关羽', 'ysui item1_itemGp replaceBtn', 'heroChoiceSilkUi', '玉石穿戴'],
  ['关羽', 'ysui item2_itemGp replaceBtn', 'heroChoiceSilkUi', '攻击灵玉'],
  ['貂蝉', 'ysui item2_itemGp', 'heroChoiceSilkUi', '攻击灵玉'],
  ['关羽', 'ysui infoBtn', 'heroSilkInfoUi', '【2星】生命+2800；物防+42'],
  ['关羽', 'hrsui slot1_item replaceBtn', 'heroChoiceSilkUi', '战马骑乘'],
  ['关羽', 'hrsui bookBtn', 'hrsBookUi', '战马图鉴'],
];

/** The same for a player whose bag is empty. */
// biome-ignore format: a table
const SOURCES: typeof LINKS = [
  ['貂蝉', 'equipui Equipitem2_slot gotoBtn', 'marketUi', '进阶丹'],
  ['貂蝉', 'ysui item1_itemGp linkBtn', 'ysEctUi', '特权矿脉'],
  ['貂蝉', 'ysui infoBtn', 'heroSilkInfoUi', '当前武将没有穿戴玉石'],
  ['貂蝉', 'hrsui slot1_item linkBtn', 'diceUi', '起点'],
  ['貂蝉', 'equipui sealItem1 gotoBtn', 'faSelectUi', '需要上阵1个群雄武将'],
  ['孙坚', 'equipui sealItem1 gotoBtn', 'faSelectUi', '需要上阵1个吴国武将'],
  ['典韦', 'equipui sealItem1 gotoBtn', 'faSelectUi', '需要上阵1个魏国武将'],
];

test('the buttons of a hero lead where they say', async () => {
  const server = new TestServer();
  server.enter('veteran');
  // On Sundays all the secret realms are open.
  server.advance(6 * DAY);
  const client = new TestClient(server.enter('veteran'));
  for (const [links, ...commands] of [[LINKS], [SOURCES, '清空背包']] as const) {
    client.command(...commands);
    for (const [hero, taps, view, found] of links) {
      await openHero(client, hero, ...taps.split(' '));
      expect(client.texts('', view), taps).toContain(found);
    }
  }
});

test('a pair of horses or artifacts is activated once both have been owned', async () => {
  // The second hero stands in no line-up, so that his power doesn't count.
  const client = new TestClient(new TestServer().enter(), '设等级 140', '激活武将 205010');
  // biome-ignore format: a table
  const books = [
    ['hrsBookUi', 'list', '获得物品 ', [31000201, 31000202, 31000301], ['horse1_item', 'horse2_item'], 'activeBtn', 'doneMark', 31000302, '青骢\n攻击：30\n生命：210\n总战力：92'],
    ['gAHbookUi', 'goodsList', '获得神器 ', [13030010, 13030020, 13020010], ['item1_slot', 'item2_slot'], 'btn', 'yjhImg', 13020020, 'PVP减伤：6%\n攻击：400\n生命：4000\n总战力：1500'],
  ] as const;
  for (const [view, rows, prefix, pieces, pair, button, done, missing, words] of books) {
    client.command(...pieces.map((piece) => prefix + piece));
    await openHero(client, '关羽', 'hrsui');
    expect(shown(MAIN, 'bookRed')).toHaveLength(view === 'hrsBookUi' ? 1 : 0);
    await client.show(view);
    const row = (index: number) => [
      ...pair.map((part) => areGrey(view, `item${index}_${part}`)[0]),
      ...shown(view, `item${index}_red`, `item${index}_redDot`).map(() => 'red'),
    ];
    expect([row(1), row(2)], view).toEqual([
      [false, false, 'red'],
      [false, true],
    ]);
    expect(client.texts('item1', view).join('\n')).toContain(words);
    expect(icons(view, 'item1').slice(0, 2)).toEqual(pieces.slice(0, 2).map((piece) => `item/${piece}`));
    await client.tap(`item1_${button}`, view);
    expect(row(1), view).toEqual([false, true]);
    expect(shown(view, done), view).toEqual([]);
    client.command(prefix + missing);
    await client.wait(500);
    expect(row(1), view).toEqual([false, false, 'red']);
    await client.tap(`item1_${button}`, view);
    expect(row(1), view).not.toContain('red');
    const list = find({ scope: view, path: rows });
    if (list instanceof List) list.scrollToIndex(list.items.length - 1);
    expect(shown(view, done), view).toEqual([done]);
  }
});

test('only what falls short is red', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '清空背包', '设等级 130', '激活武将 205010 1 10');
  client.command('激活武将 205010', '激活武将 205040 2 6');
  const [WEAPON, SHARDS] = ['shenBingStrengthenUi', 'gALsSysUi'] as const;
  client.command(
    '获得物品 1000050 9999',
    '一键全清元宝、铜钱',
    '获得非绑铜钱 300',
    '获得物品 14040020 80',
    '获得物品 14040030 79',
  );
  await openHero(client, '关羽');
  expect(inRed(MAIN, 'costGroup')).toEqual([]);
  await client.tap('btnGroup', MAIN);
  expect(inRed(MAIN, 'costGroup')).toEqual(['900']);
  const purse = RoleCtrl.gInst().getRoleInfo()!;
  const { coin: former, hero_exp } = purse;
  const lacks: string[] = [];
  for (const poor of [
    { coin: former, hero_exp },
    { coin: 9999, hero_exp: 0 },
  ]) {
    assign(purse, poor);
    await client.wait(1000);
    await client.tap('btnGroup', MAIN);
    lacks.push(...client.texts('nameLabel', 'backpackNormalItemTips').slice(0, 1));
    backTo(MAIN);
  }
  assign(purse, { coin: former, hero_exp });
  expect(lacks).toEqual(['铜钱', '武将经验']);
  client.command('获得非绑铜钱 900');
  await client.wait(500);
  expect([inRed(MAIN, 'costGroup'), shown(MAIN, 'tabList_item1_redPoint')]).toEqual([[], ['tabList_item1_redPoint']]);
  // What has been spent elsewhere raises nobody.
  const level = client.texts('levLabel', MAIN);
  for (const coin of [0, 900]) {
    player.act(({ role }) => {
      role.coin = coin;
    });
    player.inbox = [];
    if (coin === 0) await client.tap('btnGroup', MAIN);
  }
  expect(client.texts('levLabel', MAIN)).toEqual(level);
  await client.tap('herogodui', MAIN);
  // Both kinds of material have a dot already, but not the button.
  expect([inRed(MAIN, 'costLabel'), count(MAIN, 'bench_redImg')]).toEqual([['9999'], 2]);
  expect(await client.ways(MAIN, 'goBtn')).toEqual([]);
  client.command('获得物品 1000050', '获得非绑铜钱 19105', `获得物品 ${weaponId(205010)} 2`);
  await client.wait(500);
  expect([inRed(MAIN, 'costLabel'), count(MAIN, 'bench_redImg')]).toEqual([[], 3]);
  await openHero(client, '关羽', 'equipui');
  expect(shown(MAIN, 'sbGroup_redImg')).toHaveLength(1);
  for (const part of ['sbGroup_slot', 'equipList_item1_btn', 'sbGroup_slot']) await client.tap(part);
  const TIPS = 'shenBingTips';
  expect(shown(TIPS, 'changeRed', 'strengRed')).toEqual(['strengRed']);
  await client.tap('strengBtn', TIPS);
  expect(inRed(WEAPON, 'costs')).toEqual([]);
  expect(['sbSlot', 'costs'].flatMap((part) => icons(WEAPON, part))).toEqual([
    'item/11205010',
    'item/11205010',
    'item/4',
  ]);
  await client.tap('strengBtn', WEAPON);
  expect(inRed(WEAPON, 'costs')).toEqual(['0', '5']);
  // A stronger copy is there to be worn, and no material.
  client.command(`获得物品 ${weaponId(205010)}`);
  const [copy] = PropsCtrl.gInst().findGoodsByBaseId(weaponId(205010));
  assign(copy!, withExattr(copy!, IEquipAttrType.weaponStren, 9));
  await openHero(client, '关羽', 'equipui', 'sbGroup_slot');
  expect(shown(TIPS, 'changeRed', 'strengRed')).toEqual(['changeRed']);
  await client.tap('strengBtn', TIPS);
  expect(inRed(WEAPON, 'costs')).toEqual(['0', '5']);
  client.command('获得非绑铜钱 900000', '获得物品 1000150 9');
  expect([inRed(WEAPON, 'costs'), client.texts('material', WEAPON), shown(WEAPON, 'red')]).toEqual([
    ['0'],
    ['9'],
    ['red'],
  ]);
  await client.show(SHARDS);
  await client.tap({ text: '神器碎片' }, SHARDS);
  expect(inRed(SHARDS, 'countLabel')).toEqual(['79']);
  await client.tap('list_item2_btn', SHARDS);
  expect(client.texts().at(-1)).toBe('碎片不足');
  await client.tap('list_item1_btn', SHARDS);
  backTo(SHARDS);
  expect(client.texts('list_countLabel', SHARDS)).toEqual(['数量：79/80']);
  client.command('获得物品 14040020 160');
  await client.wait(500);
  expect(await client.ways(SHARDS, 'list_item1_btn')).toEqual(['backpackDebrisCompoundUi']);
  await client.show('gALtShop');
  const missing = () => inRed('gALtShop', 'shop').filter((text) => text !== '0');
  expect(missing()).toEqual(['79']);
  client.command('获得物品 62 900');
  // As many as the iron is enough for.
  await client.tap('item3_buyGroup', 'gALtShop');
  await client.tap({ text: '+10' }, 'shopBatchBuyUi');
  await client.tap('okBtn', 'shopBatchBuyUi');
  expect(client.texts('roleAssetLab', 'gALtShop')).toEqual(['100']);
  expect([client.texts('item3', 'gALtShop'), missing()]).toEqual([['女娲石碎片', '拥有：83/80', '200'], []]);
});
