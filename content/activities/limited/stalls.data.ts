/** The token of each exchange: its item, name, glyph and tint. */
// biome-ignore format: a table
export const TOKENS: [activityId: number, item: number, name: string, glyph: string, tint: string][] = [
  [7, 1000701, '红豆', 'berries-bowl', '#e8584a'],
  [103, 1000702, '佳酿', 'covered-jar', '#d89848'],
  [104, 1000703, '桂枝', 'olive', '#e8c850'],
  [105, 1000704, '彩笺', 'tied-scroll', '#f0a0b8'],
  [106, 1000705, '灯花', 'asian-lantern', '#f07848'],
];

/** The skin items of the shop and of the offer, by their products, which saves hold. */
export const SHOP_SKINS: [product: number, skin: number][] = [
  [3601, 24105020],
  [3602, 24205052],
  [3603, 24205020],
  [3604, 24305060],
  [3605, 24405060],
];
export const OFFER_PRODUCT = 3606;
export const OFFER_SKIN = 24405020;
