/*
 * Plays the activity hubs through a `TestClient` against a `TestServer` and checks what the player
 * sees: red dots, tabs, texts and the windows that open. A test enters a player, sets the scene
 * with server commands in Chinese or with deeds, then shows a hub and taps its parts by path. Much
 * of the input stands in tables, whose rows feed one test each or the loop of a single test.
 * Within such a loop the client, its level and its purchases carry over from row to row, so the
 * order of rows can matter.
 */
import { expect, test, vi } from 'vitest';
import { pageOf } from '#calendar/activityPages';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { ACTIVITY_ENDED, EEnterType, tabType } from '#calendar/DesenoActivityConst';
import { activityRows } from '#calendar/tables';
import { OFFER_SKIN } from '#content/activities/limited/stalls.data';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { FightCtrl } from '#fight/FightCtrl';
import { openPlace, type Place, type ViewId, ViewMgr } from '#framework';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import { DAY } from '#server/core';
import { did } from '#server/tasks/deeds';
import type { CountedDeed } from '#tasks/deeds';
import { hasCityDot } from '#test/support/city';
import { goodsIn, takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, isOpen } from '#test/support/windows';
import { DEVOTIONS } from './festivals/luckBeast/PropitiousActivityConst';
import { PropitiousActivityCtrl } from './festivals/luckBeast/PropitiousActivityCtrl';
import { DesenoActivityCtrl } from './limited/DesenoActivityCtrl';

// The hubs 对酒当歌, 佳节庆典, 瑞兽呈祥 and 限时活动.
const GIFTS = 'swingGiftMainUi';
const FESTIVAL = 'midAutumnActivityUi';
const LUCK = 'propitiousActivityMainUi';
const LIMITED = 'desenoActivityUi';
/**
 * Paths name a list, the place of an item in it, counted from 1, and a part of that item.
 * `takeAll` recognises list items by the `_item` in the path.
 */
const FIRST_GOAL = 'rows_item1_gainBtn';

/** Claims the second goal first. The row of the first goal must then still be in its place. */
const TWO_GOALS = ['rows_item2_gainBtn', FIRST_GOAL];

/** Ten draws with tickets and a free one. Together they open the first box. */
const TEN_AND_ONE = ['ten_btn', 'once_btn', 'box1'];

/** Buttons that only open or show something. For these, the test tries no refusal by the server. */
const LOOKS = ['wishBtn', 'changeBtn', 'prevBtn'];

/**
 * The command for ten tickets, which `ten_btn` uses up, so that the draw after it has to be the
 * free one.
 */
const give = (ticket: number) => `获得物品 ${ticket} 10`;

/**
 * Something that the player can take on a page: the page's tab and hub, what earns it, which buttons take it, and some
 * texts that the page shows afterwards.
 */
type Offer = [tab: string, hub: ViewId, earn: (string | [CountedDeed, number])[], take: string[], ...texts: string[]];

// biome-ignore format: a table
const OFFERS: Offer[] = [
  ['累充豪礼', GIFTS, ['模拟后台充值 2'], TWO_GOALS, '累计充值98元可领取（30/98）'],
  ['累计消费', GIFTS, ['开启活动 4301', ['spendGold', 2000]], TWO_GOALS, '累计消费5000元宝可领取（2000/5000）'],
  ['将星高照', GIFTS, ['开启活动 2901', `激活武将 ${heroId('赵云')} 1`], [FIRST_GOAL], '合成赵云到6星（0/1）'],
  ['箭无虚发', GIFTS, [], ['shootBtn'], '16射一发'],
  ['限时招募', GIFTS, [give(Item.eventRecruitOrder)], TEN_AND_ONE, '剩余29次招募内必出UP武将　下一阶段 : 11/30'],
  ['新将招募', GIFTS, ['开启活动 2801', give(Item.plumWine)], TEN_AND_ONE, '剩余39次招募内必出UP武将　下一阶段 : 11/30', '元宝次数：30/30'],
  ['神器宝阁', GIFTS, [give(Item.artifactCharm)], [...TEN_AND_ONE, 'changeBtn'], '剩余69次必出轩辕剑'],
  ['神器宝阁', LUCK, ['开启活动 2503', give(Item.artifactCharm)], TEN_AND_ONE, '宝阁值:\n11', '轩\n辕\n剑', '剩余89次必出轩辕剑'],
  ['佳节任务', FESTIVAL, [], [FIRST_GOAL], '0/100'],
  ['佳节签到', FESTIVAL, [], ['days_item1'], '第1天', '铜香炉'],
  ['厉兵秣马', FESTIVAL, [['heroLevelUp', 80]], TWO_GOALS, '武将升星2次（0/2）', '获得3名五星武将（1/3）'],
  ['礼贤下士', FESTIVAL, [['limitedRecruit', 10]], TWO_GOALS, '累计限时招募30次(10/30)'],
  ['东汉秘宝', FESTIVAL, ['开启活动 2002', give(Item.kitKey)], TEN_AND_ONE, '剩余89次必出红色锦囊\n剩余19次必出橙色锦囊', '已开启\n11'],
  ['征收达人', LIMITED, [['taxLevy', 15]], TWO_GOALS, '征收30次（15/30）'],
  ['速战速决', LIMITED, [['quickIdle', 3]], TWO_GOALS, '快速作战6次（3/6）'],
  ['游历天下', LIMITED, ['开启活动 1401', ['travel', 3]], [FIRST_GOAL], '游历接取8次（3/8）'],
  ['单骑救主', LIMITED, ['开启活动 1501', ['mazeFight', 3]], [FIRST_GOAL], '单骑救主完成8次事件（3/8）'],
  ['皇陵探秘', LIMITED, ['开启活动 2401', ['tombClear', 1]], [FIRST_GOAL], '大汉皇陵累计通关2层（1/2）'],
  ['累计充值', LIMITED, ['模拟后台充值 2'], [FIRST_GOAL], '累计充值100元（30/100）可领取'],
  ['至尊累充', LIMITED, ['开启活动 123', '模拟后台充值 7'], [FIRST_GOAL], '累计充值1000元可领取（648/1000）'],
  ['积天豪礼', LIMITED, ['模拟后台充值 1'], [FIRST_GOAL], '累计充值2天可领（0/1）'],
  ['连充好礼', LIMITED, ['模拟后台充值 3'], [FIRST_GOAL, 'box1'], '累计充值：1天', '再充1天开启'],
  ['周末福利', LIMITED, [], ['gifts_item3_getBtn'], '已领取'],
  ['点将台', LIMITED, [], ['wishBtn'], '剩余40次点将必出心愿武将'],
  ['伯乐相马', LIMITED, [give(Item.horseOrder)], TEN_AND_ONE, '次数\n11', '元宝次数：50/50'],
  ['天工玉石', LIMITED, [give(Item.jadeCharm)], [...TEN_AND_ONE, 'wishBtn'], '次数\n11', '元宝次数：20/20'],
];

