import { VRdBase } from '#framework';
import { defineSkin, label, widget } from '#ui';
import { heroBases } from '../../roster/tables';
import { ComHeroHeadSlot } from '../../widgets/ComHeroHeadSlot';

const skin = defineSkin(
  'tips/HrsTipsRdSk',
  { width: 100, height: 128 },
  widget('head', ComHeroHeadSlot),
  label('nameLabel', { style: 'lightSmall', centerX: 0, bottom: 0 }),
);

/** A row with a hero's portrait and name. Its data is the hero's `base_id`. */
export class HrsTipsRd extends VRdBase.of(skin)<number> {
  protected override dataChanged(baseId: number): void {
    const kind = heroBases.row(baseId);
    this.parts.head.updateData(kind && { base_id: baseId, star: kind.star });
    this.parts.nameLabel.text = kind?.name ?? '';
  }
}
