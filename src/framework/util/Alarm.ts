import { clock, type Timer } from '#engine';
import { NetMgr } from '#net/NetMgr';

/** Rings once when the server's clock reaches a time. A dot that waits for its time is drawn again so. */
export class Alarm {
  private timer: Timer | undefined;

  constructor(private readonly ring: () => void) {}

  /** Sets it to the next of these times (in seconds), in place of the one before. With none to come it rests. */
  set(...times: readonly (number | undefined)[]): void {
    this.timer?.cancel();
    const now = NetMgr.gInst().getTime();
    const next = Math.min(...times.flatMap((time) => (time && time > now ? time : [])));
    // One long wait would miss what answers do to the server's clock, and a phone's sleep.
    this.timer = Number.isFinite(next) ? clock.every(1000, () => this.check(next)) : undefined;
  }

  private check(time: number): void {
    if (NetMgr.gInst().getTime() < time) return;
    this.set();
    this.ring();
  }
}
