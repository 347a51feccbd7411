import { fill, keyedBy } from '#content/build/tables';
import { chargeProducts } from '#framework/global/tables';
import { PRODUCTS } from './products.data';

export default [
  fill(
    chargeProducts,
    keyedBy(PRODUCTS, ({ id }) => id),
    ({ ios_id, price }, needs) => needs.that(ios_id, `no store tier costs ${price}`),
  ),
];
