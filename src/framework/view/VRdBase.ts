import type { ItemRow, Skin } from '#ui';
import { Widget, wearing } from './Widget';

/** The id that tells records of the protocol apart. It is a text, because 64-bit ids are new objects in each reply. */
function idOf(item: unknown): string | undefined {
  const { role_id, id = role_id } = Object(item) as { id?: unknown; role_id?: unknown };
  return id === undefined ? undefined : String(id);
}

/** The base of list rows. A list uses the same row for one item after another, and destroys it in the end. */
export class VRdBase<Item, S extends Skin = Skin> extends Widget<S> implements ItemRow<Item> {
  /** The item that the row shows. It is set before the first `dataChanged`. */
  declare data: Item;
  itemIndex = -1;
  override solid = true;
  private isSelected = false;

  /** The base class for a row with this skin: `class GoodsRow extends VRdBase.of(skin)<Goods>`. */
  static override of<S extends Skin>(skin: S): new <Item>() => VRdBase<Item, S> {
    return wearing(VRdBase, skin);
  }

  /** Whether this row shows the list's selected item. A selected row shows the state "selected" of its skin. */
  get selected(): boolean {
    return this.isSelected;
  }
  set selected(selected: boolean) {
    if (selected === this.isSelected) return;
    this.isSelected = selected;
    this.showStates();
  }

  /**
   * What a tap on this row is about: the item, not the row, since the row may show another item later. Override it if
   * the items have no id.
   */
  override get subject(): unknown {
    return idOf(this.data);
  }

  showItem(item: Item, index: number): void {
    this.data = item;
    this.itemIndex = index;
    this.dataChanged(item);
  }

  /** Hook: draw the item. Set every part, since the row may have shown another item before. */
  protected dataChanged(_item: Item): void {}

  protected override activeStates(): string[] {
    return this.isSelected ? [...super.activeStates(), 'selected'] : super.activeStates();
  }
}
