/*
 * Shows a worn treasure with lent levels taken into account. `showWorn` stores the merged list and
 * the lending flag, which the level setters and the tips then read.
 */
import type { SlotItem } from '#items/tips/SlotItem';
import type { HeroData, WornItem } from '../../roster/HeroData';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { withLentLevels } from '../../treasure/treasureRules';
import { VeinSlot } from '../../vein/DgnConst';
import { TREASURE_SLOT_OFFSET } from '../slots';
import { GearSlot, levelStyle } from './GearSlot';

/** One of a hero's two treasures. */
export class HeroSealItemSlot extends GearSlot {
  private sealList: readonly WornItem[] = [];
  private isNotStreng = false;

  /** Shows the treasure that a hero wears at position 1 or 2, with its own or its lent levels, whichever are higher. */
  showWorn(hero: HeroData, pos: number): void {
    this.sealList = withLentLevels(hero.seal_list, hero.dgnSealList);
    // Must be set before a level is drawn, since the level setters below choose their style by it.
    this.isNotStreng = hero.dragon_slot === VeinSlot.receiver;
    // The offset applies only to the slot type; the search below compares the plain position.
    this.setEquipType(pos + TREASURE_SLOT_OFFSET);
    this.updateData(this.sealList.find((treasure) => treasure.pos === pos));
    // Needs the `itemData` that `updateData` has just set: an empty position gets no glow, even on
    // a receiver.
    this.showDgnEff(this.isNotStreng && this.itemData !== undefined);
  }

  override setStrengLev(lev: number): void {
    this.setLev(lev, this.isNotStreng);
  }

  override setMgLev(lev: number): void {
    super.setMgLev(lev);
    this.marks.mgLev.style = this.isNotStreng ? levelStyle(true) : 'newfontStyle180';
  }

  protected override showTips(item: SlotItem): void {
    TipsCtrl.gInst().showSealTips({ item, wayType: this.wayType, worn: this.sealList, isNotStreng: this.isNotStreng });
  }
}
