import { clock, type Timer } from '#engine';
import { NetMgr } from '#net/NetMgr';

/**
 * Calls back once when the server's clock reaches a given time. Use it to update a red dot that depends on the time.
 */
export class Alarm {
  private timer: Timer | undefined;

  constructor(private readonly ring: () => void) {}

  /**
   * Sets the alarm to the earliest of these times that is still to come, in seconds. This replaces the previous
   * setting. If no time is left, the alarm is off.
   */
  set(...times: readonly (number | undefined)[]): void {
    this.cancel();
    const now = NetMgr.gInst().getTime();
    const next = Math.min(...times.flatMap((time) => (time && time > now ? time : [])));
    // Check every second: the server's clock can be corrected, and a phone can sleep.
    if (Number.isFinite(next)) this.timer = clock.every(1000, () => this.check(next));
  }

  cancel(): void {
    this.timer?.cancel();
    this.timer = undefined;
  }

  private check(time: number): void {
    if (NetMgr.gInst().getTime() < time) return;
    this.cancel();
    this.ring();
  }
}
