/*
 * Plays the activities' pages as a user would: a `TestClient` shows views, taps parts by their
 * path and reads the texts, while a `TestServer` behind it holds the role and the clock. Tables of
 * pages, links and buttons drive the broad tests, and the others follow one activity through its
 * states. Progress is made by commands, by deeds that are reported to the server, or by messages
 * sent without any window. Dots are read from the tabs, the hubs and the recorded calls for the
 * city's buttons. The views are shared singletons, so windows are closed between steps.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { pageOf } from '#calendar/activityPages';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { ACTIVITY_ENDED, EEnterType, tabType } from '#calendar/DesenoActivityConst';
import { activityRows } from '#calendar/tables';
import { Container, stage } from '#engine';
import { FightCtrl } from '#fight/FightCtrl';
import { openPlace, type Place, type ViewId, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { EHgRedType } from '#idle/HangupConst';
import { HangupCtrl } from '#idle/HangupCtrl';
import { BASE_ID_HELP, SpecialItem as Ticket } from '#items/PropsConst';
import { NetMgr } from '#net/NetMgr';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { scores as yearScores } from '#server/activities/festivals/yearBeast';
import { needOpen } from '#server/calendar/calendar';
import { DAY, DONE, HOUR } from '#server/core';
import { blank } from '#server/core/messages';
import { did, reached } from '#server/tasks/deeds';
import { HERO_BAG_FULL } from '#shop/recruit/RecruitConst';
import type { CountedDeed } from '#tasks/deeds';
import { find, findAll } from '#test/support/page/find';
import { count, goodsIn, pictures, takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import type { Button, CheckBox, List } from '#ui';
import { KIT_KEY } from './festivals/kitDraw/tables';
import { ESel, YEAR_BEAST } from './festivals/yearBeast/ActBsConst';
import { SwingGiftArrowUi } from './gifts/arrow/views/SwingGiftArrowUi';
import { HyBossUi } from './gifts/boss/views/HyBossUi';
import { SdgcActUi } from './gifts/treasure/views/SdgcActUi';
import { DesenoActivityCtrl } from './limited/DesenoActivityCtrl';
import { TaxLyCtrl } from './small/levy/TaxLyCtrl';
import { OnlineGiftEntry } from './small/online/OnlineGiftEntry';
import { onlineGifts } from './small/online/tables';

beforeAll(async () => {
  // The spy has no replacement, so the real method still runs. It is set before `install` so that
  // no call is missed, and `cityButton` later searches the recorded calls.
  vi.spyOn(CityCtrl.gInst(), 'setActivityBtn');
  await TestClient.install();
});

const GIFTS = 'swingGiftMainUi';
const FESTIVAL = 'midAutumnActivityUi';
const LUCK = 'propitiousActivityMainUi';
const LIMITED = 'desenoActivityUi';
const REWARDS = 'backpackGetAwardTipsUi';
type Hub = typeof GIFTS | typeof FESTIVAL | typeof LUCK | typeof LIMITED;

/**
 * A path names a list, a row and a part in it. With `item1` it means the first row, and without
 * it, as in `rows_gainBtn`, the part in whichever rows have it.
 */
const FIRST_GOAL = 'rows_item1_gainBtn';
/** The second one before the first, which stays. */
const TWO_GOALS = ['rows_item2_gainBtn', FIRST_GOAL];
/** Ten draws for tickets and the free one, which open the first box. */
const TEN_AND_ONE = ['ten_btn', 'once_btn', 'box1'];
/** Taps that only lead to something, which nobody refuses. */
const LOOKS = ['wishBtn', 'changeBtn', 'prevBtn'];
/**
 * Ten tickets pay for one draw of ten, so a test that also draws once relies on the free draw.
 */
const give = (ticket: number) => `获得物品 ${ticket} 10`;

/** What waits on a page: where, what brings it, where it is taken, and some of what the page then says. */
type Offer = [hub: Hub, tab: string, earn: (string | [CountedDeed, number])[], take: string[], ...texts: string[]];

// biome-ignore format: a table
const OFFERS: Offer[] = [
  [GIFTS, '累充豪礼', ['模拟后台充值 2'], TWO_GOALS, '累计充值98元可领取（30/98）'],
  [GIFTS, '累计消费', ['开启活动 4301', ['spendGold', 2000]], TWO_GOALS, '累计消费5000元宝可领取（2000/5000）'],
  [GIFTS, '将星高照', ['开启活动 2901', '激活武将 205050 1'], [FIRST_GOAL], '合成赵云到6星（0/1）'],
  [GIFTS, '箭无虚发', [], ['shootBtn'], '16射一发'],
  [GIFTS, '限时招募', [give(Ticket.BASE_ID_HERO_RECRUIT_ID)], TEN_AND_ONE, '剩余29次招募内必出UP武将　下一阶段 : 11/30'],
  [GIFTS, '新将招募', ['开启活动 2801', give(Ticket.BASE_ID_RAIN_WINE)], TEN_AND_ONE, '剩余39次招募内必出UP武将　下一阶段 : 11/30', '元宝次数：30/30'],
  [GIFTS, '神器宝阁', [give(Ticket.BASE_ID_GODANIMAL_NUGGET)], [...TEN_AND_ONE, 'changeBtn'], '剩余69次必出轩辕剑'],
  [LUCK, '神器宝阁', ['开启活动 2503', give(Ticket.BASE_ID_GODANIMAL_NUGGET)], TEN_AND_ONE, '宝阁值:\n11', '轩\n辕\n剑', '剩余89次必出轩辕剑'],
  [FESTIVAL, '佳节任务', [], [FIRST_GOAL], '0/100'],
  [FESTIVAL, '佳节签到', [], ['days_item1'], '第1天', '铜香炉'],
  [FESTIVAL, '厉兵秣马', [['heroLevelUp', 80]], TWO_GOALS, '武将升星2次（0/2）', '获得3名五星武将（1/3）'],
  [FESTIVAL, '礼贤下士', [['limitedRecruit', 10]], TWO_GOALS, '累计限时招募30次(10/30)'],
  [FESTIVAL, '东汉秘宝', ['开启活动 2002', give(KIT_KEY)], TEN_AND_ONE, '剩余89次必出红色锦囊\n剩余19次必出橙色锦囊', '已开启\n11'],
  [LIMITED, '征收达人', [['taxLevy', 15]], TWO_GOALS, '征收30次（15/30）'],
  [LIMITED, '速战速决', [['quickIdle', 3]], TWO_GOALS, '快速作战6次（3/6）'],
  [LIMITED, '游历天下', ['开启活动 1401', ['travel', 3]], [FIRST_GOAL], '游历接取8次（3/8）'],
  [LIMITED, '单骑救主', ['开启活动 1501', ['mazeFight', 3]], [FIRST_GOAL], '单骑救主完成8次事件（3/8）'],
  [LIMITED, '皇陵探秘', ['开启活动 2401', ['tombClear', 1]], [FIRST_GOAL], '大汉皇陵累计通关2层（1/2）'],
  [LIMITED, '累计充值', ['模拟后台充值 2'], [FIRST_GOAL], '累计充值100元（30/100）可领取'],
  [LIMITED, '至尊累充', ['开启活动 123', '模拟后台充值 7'], [FIRST_GOAL], '累计充值1000元可领取（648/1000）'],
  [LIMITED, '积天豪礼', ['模拟后台充值 1'], [FIRST_GOAL], '累计充值2天可领（0/1）'],
  [LIMITED, '连充好礼', ['模拟后台充值 3'], [FIRST_GOAL, 'box1'], '累计充值：1天', '再充1天开启'],
  [LIMITED, '周末福利', [], ['gifts_item3_getBtn'], '已领取'],
  [LIMITED, '点将台', [], ['wishBtn'], '剩余40次点将必出心愿武将'],
  [LIMITED, '伯乐相马', [give(Ticket.BASE_ID_CHARGER_ID)], TEN_AND_ONE, '次数\n11', '元宝次数：50/50'],
  [LIMITED, '天工玉石', [give(Ticket.BASE_ID_JADE_ID)], [...TEN_AND_ONE, 'wishBtn'], '次数\n11', '元宝次数：20/20'],
];

/** How many of a part are shown, for dots and marks. */
async function openTab(client: TestClient, hub: Hub, tab: string): Promise<void> {
  // Showing the hub and tapping the tab again also sorts its list anew, which several tests use to
  // see sold-out goods move to the end.
  await client.show(hub);
  await client.tap({ path: 'tabList', text: tab }, hub);
}

/** Takes what waits on a page, whose tab has a dot until then. */
async function takeAll(client: TestClient, hub: Hub, tab: string, take: readonly string[]): Promise<void> {
  await client.show(hub);
  // Whatever else is open would lie over the hub, so it goes first.
  ViewMgr.gInst().closeExceptPointView(hub);
  // The tab has not been tapped yet, so the dot must come from what the client already knows, not
  // from a reply to the page's own request.
  expect(client.redTabs(hub), 'before its page asks').toContain(tab);
  await client.tap({ path: 'tabList', text: tab }, hub);
  for (const part of take) {
    // The dot has to last until the final part is taken. With two goals it must still be there
    // after the first, and a page that drops it too early fails here with the name of the part.
    expect(client.redTabs(hub), `before ${part}`).toContain(tab);
    // The vain tap comes before the real one, so a part that has got nothing must still work when
    // it is tapped again.
    if (!LOOKS.includes(part)) await tapInVain(client, hub, part);
    // Rows and days hand out their goods through `takeGoods`. The draw buttons and boxes have no
    // `_item` in their path and are just tapped.
    if (part.includes('_item')) await takeGoods(client, hub, part);
    else await client.tap(part, hub);
    // Time passes for what the tap has started, and the windows that it opened are closed, so that
    // the next tap reaches the hub again.
    await client.wait(5000, 1000);
    ViewMgr.gInst().closeExceptPointView(hub);
  }
  expect(client.redTabs(hub), 'in the end').not.toContain(tab);
}

test.each(OFFERS)('%s: %s has a dot while something waits there, and none once it is taken', async (...offer) => {
  const [hub, tab, earn, take, ...texts] = offer;
  // Level 140 lets in the horse draw, which refuses lower roles with 140级开启.
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await client.show(hub);
  // Two kinds of offers have their dot from the start and are left out: those that need nothing to
  // be earned, and the draws, whose free draw already waits. The draws are recognised by their
  // first part, `ten_btn`.
  if (earn.length > 0 && take[0] !== TEN_AND_ONE[0]) expect(client.redTabs(hub)).not.toContain(tab);
  for (const step of earn) {
    // A string is typed as a command. A pair is a deed and its count, so `['spendGold', 2000]`
    // becomes `did(player, 'spendGold', 2000)`.
    if (typeof step === 'string') client.command(step);
    else client.act((player) => did(player, ...step));
  }
  await takeAll(client, hub, tab, take);
  // The expected texts may stand anywhere on the page and in any order, among others that the
  // table does not name.
  expect(client.texts('', hub)).toEqual(expect.arrayContaining(texts));
});

test('a task that is done brings the dot back', async () => {
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 60',
    ...[4301, 2901, 123].map((id) => `开启活动 ${id}`),
  );
  // Takes the one goal that waits at the start, so that the dot seen after the ten arena wins can
  // only come from them.
  await takeAll(client, FESTIVAL, '佳节任务', [FIRST_GOAL]);
  client.act((player) => did(player, 'arenaWin', 10));
  expect(client.texts('rows', FESTIVAL)).toContain('10/10');
  expect(client.redTabs(FESTIVAL)).toContain('佳节任务');

  // At its very sum, while the page is open.
  for (const [hub, tab, pay, claims] of [
    [LIMITED, '累计充值', () => client.command('模拟后台充值 2'), 1],
    [GIFTS, '累充豪礼', () => client.command('模拟后台充值 3'), 3],
    [GIFTS, '累计消费', () => client.act((player) => did(player, 'spendGold', 500)), 1],
    [LIMITED, '征收达人', () => client.act((player) => did(player, 'taxLevy', 5)), 1],
    [LIMITED, '速战速决', () => client.act((player) => did(player, 'quickIdle', 3)), 2],
    [FESTIVAL, '礼贤下士', () => client.act((player) => did(player, 'limitedRecruit', 10)), 2],
    [FESTIVAL, '厉兵秣马', () => client.act((player) => did(player, 'heroLevelUp', 80)), 2],
    [GIFTS, '将星高照', () => client.command('激活武将 205050 1'), 1],
    [LIMITED, '至尊累充', () => client.command('模拟后台充值 7'), 1],
  ] as const) {
    // The page is opened before the payment, so its rows must change while it is shown. The order
    // of the table matters: the charge for 累充豪礼 comes on top of the 30 that 累计充值 has already
    // brought in.
    await openTab(client, hub, tab);
    pay();
    // `claims` is the number of goals that can be taken after this step. One payment may reach
    // several at once, as the second charge does with three.
    expect(client.texts('rows_gainBtn', hub), tab).toHaveLength(claims);
    ViewMgr.gInst().closeExceptPointView(hub);
    await client.tap(FIRST_GOAL, hub);
    // What is claimed stays so as the count goes on.
    client.act((player) => did(player, 'spendGold', 1));
    // One more piece of gold moves the count of 累计消费 itself. A goal that was claimed must not
    // become claimable again through such news.
    expect(client.texts('rows_gainBtn', hub), `${tab}, claimed`).toHaveLength(claims - 1);
    await openTab(client, hub, tab);
    // The list is now built afresh, so the claim has to be part of the data and not just of the
    // row that was tapped.
    expect(client.texts('rows_gainBtn', hub), `${tab}, again`).toHaveLength(claims - 1);
  }
});

