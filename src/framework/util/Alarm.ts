import { clock, type Timer } from '#engine';
import { NetMgr } from '#net/NetMgr';

/** Rings once when the server's clock reaches a time. A dot that waits for its time is drawn again so. */
export class Alarm {
  private timer: Timer | undefined;

  constructor(private readonly ring: () => void) {}

  /** Sets it to a time in seconds, in place of the one before. With none, or a past one, it rests. */
  set(time = 0): void {
    this.timer?.cancel();
    const isAhead = time > NetMgr.gInst().getTime();
    // One long wait would miss what answers do to the server's clock, and a phone's sleep.
    this.timer = isAhead ? clock.every(1000, () => this.check(time)) : undefined;
  }

  private check(time: number): void {
    if (NetMgr.gInst().getTime() < time) return;
    this.set();
    this.ring();
  }
}
