/** A player's tries in a game mode today. Some are free, and the player can buy more. */
export interface Tries {
  free: number;
  used: number;
  bought: number;
  /** How many tries the player can buy per day. */
  buyLimit: number;
}

/** The price of a try, for the `min_count`-th to the `max_count`-th purchase of the day. */
export interface PriceBand {
  min_count: number;
  max_count: number;
  gold: number;
}

export const triesLeft = ({ free, bought, used }: Tries): number => Math.max(0, free + bought - used);

/** Whether the player still has a free try. As long as that is the case, no tries are sold. */
export const hasFreeTry = ({ free, used }: Pick<Tries, 'free' | 'used'>): boolean => used < free;

export const FREE_TRY_TIP = '今日还有免费次数';

export const buysLeft = ({ buyLimit, bought }: Tries): number => Math.max(0, buyLimit - bought);

/**
 * The price in gold of the day's purchase number `ordinal`, starting at 1. Undefined if the table has no price for it.
 */
export const priceOfBuy = (bands: readonly PriceBand[], ordinal: number): number | undefined =>
  bands.find(({ min_count, max_count }) => min_count <= ordinal && ordinal <= max_count)?.gold;
