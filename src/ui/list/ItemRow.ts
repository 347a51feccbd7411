import type { UiElement } from '../UiElement';

/** What a list needs of a row. The framework's `VRdBase` is the usual one. */
export interface ItemRow<Item> extends UiElement {
  /** Called on the stage, each time the row is given an item or its item changes. */
  showItem(item: Item, index: number): void;
  selected?: boolean;
  /** Called when the list drops the row for good. */
  destroy?(): void;
}

export type RowClass<Item, Row = ItemRow<Item>> = new () => Row & ItemRow<Item>;
