/*
 * Plays the main screens of the game through a client that is connected to a test server: the
 * city, the campaign, the shops, the inn, the smithy and the bag. A test enters a player, prepares
 * the role with commands, opens a view, taps its parts, and compares the texts, pictures, dots and
 * windows that result. The controllers are singletons shared by the tests, so a test sets the
 * state it depends on, such as whether the city's buttons are unfolded. Messages sent through
 * client.act bring about answers that ordinary play would not give at that moment. Waiting lets
 * timers, tweens and replies run before something is read.
 */
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { combBarIndex } from '#bag/compose/CombConst';
import { CombCtrl } from '#bag/compose/CombCtrl';
import { combRecipes } from '#bag/compose/tables';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import type { Container } from '#engine';
import { assign } from '#engine/assign';
import { FightCtrl } from '#fight/FightCtrl';
import { activityStatus, openPlace, type Place, RoleCtrl, type ViewId, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { heroBases } from '#heroes/roster/tables';
import { CityCtrl } from '#hub/city/CityCtrl';
import { cityPlan } from '#hub/city/cityPlan';
import { promptEntries } from '#hub/city/entries';
import { EActivityId, EActType, EFuncType, EPromptType } from '#hub/city/NCityConst';
import { channelGifts } from '#hub/city/tables';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { EXP_BAR_WIDTH } from '#hub/main/views/MainUpUi.skin';
import { ChangePowerCtrl } from '#hub/power/ChangePowerCtrl';
import { TaskStatus } from '#idle/HangupConst';
import { HangupCtrl } from '#idle/HangupCtrl';
import { type BagItem, EItemType, Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { JUMPS } from '#items/getWay/jumps';
import { BASE_ID_EXPLORE, BASE_ID_ICON, BASE_ID_STRATEGY, ItemGroup, SpecialItem } from '#items/PropsConst';
import { getWays, itemConfigs } from '#items/tables';
import { EWayType } from '#items/tips/TipsConst';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { MoneyBar } from '#items/widgets/MoneyBar';
import { lookType } from '#looks/lookIds';
import { NetMgr } from '#net/NetMgr';
import { PlatformMgr } from '#platform/PlatformMgr';
import { DONE } from '#server/core';
import { blank } from '#server/core/messages';
import { SettingCtrl } from '#settings/SettingCtrl';
import { CostIcon } from '#shop/recruit/drawRules';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { kfTabType, refreshShopType, shopType, tabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { shopPort } from '#shop/shopPort';
import { find, findAll, type Scope, textsIn } from '#test/support/page/find';
import { areGrey, count, isShown, pictures, shown } from '#test/support/shown';
import { staleRows } from '#test/support/staleRows';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import type { Label } from '#ui';

beforeAll(async () => {
  // Without an implementation of its own the spy passes calls on to the real method, so the city
  // still gets its buttons. It is in place before the client is installed, so that calls made by
  // the installation go through it too.
  vi.spyOn(CityCtrl.gInst(), 'setActivityBtn');
  await TestClient.install();
});

/**
 * Closes what the previous step has left open, so that the texts read afterwards come from the new
 * place and not from an older window. The place may be undefined, because callers look it up in
 * tables that need not have an entry.
 */
async function open(client: TestClient, place: Place | undefined): Promise<void> {
  ViewMgr.gInst().closeAllView();
  openPlace(place);
  await client.wait(750, 250);
}

/**
 * Views without an id are left out, because the texts are looked up by that id. Hidden views are
 * left out too, or a place visited earlier could make a wrong way look right.
 */
const shownTexts = (client: TestClient) =>
  ViewMgr.gInst().systemViews.flatMap(({ viewId, visible }) => (viewId && visible ? client.texts('', viewId) : []));

/** A get-way that shares its name with another. */
const IN_THE_MAZE = 10_000;

/** What a player who has followed a get-way of that name finds there. */
// biome-ignore format: a table
const FOUND: Record<string, string> = {
  道具商城: '南北奇货', 将魂商店: '将魂不散', 远征商店: '远征辛苦', 竞技商店: '擂台扬了名', 军团商店: '只认贡献',
  寻宝商店: '压箱底', 战马商店: '好马还得配好料', 攻城商城: '当受上赏', 活动商店: '招贤令',
  集市: '进阶丹', 神兵集市: '专属', 铁匠铺: '一键合成', 太庙: '已放入武将', 铜雀台: '融 合', 武阁: '大师',
  将军府: '招 贤', 武将置换: '置换', 招募: '可得3~5星武将', 征收: '加征商税', 充值: '初出茅庐礼包', VIP特权: '朝廷册封',
  军团副本: '汉室中兴', 军团活跃: '活跃等级', 军团互助: '我的求助', 军团祭祀: '焚香', 军团BOSS: '抢夺记录',
  征战: '104关', 游历: '游历', 铜钱副本: '今日免费次数', 过关斩将: '通关层数', 守卫荆州: '747层', 竞技场: '每日奖励',
  日常任务: '今日活跃', 每日签到: '第7天', 背包: '530', 寻宝: '幸运值', 好友: '友情点', 武将: '上阵', 聊天: '圈子',
  群雄逐鹿: '膜拜', 大汉皇陵: '战力', 九州秘境: '今日免费次数', 搜寻神器: '神器商城', 跨服段位赛: '赛季', 剑门论剑: '我的排名',
  玉石矿场: '特权矿脉', 单骑救主: '第一层', 龙战于野: '每日宝箱', 云游天下: '今日轮次', 龙脉: '龙脉等级', 奇门八卦: '请选择难度',
  限时招募: '次招募', 神器宝阁: '轩辕剑', 蜀道古藏: '终极宝物', 点将台: '心愿武将', 伯乐相马: '战马商店', 天工玉石: '心愿玉石',
  攻城战: '朱雀大营', 攻城战频道: '还没有人说话',
};

/** The same for whoever follows a prompt in the city. */
const PROMPTED: Record<EPromptType, string> = {
  [EPromptType.privateChat]: '还没有私聊的好友',
  [EPromptType.jadeMine]: '特权矿脉',
  [EPromptType.ring]: '我的排名',
  [EPromptType.arena]: '每日奖励',
  [EPromptType.teamArena]: '每日宝箱',
};

test('each get-way and each prompt leads to what it promises', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // Only get-ways whose name is in FOUND are tried. A get-way with a new name is passed over
  // silently until it has an entry there. The one in the maze is skipped by its value, because its
  // name alone would match the entry of the other.
  const ways = getWays.rows().flatMap(({ name, value }) => {
    const found = FOUND[name];
    return found && value !== IN_THE_MAZE ? { name, place: JUMPS[value], found } : [];
  });
  // Object.entries turns the numeric prompt types into strings, so they are turned back into
  // numbers to look up the place.
  const prompts = Object.entries(PROMPTED).map(([type, found]) => ({
    name: `prompt ${type}`,
    place: promptEntries[Number(type)],
    found,
  }));
  // Failures are collected and compared once at the end, so that a single run names all the ways
  // that lead astray. The first twelve texts in a message show where the player has ended up
  // instead.
  const astray: string[] = [];
  for (const { name, place, found } of [...ways, ...prompts]) {
    await open(client, place);
    const texts = shownTexts(client);
    if (!texts.some((text) => text.includes(found))) astray.push(`${name}: ${texts.slice(0, 12).join(', ')}`);
    astray.push(...staleRows());
  }
  expect(astray).toEqual([]);

  // The way of the timed activities leads to one that gives the item.
  const runs = (id: number) => CalendarCtrl.gInst().getActivityStatus(id) === activityStatus.open;
  // Looks up the key of a get-way whose jump is 'closed', and then an item that links to it, has
  // at least one other way, and belongs to an event that is open now. The tables must hold such a
  // pair, or the test stops here with an error.
  const [key] = Object.entries(getWays.value ?? {}).find(([, { value }]) => JUMPS[value] === 'closed')!;
  const given = itemConfigs
    .rows()
    .find(({ link, events }) => link.includes(',') && link.split(',').includes(key) && events?.some(runs))!;
  // The tips are opened again for each way, because following a way closes them. That they are
  // gone after the tap is the sign that the way has led somewhere. A way that goes nowhere would
  // leave them open.
  for (const each of given.link.split(',')) {
    ViewMgr.gInst().closeAllView();
    GetWayCtrl.gInst().showGetWayUi(given.base_id);
    await client.wait(500);
    await client.tap({ path: 'itemList', text: getWays.row(each)!.name }, 'backpackNormalItemTips');
    expect(ViewMgr.gInst().viewIsVisible('backpackNormalItemTips'), `${given.name} ${each}`).toBe(false);
  }

  // What is used in one place leads there from the bag.
  const places = new Map(itemConfigs.rows().map(({ openview, base_id }) => [openview, base_id]));
  // The map holds one item for each place: where several items open the same one, the last row of
  // the table has replaced the others. Places whose name is not in FOUND drop out.
  const ticketsTo = [...places].flatMap(([way, base_id]) => {
    const found = FOUND[getWays.row(way)?.name ?? ''];
    return found ? { base_id, found } : [];
  });
  // Guards the loop below. With fewer than three tickets, slice would simply return less, and the
  // test would pass having checked little or nothing.
  expect(ticketsTo.length).toBeGreaterThan(2);
  for (const { base_id, found } of ticketsTo.slice(0, 3)) {
    client.command(`获得物品 ${base_id}`);
    ViewMgr.gInst().closeAllView();
    const held = BackpackCtrl.gInst()
      .gBagData()
      .find((entry) => entry.base_id === base_id)!;
    // The way type says that the tips were opened from the bag. The button for using an item
    // depends on it, so the held entry is passed on with that type added.
    BackpackCtrl.gInst().showItemTips({ ...held, wayType: EWayType.backpack });
    await client.wait(500);
    await client.tap('useBtn', 'backpackNormalItemTips');
    expect(shownTexts(client).join()).toContain(found);
  }
});

test('who has used up the quick idles of the day is led to the privilege for more', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '关闭活动 1301');
  await open(client, 'quickIdle');
  const offers: string[] = [];
  // Round 0 is the free one. Round 1 is refused, so round 2 makes the same offer again. Rounds 2
  // to 4 cost 50, 100 and 200, together 350 of the 1000 gold that were granted. In round 5 nothing
  // is left to buy, and the tap leads to the recharge hall.
  for (let times = 0; times < 6; times++) {
    // The second has been refused for want of gold.
    if (times === 2) client.command('获得非绑元宝 1000');
    // Read before the tap, so that the list records what the player is offered and not what the
    // tap has changed. The price and the caption of the button are joined into one string for each
    // round.
    offers.push(client.texts('payText', 'hgQuickUi').concat(client.texts('quickBtnGroup', 'hgQuickUi')).join(' '));
    await client.tap('quickBtnGroup', 'hgQuickUi');
    ViewMgr.gInst().closeView('hgGainUi');
    await client.wait(1500, 250);
  }
  expect(offers).toEqual([
    ...['快速作战', '3次 50 快速作战', '3次 50 快速作战'],
    ...['2次 100 快速作战', '1次 200 快速作战', '0次 激活特权'],
  ]);
  expect(ViewMgr.gInst().viewIsVisible('rechargeHallUi')).toBe(true);
});

test('fragments of heroes for whom there is no room lead to more of it', async () => {
  // The heroes fill the roster and the fragments suffice for one hero more. Both ways of gaining a
  // hero, composing fragments and drawing at the inn, then run into the same alert.
  const client = new TestClient(new TestServer().enter(), '清空背包', '获得物品 205050 50', '激活武将 101010 150');
  await open(client, 'bag');
  await client.tap({ path: 'tabList', text: '碎 片' }, 'backpackSystemUi');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  await client.tap('hechengBtn', 'backpackDebrisTipsUi');
  expect(client.texts('', 'aletNormalUi')).toContain('前往扩充');
  // The inn has to refuse as well. Here the button of the alert is followed through, to the offer
  // of five more places.
  await open(client, 'recruit');
  await client.tap('freeBtn1', 'recruitUi');
  await client.tap({ text: '前往扩充' }, 'aletNormalUi');
  expect(client.texts().join()).toContain('扩充5个武将位置');
});

test('the awards of the campaign are announced until the last is claimed', async () => {
  // A jump to stage 4 leaves three stages passed. The awards of stages 1, 2 and 3 are therefore
  // due, and the next one, of stage 5, is two stages away, which gives the note about two more
  // stages once the three are claimed.
  const client = new TestClient(new TestServer().enter(), '设等级 10', '主线关卡跳关 4');
  await open(client, 'campaign');
  await client.tap('bossAwardBtn', 'hangupUi');
  const notes: string[] = [];
  for (let award = 1; award <= 3; award++) {
    // A refusal takes nothing away.
    client.act((player) => player.send(14104, { ...blank(14104), id: award, msg: `拒绝${award}` }));
    expect(client.texts().at(-1)).toBe(`拒绝${award}`);
    // Read between the refusal and the claim. If a refusal counted as a claim, the third note
    // would already speak of the next award.
    notes.push(...client.texts('cp10', 'hangupUi'));
    await client.tap(`awards_item${award}_gainBtn`, 'hgBossUi');
    ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
  }
  notes.push(...client.texts('cp10', 'hangupUi'));
  // The message reports award 5 as reached while the campaign is open, so the note has to change
  // without the screen being opened again.
  client.act((player) => player.send(14107, { guard_ids: [{ id: 5 }] }));
  const due = '有奖励可领';
  expect([...notes, ...client.texts('cp10', 'hangupUi')]).toEqual([due, due, due, '再通2关', due]);
});

