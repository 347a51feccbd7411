import { Schedule } from '../util/Schedule';

/** Starts its entries one after another: the first at once, each later one when its predecessor's time is up. */
export class PacedQueue<Entry> {
  private readonly waiting: Entry[] = [];
  private timer = 0;

  constructor(
    /** Shows an entry, and gives the ms until the next may start. */
    private readonly start: (entry: Entry) => number,
    private readonly onIdle: () => void,
  ) {}

  get isIdle(): boolean {
    return this.timer === 0;
  }

  push(entry: Entry): void {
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
    if (entry === undefined) this.onIdle();
    else this.timer = Schedule.gInst().onceCall(this.start(entry), () => this.step());
  }
}
