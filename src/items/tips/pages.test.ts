/*
 * Drives one test client through taps on item slots and checks which window opens and what it
 * shows. The `tap` helper gives a fresh slot an item, calls the slot's click handler directly and
 * waits before texts are read. All steps share the client and its open windows, so button taps
 * rely on the window that the preceding item tap left open. The last part taps with the chat's
 * `wayType` and checks the resulting local event or server request instead of a window.
 */
import { expect, test, vi } from 'vitest';
import { fragmentOf } from '#content/artifacts/kinds.data';
import { equipmentId, treasureId, weaponId } from '#content/heroes/equipment/gearIds';
import { horses } from '#content/heroes/horse/horses.data';
import { jadeId } from '#content/heroes/jade/jade.data';
import { horseFragmentId, skinItemId } from '#content/heroes/mountIds';
import { silkBagId } from '#content/heroes/silk/silk.data';
import { souls } from '#content/heroes/soul/souls.data';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { rowNamed } from '#content/kit/rowNamed';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { requests } from '#test/support/asked';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { ItemGroup } from '../PropsConst';
import { itemConfigs } from '../tables';
import { ItemSlot } from '../widgets/ItemSlot';
import type { SlotItem } from './SlotItem';
import { EWayType } from './TipsConst';

const HORSE = rowNamed(horses, '黄骠');
const ROBE = skinItemId(heroId('赵云'), 1, true);
const SOUL = rowNamed(souls, '九尾狐').id;
const WEAPON = weaponId(heroId('关羽'));

test('物品提示: a tap on an item tells of it in the window of its kind', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  const tap = async (item: SlotItem, wayType: EWayType = EWayType.normal) => {
    // Without this, a window left from an earlier tap could satisfy the check for the current one.
    ViewMgr.gInst().closeAllView();
    const slot = assign(new ItemSlot(), { wayType });
    slot.updateData(item);
    slot.itemClick();
    await client.wait(500);
  };
  // The artifact's fragment has to stay last: the `okBtn` tap after the loop needs its window
  // still open.
  for (const [base_id, view] of [
    [equipmentId(1, 4), 'equipTips'],
    [WEAPON, 'shenBingTips'],
    [treasureId(2, 1, 3), 'sealTips'],
    [silkBagId('百战不殆'), 'silkTips'],
    [jadeId(1, 4), 'ysTips'],
    [HORSE.id, 'hrsTips'],
    [ROBE, 'heroSkinShowUi'],
    [SOUL, 'hASTips'],
    [Item.demonGourd, 'gAMain'],
    [fragmentOf(Item.demonGourd), 'backpackNormalItemTips'],
  ] as const) {
    await tap({ base_id });
    expect(client.texts(view), view).toContain(itemConfigs.row(base_id)?.name);
  }
  await client.tap('backpackNormalItemTips', 'okBtn');
  expect(client.texts('gAMain', 'nameLabel')).toEqual(['炼妖壶']);
  // Items that the player doesn't own can only be looked at.
  for (const [base_id, view] of [
    [ROBE, 'heroSkinShowUi'],
    [SOUL, 'hASTips'],
  ] as const) {
    await tap({ base_id });
    expect(client.texts(view, 'okBtn')).toEqual(['确 认']);
  }
  // The details button of a horse's fragment opens the tips of the horse.
  await tap({ base_id: horseFragmentId(HORSE) });
  await client.tap('backpackDebrisTipsUi', 'xiangqingBtn');
  expect(client.texts('hrsTips')).toContain(HORSE.name);
  // Two heroes in a row show that the page follows the tapped fragment and doesn't keep the first
  // hero.
  for (const name of ['司马懿', '赵云']) {
    await tap({ base_id: heroId(name) });
    await client.tap('backpackDebrisTipsUi', 'xiangqingBtn');
    expect(client.texts('heroHandBookMainUi')).toContain(name);
  }
  const said = vi.fn();
  ChatCtrl.gInst().model.on('CHAT_EVT1', said, said);
  // A silk bag is announced by a local chat event, with its `id` passed through unchanged.
  await tap({ base_id: silkBagId('百战不殆'), id: 7 }, EWayType.facePanel);
  expect(said).toHaveBeenCalledWith(ItemGroup.silkBag, expect.objectContaining({ id: 7 }));
  // When the player shares an item that can be upgraded, the client asks the server to create the link.
  const { calls } = requests().mock;
  // The array index doubles as the item's `id`, so the weapon is shared as 0, the treasure as 1
  // and the jade as 2. Only the latest request is compared.
  for (const [id, base_id] of [WEAPON, treasureId(2, 1, 3), jadeId(1, 3)].entries()) {
    await tap({ base_id, id }, EWayType.facePanel);
    expect(calls.at(-1)).toEqual([10416, { hero_id: 0, group: itemConfigs.row(base_id)?.group, id }]);
  }
});
