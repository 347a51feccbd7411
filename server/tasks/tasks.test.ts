/*
 * Plays the task features from the outside: a player enters a fresh `TestServer`, often with
 * developer commands, and sends requests whose replies, pushed messages and gold are compared with
 * fixed numbers. `act` reaches past the requests to report deeds or change the role, and `advance`
 * moves the clock, on which the periods of tallies and claims depend. One test instead reads the
 * server's source text to see that each deed has a reporter. Steps build on each other within a
 * test, so their order matters.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { filesBelow, projectRoot } from '#content/build/paths';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { DAY, midnightOf } from '#server/core';
import { ETaskState } from '#tasks/AcvConst';
import { COUNTED_DEEDS, RECORD_DEEDS } from '#tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { did, lifetime, reached, today } from './deeds';

/**
 * `finish` means the reward waits to be claimed, `gain` that it was claimed.
 */
const { doing, finish, gain } = ETaskState;

const dailyStatus = (player: TestPlayer, id: number) =>
  player.request(30501).task_list.find(({ task_id }) => task_id === id)?.status;

/** By how much `act` increases the player's gold. */
function goldFrom(player: TestPlayer, act: () => unknown): number {
  // Spending gives a negative result. Claiming twice within one `act` shows that a reward is paid
  // once.
  const before = player.role.gold;
  act();
  return player.role.gold - before;
}

test('counts add up and records keep the best, each within its period', () => {
  const server = new TestServer();
  const player = server.enter();
  const read = () =>
    player.act((self) => [lifetime, today].map((tally) => [tally.of(self, 'chat'), tally.of(self, 'towerFloor')]));
  // 2 and the default 1 add up to 3, while 9 stays when 4 follows.
  player.act((self) => [
    did(self, 'chat', 2),
    did(self, 'chat'),
    reached(self, 'towerFloor', 9),
    reached(self, 'towerFloor', 4),
  ]);
  expect(read()).toEqual([
    [3, 9],
    [3, 9],
  ]);
  server.advance(DAY);
  // 4 is below yesterday's best, yet it is a record for the new day and leaves the lifetime one at
  // 9.
  player.act((self) => reached(self, 'towerFloor', 4));
  expect(read()).toEqual([
    [3, 9],
    [0, 4],
  ]);
});

test('each deed that a goal can count is reported by a feature', () => {
  // Collects the source of each server file that imports a reporting function from `deeds`. The
  // pattern matches within one line, so a file whose import is spread over several lines is not
  // seen.
  const reporters = filesBelow(join(projectRoot, 'server'))
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map((file) => readFileSync(join(projectRoot, 'server', file), 'utf8'))
    .filter((code) => /^import .*\b(did|didToday|reached)\b.*\/deeds';$/m.test(code))
    .join();
  const deeds = Object.keys({ ...COUNTED_DEEDS, ...RECORD_DEEDS });
  // A deed counts as reported when its name stands in single quotes anywhere in that source; a
  // name put together at run time would be missed.
  const unreported = deeds.filter((deed) => !reporters.includes(`'${deed}'`));
  expect(unreported, 'Call did(), or reached(), of server/tasks/deeds.ts where they happen').toEqual([]);
});

test('heroes, stages and levels set the records', () => {
  const player = new TestServer().enter('tester', '设等级 12', '激活武将 205020', '激活武将 205010 1 6');
  player.act((self) => self.emit('stageWon', 7));
  const deeds = ['level', 'stage', 'heroStar', 'heroLevel'] as const;
  // 12 comes from the level command, 7 from the emitted stage, and 6 and 1 are the best star and
  // level among the two heroes.
  expect(player.act((self) => deeds.map((deed) => lifetime.of(self, deed)))).toEqual([12, 7, 6, 1]);
});

test('a player who is here at midnight, or rises, is told what has begun anew or opened', () => {
  const server = new TestServer();
  const player = server.enter('tester', '模拟后台充值 51', '开启活动 5301', '开启回归活动');
  // 30112 can be expected after this because an opening command bought the growth fund, and 30901
  // because the rise crosses level 5.
  player.command('设等级 30');
  const untold = (pages: number[]) => pages.filter((page) => !player.commands.includes(page));
  expect(untold([19121, 30112, 30501, 30901])).toEqual([]);
  expect(player.received(12502).map(({ id }) => id)).toContain(1501);
  server.advance(DAY);
  player.send(10010);
  expect(untold([19121, 19180, 19350, 30101, 30105, 30108, 30501, 30801, 30901, 31001])).toEqual([]);
  expect(player.last(30801).day).toBe(2);
});

test('whoever plays past midnight is told of each page that counts by the day', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  server.advance(DAY);
  player.send(10010);
  // The replies for pages that change each day. Of the activities, only those that are open on the second day are
  // listed.
  const pages = [
    ...[11004, 11021, 11030, 11060, 11801, 12100, 12301, 12303, 12310, 12391, 12402, 14020, 14101, 14201, 14211, 14271],
    ...[14301, 14326, 15001, 18000, 18040, 18050, 18052, 19036, 19096, 19101, 19145, 19150, 19155, 19158, 19201],
    ...[19229, 19305, 19313, 19328, 19380, 20101, 20110, 20220, 20230, 20501, 20601, 20612, 30201, 30601, 30607],
    ...[30611, 30701, 31201, 31401, 31501, 31701, 31801, 31881, 31882],
  ];
  // Compares the missing pages with an empty list, so that one failure names them all.
  expect(pages.filter((page) => !player.commands.includes(page))).toEqual([]);
});

