/**
 * One play of a timeline, which can take several passes. Knows how far the play has got, and which cues it has passed.
 */
export class Playback<Cue extends { frame: number }> {
  /**
   * The playhead, in frames since the start of the current pass. After a jump it may lie beyond the end of that pass,
   * until `takeCue` has taken the cues in between.
   */
  private position = 0;
  /** How many frames all finished passes took together. */
  private passed = 0;
  private nextCue = 0;

  /** `cues` must be sorted by frame, counted from 0. `passes` may be infinite. */
  constructor(
    private readonly length: number,
    private passes: number,
    private readonly cues: readonly Cue[],
  ) {}

  /** Whether the last pass has ended. */
  get finished(): boolean {
    return this.position >= this.length * this.passes;
  }

  /**
   * The playhead's position within the current pass, with its fraction. Equals the length once the play has finished.
   */
  get frame(): number {
    return this.finished ? this.length : this.position % this.length;
  }

  /** How many frames can pass before the next cue or the end may be due. */
  get quietFrames(): number {
    const end = this.cues.length > 0 ? this.length : this.length * this.passes;
    return Math.min(this.cues[this.nextCue]?.frame ?? end, end) - this.position;
  }

  /** Moves the playhead to a frame, counted from the start of the first pass. */
  advanceTo(frames: number): void {
    this.position = frames - this.passed;
  }

  /**
   * Takes the next cue that is due. Call it until it returns none, since one call of `advanceTo` may have passed
   * several cues.
   */
  takeCue(): Cue | undefined {
    for (;;) {
      const cue = this.cues[this.nextCue];
      if (cue && Math.min(cue.frame, this.length) <= this.position) {
        this.nextCue++;
        return cue;
      }
      if (this.position < this.length || this.passes <= 1) return undefined;
      // This pass is over, so go on with the cues of the next pass.
      this.position -= this.length;
      this.passed += this.length;
      this.passes--;
      this.nextCue = 0;
    }
  }
}
