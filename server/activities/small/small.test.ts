/*
 * Tests the tax levy, the online gifts, the half-year gift and the newbie tasks through the
 * requests that a client sends. Each test makes its own `TestServer`, sets players up with
 * commands and moves the clock with `advance`. A `res` of 1 means done and 0 means refused.
 */
import { describe, expect, it, test } from 'vitest';
import { assign } from '#engine/assign';
import { DAY } from '#server/core';
import { lifetime, reached } from '#server/tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

describe('the tax levy', () => {
  it('pays by band and VIP level, runs out, and comes back at its refresh', () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 80', '获得非绑元宝 30');
    const { coin, gold } = player.role;
    expect(player.request(30702, { type: 1 })).toMatchObject({ res: 1, left_times: 0 });
    expect(player.request(30702, { type: 1 }).res).toBe(0);
    player.act((self) => assign(self.role, { vip_lev: 2 }));
    expect(player.request(30702, { type: 2 })).toMatchObject({ res: 1, left_times: 2 });
    expect(player.request(30702, { type: 3 }).res).toBe(0);
    // Two of the four levies succeeded, and only those pay coins and cost gold.
    expect([player.role.coin - coin, gold - player.role.gold]).toEqual([25_000 + 55_000, 20]);

    const { left_refresh_time } = player.request(30701);
    expect([0, 9, 19]).toContain(new Date(left_refresh_time * 1000).getHours());
    // Moves the clock exactly to the refresh, so the boundary itself must already count as
    // refreshed.
    server.advance(left_refresh_time - player.act((self) => self.world.now));
    const after = player.request(30701);
    expect(after.tax_list.map(({ left_times }) => left_times)).toEqual([1, 3, 2]);
    expect(after.left_refresh_time).toBeGreaterThan(left_refresh_time);
    player.command('获得非绑元宝 100');
    expect([2, 2, 2, 2].map((type) => player.request(30702, { type }).res)).toEqual([1, 1, 1, 0]);
    // Two levies before the refresh and three after it. Refused ones are not counted.
    expect(player.act((self) => lifetime.of(self, 'taxLevy'))).toBe(5);
  });
});

describe('the online gifts', () => {
  it('count the time of each login, and not the time between', () => {
    const server = new TestServer();
    let player = server.enter('tester');
    // The silence of 3600 seconds is longer than the 60 allowed and is dropped, which leaves 50 +
    // 50 + 30 = 130 seconds.
    for (const seconds of [50, 50, 3600, 30]) {
      server.advance(seconds);
      player.request(30110);
    }
    expect(player.request(30110).ol_gift_id).toBe(2);
    expect([1, 1, 2].map((ol_gift_id) => player.request(30111, { ol_gift_id }).res)).toEqual([1, 0, 0]);
    player.act((self) => self.disconnect());
    // A whole day offline must add nothing to the 130 seconds.
    server.advance(DAY);
    player = server.enter('tester');
    expect(player.request(30110)).toMatchObject({ online_time: 130, ol_gift_id: 2, reward_id_list: [{ id: 1 }] });
  });
});

test('the half-year gift is had once, or else comes by mail', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 40');
  const other = server.enter('other', '设等级 40');
  expect([player.request(19361).res, player.request(19361).res, other.request(19360).reward_status]).toEqual([1, 0, 0]);
  expect(player.request(19360).reward_status).toBe(1);
  // Only `player` has claimed the gift, so on closing the activity only `other` should get the
  // mail.
  other.command('关闭活动 5701');
  player.request(19002);
  expect([player, other].map((each) => each.mails('半年庆典').length)).toEqual([0, 1]);
});

describe('the newbie tasks', () => {
  it('give the hero for all three, once, and nothing after their end', () => {
    const server = new TestServer();
    const [player, idler] = ['tester', 'idler'].map((account) => server.enter(account, '激活月卡 2')) as [
      TestPlayer,
      TestPlayer,
    ];
    for (const each of [player, idler]) each.act((self) => reached(self, 'stage', 80));
    // The stage and the month card are in place, but the login task needs another day, so this
    // task and the final reward are still refused.
    expect(player.request(31104, { id: 102 }).res).toBe(0);
    expect(player.request(31105).res).toBe(0);
    server.advance(DAY);
    expect([player.request(31105).res, player.request(31105).res]).toEqual([1, 0]);
    expect(player.owned(405020)).toBe(50);
    idler.send(10010);
    // This passes the end of the activity. The idler has claimed nothing, so the hero of the final
    // reward must be in the mail.
    server.advance(2 * DAY);
    idler.send(10010);
    const hero = expect.objectContaining({ base_id: 405020, quantity: 50 });
    expect(idler.mails('新手活动').flatMap(({ items }) => items)).toContainEqual(hero);
    player.send(10010);
    // The remaining rewards came by mail, and the open page must be told.
    expect(player.last(31101).task_list.map(({ status }) => status)).toEqual([3, 3, 3]);
    expect(player.request(31104, { id: 101 })).toMatchObject({ res: 0, msg: '活动已结束' });
  });
});
