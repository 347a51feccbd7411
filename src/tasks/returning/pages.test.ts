/*
 * Drives the returning player's windows through a test client joined to a test server, so that a
 * tap becomes a request and the reply redraws what is shown. The first test meets every task
 * beforehand and then claims the gift, a task, a box and a login day. The second starts with
 * nothing done, and later feeds the client altered copies of reply 19350 to reach states such as
 * missed days and the end of the activity. The steps in a test build on each other, so their order
 * matters.
 */
import { expect, test } from 'vitest';
import { activityStatus } from '#framework';
import { EActivityId } from '#hub/city/NCityConst';
import { did } from '#server/tasks/deeds';
import { requests } from '#test/support/asked';
import { hasCityDot } from '#test/support/city';
import { takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';
import type { CountedDeed } from '../deeds';
import { BackRwdCtrl } from './BackRwdCtrl';
import { returnTasks } from './tables';

const VIEW = 'backRwd';

test('回归有礼: who has done all tasks opens the box, and sees which day comes next', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 30', '开启回归活动');
  // Each deed is done to its task's full target, which gives the 6/6 that the window shows once
  // the gift is claimed.
  client.act((player) => {
    for (const { deed, target } of returnTasks.rows()) did(player, deed as CountedDeed, target);
  });
  await client.show(VIEW);
  await client.tap(VIEW, 'giftBtn');
  backTo(VIEW);
  expect(client.texts(VIEW, 'countLab')).toEqual(['6/6']);
  // The window shows the tasks in the order of `task_list`, so index 1 here is the row
  // `tasks_item2` tapped next.
  const id = BackRwdCtrl.gInst().info?.task_list[1]?.id;
  await client.tap(VIEW, 'tasks_item2_gainBtn');
  await takeRewards(client, VIEW);
  expect(requests()).toHaveBeenCalledWith(19354, { id });
  await client.tap(VIEW, 'box1');
  expect(client.texts('backpackGetAwardTipsUi')).toContain('5星名将自选箱');
  backTo(VIEW);
  await client.tap(VIEW, 'login_gainBtn');
  backTo(VIEW);
  // Day 1 is claimed and no other day is ready, so the row moves on to day 2: one login of the two
  // it needs.
  expect(client.texts(VIEW, 'login')).toContain('登陆天数（1/2）');
});

test('回归有礼: tells which days are still to come', async () => {
  const LIST = 'backDayRwd';
  const client = new TestClient(new TestServer().enter(), '设等级 30', '开启回归活动');
  await client.show(VIEW);
  expect(client.texts(VIEW, 'timeLab')).toEqual(['活动时间：01月05日-01月14日']);
  expect(['tipsLab', 'gift'].flatMap((part) => client.texts(VIEW, part))).toEqual([
    ...[expect.stringMatching(/^主公远游归来/), '500', '5', '10.0万', '20.0万'],
  ]);
  await client.tap(VIEW, 'giftBtn');
  await takeRewards(client, VIEW);
  // Claiming the gift switches the window to its tasks, and the same label now counts down instead
  // of naming dates.
  expect(client.texts(VIEW, 'timeLab')).toEqual(['剩余时间：9天11小时']);
  expect(client.texts(VIEW, 'tasks').slice(0, 4)).toEqual(['领取挂机收益3次', '10.0万', '0/3', '前往']);
  // Following the link also closes the window, which is why it is shown again below.
  expect(await client.ways(VIEW, 'tasks_item3_goBtn')).toEqual(['recruitUi']);
  expect(isOpen(VIEW)).toBe(false);
  await client.show(VIEW);
  await client.tap(VIEW, 'daysBtn');
  expect(client.texts(LIST, 'days_gainBtn')).toEqual(['领取']);
  expect(client.texts(LIST, 'days').slice(0, 7)).toEqual([
    ...['登录天数：1天', '100', '5.0万', '领取', '登录天数：2天', '2', '明日可领'],
  ]);
  // On login day 1, day 2 is one day off and reads 明日可领, while day 5 is four days off.
  expect(client.texts(LIST, 'days_waitBtn')).toEqual(['明日可领', '2天后可领', '3天后可领', '4天后可领']);
  // Read before the claim, because day 1 is the last thing left to claim and taking it puts the
  // dot out.
  const isLit = hasCityDot(EActivityId.backRwd);
  await client.tap(LIST, 'days_gainBtn');
  expect(client.texts(LIST, 'days_gainBtn')).toEqual([]);
  expect([isLit, hasCityDot(EActivityId.backRwd)]).toEqual([true, false]);
  // Missed days are claimed with their own numbers, not with today's.
  await takeRewards(client, VIEW);
  const info = BackRwdCtrl.gInst().info!;
  // Days 2 to 4 get status 1, ready to claim, and the others 0. The window must then offer day 2,
  // the first one ready, although `login_day` is 4.
  const login_list = info.login_list.map((row) => ({ ...row, status: Number(row.day > 1 && row.day < 5) }));
  await client.hear(19350, { ...info, login_day: 4, login_list });
  await client.tap(VIEW, 'login_gainBtn');
  expect(requests()).toHaveBeenLastCalledWith(19352, { day: 2 });
  await client.tap(VIEW, 'daysBtn');
  await client.tap(LIST, 'days_item3_gainBtn');
  expect(requests()).toHaveBeenLastCalledWith(19352, { day: 3 });
  // After the end of the activity its rewards can still be claimed for a while.
  await client.hear(19350, { ...info, status: activityStatus.end });
  expect([isOpen(VIEW), isOpen(LIST)]).toEqual([true, true]);
  // With a status that is neither open nor end, the controller drops its info and closes both
  // windows.
  await client.hear(19350, { ...info, status: 0 });
  expect([isOpen(VIEW), isOpen(LIST)]).toEqual([false, false]);
});
