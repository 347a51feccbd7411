import { clock } from '#engine';
import { contain } from '#engine/report';
import { Singleton } from '../core/Singleton';

const MAX_ID = 10_000_000;

interface Timer {
  id: number;
  /** Runs still to go; below 1 means until removed. */
  count: number;
  delay: number;
  left: number;
  callback: () => void;
}

interface FrameCall {
  callback: () => void;
  owner: unknown;
}

/** Timers and per-frame calls. It holds one tick of the clock, and only while it has work. */
export class Schedule extends Singleton {
  private readonly timers = new Map<number, Timer>();
  private readonly frameCalls = new Set<FrameCall>();
  private nextId = 1;
  private ticking = false;
  private lastTime = 0;

  /** How many timers and frame calls are registered. */
  get size(): number {
    return this.timers.size + this.frameCalls.size;
  }

  onceCall(delay: number, callback: () => void): number {
    return this.timesCall(delay, 1, callback);
  }

  /** Calls back every `delay` ms, `count` times, or until removed when `count` is 0. The id is never 0. */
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

  /** Calls back on every frame from the next one on, with `owner` as `this`. */
  addFrameCall(callback: () => void, owner?: unknown): void {
    this.frameCalls.add({ callback, owner });
    this.wake();
  }

  removeFrameCall(callback: () => void, owner?: unknown): void {
    for (const call of this.frameCalls) {
      if (call.callback === callback && call.owner === owner) this.frameCalls.delete(call);
    }
  }

  /** Leaves the time spent in the background out of every timer. */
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
      // At most one run a tick: a lag stays in `left` and is caught up on the following ticks.
      if (--timer.count === 0) this.timers.delete(timer.id);
      else timer.left += timer.delay;
      contain('A timer', timer.callback);
    }
    if (this.size > 0) return;
    this.ticking = false;
    clock.removeTick(this.tick, this);
  }
}
