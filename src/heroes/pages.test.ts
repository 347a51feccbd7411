import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { GACtrl } from '#artifacts/GACtrl';
import { equipmentId, treasureId, weaponId } from '#content/heroes/equipment/gearIds';
import { jadeFeedId, jadeId } from '#content/heroes/jade/jade.data';
import { horseFragmentId } from '#content/heroes/mountIds';
import { Container, type DisplayObject } from '#engine';
import { assign } from '#engine/assign';
import { RoleCtrl, type ViewId, ViewMgr } from '#framework';
import { IEquipAttrType } from '#framework/ComCt';
import { numbers } from '#framework/util/numbers';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType, EFuncType } from '#hub/city/NCityConst';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import type { BagItem } from '#items/bag/BackpackConst';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { NetMgr } from '#net/NetMgr';
import { ECjType } from '#recharge/RechargeConst';
import { DAY } from '#server/core';
import { blank } from '#server/core/messages';
import { roster } from '#server/heroes/roster';
import { vein } from '#server/heroes/vein/veinState';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { find, findAll, openViews } from '#test/support/page/find';
import { areGrey, count, icons, isShown, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { Image, Label, List, TextInput } from '#ui';
import { HAtticCtrl } from './attic/HAtticCtrl';
import { getIHeroTipsDt, getTipsNetDt } from './details/tipsRecord';
import { withExattr } from './equipment/pieces';
import { HeroFuseCtrl } from './fusion/HeroFuseCtrl';
import { GnrlConst, OfficePage } from './office/GnrlConst';
import { GnrlCtrl } from './office/GnrlCtrl';
import { HeroCtrl } from './roster/HeroCtrl';
import type { HeroGrowth } from './roster/HeroData';
import { heroBases } from './roster/tables';
import { TipsCtrl } from './tips/TipsCtrl';
import { HeroFigure } from './widgets/HeroFigure';

// The artifacts' screens are here, too, since loading the client takes long.
beforeAll(() => {
  vi.spyOn(CityCtrl.gInst(), 'setActBtnRed');
  return TestClient.install();
});
afterEach(() => ViewMgr.gInst().closeAllView());

const MAIN = 'heroMainUi';

const heroNamed = (name: string) =>
  HeroCtrl.gInst()
    .getHeroDataByRealm()
    .filter((hero) => hero.name === name)
    .sort((a, b) => b.fc - a.fc)[0]!;

/** Opens the window of the strongest hero of that name, and then taps each part in the foremost view that has it. */
async function openHero(client: TestClient, name: string, ...taps: string[]): Promise<void> {
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().opHMainFun(heroNamed(name));
  await client.wait(500);
  for (const path of taps) {
    const view = openViews().findLast(({ viewId }) => viewId && find({ scope: viewId, path }));
    await client.tap(path, view?.viewId ?? 'stage');
  }
}

/** The lines that are lit, because they count already. */
const litLines = (view: ViewId, path: string) =>
  findAll({ scope: view, path }).flatMap((line) =>
    line instanceof Label && line.style === 'newfontStyle28' ? line.text : [],
  );

/** What is written in red. */
const inRed = (view: ViewId, path: string) => findAll({ scope: view, path }).flatMap((part) => redRuns(part));

function redRuns(part: DisplayObject): string[] {
  if (!part.visible) return [];
  if (!(part instanceof Label)) return part instanceof Container ? part.children.flatMap(redRuns) : [];
  return part.runs.flatMap(({ text, style }) => {
    const color = Number(style?.color ?? part.color ?? 0);
    return (color >> 16) - ((color >> 8) & 0xff) > 100 ? text : [];
  });
}

/** The tabs of the open hero that have a dot. */
const redPages = () =>
  findAll({ scope: MAIN, path: 'tabList_redPoint' }).flatMap(({ parent }) =>
    parent instanceof Container ? parent.children.map(({ name }) => name).slice(0, 1) : [],
  );

/** What has been asked for last by that command. */
const lastAsked = (command: number) =>
  vi.mocked(NetMgr.gInst().sendMsg).mock.calls.findLast(([id]) => id === command)?.[1];

/** Whether a button beside the city has a dot. */
const cityDot = (button: EActType) =>
  vi.mocked(CityCtrl.gInst().setActBtnRed).mock.calls.findLast(([each]) => each === button)?.[1];

/** All words and pictures in sight there. What is drawn anew must keep nothing of what it showed before. */
const looks = (view: ViewId, path = '') => findAll({ scope: view, path }).flatMap(looksOf);

function looksOf(part: DisplayObject): string[] {
  if (!part.visible || /effect/i.test(part.name)) return [];
  if (/figure/i.test(part.name)) return part instanceof Container && part.children.length > 0 ? ['figure'] : [];
  if (part instanceof Label) return part.text ? [`${part.text} ${part.style}`] : [];
  const picture = part instanceof Image && part.source ? [String(part.source)] : [];
  const children = part instanceof Container ? part.children.flatMap(looksOf) : [];
  return [...(part.colorMatrix ? ['grey'] : []), ...picture, ...children];
}

/** How many of a row of stars or lanterns are lit. */
const countLit = (view: ViewId, path: string) =>
  numbers(0, 6).filter((place) => {
    const mark = find({ scope: view, path: `${path}${place}` });
    return mark instanceof Image && !['sys_icon_star0', 'sys_icon_pinzhitb'].includes(String(mark.source));
  }).length;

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

test("a hero's tabs come with the player's level", async () => {
  const client = new TestClient(new TestServer().enter(), '激活武将 205010 1 10');
  const tabs = ['silkui', 'tacui', 'herogodui', 'ysui', 'hrsui'];
  for (const [count, level] of [56, 95, 110, 125, 140].entries()) {
    for (const [lev, expected] of [
      [level - 1, count],
      [level, count + 1],
    ]) {
      client.command(`设等级 ${lev}`);
      await openHero(client, '关羽');
      expect(shown(MAIN, ...tabs), `level ${lev}`).toEqual(tabs.slice(0, expected));
    }
  }
  client.command('一键武将 2');
  expect(shown(MAIN, 'btnGroup', 'stageUpBtn', 'capImg')).toEqual(['capImg']);
  await client.tap('herogodui', MAIN);
  expect(pictures(MAIN, 'tabBtn').filter((art) => art.endsWith('2'))).toEqual(['bb_art_11jx2']);
  expect(client.texts('before', MAIN)).toEqual(['关羽', '等级上限:  255', '当前天赋']);
  await client.tap('after', MAIN);
  expect(client.texts('after', 'heroComTfUi').join()).toContain('【武圣】');
});

test('each place and each sign of a hero is its own', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 150', '激活武将 205010 1 6', '激活武将 105050');
  client.command('激活武将 205020', '激活武将 205040');
  for (const [hero, position, ...signs] of [
    ['关羽', '斩将爆发', 'sxsc', '1jtsc1', 'zhenying2'],
    ['诸葛亮', '奇谋控场', 'sxkz', '2jtkz2', 'zhenying2'],
    ['张飞', '前排威慑', 'sxrd', '3jtrd3', 'zhenying2'],
    ['甄姬', '治疗续航', 'sxfz', '4jtfz4', 'zhenying1'],
  ] as const) {
    await openHero(client, hero);
    const signsOf = ['careerIcon', 'careerName', 'realmIcon'].flatMap((part) => pictures(MAIN, part));
    expect(signsOf.map((name) => name.split('_').at(-1))).toEqual(signs);
    expect(client.texts('positionLabel', MAIN)).toEqual([position]);
  }
  expect(icons(MAIN, 'skill1')).toEqual(['skill/10505001']);
  await openHero(client, '关羽');
  expect([1, 2, 3].map((place) => looks(MAIN, `skill${place}`))).toEqual([
    ['sys_art_pu', '拖刀 small'],
    ['sys_art_ji', '青龙偃月 small'],
    ['sys_art_he', '桃园同心 small'],
  ]);
  await openHero(client, '关羽', 'equipui');
  expect(client.texts('nameLabel', MAIN).slice(1)).toEqual(['武器', '上衣', '下装', '鞋子', '专属神兵']);
  await client.tap('ysui', MAIN);
  // Life, attack, more and less damage, and the four beasts.
  const names = ['sm', 'gs', 'zs', 'js', 'ql', 'bh', 'zq', 'xw'];
  expect(pictures(MAIN, 'namePic')).toEqual(names.map((name) => `wj_art_ys${name}`));
});

test('a page shows nothing of the hero before', async () => {
  const server = new TestServer();
  server.enter('veteran').command('清空背包');
  const growth = [`获得物品 ${jadeFeedId(1)} 99`, '获得物品 1000150 99'];
  const client = new TestClient(server.enter('veteran'), '激活武将 105140 1 6', ...growth);
  const pages = async () => {
    const seen: string[][] = [];
    for (const tab of shown(MAIN, 'infoui', 'equipui', 'starupui', 'silkui', 'tacui', 'ysui', 'hrsui')) {
      await client.tap(tab, MAIN);
      seen.push(looks(MAIN, 'pageGroup'));
    }
    return seen;
  };
  // He wears nothing, and the one before him has all, which can grow.
  await openHero(client, '典韦');
  const bare = await pages();
  await client.tap('leftBtn', MAIN);
  const dressed = await pages();
  const [name = ''] = client.texts('nameLabel', MAIN);
  await client.tap('rightBtn', MAIN);
  expect(await pages()).toEqual(bare);
  await openHero(client, name);
  expect(await pages()).toEqual(dressed);
  // What the buttons ask for is for the hero who is shown.
  client.command(`获得物品 ${equipmentId(1, 4)}`, `获得物品 ${jadeId(1, 3)}`, '获得物品 9030010');
  await client.tap('rightBtn', MAIN);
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
    await client.tap(tab, MAIN);
    await client.tap(button, MAIN);
    expect(lastAsked(command), button).toMatchObject(hero);
  }
  // What they open tells of him, too, although they have been pressed for another before.
  const told = async () => {
    await client.tap('infoui', MAIN);
    const seen: string[][] = [];
    for (const button of shown(MAIN, 'talentGroup', 'attrBtn', 'strategyBtn', 'skinBtn', 'soulBtn')) {
      await client.tap(button, MAIN);
      const opened = openViews().find(({ viewId }) => viewId !== MAIN);
      seen.push(client.texts('', opened?.viewId));
      ViewMgr.gInst().closeExceptPointView(MAIN);
    }
    return seen;
  };
  await client.tap('leftBtn', MAIN);
  await told();
  await client.tap('rightBtn', MAIN);
  const later = await told();
  await openHero(client, '典韦');
  expect(await told()).toEqual(later);
});

test('a slot calls for what is better, but not for its equal', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '激活武将 205010 1 6');
  for (const [tab, wear, dot, worn, equal, better] of [
    ['equipui', 'putOnBtn', 'Equipitem0_redImg', equipmentId(1, 4), equipmentId(1, 4), equipmentId(1, 5)],
    ['equipui', 'putOnBtn', 'sealItem0_redImg', treasureId(2, 1, 3), treasureId(2, 1, 3), treasureId(2, 1, 4)],
    ['equipui', 'putOnBtn', 'sealItem1_redImg', treasureId(2, 2, 3), treasureId(2, 2, 3), treasureId(2, 2, 4)],
    ['silkui', 'wearBtn', 'slot1_red', 9030010, 9030020, 9040010],
    ['ysui', 'wearBtn', 'wearRed', jadeId(1, 3), jadeId(1, 3), jadeId(1, 4)],
    ['hrsui', 'slot1_item list_item1_btn', 'slot1_red', 31000201, 31000202, 31000301],
  ] as const) {
    client.command(`获得物品 ${worn}`);
    await openHero(client, '关羽', tab, ...wear.split(' '));
    for (const [spare, calls] of [
      [equal, []],
      [better, [dot]],
    ] as const) {
      client.command(`获得物品 ${spare}`);
      await client.wait(500);
      expect(shown(MAIN, dot), `${dot} ${spare}`).toEqual(calls);
    }
  }
  // So do the tips of what is worn.
  for (const [tab, place, view, mark] of [
    ['equipui', 'sealItem1', 'sealTips', 'changeRed'],
    ['ysui', 'item1_itemGp', 'ysTips', 'replaceRed'],
  ] as const) {
    await openHero(client, '关羽', tab, place);
    expect(shown(view, mark)).toEqual([mark]);
  }
  // Of two that are better the best is put on.
  client.command(`获得物品 ${equipmentId(1, 6)}`, `获得物品 ${equipmentId(1, 7)}`);
  await openHero(client, '关羽', 'equipui', 'putOnBtn');
  expect(heroNamed('关羽').eqm_list.map(({ base_id }) => base_id)).toEqual([equipmentId(1, 7)]);
  await openHero(client, '关羽', 'hrsui');
  // A horse that is no better suits the hero as well.
  await client.tap('slot1_item', MAIN);
  await client.tap('replaceBtn', 'hrsTips');
  expect(client.texts('list_syMark', 'heroChoiceSilkUi')).toEqual(['适用', '适用']);
  client.command('清空背包');
  await client.wait(500);
  expect(client.texts('', 'heroChoiceSilkUi').slice(2)).toEqual([
    ...['当前没有战马可骑乘', '前往', '云游天下', '获得'],
    '战马骑乘',
  ]);
  await client.tap('tab2', 'heroChoiceSilkUi');
  expect(client.texts('emptyLabel', 'heroChoiceSilkUi')).toEqual(['当前没有武将骑乘战马']);
  await openHero(client, '关羽', 'equipui', 'putDownBtn');
  expect(heroNamed('关羽')).toMatchObject({ eqm_list: [], seal_list: [] });
  // An open choice takes in what comes.
  client.command('清空背包');
  await client.tap('Equipitem1_slot', MAIN);
  client.command(`获得物品 ${equipmentId(2, 4)}`);
  await client.wait(500);
  expect(client.texts('', 'heroChoiceEquipUi')).toEqual([
    '可穿戴',
    '虎贲鳞甲',
    '生命：657\n战力：98',
    '穿戴',
    '装备更换',
  ]);
  expect(icons('heroChoiceEquipUi', 'equipList')).toEqual(['item/3200301']);
  // It may be gone by then.
  client.act((player) => player.send(20010, { ...blank(20010), res: 0, msg: '物品不存在' }));
  expect(client.texts().at(-1)).toBe('物品不存在');
  await openHero(client, '关羽', 'equipui', 'sbGroup_slot', 'gotoBtn');
  expect(client.texts('', 'marketUi')).toContain('张辽专属');
});

