/*
 * Makes an inventory item for both versions of each skin. The permanent one and the seven-day one
 * share the icon, attributes and model id, and differ in item id, quality, wording and the brocade
 * they sell for.
 */
import { modelIdOf } from '#content/heroes/cast/addresses';
import { gain, ItemGroup, item } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { skinItemId } from '../mountIds';
import { outfits } from './skins.data';

export default outfits.map(({ heroId, heroName, skin, name, attr, isTimed }) =>
  item(
    skinItemId(heroId, skin, isTimed),
    isTimed ? `${name}(7天)` : name,
    { path: `hero/${modelIdOf(heroId, skin)}.png` },
    isTimed ? 4 : 5,
    ItemGroup.skin,
    `${isTimed ? '可在7天内穿戴' : '永久获得'}${heroName}的时装【${name}】，穿戴时生效：`,
    { attr, extra: modelIdOf(heroId, skin), use_type: 1, isredpoint: 1, sell: gain(Item.brocade, isTimed ? 5 : 50) },
  ),
);
