import { beforeAll, expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { gridRuns } from '#server/modes/maze/gridRun';
import { runs } from '#server/modes/maze/run';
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
