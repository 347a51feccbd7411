import { type Change, type DisplayEvents, type DisplayObject, type Touch, Tween } from '#engine';
import { Group } from '../Group';
import { across } from '../layout/flowLayouts';
import { alignedAt, insetsOf, largest, spread } from '../layout/Layout';
import { type Direction, Scroller } from '../scroll/Scroller';
import { watch } from '../UiElement';
import { Collection, type CollectionChange } from './Collection';
import type { ItemRow } from './ItemRow';
import { Lines } from './Lines';
import { RowPool } from './RowPool';

/** How fast `rollToIndex` scrolls, in stage units per millisecond. */
const ROLL_SPEED = 3;

export interface ListEvents<Item> extends DisplayEvents {
  itemTap: [item: Item, index: number];
}

/**
 * Shows items as rows, `columns` to a line. In a scroller only the lines in sight have rows, which are reused without
 * leaving the stage. Lines may differ in length. The first item's row is named "item1", the next "item2", and so on.
 */
export class List<Item, Row extends ItemRow<Item> = ItemRow<Item>> extends Group {
  declare readonly eventTypes: ListEvents<Item>;
  declare direction: Direction;
  /** When false, every item has a row, even out of sight. */
  declare virtual: boolean;
  /** The index of the item whose row shows as `selected`; -1 for none. Only code sets this, not a tap. */
  declare selectedIndex: number;
  /** Chooses the row class for each item. Overrides `rowClass`. */
  rowClassFor: ((item: Item) => new () => Row) | undefined = undefined;
  private source = new Collection<Item>();
  private readonly pool = new RowPool<Item, Row>(this);
  private readonly lines = new Lines();
  private watchedScroller: Scroller | undefined;
  /**
   * The room across the list's direction: the width of a vertical list, without padding. Undefined until it is known.
   */
  private breadth: number | undefined;
  private reportedLength: number | undefined;
  private isFilling = false;

  static {
    const initial = { direction: 'vertical', virtual: true, selectedIndex: -1 } as const;
    watch<List<unknown>>(List.prototype, initial, (list) => list.invalidateLayout());
  }

  constructor(private ownRowClass: new () => Row) {
    super();
    this.align = 'stretch';
    this.on('tap', this.tapRow, this);
  }

  get rowClass(): new () => Row {
    return this.ownRowClass;
  }
  set rowClass(rowClass: new () => Row) {
    if (rowClass === this.ownRowClass) return;
    this.ownRowClass = rowClass;
    this.pool.dropAll();
    this.lines.forget();
    this.invalidateLayout();
  }

  get collection(): Collection<Item> {
    return this.source;
  }
  set collection(collection: Collection<Item>) {
    this.source.offOwner(this);
    this.source = collection;
    this.followCollection();
  }

  /** Setting the items draws every row again, but doesn't scroll. */
  get items(): readonly Item[] {
    return this.source.source;
  }
  set items(items: readonly Item[]) {
    this.source.source = items;
  }

  /**
   * The scroller that moves the list. For a list inside another list's row, the outer list's scroller doesn't count.
   */
  get scroller(): Scroller | undefined {
    const holder = this.parent?.lineage().find((node) => node instanceof Scroller || node instanceof List);
    return holder instanceof Scroller && [this.direction, 'both'].includes(holder.direction) ? holder : undefined;
  }

  /** The rows that exist now, in order. */
  get rows(): Row[] {
    this.layoutNow();
    return this.pool.entries().map(([, row]) => row);
  }

  /** The row of an item. Undefined while the item is out of sight. */
  rowAt(index: number): Row | undefined {
    this.layoutNow();
    return this.pool.at(index);
  }

  /** Scrolls so that an item is at the start of the scroller, or as near to it as the end of the list allows. */
  scrollToIndex(index: number): void {
    const { scroller, scrollKey: key } = this;
    const line = Math.floor(Math.max(0, Math.min(index, this.source.length - 1)) / this.perLine);
    // The first jump relies on estimated sizes. It brings lines into sight, and their measured sizes correct the next
    // jump.
    for (let round = 0; scroller && round < 3; round++) {
      this.layoutNow();
      scroller[key] += this.startIn(scroller) + this.lines.startOf(line) - (line === 0 ? this.leadIn : 0);
    }
  }