async function showCity(client: TestClient): Promise<void> {
  ViewMgr.gInst().closeAllView();
  CityCtrl.gInst().showCityView();
  await client.wait(500, 250);
}

/** The window in front of a main screen. */
const windowOver = (screen: ViewId) =>
  ViewMgr.gInst().openViews.findLast(({ visible, viewId }) => visible && viewId !== screen)?.viewId;

/** A property of all such parts: a colour, for instance, which no text tells. */
const traits = (name: string, path: string, scope: Scope): unknown[] =>
  findAll({ scope, path }).map((part) => Reflect.get(part, name));

/** What opens behind each name in the city: its buildings, its side buttons and those of the activities. */
// biome-ignore format: a table
const BEHIND: Record<string, ViewId> = {
  将军府: 'generalOfficeSystemUi', 客栈: 'recruitUi', 商店: 'shopUi', 太庙: 'resolveSystemUi', 铜雀台: 'heroFuseUi',
  集市: 'marketUi', 探险: 'relicsAdvUi', 铁匠铺: 'combSystemUi', 群雄逐鹿: 'warlordsMainUi', 竞技场: 'arenaUi',
  跨服战场: 'crossFightUi',
  好友: 'friendSystemUi', 邮件: 'emailUi', 排行: 'rankUi', 任务: 'achieveActUi', 阵容: 'recommondBattleUi', 神器: 'gAUp',
  录像: 'vdoMainUi', 龙脉: 'dgnUi', 战法: 'tacMainUi',
  惊喜礼包: 'dbGiftUi', 专属礼包: 'rfmGifUi', 限购商店: 'limitDiscountUi', 超值基金: 'fundsUi', 半年庆典: 'bnqdUi',
  佳节: 'midAutumnActivityUi', 限时段位: 'kfLolUi', 奇门八卦: 'elrMain', 年兽来袭: 'actBsUi', 跨服逐鹿: 'warlordsKfMainUi',
  攻城战: 'siegeUi', 新手活动: 'newbieActivityUi', 七日目标: 'seTgtUi', 八日登录: 'sevenLoginNewUi',
  每日充值: 'dailyRechargeUi', 首充: 'rechargeSuperUi', 对酒当歌: 'swingGiftMainUi', 寻宝: 'treasureUi',
  限时活动: 'desenoActivityUi', 福利: 'welfareUi', 充值: 'rechargeHallUi', 红包: 'hbUi',
};

test('each building and each button of the city leads to what it is called', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // Leads from the name of a building to the name of its part in the view, which is made of func
  // and the building's type. A name that is missing here belongs to a button.
  const buildings = new Map(Object.entries(cityPlan).map(([type, { name }]) => [name, `func${type}`]));
  const found: Record<string, ViewId | undefined> = {};
  for (const name of Object.keys(BEHIND)) {
    const building = buildings.get(name);
    // Buttons beyond the second row are hidden while the group is folded, so it is unfolded for a
    // button, and folded for a building. It has to be set before the city opens, because the flag
    // is read when the buttons are laid out.
    CityCtrl.gInst().isUnfolded = building === undefined;
    await showCity(client);
    // A building is tapped by its part's name, and a button by its caption, since the side buttons
    // and those of the activities lie in different groups within contentGroup.
    await client.tap(building ?? { path: 'contentGroup', text: name }, 'cityMainUi');
    found[name] = windowOver('cityMainUi');
    expect(staleRows()).toEqual([]);
  }
  // The whole record is compared at the end, so a failure lists each name that opened the wrong
  // window, or undefined where none was opened.
  expect(found).toEqual(BEHIND);
});

// A row holds the level, the locked buildings with the level that opens each, the captions of the
// side buttons, and the notice button. Two buildings open at 8, so they are still listed at 6 and
// gone at 8. The notice button needs level 6.
test.each([
  [5, ['将军府20', '太庙12', '探险55', '群雄逐鹿8', '竞技场8', '跨服战场10'], ['好友', '邮件', '阵容', '排行'], []],
  [
    6,
    ['将军府20', '太庙12', '探险55', '群雄逐鹿8', '竞技场8', '跨服战场10'],
    ['任务', '好友', '邮件', '阵容', '排行'],
    ['公告'],
  ],
  [8, ['将军府20', '太庙12', '探险55', '跨服战场10'], ['任务', '好友', '邮件', '阵容', '排行'], ['公告']],
  [20, ['探险55'], ['录像', '任务', '好友', '邮件', '阵容', '排行'], ['公告']],
])('at level %i the city shows what is open, and what is still locked', async (level, locks, buttons, notice) => {
  const client = new TestClient(new TestServer().enter(), `设等级 ${level}`);
  await showCity(client);
  // Puts the building's name before the level and drops the rest of the text, so that '55级解锁' on
  // the building 探险 becomes '探险55'. A building that is open has no lock text and adds nothing to
  // the list.
  const lockOf = ([type, { name }]: [string, { name: string }]) =>
    client.texts(`func${type}_lock`, 'cityMainUi').map((text) => name + text.replace('级解锁', ''));
  expect(Object.entries(cityPlan).flatMap(lockOf)).toEqual(locks);
  expect(client.texts('actGroup_caption', 'cityMainUi')).toEqual(buttons);
  // The controller asks for the button at all four levels. The view also requires level 6 and
  // leaves it hidden at level 5, where the expected list is empty.
  CityCtrl.gInst().showGgIcon(true);
  expect(client.texts('noticeGroup', 'cityMainUi')).toEqual(notice);
  if (notice.length > 0) expect(await client.ways('cityMainUi', 'noticeGroup')).toEqual(['ggSysUi']);
  // This building needs level 55 and so is locked in all four rows. The tap must end in a tip that
  // names the level, and must open no window.
  await client.tap('func7', 'cityMainUi');
  expect([client.texts().includes('55级解锁'), windowOver('cityMainUi')]).toEqual([true, undefined]);
});

test('the city has room for prompts only while there is one', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await showCity(client);
  // The texts are read before a prompt, with one, and after it is withdrawn. An empty list means
  // that the whole strip is hidden, since its heading would otherwise still be there.
  const seen = [client.texts('cp2', 'cityMainUi')];
  client.command('主城提示 4 擂台遭到挑战');
  await client.wait(250);
  seen.push(client.texts('cp2', 'cityMainUi'));
  // An empty list withdraws the prompts. The view must then hide the strip, and not only clear the
  // list inside it.
  client.act((player) => player.send(11203, { type_list: [] }));
  expect([...seen, client.texts('cp2', 'cityMainUi')]).toEqual([[], ['军情', '擂台遭到挑战'], []]);

  // Each leads to its own place.
  const prompts = [
    { type: EPromptType.arena, msg: '擂台' },
    { type: EPromptType.privateChat, msg: '私聊' },
  ];
  // Two prompts arrive in one message and the second is tapped, so a strip that led to the place
  // of its first prompt would be noticed.
  client.act((player) => player.send(11203, { type_list: prompts }));
  await client.tap({ path: 'cp1', text: '私聊' }, 'cityMainUi');
  expect(windowOver('cityMainUi')).toBe('chatMainUi');
});

test('a dot that is folded away marks the button that unfolds it', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const city = CityCtrl.gInst();
  await showCity(client);
  const marks = () => [client.texts('foldBtn', 'cityMainUi')[0], isShown('cityMainUi', 'foldBtn_red')];
  const ends: boolean[][] = [];
  // At the east end the position has reached its maximum, so the arrow to the east goes and the
  // one to the west appears. The second tap walks back to position 0, where it is the other way
  // round.
  for (const arrow of ['eastBtn', 'westBtn']) {
    await client.tap(arrow, 'cityMainUi');
    ends.push(['eastBtn', 'westBtn'].map((each) => isShown('cityMainUi', each)));
  }
  expect(ends).toEqual([
    [false, true],
    [true, false],
  ]);
  // The dot is set while the city is open, so this tests the event that reaches the building, and
  // not the state that is read when the city is built.
  const inns = [true, false].map((isRed) => {
    city.setFuncBtnRed(EFuncType.recruit, isRed);
    return isShown('cityMainUi', `func${EFuncType.recruit}_red${EFuncType.recruit}`);
  });
  expect(inns).toEqual([true, false]);
  // The veteran comes with dots of his own. One of them on a folded button would mark the fold
  // button from the start, and the first expected state would not be met.
  for (const id of Object.values(EActivityId)) city.setAcivityBtnRed(id, false);
  const seen = [marks()];
  city.setAcivityBtnRed(EActivityId.dbGift, true);
  seen.push(marks());
  // Unfolding changes the caption and takes the dot off the fold button, since the marked button
  // can now be seen itself.
  await client.tap('foldBtn', 'cityMainUi');
  seen.push(marks());
  expect(seen).toEqual([
    ['更多', false],
    ['更多', true],
    ['收起', false],
  ]);
  // The other is the red packet's.
  expect(count('cityMainUi', 'upGroup_red')).toBe(2);
  // Two dots are left at this point, that of the gift and that of the red packet. The first goes
  // here. The refusal that follows must leave the second, so the count is 1, and only the
  // successful answer brings it to 0.
  city.setAcivityBtnRed(EActivityId.dbGift, false);
  client.act((player) => player.send(19230, { res: 0, msg: '今日已领取' }));
  expect([client.texts().at(-1), count('cityMainUi', 'upGroup_red')]).toEqual(['今日已领取', 1]);
  client.act((player) => player.send(19230, DONE));
  expect(count('cityMainUi', 'upGroup_red')).toBe(0);
});

test('an activity says how long it lasts or what goes on, and dots outlast a look elsewhere', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const city = CityCtrl.gInst();
  city.isUnfolded = true;
  await showCity(client);
  const gift = EActivityId.dbGift;
  // The first text of the button is its caption, which is dropped. What remains is the time or the
  // description, or nothing if the button shows neither.
  const label = () => client.texts('dbGift', 'cityMainUi').slice(1);
  const labels = [label()];
  // 3725 seconds are one hour, two minutes and five seconds, hence '01:02:05'. Longer times are
  // given in days and hours, as the first label shows.
  city.setAcivityBtnTime(gift, NetMgr.gInst().getTime() + 3725);
  labels.push(label());
  city.setActivyBtnDesc(gift, '开启中');
  labels.push(label());
  // A new time replaces the description. It runs out one second later, and after three seconds the
  // label must be empty instead of showing the old description or a negative time.
  city.setAcivityBtnTime(gift, NetMgr.gInst().getTime() + 1);
  await client.wait(3000, 500);
  expect([...labels, label()]).toEqual([['6天12小时'], ['01:02:05'], ['开启中'], []]);

  // The dots are set first, and then the city is closed and opened again, so they must come from
  // stored state. The second round clears them, which shows that a dot that is off is remembered
  // as well.
  for (const isRed of [true, false]) {
    city.setFuncBtnRed(EFuncType.shop, isRed);
    city.setActBtnRed(EActType.friend, isRed);
    city.setAcivityBtnRed(gift, isRed);
    await showCity(client);
    const dots = [`func${EFuncType.shop}_red${EFuncType.shop}`, `act${EActType.friend}_red`, 'dbGift_red'];
    expect(dots.map((dot) => isShown('cityMainUi', dot))).toEqual(Array(3).fill(isRed));
  }
});

test('the new day marks each main screen, and the taxes', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.show('mainUpUi');
  // The seven dots of the main screens, and the one at the first currency, whose button leads to
  // the taxes. shown returns the names that are visible, so the comparison fails as soon as a
  // single one is missing.
  const dots = [1, 2, 3, 4, 5, 6, 7].map((number) => `funcRed${number}`).concat('currencyGroup1_redImg');
  client.command('触发角色0点处理');
  await client.wait(500);
  expect(shown('mainUpUi', ...dots)).toEqual(dots);
});

test('the gift of a channel lies on a page of its own', async () => {
  const client = new TestClient(new TestServer().enter());
  const platform = PlatformMgr.gInst();
  const link = 'https://example.org/spring';
  // The getter gives this channel for one read only. The dialog makes that read in its
  // constructor, so nothing else may ask for the channel between here and the opening of the
  // dialog.
  vi.spyOn(platform, 'channelId', 'get').mockReturnValueOnce('spring');
  // The last field of an entry is the amount, whether the entry names a currency or an item by its
  // id. The list therefore shows 888 and 10.
  assign(channelGifts.value, { spring: { award: ['gold,888', '1000070,1,10'], link } });
  // Replaces the next call, so that the test opens no web page and can still check the link that
  // was passed.
  const openUrl = vi.spyOn(platform, 'openUrl').mockReturnValueOnce();
  await client.show('sfGift');
  expect(client.texts('cp5', 'sfGift')).toEqual(['888', '10']);
  await client.tap('cp6', 'sfGift');
  expect(openUrl).toHaveBeenCalledWith(link);
});

