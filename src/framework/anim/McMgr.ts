import { type Clip, ClipFactory, type Texture } from '#engine';
import type { ClipFile } from '#engine/formats';
import { Singleton } from '../core/Singleton';
import type { EResHttpItemType } from '../res/NResMgrConst';
import { clipChannel } from '../res/paths';
import { ResMgr } from '../res/ResMgr';
import { FactoryCache } from './FactoryCache';
import { FileSet } from './FileSet';

/** The cache of frame clips. `AnimationNode` and `McAni` take their clips from it. */
export class McMgr extends Singleton {
  private readonly cache = new FactoryCache<Clip>(([file, texture]) => {
    const factory = new ClipFactory(file as ClipFile, texture as Texture);
    return (name) => factory.create(name);
  });
  /** The files that stay loaded for the whole run. */
  private readonly resident = new Map<string, FileSet>();

  /** Answers with a new clip, or with nothing on failure; within the call when the files are loaded. */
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

  /** Gives a clip back. With `now`, the last clip's files are destroyed at once and not by the next sweep. */
  removeMc(clip: Clip, now = false): void {
    clip.destroy();
    this.cache.giveBack(clip, now);
  }

  /** Cancels the owner's pending request. */
  removeLoadMc(dataUrl: string, owner: object): void {
    this.cache.cancel(dataUrl, owner);
  }

  /** Fetches the files ahead of need; with `always` they stay for the whole run. */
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

  /** Destroys both files whatever their uses. Clips that are still held draw nothing; pending requests get no answer. */
  forceRemoveMcRes(dataUrl: string, texUrl: string, itemType: EResHttpItemType): void {
    this.cache.forceRemove(dataUrl);
    // A record that outlived its files would call the effect loaded for ever, and block every later preload.
    this.resident.get(dataUrl)?.release();
    this.resident.delete(dataUrl);
    for (const path of [dataUrl, texUrl]) ResMgr.gInst().forceClearRemoteRes(path, clipChannel(itemType));
  }

  /** The clips in use or awaited, for each description file. */
  usage(): Map<string, number> {
    return this.cache.usage();
  }

  /** For leak checks: whether the object is a clip that has not been given back, or a node that awaits one. */
  isUser(object: object): boolean {
    return this.cache.isUser(object);
  }
}
