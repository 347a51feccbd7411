import { Bitmap } from '../display/Bitmap';
import { type Brush, type Patch, patchOf } from '../display/Brush';
import type { DisplayEvents } from '../display/DisplayObject';
import type { Visual } from '../display/Visual';
import type { AnimationData, ArmatureData } from '../formats';
import type { SpriteSheet } from '../load/SpriteSheet';
import { Matrix } from '../Matrix';
import { report } from '../report';
import { sample, type Timeline, timelineOf } from './keys';
import { Playback } from './Playback';
import { Player } from './Player';

/** A moment that an animation marks, such as a blow landing. */
export interface FrameEvent {
  name: string;
  ints: number[];
  strings: string[];
}

type EventCue = NonNullable<AnimationData['events']>[number];

interface Bone {
  name: string;
  /** Its rest pose and its keys in the present animation, both in the order of `CHANNELS`. */
  rest: [number, number, number, number, number];
  keys: (Timeline | undefined)[];
  parent: Bone | undefined;
  /** From the bone's space to the skeleton's. */
  matrix: Matrix;
  visible: boolean;
}

interface Slot {
  name: string;
  restAlpha: number;
  alphaKeys: Timeline | undefined;
  patch: Patch | undefined;
  bone: Bone;
  /** From the picture's space to the bone's. */
  offset: Matrix;
  matrix: Matrix;
  picture: Visual;
}

const CHANNELS = ['x', 'y', 'rotation', 'scaleX', 'scaleY'] as const;
const REST_POSE: AnimationData = { frameRate: 30, frames: 1, bones: {} };

const isBoneShown = (bone: Bone | undefined): boolean => !bone || (bone.visible && isBoneShown(bone.parent));

/** A jointed figure. Its pictures are flat children cut from one atlas, so they draw in one batch. */
export class Skeleton extends Player<EventCue> {
  declare readonly eventTypes: DisplayEvents & { complete: undefined; frameEvent: FrameEvent };
  timeScale = 1;
  private readonly bones = new Map<string, Bone>();
  private readonly boneList: Bone[];
  private readonly slots: Slot[];
  private animation = REST_POSE;
  private frame = 0;
  private posed = false;

  constructor(
    private readonly armature: ArmatureData,
    atlas: SpriteSheet,
  ) {
    super();
    for (const data of armature.bones) {
      const parent = data.parent === undefined ? undefined : this.bone(data.parent);
      const { name, x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1 } = data;
      const rest: Bone['rest'] = [x, y, rotation, scaleX, scaleY];
      this.bones.set(name, { name, rest, keys: [], parent, matrix: new Matrix(), visible: true });
    }
    this.boneList = [...this.bones.values()];
    this.slots = armature.slots.map((data) => {
      const { x = 0, y = 0, rotation, scaleX, scaleY, pivotX, pivotY } = data;
      const picture = this.addChild(new Bitmap(atlas.getTexture(data.picture)));
      if (!picture.texture) report(`The skeleton ${armature.name} has no picture "${data.picture}"`);
      picture.matrix = new Matrix();
      const offset = new Matrix().setPose(x, y, rotation, scaleX, scaleY, pivotX, pivotY);
      const patch = picture.texture && patchOf(picture.texture);
      const [name, restAlpha, bone] = [data.name, data.alpha ?? 1, this.bone(data.bone)];
      return {
        name,
        restAlpha,
        alphaKeys: undefined,
        patch,
        bone,
        offset,
        matrix: picture.matrix,
        picture: picture.visual,
      };
    });
  }

  hasAnimation(name: string): boolean {
    return Object.hasOwn(this.armature.animations, name);
  }

  /** Plays an animation `times` times; 0 or less means without end. */
  play(name: string, times = 0): void {
    const { frames, events = [] } = this.select(name);
    const cues = [...events].sort((a, b) => a.frame - b.frame);
    this.start(new Playback(Math.max(frames, 1), times > 0 ? times : Infinity, cues));
  }

  /** Stops on a frame of an animation, counted from 0. */
  stopAt(name: string, frame: number): void {
    this.stop();
    this.select(name);
    this.seek(frame);
  }

  /** Shows or hides a bone with all that hangs on it. Does nothing when there is no such bone. */
  setBoneVisible(name: string, visible: boolean): void {
    const bone = this.bones.get(name);
    if (bone) bone.visible = visible;
    for (const slot of this.slots) slot.picture.visible = isBoneShown(slot.bone);
  }

  override paint(brush: Brush): void {
    this.applyPose();
    for (const { matrix, patch, picture } of this.slots) {
      if (patch && picture.visible && picture.alpha > 0) brush.patchAt(matrix, patch, picture.alpha);
    }
  }

  protected override get framesPerSecond(): number {
    return this.animation.frameRate * this.timeScale;
  }

  protected override seek(frame: number): void {
    this.frame = frame;
    this.posed = false;
  }

  protected override raise({ name, ints = [], strings = [] }: EventCue): void {
    this.emit('frameEvent', { name, ints, strings });
  }

  private bone(name: string): Bone {
    const bone = this.bones.get(name);
    if (!bone) throw new Error(`The skeleton ${this.armature.name} has no bone "${name}"`);
    return bone;
  }

  /** A missing animation plays as a moment of the rest pose, so that whoever waits for its end still gets it. */
  private select(name: string): AnimationData {
    if (!this.hasAnimation(name)) report(`The skeleton ${this.armature.name} has no animation "${name}"`);
    const animation = this.armature.animations[name] ?? REST_POSE;
    this.animation = animation;
    for (const bone of this.boneList)
      bone.keys = CHANNELS.map((channel) => timelineOf(animation.bones[bone.name]?.[channel]));
    for (const slot of this.slots) slot.alphaKeys = timelineOf(animation.slots?.[slot.name]);
    return animation;
  }

  protected override applyPose(): void {
    if (this.posed) return;
    this.posed = true;
    const { frame } = this;
    for (const { rest, keys, parent, matrix } of this.boneList) {
      matrix.setPose(
        rest[0] + sample(keys[0], frame, 0),
        rest[1] + sample(keys[1], frame, 0),
        rest[2] + sample(keys[2], frame, 0),
        rest[3] * sample(keys[3], frame, 1),
        rest[4] * sample(keys[4], frame, 1),
      );
      if (parent) matrix.setProduct(parent.matrix, matrix);
    }
    for (const { restAlpha, alphaKeys, bone, offset, matrix, picture } of this.slots) {
      matrix.setProduct(bone.matrix, offset);
      picture.alpha = sample(alphaKeys, frame, restAlpha);
    }
  }
}