test('the tips of a piece light what it has reached', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '设四国层数 100');
  const tips = TipsCtrl.gInst();
  const wayType = EWayType.normal;
  const suit = [1, 2, 3].map((slot) => ({ base_id: equipmentId(slot, 4) }));
  const cases: [open: () => void, view: ViewId, lines: string, lit: string[]][] = [
    [
      () =>
        tips.showShenBingTips({
          item: withExattr({ base_id: weaponId(205010) }, IEquipAttrType.weaponStren, 25),
          wayType,
        }),
      'shenBingTips',
      'talentList_textLabel',
      ['神兵+5', '神兵+15', '神兵+25'],
    ],
    [
      () => tips.sYsTips(withExattr({ base_id: jadeId(1, 4) }, IEquipAttrType.ysLev, 3)),
      'ysTips',
      'levelList_txt',
      ['【3星'],
    ],
    [
      () => tips.opHrsTips(withExattr({ base_id: 31000505 }, IEquipAttrType.hrsStar, 1)),
      'hrsTips',
      'skillList_txt',
      ['【1星技能'],
    ],
    [
      () => tips.showEquipTips({ item: suit[0]!, worn: suit as never, wayType }),
      'equipTips',
      'suitList_textLabel',
      ['生命加成', '攻击加成'],
    ],
    [
      () => tips.showSealTips({ item: { base_id: treasureId(2, 1, 4) }, wayType }),
      'sealTips',
      'mgList_textLabel',
      ['攻击+2700', '物防+1800', '法防+1800', '生命+18000'],
    ],
  ];
  for (const [open, view, lines, lit] of cases) {
    open();
    await client.wait(500);
    expect(
      litLines(view, lines).map((line) => line.split(/[：】]/)[0]),
      view,
    ).toEqual(lit);
  }
  expect(client.texts('descLabel', 'shenBingTips').join()).toContain('（已解锁）');
  expect(litLines('shenBingTips', 'talentList_textLabel').at(-1)).toBe('神兵+25：伤害加成+10%，暴伤加成+15%');
  expect(client.texts('descLabel', 'sealTips')).toEqual(['号令三军的印信，只有蜀国武将可以穿戴。']);
  expect(client.texts('skillList_txt', 'hrsTips').at(-1)).toContain('【3星技能');
  expect((['equipTips', 'shenBingTips'] as const).map((view) => client.texts('attrList', view))).toEqual([
    ['攻击：94'],
    ['攻击：1300', '生命：9100'],
  ]);
  expect(client.texts('', 'ysTips').slice(0, 4)).toEqual(['生命琢玉', '类型：生命玉石', '战力：624', '玉石属性']);
  const horse = client.texts('', 'hrsTips');
  expect([...horse.slice(1, 8), horse.at(-1)]).toEqual([
    '攻击型',
    '浑身无一根杂毛，夜行如披月光。',
    '战马属性',
    '攻击：414',
    '生命：2898',
    '闪避几率：0.55%',
    '抗暴几率：1.1%',
    '全军最多同时骑乘1匹。',
  ]);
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

test('the handbook and the notes show whom the player has had in colour', async () => {
  const client = new TestClient(new TestServer().enter(), '激活武将 205040 1 6');
  HeroCtrl.gInst().opHSysUi(1);
  await client.wait(500);
  await client.tap('realms_item2', 'heroSystemUi');
  expect(shown('heroSystemUi', ...numbers(0, 4).map((realm) => `realms_item${realm}_selectImg`))).toHaveLength(1);
  const greys = areGrey('heroSystemUi', 'cards_iconImg');
  const names = client.texts('cards_nameLabel', 'heroSystemUi');
  expect(names.filter((_, index) => !greys[index])).toEqual(['赵云']);
  expect(client.texts('countLabel', 'heroSystemUi')).toEqual(['已收集 2/32']);
  await openHero(client, '赵云', 'strategyBtn');
  const heroes = client.texts('heroes', 'heroInstructionsUi');
  const missing = areGrey('heroInstructionsUi', 'heroes_slot');
  expect(heroes.filter((_, index) => !missing[index])).toEqual(['张飞']);
  expect(client.texts('rows_title', 'heroInstructionsUi')).toEqual(['武将特色', '故交良伴', '同阵营搭配']);
  expect(client.texts('rows_desc', 'heroInstructionsUi')).toHaveLength(3);
  // A woken hero has a card beside that of ten stars.
  client.command('设等级 110');
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().opHSysUi(1);
  await client.wait(500);
  const CARD = 'heroHandBookMainUi';
  const seen: string[][] = [];
  const cards = find({ scope: 'heroSystemUi', path: 'cards' }) as List<unknown>;
  for (const place of [1, cards.items.length]) {
    cards.scrollToIndex(place - 1);
    await client.tap(`cards_item${place}`, 'heroSystemUi');
    seen.push([
      ...shown(CARD, 'leftBtn', 'rightBtn'),
      ...client.texts('nameLabel', CARD),
      ...client.texts('powerLabel', CARD),
    ]);
    ViewMgr.gInst().closeView(CARD);
  }
  expect(seen).toEqual([
    ['rightBtn', '徐晃', '3727'],
    ['leftBtn', '神·典韦', '42426'],
  ]);
  cards.scrollToIndex(0);
  await client.tap('cards_item1', 'heroSystemUi');
  const leafed: string[] = [];
  for (const way of ['rightBtn', 'rightBtn', 'leftBtn']) {
    await client.tap(way, CARD);
    leafed.push(...client.texts('nameLabel', CARD));
  }
  expect(leafed).toEqual(['于禁', '许褚', '于禁']);
});

test('a new star of an attic lights its talent, and the master waits for all four', async () => {
  const VIEW = 'heroSystemUi';
  const client = new TestClient(new TestServer().enter(), '设等级 100', '一键全清元宝、铜钱');
  await client.show('mainUpUi');
  expect(shown('mainUpUi', 'funcRed2')).toEqual([]);
  client.command('获得物品 8001001 1000', '获得物品 8001002 30');
  expect(shown('mainUpUi', 'funcRed2')).toEqual(['funcRed2']);
  HAtticCtrl.gInst().opHaMain();
  await client.wait(1000);
  const hints = client.texts('hint', VIEW);
  while (!client.texts('btn', VIEW).includes('升星')) {
    HAtticCtrl.gInst().advance(10);
    await client.wait(100);
  }
  expect(shown(VIEW, 'entry1_fullImg', 'entry4_fullImg')).toHaveLength(2);
  expect([...hints, ...client.texts('hint', VIEW)]).toEqual([
    '升级随机提升一项属性，四项全满后升星需要',
    '升星可激活新的天赋，并提高四项属性的上限',
  ]);
  await client.tap('btn', VIEW);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  expect([shown(VIEW, 'entry1_fullImg'), countLit(VIEW, 'stars_star')]).toEqual([[], 1]);
  for (const crit of [1, 2, 3]) {
    HAtticCtrl.gInst().sendEvent('EVT1', { crit, add_list: [] });
    const arts = findAll({ scope: VIEW, path: 'critGroup' }).flatMap((group) => (group as Container).children);
    expect(arts.some((art) => art instanceof Image && art.source === `wg_art_bj${crit}`)).toBe(crit > 1);
  }
  await client.tap('talentBtn', VIEW);
  expect(litLines('hAtticTip', 'line1')).toHaveLength(1);
  expect(litLines('hAtticTip', 'line2')).toEqual([]);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap('masterBtn', VIEW);
  expect(client.texts('', 'hADsUi')).toEqual(
    expect.arrayContaining(['1/5', '0/5', '武阁大师0级', '(全部武阁升星至1级)']),
  );
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap('itemLink', VIEW);
  expect(client.texts('', 'backpackNormalItemTips')).toContain('武阁令');
  client.command('清空背包');
  HAtticCtrl.gInst().attics[1]!.star = 5;
  const steps = [1, 0].map((attic) => {
    HAtticCtrl.gInst().selectTab(attic);
    return [...pictures(VIEW, 'roleArt'), ...shown(VIEW, 'topImg', 'actionGroup'), ...client.texts('goBtn', VIEW)];
  });
  expect(steps).toEqual([
    ['wg_art_kz', 'topImg'],
    ['wg_art_sc', 'actionGroup', '升级10次'],
  ]);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  expect(await client.ways(VIEW, 'btn')).toEqual(['backpackNormalItemTips']);
  HAtticCtrl.gInst().selectTab(2);
  client.command('获得物品 8001001 9');
  await client.tap('goBtn', VIEW);
  expect(lastAsked(12803)).toEqual({ id: 3, times: 2 });
  for (const attic of HAtticCtrl.gInst().attics) attic.star = 5;
  await client.tap('masterBtn', VIEW);
  expect(client.texts('', 'hADsUi').slice(9, 13)).toEqual(['武阁大师5级', '已到最高等级上限', '物防加成', '100%']);
});

test('a jade has the pages of its colour and kind', async () => {
  const VIEW = 'hYsQhUi';
  const client = new TestClient(new TestServer().enter(), '设等级 160', '激活武将 205010 1 6');
  client.command(`获得物品 ${jadeId(1, 5)} 3`, `获得物品 ${jadeId(2, 5)}`, `获得物品 ${jadeId(5, 5)}`);
  client.command(...[1, 2].map((kind) => `获得物品 ${jadeFeedId(kind)} 30`));
  await openHero(client, '关羽', 'ysui', 'wearBtn');
  // The first two can be fed, though the bag holds none that is better.
  expect(heroNamed('关羽').ysList.map(({ pos }) => count(MAIN, `item${pos}_red`))).toEqual([1, 1, 0]);
  expect(icons(MAIN, 'itemGp')).toEqual([1, 2, 5].map((kind) => `item/${jadeId(kind, 5)}`));
  expect(await client.ways(MAIN, 'item1_itemGp')).toEqual(['ysTips']);
  await client.tap('infoBtn', MAIN);
  expect(icons('heroSilkInfoUi', 'list')).toEqual(icons(MAIN, 'itemGp'));
  ViewMgr.gInst().closeExceptPointView(MAIN);
  const cultivate = async (pos: number) => {
    ViewMgr.gInst().closeAllView();
    await openHero(client, '关羽', 'ysui', `item${heroNamed('关羽').ysList[pos]!.pos}_itemGp`, 'growBtn');
    ViewMgr.gInst().closeView(MAIN);
    return client.texts('tabList', VIEW);
  };
  expect([await cultivate(2), client.redTabs(VIEW)]).toEqual([['强化'], []]);
  expect(client.texts('', VIEW)).toContain('背包中没有同类玉石或玉髓');
  expect([await cultivate(1), client.redTabs(VIEW)]).toEqual([['强化', '升阶'], ['强化']]);
  expect([await cultivate(0), client.redTabs(VIEW)]).toEqual(Array(2).fill(['强化', '升阶']));
  await client.tap({ text: '升阶' }, VIEW);
  expect(['stand', 'nextStand', 'costName', 'costCount'].flatMap((part) => client.texts(part, VIEW))).toEqual([
    '生命灵玉',
    '一阶',
    '生命神玉',
    '生命灵玉',
    '2/1',
  ]);
  expect(['stand', 'nextStand', 'costItem'].flatMap((part) => icons(VIEW, part))).toEqual(
    [5, 6, 5].map((color) => `item/${jadeId(1, color)}`),
  );
  await client.tap('ascendBtn', VIEW);
  expect(client.texts('tabList', VIEW)).toEqual(['强化', '升阶', '提炼', '洗炼']);
  expect(client.texts('attrList_item2', VIEW)).toEqual(['？？？', '？？%']);
  expect([client.texts('costCount', VIEW), inRed(VIEW, 'costCount')]).toEqual([['1/1'], []]);
  // What would be a loss is asked about: a strengthened jade, and a lucky reforge.
  client.command('获得非绑元宝 100');
  const [spare] = PropsCtrl.gInst().findGoodsByBaseId(jadeId(1, 5));
  assign(spare, withExattr(spare!, IEquipAttrType.ysLev, 2));
  const golden = heroNamed('关羽').ysList[0]!;
  const roll = golden.exattr.find(({ type }) => type === IEquipAttrType.ysAttr1)!.value;
  const lucky = numbers(0, 2).reduce((jade, n) => withExattr(jade, IEquipAttrType.ysAttr1_t + n, roll), golden);
  assign(golden, lucky);
  for (const button of ['ascendBtn', 'reforgeBtn']) {
    expect(await client.ways(VIEW, 'helpBtn', button), button).toEqual(['stringTips', 'aletNormalUi']);
    await client.tap({ text: '洗炼' }, VIEW);
  }
  // What has been taken back leaves nothing, and the words tell what the chosen material would make of the jade.
  client.command(`获得物品 ${jadeFeedId(5)} 100`);
  await cultivate(0);
  const idle = looks(VIEW);
  await client.tap('oneLevelBtn', VIEW);
  for (const _ of numbers(1, 5)) await client.tap('materials_item1_minusBtn', VIEW);
  expect(looks(VIEW)).toEqual(idle);
  await cultivate(2);
  // At the cap nothing more is taken.
  const units: string[][] = [];
  for (const _ of numbers(1, 6)) {
    await client.tap('oneLevelBtn', VIEW);
    units.push(client.texts('materials_countLabel', VIEW));
  }
  expect(units.slice(-2)).toEqual([['75/100'], ['75/100']]);
  await tapInVain(client, VIEW, 'feedBtn');
  expect(client.texts('', VIEW).slice(1, 6)).toEqual([
    '强化等级:  0+5',
    '等级已达上限',
    '(该玉石强化上限 5星)',
    '【5星】施放怒气技（治疗武将无效）：将所造成伤害的24%转为自身生命；生命+3000',
    '75/100',
  ]);
  expect(looks(VIEW, 'nextStars')).toHaveLength(5);
  expect(icons(VIEW, 'materials')).toEqual([`item/${jadeFeedId(5)}`]);
  // Without a tick it asks again.
  await client.show('hYsXlAlertUi');
  await client.tap('okBtn', 'hYsXlAlertUi');
  expect(HeroCtrl.gInst().jadeGrowth.IsYsXlTip).toBe(false);
  await openHero(client, '关羽', 'ysui', 'clearBtn');
  expect(heroNamed('关羽').ysList).toEqual([]);
  // A golden one that has yet to grow would be a loss.
  await client.tap('wearBtn', MAIN);
  const grown = heroNamed('关羽').ysList[1]!;
  assign(grown, withExattr(grown, IEquipAttrType.ysLev, 9));
  client.command(`获得物品 ${jadeId(2, 6)}`);
  await client.wait(500);
  expect(shown(MAIN, 'wearRed')).toEqual([]);
});

test('an artifact position opens with the level, and each button of the terrace has its screen', async () => {
  const VIEW = 'gAUp';
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 90',
    '获得神器 13040020 30 3',
    '获得物品 14040020 80',
    '获得神器 13020010',
    '获得神器 13020020',
  );
  await client.show(VIEW);
  expect(client.texts('levLabel', VIEW)).toEqual([...Array(3).fill('点击上阵'), '95级开启']);
  expect(shown(VIEW, 'item3_red', 'item4_red', 'btn1_redDot', 'btn2_redDot', 'btn5_redDot')).toEqual([
    'item3_red',
    'btn1_redDot',
    'btn2_redDot',
    'btn5_redDot',
  ]);
  await client.tap('item4', VIEW);
  expect(client.texts().at(-1)).toBe('95级开启');
  await client.tap('item3', VIEW);
  expect([client.texts('list_item1', 'gALsUi'), shown('gALsUi', 'goBtn')]).toEqual([
    ['30', '轩辕剑', '等级：30', '上 阵'],
    [],
  ]);
  const stars = [countLit('gALsUi', 'list_item1_stars_star')];
  expect(count('gALsUi', 'list_item1_btn_redDot')).toBe(1);
  await client.tap('list_item1_btn', 'gALsUi');
  expect([...stars, countLit(VIEW, 'item3_stars_star')]).toEqual([3, 3]);
  expect([...client.texts('levLabel', VIEW), count(VIEW, 'addImg'), count(VIEW, 'lockImg')]).toEqual([
    ...['点击上阵', '点击上阵', '30级', '95级开启'],
    ...[2, 1],
  ]);
  const canGrow = [count(VIEW, 'item3_red')];
  client.command('获得物品 63 99999');
  expect([...canGrow, count(VIEW, 'item3_red')]).toEqual([0, 1]);
  client.command('设等级 95');
  expect(client.texts('levLabel', VIEW).slice(-2)).toEqual(['点击上阵', '100级开启']);
  for (const [index, view] of (
    ['gALsSysUi', 'gAHbookUi', 'gAAdtnUi', 'gAResUi', 'gALtUi', 'gALtShop'] as const
  ).entries()) {
    await client.tap(`btn${index + 1}`, VIEW);
    expect(ViewMgr.gInst().viewIsVisible(view), view).toBe(true);
    if (view === 'gAHbookUi') {
      expect(client.texts('item1_nameLabel', view).slice(0, 2)).toEqual(['翠竹杖', '玄机伞']);
      await client.tap('item1_btn', view);
    }
    ViewMgr.gInst().closeExceptPointView(VIEW);
  }
  expect(shown(VIEW, 'btn2_redDot')).toEqual([]);
  // The quick button spares the precious one, and of the fragments one stack at a time is resolved.
  client.command('获得神器 13030010', '获得物品 14040030 5');
  await client.show('gAResUi');
  const ticks: number[] = [];
  for (const part of ['quickBtn', 'list_item1', { text: '碎片分解' }, 'list_item1', 'list_item2']) {
    await client.tap(part, 'gAResUi');
    ticks.push(count('gAResUi', 'list_gouGroup'));
  }
  expect(ticks).toEqual([2, 1, 0, 1, 1]);
  expect(client.texts('returns', 'gAResUi')).toEqual(['600']);
});

