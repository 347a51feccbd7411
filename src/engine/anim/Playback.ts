/** One play of a timeline: how far it has got, and which of its cues it has passed. */
export class Playback<Cue extends { frame: number }> {
  /** Frames since the start of the pass whose cues come next. */
  private position = 0;
  /** The frames of the passes before that one. */
  private passed = 0;
  private nextCue = 0;

  /** `cues` are in frame order and count from 0; `passes` may be infinite. */
  constructor(
    private readonly length: number,
    private passes: number,
    private readonly cues: readonly Cue[],
  ) {}

  /** True at the end of the last pass. */
  get finished(): boolean {
    return this.position >= this.length * this.passes;
  }

  /** The place within the current pass, with its fraction; the length once finished. */
  get frame(): number {
    return this.finished ? this.length : this.position % this.length;
  }

  /** How far it can go before a cue or its end may be due. */
  get quietFrames(): number {
    const end = this.cues.length > 0 ? this.length : this.length * this.passes;
    return Math.min(this.cues[this.nextCue]?.frame ?? end, end) - this.position;
  }

  /** `frames` counts from the start of the play. */
  advanceTo(frames: number): void {
    this.position = frames - this.passed;
  }

  /** Takes the next cue that is due, however far one advance has jumped. */
  takeCue(): Cue | undefined {
    for (;;) {
      const cue = this.cues[this.nextCue];
      if (cue && Math.min(cue.frame, this.length) <= this.position) {
        this.nextCue++;
        return cue;
      }
      if (this.position < this.length || this.passes <= 1) return undefined;
      this.position -= this.length;
      this.passed += this.length;
      this.passes--;
      this.nextCue = 0;
    }
  }
}
