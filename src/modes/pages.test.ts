/*
 * Drives a test client against a test server, to check that the pages of the modes lead where they
 * should. The first table taps the buttons of each main view, the second the cards of two menus,
 * and the third checks which title icons are loaded. Each row starts with a new server and client,
 * but the steps within a row share them. A new button or card therefore needs only another entry
 * in a table.
 */
import { expect, test, vi } from 'vitest';
import { embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { type Place, type ViewId, ViewMgr } from '#framework';
import { ResMgr } from '#framework/res/ResMgr';
import { titleIcon } from '#looks/catalogues';
import { Title } from '#looks/lookIds';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, openWindows } from '#test/support/windows';
import { CFightCtrl } from './arenas/hub/CFightCtrl';
import { EpncCtrl } from './trials/hub/EpncCtrl';

/** What a button leads to: a type of formation, or a view with these words in it. */
type Goal = number | readonly [ViewId, string];

// biome-ignore format: a table
test.each<[string, Place, ViewId, Record<string, Goal>]>([
  ['竞技场·擂台', 'arena', 'arenaUi', {
    describeBtn: ['arenaDesUi', '积分降为70%，最低1000分'], queueBtn: ['rankArenaUi', '竞技场排行榜'],
    awardBtn: ['arenaAwardUi', '每日奖励'], shopBtn: ['shopUi', '夏侯惇碎片'], recordBtn: ['arenaRecordUi', '战斗记录'],
    addBtn: ['shopBatchBuyUi', '演武令'], defendBtn: embattleType.arena,
  }],
  ['剑门论剑', 'ring', 'swdMain', {
    ruleBtn: ['eTDescUi', '每周六0点'], rankLink: ['swdRank', '剑门排行榜'], topBtn: ['swdInfo', '剑门三甲'],
    awardBtn: ['rankRwUi', '周日23:00'], shopBtn: ['shopKfUi', '郭嘉碎片'], recordBtn: ['swdVdo', '战斗记录'],
    sweepBtn: ['aletNormalUi', '扫荡'], defendBtn: embattleType.swdDf,
  }],
  ['龙战于野', 'teamArena', 'dzrUi', {
    ruleBtn: ['eTDescUi', '每周二、四、六'], defendBtn: ['dzrFsUi', '防守阵容'], recordBtn: ['dzrCbUi', '战斗记录'],
    awardBtn: ['rankRwUi', '周六23:00'], shopBtn: ['shopKfUi', '张辽碎片'], rankBtn: ['dzrRank', '龙战排行榜'],
    addBtn: ['shopBatchBuyUi', '演武令'],
  }],
  ['跨服段位赛', 'league', 'kfLolUi', {
    ruleBtn: ['eTDescUi', '王者大将IV、王者大将V → 翡翠领军IV'], zhanjiBtn: ['kfLolZhanJiUi', '个人战绩'],
    logBtn: ['kfCombatLogUi', '挑战记录'], rewardBtn: ['kfRewardRankUi', '段位奖励'], seasonBtn: ['kfSeasonUi', '赛季传奇'],
    shopBtn: ['shopKfUi', '司马懿碎片'], gzlBtn: ['gzlUi', '段位战令'], matchBtn: ['kfMatchingUi', '开始匹配'],
    battleBtn: ['comEmbattleUi', '保存阵容'],
  }],
  ['限时段位赛', 'mirrorLeague', 'kfLolUi', {
    ruleBtn: ['eTDescUi', '限时段位赛'], zhanjiBtn: ['kfLolZhanJiUi', '个人战绩'], logBtn: ['kfCombatLogUi', '挑战记录'],
    rewardBtn: ['kfRewardRankUi', '20,40,40,80,60,120'], matchBtn: ['kfMatchingUi', '开始匹配'], battleBtn: embattleType.xsDw,
  }],
  ['群雄逐鹿', 'warlords', 'warlordsMainUi', {
    awardBtn: ['rankRwUi', '400,1000'], rankBtn: ['rankWarlordsUi', '群雄逐鹿排行榜'], shopBtn: ['shopUi', '夏侯惇碎片'],
    rulesBtn: ['eTDescUi', '竞技场前128名'], lineUpBtn: embattleType.warlords,
  }],
  ['跨服逐鹿', 'crossWarlords', 'warlordsKfMainUi', {
    awardBtn: ['rankRwUi', '800,2000'], rankBtn: ['rankWarlordsKfUi', '跨服逐鹿排行榜'], shopBtn: ['shopKfUi', '曹操碎片'],
    rulesBtn: ['eTDescUi', '各服群雄逐鹿的前四名'], lineUpBtn: embattleType.warlords,
  }],
])('%s: each button leads where it says', async (_, place, main, buttons) => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.visit(place);
  // The buttons are tapped in the order of the table, on the same client, so what one button
  // changes is still there for the next.
  for (const [button, goal] of Object.entries(buttons)) {
    await client.tap(main, button);
    // A number is compared with the formation type that `EmbattleCtrl` holds after the tap.
    // Otherwise the words must occur somewhere in the joined texts of the goal's view. The
    // button's name is passed along so that a failure tells which one it was.
    if (typeof goal === 'number') expect(EmbattleCtrl.gInst().embType, button).toBe(goal);
    else expect(client.texts(goal[0]).join(), button).toContain(goal[1]);
    // The next tap looks for its button in `main`, so each round has to end there.
    backTo(main);
  }
  // Visiting the place again after the whole tour must leave its main view as the only window,
  // such as just 'arenaUi' for 'arena'.
  await client.visit(place);
  expect(openWindows()).toEqual([main]);
});

