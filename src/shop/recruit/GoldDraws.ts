import { RoleCtrl, ViewMgr } from '#framework';
import { offerLines } from './goldOffers';
import { ERecruitType, EShowType, RECRUIT_TEN_COUNT } from './RecruitConst';
import { RecruitCtrl } from './RecruitCtrl';

/** What the page that asks brings with it. */
interface GoldDraw {
  /** Sends the draw's request. It keeps its own guards, and the server takes the gold. */
  confirm(): void;
  /** In place of the show type's usual price. */
  price?: number;
}

const famousRecruit = (count: number): GoldDraw => ({
  confirm: () => RecruitCtrl.gInst().reqRecruitHero(ERecruitType.famous, count),
});

/** The one popup in which every feature's draws are confirmed before they are paid with gold. */
export class GoldDraws {
  private offered: GoldDraw | undefined;

  /** Every count but ten is one draw. Without `draw` it is the inn's. */
  showTips(draws: number, showType: EShowType = EShowType.recruit, draw?: GoldDraw): void {
    const count = draws === RECRUIT_TEN_COUNT ? draws : 1;
    const gold = RoleCtrl.gInst().getRoleInfo()?.gold ?? 0;
    const lines = offerLines(showType, count, gold, draw?.price);
    this.offered = draw ?? famousRecruit(count);
    ViewMgr.gInst().showView('recruitTipsUi');
    RecruitCtrl.gInst().sendEvent('UPDATE_TIPS_VIEW_EVT', ...lines, showType);
  }

  confirmGoldRecruit(): void {
    this.offered?.confirm();
    this.closeTips();
  }

  closeTips(): void {
    this.offered = undefined;
    ViewMgr.gInst().closeView('recruitTipsUi');
  }
}
