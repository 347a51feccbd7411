/*
 * Checks what `ItemSlot` draws from an item's data, without a client or server. The built tables
 * supply real catalogue rows, and each case updates a new slot and reads its parts or texts. One
 * test covers growth attributes, the other the fragment mark, realm icon and count.
 */
import { beforeAll, expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { onReport } from '#engine/report';
import { IEquipAttrType } from '#framework';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { textsIn } from '#test/support/page/find';
import { useBuiltTables } from '#test/support/tables';
import { ItemSlot } from './ItemSlot';

beforeAll(() => {
  useBuiltTables();
  // Ignore the reports of missing pictures: this test loads none.
  onReport(() => {});
});

test.each([
  [ItemGroup.treasure, { sealRefine: 4, sealStren: 7 }, ['+4', '7']],
  [ItemGroup.divineWeapon, { weaponStren: 5 }, ['+5']],
  [ItemGroup.jade, { ysTlLev: 6, ysRankNum: 2 }, ['二阶', '+6']],
  [ItemGroup.horse, { hrsLv: 8, hrsStg: 3 }, ['+8', '3阶']],
  [ItemGroup.artifact, { godStren: 9 }, ['9']],
])('a piece of group %i shows how far it has grown', (group, growth, marks) => {
  // The lookup happens inside the test because the case list is evaluated before `beforeAll` loads
  // the tables.
  const { base_id } = itemConfigs.rows().find((row) => row.group === group)!;
  const slot = new ItemSlot();
  // Turns `{ weaponStren: 5 }` into one attribute record with value 5, which the slot writes as
  // "+5".
  slot.updateData({
    base_id,
    exattr: Object.entries(growth).map(([name, value]) => ({
      type: IEquipAttrType[name as keyof typeof IEquipAttrType],
      value,
      target: 0,
      desc: '',
    })),
  });
  expect(textsIn(slot)).toEqual(marks);
});

test.each([
  [205050, true, 'sys_icon_zy2'],
  [Item.heroOrder, false, ''],
])('the slot of item %i marks a fragment and its realm', (base_id, isFragment, realm) => {
  const slot = new ItemSlot();
  // A count of 1 isn't written unless forced, hence the empty `goodNum` below.
  slot.updateData({ base_id, quantity: 1 });
  expect(slot.parts).toMatchObject({
    spImg: { visible: isFragment },
    realmImg: { source: realm },
    goodNum: { text: '' },
  });
});
