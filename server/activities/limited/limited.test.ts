/*
 * Plays the limited-time activities through a test server, by sending numbered requests, running
 * chat commands and moving the clock, and then reading the answers, pushed messages, mails and
 * items. `setUp` gives most tests a level 140 player with helpers bound to it, while tests that
 * need a low level or two players build their own server. State carries over from line to line
 * within a test, so the order of claims, purchases and clock moves is part of what is checked. In
 * the answers, `res` is 1 for success and 0 for a refusal, and `msg` holds the reason for the
 * refusal.
 */
import { describe, expect, test } from 'vitest';
import { CHARGE_RUN_IDS, CONTESTS, LimitedActivity } from '#activities/limited/LimitedConst';
import { jadeDraws, jadePool, NO_WISH_PRIZE } from '#activities/limited/tables';
import { assign } from '#engine/assign';
import { BASE_ID_HELP, SpecialItem } from '#items/PropsConst';
import { DAY, HOUR } from '#server/core';
import { progress as tombProgress } from '#server/modes/tomb/run';
import { did, lifetime } from '#server/tasks/deeds';
import { TestServer } from '#test/support/TestServer';

const { BASE_ID_PJSETS_ID: HERO_TICKET, BASE_ID_CHARGER_ID: HORSE_TICKET } = SpecialItem;
/**
 * The item that activity 103 lets players find while idling and takes as payment in its shop.
 */
const TOKEN = 1000702;

/** Enters a player on the server's first day. */
function setUp(...commands: string[]) {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 140', ...commands);
  const listed = () => player.request(19002).activity_list.map(({ activity_id }) => activity_id);
  // Asks for the activity list after the clock has moved, so that the player has made a request at
  // the new time before a test looks at pushed messages or mails.
  const pass = (days: number) => {
    server.advance(days * DAY);
    listed();
  };
  const mails = (subject: string) => player.mails(subject).length;
  return { server, player, listed, pass, mails };
}

test('every page comes round within a cycle, and no day has them all', () => {
  const { listed, pass } = setUp();
  // The three ids at the end belong to activities that are wanted here but are added by hand to
  // those from the two tables.
  const ids = [...Object.values(LimitedActivity), ...Object.values(CONTESTS).map(({ id }) => id), 103, 1601, 2503];
  // The list is read before the clock moves, so the first entry is the first day and the last
  // entry is day 28.
  const days = Array.from({ length: 28 }, () => {
    const today = listed();
    pass(1);
    return ids.filter((id) => today.includes(id));
  });
  // Keeps the ids that were on no day's list, so a failure names the missing pages.
  expect(ids.filter((id) => !days.flat().includes(id))).toEqual([]);
  expect(Math.min(...days.map(({ length }) => length))).toBeGreaterThanOrEqual(3);
  // Being below `ids.length - 3` means that at least four of the pages are absent on even the
  // fullest day.
  expect(Math.max(...days.map(({ length }) => length))).toBeLessThan(ids.length - 3);
  // This takes long, as the tournaments of four weeks are played, too.
}, 120_000);

test('a contest counts, pays its ranks once and by mail, and comes round clean', () => {
  const { player, pass, mails } = setUp();
  const ask = () => player.request(19043, { activity_id: 1301 });
  const claim = (times: number) => player.request(19045, { activity_id: 1301, times });
  const gold = player.role.gold;
  expect(claim(1).msg).toBe('尚未达成');
  player.act((self) => did(self, 'quickIdle', 40));
  expect(player.last(19044).times).toBe(40);
  // The elements are evaluated from left to right, so the gold is read after both claims. A gain
  // of 20 shows that the second claim paid nothing.
  expect([claim(1).res, claim(1).res, player.role.gold - gold]).toEqual([1, 0, 20]);
  const board = () => player.request(15001, { type: CONTESTS.quick.board, page: 1, num: 100 });
  expect([board().self_rank, board().self_val1.dataNum]).toEqual([1, 40]);
  // The board also has entries other than the tester's, so the first rank is won against somebody.
  expect(board().list.length).toBeGreaterThan(1);

  pass(3);
  // The contest passes through status 2 on the way to 0, and the two steps are a day apart.
  expect(player.last(19043).status).toBe(2);
  pass(1);
  expect(player.last(19043).status).toBe(0);
  pass(10);
  expect([mails('速战速决排行奖励'), mails('速战速决')]).toEqual([1, 1]);
  expect(player.mails('速战速决排行奖励')[0]?.assets).toContainEqual({ type: 2, val: 1000 });
  // Fourteen days after the start the contest answers with no count, no claimable first reward and
  // no rank, so nothing of the 40 is carried over.
  expect([ask().times, ask().list[0]?.status, board().self_rank]).toEqual([0, 0, 0]);
});

