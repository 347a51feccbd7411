import { ViewMgr } from '#framework';
import { sumAmounts } from '#items/catalogue';
import { type Cost, pointsOf } from '#items/points';
import type { Amount } from '#items/tables';
import { exchangesLeft, type Limit, tightest } from './exchangeRules';

/** What the quantity dialog asks about. */
export interface Offer {
  /** Of one purchase. */
  gives: readonly Amount[];
  /** The stepper's highest number, and what the limits allow if there are any. */
  most: number;
  left?: number;
  costsOf(purchases: number): readonly Cost[];
  buy(purchases: number): void;
}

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

/** Opens the quantity dialog. */
export const askQuantity = (offer: Offer): void => ViewMgr.gInst().showView('shopBatchBuyUi')?.show(offer);

/** The same for a row of an exchange shop, unless it is locked or sold out. It offers no more than can be paid. */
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