// biome-ignore format: a table
const GIFT_PAGES: [hub: Hub, activity: number, tab: string, title: string][] = [
  [GIFTS, 1001, '限时豪礼', '虎将驰援礼'], [GIFTS, 1002, '名将豪礼', '江东儒将礼'], [GIFTS, 2601, '神器特惠', '神器觉醒包'], [GIFTS, 3001, '时装礼包', '长坂血胆'],
  [FESTIVAL, 1003, '限时豪礼', '佳节国色礼'], [FESTIVAL, 1004, '至尊豪礼', '无双飞将礼'], [FESTIVAL, 2602, '神器特惠', '神器铸魂包'], [FESTIVAL, 3002, '时装礼包', '广寒拜月'],
  [FESTIVAL, 4101, '玉石特惠', '玉石雕琢礼'], [LUCK, 1006, '限时豪礼', '瑞兽献宝礼'], [LUCK, 2604, '神器特惠', '瑞兽神器包'],
];

/** How the line under such a gift begins. */
const GIFT_NOTES = new Map([
  ['神器特惠', '神器符可'],
  ['时装礼包', '穿戴加成'],
]);

test('each page has the gift of its own activity, which counts what is bought', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 160');
  // The replacement keeps any fight from starting. The records that would have been shown are
  // collected and compared after the loop.
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  for (const [hub, activity, tab, title] of GIFT_PAGES) {
    client.command(`开启活动 ${activity}`);
    await client.show(hub);
    await client.tap({ path: 'tabList', text: tab }, hub);
    // Exactly one title is expected. A hub with several gift activities must show the one that
    // belongs to the tapped tab.
    expect(client.texts('titleLab', hub), tab).toEqual([title]);
    await takeGoods(client, hub, 'offer_buyBtn');
    // The first number is what has been bought, so after one purchase the text begins with 限购 :
    // 1/.
    expect(client.texts('offer_limitLab', hub).join()).toMatch(/^限购 : 1/);
    // The first four characters are enough to tell the two kinds of note apart. A tab that is not
    // in `GIFT_NOTES` must have no note, which is compared as an empty string.
    expect(client.texts('offer_noteLab', hub).join().slice(0, 4), tab).toBe(GIFT_NOTES.get(tab) ?? '');
    // An artifact shows no fight.
    expect(count(hub, 'lookBtn'), tab).toBe(tab === '神器特惠' ? 0 : 1);
    ViewMgr.gInst().closeExceptPointView(hub);
    // Three of the eleven pages are of the kind 神器特惠, so this is tapped eight times, and eight
    // records are expected below in the order of the table.
    if (tab !== '神器特惠') await client.tap('lookBtn', hub);
  }
  // The samples are named by their heroes.
  expect(watch.mock.calls.map(([record]) => record.dataNum)).toEqual([
    205070, 305050, 205050, 305030, 405020, 405060, 105050, 305060,
  ]);
  watch.mockRestore();
  // Reads the page that the loop has left open, which is the last row of `GIFT_PAGES`. A new row
  // at the end would change what is read here.
  expect(client.texts('offer', LUCK)).toEqual(expect.arrayContaining(['价值 : 640元', '128 元抢购']));
});

// The role acts on the first day through bare messages, and a client looks at the result on the
// second. What was done on the first day decides what still waits.
test('the second day brings its own gifts, and the draw of the first', async () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 30', '模拟后台充值 3', '开启活动 3601');
  player.send(19145, { activity_id: 1801 });
  player.send(19151, { day: 1 });
  player.send(19152, { day: 1 });
  player.send(19170, { activity_id: 3601 });
  server.advance(DAY);
  // `enter()` without a name comes back to the role that entered as `tester`. Its second charge
  // falls on another day than the first, which 连充好礼 counts by days.
  const client = new TestClient(server.enter(), '模拟后台充值 3');
  await takeAll(client, FESTIVAL, '佳节签到', ['days_item2', 'days_item1']);
  await takeAll(client, LIMITED, '连充好礼', [FIRST_GOAL, 'box2']);
  // Both days that were paid for are claimed, so the third day is now the first row, one charge
  // away.
  expect(client.texts('rows', LIMITED).slice(0, 6).join(' ')).toBe('第三天 再充1天开启 2 300 10.0万 未达成');
  // Level 30 reaches the goals up to 30. A claimed goal leaves the list and the next moves up, so
  // the same first button is tapped three times.
  await takeAll(client, LIMITED, '升级有礼', [FIRST_GOAL, FIRST_GOAL, FIRST_GOAL]);
  await takeAll(client, GIFTS, '天降鸿运', ['prevBtn', 'gainBtn']);
});

test('who holds an incense burner gives all that the luck beast takes', async () => {
  const client = new TestClient(
    new TestServer().enter('veteran'),
    '清空背包',
    '获得物品 1000490 35',
    '获得物品 1000500 40',
    '关闭活动 1801',
  );
  await client.show(FESTIVAL);
  await client.tap({ path: 'tabList', text: '瑞兽良缘' }, FESTIVAL);
  // The third argument is how long the icon is held, in milliseconds. All 35 of the first burner
  // are given, but just 30 of the 40 of the second, so 10 are left.
  for (const group of [1, 2]) await client.tap(`itemGroup${group}_icon`, FESTIVAL, 9000);
  expect([1, 2].flatMap((group) => client.texts(`itemGroup${group}_numLab`, FESTIVAL))).toEqual(['拥有 0', '拥有 10']);
  // A burner of the first kind is worth 10 points and one of the second 30, so the score is 35 ×
  // 10 + 30 × 30 = 1250.
  expect(client.texts('myScoreLab', FESTIVAL)).toEqual(['我的积分 1250']);
  // The score is money as well. The 1300 at the end of 101300 are the 1250 of the burners and the
  // 50 gained here, and the label must follow without a new visit.
  client.act((player) => player.gain('devote_score', 50));
  expect(client.texts('assetLab', FESTIVAL)).toEqual(['101300']);
  const top = ['scoreLab1', 'scoreLab2', 'scoreLab3'].flatMap((place) => client.texts(place, FESTIVAL).map(Number));
  // The length is compared together with the order, because a list with missing labels would also
  // count as sorted.
  expect([top.length, top]).toEqual([3, top.toSorted((a, b) => b - a)]);

  const LEVELS = 'propitiousActivityLevelAwardUi';
  await client.tap('boxBtn', FESTIVAL);
  // How many levels can be claimed depends on the guild's progress, so the number is read instead
  // of fixed.
  const waiting = client.texts('levels_gainBtn', LEVELS).length;
  for (const level of [1, 2]) {
    // A claimed level keeps its place in the list, unlike the goals of other pages, so the second
    // round taps the second item.
    await takeGoods(client, LEVELS, `levels_item${level}_gainBtn`);
    ViewMgr.gInst().closeExceptPointView(FESTIVAL, LEVELS);
  }
  expect(client.texts('levels_gainBtn', LEVELS)).toHaveLength(waiting - 2);
  ViewMgr.gInst().closeExceptPointView(FESTIVAL);
  const [level = 0] = client.texts('levelLab', FESTIVAL).map((text) => Number.parseInt(text, 10));
  // The goal of a level is 100 + 150 × level. At level 4 that is 700, which another test sees as
  // 655/700.
  expect(client.texts('levProgress', FESTIVAL).join()).toMatch(new RegExp(`^\\d+/${100 + 150 * level}$`));
  await client.show('rankPropitious');
  // The player's own score is the last one on the board, below the ranks.
  expect(client.texts('scoreLab', 'rankPropitious').at(-1)).toBe('1250');
});

test('the best guild leads the board of the luck beast, and each run has its own shop', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 2201008', '开启活动 2002');
  await client.show('kfGdRkView');
  const scores = client.texts('scoreLab', 'kfGdRkView').map((text) => Number(text.replace(/\D/g, '')));
  // The last score is that of the player's own guild, shown apart from the ranks. Without it six
  // listed scores remain, and these must fall from top to bottom.
  const listed = scores.slice(0, -1);
  expect(client.texts('', 'kfGdRkView').slice(0, 3)).toEqual(['【S1】汉室中兴', '团长:司空少卿', '10级  成员:16/29']);
  expect([listed.length, listed]).toEqual([6, listed.toSorted((a, b) => b - a)]);
  // The own guild's entry is read apart from the list. Its rank is a picture and not a text, hence
  // the second check.
  expect([client.texts('own', 'kfGdRkView'), pictures('kfGdRkView', 'own_rankImg')]).toEqual([
    ['汉室中兴', '总积分', '1955'],
    ['sys_icon_pm01'],
  ]);
  await client.show(FESTIVAL);
  await client.tap('rankAwardBtn', FESTIVAL);
  expect(client.texts('', 'rankRwUi').filter((text) => text.includes('-'))).toEqual(['2-3', '4-10']);
  ViewMgr.gInst().closeAllView();
  const waresIn = async (shop: ViewId) => {
    await client.show(shop);
    // Counts what the list holds, not the rows that are found on the screen. The two shops hold 9
    // and 8 wares, so a shop that showed the other's stock would fail.
    return (find({ scope: shop, path: 'goodsList' }) as List<unknown>).items.length;
  };
  expect([await waresIn('propitiousActivityShopMain'), await waresIn('midAutumnActivityShopMainUi')]).toEqual([9, 8]);
});

test("the kit draw's odds name only what it can give, and the one kit that it features", async () => {
  const AWARDS = 'godAnimalLottoShootUpAwardInfoUi';
  const client = new TestClient(new TestServer().enter(), '设等级 140', '开启活动 2002');
  await client.show(FESTIVAL);
  await client.tap({ path: 'tabList', text: '东汉秘宝' }, FESTIVAL);
  // The showcase must not repeat a kit, so distinct goods are counted.
  expect(new Set(goodsIn(FESTIVAL, 'showcase')).size).toBe(5);
  await client.tap('infoBtn', FESTIVAL);
  // Just one class may carry the mark UP!. The percentages in the full list add up to 100: 0.5 +
  // 0.5 + 4 + 20 + 75.
  const featured = client.texts('classList', AWARDS).filter((text) => text.includes('UP!'));
  expect([featured, client.texts('classList', AWARDS)]).toEqual([
    ['红色锦囊 UP!'],
    // biome-ignore format: a table
    ['红色锦囊 UP!', '所向无前', '0.5%', '红色锦囊', '其他红色锦囊', '0.5%', '橙色锦囊', '4%', '紫色锦囊', '20%', '其他', '75%'],
  ]);
});

test('the year beast: a box opens at its very score, and each try has its price', async () => {
  const VIEW = 'actBsUi';
  const client = new TestClient(new TestServer().enter('veteran'));
  // 100 points are exactly the goal of the first box, so this tests the edge at which it opens.
  // The score belongs to the run that is open now, which `needOpen` returns.
  client.act((player) => yearScores.add(player, needOpen(player, YEAR_BEAST), 100));
  await client.show(VIEW);
  await client.tap('boxBtn', VIEW);
  await client.wait(1000, 250);
  // Kept to be compared with the preview: the first box must list just these goods, and the second
  // something else.
  const first = goodsIn(REWARDS, 'goodsGroup');
  ViewMgr.gInst().closeExceptPointView(VIEW);
  // The opened box makes way for the second at once. The score is not spent: it still says 100,
  // now out of 350.
  expect(client.texts('boxGroup', VIEW)).toEqual(['爆竹宝箱Lv.2', '积分 100/350']);
  await client.wait(2000, 1000);
  await client.tap('boxBtn', VIEW);
  expect([1, 2].map((box) => goodsIn('actBsAw', `boxes_item${box}_rewards`).join())).toEqual([
    first.join(),
    expect.not.stringContaining(first.join()),
  ]);
  expect(client.texts('boxes', 'actBsAw').filter((text) => text === '领取')).toHaveLength(4);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await client.wait(2000, 1000);
  await client.tap('tries_buyBtn', VIEW);
  // The first purchase gets nothing, so it must not raise the price. The loop below therefore
  // starts at 50 again.
  await tapInVain(client, VIEW, 'okBtn', 'aletNormalUi');
  // Three purchases fill the tries from 3 to 6, which is the most that can be kept, and leave 2 of
  // the day's 5. The third one already costs 100.
  for (const price of [50, 50, 100]) {
    await client.wait(2000, 1000);
    await client.tap('tries_buyBtn', VIEW);
    expect(client.texts('', 'aletNormalUi').join()).toContain(`${price}元宝`);
    await client.tap('okBtn', 'aletNormalUi');
  }
  expect(client.texts('tries', VIEW)).toEqual(['挑战次数：6/6', '今日可购买：2']);
  await client.wait(2000, 1000);
  await client.tap('tries_buyBtn', VIEW);
  // With 6 of 6 tries there is no room for another, so the button must not even ask for the gold.
  expect(ViewMgr.gInst().viewIsVisible('aletNormalUi')).toBe(false);
});

/** How the city was last told to show an activity's button. */
const cityButton = (id: EActivityId) =>
  vi.mocked(CityCtrl.gInst().setActivityBtn).mock.calls.findLast(([each]) => each === id);
/**
 * The second argument of the recorded call says whether the button is shown. It is undefined if no
 * call for this activity was recorded.
 */
const isInCity = (id: EActivityId) => cityButton(id)?.[1];
/**
 * The third argument carries the dot. The latest call counts, so earlier states of the button do
 * not matter.
 */
const hasCityDot = (id: EActivityId) => cityButton(id)?.[2]?.isRed;

