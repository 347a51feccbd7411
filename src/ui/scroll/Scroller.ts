import {
  type Change,
  clock,
  type DisplayEvents,
  type DisplayObject,
  type Point,
  stage,
  type Touch,
  Tween,
} from '#engine';
import { assign } from '#engine/assign';
import { isSameRect } from '#engine/geometry';
import { Group } from '../Group';
import { across } from '../layout/flowLayouts';
import { alignedAt } from '../layout/Layout';
import { pinLayout } from '../layout/pinLayout';
import { type UiElement, watch } from '../UiElement';
import { ScrollAxis } from './ScrollAxis';

export type Direction = 'vertical' | 'horizontal';

export interface ScrollerEvents extends DisplayEvents {
  /** The player's drag, throw or wheel has moved the content. */
  change: [];
  /** The player's scrolling has stopped. */
  changeEnd: [];
  /** The visible part of the content may have changed, for whatever reason. */
  viewChange: [];
}

/** How far a finger moves before a press turns into a drag, in stage units. */
const DRAG_THRESHOLD = 12;
/**
 * How far red dots, glows and flashes may stick out over an edge. This is allowed only where no content lies beyond the
 * edge.
 */
const OVERHANG = 40;

/**
 * The scroller that is being dragged. Of several beneath the finger, it is the innermost that can move in the finger's
 * direction.
 */
let dragged: Scroller | undefined;

/** The object that the player can't scroll away. See `Scroller.keepInPlace`. */
let kept: DisplayObject | undefined;

/**
 * Shows a part of its first child, which the player can drag, throw or move with the wheel. Other children float above
 * it and are placed by their pins.
 */
export class Scroller extends Group {
  declare readonly eventTypes: ScrollerEvents;
  declare direction: Direction | 'both';
  /** Whether the content can be pulled past its ends. */
  bounces = true;
  /** When false, only code can scroll the content. */
  scrollEnabled = true;
  override solid = true;
  private readonly axes = { x: new ScrollAxis(), y: new ScrollAxis() };
  private readonly home = { x: 0, y: 0 };
  /** The size of the visible part of the content, without `OVERHANG`. */
  readonly sight = { width: 0, height: 0 };
  private finger: Point | undefined;
  private isGliding = false;

  static {
    watch(Scroller.prototype, { direction: 'vertical' }, (scroller) => scroller.invalidateLayout());
  }

  constructor() {
    super();
    this.on('touchBegin', this.press, this);
    this.on('wheel', this.turnWheel, this);
  }

  /**
   * Stops the scrollers around `target`. As long as the target is shown, only code can scroll them. This holds for one
   * target at a time; `undefined` sets all scrollers free.
   */
  static keepInPlace(target: DisplayObject | undefined): void {
    kept = target;
    for (const node of target?.lineage() ?? []) {
      if (!(node instanceof Scroller)) continue;
      Tween.remove(node);
      node.stop();
    }
  }

  get content(): UiElement | undefined {
    return this.elements[0];
  }

  /** Setting an offset stops any movement. The offset is limited to the length of the content, and can be tweened. */
  get scrollX(): number {
    return this.axes.x.offset;
  }
  set scrollX(offset: number) {
    this.jump(this.axes.x, offset);
  }

  get scrollY(): number {
    return this.axes.y.offset;
  }
  set scrollY(offset: number) {
    this.jump(this.axes.y, offset);
  }

  get maxScrollY(): number {
    this.layoutNow();
    return this.axes.y.max;
  }

  /** Scrolls to the end of the content: the bottom, or the right end in a horizontal scroller. */
  scrollToEnd(): void {
    const axis = this.direction === 'horizontal' ? this.axes.x : this.axes.y;
    // Jump again as long as the end moves: rows of estimated size come into sight and are measured.
    for (let round = 0; round < 8; round++) {
      this.jump(axis, Infinity);
      this.layoutNow();
      if (axis.offset === axis.max) return;
    }
  }

  /** Stops a glide where it is. */
  stop(): void {
    for (const axis of [this.axes.x, this.axes.y]) axis.jumpTo(axis.offset);
    this.stopGliding();
    this.moveContent();
  }

  /** For lists: adjusts the offset when the content itself has shifted, so that the player sees no jump. */
  shift(direction: Direction, by: number): void {
    this.axes[direction === 'vertical' ? 'y' : 'x'].shift(by);
    this.moveContent();
  }

  override childChanged(child: DisplayObject, change: Change): void {
    if (change !== 'position') super.childChanged(child, change);
  }

  protected override measureWidth(): number {
    return this.content?.boxWidth() ?? 0;
  }

  protected override measureHeight(width: number): number {
    return this.content?.boxHeight(this.content.boxWidth(this.contentWidth(width))) ?? 0;
  }

  protected override arrange(width: number, height: number): void {
    const [content, ...floating] = this.elements;
    assign(this.sight, { width, height });
    pinLayout.arrange(floating, { x: 0, y: 0, width, height }, this);
    if (!content) {
      this.clip = { x: 0, y: 0, width, height };
      return;
    }
    const givenWidth = this.contentWidth(width);
    const givenHeight = this.runs('y') ? undefined : across(undefined, content.explicitHeight, 'stretch', height);
    const contentWidth = content.boxWidth(givenWidth);
    const contentHeight = content.boxHeight(contentWidth, givenHeight);
    this.home.x = this.runs('x') ? 0 : alignedAt('center', width - contentWidth);
    this.home.y = this.runs('y') ? 0 : alignedAt('center', height - contentHeight);
    this.axes.x.max = this.runs('x') ? Math.max(0, contentWidth - width) : 0;
    this.axes.y.max = this.runs('y') ? Math.max(0, contentHeight - height) : 0;
    if (dragged === this || this.isGliding) this.moveContent();
    else this.stop();
    content.place(undefined, undefined, givenWidth, givenHeight);
  }

