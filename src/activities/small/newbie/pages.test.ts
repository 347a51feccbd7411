/*
 * Plays the newbie window through against a test server: it claims the three task rewards in order
 * and then the final one, checking the goods received and the red dot in the city along the way.
 */
import { expect, test } from 'vitest';
import { EActivityId } from '#hub/city/NCityConst';
import { DAY } from '#server/core';
import { hasCityDot } from '#test/support/city';
import { takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';

const REWARDS = 'backpackGetAwardTipsUi';

test('新手活动: the tasks lead to their hero, once', async () => {
  const VIEW = 'newbieActivityUi';
  const server = new TestServer();
  // These commands must leave all three tasks complete but unclaimed; the 3/3 check and every
  // claim below depend on it.
  server.enter('tester', '设等级 50', '激活月卡 2', '主线关卡跳关 80');
  server.advance(DAY);
  const client = new TestClient(server.enter());
  await client.show(VIEW);
  expect(client.texts(VIEW, 'countLab')).toEqual(['完成任务 3/3']);
  // entries() counts from 0 but the list's items from 1, so index 0 taps tasks_item1_gainBtn.
  for (const [task, reward] of ['5星随机碎片', '貂蝉碎片', '华雄碎片'].entries()) {
    expect(hasCityDot(EActivityId.noobActivities)).toBe(true);
    backTo(VIEW);
    await tapInVain(client, VIEW, `tasks_item${task + 1}_gainBtn`);
    await takeGoods(client, VIEW, `tasks_item${task + 1}_gainBtn`);
    expect(client.texts(REWARDS)).toContain(reward);
  }
  // With every task claimed, the final reward alone keeps the dot lit.
  expect(hasCityDot(EActivityId.noobActivities)).toBe(true);
  expect(['gainBtn', 'goBtn'].flatMap((part) => client.texts(VIEW, `tasks_${part}`))).toEqual([]);
  backTo(VIEW);
  await tapInVain(client, VIEW, 'finalBtn');
  await takeGoods(client, VIEW, 'finalBtn');
  expect([client.texts(REWARDS), client.texts(VIEW, 'finalBtn')]).toEqual([
    expect.arrayContaining(['吕布碎片', '50']),
    ['已领取'],
  ]);
  expect(hasCityDot(EActivityId.noobActivities)).toBe(false);
});
