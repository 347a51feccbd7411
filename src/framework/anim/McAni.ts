import { type Clip, clock, type Rect } from '#engine';
import { EResHttpItemType } from '../res/NResMgrConst';
import { ClipNode } from './ClipNode';

const LOAD_NOTICE_DELAY = 100;

/** A frame-animated body that plays any of its labels. A finite play whose clip can't be had completes without it. */
export class McAni extends ClipNode {
  /** Called when a play completes. */
  finishCallback: (() => void) | undefined;
  /** Called for each marked frame that the clip passes. */
  frameCallback: ((event: { frameLabel: string }) => void) | undefined;
  /** Called a moment after the load has ended, so it can be set after a constructor that found the clip cached. */
  loadCallback: ((loaded: boolean) => void) | undefined;
  private waitingPlay: { label: string; times: number } | undefined;

  constructor(dataUrl = '', texUrl = '', name = '', itemType = EResHttpItemType.uiEft) {
    super();
    if (name) this.loadMc(dataUrl, texUrl, name, itemType);
  }

  get isMcExist(): boolean {
    return this.movie !== undefined;
  }

  loadMc(dataUrl: string, texUrl: string, name: string, itemType: EResHttpItemType): void {
    if (dataUrl && texUrl) this.request(dataUrl, texUrl, name, itemType);
  }

  /** Plays a label `times` times (0 means once, a negative count without end), as soon as the clip is there. */
  playAct(label: string, times = -1): void {
    if (!label) return;
    if (this.movie) this.movie.play(label, times);
    else this.waitingPlay = { label, times };
  }

  stopAct(): void {
    this.movie?.stop();
  }

  /** The box of the frame shown, without the node's own scale. */
  getMcBound(): Rect {
    return this.movie?.getBounds() ?? { x: 0, y: 0, width: 0, height: 0 };
  }

  /** Gives the clip back. The node stays in its parent and can load again. */
  destroy(): void {
    this.release();
    clock.offOwner(this);
    this.finishCallback = undefined;
    this.frameCallback = undefined;
    this.loadCallback = undefined;
    this.waitingPlay = undefined;
  }

  protected override arrived(movie: Clip | undefined): void {
    clock.after(LOAD_NOTICE_DELAY, () => this.loadCallback?.(movie !== undefined), this);
    if (!movie) {
      this.skipPlay();
      return;
    }
    movie.on('complete', () => this.finishCallback?.(), this);
    movie.on('frameLabel', (event) => this.frameCallback?.(event), this);
    const play = this.waitingPlay;
    this.waitingPlay = undefined;
    if (play) movie.play(play.label, play.times);
  }

  private skipPlay(): void {
    if (!this.waitingPlay || this.waitingPlay.times < 0) return;
    this.waitingPlay = undefined;
    this.finishCallback?.();
  }
}
