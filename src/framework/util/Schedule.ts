import { clock } from '#engine';
import { contain } from '#engine/report';
import { Singleton } from '../core/Singleton';

const MAX_ID = 10_000_000;

interface Timer {
  id: number;
  /** How many times the timer still has to run. With 0 or less, it runs until it is removed. */
  count: number;
  delay: number;
  left: number;
  callback: () => void;
}

interface FrameCall {
  callback: () => void;
  owner: unknown;
}

/** Runs timers, and functions for every frame. It uses the engine's clock only while it has something to do. */
export class Schedule extends Singleton {
  private readonly timers = new Map<number, Timer>();
  private readonly frameCalls = new Set<FrameCall>();
  private nextId = 1;
  private ticking = false;
  private lastTime = 0;

  /** How many timers and frame functions there are. */
  get size(): number {
    return this.timers.size + this.frameCalls.size;
  }

  onceCall(delay: number, callback: () => void): number {
    return this.timesCall(delay, 1, callback);
  }

  /**
   * Calls back `count` times, every `delay` ms. With a `count` of 0, that goes on until the timer is removed. The
   * returned id is never 0.
   */
  timesCall(delay: number, count: number, callback: () => void): number {
    const id = this.nextId;
    this.nextId = (id % MAX_ID) + 1;
    this.timers.set(id, { id, count, delay, left: delay, callback });
    this.wake();
    return id;
  }

  removeTimesCall(id: number | undefined): void {
    if (id) this.timers.delete(id);
  }

  /** Calls back on every frame, beginning with the next, with `owner` as `this`. */
  addFrameCall(callback: () => void, owner?: unknown): void {
    this.frameCalls.add({ callback, owner });
    this.wake();
  }

  removeFrameCall(callback: () => void, owner?: unknown): void {
    for (const call of this.frameCalls) {
      if (call.callback === callback && call.owner === owner) this.frameCalls.delete(call);
    }
  }

  /**
   * Ignores the time since the last tick. Call this when the app comes back from the background, so that no timer
   * counts the time spent there.
   */
  exeResume(): void {
    this.lastTime = clock.now();
  }

  private wake(): void {
    if (this.ticking) return;
    this.ticking = true;
    this.lastTime = clock.now();
    clock.addTick(this.tick, this);
  }

  private tick(): void {
    const now = clock.now();
    const elapsed = now - this.lastTime;
    this.lastTime = now;
    for (const call of [...this.frameCalls]) {
      if (this.frameCalls.has(call)) contain('A frame call', () => call.callback.call(call.owner));
    }
    for (const timer of [...this.timers.values()].reverse()) {
      timer.left -= elapsed;
      if (timer.left > 0 || !this.timers.has(timer.id)) continue;
      // A timer runs at most once per tick. If it is late, it catches up on the next ticks.
      if (--timer.count === 0) this.timers.delete(timer.id);
      else timer.left += timer.delay;
      contain('A timer', timer.callback);
    }
    if (this.size > 0) return;
    this.ticking = false;
    clock.removeTick(this.tick, this);
  }
}