test('daily tasks are finished by playing, pay once, open boxes, and are fresh the next day', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 6');
  expect(player.request(30503, { task_id: 5 }).msg).toBe('尚未达成');
  expect(player.request(30503, { task_id: 4 }).msg).toBe('没有这个任务');
  player.send(14105);
  expect(player.received(30502)).toEqual([{ task_id: 5, progress: 1 }]);
  expect(goldFrom(player, () => player.send(30503, { task_id: 5 }))).toBe(10);
  expect(player.request(30503, { task_id: 5 }).msg).toBe('奖励已领取');
  // Task 5 already stands at its target, so another deed changes nothing to tell.
  player.act((self) => did(self, 'quickIdle'));
  expect(player.received(30502)).toEqual([]);
  expect(player.request(30504, { index: 1 }).res).toBe(0);

  player.send(30503, { task_id: 1 });
  // Two claimed tasks bring 40 points, which opens the first of four boxes.
  expect(player.last(30505)).toMatchObject({
    active: 40,
    active_list: [finish, doing, doing, doing].map((status) => ({ status })),
  });
  expect(player.act((self) => today.of(self, 'dailyTask'))).toBe(2);
  const { coin } = player.role;
  // The second try fails, so the 10,000 coins below are paid once.
  expect([1, 1].map((index) => player.request(30504, { index }).res)).toEqual([1, 0]);
  expect(player.role.coin - coin).toBe(10_000);
  player.act(({ role }) => assign(role, { active: 50 }));
  expect([2, 3].map((index) => player.request(30504, { index }).res)).toEqual([1, 0]);

  server.advance(DAY);
  player.send(10010);
  expect(player.last(30501).active).toBe(0);
  expect([dailyStatus(player, 1), dailyStatus(player, 5)]).toEqual([finish, doing]);

  // Claiming a daily task also advances the festival task that counts activity points.
  player.send(30503, { task_id: 1 });
  player.command('设等级 25');
  const { list } = player.request(19155, { activity_id: 1902 });
  expect(list.find(({ id }) => id === 55007)).toMatchObject({ value: 20, target_value: 100 });
});

test('a chain of achievements is claimed in order, each bringing the next', () => {
  const player = new TestServer().enter('tester', '设等级 25');
  expect(player.request(12501).achieve_list[0]).toEqual({ id: 101, progress: 10, status: finish });
  const listed = player.last(12501).achieve_list.map(({ id }) => id);
  // The first chain opens at level 25, the second at level 30.
  expect([1901, 2001].map((id) => listed.includes(id))).toEqual([true, false]);
  // Level 25 would satisfy the goal of 20, but 102 cannot be claimed before 101.
  expect(player.request(12503, { id: 102 }).res).toBe(0);
  expect(goldFrom(player, () => player.send(12503, { id: 101 }))).toBe(20);
  expect(player.received(12502)).toEqual([{ id: 102, progress: 20 }]);
  // 102 is paid once; 103 is then next in the chain, but level 25 does not reach its goal.
  expect([102, 102, 103].map((id) => player.request(12503, { id }).res)).toEqual([1, 0, 0]);
  player.command('成就增加进度 301 60000');
  for (const id of [301, 302]) player.send(12503, { id });
  // Of the 60,000 added, 303 shows 50,000, where its goal ends the count.
  expect(player.last(12502)).toEqual({ id: 303, progress: 50_000 });
  player.command('重置成就');
  expect(player.last(12501).achieve_list[0]?.id).toBe(101);
});

