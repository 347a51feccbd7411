/*
 * Plays the ways into the trials against a test server: reopening a mode after a lost fight,
 * following a link past an entrance, and opening a single floor. The tests read the result from
 * the windows that are open, not from the controllers' state.
 */
import { expect, test } from 'vitest';
import { openPlace, type ViewId } from '#framework';
import { loseNextRequest } from '#test/support/asked';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen, windowOver } from '#test/support/windows';
import { dailyDungeonType as Type } from './dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from './dungeons/DailyDungeonCtrl';
import { gDgnBase } from './dungeons/dungeonRules';

test.each<[string, number, ViewId, (client: TestClient) => unknown]>([
  ['日常副本', Type.coin, 'dailyDungeonSysUi', () => DailyDungeonCtrl.gInst().openDDgn()],
  ['过关斩将', Type.runningMan, 'runningManUi', (client) => client.tap('sCampCopyUi', 'tower')],
])('%s: it opens again once the record of its fight got lost with the connection', async (_, type, view, open) => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const dungeons = DailyDungeonCtrl.gInst();
  // The same path runs before and after the reconnection, so only the reconnection can explain the
  // different results.
  const opens = async () => {
    await client.show('sCampCopyUi');
    await open(client);
    await client.wait(1000);
    return isOpen(view);
  };
  // The real request gets lost. The reply below is made up: it accepts the fight, but no fight
  // record follows it.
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
    // For the realms, the link has set isBack in SecretRealms. If exeFaMainUi didn't clear it,
    // this plain visit would lead on to the stages again.
    await client.visit(entrance);
    expect(isOpen(goal)).toBe(false);
  }
});

test('过关斩将: from behind a link a floor shows itself, and not the one that was open before', async () => {
  const client = new TestClient(new TestServer().enter('veteran'), '设副本进度 9 9');
  await client.show('mainUpUi');
  openPlace('kingdomRoad');
  await client.wait(1000);
  await client.tap('sCampCopyUi', 'tower');
  const { floors } = DailyDungeonCtrl.gInst();
  const titleOf = async (floor: number) => {
    // A floor that isn't in the list is not clicked, and then the title comparison fails.
    const entry = floors.view?.dungeon_data_list.find(({ dungeon_cfg }) => dungeon_cfg.pass === floor);
    if (entry) floors.clickFight(entry);
    await client.wait(1000);
    return [client.texts('runningManChallengeUi', 'titleLabel'), windowOver('mainUpUi')];
  };
  expect(await titleOf(29)).toEqual([['第29层'], 'runningManChallengeUi']);
  // The window of floor 29 has not been closed. Floor 30 must change the title and also lie over
  // the main screen.
  openPlace('tower');
  await client.wait(1000);
  expect(await titleOf(30)).toEqual([['第30层'], 'runningManChallengeUi']);
});
