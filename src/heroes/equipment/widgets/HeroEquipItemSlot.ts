import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import type { HeroData, WornItem } from '../../roster/HeroData';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { pieceIn } from '../slots';
import { GearSlot } from './GearSlot';

/** One of a hero's four equipment slots. With `updateData` it shows any piece of equipment or treasure. */
export class HeroEquipItemSlot extends GearSlot {
  private equipList: readonly WornItem[] | undefined;
  private isShare = false;

  /** Shows what a hero wears in a slot, 1 to 4, or what the dragon vein lends in its place. */
  showWorn(hero: HeroData, slot: number): void {
    this.isShare = hero.dgnEequipLs.length > 0;
    this.equipList = this.isShare ? hero.dgnEequipLs : hero.eqm_list;
    this.setEquipType(slot);
    this.updateData(pieceIn(this.equipList, slot));
    this.setGgImg(this.isShare);
    this.showDgnEff(this.isShare);
  }

  protected override showTips(item: SlotItem): void {
    const wayType = this.isShare && this.wayType === EWayType.hero_equip ? EWayType.heroShareEq : this.wayType;
    if (this.equipList) TipsCtrl.gInst().showEquipTips({ item, wayType, worn: this.equipList });
    else super.showTips(item);
  }
}