test('the pass: tasks and gold bring levels, the purchase opens the second track, and the next term starts clean', () => {
  const server = new TestServer();
  const player = server.enter('tester', '获得非绑元宝 10000');
  expect(player.request(19126, { num: 1 }).msg).toBe('活动未开启');
  expect(() => player.command('模拟后台充值 1301')).toThrow('活动未开启');
  player.command('设等级 15');
  player.act((self) => did(self, 'recruit', 15));
  expect(player.last(19124).week_tasks).toEqual([{ id: 103, value: 15, target_value: 15, status: finish }]);
  expect([103, 103].map((id) => player.request(19130, { id }).res)).toEqual([1, 0]);
  player.send(30503, { task_id: 1 });
  expect(player.last(19121)).toMatchObject({ id: 1, lev: 1, exp: 560 });

  // 0 buys nothing, and 50 more than level 1 would pass level 50, the highest.
  expect([0, 50].map((num) => player.request(19126, { num }).res)).toEqual([0, 0]);
  // Four levels cost 600, or 150 each, and leave the experience untouched.
  expect(goldFrom(player, () => player.send(19126, { num: 4 }))).toBe(-600);
  expect(player.last(19121)).toMatchObject({ lev: 5, exp: 560 });
  expect(player.request(19129, { lev: 6 }).msg).toBe('尚未达成');
  expect(goldFrom(player, () => [5, 5].map((lev) => player.send(19129, { lev })))).toBe(100);
  expect(player.request(19128).msg).toBe('请先购买进阶战令');

  player.command('模拟后台充值 1301');
  expect(player.last(19121)).toMatchObject({ is_adv: 1, lev: 20 });
  expect(player.owned(Item.heroOrder)).toBe(10);
  expect(() => player.command('模拟后台充值 1301')).toThrow('本期已购买');
  // The first track of level 5 was claimed above, so these 200 come from the second alone.
  expect(goldFrom(player, () => [5, 5].map((lev) => player.send(19129, { lev })))).toBe(200);
  expect([1, 2].map(() => player.request(19128).res)).toEqual([1, 0]);

  server.advance(DAY);
  // Weekly claims outlast the day; the further six days complete the week and clear them.
  expect(player.request(19122).week_tasks.find(({ id }) => id === 103)?.status).toBe(gain);
  server.advance(6 * DAY);
  expect(player.request(19122).week_tasks.every(({ status }) => status === doing)).toBe(true);
  expect(player.request(19128).res).toBe(1);
  // The weekly gift also adds experience to the pass.
  expect(player.commands).toContain(19121);
  // Far more than needed: the level stops at 50 and the surplus is dropped.
  player.command('获得战令经验 999999');
  expect(player.last(19121)).toMatchObject({ lev: 50, exp: 0 });
  expect(player.request(19126, { num: 1 }).msg).toBe('战令已达最高等级');
  player.act((self) => did(self, 'dailyTask', 120));
  expect([201, 201].map((id) => player.request(19131, { id }).res)).toEqual([1, 0]);

  // 1 + 6 + 21 makes 28 days since the start, by which time the second term runs.
  server.advance(21 * DAY);
  const { month_tasks, ...next } = player.request(19122);
  expect(next).toMatchObject({ id: 2, lev: 1, is_adv: 0, lev_award: [] });
  expect(month_tasks.every(({ status }) => status === doing)).toBe(true);
});

test('login days count the days on which the player came', () => {
  const server = new TestServer();
  const player = server.enter();
  expect(player.request(30801)).toEqual({ is_new: player.role.is_new_eight_login, day: 1, day_list: [] });
  // Day 1 pays 500 once; day 2 has not come yet.
  expect(goldFrom(player, () => [1, 1, 2].map((day) => player.send(30802, { day })))).toBe(500);
  // Five days pass, but with no visit in between the next one is the second login day, so day 2
  // opens and day 3 does not.
  server.advance(5 * DAY);
  expect([2, 3].map((day) => player.request(30802, { day }).res)).toEqual([1, 0]);
  expect(server.enter('second').request(30801).is_new).toBe(0);
});

test('the city sign-in counts the days of its own run', () => {
  const server = new TestServer();
  const player = server.enter();
  expect(player.request(19181, { day: 1 }).msg).toBe('活动已结束');
  server.advance(14 * DAY);
  expect(goldFrom(player, () => [1, 1, 2].map((day) => player.send(19181, { day })))).toBe(200);
  server.advance(3 * DAY);
  const statuses = () =>
    player
      .request(19180, { activity_id: 5301 })
      .list.slice(0, 3)
      .map(({ status }) => status);
  // Three days later the count is two, as the days between were not played: day 1 is claimed, day
  // 2 waits, day 3 is locked.
  expect(statuses()).toEqual([gain, finish, doing]);
  // By now another run has begun, so the claim on day 1 is gone and counting starts over.
  server.advance(25 * DAY);
  expect(statuses()).toEqual([finish, doing, doing]);
});

