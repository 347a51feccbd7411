/** The share of its speed that a glide keeps each millisecond. */
const FRICTION = 0.997;
/** The share of its speed that a glide keeps each millisecond beyond an end. Then `SPRING` pulls the content back. */
const END_FRICTION = 0.96;
const SPRING = 0.985;
/** A glide that gets slower than this stops. In stage units per millisecond, like `TOP_SPEED`, which limits a throw. */
const REST_SPEED = 0.02;
const TOP_SPEED = 6;
/** A throw has the speed that the finger had in this last moment before it was lifted. */
const THROW_WINDOW_MS = 100;
const OVERDRAG = 0.4;

/** The movement of a scroller along one axis: drag, glide, and the spring back from past an end. */
export class ScrollAxis {
  offset = 0;
  max = 0;
  bounces = true;
  private speed = 0;
  /** The offset to which the finger would have dragged the content if the ends did not resist. */
  private pulled = 0;
  private moves: { time: number; by: number }[] = [];

  get atRest(): boolean {
    return this.speed === 0 && this.offset === this.clamp(this.offset);
  }

  /** Whether the content moves so fast that a press must be meant to stop it, and not to tap it. */
  get isRushing(): boolean {
    return Math.abs(this.speed) > 0.2;
  }

  clamp(offset: number): number {
    return Math.max(0, Math.min(this.max, offset));
  }

  jumpTo(offset: number): void {
    this.speed = 0;
    this.offset = this.clamp(offset);
    this.pulled = this.offset;
  }

  /** Adjusts the offset when the content itself has shifted. A drag or glide goes on undisturbed. */
  shift(by: number): void {
    this.offset += by;
    this.pulled += by;
  }

  grab(time: number): void {
    const inside = this.clamp(this.offset);
    this.speed = 0;
    this.pulled = inside + (this.offset - inside) / OVERDRAG;
    this.moves = [{ time, by: 0 }];
  }

  drag(by: number, time: number): void {
    this.pulled += by;
    const inside = this.clamp(this.pulled);
    if (!this.bounces) this.pulled = inside;
    this.offset = inside + (this.pulled - inside) * OVERDRAG;
    this.moves = [...this.recentMoves(time), { time, by }];
  }

  release(time: number): void {
    const [first, ...later] = this.recentMoves(time);
    this.moves = [];
    if (!first || time === first.time || this.offset !== this.clamp(this.offset)) return;
    const speed = later.reduce((sum, move) => sum + move.by, 0) / (time - first.time);
    this.speed = Math.max(-TOP_SPEED, Math.min(TOP_SPEED, speed));
  }

  step(ms: number): void {
    const inside = this.clamp(this.offset);
    if (this.speed === 0) {
      const past = (this.offset - inside) * SPRING ** ms;
      this.offset = Math.abs(past) < 0.5 ? inside : inside + past;
      return;
    }
    const friction = inside === this.offset ? FRICTION : END_FRICTION;
    const kept = friction ** ms;
    this.offset += (this.speed * (kept - 1)) / Math.log(friction);
    this.speed = Math.abs(this.speed * kept) < REST_SPEED ? 0 : this.speed * kept;
    if (!this.bounces && this.offset !== this.clamp(this.offset)) this.jumpTo(this.offset);
  }

  private recentMoves(time: number) {
    return this.moves.filter((move) => time - move.time <= THROW_WINDOW_MS);
  }
}
