/*
 * Lists the products that cost real money and looks up their prices. `series` expands a first id
 * and a list of prices into consecutive rows, and PRODUCTS joins these runs into one flat list.
 * Other tables find products by id or filter them by kind and count on their order, so moving or
 * inserting a price changes which offer gets which id.
 */
import type { ChargeProduct } from '#framework/global/tables';
import { GOLD_PER_YUAN, ProductKind as Kind } from '#recharge/products';

/** The number that stands for each price (in yuan) in the app stores. */
// biome-ignore format: a table
const STORE_TIERS: Record<number, number> = {
  1: 11, 6: 1, 12: 13, 18: 14, 30: 2, 50: 10, 68: 3, 88: 15, 98: 8, 128: 4, 198: 5, 328: 6, 448: 9, 648: 7,
};
/**
 * The keys are product ids, not prices: id 3, the top-up of 68 yuan, brings 138 extra gold. Ids
 * without an entry get 0.
 */
const TOP_UP_GIFTS: Record<number, number> = { 1: 6, 2: 58, 3: 138, 4: 258, 5: 398, 6: 658, 7: 1298 };
/** Products that return their whole price in gold. */
const GOLD_KINDS: Kind[] = [
  ...[Kind.topUp, Kind.premiumFund],
  ...[Kind.taskPass, Kind.rankedPass, Kind.minePass, Kind.riderPass, Kind.siegePass],
];

/** Products with consecutive ids, starting at `first`. In a name, "$" stands for the price. */
function series(type: Kind, first: number, names: string | string[], prices: number[]): ChargeProduct[] {
  // A list of names must be as long as the list of prices, because a missing name becomes empty. A
  // price without a store tier gets `ios_id` 0, which the check in the product table looks for.
  // For example, the second plain top-up becomes id 2, "普通充值(30元)", with a gift of 58.
  return prices.map((price, index) => ({
    id: first + index,
    price,
    gift: TOP_UP_GIFTS[first + index] ?? 0,
    gold: GOLD_KINDS.includes(type) ? price * GOLD_PER_YUAN : 0,
    name: (typeof names === 'string' ? names : (names[index] ?? '')).replace('$', String(price)),
    type,
    ios_id: STORE_TIERS[price] ?? 0,
  }));
}

const SIX = [30, 68, 128, 198, 328, 648];
const SEVEN = [6, ...SIX];
/**
 * The price 648 occurs twice on purpose of the ids: in the weekly gifts it belongs to both 25 and
 * 30, so a price alone doesn't identify a product.
 */
const TEN = [30, 68, 128, 328, 648, 50, 98, 198, 448, 648];
const FOUR = [30, 128, 328, 648];
const TWELVE = [6, 30, 68, 128, 328, 648, 6, 30, 98, 198, 448, 648];
const PRIVILEGES = ['招贤令', '快速作战', '九州秘境', '搜寻神器', '玉石开采'].map((name) => `${name}礼包`);
/**
 * Spreading the string yields one name per character, from five stars to ten, in the order in
 * which the star gifts count their index.
 */
const STARS = [...'五六七八九十'].map((star) => `${star}星养成礼`);
/**
 * The level must stay at the start of the name, since the level gifts parse it from there.
 */
const LEVELS = [18, 30, 40, 50, 60, 70, 80, 90, 100, 120, 150].map((level) => `${level}级礼包`);
/**
 * The "$" before "元" is literal and stays for `series` to replace; `${letter}` is filled in here.
 * The letters tell the two products of 128 yuan apart.
 */
const MARKET = ['', 'A', 'B', '', '', '', ''].map((letter) => `限时商市($元档${letter})`);
const SKINS = ['横槊赋诗', '玄甲游龙', '七星借风', '凤冠霞帔', '广寒拜月', '虎牢战神'].map(
  (name) => `时装商城（${name}）`,
);

/**
 * The id runs of different kinds lie close together. For example, 1201 to 1226 is shared without
 * gaps by the limited market and the curio pavilion, so lengthening one run there would collide
 * with the next.
 */
