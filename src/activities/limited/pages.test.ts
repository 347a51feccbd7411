/*
 * Plays through the pages of the limited-time hub, and the separate window of a skin offer, with a
 * test client on a test server, and compares the texts, pictures, ticks and red dots that a player
 * would see. Each test builds its own server, so nothing carries over from one test to the next.
 * The usual path is to set the player up with chat-style commands, open a tab, tap parts by their
 * names and read the page again. Steps within a test depend on each other, because purchases,
 * wishes and claims change what the later lines find.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { DAY } from '#server/core';
import { did } from '#server/tasks/deeds';
import { isInCity } from '#test/support/city';
import { ticked } from '#test/support/looks';
import { count, goodsIn, pictures, takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { leaveAndReturn } from '#test/support/tabs';
import { backTo, isOpen } from '#test/support/windows';

const LIMITED = 'desenoActivityUi';
const REWARDS = 'backpackGetAwardTipsUi';

test('互助商店: has a dot while its points buy something', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 60', '获得非绑元宝 9');
  await client.openTab(LIMITED, '互助商店');
  expect(client.redTabs(LIMITED)).toContain('互助商店');
  // With 30 points, the player can buy either the first item for 20 or the second for 30. So both have a red dot.
  expect(count(LIMITED, 'rowList_exchangeBtn_redDot')).toBe(2);
  // The second item costs all 30 points. With 0 left, `canExchange` fails for every ware with a
  // price, so the dots of the buttons and of the tab go out together.
  await client.tap(LIMITED, 'rowList_item2_exchangeBtn');
  await client.tap('shopBatchBuyUi', 'okBtn');
  expect(client.texts(LIMITED, 'moneyBar')).toEqual(['0']);
  expect([client.redTabs(LIMITED).includes('互助商店'), count(LIMITED, 'rowList_exchangeBtn_redDot')]).toEqual([
    false,
    0,
  ]);
  client.command(`获得物品 ${Item.helpPoint} 30`);
  // On another phone, the player spends some of the points. This client doesn't notice.
  player.send(19097, { id: player.request(19096, { activity_id: 4601 }).list[0]?.id ?? 0, num: 1 });
  // Drops what the server has queued for this client about the other purchase. Otherwise the page
  // would already know the new stock and points, and the next tap wouldn't test a stale page.
  player.inbox = [];
  backTo(LIMITED);
  await client.wait(1000, 500);
  // The page still counts on 30 points, but the first item has taken 20 of them elsewhere, and the
  // remaining 10 are too few for another. The server refuses, and `StallsCtrl` answers the refusal
  // by asking for the shop again. That is how the label comes to show the one copy left for today.
  await client.tap(LIMITED, 'rowList_item1_exchangeBtn');
  await client.tap('shopBatchBuyUi', 'okBtn');
  expect(client.texts(LIMITED, 'rowList_noteLabel')[0]).toBe('今日剩余：1');
  // Makes 10 + 90 = 100 points. After one more copy for 20, the 80 left keep the other wares
  // affordable, so the one dot that disappears is due to the stock and not to the points.
  client.command(`获得物品 ${Item.helpPoint} 90`);
  const dots = count(LIMITED, 'rowList_exchangeBtn_redDot');
  await client.tap(LIMITED, 'rowList_item1_exchangeBtn');
  await client.tap('shopBatchBuyUi', 'okBtn');
  expect(count(LIMITED, 'rowList_exchangeBtn_redDot'), 'when it is sold out').toBe(dots - 1);
});

test('点将台: a hero who has come as often as he can is not wished for again', async () => {
  const WISHES = 'pjSetsWishUi';
  const server = new TestServer();
  const player = server.enter('tester', '设等级 140', `获得物品 ${Item.rollCallOrder} 130`);
  const base_id = player.request(30607).wish_show_list[1]?.base_id ?? 0;
  // The wish is for the second hero of the list, so only the second counter below may rise.
  player.send(30608, { base_id });
  const client = new TestClient(server.enter());
  // `times` is the index of the round: after 4 tens the wished hero has come once, and after 9
  // more he has come twice. Together these are 130 draws, the number of orders granted above.
  for (const [times, tens] of [4, 9].entries()) {
    for (let ten = 0; ten < tens; ten++) NetMgr.gInst().sendMsg(30609, { times: 10 });
    await client.wait(100);
    await client.show(WISHES);
    expect(client.texts(WISHES, 'heroes_tick').slice(0, 3)).toEqual(['0/2', `${times + 1}/2`, '0/2']);
  }
  // This hero stands at 2/2, so confirming him must leave the window open. The third hero, at 0/2,
  // is accepted and the window closes.
  await client.tap(WISHES, 'heroes_item2_tick');
  await client.tap(WISHES, 'okBtn');
  expect(isOpen(WISHES)).toBe(true);
  await client.tap(WISHES, 'heroes_item3_tick');
  await client.tap(WISHES, 'okBtn');
  expect(isOpen(WISHES)).toBe(false);
});

test('点将台: the hero that is wished for stands on the page, and among the odds', async () => {
  const AWARDS = 'godAnimalLottoShootUpAwardInfoUi';
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  // Reads the first class in the window of the odds, then goes back, so that the next tap finds
  // the hub in front again.
  const featured = async () => {
    await client.tap(LIMITED, 'awardBtn');
    const texts = client.texts(AWARDS, 'classList_item1');
    backTo(LIMITED);
    return texts;
  };
  await client.openTab(LIMITED, '点将台');
  // The texts are spread into one flat list, so a label that isn't shown adds no entry. That is
  // why the list has three entries without a wish and two with one.
  const terrace = () => [
    ...client.texts(LIMITED, 'noWish'),
    ...client.texts(LIMITED, 'wishLab'),
    count(LIMITED, 'figure'),
  ];
  // A set drops duplicates, so the size is 8 only if the showcase holds eight different goods.
  expect(new Set(goodsIn(LIMITED, 'showcase')).size).toBe(8);
  // Without a wish, `pointHeroPool` puts `NO_WISH_PRIZE` in the featured place, hence the random
  // fragments at 2%. A wish later replaces the item, while the chance stays the same.
  expect([terrace(), await featured()]).toEqual([
    ['虚位以待', '选择心愿武将', 0],
    ['心愿武将', '5星随机碎片', '2%'],
  ]);
  await client.tap(LIMITED, 'wishBtn');
  await client.tap('pjSetsWishUi', 'heroes_item3_tick');
  expect(ticked('pjSetsWishUi', 'heroes_tick')).toEqual([2]);
  await client.tap('pjSetsWishUi', 'okBtn');
  expect([terrace(), await featured()]).toEqual([
    ['心愿武将：关羽', 1],
    ['心愿武将', '关羽', '2%'],
  ]);
});

test('天工玉石: the jades that are wished for are those that were ticked', async () => {
  const WISHES = 'tgysActWishUi';
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await client.show(WISHES);
  await client.tap(WISHES, 'libraries_item1_jades_item2_tick');
  await client.tap(WISHES, 'libraries_item2_jades_item3_tick');
  await client.tap(WISHES, 'okBtn');
  await client.show(WISHES);
  // The ticks are numbered from 0 across both libraries. With four jades in each, the second of
  // the first library is 1, and the third of the second is 4 + 2 = 6.
  expect(ticked(WISHES, 'jades_tick')).toEqual([1, 6]);
  const jades = goodsIn(WISHES, 'libraries');
  await client.openTab(LIMITED, '天工玉石');
  expect([jades.length, goodsIn(LIMITED, 'showcase')]).toEqual([8, jades]);
  // The names of the jades on the page count from 1, so the ticks 1 and 6 must frame `jade2` and
  // `jade7`.
  const framed = Array.from({ length: 8 }, (_, at) => count(LIMITED, `jade${at + 1}_selectImg`));
  expect(framed).toEqual([0, 1, 0, 0, 0, 0, 1, 0]);
});

/**
 * The contests. Each has the deed that it counts, how often the test does this deed, the contest's board, and the
 * caption of the scores on the board.
 */
