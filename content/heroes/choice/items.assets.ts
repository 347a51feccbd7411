import { gain, ItemGroup, item, Way } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { Quality } from '#items/PropsConst';
import { FEED_EXP, jadeFeedId, jadeKindList, jades } from '../jade/jade.data';
import { silkBags } from '../silk/silk.data';
import { silkDescription } from '../silk/silkKinds';
import { essence, pendant, pouch } from './art';

/**
 * The cloth colours of silk bags. Each row is for bags of one quality, starting with purple. Bags of the same quality
 * use the row's three cloths in turn.
 */
const CLOTHS = [
  ['#c86890', '#3f9c98', '#b08838'],
  ['#4a62b0', '#3f8f73', '#a83028'],
  ['#2f8a68', '#2f6a9c', '#383848'],
  ['#6a3ca0', '#30303c', '#b82820'],
];
/**
 * What a silk bag sells for, in strategy points. The first price is for purple bags, and each further one for the next
 * higher colour.
 */
const PRICES = [20, 80, 300, 1200];

export default [
  ...silkBags.map((bag, index) => {
    const { id, name, color, emblem } = bag;
    const cloth = CLOTHS[color - 3]?.[index % 3] ?? '#8c1f1a';
    // Saved schemes refer to each bag by its own id, so bags do not stack.
    return item(id, name, pouch(cloth, emblem), color, ItemGroup.silkBag, silkDescription(bag), {
      overlap: 1,
      // The smithy looks for its materials by `type`.
      type: color,
      sell: gain(Item.strategy, PRICES[color - 3]),
      ways: color === Quality.golden ? [] : [Way.silkDungeon],
    });
  }),
  ...jades.map(({ id, color, prefix, kind: { type, name, tint, emblem, about } }) =>
    item(id, `${name}${prefix}玉`, pendant(type, tint, emblem, color), color, ItemGroup.jade, about, {
      type,
      // Golden jade can only be made by ascending red jade.
      ways: color === Quality.golden ? [] : [Way.jadeMine],
    }),
  ),
  ...jadeKindList.map(({ type, name, tint, emblem }) =>
    item(
      jadeFeedId(type),
      `${name}玉髓`,
      essence(tint, emblem),
      3,
      ItemGroup.jadeExp,
      `强化${name}玉石时可提供${FEED_EXP}点经验。`,
      {
        type,
        ways: [Way.jadeMine],
      },
    ),
  ),
];
