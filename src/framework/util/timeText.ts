import { dateAt } from '#engine/time/calendar';
import { DAY, HOUR, MINUTE } from '#engine/time/units';

/** Two digits, with a leading zero below 10. */
export const secondFill = (n: number): string => String(n).padStart(2, '0');

// Rounds down. A countdown that has run out gives 0, not a negative number.
const whole = (seconds: number): number => Math.max(0, Math.floor(seconds));

function split(seconds: number) {
  const s = whole(seconds);
  return { days: Math.floor(s / DAY), hours: Math.floor((s % DAY) / HOUR), minutes: Math.floor((s % HOUR) / MINUTE) };
}

/** A running clock: "01:02:05". The hours go on past 24. */
export function getTimeFormat(seconds = 0): string {
  const s = whole(seconds);
  return [Math.floor(s / HOUR), Math.floor((s % HOUR) / MINUTE), s % MINUTE].map(secondFill).join(':');
}

/** The two largest units: "1天1小时" or "5小时7分钟". The shortest text is "1分钟". */
export function getTimeFormat2(seconds = 0): string {
  const { days, hours, minutes } = split(seconds);
  if (days > 0) return `${days}天${hours}小时`;
  return hours > 0 ? `${hours}小时${minutes}分钟` : `${Math.max(1, minutes)}分钟`;
}

/** The largest unit alone: "3天", "5小时" or "0分钟". */
export function getTimeFormat3(seconds = 0): string {
  const { days, hours, minutes } = split(seconds);
  if (days > 0) return `${days}天`;
  return hours > 0 ? `${hours}小时` : `${minutes}分钟`;
}

/** A time of more than a day as days and hours, and a shorter one as a running clock. */
export const convertActivityTime = (seconds: number): string =>
  seconds > DAY ? getTimeFormat2(seconds) : getTimeFormat(seconds);

/** How the countdown of an activity shows the time left. Pass it as `format`. */
export const timeLeftText = (seconds: number): string =>
  `剩余时间：${seconds > 0 ? getTimeFormat2(seconds) : '活动已结束'}`;

function dateFields(unixSeconds: number) {
  const { year, month, day, hours, minutes, seconds } = dateAt(unixSeconds);
  const time = [hours, minutes, seconds].map(secondFill).join(':');
  return { year, month: secondFill(month), day: secondFill(day), time };
}

/** "2024-03-09 08:05:00" in the server's time zone. A date without the time always has its year. */
export function timeLayout(unixSeconds: number, withTime = true, withDate = true, withYear = true): string {
  const { year, month, day, time } = dateFields(unixSeconds);
  if (!withTime) return `${year}-${month}-${day}`;
  if (!withDate) return time;
  return `${withYear ? `${year}-` : ''}${month}-${day} ${time}`;
}

/** "2024-03-09", or "03月09日" without the year. */
export function timeLayout2(unixSeconds: number, withYear = true): string {
  const { year, month, day } = dateFields(unixSeconds);
  return withYear ? `${year}-${month}-${day}` : `${month}月${day}日`;
}

/** "3月5日". */
export function monthAndDay(unixSeconds: number): string {
  const { month, day } = dateAt(unixSeconds);
  return `${month}月${day}日`;
}
