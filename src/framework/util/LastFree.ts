import { clock } from '#engine';

const GRACE_MS = 500;

/** Follows a button that is free a few times and then costs: a tap that was still meant for the last free time is none. */
export class LastFree {
  private isFree = false;
  private end = -Infinity;

  /** Tells what the button says from now on. */
  note(isFree: boolean): void {
    if (this.isFree && !isFree) this.end = clock.now();
    this.isFree = isFree;
  }

  /** Whether the price has stood there long enough to be read. */
  get isOver(): boolean {
    return clock.now() - this.end >= GRACE_MS;
  }
}
