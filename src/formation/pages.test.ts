import { beforeAll, expect, test, vi } from 'vitest';
import { type Point, stage } from '#engine';
import { ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import { DailyDungeonCtrl } from '#modes/trials/dungeons/DailyDungeonCtrl';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { DONE } from '#server/core';
import { find, findAll, pressPoint } from '#test/support/page/find';
import { count, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import type { Label } from '#ui';
import { EbHaloType, embattleSecType, embattleType, TeamTypes } from './EmbattleConst';
import { EmbattleCtrl } from './EmbattleCtrl';
import { formationModes } from './modes';
import { DRAW_ITEM } from './tactics/TacticsConst';
import { TacticsCtrl } from './tactics/TacticsCtrl';
import { tactics } from './tactics/tables';
import { HeroTacUi } from './tactics/views/HeroTacUi';
import { ComEmbattleCtrl } from './teams/ComEmbattleCtrl';

beforeAll(TestClient.install);

const ZHAO_YUN = 205050;
const ZHANG_FEI = 205040;
const BOOK = 'tacBookUi';
const WEAR = 'tacWearUi';
const MAIN = 'tacMainUi';
const LINE_UP = 'embattleUi';
const RED = 0xce4848;

const openViews = () => ViewMgr.gInst().openViews.map(({ viewId }) => viewId);
const ownHero = (kind: number) =>
  HeroCtrl.gInst()
    .getHeroDataByRealm()
    .find(({ base_id }) => base_id === kind);

test('a set of the handbook is complete, short of a tactic, or active', async () => {
  const player = new TestServer().enter();
  const missing = 8000105;
  const ids = tactics.rows().flatMap(({ tactics_id }) => (tactics_id === missing ? [] : tactics_id));
  const client = new TestClient(player, '设等级 95', `激活战法 ${ids.join(' ')}`);
  for (let set = 3; set <= 12; set++) player.send(12709, { base_id: set });
  TacticsCtrl.gInst().opBook();
  await client.wait(500);
  const stateOf = (set: string) => [
    ...client.texts(`${set}_titleLabel`, BOOK),
    ...client.texts(`${set}_btnGroup`, BOOK),
    ...client.texts(`${set}_activeMark`, BOOK),
    count(BOOK, `${set}_red`),
    findAll({ scope: BOOK, path: `${set}_slots_slot` })
      .map(({ colorMatrix }) => (colorMatrix ? 'grey' : 'lit'))
      .join(' '),
  ];
  expect(['sets_item1', 'sets_item2', 'sets_item3'].map(stateOf)).toEqual([
    ['断戈止战', '激活', 1, 'lit lit lit'],
    ['沛雨甘霖', '激活', 0, 'lit grey lit'],
    ['夺天鬼谋', '已激活', 0, 'lit lit lit lit'],
  ]);
  const attributes = ['攻击：1000', '生命：10000', '伤害加成：5%', '总战力：3750'];
  expect(client.texts('sets_item1', BOOK)).toEqual([
    ...['断戈止战', '先声夺人', '+', '破釜沉舟', '+', '釜底抽薪', ...attributes, '激活'],
    ...['先声夺人', '休养生息', '声东击西'],
  ]);
  await client.tap('sets_item1_activeBtn', BOOK);
  expect([client.texts('sets_titleLabel', BOOK).slice(0, 2), count(BOOK, 'sets_red')]).toEqual([
    ['沛雨甘霖', '断戈止战'],
    0,
  ]);
  client.command(`激活战法 ${missing}`);
  TacticsCtrl.gInst().opBook();
  await client.wait(1000);
  await client.tap('sets_item1_activeBtn', BOOK);
  expect(count(BOOK, 'sets_activeBtn')).toBe(0);
});

test('a colour of tactics has a dot while its next draw is paid for, and tells what that takes', async () => {
  const commands = ['激活战法 8000101 8000102', `获得物品 ${DRAW_ITEM} 30`];
  const client = new TestClient(new TestServer().enter(), '设等级 95', '一键武将 1', ...commands);
  await client.show(MAIN);
  const dots = ['tabs_tab1_redDot', 'tabs_tab2_redDot', 'tabs_tab3_redDot'];
  expect(dots.map((dot) => count(MAIN, dot))).toEqual([0, 1, 0]);
  const draws: unknown[] = [];
  for (const tab of ['tabs_tab1', 'tabs_tab2', 'tabs_tab3']) {
    await client.tap(tab, MAIN);
    const [, heroes] = (find({ scope: MAIN, path: 'needLabel' }) as Label).runs;
    draws.push([
      ...client.texts('countLabel', MAIN),
      ...client.texts('drawGroup', MAIN),
      heroes?.style?.color === RED ? 'too few' : 'enough',
      count(MAIN, 'drawRed'),
    ]);
  }
  expect(draws).toEqual([
    ['已激活：2/14', '30/10', '所需9星武将：1/2', '激活战法', 'too few', 0],
    ['已激活：0/14', '30/30', '所需10星武将：1/1', '激活战法', 'enough', 1],
    ['已激活：0/16', '30/60', '所需觉醒武将：0/1', '激活战法', 'too few', 0],
  ]);
  client.command(`获得物品 ${DRAW_ITEM} 1`);
  expect(client.texts('drawGroup', MAIN)[0]).toBe('31/60');
  expect(await client.ways(MAIN, 'drawBtn')).toEqual(['backpackNormalItemTips']);
  await client.tap('tabs_tab1', MAIN);
  const isGrey = (cell: string) => find({ scope: MAIN, path: `grid_${cell}_slot` })?.colorMatrix !== undefined;
  expect(['item1', 'item2', 'item3'].map(isGrey)).toEqual([false, false, true]);
  expect(await client.ways(MAIN, 'bookBtn', 'helpBtn', 'grid_item1_slot')).toEqual([BOOK, 'eTDescUi', 'tacTips']);
  // One for everybody, and one for some.
  for (const [cell, ...texts] of [
    [
      'item1',
      '先声夺人',
      '全部武将可穿戴',
      '评分：60000',
      '战法效果',
      '普通攻击：本次暴击几率提高25%。',
      '所有武将均可穿戴',
    ],
    [
      'item2',
      '破釜沉舟',
      '输出可穿戴',
      '评分：60000',
      '战法效果',
      '施放怒气技：对生命低于一半的目标伤害提高20%。',
      '曹操',
      '张郃',
    ],
  ]) {
    await client.wait(1000);
    await client.tap(`grid_${cell}_slot`, MAIN);
    const told = client.texts('', 'tacTips').filter((text) => text !== '适用武将');
    expect(told.slice(0, texts.length)).toEqual(texts);
    ViewMgr.gInst().closeView('tacTips');
  }
  // Each colour has its own draws.
  await client.tap('tabs_tab2', MAIN);
  await tapInVain(client, MAIN, 'drawBtn');
  await client.tap('drawBtn', MAIN);
  await client.wait(6000, 250);
  expect(openViews()).toContain('tacActUi');
  ViewMgr.gInst().closeView('tacActUi');
  await client.wait(1000);
  expect(client.texts('countLabel', MAIN)).toEqual(['已激活：1/14']);
  await client.tap('backBtn', MAIN);
  expect(openViews()).not.toContain(MAIN);
  await client.show('tacActUi');
  TacticsCtrl.gInst().sendEvent('EVT6', 8000103);
  expect(client.texts('window', 'tacActUi')).toEqual([
    ...['釜底抽薪', '普通攻击：有25%几率减少目标1点怒气。'],
    ...['激活成功', '点击空白处关闭'],
  ]);
});

test("the handbook's dot goes out when its last set is activated", async () => {
  const player = new TestServer().enter();
  const ids = tactics.rows().flatMap(({ tactics_id }) => tactics_id);
  const client = new TestClient(player, '设等级 95', `激活战法 ${ids.join(' ')}`);
  for (let set = 2; set <= 12; set++) player.send(12709, { base_id: set });
  // With a tactic to wear, the hero would keep the tab's dot.
  TacticsCtrl.gInst().opChange(ownHero(ZHAO_YUN)!.id, 1);
  TacticsCtrl.gInst().sd12705(8000101);
  HeroCtrl.gInst().opHMainFun(ownHero(ZHAO_YUN)!);
  await client.wait(500);
  await client.tap('tacui', 'heroMainUi');
  const dots = ['bookRed', 'tabList_item5_redPoint'];
  expect(shown('heroMainUi', ...dots)).toEqual(dots);
  const button = vi.spyOn(CityCtrl.gInst(), 'setActBtnRed');
  TacticsCtrl.gInst().upGoodsNum();
  expect(button).toHaveBeenLastCalledWith(EActType.tactics, true);
  TacticsCtrl.gInst().sd12709(1);
  await client.wait(1000);
  expect(shown('heroMainUi', ...dots)).toEqual([]);
  expect(button).toHaveBeenLastCalledWith(EActType.tactics, false);
  TacticsCtrl.gInst().sd12707(ownHero(ZHAO_YUN)!.id, 1);
  await client.wait(1000);
  expect(shown('heroMainUi', ...dots)).toEqual(dots.slice(1));
  await client.show(MAIN);
  expect(shown(MAIN, 'drawGroup', 'doneLabel')).toEqual(['doneLabel']);
});

test("a hero's slots tell what they hold, and what opens them", async () => {
  const commands = ['设等级 95', `激活武将 ${ZHANG_FEI}`, '一键武将 1', '激活战法 8000101'];
  const client = new TestClient(new TestServer().enter(), ...commands);
  const page = new HeroTacUi();
  const slotsOf = async (kind: number) => {
    const hero = ownHero(kind);
    if (hero) page.showHero(hero);
    await client.wait(500);
    return ['slot1', 'slot2', 'slot3'].map((slot) => [...client.texts(slot), count('stage', `${slot}_red`)]);
  };
  await client.open(page);
  const third = ['武将觉醒解锁', '解锁', 0];
  expect(await slotsOf(ZHANG_FEI)).toEqual([['未穿戴', 1], ['武将10星解锁', '解锁', 0], third]);
  expect(await slotsOf(ZHAO_YUN)).toEqual([['未穿戴', 1], ['500', '解锁', 0], third]);
  for (const [button, view] of [
    ['bookBtn', BOOK],
    ['mainBtn', MAIN],
  ] as const) {
    await client.tap(button);
    expect(openViews()).toContain(view);
    ViewMgr.gInst().closeAllView();
  }

  await client.tap('slot1_frame');
  const tactic = ['先声夺人', '适用', '普通攻击：本次暴击几率提高25%。'];
  const tabs = ['未穿戴', '已穿戴'];
  const frame = ['前往激活战法', '穿戴战法'];
  await client.tap('tabs_tab2', WEAR);
  expect(client.texts('', WEAR)).toContain('还没有武将穿戴战法');
  await client.tap('tabs_tab1', WEAR);
  expect(client.texts('', WEAR)).toEqual([...tabs, ...tactic, '穿戴', ...frame]);
  await tapInVain(client, WEAR, 'rows_item1_wearBtn');
  await client.tap('rows_item1_wearBtn', WEAR);
  expect(await slotsOf(ZHAO_YUN)).toEqual([['先声夺人', 0], ['500', '解锁', 0], third]);
  await client.tap('slot1_frame');
  await client.tap('changeBtn', 'tacTips');
  expect(client.texts('', WEAR)).toContain('没有空闲的战法');
  await client.tap('tabs_tab2', WEAR);
  expect(client.texts('', WEAR)).toEqual([...tabs, ...tactic, '抢来穿', '赵云', ...frame]);
  await client.tap('linkBtn', WEAR);
  expect(openViews()).toContain(MAIN);
  ViewMgr.gInst().closeAllView();

  // Each slot has its own.
  client.command('获得非绑元宝 500', '激活战法 8000103');
  await client.tap('slot2_unlockBtn');
  expect(client.texts('', 'aletNormalUi')).toContain('是否消耗500元宝解锁');
  await client.tap({ text: '确定' });
  await slotsOf(ZHAO_YUN);
  await client.tap('slot2_frame');
  await client.tap('rows_item1_wearBtn', WEAR);
  const slots = [await slotsOf(ZHAO_YUN)];
  await client.tap('slot2_frame');
  await client.tap('offBtn', 'tacTips');
  slots.push(await slotsOf(ZHAO_YUN));
  expect(slots).toEqual([
    [['先声夺人', 0], ['釜底抽薪', 0], third],
    [['先声夺人', 0], ['未穿戴', 1], third],
  ]);
  // What another slot holds can be taken from there.
  await client.tap('slot2_frame');
  await client.tap('tabs_tab2', WEAR);
  await client.tap('rows_item1_wearBtn', WEAR);
  expect(await slotsOf(ZHAO_YUN)).toEqual([['未穿戴', 1], ['先声夺人', 0], third]);
});

test('a secret realm says whom it asks for, and whether they stand', async () => {
  const recruits = [ZHANG_FEI, 205010, 305020].map((kind) => `激活武将 ${kind}`);
  const client = new TestClient(new TestServer().enter(), '设等级 95', ...recruits);
  // The third stage of Shu takes two of its heroes, and one stands there already.
  DailyDungeonCtrl.gInst().realms.challenge(72_003);
  await client.wait(1000);
  const need = find({ scope: LINE_UP, path: 'needLabel' }) as Label;
  const state = () => [need.style, ...client.texts('zhenFaNameLabel', LINE_UP)].join(' ');
  const states = [state()];
  for (const text of ['周瑜', '张飞', '关羽', '关羽', '张飞']) {
    await client.tap({ path: 'itemGroup_card', text }, LINE_UP);
    states.push(state());
  }
  const unmet = 'newfontStyle41 暂无阵法';
  const met = 'newfontStyle45 暂无阵法';
  expect([need.text, ...states]).toEqual([
    ...['需要上阵2个蜀国武将', unmet, unmet, met],
    ...['newfontStyle45 同仇敌忾', met, unmet],
  ]);
  // Without its formation there is no fight.
  await client.tap({ path: 'itemGroup_card', text: '张飞' }, LINE_UP);
  await tapInVain(client, LINE_UP, 'chanllageBtn');
  expect(NetMgr.gInst().sendMsg).not.toHaveBeenCalledWith(11001, expect.anything());
});

test("another player's hero is marked, and goes last once it has fought", async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 95', `激活武将 ${ZHANG_FEI}`);
  const type = embattleType.singCamp_shu;
  const sign = embattleSecType.singCamp_shu;
  const lent = [11, 12].map((id) => ({ ...ownHero(ZHANG_FEI)!, id, role_id: int64.from(8) }));
  vi.spyOn(formationModes.get(type)!, 'assists').mockReturnValue(lent);
  EmbattleCtrl.gInst().openEmbattle(type, sign);
  await client.wait(1000);
  // Another player's may have the same id.
  const hp_list = [
    { rid: 8, id: 11, hp: 1 },
    { rid: 9, id: 12, hp: 1 },
  ];
  client.act((player) => player.send(14012, { ...DONE, type, sign, pos_list: [], hp_list, assist_list: [] }));
  EmbattleCtrl.gInst().getHeroDataByRealm(2, type);
  await client.wait(100);
  const cards = ['item1', 'item2', 'item3', 'item4'].map((card) =>
    client.texts(`itemGroup_${card}`, LINE_UP).join(' '),
  );
  expect(cards).toEqual(['Lv.1 张飞 援助', 'Lv.1 张飞', 'Lv.1 赵云', 'Lv.1 张飞 援助 使用中']);
  await client.tap('itemGroup_item4_card', LINE_UP);
  expect([client.texts().includes('该武将已出战'), client.texts('field_heroNameLab', LINE_UP)]).toEqual([true, []]);

  // A second one is turned away.
  const guests = [205010, 205020].map((base_id, id) => ({ ...lent[0]!, base_id, id }));
  for (const hero of [ownHero(ZHAO_YUN)!, ...guests]) EmbattleCtrl.gInst().clickEmbattleHeroItem(hero);
  await client.wait(100);
  expect(client.texts('field_heroNameLab', LINE_UP)).toEqual(['赵云', '关羽']);
  const keep = vi.spyOn(EmbattleCtrl.gInst(), 'setScHelper');
  // Without an answer no fight follows.
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  await client.tap('chanllageBtn', LINE_UP);
  expect(keep).toHaveBeenCalledWith({ role_id: lent[0]!.role_id, pos: 2, hero_data: guests[0] });

  // On the grid it shows who has fallen there.
  const grid = { type: embattleType.qmbg, sign: embattleSecType.qmbg };
  EmbattleCtrl.gInst().openEmbattle(grid.type, grid.sign);
  await client.wait(1000);
  const { id } = ownHero(ZHANG_FEI)!;
  client.act((player) => {
    const wounds = [{ rid: player.role.rid, id, hp: 0 }];
    player.send(14012, { ...DONE, ...grid, pos_list: [], hp_list: wounds, assist_list: [] });
  });
  EmbattleCtrl.gInst().clickEmbattleHeroItem(ownHero(ZHANG_FEI)!);
  EmbattleCtrl.gInst().getHeroDataByRealm(2, grid.type);
  await client.wait(100);
  expect(client.texts('itemGroup', LINE_UP)).toEqual(['Lv.1', '张飞', '已阵亡', 'Lv.1', '赵云']);
  expect(client.texts('field_heroNameLab', LINE_UP)).toEqual([]);
});

test('of two hero cards the one that is deleted goes', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 95', `激活武将 ${ZHANG_FEI}`);
  EmbattleCtrl.gInst().openEmbattle(embattleType.xsDw, embattleSecType.xsDw);
  await client.wait(1000);
  for (const [card, text] of [
    ['item2', '张飞'],
    ['item1', '赵云'],
  ] as const) {
    await client.tap(`itemGroup_${card}_card`, LINE_UP);
    await client.tap({ path: 'heroList', text }, 'dgnSel');
    await client.tap('okBtn', 'dgnSel');
  }
  for (const card of ['item1', 'item2']) await client.tap(`itemGroup_${card}_card`, LINE_UP);
  const cards = () => [
    ...['item1', 'item2'].map((card) => client.texts(`itemGroup_${card}`, LINE_UP).join(' ')),
    ...client.texts('field_heroNameLab', LINE_UP),
  ];
  const before = cards();
  await client.tap('itemGroup_item2_delBtn', LINE_UP);
  expect([before, cards()]).toEqual([
    ['Lv.1 赵云', 'Lv.1 张飞', '赵云', '赵云', '张飞'],
    ['Lv.1 赵云', '', '赵云', '赵云'],
  ]);
});

