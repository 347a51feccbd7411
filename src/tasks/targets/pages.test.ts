/*
 * Plays the seven-day targets through a test client and server, with the server's clock moved on
 * to reach later days. The first test covers the count of completed targets and the boxes. The
 * second walks through the tabs of the first day, follows the red dots on days, tabs and the city
 * button as things are claimed, and then looks at the second day with a new client. Each step
 * relies on what the steps before it have claimed.
 */
import { expect, test } from 'vitest';
import { EActivityId } from '#hub/city/NCityConst';
import { chestPicture } from '#kit/claim/chests';
import { DAY } from '#server/core';
import { reached } from '#server/tasks/deeds';
import { requests } from '#test/support/asked';
import { hasCityDot } from '#test/support/city';
import { isShown, pictures, takeRewards, textsBeside } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';

const VIEW = 'seTgtUi';

test('七日目标: twenty targets open the first box', async () => {
  const server = new TestServer();
  server.enter('tester', '设等级 75', '主线关卡跳关 100');
  // The player enters once before the jump and once after it, so the second entry falls on the
  // fourth day.
  server.advance(3 * DAY);
  const player = server.enter();
  const client = new TestClient(player);
  await client.show(VIEW);
  expect(client.texts(VIEW, 'numLab')).toEqual(['20']);
  await client.tap(VIEW, 'box1');
  expect(client.texts('backpackGetAwardTipsUi')).toContain('200');
  // The boxes can be opened in any order.
  const state = player.request(30901);
  // An id of 0 leaves the first box unclaimed while the second counts as claimed, since the window
  // goes by the place in the list. The count of 99 puts the third box within reach.
  await client.hear(30901, { ...state, finish_num: 99, treasure_list: [{ id: 0 }, { id: 2 }] });
  expect(pictures(VIEW, 'chest').slice(0, 2)).toEqual(['', chestPicture(1, true)]);
  backTo(VIEW);
  await client.tap(VIEW, 'box3');
  expect(requests()).toHaveBeenCalledWith(30905, { treasure_id: 3 });
});

test('七日目标: what a day offers, and dots until all of it is taken', async () => {
  const server = new TestServer();
  const client = new TestClient(server.enter(), '设等级 60');
  const openTab = (text: string) => client.tap(VIEW, { path: 'tabList', text });
  const marked = (path: string) => textsBeside(VIEW, path);
  // Claims with one button and then deals with the rewards shown, so that the next tap meets the
  // target window again.
  const take = async (part: string) => {
    await client.tap(VIEW, part);
    await takeRewards(client, VIEW);
  };
  await client.show(VIEW);
  // Two tabs have something to take: finished tasks in one and the free gift in the other. Either
  // would be enough to mark the day.
  expect([marked('days_red'), marked('tabList_redDot')]).toEqual([['第1天'], ['主公成长', '半价礼包']]);
  await openTab('半价礼包');
  const [free = [], forGold] = ['gifts_item1', 'gifts_item2'].map((row) => client.texts(VIEW, row));
  expect(free.slice(0, 5)).toEqual(['第1天犒赏', '价值38元宝', '1.0万', '剩余：1', '免费领取']);
  // The list price of 26 differs from the 13 to pay, so the row names the value as well.
  expect(forGold).toEqual(['练兵礼包', '价值26元宝', '1.3万', '剩余：3', '      13']);
  await take('gifts_item1_buyBtn');
  expect(client.texts(VIEW, 'gifts_item1')).toEqual(expect.arrayContaining(['剩余：0', '已售完']));
  expect(client.texts(VIEW, 'gifts_item2')).toEqual(forGold);
  // The second gift is still on sale, but it costs gold, and only a free gift gets a dot.
  expect([marked('gifts_redImg'), marked('tabList_redDot')]).toEqual([[], ['主公成长']]);
  await openTab('主公成长');
  await take('tasks_item2_gainBtn');
  expect([1, 2].map((row) => isShown(VIEW, `tasks_item${row}_gainBtn`))).toEqual([true, false]);
  // When a task is claimed, the next one of its chain takes its place.
  for (let more = true; more; more = isShown(VIEW, 'gainBtn')) await take('tasks_gainBtn');
  // The dots of the day, the tab and the city button all come from the same rule, so they go out
  // together with the last claim.
  expect([marked('days_red'), marked('tabList_redDot'), hasCityDot(EActivityId.sevenDayTarget)]).toEqual([
    ...[[], [], false],
  ]);

  client.command('日常任务增加进度 3 5');
  // The window stays open here: the new progress has to light the dots without it being shown
  // again.
  await client.wait(300);
  expect([marked('days_red'), marked('tabList_redDot')]).toEqual([['第1天'], ['招贤纳士']]);
  expect(hasCityDot(EActivityId.sevenDayTarget)).toBe(true);
  await openTab('招贤纳士');
  await take('tasks_gainBtn');

  server.advance(DAY);
  const later = new TestClient(server.enter());
  // A stage short of the goal gives day 1 an unfinished task, seen below as 2/5.
  later.act((player) => reached(player, 'stage', 2));
  await later.show(VIEW);
  expect(later.texts(VIEW, 'timeLab')).toEqual(['剩余8天11小时']);
  expect(marked('days_red')).toEqual(['第2天']);
  expect(later.texts(VIEW, 'tabList')).toEqual(['操练武将', '演武争锋', '兵贵神速', '半价礼包']);
  // Leaves the first tab on purpose, so that the reset to it at the change of day can be seen.
  await later.tap(VIEW, { path: 'tabList', text: '半价礼包' });
  await later.tap(VIEW, 'days_item1');
  // Another day opens with its first tab.
  expect(later.texts(VIEW, 'tasks').slice(0, 5)).toEqual(['通关主线第5关', '10', '5000', '2/5', '前往']);
  expect(later.texts(VIEW, 'tabList')).toEqual(['主线征战', '主公成长', '招贤纳士', '半价礼包']);
});
