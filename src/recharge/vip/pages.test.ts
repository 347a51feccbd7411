/*
 * Drives the VIP window through a test client and server, and compares the texts, pictures and
 * buttons on stage. Each test prepares a player with commands, closes the open views and then
 * opens the window. The waits matter, because the arrow buttons ignore taps while the lines slide
 * in.
 */
import { expect, test, vi } from 'vitest';
import { ViewMgr } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { blank } from '#server/core/messages';
import { did } from '#server/tasks/deeds';
import { count, isShown, pictureOf } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { VipUi } from './views/VipUi';

test('VIP: a task is claimed by its own button, and the missing ones are told', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 20', '模拟后台充值 1', '设VIP等级 1');
  ViewMgr.gInst().closeAllView();
  await client.open(new VipUi());
  await client.wait(1000);
  const [task] = player.request(12401).task_list;
  // This reply names the first task and carries a message. Task 1 must still show its claim button
  // below, so the reply must not count as a claim.
  await client.hear(12403, { ...blank(12403), task_id: task?.task_id ?? 0, msg: '拒绝' });
  await client.tap('stage', 'item4_getBtn');
  expect([1, 2, 3, 4].map((task) => client.texts('stage', `item${task}`).join(' '))).toEqual([
    '主公等级(12/12) 100 领取',
    '通关主线(0/10) 8000 前往',
    '招募武将(0/5) 前往',
    '累计充值(6/6) 200',
  ]);
  client.act((player) => did(player, 'recruit', 5));
  expect(client.texts('stage', 'item3')).toEqual(['招募武将(5/5)', '领取']);
  // Only task 4 is claimed so far, out of three that are needed, so the tip below asks for 3 - 1 =
  // 2 more.
  expect(client.texts()).toEqual(expect.arrayContaining(['1/3', '元宝x200']));
  await client.tap('stage', 'guideGroup');
  expect(client.texts()).toContain('再完成2项任务，即可激活VIP2');
  const dot = vi.spyOn(MainCtrl.gInst(), 'setFuncRedPointVisible');
  await client.tap('stage', 'item1_getBtn');
  // Task 3 is still unclaimed at 5/5, so the dot has to stay lit after task 1 is claimed.
  expect(dot).toHaveBeenLastCalledWith(funcGroup.vip, true);
});

test('VIP: the screen marks what is new at a level, and turns to its neighbours', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 20', '设VIP等级 1');
  ViewMgr.gInst().closeAllView();
  await client.open(new VipUi());
  await client.wait(1500);
  const fresh = () => count('stage', 'newFlag');
  // Read before the tap, because turning to another level refills the same labels and flags.
  const offices = [client.texts('stage', 'officeLab'), fresh()];
  const title = pictureOf('stage', 'titleImg');
  await client.tap('stage', 'leftBtn');
  await client.wait(1000);
  expect([offices, client.texts('stage', 'officeLab'), fresh()]).toEqual([
    [['朝廷册封：县尉'], 2],
    ['朝廷册封：亭长'],
    3,
  ]);
  expect([title, pictureOf('stage', 'titleImg')]).toEqual(['vip_artf_tq2', 'vip_artf_tq1']);
  expect(isShown('stage', 'leftBtn')).toBe(false);
});
