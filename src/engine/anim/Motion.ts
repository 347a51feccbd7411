import type { AnimationData, ArmatureData, EaseName, Key } from '../formats';
import { Matrix } from '../Matrix';
import { Ease, type EaseFunction } from '../time/Ease';

const EASES: Record<EaseName, EaseFunction> = {
  linear: (share) => share,
  in: Ease.quadIn,
  out: Ease.quadOut,
  inOut: Ease.quadInOut,
  back: Ease.backOut,
  hold: () => 0,
};

const EASE_NAMES = Object.keys(EASES);
const EASE_LIST = Object.values(EASES);
/** A packed key consists of three numbers: frame, value and ease. */
const KEY_SIZE = 3;

/** Called for each slot, from back to front. `place` is the transform from the slot's picture to the skeleton. */
export type SlotUse = (slot: number, place: Matrix, alpha: number) => void;

/** Scratch matrices that all skeletons share, since only one is posed at a time. */
const bonePlaces: Matrix[] = [];
const place = new Matrix();

/**
 * Packs the keys of one animated value into numbers: how many keys there are, then the keys. `withRest` combines each
 * key's value with the value of the rest pose. Without keys, the result is 0 and the value of the rest pose.
 */
function track(keys: readonly Key[] | undefined, rest: number, withRest = (value: number) => rest + value): number[] {
  if (!keys?.length) return [0, rest];
  const flat = keys.flatMap(([frame, value, ease = 'linear']) => [frame, withRest(value), EASE_NAMES.indexOf(ease)]);
  return [keys.length, ...flat];
}

/**
 * An armature's animation, packed into one array of numbers that each pose reads from front to back. A fight poses
 * twelve figures in every frame, and reading their bones and keys from objects took longer than all the arithmetic.
 */
export class Motion {
  private readonly numbers: Float32Array;
  private readonly bones: number;
  private readonly slots: number;
  private at = 0;

  constructor(
    { bones, slots }: ArmatureData,
    readonly animation: AnimationData,
  ) {
    const indexOf = (name: string | undefined) => bones.findIndex((bone) => bone.name === name);
    const boneNumbers = bones.flatMap(({ name, parent, x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1 }) => {
      const keys = animation.bones[name] ?? {};
      return [
        ...track(keys.x, x),
        ...track(keys.y, y),
        ...track(keys.rotation, rotation),
        ...track(keys.scaleX, scaleX, (factor) => scaleX * factor),
        ...track(keys.scaleY, scaleY, (factor) => scaleY * factor),
        indexOf(parent),
      ];
    });
    const slotNumbers = slots.flatMap(({ name, bone, alpha = 1, x = 0, y = 0, ...pose }) => {
      const { a, b, c, d, tx, ty } = place.setPose(
        x,
        y,
        pose.rotation,
        pose.scaleX,
        pose.scaleY,
        pose.pivotX,
        pose.pivotY,
      );
      return [a, b, c, d, tx, ty, indexOf(bone), ...track(animation.slots?.[name], alpha, (value) => value)];
    });
    this.numbers = new Float32Array([...boneNumbers, ...slotNumbers]);
    this.bones = bones.length;
    this.slots = slots.length;
  }

  pose(frame: number, use: SlotUse): void {
    this.at = 0;
    for (let bone = 0; bone < this.bones; bone++) {
      const own = bonePlaces[bone] ?? new Matrix();
      bonePlaces[bone] = own;
      own.setPose(this.sample(frame), this.sample(frame), this.sample(frame), this.sample(frame), this.sample(frame));
      this.hangOnBone(own);
    }
    for (let slot = 0; slot < this.slots; slot++) {
      place.set(this.next(), this.next(), this.next(), this.next(), this.next(), this.next());
      this.hangOnBone(place);
      use(slot, place, this.sample(frame));
    }
  }

  private next(): number {
    return this.numbers[this.at++] ?? 0;
  }

  private hangOnBone(matrix: Matrix): void {
    const index = this.next() | 0;
    const bone = index < 0 ? undefined : bonePlaces[index];
    if (bone) matrix.setProduct(bone, matrix);
  }

  /**
   * Reads the keys of the next animated value, and returns that value at a frame. Before the first key this is the
   * first key's value, and after the last key the last one's.
   */
  private sample(frame: number): number {
    const keys = this.next() | 0;
    if (keys === 0) return this.next();
    const { numbers } = this;
    let key = this.at;
    this.at += keys * KEY_SIZE;
    const last = this.at - KEY_SIZE;
    while (key < last && frame >= (numbers[key + KEY_SIZE] ?? 0)) key += KEY_SIZE;
    const start = numbers[key] ?? 0;
    const value = numbers[key + 1] ?? 0;
    if (frame < start || key === last) return value;
    const share = (frame - start) / ((numbers[key + KEY_SIZE] ?? 0) - start);
    const way = EASE_LIST[(numbers[key + 2] ?? 0) | 0]?.(share) ?? share;
    return value + ((numbers[key + KEY_SIZE + 1] ?? 0) - value) * way;
  }
}