/** Claims everything that is due on a page. The page's tab must have a red dot until the last claim. */
async function takeAll(client: TestClient, hub: ViewId, tab: string, take: readonly string[]): Promise<void> {
  // The hub is shown but the tab not yet tapped, so the first check proves that the dot does not
  // depend on the page's own request.
  await client.show(hub);
  backTo(hub);
  expect(client.redTabs(hub), 'before its page asks').toContain(tab);
  await client.tap(hub, { path: 'tabList', text: tab });
  for (const part of take) {
    // Checked before each part, including the last, so a dot that goes out too early fails here
    // and the message names the part.
    expect(client.redTabs(hub), `before ${part}`).toContain(tab);
    if (!LOOKS.includes(part)) await tapInVain(client, hub, part);
    // List items go through `takeGoods`, other buttons get a plain tap.
    if (part.includes('_item')) await takeGoods(client, hub, part);
    else await client.tap(hub, part);
    await client.wait(5000, 1000);
    // Taking something can leave another window on top; the next tap needs the hub in front again.
    backTo(hub);
  }
  // For pages whose last part is one of `LOOKS`, such as `wishBtn` of 天工玉石, this means that merely
  // opening that window puts the dot out.
  expect(client.redTabs(hub), 'in the end').not.toContain(tab);
}

// Runs once per row of `OFFERS`, with a server and a player of its own, so no row sees what
// another has earned.
test.each(OFFERS)('%s (%s): has a dot while something waits there, and none once it is taken', async (...offer) => {
  const [tab, hub, earn, take, ...texts] = offer;
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await client.show(hub);
  // Pages that need earning must start without a dot. Draw pages are left out because their free
  // draw is due from the start, and rows with an empty `earn` have something to take at once.
  if (earn.length > 0 && take[0] !== TEN_AND_ONE[0]) expect(client.redTabs(hub)).not.toContain(tab);
  for (const step of earn) {
    // A string is a command to the server, a pair is a deed with its count: `['taxLevy', 15]` is
    // recorded by `did` and gives 15/30 for the next goal of 征收达人.
    if (typeof step === 'string') client.command(step);
    else client.act((player) => did(player, ...step));
  }
  await takeAll(client, hub, tab, take);
  // The texts may come in any order and among others. On draw pages they show that eleven draws
  // were counted: 限时招募 promises its hero within 40, so 29 are left, and the next box stands at
  // 11/30.
  expect(client.texts(hub)).toEqual(expect.arrayContaining(texts));
});

test('佳节签到, 连充好礼, 升级有礼, 天降鸿运: the second day brings its own gifts, and the draw of the first', async () => {
  const server = new TestServer();
  // This player uses up the first day by requests alone, without opening a page.
  const player = server.enter('tester', '设等级 30', '模拟后台充值 3', '开启活动 3601');
  player.send(19145, { activity_id: 1801 });
  player.send(19151, { day: 1 });
  player.send(19152, { day: 1 });
  player.send(19170, { activity_id: 3601 });
  // The day has to pass before the second client enters, so that its pages start with the state of
  // day two.
  server.advance(DAY);
  const client = new TestClient(server.enter(), '模拟后台充值 3');
  // The gift of the second day is taken first, and the dot must then stay for what `days_item1`
  // still offers.
  await takeAll(client, FESTIVAL, '佳节签到', ['days_item2', 'days_item1']);
  await takeAll(client, LIMITED, '连充好礼', [FIRST_GOAL, 'box2']);
  // With two days paid and claimed, the first row has moved on to the third day, which is not yet
  // reached.
  expect(client.texts(LIMITED, 'rows').slice(0, 6).join(' ')).toBe('第三天 再充1天开启 2 300 10.0万 未达成');
  // The same path three times: after a claim, the next gift that is due must move up into the
  // first row.
  await takeAll(client, LIMITED, '升级有礼', [FIRST_GOAL, FIRST_GOAL, FIRST_GOAL]);
  // The result of the first day's draw is looked up with `prevBtn` before its prize is claimed.
  await takeAll(client, GIFTS, '天降鸿运', ['prevBtn', 'gainBtn']);
});

