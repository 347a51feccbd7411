/*
 * Plays through the windows of the dice travel with a test client. Server messages are handed in
 * with `hear`, which fixes the state of the round exactly; the tests then tap buttons, wait for
 * the animations and compare the texts, the dots and the ids of the requests. One test covers the
 * end of a round with and without a recharge, the other the way there: emptied cells, prices, a
 * roll and the purchase of missing dice.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { RoleCtrl, ViewMgr } from '#framework';
import { DONE } from '#server/core';
import { blank } from '#server/core/messages';
import { requests } from '#test/support/asked';
import { count } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { backTo, isOpen } from '#test/support/windows';
import { DiceCtrl } from './DiceCtrl';
import { cellsOf } from './diceRules';
import { CellKind } from './tables';

// The fourth column joins the button's text and its number of dots. In the last row the button is
// hidden, so only " 0" remains. The hint is a rest parameter: its length, 0 or 1, is also the
// expected number of hints.
test.each([
  [2, 0, '本轮云游完成', '重置地图 0', '今日充值任意金额，即可重置地图'],
  [2, 6, '本轮云游完成', '重置地图 1'],
  [3, 6, '今日3轮云游已全部完成', ' 0'],
])('云游天下: at the end of round %d, with %d yuan recharged', async (round, yuan, result, reset, ...hint) => {
  const client = await TestClient.veteranAt('diceUi');
  const goal = { index: 30, percent: 100, left_free_times: 0, buy_times: 0, is_show: 1, maze_id: 2 };
  client.act(({ role }) => assign(role, { every_day_charge: yuan }));
  await client.hear(20501, { ...goal, round, max_round: 3, treasure_list: [] });
  RoleCtrl.gInst().getRoleInfo()!.every_day_charge = yuan;
  // The line above changes the role info directly, so the controller must be told before the
  // screen redraws.
  DiceCtrl.gInst().rechargeChange();
  // If the round is new to the screen, clouds cover it for 1300 ms, and the dice button does
  // nothing until the new board is built.
  await client.wait(2000);
  expect([client.texts('diceUi', 'resetBtn').join(), count('diceUi', 'resetBtn_redDot')].join(' ')).toBe(reset);
  expect(DiceCtrl.gInst().getRed()).toBe(round === 2 && yuan > 0);
  expect(count('diceUi', 'hintLab')).toBe(hint.length);
  await client.tap('diceUi', 'cp21');
  expect(client.texts()).toContain('已走到终点');
  // The controller opens this summary at the end of a walk. No roll has been made here, so the
  // test opens it itself.
  ViewMgr.gInst().showView('dGOverUi')?.show(3, []);
  await client.wait(500);
  expect([client.texts('dGOverUi', 'resultLab'), client.texts('dGOverUi', 'hintLab')]).toEqual([[result], hint]);
  expect(client.texts('dGOverUi', 'resetBtn')).toEqual([round === 3 ? '结束云游' : '重置地图']);
  requests().mockClear();
  await client.tap('dGOverUi', 'resetBtn');
  // With a recharge, round 2 asks for the next map; without one, it leads to the recharge window.
  // Round 3 does neither.
  expect(requests().mock.calls.some(([id]) => id === 20503)).toBe(round === 2 && yuan > 0);
  expect(isOpen('rechargeHallUi')).toBe(hint.length > 0);
});

test('云游天下: what lies on the way is gone once it is reached', async () => {
  const client = await TestClient.veteranAt('diceUi');
  const map = 2;
  const treasures = cellsOf(map).flatMap(({ type, ground }) => (type === CellKind.plain ? [] : ground));
  // The figure stands on the second treasure, so the boxes of the first two must be gone and the
  // later ones still there.
  const [, second = 0, ...left] = treasures;
  const state = { percent: 50, left_free_times: 2, buy_times: 0, is_show: 0, round: 1, max_round: 3 };
  await client.hear(20501, { ...state, maze_id: map, index: second, treasure_list: [] });
  expect(treasures.filter((ground) => count('diceUi', `cell${ground}_box`))).toEqual(left);
  await client.tap('diceUi', 'awardBtn');
  // The rewards at the end of the maps are listed first.
  expect(client.texts('diceRwardUi', 'rewards')[0]).toBe('相马宝匣');
  ViewMgr.gInst().showView('dBuyUi')?.show(1, 3);
  await client.wait(500);
  expect(client.texts('dBuyUi', 'price')).toEqual(['60']);
  backTo('diceUi');

  const standing = { ...state, maze_id: map, index: second, treasure_list: [] };
  const price = async (left_free_times: number, buy_times: number) => {
    await client.hear(20501, { ...standing, left_free_times, buy_times });
    return client.texts('diceUi', 'cost');
  };
  // After four paid rolls, the fifth costs one die.
  expect([await price(1, 0), await price(0, 4)]).toEqual([[], ['500/1']]);
  // A refused reply must leave both the price and `isMoving` as they were.
  await client.hear(20502, blank(20502));
  expect([DiceCtrl.gInst().isMoving, client.texts('diceUi', 'cost')]).toEqual([false, ['500/1']]);
  // The index stays the same, so the path is empty: the die is shown, but the figure takes no
  // step.
  const roll = { ...DONE, index: second, percent: 50, left_free_times: 0, buy_times: 5, is_show: 0, point: 1 };
  const found = (num: number) => ({ reward_list: [], acc_list: [{ base_id: Item.gold, num }] });
  await client.hear(20502, { ...roll, ...found(5) });
  await client.wait(3000);
  // The start keeps its label although its reward is gone, because emptying a cell hides just the
  // icon and the box.
  const lying = ['起点', '30', '5', '50', '3', '终点'];
  const told = ['蜀道秋风', '今日轮次：1/3 完成进度：50%', '奖励', '云游天下', '500/2', '掷骰'];
  expect(client.texts('diceUi')).toEqual([...lying, ...told]);
  // This also leaves a free roll, so the tap that follows the purchase can send 20502 without a
  // price to check.
  expect(await price(1, 0)).toEqual([]);
  // After the missing dice are bought, the roll follows by itself.
  client.command('获得非绑元宝 500');
  ViewMgr.gInst().showView('dBuyUi')?.show(1, 3);
  await client.wait(500);
  requests().mockClear();
  await client.tap('dBuyUi', 'okBtn');
  expect(requests().mock.calls.map(([id]) => id)).toEqual([12101, 20502]);
  backTo('diceUi');
  // The summary at the end lists the rewards of the whole round.
  await client.hear(20502, { ...roll, ...found(8), percent: 100, is_show: 1 });
  await client.wait(3000);
  // The reply's list replaces the one before: 8, not 5 + 8.
  expect(client.texts('dGOverUi', 'rewards')).toEqual(['元宝', '8']);
});
