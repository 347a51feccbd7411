import { pending, RoleCtrl, ViewMgr } from '#framework';
import { offerLines } from './goldOffers';
import { ERecruitType, EShowType, RECRUIT_TEN_COUNT } from './RecruitConst';
import { RecruitCtrl } from './RecruitCtrl';

/** The request that confirming sends. It keeps its own guards, and the server takes the gold. */
const CONFIRMS: Record<EShowType, (count: number) => void> = {
  [EShowType.recruit]: (count) => RecruitCtrl.gInst().reqRecruitHero(ERecruitType.famous, count),
  [EShowType.heroRecruit]: () => pending.open('SwingGiftCtrl.send19037'),
  [EShowType.kit]: () => pending.open('MidAutumnActivityCtrl.send19056'),
  [EShowType.godAnimal]: () => pending.open('GACtrl.send31402'),
  [EShowType.godAnimalShootUp]: () => pending.open('SwingGiftCtrl.send19382'),
  [EShowType.heroRecruitNew]: () => pending.open('SwingGiftCtrl.send19079'),
  [EShowType.jadeDraw]: () => pending.open('DesenoActivityCtrl.send19308'),
  [EShowType.pjSets]: () => pending.open('DesenoActivityCtrl.sd30609'),
  [EShowType.charger]: () => pending.open('DesenoActivityCtrl.sd30612'),
  [EShowType.xjRecruit]: () => pending.open('SwingGiftCtrl.send19341'),
};

/** The one popup in which every feature's draws are confirmed before they are paid with gold. */
export class GoldDraws {
  private offered: { showType: EShowType; count: number } | undefined;

  /** Every count but ten is one draw. */
  showTips(draws: number, showType: EShowType = EShowType.recruit): void {
    const count = draws === RECRUIT_TEN_COUNT ? draws : 1;
    const gold = RoleCtrl.gInst().getRoleInfo()?.gold ?? 0;
    const lines = offerLines(showType, count, gold, pending.value('GACtrl.scmd31401Data.active', false));
    this.offered = { showType, count };
    ViewMgr.gInst().showView('recruitTipsUi');
    RecruitCtrl.gInst().sendEvent('UPDATE_TIPS_VIEW_EVT', ...lines, showType);
  }

  confirmGoldRecruit(): void {
    if (this.offered) CONFIRMS[this.offered.showType](this.offered.count);
    this.closeTips();
  }

  closeTips(): void {
    this.offered = undefined;
    ViewMgr.gInst().closeView('recruitTipsUi');
  }
}