test('the seven-day targets open day by day, sell their gifts, and end', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 60', '获得非绑元宝 100');
  const firstLevelGoal = 1010;
  const ofDayFour = 4010;
  // A goal of a later day is refused for its day before its progress is looked at.
  expect(player.request(30904, { task_id: ofDayFour - 10 }).msg).toBe('暂未到达指定天数');
  expect(player.request(30901).day_list[3]?.task_list.every(({ status }) => status === doing)).toBe(true);
  expect(player.last(30901).end_time).toBe(player.act(({ world }) => midnightOf(world.now, 10)));
  expect(goldFrom(player, () => player.send(30904, { task_id: firstLevelGoal }))).toBe(10);
  // A claimed goal still counts as finished: all five goals of a tab are met, and one of them is claimed.
  expect(player.request(30901).finish_num).toBe(5);
  player.act((self) => reached(self, 'stage', 25));
  expect(player.last(30902).finish_num).toBe(8);
  expect(player.request(30905, { treasure_id: 1 }).msg).toBe('尚未达成');
  // Three tries empty the stock of gift 12, as the refusal below confirms, for 39 gold in all.
  expect(goldFrom(player, () => [12, 12, 12].map((gift_id) => player.send(30906, { gift_id })))).toBe(-39);
  expect([12, 13, 21].map((gift_id) => player.request(30906, { gift_id }).msg)).toEqual([
    '已售完',
    '元宝不足',
    '暂未到达指定天数',
  ]);

  // Brings the player to day 7, and the three days further down to day 10, the last on which gifts
  // are sold.
  server.advance(6 * DAY);
  player.act((self) => reached(self, 'stage', 100));
  const finished = player
    .request(30901)
    .day_list.flatMap(({ task_list }) => task_list.filter(({ status }) => status === finish));
  for (const task of finished) player.send(30904, task);
  expect(goldFrom(player, () => [1, 1].map((treasure_id) => player.send(30905, { treasure_id })))).toBe(200);
  expect(player.request(30901).treasure_list.map(({ id }) => id)).toEqual([1, 0, 0, 0]);
  server.advance(3 * DAY);
  expect(player.request(30906, { gift_id: 11 }).res).toBe(1);
  server.advance(DAY);
  expect(player.request(30906, { gift_id: 21 }).msg).toBe('活动已结束');
});

test('a week away earns a welcome, whose tasks count from the return', () => {
  const server = new TestServer();
  const isListed = (player: TestPlayer) =>
    player.request(19002).activity_list.some(({ activity_id }) => activity_id === 4701);
  // These 9 deeds precede the return and must not count for its tasks.
  server.enter('tester', '设等级 30').act((self) => did(self, 'quickIdle', 9));
  // Seven days are not more than seven, so no welcome starts, but the visit resets the absence.
  server.advance(7 * DAY);
  expect(server.enter().request(19351).msg).toBe('活动已结束');
  server.advance(8 * DAY);
  const player = server.enter();
  expect(isListed(player)).toBe(true);
  expect(goldFrom(player, () => [1, 2].map(() => player.send(19351)))).toBe(500);
  expect([1, 2].map((day) => player.request(19352, { day }).res)).toEqual([1, 0]);
  // The target is 5, which the earlier 9 deeds would have met.
  expect(player.request(19354, { id: 2002 }).msg).toBe('尚未达成');
  player.act((self) => did(self, 'quickIdle', 5));
  expect(player.last(19353)).toEqual({ id: 2002, progress: 5, status: finish });
  expect(player.last(19350).finish_num).toBe(1);
  expect(player.request(19354, { id: 2002 }).res).toBe(1);
  // Box 6 asks for six finished tasks, and there is one.
  expect(player.request(19355, { reward_num: 6 }).res).toBe(0);
  server.advance(DAY);
  expect([2, 3].map((day) => player.request(19352, { day }).res)).toEqual([1, 0]);
  // From day 2 the jumps lead to day 7, whose login is the third and earns the third day's reward,
  // and to day 12, past the end, when it is mailed. Neither jump is long enough to count as an
  // absence.
  for (const days of [5, 5]) {
    server.advance(days * DAY);
    player.send(10010);
  }
  expect(isListed(player)).toBe(false);
  // The mail contains the reward for the third day, which the player did not claim.
  expect(player.mails('回归有礼')[0]?.assets).toContainEqual({ type: BASE_ID_GOLD, val: 150 });
  server.advance(8 * DAY);
  const again = server.enter();
  expect(isListed(again)).toBe(true);
  // The second welcome has a new number, so the old gift claim, logins and task progress no longer
  // count.
  const { task_list, ...welcome } = again.request(19350, { activity_id: 4701 });
  expect(welcome).toMatchObject({ is_reward: 0, login_day: 1, finish_num: 0 });
  expect(task_list.filter(({ status }) => status !== doing)).toEqual([]);
  expect([again.request(19351).res, again.request(19352, { day: 1 }).res]).toEqual([1, 1]);
});
