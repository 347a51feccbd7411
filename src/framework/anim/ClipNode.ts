import { type Clip, Container, clock, RETRY_MS, type Timer, Tween } from '#engine';
import { EResHttpItemType } from '../res/NResMgrConst';
import { McMgr } from './McMgr';

interface Source {
  dataUrl: string;
  texUrl: string;
  name: string;
  itemType: EResHttpItemType;
}

/**
 * A node that awaits or holds one clip of `McMgr`, and gives it back when it asks for another or is destroyed. A failed
 * load is tried again until then.
 */
export abstract class ClipNode extends Container {
  protected movie: Clip | undefined;
  protected source: Source | undefined;
  private retry: Timer | undefined;

  /** Gets the clip, already added to the node, or nothing each time that a load has failed. */
  protected abstract arrived(movie: Clip | undefined): void;

  protected request(dataUrl: string, texUrl: string, name: string, itemType: EResHttpItemType): void {
    this.release();
    this.source = { dataUrl, texUrl, name, itemType };
    this.load();
  }

  protected release(): void {
    const { movie, source } = this;
    this.movie = undefined;
    this.source = undefined;
    this.retry?.cancel();
    if (movie) {
      Tween.remove(movie);
      movie.offOwner(this);
      // A fight's effects are many and large, so they do not wait for the sweep.
      McMgr.gInst().removeMc(movie, source?.itemType === EResHttpItemType.roundFightEft);
    } else if (source) McMgr.gInst().removeLoadMc(source.dataUrl, this);
  }

  private load(): void {
    if (!this.source) return;
    const { dataUrl, texUrl, name, itemType } = this.source;
    McMgr.gInst().createMcByUrl(dataUrl, texUrl, itemType, name, (movie) => this.take(movie), this);
  }

  private take(movie: Clip | undefined): void {
    this.movie = movie;
    if (movie) this.addChild(movie);
    else this.retry = clock.after(RETRY_MS, this.load, this);
    this.arrived(movie);
  }
}
