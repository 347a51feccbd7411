import { NetMgr } from '#net/NetMgr';

let isUnanswered = () => false;

/**
 * Whether the client is still waiting for a price that the last purchase has raised. If so, don't ask the player to
 * pay: the question would name the old price.
 */
export const isPriceOld = (): boolean => isUnanswered();

/** Sends a purchase whose price rises each time. */
export function buyAtRisingPrice(buy: () => unknown): void {
  isUnanswered = NetMgr.gInst().watchAnswers(true);
  buy();
}
