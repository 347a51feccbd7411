import { FULL_HEALTH } from '#formation/EmbattleConst';
import type { AssistChoice } from '#formation/records';
import { AlertCtrl, CtrlBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HeroData } from '#heroes/roster/HeroData';
import { get20001Data } from '#heroes/roster/heroRecord';
import { sortHeroList } from '#heroes/roster/rosterRules';
import { PropsCtrl } from '#items/PropsCtrl';
import { int64, type RecvRecord } from '#net/protocol';
import { POTION } from './MzConst';

/** The heroes who can fight in the maze, with their remaining health, the rented heroes and the potion. */
export class MazeHeroes extends CtrlBase<{ EVT12: [] }> {
  private leaseLs: HeroData[] = [];
  private bloodDtLs: RecvRecord<20217>['hp_list'] = [];

  override regNetLit(): void {
    this.onReply(20211, this.takeRentals);
    this.onReply(20217, ({ hp_list }) => {
      this.bloodDtLs = hp_list;
      this.sendEvent('EVT12');
    });
    for (const id of [20216, 20218] as const) this.onReply(id, this.refused);
  }

  override clearCtrlState(): void {
    this.leaseLs = [];
    this.bloodDtLs = [];
  }

  takeRentals({ rent_list }: RecvRecord<20211>): void {
    this.leaseLs = rent_list.map((entry) => ({ ...get20001Data(entry, false), role_id: int64.from(0) }));
  }

  /** The rented heroes of a realm, or of all realms for 0. */
  gLeaseLs(realm = 0): HeroData[] {
    return this.leaseLs.filter((hero) => realm === 0 || hero.realm === realm);
  }

  /**
   * The remaining health of a hero, who may be a rented one: their ids never clash with those of the player's own
   * heroes.
   */
  gHeroBl(heroId: number): number {
    return this.bloodDtLs.find(({ id }) => id === heroId)?.hp ?? FULL_HEALTH;
  }

  gHeroLs(): HeroData[] {
    return [...this.leaseLs, ...sortHeroList(HeroCtrl.gInst().getHeroDataByRealm())];
  }

  /** Tells the server at which positions the rented heroes stand. */
  sd20216(placed: readonly AssistChoice[]): void {
    this.snMsg(20216, { embattle_rent_list: placed.map(({ pos, hero_data }) => ({ pos, id: hero_data.id })) });
  }

  altCstl(): void {
    const backFun = () => (PropsCtrl.gInst().getOwned(POTION) > 0 ? this.snMsg(20218) : this.showTips('神秘药水不足'));
    AlertCtrl.gInst().showAlert({ str: '是否消耗1瓶神秘药水，复活并治愈所有武将？', backFun });
  }
}
