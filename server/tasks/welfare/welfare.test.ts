/*
 * Plays the welfare pages as a client would: each test enters a player on its own `TestServer`,
 * sends requests and developer commands, moves the clock by whole days, and checks replies, gold
 * and mails. A reply's `res` is 1 when the request was carried out and 0 when it was refused, with
 * the reason in `msg`. Within a test the steps build on each other, since days, claims and gold
 * add up, so moving one changes the numbers expected later.
 */
import { expect, test } from 'vitest';
import { DAY, midnightOf } from '#server/core';
import { lifetime } from '#server/tasks/deeds';
import { Privilege } from '#tasks/welfare/WelfareConst';
import { TestServer } from '#test/support/TestServer';

const buy = (id: number) => `模拟后台充值 ${id}`;

test('signing in fills the grid day by day; a missed day breaks only the streak', () => {
  const server = new TestServer();
  const player = server.enter();
  // Moves on a day before each sign-in, so the streak only continues if the player has already
  // signed in on the current day.
  const signFor = (days: number) => {
    for (let day = 0; day < days; day++) {
      server.advance(DAY);
      expect(player.request(30102).res).toBe(1);
    }
  };
  expect(player.request(30104).msg).toBe('请先签到');
  expect([1, 2].map(() => player.request(30102).res)).toEqual([1, 0]);
  // The box is refused because the table has none for a streak of one day.
  expect([player.request(30104).msg, player.request(30103).msg]).toEqual(['今日尚未充值', '未达到签到天数']);
  player.command(buy(8));
  expect(player.commands).toContain(30101);
  expect([1, 2].map(() => player.request(30104).res)).toEqual([1, 0]);
  // The first 50 is the sign-in's reward and 980 comes from the purchase. The extra reward repeats
  // the award of the same grid day, which gives the last 50.
  expect(player.role.gold).toBe(50 + 980 + 50);

  signFor(2);
  expect([1, 2].map(() => player.request(30103).res)).toEqual([1, 0]);
  // This day passes without a sign-in. `signFor(3)` moves on before it signs, so the streak
  // restarts and ends at 3, while the grid goes from 3 to 6.
  server.advance(DAY);
  expect(player.mails('每日签到')).toEqual([]);
  signFor(3);
  expect(player.request(30101)).toMatchObject({ acc_days: 6, cont_days: 3, is_crg_award: 0, is_cont_award: 0 });
  player.send(30103);
  signFor(4);
  // The box claimed at 3 days does not count for 7, so `is_cont_award` is 0 again. Seven days
  // complete this streak, and the next sign-in opens cycle 2.
  expect(player.request(30101)).toMatchObject({ acc_days: 10, cont_days: 7, is_cont_award: 0 });
  signFor(1);
  expect(player.request(30101)).toMatchObject({ acc_days: 11, cont_days: 1, cont_cycle: 2 });
  signFor(20);
  expect(player.request(30101)).toMatchObject({ acc_cycle: 2, acc_days: 1 });
  // 1 + 2 + 3 + 4 + 1 + 20 sign-ins make 31, one more than the 30 days of the first grid.
  expect(player.act((self) => lifetime.of(self, 'signIn'))).toBe(31);
});

test('recharges add up to a month card, which pays on thirty days', () => {
  const server = new TestServer();
  const player = server.enter('tester', buy(14));
  expect(player.request(30107, { card_id: 1 }).msg).toBe('月卡尚未激活');
  player.command(buy(14));
  // Both purchases count towards both cards. The first card reaches its price and drops its charge
  // to 0, while the second keeps the 36 and stays inactive.
  expect(player.request(30105).card_list).toMatchObject([
    { charge: 0, buy_times: 1 },
    { charge: 36, expire: 0 },
  ]);
  expect(player.act((self) => lifetime.of(self, 'monthCards'))).toBe(1);
  const { gold } = player.role;
  // Claims on 32 days, starting with the day of activation. Only 30 of them pay, at 100 gold each;
  // the second claim of a day and the claims for card 2 add nothing.
  for (let day = 0; day < 32; day++, server.advance(DAY))
    for (const card_id of [1, 1, 2]) player.send(30107, { card_id });
  expect(player.role.gold - gold).toBe(3000);
});

test('packs sell up to their limits until they are stocked anew; a refused one costs nothing', () => {
  const server = new TestServer();
  const player = server.enter('tester', buy(25), buy(11));
  expect(player.role).toMatchObject({ money: 649, gold: 6480 + 20 });
  const { day_pkg_old_price, week_rtime, month_rtime } = player.request(30108);
  expect([day_pkg_old_price, (month_rtime - week_rtime) / DAY]).toEqual([19, 23]);
  // Product 16 delivers packs 11, 12 and 13 together, as the next day shows, so it is refused here
  // because 11 has already been bought.
  for (const id of [25, 11, 16]) expect(() => player.command(buy(id))).toThrow('已售完');
  expect(() => player.command(buy(30))).toThrow('商品未上架');
  expect(player.role.money).toBe(649);
  expect([1, 2].map(() => player.request(30115).res)).toEqual([1, 0]);
  expect(player.role.gold).toBe(6480 + 20 + 10);
  server.advance(DAY);
  player.command(buy(16));
  expect(player.received(30109).map(({ gift_id }) => gift_id)).toEqual([11, 12, 13]);
  server.advance(6 * DAY);
  expect(player.request(30108)).toMatchObject({ gift_list: [], is_reward: 0 });
  const ofWeek = 25;
  const ofMonth = 35;
  const ofFortnight = 3205;
  for (const id of [ofWeek, ofMonth, ofFortnight]) player.command(buy(id));
  // The days add up over the calls. The three packs are bought on day 7, so the lists are those of
  // days 13, 14, 29 and 30: the weekly and fortnightly packs are gone on day 14 and the monthly
  // one on day 30. Periods therefore do not start at the purchase.
  const boughtAfter = (days: number) => {
    server.advance(days * DAY);
    return player.request(30108).gift_list.map(({ id }) => id);
  };
  expect([6, 1, 15, 1].map(boughtAfter)).toEqual([[ofWeek, ofMonth, ofFortnight], [ofMonth], [ofMonth], []]);
});

