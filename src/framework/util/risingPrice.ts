import { NetMgr } from '#net/NetMgr';

let isUnanswered = () => false;

/**
 * Whether the answer to a purchase is to come that makes the next one dearer. A question that names a price waits for it,
 * and for the new price if the answer has to ask for that: it would name the price of before.
 */
export const isPriceOld = (): boolean => isUnanswered();

/** Sends a purchase that gets dearer each time. */
export function buyAtRisingPrice(buy: () => unknown): void {
  isUnanswered = NetMgr.gInst().watchAnswers(true);
  buy();
}
