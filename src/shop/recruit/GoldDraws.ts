import { RoleCtrl, ViewMgr } from '#framework';
import { offerLines } from './goldOffers';
import { ERecruitType, EShowType, RECRUIT_TEN_COUNT } from './RecruitConst';
import { RecruitCtrl } from './RecruitCtrl';

/** The draw that a page wants the player to confirm. */
interface GoldDraw {
  /**
   * Sends the request for the draw. This function has to check whether the player may draw. The server takes the gold.
   */
  confirm(): void;
  /** The price in gold, if it differs from the usual price of the `EShowType`. */
  price?: number;
}

const famousRecruit = (count: number): GoldDraw => ({
  confirm: () => RecruitCtrl.gInst().reqRecruitHero(ERecruitType.famous, count),
});

/** The popup that asks players to confirm a draw for gold. All features with draws share it. */
export class GoldDraws {
  private offered: GoldDraw | undefined;

  /**
   * Asks the player to confirm ten draws if `draws` is 10, otherwise a single draw. If `draw` is missing, the player
   * recruits famous heroes at the inn.
   */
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
