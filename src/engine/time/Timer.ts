/** A running timer of the clock. */
export class Timer {
  private elapsed = 0;

  constructor(
    /** Milliseconds between runs. You may change it while the timer runs. */
    public delay: number,
    private readonly repeats: boolean,
    private readonly callback: () => void,
    readonly owner: object | undefined,
    private readonly running: Set<Timer>,
  ) {
    running.add(this);
  }

  get isRunning(): boolean {
    return this.running.has(this);
  }

  cancel(): void {
    this.running.delete(this);
  }

  /** Adds elapsed time. Returns how many periods have ended. */
  advance(ms: number): number {
    this.elapsed += ms;
    if (this.elapsed < this.delay) return 0;
    if (this.delay <= 0) return 1;
    const periods = Math.floor(this.elapsed / this.delay);
    this.elapsed -= periods * this.delay;
    return periods;
  }

  fire(): void {
    if (!this.repeats) this.cancel();
    this.callback.call(this.owner);
  }
}
