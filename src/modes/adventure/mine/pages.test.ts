/*
 * Plays through the jade mine's screens with a test client and a test server. The tests tap parts
 * by name, then compare the visible texts, signs and red dots with what the server holds. Each
 * test is one long story: fields, bag and pass carry over from step to step, so moving or removing
 * a step changes what the later expectations see.
 */
import { expect, test } from 'vitest';
import { Privilege } from '#tasks/welfare/WelfareConst';
import { requests } from '#test/support/asked';
import { areGrey } from '#test/support/looks';
import { count, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';
import { passStepsOf } from './mineRules';
import { RAW_JADE, shovels } from './tables';
import { YsEctCtrl } from './YsEctCtrl';

test('开采玉石: the mine is dug with the shovel that is chosen', async () => {
  const kinds = shovels.rows().map(({ shovel_id }) => shovel_id);
  const player = new TestServer().enter();
  // Level 125 is `MINE_LEVEL`, below which `opYsEct` turns the player away. One shovel of each
  // kind makes every kind available to dig with.
  const client = new TestClient(player, '设等级 125', ...kinds.map((kind) => `获得物品 ${kind} 1`));
  YsEctCtrl.gInst().opYsEct();
  await client.wait(500);
  await client.tap('ysEctUi', 'gp2_gpTch');
  // The dialog opens with the last kind that the player owns, so choosing the second one shows
  // that a tap really moves the selection.
  await client.tap('ysEctKcUi', 'c1');
  const marks = shown('ysEctKcUi', 'c0_selectImg', 'c1_selectImg', 'c2_selectImg', 'c3_selectImg');
  expect([marks, client.texts('ysEctKcUi', 'timeLab')]).toEqual([['c1_selectImg'], ['开采耗时：4小时']]);
  expect(client.texts('ysEctKcUi', 'outputs').slice(0, 4)).toEqual(['生命琢玉', '攻击琢玉', '增伤琢玉', '减伤琢玉']);
  expect(client.texts('ysEctKcUi', 'c1')).toEqual(['1', '精铁矿铲']);
  await client.tap('ysEctKcUi', 'guideBtn');
  // Asks the server rather than the screen. Only the second field holds a shovel, and it is the
  // chosen kind.
  expect(player.request(20101).list.map(({ shovel_id }) => shovel_id)).toEqual([0, kinds[1], 0, 0, 0, 0]);

  client.command(`获得物品 ${RAW_JADE} 18`, '获得非绑铜钱 999999');
  await client.tap('ysEctUi', 'gp3_gpTch');
  await client.tap('ysEctKcUi', 'combineBtn');
  // Choose one fewer than the player could make.
  await client.tap('ysCbUi', 'amount_btn2');
  // One jade takes 3 raw jade, so 18 would make 6. One fewer is 5, which needs 15.
  expect(['needLab', 'countLab', 'price'].flatMap((part) => client.texts('ysCbUi', part))).toEqual([
    '18/15',
    '5',
    '10.0万',
  ]);
  await tapInVain(client, 'ysCbUi', 'okBtn');
  await client.tap('ysCbUi', 'okBtn');
  expect(player.owned(RAW_JADE)).toBe(3);
  await client.show('ysEctUi');
  client.command('清空背包');
  await client.tap('ysEctUi', 'gp3_gpTch');
  // The bag is empty, so `send20102` finds no shovel and opens the item's tips instead of starting
  // a dig.
  expect(await client.ways('ysEctKcUi', 'guideBtn')).toEqual(['backpackNormalItemTips']);
});

test('玉石矿场: the fields tell what can be done with them', async () => {
  const view = 'ysEctUi';
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 125');
  /** For each field: its texts, then whether its sign is visible (1 or 0), and whether its red dot is. */
  const fields = () =>
    ['gp1', 'gp2', 'gp3', 'gp5'].map((field) => {
      // The remaining time depends on the clock, so it is replaced by dots before comparing.
      const texts = client.texts(view, field).map((text) => text.replace(/^0\d:\d\d:\d\d$/, '...'));
      return [...texts, count(view, `${field}_sign`), count(view, `${field}_imgRed`)].join(' ');
    });
  await client.visit('jadeMine');
  expect(fields()).toEqual(['空闲 1 1', '空闲 1 1', '空闲 1 1', '特权矿脉 0 0']);
  expect(areGrey(view, 'allBtn')).toEqual([true]);
  const [{ shovel_id } = { shovel_id: 0 }] = shovels.rows();
  // These requests go straight to the server and bypass the screen, which is why `exeYsEct` has to
  // ask for the state afterwards.
  for (const id of [1, 2]) player.send(20102, { shovel_id, id });
  player.send(20103, { id: 2 });
  client.command('清空背包');
  YsEctCtrl.gInst().exeYsEct();
  await client.wait(1000);
  // Field 3 is free, but without a shovel its sign is hidden, and the red dot inside the sign
  // disappears with it.
  expect(fields()).toEqual(['... 1 0', '开采完成 1 1', '空闲 0 0', '特权矿脉 0 0']);
  expect([areGrey(view, 'allBtn'), count(view, 'gp2_jade')]).toEqual([[false], 1]);
  expect(client.texts(view, 'privilegeLab')).toEqual(['激活开采特权，多开两处矿脉']);
  client.command(`激活特权 ${Privilege.jadeMine}`);
  await client.wait(1000);
  expect(fields().at(-1)).toBe('空闲 0 0');
  expect(client.texts(view, 'privilegeLab').join()).toMatch(/^剩余时间：29天/);
  const ways = ['eTDescUi', 'rechargeHallUi', 'ysEctZlUi'];
  expect(await client.ways(view, 'ruleBtn', 'privilegedBtn', 'passBtn')).toEqual(ways);
  const passes = () => [count(view, 'passBtn'), count(view, 'advancedBtn')];
  expect(passes()).toEqual([1, 0]);
  client.command('模拟后台充值 1303');
  await client.wait(1000);
  // The purchase swaps one button for the other. There is no red dot yet, because no step can be
  // claimed.
  expect([passes(), count(view, 'advancedBtn_redDot')]).toEqual([[0, 1], 0]);
  // Without this shovel, field 2 would be free after collecting but would show no sign.
  client.command(`获得物品 ${shovel_id} 1`);
  backTo(view);
  await client.tap(view, 'allBtn');
  backTo(view);
  expect([fields()[1], count(view, 'gp2_jade')]).toEqual(['空闲 1 1', 0]);
  // Collecting the dig has given experience for the pass, so a step can now be claimed.
  expect(count(view, 'advancedBtn_redDot')).toBe(1);
  await client.show('ysEctZlUi');
  expect(client.texts('ysEctZlUi').slice(0, 3)).toEqual(['经验值:5', '活动剩余：27天11小时', '已进阶 天工之证']);
  await client.show(view);
  // The free speed-up has been used, so the next one costs gold.
  client.command('获得非绑元宝 500');
  player.send(20102, { shovel_id, id: 2 });
  YsEctCtrl.gInst().exeYsEct();
  await client.wait(1000);
  await client.tap(view, 'gp2_gpTch');
  expect(client.texts('aletNormalUi').join()).toContain('还需1小时59分钟开采完成，是否花费20元宝');
  await client.tap('aletNormalUi', 'okBtn');
  expect(fields().slice(0, 2)).toEqual(['... 1 0', '开采完成 1 1']);
  await client.tap(view, 'gp2_gpTch');
  // The screen plays an effect before it sends the request to collect, so the wait must cover
  // both.
  await client.wait(2000);
  expect(fields().slice(0, 2)).toEqual(['... 1 0', '空闲 1 1']);
  const [first, second] = passStepsOf(1).map(({ need }) => need);
  await client.show('ysEctZlUi');
  const count_award = [{ count: first ?? 0, is_reward: 1, is_adv_reward: 1 }];
  // The points reach the second step, and both rewards of the first are already taken, so the
  // second is the next one to claim.
  await client.hearChanged(20110, { count: second ?? 0, count_award });
  await client.tap('ysEctZlUi', 'item2_getBtn');
  // A step is claimed by the points it needs, not by its position in the list.
  expect(requests()).toHaveBeenCalledWith(20112, { count: second });
});
