import { sumAmounts } from '#items/catalogue';
import { type Cost, pointsOf } from '#items/points';
import type { Amount } from '#items/tables';
import { askQuantity } from '#shop/askQuantity';
import { exchangesLeft, type Limit, tightest } from './exchangeRules';

/** A good in an exchange shop. */
export interface ExchangeGoods {
  gives: readonly Amount[];
  costs: readonly Cost[];
  limits?: readonly Limit[];
  /** Why the player can't buy the good yet, such as "120级可购". */
  locked?: string;
  /** Markup that replaces the line about the limit. */
  note?: string;
  /** The heading, for a good that takes a whole row. */
  title?: string;
  isBargain?: boolean;
  isRed?: boolean;
  buy(count: number): void;
}

export const isSoldOut = ({ limits = [] }: ExchangeGoods): boolean => exchangesLeft(limits) === 0;

/**
 * Opens the quantity dialog for a good, unless the good is locked or sold out. The player can't choose more than the
 * balance allows.
 */
export function offerExchange(goods: ExchangeGoods): void {
  const { gives, costs, limits = [], locked, buy } = goods;
  if (locked || isSoldOut(goods)) return;
  const left = exchangesLeft(limits);
  const affordable = costs.map((cost) => Math.floor(pointsOf(cost).owned / Math.max(1, cost.num)));
  askQuantity({
    gives: sumAmounts(gives),
    most: Math.min(left, ...affordable),
    left: tightest(limits) && left,
    costsOf: (count) => costs.map((cost) => ({ ...cost, num: cost.num * count })),
    buy,
  });
}
