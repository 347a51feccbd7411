/*
 * Derives the caravan, level and star offers from the product list, and adds six gifts that are
 * bought with gold. Prices and ids come from PRODUCTS, while rewards grow with the price, the
 * level or the position. The order of products within a kind therefore matters.
 */
import { byId, fill } from '#content/build/tables';
import {
  checkAward,
  coin,
  fiveStarFragments,
  fourStarFragments,
  gold,
  growthPills,
  heroExp,
  heroOrders,
  summons,
} from '#content/items/prizes';
import { listedOffers, oneOffGifts, timedOffers } from '#recharge/offers/tables';
import { GOLD_PER_YUAN, ProductKind } from '#recharge/products';
import { PRODUCTS } from './products.data';

const productsOf = (kind: ProductKind) => PRODUCTS.filter(({ type }) => type === kind);
/**
 * Rounding up gives even the cheapest offer one order: 6 yuan yields 1, and 68 yuan yields 9.
 */
const orders = (price: number) => heroOrders(Math.ceil(price / 8));

const SLOGANS = ['商队远来，奇货可居', '旗开得胜，犒赏三军', '兵马未动，粮草先行', '良将难求，机不可失'];

const caravans = productsOf(ProductKind.luoyangCaravan).map(({ id, price }, index) => {
  // The discount is in tenths of the original price, so `origin` is five times the gold value at 2
  // and four times at 2.5.
  const discount = price < 100 ? 2 : 2.5;
  return {
    id,
    stage: (index + 1) * 10,
    name: '洛阳商队',
    charge_id: id,
    price,
    discount,
    origin: (price * GOLD_PER_YUAN * 10) / discount,
    slog: SLOGANS[index % SLOGANS.length] ?? '',
    award: [gold(price * GOLD_PER_YUAN), orders(price), heroExp(price * 5000), coin(price * 10_000)],
  };
});

/**
 * The gifts scale with their position: the first costs 680 gold, the sixth 4080.
 */
const forGold = [15, 35, 55, 75, 95, 115].map((id, index) => ({
  id,
  gold: 680 * (index + 1),
  award: [heroOrders(4 * (index + 1)), fourStarFragments(30 * (index + 1)), growthPills(300 * (index + 1))],
}));

const levelGifts = productsOf(ProductKind.levelGift).map(({ id, name, price }) => {
  // The level is read from the digits that open the product name, so "18级礼包" gives 18. A name that
  // starts otherwise would give NaN.
  const lev = Number.parseInt(name, 10);
  const award = [gold(price * GOLD_PER_YUAN), orders(price), heroExp(price * lev * 150), growthPills(price * 8)];
  return { id, lev, star: 0, desc: `恭喜主公升至${lev}级`, worth: price * 5, award };
});

const starGifts = productsOf(ProductKind.starGift).map(({ id, price }, index) => {
  const award = [
    gold(price * GOLD_PER_YUAN),
    fiveStarFragments(25 * (index + 1)),
    summons(index + 1),
    growthPills(price * 10),
  ];
  return { id, lev: 0, star: index + 5, desc: `恭喜主公得${index + 5}星武将`, worth: price * 6, award };
});

export default [
  fill(timedOffers, byId(caravans), checkAward),
  fill(oneOffGifts, byId(forGold), checkAward),
  fill(listedOffers, byId([...levelGifts, ...starGifts]), checkAward),
];
