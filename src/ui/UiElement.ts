import { type Change, Container, type DisplayObject, type Rect, stage } from '#engine';

type Pin = number | undefined;

const PINS = ['left', 'right', 'top', 'bottom', 'centerX', 'centerY'] as const;
const LAYOUT_PROPS = [
  ...PINS,
  ...['percentWidth', 'percentHeight', 'minWidth', 'maxWidth', 'minHeight', 'maxHeight'],
  ...['layoutScale', 'anchorCenter', 'keepSpace'],
];

/**
 * The maximum number of rounds that one layout can take. A list that measures new rows needs a second round, and each
 * level of lists inside those rows needs one more.
 */
const MAX_ROUNDS = 12;

const clamp = (size: number, min: Pin, max: Pin) => Math.max(min ?? 0, Math.min(max ?? Infinity, size));

/**
 * Makes the properties in `defaults` call `onChange` when they change, which saves a pair of accessors for each. Their
 * values are stored in `watched`. Until a property is set, it has its default.
 */
export function watch<Element extends UiElement>(
  prototype: Element,
  defaults: Partial<Element>,
  onChange: (element: Element) => void,
): void {
  for (const [key, initial] of Object.entries(defaults)) {
    const index = prototype.watchedCount++;
    Object.defineProperty(prototype, key, {
      get(this: Element) {
        return this.watched[index] ?? initial;
      },
      set(this: Element, value: unknown) {
        if ((this.watched[index] ?? initial) === (value ?? initial)) return;
        this.watched[index] = value;
        onChange(this);
      },
    });
  }
}

/**
 * Anything that a layout can place. Its size is up to date whenever you read it. Positions are updated before the next
 * tick, drawing or touch, or at once by `layoutNow`. Layouts ignore other display objects, such as effects.
 */
export class UiElement extends Container {
  /** Distances from the parent's edges. Two opposite pins stretch the element. Undefined removes a pin. */
  declare left: Pin;
  declare right: Pin;
  declare top: Pin;
  declare bottom: Pin;
  /** Distance from the parent's centre. Overrides the pins to the edges. */
  declare centerX: Pin;
  declare centerY: Pin;
  declare percentWidth: Pin;
  declare percentHeight: Pin;
  declare minWidth: Pin;
  declare maxWidth: Pin;
  declare minHeight: Pin;
  declare maxHeight: Pin;
  /**
   * Layouts make room for the element at this scale. They ignore its real scale, so a button that is pressed or pulses
   * moves no neighbour.
   */
  declare layoutScale: number;
  /** Keeps the anchor at the centre as the size changes. */
  declare anchorCenter: boolean;
  /** Keeps the element's place in a layout free while the element is hidden. */
  declare keepSpace: boolean;
  /** For `watch`: how many watched properties the class has, including inherited ones. `watched` holds their values. */
  declare watchedCount: number;
  readonly watched: unknown[] = Array((this as UiElement).watchedCount);
  override touchable = true;
  /** Whether a column that is too narrow for this element may make it narrower. True for text, which wraps. */
  readonly wraps: boolean = false;

  /** True while the element arranges its children. Its own changes to them then start no further layout. */
  protected isArranging = false;
  private needsArranging = true;
  private isPlacing = false;
  private stretchedWidth: Pin;
  private stretchedHeight: Pin;
  private measuredWidth: Pin;
  private measuredHeight: { atWidth: number; height: number } | undefined;
  private placedAnchor = { x: 0, y: 0 };

  static {
    UiElement.prototype.watchedCount = 0;
    const defaults = Object.fromEntries(LAYOUT_PROPS.map((key) => [key, undefined]));
    const initial = { ...defaults, layoutScale: 1, anchorCenter: false, keepSpace: false };
    watch(UiElement.prototype, initial, (element) => element.invalidatePlace());
  }

  override get width(): number {
    this.layoutAbove();
    return this.currentWidth();
  }
  override set width(value: number | undefined) {
    super.width = value;
  }

  override get height(): number {
    this.layoutAbove();
    return this.currentHeight();
  }
  override set height(value: number | undefined) {
    super.height = value;
  }

  get isPinned(): boolean {
    return PINS.some((pin) => this[pin] !== undefined);
  }

  /** Lays out the element at once, together with all its parents and everything inside it. */
  layoutNow(): void {
    for (let round = 0; round < MAX_ROUNDS; round++) {
      const due = this.ancestry().filter((element) => element.needsArranging);
      UiElement.findDue(this, due);
      if (due.length === 0) return;
      for (const element of due) element.validate();
    }
  }

  /**
   * Has the element measured and arranged again, with everything that depends on its size. Call this when its content
   * has changed.
   */
  invalidateLayout(): void {
    this.measuredWidth = undefined;
    this.measuredHeight = undefined;
    if (this.parent instanceof UiElement && !this.hasOwnSize) {
      this.needsArranging = true;
      this.parent.invalidateLayout();
    } else this.rearrange();
  }

  /**
   * For layouts: the width that the element takes up in its parent. `given` is the width to which the parent stretches
   * it.
   */
  boxWidth(given?: number): number {
    return this.widthFor(given) * this.layoutScale;
  }

