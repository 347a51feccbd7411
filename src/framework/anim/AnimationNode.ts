import { type Clip, type Container, clock, type Timer, Tween } from '#engine';
import { assign } from '#engine/assign';
import { EResHttpItemType } from '../res/NResMgrConst';
import { getAngle, type PosData, subtract } from '../util/TwVector';
import { ClipNode } from './ClipNode';

const LABEL = 'run';
/** A play whose clip takes longer than this has missed its moment, though the download may go on for minutes. */
const PATIENCE_MS = 3000;

/**
 * An effect: a clip that plays its label "run" and is hidden between plays. Settings wait for the clip to arrive. A play
 * that waits for a clip which is slow or can't be had completes without it, unless it is endless.
 */
export class AnimationNode extends ClipNode {
  /** Whether `setParentEx` puts it above the parent's other children, or beneath them. */
  isUpChild = true;
  private readonly placement = { x: 0, y: 0, scaleX: 1, scaleY: 1 };
  private waitingPlay: { times: number; delay: number } | undefined;
  private patience: Timer | undefined;
  private ownFrameRate = 1;
  private playScale = 1;
  private onComplete: (() => void) | undefined;

  /** Without `autoVisible` the clip also shows before and after a play. */
  constructor(private autoVisible = true) {
    super();
  }

  /** The speed, as a factor of the clip's own frame rate. */
  set aniPlayScale(factor: number) {
    this.playScale = factor;
    this.setFrameRate(this.ownFrameRate * factor);
  }

  initAniByUrl(dataUrl: string, texUrl: string, name: string, itemType = EResHttpItemType.uiEft): void {
    if (dataUrl && texUrl && name) this.request(dataUrl, texUrl, name, itemType);
  }

  isLoadFinish(): boolean {
    return this.movie !== undefined;
  }

  /** Whether it shows or awaits that description file. */
  isSame(dataUrl: string): boolean {
    return this.source?.dataUrl === dataUrl;
  }

  /** Plays `times` times (0 means once, a negative count without end) after `delay` ms. */
  playAni(times = 1, delay = 0): void {
    this.patience?.cancel();
    if (!this.movie) {
      this.waitingPlay = { times, delay };
      // Nothing waits for the end of an endless play.
      if (times >= 0) this.patience = clock.after(delay + PATIENCE_MS, this.skipPlay, this);
    } else if (delay <= 0) this.run(times, this.autoVisible);
    else
      Tween.of(this)
        .wait(delay)
        .call(() => this.run(times, true));
  }

  stopAni(): void {
    this.movie?.stop();
  }

  /** Sets what is called when a play completes. */
  setBackFun(callback: (() => void) | undefined): void {
    this.onComplete = callback;
  }

  /** Places the clip inside the node. */
  setOffset(x = 0, y = 0): void {
    this.place({ x, y });
  }

  setMcScale(scaleX: number, scaleY: number): void {
    this.place({ scaleX, scaleY });
  }

  /** Turns the present clip at an even pace. */
  turnClip(degrees: number, delay: number, duration: number): void {
    if (this.movie) Tween.of(this.movie).wait(delay).to({ rotation: degrees }, duration);
  }

  /** The rotation that aims the clip at a point of the node's parent. */
  getRotateByPos(x: number, y: number): number | undefined {
    return this.movie && getAngle(subtract(this.movie, subtract({ x, y }, this)));
  }

  /** Moves the present clip to a point of the node's parent at an even pace. */
  startMoveTween(target: PosData, delay: number, duration: number): void {
    if (this.movie) Tween.of(this.movie).wait(delay).to(subtract(target, this), duration);
  }

  setMovieVisible(visible: boolean): void {
    if (this.movie) this.movie.visible = visible;
  }

  setIsAllowAutoVisible(allowed: boolean): void {
    this.autoVisible = allowed;
  }

  setParentEx(parent: Container | undefined): void {
    parent?.addChildAt(this, this.isUpChild ? parent.children.length : 0);
  }

  setFrameRate(rate: number): void {
    if (this.movie) this.movie.frameRate = rate;
  }

  getFrameRate(): number | undefined {
    return this.movie?.frameRate;
  }

  destroy(): void {
    this.removeFromParent();
    this.onComplete = undefined;
    Tween.remove(this);
    this.patience?.cancel();
    this.release();
  }

  protected override arrived(movie: Clip | undefined): void {
    if (!movie) {
      this.skipPlay();
      return;
    }
    movie.on('complete', this.completed, this);
    movie.visible = !this.autoVisible;
    assign(movie, this.placement);
    this.ownFrameRate = movie.frameRate;
    movie.frameRate *= this.playScale;
    const play = this.waitingPlay;
    this.waitingPlay = undefined;
    if (play) this.playAni(play.times, play.delay);
  }

  private skipPlay(): void {
    if (!this.waitingPlay || this.waitingPlay.times < 0) return;
    this.waitingPlay = undefined;
    this.onComplete?.();
  }

  private place(values: Partial<AnimationNode['placement']>): void {
    Object.assign(this.placement, values);
    if (this.movie) Object.assign(this.movie, values);
  }

  private run(times: number, show: boolean): void {
    if (show) this.setMovieVisible(true);
    this.movie?.play(LABEL, times);
  }

  private completed(): void {
    if (this.autoVisible) this.setMovieVisible(false);
    this.movie?.stopAt(this.movie.totalFrames);
    this.onComplete?.();
  }
}
