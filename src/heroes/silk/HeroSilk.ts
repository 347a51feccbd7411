import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import type { ChoiceTarget, WornChoiceRow } from '../choice/ChoiceConst';
import { SlotOwner } from '../choice/SlotOwner';
import { HeroConst, ICType } from '../roster/HeroConst';
import type { HeroData, WornItem } from '../roster/HeroData';
import { openSilkPositions, silkDesc, silkPower, suits } from './silkRules';
import { silkInfos, silkSlots } from './tables';

/** One of a hero's silk-bag slots. */
export interface SilkSlotEntry {
  hero_id: number;
  pos: number;
  itemData?: WornItem;
  red: boolean;
  /** The player level that opens the slot. Only a locked slot has one. */
  openLev?: number;
}

const suitableFirst = (a: WornChoiceRow, b: WornChoiceRow) =>
  Number(b.is_sy) - Number(a.is_sy) || b.silk_base_id - a.silk_base_id;

/** The silk bags that heroes wear, and their handbook. */
export class HeroSilk extends SlotOwner {
  override readonly tab = 'silkui';
  protected readonly commands = { wear: 20030, takeOff: 20031, move: 20032 } as const;

  override regNetLit(): void {
    super.regNetLit();
    this.onReply(20033, this.keepWorn);
  }

  override hasRed(hero: HeroData): boolean {
    return this.getHeroSilkListByHeroData(hero).some(({ red }) => red);
  }

  /**
   * A hero's open slots, and after them the next one to open. A slot is `red` while the bag holds a better silk bag for
   * it.
   */
  getHeroSilkListByHeroData(hero: HeroData): SilkSlotEntry[] {
    const positions = openSilkPositions(this.roleLevel);
    const spare = positions.length > 0 && hero.star >= HeroConst.HSLIKNS_SGC ? this.suitableInBag(hero) : [];
    const slots = positions.map((pos): SilkSlotEntry => {
      const itemData = hero.jinnang_list.find((bag) => bag.pos === pos);
      return {
        hero_id: hero.id,
        pos,
        itemData,
        red: spare.some((bag) => !itemData || silkPower(itemData) < silkPower(bag)),
      };
    });
    const next = slots.length + 1;
    if (next > HeroConst.HSLIKM_SGC) return slots;
    return [...slots, { hero_id: hero.id, pos: next, red: false, openLev: silkSlots.row(next)?.need_role_lev ?? 0 }];
  }

  /** Whether a silk bag suits a hero; see `suits`. */
  isSy(hero: HeroData, baseId: number, ignoreOwn = false): boolean {
    return suits(hero, baseId, this.heroes.getHeroDataByRealm(), ignoreOwn);
  }

  protected spareRows({ hero }: ChoiceTarget): WornChoiceRow[] {
    return this.inBag.map(({ id, base_id }) => this.rowOf(hero, base_id, id)).sort(suitableFirst);
  }

  protected askForWorn({ hero }: ChoiceTarget): void {
    this.snMsg(20033, { hero_id: hero.id });
  }

  /** A silk bag as a row of the choice window. */
  rowOf(hero: HeroData, baseId: number, id = 0): WornChoiceRow {
    return { silk_id: id, silk_base_id: baseId, silk_desc: silkDesc(baseId), is_sy: this.isSy(hero, baseId) };
  }

  openHeroSilkBookSystemUi(): void {
    this.showView('heroSilkBookSystemUi');
  }

  /** The base ids of all silk bags of a colour, in ascending order. */
  getSilkBookList(color: number): number[] {
    const kinds = PropsCtrl.gInst().findConfigGoodsByGroupAndType(ItemGroup.silkBag);
    return kinds.flatMap((kind) => (kind.color === color ? kind.base_id : []));
  }

  private get inBag() {
    return BackpackCtrl.gInst().gBItemByGrp(ItemGroup.silkBag);
  }

  private suitableInBag(hero: HeroData) {
    const roster = this.heroes.getHeroDataByRealm();
    return this.inBag.filter(({ base_id }) => suits(hero, base_id, roster));
  }

  private keepWorn({ list }: RecvRecord<20033>): void {
    this.heroes.choice.showWorn(ICType.silk, ({ hero }) =>
      list
        .filter(({ base_id }) => silkInfos.row(base_id))
        .map((wearer) => ({ ...this.rowOf(hero, wearer.base_id), wearer }))
        .sort(suitableFirst),
    );
  }
}
