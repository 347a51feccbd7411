import { VRdBase } from '#framework';
import { EWayType } from '#items/tips/TipsConst';
import { defineSkin, widget } from '#ui';
import { HIBarSlot } from '../../widgets/HIBarSlot';
import type { FuseEntry } from '../HeroFuseConst';
import { HeroFuseCtrl } from '../HeroFuseCtrl';

const skin = defineSkin('herofuse/HFuIRdrSk', { layout: 'row' }, widget('slot', HIBarSlot));

/** An entry in the fusion screen's list: a fusion target with the count of its material, or a hero to convert. */
export class HFuIRdr extends VRdBase.of(skin)<FuseEntry> {
  protected override dataChanged(entry: FuseEntry): void {
    const { slot } = this.parts;
    slot.card.wayType = EWayType.herotran;
    slot.card.onTap = () => HeroFuseCtrl.gInst().clickHeroItem(entry);
    slot.updateData(entry);
  }
}
