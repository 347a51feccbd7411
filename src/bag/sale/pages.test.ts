/*
 * Checks the windows for selling equipment and silk bags in bulk, from the boxes that choose what
 * to sell to the confirmation. The tests open the windows through the sale controller, and then
 * compare the texts and ticks with what the choices should give.
 */
import { expect, test, vi } from 'vitest';
import { silkBagId } from '#content/heroes/silk/silk.data';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { traits } from '#test/support/looks';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test.each([
  [3, []],
  [4, ['（注意：本次出售包含橙色或红色装备！）']],
])('出售确认: it warns of precious equipment: quality %i', async (color, warning) => {
  const { base_id } = itemConfigs.rows().find((row) => row.group === ItemGroup.equipment && row.color === color)!;
  const client = new TestClient(new TestServer().enter('veteran'), '清空背包', `获得物品 ${base_id} 1`);
  // All star counts are let through, so the quality alone decides what is sold.
  BackpackCtrl.gInst().sale.openSAlertUi([color], [0, 1, 2, 3, 4, 5, 6]);
  await client.wait(250, 250);
  // Quality 4 is orange, the lowest that brings the warning. For quality 3 the label is hidden and
  // gives no text.
  expect(client.texts('backpackSellAlertUi', 'warning')).toEqual(warning);
});

test('一键出售: it names the qualities in their order', async () => {
  const client = new TestClient(new TestServer().enter());
  BackpackCtrl.gInst().sale.openSSUi();
  await client.wait(250);
  expect(client.texts('backpackSellSettingUi')).toEqual([
    ...['装备品质', '绿色', '蓝色', '紫色', '橙色', '红色'],
    ...['装备星级', '一星', '二星', '三星', '四星', '五星', '六星', '全部', '取消', '出售', '一键出售'],
  ]);
  const isTicked = (box: string) => traits('backpackSellSettingUi', box, 'selected')[0];
  const colours = [1, 2, 3, 4, 5].map((number) => `checkColor${number}`);
  expect(colours.map(isTicked)).toEqual([true, true, false, false, false]);
  const ask = vi.spyOn(BackpackCtrl.gInst().sale, 'openSAlertUi');
  // The second star box is ticked from the start, so this tap clears it and leaves only one star.
  for (const part of ['checkstar2', 'okBtn']) await client.tap('backpackSellSettingUi', part);
  expect(ask).toHaveBeenCalledWith([1, 2], [1]);
  await client.tap('backpackSellSettingUi', 'checkAll');
  expect([...colours, 'checkstar6'].map(isTicked)).toEqual(Array(6).fill(true));
});

test.each([
  [[], ['背包中没有锦囊']],
  [[`获得物品 ${silkBagId('百战不殆')} 1`], []],
])('出售锦囊: after %j it says that there is none: %s', async (things, note) => {
  const client = new TestClient(new TestServer().enter(), '清空背包', ...things);
  BackpackCtrl.gInst().sale.opSellSilk();
  await client.wait(250);
  expect(client.texts('sellSilk', 'empty')).toEqual(note);
  if (things.length === 0) return;
  expect(client.texts('sellSilk', 'bags_item1')).toEqual(['百战不殆', '300']);
  // Reads the box for red and the box of the single red bag together, to show that each follows
  // the other.
  const ticks = () => ['c2_cxBox', 'item1_cbox'].flatMap((box) => traits('sellSilk', box, 'selected'));
  await client.tap('sellSilk', 'c2');
  const before = ticks();
  await client.tap('sellSilk', 'item1_cbox');
  // Unticking the only red bag also unticks its quality, as not all red bags are chosen any more.
  expect([before, ticks()]).toEqual([
    [true, true],
    [false, false],
  ]);
  // Several qualities can be ticked together.
  client.command(`获得物品 ${silkBagId('厉兵秣马')} 2`);
  // The red box was cleared by the step above, so it has to be ticked again along with purple.
  for (const box of ['c0', 'c2']) await client.tap('sellSilk', box);
  // One red bag at 300 and two purple ones at 20 each make 3 bags for 340.
  expect(client.texts('sellSilk').slice(-6, -3)).toEqual(['已选数量：3', '可获得', '340']);
  await client.tap('sellSilk', 'okBtn');
  expect(client.texts('silkAlert').slice(0, 3)).toEqual([
    ...['本次出售包含 2个紫色锦囊、1个红色锦囊，可获得奖励', '340', '谋略'],
  ]);
});