/** The dots of who comes into the city: those of the buildings, of the side buttons and of the activities. */
// biome-ignore format: a table
const DOTS = {
  veteran: [
    ['客栈', '探险', '竞技场', '跨服战场'],
    ['战法', '神器', '龙脉', '录像', '任务', '好友', '邮件', '排行'],
    ['半年庆典', '佳节', '限时段位', '奇门八卦', '年兽来袭', '攻城战', '战令', '新手活动', '七日目标', '八日登录', '首充',
      '对酒当歌', '限时活动', '福利', '充值', '红包'],
  ],
  newcomer: [
    ['客栈', '竞技场'],
    ['录像', '任务', '邮件', '排行'],
    ['七日目标', '八日登录', '福利', '充值'],
  ],
};

test.each(['veteran', 'newcomer'] as const)('the city shows a %s where something waits', async (who) => {
  // The newcomer is raised to level 10, while the veteran comes as the server has made him. The
  // expected lists depend on this level.
  const client = new TestClient(new TestServer().enter(who), ...(who === 'veteran' ? [] : ['设等级 10']));
  CityCtrl.gInst().isUnfolded = true;
  await showCity(client);
  // Goes from a dot to the part that holds it and takes the first text there, which is the
  // caption. Activity buttons can be told apart in this way without knowing their part names.
  const marked = (group: string) =>
    findAll({ scope: 'cityMainUi', path: `${group}_red` }).map((dot) => textsIn(dot.parent!)[0]);
  const buildings = Object.entries(cityPlan).filter(([type]) => isShown('cityMainUi', `func${type}_red${type}`));
  expect([buildings.map(([, { name }]) => name), marked('actGroup'), marked('upGroup')]).toEqual(DOTS[who]);
});

test('the bars show the role, what is locked, and the way to more money', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 15', '设VIP等级 4', '获得非绑元宝 321');
  await client.show('mainUpUi');
  // One more piece of gold is given once the bar is open. The bar must read 322 and not 321, so it
  // follows the balance and doesn't only read it when it opens.
  client.command('获得非绑元宝 1');
  // At this level the 565 points fill exactly half of the bar, which is what the width is compared
  // with.
  client.command('获得经验 565');
  await client.wait(500);
  expect(traits('width', 'expImg', 'mainUpUi')).toEqual([EXP_BAR_WIDTH / 2]);
  const tabs = ['主城', '武将', '背包', '历练', '军团', 'VIP'];
  expect(client.texts('mainUpGroup', 'mainUpUi')).toEqual(['Lv.15', 'tester', '778', '4', '5000', '322']);
  expect(client.texts('', 'mainUpUi').slice(-8)).toEqual([...tabs, '18级解锁', '主线3关']);
  const moneys = () =>
    pictures('mainUpUi', 'currencyGroup1_iconImg').concat(pictures('mainUpUi', 'currencyGroup2_iconImg'));
  expect(moneys()).toEqual(['tubiao_4', 'tubiao_2']);
  const tabButtons = [1, 2, 3, 4, 5, 6].map((number) => `mainDownGroup_funcBtn${number}`);
  // The sixth tab is still locked, so the tap must open nothing. The grey states read next confirm
  // that the fifth and the sixth are the locked ones.
  await client.tap('funcBtn6', 'mainUpUi');
  expect(windowOver('mainUpUi')).toBeUndefined();
  const locked = tabButtons.flatMap((button) => areGrey('mainUpUi', button));
  expect(locked).toEqual([false, false, false, false, true, true]);
  const dots = () => ['headRedImg', 'currencyGroup1_redImg'].map((dot) => isShown('mainUpUi', dot));
  // The two dots have different sources: the head's follows a red status in the settings, and the
  // one at the first currency follows an event of the main controller. Each is turned on and off
  // again.
  const marked = [true, false].map((isRed) => {
    SettingCtrl.gInst().model.setRedStatus('title', isRed);
    MainCtrl.gInst().sendEvent('EVT2', isRed);
    return dots();
  });
  expect(marked).toEqual([
    [true, true],
    [false, false],
  ]);
  MainCtrl.gInst().sendEvent('updateFuncSelectEvent', funcGroup.bag);
  const lit = tabButtons.flatMap((button) => traits('selected', button, 'mainUpUi'));
  expect(lit).toEqual([false, false, true, false, false, false]);
  // The dot of the guild's tab is asked for in the same way both times. While the tab is locked it
  // stays transparent, which is why its alpha is read here and not whether it is visible.
  const guildDot = () => {
    MainCtrl.gInst().setFuncRedPointVisible(funcGroup.guild, true);
    return traits('alpha', 'funcRed5', 'mainUpUi');
  };
  // Must be read before the next command, which passes the stages and raises the level, and so
  // unlocks the last two tabs.
  const dotWhileLocked = guildDot();
  client.command('主线关卡跳关 3', '设等级 18');
  await client.wait(500);
  expect([dotWhileLocked, guildDot()]).toEqual([[0], [1]]);
  expect(client.texts('', 'mainUpUi').slice(-6)).toEqual(tabs);
  const ways: unknown[] = [];
  // The bar is shown again for each currency, because the window opened by the first plus button
  // would otherwise still be in front.
  for (const money of [1, 2]) {
    await client.show('mainUpUi');
    await client.tap(`currencyGroup${money}_addBtn`, 'mainUpUi');
    ways.push(windowOver('mainUpUi'));
  }
  expect(ways).toEqual(['taxesLevyUi', 'rechargeHallUi']);
  // A hero's page has other money there.
  await client.show('mainUpUi');
  // On a hero's page the second currency is replaced by hero experience. Its plus button then
  // leads to the tips of that item and no longer to the recharge hall.
  HeroCtrl.gInst().opHMainFun(HeroCtrl.gInst().getHeroDataByRealm()[0]!);
  await client.wait(500);
  expect(moneys()).toEqual(['tubiao_4', 'tubiao_13']);
  await client.tap('currencyGroup2_addBtn', 'mainUpUi');
  expect(client.texts('nameLabel', 'backpackNormalItemTips')[0]).toBe('武将经验');
});

test('the player hears why something was refused', () => {
  const client = new TestClient(new TestServer().enter());
  // The replacement swallows the tips, so that only the calls count. The view manager is shared by
  // the tests in this process, so the real method is restored when this one ends, even if it
  // fails.
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips').mockReturnValue();
  onTestFinished(() => tips.mockRestore());
  // Requests whose answer carries the reason as a text. Each is answered with a refusal, and the
  // ones that don't pass their text on to the player are collected.
  const requests = [
    ...[12071, 12076, 12095, 12213, 12223, 12232, 12242, 12253, 11143, 11144],
    ...[14102, 14103, 14104, 14105, 14108, 14109, 14122, 17053, 17054, 17055, 17056, 19230],
  ];
  const silent = requests.filter((id) => {
    // The text contains the number of the request, so a tip left over from the one before can't be
    // taken for this one.
    const msg = `${id}不行`;
    // The cast only satisfies the type checker, which wants one known message. At run time blank
    // and send get the real number of each request.
    client.act((player) => player.send(id as 14109, { ...blank(id as 14109), res: 0, msg }));
    return tips.mock.lastCall?.[0] !== msg;
  });
  expect(silent).toEqual([]);
  // These answers bring codes instead of a text, so the words can't be compared. It is enough that
  // one tip appears. mockClear forgets the earlier calls and keeps the replacement in place.
  for (const id of [17037, 17050, 17051, 17099]) {
    tips.mockClear();
    client.act((player) => player.send(id as 17037, { ...blank(id as 17037), res: 0, code: 1, err_code: 1 } as never));
    expect(tips, String(id)).toHaveBeenCalledOnce();
  }
});

test('who leaves a fight by the bar hears what it has brought when it is over', async () => {
  const client = new TestClient(new TestServer().enter());
  await showCity(client);
  const main = MainCtrl.gInst();
  const told = vi.fn();
  main.cover({ withDialogs: false });
  // Two pieces of news are queued while the fight covers the screen. They must be held back when
  // the player goes to the city by the bar, and then be told in the order in which they came.
  for (const news of ['level', 'dot']) main.tellAfterFight(() => told(news));
  main.selectMainFunc(funcGroup.city);
  expect(told).not.toHaveBeenCalled();
  // Only the end of the fight releases the news. The change of screen before it has not ended the
  // cover.
  main.uncover();
  expect(told.mock.calls).toEqual([['level'], ['dot']]);
});

test('the screen beneath a live fight is filled afresh when that is over', async () => {
  const client = new TestClient(new TestServer().enter());
  await open(client, 'shop');
  // The spy is set on the view itself, so the shop has to be open by now. It counts how often the
  // view is filled again.
  const refill = vi.spyOn(ViewMgr.gInst().getViewByName('shopUi')!, 'onReconnect');
  MainCtrl.gInst().cover({ withDialogs: false });
  FightCtrl.gInst().executeFinishFight();
  expect(refill).toHaveBeenCalledOnce();
});

test('a victory shows only what its own fight has brought', async () => {
  const client = new TestClient(new TestServer().enter());
  const shown: string[][] = [];
  // The first fight brings an item and the second brings nothing. If the rewards were not used up
  // by the first result window, the second would show them again.
  for (const rewards of [[`获得物品 2000010 3 ${Notice.fight}`], []]) {
    client.command(...rewards);
    FightCtrl.gInst().results.showFightSuccess();
    await client.wait(1000, 250);
    shown.push(client.texts('awards', 'fightSuccessUi'));
    ViewMgr.gInst().closeView('fightSuccessUi');
  }
  expect(shown).toEqual([['3', itemConfigs.row(2000010)?.name], []]);
  // Rewards marked for the end of a fight are kept separately. Showing the result with true must
  // consume them, so that nothing is left for a later window.
  client.command(`获得物品 2000010 3 ${Notice.endOfFight}`);
  FightCtrl.gInst().results.showFightSuccess(true);
  expect(BackpackCtrl.gInst().rewards.gEndFightRw()).toBeUndefined();
});

test('a new level tells what it brings: its gold, what is open now and what comes next', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 11');
  // 700 points are enough to go from level 11 to 12. The window then shows both levels, and 20 as
  // the gold that the new level gives.
  client.command('获得经验 700');
  await client.wait(1000);
  expect([client.texts('cp5', 'guideRoleLevUi'), client.texts('cp6', 'guideRoleLevUi')]).toEqual([['11'], ['12']]);
  expect(client.texts('cp10', 'guideRoleLevUi')).toEqual(['20']);
  expect(client.texts('cp15_item1', 'guideRoleLevUi').at(-2)).toBe('献祭闲置武将，换取将魂');
  // The names and the notes below belong together by position. The temple opens with the level
  // just reached, and the other two are announced with the levels at which they will open.
  expect(client.texts('cp15_cp1', 'guideRoleLevUi')).toEqual(['太庙', '历练', '军团']);
  expect(client.texts('cp15_cp3', 'guideRoleLevUi')).toEqual(['已开启', '15级开启', '18级开启']);
});

// The same difference in both directions. The label gives 120 without a sign each time, so the
// arrow's picture alone tells a gain from a loss.
test.each([
  [1000, 1120, 'sys_icon_1shang'],
  [1120, 1000, 'sys_icon_2shang'],
])('a change of power from %i to %i says how much, and which way', async (from, to, arrow) => {
  const client = new TestClient(new TestServer().enter());
  // The view has to be up before the event is sent, or nothing would be there to show the change.
  ViewMgr.gInst().showUpView('changePowerUi');
  ChangePowerCtrl.gInst().sendEvent('SHOW_CHANGE_POWER_VIEW', { last_power: from, cur_power: to });
  await client.wait(1100);
  expect(client.texts('powerLabel').concat(client.texts('changePowerLabel'))).toEqual([String(to), '120']);
  expect(traits('source', 'arrowImg', 'stage')).toEqual([arrow]);
});

test('changes of power that come together are told together, and once', async () => {
  const client = new TestClient(new TestServer().enter());
  // Runs the callback at once instead of waiting for outstanding answers. When a change is told
  // then depends only on the client's own timers.
  const answers = vi.spyOn(NetMgr.gInst(), 'whenAnswered').mockImplementation((tell) => tell());
  const told: string[][] = [];
  // The first group rises from 1000 to 1050 and on to 1120, which has to appear as one change of
  // 120. The second rises from 1120 to 1420 and must show 300, without the earlier 120 added to
  // it.
  for (const changes of [
    [1000, 1050, 1120],
    [1120, 1420],
  ]) {
    // Pairs each value with the next, so [1000, 1050, 1120] sends two events, from 1000 to 1050
    // and from 1050 to 1120. The last value has no successor and is only a target.
    for (const [index, from] of changes.slice(0, -1).entries())
      RoleCtrl.gInst().sendEvent('update_role_attribute', 'fc', changes[index + 1]!, from);
    await client.wait(1200);
    told.push(client.texts('changePowerLabel'));
    // Gives the message time to disappear. Otherwise the next group would be added to one still on
    // the screen, and the final check for an empty label would fail.
    await client.wait(5000, 250);
  }
  answers.mockRestore();
  expect([...told, client.texts('changePowerLabel')]).toEqual([['120'], ['300'], []]);
});

/** The buttons of the campaign's screen. */
const CAMPAIGN_BUTTONS: Record<string, ViewId> = {
  challengeBtn: 'embattleUi',
  quickBtn: 'hgQuickUi',
  hgChapterBtn: 'hgChapterUi',
  bossAwardBtn: 'hgBossUi',
  shiBtn: 'worldLevelTips',
  travelGroup: 'travelUi',
  achieveActBtn: 'achieveActUi',
  rankBtn: 'rankCampaginUi',
  cp0: 'opGiftUi',
  gainHgRect: 'hgGainUi',
};

