import type { UiElement } from '../UiElement';

/** What a list needs of its rows. Most rows extend the framework's `VRdBase`. */
export interface ItemRow<Item> extends UiElement {
  /**
   * Shows an item. Called while the row is on the stage, whenever the row gets another item or its item has changed.
   */
  showItem(item: Item, index: number): void;
  selected?: boolean;
  /** Called when the list drops the row for good. */
  destroy?(): void;
}

export type RowClass<Item, Row = ItemRow<Item>> = new () => Row & ItemRow<Item>;