test('a purchase counts for every charge page, and a day only once', () => {
  const { player, pass, mails } = setUp(`开启活动 ${LimitedActivity.totalCharge}`);
  player.command('模拟后台充值 2');
  // Product 2 counts as 30. That makes a day for the page of 19102, but is too little for the page
  // of 19150, which still shows day 0.
  expect([player.last(19029).acc_charge, player.last(19330).total, player.last(19102).days]).toEqual([30, 30, 1]);
  expect(player.request(19150).day).toBe(0);
  player.command('模拟后台充值 3');
  expect(player.last(19150).day).toBe(1);
  // A second large purchase on the same day must leave both day counters at 1.
  player.command('模拟后台充值 3');
  expect([player.request(19150).day, player.request(19101).days]).toEqual([1, 1]);
  const claims = () => [
    player.request(19030, { activity_id: 6, task_id: 2 }).res,
    player.request(19103, { id: 1 }).res,
    player.request(19152, { day: 1 }).res,
  ];
  // `claims()` runs twice, in order: the first round pays all three pages, and the second finds
  // each reward taken.
  expect([claims(), claims()]).toEqual([
    [1, 1, 1],
    [0, 0, 0],
  ]);
  // Only one day has counted so far, so the second day's reward is refused.
  expect([player.request(19151, { day: 2 }).res, player.request(19331, { task_id: 1 }).res]).toEqual([0, 0]);
  pass(1);
  // The three small purchases together are enough for the day to count.
  for (let purchase = 0; purchase < 3; purchase++) player.command('模拟后台充值 2');
  expect([player.last(19150).day, player.request(19101).days]).toEqual([2, 2]);
  pass(10);
  // After the run has ended, the page that was last sent still names the first charge run, now
  // with status 0.
  expect(player.last(19150)).toMatchObject({ activity_id: CHARGE_RUN_IDS[0], status: 0 });
  expect([mails('连充好礼'), mails('累计充值')]).toEqual([1, 1]);
});

test('levies count one by one, and each of their rewards is claimed once', () => {
  const { player } = setUp();
  player.act((self) => did(self, 'taxLevy', 14));
  // Without an amount the deed counts once, so 14 and 1 make the 15 that is expected next.
  player.act((self) => did(self, 'taxLevy'));
  expect(player.last(19022).tax_times).toBe(15);
  const claim = (task_id: number) => player.request(19023, { activity_id: LimitedActivity.taxes, task_id }).res;
  // Task 2 is paid, its repetition is refused, and task 3 is not yet reached with 15 levies.
  expect([2, 2, 3].map(claim)).toEqual([1, 0, 0]);
  expect(player.request(19021, { activity_id: LimitedActivity.taxes }).task_list).toEqual([{ task_id: 2 }]);
});