test('the growth fund pays by level, and then moves on to its next grade', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 25');
  expect(player.request(30114, { fund_id: 101 }).msg).toBe('请先购买成长基金');
  expect(() => player.command(buy(52))).toThrow('商品未上架');
  player.command(buy(51));
  // The fund costs thirty yuan, which is also enough for a month card.
  expect(player.request(30105).card_list[0]).toMatchObject({ buy_times: 1 });
  expect([101, 101, 102, 103, 104, 106].map((fund_id) => player.request(30114, { fund_id }).res)).toEqual([
    1, 0, 1, 1, 1, 0,
  ]);
  server.advance(DAY);
  player.command('设等级 30');
  expect(player.last(30112).fund_list.at(-1)).toEqual({ fund_id: 106, is_reach: 1, is_reward: 0 });
  // Claims the last reward before the one left open, so `reward_all` turns 1 only once none is
  // missing.
  expect([106, 105].map((fund_id) => player.request(30114, { fund_id }).reward_all)).toEqual([0, 1]);
  expect(player.role.gold).toBe(3000);
  expect(player.request(30112)).toEqual({ grade: 2, fund_list: [] });
});

test('growth gifts take their recharge and their gold, and the share pays once', () => {
  const player = new TestServer().enter('tester', '获得非绑元宝 600');
  expect(player.request(30119, { gift_id: 100016 }).msg).toBe('累计充值满6元后可购买');
  player.command(buy(11));
  expect([100016, 100016, 100002].map((gift_id) => player.request(30119, { gift_id }).res)).toEqual([0, 0, 0]);
  player.command(buy(12));
  expect([100016, 100016].map((gift_id) => player.request(30119, { gift_id }).res)).toEqual([1, 0]);
  expect(player.role.gold).toBe(600 + 140 - 238);
  // Product 12 alone brings the recharge to exactly the 6 yuan required, which is enough.
  const exact = new TestServer().enter('tester', '获得非绑元宝 300', buy(12));
  expect(exact.request(30119, { gift_id: 100016 }).res).toBe(1);
  expect(player.act((self) => [lifetime.of(self, 'recharge'), lifetime.of(self, 'spendGold')])).toEqual([7, 238]);
  // Type 3 is refused until type 2 has been sent, and then pays once. After the midnight command
  // type 2 works again, but type 3 does not.
  expect([3, 2, 3, 2, 3].map((type) => player.request(31006, { type }).res)).toEqual([0, 1, 1, 1, 0]);
  expect(player.role.gold).toBe(702);
  player.command('触发角色0点处理');
  expect([2, 3].map((type) => player.request(31006, { type }).res)).toEqual([1, 0]);
  expect(player.request(30119, { gift_id: 100016 }).res).toBe(0);
});

test('privileges are bought once for their time, and that of the quick idle brings more of them', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 12', '获得非绑元宝 600');
  const buyWithGold = (gift_id: number) => player.request(31002, { gift_id });
  expect([Privilege.quickIdle, Privilege.grandTravel].map((id) => buyWithGold(id).res)).toEqual([0, 0]);
  expect(buyWithGold(Privilege.travel).expire_date).toBe(-1);
  // The first purchase took 500 of the 600 gold. The refused second one leaves the remaining 100
  // alone.
  expect([buyWithGold(Privilege.travel).msg, player.role.gold]).toEqual(['已拥有该特权', 100]);

  player.send(14105);
  player.command(buy(Privilege.quickIdle));
  expect(player.last(14101)).toMatchObject({ is_active: 1, left_free_count: 2, left_buy_count: 11 });
  expect(player.role.gold).toBe(780);
  // The privilege ends at a midnight that is at most 30 full days away, and an end equal to the
  // current time already counts as over.
  server.advance(30 * DAY);
  expect(player.request(14101)).toMatchObject({ is_active: 0, left_free_count: 1, left_buy_count: 3 });
  expect(player.request(31001).privilege_list).toEqual([{ gift_id: Privilege.travel, expire_date: -1 }]);

  player.command('设等级 75');
  player.command(buy(Privilege.secretRealm));
  const end = player.act(({ world }) => midnightOf(world.now, 15));
  expect(player.last(31001).privilege_list).toContainEqual({ gift_id: Privilege.secretRealm, expire_date: end });
});
