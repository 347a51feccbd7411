import { skinItemId } from '#content/heroes/mountIds';
import { heroId } from '#content/items/prizes';

/** The token that each exchange takes: its item, name, glyph and tint. */
// biome-ignore format: a table
export const TOKENS: [activityId: number, item: number, name: string, glyph: string, tint: string][] = [
  [7, 1000701, '红豆', 'berries-bowl', '#e8584a'],
  [103, 1000702, '佳酿', 'covered-jar', '#d89848'],
  [104, 1000703, '桂枝', 'olive', '#e8c850'],
  [105, 1000704, '彩笺', 'tied-scroll', '#f0a0b8'],
  [106, 1000705, '灯花', 'asian-lantern', '#f07848'],
];

/** The skins that the shop sells: the id of the product, and the id of the skin item. */
export const SHOP_SKINS: [product: number, skin: number][] = [
  [3601, skinItemId(heroId('曹操'), 1)],
  [3602, skinItemId(heroId('赵云'), 2)],
  [3603, skinItemId(heroId('诸葛亮'), 1)],
  [3604, skinItemId(heroId('孙尚香'), 1)],
  [3605, skinItemId(heroId('貂蝉'), 1)],
];
export const OFFER_PRODUCT = 3606;
export const OFFER_SKIN = skinItemId(heroId('吕布'), 1);
