/** Called once a frame with the milliseconds since the last one. */
export type Tick = (elapsed: number, ticker: Ticker) => unknown;

/** A tick function of the clock. */
export class Ticker {
  /** Kept by the clock. */
  isRunning = true;
  /** It is passed over until `clock.played` has reached this. */
  restsUntil = 0;

  constructor(
    readonly tick: Tick,
    readonly owner: object | undefined,
  ) {}
}
