/*
 * Plays the tactics screens through a client on a test server: the handbook, the draw screen, the
 * hero's page and the list for wearing. Commands and messages first bring the player into a known
 * state. The tests then tap parts by name, wait for the replies to arrive, and compare texts, red
 * dots and open windows. Later steps in a test build on what earlier ones activated, put on or
 * left open, so their order matters.
 */
import { expect, test } from 'vitest';
import { ViewMgr } from '#framework';
import { EActType } from '#hub/city/NCityConst';
import { hasSideDot } from '#test/support/city';
import { ownHero } from '#test/support/heroes';
import { areGrey, inRed } from '#test/support/looks';
import { count, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { scrolled } from '#test/support/tabs';
import { tapInVain } from '#test/support/tapInVain';
import { openWindows } from '#test/support/windows';
import { HeroCtrl } from '../roster/HeroCtrl';
import { DRAW_ITEM } from './TacticsConst';
import { TacticsCtrl } from './TacticsCtrl';
import { tactics } from './tables';
import { HeroTacUi } from './views/HeroTacUi';

const ZHAO_YUN = 205050;
const ZHANG_FEI = 205040;
const BOOK = 'tacBookUi';
const WEAR = 'tacWearUi';
const MAIN = 'tacMainUi';

test('战法图鉴: a set is complete, short of a tactic, or active', async () => {
  const player = new TestServer().enter();
  const missing = 8000105;
  const ids = tactics.rows().flatMap(({ tactics_id }) => (tactics_id === missing ? [] : tactics_id));
  const client = new TestClient(player, '设等级 95', `激活战法 ${ids.join(' ')}`);
  // This leaves sets 1 and 2 inactive. Set 2 needs the missing tactic, so set 1 is ready, set 2 is
  // unmet and set 3 is the first of the active ones. The rows are sorted in that order, which puts
  // one of each state into the first three.
  for (let set = 3; set <= 12; set++) player.send(12709, { base_id: set });
  TacticsCtrl.gInst().opBook();
  await client.wait(500);
  // The button and the active mark replace each other, so a set contributes the text of just one
  // of them after its title.
  const stateOf = (set: string) => [
    ...client.texts(BOOK, `${set}_titleLabel`),
    ...client.texts(BOOK, `${set}_btnGroup`),
    ...client.texts(BOOK, `${set}_activeMark`),
    count(BOOK, `${set}_red`),
    areGrey(BOOK, `${set}_slots_slot`),
  ];
  expect(['sets_item1', 'sets_item2', 'sets_item3'].map(stateOf)).toEqual([
    ['断戈止战', '激活', 1, [false, false, false]],
    ['沛雨甘霖', '激活', 0, [false, true, false]],
    ['夺天鬼谋', '已激活', 0, [false, false, false, false]],
  ]);
  // The fighting power comes last because bookRows appends it to the set's attributes.
  const attributes = ['攻击：1000', '生命：10000', '伤害加成：5%', '总战力：3750'];
  expect(client.texts(BOOK, 'sets_item1')).toEqual([
    ...['断戈止战', '先声夺人', '+', '破釜沉舟', '+', '釜底抽薪', ...attributes, '激活'],
    ...['先声夺人', '休养生息', '声东击西'],
  ]);
  await client.tap(BOOK, 'sets_item1_activeBtn');
  // The accepted activation asks for the handbook again, and the new rows are sorted afresh. Set 2
  // moves to the top as the unmet one, and set 1 follows as the active set with the lowest id.
  expect([client.texts(BOOK, 'sets_titleLabel').slice(0, 2), count(BOOK, 'sets_red')]).toEqual([
    ['沛雨甘霖', '断戈止战'],
    0,
  ]);
  client.command(`激活战法 ${missing}`);
  // Opening the handbook again requests it anew. Set 2 is complete by now, and once it is
  // activated no set has a button.
  TacticsCtrl.gInst().opBook();
  await client.wait(1000);
  await client.tap(BOOK, 'sets_item1_activeBtn');
  expect(count(BOOK, 'sets_activeBtn')).toBe(0);
});

test('战法: a colour has a dot while its next draw is paid for, and tells what that takes', async () => {
  const commands = ['激活战法 8000101 8000102', `获得物品 ${DRAW_ITEM} 30`];
  const client = new TestClient(new TestServer().enter(), '设等级 95', '一键武将 1', ...commands);
  await client.show(MAIN);
  const dots = ['tabs_tab1_redDot', 'tabs_tab2_redDot', 'tabs_tab3_redDot'];
  // The player holds 30 items. The first colour costs 10 but has one of two heroes, the second
  // costs 30 and has its one hero, and the third costs 60 and has none. Only the second meets both
  // conditions.
  expect(dots.map((dot) => count(MAIN, dot))).toEqual([0, 1, 0]);
  const draws: unknown[] = [];
  for (const tab of ['tabs_tab1', 'tabs_tab2', 'tabs_tab3']) {
    await client.tap(MAIN, tab);
    draws.push([
      ...client.texts(MAIN, 'countLabel'),
      ...client.texts(MAIN, 'drawGroup'),
      inRed(MAIN, 'needLabel'),
      count(MAIN, 'drawRed'),
    ]);
  }
  // The inner list holds the part of the hero requirement that is printed in red: the progress,
  // where it falls short of the target.
  expect(draws).toEqual([
    ['已激活：2/14', '30/10', '所需9星武将：1/2', '激活战法', ['1'], 0],
    ['已激活：0/14', '30/30', '所需10星武将：1/1', '激活战法', [], 1],
    ['已激活：0/16', '30/60', '所需觉醒武将：0/1', '激活战法', ['0'], 0],
  ]);
  client.command(`获得物品 ${DRAW_ITEM} 1`);
  // The third tab is still selected after the loop, and its count goes from 30 to 31 without
  // another tap.
  expect(client.texts(MAIN, 'drawGroup')[0]).toBe('31/60');
  // With 31 of 60 items the draw isn't paid for, so the button leads to the item's tips.
  expect(await client.ways(MAIN, 'drawBtn')).toEqual(['backpackNormalItemTips']);
  await client.tap(MAIN, 'tabs_tab1');
  // Two tactics of this colour are activated, so the third cell is the first grey one.
  expect([1, 2, 3].flatMap((cell) => areGrey(MAIN, `grid_item${cell}_slot`))).toEqual([false, false, true]);
  expect(await client.ways(MAIN, 'bookBtn', 'helpBtn', 'grid_item1_slot')).toEqual([BOOK, 'eTDescUi', 'tacTips']);
  // The tips say who may wear a tactic: all heroes for the first one, and only some for the second.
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
    await client.tap(MAIN, `grid_${cell}_slot`);
    // The heading is dropped so that the remaining texts can be compared by position. More heroes
    // may follow the names that are listed above.
    const told = client.texts('tacTips').filter((text) => text !== '适用武将');
    expect(told.slice(0, texts.length)).toEqual(texts);
    ViewMgr.gInst().closeView('tacTips');
  }
  // Each colour is drawn on its own tab.
  await client.tap(MAIN, 'tabs_tab2');
  await tapInVain(client, MAIN, 'drawBtn');
  await client.tap(MAIN, 'drawBtn');
  // While tacMainUi is open, an accepted draw sends EVT5 for the flashes and doesn't open the
  // result directly, so this wait is longer than the others.
  await client.wait(6000, 250);
  expect(openWindows()).toContain('tacActUi');
  ViewMgr.gInst().closeView('tacActUi');
  await client.wait(1000);
  // The count rises from 0 to 1 whichever tactic of the colour was drawn, so the check doesn't
  // depend on chance.
  expect(client.texts(MAIN, 'countLabel')).toEqual(['已激活：1/14']);
  await client.tap(MAIN, 'backBtn');
  expect(openWindows()).not.toContain(MAIN);
  await client.show('tacActUi');
  // The draw picks its tactic by chance, so a fixed one is sent to the view to make its texts
  // predictable.
  TacticsCtrl.gInst().sendEvent('EVT6', 8000103);
  expect(client.texts('tacActUi', 'window')).toEqual([
    ...['釜底抽薪', '普通攻击：有25%几率减少目标1点怒气。'],
    ...['激活成功', '点击空白处关闭'],
  ]);
});