test('a level gift is had from its level on, once, and leaves one less for others', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 20');
  const other = server.enter('other', '设等级 20');
  // Reads the stock through the second player, because a copy taken by one player must be missing
  // for the other.
  const copies = () => other.request(19011).list.map(({ left }) => left);
  const before = copies();
  // The second claim for level 20 fails because it was taken, and the one for level 30 because the
  // player is only level 20.
  expect([20, 20, 30].map((lev) => player.request(19012, { lev }).res)).toEqual([1, 0, 0]);
  // Subtracts the new stock from the old. Only the second row, which is the gift for level 20, may
  // have lost a copy.
  expect(
    copies()
      .map((left, at) => before[at]! - left)
      .slice(0, 3),
  ).toEqual([0, 1, 0]);
  player.command('设等级 30');
  expect(player.commands).toContain(19011);
  // Closing settles what is claimable but not taken, such as the gift for level 30. All of it goes
  // into one mail, however many gifts are due.
  player.command('关闭活动 2');
  expect(player.mails('升级有礼')).toHaveLength(1);
});

test("help points come with the day's first visit, and with each gift to a friend", () => {
  const { player, pass } = setUp();
  const visit = () => {
    // The visit has no answer of its own, so it is sent as a plain message and judged by the
    // points owned afterwards.
    player.send(19098);
    return player.owned(BASE_ID_HELP);
  };
  expect([visit(), visit()]).toEqual([30, 30]);
  player.act((self) => did(self, 'friendGift', 3));
  pass(1);
  // The sum is 30 for the first day, 3 gifts at 5 points each, and 30 for the new day: 30 + 15 +
  // 30 = 75.
  expect(visit()).toBe(75);
});

test('the tomb contest ranks by what was explored in its run', () => {
  const { player } = setUp();
  const explore = (cells: number) =>
    player.act((self) => {
      tombProgress.of(self).explored += cells;
      did(self, 'tombClear');
    });
  // These 500 cells are explored before the contest opens and must not count: after 7 more the
  // total is 507, but the board shows 7.
  player.act((self) => assign(tombProgress.of(self), { explored: 500 }));
  player.command(`开启活动 ${CONTESTS.maoxian.id}`);
  const standing = () => {
    const { self_val1, self_val2 } = player.request(15001, { type: CONTESTS.maoxian.board, page: 1, num: 1 });
    return [self_val1.dataNum, self_val2];
  };
  explore(7);
  expect(standing()).toEqual([1, 7]);
  // Raises the count without a deed. The board must still show 8, while the first value stays at 1
  // because no further tomb was cleared.
  player.act((self) => tombProgress.of(self).explored++);
  player.send(10010);
  expect(standing()).toEqual([1, 8]);
});

test("what was done below an activity's level counts once that is reached", () => {
  // Level 5 is too low for the activities, although two of them are opened by command. The
  // purchase and the deeds must therefore come before the command that sets level 60.
  const player = new TestServer().enter('tester', '设等级 5', '开启活动 1202', '开启活动 4901');
  player.command('模拟后台充值 3');
  player.act((self) => {
    did(self, 'limitedRecruit', 2);
    did(self, 'quickIdle', 40);
  });
  player.command('设等级 60');
  // The 68 is what the one purchase of product 3 counts for, and the same sum must turn up on both
  // pages that add up charges.
  expect(player.request(19028, { activity_id: LimitedActivity.amassCharge }).acc_charge).toBe(68);
  expect(player.request(19150).day).toBe(1);
  expect(player.request(19040, { activity_id: 1202 }).acc_charge).toBe(68);
  expect(player.request(19370, { activity_id: 4901 }).task_list.at(-1)?.progress).toBe(2);
  expect(player.request(15001, { type: CONTESTS.quick.board, page: 1, num: 1 }).self_rank).toBe(1);
});

test('tokens are found while the activity is open, whenever the chest is', () => {
  const { server, player } = setUp();
  const { end_time } = player.request(19024, { activity_id: 103 });
  const collect = () => {
    const before = player.owned(TOKEN);
    player.send(14103);
    return player.owned(TOKEN) - before;
  };
  // Moves to three hours before the end, and the collection that follows empties the chest, so
  // that the idle time starts from there.
  server.advance(end_time - player.act(({ world }) => world.now) - 3 * HOUR);
  collect();
  // The activity ends three hours later, and the chest is opened twelve hours after that. The chest must hold the
  // tokens of those three hours only.
  server.advance(15 * HOUR);
  // Three of the fifteen idle hours count, at ten tokens an hour. The tolerance of 1 allows for
  // rounding.
  expect(Math.abs(collect() - 30)).toBeLessThanOrEqual(1);
  server.advance(9 * HOUR);
  // These nine hours lie wholly after the end, so the share is 0 and no tokens drop.
  expect(collect()).toBe(0);
});

