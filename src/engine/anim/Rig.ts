import { type Patch, patchOf } from '../display/Brush';
import type { Texture } from '../display/Texture';
import type { AnimationData, ArmatureData } from '../formats';
import type { SpriteSheet } from '../load/SpriteSheet';
import { report } from '../report';
import { Motion } from './Motion';

const REST_POSE: AnimationData = { frameRate: 30, frames: 1, bones: {} };

/** What all the figures of one armature share. */
export class Rig {
  /** By slot. */
  readonly textures: readonly (Texture | undefined)[];
  readonly patches: readonly (Patch | undefined)[];
  /** For each slot: its bone, that bone's parent, and so on. */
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

  /** A missing animation plays as a moment of the rest pose, so that whoever waits for its end still gets it. */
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
