import { clock } from '#engine';

/** How soon after the first tap the second one of a double tap comes, in ms. */
export const DOUBLE_TAP_MS = 300;

let lastRecord: object | undefined;
let lastTapAt = Number.NEGATIVE_INFINITY;

/**
 * Whether this tap and the one before are a double tap on the same record. Call it for each tap on something that a tap
 * switches on and off. Otherwise a double click would undo itself.
 */
export function isSecondTap(record: object): boolean {
  // The clock's `played` leaves out the time for which a tap had to wait for the end of a long frame.
  const { played } = clock;
  const isSecond = record === lastRecord && played - lastTapAt < DOUBLE_TAP_MS;
  lastRecord = record;
  lastTapAt = played;
  return isSecond;
}