test('the pennant of the team on the screen stands out', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 95');
  ComEmbattleCtrl.gInst().openComEmbattleUi(TeamTypes.arenaDefence);
  await client.wait(1000);
  await client.tap('team2', 'comEmbattleUi');
  const pennants = ['team1_lb', 'team2_lb', 'team3_lb'].map((path) => {
    const { text, style } = find({ scope: 'comEmbattleUi', path }) as Label;
    return `${text} ${style}`;
  });
  expect(pennants).toEqual(['1队 newfontStyle85', '2队 outlinedGold', '3队 newfontStyle85']);
});

test('a team is saved as it stands on the screen', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 95', '激活武将 305020');
  const view = 'comEmbattleUi';
  const openTeams = async () => {
    ComEmbattleCtrl.gInst().openComEmbattleUi(TeamTypes.league);
    await client.wait(1000);
    return [1, 5].map((pos) => client.texts(`field_item${pos}_heroNameLab`, view));
  };
  const before = await openTeams();
  const offered = async (realm: string) => {
    await client.tap(`realmTabs_${realm}`, view);
    return [...client.texts('itemGroup_nameLabel', view), count(view, 'itemGroup_gouGroup')];
  };
  expect([await offered('item3'), await offered('item0')]).toEqual([
    ['周瑜', 0],
    ['赵云', '周瑜', 1],
  ]);
  const [from, to] = [1, 5].map((pos) => pressPoint(find({ scope: view, path: `field_item${pos}` })!) as Point);
  stage.touch.begin(from!.x, from!.y);
  stage.touch.move(to!.x, to!.y);
  stage.touch.end(to!.x, to!.y);
  await tapInVain(client, view, 'saveBtn');
  expect(client.texts()).not.toContain('保存成功');
  await client.tap('saveBtn', view);
  expect(client.texts()).toContain('保存成功');
  expect([before, await openTeams()]).toEqual([
    [['赵云'], []],
    [[], ['赵云']],
  ]);
});

