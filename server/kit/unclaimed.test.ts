/*
 * Plays activities to their end on a fresh test server and counts the mails that bring what was
 * left unclaimed. A table supplies the cases: how something is earned, an optional claim before
 * the end, and either a closing command or a number of days. One test runs the whole table, and
 * two more deal with players who were away when something began or ran out.
 */
import { expect, test } from 'vitest';
import { DAY } from '#server/core';
import { reached } from '#server/tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

interface Run {
  subject: string;
  /** The commands by which the player earns something. */
  earn?: string[];
  claim?(player: TestPlayer): unknown;
  /** What ends the activity: a command, or this many days. */
  end: string | number;
}

const RUNS: Run[] = [
  {
    subject: '佳节签到',
    earn: ['开启活动 1801'],
    claim: (player) => player.request(19145, { activity_id: 1801 }),
    end: '关闭活动 1801',
  },
  {
    subject: '七日祈福',
    earn: ['开启活动 1802'],
    claim: (player) => player.request(19145, { activity_id: 1802 }),
    end: '关闭活动 1802',
  },
  {
    subject: '签到有礼',
    earn: ['开启活动 5301'],
    claim: (player) => player.request(19180, { activity_id: 5301 }),
    end: '关闭活动 5301',
  },
  {
    subject: '半年庆典',
    earn: ['开启活动 5701'],
    claim: (player) => player.request(19360),
    end: '关闭活动 5701',
  },
  { subject: '限时首充', earn: ['开启活动 5501', '模拟后台充值 3'], end: '关闭活动 5501' },
  { subject: '回归有礼', earn: ['开启回归活动'], end: 11 },
  { subject: '每日充值', earn: ['模拟后台充值 1'], end: 1 },
  { subject: '每日签到', earn: ['模拟后台充值 1'], claim: (player) => player.request(30102), end: 1 },
  { subject: '超值基金(328元档)', earn: ['激活月卡 2', '模拟后台充值 82'], end: 45 },
  { subject: '开服豪礼', earn: ['主线关卡跳关 60'], end: 4 },
  { subject: '新手活动', end: 4 },
  { subject: '七日目标', end: 11 },
  { subject: '升级有礼', end: 21 },
];

test.each(RUNS)('what $subject owes at its end comes by mail, once', ({ subject, earn = [], claim, end }) => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 60', ...earn);
  player.act((self) => reached(self, 'stage', 80));
  // The claim comes first, so that only the rest can be owed. The mailbox must still be empty
  // after it, which ties the mail to the end of the activity.
  claim?.(player);
  expect(player.mails(subject)).toEqual([]);
  if (typeof end === 'string') player.command(end);
  else server.advance(end * DAY);
  // Looks on three successive days, because a later daily change must not send the mail again.
  for (let day = 0; day < 3; day++) {
    expect(player.mails(subject)).toHaveLength(1);
    server.advance(DAY);
  }
});

test('a login after the newbie days is none of theirs, and a card that ran out since still counts', () => {
  const server = new TestServer();
  const player = server.enter();
  const holder = server.enter('holder', '激活月卡 2');
  // Far beyond the 4 days after which `RUNS` expects this mail.
  server.advance(60 * DAY);
  expect(player.mails('新手活动')).toEqual([]);
  expect(holder.mails('新手活动')).toHaveLength(1);
});

test('a run that opens is no visit of those who are away', () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60').act((self) => self.disconnect());
  const other = server.enter('other');
  // Time moves on by 14 and then 10 days while the first player stays disconnected.
  for (const days of [14, 10]) {
    server.advance(days * DAY);
    other.request(19002);
  }
  expect(server.enter().mails('签到有礼')).toEqual([]);
});
