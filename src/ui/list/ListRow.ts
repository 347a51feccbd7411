import { Component } from '../Component';
import type { Skin } from '../skin/Skin';
import { type UiElement, watch } from '../UiElement';

/** What a list needs of a row. */
export interface ItemRow<Item> extends UiElement {
  /** Called on the stage, each time the row is given an item or its item changes. */
  showItem(item: Item, index: number): void;
  selected?: boolean;
  /** Called when the list drops the row for good. */
  destroy?(): void;
}

export type RowClass<Item, Row = unknown> = new () => Row & ItemRow<Item>;

/** A row with a skin, which shows the state "selected". One row serves many items in turn: `dataChanged` sets all. */
export abstract class ListRow<Item, S extends Skin = Skin> extends Component<S> implements ItemRow<Item> {
  /** The item shown. It is there from the first `dataChanged` on. */
  declare data: Item;
  declare selected: boolean;
  itemIndex = -1;
  override solid = true;

  static {
    watch<ListRow<unknown>>(ListRow.prototype, { selected: false }, (row) => row.showStates());
  }

  showItem(item: Item, index: number): void {
    this.data = item;
    this.itemIndex = index;
    this.dataChanged(item);
  }

  protected abstract dataChanged(item: Item): void;

  protected override activeStates(): string[] {
    return this.selected ? [...super.activeStates(), 'selected'] : super.activeStates();
  }
}
