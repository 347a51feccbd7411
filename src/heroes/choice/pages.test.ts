/*
 * Checks the hero window's slots: when a red dot calls for a change, what the choice windows list,
 * and what ends up on the hero. The first test uses one client throughout, so its later steps rely
 * on the pieces that earlier ones wore or left in the bag. The second test covers only the list's
 * scroll position after a change of tab.
 */
import { expect, test } from 'vitest';
import { equipmentId, treasureId } from '#content/heroes/equipment/gearIds';
import { jadeId } from '#content/heroes/jade/jade.data';
import { silkBagId } from '#content/heroes/silk/silk.data';
import { blank } from '#server/core/messages';
import { heroNamed, openHero } from '#test/support/heroes';
import { icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { scrolled } from '#test/support/tabs';

const MAIN = 'heroMainUi';

test('装备更换, 宝器更换, 玉石穿戴, 战马骑乘: a slot calls for what is better, but not for its equal', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '激活武将 205010 1 6');
  // Each row names the tab, the taps that put the item on, the red dot to watch, and then the
  // worn, the equal and the better item. An equal item may have a different id, as with the silk
  // bags and horses.
  for (const [tab, wear, dot, worn, equal, better] of [
    ['equipui', 'putOnBtn', 'Equipitem0_redImg', equipmentId(1, 4), equipmentId(1, 4), equipmentId(1, 5)],
    ['equipui', 'putOnBtn', 'sealItem0_redImg', treasureId(2, 1, 3), treasureId(2, 1, 3), treasureId(2, 1, 4)],
    ['equipui', 'putOnBtn', 'sealItem1_redImg', treasureId(2, 2, 3), treasureId(2, 2, 3), treasureId(2, 2, 4)],
    ['silkui', 'wearBtn', 'slot1_red', silkBagId('厉兵秣马'), silkBagId('养精蓄锐'), silkBagId('其疾如风')],
    ['ysui', 'wearBtn', 'wearRed', jadeId(1, 3), jadeId(1, 3), jadeId(1, 4)],
    ['hrsui', 'slot1_item list_item1_btn', 'slot1_red', 31000201, 31000202, 31000301],
  ] as const) {
    client.command(`获得物品 ${worn}`);
    await openHero(client, '关羽', tab, ...wear.split(' '));
    // The equal item must come first. The better one stays in the bag and would keep the dot lit.
    for (const [spare, calls] of [
      [equal, []],
      [better, [dot]],
    ] as const) {
      client.command(`获得物品 ${spare}`);
      await client.wait(500);
      expect(shown(MAIN, dot), `${dot} ${spare}`).toEqual(calls);
    }
  }
  // The tips of a worn piece show a red dot while the bag holds a better one.
  for (const [tab, place, view, mark] of [
    ['equipui', 'sealItem1', 'sealTips', 'changeRed'],
    ['ysui', 'item1_itemGp', 'ysTips', 'replaceRed'],
  ] as const) {
    // The better treasure and jade from the loop above are still in the bag, which is what lights
    // these marks.
    await openHero(client, '关羽', tab, place);
    expect(shown(view, mark)).toEqual([mark]);
  }
  // If two pieces are better than the worn one, the best is put on.
  client.command(`获得物品 ${equipmentId(1, 6)}`, `获得物品 ${equipmentId(1, 7)}`);
  await openHero(client, '关羽', 'equipui', 'putOnBtn');
  // Compares the whole list, so it also proves that the new piece replaced the old one instead of
  // joining it.
  expect(heroNamed('关羽').eqm_list.map(({ base_id }) => base_id)).toEqual([equipmentId(1, 7)]);
  await openHero(client, '关羽', 'hrsui');
  // A horse that isn't better than the ridden one is still marked as suitable.
  await client.tap(MAIN, 'slot1_item');
  await client.tap('hrsTips', 'replaceBtn');
  // The ridden horse isn't listed. The two marks belong to the equal and the better horse in the
  // bag.
  expect(client.texts('heroChoiceSilkUi', 'list_syMark')).toEqual(['适用', '适用']);
  client.command('清空背包');
  await client.wait(500);
  // The window stays open while the bag is emptied, so its list must refresh by itself. The first
  // two texts, skipped here, are the tabs.
  expect(client.texts('heroChoiceSilkUi').slice(2)).toEqual([
    ...['当前没有战马可骑乘', '前往', '云游天下', '获得'],
    '战马骑乘',
  ]);
  await client.tap('heroChoiceSilkUi', 'tab2');
  // 关羽 was given a horse above, yet this tab is empty, because it lists only what other heroes
  // ride.
  expect(client.texts('heroChoiceSilkUi', 'emptyLabel')).toEqual(['当前没有武将骑乘战马']);
  await openHero(client, '关羽', 'equipui', 'putDownBtn');
  // An empty array here matches only an empty array, so both the equipment and the treasures must
  // be off.
  expect(heroNamed('关羽')).toMatchObject({ eqm_list: [], seal_list: [] });
  // If a new piece arrives while the change view is open, the view lists it.
  client.command('清空背包');
  // Opened with an empty bag, so the piece listed below can only have come in afterwards.
  await client.tap(MAIN, 'Equipitem1_slot');
  client.command(`获得物品 ${equipmentId(2, 4)}`);
  await client.wait(500);
  expect(client.texts('heroChoiceEquipUi')).toEqual(['可穿戴', '虎贲鳞甲', '生命：657\n战力：98', '穿戴', '装备更换']);
  expect(icons('heroChoiceEquipUi', 'equipList')).toEqual([`item/${equipmentId(2, 4)}`]);
  // If the chosen piece is gone by now, the player is told so.
  await client.hear(20010, { ...blank(20010), res: 0, msg: '物品不存在' });
  expect(client.texts().at(-1)).toBe('物品不存在');
  await openHero(client, '关羽', 'equipui', 'sbGroup_slot', 'gotoBtn');
  expect(client.texts('marketUi')).toContain('张辽专属');
});

test('锦囊更换: what is in the bag is listed from the first, wherever the worn ones were left', async () => {
  const CHOICE = 'heroChoiceSilkUi';
  const client = new TestClient(new TestServer().enter('veteran'));
  await openHero(client, '刘备', 'silkui', 'slot1_itemGroup', 'replaceBtn');
  // Visits the worn tab first, so that going back to the bag tab is a real change. Both lists must
  // start at position 0.
  for (const tab of ['tab2', 'tab1'])
    expect((await scrolled(CHOICE, 'list', () => client.tap(CHOICE, tab)))[1], tab).toBe(0);
});
