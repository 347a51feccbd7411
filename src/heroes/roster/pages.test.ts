/*
 * Plays through the hero windows with a test client on a test server and compares what the parts
 * of a window show. Each test builds its own server, brings the player into the wanted state with
 * commands, opens a hero by name and taps parts by their names. What it reads back is texts,
 * pictures or looks, and in places the last request that was sent. The steps of a test build on
 * each other, because the client, the open window and the roster carry over from one step to the
 * next.
 */
import { expect, test } from 'vitest';
import { equipmentId } from '#content/heroes/equipment/gearIds';
import { jadeFeedId, jadeId } from '#content/heroes/jade/jade.data';
import { silkBagId } from '#content/heroes/silk/silk.data';
import { Item } from '#content/items/items.data';
import { type ViewId, ViewMgr } from '#framework';
import { DAY } from '#server/core';
import { roster } from '#server/heroes/roster';
import { ChatChannel } from '#social/chat/MsgEumn';
import { lastAsked } from '#test/support/asked';
import { heroNamed, openHero } from '#test/support/heroes';
import { looks } from '#test/support/looks';
import { icons, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, windowOver } from '#test/support/windows';
import { HeroCtrl } from './HeroCtrl';

const MAIN = 'heroMainUi';

test("武将: the tabs come with the player's level", async () => {
  const client = new TestClient(new TestServer().enter(), '激活武将 205010 1 10');
  const tabs = ['silkui', 'tacui', 'herogodui', 'ysui', 'hrsui'];
  // The index of a threshold is also the number of tabs that are open just below it. For 95, at
  // index 1, level 94 must show one tab and level 95 two; at level 55 the list is empty.
  for (const [count, level] of [56, 95, 110, 125, 140].entries()) {
    for (const [lev, expected] of [
      [level - 1, count],
      [level, count + 1],
    ]) {
      client.command(`设等级 ${lev}`);
      await openHero(client, '关羽');
      // The slice holds the first tabs of the list, so a tab that opens ahead of its turn fails
      // just like one that is missing.
      expect(shown(MAIN, ...tabs), `level ${lev}`).toEqual(tabs.slice(0, expected));
    }
  }
  client.command('一键武将 2');
  expect(shown(MAIN, 'btnGroup', 'stageUpBtn', 'capImg')).toEqual(['capImg']);
  await client.tap(MAIN, 'herogodui');
  // Exactly one tab picture may end in 2 after the tap. If the tab selected before kept such a
  // picture, the list would be longer.
  expect(pictures(MAIN, 'tabBtn').filter((art) => art.endsWith('2'))).toEqual(['bb_art_11jx2']);
  expect(client.texts(MAIN, 'before')).toEqual(['关羽', '等级上限:  255', '当前天赋']);
  await client.tap(MAIN, 'after');
  // The texts are joined because the talent's name is only a part of a longer text, and
  // `toContain` on an array looks for a whole element.
  expect(client.texts('heroComTfUi', 'after').join()).toContain('【温酒】');
});

test('武将: each place and each sign is its own', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 150', '激活武将 205010 1 6', '激活武将 105050');
  client.command('激活武将 205020', '激活武将 205040');
  // All four heroes are opened in the same client, so a sign or label left over from the hero
  // before fails the next row.
  for (const [hero, position, ...signs] of [
    ['关羽', '斩将爆发', 'sxsc', '1jtsc1', 'zhenying2'],
    ['诸葛亮', '奇谋控场', 'sxkz', '2jtkz2', 'zhenying2'],
    ['张飞', '前排威慑', 'sxrd', '3jtrd3', 'zhenying2'],
    ['甄姬', '治疗续航', 'sxfz', '4jtfz4', 'zhenying1'],
  ] as const) {
    await openHero(client, hero);
    const signsOf = ['careerIcon', 'careerName', 'realmIcon'].flatMap((part) => pictures(MAIN, part));
    // Only the part after the last underscore is compared, so "bb_art_11jx2" would count as
    // "11jx2". The order is that of the three part names above.
    expect(signsOf.map((name) => name.split('_').at(-1))).toEqual(signs);
    expect(client.texts(MAIN, 'positionLabel')).toEqual([position]);
  }
  // No hero has been opened since the loop, so this is the skill of its last hero, 甄姬.
  expect(icons(MAIN, 'skill1')).toEqual(['skill/10505001']);
  await openHero(client, '关羽');
  expect([1, 2, 3].map((place) => looks(MAIN, `skill${place}`))).toEqual([
    ['sys_art_pu', '拖刀 small'],
    ['sys_art_ji', '青龙偃月 small'],
    ['sys_art_he', '桃园同心 small'],
  ]);
  await openHero(client, '关羽', 'equipui');
  // The first `nameLabel` is the hero's own name, which is why the slots start at index 1.
  expect(client.texts(MAIN, 'nameLabel').slice(1)).toEqual(['武器', '上衣', '下装', '鞋子', '专属神兵']);
  await client.tap(MAIN, 'ysui');
  // The names of the jade slots: life, attack, more and less damage, and the four beasts.
  const names = ['sm', 'gs', 'zs', 'js', 'ql', 'bh', 'zq', 'xw'];
  expect(pictures(MAIN, 'namePic')).toEqual(names.map((name) => `wj_art_ys${name}`));
});

