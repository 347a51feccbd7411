/*
 * Shows an item with its name below it, both found from a bare base id, so the cell also works for
 * items that the player doesn't own and that have no bag entry.
 */
import { VRdBase } from '#framework';
import { STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { defineSkin, label, widget } from '#ui';

const skin = defineSkin(
  'hero/HeroSilkBookItemSkin',
  { layout: 'column', width: 124, height: 136, gap: 4, align: 'center' },
  widget('item', ItemSlot),
  label('nameLabel'),
);

/** An item and its name, for handbooks that list base ids. */
export class HeroSilkBookItem extends VRdBase.of(skin)<number> {
  protected override dataChanged(baseId: number): void {
    this.parts.item.showKind(baseId);
    writeName(this.parts.nameLabel, baseId, STYLE_COLOR_LIST2);
  }
}
