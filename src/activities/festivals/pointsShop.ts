import type { ConfigReward } from '#items/tables';

/** A row of the kit draw's shop or of the luck beast's. */
export interface PointsWare {
  shop_id: number;
  /** The run that sells it. */
  unique_id: number;
  award: ConfigReward[];
  /** In the shop's points. */
  price: number;
  /** 0 for no limit. */
  limit: number;
  level: number;
  /** 1 marks a bargain. */
  value: number;
}
