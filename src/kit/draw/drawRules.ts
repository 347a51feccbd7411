/** Rules for draws, which both the client and the server use. */
import type { Amount } from '#items/tables';

export const TEN_DRAWS = 10;
/** The effect of a draw, unless the page has its own. */
export const DRAW_EFFECT = 1000222;

/** The price columns in the table row of a lottery. Only the first entry of each price counts. */
export interface DrawPrices {
  single_item_loss: readonly Amount[];
  multi_item_loss: readonly Amount[];
  single_gold_loss: readonly Amount[];
  multi_gold_loss: readonly Amount[];
  /** What the player always gets with a single draw, in addition to the prize. */
  single_award?: readonly Amount[];
  /** What the player always gets with ten draws, in addition to the prizes. */
  multi_award?: readonly Amount[];
}

export interface GoldTerms {
  /** How many more draws the player can pay for with gold today; undefined for no limit. */
  goldLeft?: number;
  /** The part of the usual gold price that is left after a privilege's discount. */
  goldShare?: number;
}

/**
 * The cost of a draw: tickets if the player has enough, otherwise gold if that is allowed. If neither is possible, the
 * cost is in tickets, of which the player has too few.
 */
export function drawCost(
  prices: DrawPrices,
  times: number,
  owned: (baseId: number) => number,
  { goldLeft = times, goldShare = 1 }: GoldTerms = {},
): Amount & { isGold: boolean } {
  const [tickets] = times === TEN_DRAWS ? prices.multi_item_loss : prices.single_item_loss;
  const [gold] = times === TEN_DRAWS ? prices.multi_gold_loss : prices.single_gold_loss;
  if (!tickets) throw new Error('A draw needs a price in tickets');
  if (!gold || owned(tickets.base_id) >= tickets.num || goldLeft < times) return { ...tickets, isGold: false };
  return { base_id: gold.base_id, num: Math.round(gold.num * goldShare), isGold: true };
}

/** A prize in a pool. Its chance is its weight divided by the weight of the whole pool. */
export interface Prize {
  item_id: number;
  number: number;
  weight: number;
}

export const weightOf = (prizes: readonly Pick<Prize, 'weight'>[]): number =>
  prizes.reduce((sum, { weight }) => sum + weight, 0);

/** The chance that a draw from `pool` gives one of `prizes`, such as "0.03%". */
export const oddsText = (prizes: readonly Pick<Prize, 'weight'>[], pool: readonly Pick<Prize, 'weight'>[]): string =>
  `${Number(((100 * weightOf(prizes)) / weightOf(pool)).toFixed(3))}%`;

/** The `status` of a box that opens after a certain number of draws. */
export const BoxStatus = { closed: 0, claimable: 1, claimed: 2 } as const;
