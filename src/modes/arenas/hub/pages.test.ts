import { expect, test } from 'vitest';
import { traits } from '#test/support/looks';
import { shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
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
  CFightCtrl.gInst().upSwdRed(true);
  await client.hear(12067, { ...world, kfarena_status: 0 });
  expect(ring()).toEqual([[hours, '暂未开启', '世界等级108级开启'], []]);
  // The level is reached.
  expect(traits(view, 'item3_condition1_text', 'style')).toEqual(['lightGood']);
  const states = [
    'kfwarlords_status',
    'kfdan_status',
    'kfarena_status',
    'kf_siege_status',
    'kf_multiarena_status',
  ] as const;
  const cards = ['item1', 'item2', 'item3', 'item4', 'item5'];
  for (const [index, state] of states.entries()) {
    await client.hear(12067, { ...world, [state]: 0 });
    expect(cards.filter((card) => client.texts(view, `${card}_lockLab`).length > 0)).toEqual([cards[index]]);
    expect(await client.ways(view, `modes_item${index + 1}_itemGroup`)).toEqual([]);
  }
});
