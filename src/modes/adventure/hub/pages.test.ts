/*
 * Runs the adventure menu against a test server and follows its four entries through level locks,
 * red dots and the screens they open. The steps build on one another: each changes the level, the
 * bag or a server message and then reads the whole menu again.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { count } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { DailyDungeonCtrl } from '../../trials/dungeons/DailyDungeonCtrl';
import { RelicsAdvCtrl } from './RelicsAdvCtrl';

test('探险: the modes open by level, and those are marked where something waits', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 125');
  // Each entry becomes its texts followed by its number of red dots, so a final 1 means that the
  // dot is lit.
  const items = () =>
    ['item1', 'item2', 'item3', 'item4'].map((item) =>
      [...client.texts('relicsAdvUi', item), count('relicsAdvUi', `${item}_red`)].join(' '),
    );
  // The city's adventure building has a red dot as soon as the player has logged in.
  expect(DailyDungeonCtrl.gInst().realms.gFaRP()).toBe(true);
  await client.visit('adventure');
  // The spy is set after the visit, so it records the call that checkRed makes next.
  const building = vi.spyOn(CityCtrl.gInst(), 'setFuncBtnRed');
  RelicsAdvCtrl.gInst().checkRed();
  expect(building).toHaveBeenLastCalledWith(EFuncType.adventure, true);
  const tomb = '每2天重置 1';
  const realms = '每日0点重置 1';
  expect(items()).toEqual([tomb, realms, '全天开启 0', '每天0点重置 角色140级开启 0']);
  // The role is at 125 and the dice travel needs 140, so this tap leads to no screen.
  expect(await client.ways('relicsAdvUi', 'item4_itemGroup')).toEqual([]);
  client.command('设等级 140', `获得物品 ${Item.shovel} 1`);
  RelicsAdvCtrl.gInst().checkRed();
  expect(items()).toEqual([tomb, realms, '全天开启 1', '每天0点重置 1']);
  // The mine has nothing left to collect, so its red dot goes out.
  await client.hearChanged(20101, { list: [] });
  expect(items()).toEqual([tomb, realms, '全天开启 0', '每天0点重置 1']);
  // When a dig ends while the menu is open, the mine's red dot lights by itself.
  const end_time = client.now + 3;
  await client.hearChanged(20101, { list: [{ id: 1, shovel_id: Item.shovel, item_id: 0, end_time }] });
  const isMineRed = () => items()[2]?.endsWith('1');
  // Read before the wait, because isMineRed looks at the live menu. The dig ends after 3 seconds
  // and the wait lasts 4, so the dot must be off first and on afterwards.
  const wasMineRed = isMineRed();
  await client.wait(4000);
  expect([wasMineRed, isMineRed()]).toEqual([false, true]);
  await client.hearChanged(20101, { list: [] });
  await client.hearChanged(20501, { left_free_times: 0 });
  expect(items()).toEqual([tomb, realms, '全天开启 0', '每天0点重置 0']);
  const buttons = ['item1_itemGroup', 'item2_itemGroup', 'item3_itemGroup', 'item4_itemGroup'];
  const ways = ['adventureHeroMainUi', 'faMainUi', 'ysEctUi', 'diceUi'];
  expect(await client.ways('relicsAdvUi', ...buttons)).toEqual(ways);
});