test("each button of the campaign's screen opens its window", async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  const found: Record<string, ViewId | undefined> = {};
  for (const button of Object.keys(CAMPAIGN_BUTTONS)) {
    // The screen is opened afresh for each button, so that the window found belongs to this tap
    // and not to the one before.
    await open(client, 'campaign');
    await client.tap(button, 'hangupUi');
    found[button] = windowOver('hangupUi');
  }
  expect(found).toEqual(CAMPAIGN_BUTTONS);
});

/** What some parts of the first rows of a list say. */
const rows = (client: TestClient, view: ViewId, list: string, count: number, ...parts: string[]) =>
  Array.from({ length: count }, (_, index) =>
    parts.flatMap((part) => client.texts(`${list}_item${index + 1}_${part}`, view)),
  );

test('each dot of the campaign stands at its own entry', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  const ctrl = HangupCtrl.gInst();
  await open(client, 'campaign');
  const dots = () => ['travelRed', 'achieveActRed'].map((dot) => isShown('hangupUi', dot));
  // The two dots are set to opposite values and then swapped. Had they been wired to each other's
  // entry, both readings would come out reversed.
  ctrl.setTravelRed(true);
  ctrl.setAchieveActRed(false);
  const seen = [dots()];
  ctrl.setTravelRed(false);
  ctrl.setAchieveActRed(true);
  expect([...seen, dots()]).toEqual([
    [true, false],
    [false, true],
  ]);
  // Here the dot comes back through progress in a daily task on the server, and not through a
  // direct call of the controller.
  ctrl.setAchieveActRed(false);
  client.command('日常任务增加进度 5 1');
  expect(dots()).toEqual([false, true]);
});

test('the chapters say which are passed, how far the player is, and what the next ones take', async () => {
  // Stage 45 is the fifth of the third chapter, so two chapters with forty stages lie behind the
  // player. This explains '5/20' here and the two marks for passed chapters at the end.
  const client = new TestClient(new TestServer().enter(), '设等级 20', '主线关卡跳关 45');
  await open(client, 'campaign');
  const now = ['45/分', '144/分', '288/分', '4/分'];
  expect(client.texts('rates', 'hangupUi')).toEqual(now);
  expect(['chapterName', 'chapterProgress', 'stageName'].flatMap((part) => client.texts(part, 'hangupUi'))).toEqual([
    ...['第3回 官渡之战 45关', '5/20', '45关  挂机奖励'],
  ]);
  await client.tap('hgChapterBtn', 'hangupUi');
  const notes = ['挂机中 ...(5/20)', '解锁条件：达到35级', '解锁条件：达到52级'];
  expect(client.texts('chapters_note', 'hgChapterUi')).toEqual(notes);
  // The first four rates are those of the chapter in which the player is, and they must agree with
  // the campaign's screen. The next four belong to the following chapter and are higher.
  expect(client.texts('chapters_rates', 'hgChapterUi').slice(0, 8)).toEqual([
    ...now,
    '88/分',
    '173/分',
    '346/分',
    '5/分',
  ]);
  expect(areGrey('hgChapterUi', 'chapters_bgImage')).toEqual([false, true, true]);
  // Counts the eighth and the ninth prize over the three chapters on view. Three and none mean
  // that each of the chapters lists eight prizes.
  const prizes = [8, 9].map((number) => count('hgChapterUi', `chapters_items_item${number}`));
  expect(prizes, 'without what stands among the rates').toEqual([3, 0]);
  // The list opens at the current chapter. It is scrolled back to the start so that the passed
  // chapters come into view.
  ViewMgr.gInst().getViewByName('hgChapterUi')?.parts.chapters.scrollToIndex(0);
  await client.wait(500);
  expect(client.texts('chapters_roundName', 'hgChapterUi')).toEqual([
    '第1回   桃园结义',
    '第2回   讨伐董卓',
    '第3回   官渡之战',
  ]);
  expect(findAll({ scope: 'hgChapterUi', path: 'passImage' })).toHaveLength(2);
});

test('after a challenge the button counts down in grey, and has its dot again when it is ready', async () => {
  const client = new TestClient(new TestServer().enter());
  await open(client, 'campaign');
  // Starts a wait of three seconds. The button is described by its text, whether it is grey, and
  // whether it has its dot, and the three have to change together.
  HangupCtrl.gInst().updateChanllageView(3);
  const button = () => [
    ...client.texts('challengeBtn', 'hangupUi'),
    ...areGrey('hangupUi', 'challengeBtn'),
    isShown('hangupUi', 'chanllageRed'),
  ];
  const seen = [button()];
  // A little more than the three seconds, so that the last tick has certainly gone by.
  await client.wait(3100);
  expect([...seen, button()]).toEqual([
    ['00:03', true, false],
    ['攻击城池', false, true],
  ]);
});

test('who is online when the idle time is full hears of it', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  ViewMgr.gInst().closeAllView();
  const { last_time = 0, max_minute = 0 } = HangupCtrl.gInst().baseInfo ?? {};
  const told: boolean[] = [];
  for (const left of [5, 0]) {
    // Sets the clock to five seconds before the idle time is full, and then to the moment itself.
    // After the first wait four seconds are left and no alert may appear. The second wait begins
    // at the limit, and the alert must come.
    NetMgr.gInst().setTime(last_time + max_minute * 60 - left);
    await client.wait(1000);
    told.push(client.texts('', 'aletNormalUi').some((text) => text.includes('即将达到上限')));
  }
  expect(told).toEqual([false, true]);
});

test('a new stage shows which gains it raises', async () => {
  const client = new TestClient(new TestServer().enter());
  await client.show('hgStageShowUi');
  const before = { roleExp: 4, heroExp: 20, coinCount: 40, intelligence: 2 };
  // Only the coins differ between the two sets, 40 against 52. The third of the new figures must
  // therefore have the style of a gain, and the other three the plain one.
  HangupCtrl.gInst().sendEvent('INIT_STAGE_SHOW_EVT', '甲', before, { ...before, coinCount: 52 });
  // The figures come in two groups of four, the old ones and then the new ones, followed by the
  // name of the stage.
  expect(client.texts('', 'hgStageShowUi').slice(1)).toEqual(['4', '20', '40', '2', '4', '20', '52', '2', '甲']);
  const styles = [1, 2, 3, 4].flatMap((number) => traits('style', `nextCurrency${number}`, 'hgStageShowUi'));
  expect(styles).toEqual(['light', 'light', 'lightGood', 'light']);
});

test("the bosses' awards say what can be claimed, and the claimed ones go last", async () => {
  // A jump to stage 6 means that five stages are passed, which is the 5 in each row. The awards up
  // to stage 5 can be claimed, and the one for stage 8 only offers to go there.
  const client = new TestClient(new TestServer().enter(), '设等级 20', '主线关卡跳关 6');
  const list = async (count: number) => {
    await open(client, 'campaign');
    await client.tap('bossAwardBtn', 'hangupUi');
    return rows(client, 'hgBossUi', 'awards', count, 'stageTitle', 'stageContent', 'items', 'gainBtn', 'goBtn');
  };
  const row = (name: string, stage: number, ...rest: string[]) => [`通关 ${name}`, `（5/${stage}）`, ...rest];
  expect(await list(5)).toEqual([
    row('大兴山斥候', 1, '30', '领取'),
    row('大兴山前哨', 2, '1500', '5000', '100', '领取'),
    row('大兴山营寨', 3, '20', '领取'),
    row('大兴山决战', 5, '2', '3000', '50', '领取'),
    row('青州营寨', 8, '30', '1.0万', '前往'),
  ]);
  await client.tap('awards_item2_gainBtn', 'hgBossUi');
  expect(client.texts('awards_item2_gainBtn', 'hgBossUi')).toEqual([]);
  // The list is opened again after the claim. The award of stage 3 has moved up to the second row,
  // because the claimed one of stage 2 no longer keeps its place.
  expect((await list(2))[1]).toEqual(row('大兴山营寨', 3, '20', '领取'));
  // Following the button of an award that is not yet due closes the window, and the player is back
  // at the campaign's screen.
  await client.tap('awards_goBtn', 'hgBossUi');
  expect(windowOver('hangupUi')).toBeUndefined();
});

test("the opening gift's tasks are claimed one after the other, and the next is held out", async () => {
  // Ten stages are passed after this jump. The tasks for stages 4 and 10 are therefore fulfilled,
  // and the one for stage 15 is five stages short.
  const client = new TestClient(new TestServer().enter(), '设等级 20', '主线关卡跳关 11');
  // Each row gives the task, its prize, its progress, the caption of its button and a note. Parts
  // that are hidden add nothing, so rows in different states differ in length.
  const list = () => rows(client, 'opGiftUi', 'cp2', 5, 'cp5', 'cp6', 'cp0', 'cp4', 'cp8');
  const claim = async () => {
    // The task that can be claimed moves to the first row, so the same part is tapped for each
    // claim. The window with the award has to be closed, as it would lie over the list.
    await client.tap('cp2_item1_cp4', 'opGiftUi');
    ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
    await client.wait(500);
  };
  await open(client, 'campaign');
  await client.tap('cp0', 'hangupUi');
  const task = (stage: number, ...words: string[]) => [`通关主线第${stage}关`, ...words];
  const ahead = [task(20, '关羽', '10/20', '尚未通关'), task(30, '刘备', '10/30', '尚未通关')];
  expect(list()).toEqual([
    task(4, '黄月英', '领取'),
    task(10, '张飞', '10/10', '请先领取上一档'),
    task(15, '名将令×2', '10/15', '尚未通关'),
    ...ahead,
  ]);
  expect(client.texts('', 'opGiftUi').slice(0, 2)).toEqual(['攻城拔寨，名将来投', '剩余时间：2天23小时']);
  const isDue = () => isShown('opGiftUi', 'cp2_item1_redDot');
  // Returns the figure at the entry as an object, to be compared by identity. After a claim
  // another one must stand there, since the entry holds out the prize of the next task.
  const figure = () => (find({ scope: 'hangupUi', path: 'cp0_cp6' }) as Container).children[0];
  const first = figure();
  const due = [isDue()];
  await claim();
  expect(figure()).not.toBe(first);
  due.push(isDue());
  await claim();
  // Read before the first claim, after it and after the second. The dot stays while a second task
  // is waiting, and goes when the first row is a task that is not yet fulfilled.
  expect([...due, isDue()]).toEqual([true, true, false]);
  expect(list()).toEqual([
    task(15, '名将令×2', '10/15', '领取', '尚未通关'),
    ...ahead,
    task(4, '黄月英'),
    task(10, '张飞'),
  ]);
  expect(findAll({ scope: 'opGiftUi', path: 'cp2_cp2' })).toHaveLength(2);
  // The first open task has its button even before it is fulfilled. The tap brings only a tip, and
  // the entry goes on counting the five missing stages.
  await client.tap('cp2_item1_cp4', 'opGiftUi');
  expect(client.texts()).toContain('尚未达成，继续征战吧');
  expect(client.texts('cp0_cp5', 'hangupUi')).toEqual(['还差5关']);
  // The server reports progress 13 of 15. The open window and the entry behind it must both
  // follow, which leaves two stages to go and still no dot.
  client.act((player) => player.send(14121, { id: 3, progress: 13, status: TaskStatus.underWay }));
  const progress = [client.texts('cp2_item1_cp0', 'opGiftUi'), client.texts('cp0_cp5', 'hangupUi')];
  expect(progress).toEqual([['13/15'], ['还差2关']]);
  expect(isShown('hangupUi', 'cp0_red')).toBe(false);
});

test('after the opening gift one goal follows the other', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '主线关卡跳关 45');
  // Claims the five tasks of the gift directly, without its window. With 44 stages passed even the
  // last of them, for stage 30, is fulfilled.
  for (let id = 1; id <= 5; id++) NetMgr.gInst().sendMsg(14122, { id });
  await client.wait(500);
  const goals: string[] = [];
  for (let taps = 0; taps < 3; taps++) {
    await open(client, 'campaign');
    // Each goal is refused before it is tapped. The expected sequence comes out only if a refusal
    // doesn't move the entry on to the next goal.
    client.act((player) => player.send(14109, { res: 0, msg: `拒绝${taps}`, id: 0 }));
    expect(client.texts().at(-1)).toBe(`拒绝${taps}`);
    goals.push(...client.texts('cp0_cp1', 'hangupUi'));
    await client.tap('cp0', 'hangupUi');
  }
  // The first two goals are fulfilled and claimed by the tap. The third stands at 44 of 60 and
  // stays, which is why the message below speaks of 16 more stages.
  expect(goals).toEqual(['25/25', '40/40', '44/60']);
  // Once at the entry, and once for the tap.
  expect(client.texts().filter((text) => text === '再通16关可得名将令×10')).toHaveLength(2);
});