test('each recommended line-up has its own heroes and advice', async () => {
  const client = new TestClient(new TestServer().enter());
  const view = 'recommondBattleUi';
  const page = () => [
    ...client.texts('modelGroup_heroNameLab', view),
    ...['note1', 'note2', 'note3'].flatMap((note) => client.texts(`${note}_title`, view)),
    ...client.texts('note3_body', view),
  ];
  EmbattleCtrl.gInst().openRecommondBattle();
  await client.wait(500);
  const headings = ['阵容思路', '培养建议', '阵法光环'];
  const wei = ['夏侯惇', '典韦', '曹操', '司马懿', '郭嘉', '甄姬'];
  expect(page()).toEqual([...wei, ...headings, '【一统天下】全队攻击+18%，生命+20%。']);
  await client.tap('tabGroup_tab2', view);
  const mixed = ['夏侯惇', '张飞', '曹操', '张辽', '郭嘉', '华佗'];
  expect(page()).toEqual([...mixed, ...headings, '【名扬四海】全队攻击+8%，生命+10%。']);
  await client.tap('modelGroup_item4', view);
  expect(client.texts('', 'heroHandBookMainUi')).toContain('张辽');
  ViewMgr.gInst().closeView('heroHandBookMainUi');
  EmbattleCtrl.gInst().showMatrixUi(EbHaloType.ming);
  await client.wait(500);
  expect(['halos_item3', 'halos_item4'].flatMap((row) => client.texts(row, 'embattleMatrixUi'))).toEqual([
    ...['旗鼓相当', '上阵两个阵营各3名武将', '全队攻击+12%，生命+12%'],
    ...['名扬四海', '已激活', '上阵同一阵营4名武将', '全队攻击+8%，生命+10%'],
  ]);
});
