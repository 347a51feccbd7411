/*
 * Plays the lottery over three days and pages through its periods. The server moves on a day
 * between logins, so the client starts in period 3 with two earlier periods to look back on. One
 * snapshot function reads the page before and after each step, which shows that claiming changes
 * the page but doesn't leave the period being read.
 */
import { expect, test } from 'vitest';
import { DAY } from '#server/core';
import { count, goodsIn } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';

const GIFTS = 'swingGiftMainUi';
const REWARDS = 'backpackGetAwardTipsUi';

test('天降鸿运: a draw stays to be read, with what each number has won', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 60', '开启活动 3601');
  server.advance(DAY);
  server.enter();
  server.advance(DAY);
  const client = new TestClient(server.enter());
  // Gathers in one list the texts of the header, the first two task states, the number of progress
  // labels, the red dot and the two arrows. Period 2 has 3 progress labels instead of 4, as a row
  // that has won hides its own.
  const page = () => [
    ...['timeLab', 'loopLab', 'drawTimeLab', 'gainBtn'].flatMap((part) => client.texts(GIFTS, part)),
    client.texts(GIFTS, 'tasks_stateLab').slice(0, 2).join(),
    client.texts(GIFTS, 'tasks_progressLab').length,
    count(GIFTS, 'prevBtn_redDot'),
    count(GIFTS, 'prevBtn'),
    count(GIFTS, 'nextBtn'),
  ];
  await client.openTab(GIFTS, '天降鸿运');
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
  await client.tap(GIFTS, 'prevBtn');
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
  // Read before claiming, to compare with what the reward window shows afterwards.
  const won = goodsIn(GIFTS, 'tasks_item1');
  await client.tap(GIFTS, 'gainBtn');
  await client.wait(1000, 250);
  expect([won.length, goodsIn(REWARDS, 'goodsGroup')]).toEqual([2, won]);
  backTo(GIFTS);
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
  await client.tap(GIFTS, 'prevBtn');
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
  // An expired task hides its number label, so the text for a missing number must not turn up
  // here.
  expect(client.texts(GIFTS, 'tasks')).not.toContain('暂无奖号');
  await client.tap(GIFTS, 'nextBtn');
  expect(client.texts(GIFTS, 'loopLab')).toEqual(['第2期']);
  await client.tap(GIFTS, 'nextBtn');
  // Only the current period offers buttons that lead to a task, so the test has to page back to
  // period 3 first.
  expect(await client.ways(GIFTS, 'tasks_item3_goBtn')).toEqual(['recruitUi']);
});