// Follows one dot from the page to the city. No tickets are given, so the free draw alone has to
// light the button there, and taking it has to put the button out.
test('瑞兽呈祥: its button in the city has a dot while one of its pages has', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '开启活动 2503');
  expect(hasCityDot(EActivityId.propitiousActivity)).toBe(true);
  await takeAll(client, LUCK, '神器宝阁', ['once_btn']);
  expect(hasCityDot(EActivityId.propitiousActivity)).toBe(false);
});

test('佳节任务 and the like: a task that is done brings the dot back', async () => {
  // The three activities are opened for the loop below, whose rows 累计消费, 将星高照 and 至尊累充 need them.
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 60',
    ...[4301, 2901, 123].map((id) => `开启活动 ${id}`),
  );
  await takeAll(client, FESTIVAL, '佳节任务', [FIRST_GOAL]);
  // The claim above has put the dot out. Ten wins complete another task, which must show 10/10 and
  // light the dot again.
  client.act((player) => did(player, 'arenaWin', 10));
  expect(client.texts(FESTIVAL, 'rows')).toContain('10/10');
  expect(client.redTabs(FESTIVAL)).toContain('佳节任务');

  // While the page is open, a goal can be claimed as soon as exactly its sum is reached.
  for (const [hub, tab, pay, claims] of [
    [LIMITED, '累计充值', () => client.command('模拟后台充值 2'), 1],
    [GIFTS, '累充豪礼', () => client.command('模拟后台充值 3'), 3],
    [GIFTS, '累计消费', () => client.act((player) => did(player, 'spendGold', 500)), 1],
    [LIMITED, '征收达人', () => client.act((player) => did(player, 'taxLevy', 5)), 1],
    [LIMITED, '速战速决', () => client.act((player) => did(player, 'quickIdle', 3)), 2],
    [FESTIVAL, '礼贤下士', () => client.act((player) => did(player, 'limitedRecruit', 10)), 2],
    [FESTIVAL, '厉兵秣马', () => client.act((player) => did(player, 'heroLevelUp', 80)), 2],
    [GIFTS, '将星高照', () => client.command(`激活武将 ${heroId('赵云')} 1`), 1],
    [LIMITED, '至尊累充', () => client.command('模拟后台充值 7'), 1],
  ] as const) {
    // One player goes through all the rows, so payments and deeds of earlier rows remain on the
    // account. Changing the order can change how many goals are due.
    await client.openTab(hub, tab);
    pay();
    // No wait after `pay`: the open page has to show the new buttons at once. `claims` is the
    // number of goals then due, for example 3 for 累充豪礼.
    expect(client.texts(hub, 'rows_gainBtn'), tab).toHaveLength(claims);
    backTo(hub);
    await client.tap(hub, FIRST_GOAL);
    // A claimed goal must stay claimed when the player's count grows further.
    client.act((player) => did(player, 'spendGold', 1));
    // One button fewer than before: with 3 due, 2 must be left. More would mean that the claimed
    // goal has come back.
    expect(client.texts(hub, 'rows_gainBtn'), `${tab}, claimed`).toHaveLength(claims - 1);
    // Opening the tab again makes the page show its goals anew, and the claimed one must not
    // return then either.
    await client.openTab(hub, tab);
    expect(client.texts(hub, 'rows_gainBtn'), `${tab}, again`).toHaveLength(claims - 1);
  }
});

// Checks the other button of a goal row, the link. 礼贤下士 is the special case, as it leads to
// another hub instead of a window.
test('征收达人 and the like: a goal leads to where it is reached', async () => {
  const commands = [1401, 1501, 2401, 1202, 2901].map((id) => `开启活动 ${id}`);
  const client = new TestClient(new TestServer().enter('veteran'), ...commands);
  for (const [hub, tab, view] of [
    [LIMITED, '征收达人', 'taxesLevyUi'],
    [LIMITED, '速战速决', 'hgQuickUi'],
    [LIMITED, '游历天下', 'travelUi'],
    [LIMITED, '单骑救主', 'mzUi'],
    [LIMITED, '皇陵探秘', 'adventureHeroMainUi'],
    [LIMITED, '累计充值', 'rechargeHallUi'],
    [GIFTS, '累充豪礼', 'rechargeHallUi'],
    [GIFTS, '将星高照', 'heroSystemUi'],
    [FESTIVAL, '佳节任务', 'dailyDungeonSysUi'],
    [FESTIVAL, '厉兵秣马', 'heroSystemUi'],
    [FESTIVAL, '礼贤下士', GIFTS],
  ] as const) {
    await client.openTab(hub, tab);
    await client.tap(hub, 'rows_goBtn');
    expect(isOpen(view), tab).toBe(true);
  }
});

