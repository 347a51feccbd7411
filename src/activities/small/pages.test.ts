/*
 * Tests the small activities through their dialogs: what each text and red dot shows before and
 * after the player claims, levies or makes progress. Chat-like commands set the player's level,
 * goods and running activities, and the tests then tap the same buttons that a player would. Each
 * test builds its own server and client, but the controllers are reached through `gInst`.
 */
import { expect, test } from 'vitest';
import { ViewMgr } from '#framework';
import { EActivityId } from '#hub/city/NCityConst';
import { HOUR } from '#server/core';
import { reached } from '#server/tasks/deeds';
import { hasCityDot, isInCity } from '#test/support/city';
import { count, takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { TaxLyCtrl } from './levy/TaxLyCtrl';

test('半年庆典, 征收: the gift and the free levy have a dot until they are taken', async () => {
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 49');
  // Level 49 is one below the required level, so this pins the boundary: the dot must be missing
  // at 49 and present at 50.
  expect(hasCityDot(EActivityId.halfGift), 'below its level').toBe(false);
  client.command('设等级 50');
  expect([hasCityDot(EActivityId.halfGift), TaxLyCtrl.gInst().Red]).toEqual([true, true]);
  await client.show('bnqdUi');
  expect([isInCity(EActivityId.halfGift), count('bnqdUi', 'getBtn_redDot')]).toEqual([true, 1]);
  await tapInVain(client, 'bnqdUi', 'getBtn');
  await takeGoods(client, 'bnqdUi', 'getBtn');
  expect(isInCity(EActivityId.halfGift)).toBe(false);
  expect(client.texts('bnqdUi').join(' ')).toBe('10 名将令  x10 剩余时间：13天11小时 已领取 半年庆典');
  await client.show('taxesLevyUi');
  await tapInVain(client, 'taxesLevyUi', 'kinds_item1_buyBtn');
  await client.tap('taxesLevyUi', 'kinds_item1_buyBtn');
  expect([hasCityDot(EActivityId.halfGift), TaxLyCtrl.gInst().Red]).toEqual([false, false]);
  ViewMgr.gInst().closeAllView();
  // The server's clock takes seconds and the client's wait takes milliseconds, hence the factor of
  // 1000. Both have to move by the same seven hours, or the two sides would disagree about whether
  // the next levy is due.
  server.advance(7 * HOUR);
  await client.wait(7 * HOUR * 1000, HOUR * 1000);
  expect(TaxLyCtrl.gInst().Red, 'at the next levy').toBe(true);
});

test('新手活动, 征收, 新人特惠: count what is done, and what is left', async () => {
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 50', '获得非绑元宝 100', '激活月卡 2');
  await client.show('newbieActivityUi');
  expect(count('newbieActivityUi', 'finalBtn_redDot')).toBe(0);
  expect(client.texts('newbieActivityUi').join(' ')).toBe(
    '武将预览 战斗演示 征战0/65关 50 前往完成 次日登录 50 前往完成 激活至尊月卡 50 领取 50 完成任务 1/3 剩余时间：2天23小时 领取 新手活动',
  );
  // The progress is made while the dialog is open, so the next check also proves that the title
  // changes from 0/65 to 30/65 without reopening it.
  client.act((player) => reached(player, 'stage', 30));
  expect(client.texts('newbieActivityUi', 'tasks_titleLab')[0]).toBe('征战30/65关');
  expect(await client.ways('newbieActivityUi', 'tasks_item1_goBtn')).toEqual(['hangupUi']);
  await client.show('taxesLevyUi');
  expect(count('taxesLevyUi', 'kinds_redImg')).toBe(1);
  // The first kind has a single levy, which this uses up, and its dot goes with it. The second
  // kind drops to two left, while the third isn't touched.
  for (const kind of [1, 2]) await client.tap('taxesLevyUi', `kinds_item${kind}_buyBtn`);
  expect(count('taxesLevyUi', 'kinds_redImg')).toBe(0);
  expect(client.texts('taxesLevyUi', 'kinds').join(' ')).toBe(
    '例行征收 18000 剩余：0 已领完 加征商税 36000 剩余：2       20 清点府库 108000 剩余：2       50',
  );
  expect(client.texts('taxesLevyUi', 'timeLab').join()).toMatch(/^06:59:/);
  // The gift hasn't been claimed in this test, so its entry can leave the city only because the
  // activity was closed. The first test covers the other way, by claiming.
  client.command('开启活动 3201', '关闭活动 5701');
  expect(isInCity(EActivityId.halfGift), 'unclaimed, when it is over').toBe(false);
  await client.show('xrscActUi');
  expect(client.texts('xrscActUi').join(' ')).toBe(
    '50% 活动期间任意充值，按比例额外返还元宝，返完为止。 剩余元宝：1000 前往充值 活动倒计时：2天23小时 新人特惠',
  );
  await client.tap('xrscActUi', 'goBtn');
  expect(client.texts('rechargeHallUi')).toContain('另赠60元宝');
  await client.show('taxesLevyUi');
  // The timer showed just under seven hours, so this step passes the next levy. The first kind
  // goes from 0 to 1 and the second from 2 to 3, while the third, which wasn't used, stays at 2.
  server.advance(7 * HOUR);
  await client.wait(7 * HOUR * 1000, HOUR * 1000);
  expect(client.texts('taxesLevyUi', 'kinds_limitLab'), 'at the next levy').toEqual(['剩余：1', '剩余：3', '剩余：2']);
});