const CONTEST_BOARDS = [
  ['征收达人', 'taxLevy', 5, 'rankTaxesUi', '征收次数'],
  ['速战速决', 'quickIdle', 3, 'rankQuickUi', '速战次数'],
  ['游历天下', 'travel', 2, 'rankTravelUi', '游历次数'],
  ['单骑救主', 'mazeFight', 1, 'rankFireUi', '通关积分'],
  ['皇陵探秘', 'tombClear', 1, 'rankMaoXianUi', '探索度'],
] as const;

test('征收达人 and the like: a contest leads to its own board, and to the rewards of the rank held there', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '开启活动 1401', '开启活动 1501', '开启活动 2401');
  const RANKS = 'rankRwUi';
  const ranks: string[] = [];
  for (const [tab, deed, times, board, caption] of CONTEST_BOARDS) {
    // The deed is done before the tab opens, so that the player has a score and holds a rank when
    // the rewards are read.
    client.act((player) => did(player, deed, times));
    await client.openTab(LIMITED, tab);
    await client.tap(LIMITED, 'awardBtn');
    const texts = client.texts(RANKS);
    // Keeps the text just before the caption, which is the rank, and what follows it except the
    // window's last text. For the tax contest this gives rank 3 and then its prizes.
    ranks.push(texts.slice(texts.indexOf('保持排名可获得') - 1, -1).join(' '));
    backTo(LIMITED);
    await client.tap(LIMITED, 'rankBtn');
    expect(client.texts(board)).toContainEqual(expect.stringContaining(caption));
    expect(isOpen(RANKS)).toBe(false);
  }
  expect(ranks).toEqual([
    '3 保持排名可获得 600 30 40.0万',
    '8 保持排名可获得 400 20 2 18.0万',
    '5 保持排名可获得 400 20 2 6',
    '6 保持排名可获得 400 20 2 600',
    '1 保持排名可获得 1000 50 2 10',
  ]);
});

