import type { Texture } from '../display/Texture';
import type { SheetFile, SkeletonFile } from '../formats';
import { SpriteSheet } from '../load/SpriteSheet';
import { Skeleton } from './Skeleton';

/** Makes the figures of one skeleton file; they all share its atlas. */
export class SkeletonFactory {
  private readonly atlas: SpriteSheet;

  constructor(
    private readonly file: SkeletonFile,
    atlas: SheetFile,
    image: Texture,
  ) {
    this.atlas = new SpriteSheet(atlas, image);
  }

  /** A file's only armature answers to any name: heroes ask by their own id, and several may share a model. */
  create(name: string): Skeleton | undefined {
    const { armatures } = this.file;
    const armature = armatures.length === 1 ? armatures[0] : armatures.find((each) => each.name === name);
    return armature && new Skeleton(armature, this.atlas);
  }
}
