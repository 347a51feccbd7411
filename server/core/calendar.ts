import { DAY } from '#engine/time/units';
import { defineWorldState } from './state';

/** `shift` is how far developers have moved the server's time; both are seconds. */
export const calendar = defineWorldState('calendar', () => ({ shift: 0, openTime: 0 }));

/** The number of the calendar day in which a time lies. Days turn at the machine's midnight, as the client shows them. */
export function dayOf(time: number): number {
  return Math.floor((time - new Date(time * 1000).getTimezoneOffset() * 60) / DAY);
}

/** The midnight that begins the day of `time`, or one of the days after it. */
export function midnightOf(time: number, daysLater = 0): number {
  return new Date(time * 1000).setHours(24 * daysLater, 0, 0, 0) / 1000;
}
