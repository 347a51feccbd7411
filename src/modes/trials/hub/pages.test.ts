/*
 * Checks which lock texts the hub menu shows at level 25, and that a redraw takes the server day
 * into account.
 */
import { expect, test, vi } from 'vitest';
import { NetMgr } from '#net/NetMgr';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { EpncCtrl } from './EpncCtrl';

test('历练: a mode that is still shut names its level', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  client.command('设等级 25');
  EpncCtrl.gInst().showMain();
  await client.wait(1000);
  const locks = () => client.texts('experienceUi', 'lockLab');
  expect(locks()).toEqual(['角色30级开启', '开服第二天开启']);
  // Day 2 reaches GUILD_BOSS_DAY, so the next redraw drops the guild boss's lock.
  vi.spyOn(NetMgr.gInst(), 'getTheServerDay').mockReturnValueOnce(2);
  EpncCtrl.gInst().chkEpncRed();
  expect(locks()).toEqual(['角色30级开启']);
});
