import { expect, test } from 'vitest';
import { DAY } from '#server/core';
import { reached } from '#server/tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

interface Run {
  subject: string;
  /** What the player does to earn something. */
  earn?: string[];
  claim?(player: TestPlayer): unknown;
  /** How its end comes: a command, or so many days. */
  end: string | number;
}

const RUNS: Run[] = [
  {
    subject: '佳节签到',
    earn: ['开启活动 1801'],
    claim: (player) => player.request(19145, { activity_id: 1801 }),
    end: '关闭活动 1801',
  },
  { subject: '签到有礼', earn: ['开启活动 5301'], end: '关闭活动 5301' },
  { subject: '限时首充', earn: ['开启活动 5501', '模拟后台充值 3'], end: '关闭活动 5501' },
  { subject: '回归有礼', earn: ['开启回归活动'], end: 11 },
  { subject: '新手活动', end: 4 },
  { subject: '七日目标', end: 11 },
];

test.each(RUNS)('what $subject owes at its end comes by mail, once', ({ subject, earn = [], claim, end }) => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 60', ...earn);
  player.act((self) => reached(self, 'stage', 80));
  claim?.(player);
  expect(player.mails(subject)).toEqual([]);
  if (typeof end === 'string') player.command(end);
  else server.advance(end * DAY);
  for (let visits = 0; visits < 2; visits++) {
    player.act((self) => self.emit('heartbeat'));
    expect(player.mails(subject)).toHaveLength(1);
  }
});

test('a login after the newbie days is none of theirs', () => {
  const server = new TestServer();
  server.enter();
  server.advance(4 * DAY);
  expect(server.enter().mails('新手活动')).toEqual([]);
});
