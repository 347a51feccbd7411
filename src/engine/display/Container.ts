import { boundsOf, cornersOf, type Rect } from '../geometry';
import { type Change, DisplayObject } from './DisplayObject';

/**
 * Holds display objects, the first at the back. Touches pass through its empty area. If it is `touchable`, it takes the
 * touches on children that are not.
 */
export class Container extends DisplayObject {
  /** When false, a touch on a child counts as one on the container. */
  touchChildren = true;
  /** When true, touches land on its whole width and height, even where it has no children. */
  solid = false;
  /** True for a view, and for anything else that opens in front of other things and closes again. */
  isLayer = false;
  /**
   * Set this where a tap can't be undone. While the player keeps tapping, the taps are ignored until the container has
   * been visible for a second.
   */
  isFinal = false;
  /**
   * When the container appeared, unless a tap opened it directly. For a second after that, everything `isFinal` in the
   * container ignores taps, because the player may have been about to tap something else.
   */
  cameUnaskedAt = Number.NEGATIVE_INFINITY;
  private readonly list: DisplayObject[] = [];

  /**
   * What the player means to touch here: the layer itself, the button with this name, or the record that the list row
   * shows. If the subject in one place has just changed, quick taps there are ignored.
   */
  get subject(): unknown {
    // A layer that is closing takes no more touches, and counts as gone.
    return this.isLayer && this.touchChildren ? this : undefined;
  }

  /** The live list of children. Copy it before you add or remove children in a loop. */
  get children(): readonly DisplayObject[] {
    return this.list;
  }

  /** Adds the child in front of the others, and removes it from its former parent. */
  addChild<Child extends DisplayObject>(child: Child): Child {
    return this.addChildAt(child, this.list.length);
  }

  /** Adds the child at an index. An index out of range means the front. */
  addChildAt<Child extends DisplayObject>(child: Child, index: number): Child {
    if (child instanceof Container && child.contains(this)) throw new Error('A container cannot hold itself');
    if (child.parent === this) {
      this.setChildIndex(child, index);
      return child;
    }
    // Remove the child again if a listener of the removal has added it somewhere else.
    while (child.parent) child.removeFromParent();
    this.insert(child, index);
    child.parent = this;
    child.visual.setParent(this.visual);
    this.childAdded(child);
    child.syncStage();
    return child;
  }

  /** Does nothing if the object is not a child of this container. */
  removeChild(child: DisplayObject): void {
    if (child.parent !== this) return;
    this.unlistChild(child);
    child.parent = undefined;
    child.visual.setParent(undefined);
    this.childRemoved(child);
    child.syncStage();
  }

  removeChildren(): void {
    for (const child of [...this.list].reverse()) this.removeChild(child);
  }

  /** The child's index, or -1 if the object is not a child of this container. */
  getChildIndex(child: DisplayObject): number {
    return this.list.indexOf(child);
  }

  /** Moves a child without taking it off the stage. An index out of range means the front. */
  setChildIndex(child: DisplayObject, index: number): void {
    if (child.parent !== this || this.list[index] === child) return;
    this.unlistChild(child);
    this.insert(child, index);
    this.visual.touch();
    this.childrenReordered();
  }

  sortChildren(compare: (a: DisplayObject, b: DisplayObject) => number): void {
    this.list.sort(compare);
    this.visual.children = this.list.map((child) => child.visual);
    this.visual.touch();
    this.childrenReordered();
  }

  getChildByName(name: string): DisplayObject | undefined {
    return this.list.find((child) => child.name === name);
  }

  /** Whether the object is this container or lies anywhere in it. */
  contains(object: DisplayObject | undefined): boolean {
    return object !== undefined && (object === this || this.contains(object.parent));
  }

  /**
   * Appends everything inside this container, at any depth, to `found` and returns it. Parents come before their
   * children.
   */
  descendants(found: DisplayObject[] = []): DisplayObject[] {
    for (const child of this.list) {
      found.push(child);
      if (child instanceof Container) child.descendants(found);
    }
    return found;
  }

  /** Hook: a child's position, size, transform or visibility changed. */
  childChanged(_child: DisplayObject, _change: Change): void {}

  override syncStage(onStage?: boolean): void {
    const before = this.onStage;
    super.syncStage(onStage);
    if (before !== this.onStage) for (const child of [...this.list]) child.syncStage();
  }

  /** Hook: a child has been added. Runs before the child learns that it is on the stage. */
  protected childAdded(_child: DisplayObject): void {}

  protected childRemoved(_child: DisplayObject): void {}

  protected childrenReordered(): void {}

  protected override contentBounds(): Rect {
    return boundsOf(
      this.list.flatMap((child) => {
        const bounds = child.visible && !child.isMask ? child.getBounds() : undefined;
        return bounds?.width || bounds?.height ? cornersOf(child.localMatrix.applyToRect(bounds)) : [];
      }),
    );
  }

  protected override covers(x: number, y: number): boolean {
    return this.solid && super.covers(x, y);
  }

  protected override pickContent(x: number, y: number): DisplayObject | undefined {
    let hasContent = false;
    for (let index = this.list.length - 1; index >= 0; index--) {
      const child = this.list[index];
      if (!child?.visible || child.isMask) continue;
      const local = child.localMatrix.inverse().apply(x, y);
      const found = child.pick(local.x, local.y);
      if (found && !this.touchChildren) return this;
      if (found?.touchable) return found;
      hasContent ||= found !== undefined;
    }
    return hasContent ? this : super.pickContent(x, y);
  }

  private insert(child: DisplayObject, index: number): void {
    const at = index < 0 ? this.list.length : index;
    this.list.splice(at, 0, child);
    this.visual.children ??= [];
    this.visual.children.splice(at, 0, child.visual);
  }

  private unlistChild(child: DisplayObject): void {
    const at = this.list.indexOf(child);
    this.list.splice(at, 1);
    this.visual.children?.splice(at, 1);
  }
}
