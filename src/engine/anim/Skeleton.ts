import type { Brush, Patch } from '../display/Brush';
import type { DisplayEvents } from '../display/DisplayObject';
import type { AnimationData } from '../formats';
import { boundsOf, cornersOf, type Point, type Rect, rectContains } from '../geometry';
import type { Matrix } from '../Matrix';
import type { Motion } from './Motion';
import { Playback } from './Playback';
import { Player } from './Player';
import type { Rig } from './Rig';

/** A moment that an animation marks, such as a blow landing. */
export interface FrameEvent {
  name: string;
  ints: number[];
  strings: string[];
}

type EventCue = NonNullable<AnimationData['events']>[number];

/** A jointed figure. Its pictures are cut from one atlas, so they draw in one batch. */
export class Skeleton extends Player<EventCue> {
  declare readonly eventTypes: DisplayEvents & { complete: undefined; frameEvent: FrameEvent };
  private readonly hiddenBones = new Set<string>();
  /** What to draw for each slot; undefined for a hidden slot. */
  private patches: readonly (Patch | undefined)[];
  private motion: Motion;
  private frame = 0;
  private pace = 1;

  constructor(private readonly rig: Rig) {
    super();
    this.patches = rig.patches;
    this.motion = rig.restPose;
  }

  /** The speed factor of the animations. You may change it while one plays. */
  get timeScale(): number {
    return this.pace;
  }
  set timeScale(scale: number) {
    this.changePace();
    this.pace = scale;
  }

  hasAnimation(name: string): boolean {
    return this.rig.hasAnimation(name);
  }

  /** Plays an animation `times` times; 0 or less means without end. */
  play(name: string, times = 0): void {
    this.motion = this.rig.motion(name);
    const { frames, events = [] } = this.motion.animation;
    const cues = [...events].sort((a, b) => a.frame - b.frame);
    this.start(new Playback(Math.max(frames, 1), times > 0 ? times : Infinity, cues));
  }

  /** Stops on a frame of an animation, counted from 0. */
  stopAt(name: string, frame: number): void {
    this.stop();
    this.motion = this.rig.motion(name);
    this.seek(frame);
  }

  /** Shows or hides a bone and everything attached to it. Does nothing if there is no such bone. */
  setBoneVisible(name: string, visible: boolean): void {
    const { hiddenBones, rig } = this;
    if (visible) hiddenBones.delete(name);
    else hiddenBones.add(name);
    const isHidden = (slot: number) => rig.lineages[slot]?.some((bone) => hiddenBones.has(bone));
    this.patches = rig.patches.map((patch, slot) => (isHidden(slot) ? undefined : patch));
    this.visual.touch();
  }

  override paint(brush: Brush): void {
    this.catchUp();
    this.repaintIn(0);
    const { patches } = this;
    this.motion.pose(this.frame, (slot, place, alpha) => {
      const patch = patches[slot];
      if (patch && alpha > 0) brush.patchAt(place, patch, alpha);
    });
  }

  protected override contentBounds(): Rect {
    const corners: Point[] = [];
    this.eachPicture((area, place) => corners.push(...cornersOf(place.applyToRect(area))));
    return boundsOf(corners);
  }

  protected override covers(x: number, y: number): boolean {
    let isCovered = false;
    this.eachPicture((area, place) => {
      const local = place.inverse().apply(x, y);
      isCovered ||= rectContains(area, local.x, local.y);
    });
    return isCovered;
  }

  protected override get framesPerSecond(): number {
    return this.motion.animation.frameRate * this.pace;
  }

  protected override seek(frame: number): void {
    this.frame = frame;
  }

  protected override raise({ name, ints = [], strings = [] }: EventCue): void {
    this.emit('frameEvent', { name, ints, strings });
  }

  private eachPicture(use: (area: Rect, place: Matrix) => void): void {
    this.catchUp();
    this.motion.pose(this.frame, (slot, place) => {
      const texture = this.patches[slot] && this.rig.textures[slot];
      if (texture) use({ x: 0, y: 0, width: texture.width, height: texture.height }, place);
    });
  }
}