test('the newbie tasks lead to their hero, once', async () => {
  const VIEW = 'newbieActivityUi';
  const server = new TestServer();
  // Prepares the three tasks: the jump to stage 80 passes the goal of 65, and the monthly card is
  // active. The third task is a login on the next day, hence the advance and the second `enter`.
  server.enter('tester', '设等级 50', '激活月卡 2', '主线关卡跳关 80');
  server.advance(DAY);
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  expect(client.texts('countLab', VIEW)).toEqual(['完成任务 3/3']);
  // The tasks stay in their places after they are claimed, so the index leads to items 1, 2 and 3.
  // Each must give its own shards.
  for (const [task, reward] of ['5星随机碎片', '貂蝉碎片', '华雄碎片'].entries()) {
    expect(hasCityDot(EActivityId.noobActivities)).toBe(true);
    ViewMgr.gInst().closeExceptPointView(VIEW);
    await tapInVain(client, VIEW, `tasks_item${task + 1}_gainBtn`);
    await takeGoods(client, VIEW, `tasks_item${task + 1}_gainBtn`);
    expect(client.texts('', REWARDS)).toContain(reward);
  }
  // The three tasks are claimed, but the final reward still waits, so the city's dot has to stay
  // until that is taken as well.
  expect(hasCityDot(EActivityId.noobActivities)).toBe(true);
  // Neither a claim nor a way to a task may be left on a finished row.
  expect(['gainBtn', 'goBtn'].flatMap((part) => client.texts(`tasks_${part}`, VIEW))).toEqual([]);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  await tapInVain(client, VIEW, 'finalBtn');
  await takeGoods(client, VIEW, 'finalBtn');
  expect([client.texts('', REWARDS), client.texts('finalBtn', VIEW)]).toEqual([
    expect.arrayContaining(['吕布碎片', '50']),
    ['已领取'],
  ]);
  expect(hasCityDot(EActivityId.noobActivities)).toBe(false);
});

test('the half-year gift and the free levy have a dot until they are taken', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 50');
  await client.show('bnqdUi');
  // The levy's window has not been opened yet, so its controller must know of the free levy
  // without it.
  expect([hasCityDot(EActivityId.halfGift), TaxLyCtrl.gInst().Red]).toEqual([true, true]);
  expect([isInCity(EActivityId.halfGift), count('bnqdUi', 'getBtn_redDot')]).toEqual([true, 1]);
  await tapInVain(client, 'bnqdUi', 'getBtn');
  await takeGoods(client, 'bnqdUi', 'getBtn');
  // The gift is a single one. Once it is claimed, the button leaves the city instead of just
  // losing its dot.
  expect(isInCity(EActivityId.halfGift)).toBe(false);
  expect(client.texts('', 'bnqdUi').join(' ')).toBe('10 名将令  x10 剩余时间：13天11小时 已领取 半年庆典');
  await client.show('taxesLevyUi');
  await tapInVain(client, 'taxesLevyUi', 'kinds_item1_buyBtn');
  await client.tap('kinds_item1_buyBtn', 'taxesLevyUi');
  // The first levy costs nothing, and taking it is enough to clear the dot, though other levies
  // can still be bought.
  expect([hasCityDot(EActivityId.halfGift), TaxLyCtrl.gInst().Red]).toEqual([false, false]);
});

test('a treasure says how many are left, and spades cost more as the day goes on', async () => {
  const QUANTITY = 'shopBatchBuyUi';
  const client = new TestClient(new TestServer().enter(), '设等级 60', '获得非绑元宝 5000');
  await client.open(new SdgcActUi(3501));
  await client.tap('chooseBtn');
  expect(client.texts('', 'sdgcSeUi')).toEqual(expect.arrayContaining(['30/30', '5/5']));
  ViewMgr.gInst().closeAllView();
  // The window starts with one spade, so +10 makes eleven.
  const askForEleven = async () => {
    await client.tap('buyBtn');
    await client.tap({ text: '+10' }, QUANTITY);
    return ['limitLab', 'totalList'].flatMap((part) => client.texts(part, QUANTITY));
  };
  expect(await askForEleven()).toEqual(['限购60个', '440']);
  await client.tap('okBtn', QUANTITY);
  ViewMgr.gInst().closeAllView();
  await client.wait(2000, 1000);
  // Eleven of the 60 are bought, so 49 remain. The next eleven cost 480 instead of 440, since the
  // price rises with the number bought that day.
  expect(await askForEleven()).toEqual(['限购49个', '480']);
  for (let tens = 0; tens < 4; tens++) await client.tap({ text: '+10' }, QUANTITY);
  // Eleven and four times ten would be 51. The amount stops at what is left, 49.
  expect(client.texts('countLab', QUANTITY)).toEqual(['购买数量：49']);
});

test('a try against the boss costs more each time', async () => {
  const ALERT = 'aletNormalUi';
  const server = new TestServer();
  // Fights once more by a bare message and then looks through a new client, so that the page shows
  // what the server knows and not what an earlier page remembered.
  const fightAndReturn = async () => {
    server.enter().send(19314);
    const client = new TestClient(server.enter());
    await client.open(new HyBossUi());
    return client;
  };
  server.enter('tester', '设等级 60', '获得非绑元宝 5000').send(19314);
  let client = await fightAndReturn();
  expect(client.texts('tries')).toEqual(['剩余挑战次数 : 1', '剩余可购买次数 : 3']);
  // Two fights have been fought by now, the one just above and the one inside the helper, so 100
  // points each make 200.
  expect(client.texts('scoreLab')).toEqual(['200']);
  client = await fightAndReturn();
  const before = client.texts('tries');
  // A refusal is pushed as if the server had sent it. `blank` fills in the other fields, and the
  // page must not take these empty values for its new counts.
  client.act((player) => player.send(19315, { ...blank(19315), msg: '元宝不足' }));
  expect(client.texts('tries')).toEqual(before);
  for (const price of [50, 100]) {
    await client.wait(2000, 1000);
    await client.tap('tries_buyBtn');
    expect(client.texts('', ALERT).join()).toContain(`${price}元宝`);
    await client.tap('okBtn', ALERT);
  }
  // The third fight used up the last try. Two purchases bring 2 tries and leave 1 of the 3 that
  // can be bought.
  expect(client.texts('tries')).toEqual(['剩余挑战次数 : 2', '剩余可购买次数 : 1']);
});

test('arrows that are missing are offered at their price, and enough of them bring a dot', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await client.open(new SwingGiftArrowUi(3101));
  await client.tap('shootBtn');
  await client.wait(6000, 500);
  // What was hit is remembered, so that it can be found again on the field, where one hook now
  // marks it.
  const hit = goodsIn(REWARDS, 'goodsGroup');
  ViewMgr.gInst().closeAllView();
  expect([hit.length, goodsIn('stage', 'field')]).toEqual([1, expect.arrayContaining(hit)]);
  expect(findAll({ scope: 'stage', path: 'field_gouGroup' })).toHaveLength(1);
  // The first hire was free, so the price is to be read.
  await client.wait(2000, 500);
  // A shot takes 16 arrows. With 4 in the bag 12 are missing, and just these are offered, for 120.
  client.command(`获得物品 ${Ticket.BASE_ID_ARROW} 4`);
  await client.tap('shootBtn');
  expect(client.texts('', 'aletNormalUi').join()).toContain('是否花费120元宝购买12个雕翎箭');
  const hasDot = () => CalendarCtrl.gInst().hubs[EEnterType.swing].getRedById(3101);
  // 4 arrows are not enough for a dot. Twelve more make exactly 16, which is the edge at which it
  // must appear.
  expect(hasDot()).toBe(false);
  client.command(`获得物品 ${Ticket.BASE_ID_ARROW} 12`);
  expect(hasDot()).toBe(true);

  ViewMgr.gInst().closeAllView();
  client.command(`获得物品 ${Ticket.BASE_ID_ARROW} 5000`);
  // With the free one these make nine shots, after which nothing is left to hit. The page then
  // says that the round is over, and the hub no longer lists it.
  for (let hire = 0; hire < 8; hire++) NetMgr.gInst().sendMsg(19086);
  await client.wait(6000, 500);
  const isListed = CalendarCtrl.gInst().hubs[EEnterType.swing].getStatusById(3101);
  expect([client.texts('shootBtn'), isListed]).toEqual([['本期完结'], false]);
});

test('the help shop has a dot while its points buy something', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 60', '获得非绑元宝 9');
  await client.show(LIMITED);
  await client.tap({ path: 'tabList', text: '互助商店' }, LIMITED);
  expect(client.redTabs(LIMITED)).toContain('互助商店');
  // Of the day's 30 points the first ware takes 20, and the second all.
  expect(count(LIMITED, 'rowList_exchangeBtn_redDot')).toBe(2);
  // The second ware takes the whole 30 points, so the tab and both wares must lose their dots
  // together.
  await client.tap('rowList_item2_exchangeBtn', LIMITED);
  await client.tap('okBtn', 'shopBatchBuyUi');
  expect(client.texts('moneyBar', LIMITED)).toEqual(['0']);
  expect([client.redTabs(LIMITED).includes('互助商店'), count(LIMITED, 'rowList_exchangeBtn_redDot')]).toEqual([
    false,
    0,
  ]);
  client.command(`获得物品 ${BASE_ID_HELP} 30`);
  // Another phone spends some of it.
  player.send(19097, { id: player.request(19096, { activity_id: 4601 }).list[0]?.id ?? 0, num: 1 });
  // The answers to the other phone are thrown away before the client reads them. Its page goes on
  // showing the old count and points, which is the state under test.
  player.inbox = [];
  ViewMgr.gInst().closeExceptPointView(LIMITED);
  await client.wait(1000, 500);
  await client.tap('rowList_item1_exchangeBtn', LIMITED);
  await client.tap('okBtn', 'shopBatchBuyUi');
  // Of the 30 points the other phone spent 20 on the first ware, so the 10 that are left do not
  // pay for a second one. The refused purchase must still bring the row up to date.
  expect(client.texts('rowList_noteLabel', LIMITED)[0]).toBe('今日剩余：1');
  client.command(`获得物品 ${BASE_ID_HELP} 90`);
  const dots = count(LIMITED, 'rowList_exchangeBtn_redDot');
  await client.tap('rowList_item1_exchangeBtn', LIMITED);
  await client.tap('okBtn', 'shopBatchBuyUi');
  // The last piece is bought here. The points that remain would pay for more, so the dot has to go
  // because the ware is sold out, not for want of points.
  expect(count(LIMITED, 'rowList_exchangeBtn_redDot'), 'when it is sold out').toBe(dots - 1);
});

test('a hero who has come as often as he can is not wished for again', async () => {
  const WISHES = 'pjSetsWishUi';
  const server = new TestServer();
  // 130 tickets pay for the thirteen draws of ten below, four before the first look and nine
  // before the second.
  const player = server.enter('tester', '设等级 140', `获得物品 ${Ticket.BASE_ID_PJSETS_ID} 130`);
  const base_id = player.request(30607).wish_show_list[1]?.base_id ?? 0;
  // The second hero of the list is wished for, so the second label in the window is the one that
  // must count up.
  player.send(30608, { base_id });
  const client = new TestClient(server.enter());
  for (const [times, tens] of [4, 9].entries()) {
    for (let ten = 0; ten < tens; ten++) NetMgr.gInst().sendMsg(30609, { times: 10 });
    await client.wait(100);
    await client.show(WISHES);
    // The index of the round gives the count: 1/2 after the first draws and 2/2 after the second.
    // The neighbours must stay at 0/2.
    expect(client.texts('heroes_tick', WISHES).slice(0, 3)).toEqual(['0/2', `${times + 1}/2`, '0/2']);
  }
  await client.tap('heroes_item2_tick', WISHES);
  await client.tap('okBtn', WISHES);
  // The second hero has come twice and cannot be wished for again, so the window stays open for
  // another choice. With the third hero it closes.
  expect(ViewMgr.gInst().viewIsVisible(WISHES)).toBe(true);
  await client.tap('heroes_item3_tick', WISHES);
  await client.tap('okBtn', WISHES);
  expect(ViewMgr.gInst().viewIsVisible(WISHES)).toBe(false);
});

test('a custom gift that is free is given for what was chosen, and its dot goes', async () => {
  const CHOICE = 'dzlbSelUi';
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await client.show(GIFTS);
  await client.tap({ path: 'tabList', text: '私人定制' }, GIFTS);
  expect(client.redTabs(GIFTS)).toContain('私人定制');
  // Two slots of the free gift are to be chosen, the third and the fourth. The other slots are
  // fixed and have no mark to add something.
  expect(count(GIFTS, 'gifts_item1_slots_addBtn')).toBe(2);
  await client.tap('gifts_item1_slots_item3', GIFTS);
  await client.tap('options_item1_box', CHOICE);
  // A choice that is cancelled must leave the slot empty. The next round would otherwise count one
  // mark less in the window.
  await client.tap('cancelBtn', CHOICE);
  for (const grid of [3, 4]) {
    await client.tap(`gifts_item1_slots_item${grid}`, GIFTS);
    // The tapped slot is the one that is selected. For the third slot 5 − 3 = 2 places are still
    // empty, for the fourth just one, since the third was filled in the round before.
    expect([count(CHOICE, 'grids_selection'), count(CHOICE, 'grids_addBtn')]).toEqual([1, 5 - grid]);
    await client.tap('options_item2_box', CHOICE);
    await client.tap('okBtn', CHOICE);
  }
  // A filled slot shows that it can be exchanged instead of the mark to add something.
  expect(count(GIFTS, 'gifts_item1_slots_exchange')).toBe(2);
  await takeGoods(client, GIFTS, 'gifts_item1_buyBtn');
  expect(client.texts('', REWARDS)).toEqual(expect.arrayContaining(['洛阳铲', '神兵精铁']));
  expect(client.texts('gifts', GIFTS).join(' ')).toBe(
    '见面薄礼 30 3 6 6.0万 限购：1/1 已售完 随心礼包 300 限购：0/3 30元 称心礼包 680 限购：0/3 68元 如意礼包 1280 限购：0/3 128元',
  );
  expect(client.redTabs(GIFTS)).not.toContain('私人定制');
  // A gift that is sold out can no longer be changed, so both marks must be gone.
  expect(['addBtn', 'exchange'].map((part) => count(GIFTS, `gifts_item1_slots_${part}`))).toEqual([0, 0]);
  await openTab(client, GIFTS, '私人定制');
  // On the new visit the sold-out gift has gone to the end. The second gift is from here on the
  // one for 68元, which the taps below rely on.
  expect(client.texts('gifts_nameLab', GIFTS)[0]).toBe('随心礼包');
  // Opens the window from the gift's second slot, but then goes through the three places in the
  // window itself, with a different option for each.
  const fill = async () => {
    await client.tap('gifts_item2_slots_item2', GIFTS);
    for (const grid of [1, 2, 3]) {
      await client.tap(`grids_item${grid}`, CHOICE);
      await client.tap(`options_item${grid}_box`, CHOICE);
    }
  };
  await fill();
  // An OK that achieves nothing must not block the window. The choice is made once more and then
  // accepted.
  await tapInVain(client, GIFTS, 'okBtn', CHOICE);
  await fill();
  await client.tap('okBtn', CHOICE);
  await client.tap('gifts_item2_buyBtn', GIFTS);
  ViewMgr.gInst().closeExceptPointView(GIFTS);
  // Just the gift that was bought may count up. The one before it stays at 0/3.
  expect(client.texts('gifts_price', GIFTS).slice(0, 4)).toEqual(['限购：0/3', '30元', '限购：1/3', '68元']);
});

