/** The token of each exchange: its item, name, glyph and tint. */
// biome-ignore format: a table
export const TOKENS: [activityId: number, item: number, name: string, glyph: string, tint: string][] = [
  [7, 1000701, '红豆', 'berries-bowl', '#e8584a'],
  [103, 1000702, '佳酿', 'covered-jar', '#d89848'],
  [104, 1000703, '桂枝', 'olive', '#e8c850'],
  [105, 1000704, '彩笺', 'tied-scroll', '#f0a0b8'],
  [106, 1000705, '灯花', 'asian-lantern', '#f07848'],
];

/** The skin items of the shop and of the offer, in the order of their products. */
export const SHOP_SKINS = [24105020, 24205052, 24205020, 24305060, 24405060];
export const OFFER_SKIN = 24405020;
