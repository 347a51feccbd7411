/*
 * Fills the charge products with plain top-ups of type 0, keyed by id.
 */
import { fill, keyedBy } from '#content/build/tables';
import { chargeProducts } from '#framework/global/tables';

const GOLD_PER_YUAN = 10;

/**
 * The gold follows from the price, so 6 yuan gives 60. The gift is extra and stays 0 where a row
 * passes none, as from id 8 on.
 */
const topUp = (id: number, price: number, ios_id: number, gift = 0) => ({
  id,
  price,
  gift,
  gold: price * GOLD_PER_YUAN,
  name: `普通充值(${price}元)`,
  type: 0,
  ios_id,
});

const topUps = [
  topUp(1, 6, 1, 6),
  topUp(2, 30, 2, 58),
  topUp(3, 68, 3, 138),
  topUp(4, 128, 4, 258),
  topUp(5, 198, 5, 398),
  topUp(6, 328, 6, 658),
  topUp(7, 648, 7, 1298),
  topUp(8, 98, 8),
  topUp(9, 448, 9),
  topUp(10, 50, 10),
  topUp(14, 18, 14),
  topUp(15, 88, 15),
];

export default [
  fill(
    chargeProducts,
    keyedBy(topUps, ({ id }) => id),
  ),
];
