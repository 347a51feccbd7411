import { days, defineFeature, type Player, refuse, wholeNumber } from '../core';
import { calendar } from '../core/calendar';
import { DAYS_TO_RUN_OUT } from '../core/periods';

/**
 * Reads a time: seconds since the epoch, or a local date such as "2027-01-31 20:00:00" with any separators. The time of
 * day is optional.
 */
function parseTime(args: string[]): number {
  const [first, month, day, hours = 0, minutes = 0, seconds = 0] = (args.join(' ').match(/\d+/g) ?? []).map(Number);
  if (first === undefined) refuse('请输入时间，如 2027-01-31 20:00:00');
  const time =
    month === undefined ? first : new Date(first, month - 1, day ?? 1, hours, minutes, seconds).getTime() / 1000;
  return wholeNumber(time, 1);
}

/** Tells all clients the new time at once, instead of with their next heartbeat. */
function announce({ world }: Player): string {
  world.broadcast(10010, { now: world.now });
  world.broadcast(10012, { now: world.now, open_time: world.openTime });
  return new Date(world.now * 1000).toLocaleString('sv');
}

/**
 * Moves the server's clock to `time`: for developer commands that jump to a mode's next phase, for instance. Returns
 * the command's answer.
 */
export function moveClock(player: Player, time: number): string {
  calendar.of(player.world).shift += time - player.world.now;
  return announce(player);
}

const setTime = (player: Player, args: string[]) => moveClock(player, parseTime(args));

function restoreTime(player: Player): string {
  calendar.of(player.world).shift = 0;
  return announce(player);
}

/**
 * Ends each player's day, and has the developer commands that move the clock. Cross-server modes use the same clock.
 */
export const time = defineFeature({
  name: 'time',
  settles: [days.atCloseForAll('time.day', (player) => player.emit('dayEnds'), { followed: DAYS_TO_RUN_OUT })],
  commands: {
    设服务器时间: setTime,
    设置跨服和全部服时间: setTime,
    恢复服务器时间: restoreTime,
    恢复跨服中心时间: restoreTime,
    解除时间锁定: restoreTime,
    当前服务器时间(player) {
      const text = announce(player);
      player.tip(text);
      return text;
    },
    设定开服时间(player, args) {
      calendar.of(player.world).openTime = parseTime(args);
      return announce(player);
    },
  },
});
