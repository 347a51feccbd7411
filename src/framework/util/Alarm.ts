import { clock, type Timer } from '#engine';
import { NetMgr } from '#net/NetMgr';

/** Rings once when the server's clock reaches a time. A dot that waits for its time is drawn again so. */
export class Alarm {
  private timer: Timer | undefined;

  constructor(private readonly ring: () => void) {}

  /** Sets it to a time in seconds, in place of the one before. With none, or a past one, it rests. */
  set(time = 0): void {
    this.timer?.cancel();
    this.timer = undefined;
    const wait = time - NetMgr.gInst().getTime();
    // A steady timer, since the time goes on while the phone sleeps.
    if (wait > 0) this.timer = clock.everySteady(wait * 1000, () => this.check(time));
  }

  private check(time: number): void {
    // Each answer sets the server's clock anew, so it may be a second behind.
    this.set(time);
    if (!this.timer) this.ring();
  }
}
