/*
 * Checks the power notice, first by sending its event directly and then through the controller
 * that merges changes.
 */
import { expect, test, vi } from 'vitest';
import { RoleCtrl, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { traits } from '#test/support/looks';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { ChangePowerCtrl } from './ChangePowerCtrl';

test.each([
  [1000, 1120, 'sys_icon_1shang'],
  [1120, 1000, 'sys_icon_2shang'],
])('战力: a change from %i to %i says how much, and which way', async (from, to, arrow) => {
  const client = new TestClient(new TestServer().enter());
  // The view must exist before the event is sent, because it subscribes in its constructor.
  ViewMgr.gInst().showUpView('changePowerUi');
  ChangePowerCtrl.gInst().sendEvent('SHOW_CHANGE_POWER_VIEW', { last_power: from, cur_power: to });
  await client.wait(1100);
  expect(client.texts('stage', 'powerLabel').concat(client.texts('stage', 'changePowerLabel'))).toEqual([
    String(to),
    '120',
  ]);
  expect(traits('stage', 'arrowImg', 'source')).toEqual([arrow]);
});

test('战力: changes that come together are told together, and once', async () => {
  const client = new TestClient(new TestServer().enter());
  // Runs the callback at once, so that no pending reply delays the notice.
  vi.spyOn(NetMgr.gInst(), 'whenAnswered').mockImplementation((tell) => tell());
  const told: string[][] = [];
  for (const changes of [
    [1000, 1050, 1120],
    [1120, 1420],
  ]) {
    // Sends each neighbouring pair: 1000 to 1050, then 1050 to 1120. The second notice keeps the
    // first one's start, so it says 120 and not 70.
    for (const [index, from] of changes.slice(0, -1).entries())
      RoleCtrl.gInst().sendEvent('update_role_attribute', 'fc', changes[index + 1]!, from);
    await client.wait(1200);
    told.push(client.texts('stage', 'changePowerLabel'));
    // The notice must close before the next round, or 1120 to 1420 would be told as 420 instead of
    // 300.
    await client.wait(5000, 250);
  }
  expect([...told, client.texts('stage', 'changePowerLabel')]).toEqual([['120'], ['300'], []]);
});
