import { type Clip, clock, type Rect } from '#engine';
import { EResHttpItemType } from '../res/NResMgrConst';
import { ClipNode } from './ClipNode';

const LOAD_NOTICE_DELAY = 100;

/**
 * A frame-animated figure that can play any label of its clip. If the clip fails to load, nothing is shown, but
 * `finishCallback` is still called for a play that isn't endless.
 */
export class McAni extends ClipNode {
  /** Called when a play has ended. */
  finishCallback: (() => void) | undefined;
  /** Called for each labelled frame that the clip passes. */
  frameCallback: ((event: { frameLabel: string }) => void) | undefined;
  /**
   * Called shortly after loading has ended. Even if the clip was cached, you can still set this after calling the
   * constructor.
   */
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

  /** Plays a label as soon as the clip has loaded. 0 `times` means once, a negative number means endlessly. */
  playAct(label: string, times = -1): void {
    if (!label) return;
    if (this.movie) this.movie.play(label, times);
    else this.waitingPlay = { label, times };
  }

  stopAct(): void {
    this.movie?.stop();
  }

  /** The bounds of the current frame, without the node's own scale. */
  getMcBound(): Rect {
    return this.movie?.getBounds() ?? { x: 0, y: 0, width: 0, height: 0 };
  }

  /** Gives the clip back to the cache. The node stays in its parent and can load another clip. */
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
