import type { ColorMatrix } from '../color';
import { EventDispatcher } from '../EventDispatcher';
import { type Point, type Rect, rectContains } from '../geometry';
import { Matrix } from '../Matrix';
import type { TouchEvents } from '../touch/Touch';
import type { Brush } from './Brush';
import type { Container } from './Container';
import { Visual } from './Visual';

export interface DisplayEvents extends TouchEvents {
  /** The object has come on to the stage. Raised within the call that added it, on parents before their children. */
  addedToStage: undefined;
  /** The object has left the stage. Raised after it has left its parent, on parents before their children. */
  removedFromStage: undefined;
}

export type BlendMode = 'normal' | 'add' | 'erase';

/** Changes that may affect a layout. "transform" stands for scale, rotation and anchor. */
export type Change = 'position' | 'size' | 'transform' | 'visible';

/** Turns NaN into 0. A position or scale of NaN would make the object vanish, with everything in it. */
const numberOrZero = (value: number) => value || 0;
const sizeOrNone = (value: number | undefined) => (value === undefined || Number.isNaN(value) ? undefined : value);

/**
 * Anything on the display list. Positions and sizes are in stage units, and always up to date, even before anything is
 * drawn.
 */
export class DisplayObject extends EventDispatcher<DisplayEvents> {
  name = '';
  /** Whether touches can land on the object. Events of its children bubble through it either way. */
  touchable = false;
  /** The container that holds this object. Only containers may set it. */
  parent: Container | undefined = undefined;
  /** For the engine: the record from which the painter draws this object. */
  readonly visual: Visual = new Visual(this, this.paint !== DisplayObject.prototype.paint);

  private staged = false;
  private givenWidth: number | undefined = undefined;
  private givenHeight: number | undefined = undefined;

  get alpha(): number {
    return this.visual.alpha;
  }
  set alpha(value: number) {
    if (value === this.visual.alpha) return;
    this.visual.alpha = value;
    this.visual.touchWhole();
  }

  /**
   * How the object's colours mix with what lies behind it. Also applies to children that have no blend mode of their
   * own. "erase" is for drawing into a `RenderTexture`.
   */
  get blendMode(): BlendMode {
    return this.visual.blendMode;
  }
  set blendMode(value: BlendMode) {
    if (value === this.visual.blendMode) return;
    this.visual.blendMode = value;
    this.visual.touchWhole();
  }

  /** Changes the object's colours. Also applies to children that have no colour matrix of their own. */
  get colorMatrix(): ColorMatrix | undefined {
    return this.visual.colorMatrix;
  }
  set colorMatrix(value: ColorMatrix | undefined) {
    if (value === this.visual.colorMatrix) return;
    this.visual.colorMatrix = value;
    this.visual.touchWhole();
  }

  /** Only the part of the object inside this rectangle, in its own space, is shown and takes touches. */
  get clip(): Readonly<Rect> | undefined {
    return this.visual.clip;
  }
  set clip(value: Rect | undefined) {
    if (value === this.visual.clip) return;
    this.visual.clip = value;
    this.visual.touchWhole();
  }

  /**
   * When set, this matrix places the object in its parent. Position, scale, rotation and anchor then have no effect.
   */
  get matrix(): Matrix | undefined {
    return this.visual.matrix;
  }
  set matrix(value: Matrix | undefined) {
    if (value === this.visual.matrix) return;
    this.visual.matrix = value;
    this.visual.touchWhole();
  }

  get x(): number {
    return this.visual.x;
  }
  set x(value: number) {
    if (numberOrZero(value) === this.visual.x) return;
    this.visual.x = numberOrZero(value);
    this.poseChanged('position');
  }

  get y(): number {
    return this.visual.y;
  }
  set y(value: number) {
    if (numberOrZero(value) === this.visual.y) return;
    this.visual.y = numberOrZero(value);
    this.poseChanged('position');
  }

  get scaleX(): number {
    return this.visual.scaleX;
  }
  set scaleX(value: number) {
    if (numberOrZero(value) === this.visual.scaleX) return;
    this.visual.scaleX = numberOrZero(value);
    this.poseChanged('transform');
  }

  get scaleY(): number {
    return this.visual.scaleY;
  }
  set scaleY(value: number) {
    if (numberOrZero(value) === this.visual.scaleY) return;
    this.visual.scaleY = numberOrZero(value);
    this.poseChanged('transform');
  }

  /** Sets both scales. Reading it gives the vertical one. */
  get scale(): number {
    return this.scaleY;
  }
  set scale(value: number) {
    this.scaleX = value;
    this.scaleY = value;
  }

  /** Degrees, clockwise. */
  get rotation(): number {
    return this.visual.rotation;
  }
  set rotation(value: number) {
    if (numberOrZero(value) === this.visual.rotation) return;
    this.visual.rotation = numberOrZero(value);
    this.poseChanged('transform');
  }

  /** The anchor is the point of the object's own space that lies at (x, y). The object scales and turns about it. */
  get anchorX(): number {
    return this.visual.anchorX;
  }
  set anchorX(value: number) {
    if (numberOrZero(value) === this.visual.anchorX) return;
    this.visual.anchorX = numberOrZero(value);
    this.poseChanged('transform');
  }

  get anchorY(): number {
    return this.visual.anchorY;
  }
  set anchorY(value: number) {
    if (numberOrZero(value) === this.visual.anchorY) return;
    this.visual.anchorY = numberOrZero(value);
    this.poseChanged('transform');
  }

  get visible(): boolean {
    return this.visual.visible;
  }
  set visible(value: boolean) {
    if (value === this.visual.visible) return;
    this.visual.visible = value;
    this.visual.touchWhole();
    this.changed('visible');
  }

