/*
 * Plays the menu of the cross-server modes through a test client and server. The tests change
 * levels, points, the clock or the state of the modes, and then read the locks and red dots on the
 * cards or in the controller's rows. A dot needs both its own flag and an open mode, so the tests
 * vary these separately.
 */
import { expect, test } from 'vitest';
import { DAY, HOUR, MINUTE } from '#engine/time/units';
import { EActivityId } from '#hub/city/NCityConst';
import { arenaBoard } from '#server/modes/arenas/local';
import { hasCityDot } from '#test/support/city';
import { traits } from '#test/support/looks';
import { shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { IFightType } from '../LadderConst';
import { CFightCtrl } from './CFightCtrl';

test('跨服战场: a mode that does not run says so on its card, and has no dot', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'crossFightUi';
  CFightCtrl.gInst().openCFight();
  await client.wait(1000);
  player.send(12066);
  const world = player.last(12067);
  const ring = () => [client.texts(view, 'item3'), shown(view, 'item3_red')];
  const hours = '每周六0点-周日23点开启';
  expect(ring()).toEqual([[hours], ['item3_red']]);
  CFightCtrl.gInst().upSwdRed(false);
  expect(ring()).toEqual([[hours], []]);
  // Sets the flag again, so that only the closed mode can explain why the dot is gone below.
  CFightCtrl.gInst().upSwdRed(true);
  await client.hear(12067, { ...world, kfarena_status: 0 });
  expect(ring()).toEqual([[hours, '暂未开启', '世界等级108级开启'], []]);
  // The server has reached the world level that the ring needs, so this condition is green.
  expect(traits(view, 'item3_condition1_text', 'style')).toEqual(['lightGood']);
  // In the order of the cards, where the siege comes before the team arena. The numbers in
  // `IFightType` have these two the other way round.
  const states = [
    'kfwarlords_status',
    'kfdan_status',
    'kfarena_status',
    'kf_siege_status',
    'kf_multiarena_status',
  ] as const;
  const cards = ['item1', 'item2', 'item3', 'item4', 'item5'];
  for (const [index, state] of states.entries()) {
    // Each message starts from the same `world`, so exactly one mode is closed at a time.
    await client.hear(12067, { ...world, [state]: 0 });
    expect(cards.filter((card) => client.texts(view, `${card}_lockLab`).length > 0)).toEqual([cards[index]]);
    expect(await client.ways(view, `modes_item${index + 1}_itemGroup`)).toEqual([]);
  }
});

test('跨服战场: the dots for fights come with the levels and the rank that they need, and go at closing time', async () => {
  const server = new TestServer();
  server.enter('veteran', '无视开放时间 0', '世界等级 107');
  // A Sunday in one of the weeks in which the mirror league runs.
  server.advance(13 * DAY + 11 * HOUR - MINUTE);
  const client = new TestClient(server.enter('veteran'));
  const card = (type: number) =>
    CFightCtrl.gInst()
      .getDataList()
      .find((row) => row.type === type)?.isRed;
  const dots = () => [card(IFightType.swd), card(IFightType.duanwei), hasCityDot(EActivityId.xsDw)];
  // Changes the points on the server, then visits the arena before it reads the ring's dot.
  const withPoints = async (points: number) => {
    client.act((player) => arenaBoard.set(player, points));
    await client.visit('arena');
    return card(IFightType.swd);
  };
  // Even a high score gives no dot here, since the ring needs world level 108.
  expect(await withPoints(9999)).toBe(false);
  client.command('世界等级 108');
  expect([card(IFightType.swd), await withPoints(1)], 'the first three are still to be honoured').toEqual([true, true]);
  // With nobody left to honour, the dot depends on the player's standing: it is gone with 1 point
  // and returns with 9999.
  await client.hearChanged(14216, { top_rank_list: [] });
  expect([card(IFightType.swd), await withPoints(9999)]).toEqual([false, true]);
  // The first look is one minute before the ring closes at 23:00. A minute later only its dot has
  // gone, and after 30 more the league's card and the city have lost theirs too.
  const seen = [dots()];
  for (const minutes of [1, 30]) {
    server.advance(minutes * MINUTE);
    await client.wait(minutes * MINUTE * 1000, 5000);
    seen.push(dots());
  }
  expect(seen).toEqual([
    [true, true, true],
    [false, true, true],
    [false, false, false],
  ]);
});

test('跨服战场: a card opens with the level of the player, and then has its dot', async () => {
  const client = new TestClient(new TestServer().enter(), '世界等级 150', '设等级 114');
  CFightCtrl.gInst().openCFight();
  await client.wait(1000);
  const teamArena = () => [client.texts('crossFightUi', 'item5_lockLab'), shown('crossFightUi', 'item5_red')];
  // Read before the level changes, as each call gives the state of that moment.
  const before = teamArena();
  client.command('设等级 115');
  await client.wait(500);
  expect([before, teamArena()]).toEqual([
    [['暂未开启'], []],
    [[], ['item5_red']],
  ]);
});
