import { type Skeleton, SkeletonFactory, type Texture } from '#engine';
import type { SheetFile, SkeletonFile } from '#engine/formats';
import { Singleton } from '../core/Singleton';
import { EResHttpItemType, EResHttpType } from '../res/NResMgrConst';
import { FactoryCache } from './FactoryCache';

/** The cache of skeletal figures, which `BonesAni` uses. */
export class BonesMgr extends Singleton {
  /** Each skeleton file has its own factory, since different files use the same armature names. */
  private readonly cache = new FactoryCache<Skeleton>(([file, atlas, texture]) => {
    const factory = new SkeletonFactory(file as SkeletonFile, atlas as SheetFile, texture as Texture);
    return (name) => factory.create(name);
  });

  /**
   * Calls back with a new figure, or with undefined if loading failed. If the files are loaded already, it does so
   * before it returns.
   */
  createBonesByUrl(
    bonesUrl: string,
    texDataUrl: string,
    texUrl: string,
    name: string,
    callback: (skeleton: Skeleton | undefined) => void,
    owner: object,
  ): void {
    if (!name) return;
    this.cache.request(
      { paths: [bonesUrl, texDataUrl, texUrl], channel: EResHttpType.model, itemType: EResHttpItemType.bones },
      { name, owner, callback },
    );
  }

  /** Destroys a figure, and lets go of its files. */
  removeBones(skeleton: Skeleton): void {
    skeleton.destroy();
    this.cache.giveBack(skeleton);
  }

  /** Cancels the owner's pending requests for a skeleton file. */
  removeLoadBones(bonesUrl: string, owner: object): void {
    this.cache.cancel(bonesUrl, owner);
  }

  /** For each skeleton file, how many figures are in use or requested. */
  usage(): Map<string, number> {
    return this.cache.usage();
  }

  /** For leak checks: whether the object is a figure still in use, or a node that is waiting for one. */
  isUser(object: object): boolean {
    return this.cache.isUser(object);
  }
}
