import { type Patch, patchOf } from '../display/Brush';
import type { Texture } from '../display/Texture';
import type { AnimationData, ArmatureData } from '../formats';
import type { SpriteSheet } from '../load/SpriteSheet';
import { report } from '../report';
import { Motion } from './Motion';

const REST_POSE: AnimationData = { frameRate: 30, frames: 1, bones: {} };

/** The data that all figures of one armature share. */
export class Rig {
  /** The picture of each slot. */
  readonly textures: readonly (Texture | undefined)[];
  readonly patches: readonly (Patch | undefined)[];
  /** For each slot: its bone, that bone's parent, and so on up to the root. */
  readonly lineages: readonly (readonly string[])[];
  private readonly motions = new Map<AnimationData, Motion>();

  constructor(
    private readonly armature: ArmatureData,
    atlas: SpriteSheet,
  ) {
    const lineages = new Map<string, string[]>();
    const lineageOf = (bone: string) => {
      const lineage = lineages.get(bone);
      if (!lineage) throw new Error(`The skeleton ${armature.name} has no bone "${bone}"`);
      return lineage;
    };
    for (const { name, parent } of armature.bones) {
      lineages.set(name, parent === undefined ? [name] : [name, ...lineageOf(parent)]);
    }
    this.lineages = armature.slots.map(({ bone }) => lineageOf(bone));
    this.textures = armature.slots.map(({ picture }) => {
      const texture = atlas.getTexture(picture);
      if (!texture) report(`The skeleton ${armature.name} has no picture "${picture}"`);
      return texture;
    });
    this.patches = this.textures.map((texture) => texture && patchOf(texture));
  }

  get restPose(): Motion {
    return this.motionOf(REST_POSE);
  }

  hasAnimation(name: string): boolean {
    return Object.hasOwn(this.armature.animations, name);
  }

  /**
   * Finds an animation by name. If it is missing, one frame of the rest pose plays instead, so that code waiting for
   * its end isn't stuck.
   */
  motion(name: string): Motion {
    const animation = this.hasAnimation(name) ? this.armature.animations[name] : undefined;
    if (!animation) report(`The skeleton ${this.armature.name} has no animation "${name}"`);
    return this.motionOf(animation ?? REST_POSE);
  }

  private motionOf(animation: AnimationData): Motion {
    const motion = this.motions.get(animation) ?? new Motion(this.armature, animation);
    this.motions.set(animation, motion);
    return motion;
  }
}
