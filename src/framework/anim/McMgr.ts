import { type Clip, ClipFactory, type Texture } from '#engine';
import type { ClipFile } from '#engine/formats';
import { Singleton } from '../core/Singleton';
import type { EResHttpItemType } from '../res/NResMgrConst';
import { clipChannel } from '../res/paths';
import { ResMgr } from '../res/ResMgr';
import { FactoryCache } from './FactoryCache';
import { FileSet } from './FileSet';

/** The cache of frame-animated clips, which `AnimationNode` and `McAni` use. */
export class McMgr extends Singleton {
  private readonly cache = new FactoryCache<Clip>(([file, texture]) => {
    const factory = new ClipFactory(file as ClipFile, texture as Texture);
    return (name) => factory.create(name);
  });
  /** Files that stay loaded until the game is closed. */
  private readonly resident = new Map<string, FileSet>();

  /**
   * Calls back with a new clip, or with undefined if loading failed. If the files are loaded already, it does so before
   * it returns.
   */
  createMcByUrl(
    dataUrl: string,
    texUrl: string,
    itemType: EResHttpItemType,
    name: string,
    callback: (clip: Clip | undefined) => void,
    owner: object,
  ): void {
    if (!name) return;
    this.cache.request(
      { paths: [dataUrl, texUrl], channel: clipChannel(itemType), itemType },
      { name, owner, callback },
    );
  }

  isMcInCache(dataUrl: string): boolean {
    return this.cache.has(dataUrl);
  }

  /** Destroys a clip. With `now`, files that no other clip uses are destroyed at once, not in the next sweep. */
  removeMc(clip: Clip, now = false): void {
    clip.destroy();
    this.cache.giveBack(clip, now);
  }

  /** Cancels the owner's pending request for a clip. */
  removeLoadMc(dataUrl: string, owner: object): void {
    this.cache.cancel(dataUrl, owner);
  }

  /** Loads a clip's files before they are needed. With `always`, they stay loaded until the game is closed. */
  preLoadMcRes(dataUrl: string, texUrl: string, itemType: EResHttpItemType, always = false): void {
    if (this.isMcResInAlways(dataUrl)) return;
    const channel = clipChannel(itemType);
    if (!always) {
      const requester = {};
      for (const path of [dataUrl, texUrl]) ResMgr.gInst().loadGameRemoteRes(path, channel, itemType, requester);
    } else if (!this.resident.has(dataUrl)) {
      const files = new FileSet([dataUrl, texUrl]);
      this.resident.set(dataUrl, files);
      files.load(channel, itemType, (resources) => resources ?? this.resident.delete(dataUrl));
    }
  }

  isMcResInAlways(dataUrl: string): boolean {
    return this.resident.get(dataUrl)?.complete ?? false;
  }

  /**
   * Destroys a clip's two files even if they are in use. Clips made from them then draw nothing, and pending requests
   * are dropped without an answer.
   */
  forceRemoveMcRes(dataUrl: string, texUrl: string, itemType: EResHttpItemType): void {
    this.cache.forceRemove(dataUrl);
    // Forget that the files are resident, too. Otherwise the effect would still count as loaded, and no later preload
    // would fetch its files.
    this.resident.get(dataUrl)?.release();
    this.resident.delete(dataUrl);
    for (const path of [dataUrl, texUrl]) ResMgr.gInst().forceClearRemoteRes(path, clipChannel(itemType));
  }

  /** For each description file, how many clips are in use or requested. */
  usage(): Map<string, number> {
    return this.cache.usage();
  }

  /** For leak checks: whether the object is a clip still in use, or a node that is waiting for one. */
  isUser(object: object): boolean {
    return this.cache.isUser(object);
  }
}
