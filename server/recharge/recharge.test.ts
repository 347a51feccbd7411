/*
 * Tests what players get for paying: charge rewards, the value shop, pushed offers, funds and VIP
 * levels. Each test buys products by id, moves the server's clock and then claims by request,
 * where an empty `msg` or a `res` of 1 means success. Progress that would take long to play is
 * reported straight to the server through `act`. The steps of a test build on each other, so their
 * order matters.
 */
import { describe, expect, test } from 'vitest';
import { valuePacks } from '#recharge/hall/tables';
import { oneOffGifts, timedOffers } from '#recharge/offers/tables';
import { chargeType, EDbgType } from '#recharge/RechargeConst';
import { FAMOUS_TOKEN } from '#shop/recruit/RecruitConst';
import { fundDays, getAwardList } from '#tasks/funds/tables';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { DAY } from '../core';
import { did, reached } from '../tasks/deeds';

/**
 * Throws if the purchase is refused, whereas a refused request returns the reason in `msg`.
 */
const buy = (player: TestPlayer, product: number) => player.command(`模拟后台充值 ${product}`);
const tokens = (player: TestPlayer) => player.owned(FAMOUS_TOKEN);
/**
 * New offers are pushed with the heartbeat and not when they are earned, so a test has to send one
 * to see them.
 */
const beat = (player: TestPlayer) => player.send(10010);

describe('first charges', () => {
  test('a tier pays once a day from the day on which it is reached, and the daily one anew', () => {
    const server = new TestServer();
    const player = server.enter();
    const claim = (type: number, reward_id: number) => player.request(12302, { type, reward_id }).msg;
    expect(claim(chargeType.type1, 11)).toBe('充值金额不足');
    // Let some days pass before paying, to show that a tier's days count from the payment and not
    // from the player's first visit.
    server.advance(3 * DAY);
    beat(player);
    buy(player, 1);
    // In turn: the first day's reward, the same again, the one for tomorrow, and one that belongs
    // to another tier.
    const answers = [11, 11, 12, 21].map((id) => claim(chargeType.type1, id));
    expect(answers).toEqual(['', '奖励已领取', '明日再来', '没有这个奖励']);
    expect(claim(chargeType.type2, 21)).toBe('充值金额不足');
    expect([claim(chargeType.type3, 31), claim(chargeType.type3, 31)]).toEqual(['', '奖励已领取']);

    server.advance(DAY);
    const before = tokens(player);
    // Reward 12 is due on the second day. The daily tier is back at 0 yuan and needs a new
    // payment.
    expect([claim(chargeType.type1, 12), claim(chargeType.type3, 31)]).toEqual(['', '充值金额不足']);
    expect(tokens(player)).toBe(before + 3);
  });

  test('the limited one counts only what is paid while it runs', () => {
    // The recharge comes before the activity opens, so it must not count. That is why the first
    // claim fails and the charge later shows 30 alone.
    const player = new TestServer().enter('tester', '设等级 20', '模拟后台充值 7', '开启活动 5501');
    const claim = () => player.request(19421, { type: 1, id: 111 }).msg;
    expect(claim()).toBe('充值金额不足');
    buy(player, 2);
    expect(player.last(19420).charge).toBe(30);
    expect(claim()).toBe('');
    // Opening the activity again starts a new run with its own sum. What was left of the first run
    // is mailed.
    player.command('开启活动 5501');
    expect(player.last(19420).charge).toBe(0);
    // Below level 20 the activity is closed to the player, but payments still count: 30 + 6 = 36.
    player.command('设等级 19');
    buy(player, 2);
    buy(player, 1);
    player.command('设等级 20');
    expect(player.last(19420).charge).toBe(36);
    player.command('关闭活动 5501');
    expect(claim()).toBe('活动已结束');
    // The newest mail comes first. The one for the activity's first run lacks the reward that the player had claimed.
    expect(player.mails('限时首充').map(({ items, assets }) => items.length + assets.length)).toEqual([6, 4]);
  });
});

