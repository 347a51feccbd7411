import { AlertCtrl, type AlertData, format, ViewMgr } from '#framework';
import { buyAtRisingPrice, isPriceOld } from '#framework/util/risingPrice';
import { FREE_TRY_TIP } from './tryRules';

const QUESTION = "是否消耗<font color='#177a06'>[0]元宝</font>购买一次挑战次数?";

export interface TryOffer {
  /** Whether the player still has a free try. */
  hasFree?: boolean;
  buysLeft: number;
  /** The price in gold. If it is undefined, no try can be bought; if it is 0, the player isn't asked first. */
  price: number | undefined;
  /** The tip if no more tries can be bought. */
  soldOut: string;
  /** The question before the purchase, in which "[0]" stands for the price. */
  question?: string;
  type?: AlertData['type'];
  /** Sends the request for the purchase. */
  buy(): unknown;
}

/**
 * Asks the player whether to buy another try. If that isn't possible, a tip says why, and the function returns false.
 */
export function offerTry({ hasFree, buysLeft, price, soldOut, question = QUESTION, type, buy }: TryOffer): boolean {
  if (hasFree || buysLeft <= 0 || price === undefined) {
    ViewMgr.gInst().showTips(hasFree ? FREE_TRY_TIP : soldOut);
    return false;
  }
  const send = () => buyAtRisingPrice(buy);
  if (isPriceOld()) return true;
  if (price === 0) send();
  else AlertCtrl.gInst().showAlert({ type, str: format(question, price), backFun: send });
  return true;
}