test('武将: a page shows nothing of the hero before', async () => {
  const server = new TestServer();
  server.enter('veteran').command('清空背包');
  const growth = [`获得物品 ${jadeFeedId(1)} 99`, `获得物品 ${Item.weaponIron} 99`];
  const client = new TestClient(server.enter('veteran'), '激活武将 105140 1 6', ...growth);
  const pages = async () => {
    const seen: string[][] = [];
    // The list of tabs is taken once for the hero on display, so tabs that this hero doesn't show
    // are skipped and not tapped in vain.
    for (const tab of shown(MAIN, 'infoui', 'equipui', 'starupui', 'silkui', 'tacui', 'ysui', 'hrsui')) {
      await client.tap(MAIN, tab);
      seen.push(looks(MAIN, 'pageGroup'));
    }
    return seen;
  };
  // A hero's pages look the same whether the player opens them directly or comes from another hero. This hero wears
  // nothing, and the one before it wears everything.
  await openHero(client, '典韦');
  // Each of the two heroes is recorded once after being opened directly and once after an arrow.
  // 典韦 comes directly first, and his neighbour by arrow first, so both orders are covered.
  const bare = await pages();
  await client.tap(MAIN, 'leftBtn');
  const dressed = await pages();
  // The name has to be read before the right arrow is tapped, since the label then names 典韦 again.
  const [name = ''] = client.texts(MAIN, 'nameLabel');
  await client.tap(MAIN, 'rightBtn');
  expect(await pages()).toEqual(bare);
  await openHero(client, name);
  expect(await pages()).toEqual(dressed);
  // The buttons act on the hero who is shown.
  client.command(`获得物品 ${equipmentId(1, 4)}`, `获得物品 ${jadeId(1, 3)}`, `获得物品 ${silkBagId('厉兵秣马')}`);
  // 典韦 is reached by arrow here, so a button that still held on to his neighbour would send the
  // wrong id.
  await client.tap(MAIN, 'rightBtn');
  const { id } = HeroCtrl.gInst().curHDt!;
  for (const [tab, button, command, hero] of [
    ['infoui', 'lockBtn', 20014, { hero_id: id }],
    ['equipui', 'putOnBtn', 20010, { hero_id: id }],
    ['equipui', 'putDownBtn', 20011, { hero_id: id }],
    ['starupui', 'goBtn', 20006, { id }],
    ['silkui', 'wearBtn', 12911, { hero_id: id }],
    ['silkui', 'clearBtn', 12908, { hero_id: id }],
    ['ysui', 'wearBtn', 20050, { hero_id: id }],
  ] as const) {
    // The rows run in order on one hero: `putOnBtn` comes before `putDownBtn`, and the silk
    // `wearBtn` before `clearBtn`, so there is something to take off.
    await client.tap(MAIN, tab);
    await client.tap(MAIN, button);
    // `toMatchObject` ignores further fields of the request, so only the hero's id has to agree.
    expect(lastAsked(command), button).toMatchObject(hero);
  }
  // The windows that the buttons open show this hero, even if they showed another one before.
  const told = async () => {
    // The buttons are looked up on this tab, while the steps before may have left the window on
    // another one.
    await client.tap(MAIN, 'infoui');
    const seen: string[][] = [];
    for (const button of shown(MAIN, 'talentGroup', 'attrBtn', 'strategyBtn', 'skinBtn', 'soulBtn')) {
      await client.tap(MAIN, button);
      seen.push(client.texts(windowOver(MAIN)));
      backTo(MAIN);
    }
    return seen;
  };
  await client.tap(MAIN, 'leftBtn');
  // The result is dropped on purpose. This call only makes the windows show the neighbour first,
  // so that anything they keep of him turns up in `later`.
  await told();
  await client.tap(MAIN, 'rightBtn');
  const later = await told();
  await openHero(client, '典韦');
  expect(await told()).toEqual(later);
});

