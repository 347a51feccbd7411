import { DAY, HOUR } from './units';

// The game's days are the server's calendar days, and where clocks change, one has 23 hours and another 25. So a time on a day
// is found here, and never by adding seconds to a midnight.

/** By how many seconds clocks are ahead of UTC at a time. */
type Lead = (time: number) => number;

const ownLead: Lead = (time) => -60 * new Date(time * 1000).getTimezoneOffset();

/** No zone changes its clocks within one of these. */
const QUARTER = HOUR / 4;
const MOST_KNOWN = 1000;

/** The same few times are asked about again and again. */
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

/** The zone of the calendar, by its name or by its hours ahead of UTC; the machine's own when absent. */
export function setTimeZone(zone?: string | number): void {
  if (typeof zone === 'number') leadAt = () => zone * HOUR;
  else leadAt = remembering(zone === undefined ? ownLead : leadIn(zone));
}

/** What a calendar and a clock show. A Monday is 1, a Sunday 7. */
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

/** How many days has the month in which a time lies. */
export function daysInMonth(time: number): number {
  const { year, month } = dateAt(time);
  return new Date(year, month, 0).getDate();
}

/** The number of the calendar day in which a time lies. */
export const dayOf = (time: number): number => Math.floor((time + leadAt(time)) / DAY);

/**
 * When clocks stand at so many seconds past the midnight that begins the day of `time`; more than a day's lead into later
 * days. An hour that clocks skip is the next one, and of one that they repeat the first counts.
 */
export function timeOn(time: number, seconds: number): number {
  const shown = dayOf(time) * DAY + seconds;
  const before = shown - leadAt(shown - DAY);
  if (shown - leadAt(before) === before) return before;
  const after = shown - leadAt(before);
  return shown - leadAt(after) === after ? after : before;
}

/** The midnight that begins the day of `time`, or one of the days after it. */
export const midnightOf = (time: number, daysLater = 0): number => timeOn(time, daysLater * DAY);

/** The same hour on another day. */
export function daysAfter(time: number, days: number): number {
  // The hour that clocks skip may be the day's first. It begins at midnight all the same.
  const hour = time === midnightOf(time) ? 0 : time + leadAt(time) - dayOf(time) * DAY;
  return timeOn(time, days * DAY + hour);
}

/** The whole days between two times; where one begins at a midnight, the midnights that follow it. */
export function daysBetween(from: number, to: number): number {
  const days = dayOf(to) - dayOf(from);
  return daysAfter(from, days) > to ? days - 1 : days;
}
