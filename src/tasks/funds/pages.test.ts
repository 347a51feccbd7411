/*
 * Plays both funds from purchase to claim against a test server, and checks what the client shows
 * in the window and on the city button. The first test covers the old kind, where one button pays
 * today's reward, and the second covers the new kind, where each day is claimed from its own cell.
 */
import { expect, test } from 'vitest';
import { EActivityId } from '#hub/city/NCityConst';
import { DAY } from '#server/core';
import { hasCityDot, isInCity } from '#test/support/city';
import { takeGoods, takeRewards } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

const VIEW = 'fundsUi';

test('超值基金, 豪华基金: pay today, each for itself, until their term ends', async () => {
  const server = new TestServer();
  const player = server.enter('tester', '激活月卡 2', '模拟后台充值 81', '模拟后台充值 82');
  // With day 1 claimed, `canClaim` on day 2 goes from 2 > 1 to 2 > 2 as soon as today's reward is
  // taken.
  for (const reward_id of [81001, 82001]) player.send(12304, { reward_id });
  server.advance(DAY);
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  expect(client.redTabs(VIEW)).toEqual(['超值基金', '豪华基金']);
  for (const [fund, reward] of [
    ['超值基金', '5'],
    ['豪华基金', '10'],
  ]) {
    // Both funds share one city button, so its dot must outlast the first fund's claim.
    expect([isInCity(EActivityId.premiumFund), hasCityDot(EActivityId.premiumFund)]).toEqual([true, true]);
    await client.tap(VIEW, { path: 'tabList', text: fund });
    await takeGoods(client, VIEW, 'getBtn');
    expect(await takeRewards(client, VIEW)).toContain(reward);
  }
  expect([client.redTabs(VIEW), [isInCity(EActivityId.premiumFund), hasCityDot(EActivityId.premiumFund)]]).toEqual([
    [],
    [true, false],
  ]);
  expect(client.texts(VIEW).slice(0, -3).join(' ')).toBe(
    '大奖预览 全部奖励 累计2天 10 名将令 累计3天 1888 元宝 累计7天 100 5星随机碎片 累计14天 8 招贤令 累计21天 5星名将自选箱 ' +
      '累计28天 300 神兵精铁 累计29天 2 5星名将自选箱 10 当前累计：2天 领取时间1月5日~2月18日 已领取',
  );
});

test('超值基金: one of the new form pays each day that has come', async () => {
  const server = new TestServer();
  server.advance(46 * DAY);
  const buyer = server.enter('tester', '激活月卡 2', '模拟后台充值 81');
  expect(buyer.role.money).toBe(128);
  server.advance(DAY);
  const client = new TestClient(server.enter());
  const days = () => client.texts(VIEW, 'days_dayLab').slice(0, 3);
  await client.show(VIEW);
  expect([client.texts(VIEW, 'termLab'), days()]).toEqual([['第1期'], ['可领取', '可领取', '第3天']]);
  await takeGoods(client, VIEW, 'days_item2');
  expect(await takeRewards(client, VIEW)).toContain('名将令');
  // Claiming day 2 leaves day 1 claimable, and a claimed cell falls back to its day number.
  expect(days()).toEqual(['可领取', '第2天', '第3天']);
  await client.tap(VIEW, { path: 'tabList', text: '豪华基金' });
  // The fund that was not bought shows its price instead, and its cells cannot be claimed.
  expect([days()[0], client.texts(VIEW, 'buyGroup'), client.texts(VIEW, 'claimGroup')]).toEqual([
    '累计1天',
    ['购买立得', '3280', '持有至尊月卡即可购买，连领20天', '328元'],
    [],
  ]);
});