  /** For layouts: the height that the element takes up in its parent at the given `boxWidth`. */
  boxHeight(boxWidth: number, given?: number): number {
    return this.heightFor(boxWidth / this.layoutScale, given) * this.layoutScale;
  }

  /**
   * For layouts: places the element's top left corner, stretches the element and arranges its children. Where a value
   * is undefined, the element keeps its own.
   */
  place(x?: number, y?: number, width?: number, height?: number): void {
    if (width !== this.stretchedWidth || height !== this.stretchedHeight) this.needsArranging = true;
    this.stretchedWidth = width;
    this.stretchedHeight = height;
    this.isPlacing = true;
    this.centerAnchor();
    this.placedAnchor = { x: this.anchorX, y: this.anchorY };
    if (x !== undefined) this.x = x + this.anchorX * this.layoutScale;
    if (y !== undefined) this.y = y + this.anchorY * this.layoutScale;
    this.isPlacing = false;
    this.validate();
  }

  override getBounds(): Rect {
    return { x: 0, y: 0, width: this.currentWidth(), height: this.currentHeight() };
  }

  /**
   * Finds the touched object. An element through which all touches pass finds nothing. Otherwise it would count as
   * content of its parent, which might then take the touch.
   */
  override pick(x: number, y: number): DisplayObject | undefined {
    return this.touchable || this.touchChildren ? super.pick(x, y) : undefined;
  }

  override hitTestPoint(x: number, y: number): boolean {
    const local = this.globalToLocal(x, y);
    return super.pick(local.x, local.y) !== undefined;
  }

  /** Hook: the width of the element's content. */
  protected measureWidth(): number {
    return 0;
  }

  /** Hook: the height of the element's content when the element has this width. */
  protected measureHeight(_width: number): number {
    return 0;
  }

  /** Hook: fits the element's content to its size. */
  protected arrange(_width: number, _height: number): void {}

  protected get hasOwnSize(): boolean {
    return this.explicitWidth !== undefined && this.explicitHeight !== undefined;
  }

  /** Has the element arranged again, but not measured. Use this when nothing has changed that decides its size. */
  protected rearrange(): void {
    this.needsArranging = true;
    if (this.onStage) stage.defer(this.validate);
  }

  protected override stageChanged(onStage: boolean): void {
    const comesWithParent = this.parent instanceof UiElement && this.parent.needsArranging;
    if (onStage && this.needsArranging && !comesWithParent) this.rearrange();
  }

  protected override changed(change: Change): void {
    if (this.isPlacing) return;
    const anchorMoved = this.anchorX !== this.placedAnchor.x || this.anchorY !== this.placedAnchor.y;
    if (change === 'size') this.invalidatePlace();
    else if (change !== 'transform' || anchorMoved) super.changed(change);
  }

  private invalidatePlace(): void {
    this.stretchedWidth = undefined;
    this.stretchedHeight = undefined;
    this.invalidateLayout();
    if (this.parent instanceof UiElement && this.hasOwnSize) this.parent.invalidateLayout();
  }

  private readonly validate = (): void => {
    if (!this.needsArranging || this.isArranging) return;
    this.needsArranging = false;
    const width = this.currentWidth();
    const height = this.currentHeight();
    this.centerAnchor();
    this.isArranging = true;
    try {
      this.arrange(width, height);
    } finally {
      this.isArranging = false;
    }
  };

  /** Adds to `due` everything in the container that still has to be arranged. */
  private static findDue(container: Container, due: UiElement[]): void {
    for (const child of container.children) {
      if (child instanceof UiElement && child.needsArranging) due.push(child);
      if (child instanceof Container) UiElement.findDue(child, due);
    }
  }

  /**
   * This element and its parents, outermost first. The list begins inside the innermost parent that is being arranged,
   * if any.
   */
  private ancestry(): UiElement[] {
    if (this.isArranging) return [];
    return this.parent instanceof UiElement ? [...this.parent.ancestry(), this] : [this];
  }

  private layoutAbove(): void {
    if (this.parent instanceof UiElement) for (const element of this.parent.ancestry()) element.validate();
  }

  private centerAnchor(): void {
    if (!this.anchorCenter) return;
    this.anchorX = this.currentWidth() / 2;
    this.anchorY = this.currentHeight() / 2;
  }

  private currentWidth(): number {
    return this.widthFor(this.stretchedWidth);
  }

  private currentHeight(): number {
    return this.heightFor(this.currentWidth(), this.stretchedHeight);
  }

  private widthFor(given: Pin): number {
    const width = given === undefined ? this.explicitWidth : given / this.layoutScale;
    if (width === undefined) this.measuredWidth ??= this.measureWidth();
    return clamp(width ?? this.measuredWidth ?? 0, this.minWidth, this.maxWidth);
  }

  private heightFor(width: number, given: Pin): number {
    const height = given === undefined ? this.explicitHeight : given / this.layoutScale;
    if (height === undefined && this.measuredHeight?.atWidth !== width) {
      this.measuredHeight = { atWidth: width, height: this.measureHeight(width) };
    }
    return clamp(height ?? this.measuredHeight?.height ?? 0, this.minHeight, this.maxHeight);
  }
}