// The columns are the level, the captions in their order on the screen, and whether quick idling
// has a dot. At level 5 both the dot and the slogan are there, and at level 60 the slogan is gone.
test.each([
  [1, ['游历'], false],
  [4, ['游历', '通关奖励', '排行'], false],
  [5, ['攻城略地，升级更快', '游历', '通关奖励', '排行'], true],
  [60, ['游历', '通关奖励', '任务', '排行', '世界等级'], true],
])("at level %i the campaign's screen has what is open", async (level, captions, hasQuickDot) => {
  const client = new TestClient(new TestServer().enter(), `设等级 ${level}`);
  await open(client, 'campaign');
  const all = ['攻城略地，升级更快', '游历', '通关奖励', '任务', '排行', '世界等级'];
  // The group holds other texts as well. Only the captions listed here are compared, so that
  // changing figures don't affect the result.
  expect(client.texts('upGroup', 'hangupUi').filter((text) => all.includes(text))).toEqual(captions);
  expect(isShown('hangupUi', 'quickRedpoint')).toBe(hasQuickDot);
});

// In the first row the activity that doubles the gains is closed and the privilege is held. In the
// second it runs and the privilege is missing. The remaining columns are the note on VIP, the
// number of gains, and the experience gained.
test.each([
  [['关闭活动 1301', '激活特权 72', '设VIP等级 1'], [], ['（特权已激活）'], 'VIP特权已延长挂机时长上限', 10, '480'],
  [['主线关卡跳关 31'], ['双倍'], ['（特权未激活）', '前往激活'], '提升VIP可延长挂机时长上限', 11, '8400'],
])(
  'after %j quick idle says what it gives, and whether its privilege is held',
  async (commands, mark, privilege, vip, gains, exp) => {
    const client = new TestClient(new TestServer().enter(), '设等级 60', ...commands);
    await open(client, 'campaign');
    await open(client, 'quickIdle');
    expect(client.texts('huodongImg', 'hgQuickUi')).toEqual(mark);
    expect([...client.texts('desText', 'hgQuickUi'), ...client.texts('goText', 'hgQuickUi')]).toEqual(privilege);
    // The number of gains is checked from both sides: the last expected item is there, and the one
    // after it is not.
    expect(isShown('hgQuickUi', `rewards_item${gains}`)).toBe(true);
    expect(isShown('hgQuickUi', `rewards_item${gains + 1}`)).toBe(false);
    expect(await client.ways('hgQuickUi', 'describeBtn')).toEqual(['stringTips']);
    await client.tap('quickBtnGroup', 'hgQuickUi');
    expect(client.texts('vipNote', 'hgGainUi')).toEqual([vip]);
    const gained = ['banner', 'hgTime', 'lvText'].flatMap((part) => client.texts(part, 'hgGainUi'));
    // Two hours of idling without the doubling activity, and four with it. The length of the
    // privilege texts tells the rows apart, because the link for activating appears only where the
    // privilege is missing.
    expect(gained).toEqual(['快速作战', privilege.length === 1 ? '02:00:00' : '04:00:00', '60级']);
    expect(client.texts('rewards', 'hgGainUi').slice(0, 2)).toEqual([exp, '经验']);
    ViewMgr.gInst().closeView('hgGainUi');
    if (privilege.length === 1) {
      // The counters are emptied on the client only. To someone who already holds the privilege
      // there is nothing left to offer, so the tap ends with a tip instead of leading to the
      // recharge hall.
      assign(HangupCtrl.gInst().baseInfo, { left_free_count: 0, left_buy_count: 0 });
      await client.wait(1500, 250);
      await client.tap('quickBtnGroup', 'hgQuickUi');
      expect(client.texts()).toContain('次数已满！');
      return;
    }
    await client.tap('goText', 'hgQuickUi');
    expect(windowOver('hangupUi')).toBe('rechargeHallUi');
  },
);

/** Balances that differ, so that a figure tells whose it is. */
// biome-ignore format: a table
const BALANCES = {
  gold: 2, hero_soul: 5, prestige: 6, exploit: 7, explore: 8, contribution: 9, artifact_soul: 16, strategy: 17, cloth: 67,
  horse_soul: 74, zl_score: 60, honour: 64, sword_door: 68, reputation: 70,
  military_exploit: 84,
};

/** The balance that each tab of the shop and of the market shows, and what other goods cost. */
// biome-ignore format: a table
const MONEY_OF_TAB: Record<string, string> = {
  道具: '2', 将魂: '5,50重置', 远征: '7', 竞技: '6', 军团: '9', 寻宝: '8,30刷新', 时装: '67', 战马: '74',
  杂货: '2', 神兵: '16', 锦囊: '17',
  逐鹿: '60', 段位: '64', 剑门: '68', 龙战: '70', 攻城: '84',
};

test('each tab of the shop and of the market shows the money that it takes', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // Changes the role on the server before the shops are opened, so that each balance there is a
  // figure that can be traced to one currency.
  client.act(({ role }) => assign(role, BALANCES));
  const found: Record<string, string> = {};
  const visit = async (shop: ViewId) => {
    for (const name of client.texts('tabScroller', shop)) {
      // The first tap may find the tab still on its way.
      for (const _ of [1, 2]) await client.tap({ path: 'tabScroller', text: name }, shop);
      // Joins the balance with the text of the refresh button, if the tab has one. For the hero
      // tab this gives '5,50重置', and for one without refreshing just its balance.
      found[name] = [...client.texts('money', shop), ...client.texts('refreshGroup', shop)].join();
    }
  };
  await open(client, 'shop');
  await visit('shopUi');
  ViewMgr.gInst().closeAllView();
  ShopCtrl.gInst().openShopKfUi(kfTabType.dzr);
  await client.wait(500);
  await visit('shopKfUi');
  ViewMgr.gInst().closeAllView();
  // Answers the next question about the siege with no, and only that one. The windows are closed
  // first, so that the shop builds its tabs anew and asks again.
  vi.spyOn(shopPort, 'isSiegeOpen').mockReturnValueOnce(false);
  ShopCtrl.gInst().openShopKfUi(kfTabType.dzr);
  await client.wait(500);
  expect(client.texts('tabScroller', 'shopKfUi')).not.toContain('攻城');
  expect(client.texts('titleLabel', 'shopKfUi')).toEqual(['跨服商店']);
  await open(client, 'market');
  for (const name of ['杂货', '神兵', '锦囊']) {
    await client.tap({ path: 'group', text: name }, 'marketUi');
    found[name] = client.texts('money', 'marketUi').join();
  }
  // The last stall visited was the third, so it alone must be lit.
  expect([1, 2, 3].flatMap((tab) => traits('selected', `tabBtn${tab}`, 'marketUi'))).toEqual([false, false, true]);
  await client.tap('roleAssetAddGroup', 'marketUi');
  expect(client.texts('nameLabel', 'backpackNormalItemTips')[0]).toBe(itemConfigs.row(BASE_ID_STRATEGY)?.name);
  expect(found).toEqual(MONEY_OF_TAB);
});

// Each row has two levels for two limits. The horse tab appears between 139 and 140, and the
// cross-server shop between 30 and 31.
test.each([
  [139, 30, ['道具', '将魂', '远征', '竞技', '军团', '寻宝', '时装'], undefined],
  [140, 31, ['道具', '将魂', '远征', '竞技', '军团', '寻宝', '时装', '战马'], 'shopKfUi'],
] as const)(
  'at level %i the horse shop, and at level %i that of the team arena',
  async (level, crossLevel, tabs, window) => {
    const client = new TestClient(new TestServer().enter(), `设等级 ${level}`);
    await open(client, 'shop');
    expect(client.texts('tabScroller', 'shopUi')).toEqual(tabs);
    // The level is set again for the same player, here downwards, so that both limits can be tried
    // in one run.
    client.command(`设等级 ${crossLevel}`);
    ViewMgr.gInst().closeAllView();
    ShopCtrl.gInst().openShopKfUi(kfTabType.dzr);
    // At level 30 the call must open nothing, so that no window lies over the main bar and the
    // tabs of that shop are empty.
    expect(windowOver('mainUpUi')).toBe(window);
    expect(client.texts('tabScroller', 'shopKfUi')).toEqual(window ? ['逐鹿', '段位', '剑门', '龙战'] : []);
  },
);

test('the goods of a shop tell their limit, their price and their discount', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 30', '获得非绑元宝 2000', '获得物品 105040 20');
  const parts = ['nameLab', 'goodNum', 'butCountLab', 'priceLabel', 'discountLabel'];
  const goods = (count: number) => rows(client, 'shopUi', 'shopList', count, ...parts);
  await open(client, 'shop');
  // The rows that a purchase of the second article must not change are kept apart, so that they
  // can be compared again afterwards.
  const first = ['招募令', '每周限购：0/20个', '2000', '5折'];
  const others = [
    ['进阶丹', '50', '每日限购：0/10个', '30', '6折'],
    ['招募令', '10', '每日限购：0/5个', '180'],
    ['小袋铜钱', '20'],
  ];
  expect(goods(5)).toEqual([first, ['名将令', '每日限购：0/5个', '110', '5折'], ...others]);
  expect(pictures('shopUi', 'shopList_moneyImg').slice(0, 3)).toEqual(['tubiao_4', 'tubiao_2', 'tubiao_2']);
  await client.tap('shopList_item5_buyGroup', 'shopUi');
  expect(client.texts('', 'shopBatchBuyUi').slice(0, 4)).toEqual(['小袋铜钱', '单价：', '20', '购买数量：1']);
  ViewMgr.gInst().closeExceptPointView('shopUi');
  await client.tap('shopList_item2_buyGroup', 'shopUi');
  expect(client.texts('unitList', 'shopBatchBuyUi')).toEqual(['110起']);
  await client.tap('okBtn', 'shopBatchBuyUi');
  // The discount falls with the purchases. At half price the article costs 110, so the full price
  // is 220, and eight tenths of that are 176.
  expect(goods(5)).toEqual([first, ['名将令', '每日限购：1/5个', '176', '8折'], ...others]);
  // One of five was bought above, so four more use up the day's limit. The second article must
  // then be marked and grey, while the first is untouched.
  ShopCtrl.gInst().quickBuy(101_002, 4);
  await client.wait(250);
  const isSoldOut = (number: number) => [
    isShown('shopUi', `shopList_item${number}_yigoumai`),
    ...areGrey('shopUi', `shopList_item${number}_buyGroup`),
  ];
  expect([isSoldOut(1), isSoldOut(2)]).toEqual([
    [false, false],
    [true, true],
  ]);
  // An answer need not bring the shop's counters along.
  const counts = { today_buy_count: 7, total_buy_count: 7, week_buy_count: 7 };
  // The answer to a purchase carries the counts by itself. The third row must take its 7 from
  // there, although nobody asked for the shop again.
  client.act((player) => player.send(12101, { ...blank(12101), type: shopType.Normal, id: 101_003, ...counts }));
  expect(client.texts('shopList_item3_butCountLab', 'shopUi')).toEqual(['每日限购：7/10个']);
  ViewMgr.gInst().closeExceptPointView('shopUi');
  await client.wait(500);
  await client.tap('shopList_item1_buyGroup', 'shopUi');
  await client.tap('okBtn', 'shopBatchBuyUi');
  expect(client.texts('shopList_item1_butCountLab', 'shopUi')).toEqual(['每周限购：1/20个']);
  await open(client, 'expeditionShop');
  // The first row counts the 20 fragments given at the start against the 50 that a hero takes. The
  // player has none of the second kind.
  expect(goods(2)).toEqual([
    ['张郃碎片', '10', '拥有：20/50', '500'],
    ['黄忠碎片', '10', '拥有：0/50', '500'],
  ]);
  await client.tap('shopList_item1_buyGroup', 'shopUi');
  // The filter keeps only complaints about something lacking. Exactly one must be there, and it
  // must name the currency of this shop.
  expect(client.texts().filter((text) => text.endsWith('不足'))).toEqual(['战功不足']);
});

test('the hero shop sells what was chosen, and has other goods once it is bare', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 60', '获得物品 5 9999');
  await open(client, 'heroShop');
  const shop = player.request(12110, { type: 1 });
  // Marks everything but position 2 as bought. The list is sent to the client alone, so on the
  // server nothing is sold yet.
  const list = shop.list.map((goods) => ({ ...goods, is_buy: Number(goods.pos !== 2) }));
  client.act((self) => self.send(12110, { ...shop, list }));
  await client.tap('refreshList_item2_buyGroup', 'shopUi');
  // What the dialog shows is compared with the goods at position 2, so a dialog opened for the
  // wrong position would be noticed.
  const chosen = shop.list.find(({ pos }) => pos === 2);
  expect(['item', 'totalList'].map((part) => client.texts(part, 'shopBatchBuyUi').join())).toEqual([
    String(chosen?.num),
    String(chosen?.price),
  ]);
  await client.tap('okBtn', 'shopBatchBuyUi');
  // The server has one purchase, at the chosen position. The marks that the client was given have
  // not reached it.
  expect(player.request(12110, { type: 1 }).list.flatMap(({ pos, is_buy }) => (is_buy ? pos : []))).toEqual([2]);
  // The first article is no longer marked as sold, so after the purchase the client shows the
  // server's list again and not the one it was sent above.
  expect([1, 2].map((number) => isShown('shopUi', `refreshList_item${number}_yigoumai`))).toEqual([false, true]);

  client.command(`获得物品 ${BASE_ID_EXPLORE} 9999`);
  ViewMgr.gInst().closeAllView();
  ShopCtrl.gInst().openShopUi(tabType.Treasure);
  await client.wait(1500, 500);
  // The shop was last open at the hero tab. Opening it with another tab must light that one and
  // put out the second.
  expect([2, 6].flatMap((tab) => traits('selected', `tabBtn${tab}`, 'shopUi'))).toEqual([false, true]);
  const wares = () => client.texts('refreshList_nameLab', 'shopUi');
  const before = wares();
  await client.tap('refreshGroup', 'shopUi');
  expect(wares()).not.toEqual(before);
});