test('a goal leads to where it is reached', async () => {
  // These activities are not all open from the start. Without them the tabs of the table could not
  // be tapped.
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
    await client.show(hub);
    await client.tap({ path: 'tabList', text: tab }, hub);
    // The path names no row, so it is the button of a row whose goal is not reached yet. A reached
    // goal would offer to claim instead.
    await client.tap('rows_goBtn', hub);
    expect(ViewMgr.gInst().viewIsVisible(view), tab).toBe(true);
  }
});

test("the year beast's slot shows its own buff, and is emptied again", async () => {
  const [VIEW, BUFFS] = ['actBsUi', 'actBsBf'] as const;
  const client = new TestClient(new TestServer().enter('veteran'));
  expect(hasCityDot(EActivityId.actBs)).toBe(true);
  await client.show(VIEW);
  await client.tap('slots_item2_skill', VIEW);
  // Puts the third buff into the second slot. The later texts show what a second pick of the same
  // buff does: it takes the buff out again.
  await client.tap('buffs_item3_pickBtn', BUFFS);
  await client.tap('slots_item2_skill', VIEW);
  expect(client.texts('buffs_pickBtn', BUFFS)).toEqual(['确认选择', '确认选择', '取消选择']);
  await client.tap('buffs_item3_pickBtn', BUFFS);
  expect(client.texts('buffs_pickBtn', BUFFS)).toEqual(['确认选择', '确认选择', '确认选择']);
  await client.wait(1000);
  await client.tap('buffs_item3_pickBtn', BUFFS);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  // The difficulty is the level of the buff that was picked, so the third one makes it 3.
  expect(client.texts('buffLab', VIEW)).toEqual(['本场难度：3']);
  // The slot has a button of its own to empty it, the second way beside the window. The difficulty
  // must fall back to 0.
  await client.tap('slots_item2_cancelBtn', VIEW);
  expect([client.texts('buffLab', VIEW), client.texts('slots', VIEW)]).toEqual([
    ['本场难度：0'],
    ['未选择', '未选择', '难度2解锁'],
  ]);
});

test('after the first gift for time online the second is waited for', async () => {
  const server = new TestServer();
  const player = server.enter();
  // Three steps of 50 seconds, with a message after each, make 150 seconds online. The first gift
  // needs two minutes and is due, the second needs five and is not.
  for (let minutes = 0; minutes < 3; minutes++) {
    server.advance(50);
    player.send(30110);
  }
  const client = new TestClient(server.enter());
  const goal = new Container();
  // The entry is tested on its own, without the city around it. `goal` stands for what is laid out
  // below the entry.
  const entry = stage.addChild(new OnlineGiftEntry(goal));
  const entryShows = () => [
    client.texts('createGiftGroup').join(' '),
    findAll({ scope: 'stage', path: 'redImg' }).length,
  ];
  await client.show('createGiftUi');
  expect(client.texts('', 'createGiftUi')).toEqual(expect.arrayContaining(['2分钟', '5分钟', '10分钟']));
  expect(entryShows()).toEqual(['1.0万 在线奖励 可领取', 1]);
  const tabDot = vi.spyOn(HangupCtrl.gInst(), 'setHgRedVisible');
  await takeGoods(client, 'createGiftUi', 'gifts_item1');
  expect(tabDot).toHaveBeenLastCalledWith(EHgRedType.online, false);
  // Five minutes are 300 seconds, and 150 of them have passed. That leaves 2:30, which has already
  // begun to run down when it is read.
  expect(client.texts('timeLab', 'createGiftUi').join()).toMatch(/00:02:2\d/);
  expect(entryShows()).toEqual([expect.stringMatching(/^5000 在线奖励 00:02:2\d/), 0]);
  // While the entry is shown, `goal` keeps below it. When the entry is gone at the end, `goal`
  // takes its place, and both have the same height.
  expect(goal.y).toBeGreaterThan(entry.y);
  // The dot comes wherever the player is.
  ViewMgr.gInst().closeAllView();
  // The missing 150 seconds pass on the client, with no window open. The dot must come from a
  // clock of its own and not from the page.
  await client.wait(150_000, 10_000);
  expect(tabDot).toHaveBeenLastCalledWith(EHgRedType.online, true);
  // The server's clock is moved by the same 150 seconds, so that it agrees that the second gift is
  // due.
  for (let minutes = 0; minutes < 3; minutes++) {
    server.advance(50);
    NetMgr.gInst().sendMsg(30110);
  }
  await client.show('createGiftUi');
  await client.tap('gifts_item2', 'createGiftUi');
  // The third gift needs ten minutes. Five have passed, so the countdown begins at five and shows
  // four and some seconds.
  expect(entryShows()).toEqual([expect.stringMatching(/^2 在线奖励 00:04/), 0]);
  const [last, ...others] = onlineGifts.rows().toReversed();
  client.act((self) => {
    // Says that every gift but the last has been taken, without waiting for the hours to pass. The
    // message after it then reports the last one as taken.
    self.send(30110, { ...blank(30110), reward_id_list: others.map(({ id }) => ({ id })) });
    self.send(30111, { ...DONE, ol_gift_id: last?.id ?? 0 });
  });
  expect([ViewMgr.gInst().viewIsVisible('createGiftUi'), entry.visible, goal.y === entry.y]).toEqual([
    false,
    false,
    true,
  ]);
  // The stage is shared by the whole module, so the entry would otherwise still be there for the
  // next tests.
  entry.destroy();
});

test('the shops and the lists of the activities tell what their server knows', async () => {
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 60', '开启活动 2002');
  const sees = async (view: ViewId, ...texts: string[]) => {
    await client.show(view);
    expect(client.texts('', view)).toEqual(expect.arrayContaining(texts));
  };
  await sees('hyBsShopUi', '限购：0/10');
  await sees('midAutumnActivityShopMainUi', '限购：0/10');
  // The role is level 60, so the ware that asks for this level must not be marked as locked.
  expect(client.texts('', 'midAutumnActivityShopMainUi')).not.toContain('60级可购');
  await sees('sdgcRewUi', '尚未选择', '2/2', '8/8');
  await sees('taxesLevyUi', '18000', '36000', '108000');
  // No texts are named here, because the countdown changes with the time and is matched by a
  // pattern below.
  await sees('propitiousActivityLuckyBagUi');
  expect(client.texts('timeLab', 'propitiousActivityLuckyBagUi').join()).toMatch(/抢福袋倒计时 {2}02:59:/);
});

test('each activity that the calendar brings to a hub has its tab there', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '设等级 160');
  // The spy lets the tips through and just records them. One of them, `ACTIVITY_ENDED`, is the
  // sign that a hub has no page for an activity.
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips');
  const { hubs } = CalendarCtrl.gInst();
  for (const [entrance, view] of [
    [EEnterType.swing, GIFTS],
    [EEnterType.midm, FESTIVAL],
    [EEnterType.propi, LUCK],
  ] as const) {
    // The rest is never on the schedule.
    const rows = activityRows.rows().filter((row) => row.entrance === entrance && row.first_day < 1000);
    for (const { activity_id, unique_id } of rows) {
      client.command(`开启活动 ${unique_id}`);
      // The hub is left open between the rows, so an activity that begins while it is shown must
      // get its tab as well.
      if (!ViewMgr.gInst().viewIsVisible(view)) await client.show(view);
      // Asks the hub for the page in the way a link does. The activity's id is added to the check
      // below, so that a failure names it.
      hubs[entrance].sendEvent('visit', activity_id);
      expect(tips, `${activity_id}`).not.toHaveBeenCalledWith(ACTIVITY_ENDED);
    }
  }
  tips.mockRestore();
});

/** By hub, what has a dot. */
const dots = () =>
  [...Object.values(CalendarCtrl.gInst().hubs), DesenoActivityCtrl.gInst().hub].map((hub) =>
    [...Array(6000).keys()].filter((id) => hub.getRedById(id)),
  );

test('midnight brings back the dots of what is free each day', async () => {
  const server = new TestServer();
  const client = new TestClient(server.enter('veteran'), '开启活动 2002', '开启活动 3601', '开启活动 2801');
  const net = NetMgr.gInst();
  net.sendMsg(19146, { day: 1 });
  // Uses up what is free on the first day, one of each draw. A dot that is still there afterwards
  // belongs to something else and is kept in `before`.
  for (const id of [19056, 19037, 19079, 19382, 30612, 19308] as const) net.sendMsg(id, { times: 1 });
  net.sendMsg(19098);
  await client.wait(100);
  const before = dots();
  server.advance(DAY);
  net.sendMsg(10010);
  await client.wait(100);
  // The points of the help shop have no activity id of their own. Their dot is listed under 0,
  // which `dots` covers since it tries the ids from 0 to 5999.
  const HELP_POINTS = 0;
  // For each hub just the ids that had no dot before midnight are compared. The last list is that
  // of the limited hub, which `dots` puts behind those of the calendar.
  expect(dots().map((ids, hub) => ids.filter((id) => !before[hub]?.includes(id)))).toEqual([
    [1101, 2801, 3601],
    [1801, 2002],
    [],
    [HELP_POINTS, tabType.charger],
  ]);
});

/** A link, or an activity whose prize is sought. */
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

test('each link leads to its own page', async () => {
  const opened = [7, 123, 1101, 1601, 2002, 2701, 2801, 3201, 3501, 3601, 4601, 5102].map((id) => `开启活动 ${id}`);
  const client = new TestClient(new TestServer().enter('veteran'), '设等级 140', ...opened);
  for (const [link, view, text] of LINKS) {
    // Without this a text of the window before could satisfy the next link.
    ViewMgr.gInst().closeAllView();
    // A number is turned into a place by `pageOf`, which takes a list of activities. A name is
    // already a place.
    openPlace(typeof link === 'number' ? pageOf([link]) : link);
    await client.wait(500);
    expect(client.texts('', view), `${link}`).toContainEqual(expect.stringContaining(text));
  }
  // A link holds for once.
  await client.show(LIMITED);
  // A plain visit must not lead to the page of the last link again, but to the tab that the hub
  // opens by itself.
  expect(client.texts('', LIMITED)).toContain('雪中送炭');
  const EXP = 1;
  // A place can carry a refusal. Activity 5 yields no such item, so the player is to be told so
  // instead of being led to its page.
  expect(pageOf([5], EXP).refusal?.()).toBe('暂无活动产出该道具');
});

/** Which of these boxes are ticked, from 0. */
const ticked = (scope: ViewId, path: string) =>
  findAll({ scope, path }).flatMap((box, at) => ((box as CheckBox).selected ? at : []));

// Follows a choice from the window to the page. The boxes, the showcase and the frames must agree
// on the same order of the jades.
test('the jades that are wished for are those that were ticked', async () => {
  const WISHES = 'tgysActWishUi';
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await client.show(WISHES);
  await client.tap('libraries_item1_jades_item2_tick', WISHES);
  await client.tap('libraries_item2_jades_item3_tick', WISHES);
  await client.tap('okBtn', WISHES);
  await client.show(WISHES);
  // The ticks are counted through all libraries from 0. The second jade of the first library is 1,
  // and the third of the second library is 4 + 2 = 6, since the first holds four.
  expect(ticked(WISHES, 'jades_tick')).toEqual([1, 6]);
  const jades = goodsIn(WISHES, 'libraries');
  await openTab(client, LIMITED, '天工玉石');
  expect([jades.length, goodsIn(LIMITED, 'showcase')]).toEqual([8, jades]);
  // The frames are named from 1, so the ticks at 1 and 6 are seen on `jade2` and `jade7`.
  const framed = Array.from({ length: 8 }, (_, at) => count(LIMITED, `jade${at + 1}_selectImg`));
  expect(framed).toEqual([0, 1, 0, 0, 0, 0, 1, 0]);
});

