import { boundsOf, cornersOf, type Rect } from '../geometry';
import { type Change, DisplayObject } from './DisplayObject';

/**
 * Holds display objects, the first at the back. Its empty area lets touches through; when it is `touchable` it takes
 * those that land on children which take none.
 */
export class Container extends DisplayObject {
  /** When false, a touch on a child counts as one on the container. */
  touchChildren = true;
  /** When true, its whole width and height count as content for touches. */
  solid = false;
  /** Something that opens and closes over all else, as a view does. */
  isLayer = false;
  /** Whether a tap on it can't be taken back. Who taps on in one place has to have had it in sight for a second. */
  isFinal = false;
  /**
   * When it came up, unless a tap opened it there and then. An answer may find the finger on its way elsewhere, so what is
   * final in it takes no tap for a second.
   */
  cameUnaskedAt = Number.NEGATIVE_INFINITY;
  private readonly list: DisplayObject[] = [];

  /**
   * What touches in it are about: a layer itself, the name of a button, or the record that a list's row shows. Where
   * another subject has only just come under the finger, a second tap is passed over.
   */
  get subject(): unknown {
    // A layer that is closing has its touches shut off, and counts as gone.
    return this.isLayer && this.touchChildren ? this : undefined;
  }

  /** The live list: copy it before adding or removing in a loop. */
  get children(): readonly DisplayObject[] {
    return this.list;
  }

  /** Puts the child in front, taking it from where it was. */
  addChild<Child extends DisplayObject>(child: Child): Child {
    return this.addChildAt(child, this.list.length);
  }

  /** An index out of range means the front. */
  addChildAt<Child extends DisplayObject>(child: Child, index: number): Child {
    if (child instanceof Container && child.contains(this)) throw new Error('A container cannot hold itself');
    if (child.parent === this) {
      this.setChildIndex(child, index);
      return child;
    }
    // A listener of the removal may have put it somewhere else.
    while (child.parent) child.removeFromParent();
    this.insert(child, index);
    child.parent = this;
    child.visual.setParent(this.visual);
    this.childAdded(child);
    child.syncStage();
    return child;
  }

  /** Does nothing for an object that is not its child. */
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

  /** -1 for an object that is not its child. */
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

  /** Everything in it at any depth, each object before its children, added to `found`. */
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

  /** Hook: runs before the child hears of the stage. */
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