test('an artifact shows where it serves, and has the pages that it can use', async () => {
  const VIEW = 'gAMain';
  const client = new TestClient(new TestServer().enter(), '设等级 130', '获得物品 63 900000');
  for (const growth of ['70 98 2', '20 30 3 1', '50 20 3']) client.command(`获得神器 130400${growth}`);
  for (const kind of [13030020, 13030010, 13020010]) client.command(`获得神器 ${kind}`);
  client.command('获得神器 13040010 1 2', '获得神器 13020020');
  const ctrl = GACtrl.gInst();
  const { stored } = ctrl.holdings;
  for (const [index, { id }] of stored.slice(0, 6).entries()) ctrl.growth.send31307(id, index + 1);
  const open = async (index: number) => {
    ViewMgr.gInst().closeAllView();
    ctrl.showMain(stored[index]!.id);
    await client.wait(500);
    return [
      ...client.texts('posLabel', VIEW),
      ...client.texts('markLabel', VIEW),
      ...shown(VIEW, 'leftBtn', 'rightBtn', 'changeBtn', 'huanxing', 'xiezhen'),
    ];
  };
  // The spare one is better than the fourth.
  await open(3);
  const hasBetter = [shown(VIEW, 'changeBtn_redDot').length];
  await client.tap('leftBtn', VIEW);
  expect([...hasBetter, shown(VIEW, 'changeBtn_redDot').length]).toEqual([1, 0]);
  expect(await open(1)).toEqual(['2位', '已上阵', 'leftBtn', 'rightBtn', 'changeBtn', 'xiezhen']);
  const attack = [client.texts('levUpPage_attr1', VIEW)];
  const hasRoom = [count(VIEW, 'xiezhen_redDot')];
  await client.tap('xiezhen', VIEW);
  await client.tap('addBtn', VIEW);
  expect(shown('gAXzLsUi', 'takeOffBtn', 'goBtn')).toEqual([]);
  expect(['list_item1_btn', 'titleLabel'].flatMap((part) => client.texts(part, 'gAXzLsUi'))).toEqual([
    '协 阵',
    '神器协阵',
  ]);
  await client.tap('list_item1_btn', 'gAXzLsUi');
  expect(client.texts('xiezhenPage', VIEW)).toEqual([
    ...['30', '上阵神器', '1', '协阵神器', '更换'],
    '上阵神器属性提升：15%\n全体武将增伤：1.5%',
    '协阵神器下一星：18%\n全体武将增伤：2%',
  ]);
  await client.tap('swapBtn', VIEW);
  expect(shown('gAXzLsUi', 'takeOffBtn', 'goBtn')).toEqual(['takeOffBtn']);
  await client.tap('takeOffBtn', 'gAXzLsUi');
  await client.tap('addBtn', VIEW);
  await client.tap('list_item1_btn', 'gAXzLsUi');
  ctrl.showXzLsUi(1);
  expect(shown('gAXzLsUi', 'takeOffBtn')).toEqual([]);
  await client.wait(500);
  await tapInVain(client, 'gAXzLsUi', 'list_item1_btn');
  await open(1);
  attack.push(client.texts('levUpPage_attr1', VIEW));
  hasRoom.push(count(VIEW, 'xiezhen_redDot'));
  expect([attack, hasRoom]).toEqual([
    [
      ['攻击', '16590'],
      ['攻击', '19078'],
    ],
    [1, 0],
  ]);
  expect(await open(6)).toEqual(['协阵中']);
  expect(await open(5)).toEqual(['6位', '已上阵', 'leftBtn', 'changeBtn']);
  await client.tap('leftBtn', VIEW);
  expect(['posLabel', 'nameLabel', 'skillName'].flatMap((part) => client.texts(part, VIEW))).toEqual([
    '5位',
    '焚海珠',
    '焚江煮海',
  ]);
  expect(await open(0)).toEqual(['1位', '已上阵', 'rightBtn', 'changeBtn', 'huanxing']);
  await client.tap('levUpBtn', VIEW);
  expect(client.texts('quickGroup', VIEW)).toEqual(['升至100级', '升至109级']);
  expect(client.texts('levLabel', VIEW)).toEqual(['99级', '99/200']);
  await client.tap({ text: '升至109级' }, VIEW);
  expect(client.texts('line1', 'gAKsQhUi')).toEqual(['等级', '99', '109']);
  // An assist that is taken off makes way for the artifact itself, which leaves nothing to show.
  for (const [index, shows, marks] of [
    [6, ['轩辕剑'], 6],
    [1, [], 5],
  ] as const) {
    await open(index);
    await client.tap('takeOffBtn', VIEW);
    expect(client.texts('nameLabel', VIEW)).toEqual(shows);
    await client.show('gALsSysUi');
    expect(['list_mark', 'list_redDot', 'empty'].map((part) => count('gALsSysUi', part))).toEqual([marks, 0, 0]);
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
    ViewMgr.gInst().closeExceptPointView(MAIN);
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
  ViewMgr.gInst().closeExceptPointView(SHARDS);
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

test('the tips of a piece offer what can be done with it there', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const tips = TipsCtrl.gInst();
  const { eqm_list: worn, weapon_list, seal_list, jinnang_list, horse_list } = heroNamed('关羽');
  const { normal, backpack, hero_equip, heroShareEq, hrsRd } = EWayType;
  type Offer = [wayType: EWayType, buttons: string];
  const cases: [view: ViewId, open: (wayType: EWayType) => void, inBag: Offer, ...elsewhere: Offer[]][] = [
    [
      'equipTips',
      (wayType) => tips.showEquipTips({ item: worn[0]!, worn, wayType }),
      [backpack, 'sellBtn heroesBtn'],
      [hero_equip, 'putDownBtn changeBtn'],
      [heroShareEq, 'changeBtn'],
    ],
    [
      'shenBingTips',
      (wayType) => tips.showShenBingTips({ item: weapon_list[0]!, wayType }),
      [backpack, 'resolveBtn'],
      [hero_equip, 'putDownBtn changeBtn strengBtn'],
    ],
    [
      'sealTips',
      (wayType) => tips.showSealTips({ item: seal_list[0]!, worn: seal_list, wayType }),
      [backpack, ''],
      [hero_equip, 'putDownBtn changeBtn raise3'],
    ],
    [
      'silkTips',
      (wayType) => tips.showSilkTips({ ...jinnang_list[0]!, wayType }),
      [backpack, 'sellBtn'],
      [hero_equip, 'replaceBtn'],
    ],
    [
      'hrsTips',
      (wayType) => tips.opHrsTips(horse_list[0]!, wayType),
      [backpack, 'resolveBtn'],
      [hrsRd, 'takeOffBtn replaceBtn trainBtn'],
    ],
  ];
  cases[0]?.[1](backpack);
  await client.wait(500);
  await client.tap('heroesBtn', 'equipTips');
  expect(ViewMgr.gInst().viewIsVisible('heroSystemUi')).toBe(true);
  HeroCtrl.gInst().weapon.openShenBingStrengthenUi(weapon_list[0]!);
  await client.wait(500);
  expect(client.texts('talentLabel', 'shenBingStrengthenUi')).toEqual(['神兵+15：攻击加成+3%']);
  // The tips go over to what is put on meanwhile.
  for (const place of [0, 2]) cases[place]?.[1](hero_equip);
  HeroCtrl.gInst().equipment.puOnEquipByHero(heroNamed('关羽').id);
  await client.wait(500);
  expect(client.texts('', 'equipTips')).toContain('应龙神剑');
  expect(ViewMgr.gInst().viewIsVisible('sealTips')).toBe(true);
  const buttons = cases.flatMap(([, , ...ways]) => ways.flatMap(([, names]) => names.split(' ')));
  for (const [view, open, ...ways] of cases) {
    for (const [wayType, names] of [[normal, ''] as const, ...ways]) {
      open(wayType);
      await client.wait(500);
      expect(shown(view, ...new Set(buttons.filter(Boolean))).sort(), `${view} ${wayType}`).toEqual(
        names.split(' ').filter(Boolean).sort(),
      );
    }
  }
  // In the bag they lead to where the piece is given up.
  const ways: ViewId[] = [];
  for (const [view, open, [wayType, names]] of cases.filter(([view]) => view !== 'sealTips')) {
    open(wayType);
    await client.wait(500);
    ways.push(...(await client.ways(view, names.split(' ')[0]!)));
  }
  expect(ways).toEqual(['backpackSellGoodsUi', 'shenBingResolveUi', 'backpackSellGoodsUi', 'gAResUi']);
  // The pieces that the hero wears count together.
  await openHero(client, '关羽', 'equipui', 'Equipitem0_slot');
  expect(litLines('equipTips', 'suitList_textLabel')).toEqual([
    ...['生命加成：14%', '攻击加成：14%', '暴击几率：7%'],
    ...['伤害减免+8%', '伤害加成+8%'],
  ]);
  // On a hero the tapped piece alone is taken off, and its place can be filled again.
  for (const [tab, place, takeOff, wear, list, pos] of [
    ['equipui', 'Equipitem1_slot', 'putDownBtn', 'equipList_item1_btn', 'eqm_list', 2],
    ['equipui', 'sealItem1', 'putDownBtn', 'equipList_item1_btn', 'seal_list', 2],
    ['equipui', 'sbGroup_slot', 'putDownBtn', 'equipList_item1_btn', 'weapon_list', 1],
    ['ysui', 'item2_itemGp', 'takeOffBtn', 'list_item1_btn', 'ysList', 2],
    ['hrsui', 'slot1_item', 'takeOffBtn', 'list_item1_btn', 'horse_list', 1],
  ] as const) {
    const places = () => heroNamed('关羽')[list].map((piece) => piece.pos);
    const all = places();
    const seen: number[][] = [];
    for (const button of [takeOff, wear]) {
      await openHero(client, '关羽', tab, place, button);
      seen.push(places());
    }
    expect(seen, place).toEqual([all.filter((each) => each !== pos), all]);
  }
  // Nor do they speak of what has been taken off.
  for (const place of [0, 2]) cases[place]?.[1](hero_equip);
  HeroCtrl.gInst().equipment.puDownEquipByHero(heroNamed('关羽').id);
  await client.wait(500);
  expect((['equipTips', 'sealTips'] as const).filter((view) => ViewMgr.gInst().viewIsVisible(view))).toEqual([]);
});

test('a tap on an item tells of it in the window of its kind', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  const tap = async (item: SlotItem, wayType: EWayType = EWayType.normal) => {
    ViewMgr.gInst().closeAllView();
    const slot = assign(new ItemSlot(), { wayType });
    slot.updateData(item);
    slot.itemClick();
    await client.wait(500);
  };
  for (const [base_id, view] of [
    [equipmentId(1, 4), 'equipTips'],
    [weaponId(205010), 'shenBingTips'],
    [treasureId(2, 1, 3), 'sealTips'],
    [9050010, 'silkTips'],
    [jadeId(1, 4), 'ysTips'],
    [31000201, 'hrsTips'],
    [24205051, 'heroSkinShowUi'],
    [34000010, 'hASTips'],
    [13040010, 'gAMain'],
    [14040010, 'backpackNormalItemTips'],
  ] as const) {
    await tap({ base_id });
    expect(client.texts('', view), view).toContain(itemConfigs.row(base_id)?.name);
  }
  await client.tap('okBtn', 'backpackNormalItemTips');
  expect(client.texts('nameLabel', 'gAMain')).toEqual(['炼妖壶']);
  // What is not the player's can only be looked at.
  for (const [base_id, view] of [
    [24205051, 'heroSkinShowUi'],
    [34000010, 'hASTips'],
  ] as const) {
    await tap({ base_id });
    expect(client.texts('okBtn', view)).toEqual(['确 认']);
  }
  // The details of a horse's fragment are the horse's.
  await tap({ base_id: horseFragmentId({ id: 31000201 }) });
  await client.tap('xiangqingBtn', 'backpackDebrisTipsUi');
  expect(client.texts('', 'hrsTips')).toContain(itemConfigs.row(31000201)?.name);
  for (const base_id of [105010, 205050]) {
    await tap({ base_id });
    await client.tap('xiangqingBtn', 'backpackDebrisTipsUi');
    expect(client.texts('', 'heroHandBookMainUi')).toContain(heroBases.row(base_id)?.name);
  }
  const said = vi.fn();
  ChatCtrl.gInst().model.on('CHAT_EVT1', said, said);
  await tap({ base_id: 9050010, id: 7 }, EWayType.facePanel);
  expect(said).toHaveBeenCalledWith(ItemGroup.silkBag, expect.objectContaining({ id: 7 }));
  // What has grown is described by the server.
  const { calls } = vi.mocked(NetMgr.gInst().sendMsg).mock;
  for (const [id, base_id] of [weaponId(205010), treasureId(2, 1, 3), jadeId(1, 3)].entries()) {
    await tap({ base_id, id }, EWayType.facePanel);
    expect(calls.at(-1)).toEqual([10416, { hero_id: 0, group: itemConfigs.row(base_id)?.group, id }]);
  }
});

test('what the vein lends cannot be raised on the hero, but refined', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  const hero = player.request(20001, { id: heroNamed('关羽').id });
  const lent = { pos: 1, dragon_seal_lev: 77, dragon_destiny_lev: 55 };
  client.act((self) => self.send(20001, { ...hero, dragon_slot: 2, dragon_seal_list: [lent] }));
  await openHero(client, '关羽', 'equipui');
  expect(client.texts('sealItem0', MAIN)).toEqual(['+1', '+77', '命55']);
  await client.tap('sealItem0', MAIN);
  expect([1, 2, 3].flatMap((track) => areGrey('sealTips', `raise${track}_btn`))).toEqual([true, false, true]);
  client.act((self) => self.send(20001, hero));
  const { weapon_list, seal_list } = heroNamed('关羽');
  const wayType = EWayType.hero_equip;
  TipsCtrl.gInst().showShenBingTips({ item: weapon_list[0]!, wayType, isNotStreng: true });
  TipsCtrl.gInst().showSealTips({ item: seal_list[0]!, wayType, isNotStreng: true });
  await client.wait(500);
  expect(areGrey('shenBingTips', 'strengBtn')).toEqual([true]);
  expect([1, 2, 3].flatMap((track) => areGrey('sealTips', `raise${track}_btn`))).toEqual([true, false, true]);
  await client.tap('raise1_btn', 'sealTips');
  expect(client.texts().at(-1)).toBe('龙脉共享中的宝器不能强化');
  const dgnSealList = [{ dgnSealPos: 1, dgnSealLev: 77, dgnDesLev: 0 }];
  GnrlCtrl.gInst().openHeroTips(getTipsNetDt({ ...heroNamed('关羽'), dgnSealList, dgnSbLev: 88 }));
  await client.wait(500);
  expect(client.texts('sealItem1', 'heroTips')).toContain('+77');
  expect(client.texts('shenBingItem', 'heroTips')).toContain('+88');
  await client.tap({ text: '战马' }, 'heroTips');
  expect(count('heroTips', 'page_slot')).toBe(2);
  // Lent equipment is marked, and the hero's own after it no more.
  await openHero(client, '关羽', 'equipui');
  const marks = [heroNamed('关羽').eqm_list, []].map((dgnEequipLs) => {
    HeroCtrl.gInst().amend(() => ({ dgnEequipLs }));
    return count(MAIN, 'ggImg');
  });
  expect(marks).toEqual([4, 0]);
});

