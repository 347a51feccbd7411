import { AlertCtrl, type AlertData, format, ViewMgr } from '#framework';
import { buyAtRisingPrice, isPriceOld } from '#framework/util/risingPrice';
import { FREE_TRY_TIP } from './tryRules';

const QUESTION = "是否消耗<font color='#177a06'>[0]元宝</font>购买一次挑战次数?";

export interface TryOffer {
  /** Whether a free one is left. */
  hasFree?: boolean;
  buysLeft: number;
  /** In gold. A try without a price cannot be bought, and one for 0 is taken unasked. */
  price: number | undefined;
  /** The tip when none can be bought. */
  soldOut: string;
  /** With "[0]" for the price. */
  question?: string;
  type?: AlertData['type'];
  /** Sends the purchase. */
  buy(): unknown;
}

/** Asks whether to buy one more try, or says why that cannot be. Tells whether one was on offer. */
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
