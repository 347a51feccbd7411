import { clock } from '#engine';

/** How soon after the first tap the second one of a double tap comes, in ms. */
export const DOUBLE_TAP_MS = 300;

const tappedAt = new WeakMap<object, number>();

/**
 * Whether this tap and the last one on the same record are a double tap. Call it for each tap on something that a tap
 * switches on and off. Otherwise a double click would undo itself.
 */
export function isSecondTap(record: object): boolean {
  // The clock's `played` leaves out the time for which a tap had to wait for the end of a long frame.
  const { played } = clock;
  const isSecond = played - (tappedAt.get(record) ?? Number.NEGATIVE_INFINITY) < DOUBLE_TAP_MS;
  tappedAt.set(record, played);
  return isSecond;
}
