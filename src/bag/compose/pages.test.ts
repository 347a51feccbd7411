/*
 * Plays through the smithy's window with a test client and a test server: commands set the level
 * and hand out items, taps press the controls, and the checks read texts, marks and traits from
 * the views. The tests cover which pages and tabs are open, the price, composing everything at
 * once, and the choice of silk bags. Within a test the steps build on each other, because the bag,
 * the coins and the window carry over, so their order matters.
 */
import { expect, test, vi } from 'vitest';
import { silkBagId } from '#content/heroes/silk/silk.data';
import { Item } from '#content/items/items.data';
import type { ViewId } from '#framework';
import { itemConfigs } from '#items/tables';
import { traits } from '#test/support/looks';
import { count, isShown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';
import { combBarIndex } from './CombConst';
import { CombCtrl } from './CombCtrl';
import { combRecipes } from './tables';

// Each row holds a role level, the expected page titles and the number of equipment tabs. Levels
// 74 and 75 lie on both sides of `COMB_GUAN_TAB_LEV`. At 74 no titles are expected, yet the
// equipment page still has its four tabs.
test.each([
  [74, [], 4],
  [75, ['装备合成', '宝器合成'], 4],
  [90, ['装备合成', '宝器合成', '锦囊合成'], 4],
  [150, ['装备合成', '宝器合成', '锦囊合成'], 5],
])('铁匠铺: at level %i it has the pages that are open', async (level, pages, kinds) => {
  const client = new TestClient(new TestServer().enter(), `设等级 ${level}`);
  await client.visit('smithy');
  expect(client.texts('combSystemUi', 'tabScroll')).toEqual(pages);
  expect(traits('combSystemUi', 'contentGroup_tabList', 'items')[0]).toHaveLength(kinds);
  // The number of tabs is also the number of the last one, so only the row with 5 reaches the tab
  // for divine equipment.
  await client.tap('combSystemUi', `contentGroup_tabList_item${kinds}`);
  // Divine equipment can only be made one piece at a time.
  const controls = () => ['autoBtn', 'countBar'].map((part) => isShown('combSystemUi', part));
  // Both controls are expected on tab 4 and neither on tab 5.
  expect(controls()).toEqual(Array(2).fill(kinds < 5));
  // Going back to the first tab has to bring the controls back after tab 5 has hidden them.
  await client.tap('combSystemUi', 'contentGroup_tabList_item1');
  expect(controls()).toEqual([true, true]);
});

test('铁匠铺: a price is red as long as it is too high', async () => {
  // The materials are enough for one product, and 299 coins are one short of the price of 300, so
  // only the money can stop the first attempt.
  const [{ base_id, num }] = combRecipes.rows()[0]!.loss;
  const things = ['一键全清元宝、铜钱', `获得物品 ${base_id} ${num}`, `获得物品 ${Item.coin} 299`];
  // The clearing commands run before the gifts, which they would otherwise wipe out.
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 60', ...things);
  await client.visit('smithy');
  const price = () => [
    ...client.texts('combSystemUi', 'money'),
    ...traits('combSystemUi', 'money_line', 'currentState'),
  ];
  expect(price()).toEqual(['300', 'short']);
  // The controller sends `EVT18` only when reply 17050 reports success, so the mock tells a
  // finished product from a refusal.
  const made = vi.fn();
  CombCtrl.gInst().model.on('EVT18', made, made);
  await client.tap('combSystemUi', 'hechengBtn');
  expect([client.texts().at(-1), made.mock.calls.length]).toEqual(['铜钱不足', 0]);
  // One more coin makes exactly 300. The price has to change while the window stays open, and an
  // amount equal to the price has to be enough.
  client.command(`获得物品 ${Item.coin} 1`);
  expect(price()).toEqual(['300', '']);
  await client.tap('combSystemUi', 'hechengBtn');
  expect(made).toHaveBeenCalledOnce();
});

test('铁匠铺, 一键合成: it marks what can be composed', async () => {
  const [first, second] = combRecipes.rows().map(({ loss: [{ base_id }] }) => base_id);
  // Three pieces are enough for the first recipe, but two aren't enough for the second, so only
  // one of the two products may be marked.
  const things = [`获得物品 ${first} 3`, `获得物品 ${second} 2`];
  const client = new TestClient(new TestServer().enter(), '清空背包', '设等级 60', ...things);
  await client.visit('smithy');
  const marked = ['products_item1_redImg', 'products_item2_redImg', 'tabList_item1_redPoint', 'tabList_item2_redPoint'];
  expect(marked.map((dot) => isShown('combSystemUi', dot))).toEqual([true, false, true, false]);

  // The name on the forge is read right after each change of tab, without a tap on a product, so
  // each tab has to put its own product there.
  const firsts: string[] = [];
  for (let kind = 1; kind <= 4; kind++) {
    await client.tap('combSystemUi', `contentGroup_tabList_item${kind}`);
    firsts.push(...client.texts('combSystemUi', 'forge_nameLabel'));
  }
  expect(firsts).toEqual(['乡勇刀', '乡勇布衣', '乡勇布裤', '乡勇布鞋']);

  // This recipe belongs to the second tab, so composing has to follow the open tab instead of the
  // first one.
  const coat = combRecipes.rows().find(({ type1 }) => type1 === combBarIndex.yifu)!;
  const [{ base_id, num }] = coat.loss;
  client.command(`获得物品 ${base_id} ${num}`, `获得物品 ${Item.coin} 50000`);
  for (const part of ['tabList_item2', 'autoBtn']) await client.tap('combSystemUi', `contentGroup_${part}`);
  // Cancelling must use nothing up: the same materials have to last for the attempt that is
  // confirmed next.
  await client.tap('combEquipAutoUi', 'quxiaoBtn');
  await client.tap('combSystemUi', 'contentGroup_autoBtn');
  await client.tap('combEquipAutoUi', 'hechengBtn');
  expect(client.texts('backpackGetAwardTipsUi')).toContain(itemConfigs.row(coat.gain[0].base_id)?.name);
  // If the player has spent the money before confirming, a tip says so.
  backTo('combSystemUi');
  // Without new materials the preview would be empty, and `openCombAutoUi` would show its tip
  // instead of opening the dialog.
  client.command(`获得物品 ${base_id} ${num}`);
  await client.tap('combSystemUi', 'contentGroup_autoBtn');
  // The dialog is already open when the coins vanish, so the refusal answers the confirmation. An
  // empty preview would show the same words.
  client.command('一键全清元宝、铜钱');
  await client.tap('combEquipAutoUi', 'hechengBtn');
  expect(client.texts().at(-1)).toBe('暂时无法合成任何装备或铜钱不足');
});

test('锦囊合成, 锦囊选择: only the silk bags that are picked have a tick', async () => {
  const client = new TestClient(
    new TestServer().enter(),
    '清空背包',
    '设等级 90',
    `获得物品 ${silkBagId('百战不殆')} 3`,
  );
  await client.visit('smithy');
  await client.tap('combSystemUi', { path: 'tabScroll', text: '锦囊合成' });
  await client.tap('combSystemUi', 'forge_left');
  await client.tap('combSilkChoiceUi', 'bags_item2');
  // Reads the ticks of the first three entries, either of the materials in the dialog or of the
  // products in the smithy.
  const ticked = (list: string, view: ViewId) =>
    [1, 2, 3].map((number) => isShown(view, `${list}_item${number}_gouGroup`));
  // The three silk bags share a base id, so a single tick shows that they are told apart by their
  // bag ids.
  expect(ticked('bags', 'combSilkChoiceUi')).toEqual([false, true, false]);
  expect(client.texts('combSilkChoiceUi', 'empty')).toEqual([]);
  // The first product is selected without a tap, and ticking a material leaves that selection
  // alone.
  expect(ticked('targets', 'combSystemUi')).toEqual([true, false, false]);
  // The ticked silk bag isn't kept as material, because the dialog is closed without confirming.
  await client.tap('combSilkChoiceUi', 'closeBtn');
  await client.tap('combSystemUi', 'targets_item2');
  expect(ticked('targets', 'combSystemUi')).toEqual([false, true, false]);
  await client.tap('combSystemUi', 'forge_left');
  // `opCbChoiceUi` starts from the confirmed materials. There are none yet, so the earlier tick on
  // the second silk bag is gone.
  expect(ticked('bags', 'combSilkChoiceUi')).toEqual([false, false, false]);
  // If the player can't pay, the materials stay chosen.
  for (const bag of [1, 2, 3]) await client.tap('combSilkChoiceUi', `bags_item${bag}`);
  // Three confirmed silk bags meet `COMB_SILK_NEED_NUM`. With fewer, `sd17054` would stop with a
  // different tip before the price mattered.
  await client.tap('combSilkChoiceUi', 'btn');
  await client.tap('combSystemUi', 'hechengBtn');
  expect([client.texts().at(-1), count('combSystemUi', 'forge_imgAdd')]).toEqual(['谋略不足', 0]);
  // A page of the smithy also counts materials that arrived while another page was open.
  const [{ base_id }] = combRecipes.rows()[0]!.loss;
  await client.tap('combSystemUi', { path: 'tabScroll', text: '宝器合成' });
  client.command(`获得物品 ${base_id} 7`);
  await client.tap('combSystemUi', { path: 'tabScroll', text: '装备合成' });
  // Seven pieces are owned and one product takes three; the text shows all seven, not just the six
  // that two products would use.
  expect(client.texts('combSystemUi', 'progress')).toEqual(['7/3']);
});
