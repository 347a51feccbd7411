import type { Texture } from '../display/Texture';
import type { ArmatureData, SheetFile, SkeletonFile } from '../formats';
import { SpriteSheet } from '../load/SpriteSheet';
import { Rig } from './Rig';
import { Skeleton } from './Skeleton';

/** Makes the figures of one skeleton file; they all share its atlas. */
export class SkeletonFactory {
  private readonly atlas: SpriteSheet;
  private readonly rigs = new Map<ArmatureData, Rig>();

  constructor(
    private readonly file: SkeletonFile,
    atlas: SheetFile,
    image: Texture,
  ) {
    this.atlas = new SpriteSheet(atlas, image);
  }

  /**
   * Makes a figure of the named armature. If the file has only one armature, any name gives that one: heroes ask by
   * their own id, and several heroes may share a model.
   */
  create(name: string): Skeleton | undefined {
    const { armatures } = this.file;
    const armature = armatures.length === 1 ? armatures[0] : armatures.find((each) => each.name === name);
    if (!armature) return undefined;
    const rig = this.rigs.get(armature) ?? new Rig(armature, this.atlas);
    this.rigs.set(armature, rig);
    return new Skeleton(rig);
  }
}
