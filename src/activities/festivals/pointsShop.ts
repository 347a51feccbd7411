import type { ConfigReward } from '#items/tables';

/** An item in the shop of the kit draw or of the luck beast. */
export interface PointsWare {
  shop_id: number;
  /** The run of the activity in which the item is sold. */
  unique_id: number;
  award: ConfigReward[];
  /** The price in the shop's points. */
  price: number;
  /** How many a player can buy while the activity runs, or 0 for no limit. */
  limit: number;
  level: number;
  /** 1 if the shop marks the item as a bargain, otherwise 0. */
  value: number;
}