  /**
   * The unscaled width: the one that was set, or else the content's. Setting it never scales the object; undefined
   * makes it follow the content again.
   */
  get width(): number {
    return this.givenWidth ?? this.contentBounds().width;
  }
  set width(value: number | undefined) {
    if (sizeOrNone(value) === this.givenWidth) return;
    this.givenWidth = sizeOrNone(value);
    this.changed('size');
  }

  get height(): number {
    return this.givenHeight ?? this.contentBounds().height;
  }
  set height(value: number | undefined) {
    if (sizeOrNone(value) === this.givenHeight) return;
    this.givenHeight = sizeOrNone(value);
    this.changed('size');
  }

  /** The width that was set, if any. */
  get explicitWidth(): number | undefined {
    return this.givenWidth;
  }

  get explicitHeight(): number | undefined {
    return this.givenHeight;
  }

  /**
   * Shows this object only where the mask is opaque. The mask itself is not drawn. A mask that has a parent stays in
   * its place on the display list. Any other mask lies in the space of this object's parent. When masks are nested, the
   * outer mask only clips to its rectangle.
   */
  get mask(): DisplayObject | undefined {
    return this.visual.mask?.object;
  }
  set mask(value: DisplayObject | undefined) {
    this.visual.setMask(value?.visual);
  }

  get isMask(): boolean {
    return this.visual.masked !== undefined;
  }

  get onStage(): boolean {
    return this.staged;
  }

  /** Whether the object is on the stage, and neither it nor any parent is hidden. */
  get isShown(): boolean {
    return this.staged && this.visible && (this.parent?.isShown ?? true);
  }

  /** The transform from the object's own space to its parent's. */
  get localMatrix(): Matrix {
    return this.visual.localMatrix;
  }

  /** The transform from the object's own space to the stage's. */
  globalMatrix(): Matrix {
    return this.visual.placeIn(this.parent?.globalMatrix() ?? new Matrix(), new Matrix());
  }

  /** The transform from the mask's space to this object's. */
  maskMatrix(mask: DisplayObject): Matrix {
    if (!mask.parent) return new Matrix().setProduct(this.localMatrix.inverse(), mask.localMatrix);
    return new Matrix().setProduct(this.globalMatrix().inverse(), mask.globalMatrix());
  }

  localToGlobal(x = 0, y = 0): Point {
    return this.globalMatrix().apply(x, y);
  }

  globalToLocal(x = 0, y = 0): Point {
    return this.globalMatrix().inverse().apply(x, y);
  }

  /** The rectangle that the object takes up in its own space. */
  getBounds(): Rect {
    const content = this.contentBounds();
    return {
      x: this.givenWidth === undefined ? content.x : 0,
      y: this.givenHeight === undefined ? content.y : 0,
      width: this.width,
      height: this.height,
    };
  }

  /** The axis-aligned box around the object, in stage coordinates. */
  getGlobalBounds(): Rect {
    return this.globalMatrix().applyToRect(this.getBounds());
  }

  /** This object, its parent, and so on up to the root. */
  lineage(): DisplayObject[] {
    return [this, ...(this.parent?.lineage() ?? [])];
  }

  removeFromParent(): void {
    this.parent?.removeChild(this);
  }

  /** Whether the object covers a point of the stage, even if it takes no touches or something lies in front of it. */
  hitTestPoint(x: number, y: number): boolean {
    const local = this.globalToLocal(x, y);
    return this.pick(local.x, local.y) !== undefined;
  }

  /**
   * For the engine: finds what lies at a point of the object's own space. Returns a touchable object if there is one,
   * or this object if there is only content that takes no touches.
   */
  pick(x: number, y: number): DisplayObject | undefined {
    if (!this.visible || Number.isNaN(x) || (this.clip && !rectContains(this.clip, x, y))) return undefined;
    if (this.mask) {
      const inMask = this.maskMatrix(this.mask).inverse().apply(x, y);
      if (!this.mask.pickContent(inMask.x, inMask.y)) return undefined;
    }
    return this.pickContent(x, y);
  }

  /** For the engine: draws the object's own content, beneath any children. Called again after `visual.touch()`. */
  paint(_brush: Brush): void {}

  /** For the engine: follows the parent on to or off the stage. */
  syncStage(onStage = this.parent?.onStage ?? false): void {
    if (onStage === this.staged) return;
    this.staged = onStage;
    this.stageChanged(onStage);
    if (onStage === this.staged) this.emit(onStage ? 'addedToStage' : 'removedFromStage');
  }

  /** Hook: the object has come on to the stage or left it. Runs before the event is raised. */
  protected stageChanged(_onStage: boolean): void {}

  /** Hook: something changed that may affect a layout. Tells the parent. */
  protected changed(change: Change): void {
    if (change === 'size') this.visual.touch();
    this.parent?.childChanged(this, change);
  }

  /** Hook: the box of the object's content in its own space, regardless of any size that was set. */
  protected contentBounds(): Rect {
    return { x: 0, y: 0, width: 0, height: 0 };
  }

  /** Hook: whether the object's own content, without its children, covers a point of its own space. */
  protected covers(x: number, y: number): boolean {
    return rectContains(this.getBounds(), x, y);
  }

  protected pickContent(x: number, y: number): DisplayObject | undefined {
    return this.covers(x, y) ? this : undefined;
  }

  protected override get isLasting(): boolean {
    return false;
  }

  private poseChanged(change: Change): void {
    if (change === 'transform') this.visual.isOnlyShifted = false;
    this.visual.touchWhole();
    this.changed(change);
  }
}
