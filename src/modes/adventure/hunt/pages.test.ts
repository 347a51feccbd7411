/*
 * Plays the treasure hunt through its screen and compares what is shown with the test server's
 * state. Most of it runs on tier 2: gifts, records, a refresh, two single hunts and the odds. It
 * then switches to tier 1 to check that the tiers stay apart. The steps share one player, so the
 * luck and charms of an earlier step decide the numbers expected later.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { numbers } from '#framework/util/numbers';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { itemConfigs } from '#items/tables';
import { DONE } from '#server/core';
import { blank } from '#server/core/messages';
import { requests } from '#test/support/asked';
import { dull } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, isOpen } from '#test/support/windows';
import { BOXES } from './huntRules';
import { XunBCtrl } from './XunBCtrl';

test('寻宝: each tier has its own wheel and gifts', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 10', `获得物品 ${Item.grandHuntCharm} 40`, '获得非绑元宝 30');
  // Four batches of 10 hunts use up the 40 charms, and at 10 luck per hunt they give the 400 luck
  // expected below.
  for (let count = 0; count < 4; count++) player.send(30602, { type: 2, num_type: 2 });
  player.inbox = [];
  // Tab 1 is tier 2, because showTreasureView adds one to the tab.
  XunBCtrl.gInst().showTreasureView(1);
  await client.wait(500);
  const dots = () => ['tabs_tab1_redDot', 'tabs_tab2_redDot'].map((dot) => count('treasureUi', dot));
  const greyBoxes = () => dull('treasureUi', ...numbers(1, BOXES).map((box) => `wheel_item${box}`)).length;
  expect([dots(), client.texts('treasureUi', 'luckLab'), greyBoxes() > 0]).toEqual([[0, 1], ['幸运值：\n400'], true]);
  // The last number of each gift is the luck it needs. At 400 luck the gifts for 200 and 400 can
  // be claimed, as reaching the value exactly is enough.
  expect(numbers(1, 5).map((box) => client.texts('treasureUi', `box${box}`).join(' '))).toEqual([
    ...['3 200', '400', '50 600', '2 800', '1000'],
  ]);
  // Only tier 2 has been played, so the server's whole list can be compared with the label of one
  // tier. It is reversed because the screen puts the newest record on top.
  const { record_list } = player.request(30601);
  const latest = record_list.map(({ base_id }) => itemConfigs.row(base_id)?.name).reverse();
  const lines = client.texts('treasureUi', 'recordLab').join().split('\n');
  expect(lines.map((line) => line.split(' ').at(-1))).toEqual(latest);
  expect(client.texts('treasureUi', 'refreshBtn')).toEqual(['免费刷新']);
  for (const button of ['refreshBtn', 'box2']) await tapInVain(client, 'treasureUi', button);
  await client.tap('treasureUi', 'refreshBtn');
  // The wheel stays busy for 1000 ms after a refresh: 800 ms of waiting and 200 ms of fading in.
  await client.wait(1500);
  const wheels = player.request(30601).treasure_list.map(({ type, item_list }) => [type, item_list]);
  expect([1, 2].map((tier) => [tier, XunBCtrl.gInst().infoOf(tier)?.boxes])).toEqual(wheels);
  expect([greyBoxes(), client.texts('treasureUi', 'refreshBtn')]).toEqual([0, ['刷新']]);
  const button = vi.spyOn(CityCtrl.gInst(), 'setAcivityBtnRed');
  // After the first claim the other gift still keeps the tab's dot lit; the second claim puts it
  // out. Claiming box2 first also explains why luck_list holds 7 before 6.
  for (const [box, left] of [
    ['box2', 1],
    ['box1', 0],
  ] as const) {
    await client.tap('treasureUi', box);
    backTo('treasureUi');
    expect(dots()).toEqual([0, left]);
  }
  expect(button).toHaveBeenLastCalledWith(EActivityId.luckyRoulette, false);
  const { left_luck_time, left_advance_time, luck_list } = player.request(30601);
  expect([left_luck_time, Math.sign(left_advance_time), luck_list]).toEqual([0, 1, [{ luck_id: 7 }, { luck_id: 6 }]]);
  expect(isOpen('treasureUi')).toBe(true);

  // The needle stops on the box that was won, wherever it starts.
  client.command(`获得物品 ${Item.grandHuntCharm} 2`);
  const won: number[] = [];
  XunBCtrl.gInst().model.on('EVT4', (box) => won.push(box));
  const middleOf = (path: string) => {
    const { x, y, width, height } = find({ scope: 'treasureUi', path })!.getGlobalBounds();
    return [x + width / 2, y + height / 2].map(Math.round).join();
  };
  for (let hunts = 0; hunts < 2; hunts++) {
    await client.tap('treasureUi', 'once_btn');
    // A spin takes 33 to 40 steps, the last three of 500 ms and the others of 50 ms, so 3000 to
    // 3350 ms. The limit of 80 waits, or 8000 ms, leaves ample room.
    for (let wait = 0; wait < 80 && !isOpen('backpackGetAwardTipsUi'); wait++) await client.wait(100);
    const place =
      XunBCtrl.gInst()
        .infoOf(2)
        ?.boxes.findIndex(({ box_index }) => box_index === won.at(-1)) ?? 0;
    // This must be measured soon after the stop, because the needle moves on again 1000 ms later.
    expect(middleOf('wheel_selectImg')).toBe(middleOf(`wheel_item${place + 1}`));
    backTo('treasureUi');
    // Outlasts that pause of 1000 ms, so the wheel is no longer busy when the next hunt is tapped.
    // The second hunt then starts from a different position.
    await client.wait(1500);
  }
  // A refused reply must leave the state alone: the luck stays at 420, which is 400 plus two hunts
  // of 10.
  await client.hear(30602, { ...blank(30602), type: 2 });
  expect(client.texts('treasureUi', 'luckLab')).toEqual(['幸运值：\n420']);
  // All boxes have been won, so the rare ones are empty.
  const state = player.request(30601);
  // With is_reward at 0 a rare prize drops out of the odds while a common one stays, so the common
  // section makes up 100%.
  for (const box of state.treasure_list.flatMap(({ item_list }) => item_list)) box.is_reward = 0;
  await client.hear(30601, state);
  await client.tap('treasureUi', 'oddsBtn');
  expect(client.texts('oddsUi')).toContain('常见（100%）');
  backTo('treasureUi');
  await client.tap('treasureUi', { path: 'tabs', text: '普通寻宝' });
  expect([client.texts('treasureUi', 'batch_btn'), client.texts('treasureUi', 'luckLab')]).toEqual([
    ['寻宝15次'],
    ['幸运值：\n0'],
  ]);
  // A refresh of the other tier's wheel does not clear the boxes of the wheel that is shown.
  await client.hear(30604, { ...DONE, type: 2, next_time: client.now + 60, item_list: [] });
  // A refresh animation would begin by setting this alpha to 0, so 1 shows that none was started.
  expect(find({ scope: 'treasureUi', path: 'wheel_boxGroup' })?.alpha).toBe(1);
  await client.tap('treasureUi', 'batch_btn');
  expect(requests()).toHaveBeenCalledWith(30602, { type: 1, num_type: 2 });
  expect(await client.ways('treasureUi', 'shopBtn', 'helpBtn')).toEqual(['shopUi', 'stringTips']);
});
