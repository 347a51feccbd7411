/** The day's tries of a mode: some are free, and more can be bought. */
export interface Tries {
  free: number;
  used: number;
  bought: number;
  /** How many may be bought in a day. */
  buyLimit: number;
}

/** The price of the day's purchases from the `min_count`-th to the `max_count`-th. */
export interface PriceBand {
  min_count: number;
  max_count: number;
  gold: number;
}

export const triesLeft = ({ free, bought, used }: Tries): number => Math.max(0, free + bought - used);

/** None is sold while a free one is left. */
export const hasFreeTry = ({ free, used }: Pick<Tries, 'free' | 'used'>): boolean => used < free;

export const FREE_TRY_TIP = '今日还有免费次数';

export const buysLeft = ({ buyLimit, bought }: Tries): number => Math.max(0, buyLimit - bought);

/** The gold for the day's `ordinal`-th purchase, which counts from 1; nothing where no band covers it. */
export const priceOfBuy = (bands: readonly PriceBand[], ordinal: number): number | undefined =>
  bands.find(({ min_count, max_count }) => min_count <= ordinal && ordinal <= max_count)?.gold;
