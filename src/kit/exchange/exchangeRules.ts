/** Rules for exchange shops, which both the client and the server use. */
import { MAX_PURCHASES } from '#shop/ShopConst';

/** A limit on exchanges: for one player in total, for one player per day, or for all players of a server together. */
export interface Limit {
  kind: 'personal' | 'daily' | 'server';
  /** 0 or less means that there is no limit. */
  max: number;
  used: number;
}

export const leftOf = ({ max, used }: Limit): number => Math.max(0, max - used);

/** The limit that allows the fewest further exchanges; undefined if there is no limit. */
export const tightest = (limits: readonly Limit[]): Limit | undefined =>
  limits.filter(({ max }) => max > 0).sort((a, b) => leftOf(a) - leftOf(b))[0];

/** How many exchanges the next request may make. */
export function exchangesLeft(limits: readonly Limit[]): number {
  const limit = tightest(limits);
  return Math.min(MAX_PURCHASES, limit ? leftOf(limit) : MAX_PURCHASES);
}
