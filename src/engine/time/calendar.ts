import { DAY, HOUR } from './units';

// The game's days are the server's calendar days. Where clocks change, a day can have 23 or 25 hours. So always use
// these functions to find a time on a day, and never add seconds to a midnight.

/** Tells how many seconds a zone's clocks are ahead of UTC at a given time. */
type Lead = (time: number) => number;

const ownLead: Lead = (time) => -60 * new Date(time * 1000).getTimezoneOffset();

/** A quarter of an hour. Clocks only ever change at the start of a quarter, never within it. */
const QUARTER = HOUR / 4;
const MOST_KNOWN = 1000;

/** Caches the results of `lead`, because the same few times are asked about again and again. */
function remembering(lead: Lead): Lead {
  const known = new Map<number, number>();
  return (time) => {
    const quarter = Math.floor(time / QUARTER);
    let seconds = known.get(quarter);
    if (seconds === undefined) {
      if (known.size >= MOST_KNOWN) known.clear();
      seconds = lead(quarter * QUARTER);
      known.set(quarter, seconds);
    }
    return seconds;
  };
}

let leadAt = remembering(ownLead);

function leadIn(timeZone: string): Lead {
  const format = new Intl.DateTimeFormat('en-US', {
    timeZone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
  });
  return (time) => {
    const fields = format.format(time * 1000).match(/\d+/g) ?? [];
    const [month = 0, day = 0, year = 0, hour = 0, minute = 0] = fields.map(Number);
    return Date.UTC(year, month - 1, day, hour, minute) / 1000 - time;
  };
}

/**
 * Sets the calendar's time zone, by its name or by its hours ahead of UTC. Without a zone, the calendar uses the
 * machine's own.
 */
export function setTimeZone(zone?: string | number): void {
  if (typeof zone === 'number') leadAt = () => zone * HOUR;
  else leadAt = remembering(zone === undefined ? ownLead : leadIn(zone));
}

/** A date and time as people read them. Weekdays go from 1 (Monday) to 7 (Sunday). */
export interface DateAndTime {
  year: number;
  month: number;
  day: number;
  weekday: number;
  hours: number;
  minutes: number;
  seconds: number;
}

export function dateAt(time: number): DateAndTime {
  const date = new Date((time + leadAt(time)) * 1000);
  return {
    year: date.getUTCFullYear(),
    month: date.getUTCMonth() + 1,
    day: date.getUTCDate(),
    weekday: date.getUTCDay() || 7,
    hours: date.getUTCHours(),
    minutes: date.getUTCMinutes(),
    seconds: date.getUTCSeconds(),
  };
}

/** The number of days in the month that contains `time`. */
export function daysInMonth(time: number): number {
  const { year, month } = dateAt(time);
  return new Date(year, month, 0).getDate();
}

/** The number of the calendar day that contains `time`. */
export const dayOf = (time: number): number => Math.floor((time + leadAt(time)) / DAY);

/**
 * The time at which clocks show `seconds` after midnight on the day of `time`. More than a day's seconds lead into
 * later days. If clocks skip that moment, the result is an hour later. If they show it twice, the result is the first
 * of the two.
 */
export function timeOn(time: number, seconds: number): number {
  const shown = dayOf(time) * DAY + seconds;
  const before = shown - leadAt(shown - DAY);
  if (shown - leadAt(before) === before) return before;
  const after = shown - leadAt(before);
  return shown - leadAt(after) === after ? after : before;
}

/** The midnight at which the day of `time` begins or, with `daysLater`, a later day. */
export const midnightOf = (time: number, daysLater = 0): number => timeOn(time, daysLater * DAY);

/** The same time of day, `days` later. */
export function daysAfter(time: number, days: number): number {
  // A midnight always leads to a midnight, even on a day whose first hour the clocks skip.
  const secondsIntoDay = time === midnightOf(time) ? 0 : time + leadAt(time) - dayOf(time) * DAY;
  return timeOn(time, days * DAY + secondsIntoDay);
}

/**
 * The number of whole days between two times. If `from` is a midnight, this is the number of later midnights up to
 * `to`.
 */
export function daysBetween(from: number, to: number): number {
  const days = dayOf(to) - dayOf(from);
  return daysAfter(from, days) > to ? days - 1 : days;
}
