/*
 * Moves the local clock and the server's time separately to see when an alarm rings.
 */
import { expect, test, vi } from 'vitest';
import { clock } from '#engine';
import { NetMgr } from '#net/NetMgr';
import { Alarm } from './Alarm';

test('an alarm rings once at its time, by the latest clock and over a pause, unless it is set anew', () => {
  const net = NetMgr.gInst();
  const ring = vi.fn();
  const alarm = new Alarm(ring);
  const ringsAfter = (seconds: number) => {
    clock.step(seconds * 1000);
    return ring.mock.calls.length;
  };
  net.setTime(1000);
  // At 1000, 990 has passed and 1010 comes before 1020, so 1010 counts.
  alarm.set(990, 1020, undefined, 1010);
  clock.step(9500);
  // Sets the time back by half a second: 0.6 seconds later it is 1009.6, still too early.
  net.setTime(1009);
  expect([ringsAfter(0.6), ringsAfter(1), ringsAfter(60)]).toEqual([0, 1, 1]);
  // The current time doesn't count as still to come, so this sets nothing.
  alarm.set(net.getTime());
  alarm.set(net.getTime() + 5);
  alarm.cancel();
  expect(ringsAfter(60)).toBe(1);
  alarm.set(net.getTime() + 5);
  // Each heartbeat sets the server's clock again. That must not turn the alarm off.
  net.setTime(net.getTime());
  clock.pause();
  clock.step(3_600_000);
  clock.resume();
  expect(ringsAfter(1)).toBe(2);
});
