import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import type { ChoiceTarget, WornChoiceRow } from '../choice/ChoiceConst';
import { SlotOwner } from '../choice/SlotOwner';
import { attrsWith, worthInFight } from '../growth/attributes';
import { HeroConst, ICType } from '../roster/HeroConst';
import type { HeroData, WornItem } from '../roster/HeroData';
import { climb } from './feeding';
import {
  ascentOf,
  betterJade,
  effectOf,
  gMaterials,
  gYsExp,
  isOpYs,
  JADE_POSITIONS,
  type Jade,
  jadeBonuses,
  kindOf,
  levelOf,
  strengthenLadder,
} from './jadeRules';
import { jadeSlots } from './tables';

/** One of a hero's jade slots. */
export interface JadeSlotData {
  pos: number;
  isOp: boolean;
  /** The player level that opens the slot. */
  opLv: number;
  itemDt?: WornItem;
  /** The id of a better jade in the bag. */
  betterId?: number;
  red: boolean;
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The detail view should list these worn jades. */
    EVT79: [jades: WornItem[]];
  }
}

const rowOf = (jade: Jade, silk_id = 0): WornChoiceRow => ({
  silk_id,
  silk_base_id: jade.base_id,
  exattr: jade.exattr,
  is_sy: false,
  silk_desc: effectOf(jade)?.desc2 ?? '',
});

const finestFirst = (a: Jade, b: Jade) => b.base_id - a.base_id || levelOf(b) - levelOf(a);

const sparesOf = (kind: number) => PropsCtrl.gInst().findGoodsByGroupAndType(ItemGroup.jade, kind);

/** The jade that heroes wear. */
export class HeroJade extends SlotOwner {
  override readonly tab = 'ysui';
  protected readonly commands = { wear: 20050, takeOff: 20051, move: 20052 } as const;

  override regNetLit(): void {
    super.regNetLit();
    this.onReply(20053, this.keepWorn);
  }

  override hasRed(hero: HeroData): boolean {
    return this.getYsUiDt(hero).some(({ red }) => red);
  }

  /** A hero's eight slots. */
  getYsUiDt(hero: HeroData): JadeSlotData[] {
    return JADE_POSITIONS.map((pos) => {
      const itemDt = hero.ysList.find((jade) => jade.pos === pos);
      const betterId = this.gBestYs(pos, itemDt, hero)?.id;
      return {
        pos,
        itemDt,
        betterId,
        isOp: isOpYs(pos, this.roleLevel, hero),
        opLv: jadeSlots.row(pos)?.need_role_lev ?? 0,
        red: betterId !== undefined || (itemDt !== undefined && this.canGrow(itemDt)),
      };
    });
  }

  /** The best jade in the bag for an open slot, if it is better than the worn one and doesn't make the hero weaker. */
  gBestYs(pos: number, worn: Jade | undefined, hero = this.heroes.curHDt) {
    if (!hero || !isOpYs(pos, this.roleLevel, hero)) return undefined;
    // Whether the hero would be at least as strong with this jade. A golden jade that has hardly been upgraded can be
    // worth less than a red one.
    const losesNothing = (jade: Jade) =>
      !worn || worthInFight(attrsWith(hero, jadeBonuses(jade), jadeBonuses(worn))) >= worthInFight(hero.attr_list);
    return betterJade(sparesOf(pos), worn, losesNothing);
  }

  /** Whether the bag holds enough material to strengthen a jade by one level. */
  gYsQhRed(jade: Jade): boolean {
    const ladder = strengthenLadder(jade);
    const materials = gMaterials(BackpackCtrl.gInst().gBagData(), kindOf(jade));
    return (
      climb(
        ladder,
        materials.reduce((sum, item) => sum + gYsExp(item) * item.quantity, 0),
      ).lev > ladder.lev
    );
  }

  /** Whether the bag holds enough material for a jade to ascend. */
  gYsSjRed(jade: Jade): boolean {
    const cost = this.roleLevel >= HeroConst.HYS_SGC ? ascentOf(jade)?.cost : undefined;
    return cost !== undefined && PropsCtrl.gInst().findGoodsNum(cost.base_id) >= cost.num;
  }

  canGrow(jade: Jade): boolean {
    return this.gYsQhRed(jade) || this.gYsSjRed(jade);
  }

  /** Puts every better jade from the bag on the current hero. */
  autoYsEq(): void {
    this.moveForCurrent((hero) => {
      for (const { pos, betterId } of this.getYsUiDt(hero)) {
        if (betterId !== undefined) this.snMsg(20050, { hero_id: hero.id, pos, item_id: betterId });
      }
    });
  }

  /** Takes all of the current hero's jade off. */
  putOnYsEq(): void {
    this.moveForCurrent((hero) => {
      for (const jade of hero.ysList) this.takeOff(jade);
    });
  }

  /** Opens the choice window for one of the current hero's slots. */
  opGhYs(pos: number): void {
    this.heroes.choice.openHeroChoiceSilkUi(pos, ICType.ys);
  }

  /** Opens the list of what a hero's jades do. */
  openHeroSilkInfoUi(hero: HeroData): void {
    this.showView('heroSilkInfoUi');
    this.sendEvent('EVT79', hero.ysList);
  }

  protected spareRows({ pos }: ChoiceTarget): WornChoiceRow[] {
    return sparesOf(jadeSlots.row(pos)?.need_type ?? 0)
      .sort(finestFirst)
      .map((jade) => rowOf(jade, jade.id));
  }

  protected askForWorn({ hero }: ChoiceTarget): void {
    this.snMsg(20053, { hero_id: hero.id });
  }

  private moveForCurrent(move: (hero: HeroData) => void): void {
    if (this.heroes.curHDt) this.onceMoved(this.heroes.curHDt.id, Object.values(this.commands), move);
  }

  private keepWorn({ list }: RecvRecord<20053>): void {
    this.heroes.choice.showWorn(ICType.ys, ({ pos }) =>
      list
        .filter((jade) => jade.pos === pos && effectOf(jade))
        .sort(finestFirst)
        .map((wearer) => ({ ...rowOf(wearer), wearer })),
    );
  }
}
