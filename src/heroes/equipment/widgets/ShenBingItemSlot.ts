import { IEquipAttrType, setComponentGray } from '#framework';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { equipTypeList } from '../../roster/HeroConst';
import type { HeroData } from '../../roster/HeroData';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { VeinSlot } from '../../vein/DgnConst';
import { weaponOwners } from '../../weapon/tables';
import { weaponLevel } from '../../weapon/weaponRules';
import { withExattr } from '../pieces';
import { GearSlot } from './GearSlot';

/** A divine weapon, with its strengthen level. */
export class ShenBingItemSlot extends GearSlot {
  /** Whether the hero has too few stars for its divine weapon. The slot then shows that weapon as a preview. */
  isLocked = false;
  private isNotStreng = false;

  override updateData(item: SlotItem | null | undefined): void {
    super.updateData(item);
    this.setLev(weaponLevel(item ?? undefined), this.isNotStreng);
  }

  /** Does nothing: `updateData` shows the level at the bottom instead, where a lent level has its own colour. */
  override setLevStr(): void {}

  /** Shows a hero's weapon, with its own or its lent level, whichever is higher. */
  showWorn(hero: HeroData): void {
    const [worn] = hero.weapon_list;
    const { weapon_id = 0, need_star = 0 } = weaponOwners.row(hero.base_id) ?? {};
    this.isLocked = hero.star < need_star;
    this.isNotStreng = worn !== undefined && hero.dragon_slot === VeinSlot.receiver;
    this.setEquipType(equipTypeList.shenbing);
    if (this.isLocked) this.updateData({ base_id: weapon_id });
    else
      this.updateData(worn && withExattr(worn, IEquipAttrType.weaponStren, Math.max(weaponLevel(worn), hero.dgnSbLev)));
    setComponentGray(this.parts.iconImg, !this.isLocked);
    this.setFlag('imgLock', this.isLocked);
    this.showDgnEff(this.isNotStreng);
  }

  protected override showTips(item: SlotItem): void {
    const wayType = this.isLocked ? EWayType.normal : this.wayType;
    TipsCtrl.gInst().showShenBingTips({ item, wayType, isNotStreng: this.isNotStreng });
  }
}
