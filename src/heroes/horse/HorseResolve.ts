import { gLang } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { sumAmounts } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { type Amount, itemConfigs } from '#items/tables';
import { EReborn } from '../roster/HeroConst';
import { HeroPart } from '../roster/HeroPart';
import { HERO_ALTAR } from '../roster/sheets';
import { compareHorses, gHrsChipRb, gHrsOpAwrds, horseOf } from './growth';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** Horses or fragments have been resolved or reborn. */
    horsesResolved: [];
  }
}

const inBag = (group: number) => BackpackCtrl.gInst().gBItemByGrp(group);

/** Turning the horses of the bag back into fragments, and horses or fragments into 马魂. */
export class HorseResolve extends HeroPart {
  override regNetLit(): void {
    for (const id of [20061, 20062] as const) {
      this.onReply(id, (reply) => this.refused(reply) || this.sendEvent('horsesResolved'));
    }
  }

  opHrsRsv(): void {
    this.showView('gAResUi', [HERO_ALTAR]);
  }

  /** The horses of the bag, the poorest first. Horses never stack, so a bag id names one. */
  gHrsRsvLs(): BagItem[] {
    return inBag(ItemGroup.horse).sort((a, b) => compareHorses(horseOf(a), horseOf(b)) || a.base_id - b.base_id);
  }

  /** The fragments of the bag, likewise. */
  gHrsRsvChips(): BagItem[] {
    return inBag(ItemGroup.horseFragment).sort((a, b) => a.color - b.color || a.base_id - b.base_id);
  }

  /** What these horses give back; `kind` is an `EReborn`. */
  gHrsRsvAwrd(horses: readonly BagItem[], kind: number): Amount[] {
    return sumAmounts(horses.flatMap((horse) => gHrsOpAwrds(horseOf(horse), kind)));
  }

  askForHorses(horses: readonly BagItem[], kind: number): void {
    const isRebirth = kind === EReborn.op1;
    const verb = isRebirth ? '重生' : '分解';
    if (horses.length === 0) {
      this.showTips(`请放入需要${verb}的战马`);
      return;
    }
    const list = horses.map(({ id }) => ({ id, num: 1 }));
    this.heroes.sacrifice.openHeroResolveRewardUi({
      titleName: `战马${verb}`,
      desc: gLang(isRebirth ? 8104 : 8103),
      okName: isRebirth ? '重 生' : '回 收',
      goodsLs: this.gHrsRsvAwrd(horses, kind),
      confirm: () => this.snMsg(isRebirth ? 20062 : 20061, { list }),
    });
  }

  askForFragments(stack: BagItem | undefined, num: number): void {
    if (!stack) {
      this.showTips('请放入需要分解的战马碎片');
      return;
    }
    this.heroes.sacrifice.openHeroResolveRewardUi({
      titleName: '战马分解',
      desc: `本次分解<font color=#448822>${num}</font>个【${itemConfigs.row(stack.base_id)?.name}】可获得以下资源：`,
      okName: '回 收',
      goodsLs: gHrsChipRb(stack.base_id, num),
      confirm: () => this.snMsg(20061, { list: [{ id: stack.id, num }] }),
    });
  }
}
