import { VRdBase } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { ItemBarSlot } from '#items/widgets/ItemBarSlot';
import { defineSkin, widget } from '#ui';
import { CELL_PROPS, SLOT_PROPS, showEntryRed } from './bagCell';

const skin = defineSkin(
  'backpack/BagLBarRenSkin',
  CELL_PROPS,
  widget('slot', ItemBarSlot, { scale: SLOT_PROPS.scale }),
);

/** A bag cell with a fragment, and a bar that shows how many pieces the player has. */
export class BagLBarRen extends VRdBase.of(skin)<BagItem | null> {
  protected override dataChanged(entry: BagItem | null): void {
    const { goodsItem } = this.parts.slot.parts;
    goodsItem.wayType = SLOT_PROPS.wayType;
    this.parts.slot.updateData(entry);
    showEntryRed(goodsItem, entry);
  }
}
