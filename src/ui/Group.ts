import type { Change, DisplayObject } from '#engine';
import { columnLayout, rowLayout, tileLayout } from './layout/flowLayouts';
import { type Align, insetsOf, type Justify, type Padding, type Spacing } from './layout/Layout';
import { pinLayout } from './layout/pinLayout';
import { UiElement, watch } from './UiElement';

const layouts = { pins: pinLayout, row: rowLayout, column: columnLayout, tiles: tileLayout };

export type LayoutName = keyof typeof layouts;

/** Lays out its children. Without a size of its own it is as large as they need. Hidden children take no room. */
export class Group extends UiElement implements Spacing {
  declare layout: LayoutName;
  /**
   * Room around the children of a row, column or tiles. Pinned children ignore it, so a background also covers the
   * padding.
   */
  declare padding: Padding;
  declare gap: number;
  declare lineGap: number | undefined;
  declare columns: number | undefined;
  declare align: Align;
  declare justify: Justify;

  static {
    const spacing = { gap: 0, lineGap: undefined, columns: undefined, align: 'center', justify: 'start' } as const;
    watch(Group.prototype, { layout: 'pins', padding: 0, ...spacing }, (group) => group.invalidateLayout());
  }

  constructor(layout?: LayoutName) {
    super();
    if (layout) this.layout = layout;
  }

  override childChanged(child: DisplayObject, change: Change): void {
    if (!(child instanceof UiElement)) return;
    // Moving a child that was placed by the layout doesn't start a new layout, so that the child can be tweened.
    const movedFreely = this.layout === 'pins' && !child.isPinned && !this.hasOwnSize;
    if (change !== 'position' || movedFreely) this.invalidateLayout();
  }

  protected get elements(): UiElement[] {
    return this.children.filter((child) => child instanceof UiElement);
  }

  protected override measureWidth(): number {
    return layouts[this.layout].width(this.flowing(), this) + this.insets().width;
  }

  protected override measureHeight(width: number): number {
    const insets = this.insets();
    return layouts[this.layout].height(this.flowing(), width - insets.width, this) + insets.height;
  }

  protected override arrange(width: number, height: number): void {
    const flowing = this.layout === 'pins' ? [] : this.flowing();
    const insets = this.insets();
    const inner = { ...insets, width: width - insets.width, height: height - insets.height };
    layouts[this.layout].arrange(flowing, inner, this);
    const others = this.elements.filter((child) => !flowing.includes(child));
    pinLayout.arrange(others, { x: 0, y: 0, width, height }, this);
  }

  protected override childAdded(child: DisplayObject): void {
    if (child instanceof UiElement) this.invalidateLayout();
  }

  protected override childRemoved(child: DisplayObject): void {
    this.childAdded(child);
  }

  protected override childrenReordered(): void {
    if (this.layout !== 'pins') this.invalidateLayout();
  }

  private insets() {
    return insetsOf(this.layout === 'pins' ? 0 : this.padding);
  }

  /** The children that decide the group's size. */
  private flowing(): UiElement[] {
    return this.elements.filter(
      (child) => (child.visible || child.keepSpace) && (this.layout === 'pins' || !child.isPinned),
    );
  }
}