/** For each hub, the ids of the pages with a red dot. */
const dots = () =>
  [...Object.values(CalendarCtrl.gInst().hubs), DesenoActivityCtrl.gInst().hub].map((hub) =>
    [...Array(6000).keys()].filter((id) => hub.getRedById(id)),
  );

test('对酒当歌, 佳节庆典, 限时活动: midnight brings back the dots of what is free each day', async () => {
  const server = new TestServer();
  // The three commands open activities that do not run for this player by themselves but are
  // expected in the lists below.
  const client = new TestClient(server.enter('veteran'), '开启活动 2002', '开启活动 3601', '开启活动 2801');
  const net = NetMgr.gInst();
  net.sendMsg(19146, { day: 1 });
  // Uses up what is free today by plain requests. What still has a dot afterwards is in `before`
  // and does not count as new.
  for (const id of [19056, 19037, 19079, 19382, 30612, 19308] as const) net.sendMsg(id, { times: 1 });
  net.sendMsg(19098);
  await client.wait(100);
  // `dots` tries the ids 0 to 5999, so a page with a higher id would go unnoticed. The limited hub
  // is the last entry, after those of the calendar.
  const before = dots();
  server.advance(DAY);
  // The client's state is that of the day before; after this exchange the new dots must be there.
  net.sendMsg(10010);
  await client.wait(100);
  const HELP_POINTS = 0;
  // Keeps only the ids that had no dot before midnight in the same hub, in ascending order. The
  // empty list says that the third hub gains none.
  expect(dots().map((ids, hub) => ids.filter((id) => !before[hub]?.includes(id)))).toEqual([
    [1101, 2801, 3601],
    [1801, 2002],
    [],
    [HELP_POINTS, tabType.charger],
  ]);
});

test('对酒当歌, 佳节庆典, 瑞兽呈祥: each activity that the calendar brings there has its tab', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '设等级 160');
  // The spy still lets the tips through and only records them.
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips');
  const { hubs } = CalendarCtrl.gInst();
  for (const [entrance, view] of [
    [EEnterType.swing, GIFTS],
    [EEnterType.midm, FESTIVAL],
    [EEnterType.propi, LUCK],
  ] as const) {
    // Activities with a first day of 1000 or more never open by themselves.
    const rows = activityRows.rows().filter((row) => row.entrance === entrance && row.first_day < 1000);
    // Takes the rows from the calendar's own table, so an activity added there is tested without a
    // change here.
    for (const { activity_id, unique_id } of rows) {
      client.command(`开启活动 ${unique_id}`);
      if (!isOpen(view)) await client.show(view);
      // A `visit` asks the hub for the tab of this activity. The test takes the tip
      // `ACTIVITY_ENDED` as the sign that the hub has no such tab.
      hubs[entrance].sendEvent('visit', activity_id);
      // The calls are never cleared, so the check fails at the first activity that causes the tip,
      // and the message gives its id.
      expect(tips, `${activity_id}`).not.toHaveBeenCalledWith(ACTIVITY_ENDED);
    }
  }
});

// Tests both sides of the limit: no tab one level below, the tab at the level itself. A comparison
// that is off by one fails one of the two.
test('神器宝阁 and the like: a tab comes with its very level', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 79', '开启活动 2503');
  for (const [level, hub, tab] of [
    [80, LUCK, '神器宝阁'],
    [80, GIFTS, '神器特惠'],
    [80, GIFTS, '神器宝阁'],
    [125, LIMITED, '进阶特惠'],
    [125, FESTIVAL, '玉石特惠'],
  ] as const) {
    const hasTab = () => client.texts(hub, 'tabList').includes(tab);
    // The command lowers the level as well. The second row starts at 80 and has to go back to 79
    // before its first check.
    client.command(`设等级 ${level - 1}`);
    await client.show(hub);
    expect(hasTab(), tab).toBe(false);
    // The hub stays open while the level rises, so the tab must appear without the hub being shown
    // again.
    client.command(`设等级 ${level}`);
    await client.wait(250);
    expect(hasTab(), tab).toBe(true);
    await client.tap(hub, { path: 'tabList', text: tab });
    // The tab must also lead to a working page, which is recognised by its single time label.
    expect(client.texts(hub, 'timeLab'), tab).toHaveLength(1);
  }
  // Each of the week's packs requires ten levels more than the one before, so level 20 is enough for three.
  client.command('设等级 20');
  await client.openTab(LIMITED, '礼包抢购');
  expect(client.texts(LIMITED, 'packs_nameLab')).toHaveLength(3);
});

