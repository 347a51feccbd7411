/*
 * Draws a bag entry in the divine weapon slot and then sets its red dot. `BackpackUi` picks this
 * class for the `shenbing` kind and may pass null for filler cells.
 */
import { VRdBase } from '#framework';
import { ShenBingItemSlot } from '#heroes/equipment/widgets/ShenBingItemSlot';
import type { BagItem } from '#items/bag/BackpackConst';
import { defineSkin, widget } from '#ui';
import { CELL_PROPS, SLOT_PROPS, showEntryRed } from './bagCell';

const skin = defineSkin('backpack/BagSbRenSkin', CELL_PROPS, widget('slot', ShenBingItemSlot, SLOT_PROPS));

/** A bag cell with a divine weapon. */
export class BagSbRen extends VRdBase.of(skin)<BagItem | null> {
  protected override dataChanged(entry: BagItem | null): void {
    this.parts.slot.updateData(entry);
    showEntryRed(this.parts.slot, entry);
  }
}
