/**
 * The shops with fixed goods and a currency of their own. The id of a good is its shop type times 1000, plus a number.
 */
export const shopType = {
  Normal: 101,
  Expedition: 301,
  Arena: 401,
  Guild: 501,
  /** The shop of the general's office, which has its own window. */
  General: 601,
  /** The goods that no window lists. Features sell them with `openQuickBuyView`. */
  Disabled: 701,
  Warlords: 801,
  GodAnimalLotto: 901,
  KfLol: 1001,
  fashion: 1101,
  swd: 1201,
  dzr: 1301,
  hrs: 1401,
  dice: 1501,
  siege: 1601,
} as const;

/** The shops whose goods the server draws. `Spirit`, `Weapon` and `Kit` are the tabs of the market. */
export const refreshShopType = { Hero: 1, Treasure: 2, Spirit: 3, Weapon: 4, Kit: 5 } as const;

/** The tabs of the main shop window. */
export const tabType = {
  Normal: 1,
  Hero: 2,
  Expedition: 3,
  Arena: 4,
  Guild: 5,
  Treasure: 6,
  Fashion: 7,
  hrs: 8,
} as const;

/** The tabs of the cross-server shop window. */
export const kfTabType = { warlords: 8, kfLol: 9, swd: 12, dzr: 13, siege: 16 } as const;

export const marketTab = { Spirit: 0, Weapon: 1, Kit: 2 } as const;

/** The shops whose purchase counters the client requests at login. The server sends those of other shops unasked. */
export const ASKED_SHOPS: readonly number[] = [
  ...[shopType.Normal, shopType.Expedition, shopType.Arena, shopType.Guild, shopType.Warlords, shopType.KfLol],
  ...[shopType.fashion, shopType.swd, shopType.dzr, shopType.Disabled, shopType.siege],
];

export const KIT_MARKET_LEVEL = 56;

/** The most purchases that one request can make. */
export const MAX_PURCHASES = 999;

/** The effect that plays on each good when the market has new goods. */
export const NEW_GOODS_EFFECT = 1000010;
