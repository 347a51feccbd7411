/*
 * Fills the charge products from PRODUCTS and checks `ios_id`, which is 0 when a price has no
 * store tier.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill } from '#content/build/tables';
import { chargeProducts } from '#framework/global/tables';
import { PRODUCTS } from './products.data';

export default [
  fill(chargeProducts, byId(PRODUCTS), ({ ios_id, price }, needs) =>
    needs.that(ios_id, `no store tier costs ${price}`),
  ),
  saved('products', chargeProducts, ({ type, name, price }) => `kind ${type} (${name}, ${price})`),
];