test('when its run has ended, a shop can still be reached until it closes', async () => {
  // Activity 7 is opened beside the exchange that is already running. Two runs of the same shop
  // exist from here on, and the later steps check that they are not mixed up.
  const client = new TestClient(new TestServer().enter('veteran'), '设等级 140', '开启活动 4201', '开启活动 7');
  for (const [activity, hub, tab, button, shop] of [
    [2201, FESTIVAL, '瑞兽良缘', 'shopBtn', 'propitiousActivityShopMain'],
    [4201, GIFTS, '讨伐董卓', 'shopBtn', 'hyBsShopUi'],
    [7, LIMITED, '限时兑换', 'goBtn', 'cycleExchangeShopUi'],
  ] as const) {
    // Ends the run, but not yet the time in which its shop is open. The tab must still be there to
    // be tapped.
    client.command(`结束活动 ${activity}`);
    await client.show(hub);
    await client.tap({ path: 'tabList', text: tab }, hub);
    if (hub === LIMITED) expect(client.texts('timeLab', hub)).toEqual(['商店剩余时间：1天23小时']);
    // The page of the exchange has four of its wares.
    const samples = hub === LIMITED ? [1, 2, 3, 4].map((item) => goodsIn(hub, `item${item}`).join()) : [];
    await client.tap(button, hub);
    expect(client.texts('goodsList', shop), tab).not.toEqual([]);
    // The first word names the goods and the rest is the amount, so a sample matches its ware even
    // if the two show different amounts.
    const sold = goodsIn(shop, 'goodsList').map((goods) => goods.split(' ')[0]);
    // Four different samples are expected on the page of the exchange. For the other shops the
    // list is empty, and both checks hold trivially.
    expect(new Set(samples).size).toBe(samples.length);
    expect(samples.filter((goods) => !sold.includes(goods.split(' ')[0]))).toEqual([]);
  }
  ViewMgr.gInst().closeAllView();
  openPlace('cycleShop');
  await client.wait(500);
  expect(client.texts('goodsList_item1', 'cycleExchangeShopUi'), 'of the exchange that runs').toContain('招贤令');
  const wares = client.texts('', 'cycleExchangeShopUi');
  // Asks for the data of the run that has ended. The reply reaches the open shop too, which must
  // not show these wares in place of its own.
  NetMgr.gInst().sendMsg(19024, { activity_id: 7 });
  await client.wait(100);
  expect(client.texts('', 'cycleExchangeShopUi'), 'after news of the other').toEqual(wares);
  ViewMgr.gInst().closeAllView();
  // Now the other exchange has ended as well. The link has to fall back on a shop that is still
  // open for spending.
  client.command('结束活动 103');
  openPlace('cycleShop');
  await client.wait(500);
  expect(client.texts('goodsList', 'cycleExchangeShopUi'), 'when none runs').not.toEqual([]);
  ViewMgr.gInst().closeAllView();
  openPlace('luckBeast');
  await client.wait(500);
  expect(client.texts('goodsList', 'propitiousActivityShopMain')).not.toEqual([]);
  client.command('结束活动 3401');
  openPlace('yearBeast');
  await client.wait(500);
  // The year beast stays reachable after its run, but says that the results are being settled.
  expect(client.texts('timeLab', 'actBsUi')).toEqual(['结算中']);
});

/** What a button of a page leads to. */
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

test("each button leads to its own window, and each page's rules are its own", async () => {
  const opened = [2002, 2503, 2801, 3201, 3601, 4301, 1501, 2401].map((id) => `开启活动 ${id}`);
  const client = new TestClient(new TestServer().enter('veteran'), '设等级 140', ...opened);
  for (const [view, tab, button, window, text] of BUTTONS) {
    // The windows of the button before are closed, so that their texts cannot be found in this
    // round. The view itself stays, and rows for the same view need not open it again.
    ViewMgr.gInst().closeExceptPointView(view);
    if (!ViewMgr.gInst().viewIsVisible(view)) await client.show(view);
    // An empty tab stands for a window without tabs, whose button is tapped directly.
    if (tab) await client.tap({ path: 'tabList', text: tab }, view);
    await client.tap(button, view);
    expect(client.texts('', window), `${tab} ${button}`).toContainEqual(expect.stringContaining(text));
  }

  // From here on it is about the sample fights. The replacement keeps them from being played, so
  // the loop can go straight from page to page.
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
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
    if (tab) await client.tap({ path: 'tabList', text: tab }, view);
    // Rows with two entries leave out the button and get `recordBtn`, so just the first row names
    // another.
    await client.tap(button, view);
  }
  // The samples are named by their heroes, or count from 1.
  expect(watch.mock.calls.map(([record]) => record.dataNum)).toEqual([
    24405020, 205070, 305060, 205030, 205130, 13040020, 13040020, 1, 2, 1,
  ]);
  watch.mockRestore();
});

/** A contest, its board, and what is done there. */
const CONTEST_BOARDS = [
  ['征收达人', 'taxLevy', 5, 'rankTaxesUi', '征收次数'],
  ['速战速决', 'quickIdle', 3, 'rankQuickUi', '速战次数'],
  ['游历天下', 'travel', 2, 'rankTravelUi', '游历次数'],
  ['单骑救主', 'mazeFight', 1, 'rankFireUi', '通关积分'],
  ['皇陵探秘', 'tombClear', 1, 'rankMaoXianUi', '探索度'],
] as const;

test('a contest leads to its own board, and to the rewards of the rank that is held there', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 1401', '开启活动 1501', '开启活动 2401');
  const REWARDS = 'rankRwUi';
  const ranks: string[] = [];
  for (const [tab, deed, times, board, caption] of CONTEST_BOARDS) {
    // The deed gives the player a place on the board. Without it there would be no rank to read.
    client.act((player) => did(player, deed, times));
    await openTab(client, LIMITED, tab);
    await client.tap('awardBtn', LIMITED);
    const texts = client.texts('', REWARDS);
    // Cuts out the player's own line: the rank stands one text before the caption, the prizes
    // follow, and the last text of the window is left out.
    ranks.push(texts.slice(texts.indexOf('保持排名可获得') - 1, -1).join(' '));
    ViewMgr.gInst().closeExceptPointView(LIMITED);
    // The rewards and the board open from neighbouring buttons. The check below makes sure that
    // this one does not bring back the rewards.
    await client.tap('rankBtn', LIMITED);
    expect(client.texts('', board)).toContainEqual(expect.stringContaining(caption));
    expect(ViewMgr.gInst().viewIsVisible(REWARDS)).toBe(false);
  }
  expect(ranks).toEqual([
    '3 保持排名可获得 600 30 40.0万',
    '8 保持排名可获得 400 20 2 18.0万',
    '5 保持排名可获得 400 20 2 6',
    '6 保持排名可获得 400 20 2 600',
    '1 保持排名可获得 1000 50 2 10',
  ]);
});

test('a pack is counted on its own row when it is bought, and goes to the end when it is sold out', async () => {
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 60',
    '开启活动 3901',
    '开启活动 802',
    '开启活动 2701',
  );
  // Closes the window with the goods and lets two seconds pass, so that the next purchase starts
  // from a quiet page.
  const buy = async (view: ViewId, button: string) => {
    await takeGoods(client, view, button);
    ViewMgr.gInst().closeExceptPointView(view);
    await client.wait(2000, 500);
  };
  await openTab(client, LIMITED, '礼包抢购');
  await buy(LIMITED, 'packs_item1_buyBtn');
  // Two pieces are the week's limit of this pack, so the second purchase sells it out. The first
  // pack is bought once and keeps one piece.
  for (let times = 0; times < 2; times++) await buy(LIMITED, 'packs_item2_buyBtn');
  // Reads four labels of the first two rows, so a count that lands on the wrong row shows up, as
  // does a changed order.
  const firstPacks = () =>
    ['nameLab', 'noteLab', 'flagLab', 'buyBtn'].map((part) => client.texts(`packs_${part}`, LIMITED).slice(0, 2));
  expect(firstPacks()).toEqual([
    ['招贤纳士礼', '厉兵秣马礼'],
    ['每周限购2个（1/2）', '每周限购2个（2/2）'],
    ['价值：120元', '价值：272元'],
    ['30元', '已售完'],
  ]);
  // While the page stays open, the sold-out pack keeps its place and says 已售完. Just a new visit
  // moves it away, and the next pack comes up.
  await openTab(client, LIMITED, '礼包抢购');
  expect(firstPacks()).toEqual([
    ['招贤纳士礼', '兵强马壮礼'],
    ['每周限购2个（1/2）', '每周限购3个（0/3）'],
    ['价值：120元', '价值：512元'],
    ['30元', '128元'],
  ]);

  await openTab(client, GIFTS, '军需集市');
  // One piece of the second ware takes its count to 2, while its neighbours keep theirs.
  await buy(GIFTS, 'packs_item2_buyBtn');
  expect(client.texts('packs_price', GIFTS).slice(0, 6)).toEqual([
    '剩余：3',
    '6元',
    '剩余：2',
    '30元',
    '剩余：5',
    '128元',
  ]);
  await openTab(client, GIFTS, '珍奇宝阁');
  // Three purchases use up the first ware. It shows 剩余：0 and stays first, as the page has not been
  // opened again.
  for (let times = 0; times < 3; times++) await buy(GIFTS, 'packs_item1_buyBtn');
  expect(client.texts('packs_price', GIFTS).slice(0, 4)).toEqual(['剩余：0', '已售完', '剩余：3', '30元']);

  await client.show('limitDiscountUi');
  await buy('limitDiscountUi', 'packs_item2_buyBtn');
  // One of the three offers is bought. The others can still be had, so the button must stay in the
  // city.
  expect(isInCity(EActivityId.jingShop)).toBe(true);
  expect([client.texts('packs_flagLab', 'limitDiscountUi'), client.texts('packs_price', 'limitDiscountUi')]).toEqual([
    ['价值5元', '价值30元', '价值150元'],
    ['限购：0/1次', '1 元抢购', '限购：1/1次', '已购买', '限购：0/1次', '30 元抢购'],
  ]);
});

test('on Sunday: the gift of the day, and a charge that goes on from where it stood', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60', '模拟后台充值 3');
  // The server begins on Monday, 5 January 2026, so six days later it is Sunday, the second of the
  // three gift days.
  server.advance(6 * DAY);
  const client = new TestClient(server.enter());
  await openTab(client, LIMITED, '周末福利');
  const texts = (...parts: string[]) => parts.map((part) => client.texts(part, LIMITED));
  expect(texts('dateLab', 'gifts_dayLab', 'gifts_getBtn')).toEqual([
    ['活动时间:2026-01-10-2026-01-12'],
    ['周六好礼', '周日好礼', '周一好礼'],
    ['已过期', '领取', '领取'],
  ]);
  // The mark for today has to stand directly behind the name of Sunday's gift. Its place is
  // compared because the same text under another day would be wrong.
  expect(client.texts('gifts', LIMITED).indexOf('今日可领')).toBe(
    client.texts('gifts', LIMITED).indexOf('周日好礼') + 1,
  );
  await takeGoods(client, LIMITED, 'gifts_item2_getBtn');
  ViewMgr.gInst().closeExceptPointView(LIMITED);
  // Both of its goods are ticked off.
  const flags = ['gifts_item2_getFlagGroup', 'gifts_overdueGroup'].map((path) => count(LIMITED, path));
  // The first 2 are the ticks on the goods that were taken, the second 2 the goods of Saturday,
  // which are overdue.
  expect([...texts('gifts_getBtn'), flags]).toEqual([
    ['已过期', '已领取', '领取'],
    [2, 2],
  ]);
  await openTab(client, LIMITED, '连充好礼');
  expect(count(LIMITED, 'targets_getFlagGroup')).toBe(0);
  // The charge of the first day still counts on the seventh. The days without a charge do not
  // reset it, so the next goals are 2 and 3 days away, counted from one.
  expect(texts('rows_gainBtn', 'rows_goBtn', 'rows_noteLab')).toEqual([
    ['领取'],
    ['充值'],
    ['再充2天开启', '再充3天开启'],
  ]);
  await openTab(client, LIMITED, '积天豪礼');
  expect(client.texts('rows_titleLab', LIMITED).slice(0, 2)).toEqual([
    '累计充值1天可领（1/1）',
    '累计充值2天可领（0/1）',
  ]);
});

test("the hero that is wished for stands on the draw's page, and among its odds", async () => {
  const AWARDS = 'godAnimalLottoShootUpAwardInfoUi';
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  // Reads the first class of the odds and closes the window again, so that the next taps reach the
  // page.
  const featured = async () => {
    await client.tap('awardBtn', LIMITED);
    const texts = client.texts('classList_item1', AWARDS);
    ViewMgr.gInst().closeExceptPointView(LIMITED);
    return texts;
  };
  await openTab(client, LIMITED, '点将台');
  const terrace = () => [
    ...client.texts('noWish', LIMITED),
    ...client.texts('wishLab', LIMITED),
    count(LIMITED, 'figure'),
  ];
  expect(new Set(goodsIn(LIMITED, 'showcase')).size).toBe(8);
  // Before a wish the place is empty and the 2 % go to random shards. Afterwards the label 虚位以待 is
  // gone, a figure stands there, and the same 2 % go to the hero.
  expect([terrace(), await featured()]).toEqual([
    ['虚位以待', '选择心愿武将', 0],
    ['心愿武将', '5星随机碎片', '2%'],
  ]);
  await client.tap('wishBtn', LIMITED);
  await client.tap('heroes_item3_tick', 'pjSetsWishUi');
  // The third box counts as 2, since `ticked` counts from 0.
  expect(ticked('pjSetsWishUi', 'heroes_tick')).toEqual([2]);
  await client.tap('okBtn', 'pjSetsWishUi');
  expect([terrace(), await featured()]).toEqual([
    ['心愿武将：关羽', 1],
    ['心愿武将', '关羽', '2%'],
  ]);
});

/** The classes of an event draw, with their odds. */
// biome-ignore format: a table
const CLASSES: [hub: Hub, tab: string, ViewId, ...classes: string[]][] = [
  [LIMITED, '伯乐相马', 'godAnimalLottoShootUpAwardInfoUi', 'UP战马', '赤兔、的卢', '0.8%', '橙色战马', '3.2%', 'UP战马碎片', '12%', '紫色战马', '24%', '养成材料', '60%'],
  [GIFTS, '限时招募', 'swingGiftHeroRecruitAwardInfoUi', '5星 UP!', '刘备', '1%', '5星 UP!', '关羽', '1%', '5星 UP!', '张飞', '1%', '5星', '其他5星', '2%', '4星', '4星武将', '35%', '3星', '3星武将', '60%'],
  [GIFTS, '新将招募', 'swingGiftHeroRecruitAwardInfoUi', '新将', '关银屏', '1.5%', '新将碎片', '8.5%', '5星碎片', '15%', '4星碎片', '30%', '养成资源', '45%'],
  [GIFTS, '神器宝阁', 'godAnimalLottoShootUpAwardInfoUi', '上古神器', '轩辕剑', '1%', '传说神器', '19%', '稀有神器', '30%', '养成资源', '50%'],
];