export const PRODUCTS: readonly ChargeProduct[] = [
  series(Kind.topUp, 1, '普通充值($元)', [...SEVEN, 98, 448, 50]),
  series(Kind.topUp, 14, '普通充值($元)', [18, 88]),
  series(Kind.dayGift, 11, '每日礼包($元档)', [1, 6, 12]),
  series(Kind.dayGift, 16, '每日礼包(全部购买)', [18]),
  series(Kind.weekGift, 21, '每周礼包($元档)', TEN),
  series(Kind.weekGift, 3501, '每周礼包($元档)', FOUR),
  series(Kind.monthGift, 31, '每月礼包($元档)', TEN),
  series(Kind.monthGift, 10001, '每月礼包($元档)', FOUR),
  series(Kind.snapUp, 41, '礼包抢购($元档)', TEN),
  series(Kind.snapUp, 201, '礼包抢购($元档)', [30, 68, 98, 128, 198, 328, 448, 648]),
  series(Kind.growthFund, 51, '成长基金', [30, 50, 98, 98, 98, 98, 98]),
  series(Kind.heroGift, 61, '武将礼包($元档)', [6, 128, 328, 648]),
  series(Kind.privilege, 71, PRIVILEGES, [30, 68, 30, 68, 68]),
  series(Kind.premiumFund, 81, '超值基金($元档)', [128, 328]),
  series(Kind.growthGift, 91, '成长礼包($元档)', SEVEN),
  series(Kind.starGift, 1001, STARS, [30, 68, 128, 198, 328, 448]),
  series(Kind.levelGift, 1101, LEVELS, [18, 30, 68, 98, 128, 128, 198, 198, 328, 448, 648]),
  series(Kind.limitedMarket, 1201, MARKET, [198, 128, 128, 6, 30, 328, 648]),
  series(Kind.limitedMarket, 1214, '限时商市($元档)', [6, 30, 68, 128, 328, 648]),
  series(Kind.taskPass, 1301, '198战令', [198]),
  series(Kind.limitedGift, 1401, '限时好礼', TWELVE),
  series(Kind.artifactOffer, 1501, '神器特惠', [128]),
  series(Kind.jingzhouTrade, 1601, '荆州商会($元档)', [1, 6, 30]),
  series(Kind.rankedPass, 1302, '128段位赛战令', [128]),
  series(Kind.skinGift, 1701, '时装礼包', [198]),
  [1702, 1706, 1710, 1714].flatMap((first) =>
    series(Kind.luoyangCaravan, first, '洛阳商队（$元档）', [6, 68, 198, 328]),
  ),
  series(Kind.minePass, 1303, '天工之证', [128]),
  series(Kind.curioPavilion, 1208, '珍奇宝阁($元档A)', [6, 30, 68, 128, 328, 648]),
  series(Kind.curioPavilion, 1220, '珍奇宝阁($元档B)', SEVEN),
  series(Kind.riderPass, 1304, '单骑之证', [198]),
  series(Kind.jadeGift, 2301, '玉石雕琢礼', [198]),
  series(Kind.valueGift, 2401, '超值礼包（$元）', SIX),
  series(Kind.limitedSkin, 2501, '限时新装', [198]),
  [2601, 2801, 3001, 3401].flatMap((first) => series(Kind.valueGiftB, first, '超值礼包（$元）', SIX)),
  [2701, 2901, 3101].flatMap((first) => series(Kind.valueGiftC, first, '超值礼包（$元）', SIX)),
  series(Kind.advanceDiscount, 3201, '进阶特惠（$元）', TWELVE),
  series(Kind.valueShop, 3301, '新服限购（$元）', [6, 18, 30, 68, 98, 128, 198, 328, 648]),
  series(Kind.skinShop, 3601, SKINS, [128, 128, 128, 128, 128, 128]),
  series(Kind.siegePass, 1305, '霸业之证', [198]),
  series(Kind.customGift, 4001, '定制礼包($元)', SIX),
].flat();

/** The price of a product, for tables that also show it. */
export function productPrice(id: number): number {
  const product = PRODUCTS.find((row) => row.id === id);
  // An unknown id stops the build of the table that asked, instead of letting an undefined price
  // spread into its sums.
  if (!product) throw new Error(`There is no product ${id}`);
  return product.price;
}