// Level 55 is the last at which the third stall is locked. The free refreshes don't depend on this
// difference.
test.each([
  [55, true],
  [56, false],
])('at level %i the market has its free refreshes, and a third stall that is grey: %s', async (level, isGrey) => {
  const client = new TestClient(new TestServer().enter(), `设等级 ${level}`, '获得物品 1000050 3');
  await open(client, 'market');
  expect(areGrey('marketUi', 'tabBtn3')).toEqual([isGrey]);
  expect(client.texts('freeTimeLab', 'marketUi')).toEqual(['次数已满']);
  await client.tap('itemGroup_item4_buyGroup', 'marketUi');
  // The question names the amount that is already owned, which is the 3 given at the start, and
  // the price in coins.
  expect(client.texts('', 'aletNormalUi')[0]).toBe('是否购买进阶丹x10(拥有:3)?\n价格：500铜钱');
  await client.tap('noBtn', 'aletNormalUi');
  await client.wait(500);
  await client.tap('refreshGroup', 'marketUi');
  // The free refreshes were full before. Using one starts a wait of two hours, of which the first
  // second or so has passed.
  expect(client.texts('freeTimeLab', 'marketUi')[0]).toMatch(/^01:59/);
});

test('the market marks the weapons of fielded heroes', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  await open(client, 'weaponMarket');
  // The names of the weapons that belong to the heroes in the line-up, made from the hero's name
  // and the suffix that the goods carry.
  const fielded = HeroCtrl.gInst().reds.mainSzHeroList.map(({ base_id }) => `${heroBases.row(base_id)?.name}专属`);
  const goods = rows(client, 'marketUi', 'itemGroup', 9, 'nameLab', 'useMark');
  // Without a marked weapon in the stall the comparison of all nine rows further down could pass
  // with nothing to mark.
  expect(goods.filter(([, mark]) => mark).length).toBeGreaterThan(0);
  const anyHero = rows(client, 'marketUi', 'itemGroup', 9, 'nameLab', 'commonGroup').filter(([, mark]) => mark);
  // Flattening puts names and marks into one set. It has just these two members if the general
  // mark appears on that one material and nowhere else.
  expect(new Set(anyHero.flat())).toEqual(new Set(['神兵精铁', '通用']));
  expect(goods.map(([, mark]) => mark === '上阵')).toEqual(goods.map(([name]) => fielded.includes(name ?? '')));
  await client.tap('itemGroup_item3_buyGroup', 'marketUi');
  // The purchase is first tried in vain. No article may be marked as sold after that, since the
  // mark must come from a successful answer.
  await tapInVain(client, 'marketUi', 'okBtn', 'aletNormalUi');
  expect(isShown('marketUi', 'itemGroup_yigoumai')).toBe(false);
  await client.tap('itemGroup_item3_buyGroup', 'marketUi');
  await client.tap('okBtn', 'aletNormalUi');
  const { list } = player.request(12110, { type: refreshShopType.Weapon });
  // Nine articles, of which the third alone is sold on the server. The view is then checked
  // against it.
  expect(list.map(({ is_buy }) => is_buy)).toEqual([0, 0, 1, 0, 0, 0, 0, 0, 0]);
  ViewMgr.gInst().closeExceptPointView('marketUi');
  const soldOut = [1, 2, 3, 4].map((number) => isShown('marketUi', `itemGroup_item${number}_yigoumai`));
  expect(soldOut).toEqual([false, false, true, false]);
});

// With nine tickets ten draws are paid in gold, and with ten in tickets. The points draw needs
// 1000 points and 100 yuan recharged: the first row lacks one point, the second one yuan, and the
// third has both.
test.each([
  { tokens: 9, price: ['2000'], discount: ['9折'], call_score: 999, money: 100, notice: [], isOpen: false },
  {
    tokens: 10,
    price: ['10'],
    discount: [],
    call_score: 1000,
    money: 99,
    notice: ['累计充值满100元后可招募'],
    isOpen: false,
  },
  { tokens: 10, price: ['10'], discount: [], call_score: 1000, money: 100, notice: [], isOpen: true },
])('the inn with $tokens tickets, $call_score points and $money yuan recharged', async (purse) => {
  const { tokens, price, discount, call_score, money, notice, isOpen } = purse;
  const things = [`获得物品 1000080 ${tokens}`, '获得物品 1000070 7', '获得物品 10 345'];
  const client = new TestClient(new TestServer().enter(), ...things);
  client.act(({ role }) => assign(role, { call_score, money }));
  await open(client, 'recruit');
  expect(client.texts('currency', 'recruitUi')).toEqual(['7', '345', String(tokens)]);
  expect([client.texts('tenBtn3_cost', 'recruitUi'), client.texts('discountImage', 'recruitUi')]).toEqual([
    price,
    discount,
  ]);
  expect(pictures('recruitUi', 'heldIcon')).toEqual([CostIcon.order, CostIcon.friendship, CostIcon.token]);
  // The picture beside the price has to change together with the price, from gold to tickets, as
  // soon as ten are there.
  expect(pictures('recruitUi', 'tenBtn3_icon')).toEqual([tokens < 10 ? CostIcon.gold : CostIcon.token]);
  await client.tap('pointBtn', 'recruitUi');
  expect(client.texts('noticeLabel', 'recruitPointUi')).toEqual(notice);
  expect(traits('enabled', 'recruitBtn', 'recruitPointUi')).toEqual([isOpen]);
  ViewMgr.gInst().closeExceptPointView('recruitUi');
  await client.tap('onceBtn2', 'recruitUi');
  // The draw costs 100 of the friendship points, 345 becoming 245. The two other balances must
  // stay as they were.
  expect(client.texts('currency', 'recruitUi'), 'a draw for friendship').toEqual(['7', '245', String(tokens)]);
  client.command('获得物品 1000070 2');
  // Two tickets of the first kind arrive while the inn is open, and 7 must become 9 without
  // opening it again.
  expect(client.texts('currency', 'recruitUi')[0]).toBe('9');
});

test('a hero of five stars shines when the card is turned, and the inn says what comes next', async () => {
  const client = new TestClient(new TestServer().enter(), '获得物品 1000080 1');
  await open(client, 'recruit');
  // Draws once, turns the card and reads the result before closing it. The waits let the preview
  // and the effect run to their end, since the shine and the name are read from the finished card.
  const draw = async (button: string) => {
    await client.tap(button, 'recruitUi');
    await client.wait(2500, 250);
    await client.tap('okBtn', 'heroPreviewUi');
    await client.wait(3000, 100);
    const hero = client.texts('slot', 'recruitEffectUi').join();
    const shine = find({ scope: 'recruitEffectUi', path: 'radiance' })?.alpha;
    const price = find({ scope: 'recruitEffectUi', path: 'countLabel' }) as Label;
    // A colour on the first piece of the price means that the player holds too little for another
    // draw. With 0 of 1 it is set, and with 1 of 1 it is not.
    const isShort = price.runs[0]?.style?.color !== undefined;
    const cap = client.texts('cp0', 'recruitEffectUi').join();
    await client.tap('confirmBtn', 'recruitEffectUi');
    return { hero, shine, price: price.text, isShort, cap, hasFamousDot: isShown('recruitUi', 'freeBtn3_redPoint') };
  };
  expect(await draw('freeBtn1')).toEqual({
    hero: '许褚',
    shine: 0,
    price: '0/1',
    isShort: true,
    cap: '今日次数：0/1000',
    hasFamousDot: true,
  });
  // The draw is free, so the ticket given at the start is still there, and the price reads '1/1'.
  // The dot of this button goes, as its free draw is now used.
  expect(await draw('freeBtn3')).toEqual({
    hero: '诸葛亮',
    shine: 1,
    price: '1/1',
    isShort: false,
    cap: '今日次数：0/300',
    hasFamousDot: false,
  });
  expect(client.texts('cp3', 'recruitUi')).toEqual(['30', '次内必得5星']);
  // Keeps only the hour, because the minutes and seconds run on while the test does. Waits of 8
  // and 24 hours have just begun, so they read 07 and 23.
  const waits = client.texts('freeTime', 'recruitUi').map((text) => text.replace(/:.*后/, '时后'));
  expect(waits).toEqual(['07时后免费', '23时后免费']);
  const dot = vi.spyOn(CityCtrl.gInst(), 'setFuncBtnRed');
  // Gives the two free draws 9 and 2 seconds. After three seconds the second is ready and its
  // button is back, while the first has six seconds left.
  client.act((player) => player.send(30401, { ...blank(30401), next_war_time: 9, next_famous_time: 2 }));
  await client.wait(3000, 500);
  expect([1, 3].map((kind) => isShown('recruitUi', `freeBtn${kind}`))).toEqual([false, true]);
  expect(dot).toHaveBeenLastCalledWith(EFuncType.recruit, true);
  expect(client.texts('freeTime', 'recruitUi')).toEqual(['00:00:06后免费']);
  // The dot of the inn in the city follows the free draw in the message, both ways. It is checked
  // by the call, since the city is not the screen in front.
  for (const free_war of [0, 1]) {
    client.act((player) => player.send(30401, { ...blank(30401), free_war }));
    expect(dot).toHaveBeenLastCalledWith(EFuncType.recruit, free_war === 1);
  }
  RecruitCtrl.gInst().showRecruitView();
  await client.wait(500);
  await client.tap('describeBtn', 'recruitUi');
  expect(client.texts('pools', 'recruitDesUi').slice(0, 3)).toEqual([
    '普通招募',
    '5星武将　0.5%\n4星武将　4.5%\n3星武将　25%\n2星武将　35%\n1星武将　35%',
    '每8小时可免费招募1次。\n首次招募必得4星武将许褚。\n每次招募获得2点招募积分。',
  ]);
  await client.tap('closeBtn', 'recruitDesUi');
  // Cancelling the dialog must not send a draw. The spy lets calls through, so the single draw
  // below really takes place and lowers the count from 30 to 29.
  const recruit = vi.spyOn(RecruitCtrl.gInst(), 'reqRecruitHero');
  await client.tap('tenBtn3', 'recruitUi');
  await client.tap('cancleBtn', 'recruitTipsUi');
  expect(recruit).not.toHaveBeenCalled();
  await client.tap('onceBtn3', 'recruitUi');
  expect(client.texts('cp3', 'recruitUi')).toEqual(['29', '次内必得5星']);
});

// A row has the item, the buttons that its tips offer in the bag, and those that they offer
// anywhere else. Selling, using and composing appear only in the bag.
test.each([
  [2000010, ['使用'], ['确定']],
  [1002010, ['出售'], ['确定']],
  [1000150, ['确定'], ['确定']],
  [14040010, ['出售'], ['详 情']],
  [205050, ['详情', '合成'], ['详情']],
  [33040010, ['合成'], []],
])('the tips of item %i offer what can be done in the bag, and elsewhere', async (base_id, inBag, elsewhere) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', `获得物品 ${base_id} 3`);
  const offers: string[][] = [];
  for (const wayType of [EWayType.backpack, EWayType.normal]) {
    ViewMgr.gInst().closeAllView();
    const slot = assign(new ItemSlot(), { wayType });
    // The bag was emptied before the item was given, so its first entry is the item under test.
    slot.updateData(BackpackCtrl.gInst().gBagData()[0]);
    slot.itemClick();
    await client.wait(250, 250);
    // The kinds of items have different windows for their tips, so the id is taken from whatever
    // lies in front.
    const tips = windowOver('cityMainUi')!;
    expect(client.texts('numLabel', tips)).toEqual(['3']);
    expect(client.texts('descLabel', tips)).toHaveLength(1);
    offers.push(client.texts('btnGroup', tips));
  }
  expect(offers).toEqual([inBag, elsewhere]);
});