/**
 * Just these two draws limit how often gold may pay. One piece of the limit is gone in each,
 * because the first of the two draws was free.
 */
const GOLD_DRAWS: Record<string, string[]> = { 伯乐相马: ['元宝次数：49/50'], 新将招募: ['元宝次数：29/30'] };

test('a draw tells the odds of each class, and for how long', async () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 140', '开启活动 2801', '获得非绑元宝 9000');
  // The first one is free.
  for (const draw of [19079, 19079, 30612, 30612] as const) player.send(draw, { times: 1 });
  const client = new TestClient(server.enter());
  const realms: string[][] = [];
  const featured: string[] = [];
  for (const [hub, tab, view, ...classes] of CLASSES) {
    await openTab(client, hub, tab);
    // Collected for the comparison after the loop: a draw of heroes shows the realm of each
    // featured hero, while the draws of horses and artifacts show none.
    realms.push(pictures(hub, 'zyImg'));
    expect(client.texts('goldLab', hub)).toEqual(GOLD_DRAWS[tab] ?? []);
    await client.tap('awardBtn', hub);
    // The whole list is compared, not just parts of it, so a class that is missing or doubled
    // fails. The percentages of each draw add up to 100.
    expect(client.texts('classList', view), tab).toEqual(classes);
    featured.push(client.texts('featured_nameLabel', view).join('、'));
    expect(client.texts('contentLab', view).join(), tab).toMatch(/[1-9].*次/);
    // The odds hold from the first day of the run to its last. The draws do not all run equally
    // long, hence the two possible ends.
    expect(client.texts('timeLab', view).join()).toMatch(/^概率有效期：2026-01-05~2026-01-1[25]$/);
  }
  expect(featured).toEqual(['赤兔、的卢', '刘备、关羽、张飞', '关银屏', '轩辕剑']);
  // Of the heroes that are featured.
  const SHU = 'sys_icon_zy2';
  expect(realms).toEqual([[], [SHU, SHU, SHU], [SHU], []]);

  client.command(give(Ticket.BASE_ID_HERO_RECRUIT_ID));
  await openTab(client, GIFTS, '限时招募');
  // Replaces the preview of the heroes, which would otherwise play. The test needs just the number
  // of heroes that it gets.
  const previews = vi.spyOn(HeroCtrl.gInst().previews, 'sPrevLs').mockReturnValue(undefined);
  for (const button of ['ten_btn', 'once_btn']) {
    await client.tap(button, GIFTS);
    await client.wait(6000, 500);
    ViewMgr.gInst().closeExceptPointView(GIFTS);
  }
  // Each shows the best of its own heroes.
  expect(previews.mock.calls.map(([heroes]) => heroes.length)).toEqual([6, 1]);
  previews.mockRestore();
  // The bag is not really full. The server's refusal is pushed, and the client has to offer the
  // two ways to make room.
  client.act((self) => self.send(19037, { ...blank(19037), msg: HERO_BAG_FULL }));
  await client.wait(500);
  expect(client.texts('', 'aletNormalUi')).toEqual(expect.arrayContaining(['前往扩充', '前往分解']));
});

test('the second box of a draw is opened while the first still waits', async () => {
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 140',
    '开启活动 2002',
    '开启活动 2503',
    '开启活动 2801',
  );
  const asked: string[] = [];
  for (const [index, [hub, tab, ticket, draw]] of (
    [
      [GIFTS, '限时招募', Ticket.BASE_ID_HERO_RECRUIT_ID, 19037],
      [GIFTS, '新将招募', Ticket.BASE_ID_RAIN_WINE, 19079],
      [GIFTS, '神器宝阁', Ticket.BASE_ID_GODANIMAL_NUGGET, 19382],
      [LUCK, '神器宝阁', Ticket.BASE_ID_GODANIMAL_NUGGET, 19072],
      [FESTIVAL, '东汉秘宝', KIT_KEY, 19056],
      [LIMITED, '伯乐相马', Ticket.BASE_ID_CHARGER_ID, 30612],
      [LIMITED, '天工玉石', Ticket.BASE_ID_JADE_ID, 19308],
    ] as const
  ).entries()) {
    // One is free, and no two draws are made as often today.
    client.command(`获得物品 ${ticket} ${30 + Math.max(0, index - 1)}`);
    // The number of single draws is the index, so the rounds end at 30, 31 and so on up to 36
    // draws. A page that showed another draw's count would be noticed.
    for (let one = 0; one < index; one++) NetMgr.gInst().sendMsg(draw, { times: 1 });
    for (let ten = 0; ten < 3; ten++) NetMgr.gInst().sendMsg(draw, { times: 10 });
    await client.wait(100);
    await client.show(hub);
    ViewMgr.gInst().closeExceptPointView(hub);
    await client.tap({ path: 'tabList', text: tab }, hub);
    // 30 draws open the first two boxes. The second is taken first, and the dot of the first has
    // to stay.
    await client.tap('box2', hub);
    ViewMgr.gInst().closeExceptPointView(hub);
    expect(
      [1, 2, 3].map((box) => count(hub, `box${box}_redImg`)),
      `${hub} ${tab}`,
    ).toEqual([1, 0, 0]);
    // The tickets are used up.
    await client.tap('ten_btn', hub);
    // Skips the first text of the question and keeps the price and the goods that it offers for
    // gold.
    const [, price, goods] = client.texts('', 'recruitTipsUi');
    asked.push([tab, ...client.texts('capLab', hub), price, goods].join(' '));
    ViewMgr.gInst().closeExceptPointView(hub);
  }
  expect(asked).toEqual([
    '限时招募 今日次数：30/300 2000（拥有：0） 购买50000武将经验（同时附赠10次招募）',
    '新将招募 今日次数：31/300 2500（拥有：0） 购买50000武将经验（同时附赠10次招募）',
    '神器宝阁 今日次数：32/300 2000（拥有：0） 购买50000锻器石（同时附赠10次宝阁抽取次数）',
    '神器宝阁 今日次数：33/300 2000（拥有：0） 购买50000锻器石（同时附赠10次宝阁抽取次数）',
    '东汉秘宝 今日次数：34/300 2000（拥有：0） 购买50000武将经验（同时附赠10枚东汉秘宝）',
    '伯乐相马 今日次数：35/300 2000（拥有：0） 购买50000战马青草（同时附赠10次相马）',
    '天工玉石 今日次数：36/300 2000（拥有：0） 购买50000武将经验（同时附赠10次雕琢）',
  ]);
});

test('a draw of the lottery stays to be read, with what each number has won', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60', '开启活动 3601');
  server.advance(DAY);
  // The role logs in on the second day too, which earns it a number for that day's draw. The
  // advance after it makes this draw a past one.
  server.enter();
  server.advance(DAY);
  const client = new TestClient(server.enter());
  const page = () => [
    ...['timeLab', 'loopLab', 'drawTimeLab', 'gainBtn'].flatMap((part) => client.texts(part, GIFTS)),
    client.texts('tasks_stateLab', GIFTS).slice(0, 2).join(),
    client.texts('tasks_progressLab', GIFTS).length,
    count(GIFTS, 'prevBtn_redDot'),
    count(GIFTS, 'prevBtn'),
    count(GIFTS, 'nextBtn'),
  ];
  // On the third day the current draw is still open. The dot on the button back points to the
  // prize that waits in the second one, and there is no button forward.
  await openTab(client, GIFTS, '天降鸿运');
  expect(page()).toEqual([
    '活动倒计时：4天23小时',
    '第3期',
    '开奖时间：1月7日24点',
    '暂未开奖',
    '等待开奖',
    4,
    1,
    1,
    0,
  ]);
  // One draw back the first number can be claimed and the second has expired. The dot is gone,
  // since the player has reached what it pointed to.
  await client.tap('prevBtn', GIFTS);
  expect(page()).toEqual([
    '活动倒计时：4天23小时',
    '第2期',
    '开奖时间：1月6日24点',
    '一键领取',
    '可领取,已过期',
    3,
    0,
    1,
    1,
  ]);
  const won = goodsIn(GIFTS, 'tasks_item1');
  await client.tap('gainBtn', GIFTS);
  await client.wait(1000, 250);
  // The goods that the row promised must be the ones that the window hands over. The length makes
  // sure that two empty lists do not pass.
  expect([won.length, goodsIn(REWARDS, 'goodsGroup')]).toEqual([2, won]);
  ViewMgr.gInst().closeExceptPointView(GIFTS);
  // The page must stay at the second draw after the claim and not jump back to the current one, so
  // that the result can be read.
  expect(page()).toEqual([
    '活动倒计时：4天23小时',
    '第2期',
    '开奖时间：1月6日24点',
    '已领取',
    '已领取,已过期',
    3,
    0,
    1,
    1,
  ]);
  await client.tap('prevBtn', GIFTS);
  // Nothing was earned for the first draw, so its numbers have expired. It is the oldest, and the
  // button back is missing.
  expect(page()).toEqual([
    '活动倒计时：4天23小时',
    '第1期',
    '开奖时间：1月5日24点',
    '已开奖',
    '已过期,已过期',
    4,
    0,
    0,
    1,
  ]);
  await client.tap('nextBtn', GIFTS);
  expect(client.texts('loopLab', GIFTS)).toEqual(['第2期']);
  await client.tap('nextBtn', GIFTS);
  expect(await client.ways(GIFTS, 'tasks_item3_goBtn')).toEqual(['recruitUi']);
});

test('the floor treasure: what can be chosen, and what is left to dig', async () => {
  // Three spades are given, just enough for the three cells that are dug below.
  const client = new TestClient(new TestServer().enter(), '设等级 60', '开启活动 3501', '获得物品 1000320 3');
  await client.open(new SdgcActUi(3501));
  // The order of the four counts is marker, choose, change, next. The start gives 1, 1, 0, 0, and
  // a chosen treasure turns this into 0, 0, 1, 0.
  const marks = () =>
    ['marker', 'chooseBtn', 'changeBtn', 'nextBtn'].map((path) => findAll({ scope: 'stage', path }).length);
  expect(marks()).toEqual([1, 1, 0, 0]);
  await client.tap('chooseBtn');
  expect(client.texts('options', 'sdgcSeUi').join(' ')).toBe(
    '5 名将令 30/30 25 5星随机碎片 5/5 招贤令 5/5 5 神器符 80级可选 50 黄忠碎片 第3层可选 5星名将自选箱 第5层可选',
  );
  await client.tap('options_item2_box', 'sdgcSeUi');
  await client.tap('okBtn', 'sdgcSeUi');
  await client.wait(3000, 100);
  // Opens the list of rewards, reads it and closes it. The labels say how many are left of how
  // many, and `parseInt` takes the number in front, so 2/2 adds 2.
  const counts = async () => {
    await client.tap('awardBtn');
    const [finals, finds] = ['finals', 'finds'].map((list) => client.texts(`${list}_leftLab`, 'sdgcRewUi'));
    ViewMgr.gInst().closeAllView();
    return [finals, finds?.reduce((sum, text) => sum + (Number.parseInt(text, 10) || 0), 0)];
  };
  expect([marks(), await counts()]).toEqual([
    [0, 0, 1, 0],
    [['1/1'], 35],
  ]);
  await client.tap('changeBtn');
  // Six treasures could be chosen at first. The window for a change leaves out the current one.
  expect(client.texts('options_noteLab', 'sdgcSeUi'), 'without the chosen one').toHaveLength(5);
  ViewMgr.gInst().closeAllView();
  for (const cell of [1, 2, 3]) {
    await client.tap(`cell${cell}`);
    await client.wait(2500, 100);
    ViewMgr.gInst().closeAllView();
  }
  // Three of 35 mounds are dug up. The field, the spades and the list of finds must agree, and 32
  // are left in both counts.
  expect([findAll({ scope: 'stage', path: 'mound' }).length, client.texts('spades'), (await counts())[1]]).toEqual([
    32,
    ['0'],
    32,
  ]);
  // The last spade is used, so a tap on a cell offers to buy some instead of digging.
  await client.tap('cell4');
  expect(client.texts('limitLab', 'shopBatchBuyUi'), 'without a spade').toEqual(['限购60个']);
  ViewMgr.gInst().closeAllView();
  await client.tap('changeBtn');
  await client.tap('options_item1_box', 'sdgcSeUi');
  // A change after digging has begun asks for confirmation, so there are two dialogs to agree to.
  for (const dialog of ['sdgcSeUi', 'sdgcSureUi'] as const) await client.tap('okBtn', dialog);
  expect(client.texts('final')).toEqual(['5']);

  client.command('获得物品 1000320 40');
  // Digs the other 32 cells, 4 to 35, by bare messages. After this the floor is cleared, and the
  // way to the next one opens.
  for (let index = 4; index <= 35; index++) NetMgr.gInst().sendMsg(19224, { index });
  await client.wait(4000, 500);
  ViewMgr.gInst().closeAllView();
  await client.tap('nextBtn');
  await client.tap('okBtn', 'aletNormalUi');
  await client.tap('chooseBtn');
  await client.tap('options_item1_box', 'sdgcSeUi');
  await client.tap('okBtn', 'sdgcSeUi');
  await client.wait(3000, 100);
  await client.tap('cell1');
  await client.wait(2500, 100);
  ViewMgr.gInst().closeAllView();
  // The new floor is full again and has its own treasure. One cell is dug, so 34 of the 35 finds
  // remain.
  expect([marks(), await counts()], 'on the next floor').toEqual([
    [0, 0, 1, 0],
    [['1/1'], 34],
  ]);
});

