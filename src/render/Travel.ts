import { clock, type Ticker } from '#engine';
import type { PosData } from '#framework/util/TwVector';
import { restWhileHidden } from './map/restWhileHidden';

/** A straight move in whole pixels. It follows the clock, so that slow frames don't delay it. */
export class Travel {
  private step: (() => void) | undefined;

  constructor(private readonly place: (point: PosData) => void) {}

  get isRunning(): boolean {
    return this.step !== undefined;
  }

  /** Starts a move. If another one is running, this replaces it, and the other one's `onEnd` is never called. */
  start(from: PosData, to: PosData, ms: number, onEnd: () => void): void {
    const startTime = clock.now();
    this.step = () => {
      const elapsed = clock.now() - startTime;
      if (elapsed >= ms) {
        this.stop();
        this.place(to);
        onEnd();
        return;
      }
      const between = (start: number, end: number) => Math.ceil(start + ((end - start) * elapsed) / ms);
      this.place({ x: between(from.x, to.x), y: between(from.y, to.y) });
    };
    clock.addTick(this.tick, this);
  }

  stop(): void {
    this.step = undefined;
    clock.removeTick(this.tick, this);
  }

  private tick(_: number, ticker: Ticker): void {
    this.step?.();
    restWhileHidden(ticker);
  }
}
