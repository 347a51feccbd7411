/** The `type` of a product, which says which feature sells it. */
export const ProductKind = {
  topUp: 0,
  dayGift: 1,
  weekGift: 2,
  monthGift: 3,
  snapUp: 4,
  growthFund: 5,
  heroGift: 6,
  privilege: 7,
  premiumFund: 8,
  growthGift: 9,
  starGift: 10,
  levelGift: 11,
  limitedMarket: 12,
  taskPass: 13,
  limitedGift: 14,
  artifactOffer: 15,
  jingzhouTrade: 16,
  rankedPass: 17,
  skinGift: 18,
  luoyangCaravan: 19,
  minePass: 20,
  curioPavilion: 21,
  riderPass: 22,
  jadeGift: 23,
  valueGift: 24,
  limitedSkin: 25,
  valueGiftB: 26,
  valueGiftC: 27,
  advanceDiscount: 32,
  valueShop: 33,
  skinShop: 34,
  siegePass: 35,
  customGift: 36,
} as const;
export type ProductKind = (typeof ProductKind)[keyof typeof ProductKind];

export const GOLD_PER_YUAN = 10;

/** On in-house platforms, this developer command replaces the payment. */
export const PURCHASE_COMMAND = '模拟后台充值';