test('周末福利, 连充好礼, 积天豪礼: on Sunday, the gift of the day and a charge that goes on from where it stood', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60', '模拟后台充值 3');
  // The weekend runs from Saturday the 10th to Monday the 12th. Six days after the first login it
  // is Sunday the 11th, so one gift has expired, one is due and one is still to come.
  server.advance(6 * DAY);
  const client = new TestClient(server.enter());
  await client.openTab(LIMITED, '周末福利');
  const texts = (...parts: string[]) => parts.map((part) => client.texts(LIMITED, part));
  expect(texts('dateLab', 'gifts_dayLab', 'gifts_getBtn')).toEqual([
    ['活动时间:2026-01-10-2026-01-12'],
    ['周六好礼', '周日好礼', '周一好礼'],
    ['已过期', '领取', '领取'],
  ]);
  // The mark for today must come directly after Sunday's caption. Monday's button has the same
  // text as Sunday's, so the buttons alone don't tell which gift is due.
  expect(client.texts(LIMITED, 'gifts').indexOf('今日可领')).toBe(
    client.texts(LIMITED, 'gifts').indexOf('周日好礼') + 1,
  );
  await takeGoods(client, LIMITED, 'gifts_item2_getBtn');
  backTo(LIMITED);
  // Both items of the claimed gift are ticked, and both of the expired gift are marked as expired.
  const flags = ['gifts_item2_getFlagGroup', 'gifts_overdueGroup'].map((path) => count(LIMITED, path));
  expect([...texts('gifts_getBtn'), flags]).toEqual([
    ['已过期', '已领取', '领取'],
    [2, 2],
  ]);
  await client.openTab(LIMITED, '连充好礼');
  expect(count(LIMITED, 'targets_getFlagGroup')).toBe(0);
  // The day paid for at the first login still counts, although six days have passed. The first row
  // can be claimed and the second waits for a charge; the third needs 3 - 1 = 2 more days and the
  // fourth 3.
  expect(texts('rows_gainBtn', 'rows_goBtn', 'rows_noteLab')).toEqual([
    ['领取'],
    ['充值'],
    ['再充2天开启', '再充3天开启'],
  ]);
  await client.openTab(LIMITED, '积天豪礼');
  // The fraction tells whether the goal is reached, not how many days count: with one day, the
  // goal of two days shows 0/1 and not 1/2.
  expect(client.texts(LIMITED, 'rows_titleLab').slice(0, 2)).toEqual([
    '累计充值1天可领（1/1）',
    '累计充值2天可领（0/1）',
  ]);
});

