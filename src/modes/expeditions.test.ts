import { beforeAll, expect, test, vi } from 'vitest';
import { assign } from '#engine/assign';
import { FightCtrl } from '#fight/FightCtrl';
import { ViewMgr } from '#framework';
import { int64 } from '#net/protocol';
import { RankType } from '#ranks/RankConst';
import { gridRuns } from '#server/modes/maze/gridRun';
import { runs } from '#server/modes/maze/run';
import { realmBoard } from '#server/modes/trials/boards';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { XunBCtrl } from './adventure/hunt/XunBCtrl';
import { shovels } from './adventure/mine/tables';
import { YsEctCtrl } from './adventure/mine/YsEctCtrl';
import { EMtype } from './maze/grid/ElrConst';
import { ElrCtrl } from './maze/grid/ElrCtrl';
import { EEvtSt } from './maze/MzConst';
import { MzNext } from './maze/views/MzNext';
import { WarlordsCtrl } from './tournaments/WarlordsCtrl';
import { dailyDungeonType, type FloorRecordInfo } from './trials/dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from './trials/dungeons/DailyDungeonCtrl';
import { gDgnBase } from './trials/dungeons/dungeonRules';
import { ETCtrl } from './trials/endless/ETCtrl';

beforeAll(TestClient.install);

test.each([
  ['normalBtn', false],
  ['hardBtn', true],
])('in the maze, %s leads on as it says', async (button, isHard) => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  player.send(20201);
  player.act((self) => {
    const run = runs.of(self);
    assign(run, { isChestClaimed: true });
    assign(run.events.at(-1), { status: EEvtSt.fns });
  });
  await client.open(new MzNext());
  await client.wait(500);
  await client.tap(button);
  expect(player.act((self) => runs.of(self))).toMatchObject({ layer: 2, isHard });
});

test('the grid is played in the mode that is chosen, and its reset deals the layer anew', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  ElrCtrl.gInst().opMain();
  await client.wait(500);
  const agreeTo = async (button: string) => {
    await client.tap(button, 'elrMain');
    await client.tap('okBtn', 'aletNormalUi');
  };
  await agreeTo('hardBtn');
  await agreeTo('item1_pickBtn');
  player.act((self) => assign(gridRuns.of(self).cells[0], { isOpened: true }));
  await agreeTo('resetBtn');
  expect(client.texts('layerLab', 'elrMain')).toEqual(['困难模式 第1层']);
  const { diff, cells } = player.act((self) => gridRuns.of(self));
  expect([diff, cells.some(({ isOpened }) => isOpened)]).toEqual([EMtype.dif, false]);
});

test('whoever is worshipped again has one worship more', async () => {
  const server = new TestServer();
  for (const name of ['first', 'second']) {
    const admirer = server.enter(name);
    admirer.send(14246);
    admirer.send(14247, { pos: 3 });
  }
  const client = new TestClient(server.enter('veteran'));
  WarlordsCtrl.gInst().openWarMainUi();
  await client.wait(500);
  await client.tap('place3_actionBtn', 'warlordsMainUi');
  expect(client.texts('place3_detailLab', 'warlordsMainUi')).toEqual(['膜拜：3']);
});

test("a floor's weakest pass and the player's own are told apart, and the own one is shared", async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { floors } = DailyDungeonCtrl.gInst();
  const say = vi.spyOn(ChatCtrl.gInst(), 'Send10400');
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord');
  const self_record_id = int64.from(71);
  const minfc_record_id = int64.from(82);
  const passes = { self_fc: 500, self_record_id, minfc_value: 300, minfc_role_name: '甲', minfc_record_id };
  const { id: dungeon_id, pass } = gDgnBase(dailyDungeonType.runningMan)[4]!;
  floors.showRecords({ dungeon_id, ...passes } as FloorRecordInfo);
  await client.wait(500);
  const view = 'runningManChallengeVideoUi';
  expect(['minGroup', 'selfGroup'].map((card) => client.texts(`${card}_powerLabel`, view))).toEqual([
    ['战力：300'],
    ['战力：500'],
  ]);
  for (const part of ['selfGroup_watchBtn', 'minGroup_watchBtn', 'shareBtn', 'channel2']) await client.tap(part, view);
  expect(watch.mock.calls).toEqual([[self_record_id], [minfc_record_id]]);
  expect(say).toHaveBeenCalledWith(ChatChannel.Guild, `{share_running,veteran,${pass},71}`);
});

test('the endless trial tells how far the next reward is, and what the rank will bring', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player, '设试炼关数 3');
  ETCtrl.gInst().opLessUi();
  await client.wait(500);
  const { self_rank } = player.request(15001, { type: RankType.endlessTrial, page: 1, num: 1 });
  expect(client.texts('', 'eTMainUi')).toEqual(expect.arrayContaining([`我的排名：${self_rank}`, '再通2关可领']));
  expect(client.texts('myRewards', 'eTMainUi')).toEqual(['30', '10']);
});

test('the board of the secret realms counts their points, and names the reward of the rank', async () => {
  const player = new TestServer().enter('veteran');
  const client = new TestClient(player);
  player.act((self) => realmBoard.set(self, 22));
  const { realms } = DailyDungeonCtrl.gInst();
  realms.openFaRaUi();
  await client.wait(500);
  expect(client.texts('own', 'faRankUi')).toContain('22');
  expect(client.texts('list_item2', 'faRankUi')).toContain('20');
  realms.openFaAwaUi();
  await client.wait(500);
  expect(client.texts('myRewards', 'rankRwUi')).toEqual(['160', '400']);
});

test('the mine is dug with the shovel that is chosen', async () => {
  const kinds = shovels.rows().map(({ shovel_id }) => shovel_id);
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 125', ...kinds.map((kind) => `获得物品 ${kind} 1`));
  YsEctCtrl.gInst().opYsEct();
  await client.wait(500);
  await client.tap('gp2_gpTch', 'ysEctUi');
  await client.tap('c1', 'ysEctKcUi');
  await client.tap('guideBtn', 'ysEctKcUi');
  expect(player.request(20101).list.map(({ shovel_id }) => shovel_id)).toEqual([0, kinds[1], 0, 0, 0, 0]);
});

test('each tier of the hunt has its own wheel and gifts', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 10', '获得物品 1000090 20', '获得非绑元宝 30');
  for (let count = 0; count < 2; count++) player.send(30602, { type: 2, num_type: 2 });
  player.inbox = [];
  XunBCtrl.gInst().showTreasureView(1);
  await client.wait(500);
  await client.tap('refreshBtn', 'treasureUi');
  await client.wait(1500);
  await client.tap('box1', 'treasureUi');
  const { left_luck_time, left_advance_time, luck_list } = player.request(30601);
  expect([left_luck_time, Math.sign(left_advance_time), luck_list]).toEqual([0, 1, [{ luck_id: 6 }]]);
  expect(ViewMgr.gInst().viewIsVisible('treasureUi')).toBe(true);
});
