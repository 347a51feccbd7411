import { CtrlBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HeroData } from '#heroes/roster/HeroData';
import { sortHeroList } from '#heroes/roster/rosterRules';
import { SGC5, SWAP_STAR } from './MzConst';

/** The swap token. It turns one of the heroes in `SGC5` into one of the heroes in `SWAP_RESULTS`. */
export class HeroSwap extends CtrlBase {
  override regNetLit(): void {
    this.onAccepted(30310, (reply) => {
      this.closeAsker('cngItem');
      if (this.isAwaited) HeroCtrl.gInst().previews.sPrevLs([reply.new_base_id]);
    });
  }

  opZhdjUi(): void {
    this.showView('cngItem');
  }

  /** The player's heroes that can be swapped. */
  gZhHeroLs(): HeroData[] {
    const roster = HeroCtrl.gInst().getHeroDataByRealm();
    return sortHeroList(roster.filter(({ base_id, star }) => SGC5.includes(base_id) && star === SWAP_STAR));
  }

  /** Swaps a hero by its id, or asks the player to choose one first. */
  sd30310(id: number | undefined): void {
    if (id === undefined) this.showTips('请选择进行置换的武将');
    else this.snMsg(30310, { id });
  }
}