/** Links and the windows that they open, with a text to find there. A number is a link to the page of this activity. */
// biome-ignore format: a table
const LINKS: [link: Place | number, ViewId, text: string][] = [
  ['jadeDraw', LIMITED, '心愿玉石'], ['horseDraw', LIMITED, '战马商店'], ['heroRollCall', LIMITED, '心愿武将'], ['packRush', LIMITED, '招贤纳士礼'],
  ['cycleShop', 'cycleExchangeShopUi', '剩余时间：8天23小时'], ['limitedChallenge', 'xsFsn', '剩余时间：2天23小时'], ['taxes', 'taxesLevyUi', 'VIP特权：所得铜钱另加50%'],
  ['newcomerTasks', 'newbieActivityUi', '新手活动'], ['halfYearSignIn', 'bnqdUi', '名将令  x10'], ['luckyBag', 'propitiousActivityLuckyBagUi', '瑞兽福袋'],
  ['luckBeastShop', 'propitiousActivityShopMain', '剩余时间：6天11小时'], ['yearBeast', 'actBsUi', '年兽来袭'], ['limitedDiscount', 'limitDiscountUi', '限购：0/1次'],
  ['newcomerCharge', 'xrscActUi', '剩余元宝：1000'], ['limitedRecruit', GIFTS, '桃园结义'], ['newHeroRecruit', GIFTS, '关银屏'], ['lottery', GIFTS, '0/10'],
  ['floorTreasure', GIFTS, '终极宝物'], ['chosenArtifactDraw', GIFTS, '剩余80次必出轩辕剑'], ['silkDrawFromChat', FESTIVAL, '积分商店'],
  [2, LIMITED, '达到15级（140/15）'], [5, LIMITED, '招贤纳士礼'], [6, LIMITED, '累计充值30元（100/30）可领取'], [7, LIMITED, '剩余时间：6天23小时'],
  [123, LIMITED, '累计充值500元可领取（0/500）'], [4601, LIMITED, '雪中送炭'], [1601, LIMITED, '累计充值：0天'],
  [2201, FESTIVAL, '剩余时间：4天11小时'], [2701, 'limitDiscountUi', '剩余时间：2天23小时'], [3401, 'actBsUi', '剩余时间：3天11小时'], [4201, GIFTS, '剩余时间：5天11小时'], [5701, 'bnqdUi', '半年庆典'],
];

test('links to activities: each leads to its own page', async () => {
  // These activities are opened because some of the links lead to pages that would otherwise not
  // be there.
  const opened = [7, 123, 1101, 1601, 2002, 2701, 2801, 3201, 3501, 3601, 4601, 5102].map((id) => `开启活动 ${id}`);
  const client = new TestClient(new TestServer().enter('veteran'), '设等级 140', ...opened);
  for (const [link, view, text] of LINKS) {
    // A number becomes the page of that activity through `pageOf`; a name is visited as it is.
    await client.visit(typeof link === 'number' ? pageOf([link]) : link);
    // It is enough that one text contains the expected part. Link 2, for example, leads to
    // 达到15级（140/15）, with the level 140 set above.
    expect(client.texts(view), `${link}`).toContainEqual(expect.stringContaining(text));
  }
  // A link only chooses the tab once. Opened without a link, the hub shows its first tab again.
  await client.show(LIMITED);
  // The text that link 4601 finds, so that activity has the first tab.
  expect(client.texts(LIMITED)).toContain('雪中送炭');
  const EXP = 1;
  // The second argument asks for an activity that yields this item. Link 5 works without it, but
  // nothing yields item 1, so a refusal is given instead of a page.
  expect(pageOf([5], EXP).refusal?.()).toBe('暂无活动产出该道具');
});

test('links to activities: who is too low is told the level', async () => {
  // Level 9 is below each of the levels expected below. The client itself is not needed later,
  // only the state that entering sets up.
  new TestClient(new TestServer().enter(), '设等级 9');
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips');
  for (const place of ['jadeDraw', 'horseDraw', 'heroRollCall', 'chosenArtifactDraw', 'limitedRecruit'] as const)
    openPlace(place);
  // The tips come in the order of the places above. Nothing is awaited, so each refusal must come
  // at once.
  expect(tips.mock.calls.map(([text]) => text)).toEqual([
    '125级开启',
    '140级开启',
    '60级开启',
    '角色80级开启',
    '角色20级开启',
  ]);
});

