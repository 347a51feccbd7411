// Short names for rewards that only festivals give. The names of the common rewards are exported from here, too.

import type { PointsWare } from '#activities/festivals/pointsShop';
import { Item } from '#content/items/items.data';
import { some } from '#content/items/prizes';
import type { ConfigReward } from '#items/tables';

export * from '#content/items/prizes';

export const copperCensers = some(Item.copperCenser);
export const silverCensers = some(Item.silverCenser);
export const goldenCensers = some(Item.goldenCenser);
export const kitKeys = some(Item.kitKey);
export const eventRecruitOrders = some(Item.eventRecruitOrder);
export const plumWine = some(Item.plumWine);
export const arrows = some(Item.arrow);
export const spades = some(Item.spade);
export const goldPurses = some(Item.goldPurse);
export const giftHampers = some(Item.giftHamper);
export const redPackets = some(Item.redPacket);

export type Ware = [goods: ConfigReward, price: number, limit: number, more?: { level?: number; value?: 1 }];

/** The goods of a shop in one run of its activity. The ids of the goods begin with `unique_id`, the id of that run. */
export const shelf = (unique_id: number, wares: readonly Ware[]): Record<number, PointsWare> =>
  Object.fromEntries(
    wares.map(([goods, price, limit, more], index) => {
      const shop_id = unique_id * 100 + index + 1;
      return [shop_id, { shop_id, unique_id, award: [goods], price, limit, level: 0, value: 0, ...more }];
    }),
  );