  protected override stageChanged(onStage: boolean): void {
    super.stageChanged(onStage);
    if (onStage) return;
    this.letGo();
    this.stop();
  }

  private runs(axis: 'x' | 'y'): boolean {
    return this.direction !== (axis === 'x' ? 'vertical' : 'horizontal');
  }

  private contentWidth(width: number): number | undefined {
    return this.runs('x') ? undefined : across(undefined, this.content?.explicitWidth, 'stretch', width);
  }

  private jump(axis: ScrollAxis, offset: number): void {
    this.layoutNow();
    axis.jumpTo(offset || 0);
    this.stop();
  }

  private moveContent(): void {
    const { content } = this;
    if (!content) return;
    content.x = this.home.x - this.axes.x.offset + content.anchorX * content.layoutScale;
    content.y = this.home.y - this.axes.y.offset + content.anchorY * content.layoutScale;
    this.cutOff();
    this.emit('viewChange');
  }

  /** Clips the content only at those edges beyond which there is more content. */
  private cutOff(): void {
    const [left, right] = this.spareRoom('x');
    const [top, bottom] = this.spareRoom('y');
    const { width, height } = this.sight;
    const clip = { x: -left, y: -top, width: left + width + right, height: top + height + bottom };
    if (!isSameRect(this.clip, clip)) this.clip = clip;
  }

  private spareRoom(axis: 'x' | 'y'): [before: number, after: number] {
    const { offset, max } = this.axes[axis];
    return [offset > 0 ? 0 : OVERHANG, offset < max ? 0 : OVERHANG];
  }

  /** The axes that the player can move. */
  private freeAxes(): ('x' | 'y')[] {
    if (kept?.isShown && this.contains(kept)) return [];
    return (['x', 'y'] as const).filter((axis) => this.scrollEnabled && this.axes[axis].max > 0);
  }

  private press({ stageX, stageY }: Touch): void {
    if (this.freeAxes().length === 0) return;
    if (this.axes.x.isRushing || this.axes.y.isRushing) stage.touch.cancel();
    // A press also stops scrolling that code has started.
    Tween.remove(this);
    this.finger = { x: stageX, y: stageY };
    for (const axis of [this.axes.x, this.axes.y]) {
      axis.bounces = this.bounces;
      axis.grab(clock.now());
    }
    stage.on('touchMove', this.drag, this);
    stage.on('touchEnd', this.release, this);
  }

  private drag({ stageX, stageY }: Touch): void {
    if (!this.finger) return;
    if (dragged !== this) {
      const moved = { x: Math.abs(stageX - this.finger.x), y: Math.abs(stageY - this.finger.y) };
      const way = moved.x > moved.y ? 'x' : 'y';
      if (dragged || moved[way] < DRAG_THRESHOLD || !this.freeAxes().includes(way)) return;
      dragged = this;
      stage.touch.cancel();
    }
    const from = this.globalToLocal(this.finger.x, this.finger.y);
    const to = this.globalToLocal(stageX, stageY);
    this.finger = { x: stageX, y: stageY };
    for (const axis of this.freeAxes()) this.axes[axis].drag(from[axis] - to[axis], clock.now());
    this.moveContent();
    this.emit('change');
  }

  private release(): void {
    const wasDragged = dragged === this;
    this.letGo();
    if (!wasDragged) return;
    for (const axis of this.freeAxes()) this.axes[axis].release(clock.now());
    this.isGliding = true;
    clock.addTick(this.glide, this);
  }

  private letGo(): void {
    if (dragged === this) dragged = undefined;
    this.finger = undefined;
    stage.off('touchMove', this.drag, this);
    stage.off('touchEnd', this.release, this);
  }

  private glide(elapsed: number): void {
    if (this.finger) return;
    const moving = [this.axes.x, this.axes.y].filter((axis) => !axis.atRest);
    for (const axis of moving) axis.step(elapsed);
    if (moving.length === 0) this.stop();
    else this.moveContent();
    this.emit(moving.length === 0 ? 'changeEnd' : 'change');
  }

  private stopGliding(): void {
    if (this.isGliding) clock.removeTick(this.glide, this);
    this.isGliding = false;
  }

  private turnWheel(touch: Touch): void {
    const free = this.freeAxes();
    // Most mice have only one wheel. So the vertical wheel also moves a horizontal scroller, unless that scroller lies
    // in another one.
    const isAlone = !this.parent?.lineage().some((node) => node instanceof Scroller);
    const runsSideways = isAlone && !free.includes('y');
    const turned = { x: touch.deltaX, y: touch.deltaY };
    if (runsSideways && !turned.x) turned.x = touch.deltaY;
    const x = this.scrollX;
    const y = this.scrollY;
    for (const axis of free) this.axes[axis].jumpTo(this.axes[axis].offset + turned[axis]);
    if (x === this.scrollX && y === this.scrollY) return;
    touch.stopPropagation();
    this.stop();
    this.emit('change');
    this.emit('changeEnd');
  }
}
