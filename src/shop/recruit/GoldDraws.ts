import { RoleCtrl, ViewMgr } from '#framework';
import { Registry } from '#framework/core/Registry';
import { offerLines } from './goldOffers';
import { EShowType, RECRUIT_TEN_COUNT } from './RecruitConst';
import { RecruitCtrl } from './RecruitCtrl';

export interface GoldDraw {
  /** Sends the draw's request. It keeps its own guards, and the server takes the gold. */
  confirm(count: number): void;
  /** Whether a privilege makes it cheaper. */
  hasPrivilege?(): boolean;
}

export const goldDraws = new Registry<EShowType, GoldDraw>('the gold draw');

/** The one popup in which every feature's draws are confirmed before they are paid with gold. */
export class GoldDraws {
  private offered: { showType: EShowType; count: number } | undefined;

  /** Every count but ten is one draw. */
  showTips(draws: number, showType: EShowType = EShowType.recruit): void {
    const count = draws === RECRUIT_TEN_COUNT ? draws : 1;
    const gold = RoleCtrl.gInst().getRoleInfo()?.gold ?? 0;
    const lines = offerLines(showType, count, gold, goldDraws.get(showType)?.hasPrivilege?.() ?? false);
    this.offered = { showType, count };
    ViewMgr.gInst().showView('recruitTipsUi');
    RecruitCtrl.gInst().sendEvent('UPDATE_TIPS_VIEW_EVT', ...lines, showType);
  }

  confirmGoldRecruit(): void {
    if (this.offered) goldDraws.get(this.offered.showType)?.confirm(this.offered.count);
    this.closeTips();
  }

  closeTips(): void {
    this.offered = undefined;
    ViewMgr.gInst().closeView('recruitTipsUi');
  }
}