test("the guild's skill counts for the heroes of its career", async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.show('gdSkillUi');
  for (const _ of [1, 2]) await client.tap('upBtn', 'gdSkillUi');
  for (const [hero, ...line] of [
    ['关羽', '军团技能等级-输出', 'lv.2', '前往'],
    ['刘备', '军团技能等级-辅助', 'lv.0', '前往'],
  ] as const) {
    await openHero(client, hero, 'attrBtn');
    expect(client.texts('', 'heroAttrbuteShowUi').slice(-4, -1)).toEqual(line);
  }
});

test('of the new heroes the finest shine, and only they have a weapon of their own', async () => {
  const CARD = 'heroHandBookMainUi';
  const client = new TestClient(new TestServer().enter());
  const { previews, handbook } = HeroCtrl.gInst();
  previews.sPrevLs([205010, 204010]);
  await client.wait(1000);
  expect([count('heroPreviewUi', 'radiance'), ...pictures('heroPreviewUi', 'rarity')]).toEqual([1, 'js_pic_a2']);
  await client.tap('okBtn', 'heroPreviewUi');
  expect(shown('heroPreviewUi', 'radiance')).toEqual([]);
  expect(looks('heroPreviewUi', 'reveal')).toEqual([
    'figure',
    'js_pic_a1',
    ...Array(4).fill('sys_icon_star1'),
    '汉中砥柱 · 前排反击 lightHeading',
    'sys_icon_zhenying2',
    '魏延 banner',
    '镇守汉中十余载，敢献子午谷奇谋 lightLarge',
  ]);
  const card = async (base_id: number, star: number, hideAttr: boolean) => {
    handbook.opHeroHBMUi({ base_id, star, stage: star, lev: 60 }, { hideAttr });
    await client.wait(500);
    return [...shown(CARD, 'weaponGroup', 'powerGroup'), ...client.texts('levLabel', CARD)];
  };
  const cards = [await card(204010, 4, false), await card(205010, 5, true)];
  expect(looks(CARD, 'weapon')).toEqual(['sys_icon_djbg6']);
  await client.tap('strategyBtn', CARD);
  expect(client.texts('role', 'heroInstructionsUi')).toEqual(['输出 · 斩将爆发']);
  ViewMgr.gInst().closeView('heroInstructionsUi');
  cards.push(await card(204010, 4, false));
  expect(cards).toEqual([
    ['powerGroup', '60/60'],
    ['weaponGroup', '?????'],
    ['powerGroup', '60/60'],
  ]);
  for (const [base_id, weapon] of [
    [204010, []],
    [205010, ['专属神兵：青龙偃月刀']],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    GnrlCtrl.gInst().openHeroTips(getIHeroTipsDt({ base_id, star: 5 }));
    await client.wait(500);
    expect(client.texts('gearGroup', 'heroTips')).toEqual(weapon);
    expect(client.texts('heroItem', 'heroTips')).toEqual(['Lv.100', heroBases.row(base_id)?.name]);
    expect(looks('heroTips', 'shenBingItem')).toEqual(weapon.map(() => 'sys_icon_djbg6'));
  }
});

test('iron is asked about until that is ticked off, and a new weapon is resolved for nothing', async () => {
  const client = new TestClient(new TestServer().enter(), '一键武将 1', `获得物品 ${weaponId(205050)}`);
  client.command('获得物品 1000150 3', '获得非绑铜钱 200000');
  const { weapon } = HeroCtrl.gInst();
  weapon.openShenBingResolvetUi({ base_id: weaponId(205050), id: 1 });
  await client.wait(500);
  expect(client.texts('price', 'shenBingResolveUi')).toEqual(['0']);
  client.command(`获得物品 ${weaponId(205010)}`);
  weapon.openShenBingResolvetUi(PropsCtrl.gInst().findGoodsByBaseId(weaponId(205010))[0]!);
  await client.tap('okBtn', 'shenBingResolveUi');
  expect([205010, 205050].map((hero) => PropsCtrl.gInst().findGoodsNum(weaponId(hero)))).toEqual([0, 1]);
  await openHero(client, '赵云', 'equipui', 'sbGroup_slot', 'equipList_item1_btn');
  weapon.openShenBingStrengthenUi(heroNamed('赵云').weapon_list[0]!);
  await client.wait(500);
  await client.tap('strengBtn', 'shenBingStrengthenUi');
  await client.tap('okBtn', 'shenBingCostAlertUi');
  await client.tap('strengBtn', 'shenBingStrengthenUi');
  await client.tap('notTipsBox', 'shenBingCostAlertUi');
  await client.tap('okBtn', 'shenBingCostAlertUi');
  await client.tap('strengBtn', 'shenBingStrengthenUi');
  expect(client.texts('attrList_item1', 'shenBingStrengthenUi')).toEqual(['等级', '3/100', '4/100']);
  expect(shown('shenBingStrengthenUi', 'red')).toEqual([]);
});

test('both treasures refined make a master of refining', async () => {
  const VIEW = 'heroSealCultivateUi';
  const server = new TestServer();
  const client = new TestClient(server.enter('veteran'));
  await openHero(client, '关羽', 'equipui', 'dsBtn');
  expect(['cur', 'next'].map((part) => client.texts(part, 'heroSealDsUi').at(-1))).toEqual([
    '攻击：80\n生命：560\n物防：12\n法防：12',
    '攻击：160\n生命：1120\n物防：24\n法防：24',
  ]);
  await client.tap({ text: '宝器精炼' }, 'heroSealDsUi');
  expect(client.texts('item1', 'heroSealDsUi')).toEqual(expect.arrayContaining(['1/2', '精 炼']));
  expect(icons('heroSealDsUi', 'progressList')).toEqual(['item/22002104', 'item/22002204']);
  await client.tap('item1_btn', 'heroSealDsUi');
  expect(['sealItem', 'costs'].flatMap((part) => icons(VIEW, part))).toEqual([
    'item/22002104',
    'item/1003010',
    'item/4',
  ]);
  expect([count(VIEW, 'sealList_redImg'), ...icons(VIEW, 'sealList_item1')]).toEqual([5, 'item/22002104']);
  for (const treasure of [1, 2]) {
    await client.tap(`sealList_item${treasure}`, VIEW);
    await client.tap('actionBtn', VIEW);
  }
  expect(client.texts('attrList_item1', 'heroSealDsLevUpUi')).toEqual(['伤害加成', '0%', '0.8%', '0.8%']);
  expect(client.texts('', 'heroSealDsLevUpUi')).toEqual(
    expect.arrayContaining(['精炼大师', '全身精炼2级', '宝器精炼大师0级', '宝器精炼大师1级']),
  );
  await openHero(client, '关羽', 'equipui', 'dsBtn');
  await client.tap({ text: '宝器精炼' }, 'heroSealDsUi');
  expect(client.texts('item1', 'heroSealDsUi')).toContain('2/4');
  const [, drum] = client.texts('nameLabel', 'heroSealDsUi');
  // Another that has grown is no material.
  client.command(`获得物品 ${treasureId(2, 2, 3)}`);
  for (const spare of PropsCtrl.gInst().findGoodsByBaseId(treasureId(2, 2, 3)))
    assign(spare, withExattr(spare, IEquipAttrType.sealStren, 1));
  await client.tap('item2_btn', 'heroSealDsUi');
  expect(client.texts('costs', VIEW)).toEqual(['0/1', '420/60', '2.0亿/15.0万']);
  expect(client.texts('nameLabel', VIEW)).toContain(drum);
  // A destiny attribute counts from its floor on.
  client.command('设四国层数 100');
  await openHero(client, '关羽', 'equipui', 'sealItem0');
  expect(shown('sealTips', 'raise1_red', 'raise2_red', 'raise3_red')).toHaveLength(3);
  await client.tap('raise3_btn', 'sealTips');
  const notes = client.texts('attrList', VIEW).filter((text) => text.endsWith('层激活）'));
  expect(notes).toEqual(['（150层激活）']);
  await client.tap('helpBtn', VIEW);
  expect(client.texts('', 'stringTips').join()).toContain('消耗天命丹提升命格等级');
  ViewMgr.gInst().closeExceptPointView(VIEW);
  // Each page keeps its quick mode.
  await client.tap('quickBox', VIEW);
  const destiny = client.texts('actionBtn', VIEW);
  for (const part of ['actionBtn', 'sealList_item3']) {
    await client.tap(part, VIEW);
    destiny.push(...client.texts('attrList_item1', VIEW).slice(1));
  }
  // The third treasure is another hero's.
  expect(destiny).toEqual(['升级10次', '10/100', '20/100', '0/100', '10/100']);
  // What comes meanwhile counts at once.
  const costs = client.texts('costs', VIEW);
  client.command('获得物品 76 100000');
  expect(client.texts('costs', VIEW)).not.toEqual(costs);
  new TestClient(server.enter('veteran'));
  expect(HeroCtrl.gInst().treasure).toMatchObject({ isKsqh: false, isKssj: true });
});

test('of the talents the first and those of the stars count at the first stage', async () => {
  const STAGE = 'heroPromotionUi';
  const client = new TestClient(new TestServer().enter(), '激活武将 205010 1 7');
  await openHero(client, '关羽', 'talentGroup');
  expect(litLines('talentTips', 'descLabel').map((line) => line.slice(0, 4))).toEqual([
    '【初阵】',
    '【青龙】',
    '【定心】',
  ]);
  expect(client.texts('talentCount', MAIN)).toEqual(['已激活3条天赋']);
  expect(count('talentTips', 'mark')).toBe(3);
  await client.tap('closeBtn', 'talentTips');
  expect(client.texts('', 'talentTips')).toEqual([]);
  await openHero(client, '关羽');
  expect(['stars_star', 'pips_starIcon'].map((row) => countLit(MAIN, row))).toEqual([2, 1]);
  client.command('一键全清元宝、铜钱', '获得非绑铜钱 10000', '获得物品 1000050 19');
  HeroCtrl.gInst().levels.send20008(heroNamed('关羽').id, 2);
  await client.wait(500);
  expect([countLit(STAGE, 'nextPips_starIcon'), ...client.texts('line1', STAGE), ...inRed(STAGE, 'itemCost')]).toEqual([
    2,
    '等级上限：',
    '30',
    '45',
    '19',
  ]);
  expect(inRed(STAGE, 'coinCost')).toEqual([]);
  expect(await client.ways(STAGE, 'okBtn')).toEqual(['backpackNormalItemTips']);
  client.command('获得物品 1000050');
  await client.wait(500);
  expect(inRed(STAGE, 'itemCost')).toEqual([]);
  // The stars of a god no longer raise its cap.
  for (const [command, caps] of [
    ['设等级 120', ['等级上限', '165', '185']],
    ['设置武将觉醒 2', []],
  ] as const) {
    client.command(command);
    await openHero(client, '关羽', 'starupui');
    expect(client.texts('capGroup', MAIN)).toEqual(caps);
  }
  await openHero(client, '关羽', 'talentGroup');
  expect(client.texts('descLabel', 'talentTips')).toContain('【武圣】暴击几率+12%');
});

test('the second horse waits for the level, and then for the stars', async () => {
  const client = new TestClient(new TestServer().enter(), '激活武将 205010 1 12', '激活武将 204010', '激活武将 201010');
  for (const [hero, level, ...texts] of [
    ['关羽', 149, '未骑乘', '主公150级开启'],
    ['关羽', 150, '未骑乘'],
    ['魏延', 150, '武将12星解锁'],
  ] as const) {
    client.command(`设等级 ${level}`);
    await openHero(client, hero, 'hrsui');
    expect(client.texts('pageGroup_slot2', MAIN)).toEqual(texts);
    expect(client.texts('stars', MAIN)).toEqual(hero === '关羽' ? ['2'] : []);
  }
  // One leafs on to a soldier, and back to the first hero. Only some have other clothes.
  const leafed: string[] = [];
  for (const way of ['rightBtn', 'leftBtn', 'leftBtn', 'leftBtn']) {
    await client.tap(way, MAIN);
    leafed.push(shown(MAIN, 'leftBtn', 'rightBtn', 'skinBtn', 'strategyBtn').join(' '));
  }
  expect(leafed).toEqual([
    'leftBtn',
    'leftBtn rightBtn strategyBtn',
    'leftBtn rightBtn skinBtn strategyBtn',
    'rightBtn skinBtn strategyBtn',
  ]);
  // A weapon that a hero can't wear yet is grey, and the next hero's is not.
  await openHero(client, '赵云', 'equipui');
  const weapons = areGrey(MAIN, 'sbGroup_slot_iconImg');
  await client.tap('sbGroup_slot', MAIN);
  expect([client.texts('nameLabel', 'shenBingTips'), shown('shenBingTips', 'wornGroup')]).toEqual([['龙胆亮银枪'], []]);
  ViewMgr.gInst().closeExceptPointView(MAIN);
  await client.tap('leftBtn', MAIN);
  expect([...weapons, ...areGrey(MAIN, 'sbGroup_slot_iconImg')]).toEqual([true, false]);
  // The next hero can't wear silk bags.
  await client.tap('silkui', MAIN);
  const hasBags = [isShown(MAIN, 'schemeBtn')];
  await client.tap('rightBtn', MAIN);
  expect([...hasBags, isShown(MAIN, 'schemeBtn')]).toEqual([true, false]);
  client.command('获得物品 31000201 2');
  await openHero(client, '魏延', 'equipui');
  // He has no weapon of his own.
  expect(shown(MAIN, 'Equipitem0', 'sbGroup')).toEqual(['Equipitem0']);
  await openHero(client, '魏延', 'hrsui', 'slot1_item', 'list_item1_btn');
  client.command('获得物品 31000301');
  await openHero(client, '关羽', 'hrsui', 'slot1_item', 'list_item1_btn', 'slot2_item', 'list_item1_btn');
  // There are fragments for a star, but no grass for a level.
  client.command('获得物品 31000302', '获得物品 32000201 50', '获得非绑铜钱 9000000');
  await client.tap('slot2_item', MAIN);
  expect(shown('hrsTips', 'replaceRed', 'trainRed')).toEqual(['replaceRed', 'trainRed']);
  await client.tap('trainBtn', 'hrsTips');
  expect(['selectImg', 'item1_redImg', 'item2_redImg'].map((mark) => count('hrsTrn', mark))).toEqual([1, 0, 1]);
  const levels = looks('hrsTrn');
  await client.tap({ text: '升星' }, 'hrsTrn');
  // Each horse of the list is trained by itself.
  const rises: string[][] = [];
  for (const row of [1, 2]) {
    await client.tap(`horseList_item${row}`, 'hrsTrn');
    rises.push([...client.texts('costs_txtLabel', 'hrsTrn'), ...shown('hrsTrn', 'costGroup_red', 'maxMark')]);
  }
  expect(rises).toEqual([
    ['0/6', '900.5万/3.2万'],
    ['50/4', '900.5万/2.0万', 'costGroup_red'],
  ]);
  await client.tap('skillBtn', 'hrsTrn');
  expect([...client.texts('nameLabel', 'hrsTrn'), ...client.texts('', 'gASkUi').slice(0, 2)]).toEqual([
    ...['关羽', '关羽', '魏延', '黄骠'],
    ...['战马0星激活', '攻击加成+0.5%。'],
  ]);
  ViewMgr.gInst().closeExceptPointView('hrsTrn');
  await client.tap({ text: '升级' }, 'hrsTrn');
  expect(looks('hrsTrn')).toEqual(levels);
  for (const part of [{ text: '升星' }, 'upBtn']) await client.tap(part, 'hrsTrn');
  expect(client.texts('starLine', 'hrsTrn')).toEqual(['星级', '0星1阶', '0星2阶']);
  for (const part of ['horseList_item1', 'upBtn']) await client.tap(part, 'hrsTrn');
  expect(lastAsked(20060)).toEqual({ hero_id: heroNamed('关羽').id, pos: 1 });
  await openHero(client, '关羽', 'hrsui', 'slot2_item', 'replaceBtn', 'list_item1_btn');
  expect(heroNamed('关羽').horse_list.map(({ base_id }) => base_id)).toEqual([31000301, 31000302]);
  await openHero(client, '关羽', 'hrsui', 'slot2_item', 'takeOffBtn');
  expect(heroNamed('关羽').horse_list.map(({ base_id }) => base_id)).toEqual([31000301]);
  // One at the top takes nothing more.
  const [best] = heroNamed('关羽').horse_list;
  assign(best, withExattr(withExattr(best!, IEquipAttrType.hrsStar, 3), IEquipAttrType.hrsLv, 50));
  await openHero(client, '关羽', 'hrsui', 'slot1_item', 'trainBtn');
  for (const text of ['升级', '升星']) {
    await client.tap({ text }, 'hrsTrn');
    expect(shown('hrsTrn', 'maxMark', 'costGroup'), text).toEqual(['maxMark']);
  }
  // A rebirth gives its grass back, too.
  const [trained] = PropsCtrl.gInst().findGoodsByBaseId(31000302);
  assign(trained!, withExattr(trained!, IEquipAttrType.hrsLv, 9));
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().horseResolve.opHrsRsv();
  await client.wait(500);
  await client.tap('list_item2', 'gAResUi');
  expect([...icons('gAResUi', 'returns'), ...client.texts('returns', 'gAResUi')]).toEqual([
    ...['item/31000302', 'item/75', 'item/4'],
    ...['30', '4320', '14.4万'],
  ]);
  await client.tap('okBtn', 'gAResUi');
  await tapInVain(client, 'gAResUi', 'okBtn', 'heroResolveRewardUi');
});

test('who wants no further question takes the bags of a scheme at once', async () => {
  const BOX = 'hsBoxUi';
  const client = new TestClient(new TestServer().enter(), '设等级 70', '激活武将 205010 1 7', '激活武将 205030 1 6');
  client.command('获得物品 9050010', '获得物品 9040020');
  await openHero(client, '关羽', 'silkui', 'wearBtn', 'schemeBtn', 'saveBtn', 'okBtn');
  await openHero(client, '刘备', 'silkui', 'schemeBtn', 'applyBtn');
  // Both are taken from a hero of seven stars, which are two moons.
  expect(looks('hsBEquipUi', 'list_head').filter((look) => look === 'sys_icon_star2')).toHaveLength(4);
  expect([...icons('hsBEquipUi', 'list'), ...client.texts('list', 'hsBEquipUi')]).toEqual([
    ...['item/9050010', 'hero/205010', 'item/9040020', 'hero/205010'],
    ...['1', '1'],
  ]);
  for (const part of ['noMore', 'okBtn']) await client.tap(part, 'hsBEquipUi');
  expect(client.texts('list_item1', BOX)).toEqual(['1(刘备)', '刘备', '刘备', '删除', '编辑', '使用中', '刘备']);
  const bags = ['item/9050010', 'item/9040020'];
  expect([icons(BOX, 'own'), icons(BOX, 'bags').slice(0, 2), icons(MAIN, 'itemGroup')]).toEqual([bags, bags, bags]);
  await openHero(client, '关羽', 'silkui', 'schemeBtn', 'applyBtn');
  expect(client.texts('list_item1', BOX)).toEqual(expect.arrayContaining(['1(关羽)', '使用中']));
  client.command('获得物品 9050010', '获得物品 9040010');
  await openHero(client, '关羽', 'silkui', 'schemeBtn', 'editBtn', 'item3_item');
  expect(client.texts('list_nameLabel', 'heroChoiceSilkUi')).toEqual(['其疾如风', '百战不殆']);
  expect(client.texts('list_descLabel', 'heroChoiceSilkUi')).toHaveLength(2);
  expect(areGrey('heroChoiceSilkUi', 'list_btn')).toEqual([false, true]);
  await client.tap('list_item1_btn', 'heroChoiceSilkUi');
  await client.tap('item2_removeBtn', 'hsBEditUi');
  const places = [1, 2, 3, 4].map((place) => client.texts(`item${place}`, 'hsBEditUi')[0]);
  expect(client.texts('item1', 'hsBEditUi')).toEqual(['【百战不殆】', '关羽穿戴中', '攻击加成+6%', '移除']);
  expect([places, client.texts('heroName', 'hsBEditUi')]).toEqual([
    ['【百战不殆】', '未佩戴', '【其疾如风】', '未佩戴'],
    ['关羽穿戴中'],
  ]);
  await openHero(client, '关羽', 'silkui', 'schemeBtn', 'newBtn', 'fillBtn', 'saveBtn', 'okBtn');
  // A name that is taken is refused.
  for (const name of ['火攻', '1']) {
    await client.tap('list_item2_renameBtn', BOX);
    const input = find({ scope: 'hsBNameUi', path: 'nameInput' });
    if (input instanceof TextInput) input.text = name;
    await client.tap('okBtn', 'hsBNameUi');
  }
  expect([client.texts('list_title', BOX), count(BOX, 'list_inUse')]).toEqual([['1(关羽)', '火攻'], 1]);
  await openHero(client, '关羽', 'silkui', 'slot2_itemGroup', 'replaceBtn', 'list_item1_btn');
  const worn = () => heroNamed('关羽').jinnang_list.map(({ base_id }) => base_id);
  expect(worn()).toEqual([9050010, 9040010]);
  await openHero(client, '关羽', 'silkui', 'clearBtn', 'wearBtn');
  expect(worn()).toEqual([9050010, 9040020, 9040010]);
  // Nobody loses what lies in the bag.
  await openHero(client, '关羽', 'silkui', 'clearBtn', 'schemeBtn', 'list_item1_applyBtn', 'okBtn');
  expect(worn()).toEqual([9050010, 9040020]);
  // The editor drops what is not to be saved.
  const edited: string[] = [];
  for (const parts of [['closeBtn'], ['fillBtn', 'closeBtn', 'noBtn']]) {
    await client.tap('list_item1_editBtn', BOX);
    for (const part of parts) {
      edited.splice(0, 4, ...client.texts('nameLabel', 'hsBEditUi'));
      await client.tap(part, part === 'noBtn' ? 'aletNormalUi' : 'hsBEditUi');
    }
    expect(ViewMgr.gInst().viewIsVisible('hsBEditUi')).toBe(false);
  }
  expect(edited).toEqual(['【百战不殆】', '【其徐如林】', '【其疾如风】', '未佩戴']);
  // Of the two it is the second that is saved, worn and deleted.
  await client.tap('list_item2_editBtn', BOX);
  await client.tap('saveBtn', 'hsBEditUi');
  await client.tap('list_item2_applyBtn', BOX);
  await client.tap('okBtn', 'aletNormalUi');
  expect([lastAsked(12903), worn()]).toMatchObject([{ scheme_id: 2 }, [9040010]]);
  await client.tap('list_item2_deleteBtn', BOX);
  await client.tap('okBtn', 'aletNormalUi');
  expect(client.texts('list_title', BOX)).toEqual(['1']);
  for (const _ of [1, 2]) {
    await client.tap('newBtn', BOX);
    for (const part of ['fillBtn', 'saveBtn']) await client.tap(part, 'hsBEditUi');
    vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
    await client.tap('okBtn', 'hsBNameUi');
    // One that is refused can be saved again.
    client.act((self) => self.send(12903, { ...blank(12903), res: 0, msg: '方案名已存在' }));
    await client.tap('saveBtn', 'hsBEditUi');
    await client.tap('okBtn', 'hsBNameUi');
  }
  // There is no room for another, but these can still be edited.
  expect(client.texts('countLabel', BOX)).toEqual(['方案数量：3/3']);
  expect([await client.ways(BOX, 'newBtn'), await client.ways(BOX, 'list_item1_editBtn')]).toEqual([[], ['hsBEditUi']]);
  client.command('获得物品 2 150');
  const prices: string[] = [];
  for (const _ of [1, 2]) {
    await client.tap('buyBtn', BOX);
    prices.push(...client.texts('question', 'heroBuyGirdUi'));
    await client.tap('okBtn', 'heroBuyGirdUi');
  }
  expect(prices).toEqual(['50扩充1个锦囊方案位？', '100扩充1个锦囊方案位？']);
  client.command('清空背包');
  await openHero(client, '刘备', 'silkui', 'slot1_itemGroup', 'linkBtn');
  expect(client.texts('', 'marketUi')).toContain('深根固本');
  client.command('获得物品 9040080');
  await openHero(client, '刘备', 'silkui', 'slot1_itemGroup');
  const inBag = looks('heroChoiceSilkUi');
  for (const tab of ['tab2', 'tab1']) await client.tap(tab, 'heroChoiceSilkUi');
  expect(looks('heroChoiceSilkUi')).toEqual(inBag);
  client.command('获得物品 9040010');
  await client.wait(500);
  expect(client.texts('list_nameLabel', 'heroChoiceSilkUi')).toEqual(['其疾如风', '攻其无备']);
  // Nobody is called to it who has too few stars.
  expect(['刘备', '赵云'].map((name) => HeroCtrl.gInst().silk.hasRed(heroNamed(name)))).toEqual([true, false]);
  await client.tap('list_item1_btn', 'heroChoiceSilkUi');
  expect(heroNamed('刘备').jinnang_list.map(({ base_id }) => base_id)).toEqual([9040010]);
  await openHero(client, '刘备', 'silkui', 'slot2_itemGroup', 'tab2');
  await client.tap('list_item1_btn', 'heroChoiceSilkUi');
  expect(lastAsked(20032)).toMatchObject({ src_hero_id: heroNamed('关羽').id, src_pos: 1, tar_pos: 2 });
});

test('a silk bag tells whom it favours, and until when nobody can wear it', async () => {
  const BOOK = 'heroSilkBookSystemUi';
  const client = new TestClient(new TestServer().enter());
  for (const [level, silkBag, notes] of [
    [55, 9050010, ['levelNote']],
    [56, 9050010, []],
    [56, 9040020, ['noHero']],
  ] as const) {
    client.command(`设等级 ${level}`);
    ViewMgr.gInst().closeAllView();
    TipsCtrl.gInst().showSilkTips({ base_id: silkBag });
    await client.wait(500);
    expect(shown('silkTips', 'levelNote', 'noHero')).toEqual(notes);
    expect(client.texts('heroList_nameLabel', 'silkTips')).toEqual(silkBag === 9050010 ? ['关羽', '张辽'] : []);
  }
  TipsCtrl.gInst().showSilkTips({ base_id: 9050010 });
  await client.wait(500);
  expect(client.texts('descLabel', 'silkTips')[0]).toBe('攻击加成+6%。\n攻击+220；生命+1760。\n全部武将可穿戴。');
  expect(icons('silkTips', 'uiGroup')).toEqual(['item/9050010', 'hero/205010', 'hero/105070']);
  for (const [level, ...firsts] of [
    [89, '厉兵秣马', '其疾如风', '百战不殆'],
    [90, '厉兵秣马', '其疾如风', '百战不殆', '天下无双'],
  ] as const) {
    client.command(`设等级 ${level}`);
    await client.show(BOOK);
    const pages: string[][] = [];
    for (const index of client.texts('tabs', BOOK).keys()) {
      await client.tap(`tab${index + 1}`, BOOK);
      pages.push(client.texts('list', BOOK));
    }
    expect(pages.map(([first]) => first)).toEqual(firsts);
    expect(new Set(pages.flat()).size).toBe(pages.flat().length);
  }
  await client.tap('list_item1', BOOK);
  expect(client.texts('', 'silkTips')).toContain('天下无双');
});

test('clothes for a week show how long they last', async () => {
  const VIEW = 'heroSkinUi';
  const client = new TestClient(new TestServer().enter());
  HeroCtrl.gInst().skin.openSkinUi(205050);
  await client.wait(500);
  const times: string[][] = [client.texts('list_timeLabel', VIEW)];
  const greys = areGrey(VIEW, 'btn');
  await client.tap('list_item2', VIEW);
  greys.push(...areGrey(VIEW, 'btn'));
  // Other clothes in the bag are of no use for these.
  client.command('获得物品 24205052');
  expect(client.texts('btn', VIEW)).toEqual(['前往获取']);
  client.command('清空背包', '获得物品 24205051');
  await client.tap('btn', VIEW);
  times.push(client.texts('list_timeLabel', VIEW));
  await client.tap('btn', VIEW);
  expect([...greys, ...areGrey(VIEW, 'btn')]).toEqual([true, false, true]);
  expect(times).toEqual([
    ['永久', '未获得', '未获得'],
    ['永久', '6天23小时', '未获得'],
  ]);
  await client.tap('list_item3', VIEW);
  expect(await client.ways(VIEW, 'btn')).toEqual(['shopUi']);
  expect(shown(VIEW, 'list_item1_wearMark', 'list_item2_wearMark', 'list_item3_wearMark')).toEqual([
    'list_item2_wearMark',
  ]);
  // His card shows them, too.
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  expect([...icons('heroSystemUi', 'itemGroup_item1'), ...client.texts('itemGroup_item1', 'heroSystemUi')]).toEqual([
    ...['herocard/20505021', 'Lv.1', '赵云', '上阵'],
  ]);
  expect(pictures('heroSystemUi', 'itemGroup_item1_typeImg')).toEqual(['sys_icon_zy2']);
  HeroCtrl.gInst().skin.openSkinUi(205050);
  await client.wait(500);
  await client.wait(7 * DAY * 1000, DAY * 1000);
  expect(client.texts('list_timeLabel', VIEW)).toEqual(['永久', '未获得', '未获得']);
  // The next hero is shown as he is dressed.
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().skin.openSkinUi(205010);
  await client.wait(500);
  expect(client.texts('titleLabel', VIEW)).toEqual(['关羽']);
  // A used item leads to the strongest who can wear it. Only one that adds nothing is to be sold.
  client.command('激活武将 205050 1 6', '获得物品 24205051 2', '获得物品 24205050 2');
  const asked: string[] = [];
  for (const item of [24205051, 24205051, 24205050, 24205050]) {
    ViewMgr.gInst().closeAllView();
    const [held] = PropsCtrl.gInst().findGoodsByBaseId(item);
    HeroCtrl.gInst().skin.openSkinShowUi({ ...held!, wayType: EWayType.backpack });
    await client.wait(1500);
    expect(client.texts('descLabel', 'heroSkinShowUi').join()).toContain('赵云的时装【长坂血胆】');
    expect(client.texts('attrList', 'heroSkinShowUi')).toEqual(['攻击加成：+3%', '暴击几率：+2%']);
    await client.tap('okBtn', 'heroSkinShowUi');
    asked.push(...client.texts('', 'aletNormalUi').filter((text) => text.endsWith('？')));
    await client.tap('okBtn', 'aletNormalUi');
  }
  expect(asked).toEqual([
    ...Array(3).fill('时装使用成功，是否前往穿戴时装？'),
    '已永久拥有该时装，是否将这件出售，换取素锦？',
  ]);
  expect([HeroCtrl.gInst().curHDt?.star, PropsCtrl.gInst().findGoodsNum(24205050)]).toEqual([6, 0]);
});

test('heroes and treasures are given up where their tabs say, and souls are spent there', async () => {
  const VIEW = 'resolveSystemUi';
  const client = new TestClient(new TestServer().enter());
  for (const [level, tabs] of [
    [74, []],
    [75, ['武将献祭', '宝器分解']],
  ] as const) {
    client.command(`设等级 ${level}`);
    ViewMgr.gInst().closeAllView();
    HeroCtrl.gInst().sacrifice.openHeroResolveUi();
    await client.wait(500);
    expect(client.texts('tabList', VIEW)).toEqual(tabs);
  }
  await client.tap('quickBtn', VIEW);
  expect(client.texts().at(-1)).toBe('当前没有低于4星的武将，需手动献祭');
  await client.tap('helpBtn', VIEW);
  expect(client.texts('', 'stringTips').join()).toContain('将返还全部培养消耗材料');
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap('shopBtn', VIEW);
  expect(client.texts('', 'shopUi')).toContain('将魂不散，可换英雄归来。');
  client.command(`获得物品 ${treasureId(2, 1, 3)} 9`);
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().sacrifice.openHeroResolveUi(1);
  await client.wait(500);
  for (const cell of numbers(1, 9)) await client.tap(`list_item${cell}`, VIEW);
  expect(client.texts('', VIEW)).toEqual(expect.arrayContaining(['可分解宝器：9', '已放入宝器：8/8']));
  expect([count(VIEW, 'list_gouGroup'), await client.ways(VIEW, 'helpBtn')]).toEqual([8, ['stringTips']]);
  await client.tap('okBtn', VIEW);
  await tapInVain(client, VIEW, 'okBtn', 'heroResolveRewardUi');
  await client.tap('okBtn', VIEW);
  await client.tap('okBtn', 'heroResolveRewardUi');
  await client.wait(3000, 500);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  // There is room again.
  await client.tap('list_item1', VIEW);
  expect(client.texts('', VIEW)).toEqual(expect.arrayContaining(['可分解宝器：1', '已放入宝器：1/8']));
  // Who leaves takes it back. The least comes first.
  client.command(`获得物品 ${treasureId(2, 1, 2)}`);
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().sacrifice.openHeroResolveUi(1);
  await client.wait(500);
  expect(icons(VIEW, 'list')).toEqual(['item/22002102', 'item/22002103']);
  expect(client.texts('', VIEW)).toContain('已放入宝器：0/8');
  const [{ id }] = HeroCtrl.gInst().treasureResolve.getReSealData() as [BagItem];
  NetMgr.gInst().sendMsg(20044, { list: [{ id, num: 1 }] });
  await leaveFlames(client);
});

/** Whoever leaves the altar before the flames are out is told as well what they have brought. */
async function leaveFlames(client: TestClient): Promise<void> {
  await client.wait(200);
  ViewMgr.gInst().closeView('resolveSystemUi');
  await client.wait(500);
  expect(ViewMgr.gInst().viewIsVisible('backpackGetAwardTipsUi')).toBe(true);
}

test('after a sacrifice the altar has room for the next heroes', async () => {
  const VIEW = 'resolveSystemUi';
  const client = new TestClient(new TestServer().enter(), '设等级 80', '激活武将 101010 12');
  HeroCtrl.gInst().sacrifice.openHeroResolveUi();
  await client.wait(500);
  const standing = async () => {
    await client.tap('quickBtn', VIEW);
    await client.wait(3000, 500);
    return findAll({ scope: VIEW, path: 'altar' }).flatMap((altar) =>
      altar instanceof Container ? altar.children.filter((part) => part instanceof HeroFigure && part.visible) : [],
    ).length;
  };
  await client.tap('realms_item1', VIEW);
  expect(await standing()).toBe(8);
  const cards = find({ scope: VIEW, path: 'list' }) as List<unknown>;
  cards.scrollToIndex(11);
  await client.tap('list_item12', VIEW);
  expect(client.texts().at(-1)).toBe('每次最多可献祭8个武将');
  cards.scrollToIndex(0);
  // Another can take the place of one who is taken back.
  await client.tap('list_item1', VIEW);
  expect(await standing()).toBe(8);
  await client.tap('okBtn', VIEW);
  await client.tap('cancelBtn', 'heroResolveRewardUi');
  expect(ViewMgr.gInst().viewIsVisible('heroResolveRewardUi')).toBe(false);
  await client.tap('okBtn', VIEW);
  await client.tap('okBtn', openViews().at(-1)?.viewId);
  await client.wait(3000, 500);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  expect([await standing(), count(VIEW, 'list_gouGroup')]).toEqual([4, 4]);
  expect(client.texts('countLabel', VIEW)).toEqual(['可献祭武将：4']);
  // Who leaves takes them back.
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().sacrifice.openHeroResolveUi();
  await client.wait(500);
  expect(client.texts('putLabel', VIEW)).toEqual(['已放入武将：0/8']);
  const { id } = HeroCtrl.gInst().getHeroDataByBaseId(101010)!;
  NetMgr.gInst().sendMsg(20012, { ids: [{ id }] });
  await leaveFlames(client);
});

const VEIN = 'dgnUi';
const veinParts = () => shown(VEIN, 'hintGroup', 'activateBtn', 'levelPanel');

test('a young dragon vein says what it waits for, and leads to heroes for it', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 160');
  for (const [button, view] of [
    ['recruitBtn', 'recruitUi'],
    ['officeBtn', 'generalOfficeSystemUi'],
  ] as const) {
    await client.show(VEIN);
    expect([veinParts(), client.texts('hintGroup', VEIN)]).toEqual([['hintGroup'], ['六名使者都达到140级可激活龙脉']]);
    await client.tap('slotList_item1', VEIN);
    await client.tap(button, 'dgnSel');
    expect(ViewMgr.gInst().viewIsVisible(view)).toBe(true);
  }
  expect(await client.ways(VEIN, 'pathBtn', 'helpBtn')).toEqual(['backpackNormalItemTips', 'stringTips']);
  for (const [command, question] of [
    ['清空背包', '龙脉石不足20个，是否改用200元宝解锁该槽位？'],
    ['获得物品 1000420 20', '是否消耗20个龙脉石解锁该槽位？'],
  ] as const) {
    client.command(command);
    expect(cityDot(EActType.dgn)).toBe(command !== '清空背包');
    await client.show(VEIN);
    await client.tap('addBtn', VEIN);
    expect(client.texts('', 'aletNormalUi')).toContain(question);
  }
  // The next one costs more.
  await client.tap('okBtn', 'aletNormalUi');
  expect(cityDot(EActType.dgn)).toBe(false);
  await client.tap('addBtn', VEIN);
  expect(client.texts('', 'aletNormalUi')).toContain('龙脉石不足40个，是否改用400元宝解锁该槽位？');
  // Who can't pay gets none.
  const slots = client.texts('countLabel', VEIN);
  await client.tap('okBtn', 'aletNormalUi');
  expect(client.texts('countLabel', VEIN)).toEqual(slots);
});

