/** What the exchange shops and the server agree on. */
import { MAX_PURCHASES } from '#shop/ShopConst';

/** How many exchanges one player may make in all, or each day, or all players together. */
export interface Limit {
  kind: 'personal' | 'daily' | 'server';
  /** 0 or less is no limit. */
  max: number;
  used: number;
}

export const leftOf = ({ max, used }: Limit): number => Math.max(0, max - used);

/** The limit that runs out first. A row without one is bound only by its cost. */
export const tightest = (limits: readonly Limit[]): Limit | undefined =>
  limits.filter(({ max }) => max > 0).sort((a, b) => leftOf(a) - leftOf(b))[0];

/** How many one request may still take. */
export function exchangesLeft(limits: readonly Limit[]): number {
  const limit = tightest(limits);
  return Math.min(MAX_PURCHASES, limit ? leftOf(limit) : MAX_PURCHASES);
}