test('升级有礼: a gift tells how many copies are left', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 20');
  await client.openTab(LIMITED, '升级有礼');
  const texts = (part: string) => client.texts(LIMITED, `rows_${part}`);
  expect([texts('titleLab')[1], texts('noteLab').slice(0, 2), texts('gainBtn')]).toEqual([
    '达到20级（20/20）',
    ['剩余816份', '剩余805份'],
    ['领取', '领取'],
  ]);
  await client.tap(LIMITED, 'rows_item1_gainBtn');
  // The claimed gift has left the top of the list and the others have moved up, so index 1 now
  // holds the gift for level 30.
  expect([texts('noteLab')[0], texts('gainBtn'), texts('titleLab')[1]]).toEqual([
    '剩余805份',
    ['领取'],
    '达到30级（20/30）',
  ]);
  // On another phone, the player claims the same gift. This client doesn't notice.
  player.send(19012, { lev: 20 });
  player.inbox = [];
  backTo(LIMITED);
  await client.wait(1000, 500);
  // The button is still there because the client knows nothing of the other claim. Tapping it must
  // bring the page up to date, which leaves nothing to claim.
  await client.tap(LIMITED, 'rows_item1_gainBtn');
  expect(texts('gainBtn')).toEqual([]);
});

test('时装商城: a skin is sold once, to whoever has its hero at once, and each realm has its own', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', `激活武将 ${heroId('赵云')} 1`);
  const covers = () => count(LIMITED, 'skins_cover');
  await client.openTab(LIMITED, '时装商城');
  expect([client.texts(LIMITED, 'skins_nameLab'), covers()]).toEqual([
    ['曹操·横槊赋诗', '赵云·玄甲游龙', '诸葛亮·七星借风', '孙尚香·凤冠霞帔'],
    0,
  ]);
  expect([client.texts(LIMITED, 'skins_buyBtn'), pictures(LIMITED, 'skins_realmImg').filter(Boolean)]).toEqual([
    ['128元', '128元', '128元', '128元'],
    [1, 2, 2, 3].map((realm) => `sys_icon_zhenying${realm}`),
  ]);
  expect(new Set(pictures(LIMITED, 'skins_skinImg')).size).toBe(4);
  // The player owns only the hero of the second skin, so for this one `buySkin` shows an alert
  // before any payment.
  await client.tap(LIMITED, 'skins_item1_buyBtn');
  expect(client.texts('aletNormalUi').join()).toContain('武将');
  backTo(LIMITED);
  await client.tap(LIMITED, 'skins_item2_lookBtn');
  expect(client.texts('heroSkinShowUi')).toContain('玄甲游龙');
  backTo(LIMITED);
  // Only the first call is swallowed, which leaves that purchase pending; later calls reach the
  // real method. The second tap falls within the pause set by `nextSkinPurchase`, so it never gets
  // to the payment.
  const pay = vi.spyOn(RechargeCtrl.gInst(), 'rechargeMoney').mockReturnValueOnce(undefined);
  for (const _ of [1, 2]) await client.tap(LIMITED, 'skins_item2_buyBtn');
  expect(pay, 'while the first purchase is on its way').toHaveBeenCalledTimes(1);
  // Waits out the 15 seconds of `SKIN_PAUSE_SECONDS`, after which the same button pays again.
  await client.wait(15_000, 5000);
  await client.tap(LIMITED, 'skins_item2_buyBtn');
  expect(client.texts(REWARDS)).toContain('玄甲游龙');
  await leaveAndReturn(client, LIMITED, '时装商城', '礼包抢购');
  await client.tap(LIMITED, 'realms_item2');
  // `StallsCtrl` sorts the skins that can still be bought to the front when the list arrives, so
  // the bought one is now last in its realm.
  expect([client.texts(LIMITED, 'skins_nameLab'), covers()]).toEqual([['诸葛亮·七星借风', '赵云·玄甲游龙'], 1]);
  await client.tap(LIMITED, 'skins_item1_buyBtn');
  await client.tap('aletNormalUi', 'okBtn');
  backTo(LIMITED);
  // Confirming the alert buys the skin even without its hero. The order on the open page stays as
  // it was, and only a second cover is added.
  expect([client.texts(LIMITED, 'skins_nameLab'), covers()]).toEqual([['诸葛亮·七星借风', '赵云·玄甲游龙'], 2]);
});

test('限时时装: is bought once, and leaves the city', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  await client.show('xsFsn');
  expect([client.texts('xsFsn', 'offer_buyBtn'), isInCity(EActivityId.xsFsn)]).toEqual([['128元购买'], true]);
  await takeGoods(client, 'xsFsn', 'offer_buyBtn');
  expect([client.texts('xsFsn', 'offer_buyBtn'), isInCity(EActivityId.xsFsn)]).toEqual([['已购买'], false]);
});