test('an activated one rises to its cap, and keeps its envoys from a reset', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  await client.show(VEIN);
  expect(veinParts()).toEqual(['activateBtn']);
  expect(['levLabel', 'lbLv'].flatMap((part) => client.texts(part, VEIN))).toEqual([
    ...['龙脉等级：185', '300级', '255级', '255级', '185级', '185级', '185级'],
  ]);
  await client.tap('gpMod3', VEIN);
  expect(client.texts('nameLabel', MAIN)[0]).toBe('张飞');
  ViewMgr.gInst().closeExceptPointView(VEIN);
  await client.tap('activateBtn', VEIN);
  await client.tap('okBtn', 'aletNormalUi');
  await client.wait(3000, 500);
  const lent = {
    ...player.request(12601),
    weapon_hero_id: heroNamed('刘备').id,
    seal_hero_id: heroNamed('赵云').id,
    destiny_hero_id: heroNamed('周瑜').id,
  };
  client.act((self) => self.send(12601, lent));
  await client.tap('shareBtn', VEIN);
  expect(client.texts('linesLabel', 'dngTips')[0]?.split('\n')).toEqual([
    '装备共享：红色1星（取自300级神·关羽）',
    '神兵共享：10级（取自255级刘备）',
    '宝器强化共享：19级（取自1级赵云）',
    '宝器命格共享：橙色0级（取自185级周瑜）',
  ]);
  ViewMgr.gInst().closeExceptPointView(VEIN);
  // Nobody was picked.
  await client.tap('slotList_item1', VEIN);
  await client.tap('okBtn', 'dgnSel');
  expect(client.texts('countLabel', VEIN)).toEqual(['6/8']);
  const costs: string[][] = [];
  for (const [level, caption] of [
    [200, '升 级'],
    [299, '升 级'],
    [300, '已达上限'],
  ] as const) {
    client.act((self) => {
      vein.of(self).level = level;
    });
    NetMgr.gInst().sendMsg(12601);
    await client.wait(300);
    expect([veinParts(), client.texts('levUpBtn', VEIN)]).toEqual([['levelPanel'], [caption]]);
    costs.push([...client.texts('costGroup', VEIN), ...shown(VEIN, 'levRed')]);
    client.command('一键全清元宝、铜钱');
    expect(shown(VEIN, 'levRed')).toEqual([]);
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
  // Whoever takes another slot is lent what he has less of.
  client.command(`获得物品 ${treasureId(1, 1, 4)}`);
  HeroCtrl.gInst().equipment.puOnEquipByHero(heroNamed('典韦').id);
  await client.show(VEIN);
  for (const part of ['slotList_item1', { text: '典韦' }, { text: '确定' }]) await client.tap(part);
  expect(client.texts('lines', 'dgnRslt')).toEqual([
    ...['等级', '1级', '100级', '装备品质', '自身装备', '自身装备', '神兵等级', '无', '未共享'],
    ...['宝器强化', '0级', '19级', '宝器命格', '红色0级', '红色0级'],
    ...['战鼓强化', '0级', '19级', '战鼓命格', '红色0级', '红色0级'],
  ]);
  ViewMgr.gInst().closeExceptPointView(VEIN);
  expect(icons(VEIN, 'slotList')).toEqual(['hero/105140']);
  // A push names only the slots that have changed.
  client.act((self) => self.send(12603, { slot_hero_list: [] }));
  expect(client.texts('countLabel', VEIN)).toEqual(['7/8']);
  client.act((self) => {
    vein.of(self).level = 200;
  });
  NetMgr.gInst().sendMsg(12601);
  await client.wait(300);
  await tapInVain(client, VEIN, 'levUpBtn');
  // An envoy's seat rests once it is left: for gold it can be filled at once, and else after a day.
  const marks = ['cdGroup', 'addImg', 'red'].map((part) => `envoyList_item1_${part}`);
  for (const [view, says, shows, ...parts] of [
    ['dgnDmt', '红色1星', marks.slice(0, 1), 'okBtn'],
    ['aletNormalUi', '是否消耗100元宝立即结束冷却？', marks.slice(1), 'okBtn'],
    ['dgnSel', '选择龙脉使者', [], 'heroList_item2', 'heroList_item1', 'okBtn'],
    ['dgnDmt', '红色1星', marks.slice(0, 1), 'okBtn'],
  ] as const) {
    await client.tap('envoyList_item1', VEIN);
    expect(client.texts('', view)).toContain(says);
    if (view === 'dgnDmt') expect(icons(view, 'window')).toEqual(Array(2).fill('herocard/205010'));
    // Those who have a seat are not among them.
    const free = client.texts('heroList_nameLabel', 'dgnSel').slice(0, 2);
    for (const part of parts) await client.tap(part, view);
    expect(shown(VEIN, ...marks)).toEqual(shows);
    if (view === 'dgnSel') {
      expect([free, lastAsked(12606)]).toEqual([['神·关羽', '孙坚'], { index: 1, hero_id: heroNamed('关羽').id }]);
      expect(client.texts('lines', 'dgnRslt')).toEqual([
        ...['等级', '300级', '300级', '装备共享', '未激活', '红色1星', '神兵共享', '未激活', '10级'],
        ...['强化共享', '未激活', '19级', '命格共享', '未激活', '已激活'],
      ]);
    }
    ViewMgr.gInst().closeExceptPointView(VEIN);
  }
  HeroCtrl.gInst().sacrifice.opRsetUi(heroNamed('关羽'));
  await client.wait(500);
  expect(client.texts().at(-1)).toBe('该武将的等级已归入龙脉，无法重置');
  await client.wait(DAY * 1000, DAY * 100);
  expect(shown(VEIN, ...marks)).toEqual(marks.slice(1));
  // Nothing calls the player to raise what is lent.
  await openHero(client, '典韦', 'equipui');
  expect(shown(MAIN, 'sealItem0_dgnGp', 'sealItem0_redImg', 'sealItem1_redImg')).toEqual(['sealItem0_dgnGp']);
});