test('the luck beast without a guild, and across servers', async () => {
  const OPEN = new Date(2026, 0, 5, 15, 30).getTime();
  // The server opens at 15:30, when a lucky bag is being given out. That the rest of the time is
  // shown and no countdown to the start depends on this hour.
  let client = new TestClient(new TestServer(undefined, 1, undefined, OPEN).enter(), '设等级 60', '开启活动 2201');
  await openTab(client, FESTIVAL, '瑞兽良缘');
  // Without a guild there is no progress to show, so the whole group is empty.
  expect([client.texts('infoGroup', FESTIVAL), client.texts('activityTimeLab', FESTIVAL)]).toEqual([[], ['开启中']]);
  await client.tap('joinLab', FESTIVAL);
  expect(client.texts('', 'guildUi')).toContain('申请加入');
  await client.show('propitiousActivityLuckyBagUi');
  // At 15:30 a rest of two and a half hours means that this bag ends at 18:00.
  expect(client.texts('timeLab', 'propitiousActivityLuckyBagUi').join()).toMatch(/^剩余时间 {2}02:29:/);

  client = new TestClient(new TestServer().enter('veteran'), '开启活动 2201008');
  await openTab(client, FESTIVAL, '瑞兽良缘');
  expect(client.texts('infoGroup', FESTIVAL).join(' ')).toBe(
    '汉室中兴 的良缘进度 4级 655/700 拥有 500 拥有 500 拥有 500',
  );
  // Holding the icon gives burners, so that the player gets a score of his own for the personal
  // board.
  await client.tap('itemGroup2_icon', FESTIVAL, 3000);
  // Checks one ranking in its three places: on the page, in the list of rewards and on its board.
  // The prizes of the first rank have to be the same in the last two.
  const seesRank = async (score: RegExp, first: RegExp, board: ViewId, leader: string, ...prizes: string[]) => {
    expect(client.texts('myScoreLab', FESTIVAL).join()).toMatch(score);
    expect(client.texts('nameLab1', FESTIVAL).join()).toMatch(first);
    await client.tap('rankAwardBtn', FESTIVAL);
    expect(client.texts('', 'rankRwUi').slice(3, 3 + prizes.length)).toEqual(prizes);
    ViewMgr.gInst().closeExceptPointView(FESTIVAL);
    await client.tap('lookLab', FESTIVAL);
    // The board of the guilds begins with the leader's name, the other has one text before it, so
    // a different place is read.
    expect([client.texts('first', board)[board === 'kfGdRkView' ? 0 : 1], client.texts('prizes', board)]).toEqual([
      leader,
      prizes,
    ]);
    expect(client.texts('', board)).toContainEqual(expect.stringMatching(/^跨服..排行$/));
    ViewMgr.gInst().closeExceptPointView(FESTIVAL);
  };
  await seesRank(/^军团积分 [12]\d{3}$/, /^\[S1\]汉室中兴$/, 'kfGdRkView', '【S1】汉室中兴', '2', '500');
  // Switches the page from guilds to persons. The same checks then expect another score, leader,
  // board and other prizes.
  await client.tap({ path: 'cp0', text: '个人' }, FESTIVAL);
  await seesRank(/^我的积分 \d{3}$/, /^\[S1\]veteran$/, 'rankPropitious', 'veteran S1', '50', '800');
});

test('a shop tells from which level it sells what, and what is a bargain', async () => {
  // Level 59 is one short of 60, the lowest level that the wares below ask for, so each of these
  // marks must still be shown.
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
    // The whole row is compared, so a mark that does not belong there would be noticed. 超值 appears
    // on one ware of the table.
    expect(client.texts(`goodsList_item${item}`, shop)).toEqual(texts);
  }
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
    // Buys the second ware twice with the third in between, so a count that lands on the wrong row
    // cannot go unseen.
    for (const item of [2, 3, 2]) {
      await client.tap(`goodsList_item${item}_buyGroup`, shop);
      // Raises the amount to two. Two purchases of the second ware thus make 4, and the one of the
      // third makes 2.
      await client.tap('btn3', 'shopBatchBuyUi');
      await client.tap('okBtn', 'shopBatchBuyUi');
      ViewMgr.gInst().closeExceptPointView(shop);
      await client.wait(1000, 500);
    }
    await client.tap('goodsList_item2_buyGroup', shop);
    // A further purchase gets nothing. The money and the counts read afterwards must be those from
    // before it.
    await tapInVain(client, shop, 'okBtn', 'shopBatchBuyUi');
    const limits = client.texts('goodsList', shop).filter((text) => text.startsWith('限购'));
    const told = ['titleLabel', 'moneyBar'].flatMap((part) => client.texts(part, shop));
    // In the exchange 900 − 460 = 440 are spent: four 名将令 at 80 take 320, and two of the third
    // ware the other 120.
    expect([told.join(' '), ...limits.slice(0, 3)]).toEqual([head, ...wares]);
  }
  await openTab(client, LIMITED, '限时兑换');
  expect(client.texts('roleAssetLab', LIMITED)).toEqual(['460']);
  // At its very level.
  for (const [shop, level] of [
    ['midAutumnActivityShopMainUi', 60],
    ['hyBsShopUi', 80],
    ['cycleExchangeShopUi', 140],
  ] as const) {
    // The exact level is set, since a comparison that is off by one would still lock the ware
    // here.
    client.command(`设等级 ${level}`);
    await client.show(shop);
    expect(client.texts('goodsList', shop), shop).not.toContain(`${level}级可购`);
  }
});

test('a skin is sold once, to whoever has its hero at once, and each realm has its own', async () => {
  // The role owns 赵云, so his skin can be bought at once. The other three heroes are missing, which
  // leads to a question first.
  const client = new TestClient(new TestServer().enter(), '设等级 140', '激活武将 205050 1');
  const covers = () => count(LIMITED, 'skins_cover');
  await openTab(client, LIMITED, '时装商城');
  expect([client.texts('skins_nameLab', LIMITED), covers()]).toEqual([
    ['曹操·横槊赋诗', '赵云·玄甲游龙', '诸葛亮·七星借风', '孙尚香·凤冠霞帔'],
    0,
  ]);
  expect([client.texts('skins_buyBtn', LIMITED), pictures(LIMITED, 'skins_realmImg').filter(Boolean)]).toEqual([
    ['128元', '128元', '128元', '128元'],
    [1, 2, 2, 3].map((realm) => `sys_icon_zhenying${realm}`),
  ]);
  expect(new Set(pictures(LIMITED, 'skins_skinImg')).size).toBe(4);
  await client.tap('skins_item1_buyBtn', LIMITED);
  // The hero of the first skin is not owned, and the player has to be told before he pays.
  expect(client.texts('', 'aletNormalUi').join()).toContain('武将');
  ViewMgr.gInst().closeExceptPointView(LIMITED);
  await client.tap('skins_item2_lookBtn', LIMITED);
  expect(client.texts('', 'heroSkinShowUi')).toContain('玄甲游龙');
  ViewMgr.gInst().closeExceptPointView(LIMITED);
  // Just the first call is replaced, so this payment never arrives. Later ones run as usual, which
  // lets the purchase after the wait succeed.
  const pay = vi.spyOn(RechargeCtrl.gInst(), 'rechargeMoney').mockReturnValueOnce(undefined);
  for (const _ of [1, 2]) await client.tap('skins_item2_buyBtn', LIMITED);
  expect(pay, 'while the first purchase is on its way').toHaveBeenCalledTimes(1);
  // The page waits for a payment for a limited time. After fifteen seconds without news it must
  // accept another tap.
  await client.wait(15_000, 5000);
  await client.tap('skins_item2_buyBtn', LIMITED);
  expect(client.texts('', REWARDS)).toContain('玄甲游龙');
  await openTab(client, LIMITED, '时装商城');
  await client.tap('realms_item2', LIMITED);
  // The filter leaves the two skins of the second realm. The one that was bought has gone behind
  // the other and is covered.
  expect([client.texts('skins_nameLab', LIMITED), covers()]).toEqual([['诸葛亮·七星借风', '赵云·玄甲游龙'], 1]);
  await client.tap('skins_item1_buyBtn', LIMITED);
  await client.tap('okBtn', 'aletNormalUi');
  ViewMgr.gInst().closeExceptPointView(LIMITED);
  // The second skin is now covered too. Nothing has been moved, since the page is still open.
  expect([client.texts('skins_nameLab', LIMITED), covers()]).toEqual([['诸葛亮·七星借风', '赵云·玄甲游龙'], 2]);
});

test('the small windows count what is done, and what is left', async () => {
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 50', '获得非绑元宝 100', '激活月卡 2');
  await client.show('newbieActivityUi');
  expect(count('newbieActivityUi', 'finalBtn_redDot')).toBe(0);
  // One of the three tasks is done, the monthly card. The login needs another day and the stages
  // have not been begun, so the final reward has no dot yet.
  expect(client.texts('', 'newbieActivityUi').join(' ')).toBe(
    '武将预览 战斗演示 征战0/65关 50 前往完成 次日登录 50 前往完成 激活至尊月卡 50 领取 50 完成任务 1/3 剩余时间：2天23小时 领取 新手活动',
  );
  // The open window must follow this progress, since it is not shown again before the title is
  // read.
  client.act((player) => reached(player, 'stage', 30));
  expect(client.texts('tasks_titleLab', 'newbieActivityUi')[0]).toBe('征战30/65关');
  expect(await client.ways('newbieActivityUi', 'tasks_item1_goBtn')).toEqual(['hangupUi']);
  await client.show('taxesLevyUi');
  expect(count('taxesLevyUi', 'kinds_redImg')).toBe(1);
  // The first levy is free and the second is paid with 20 of the 100 gold. The dot belongs to the
  // free one and goes with it.
  for (const kind of [1, 2]) await client.tap(`kinds_item${kind}_buyBtn`, 'taxesLevyUi');
  expect(count('taxesLevyUi', 'kinds_redImg')).toBe(0);
  expect(client.texts('kinds', 'taxesLevyUi').join(' ')).toBe(
    '例行征收 18000 剩余：0 已领完 加征商税 36000 剩余：2       20 清点府库 108000 剩余：2       50',
  );
  expect(client.texts('timeLab', 'taxesLevyUi').join()).toMatch(/^06:59:/);
  client.command('开启活动 3201', '关闭活动 5701');
  // The gift was not claimed here. Its button must go with the activity all the same.
  expect(isInCity(EActivityId.halfGift), 'unclaimed, when it is over').toBe(false);
  await client.show('xrscActUi');
  expect(client.texts('', 'xrscActUi').join(' ')).toBe(
    '50% 活动期间任意充值，按比例额外返还元宝，返完为止。 剩余元宝：1000 前往充值 活动倒计时：2天23小时 新人特惠',
  );
  await client.tap('goBtn', 'xrscActUi');
  expect(client.texts('', 'rechargeHallUi')).toContain('另赠60元宝');
  await client.show('taxesLevyUi');
  // The server and the client keep separate clocks, so both move by seven hours, one in seconds
  // and the other in milliseconds.
  server.advance(7 * HOUR);
  await client.wait(7 * HOUR * 1000, HOUR * 1000);
  // The next levy refills the first two kinds. The third is back at no more than it had, since
  // nothing of it was taken.
  expect(client.texts('kinds_limitLab', 'taxesLevyUi'), 'at the next levy').toEqual(['剩余：1', '剩余：3', '剩余：2']);
});

test('a win against the harder year beast opens the next slot', async () => {
  const VIEW = 'actBsUi';
  const server = new TestServer();
  const player = server.enter('veteran');
  const EASY = 21;
  const HARD = 22;
  // A buff is picked and then fought with. The win at difficulty 2 opens the third slot, which
  // asked for just that.
  player.send(19202, { opera_type: ESel.sel, buff_id: HARD });
  player.send(19203, { buff_list: [{ id: 0 }, { id: HARD }] });
  // The easier buff replaces the harder one, so the highest difficulty and that of the next fight
  // differ on the page, 2 and 1.
  player.send(19202, { opera_type: ESel.sel, buff_id: EASY });
  const client = new TestClient(server.enter('veteran'));
  await client.show(VIEW);
  const parts = ['scoreLab', 'difficultyLab', 'buffLab', 'baseLab', 'bonusLab', 'slots', 'progressLab', 'tries'];
  // The score of 140 comes from the harder fight: 100 for the win and 40 for its buff. The easier
  // one that is set now would add 20.
  expect(parts.map((part) => client.texts(part, VIEW).join())).toEqual([
    '累计积分：140',
    '最高难度：2',
    '本场难度：1',
    '获胜积分：100',
    '+20',
    '未选择,Lv.1,蛮躯,未选择,难度5解锁',
    '积分 140/100',
    '挑战次数：2/6,今日可购买：5',
  ]);
  expect([count(VIEW, 'slots_cancelBtn'), count(VIEW, 'boxRed')]).toEqual([1, 1]);
  // 140 points reach the first box at 100. Opening it must remove its dot.
  await client.tap('boxBtn', VIEW);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  expect(count(VIEW, 'boxRed')).toBe(0);
  // The newly opened slot has buffs of its own. Their names, scores and effects must rise with the
  // level and not repeat.
  await client.tap('slots_item3_skill', VIEW);
  expect(client.texts('buffs_nameLab', 'actBsBf')).toEqual(['坚鳞Lv.1', '坚鳞Lv.2', '坚鳞Lv.3']);
  expect(client.texts('buffs_scoreLab', 'actBsBf')).toEqual(['积分+25', '积分+50', '积分+75']);
  expect(new Set(client.texts('buffs_effectLab', 'actBsBf')).size).toBe(3);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  const skillTips = vi.spyOn(TipsCtrl.gInst(), 'showSkillTips').mockReturnValue(undefined);
  for (const place of [1, 2, 3, 4]) await client.tap(`skill${place}`, VIEW);
  // Four skills are tapped, and four different arguments must have arrived.
  expect(new Set(skillTips.mock.calls.flat()).size).toBe(4);
  skillTips.mockRestore();
  await client.show('actBsRank');
  expect(client.texts('', 'actBsRank').slice(-6, -1)).toEqual(['147', '155', 'veteran', '年兽积分', '140']);

  const tired = server.enter('veteran');
  // Two more fights use up the tries. The list has three entries now, since the third slot is
  // open.
  for (let fight = 0; fight < 2; fight++) tired.send(19203, { buff_list: [{ id: 0 }, { id: EASY }, { id: 0 }] });
  const later = new TestClient(server.enter('veteran'));
  await later.show(VIEW);
  // No tries are left, but a box still waits and keeps the dot. After it is opened nothing holds
  // the dot any longer.
  expect(hasCityDot(EActivityId.actBs)).toBe(true);
  await later.tap('boxBtn', VIEW);
  ViewMgr.gInst().closeExceptPointView(VIEW);
  expect([hasCityDot(EActivityId.actBs), later.texts('tries', VIEW)]).toEqual([
    false,
    ['挑战次数：0/6', '今日可购买：5'],
  ]);
  await later.tap('fightBtn', VIEW);
  // Without a try the button does not start a fight but offers to buy one.
  expect(later.texts('', 'aletNormalUi').join()).toContain('50元宝');
});