/** Buttons on pages and the windows that they open, with a text to find there. */
// biome-ignore format: a table
const BUTTONS: [view: ViewId, tab: string, button: string, window: ViewId, text: string][] = [
  [LIMITED, '互助商店', 'tipsBtn', 'stringTips', '每天首次来到互助商店可得30互助积分'],
  [LIMITED, '点将台', 'wishBtn', 'pjSetsWishUi', '曹操'], [LIMITED, '点将台', 'tipsBtn', 'stringTips', '每40次点将必得'],
  [LIMITED, '伯乐相马', 'stall2', 'backpackNormalItemTips', '的卢'], [LIMITED, '伯乐相马', 'spBtn', 'shopUi', '乌骓碎片'], [LIMITED, '伯乐相马', 'tipsBtn', 'stringTips', '两匹UP名马'],
  [LIMITED, '天工玉石', 'wishBtn', 'tgysActWishUi', '生命灵玉'], [LIMITED, '天工玉石', 'tipsBtn', 'stringTips', '有70%是它'],
  [LIMITED, '单骑救主', 'tipsBtn', 'stringTips', '每战胜一处守卫'], [LIMITED, '皇陵探秘', 'tipsBtn', 'stringTips', '按通关的皇陵层数排名'],
  [LIMITED, '积天豪礼', 'tipsBtn', 'stringTips', '每日首次单笔充值6元'], [LIMITED, '连充好礼', 'tipsBtn', 'stringTips', '每日累计充值68元'],
  [LIMITED, '连充好礼', 'rows_goBtn', 'rechargeHallUi', '初出茅庐礼包'], [LIMITED, '连充好礼', 'box2', 'comAwardPreUi', '连续充值2天后'],
  [GIFTS, '累充豪礼', 'tipsBtn', 'stringTips', '每一笔充值都计入'], [GIFTS, '累计消费', 'tipsBtn', 'stringTips', '计入元宝消耗的类型'],
  [GIFTS, '私人定制', 'tipsBtn', 'stringTips', '点击礼包中的空格'], [GIFTS, '天降鸿运', 'tipsBtn', 'stringTips', '当天24点开奖'],
  [GIFTS, '讨伐董卓', 'tipsBtn', 'stringTips', '每场8回合'], [GIFTS, '讨伐董卓', 'shopBtn', 'hyBsShopUi', '洛阳铲'], [GIFTS, '讨伐董卓', 'bossGroup', 'heroHandBookMainUi', '董卓'],
  [GIFTS, '箭无虚发', 'tipsBtn', 'stringTips', '箭'], [GIFTS, '限时招募', 'tipsBtn', 'stringTips', '每40次招募内必出UP武将'], [GIFTS, '限时招募', 'box2', 'swingGiftHeroRecruitAwardUi', '150'],
  [GIFTS, '新将招募', 'tipsBtn', 'stringTips', '每50次招募内'], [GIFTS, '神器宝阁', 'tipsBtn', 'stringTips', '每80次抽取内必出心愿神器'], [GIFTS, '神器宝阁', 'changeBtn', 'gdAmlSeUi', '盘古斧'],
  [FESTIVAL, '东汉秘宝', 'tipsBtn', 'stringTips', '每30次必得橙色锦囊，每100次必得红色锦囊'], [FESTIVAL, '东汉秘宝', 'shopBtn', 'midAutumnActivityShopMainUi', '谋略'],
  [FESTIVAL, '佳节签到', 'days_item7', 'backpackNormalItemTips', '主公贺礼'], [LIMITED, '伯乐相马', 'box5', 'backpackNormalItemTips', '赤兔'],
  [FESTIVAL, '礼贤下士', 'tipsBtn', 'stringTips', '在限时招募中招募达到指定次数'],
  [FESTIVAL, '瑞兽良缘', 'tipsBtn', 'stringTips', '铜香炉10分，银香炉30分，金香炉100分'], [FESTIVAL, '瑞兽良缘', 'shopBtn', 'propitiousActivityShopMain', '秘宝钥匙'],
  [FESTIVAL, '瑞兽良缘', 'activityBtn', 'propitiousActivityLuckyBagUi', '瑞兽福袋'], [FESTIVAL, '瑞兽良缘', 'lookLab', 'rankPropitious', '个人排行'],
  [FESTIVAL, '瑞兽良缘', 'boxBtn', 'propitiousActivityLevelAwardUi', '6级'], [FESTIVAL, '瑞兽良缘', 'loginAwardBtn', FESTIVAL, '第7天'],
  ['actBsUi', '', 'rankBtn', 'actBsRank', '年兽排行榜'], ['actBsUi', '', 'rankAwardBtn', 'rankRwUi', '挑战结束后，奖励通过邮件发放'], ['actBsUi', '', 'helpBtn', 'eTDescUi', '每日0点恢复3次，最多保留6次'],
  ['xrscActUi', '', 'goBtn', 'welfareUi', '寻宝月礼'],
  ['taxesLevyUi', '', 'helpBtn', 'stringTips', '0:00,9:00,19:00'], ['newbieActivityUi', '', 'lookBtn', 'heroHandBookMainUi', '吕布'],
];

test("限时活动, 对酒当歌, 佳节庆典: each button leads to its own window, and each page's rules are its own", async () => {
  const opened = [2002, 2503, 2801, 3201, 3601, 4301, 1501, 2401].map((id) => `开启活动 ${id}`);
  const client = new TestClient(new TestServer().enter('veteran'), '设等级 140', ...opened);
  for (const [view, tab, button, window, text] of BUTTONS) {
    // Closes what the row before has opened. If the view is not open at all, the next line shows
    // it.
    backTo(view);
    if (!isOpen(view)) await client.show(view);
    // An empty tab marks a window without tabs.
    if (tab) await client.tap(view, { path: 'tabList', text: tab });
    await client.tap(view, button);
    // Many rules open in the same window `stringTips`, so only the text tells whether they are
    // those of the right page.
    expect(client.texts(window), `${tab} ${button}`).toContainEqual(expect.stringContaining(text));
  }

  // The mock keeps the fights from starting and records which ones were asked for.
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  // Rows without a third entry use `recordBtn`, the name of this button in all but the first
  // window.
  for (const [view, tab, button = 'recordBtn'] of [
    ['xsFsn', '', 'watchBtn'],
    [FESTIVAL, '东汉秘宝'],
    [GIFTS, '箭无虚发'],
    [GIFTS, '限时招募'],
    [GIFTS, '新将招募'],
    [GIFTS, '神器宝阁'],
    [LUCK, '神器宝阁'],
    ['newbieActivityUi', ''],
    ['rechargeSuperUi', ''],
    ['dbGiftUi', ''],
  ] as const) {
    await client.show(view);
    if (tab) await client.tap(view, { path: 'tabList', text: tab });
    await client.tap(view, button);
  }
  // The id of a sample fight is that of the skin, hero or artifact that it shows. The last three fights have numbers
  // instead.
  const heroes = ['马超', '孙尚香', '刘备', '关银屏'].map(heroId);
  // One entry per row above, in the same order: the skin for `xsFsn`, four heroes for 东汉秘宝 to
  // 新将招募, the sword for both 神器宝阁 pages, then the three numbers.
  const samples = [OFFER_SKIN, ...heroes, Item.xuanyuanSword, Item.xuanyuanSword, 1, 2, 1];
  expect(watch.mock.calls.map(([record]) => record.dataNum)).toEqual(samples);
});

