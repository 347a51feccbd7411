import { VRdBase } from '#framework';
import type { SlotItem } from '#items/tips/SlotItem';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, widget } from '#ui';

const skin = defineSkin('hero/HRlveRItSk', { layout: 'row' }, widget('slot', ItemSlot));

/** One item that the player would get back. A piece of gear shows its levels. */
export class HRlveRIt extends VRdBase.of(skin)<SlotItem> {
  protected override dataChanged(item: SlotItem): void {
    this.parts.slot.updateData(item);
  }
}
