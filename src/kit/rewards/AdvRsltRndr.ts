/*
 * Draws one reward as a row with icon, name and amount, looking up the icon and the name by
 * `base_id` whenever the row gets new data.
 */
import { VRdBase } from '#framework';
import { itemIconPath } from '#items/catalogue';
import { STYLE_COLOR_LIST } from '#items/PropsConst';
import { type Amount, itemConfigs } from '#items/tables';
import { writeName } from '#items/widgets/writeName';
import { defineSkin, image, label } from '#ui';

const skin = defineSkin(
  'kit/AdvRsltRndrSk',
  { layout: 'row', height: 64, gap: 16, padding: [0, 16], align: 'center' },
  image('iconImg', { size: 56 }),
  label('nameLab', { width: '100%' }),
  label('numLab', { style: 'outlinedGold' }),
);

/** A line in a summary of rewards, for a dark background. */
export class AdvRsltRndr extends VRdBase.of(skin)<Amount> {
  protected override dataChanged({ base_id, num }: Amount): void {
    const { iconImg, nameLab, numLab } = this.parts;
    const config = itemConfigs.row(base_id);
    // If the table has no row for the id, `itemIconPath` is not called, and `loadVIcon` gets
    // undefined instead of a path.
    this.loadVIcon(config && itemIconPath(config), iconImg);
    writeName(nameLab, base_id, STYLE_COLOR_LIST);
    numLab.text = String(num);
  }
}
