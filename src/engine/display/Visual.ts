import type { ColorMatrix } from '../color';
import type { Rect } from '../geometry';
import { Matrix } from '../Matrix';
import type { Patch } from './Brush';
import type { BlendMode, DisplayObject } from './DisplayObject';

/**
 * All that the painter reads of a display object. Display objects come in hundreds of classes, which makes each of their
 * fields slow to reach from one loop; these records are all alike.
 */
export class Visual {
  /** It, or something in it, has changed since it was last painted. */
  isStale = true;
  /** So has something that everything in it takes from it: its place, opacity, clip or the like. */
  isWhollyStale = true;
  /** Its part of the last picture, with its children's: the first quad, counted from its parent's, and how many. */
  firstQuad = 0;
  quads = 0;
  visible = true;
  alpha = 1;
  /** Those that it is the mask of. */
  masked: Visual[] | undefined = undefined;
  parent: Visual | undefined = undefined;
  children: Visual[] | undefined = undefined;
  blendMode: BlendMode = 'normal';
  colorMatrix: ColorMatrix | undefined = undefined;
  clip: Rect | undefined = undefined;
  mask: Visual | undefined = undefined;
  /** Content that stays as it is: while this is set, the painter does not ask the object. */
  patches: readonly Patch[] | undefined = undefined;
  tint = 0xffffff;
  matrix: Matrix | undefined = undefined;
  x = 0;
  y = 0;
  scaleX = 1;
  scaleY = 1;
  rotation = 0;
  anchorX = 0;
  anchorY = 0;
  /** True until it is first scaled, turned or anchored, which few are. */
  isOnlyShifted = true;

  constructor(
    readonly object: DisplayObject,
    /** Whether the object has content of its own. */
    readonly paints: boolean,
  ) {}

  get localMatrix(): Matrix {
    return this.placeIn(IDENTITY, new Matrix());
  }

  /** Sets `result` to the transform of its own space, given that of its parent's. */
  placeIn(outer: Matrix, result: Matrix): Matrix {
    if (this.matrix) return result.setProduct(outer, this.matrix);
    if (this.isOnlyShifted) return result.setShifted(outer, this.x, this.y);
    result.setPose(this.x, this.y, this.rotation, this.scaleX, this.scaleY, this.anchorX, this.anchorY);
    return result.setProduct(outer, result);
  }

  setParent(parent: Visual | undefined): void {
    this.parent?.touch();
    this.parent = parent;
    this.touchWhole();
  }

  setMask(mask: Visual | undefined): void {
    const before = this.mask;
    if (mask === before) return;
    this.mask = mask;
    if (before) {
      const others = before.masked?.filter((user) => user !== this);
      before.masked = others?.length ? others : undefined;
    }
    if (mask) mask.masked = [...(mask.masked ?? []), this];
    for (const changed of [this, before, mask]) changed?.touchWhole();
  }

  /** Its own content or its list of children has changed. */
  touch(): void {
    // What is out of sight stays stale, so its changes stop here and disturb nobody.
    if (!this.isStale) this.spread();
  }

  /** Something has changed that holds for its children too. */
  touchWhole(): void {
    this.isWhollyStale = true;
    this.spread();
  }

  markPainted(): void {
    this.isStale = false;
    this.isWhollyStale = false;
  }

  private spread(): void {
    this.isStale = true;
    this.parent?.touch();
    if (this.masked) for (const user of this.masked) user.touchWhole();
  }
}

const IDENTITY = new Matrix();
