import { type Clip, Container, Tween } from '#engine';
import { EResHttpItemType } from '../res/NResMgrConst';
import { McMgr } from './McMgr';

/** A node that awaits or holds one clip of `McMgr`, and gives it back when it asks for another or is destroyed. */
export abstract class ClipNode extends Container {
  protected movie: Clip | undefined;
  protected source: { dataUrl: string; itemType: EResHttpItemType } | undefined;

  /** Gets the clip, already added to the node, or nothing when the load failed. */
  protected abstract arrived(movie: Clip | undefined): void;

  protected request(dataUrl: string, texUrl: string, name: string, itemType: EResHttpItemType): void {
    this.release();
    this.source = { dataUrl, itemType };
    McMgr.gInst().createMcByUrl(dataUrl, texUrl, itemType, name, (movie) => this.take(movie), this);
  }

  protected release(): void {
    const { movie, source } = this;
    this.movie = undefined;
    this.source = undefined;
    if (movie) {
      Tween.remove(movie);
      movie.offOwner(this);
      // A fight's effects are many and large, so they do not wait for the sweep.
      McMgr.gInst().removeMc(movie, source?.itemType === EResHttpItemType.roundFightEft);
    } else if (source) McMgr.gInst().removeLoadMc(source.dataUrl, this);
  }

  private take(movie: Clip | undefined): void {
    this.movie = movie;
    if (movie) this.addChild(movie);
    else this.source = undefined;
    this.arrived(movie);
  }
}
