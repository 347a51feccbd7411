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
 * The base of nodes that show one clip from `McMgr`. The clip is given back when the node loads another clip or is
 * destroyed. Until then, the node keeps trying if loading fails.
 */
export abstract class ClipNode extends Container {
  protected movie: Clip | undefined;
  protected source: Source | undefined;
  private retry: Timer | undefined;

  /**
   * Called with the clip when it has loaded and been added to the node, and with undefined each time that loading
   * fails.
   */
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
      // The effects of a fight are many and large, so their files are destroyed at once.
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