test('战法图鉴: its dot goes out when its last set is activated', async () => {
  const player = new TestServer().enter();
  const ids = tactics.rows().flatMap(({ tactics_id }) => tactics_id);
  const client = new TestClient(player, '设等级 95', `激活战法 ${ids.join(' ')}`);
  // All tactics are activated, so set 1 is ready and is the last one left to activate.
  for (let set = 2; set <= 12; set++) player.send(12709, { base_id: set });
  // Put on a tactic first: as long as the hero could wear one, the tab keeps its red dot.
  TacticsCtrl.gInst().opChange(ownHero(ZHAO_YUN)!.id, 1);
  // The request takes its hero and slot from the target that opChange has stored, so opChange has
  // to come first.
  TacticsCtrl.gInst().sd12705(8000101);
  HeroCtrl.gInst().opHMainFun(ownHero(ZHAO_YUN)!);
  await client.wait(500);
  await client.tap('heroMainUi', 'tacui');
  const dots = ['bookRed', 'tabList_item5_redPoint'];
  expect(shown('heroMainUi', ...dots)).toEqual(dots);
  // No colour has a tactic left to draw, so the dot in the city can come only from the handbook.
  TacticsCtrl.gInst().upGoodsNum();
  expect(hasSideDot(EActType.tactics)).toBe(true);
  TacticsCtrl.gInst().sd12709(1);
  await client.wait(1000);
  expect(shown('heroMainUi', ...dots)).toEqual([]);
  expect(hasSideDot(EActType.tactics)).toBe(false);
  TacticsCtrl.gInst().sd12707(ownHero(ZHAO_YUN)!.id, 1);
  await client.wait(1000);
  // The emptied slot makes the hero a possible wearer again. That brings back the dot of the tab,
  // while the one of the handbook stays out.
  expect(shown('heroMainUi', ...dots)).toEqual(dots.slice(1));
  await client.show(MAIN);
  // With nothing left to draw, the label takes the place of the cost and the button.
  expect(shown(MAIN, 'drawGroup', 'doneLabel')).toEqual(['doneLabel']);
});

