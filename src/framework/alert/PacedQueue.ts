import { Schedule } from '../util/Schedule';

/** Starts its entries one after another. Each entry says how long the next one has to wait. */
export class PacedQueue<Entry> {
  private readonly waiting: Entry[] = [];
  private latest: Entry | undefined;
  private timer = 0;

  constructor(
    /** Shows an entry, and returns how many ms the next one has to wait. */
    private readonly start: (entry: Entry) => number,
    private readonly onIdle: () => void,
  ) {}

  get isIdle(): boolean {
    return this.timer === 0;
  }

  /**
   * Adds an entry, unless the same one is waiting already or has only just started. So a tip that comes a dozen times
   * at once shows only once.
   */
  push(entry: Entry): void {
    if (this.waiting.includes(entry) || (!this.isIdle && entry === this.latest)) return;
    this.waiting.push(entry);
    if (this.isIdle) this.step();
  }

  stop(): void {
    Schedule.gInst().removeTimesCall(this.timer);
    this.timer = 0;
    this.waiting.length = 0;
  }

  private step(): void {
    const entry = this.waiting.shift();
    this.timer = 0;
    this.latest = entry;
    if (entry === undefined) this.onIdle();
    else this.timer = Schedule.gInst().onceCall(this.start(entry), () => this.step());
  }
}
