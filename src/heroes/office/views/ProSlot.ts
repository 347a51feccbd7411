/*
 * Draws one summon row as an item slot with its name and its chance beneath.
 */
import { VRdBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, widget } from '#ui';
import { heroBases } from '../../roster/tables';
import type { SummonRow } from '../tables';

const skin = defineSkin(
  'generaloffice/ProRndrSk',
  { layout: 'column', width: 140 },
  widget('goodsItem', ItemSlot),
  label('nameLabel', { style: 'small' }),
  label('valueLabel', { style: 'accent' }),
);

/** One thing that a summon can give, and how likely it is. */
export class ProSlot extends VRdBase.of(skin)<SummonRow> {
  protected override dataChanged({ item_id, number, tex }: SummonRow): void {
    this.parts.goodsItem.updateData({ base_id: item_id, num: number });
    // The id may belong to a hero or an item: the hero table goes first, and an id in neither
    // table gives an empty name.
    this.parts.nameLabel.text = (heroBases.row(item_id) ?? itemConfigs.row(item_id))?.name ?? '';
    // `tex` counts hundredths of a percent, so 250 shows as 2.5%.
    this.parts.valueLabel.text = `${tex / 100}%`;
  }
}
