import { ViewMgr } from '#framework';
import type { Cost } from '#items/points';
import type { Amount } from '#items/tables';

/** What the quantity dialog offers to buy. */
export interface Offer {
  /** What the player gets for one purchase. */
  gives: readonly Amount[];
  /** The highest number that the player can choose. */
  most: number;
  /** How many purchases the limits still allow; undefined if there is no limit. */
  left?: number;
  costsOf(purchases: number): readonly Cost[];
  buy(purchases: number): void;
}

/** Opens the dialog that asks how many to buy. */
export const askQuantity = (offer: Offer): void => ViewMgr.gInst().showView('shopBatchBuyUi')?.show(offer);
