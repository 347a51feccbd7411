import { VRdBase } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, widget } from '#ui';

export interface Offering {
  entry: BagItem;
  isSelect: boolean;
}

const skin = defineSkin(
  'godanimal/GAResItemRdrSk',
  { size: 100 },
  widget('item', () => new ItemSlot(true)),
);

/** An item that can be put into the furnace. The list handles the taps. */
export class GAResItemRdr extends VRdBase.of(skin)<Offering> {
  protected override dataChanged({ entry, isSelect }: Offering): void {
    this.parts.item.updateData(entry);
    this.parts.item.setSelectStatus(isSelect);
  }
}
