/*
 * Checks the calendar against fixed moments in UTC, both in zones given by name or by hours ahead
 * and around days on which clocks change. The zone is module state, so each test sets it before it
 * asks for a time, and it goes back to the machine's own afterwards.
 */
import { afterEach, expect, test } from 'vitest';
import { dateAt, dayOf, daysAfter, daysBetween, midnightOf, setTimeZone, timeOn } from './calendar';
import { HOUR } from './units';

const at = (text: string) => Date.parse(text) / 1000;
const iso = (time: number) => new Date(time * 1000).toISOString().slice(0, 16);

afterEach(() => setTimeZone());

test.each([
  [8, '2024-03-10 1:30 7', '2024-03-10T16:00'],
  [-3.5, '2024-03-09 14:0 6', '2024-03-10T03:30'],
  ['Asia/Shanghai', '2024-03-10 1:30 7', '2024-03-10T16:00'],
  ['America/New_York', '2024-03-09 12:30 6', '2024-03-10T05:00'],
])('the calendar of zone %s, wherever the machine stands', (zone, text, midnight) => {
  setTimeZone(zone);
  const time = at('2024-03-09T17:30Z');
  const { year, month, day, weekday, hours, minutes } = dateAt(time);
  expect(`${year}-0${month}-${String(day).padStart(2, '0')} ${hours}:${minutes} ${weekday}`).toBe(text);
  // A day later means the end of the current day in that zone. At 8 hours ahead it is already
  // 01:30 on the 10th, which ends at 16:00 UTC.
  expect(iso(midnightOf(time, 1))).toBe(midnight);
});

/** Each row has a zone, a day on which its clocks change, and when that day begins, reaches 20:00 and ends. */
test.each([
  ['Europe/Berlin', '2026-03-29', ['03-28T23:00', '03-29T18:00', '03-29T22:00']],
  ['Europe/Berlin', '2026-10-25', ['10-24T22:00', '10-25T19:00', '10-25T23:00']],
  // In this zone clocks skip or repeat the hour around midnight itself.
  ['America/Santiago', '2026-09-06', ['09-06T04:00', '09-06T23:00', '09-07T03:00']],
  ['America/Santiago', '2026-04-04', ['04-04T03:00', '04-04T23:00', '04-05T04:00']],
])('in %s the %s has its own length, and hours are those that clocks show', (zone, date, times) => {
  setTimeZone(zone);
  const noon = at(`${date}T16:00Z`);
  const start = midnightOf(noon);
  const evening = timeOn(noon, 20 * HOUR);
  const end = midnightOf(noon, 1);
  expect([start, evening, end].map((time) => iso(time).slice(5))).toEqual(times);
  expect([start - 1, start, end - 1, end].map((time) => dayOf(time) - dayOf(noon))).toEqual([-1, 0, 0, 1]);
  expect(dateAt(evening).hours).toBe(20);
  for (const days of [-7, -1, 1, 7, 200]) {
    // Santiago's 2026-09-06 begins at 01:00, yet it has to count as a midnight and lead to 00:00
    // on other days, not to 01:00.
    expect(daysAfter(start, days)).toBe(midnightOf(noon, days));
    expect(dateAt(daysAfter(evening, days)).hours).toBe(20);
    // One second short of the midnight `days` away, one whole day fewer has passed.
    expect([-1, 0].map((seconds) => daysBetween(start, midnightOf(noon, days) + seconds))).toEqual([days - 1, days]);
  }
});