  /** Scrolls to an item smoothly, so that the player sees the rows on the way. */
  rollToIndex(index: number): void {
    const { scroller, scrollKey: key } = this;
    if (!scroller) return;
    Tween.remove(scroller);
    const from = scroller[key];
    this.scrollToIndex(index);
    const to = scroller[key];
    scroller[key] = from;
    Tween.of(scroller).to({ [key]: to }, Math.abs(to - from) / ROLL_SPEED);
  }

  destroy(): void {
    this.collection = new Collection();
    this.pool.dropAll();
  }

  override childChanged(child: DisplayObject, change: Change): void {
    if (!this.isArranging && change !== 'position') super.childChanged(child, change);
  }

  protected override measureWidth(): number {
    return this.measure(!this.isVertical) + insetsOf(this.padding).width;
  }

  protected override measureHeight(width: number): number {
    const insets = insetsOf(this.padding);
    if (this.isVertical) this.breadth = width - insets.width;
    return this.measure(this.isVertical) + insets.height;
  }

  protected override arrange(width: number, height: number): void {
    const insets = insetsOf(this.padding);
    const breadth = this.isVertical ? width - insets.width : height - insets.height;
    this.breadth = breadth;
    this.fill();
    const length = this.isVertical ? height - insets.height : width - insets.width;
    const lead = this.perLine > 1 ? 0 : alignedAt(this.justify, Math.max(0, length - this.lines.length));
    const cell = this.perLine > 1 ? this.widestRow() : breadth;
    const spreadCells = (count: number) => spread(Array<number>(count).fill(cell), breadth, this.gap, this.justify);
    const cells = spreadCells(this.perLine);
    // A grid centres its last line, as tiles do. In a scroller, it only centres a line that is also the first.
    const isCentred = this.justify === 'center' && (!this.scroller || this.source.length < this.perLine);
    const left = isCentred ? this.source.length % this.perLine : 0;
    const lastCells = spreadCells(left);
    for (const [index, row] of this.pool.entries()) {
      const given = this.givenBreadth(row);
      const along = lead + this.lines.startOf(Math.floor(index / this.perLine));
      const isLast = index >= this.source.length - left;
      const aside =
        ((isLast ? lastCells : cells)[index % this.perLine] ?? 0) +
        alignedAt(this.align, cell - this.breadthOf(row, given));
      if (this.isVertical) row.place(insets.x + aside, insets.y + along, given, undefined);
      else row.place(insets.x + along, insets.y + aside, undefined, given);
      if (row.selected !== undefined) row.selected = index === this.selectedIndex;
      // Later rows lie in front of earlier ones.
      this.setChildIndex(row, -1);
    }
    if (this.reportedLength === undefined || this.reportedLength === this.lines.length) return;
    // New rows have changed the length since the layout asked for it, so have the layout ask again.
    this.reportedLength = undefined;
    this.invalidateLayout();
  }

  protected override stageChanged(onStage: boolean): void {
    super.stageChanged(onStage);
    this.source.offOwner(this);
    this.watchedScroller?.offOwner(this);
    this.watchedScroller = onStage ? this.scroller : undefined;
    this.watchedScroller?.on('viewChange', this.rearrange, this);
    this.followCollection();
  }

  private get scrollKey(): 'scrollX' | 'scrollY' {
    return this.isVertical ? 'scrollY' : 'scrollX';
  }

  private get isVertical(): boolean {
    return this.direction === 'vertical';
  }

  private get perLine(): number {
    return this.columns ?? 1;
  }

  private get leadIn(): number {
    return insetsOf(this.padding)[this.isVertical ? 'y' : 'x'];
  }

  /**
   * Listens to the collection, but only while the list is on the stage, so that a collection that lives longer doesn't
   * keep the list in memory.
   */
  private followCollection(): void {
    if (this.onStage) this.source.on('change', this.itemsChanged, this);
    this.itemsChanged({ kind: 'reset' });
  }

