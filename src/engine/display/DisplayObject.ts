import type { ColorMatrix } from '../color';
import { EventDispatcher } from '../EventDispatcher';
import { type Point, type Rect, rectContains } from '../geometry';
import { Matrix } from '../Matrix';
import type { TouchEvents } from '../touch/Touch';
import type { Brush } from './Brush';
import type { Container } from './Container';
import { Visual } from './Visual';

export interface DisplayEvents extends TouchEvents {
  /** Raised on an object before its children, within the call that adds it. */
  addedToStage: undefined;
  /** Raised on an object before its children, once it has left its parent. */
  removedFromStage: undefined;
}

export type BlendMode = 'normal' | 'add' | 'erase';

/** What a layout may care about. A change of scale, rotation or anchor is a "transform". */
export type Change = 'position' | 'size' | 'transform' | 'visible';

/** One NaN would make the object and all in it vanish. */
const numberOrZero = (value: number) => value || 0;
const sizeOrNone = (value: number | undefined) => (value === undefined || Number.isNaN(value) ? undefined : value);

/** Anything on the display list. Places and sizes are in stage units, and are right at once, drawn or not. */
export class DisplayObject extends EventDispatcher<DisplayEvents> {
  name = '';
  /** Whether touches can land on it. Events of its children bubble through it either way. */
  touchable = false;
  /** Kept by the container. */
  parent: Container | undefined = undefined;
  /** For the engine. */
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

  /** Holds for its children too, unless they have their own. "erase" is for drawing into a `RenderTexture`. */
  get blendMode(): BlendMode {
    return this.visual.blendMode;
  }
  set blendMode(value: BlendMode) {
    if (value === this.visual.blendMode) return;
    this.visual.blendMode = value;
    this.visual.touchWhole();
  }

  /** Holds for its children too, unless they have their own. */
  get colorMatrix(): ColorMatrix | undefined {
    return this.visual.colorMatrix;
  }
  set colorMatrix(value: ColorMatrix | undefined) {
    if (value === this.visual.colorMatrix) return;
    this.visual.colorMatrix = value;
    this.visual.touchWhole();
  }

  /** Only what lies in this rectangle of its own space is shown and touched. */
  get clip(): Readonly<Rect> | undefined {
    return this.visual.clip;
  }
  set clip(value: Rect | undefined) {
    if (value === this.visual.clip) return;
    this.visual.clip = value;
    this.visual.touchWhole();
  }

  /** When set, this places the object in its parent, in place of position, scale, rotation and anchor. */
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

  /** Both scales at once; it reads as the vertical one. */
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

  /** The point of its own space that sits at (x, y), and about which it scales and turns. */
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

  /** The unscaled width: as set, or else that of the content. Setting it never scales; undefined takes it back. */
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
   * Shows this object only where the mask is opaque. The mask is not drawn itself; it lies where the display list has
   * it or, without a parent, beside this object. A mask round a masked object only cuts it to its rectangle.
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

  /** On the stage, and neither it nor anything above it is hidden. */
  get isShown(): boolean {
    return this.staged && this.visible && (this.parent?.isShown ?? true);
  }

  /** From its own space to its parent's. */
  get localMatrix(): Matrix {
    return this.visual.localMatrix;
  }

  /** From its own space to the stage's. */
  globalMatrix(): Matrix {
    return this.visual.placeIn(this.parent?.globalMatrix() ?? new Matrix(), new Matrix());
  }

  /** From the space of its mask to its own. */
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

  /** The box that it takes up in its own space. */
  getBounds(): Rect {
    const content = this.contentBounds();
    return {
      x: this.givenWidth === undefined ? content.x : 0,
      y: this.givenHeight === undefined ? content.y : 0,
      width: this.width,
      height: this.height,
    };
  }

  /** The upright box round it on the stage. */
  getGlobalBounds(): Rect {
    return this.globalMatrix().applyToRect(this.getBounds());
  }

  /** Itself, its parent, and so on up to the root. */
  lineage(): DisplayObject[] {
    return [this, ...(this.parent?.lineage() ?? [])];
  }

  removeFromParent(): void {
    this.parent?.removeChild(this);
  }

  /** Whether it shows at a point of the stage, touchable or not and whatever covers it. */
  hitTestPoint(x: number, y: number): boolean {
    const local = this.globalToLocal(x, y);
    return this.pick(local.x, local.y) !== undefined;
  }

  /**
   * For the engine: what is at a point of its own space. The answer is a touchable object if there is one, and this
   * object when only content that takes no touches is there.
   */
  pick(x: number, y: number): DisplayObject | undefined {
    if (!this.visible || Number.isNaN(x) || (this.clip && !rectContains(this.clip, x, y))) return undefined;
    if (this.mask) {
      const inMask = this.maskMatrix(this.mask).inverse().apply(x, y);
      if (!this.mask.pickContent(inMask.x, inMask.y)) return undefined;
    }
    return this.pickContent(x, y);
  }

  /** For the engine: draws its own content, beneath any children. It is asked again after `visual.touch()`. */
  paint(_brush: Brush): void {}

  /** For the engine: follows the parent on to or off the stage. */
  syncStage(onStage = this.parent?.onStage ?? false): void {
    if (onStage === this.staged) return;
    this.staged = onStage;
    this.stageChanged(onStage);
    if (onStage === this.staged) this.emit(onStage ? 'addedToStage' : 'removedFromStage');
  }

  /** Hook: it has reached or left the stage. Runs before the event. */
  protected stageChanged(_onStage: boolean): void {}

  /** Hook: something changed that a layout may care about. The parent is told. */
  protected changed(change: Change): void {
    if (change === 'size') this.visual.touch();
    this.parent?.childChanged(this, change);
  }

  /** Hook: the box of its content in its own space, whatever size was set. */
  protected contentBounds(): Rect {
    return { x: 0, y: 0, width: 0, height: 0 };
  }

  /** Hook: whether its own content (not its children) covers a point of its own space. */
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
