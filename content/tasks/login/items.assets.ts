/*
 * Defines two gift boxes that hold a full set of equipment and one silk bag. The set's grade is
 * the constant that `login.tables.ts` also uses for its single weapon, so changing it there alters
 * both rewards.
 */
import { equipmentSet } from '#content/heroes/equipment/gearIds';
import { silkBagId } from '#content/heroes/silk/silk.data';
import { gain, ItemGroup, item } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { casket } from '#content/items/objects';
import { ORANGE_GRADE } from './login.data';

export default [
  item(
    Item.orangeGearBox,
    '镇远套装箱',
    casket('#2f6a9c', 'crossed-swords'),
    4,
    ItemGroup.gift,
    '内有一整套橙色装备。',
    {
      gives: equipmentSet(ORANGE_GRADE).map((id) => gain(id)),
    },
  ),
  item(
    Item.silkBagBox,
    '典韦锦囊匣',
    casket('#2f7a5e', 'swap-bag'),
    5,
    ItemGroup.gift,
    '内有典韦的专属锦囊“金城汤池”。',
    {
      gives: [gain(silkBagId('金城汤池'))],
    },
  ),
];
