import { type Skeleton, SkeletonFactory, type Texture } from '#engine';
import type { SheetFile, SkeletonFile } from '#engine/formats';
import { Singleton } from '../core/Singleton';
import { EResHttpItemType, EResHttpType } from '../res/NResMgrConst';
import { FactoryCache } from './FactoryCache';

/** The cache of skeletons. `BonesAni` takes its figures from it. */
export class BonesMgr extends Singleton {
  /** Each skeleton file has a factory of its own, since different files use the same armature names. */
  private readonly cache = new FactoryCache<Skeleton>(([file, atlas, texture]) => {
    const factory = new SkeletonFactory(file as SkeletonFile, atlas as SheetFile, texture as Texture);
    return (name) => factory.create(name);
  });

  /** Answers with a new figure, or with nothing on failure; within the call when the files are loaded. */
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

  /** Gives a figure back. */
  removeBones(skeleton: Skeleton): void {
    skeleton.destroy();
    this.cache.giveBack(skeleton);
  }

  /** Cancels the owner's pending requests. */
  removeLoadBones(bonesUrl: string, owner: object): void {
    this.cache.cancel(bonesUrl, owner);
  }

  /** The figures in use or awaited, for each skeleton file. */
  usage(): Map<string, number> {
    return this.cache.usage();
  }

  /** For leak checks: whether the object is a figure that has not been given back, or a node that awaits one. */
  isUser(object: object): boolean {
    return this.cache.isUser(object);
  }
}
