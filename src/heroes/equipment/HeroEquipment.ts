import { AlertCtrl, GlobalCtrl, gLang } from '#framework';
import { lookAround } from '#framework/view/lookAround';
import type { BagItem } from '#items/bag/BackpackConst';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { equipTypeList } from '../roster/HeroConst';
import type { HeroData, WornItem } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { withLentLevels } from '../treasure/treasureRules';
import { VeinSlot } from '../vein/DgnConst';
import type { GearTipsData } from './gearTips';
import type { Piece } from './pieces';
import { EQUIP_SLOTS, getHeroEquipType, pieceIn, TREASURE_POSITIONS, TREASURE_SLOT_OFFSET } from './slots';

/** A piece in the bag that fits a slot, and whether it is better than the one worn there. */
export interface Candidate {
  item: BagItem;
  showRed: boolean;
}

export interface EquipChoiceData {
  /** The gear slot, one of `equipTypeList`. */
  slot: number;
  putOnData: WornItem | undefined;
  /** The candidates, best first. */
  equipList: Candidate[];
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The change view should offer these candidates. */
    EVT38: [choice: EquipChoiceData];
  }
}

const NO_HERO = '请选择需要穿戴装备的武将';
/** The commands that put gear on and take it off. */
const MOVES = [20010, 20011, 20020, 20021, 20040, 20041] as const;

export const equipPower = ({ base_id }: Piece): number =>
  GlobalCtrl.gInst().getFighting(itemConfigs.row(base_id)?.attr ?? {});

/** Whether the one-tap buttons must leave a hero's equipment alone, because the dragon vein lends it. */
const keepsLentGear = (hero: HeroData) => hero.dgnEequipLs.length > 0 && hero.dragon_slot === VeinSlot.receiver;

/** Puts gear on and takes it off, in all seven gear slots of the current hero. */
export class HeroEquipment extends HeroPart {
  override readonly tab = 'equipui';

  override regNetLit(): void {
    for (const id of MOVES) this.onReply(id, this.refused);
  }

  override hasRed(hero: HeroData): boolean {
    return EQUIP_SLOTS.some((slot) => this.hasSlotRed(hero, slot));
  }

  /** Whether the bag holds a better piece than the hero wears in one of the four equipment slots. */
  hasSlotRed(hero: HeroData, slot: number): boolean {
    return hero.dgnEequipLs.length === 0 && this.gEqDList(hero, slot).some(({ showRed }) => showRed);
  }

  /** Opens the change view for a slot. */
  opHCiceEUi(slot: number): void {
    if (!this.currentHero(NO_HERO)) return;
    this.showView('heroChoiceEquipUi');
    this.offer(slot);
  }

  /** Updates the open change view with the current candidates for a slot. */
  offer(slot: number): void {
    const hero = this.heroes.curHDt;
    if (hero) this.sendEvent('EVT38', { slot, ...this.choiceFor(hero, slot) });
  }

  /**
   * Brings the tips of a worn piece up to date. If the hero has put on another piece in the same slot, the result
   * describes that one. Undefined if the slot is empty.
   */
  currentTips(tips: GearTipsData): GearTipsData | undefined {
    const { item, wayType } = tips;
    const hero = this.heroes.getHeroDataByHeroId(item.hero_id ?? 0);
    if (wayType !== EWayType.hero_equip || !hero) return tips;
    const isTreasure = itemConfigs.row(item.base_id)?.group === ItemGroup.treasure;
    const worn = isTreasure ? withLentLevels(hero.seal_list, hero.dgnSealList) : hero.eqm_list;
    const now = pieceIn(worn, getHeroEquipType(item.base_id));
    if (now?.id === item.id) return tips;
    return now && { ...tips, item: now, worn };
  }

  closeHeroChoiceEquipUiFunc(): void {
    this.closeView('heroChoiceEquipUi');
  }

