/** What the draw pages and the server agree on. */
import type { Amount } from '#items/tables';

export const TEN_DRAWS = 10;
/** The effect of a draw that has none of its own. */
export const DRAW_EFFECT = 1000222;

/** The price columns of a draw's table row. Of each cost the first entry counts. */
export interface DrawPrices {
  single_item_loss: readonly Amount[];
  multi_item_loss: readonly Amount[];
  single_gold_loss: readonly Amount[];
  multi_gold_loss: readonly Amount[];
  /** Comes with one draw, and with ten, whatever is drawn. */
  single_award?: readonly Amount[];
  multi_award?: readonly Amount[];
}

export interface GoldTerms {
  /** Draws that gold may still pay for today; no limit when absent. */
  goldLeft?: number;
  /** The share of the gold price that a privilege leaves. */
  goldShare?: number;
}

/** Tickets pay while they suffice, and then gold while it may. With neither, the cost is the tickets that are short. */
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

/** One row of a pool. Its chance is its share of the pool's weight. */
export interface Prize {
  item_id: number;
  number: number;
  weight: number;
}

export const weightOf = (prizes: readonly Pick<Prize, 'weight'>[]): number =>
  prizes.reduce((sum, { weight }) => sum + weight, 0);

/** The chance that a draw from `pool` is one of `prizes`: "0.03%". */
export const oddsText = (prizes: readonly Pick<Prize, 'weight'>[], pool: readonly Pick<Prize, 'weight'>[]): string =>
  `${Number(((100 * weightOf(prizes)) / weightOf(pool)).toFixed(3))}%`;

/** The `status` of a stage box. */
export const BoxStatus = { closed: 0, claimable: 1, claimed: 2 } as const;