test('fragments for one hero make it at once, and those for two ask how many', async () => {
  // A hero takes 50 fragments. 100 make two, and 49 are one short, which gives the two rows that
  // are compared below.
  const client = new TestClient(new TestServer().enter(), '清空背包', '获得物品 205050 100', '获得物品 105010 49');
  const compound = async () => {
    await open(client, 'bag');
    await client.tap({ path: 'tabList', text: '碎 片' }, 'backpackSystemUi');
    await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
    await client.tap('hechengBtn', 'backpackDebrisTipsUi');
  };
  await compound();
  expect(client.texts('progress', 'backpackDebrisCompoundUi')).toEqual(['100/50']);
  expect(client.texts('countBar', 'backpackDebrisCompoundUi')).toContain('2');
  const marks = ['item1_spImg', 'item1_redImg', 'item2_redImg'];
  // The first row can be composed and has its dot. The second lacks one fragment and must have
  // none.
  expect(marks.map((mark) => isShown('backpackSystemUi', `itemGroup_${mark}`))).toEqual([true, true, false]);
  expect(client.texts('itemGroup', 'backpackSystemUi')).toEqual(['100/50', '49/50']);
  ViewMgr.gInst().closeExceptPointView('backpackSystemUi');
  await client.tap('itemGroup_item2_slot', 'backpackSystemUi');
  await client.tap('hechengBtn', 'backpackDebrisTipsUi');
  expect(client.texts().at(-1)).toBe('数量不足');
  // 99 fragments make just one hero, so there is nothing to ask, and the hero is shown straight
  // away. The 49 left over are used further down.
  client.command('清空背包', '获得物品 205050 99');
  await compound();
  await client.wait(1000);
  expect(client.texts('item1', 'backpackGetAwardTipsUi')).toEqual(['赵云']);
  expect(isShown('backpackGetAwardTipsUi', 'spImg')).toBe(false);
  await client.tap('item1_item', 'backpackGetAwardTipsUi');
  expect(client.texts('', 'heroTips').slice(0, 2)).toEqual(['Lv.1', '赵云']);

  // What is left leads to more.
  client.command('设等级 60');
  await open(client, 'bag');
  await client.tap({ path: 'tabList', text: '碎 片' }, 'backpackSystemUi');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  for (const part of ['getWayBtn', 'itemList_item1']) await client.tap(part, 'backpackDebrisTipsUi');
  expect(ViewMgr.gInst().viewIsVisible('backpackDebrisTipsUi')).toBe(false);

  // As many horses are made as were asked for.
  client.command('清空背包', '设等级 140', '获得物品 32000201 40');
  await open(client, 'bag');
  for (const text of ['战 马', '战马碎片']) await client.tap({ text }, 'backpackSystemUi');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  await client.tap('hechengBtn', 'backpackDebrisTipsUi');
  await client.tap('okBtn', 'backpackDebrisCompoundUi');
  // Forty fragments have made two horses, twenty for each. The dialog was confirmed without
  // touching its number, so it had proposed as many as possible.
  expect(BackpackCtrl.gInst().gBItemByGrp(ItemGroup.horse)).toHaveLength(2);
});

// The bonus is mentioned only if both conditions are met, a VIP level that has one and a notice of
// kind 16. The other two rows lack one of them each.
test.each([
  [0, 16, '铜钱x100'],
  [4, 16, '铜钱x100(VIP4加成20%)'],
  [4, 2, '铜钱x100'],
])('at VIP %i coins of notice %i float as %s', async (vip, notice, words) => {
  const client = new TestClient(new TestServer().enter(), `设VIP等级 ${vip}`, `获得物品 4 100 ${notice}`);
  await client.wait(300);
  expect(client.texts('lblInfo').at(-1)).toBe(words);
});

// With only one page open there are no tabs, so the list is empty at level 74. The last column is
// the number of kinds of equipment, which rises to five at level 150.
test.each([
  [74, [], 4],
  [75, ['装备合成', '宝器合成'], 4],
  [90, ['装备合成', '宝器合成', '锦囊合成'], 4],
  [150, ['装备合成', '宝器合成', '锦囊合成'], 5],
])('at level %i the smithy has the pages that are open', async (level, pages, kinds) => {
  const client = new TestClient(new TestServer().enter(), `设等级 ${level}`);
  await open(client, 'smithy');
  expect(client.texts('tabScroll', 'combSystemUi')).toEqual(pages);
  expect(traits('items', 'contentGroup_tabList', 'combSystemUi')[0]).toHaveLength(kinds);
  // Selects the last kind. At level 150 this is the fifth, for which the number bar and the
  // automatic button must be hidden. At the lower levels it is an ordinary one.
  await client.tap(`contentGroup_tabList_item${kinds}`, 'combSystemUi');
  // Divine equipment is made piece by piece.
  const controls = () => ['autoBtn', 'countBar'].map((part) => isShown('combSystemUi', part));
  expect(controls()).toEqual(Array(2).fill(kinds < 5));
  await client.tap('contentGroup_tabList_item1', 'combSystemUi');
  // Back at the first kind both controls must be there again, so hiding them for the fifth must
  // not last.
  expect(controls()).toEqual([true, true]);
});

test.each([
  [3, []],
  [4, ['（注意：本次出售包含橙色或红色装备！）']],
])('the sale of precious equipment is warned of: quality %i', async (color, warning) => {
  // Takes a piece of equipment of the wanted quality from the table, so that the test doesn't
  // depend on a particular item.
  const { base_id } = itemConfigs.rows().find((row) => row.group === ItemGroup.equipment && row.color === color)!;
  const client = new TestClient(new TestServer().enter('veteran'), '清空背包', `获得物品 ${base_id} 1`);
  BackpackCtrl.gInst().sale.openSAlertUi([color], [0, 1, 2, 3, 4, 5, 6]);
  await client.wait(250, 250);
  expect(client.texts('warning', 'backpackSellAlertUi')).toEqual(warning);
});

test('a price is red as long as it is too high', async () => {
  const [{ base_id, num }] = combRecipes.rows()[0]!.loss;
  // Gives exactly the materials for the first recipe, but 299 coins where 300 are needed. The
  // price alone can then stand in the way.
  const things = ['一键全清元宝、铜钱', `获得物品 ${base_id} ${num}`, '获得物品 4 299'];
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 60', ...things);
  await open(client, 'smithy');
  const price = () => [
    ...client.texts('money', 'combSystemUi'),
    ...traits('currentState', 'money_line', 'combSystemUi'),
  ];
  expect(price()).toEqual(['300', 'short']);
  const made = vi.fn();
  // The listener counts finished compositions. It must not be called for the refused attempt, and
  // once for the one that is paid for.
  CombCtrl.gInst().model.on('EVT18', made, made);
  await client.tap('hechengBtn', 'combSystemUi');
  expect([client.texts().at(-1), made.mock.calls.length]).toEqual(['铜钱不足', 0]);
  // The missing coin arrives while the window is open. The price must leave its short state at
  // once, without the recipe being selected again.
  client.command('获得物品 4 1');
  expect(price()).toEqual(['300', '']);
  await client.tap('hechengBtn', 'combSystemUi');
  expect(made).toHaveBeenCalledOnce();
});

test.each([
  ['cp2', 1],
  ['cp3', 0],
])('who picks card %s is of sex %i', async (card, sex) => {
  const server = new TestServer();
  // Another player has this name already, so that it can be refused further down.
  server.enter('taken');
  const player = server.enter();
  const client = new TestClient(player);
  await client.show('guideNameUi');
  // Picks the other card first. The sex stored in the end then comes from the player's last
  // choice, and not from a card that was selected from the start.
  await client.tap(card === 'cp2' ? 'cp3' : 'cp2', 'guideNameUi');
  const name = ViewMgr.gInst().getViewByName('guideNameUi')?.parts.cp5;
  assign(name, { text: '' });
  await client.tap('cp6', 'guideNameUi');
  // The name was cleared just before, so whatever stands there now was filled in by the button.
  expect(name).not.toMatchObject({ text: '' });
  // A name of blanks only has to be treated like an empty one.
  assign(name, { text: ' ' });
  await client.tap('cp4', 'guideNameUi');
  expect(client.texts()).toContain('请输入您的名字');
  // The first name is refused, so the dialog must still be there in the second round, where the
  // other name is accepted and the dialog closes.
  for (const text of ['taken', '新主公']) {
    expect(isShown('guideNameUi', 'cp4')).toBe(true);
    assign(name, { text });
    await client.tap(card, 'guideNameUi');
    await client.tap('cp4', 'guideNameUi');
  }
  expect(player.role).toMatchObject({ name: '新主公', sex });
  expect(isShown('guideNameUi', 'cp4')).toBe(false);
});

test('a head tells the level, and who has come back lately', () => {
  new TestClient(new TestServer().enter());
  const head = new HeadSlot();
  const now = NetMgr.gInst().getTime();
  const shown = (level: number, backUntil: number) => {
    // The data has two levels that differ. The head shows the second, 45 and not 30. The mark for
    // a return depends on its end, so one second ago gives none and a minute ahead does.
    head.updateData({ lev: 30, level, looks: [{ key: lookType.back, val: backUntil }] });
    return textsIn(head);
  };
  expect([shown(45, now - 1), shown(1, now + 60)]).toEqual([['45'], ['1', '回归']]);
});

test('a balance is shortened from ten million on, and follows what comes', () => {
  const client = new TestClient(new TestServer().enter());
  const bar = new MoneyBar();
  const shown = (owned: number) => {
    bar.show({ icon: '', owned });
    return textsIn(bar);
  };
  // The last balance written in full and the first that is shortened.
  expect([shown(9_999_999), shown(10_000_000)]).toEqual([['9999999'], ['1000.0万']]);
  const { roleAssetImg } = bar.parts;
  // Given an id, the bar follows the player's balance by itself. The other item arrives together
  // with the first and must not change the figure.
  bar.show(BASE_ID_STRATEGY);
  client.command(`获得物品 ${BASE_ID_STRATEGY} 30`, `获得物品 ${SpecialItem.BASE_ID_ARROW} 7`);
  expect([...textsIn(bar), roleAssetImg.source]).toEqual(['30', 'tubiao_17']);
  // The seven pieces came while the bar showed another currency, so the bar must read the balance
  // when it is switched.
  bar.show(SpecialItem.BASE_ID_ARROW);
  expect(textsIn(bar)).toEqual(['7']);
});

test.each([
  [1, []],
  [4, ['拥有：', '5000']],
])('the tips of money %i tell the balance, if there is one', async (money, owned) => {
  const client = new TestClient(new TestServer().enter());
  BackpackCtrl.gInst().showItemTips(money);
  await client.wait(250);
  expect(client.texts('numGroup', 'backpackNormalItemTips')).toEqual(owned);
});

test('the smithy marks what can be composed', async () => {
  // The materials of the first two recipes. A piece takes three of them, so with three of the
  // first and two of the second only the first can be made.
  const [first, second] = combRecipes.rows().map(({ loss: [{ base_id }] }) => base_id);
  const things = [`获得物品 ${first} 3`, `获得物品 ${second} 2`];
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 60', ...things);
  await open(client, 'smithy');
  const marked = ['products_item1_redImg', 'products_item2_redImg', 'tabList_item1_redPoint', 'tabList_item2_redPoint'];
  expect(marked.map((dot) => isShown('combSystemUi', dot))).toEqual([true, false, true, false]);

  // Visits the four kinds in turn and notes the product that is on the forge, which must be the
  // first of the kind just selected.
  const firsts: string[] = [];
  for (let kind = 1; kind <= 4; kind++) {
    await client.tap(`contentGroup_tabList_item${kind}`, 'combSystemUi');
    firsts.push(...client.texts('forge_nameLabel', 'combSystemUi'));
  }
  expect(firsts).toEqual(['乡勇刀', '乡勇布衣', '乡勇布裤', '乡勇布鞋']);

  const coat = combRecipes.rows().find(({ type1 }) => type1 === combBarIndex.yifu)!;
  const [{ base_id, num }] = coat.loss;
  // Material and money for one coat. The automatic dialog is cancelled once and opened again, so a
  // cancelled attempt must not use anything up.
  client.command(`获得物品 ${base_id} ${num}`, '获得物品 4 50000');
  for (const part of ['tabList_item2', 'autoBtn']) await client.tap(`contentGroup_${part}`, 'combSystemUi');
  await client.tap('quxiaoBtn', 'combEquipAutoUi');
  await client.tap('contentGroup_autoBtn', 'combSystemUi');
  await client.tap('hechengBtn', 'combEquipAutoUi');
  expect(client.texts('', 'backpackGetAwardTipsUi')).toContain(itemConfigs.row(coat.gain[0].base_id)?.name);
  // Whoever has spent the money meanwhile is told so.
  ViewMgr.gInst().closeExceptPointView('combSystemUi');
  client.command(`获得物品 ${base_id} ${num}`);
  await client.tap('contentGroup_autoBtn', 'combSystemUi');
  // The money goes after the dialog has been opened, so what the dialog has worked out is no
  // longer true when it is confirmed.
  client.command('一键全清元宝、铜钱');
  await client.tap('hechengBtn', 'combEquipAutoUi');
  expect(client.texts().at(-1)).toBe('暂时无法合成任何装备或铜钱不足');
});