test('武将, 分享: a hero is shared in the chosen channel, and the roster grows no further than it can', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  for (const button of ['worldBtn', 'guildBtn', 'crossBtn']) {
    await openHero(client, '关羽', 'shareBtn', button);
    expect(shown(MAIN, 'shareGroup')).toEqual([]);
    await client.wait(11_000, 1000);
  }
  // The chat can hold messages of other players, so only the player's own count. There must be
  // exactly one for each button, in the order of the taps.
  const said = player.request(10413).arr1.filter(({ rid }) => rid.dataNum === player.role.rid);
  expect(said.map(({ channel }) => channel)).toEqual([ChatChannel.World, ChatChannel.Guild, ChatChannel.MixWorld]);
  // With 29 purchases made, there is room for just one more. The count is set on the server, and
  // the client asks for its data afterwards.
  client.act((self) => {
    roster.of(self).purchases = 29;
  });
  HeroCtrl.gInst().reqDataBeforeEnter();
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  // When a hero joins the roster, the list still shows only the selected realm.
  await client.tap('heroSystemUi', 'realms_item4');
  const listed = client.texts('heroSystemUi', 'countLabel');
  // The arrows also work for a hero whose realm the roster doesn't show. A link can open such a hero.
  HeroCtrl.gInst().opHMainFun(heroNamed('关羽'));
  await client.wait(500);
  // Only the right arrow shows, as no hero comes before 关羽 in the list that the arrows walk
  // through.
  expect(shown(MAIN, 'leftBtn', 'rightBtn')).toEqual(['rightBtn']);
  ViewMgr.gInst().closeView(MAIN);
  // Read while the player still has heroes, for the comparison at the end: once they are gone, the
  // mark on 武将 must go and the one on 武阁 stay.
  const waiting = client.redTabs('heroSystemUi');
  client.command('激活武将 205040');
  expect(client.texts('heroSystemUi', 'countLabel')).toEqual(listed);
  // The first round tries to buy without any gold, the second with plenty. The check at the start
  // of the second round proves that the failed attempt added no slots.
  for (const gold of ['一键全清元宝、铜钱', '获得非绑元宝 99999']) {
    expect(client.texts('heroSystemUi', 'countLabel')).toEqual(listed);
    client.command(gold);
    await client.tap('heroSystemUi', 'addBtn');
    await client.tap('heroBuyGirdUi', 'okBtn');
  }
  await client.tap('heroSystemUi', 'addBtn');
  // The message is the last text on the screen. It is the same text as `ALL_SLOTS_BOUGHT`, and no
  // purchase window is confirmed this time.
  expect(client.texts().at(-1)).toBe('武将位置已扩充至上限');
  client.command('清空武将和阵容');
  expect([waiting, client.redTabs('heroSystemUi')]).toEqual([['武将', '武阁'], ['武阁']]);
  expect(client.texts('heroSystemUi', 'empty')).toEqual(['这个阵营还没有武将']);
});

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

/** Links for a player whose bag is empty. */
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

test('武将: the buttons lead where they say', async () => {
  const server = new TestServer();
  // Move on to a Sunday, when all the secret realms are open.
  server.advance(6 * DAY);
  const client = new TestClient(server.enter('veteran'));
  // `LINKS` has to come first: both tables use the same client, and the command for `SOURCES`
  // empties the bag that the first table still draws on.
  for (const [links, ...commands] of [[LINKS], [SOURCES, '清空背包']] as const) {
    client.command(...commands);
    for (const [hero, taps, view, found] of links) {
      // The taps are part names separated by spaces, so "equipui sealItem0 raise2_btn" opens the
      // tab, then the slot, then presses the button.
      await openHero(client, hero, ...taps.split(' '));
      expect(client.texts(view), taps).toContain(found);
    }
  }
});
