import type { ItemRow, Skin } from '#ui';
import { Widget, wearing } from './Widget';

/** What tells the records of the protocol apart. As text, since each reply has 64-bit ids of its own. */
function idOf(item: unknown): string | undefined {
  const { role_id, id = role_id } = Object(item) as { id?: unknown; role_id?: unknown };
  return id === undefined ? undefined : String(id);
}

/** The base of list rows. A list hands a row one item after another, and destroys it when it is done with it. */
export class VRdBase<Item, S extends Skin = Skin> extends Widget<S> implements ItemRow<Item> {
  /** The item shown. It is there from the first `dataChanged` on. */
  declare data: Item;
  itemIndex = -1;
  override solid = true;
  private isSelected = false;

  /** The base class for a row with this skin: `class GoodsRow extends VRdBase.of(skin)<Goods>`. */
  static override of<S extends Skin>(skin: S): new <Item>() => VRdBase<Item, S> {
    return wearing(VRdBase, skin);
  }

  /** True for the row of the list's `selectedIndex`; it then shows its skin's state "selected". */
  get selected(): boolean {
    return this.isSelected;
  }
  set selected(selected: boolean) {
    if (selected === this.isSelected) return;
    this.isSelected = selected;
    this.showStates();
  }

  /** A row serves one item after another. Where items have no id, a row may tell them apart by something else. */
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
