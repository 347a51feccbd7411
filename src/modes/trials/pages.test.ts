import { expect, test } from 'vitest';
import type { ViewId } from '#framework';
import { loseNextRequest } from '#test/support/asked';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import { dailyDungeonType as Type } from './dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from './dungeons/DailyDungeonCtrl';
import { gDgnBase } from './dungeons/dungeonRules';

test.each<[string, number, ViewId, (client: TestClient) => unknown]>([
  ['日常副本', Type.coin, 'dailyDungeonSysUi', () => DailyDungeonCtrl.gInst().openDDgn()],
  ['过关斩将', Type.runningMan, 'runningManUi', (client) => client.tap('sCampCopyUi', 'tower')],
])('%s: it opens again once the record of its fight got lost with the connection', async (_, type, view, open) => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const dungeons = DailyDungeonCtrl.gInst();
  const opens = async () => {
    await client.show('sCampCopyUi');
    await open(client);
    await client.wait(1000);
    return isOpen(view);
  };
  loseNextRequest();
  dungeons.send11001(gDgnBase(type)[0]?.id ?? 0);
  await client.hear(11001, { res: 1, msg: '' });
  expect(await opens()).toBe(false);
  dungeons.finishAutoConnect();
  expect(await opens()).toBe(true);
});

test('九州秘境: whom a link has led further stays at the entrance the next time', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  for (const [link, entrance, goal] of [
    ['wuSecretRealm', 'secretRealm', 'faSelectUi'],
    ['towerWithReturn', 'kingdomRoad', 'runningManUi'],
  ] as const) {
    await client.visit(link);
    expect(isOpen(goal)).toBe(true);
    await client.visit(entrance);
    expect(isOpen(goal)).toBe(false);
  }
});
