import { EventDispatcher } from '#engine';

export type CollectionChange = { kind: 'reset' } | { kind: 'add' | 'remove' | 'update'; index: number };

/** A collection of items. The lists that show it hear of its changes. */
export class Collection<Item> extends EventDispatcher<{ change: [change: CollectionChange] }> {
  private items: Item[];

  constructor(items: readonly Item[] = []) {
    super();
    this.items = [...items];
  }

  get source(): readonly Item[] {
    return this.items;
  }

  /**
   * Copies the given array, because the lists that show this collection would not notice later changes to the array.
   */
  set source(items: readonly Item[]) {
    this.items = [...items];
    this.refresh();
  }

  get length(): number {
    return this.items.length;
  }

  at(index: number): Item | undefined {
    return this.items[index];
  }

  add(item: Item, index = this.items.length): void {
    const place = Math.max(0, Math.min(index, this.items.length));
    this.items.splice(place, 0, item);
    this.emit('change', { kind: 'add', index: place });
  }

  removeAt(index: number): void {
    if (!(index in this.items)) return;
    this.items.splice(index, 1);
    this.emit('change', { kind: 'remove', index });
  }

  remove(item: Item): void {
    this.removeAt(this.items.indexOf(item));
  }

  /** Replaces one item in place: only its row is drawn again. */
  replaceAt(index: number, item: Item): void {
    if (!(index in this.items)) return;
    this.items[index] = item;
    this.emit('change', { kind: 'update', index });
  }

  /** Draws the row of a changed item again. */
  itemChanged(item: Item): void {
    this.replaceAt(this.items.indexOf(item), item);
  }

  /** Draws every row again. */
  refresh(): void {
    this.emit('change', { kind: 'reset' });
  }
}