  /** Puts on a piece of equipment, a divine weapon or a treasure from the bag. */
  putOn({ id: item_id, base_id }: BagItem): void {
    const group = itemConfigs.row(base_id)?.group;
    const hero = this.currentHero(group === ItemGroup.treasure ? gLang(3413) : NO_HERO);
    if (!hero) return;
    if (group === ItemGroup.equipment) this.wear(hero, [item_id]);
    else this.snMsg(group === ItemGroup.treasure ? 20040 : 20020, { hero_id: hero.id, item_id });
  }

  /** Takes off a worn piece of equipment, divine weapon or treasure. */
  takeOff({ id = 0, base_id, pos = 0, hero_id = this.heroes.curHDt?.id }: SlotItem): void {
    const group = itemConfigs.row(base_id)?.group;
    if (!hero_id) this.showTips(group === ItemGroup.treasure ? '请选择需要脱下宝器的武将' : NO_HERO);
    else if (group === ItemGroup.equipment) this.snMsg(20011, { hero_id, eqm_id: id });
    else this.snMsg(group === ItemGroup.treasure ? 20041 : 20021, { hero_id, pos });
  }

  /** Puts on the best equipment and treasures from the bag, but never a divine weapon. */
  puOnEquipByHero(heroId: number): void {
    const lookBack = lookAround();
    this.onceMoved(heroId, MOVES, (hero) => {
      const better = EQUIP_SLOTS.flatMap(
        (slot) => this.gEqDList(hero, slot).find(({ showRed }) => showRed)?.item.id ?? [],
      );
      // If the dragon vein lends the hero equipment, wear() asks the player for confirmation. Don't ask if the player
      // has moved on to something else.
      const canWear = hero.dgnEequipLs.length === 0 || (this.heroes.isShown(heroId) && lookBack().isThere);
      if (better.length > 0 && canWear && !keepsLentGear(hero)) this.wear(hero, better);
      if (!this.heroes.treasure.isOpen) return;
      for (const pos of TREASURE_POSITIONS) {
        const best = this.heroes.treasure.bestFor(hero, pos);
        if (best) this.snMsg(20040, { hero_id: heroId, item_id: best.id });
      }
    });
  }

  /** Takes off everything but the divine weapon. */
  puDownEquipByHero(heroId: number): void {
    this.onceMoved(heroId, MOVES, (hero) => {
      for (const piece of [...(keepsLentGear(hero) ? [] : hero.eqm_list), ...hero.seal_list]) this.takeOff(piece);
    });
  }

  private gEqDList(hero: HeroData, slot: number): Candidate[] {
    const worn = pieceIn(hero.eqm_list, slot);
    return PropsCtrl.gInst()
      .findGoodsByGroupAndType(ItemGroup.equipment, slot)
      .sort((a, b) => (b.power ?? 0) - (a.power ?? 0))
      .map((item) => ({ item, showRed: !worn || (item.power ?? 0) > equipPower(worn) }));
  }

  private choiceFor(hero: HeroData, slot: number): Omit<EquipChoiceData, 'slot'> {
    const { weapon, treasure } = this.heroes;
    if (slot === equipTypeList.shenbing)
      return { putOnData: hero.weapon_list[0], equipList: weapon.getShenBingDataList(hero) };
    if (slot < equipTypeList.shenbing)
      return { putOnData: pieceIn(hero.eqm_list, slot), equipList: this.gEqDList(hero, slot) };
    return {
      putOnData: pieceIn(hero.seal_list, slot),
      equipList: treasure.getSealDataList(hero, slot - TREASURE_SLOT_OFFSET),
    };
  }

  /**
   * Puts on equipment. If the dragon vein lends the hero equipment, the player must confirm first (once for all
   * pieces), because the hero then loses it.
   */
  private wear(hero: HeroData, itemIds: readonly number[]): void {
    const send = () => {
      for (const item_id of itemIds) this.snMsg(20010, { hero_id: hero.id, item_id });
    };
    if (hero.dgnEequipLs.length === 0) send();
    else AlertCtrl.gInst().showAlert({ str: gLang(8549), rightName: '确认', backFun: send });
  }

  private currentHero(complaint: string): HeroData | undefined {
    if (!this.heroes.curHDt) this.showTips(complaint);
    return this.heroes.curHDt;
  }
}
