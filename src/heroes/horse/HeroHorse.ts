/*
 * Manages the horses in a hero's slots on top of `SlotOwner`: which slots are open, when a red dot
 * is due, and which rows the choice window lists. Spare horses come straight from the bag. Horses
 * already worn are requested from the server with message 20058, and the reply is turned into rows
 * of the same shape, so both lists share `rowOf` and one sort order.
 */
import { entranceOf } from '#framework/places';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import type { RecvRecord } from '#net/protocol';
import type { ChoiceTarget, WornChoiceRow } from '../choice/ChoiceConst';
import { SlotOwner } from '../choice/SlotOwner';
import type { Piece } from '../equipment/pieces';
import { ICType } from '../roster/HeroConst';
import type { HeroData } from '../roster/HeroData';
import { compareHorses, gHrsTlCfg, horseOf } from './growth';
import { chkHrsSy, gHrsOpenT, HORSE_SLOTS, isSlotOpen } from './riding';

const spareHorses = () => BackpackCtrl.gInst().gBItemByGrp(ItemGroup.horse);

/**
 * Rows name the base id `silk_base_id`, so it is mapped back to the field that `horseOf` reads.
 */
const horseIn = (row: WornChoiceRow) => horseOf({ base_id: row.silk_base_id, exattr: row.exattr });

/**
 * Rows with `is_sy` come first: if `a` has it and `b` doesn't, 0 - 1 gives -1 and `a` leads. Next,
 * `compareHorses` gets its arguments swapped to reverse its order, and the higher base id settles
 * a tie.
 */
const finestFirst = (a: WornChoiceRow, b: WornChoiceRow) =>
  Number(b.is_sy) - Number(a.is_sy) || compareHorses(horseIn(b), horseIn(a)) || b.silk_base_id - a.silk_base_id;

/** The war horses that heroes ride. */
export class HeroHorse extends SlotOwner {
  override readonly tab = 'hrsui';
  protected readonly commands = { wear: 20055, takeOff: 20056, move: 20057 } as const;

  override regNetLit(): void {
    super.regNetLit();
    this.onAccepted(20058, this.keepRidden);
  }

  override hasRed(hero: HeroData): boolean {
    return HORSE_SLOTS.some((pos) => this.gHrsPosRed(hero, pos));
  }

  /** Which horse slots are open for a hero, as an `EHrsOpT`. */
  gHrsOpenT(hero: HeroData): number {
    // The bare name is the imported function and not this method, so the call doesn't recurse.
    return gHrsOpenT(this.roleLevel, hero);
  }

  /** Whether the slot's horse can be trained, or replaced by a better one. */
  gHrsPosRed(hero: HeroData, pos: number): boolean {
    const ridden = hero.horse_list.find((horse) => horse.pos === pos);
    // An empty slot has nothing to train, so there only the bag decides.
    return (ridden !== undefined && this.heroes.horseTraining.gHrsTrnRed(ridden)) || this.gHrsRdRed(hero, pos);
  }

  /** Whether the bag has a better horse for an open slot. */
  gHrsRdRed(hero: HeroData, pos: number): boolean {
    // A closed slot ends the check before the bag is searched.
    if (!isSlotOpen(this.gHrsOpenT(hero), pos)) return false;
    const roster = this.heroes.getHeroDataByRealm();
    return spareHorses().some((horse) => chkHrsSy(hero, horse, pos, roster));
  }

  /** Opens the choice window for a slot of the current hero. */
  chooseFor(pos: number): void {
    this.heroes.choice.openHeroChoiceSilkUi(pos, ICType.hrs);
  }

  opHrsShopUi(): void {
    entranceOf('horseShop').open();
  }

  protected spareRows(target: ChoiceTarget): WornChoiceRow[] {
    // `map` makes a new array, so sorting it leaves the bag's own list in its order.
    return spareHorses()
      .map((horse) => this.rowOf(horse, target))
      .sort(finestFirst);
  }

  protected askForWorn({ hero, pos }: ChoiceTarget): void {
    // The answer arrives in `keepRidden`.
    this.snMsg(20058, { hero_id: hero.id, pos });
  }

  /**
   * The description depends on the horse's star as well as its kind, and is empty if there is no
   * such configuration.
   */
  private rowOf(horse: Piece & { id: number }, { hero, pos }: ChoiceTarget): WornChoiceRow {
    return {
      silk_id: horse.id,
      silk_base_id: horse.base_id,
      exattr: horse.exattr,
      silk_desc: gHrsTlCfg(horse.base_id, horseOf(horse).star)?.skill_desc ?? '',
      is_sy: chkHrsSy(hero, horse, pos, this.heroes.getHeroDataByRealm(), false),
    };
  }

  /**
   * The rows are built in a callback because `rowOf` needs the hero and slot of the choice, which
   * `showWorn` passes in. `wearer` keeps the server's record beside the row.
   */
  private keepRidden(reply: RecvRecord<20058>): void {
    this.heroes.choice.showWorn(ICType.hrs, (target) =>
      reply.list.map((horse) => ({ ...this.rowOf(horse, target), wearer: horse })).sort(finestFirst),
    );
  }
}
