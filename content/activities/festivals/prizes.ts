// Short names for what the festivals hand out, beside the common prizes.

import type { PointsWare } from '#activities/festivals/pointsShop';
import { some } from '#content/items/prizes';
import type { ConfigReward } from '#items/tables';

export * from '#content/items/prizes';

export const copper = some(1000490);
export const silver = some(1000500);
export const golden = some(1000510);
export const keys = some(1000190);
export const eventOrders = some(1000180);
export const wine = some(1000290);
export const arrows = some(1000310);
export const spades = some(1000320);
export const purses = some(2000050);
export const hampers = some(2000070);
export const redPackets = some(27000010);

export type Ware = [goods: ConfigReward, price: number, limit: number, more?: { level?: number; value?: 1 }];

/** A run's shop, keyed by ids that begin with the run's. Saves count purchases by them, so add at the end. */
export const shelf = (unique_id: number, wares: readonly Ware[]): Record<number, PointsWare> =>
  Object.fromEntries(
    wares.map(([goods, price, limit, more], index) => {
      const shop_id = unique_id * 100 + index + 1;
      return [shop_id, { shop_id, unique_id, award: [goods], price, limit, level: 0, value: 0, ...more }];
    }),
  );