test('only the silk bags that are picked have a tick', async () => {
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 90', '获得物品 9050010 3');
  await open(client, 'smithy');
  await client.tap({ path: 'tabScroll', text: '锦囊合成' }, 'combSystemUi');
  await client.tap('forge_left', 'combSystemUi');
  await client.tap('bags_item2', 'combSilkChoiceUi');
  const ticked = (list: string, view: ViewId) =>
    [1, 2, 3].map((number) => isShown(view, `${list}_item${number}_gouGroup`));
  expect(ticked('bags', 'combSilkChoiceUi')).toEqual([false, true, false]);
  expect(client.texts('empty', 'combSilkChoiceUi')).toEqual([]);
  // The choice of bags and that of targets use the same kind of row. Picking the second bag must
  // not put a tick on the second target.
  expect(ticked('targets', 'combSystemUi')).toEqual([true, false, false]);
  // It was not confirmed.
  await client.tap('closeBtn', 'combSilkChoiceUi');
  await client.tap('targets_item2', 'combSystemUi');
  expect(ticked('targets', 'combSystemUi')).toEqual([false, true, false]);
  await client.tap('forge_left', 'combSystemUi');
  // The tick set before was dropped with the dialog, which had been closed without its confirm
  // button.
  expect(ticked('bags', 'combSilkChoiceUi')).toEqual([false, false, false]);
  // Who can't pay keeps them.
  for (const bag of [1, 2, 3]) await client.tap(`bags_item${bag}`, 'combSilkChoiceUi');
  await client.tap('btn', 'combSilkChoiceUi');
  await client.tap('hechengBtn', 'combSystemUi');
  // No slot shows its plus sign, so the three bags are still in place after the refusal.
  expect([client.texts().at(-1), count('combSystemUi', 'forge_imgAdd')]).toEqual(['谋略不足', 0]);
  // The other page has what has come meanwhile.
  const [{ base_id }] = combRecipes.rows()[0]!.loss;
  await client.tap({ path: 'tabScroll', text: '宝器合成' }, 'combSystemUi');
  client.command(`获得物品 ${base_id} 7`);
  await client.tap({ path: 'tabScroll', text: '装备合成' }, 'combSystemUi');
  // The seven pieces arrived while another page was open, and this page must count them when it
  // returns.
  expect(client.texts('progress', 'combSystemUi')).toEqual(['7/3']);
});

test('the bulk sale names the qualities in their order', async () => {
  const client = new TestClient(new TestServer().enter());
  BackpackCtrl.gInst().sale.openSSUi();
  await client.wait(250);
  expect(client.texts('', 'backpackSellSettingUi')).toEqual([
    ...['装备品质', '绿色', '蓝色', '紫色', '橙色', '红色'],
    ...['装备星级', '一星', '二星', '三星', '四星', '五星', '六星', '全部', '取消', '出售', '一键出售'],
  ]);
  const isTicked = (box: string) => traits('selected', box, 'backpackSellSettingUi')[0];
  const colours = [1, 2, 3, 4, 5].map((number) => `checkColor${number}`);
  // The two lowest qualities are ticked from the start, which explains the first argument of the
  // call checked below.
  expect(colours.map(isTicked)).toEqual([true, true, false, false, false]);
  const ask = vi.spyOn(BackpackCtrl.gInst().sale, 'openSAlertUi');
  for (const part of ['checkstar2', 'okBtn']) await client.tap(part, 'backpackSellSettingUi');
  // Qualities are counted from 1 and stars from 0, so the second star box gives 1. No star was
  // ticked beforehand.
  expect(ask).toHaveBeenCalledWith([1, 2], [1]);
  await client.tap('checkAll', 'backpackSellSettingUi');
  expect([...colours, 'checkstar6'].map(isTicked)).toEqual(Array(6).fill(true));
});

test.each([
  [[], ['背包中没有锦囊']],
  [['获得物品 9050010 1'], []],
])('after %j the silk-bag sale says that there is none: %s', async (things, note) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', ...things);
  BackpackCtrl.gInst().sale.opSellSilk();
  await client.wait(250);
  expect(client.texts('empty', 'sellSilk')).toEqual(note);
  // Without a bag there is nothing to tick or to sell, so the rest applies only to the second row.
  if (things.length === 0) return;
  expect(client.texts('bags_item1', 'sellSilk')).toEqual(['百战不殆', '300']);
  const ticks = () => ['c2_cxBox', 'item1_cbox'].flatMap((box) => traits('selected', box, 'sellSilk'));
  // Ticking the quality must tick its bag. Taking the tick off the only bag must then clear the
  // quality too.
  await client.tap('c2', 'sellSilk');
  const before = ticks();
  await client.tap('item1_cbox', 'sellSilk');
  expect([before, ticks()]).toEqual([
    [true, true],
    [false, false],
  ]);
  // Qualities add up.
  client.command('获得物品 9030010 2');
  for (const box of ['c0', 'c2']) await client.tap(box, 'sellSilk');
  // One bag worth 300 and two worth 20 each make three bags and 340.
  expect(client.texts('', 'sellSilk').slice(-6, -3)).toEqual(['已选数量：3', '可获得', '340']);
  await client.tap('okBtn', 'sellSilk');
  expect(client.texts('', 'silkAlert').slice(0, 3)).toEqual([
    ...['本次出售包含 2个紫色锦囊、1个红色锦囊，可获得奖励', '340', '谋略'],
  ]);
});

test('the handbook of jade has every kind beneath its type', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  BackpackCtrl.gInst().opYsBkUi();
  await client.wait(500);
  const types = () => [1, 2, 3, 4].map((number) => client.texts(`types_item${number}_titleLabel`, 'ysBkui').join());
  expect(types()).toEqual(['生命玉石', '攻击玉石', '增伤玉石', '减伤玉石']);
  // A type takes four texts, its own title and its three kinds, so the second type occupies places
  // 4 to 7.
  expect(client.texts('types', 'ysBkui').slice(4, 8)).toEqual(['攻击玉石', '攻击灵玉', '攻击琢玉', '攻击璞玉']);
  await client.tap({ text: '技能玉石' }, 'ysBkui');
  expect(client.texts('types', 'ysBkui').slice(4, 8)).toEqual(['白虎玉石', '白虎灵玉', '白虎琢玉', '白虎璞玉']);
});

test('a tab of the bag has a dot for each of its reasons', async () => {
  const { base_id } = itemConfigs.rows().find(({ group }) => group === ItemGroup.horseFragment)!;
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 140', `获得物品 ${base_id} 100`);
  await open(client, 'bag');
  expect(client.redTabs('backpackSystemUi')).toEqual(['战 马']);
  await client.tap({ path: 'tabList', text: '战 马' }, 'backpackSystemUi');
  // Read before the pair is given, for comparison. The dot at the handbook must be caused by the
  // pair and not by the fragments.
  const before = isShown('backpackSystemUi', 'rightRed');
  client.command('获得物品 1005010');
  expect(client.redTabs('backpackSystemUi')).toEqual(['战马碎片', '道 具', '战 马']);
  // A pair for the handbook.
  client.command('获得物品 31000201', '获得物品 31000202');
  await client.wait(500);
  expect([before, isShown('backpackSystemUi', 'rightRed')]).toEqual([false, true]);
});

test.each([0, 1, 2])('the tips of an item with %i get-ways', async (count) => {
  // Splitting an empty link would give one entry, so an item without a link is counted as 0
  // separately.
  const ways = ({ link }: { link: string }) => (link ? link.split(',').length : 0);
  const { base_id } = itemConfigs.rows().find((row) => row.group === ItemGroup.material && ways(row) === count)!;
  const client = new TestClient(new TestServer().enter());
  // The index serves as the price, so the first item costs 0 and can be paid, and the second costs
  // 1, of which the player has none. The tips must therefore be those of the second.
  GetWayCtrl.gInst().canAfford([BASE_ID_ICON, base_id].map((each, num) => ({ base_id: each, num })));
  await client.wait(500);
  expect(client.texts('nameLabel', 'backpackNormalItemTips')[0]).toBe(itemConfigs.row(base_id)?.name);
  expect(isShown('backpackNormalItemTips', 'getWays')).toBe(count > 0);
  expect(client.texts('itemList', 'backpackNormalItemTips')).toHaveLength(count);
});

test.each([
  [2000010, 17008, { quantity: 1 }],
  [27000010, 31704, { mark: '' }],
])('a single piece of item %i is used at once', async (base_id, request, record) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 60', `获得物品 ${base_id} 1`);
  const [{ id }] = BackpackCtrl.gInst().gBagData() as [BagItem];
  await open(client, 'bag');
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  const { sendMsg } = NetMgr.gInst();
  await client.tap('useBtn', 'backpackNormalItemTips');
  // The two requests name the item's id differently. The rest of the record comes from the table.
  const held = request === 17008 ? { id } : { item_id: id };
  expect(sendMsg).toHaveBeenCalledWith(request, { ...held, ...record });
  // The piece is used without a further dialog, and the emptied bag shows that the server has
  // carried it out.
  expect(BackpackCtrl.gInst().gBagData()).toEqual([]);
});

test('beneath each page of the bag are the ways on', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await open(client, 'bag');
  const BAG = 'backpackSystemUi';
  const found: Record<string, string[]> = {};
  // The order matters for the second page, which is a tab beneath the first and can be reached
  // only while that one is open.
  for (const page of ['装 备', '宝 器', '碎 片', '战 马', '神 兵', '锦 囊', '玉 石', '道 具']) {
    await client.tap({ path: page === '宝 器' ? 'subTabs' : 'tabList', text: page }, BAG);
    const buttons = shown(BAG, 'btnGroup_leftBtn', 'btnGroup_rightBtn');
    // Lists the captions of the visible buttons, followed by the windows to which they lead, in
    // the same order. A page without buttons gives an empty list.
    found[page] = [...client.texts('btnGroup', BAG), ...(await client.ways(BAG, ...buttons))];
  }
  expect(found).toEqual({
    '装 备': ['一键出售', 'backpackSellSettingUi'],
    '宝 器': ['分 解', '合 成', 'resolveSystemUi', 'combSystemUi'],
    '碎 片': [],
    '战 马': ['战马重生', '战马图鉴', 'gAResUi', 'hrsBookUi'],
    '神 兵': [],
    '锦 囊': ['一键出售', '锦囊图鉴', 'sellSilk', 'heroSilkBookSystemUi'],
    '玉 石': ['玉石图鉴', 'ysBkui'],
    '道 具': [],
  });
});

test('each kind of thing lies on its own page of the bag', () => {
  // One item for each group in the table. Money is left out, because it is kept as a balance and
  // has no page in the bag.
  const groups = [...new Set(itemConfigs.rows().map(({ group }) => group))].filter(
    (group) => group !== ItemGroup.money,
  );
  const one = groups.map((group) => `获得物品 ${itemConfigs.rows().find((row) => row.group === group)?.base_id}`);
  new TestClient(new TestServer().enter(), '清空背包', '设等级 140', ...one);
  const names = (page: EItemType) =>
    BackpackCtrl.gInst()
      .getGoodsByType(page)
      .map(({ base_id }) => itemConfigs.row(base_id)?.name);
  const { item, ...pages } = EItemType;
  // The general page takes whatever has no page of its own, so here only the number is checked.
  // The other pages are compared by name.
  expect(names(item)).toHaveLength(13);
  expect(Object.fromEntries(Object.entries(pages).map(([name, page]) => [name, names(page)]))).toEqual({
    equip: ['乡勇刀'],
    seal: ['魏·校尉铜印'],
    debris: ['神器随机碎片', '3星随机碎片'],
    shenbing: ['冢虎羽扇'],
    silkbag: ['厉兵秣马'],
    ys: ['生命玉髓', '生命璞玉'],
    hrs: ['黄骠'],
    hrschip: ['黄骠碎片'],
  });
});

test('the bag lists the most precious things first', () => {
  const server = new TestServer();
  // The things are given in a first entry, the cheaper one last. The client then starts with a
  // full bag, so the order has to come from sorting what is loaded.
  server.enter('tester', '清空背包', '获得物品 1000080 1', '获得物品 2000010 1');
  new TestClient(server.enter());
  expect(
    BackpackCtrl.gInst()
      .getGoodsByType(EItemType.item)
      .map(({ base_id }) => base_id),
  ).toEqual([1000080, 2000010]);
});

test.each([
  [2000010, 'backpackBatchUseUi', '2'],
  [2000130, 'backpackGiftSelectUi', '1'],
] as const)('of two pieces of item %i the dialog %s offers to use %s', async (base_id, dialog, count) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', `获得物品 ${base_id} 2`);
  await open(client, 'bag');
  // A gift opens its dialog directly from the slot, while the other item first shows its tips,
  // where the use button has to be tapped.
  await client.tap('itemGroup_item1_slot', 'backpackSystemUi');
  if (dialog === 'backpackBatchUseUi') await client.tap('useBtn', 'backpackNormalItemTips');
  // The ordinary dialog proposes both pieces at once, and the one with a choice begins at 1.
  expect(client.texts('countBar', dialog)).toEqual(['-10', count, '+10']);
  if (dialog === 'backpackBatchUseUi') return;
  const realms: (string | undefined)[] = [];
  for (const realm of [4, 3, 2, 1]) {
    await client.tap(`realms_item${realm}`, dialog);
    realms.push(client.texts('choices_nameLabel', dialog)[0]);
  }
  expect(realms).toEqual(['董卓碎片', '孙策碎片', '关羽碎片', '司马懿碎片']);
  // Two choices are tapped one after the other, and only one can be held, so the second replaces
  // the first.
  for (const part of ['btn3', 'choices_item1_cbox', 'choices_item2_cbox']) await client.tap(part, dialog);
  // A refusal leaves the choice as it is.
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  // The request is swallowed once, so the server doesn't carry it out, and the refusal is then
  // sent by hand. The second tap on the same button goes through.
  await client.tap('okBtn', dialog);
  client.act((player) => player.send(17037, { ...blank(17037), res: 0 }));
  expect(traits('selected', 'choices_cbox', dialog).slice(0, 2)).toEqual([false, true]);
  await client.tap('okBtn', dialog);
  // Both gifts are used by the one accepted request, so none is left in the bag.
  expect(BackpackCtrl.gInst().gBItemByGrp(ItemGroup.gift)).toEqual([]);
});
