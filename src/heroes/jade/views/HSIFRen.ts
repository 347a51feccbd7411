/*
 * Draws one display-only row for a jade: its picture, its name and one text about its effect.
 */
import { VRdBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { writeName } from '#items/widgets/writeName';
import { defineSkin } from '#ui';
import { effectCard } from '../../choice/views/effectCard';
import { effectOf, type Jade } from '../jadeRules';

const skin = defineSkin('hero/HSIFRenSk', effectCard(undefined));

/** A worn jade and what it does. */
export class HSIFRen extends VRdBase.of(skin)<Jade> {
  protected override dataChanged(jade: Jade): void {
    const { item, nameLabel, descLabel } = this.parts;
    const config = itemConfigs.row(jade.base_id);
    item.touchable = item.touchChildren = false;
    item.updateData(jade);
    writeName(nameLabel, jade.base_id);
    // The text of the jade's effect comes first. The general text of the item table stands in when
    // there is no effect or the effect has no `desc2`.
    descLabel.markup = effectOf(jade)?.desc2 ?? config?.desc ?? '';
  }
}