  private itemsChanged(change: CollectionChange): void {
    if (change.kind === 'reset') this.pool.markStale(() => true);
    else if (change.kind === 'update') this.pool.markStale((index) => index === change.index);
    else {
      this.pool.markStale((index) => index >= change.index);
      if (this.perLine === 1) this.lines.splice(change.index, change.kind === 'add' ? 1 : -1);
    }
    this.invalidateLayout();
  }

  private measure(along: boolean): number {
    this.fill();
    if (!along) return this.perLine * (this.widestRow() + this.gap) - this.gap;
    this.reportedLength = this.lines.length;
    return this.reportedLength;
  }

  private widestRow(): number {
    return largest(this.pool.entries().map(([, row]) => this.breadthOf(row, undefined)));
  }

  /**
   * The width to which the list stretches a row, or the height in a horizontal list. Undefined for a row that shares
   * its line, or has a size of its own.
   */
  private givenBreadth(row: Row): number | undefined {
    if (this.perLine > 1 || this.breadth === undefined) return undefined;
    return this.isVertical
      ? across(row.percentWidth, row.explicitWidth, this.align, this.breadth)
      : across(row.percentHeight, row.explicitHeight, this.align, this.breadth);
  }

  private breadthOf(row: Row, given: number | undefined): number {
    return this.isVertical ? row.boxWidth(given) : row.boxHeight(row.boxWidth(), given);
  }

  /** The position of the list's first line, relative to the scroller's edge. */
  private startIn(scroller: Scroller): number {
    const between = this.lineage().slice(0, this.lineage().indexOf(scroller));
    const offsets = between.map((node) => (this.isVertical ? node.y - node.anchorY : node.x - node.anchorX));
    return offsets.reduce((sum, offset) => sum + offset, this.leadIn);
  }

  /** Gives rows to the lines in sight and measures them. */
  private fill(): void {
    if (!this.onStage || this.isFilling) return;
    const wasArranging = this.isArranging;
    this.isFilling = this.isArranging = true;
    try {
      this.fillLines(this.virtual ? this.watchedScroller : undefined);
    } finally {
      this.isFilling = false;
      this.isArranging = wasArranging;
    }
  }

  private fillLines(scroller: Scroller | undefined): void {
    const { lines, perLine, pool } = this;
    const count = Math.ceil(this.source.length / perLine);
    lines.setShape(count, this.lineGap ?? this.gap);
    const sight = scroller ? scroller.sight[this.isVertical ? 'height' : 'width'] : Infinity;
    const from = scroller ? -this.startIn(scroller) : 0;
    const first = scroller && lines.hasEstimate ? lines.lineAt(from) : 0;
    if (lines.hasEstimate) pool.releaseOutside(first * perLine, (lines.lineAt(from + sight) + 1) * perLine);
    // New lines above a line that the player already sees must not move that line.
    const seen = Math.floor((pool.entries()[0]?.[0] ?? 0) / perLine);
    const seenAt = lines.startOf(seen);
    let line = first;
    for (; line < count && (line === first || line <= seen || lines.startOf(line) < from + sight); line++) {
      lines.measured(line, this.fillLine(line));
    }
    pool.releaseOutside(first * perLine, Math.min(this.source.length, line * perLine));
    if (seen < count && lines.startOf(seen) !== seenAt) scroller?.shift(this.direction, lines.startOf(seen) - seenAt);
  }

  private fillLine(line: number): number {
    const first = line * this.perLine;
    const lengths = this.items.slice(first, first + this.perLine).map((item, column) => {
      const row = this.pool.take(first + column, item, this.rowClassFor?.(item) ?? this.rowClass, (fresh) => {
        // Give the row its width before its item, so that it can measure its text.
        if (this.isVertical) fresh.place(undefined, undefined, this.givenBreadth(fresh));
      });
      return this.isVertical ? row.boxHeight(row.boxWidth(this.givenBreadth(row))) : row.boxWidth();
    });
    return largest(lengths);
  }

  private tapRow({ target }: Touch): void {
    const [index] = this.pool.entries().find(([, row]) => row.contains(target)) ?? [];
    if (index !== undefined && index < this.source.length) this.emit('itemTap', this.items[index] as Item, index);
  }
}