test('the value shop sells up to its limits for a week, and its hero gift waits beyond', () => {
  const server = new TestServer();
  const player = server.enter();
  // The two packs together cost exactly as much as the hero gift requires.
  buy(player, 3303);
  expect(player.request(12311).res).toBe(0);
  buy(player, 3304);
  expect(player.last(12310)).toMatchObject({ status: EDbgType.act, is_alert: 1 });
  const { gold } = player.role;
  buy(player, 3301);
  expect(player.role.gold).toBe(gold + valuePacks.row(3301)!.award[0]!.num);
  expect(() => buy(player, 3301)).toThrow('已售完');
  server.advance(7 * DAY);
  // The packs leave the shop after a week. The hero gift that they have paid for can still be
  // taken, but only once.
  expect(player.request(19328).stutas).toBe(0);
  expect(() => buy(player, 3302)).toThrow('活动已结束');
  expect(player.request(12310).is_show).toBe(1);
  expect([player.request(12311).res, player.request(12311).res]).toEqual([1, 0]);
  // The sum covers the three packs that were bought. The two refused purchases have added nothing.
  expect(player.role.money).toBe(104);
});

describe('pushed offers', () => {
  test('an earned level brings one offer, which is sold once and only in its time', () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 17');
    // Let the offer for the first hero expire, so that only the one for the level is listed.
    server.advance(DAY);
    // An offer that has not been earned yet is refused in the same way as one that has ended.
    expect(() => buy(player, 1101)).toThrow('活动已结束');
    player.command(`获得经验 ${player.role.exp_max}`);
    beat(player);
    expect(player.last(20402).gift_list).toMatchObject([{ charge_id: 1101, price: 18 }]);
    // The first heartbeat has marked the offer as known, so the second must not push it again.
    beat(player);
    expect(player.commands).not.toContain(20402);
    buy(player, 1101);
    expect(player.last(20401).gift_list).toEqual([]);
    expect(() => buy(player, 1101)).toThrow('活动已结束');

    // An offer for stars comes with the full list, not with the push for new offers that would
    // open a popup.
    player.act((self) => reached(self, 'heroStar', 6));
    expect(player.last(20401).gift_list).toMatchObject([{ charge_id: 1002 }]);
    // A jump over many levels makes just one offer, the last in the table that lies within the
    // jump. The latest offer comes first in the list.
    player.act((self) => self.emit('levelledUp', 18, 41));
    expect(player.request(20401).gift_list[0]?.charge_id).toBe(1103);
    for (const stage of [10, 20]) player.act((self) => self.emit('stageWon', stage));
    expect(player.request(31601).gift_list.map(({ gift_id }) => gift_id)).toEqual([1703, 1702]);
    // Timed offers are sold under the id of their product, which differs from that of the gift.
    buy(player, timedOffers.row(1703)!.charge_id);
    expect(player.last(31601).gift_list.map(({ gift_id }) => gift_id)).toEqual([1702]);
    // Listed offers last 12 hours, so the one for the stars has expired after a day.
    server.advance(DAY);
    expect(() => buy(player, 1002)).toThrow('活动已结束');
  });

  test('the gift that costs gold takes its price once', () => {
    const { gold: price, award } = oneOffGifts.row(15)!;
    const player = new TestServer().enter('tester', '一键全清元宝、铜钱');
    player.act((self) => self.emit('stageWon', 15));
    const before = tokens(player);
    expect(player.request(20303, { gift_id: 15 }).msg).toBe('元宝不足');
    // Twice the price, so that the second request fails because the offer is gone and not for lack
    // of gold.
    player.command(`获得非绑元宝 ${price * 2}`);
    expect([1, 2].map(() => player.request(20303, { gift_id: 15 }).res)).toEqual([1, 0]);
    // The handler takes the gold before it looks for the offer. The second price must therefore
    // have been given back when the request was refused.
    expect([player.role.gold, tokens(player)]).toEqual([price, before + award[0]!.num]);
  });
});

