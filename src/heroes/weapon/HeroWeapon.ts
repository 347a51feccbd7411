import { PropsCtrl } from '#items/PropsCtrl';
import type { SlotItem } from '#items/tips/SlotItem';
import type { RecvRecord } from '#net/protocol';
import { bagStock } from '../equipment/bagStock';
import type { Candidate } from '../equipment/HeroEquipment';
import type { Piece } from '../equipment/pieces';
import { HeroConst } from '../roster/HeroConst';
import type { HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { VeinSlot } from '../vein/DgnConst';
import { weaponOwners } from './tables';
import { getHeroBaseIdByShenBingBaseId, strengthenPayment, weaponLevel } from './weaponRules';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The worn weapon has been strengthened. */
    EVT59: [weapon: SlotItem];
    /** The strengthen view should show this worn weapon. */
    EVT73: [weapon: SlotItem];
    /** The alert should ask whether `needNum` units of the common material may replace missing copies of the weapon. */
    EVT74: [weapon: SlotItem, needNum: number];
    /** The view for breaking up a weapon should show this weapon from the bag. */
    EVT75: [weapon: SlotItem];
  }
}

const { HSBMLEV_SGC: TOP_LEVEL, HSBOM_SGC: COMMON_MATERIAL } = HeroConst;

const paymentFor = (weapon: Piece) => strengthenPayment(weapon.base_id, weaponLevel(weapon), bagStock(weapon.base_id));

/** Strengthens divine weapons, and breaks them up into materials. */
export class HeroWeapon extends HeroPart {
  override readonly tab = 'equipui';
  /** Whether the player has asked not to be warned again before the common material replaces copies of a weapon. */
  notTips = false;

  override regNetLit(): void {
    this.onAccepted(20022, this.strengthened);
    this.onAccepted(20023, () => this.closeAsker('shenBingResolveUi'));
  }

  override clearCtrlState(): void {
    this.notTips = false;
  }

  override hasRed(hero: HeroData): boolean {
    const [worn] = hero.weapon_list;
    const owner = weaponOwners.row(hero.base_id);
    if (!owner || hero.star < owner.need_star) return false;
    if (!worn) return PropsCtrl.gInst().findGoodsNum(owner.weapon_id) > 0;
    if (hero.dgnSbLev > 0 || hero.dragon_slot === VeinSlot.receiver) return false;
    return this.getShenBingChangeRed(worn) || this.getShenBingStrengRed(worn);
  }

  /** Whether the bag contains a stronger copy of the worn weapon. */
  getShenBingChangeRed(worn: Piece): boolean {
    return PropsCtrl.gInst()
      .findGoodsByBaseId(worn.base_id)
      .some((copy) => weaponLevel(copy) > weaponLevel(worn));
  }

  /** Whether the player can pay for the worn weapon's next level. */
  getShenBingStrengRed(worn: Piece): boolean {
    return weaponLevel(worn) < TOP_LEVEL && paymentFor(worn).every(({ base_id, num }) => bagStock(base_id) >= num);
  }

  /** The divine weapons in the bag that belong to this hero, strongest first. */
  getShenBingDataList({ base_id, weapon_list: [worn] }: HeroData): Candidate[] {
    return PropsCtrl.gInst()
      .findGoodsByBaseId(weaponOwners.row(base_id)?.weapon_id ?? 0)
      .sort((a, b) => weaponLevel(b) - weaponLevel(a))
      .map((item) => ({ item, showRed: !worn || weaponLevel(item) > weaponLevel(worn) }));
  }

  /** Whether a hero in the main line-up could use another copy of this weapon. */
  getWeaponeHeroStatusById(weaponId: number): boolean {
    const kind = getHeroBaseIdByShenBingBaseId(weaponId);
    const hero = this.heroes.reds.mainSzHeroList.find(({ base_id }) => base_id === kind);
    return hero !== undefined && weaponLevel(hero.weapon_list[0]) < TOP_LEVEL;
  }

  openShenBingStrengthenUi(worn: SlotItem): void {
    this.showView('shenBingStrengthenUi');
    this.sendEvent('EVT73', worn);
  }

  openShenBingResolvetUi(weapon: SlotItem): void {
    this.showView('shenBingResolveUi');
    this.sendEvent('EVT75', weapon);
  }

  /**
   * Strengthens a worn weapon. If there are too few copies, the player must first agree to use the common material
   * instead.
   */
  strengthen(worn: SlotItem): void {
    const shortfall = paymentFor(worn).find(({ base_id }) => base_id === COMMON_MATERIAL)?.num ?? 0;
    if (shortfall > bagStock(COMMON_MATERIAL)) this.showTips('强化所需材料不足');
    else if (shortfall === 0 || this.notTips) this.send20022(worn);
    else {
      this.showView('shenBingCostAlertUi');
      this.sendEvent('EVT74', worn, shortfall);
    }
  }

  /** Strengthens a divine weapon. */
  send20022({ hero_id, pos = 0 }: SlotItem): void {
    if (hero_id) this.snMsg(20022, { hero_id, pos });
  }

  /** Breaks up a weapon from the bag. */
  send20023(id: number | undefined): void {
    if (id) this.snMsg(20023, { list: [{ id, num: 1 }] });
  }

  private strengthened(reply: RecvRecord<20022>): void {
    this.closeView('shenBingCostAlertUi');
    const worn = this.heroes.getHeroDataByHeroId(reply.hero_id)?.weapon_list[0];
    if (worn) this.sendEvent('EVT59', worn);
  }
}
