/*
 * Runs the popups of the first charges against a test server and checks their texts, city buttons
 * and red dots. The tests move the server's clock between recharges, since a tier's later days
 * open by the calendar. Recharges go in as chat-like commands, and rewards are claimed through the
 * popup's own button.
 */
import { expect, test } from 'vitest';
import { EActivityId } from '#hub/city/NCityConst';
import { DAY } from '#server/core';
import { hasCityDot, isInCity } from '#test/support/city';
import { count, takeGoods, takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { isOpen } from '#test/support/windows';

const HALL = 'rechargeHallUi';

test('首充豪礼, 限时首充: each tier has days of its own, and a dot until they are taken', async () => {
  const server = new TestServer();
  server.advance(14 * DAY);
  server.enter('tester', '设等级 20', '模拟后台充值 2');
  server.advance(DAY);
  const client = new TestClient(server.enter(), '模拟后台充值 5');
  for (const [view, button, ...rewards] of [
    ['rechargeSuperUi', EActivityId.firstCharge, '10.0万', '5.0万', '10'],
    ['xsscUi', EActivityId.citySc, '50.0万', '30.0万', '100'],
  ] as const) {
    // The first tier was reached yesterday, so its days 1 and 2 are due, and the second was
    // reached today, so only its day 1 is. Opening the popup again selects the next tier with
    // something to claim.
    for (const reward of rewards) {
      await client.show(view);
      expect([isInCity(button), hasCityDot(button)]).toEqual([true, true]);
      await tapInVain(client, view, 'goBtn');
      await client.tap(view, 'goBtn');
      expect(await takeRewards(client, view)).toContain(reward);
    }
    // Later days are still unclaimed, so the button stays in the city although its dot is gone.
    expect([isInCity(button), hasCityDot(button)]).toEqual([true, false]);
    await client.show(view);
    expect(['moneyLab', 'goBtn'].flatMap((part) => client.texts(view, part))).toEqual(['已累充：228元', '明日再来']);
  }
  // The end time is the midnight after the last day, so the popup names the 25th and not the 26th.
  expect(client.texts('xsscUi', 'timeLab')).toEqual(['活动时间：2026-01-19-2026-01-25']);
});

test('每日充值: tells how much is missing', async () => {
  const VIEW = 'dailyRechargeUi';
  const server = new TestServer();
  server.enter('tester', '设等级 20', '模拟后台充值 1');
  server.advance(DAY);
  const client = new TestClient(server.enter(), '模拟后台充值 11');
  await client.show(VIEW);
  const told = () => client.texts(VIEW).join(' ');
  // The gap is given in gold, not yuan. Yesterday's recharge 1 does not count, because the same
  // recharge made today closes the gap below.
  expect(told()).toBe('今日再充值 50 即可领取 2 50 5.0万 前往充值 每日充值');
  expect(await client.ways(VIEW, 'waitBtn')).toEqual([HALL]);
  client.command('模拟后台充值 1');
  await takeRewards(client, VIEW);
  expect(told()).toBe('今日再充值 0 即可领取 2 50 5.0万 领取奖励 每日充值');
  // The button that claims the reward has only just appeared, and ignores taps for a moment.
  await client.wait(1000);
  await takeGoods(client, VIEW, 'getBtn');
  // With its single day claimed, the daily offer is no longer open, and the update closes the
  // popup.
  expect(isOpen(VIEW)).toBe(false);
});

test('首充豪礼: turns to the tier that is next, and says what it still wants', async () => {
  const VIEW = 'rechargeSuperUi';
  const client = new TestClient(new TestServer().enter(), '设等级 20');
  const told = () => ['moneyLab', 'goBtn'].flatMap((part) => client.texts(VIEW, part));
  /** The number of days with a tick, and the number of tabs with a red dot. */
  const marks = () => ['getImg', 'tabGroup_redDot'].map((path) => count(VIEW, path));
  await client.show(VIEW);
  expect(client.texts(VIEW).join(' ')).toBe(
    '查看 战斗演示 累充6元 累充100元 第1天 50 10.0万 第2天 3 5.0万 第3天 288 200 已累充：0元 前往充值 首充豪礼',
  );
  await client.tap(VIEW, { path: 'tabGroup', text: '累充100元' });
  expect(client.texts(VIEW, 'day1')).toEqual(['第1天', '50', '10']);
  await client.tap(VIEW, { path: 'tabGroup', text: '累充6元' });
  client.command('模拟后台充值 1');
  await takeRewards(client, VIEW);
  // The 6 yuan make day 1 claimable: no tick yet, and a dot on the first tab only.
  expect([told(), marks()]).toEqual([
    ['已累充：6元', '领取奖励'],
    [0, 1],
  ]);
  // The same recharge also meets the requirement of the daily first charge.
  expect([isInCity(EActivityId.dailyRecharge), hasCityDot(EActivityId.dailyRecharge)]).toEqual([true, true]);
  await client.tap(VIEW, 'goBtn');
  await takeRewards(client, VIEW);
  expect([told(), marks()]).toEqual([
    ['已累充：6元', '明日再来'],
    [1, 0],
  ]);
  // Nothing is claimable now and 6 yuan reach the first tier, so a fresh popup turns to the 100
  // yuan tier, which is still unpaid.
  await client.show(VIEW);
  expect([told(), marks()]).toEqual([
    ['已累充：6元', '前往充值'],
    [0, 0],
  ]);
  expect(await client.ways(VIEW, 'lookBtn', 'goBtn')).toEqual(['heroHandBookMainUi', HALL]);
});
