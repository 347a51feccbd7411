/*
 * Shows a hero's head and name beside the text of what the bag gives that hero. The entry brings
 * just the hero's `base_id` and the text; name and star come from the hero table.
 */
import { VRdBase } from '#framework';
import { nameStyle } from '#items/PropsConst';
import { column, defineSkin, label, widget } from '#ui';
import { heroBases } from '../../roster/tables';
import { ComHeroHeadSlot } from '../../widgets/ComHeroHeadSlot';

const skin = defineSkin(
  'tips/SilkTipsRendererSkin',
  { layout: 'row', gap: 16, padding: [0, 16], align: 'center' },
  widget('head', ComHeroHeadSlot, { scale: 0.8 }),
  column(
    { width: '100%', gap: 6, align: 'start' },
    label('nameLabel'),
    label('descLabel', { style: 'lightSmall', width: '100%' }),
  ),
);

/** A hero to whom a silk bag gives something extra. */
export class SilkTipsRenderer extends VRdBase.of(skin)<{ base_id: number; desc: string }> {
  protected override dataChanged({ base_id, desc }: { base_id: number; desc: string }): void {
    const { head, nameLabel, descLabel } = this.parts;
    // Without a table row the name is empty and the star 0, so the cell can still be drawn. The
    // same `star` goes to the head and to the style of the name, which keeps the two in step.
    const { name = '', star = 0 } = heroBases.row(base_id) ?? {};
    head.updateData({ base_id, star });
    nameLabel.text = name;
    nameLabel.style = nameStyle(star);
    descLabel.markup = desc;
  }
}