test('an artifact at its cap asks for nothing more', async () => {
  const VIEW = 'gAMain';
  const client = new TestClient(new TestServer().enter(), '设等级 110');
  for (const growth of ['20 200 5', '20 300 6 1', '70 10 3']) client.command(`获得神器 130400${growth}`);
  const seen: unknown[] = [];
  for (const { id } of GACtrl.gInst().holdings.stored) {
    ViewMgr.gInst().closeAllView();
    GACtrl.gInst().showMain(id);
    await client.wait(500);
    await client.tap('lookBtn', VIEW);
    const [condition] = client.texts('list_conditionLabel', 'gASkUi');
    ViewMgr.gInst().closeExceptPointView(VIEW);
    seen.push([
      condition,
      countLit(VIEW, 'stars_star'),
      ...shown(VIEW, 'levUpBtn', 'maxLabel', 'starUp', 'huanxing', 'xiezhen'),
    ]);
    await client.tap('levUpPage_slot', VIEW);
    expect(client.texts('descLabel', 'skillTips')).toEqual(client.texts('levUpPage_skillDesc', VIEW));
    ViewMgr.gInst().closeExceptPointView(VIEW);
  }
  expect(seen).toEqual([
    ['神器0星激活', 5, 'maxLabel', 'huanxing'],
    ['神器幻形0星激活', 1, 'maxLabel', 'starUp', 'xiezhen'],
    ['神器0星激活', 3, 'levUpBtn', 'starUp', 'huanxing'],
  ]);
  await client.tap('lookBtn', VIEW);
  expect(client.texts('list_item1', 'gASkUi').slice(0, 2)).toEqual(['开天辟地 Lv.1', '神器0星激活']);
  expect(client.texts('list_item1_descLabel', 'gASkUi')).toHaveLength(1);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  // What is missing is looked up.
  const ways = await client.ways(VIEW, 'levUpBtn');
  for (const [page, button] of [
    ['starUp', 'starUpBtn'],
    ['huanxing', 'hxBtn'],
  ] as const) {
    await client.tap(page, VIEW);
    ways.push(...(await client.ways(VIEW, button)));
  }
  expect(ways).toEqual(Array(3).fill('backpackNormalItemTips'));
  const reds = [count(VIEW, 'huanxing_redDot')];
  client.command('获得物品 1000260 999');
  await client.wait(500);
  expect([...reds, count(VIEW, 'huanxing_redDot')]).toEqual([0, 1]);
  for (const part of ['starUp', 'starUpBtn']) await client.tap(part, VIEW);
  expect(lastAsked(31304)).toEqual({ id: GACtrl.gInst().holdings.stored.at(-1)?.id });
  // There are no copies for it.
  expect(ViewMgr.gInst().viewIsVisible('gAStRslt')).toBe(false);
  await client.tap('huanxing', VIEW);
  await client.tap('skillBefore', VIEW);
  const grounds = findAll({ scope: 'gAHxSkUi', path: 'itemList_ground' });
  expect(grounds.map((ground) => ground instanceof Image && ground.source === 'ui_card_lit').indexOf(true)).toBe(3);
  const stars = ['itemList', 'itemList2'].map(
    (path) => (find({ scope: 'gAHxSkUi', path }) as List<unknown>).items.length,
  );
  expect(stars).toEqual([6, 8]);
  // A rebirth promises what the transform has cost, too, and keeps its word.
  ViewMgr.gInst().closeAllView();
  GACtrl.gInst().showMain(GACtrl.gInst().holdings.stored.find(({ isHx }) => isHx)!.id);
  await client.wait(500);
  await client.tap('xiezhen', VIEW);
  expect(client.texts().at(-1)).toBe('上阵6件神器后开启协阵');
  await client.tap('rebirthBtn', VIEW);
  const promised = client.texts('goods', 'gARslt');
  expect(promised.slice(2, 4)).toEqual(['515', '神器元魂']);
  await client.tap('okBtn', 'gARslt');
  await client.wait(2000);
  expect(client.texts('goodsGroup', 'backpackGetAwardTipsUi')).toEqual(promised);
});

