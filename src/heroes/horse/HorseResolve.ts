import { entranceOf } from '#framework/places';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { sumAmounts } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { HeroPart } from '../roster/HeroPart';
import { compareHorses, gHrsOpAwrds, horseOf } from './growth';

const inBag = (group: number) => BackpackCtrl.gInst().gBItemByGrp(group);

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** Horses or their fragments have been broken up, or horses turned back into fragments. */
    horsesResolved: [];
  }
}

/** Turns horses in the bag back into fragments (a rebirth), and breaks up horses or fragments into 马魂. */
export class HorseResolve extends HeroPart {
  override regNetLit(): void {
    for (const id of [20061, 20062] as const) {
      this.onAccepted(id, () => this.sendEvent('horsesResolved'));
    }
  }

  opHrsRsv(): void {
    entranceOf('horseRebirth').open();
  }

  /** The horses in the bag, poorest first. Horses never stack, so each has a bag id of its own. */
  gHrsRsvLs(): BagItem[] {
    return inBag(ItemGroup.horse).sort((a, b) => compareHorses(horseOf(a), horseOf(b)) || a.base_id - b.base_id);
  }

  /** The horse fragments in the bag, poorest first. */
  gHrsRsvChips(): BagItem[] {
    return inBag(ItemGroup.horseFragment).sort((a, b) => a.color - b.color || a.base_id - b.base_id);
  }

  /** What the player gets for these horses. `kind`, an `EReborn`, says whether they are broken up or reborn. */
  gHrsRsvAwrd(horses: readonly BagItem[], kind: number): Amount[] {
    return sumAmounts(horses.flatMap((horse) => gHrsOpAwrds(horseOf(horse), kind)));
  }

  /** Breaks up horses or fragments into materials. */
  sd20061(list: { id: number; num: number }[]): void {
    this.snMsg(20061, { list });
  }

  /** Turns horses back into fragments. */
  sd20062(list: { id: number; num: number }[]): void {
    this.snMsg(20062, { list });
  }
}
