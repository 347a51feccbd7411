/*
 * Draws one row of the master popup's list. Whenever the row receives an attic, it sets the icon,
 * the name and a bar that runs from no stars to the top star.
 */
import { VRdBase } from '#framework';
import { bar, card, defineSkin, group, image, label } from '#ui';
import { ATTIC_ICONS, ATTIC_TOP_STAR, type Attic, atticName } from '../HAtticConst';

const skin = defineSkin(
  'heroAttic/HADsItSk',
  card(
    { width: 552, height: 88, padding: [0, 20], gap: 12, solid: true },
    image('icon', { size: 64 }),
    label('nameLabel', { width: '100%', style: 'strong' }),
    group(
      bar('progress', { tone: 'gold', bare: true, width: 240 }),
      label('valueLabel', { style: 'outlinedSmall', center: true }),
    ),
  ),
);

/** One attic and its star, in the popup with the master level. */
export class HADsItUi extends VRdBase.of(skin)<Attic> {
  protected override dataChanged({ id, star }: Attic): void {
    const { icon, nameLabel, progress, valueLabel } = this.parts;
    // Ids start at 1 and the icons at index 0. An id without an icon leaves the picture empty.
    icon.source = ATTIC_ICONS[id - 1] ?? '';
    nameLabel.text = atticName(id);
    progress.maximum = ATTIC_TOP_STAR;
    progress.value = star;
    valueLabel.text = `${star}/${ATTIC_TOP_STAR}`;
  }
}