// The goals stand in the order of the cards. An empty string is a card that must open no window,
// like the fifth of '历练'.
test.each<[string, () => unknown, ViewId, (ViewId | '')[]]>([
  [
    '跨服战场',
    () => CFightCtrl.gInst().openCFight(),
    'crossFightUi',
    ['warlordsKfMainUi', 'kfLolUi', 'swdMain', 'siegeUi', 'dzrUi'],
  ],
  [
    '历练',
    () => EpncCtrl.gInst().showMain(),
    'experienceUi',
    ['dailyDungeonSysUi', 'sCampCopyUi', 'eTMainUi', 'mzUi', ''],
  ],
])('%s: each card opens its mode', async (_, open, menu, goals) => {
  const client = new TestClient(new TestServer().enter('veteran'));
  for (const [index, goal] of goals.entries()) {
    open();
    // `open` isn't awaited, so this wait gives the menu time to appear before the tap.
    await client.wait(1000);
    // The cards are numbered from 1: index 0 taps `modes_item1_itemGroup`.
    await client.tap(menu, `modes_item${index + 1}_itemGroup`);
    // The menu is left out, so it doesn't matter whether it stays open beneath. Any other extra
    // window fails the test.
    expect(openWindows().filter((window) => window !== menu)).toEqual(goal ? [goal] : []);
    // Closes the menu too, which is why each round calls `open` again.
    ViewMgr.gInst().closeAllView();
  }
});

// The fourth column is the tab to tap first, or empty if none is needed. The titles stand in the
// order in which their icons are loaded; '群雄逐鹿' expects four, the last two alike.
test.each<[string, Place, ViewId, string, readonly number[]]>([
  ['剑门三甲', 'ring', 'swdInfo', '', [Title.ring1, Title.ring2, Title.ring3]],
  ['龙战于野', 'teamArena', 'dzrUi', '三甲', [Title.teamArena1, Title.teamArena2, Title.teamArena3]],
  ['群雄逐鹿', 'warlords', 'warlordsMainUi', '', [Title.warlords, Title.warlords2, Title.warlords3, Title.warlords3]],
])('%s: the best stand beneath the titles that they have earned', async (_, place, view, tab, titles) => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // Has to be in place before the visit, or the first icons would go unrecorded. The spy still
  // calls the real method.
  const load = vi.spyOn(ResMgr.gInst(), 'loadRemoteIcon');
  await client.visit(place);
  await client.show(view);
  if (tab) await client.tap(view, { path: 'tabs', text: tab });
  const asked = load.mock.calls.flatMap(([path]) => (path.startsWith('designation') ? path : []));
  // Compares only the latest title icons, as many as the row lists, so earlier loads don't matter.
  // Their order does.
  expect(asked.slice(-titles.length)).toEqual(titles.map((id) => titleIcon(id)));
});
