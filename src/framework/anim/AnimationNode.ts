import { type Clip, type Container, clock, type Timer, Tween } from '#engine';
import { assign } from '#engine/assign';
import { EResHttpItemType } from '../res/NResMgrConst';
import { getAngle, type PosData, subtract } from '../util/TwVector';
import { ClipNode } from './ClipNode';

const LABEL = 'run';
/** If the clip takes longer than this to load, the play is skipped: it would come too late. */
const PATIENCE_MS = 3000;

/**
 * An effect: a clip that plays its label "run" and is hidden between plays. You can set it up before the clip has
 * loaded. If the clip loads too slowly or fails, a finite play ends without being shown, so that nobody waits for it in
 * vain.
 */
export class AnimationNode extends ClipNode {
  /** True makes `setParentEx` put the effect above the parent's other children, false beneath them. */
  isUpChild = true;
  private readonly placement = { x: 0, y: 0, scaleX: 1, scaleY: 1 };
  private waitingPlay: { times: number; delay: number } | undefined;
  private patience: Timer | undefined;
  private ownFrameRate = 1;
  private playScale = 1;
  private onComplete: (() => void) | undefined;

  /** Pass false for `autoVisible` to show the clip before and after a play, too. */
  constructor(private autoVisible = true) {
    super();
  }

  /** The play speed, as a factor of the clip's own frame rate. */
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

  /** Whether the node shows or is loading the clip of this description file. */
  isSame(dataUrl: string): boolean {
    return this.source?.dataUrl === dataUrl;
  }

  /** Plays the effect after `delay` ms. 0 `times` means once, a negative number means endlessly. */
  playAni(times = 1, delay = 0): void {
    this.patience?.cancel();
    if (!this.movie) {
      this.waitingPlay = { times, delay };
      // Only a finite play gives up: nobody waits for the end of an endless one.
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

  /** Sets the function to call when a play has ended. */
  setBackFun(callback: (() => void) | undefined): void {
    this.onComplete = callback;
  }

  /** Moves the clip inside the node. */
  setOffset(x = 0, y = 0): void {
    this.place({ x, y });
  }

  setMcScale(scaleX: number, scaleY: number): void {
    this.place({ scaleX, scaleY });
  }

  /** Turns the clip at an even pace. Does nothing while the clip is loading. */
  turnClip(degrees: number, delay: number, duration: number): void {
    if (this.movie) Tween.of(this.movie).wait(delay).to({ rotation: degrees }, duration);
  }

  /** The rotation that makes the clip point at a position in the node's parent. Undefined while the clip is loading. */
  getRotateByPos(x: number, y: number): number | undefined {
    return this.movie && getAngle(subtract(this.movie, subtract({ x, y }, this)));
  }

  /** Moves the clip to a position in the node's parent at an even pace. Does nothing while the clip is loading. */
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
