/*
 * Draws a bag entry in the standard item slot and then sets the slot's red dot. A null entry takes
 * the same path, which is how the filler cells of `BackpackUi` are drawn.
 */
import { VRdBase } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, widget } from '#ui';
import { CELL_PROPS, SLOT_PROPS, showEntryRed } from './bagCell';

const skin = defineSkin('backpack/BagLItemRenSkin', CELL_PROPS, widget('slot', ItemSlot, SLOT_PROPS));

/** A cell of the bag window, with an item or empty. */
export class BagListItemRen extends VRdBase.of(skin)<BagItem | null> {
  protected override dataChanged(entry: BagItem | null): void {
    this.parts.slot.updateData(entry);
    showEntryRed(this.parts.slot, entry);
  }
}