test('the charge days begin anew on the day after their last claim', () => {
  const { player, pass } = setUp();
  for (let id = 1; id <= 15; id++) {
    // Each round starts a new day, since a day counts once however much is bought in it.
    pass(1);
    player.command('模拟后台充值 1');
    expect(player.request(19103, { id }).res).toBe(1);
  }
  expect(player.request(19101)).toMatchObject({ cycle: 1, days: 15 });
  // The fifteenth claim alone does not start the new cycle; the change of day does.
  pass(1);
  expect(player.last(19101)).toEqual({ cycle: 2, days: 0, reward_his: [] });
});

test('a weekend gift is had on its day alone', () => {
  const { player, pass } = setUp('跳到周六');
  const states = () => player.request(31501).gift_list.map(({ status }) => status);
  // The states are read before the claims. On Saturday the first gift is claimable (1) and the
  // others are early (0), so id 2 is refused and id 1 is paid.
  expect([states(), player.request(31502, { id: 2 }).res, player.request(31502, { id: 1 }).res]).toEqual([
    [1, 0, 0],
    0,
    1,
  ]);
  pass(2);
  // On Monday the gifts are claimed (2), expired (3) and claimable (1). Monday still belongs to
  // the week before, or the claim of id 1 would be forgotten here.
  expect([states(), player.request(31502, { id: 2 }).msg]).toEqual([[2, 3, 1], '奖励已过期']);
  pass(1);
  // Tuesday starts the new week, and the message pushed at the change of day turns the page off.
  expect(player.last(31501).status).toBe(0);
  pass(4);
  // On the next Saturday the first gift is claimable again, because claims are kept by the number
  // of the week.
  expect(states()).toEqual([1, 0, 0]);
});

