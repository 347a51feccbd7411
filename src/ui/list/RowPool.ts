import { type Container, contain } from '#engine';
import type { ItemRow } from './ItemRow';

interface Use<Row> {
  row: Row;
  rowClass: new () => Row;
  isStale: boolean;
}

/** The rows of a list. Rows in use are kept by item index, and spare rows wait on the stage, hidden. */
export class RowPool<Item, Row extends ItemRow<Item>> {
  private readonly used = new Map<number, Use<Row>>();
  private readonly spare: Use<Row>[] = [];

  constructor(private readonly list: Container) {}

  /** The rows in use, in the order of their items. */
  entries(): [index: number, row: Row][] {
    return [...this.used].map(([index, { row }]): [number, Row] => [index, row]).sort(([a], [b]) => a - b);
  }

  at(index: number): Row | undefined {
    return this.used.get(index)?.row;
  }

  /** Returns the row of an item and brings it up to date. `prepare` runs before the row receives its item. */
  take(index: number, item: Item, rowClass: new () => Row, prepare: (row: Row) => void): Row {
    if (this.used.get(index)?.rowClass !== rowClass) this.release(index);
    const use = this.used.get(index) ?? this.findSpare(rowClass);
    this.used.set(index, use);
    if (use.isStale) {
      use.isStale = false;
      use.row.name = `item${index + 1}`;
      use.row.visible = true;
      prepare(use.row);
      contain(`Showing an item in ${rowClass.name}`, () => use.row.showItem(item, index));
    }
    return use.row;
  }

  markStale(matches: (index: number) => boolean): void {
    for (const [index, use] of this.used) use.isStale ||= matches(index);
  }

  releaseOutside(first: number, end: number): void {
    for (const index of this.used.keys()) if (index < first || index >= end) this.release(index);
  }

  dropAll(): void {
    this.releaseOutside(0, 0);
    for (const { row } of this.spare.splice(0)) {
      row.destroy?.();
      row.removeFromParent();
    }
  }

  private release(index: number): void {
    const use = this.used.get(index);
    if (!use) return;
    this.used.delete(index);
    use.row.name = 'spare';
    use.row.visible = false;
    this.spare.push({ ...use, isStale: true });
  }

  private findSpare(rowClass: new () => Row): Use<Row> {
    const at = this.spare.findIndex((use) => use.rowClass === rowClass);
    const [found] = at < 0 ? [] : this.spare.splice(at, 1);
    return found ?? { row: this.list.addChild(new rowClass()), rowClass, isStale: true };
  }
}
