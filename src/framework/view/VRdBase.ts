import type { Skin } from '#ui';
import { Widget, wearing } from './Widget';

/** The base of list rows. A list hands a row one item after another, and destroys it when it is done with it. */
export class VRdBase<Item, S extends Skin = Skin> extends Widget<S> {
  /** The item that it shows. */
  data: Item | undefined;
  /** The item's place in the list. */
  index = -1;

  /** The base class for a row with this skin: `class GoodsRow extends VRdBase.of(skin)<Goods>`. */
  static override of<S extends Skin>(skin: S): new <Item>() => VRdBase<Item, S> {
    return wearing(VRdBase, skin);
  }

  /** Hook: draw the item. Set every part, since the row may have shown another item before. */
  protected dataChanged(_item: Item): void {}
}