describe('draws', () => {
  test('a wish is certain within its count, and is cleared at its limit', () => {
    const { player } = setUp(`获得物品 ${HERO_TICKET} 130`);
    const wish = player.request(30607).wish_show_list[0]?.base_id ?? 0;
    // This prize can be drawn but not wished for.
    expect(player.request(30608, { base_id: NO_WISH_PRIZE }).res).toBe(0);
    player.request(30608, { base_id: wish });
    for (let count = 0; count < 13; count++) player.request(30609, { times: 10 });
    // The 130 tickets pay for exactly 13 draws of ten. By then the wished item has been won 100
    // times, its limit, and the wish is reset to 0.
    expect([player.owned(wish), player.owned(HERO_TICKET), player.last(30609).wish_item_bid]).toEqual([100, 0, 0]);
    expect(player.request(30608, { base_id: wish }).msg).toBe('此武将已领取完');
  });

  test('wishes outlast their run where the next one has them, and else are asked for anew', () => {
    const { player, pass } = setUp(`获得物品 ${HERO_TICKET} 12`);
    // Uses 11 of the 12 tickets and leaves one for the draw in the next run.
    for (const times of [10, 1]) player.request(30609, { times });
    player.request(30610);
    player.request(30608, { base_id: player.request(30607).wish_show_list[0]?.base_id ?? 0 });
    player.request(19310);
    player.request(19307, { wish_show_list: [{ lib_id: 1, base_id: 25002050 }] });
    const heroes = () => player.request(30607);
    const jades = () => player.request(19305);
    expect([heroes().first_red_status, jades().first_red_status]).toEqual([1, 1]);
    expect(player.request(19308, { times: 1 }).cur_stage).toBe(1);
    pass(14);
    player.request(30609, { times: 1 });
    // The hero wish is gone and its flag is back at 0, whereas the jade wish is kept and only its
    // stage starts again.
    expect(heroes()).toMatchObject({ first_red_status: 0, wish_item_bid: 0, remain_stage: 28 });
    expect(jades()).toMatchObject({ first_red_status: 1, wish_list: [{ base_id: 25002050 }], cur_stage: 0 });
    player.request(30610);
    expect(heroes().first_red_status).toBe(1);
  });

  test('the horse draw takes its free draw, then 250 gold, and mails a box that was left', () => {
    const { player, pass, mails } = setUp('获得非绑元宝 2250');
    const gold = player.role.gold;
    for (const times of [1, 1, 10]) player.request(30612, { times });
    // Twelve draws use up exactly the 2250 gold that was given, with the first of them free.
    expect([gold - player.role.gold, player.last(30612).remain_draw_num, player.owned(HORSE_TICKET)]).toEqual([
      2250, 39, 0,
    ]);
    // The free draw counts as a deed too: 1 + 1 + 10 = 12.
    expect(player.act((self) => lifetime.of(self, 'horseDraw'))).toBe(12);
    pass(10);
    expect([player.last(30611).status, mails('伯乐相马')]).toEqual([0, 1]);
    expect(player.request(30613, { stage: 10 }).msg).toBe('活动已结束');
  });

  test('a jade wish takes most of its library, whose share stays', () => {
    const { player } = setUp();
    const wish = (...ids: number[]) =>
      player.request(19307, { wish_show_list: ids.map((base_id) => ({ lib_id: 1, base_id })) }).res;
    // A list with two wishes for library 1 is refused, and a single wish for 25002050 is accepted.
    expect([wish(25005050), wish(25001050, 25002050), wish(25002050)]).toEqual([0, 0, 1]);
    const { unique_id, wish_list } = player.last(19305);
    const row = jadeDraws.row(unique_id);
    const pool = row ? jadePool(row, [wish_list[0]?.base_id ?? 0]) : [];
    // The wished jade weighs 35, against 5 for each of its neighbours. The weights are rounded
    // because they need not be whole numbers.
    expect(pool.slice(0, 5).map(({ weight }) => Math.round(weight))).toEqual([5, 35, 5, 5, 13]);
  });
});

test('tokens drop while the exchange runs, buy until its shop closes, and then go', () => {
  const { player, pass } = setUp();
  player.request(14105);
  const found = player.owned(TOKEN);
  // The quick-idle contest is on. It doubles the two hours of a quick idle, and so the tokens.
  expect(found).toBe(40);
  pass(7);
  player.request(14105);
  // The second quick idle adds no tokens, since drops have stopped by now while the shop still
  // sells. Only the price of 15 is missing from the 40.
  expect(player.request(19025, { activity_id: 103, shop_id: 8, num: 1 })).toMatchObject({
    item_num: found - 15,
    num: 1,
  });
  expect(player.request(19025, { activity_id: 103, shop_id: 1, num: 1 }).msg).toBe('没有这个商品');
  pass(2);
  // The 25 tokens that were not spent are taken away when the shop closes.
  expect([player.owned(TOKEN), player.last(19024).status]).toEqual([0, 0]);
});

test('a skin is sold once, and the offer only while it runs', () => {
  const { player, pass } = setUp();
  const buy = (product: number) => player.command(`模拟后台充值 ${product}`);
  buy(3601);
  expect(player.commands).toContain(19336);
  expect(() => buy(3601)).toThrow('已拥有该时装');
  expect(player.owned(24105020)).toBe(1);
  // The offer's product id is read while the offer runs, to try the purchase again after its end.
  const { charge_id } = player.request(20305);
  pass(2);
  player.send(10010);
  // The offer is still open after two days and over after three, counted from the moment the
  // player entered.
  expect(player.request(20305).is_open).toBe(1);
  pass(1);
  expect(player.request(20305).is_open).toBe(0);
  expect(() => buy(charge_id)).toThrow('活动已结束');
});
