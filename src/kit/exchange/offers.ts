import { GlobalCtrl, ViewMgr } from '#framework';
import { itemIconPath, sumAmounts } from '#items/catalogue';
import { moneyKind } from '#items/money';
import { PropsCtrl } from '#items/PropsCtrl';
import { type Amount, itemConfigs } from '#items/tables';
import { exchangesLeft, type Limit, tightest } from './exchangeRules';

/** A balance that is neither money nor an item, such as a boss's score. `icon` is a picture's source. */
export interface Points {
  icon: string;
  owned: number;
}

/** So much of a money kind or an item, or of a shop's own points. */
export type Cost = Amount | (Points & { num: number });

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

export function pointsOf(cost: Points | Pick<Amount, 'base_id'>): Points {
  if ('icon' in cost) return cost;
  const config = itemConfigs.row(cost.base_id);
  const money = moneyKind(cost.base_id);
  const itemIcon = config ? `assets/icon/${itemIconPath(config)}` : '';
  const icon = money ? GlobalCtrl.gInst().getAssetsImgByLabel(money.label) : itemIcon;
  return { icon, owned: PropsCtrl.gInst().getOwned(cost.base_id) };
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
