import { VRdBase } from '#framework';
import type { Goods } from '#items/bag/BackpackConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, image, picture, roundButton, widget } from '#ui';
import { giftArt } from '../../SwingGiftConst';

export interface Grid {
  /** The item in the slot, or undefined while the player has chosen none. */
  item?: Goods;
  isCurrent?: boolean;
  /** Called when the player taps the slot. Without this function, a tap shows the item's tips. */
  open?(): void;
}

const skin = defineSkin(
  'swingGift/DzlbSelItemSkin',
  { size: 92, solid: true },
  picture('sys_icon_djbg1', { size: 88, center: true }),
  roundButton('addBtn', 'add', { center: true, touchable: false }),
  widget('item', ItemSlot, { center: true, scale: 0.88 }),
  image('exchange', giftArt('change'), { size: 36, right: -2, top: -2, touchable: false }),
  image('selection', 'ui_selection', { fill: -6, touchable: false }),
);

/** A slot for one item in a custom gift. */
export class GridSlot extends VRdBase.of(skin)<Grid> {
  constructor() {
    super();
    this.addVTapLit(this, () => this.data.open?.());
  }

  protected override dataChanged({ item, isCurrent = false, open }: Grid): void {
    const { parts } = this;
    parts.item.updateData(item);
    parts.item.isUseClick = !open;
    parts.addBtn.visible = !item;
    parts.exchange.visible = Boolean(item && open);
    parts.selection.visible = isCurrent;
  }
}
