/** Called in each tick of the clock, with the milliseconds since the last tick. */
export type Tick = (elapsed: number, ticker: Ticker) => unknown;

/** A tick function of the clock. */
export class Ticker {
  /** Set to false when the clock removes the function. */
  isRunning = true;
  /** The clock skips this function until `clock.played` has reached this time. */
  restsUntil = 0;

  constructor(
    readonly tick: Tick,
    readonly owner: object | undefined,
  ) {}
}