test('积分商城, 秘宝商店, 蜀道古藏, 征收, 瑞兽福袋: tell what their server knows', async () => {
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 60', '开启活动 2002');
  // Opens a window and requires the given texts among those it shows. Without texts it only opens
  // the window.
  const sees = async (view: ViewId, ...texts: string[]) => {
    await client.show(view);
    expect(client.texts(view)).toEqual(expect.arrayContaining(texts));
  };
  await sees('hyBsShopUi', '限购：0/10');
  await sees('midAutumnActivityShopMainUi', '限购：0/10');
  // The player has level 60 exactly, so the ware that needs this level must not be marked as
  // locked.
  expect(client.texts('midAutumnActivityShopMainUi')).not.toContain('60级可购');
  await sees('sdgcRewUi', '尚未选择', '2/2', '8/8');
  await sees('taxesLevyUi', '18000', '36000', '108000');
  await sees('propitiousActivityLuckyBagUi');
  // The seconds are left out of the pattern, as the countdown may already have moved on.
  expect(client.texts('propitiousActivityLuckyBagUi', 'timeLab').join()).toMatch(/抢福袋倒计时 {2}02:59:/);
});

test('活动商店, 积分商城, 秘宝商店, 瑞兽商店: tell from which level they sell what, and what is a bargain', async () => {
  // Level 59 is one too low for 乘风纵火, so its row shows 60级可购.
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 59',
    '开启活动 7',
    '开启活动 2002',
    '获得物品 1000701 900',
  );
  for (const [shop, item, ...texts] of [
    ['cycleExchangeShopUi', 5, '相马令', '140级可购', '100', '超值'],
    ['cycleExchangeShopUi', 2, '名将令', '限购：0/5', '80'],
    ['hyBsShopUi', 6, '神器符', '80级可购', '300'],
    ['hyBsShopUi', 5, '雕翎箭', '10', '限购：0/10', '150'],
    ['midAutumnActivityShopMainUi', 5, '乘风纵火', '60级可购', '200'],
  ] as const) {
    await client.show(shop);
    // An exact comparison, in order: an extra text, such as 超值 on a ware that is no bargain, fails
    // as well.
    expect(client.texts(shop, `goodsList_item${item}`)).toEqual(texts);
  }
  // The two scores are credited directly. Like the item given by command above, they start at 900,
  // from which the expected balances follow.
  client.act((player) => {
    player.gain('secret', 900);
    player.gain('devote_score', 900);
  });
  for (const [shop, head, ...wares] of [
    ['midAutumnActivityShopMainUi', '秘宝商店 870', '限购：4/10', '限购：2/10', '限购：0/2'],
    ['propitiousActivityShopMain', '瑞兽商店 620', '限购：4/20', '限购：2/10', '限购：0/5'],
    ['cycleExchangeShopUi', '460', '限购：0/5', '限购：4/5', '限购：2/5'],
  ] as const) {
    await client.show(shop);
    // One round buys two pieces. Item 2 comes twice and ends at 4, item 3 once and ends at 2. In
    // `cycleExchangeShopUi`, item 2 costs 80, so four cost 320; with 120 for item 3, 460 of 900
    // are left.
    for (const item of [2, 3, 2]) {
      await client.tap(shop, `goodsList_item${item}_buyGroup`);
      await client.tap('shopBatchBuyUi', 'btn3');
      await client.tap('shopBatchBuyUi', 'okBtn');
      backTo(shop);
      await client.wait(1000, 500);
    }
    await client.tap(shop, 'goodsList_item2_buyGroup');
    // A purchase that the server refuses. The counts and the balance read below must be as if it
    // had not been tried.
    await tapInVain(client, shop, 'okBtn', 'shopBatchBuyUi');
    const limits = client.texts(shop, 'goodsList').filter((text) => text.startsWith('限购'));
    // `cycleExchangeShopUi` adds no title here, so its head is the balance alone.
    const told = ['titleLabel', 'moneyBar'].flatMap((part) => client.texts(shop, part));
    expect([told.join(' '), ...limits.slice(0, 3)]).toEqual([head, ...wares]);
  }
  await client.openTab(LIMITED, '限时兑换');
  // The page in the hub must show the same balance as the shop, after the purchases made there.
  expect(client.texts(LIMITED, 'roleAssetLab')).toEqual(['460']);
  // With exactly the required level, the player can buy the item.
  for (const [shop, level] of [
    ['midAutumnActivityShopMainUi', 60],
    ['hyBsShopUi', 80],
    ['cycleExchangeShopUi', 140],
  ] as const) {
    client.command(`设等级 ${level}`);
    await client.show(shop);
    expect(client.texts(shop, 'goodsList'), shop).not.toContain(`${level}级可购`);
  }
});

