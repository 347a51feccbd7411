/*
 * Draws one `WornRow`: the worn item with its selection and red marks, and the wearer's name below
 * it.
 */
import { VRdBase } from '#framework';
import { nameStyle, STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, widget } from '#ui';
import type { WornRow } from '../../treasure/HeroTreasure';

const skin = defineSkin(
  'hero/seal/HSCItSk',
  { layout: 'column', width: 108, height: 132, gap: 2, align: 'center' },
  widget('item', () => new ItemSlot(true)),
  label('nameLabel'),
);

/** A worn item above its wearer's name. The list handles the taps. */
export class HSCItRen extends VRdBase.of(skin)<WornRow> {
  protected override dataChanged({ hName, seal, select, red }: WornRow): void {
    const { item, nameLabel } = this.parts;
    item.updateData(seal);
    item.setSelect(select);
    item.setRed(red);
    nameLabel.text = hName;
    // The name is the wearer's, but its style follows the item's colour. An item without a config
    // row, or without a colour in it, counts as colour 0.
    nameLabel.style = nameStyle(itemConfigs.row(seal.base_id)?.color ?? 0, STYLE_COLOR_LIST2);
  }
}