test('the terrace of fusion asks for what a conversion still lacks', async () => {
  const VIEW = 'heroFuseUi';
  const client = new TestClient(new TestServer().enter(), '设等级 70', '激活武将 205010 1 7', '激活武将 205040 3');
  HeroFuseCtrl.gInst().openHFuUi();
  await client.wait(500);
  const parts = () => shown(VIEW, 'pillGroup', 'actionGroup', 'addHint');
  const fusion = looks(VIEW);
  const seen = [parts()];
  await client.tap({ text: '武将转化' }, VIEW);
  seen.push(parts());
  await client.tap('list_item1_goodsItem', VIEW);
  expect(client.texts('cost', VIEW)).toEqual(['10']);
  for (const card of [2, 3]) {
    seen.push([...parts(), ...client.texts('materialLabel', VIEW)]);
    await client.tap('addBtn', VIEW);
    await client.tap(`list_item${card}`, 'heroFuseChoiceUi');
    expect(count('heroFuseChoiceUi', 'gouGroup')).toBe(card - 1);
    await client.tap('okBtn', 'heroFuseChoiceUi');
  }
  seen.push([...parts(), ...client.texts('materialLabel', VIEW)]);
  client.command('获得物品 1001120 10');
  expect([...client.texts('pills', VIEW), ...icons(VIEW, 'recipe')]).toEqual([
    ...['10', 'hero/205010', 'hero/205040', 'hero/205040'],
  ]);
  await client.tap('actionBtn', VIEW);
  await tapInVain(client, VIEW, 'okBtn', 'aletNormalUi');
  expect(seen).toEqual([
    ['actionGroup'],
    ['pillGroup'],
    ['pillGroup', 'actionGroup', 'addHint', '选择材料武将\n0/2'],
    ['pillGroup', 'actionGroup', 'addHint', '张飞\n1/2'],
    ['pillGroup', 'actionGroup', '张飞\n2/2'],
  ]);
  const result = client.texts('resultPodium_nameLabel', VIEW);
  client.command('激活武将 205070');
  const stars = ['heroHead', 'resultHead'].map((head) => looks(VIEW, `${head}_stars`));
  expect(stars[1]).toEqual(stars[0]);
  await client.tap('addBtn', VIEW);
  for (const card of ['list_item3', 'list_item4']) await client.tap(card, 'heroFuseChoiceUi');
  await client.tap({ text: '马超' }, 'heroFuseChoiceUi');
  await client.tap('okBtn', 'heroFuseChoiceUi');
  expect([...result, ...client.texts('resultPodium_nameLabel', VIEW)]).toEqual(['张飞', '马超']);
  await client.tap('realms_item1', VIEW);
  expect(shown(VIEW, 'empty')).toEqual(['empty']);
  await client.tap({ text: '武将融合' }, VIEW);
  expect(looks(VIEW)).toEqual(fusion);
  // Whoever is in use can rise.
  const targets = find({ scope: VIEW, path: 'list' }) as List<HeroGrowth>;
  const zhaoYun = targets.items.findIndex(({ base_id }) => base_id === 205050);
  targets.scrollToIndex(zhaoYun);
  await client.tap(`list_item${zhaoYun + 1}_goodsItem`, VIEW);
  await client.tap('material1', VIEW);
  await client.tap('list_item1', 'heroFuseChoiceUi');
  expect(client.texts('countLabel', 'heroFuseChoiceUi')).toEqual(['已选择：0/1']);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.tap({ text: '武将转化' }, VIEW);
  // A god takes more.
  client.command('设置武将觉醒 2');
  await client.wait(500);
  await client.tap('list_item1_goodsItem', VIEW);
  expect(['podium_nameLabel', 'cost', 'materialLabel'].flatMap((part) => client.texts(part, VIEW))).toEqual([
    ...['神·关羽', '40', '选择材料武将\n0/6'],
  ]);
  await client.tap('goAddBtn', VIEW);
  expect(client.texts('', 'welfareUi')).toContain('招兵礼包');
});

test('the office swaps a lesser hero for less, and keeps the tokens of who has summoned enough', async () => {
  const VIEW = 'generalOfficeSystemUi';
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 30', '激活武将 205040', '激活武将 204010', '获得物品 1000120 2');
  client.command('获得物品 1000130 40');
  GnrlCtrl.gInst().openMainUi(OfficePage.swap);
  await client.wait(500);
  const prices: string[] = [];
  for (const card of [1, 2]) {
    await client.tap(`goodsList_item${card}`, VIEW);
    prices.push(...['leftItem_nameLabel', 'costLabel'].flatMap((part) => client.texts(part, VIEW)));
  }
  expect(prices).toEqual(['张飞', '100', '魏延', '20']);
  // The first swap is dropped, and the second kept.
  for (const answer of ['quxiaoBtn', 'baocunBtn']) {
    expect([shown(VIEW, 'quxiaoBtn', 'hint'), client.texts('goodsList_nameLabel', VIEW)]).toEqual([
      [],
      ['张飞', '魏延'],
    ]);
    await client.tap('zhihuanBtn', VIEW);
    await client.tap(answer, VIEW);
  }
  expect(client.texts('goodsList_nameLabel', VIEW)).toEqual(['张飞', ...client.texts('leftItem_nameLabel', VIEW)]);
  await client.tap('goodsList_item1', VIEW);
  expect(client.texts('leftItem_nameLabel', VIEW)).toEqual(['张飞']);
  expect(player.owned(GnrlConst.ZHYID_SGC)).toBe(0);
  const isEmpty = [];
  for (const realm of [4, 0]) {
    await client.tap(`typeGroup_item${realm}`, VIEW);
    isEmpty.push(count(VIEW, 'empty'));
  }
  expect(isEmpty).toEqual([1, 0]);
  await client.tap('shopBtn', VIEW);
  expect(client.texts('goodsList_item1', 'gnrlShop')).toEqual(['5星随机碎片', '50', '25']);
  const goods = find({ scope: 'gnrlShop', path: 'goodsList' }) as List<unknown>;
  const all = goods.items.length;
  await client.tap('typeGroup_item1', 'gnrlShop');
  expect(goods.items.length).toBeLessThan(all);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  for (const [purse, item] of ['招贤令', '置换玉', '玉璧'].entries()) {
    await client.tap(`purse${purse + 1}`, VIEW);
    expect(client.texts('', 'backpackNormalItemTips')).toContain(item);
    ViewMgr.gInst().closeExceptPointView(VIEW);
  }
  await client.tap({ text: '招贤纳士' }, VIEW);
  expect(client.texts('numLabel', VIEW)).toEqual(['1']);
  expect(pictures(VIEW, 'realmImg')).toEqual(['wei', 'shu', 'wu', 'qun'].map((realm) => `jjf_icon_zy${realm}`));
  await client.tap('btnGroup_item2_lookBtn', VIEW);
  expect(client.texts('', 'oddsUi').slice(4, 7)).toEqual(['50', '周瑜', '1.25%']);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  for (const part of ['btnGroup_item1_realmGroup', 'btnGroup_item0_realmGroup', 'zhaohuanBtn'])
    await client.tap(part, VIEW);
  expect([client.texts('purse1', VIEW), lastAsked(30301)]).toEqual([['1'], { realm_id: 1 }]);
  // Who leaves during the show is told as well.
  ViewMgr.gInst().closeView(VIEW);
  await client.wait(500);
  expect(ViewMgr.gInst().viewIsVisible('backpackGetAwardTipsUi')).toBe(true);
  ViewMgr.gInst().closeAllView();
  GnrlCtrl.gInst().openMainUi();
  await client.wait(500);
  const [, most] = client.texts('cp0', VIEW).join().split('/');
  client.command(`设今日抽取次数 ${ECjType.jjf} ${most}`);
  await client.tap('btnGroup_item0_realmGroup', VIEW);
  await client.tap('zhaohuanBtn', VIEW);
  expect([client.texts().at(-1), player.owned(GnrlConst.ZXLID_SGC)]).toEqual(['今日剩余次数不足', 1]);
  // A repeat is for the country of the last summon.
  client.command(`设今日抽取次数 ${ECjType.jjf} 0`);
  const ctrl = GnrlCtrl.gInst();
  for (const realm of [1, 2]) ctrl.send30301(realm);
  ctrl.clickAgain();
  const summons = vi.mocked(NetMgr.gInst().sendMsg).mock.calls.filter(([id]) => id === 30301);
  expect(summons.slice(-2).map(([, record]) => record)).toEqual([{ realm_id: 2 }, { realm_id: 2 }]);
});

test('a hero is shared in the chosen channel, and the roster grows no further than it can', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  for (const button of ['worldBtn', 'guildBtn', 'crossBtn']) {
    await openHero(client, '关羽', 'shareBtn', button);
    expect(shown(MAIN, 'shareGroup')).toEqual([]);
    await client.wait(11_000, 1000);
  }
  const said = player.request(10413).arr1.filter(({ rid }) => rid.dataNum === player.role.rid);
  expect(said.map(({ channel }) => channel)).toEqual([ChatChannel.World, ChatChannel.Guild, ChatChannel.MixWorld]);
  client.act((self) => {
    roster.of(self).purchases = 29;
  });
  HeroCtrl.gInst().reqDataBeforeEnter();
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  // The list keeps to its realm whoever comes.
  await client.tap('realms_item4', 'heroSystemUi');
  const listed = client.texts('countLabel', 'heroSystemUi');
  // Somebody of another realm, as from a link, has neighbours, too.
  HeroCtrl.gInst().opHMainFun(heroNamed('关羽'));
  await client.wait(500);
  expect(shown(MAIN, 'leftBtn', 'rightBtn')).toEqual(['rightBtn']);
  ViewMgr.gInst().closeView(MAIN);
  const waiting = client.redTabs('heroSystemUi');
  client.command('激活武将 205040');
  expect(client.texts('countLabel', 'heroSystemUi')).toEqual(listed);
  for (const gold of ['一键全清元宝、铜钱', '获得非绑元宝 99999']) {
    expect(client.texts('countLabel', 'heroSystemUi')).toEqual(listed);
    client.command(gold);
    await client.tap('addBtn', 'heroSystemUi');
    await client.tap('okBtn', 'heroBuyGirdUi');
  }
  await client.tap('addBtn', 'heroSystemUi');
  expect(client.texts().at(-1)).toBe('武将位置已扩充至上限');
  client.command('清空武将和阵容');
  expect([waiting, client.redTabs('heroSystemUi')]).toEqual([['武将', '武阁'], ['武阁']]);
  expect(client.texts('empty', 'heroSystemUi')).toEqual(['这个阵营还没有武将']);
});

test('chosen material can be taken back, and is for one hero', async () => {
  const client = new TestClient(new TestServer().enter(), '激活武将 205040 2', '激活武将 204030 2');
  client.command('激活武将 205010 4');
  await openHero(client, '张飞', 'starupui');
  const slot = () => [...client.texts('slot1_count', MAIN), ...shown(MAIN, 'slot1_redImg')];
  expect(slot()).toEqual(['1/1']);
  // Two of the slots ask for heroes of five stars, and one for four.
  expect([1, 2, 3].map((place) => looks(MAIN, `slot${place}_stars`).length)).toEqual([5, 4, 5]);
  expect([...icons(MAIN, 'slot1'), ...client.texts('slot1', MAIN)]).toEqual(['herocard/205040', '张飞', '1/1']);
  for (const [buttons, ...chosen] of [
    [['clearBtn'], '0/1', 'slot1_redImg'],
    [['autoBtn', 'okBtn'], '1/1'],
  ] as const) {
    await client.tap('slot1', MAIN);
    for (const part of buttons) await client.tap(part, 'heroChoiceUi');
    expect(slot()).toEqual(chosen);
    expect(client.texts('slot2_count', MAIN)).toEqual(['2/2']);
  }
  await client.tap('slot3', MAIN);
  await client.tap('autoBtn', 'heroChoiceUi');
  expect(count('heroChoiceUi', 'gouGroup')).toBe(3);
  await client.tap('okBtn', 'heroChoiceUi');
  expect(client.texts('slot3_count', MAIN)).toEqual(['3/3']);
  // A second tap takes one back.
  await client.tap('slot3', MAIN);
  await client.tap('list_item2', 'heroChoiceUi');
  await client.tap('okBtn', 'heroChoiceUi');
  expect(client.texts('slot3_count', MAIN)).toEqual(['2/3']);
  // Whoever has gone elsewhere is chosen no longer.
  const ids = HeroCtrl.gInst().materials.lossList.at(-1)!.ids.slice(0, 1);
  NetMgr.gInst().sendMsg(20012, { ids });
  await client.wait(500);
  expect(client.texts('slot3_count', MAIN)).toEqual(['1/3']);
  // It is not for the next hero.
  await client.tap('rightBtn', MAIN);
  expect(client.texts('slot3_count', MAIN)).toEqual(['0/3']);
  // A card stands for anybody, but not for a copy.
  client.command('获得物品 3600005');
  const cards: boolean[] = [];
  for (const slot of ['slot1', 'slot3']) {
    await client.tap(slot, MAIN);
    cards.push(client.texts('list', 'heroChoiceUi').includes('5星影偶'));
    await client.tap('closeBtn', 'heroChoiceUi');
  }
  expect(cards).toEqual([false, true]);
  // Without heroes nothing waits for them any more.
  const menu = vi.spyOn(MainCtrl.gInst(), 'setFuncRedPointVisible');
  const city = vi.spyOn(CityCtrl.gInst(), 'setFuncBtnRed');
  const dots = () => [
    menu.mock.calls.findLast(([group]) => group === funcGroup.hero)?.[1],
    city.mock.calls.findLast(([building]) => building === EFuncType.heroFuse)?.[1],
  ];
  HeroCtrl.gInst().udHRed();
  const before = dots();
  client.command('清空武将和阵容');
  expect([before, dots()]).toEqual([
    [true, true],
    [false, false],
  ]);
});

test('a refusal takes no hero, choice or price, and is no success', async () => {
  const [ALTAR, OFFICE, ROSTER] = ['resolveSystemUi', 'generalOfficeSystemUi', 'heroSystemUi'] as const;
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 120',
    '获得物品 1000050 20000',
    '获得物品 1000130 200',
  );
  client.command('获得非绑铜钱 9000000', '获得物品 13 9000000', '获得非绑元宝 9999', '获得物品 8001001 99');
  for (const hero of ['205050', '204010 2', '204020 2', '204030 2', '205010 2', '205040 1 10', '205040', '205020 2 6'])
    client.command(`激活武将 ${hero}`);
  await openHero(client, '赵云', 'btnGroup', 'lockBtn');
  expect([client.texts().at(-1), looks(MAIN, 'lockBtn')[0]]).toEqual(['锁定成功', 'wj_icon_suoding']);
  await tapInVain(client, MAIN, 'lockBtn');
  await client.tap('lockBtn', MAIN);
  expect(client.texts().at(-1)).toBe('解锁成功');
  // Nor can the fielded one be used up for its double.
  HeroCtrl.gInst().opHMainFun(
    HeroCtrl.gInst()
      .getHeroDataByRealm()
      .findLast(({ name }) => name === '赵云')!,
  );
  for (const part of ['starupui', 'slot1']) await client.tap(part, MAIN);
  await client.tap('list_item1', 'heroChoiceUi');
  expect([client.texts().at(-1), ...client.texts('countLabel', 'heroChoiceUi')]).toEqual([
    '武将处于主线关卡上阵中',
    '已选择：0/1',
  ]);
  await openHero(client, '赵云');
  await client.tap('resetBtn', MAIN);
  await tapInVain(client, 'hResetUi', 'okBtn');
  await openHero(client, '赵云', 'starupui', 'slot3', 'autoBtn', 'okBtn');
  expect(client.texts('slot3_count', MAIN)).toEqual(['3/3']);
  const red = [redPages()];
  await tapInVain(client, MAIN, 'goBtn');
  await openHero(client, '张飞', 'herogodui', 'slot1', 'autoBtn', 'okBtn', 'slot2', 'autoBtn', 'okBtn');
  expect(client.texts('slot2_count', MAIN)).toEqual(['2/2']);
  expect([...red, redPages()]).toEqual([
    ['infoui', 'starupui'],
    ['infoui', 'herogodui'],
  ]);
  await tapInVain(client, MAIN, 'goBtn');
  await client.tap('goBtn', MAIN);
  expect(client.texts('talentLabel', 'heroWakeRtUi').join()).toContain('【咆哮·极】抗暴几率+12%');
  await openHero(client, '关羽');
  await client.tap('btnGroup', MAIN, 3000);
  await client.tap('stageUpBtn', MAIN);
  await tapInVain(client, 'heroPromotionUi', 'okBtn');
  // Only who can pay for the stage is called to it.
  const calls: number[] = [];
  for (const command of ['获得物品 1000050', '清空背包']) {
    client.command(command);
    await openHero(client, '关羽');
    calls.push(count(MAIN, 'group_redImg'));
  }
  expect(calls).toEqual([1, 0]);
  client.command('获得物品 1000130 200', '获得物品 8001001 99');
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  await client.tap('addBtn', ROSTER);
  await tapInVain(client, ROSTER, 'okBtn', 'heroBuyGirdUi');
  await client.tap({ text: '武阁' }, ROSTER);
  for (const part of ['goBtn', 'btn']) await tapInVain(client, ROSTER, part);
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().sacrifice.openHeroResolveUi();
  await client.wait(500);
  for (const part of ['list_item1', 'okBtn']) await client.tap(part, ALTAR);
  await tapInVain(client, ALTAR, 'okBtn', 'heroResolveRewardUi');
  ViewMgr.gInst().closeAllView();
  GnrlCtrl.gInst().openMainUi(OfficePage.swap);
  await client.wait(500);
  await client.tap('goodsList_item1', OFFICE);
  await tapInVain(client, OFFICE, 'zhihuanBtn');
  await client.tap('zhihuanBtn', OFFICE);
  for (const part of ['quxiaoBtn', 'baocunBtn']) await tapInVain(client, OFFICE, part);
});