test('瑞兽商店, 积分商城, 活动商店: when its run has ended, a shop can still be reached until it closes', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '设等级 140', '开启活动 4201', '开启活动 7');
  for (const [activity, hub, tab, button, shop] of [
    [2201, FESTIVAL, '瑞兽良缘', 'shopBtn', 'propitiousActivityShopMain'],
    [4201, GIFTS, '讨伐董卓', 'shopBtn', 'hyBsShopUi'],
    [7, LIMITED, '限时兑换', 'goBtn', 'cycleExchangeShopUi'],
  ] as const) {
    // Ends the run only. The tab is expected to remain, as it is the way to the shop until that
    // closes.
    client.command(`结束活动 ${activity}`);
    await client.openTab(hub, tab);
    if (hub === LIMITED) expect(client.texts(hub, 'timeLab')).toEqual(['商店剩余时间：1天23小时']);
    // The exchange's page shows four of the shop's items as samples.
    const samples = hub === LIMITED ? [1, 2, 3, 4].map((item) => goodsIn(hub, `item${item}`).join()) : [];
    await client.tap(hub, button);
    expect(client.texts(shop, 'goodsList'), tab).not.toEqual([]);
    // Compares only the part before the first space, so a sample and a ware match even if the rest
    // of their texts differs.
    const sold = goodsIn(shop, 'goodsList').map((goods) => goods.split(' ')[0]);
    // Four different samples are required. For the other two hubs the list is empty, and this
    // check and the next pass by themselves.
    expect(new Set(samples).size).toBe(samples.length);
    expect(samples.filter((goods) => !sold.includes(goods.split(' ')[0]))).toEqual([]);
  }
  await client.show('mainUpUi');
  // From here two exchanges exist side by side, one that runs and one that has ended but still
  // sells. The link must choose the running one, recognised by 招贤令 in first place.
  openPlace('cycleShop');
  await client.wait(1000);
  expect(client.texts('cycleExchangeShopUi', 'goodsList_item1'), 'of the exchange that runs').toContain('招贤令');
  ViewMgr.gInst().showView(LIMITED);
  await client.tap(LIMITED, { path: 'tabList', text: '限时兑换' });
  // Entered from its page, the same window must show the wares of the ended exchange, so it has to
  // follow the way it was opened.
  await client.tap(LIMITED, 'goBtn');
  expect(client.texts('cycleExchangeShopUi', 'goodsList_item1'), 'of the one that led there').not.toContain('招贤令');
  const wares = client.texts('cycleExchangeShopUi');
  // The reply concerns the exchange that is not on show, so the wares in the open window must stay
  // as they are.
  NetMgr.gInst().sendMsg(19024, { activity_id: 7 });
  await client.wait(100);
  expect(client.texts('cycleExchangeShopUi'), 'after news of the other').toEqual(wares);
  client.command('结束活动 103');
  // With the second exchange ended too, the link must fall back to a shop that still sells
  // something instead of showing an empty one.
  await client.visit('cycleShop');
  expect(client.texts('cycleExchangeShopUi', 'goodsList'), 'when none runs').not.toEqual([]);
  // The run of this activity was ended in the first row above, so its link must lead to the shop
  // that remains.
  await client.visit('luckBeast');
  expect(client.texts('propitiousActivityShopMain', 'goodsList')).not.toEqual([]);
  client.command('结束活动 3401');
  await client.visit('yearBeast');
  // Once the run is over, the window still opens but tells that results are being settled instead
  // of a time left.
  expect(client.texts('actBsUi', 'timeLab')).toEqual(['结算中']);
});

test('瑞兽良缘: a refused offering leaves the pending ones of other kinds counted', async () => {
  const [copper, silver] = DEVOTIONS;
  // The backpack is emptied first, so that the player owns exactly one silver offering and a
  // second one cannot be covered.
  const client = new TestClient(new TestServer().enter('veteran'), '清空背包', `获得物品 ${silver.base_id} 1`);
  const devoteSilver = () => {
    // Lose the offering, so that it stays pending.
    vi.mocked(NetMgr.gInst().sendAgain).mockReturnValueOnce(true);
    return PropitiousActivityCtrl.gInst().devote(silver);
  };
  const first = devoteSilver();
  // Copper is a different kind, and 99 are more than the server accepts, so this request is
  // refused while the silver one is still pending.
  NetMgr.gInst().sendMsg(19062, { type: copper.type, num: 99 });
  await client.wait(500);
  // The entries are evaluated in order: the refusal was shown, the first silver offering was
  // accepted, and the second is turned down because the pending one already takes up the only
  // piece. If the refusal had cleared the pending ones of other kinds, the last value would be
  // `true`.
  expect([client.texts().includes('已达捐献上限'), first, devoteSilver()]).toEqual([true, true, false]);
});
