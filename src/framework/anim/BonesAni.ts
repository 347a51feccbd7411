import { Container, clock, type FrameEvent, RETRY_MS, type Skeleton, type Timer, Tween } from '#engine';
import { BonesMgr } from './BonesMgr';

/** The name of the bone that holds the ornament behind an awakened hero. */
const BACK_BONE = 'beishi';

type Source = [bonesUrl: string, texDataUrl: string, texUrl: string, name: string];

/**
 * A skeletal figure. You can set it up and play it before it has loaded. If loading fails, it is tried again until
 * `destroy`, and a finite play ends without being shown.
 */
export class BonesAni extends Container {
  /** Called when a finite play has ended. */
  bonesCompleteCb: (() => void) | undefined;
  bonesFrameCb: ((event: FrameEvent) => void) | undefined;
  /** Called each time a figure has loaded. If the figure is cached, that happens during `loadBones`. */
  bonesLoadedCb: (() => void) | undefined;
  private skeleton: Skeleton | undefined;
  private source: Source | undefined;
  private waitingPlay: { name: string; times: number } | undefined;
  private retry: Timer | undefined;
  private playScale = 1;
  private backShown = false;

  constructor(bonesUrl = '', texDataUrl = '', texUrl = '', name = '') {
    super();
    if (name) this.loadBones(bonesUrl, texDataUrl, texUrl, name);
  }

  get isFinishLoaded(): boolean {
    return this.skeleton !== undefined;
  }

  /** Shows or hides the ornament behind an awakened hero. */
  set backVisible(visible: boolean) {
    this.backShown = visible;
    this.skeleton?.setBoneVisible(BACK_BONE, visible);
  }

  /** The play speed, as a factor. */
  set bonesPlayScale(scale: number) {
    this.playScale = scale;
    if (this.skeleton) this.skeleton.timeScale = scale;
  }

  /** Loads another figure in place of the current one, and stops all tweens of this node. */
  loadBones(bonesUrl: string, texDataUrl: string, texUrl: string, name: string): void {
    if (!bonesUrl || !texDataUrl || !texUrl) return;
    this.release();
    this.source = [bonesUrl, texDataUrl, texUrl, name];
    this.request();
  }

  /** Plays an animation `times` times; 0 means endlessly. */
  playAni(name: string, times = 0): void {
    if (!name) return;
    if (this.skeleton) this.skeleton.play(name, times);
    else this.waitingPlay = { name, times };
  }

  isAniExist(name: string): boolean {
    return this.skeleton?.hasAnimation(name) ?? false;
  }

  freezeFrame(name: string, frame = 1): void {
    if (name) this.skeleton?.stopAt(name, frame);
  }

  /** Gives the figure back to the cache. The node stays in its parent and can load another figure. */
  destroy(): void {
    this.release();
    this.waitingPlay = undefined;
    this.bonesCompleteCb = undefined;
    this.bonesFrameCb = undefined;
  }

  private request(): void {
    if (this.source) BonesMgr.gInst().createBonesByUrl(...this.source, (skeleton) => this.arrived(skeleton), this);
  }

  private arrived(skeleton: Skeleton | undefined): void {
    if (!skeleton) {
      this.retry = clock.after(RETRY_MS, this.request, this);
      this.skipPlay();
      return;
    }
    this.skeleton = this.addChildAt(skeleton, 0);
    skeleton.on('complete', () => this.bonesCompleteCb?.(), this);
    skeleton.on('frameEvent', (event) => this.bonesFrameCb?.(event), this);
    skeleton.timeScale = this.playScale;
    skeleton.setBoneVisible(BACK_BONE, this.backShown);
    const play = this.waitingPlay;
    this.waitingPlay = undefined;
    if (play) skeleton.play(play.name, play.times);
    this.bonesLoadedCb?.();
  }

  private skipPlay(): void {
    if (!this.waitingPlay || this.waitingPlay.times <= 0) return;
    this.waitingPlay = undefined;
    this.bonesCompleteCb?.();
  }

  private release(): void {
    const { skeleton, source } = this;
    this.retry?.cancel();
    this.skeleton = undefined;
    this.source = undefined;
    Tween.remove(this);
    if (skeleton) {
      skeleton.offOwner(this);
      BonesMgr.gInst().removeBones(skeleton);
    } else if (source) BonesMgr.gInst().removeLoadBones(source[0], this);
  }
}
