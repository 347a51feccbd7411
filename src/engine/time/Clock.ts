import { contain, report } from '../report';
import { Pace } from './Pace';
import { type Tick, Ticker } from './Ticker';
import { Timer } from './Timer';

const FRAME_MS = 1000 / 60;
/**
 * How often the clock ticks while the page is hidden and gets no frames. This keeps the game and its connection alive.
 */
const PULSE_MS = 250;

/**
 * The one source of time. A tick runs the tweens, then the timers, then the tick functions in the order of their
 * registration. Until the stage is mounted (and so in Node) time moves only by `step`.
 */
class Clock {
  /** The milliseconds that all ticks so far have covered. Pauses don't count. */
  played = 0;
  private time = 0;
  private epoch = Date.now();
  private lastTick = 0;
  private lastSteady = 0;
  /** What `performance.now()` gave at the clock's time 0. Undefined while time moves only by `step`. */
  private origin: number | undefined;
  private isManual = false;
  private paused = false;
  /** All tickers, in the order of their registration. A stopped ticker leaves this list at the next tick. */
  private tickers: Ticker[] = [];
  private hasStopped = false;
  private readonly animators: ((elapsed: number) => void)[] = [];
  private readonly timers = new Set<Timer>();
  private readonly steadyTimers = new Set<Timer>();
  private readonly tickersByOwner = new Map<object | undefined, Map<Tick, Ticker>>();
  /**
   * Objects that have owned a timer. Closing a view calls `offOwner` for every object in it, and for most of them this
   * saves a search through the timers.
   */
  private readonly timerOwners = new WeakSet<object>();

  /** Milliseconds since the start, including pauses. */
  now(): number {
    return this.origin === undefined ? this.time : performance.now() - this.origin;
  }

  /** The time of day, in milliseconds since the Unix epoch. */
  date(): number {
    return this.origin === undefined ? this.epoch + this.time : Date.now();
  }

  /**
   * Calls `tick` in every tick from the next one on. Adding the same function with the same owner again changes
   * nothing.
   */
  addTick(tick: Tick, owner?: object): Ticker {
    const owned = this.tickersByOwner.get(owner) ?? new Map<Tick, Ticker>();
    const running = owned.get(tick);
    if (running) return running;
    const ticker = new Ticker(tick, owner);
    this.tickersByOwner.set(owner, owned.set(tick, ticker));
    this.tickers.push(ticker);
    return ticker;
  }

  removeTick(tick: Tick, owner?: object): void {
    const owned = this.tickersByOwner.get(owner);
    const ticker = owned?.get(tick);
    if (!owned || !ticker) return;
    owned.delete(tick);
    if (owned.size === 0) this.tickersByOwner.delete(owner);
    ticker.isRunning = false;
    this.hasStopped = true;
  }

  /** Calls back once, in the first tick after `ms`. */
  after(ms: number, callback: () => void, owner?: object): Timer {
    return new Timer(ms, false, callback, this.known(owner), this.timers);
  }

  /** Calls back every `ms`, at most once a tick. */
  every(ms: number, callback: () => void, owner?: object): Timer {
    return new Timer(ms, true, callback, this.known(owner), this.timers);
  }

  /**
   * Calls back once for every `ms` that pass, even during a pause. After a slow frame it makes up for the calls that
   * were missed.
   */
  everySteady(ms: number, callback: () => void, owner?: object): Timer {
    this.runSteadyTimers();
    return new Timer(ms, true, callback, this.known(owner), this.steadyTimers);
  }

  /** Removes every tick function and timer of `owner`. */
  offOwner(owner: object): void {
    for (const tick of this.tickersByOwner.get(owner)?.keys() ?? []) this.removeTick(tick, owner);
    if (!this.timerOwners.delete(owner)) return;
    for (const timer of [...this.timers, ...this.steadyTimers]) if (timer.owner === owner) timer.cancel();
  }

  /**
   * Stops ticks, tweens and timers until `resume`, as if no time passed for them. Only the timers of `everySteady` go
   * on.
   */
  pause(): void {
    this.paused = true;
  }

  resume(): void {
    if (this.paused) this.lastTick = this.now();
    this.paused = false;
  }

  /** Makes time move only by `step` from now on. `date` sets the time of day. */
  manual(date = this.date()): void {
    this.time = this.now();
    this.epoch = date - this.time;
    this.origin = undefined;
    this.isManual = true;
  }

  /** Moves time on by `ms` and runs one tick, without drawing. */
  step(ms = FRAME_MS): void {
    this.time += ms;
    this.tick(ms);
  }

  /** Moves time on by `ms` in ticks of `frame` milliseconds. */
  advance(ms: number, frame = 16): void {
    for (let left = ms; left > 0; left -= frame) this.step(Math.min(frame, left));
  }

  /** The owner of each tick function and timer, for leak checks. */
  owners(): { ticks: (object | undefined)[]; timers: (object | undefined)[] } {
    return {
      ticks: this.tickers.filter(({ isRunning }) => isRunning).map(({ owner }) => owner),
      timers: [...this.timers, ...this.steadyTimers].map((timer) => timer.owner),
    };
  }

  /** For the engine: adds a function that runs at the start of every tick and is never removed. */
  addAnimator(animate: (elapsed: number) => void): void {
    this.animators.push(animate);
  }

  /**
   * For the engine: lets time run by itself, and calls `draw` after the tick of each frame. Does nothing after
   * `manual`.
   */
  start(draw: () => void): void {
    if (this.isManual || this.origin !== undefined) return;
    this.origin = performance.now() - this.time;
    const pace = new Pace();
    const frame = (time: number) => {
      if (this.isManual) return;
      requestAnimationFrame(frame);
      if (!pace.isDue(time)) return;
      this.tick(this.now() - this.lastTick);
      if (!this.paused) contain('Drawing', draw);
    };
    requestAnimationFrame(frame);
    setInterval(() => {
      if (!this.isManual && document.hidden) this.tick(this.now() - this.lastTick);
    }, PULSE_MS);
  }

  private known(owner: object | undefined): object | undefined {
    if (owner) this.timerOwners.add(owner);
    return owner;
  }

  private tick(elapsed: number): void {
    this.lastTick += elapsed;
    this.runSteadyTimers();
    if (this.paused) return;
    this.played += elapsed;
    if (this.hasStopped) this.tickers = this.tickers.filter(({ isRunning }) => isRunning);
    this.hasStopped = false;
    const { tickers, played } = this;
    const count = tickers.length;
    const timers = [...this.timers];
    for (const animate of this.animators) animate(elapsed);
    for (const timer of timers) {
      if (timer.isRunning && timer.advance(elapsed) > 0) contain('A timer', () => timer.fire());
    }
    for (let index = 0; index < count; index++) {
      const ticker = tickers[index];
      if (!ticker?.isRunning || ticker.restsUntil > played) continue;
      try {
        ticker.tick.call(ticker.owner, elapsed, ticker);
      } catch (error) {
        report('A tick failed', error);
      }
    }
  }

  private runSteadyTimers(): void {
    const elapsed = this.now() - this.lastSteady;
    this.lastSteady += elapsed;
    for (const timer of [...this.steadyTimers]) {
      for (let due = timer.advance(elapsed); due > 0 && timer.isRunning; due--) contain('A timer', () => timer.fire());
    }
  }
}

export const clock = new Clock();