test("the boss's score buys again and again, and he is not fought after his run", async () => {
  // Reads whether the buttons can be used, not whether they are there, because the page stays
  // visible after the run.
  const canFight = () => ['fightBtn', 'tries_buyBtn'].map((path) => (find({ scope: GIFTS, path }) as Button).enabled);
  const server = new TestServer();
  server.enter('veteran').send(19314);
  const client = new TestClient(server.enter('veteran'));
  await client.show('hyBsShopUi');
  // The same ware is bought twice, two pieces at a time, so the count ends at 4 of 35.
  for (let times = 0; times < 2; times++) {
    await client.tap('goodsList_item4_buyGroup', 'hyBsShopUi');
    await client.tap('btn3', 'shopBatchBuyUi');
    await client.tap('okBtn', 'shopBatchBuyUi');
    ViewMgr.gInst().closeExceptPointView('hyBsShopUi');
    await client.wait(1000, 500);
  }
  expect(client.texts('goodsList_item4', 'hyBsShopUi')).toContain('限购：4/35');
  expect(client.texts('moneyBar', 'hyBsShopUi')).toEqual(['160']);
  await openTab(client, GIFTS, '讨伐董卓');
  expect([canFight(), client.texts('rewards', GIFTS)]).toEqual([
    [true, true],
    ['3.0万', '2.0万', '80', '5'],
  ]);
  client.command('结束活动 4201');
  await openTab(client, GIFTS, '讨伐董卓');
  // The shop keeps the page alive after the end, but neither a fight nor a further try may be had.
  expect(canFight()).toEqual([false, false]);
});

test('a wish has a dot until its window has been looked at, which then has it ticked', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  for (const [hub, tab, button, window] of [
    [LIMITED, '点将台', 'wishBtn', 'pjSetsWishUi'],
    [LIMITED, '天工玉石', 'wishBtn', 'tgysActWishUi'],
    [GIFTS, '神器宝阁', 'changeBtn', 'gdAmlSeUi'],
  ] as const) {
    await openTab(client, hub, tab);
    // The dot says that no wish was made yet. Looking at the window is enough to remove it, even
    // if nothing is chosen there.
    expect(count(hub, `${button}_redDot`), tab).toBe(1);
    await client.tap(button, hub);
    expect(ViewMgr.gInst().viewIsVisible(window)).toBe(true);
    expect(count(hub, `${button}_redDot`), tab).toBe(0);
  }
  await client.tap('choices_item4_box', 'gdAmlSeUi');
  await client.tap('okBtn', 'gdAmlSeUi');
  // Item 4 is chosen, and the page shows its model at once. Opened again, the window must have the
  // box at 3 ticked, as `ticked` counts from 0.
  expect(client.texts('models', GIFTS)).toEqual(['盘古斧']);
  await client.tap('changeBtn', GIFTS);
  expect(ticked('gdAmlSeUi', 'choices_box')).toEqual([3]);
  expect(client.texts('titleLabel', 'gdAmlSeUi')).toEqual(['选择心愿神器']);
  ViewMgr.gInst().closeExceptPointView(GIFTS);
  const before = client.texts('', GIFTS);
  // The role has no gold and no tickets. The refused draw must leave every text of the page as it
  // was.
  await client.tap('ten_btn', GIFTS);
  await client.tap('confirmBtn', 'recruitTipsUi');
  expect(client.texts('', GIFTS), 'refused for want of gold').toEqual(before);
});

test('a tab comes with its very level', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 79', '开启活动 2503');
  for (const [level, hub, tab] of [
    [80, LUCK, '神器宝阁'],
    [80, GIFTS, '神器特惠'],
    [80, GIFTS, '神器宝阁'],
    [125, LIMITED, '进阶特惠'],
    [125, FESTIVAL, '玉石特惠'],
  ] as const) {
    const hasTab = () => client.texts('tabList', hub).includes(tab);
    // One level below the tab must be missing. The next row may set the level down again, so the
    // tabs have to go as well as come.
    client.command(`设等级 ${level - 1}`);
    await client.show(hub);
    expect(hasTab(), tab).toBe(false);
    client.command(`设等级 ${level}`);
    // The hub stays open while the level rises, so the tab has to appear without a new visit.
    await client.wait(250);
    expect(hasTab(), tab).toBe(true);
    await client.tap({ path: 'tabList', text: tab }, hub);
    // A page can be reached and still be empty. Its one time label shows that it has been filled.
    expect(client.texts('timeLab', hub), tab).toHaveLength(1);
  }
  // Each further pack of the week needs ten levels more.
  client.command('设等级 20');
  await openTab(client, LIMITED, '礼包抢购');
  expect(client.texts('packs_nameLab', LIMITED)).toHaveLength(3);
});

test('who is too low for an activity is told its level', async () => {
  // The client is not used by name, but it has to exist: `openPlace` works on the shared
  // controllers that it connects to this role.
  new TestClient(new TestServer().enter(), '设等级 9');
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips');
  for (const place of ['jadeDraw', 'horseDraw', 'heroRollCall', 'chosenArtifactDraw', 'limitedRecruit'] as const)
    openPlace(place);
  // The five tips come in the order in which the places were opened. Each names the level of its
  // own activity.
  expect(tips.mock.calls.map(([text]) => text)).toEqual([
    '125级开启',
    '140级开启',
    '60级开启',
    '角色80级开启',
    '角色20级开启',
  ]);
  tips.mockRestore();
});

test('the luck beast pays its levels to who has given, and asks for more burners', async () => {
  const LEVELS = 'propitiousActivityLevelAwardUi';
  const server = new TestServer(undefined, 1, undefined, new Date(2026, 0, 5, 15, 30).getTime());
  const client = new TestClient(server.enter('veteran'), '开启活动 2201', '清空背包', '获得物品 1000500 1');
  const marks = () =>
    ['itemGroup1_addBtn', 'itemGroup2_addBtn', 'boxBtn_redImg', 'activityBtn_redDot'].map((path) =>
      count(FESTIVAL, path),
    );
  await openTab(client, FESTIVAL, '瑞兽良缘');
  // The counts are the missing burners of both kinds, the levels' dot and that of the lucky bag.
  // One burner of the second kind is there, so just the first kind asks for more.
  expect(marks()).toEqual([1, 0, 0, 1]);
  await client.tap('boxBtn', FESTIVAL);
  // The guild may have reached levels, but a player who has given nothing cannot claim them. One
  // burner is enough to change this.
  expect(count(LEVELS, 'levels_redImg')).toBe(0);
  ViewMgr.gInst().closeExceptPointView(FESTIVAL);
  await client.tap('itemGroup2_icon', FESTIVAL);
  expect(marks()).toEqual([1, 1, 1, 1]);
  await client.tap('boxBtn', FESTIVAL);
  expect(count(LEVELS, 'levels_redImg')).toBeGreaterThan(0);
  ViewMgr.gInst().closeExceptPointView(FESTIVAL);
  await client.tap('activityBtn', FESTIVAL);
  // The bag brings burners of the first kind, so their mark disappears in the next comparison.
  await client.tap('grabBtn', 'propitiousActivityLuckyBagUi');
  ViewMgr.gInst().closeExceptPointView(FESTIVAL);
  expect(isInCity(EActivityId.propitiousMoney)).toBe(false);
  // After the grab the label counts down to the next bag. Four and a half hours from 15:30 lead to
  // 20:00.
  expect([marks(), client.texts('activityTimeLab', FESTIVAL).join()]).toEqual([
    [0, 1, 1, 0],
    expect.stringMatching(/^04:29/),
  ]);
  await client.tap('itemGroup2_addBtn', FESTIVAL);
  const tasks = client.texts('rows_noteLab', FESTIVAL);
  // The tasks have different ends: the daily one runs until midnight, the other until the end of
  // the run.
  expect([tasks[0], tasks.at(-1)]).toEqual(['登录1次　剩余8小时', '竞技场获胜10次　剩余6天']);
});

test('the gold shop puts at the end what is sold out', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '开启活动 3301', '获得非绑元宝 9000');
  const money = () => client.texts('moneyBar', FESTIVAL);
  const firstWares = () =>
    ['titleLabel', 'noteLabel'].map((part) => client.texts(`rowList_${part}`, FESTIVAL).slice(0, 2));
  await openTab(client, FESTIVAL, '元宝商店');
  expect(money()).toEqual(['9000']);
  // The first round buys one piece of the first ware, the second round more of the second ware. `1
  // + more.length` gives the item's number in both.
  for (const more of [[], ['+10']]) {
    await client.tap(`rowList_item${1 + more.length}_exchangeBtn`, FESTIVAL);
    for (const text of more) await client.tap({ text }, 'shopBatchBuyUi');
    await client.tap('okBtn', 'shopBatchBuyUi');
    ViewMgr.gInst().closeExceptPointView(FESTIVAL);
    await client.wait(1000, 500);
  }
  // The second ware is sold out but keeps its place as long as the page is open. Another visit
  // puts 名将归心 there.
  expect(firstWares()).toEqual([
    ['每日军饷', '招贤纳士'],
    ['今日剩余：4', '今日剩余：0'],
  ]);
  await openTab(client, FESTIVAL, '元宝商店');
  expect(firstWares()).toEqual([
    ['每日军饷', '名将归心'],
    ['今日剩余：4', '剩余：2'],
  ]);
});

test("a hub's button in the city has a dot while one of its pages has", async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '开启活动 2503');
  expect(hasCityDot(EActivityId.propitiousActivity)).toBe(true);
  // The free draw was the last thing that waited in this hub, so the button in the city loses its
  // dot too.
  await takeAll(client, LUCK, '神器宝阁', ['once_btn']);
  expect(hasCityDot(EActivityId.propitiousActivity)).toBe(false);
});

test('the offer of a skin is bought once, and leaves the city', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await client.show('xsFsn');
  expect([client.texts('offer_buyBtn', 'xsFsn'), isInCity(EActivityId.xsFsn)]).toEqual([['128元购买'], true]);
  await takeGoods(client, 'xsFsn', 'offer_buyBtn');
  // The offer is the reason for the button. The window may stay open and say 已购买, but the city no
  // longer leads to it.
  expect([client.texts('offer_buyBtn', 'xsFsn'), isInCity(EActivityId.xsFsn)]).toEqual([['已购买'], false]);
});

test('a level gift tells how many copies are left', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 20');
  await openTab(client, LIMITED, '升级有礼');
  const texts = (part: string) => client.texts(`rows_${part}`, LIMITED);
  // Level 20 reaches the first two goals, which still have different numbers of copies.
  expect([texts('titleLab')[1], texts('noteLab').slice(0, 2), texts('gainBtn')]).toEqual([
    '达到20级（20/20）',
    ['剩余816份', '剩余805份'],
    ['领取', '领取'],
  ]);
  await client.tap('rows_item1_gainBtn', LIMITED);
  // The claimed row has left, and the others move up: the 805 copies of the second goal stand
  // first, and the goal of level 30 is now second.
  expect([texts('noteLab')[0], texts('gainBtn'), texts('titleLab')[1]]).toEqual([
    '剩余805份',
    ['领取'],
    '达到30级（20/30）',
  ]);
  // Taken on another phone.
  player.send(19012, { lev: 20 });
  // The client must not hear of the other phone's claim, so its row still offers the goal. The tap
  // is then refused, and the button has to go.
  player.inbox = [];
  ViewMgr.gInst().closeExceptPointView(LIMITED);
  await client.wait(1000, 500);
  await client.tap('rows_item1_gainBtn', LIMITED);
  expect(texts('gainBtn')).toEqual([]);
});

test('the last lucky bag of all counts down to its end', async () => {
  const server = new TestServer();
  server.enter('veteran');
  // Sets the clock into the last bag of the run. As no further bag follows, the label must count
  // down to this one's end, not to a next beginning.
  server.advance(4 * DAY + 8.5 * HOUR);
  const client = new TestClient(server.enter('veteran'));
  await openTab(client, FESTIVAL, '瑞兽良缘');
  expect(client.texts('activityTimeLab', FESTIVAL).join()).toMatch(/^02:29:/);
});

test('goals stand in their order', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60', '开启活动 4301');
  for (const [hub, tab] of [
    [GIFTS, '累充豪礼'],
    [GIFTS, '累计消费'],
    [FESTIVAL, '礼贤下士'],
  ] as const) {
    await openTab(client, hub, tab);
    // `exec` gives an array with the first number, which `Number` turns into that number. A title
    // without a number would become 0.
    const goals = client.texts('rows_titleLab', hub).map((title) => Number(/\d+/.exec(title)));
    // More than three goals are required, because a very short list could be in order by chance.
    expect([goals.length > 3, goals], tab).toEqual([true, goals.toSorted((a, b) => a - b)]);
    expect(client.texts('timeLab', hub).join(), tab).toMatch(/^\D*\d+天\d+小时/);
  }
  await openTab(client, FESTIVAL, '佳节任务');
  // These tasks have no number to sort by, so the expected order is written out.
  expect(client.texts('rows_titleLab', FESTIVAL).slice(0, 3)).toEqual(['登录有礼', '富甲一方', '日理万机']);
});
