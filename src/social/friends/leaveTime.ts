import { DAY, HOUR, MINUTE } from '#engine/time/units';

const MOST_DAYS = 3;

/** Says how long a player has been offline. */
export function leaveText(seconds: number): string {
  const days = Math.floor(seconds / DAY);
  if (days > 0) return days >= MOST_DAYS ? `离线${MOST_DAYS}天以上` : `离线${days}天`;
  return seconds > HOUR
    ? `离线${Math.floor(seconds / HOUR)}小时`
    : `离线${Math.max(0, Math.ceil(seconds / MINUTE))}分钟`;
}
