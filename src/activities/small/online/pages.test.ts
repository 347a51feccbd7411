/*
 * Plays through the online gifts against a test server and checks that the dialog, the entry on
 * the stage and the red dot of the campaign's tab agree after each step. Time on the server and on
 * the client is moved separately, and a 30110 request follows each step of the server's clock.
 */
import { expect, test, vi } from 'vitest';
import { Container, stage } from '#engine';
import { ViewMgr } from '#framework';
import { EHgRedType } from '#idle/HangupConst';
import { HangupCtrl } from '#idle/HangupCtrl';
import { NetMgr } from '#net/NetMgr';
import { DONE } from '#server/core';
import { blank } from '#server/core/messages';
import { count, takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import { OnlineGiftEntry } from './OnlineGiftEntry';
import { onlineGifts } from './tables';

test('在线奖励: after the first gift the second is waited for', async () => {
  const server = new TestServer();
  const player = server.enter();
  // Three steps of 50 seconds give 150 seconds online, past the first gift's two minutes. The
  // second needs five minutes, so once the first is taken just under 2:30 is left.
  for (let minutes = 0; minutes < 3; minutes++) {
    server.advance(50);
    player.send(30110);
  }
  const client = new TestClient(server.enter());
  const goal = new Container();
  const entry = stage.addChild(new OnlineGiftEntry(goal));
  const entryShows = () => [client.texts('stage', 'createGiftGroup').join(' '), count('stage', 'redImg')];
  await client.show('createGiftUi');
  expect(client.texts('createGiftUi')).toEqual(expect.arrayContaining(['2分钟', '5分钟', '10分钟']));
  expect(entryShows()).toEqual(['1.0万 在线奖励 可领取', 1]);
  const tabDot = vi.spyOn(HangupCtrl.gInst(), 'setHgRedVisible');
  await takeGoods(client, 'createGiftUi', 'gifts_item1');
  expect(tabDot).toHaveBeenLastCalledWith(EHgRedType.online, false);
  expect(client.texts('createGiftUi', 'timeLab').join()).toMatch(/00:02:2\d/);
  expect(entryShows()).toEqual([expect.stringMatching(/^5000 在线奖励 00:02:2\d/), 0]);
  expect(goal.y).toBeGreaterThan(entry.y);
  // The red dot must appear wherever the player is.
  ViewMgr.gInst().closeAllView();
  await client.wait(150_000, 10_000);
  expect(tabDot).toHaveBeenLastCalledWith(EHgRedType.online, true);
  // Another 150 seconds bring the server to about 300, enough for the second gift. The third needs
  // ten minutes, which leaves just under five and explains `00:04`.
  for (let minutes = 0; minutes < 3; minutes++) {
    server.advance(50);
    NetMgr.gInst().sendMsg(30110);
  }
  await client.show('createGiftUi');
  await client.tap('createGiftUi', 'gifts_item2');
  expect(entryShows()).toEqual([expect.stringMatching(/^2 在线奖励 00:04/), 0]);
  // The rows are reversed so that the last gift comes first and can be split off. Reporting all
  // others as taken makes it the only one left, and claiming it must close the dialog and put the
  // goal back.
  const [last, ...others] = onlineGifts.rows().toReversed();
  await client.hear(30110, { ...blank(30110), reward_id_list: others.map(({ id }) => ({ id })) });
  await client.hear(30111, { ...DONE, ol_gift_id: last?.id ?? 0 });
  expect([isOpen('createGiftUi'), entry.visible, goal.y === entry.y]).toEqual([false, false, true]);
  entry.destroy();
});
