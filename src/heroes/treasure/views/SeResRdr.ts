/*
 * Draws one treasure in the break-up list and passes taps on it to `treasureResolve`, which holds
 * the selection.
 */
import { VRdBase } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { defineSkin, widget } from '#ui';
import { HeroEquipItemSlot } from '../../equipment/widgets/HeroEquipItemSlot';
import { HeroCtrl } from '../../roster/HeroCtrl';

const skin = defineSkin('hero/SeResItRdrSk', { size: 100 }, widget('item', HeroEquipItemSlot));

/** A treasure that the player can choose to break up. */
export class SeResRdr extends VRdBase.of(skin)<BagItem> {
  protected override dataChanged(treasure: BagItem): void {
    const { item } = this.parts;
    const { treasureResolve } = HeroCtrl.gInst();
    item.updateData(treasure);
    item.setSelectStatus(treasureResolve.isResSealCho(treasure.id));
    // Assigning the handler replaces the previous one, so a row that gets new data acts on the
    // treasure it now shows.
    item.onTap = () => treasureResolve.rSealClick(treasure);
  }
}
