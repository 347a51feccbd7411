import type { ColorMatrix } from '../color';
import type { Rect } from '../geometry';
import { Matrix } from '../Matrix';
import type { Patch } from './Brush';
import type { BlendMode, DisplayObject } from './DisplayObject';
import type { Pixels } from './Pixels';

/**
 * What the painter reads of a display object. Display objects have hundreds of classes, which makes their fields slow
 * to read in one loop. These records all have the same shape.
 */
export class Visual {
  /** The object, or something in it, has changed since it was last painted. */
  isStale = true;
  /**
   * The object's place, opacity, clip or the like has changed since it was last painted, which affects everything in
   * it.
   */
  isWhollyStale = true;
  /**
   * In the last picture, this object and its children took up `quads` quads. `firstQuad` is the index of the first of
   * them, counted from the parent's first quad.
   */
  firstQuad = 0;
  quads = 0;
  /**
   * In the last picture, this object or something in it filled the whole target. What lies behind is not in that
   * picture.
   */
  hidesRest = false;
  visible = true;
  alpha = 1;
  /** The objects that this one masks. */
  masked: Visual[] | undefined = undefined;
  parent: Visual | undefined = undefined;
  children: Visual[] | undefined = undefined;
  blendMode: BlendMode = 'normal';
  colorMatrix: ColorMatrix | undefined = undefined;
  clip: Rect | undefined = undefined;
  mask: Visual | undefined = undefined;
  /** Unchanging content. While this is set, the painter uses it instead of calling the object's `paint`. */
  patches: readonly Patch[] | undefined = undefined;
  /** An image without a transparent pixel that fills the object's width and height. */
  cover: Pixels | undefined = undefined;
  tint = 0xffffff;
  matrix: Matrix | undefined = undefined;
  x = 0;
  y = 0;
  scaleX = 1;
  scaleY = 1;
  rotation = 0;
  anchorX = 0;
  anchorY = 0;
  /**
   * True until the object is first scaled, turned or anchored. Most objects never are, so that painting them only needs
   * a shift.
   */
  isOnlyShifted = true;

  constructor(
    readonly object: DisplayObject,
    /** Whether the object has content of its own. */
    readonly paints: boolean,
  ) {}

  get localMatrix(): Matrix {
    return this.placeIn(IDENTITY, new Matrix());
  }

  /** Sets `result` to the transform of the object's own space, given that of its parent's space. */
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

  /** Notes that the object's own content, or its list of children, has changed. */
  touch(): void {
    // The parents need to know of the first change only. The object then stays stale until it is painted, so further
    // changes cost nothing while it is out of sight.
    if (!this.isStale) this.spread();
  }

  /** Notes a change that also affects the children. */
  touchWhole(): void {
    this.isWhollyStale = true;
    this.spread();
  }

  markPainted(): void {
    this.isStale = false;
    this.isWhollyStale = false;
  }

  /** Notes that the object is hidden. Its parents need not know, until something else shows it again. */
  markHidden(): void {
    this.isStale = true;
    this.isWhollyStale = true;
  }

  private spread(): void {
    this.isStale = true;
    this.parent?.touch();
    if (this.masked) for (const user of this.masked) user.touchWhole();
  }
}

const IDENTITY = new Matrix();