describe('funds', () => {
  const claim = (player: TestPlayer, reward_id: number) => player.request(12304, { reward_id }).msg;

  test('the old form needs the card, loses no day to an absence, and pays beyond the buying window', () => {
    const server = new TestServer();
    const player = server.enter();
    expect(() => buy(player, 81)).toThrow('请先激活至尊月卡');
    expect(claim(player, 81001)).toBe('尚未购买该基金');
    player.command('激活月卡 2');
    const { gold } = player.role;
    buy(player, 81);
    expect(() => buy(player, 81)).toThrow('已购买');
    // The first day's reward is due at once and only once. The second day's has to wait.
    expect([81001, 81001, 81002].map((id) => claim(player, id))).toEqual(['', '奖励已领取', '未满足领取条件']);
    // The purchase itself brings 1280 gold, and the first day's reward comes on top.
    expect(player.role.gold).toBe(gold + 1280 + fundDays.row(81001)!.award[0]!.num);

    server.advance(13 * DAY);
    expect(player.request(12303).status).toBe(1);
    server.advance(DAY);
    // Fourteen days later the fund stands at day 2 and not at day 15. Buying is over, but the
    // second reward can still be claimed.
    expect(player.request(12303)).toMatchObject({ status: 2, fund_list: [{ id: 81, day: 2 }] });
    expect(() => buy(player, 82)).toThrow('活动已结束');
    expect(claim(player, 81002)).toBe('');
  });

  test('the next term starts clean, and its past days can be claimed in any order', () => {
    const server = new TestServer();
    const player = server.enter('tester', '激活月卡 2', '模拟后台充值 82');
    claim(player, 82001);
    server.advance(45 * DAY);
    expect(claim(player, 82002)).toBe('尚未购买该基金');
    // Day 1 is left out because the player has claimed it. The mail combines the gold of all the
    // other days into one entry, hence the sum.
    const left = getAwardList(82, 0).flatMap(({ day, award }) => (day > 1 && award[0]?.base_id === 2 ? award : []));
    const mailed = player.mails('超值基金(328元档)')[0]?.assets.find(({ type }) => type === 2)?.val;
    expect(mailed).toBe(left.reduce((sum, { num }) => sum + num, 0));
    player.command('激活月卡 2');
    buy(player, 82);
    // Two days after the purchase the fund is at day 3. Rewards 3 and 1 can be claimed in that
    // order, 4 is too early, and 82201 is not part of what was bought.
    server.advance(2 * DAY);
    const answers = [82103, 82101, 82104, 82201].map((id) => claim(player, id));
    expect(answers).toEqual(['', '', '未满足领取条件', '尚未购买该基金']);
  });
});

test('VIP tasks are claimed and leave the list; the level that they earn takes effect at once', () => {
  const player = new TestServer().enter('tester', '设等级 4');
  const { gold } = player.role;
  const idleMinutes = player.request(14101).max_minute;
  // The first task can be claimed once, and the second is not finished yet.
  expect([1, 1, 2].map((task_id) => player.request(12403, { task_id }).res)).toEqual([1, 0, 0]);
  expect(player.role.gold).toBe(gold + 50);
  expect(player.request(12401).task_list).toEqual([{ task_id: 2, progress: 0, status: 0 }]);
  // The level cannot be taken while its second task is still open.
  expect(player.request(12405, { vip_lev: 1 }).res).toBe(0);

  for (const [stage, progress] of [
    [3, 3],
    [9, 4],
  ] as const) {
    player.act((self) => reached(self, 'stage', stage));
    // Reaching stage 9 is reported as 4 and not as 9.
    expect(player.last(12402)).toEqual({ task_id: 2, progress });
  }
  player.request(12403, { task_id: 2 });
  // Levels have to be taken in order: 2 is refused as long as 1 has not been taken.
  expect([2, 1].map((vip_lev) => player.request(12405, { vip_lev }).res)).toEqual([0, 1]);
  expect(player.last(12401).vip_lv).toBe(1);
  // Nobody has asked for the idle time again, so the server must have sent the longer limit by
  // itself.
  expect(player.last(14101).max_minute).toBe(idleMinutes + 60);

  player.command('设等级 12');
  buy(player, 1);
  player.act((self) => [reached(self, 'stage', 10), did(self, 'recruit', 5)]);
  // Three of the four finished tasks are claimed, which leaves one for the level to pay out.
  for (const task_id of [11, 12, 13]) player.send(12403, { task_id });
  const before = player.role.gold;
  player.send(12405, { vip_lev: 2 });
  // The gold is the reward of the fourth task, which was finished but not claimed.
  expect(player.role.gold - before).toBe(200);

  player.command('设VIP等级 3');
  expect(player.received(12100).flatMap(({ goods }) => goods.filter(({ check_cond }) => !check_cond))).toEqual([]);
  // Without this, the check above would also pass if no shop message had come at all.
  expect(player.commands).toContain(12100);
  // The caps of 1000, 1000, 300 and 500 are each raised by the 60 draws of VIP level 3.
  expect(
    player
      .last(12391)
      .stat_list.slice(0, 4)
      .map(({ max }) => max),
  ).toEqual([1060, 1060, 360, 560]);
});
