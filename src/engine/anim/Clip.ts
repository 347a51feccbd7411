import { type Brush, type Patch, patchOf } from '../display/Brush';
import type { DisplayEvents } from '../display/DisplayObject';
import type { Movie } from '../formats';
import type { Rect } from '../geometry';
import type { SpriteSheet } from '../load/SpriteSheet';
import { report } from '../report';
import { Playback } from './Playback';
import { Player } from './Player';

interface LabelCue {
  name: string;
  frame: number;
}

/** Plays one movie of a clip file. Its frames count from 1. */
export class Clip extends Player<LabelCue> {
  declare readonly eventTypes: DisplayEvents & { complete: undefined; frameLabel: { frameLabel: string } };
  private rate: number;
  private range = { frame: 1, end: 1 };
  private shownFrame = 0;
  /** The share of the shown frame's time that has passed, from 0 to 1. */
  private fraction = 0;

  constructor(
    private readonly movie: Movie,
    private readonly sheet: SpriteSheet,
    /**
     * The patch that shows each frame, made when the frame is first painted. All clips of the movie share this list.
     */
    private readonly patches: (Patch | undefined)[],
  ) {
    super();
    this.rate = movie.frameRate;
    this.show(1);
  }

  /** Frames per second. You may change it while the clip plays. */
  get frameRate(): number {
    return this.rate;
  }
  set frameRate(rate: number) {
    this.changePace();
    this.rate = rate;
  }

  get totalFrames(): number {
    return this.movie.frames.length;
  }

  get currentFrame(): number {
    this.catchUp();
    return this.shownFrame;
  }

  /** Plays the label's frames `times` times: 0 means once, a negative count without end. */
  play(label: string, times = 1): void {
    this.range = this.rangeOf(label);
    const { frame: first, end } = this.range;
    const cues = (this.movie.events ?? [])
      .filter(({ frame }) => frame >= first && frame <= end)
      .map(({ name, frame }) => ({ name, frame: frame - first }))
      .sort((a, b) => a.frame - b.frame);
    this.start(new Playback(Math.max(end - first + 1, 1), times < 0 ? Infinity : Math.max(times, 1), cues));
  }

  /** Stops on a frame, or on the first frame of a label. */
  stopAt(frame: number | string): void {
    this.stop();
    this.show(typeof frame === 'string' ? this.rangeOf(frame).frame : frame);
  }

  override paint(brush: Brush): void {
    this.catchUp();
    this.repaintIn(1 - this.fraction);
    const index = this.shownFrame - 1;
    this.patches[index] ??= this.patchFor(index);
    const patch = this.patches[index];
    if (patch) brush.patch(patch);
  }

  protected override contentBounds(): Rect {
    const { texture, x, y } = this.pictureAt(this.currentFrame - 1);
    return texture ? { x, y, width: texture.width, height: texture.height } : super.contentBounds();
  }

  protected override get framesPerSecond(): number {
    return this.rate;
  }

  protected override seek(frame: number): void {
    this.fraction = frame % 1;
    this.show(Math.min(this.range.frame + Math.floor(frame), this.range.end));
  }

  protected override raise({ name }: LabelCue): void {
    this.emit('frameLabel', { frameLabel: name });
  }

  /**
   * The frames of a label. If the label is missing, the whole movie plays, so that code waiting for its end isn't
   * stuck.
   */
  private rangeOf(label: string): { frame: number; end: number } {
    const range = this.movie.labels.find(({ name }) => name === label);
    if (!range) report(`A clip has no label "${label}"`);
    return range ?? { frame: 1, end: this.totalFrames };
  }

  private pictureAt(index: number) {
    const { picture, x = 0, y = 0 } = this.movie.frames[index] ?? {};
    return { texture: picture === undefined ? undefined : this.sheet.getTexture(picture), x, y };
  }

  private patchFor(index: number): Patch | undefined {
    const { texture, x, y } = this.pictureAt(index);
    return texture && patchOf(texture, x, y);
  }

  private show(number: number): void {
    if (this.movie.frames[number - 1]) this.shownFrame = number;
  }
}
