import { sumAmounts } from '#items/catalogue';
import { type Cost, pointsOf } from '#items/points';
import type { Amount } from '#items/tables';
import { askQuantity } from '#shop/askQuantity';
import { exchangesLeft, type Limit, tightest } from './exchangeRules';

/** One row of an exchange shop. */
export interface ExchangeGoods {
  gives: readonly Amount[];
  costs: readonly Cost[];
  limits?: readonly Limit[];
  /** Why it cannot be bought yet: "120级可购". */
  locked?: string;
  /** Markup in place of the line on its limit. */
  note?: string;
  /** The heading of a wide row. */
  title?: string;
  isBargain?: boolean;
  isRed?: boolean;
  buy(count: number): void;
}

export const isSoldOut = ({ limits = [] }: ExchangeGoods): boolean => exchangesLeft(limits) === 0;

/** Opens the quantity dialog for a row of an exchange shop, unless it is locked or sold out. It offers no more than can be paid. */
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