test('a refusal leaves an artifact as it was', async () => {
  const VIEW = 'gAMain';
  const client = new TestClient(new TestServer().enter(), '设等级 140', '获得物品 63 900000', '获得物品 1000260 999');
  for (const growth of ['40020 20 3', '40020', '40020', '20010', '30010', '30020'])
    client.command(`获得神器 130${growth}`);
  const ctrl = GACtrl.gInst();
  await client.show('gAUp');
  await client.tap('item1', 'gAUp');
  await tapInVain(client, 'gALsUi', 'list_item1_btn');
  await client.tap('list_item1_btn', 'gALsUi');
  ctrl.showMain(ctrl.holdings.deployed[0]!.artifact.id);
  await client.wait(500);
  for (const [page, button] of [
    ['starUp', 'starUpBtn'],
    ['huanxing', 'hxBtn'],
    ['levUp', 'takeOffBtn'],
  ] as const) {
    await client.tap(page, VIEW);
    expect(count(VIEW, `${button}_redDot`), button).toBe(Number(page !== 'levUp'));
    await tapInVain(client, VIEW, button);
  }
  expect(count(VIEW, 'levUpBtn_redDot')).toBe(1);
  await client.show('gAHbookUi');
  await tapInVain(client, 'gAHbookUi', 'item1_btn');
  await client.show('gALtUi');
  await tapInVain(client, 'gALtUi', 'once_btn');
  ViewMgr.gInst().closeAllView();
  ctrl.showGAResUi();
  await client.wait(500);
  expect(client.texts('countLabel', 'gAResUi')).toEqual(['可回收神器：5']);
  for (const part of ['list_item1', 'okBtn']) await client.tap(part, 'gAResUi');
  await tapInVain(client, 'gAResUi', 'okBtn', 'heroResolveRewardUi');
  ViewMgr.gInst().closeAllView();
  ctrl.showMain(ctrl.holdings.stored.at(-1)!.id);
  await client.wait(500);
  await client.tap('rebirthBtn', VIEW);
  await tapInVain(client, VIEW, 'okBtn', 'gARslt');
});

test('a great artifact among what a search has found is presented', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 80');
  const dots = [cityDot(EActType.godAnimal)];
  await client.show('gALsSysUi');
  expect(client.texts('empty', 'gALsSysUi')).toEqual(['还没有神器，去搜寻吧']);
  for (const _ of [1, 2, 3]) GACtrl.gInst().send31402(1);
  await client.wait(500);
  // There is nothing more to be had for free.
  expect([...dots, cityDot(EActType.godAnimal)]).toEqual([true, false]);
  client.command('设等级 160');
  for (const [found, presented] of [
    [13030010, []],
    [13040070, ['盘古斧']],
  ] as const) {
    await client.show('gALtUi');
    const item_list = [14040020, found].map((base_id) => ({ base_id, num: 1 }));
    GACtrl.gInst().sendEvent('SCMD_31402', { ...blank(31402), item_list });
    await client.wait(1500);
    expect(client.texts('nameLab', 'gALtRslt')).toEqual(presented);
  }
  assign(GACtrl.gInst().scmd31401Data!, { active: 1 });
  GACtrl.gInst().sendEvent('SCMD_31401');
  expect(client.texts('', 'gALtUi')).toEqual(expect.arrayContaining(['特权生效', '176', '1600']));
  // One comes late, and is among the odds from then on.
  await client.show('gALtUi');
  expect(client.texts('lateLab', 'gALtUi')).toEqual(['已现世']);
  await client.tap('illGp', 'gALtUi');
  expect(client.texts('', 'backpackNormalItemTips')).toContain('东皇钟');
  await client.show('gALtUi');
  await client.tap('awardBtn', 'gALtUi');
  expect(client.texts('', 'oddsUi')).toContain('东皇钟');
});

test('a hero of six stars is told of the silk bags, and one of seven no more', async () => {
  const VIEW = 'heroAttributeResultUi';
  const client = new TestClient(new TestServer().enter(), '激活武将 205050', '激活武将 204010 2', '激活武将 205010 7');
  client.command('激活武将 201010');
  client.command('设等级 120', '获得物品 1000050 1500');
  const notices: number[] = [];
  for (const slot of ['slot3', 'slot1']) {
    const { fc } = heroNamed('赵云');
    await openHero(client, '赵云', 'starupui', slot, 'autoBtn', 'okBtn', 'goBtn');
    notices.push(shown(VIEW, 'notice').length);
    expect(client.texts('rows_item1', VIEW)).toEqual(['战力：', `${fc}`, `${heroNamed('赵云').fc}`]);
    expect(looks(VIEW, 'before_stars')).not.toEqual(looks(VIEW, 'after_stars'));
  }
  expect(notices).toEqual([1, 0]);
  // The arrows pass by who has been used up.
  ViewMgr.gInst().closeExceptPointView(MAIN);
  await client.tap('rightBtn', MAIN);
  expect(client.texts('nameLabel', MAIN)[0]).toBe('蜀军枪兵');
  await client.tap('talentGroup', MAIN);
  expect(client.texts().at(-1)).toBe('该武将没有配置天赋');
  const stock = ['获得非绑铜钱 900000', '获得物品 13 900000', '获得物品 1000050 20'];
  client.command('激活武将 204020', ...stock);
  await openHero(client, '赵云');
  await client.tap('btnGroup', MAIN, 3000);
  const { fc } = heroNamed('赵云');
  await client.tap('stageUpBtn', MAIN);
  await client.tap('okBtn', 'heroPromotionUi');
  expect(client.texts('rows_item1', VIEW)).toEqual(['战力：', `${fc}`, `${heroNamed('赵云').fc}`]);
  // The next one has the same done, and is the one who is reset.
  client.command(...stock);
  ViewMgr.gInst().closeExceptPointView(MAIN);
  expect(await client.ways(MAIN, 'resetBtn')).toEqual(['hResetUi']);
  await client.tap('rightBtn', MAIN);
  const { name } = HeroCtrl.gInst().curHDt!;
  const growth = () => ['赵云', name].map((each) => [heroNamed(each).stage, heroNamed(each).lev]);
  const grown = [growth()];
  await client.tap('btnGroup', MAIN, 3000);
  await client.tap('stageUpBtn', MAIN);
  await client.tap('okBtn', 'heroPromotionUi');
  grown.push(growth());
  ViewMgr.gInst().closeExceptPointView(MAIN);
  await client.tap('resetBtn', MAIN);
  await client.tap('okBtn', 'hResetUi');
  expect([...grown, growth()]).toEqual(
    [
      [1, 1],
      [2, 30],
      [1, 1],
    ].map((next) => [[2, 30], next]),
  );
});

test('a soul is awakened, and then has to be worn', async () => {
  const VIEW = 'hASUi';
  const server = new TestServer();
  const client = new TestClient(server.enter(), '激活武将 205010', '设等级 50', '获得物品 34000010');
  client.command('一键全清元宝、铜钱');
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  const waiting = [client.redTabs('heroSystemUi')];
  const { calls } = vi.mocked(NetMgr.gInst().sendMsg).mock;
  const sent = calls.length;
  await openHero(client, '赵云', 'soulBtn');
  ViewMgr.gInst().closeView(MAIN);
  const seen: string[][] = [];
  for (const _ of [1, 2, 3]) {
    seen.push(client.texts('list_item1', VIEW).slice(1).concat(shown(VIEW, 'list_item1_red')));
    await client.tap('btn', VIEW);
  }
  expect(seen).toEqual([
    ['未激活', 'list_item1_red'],
    ['未佩戴', '永久'],
    ['赵云佩戴', '永久'],
  ]);
  // The third tap took it off. Another hero gets it only after a question.
  await client.tap('btn', VIEW);
  await openHero(client, '赵云', 'soulBtn');
  expect(calls.slice(sent)).toContainEqual([20703]);
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().opHSysUi();
  await client.wait(500);
  expect([...waiting, client.redTabs('heroSystemUi')]).toEqual([['武将'], []]);
  await openHero(client, '赵云', 'soulBtn');
  ViewMgr.gInst().closeView(VIEW);
  for (const button of ['rightBtn', 'soulBtn']) await client.tap(button, MAIN);
  ViewMgr.gInst().closeView(MAIN);
  await client.tap('btn', VIEW);
  const before = client.texts('list_statusLabel', VIEW)[0];
  await client.tap('okBtn', 'aletNormalUi');
  expect([before, client.texts('list_statusLabel', VIEW)[0]]).toEqual(['赵云佩戴', '关羽佩戴']);
  // One item lasts for a week, the next for good, and only the last has nothing left to do.
  client.command('获得物品 34000027', '获得物品 34000020 2');
  const asks: boolean[] = [];
  for (const item of [34000027, 34000020, 34000020]) {
    const [held] = PropsCtrl.gInst().findGoodsByBaseId(item);
    HeroCtrl.gInst().soul.opASTips({ ...held!, wayType: EWayType.backpack });
    await client.wait(1500);
    await client.tap('okBtn', 'hASTips');
    asks.push(isShown('aletNormalUi', 'okBtn'));
  }
  expect(client.texts('', 'aletNormalUi')).toContain('该兽魂已永久激活，继续使用将转化为500元宝，是否使用？');
  await client.tap('okBtn', 'aletNormalUi');
  expect([asks, PropsCtrl.gInst().findGoodsNum(34000020)]).toEqual([[false, false, true], 0]);
  client.command('获得物品 34000057');
  await openHero(client, '关羽', 'soulBtn');
  ViewMgr.gInst().closeView(MAIN);
  for (const part of ['list_item5', 'btn', 'btn']) await client.tap(part, VIEW);
  const week = [client.texts('list_item5', VIEW)];
  server.advance(7 * DAY);
  client.act((self) => self.emit('heartbeat'));
  await client.wait(500);
  expect([...week, client.texts('list_item5', VIEW)]).toEqual([
    ['青龙', '关羽佩戴', '6天23小时'],
    ['青龙', '未激活'],
  ]);
});

test('the furnace takes what lies in it, and gives what it has promised', async () => {
  const VIEW = 'gAResUi';
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 140', '获得物品 31000301');
  client.command('获得物品 31000201 2', '获得物品 32000201 30', '获得物品 32000301 20');
  for (const kind of [13020010, 13030010, 13030020]) client.command(`获得神器 ${kind}`);
  client.command('获得物品 14040020 30', '获得物品 14040030 20');
  const given: string[][][] = [];
  for (const [fuel, page, ...places] of [
    [0, 1, 2, 1],
    [0, 2, 2, 1],
    [1, 1, 3, 1],
    [1, 2, 2, 1],
    [1, 3, 1],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    GACtrl.gInst().showGAResUi(fuel, page);
    await client.wait(500);
    for (const place of places) {
      await client.tap(`list_item${place}`, VIEW);
      if (isShown(VIEW, 'stepper')) await client.tap({ text: '-10' }, VIEW);
      const promised = client.texts('returns', VIEW);
      await client.tap('okBtn', VIEW);
      await client.tap('okBtn', 'heroResolveRewardUi');
      await client.wait(2000);
      given.push([promised, client.texts('goodsGroup', 'backpackGetAwardTipsUi'), client.texts('list', VIEW)]);
      ViewMgr.gInst().closeExceptPointView(VIEW);
    }
  }
  expect(given).toEqual([
    [['720'], ['720', '上古玄铁'], ['1', '1']],
    [['120'], ['120', '上古玄铁'], ['1']],
    // What is sold for money floats up.
    [['1200'], [], ['30', '10']],
    [['2400'], [], ['10', '10']],
    [['120'], ['120', '马魂'], []],
    [['40'], ['40', '马魂'], []],
    [['40'], ['40', '马魂'], ['30', '10']],
    [['40'], ['40', '马魂'], ['10', '10']],
    [['20'], ['20', '黄骠碎片'], []],
  ]);
  // Of more than there is room for, the best is spared.
  client.command('获得神器 13020010 1 1', ...Array(8).fill('获得神器 13020010'));
  ViewMgr.gInst().closeAllView();
  GACtrl.gInst().showGAResUi();
  await client.wait(500);
  await client.tap('quickBtn', VIEW);
  expect(client.texts('returns', VIEW)).toEqual(['960']);
  await client.tap('helpBtn', VIEW);
  expect(client.texts('', 'stringTips').join()).toContain('神器分解可获得一定数量的上古玄铁');
});

test('each fusion raises whom the terrace shows', async () => {
  const [VIEW, CHOICE] = ['heroFuseUi', 'heroFuseChoiceUi'] as const;
  const client = new TestClient(new TestServer().enter(), '设等级 70', '激活武将 204010 6', '激活武将 204020 9');
  client.command('激活武将 203010 12');
  HeroFuseCtrl.gInst().openHFuUi();
  await client.wait(500);
  const targets = find({ scope: VIEW, path: 'list' }) as List<HeroGrowth>;
  const later = targets.items.findIndex(({ base_id, star }) => base_id === 204010 && star === 6);
  targets.scrollToIndex(later);
  await client.tap(`list_item${later + 1}_goodsItem`, VIEW);
  targets.scrollToIndex(0);
  const raised: string[][] = [];
  for (const target of [1, 2]) {
    await client.tap(`list_item${target}_goodsItem`, VIEW);
    await client.tap('material3', VIEW);
    for (const part of ['autoBtn', 'okBtn']) await client.tap(part, CHOICE);
    // Neither a second tap on the same card nor a refusal drops the choice.
    await client.tap(`list_item${target}_goodsItem`, VIEW);
    await tapInVain(client, VIEW, 'actionBtn');
    await client.tap('actionBtn', VIEW);
    await client.wait(4000, 500);
    ViewMgr.gInst().closeExceptPointView(VIEW);
    const heroes = HeroCtrl.gInst().getHeroDataByRealm();
    raised.push(heroes.flatMap(({ name, star }) => (star === 5 && name !== '赵云' ? name : [])));
  }
  expect(raised).toEqual([['魏延'], ['魏延', '庞统']]);
});
