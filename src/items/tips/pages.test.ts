import { expect, test, vi } from 'vitest';
import { equipmentId, treasureId, weaponId } from '#content/heroes/equipment/gearIds';
import { jadeId } from '#content/heroes/jade/jade.data';
import { horseFragmentId } from '#content/heroes/mountIds';
import { assign } from '#engine/assign';
import { ViewMgr } from '#framework';
import { heroBases } from '#heroes/roster/tables';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { requests } from '#test/support/asked';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { ItemGroup } from '../PropsConst';
import { itemConfigs } from '../tables';
import { ItemSlot } from '../widgets/ItemSlot';
import type { SlotItem } from './SlotItem';
import { EWayType } from './TipsConst';

test('a tap on an item tells of it in the window of its kind', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  const tap = async (item: SlotItem, wayType: EWayType = EWayType.normal) => {
    ViewMgr.gInst().closeAllView();
    const slot = assign(new ItemSlot(), { wayType });
    slot.updateData(item);
    slot.itemClick();
    await client.wait(500);
  };
  for (const [base_id, view] of [
    [equipmentId(1, 4), 'equipTips'],
    [weaponId(205010), 'shenBingTips'],
    [treasureId(2, 1, 3), 'sealTips'],
    [9050010, 'silkTips'],
    [jadeId(1, 4), 'ysTips'],
    [31000201, 'hrsTips'],
    [24205051, 'heroSkinShowUi'],
    [34000010, 'hASTips'],
    [13040010, 'gAMain'],
    [14040010, 'backpackNormalItemTips'],
  ] as const) {
    await tap({ base_id });
    expect(client.texts('', view), view).toContain(itemConfigs.row(base_id)?.name);
  }
  await client.tap('okBtn', 'backpackNormalItemTips');
  expect(client.texts('nameLabel', 'gAMain')).toEqual(['炼妖壶']);
  // What is not the player's can only be looked at.
  for (const [base_id, view] of [
    [24205051, 'heroSkinShowUi'],
    [34000010, 'hASTips'],
  ] as const) {
    await tap({ base_id });
    expect(client.texts('okBtn', view)).toEqual(['确 认']);
  }
  // The details of a horse's fragment are the horse's.
  await tap({ base_id: horseFragmentId({ id: 31000201 }) });
  await client.tap('xiangqingBtn', 'backpackDebrisTipsUi');
  expect(client.texts('', 'hrsTips')).toContain(itemConfigs.row(31000201)?.name);
  for (const base_id of [105010, 205050]) {
    await tap({ base_id });
    await client.tap('xiangqingBtn', 'backpackDebrisTipsUi');
    expect(client.texts('', 'heroHandBookMainUi')).toContain(heroBases.row(base_id)?.name);
  }
  const said = vi.fn();
  ChatCtrl.gInst().model.on('CHAT_EVT1', said, said);
  await tap({ base_id: 9050010, id: 7 }, EWayType.facePanel);
  expect(said).toHaveBeenCalledWith(ItemGroup.silkBag, expect.objectContaining({ id: 7 }));
  // What has grown is described by the server.
  const { calls } = requests().mock;
  for (const [id, base_id] of [weaponId(205010), treasureId(2, 1, 3), jadeId(1, 3)].entries()) {
    await tap({ base_id, id }, EWayType.facePanel);
    expect(calls.at(-1)).toEqual([10416, { hero_id: 0, group: itemConfigs.row(base_id)?.group, id }]);
  }
});
