import { ViewMgr } from '#framework';
import type { Cost } from '#items/points';
import type { Amount } from '#items/tables';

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

/** Opens the quantity dialog. */
export const askQuantity = (offer: Offer): void => ViewMgr.gInst().showView('shopBatchBuyUi')?.show(offer);