test('穿戴战法: each tab begins at its top', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  TacticsCtrl.gInst().opChange(ownHero(ZHAO_YUN)?.id ?? 0, 1);
  await client.wait(500);
  // Rows with an even index get position 0 and count as free, the others as worn, so both tabs are
  // filled.
  const list = tactics.rows().map(({ tactics_id: base_id }, index) => {
    return { base_id, hero_id: 0, hero_name: '甲', pos: index % 2, is_suit: 1 };
  });
  await client.hear(12704, { list });
  // The list opens on the free tab, so starting with the second one makes each tap a real change
  // of tab.
  for (const tab of ['tabs_tab2', 'tabs_tab1'])
    expect((await scrolled(WEAR, 'rows', () => client.tap(WEAR, tab)))[1], tab).toBe(0);
});

test("战法, 穿戴战法: a hero's slots tell what they hold, and what opens them", async () => {
  const commands = ['设等级 95', `激活武将 ${ZHANG_FEI}`, '一键武将 1', '激活战法 8000101'];
  const client = new TestClient(new TestServer().enter(), ...commands);
  const page = new HeroTacUi();
  // Shows the hero again before reading, so that the slots reflect the latest replies. Each slot
  // yields its texts followed by the number of its red dots.
  const slotsOf = async (kind: number) => {
    const hero = ownHero(kind);
    if (hero) page.showHero(hero);
    await client.wait(500);
    return ['slot1', 'slot2', 'slot3'].map((slot) => [...client.texts('stage', slot), count('stage', `${slot}_red`)]);
  };
  await client.open(page);
  const third = ['武将觉醒解锁', '解锁', 0];
  expect(await slotsOf(ZHANG_FEI)).toEqual([['未穿戴', 1], ['武将10星解锁', '解锁', 0], third]);
  // The second slot names the price here, where the other hero's slot names the star level that
  // opens it.
  expect(await slotsOf(ZHAO_YUN)).toEqual([['未穿戴', 1], ['500', '解锁', 0], third]);
  for (const [button, view] of [
    ['bookBtn', BOOK],
    ['mainBtn', MAIN],
  ] as const) {
    await client.tap('stage', button);
    expect(openWindows()).toContain(view);
    ViewMgr.gInst().closeAllView();
  }

  await client.tap('stage', 'slot1_frame');
  const tactic = ['先声夺人', '适用', '普通攻击：本次暴击几率提高25%。'];
  const tabs = ['未穿戴', '已穿戴'];
  const frame = ['前往激活战法', '穿戴战法'];
  await client.tap(WEAR, 'tabs_tab2');
  // The only activated tactic is still free, so the tab of worn ones is empty.
  expect(client.texts(WEAR)).toContain('还没有武将穿戴战法');
  await client.tap(WEAR, 'tabs_tab1');
  expect(client.texts(WEAR)).toEqual([...tabs, ...tactic, '穿戴', ...frame]);
  await tapInVain(client, WEAR, 'rows_item1_wearBtn');
  await client.tap(WEAR, 'rows_item1_wearBtn');
  expect(await slotsOf(ZHAO_YUN)).toEqual([['先声夺人', 0], ['500', '解锁', 0], third]);
  await client.tap('stage', 'slot1_frame');
  // A filled slot opens the tips of its tactic first, and the list is reached from there.
  await client.tap('tacTips', 'changeBtn');
  expect(client.texts(WEAR)).toContain('没有空闲的战法');
  await client.tap(WEAR, 'tabs_tab2');
  // A worn tactic also names its wearer, and its button offers to take it over.
  expect(client.texts(WEAR)).toEqual([...tabs, ...tactic, '抢来穿', '赵云', ...frame]);
  await client.tap(WEAR, 'linkBtn');
  expect(openWindows()).toContain(MAIN);
  ViewMgr.gInst().closeAllView();

  // Each slot holds a tactic of its own.
  client.command('获得非绑元宝 500', '激活战法 8000103');
  await client.tap('stage', 'slot2_unlockBtn');
  expect(client.texts('aletNormalUi')).toContain('是否消耗500元宝解锁');
  await client.tap('stage', { text: '确定' });
  // Called for its refresh and its wait: the unlocked slot has to be on the page before it is
  // tapped.
  await slotsOf(ZHAO_YUN);
  await client.tap('stage', 'slot2_frame');
  // The first tactic is worn in slot 1, so the newly activated one is the only row on the free
  // tab.
  await client.tap(WEAR, 'rows_item1_wearBtn');
  const slots = [await slotsOf(ZHAO_YUN)];
  await client.tap('stage', 'slot2_frame');
  await client.tap('tacTips', 'offBtn');
  slots.push(await slotsOf(ZHAO_YUN));
  expect(slots).toEqual([
    [['先声夺人', 0], ['釜底抽薪', 0], third],
    [['先声夺人', 0], ['未穿戴', 1], third],
  ]);
  // A tactic can be moved over from another slot.
  await client.tap('stage', 'slot2_frame');
  await client.tap(WEAR, 'tabs_tab2');
  await client.tap(WEAR, 'rows_item1_wearBtn');
  // The move leaves slot 1 empty, so its dot returns.
  expect(await slotsOf(ZHAO_YUN)).toEqual([['未穿戴', 1], ['先声夺人', 0], third]);
});
