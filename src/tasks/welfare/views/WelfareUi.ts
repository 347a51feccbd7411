/*
 * Assembles the welfare window from its tabs and keeps their red dots up to date. The base class
 * receives the table of tabs with a function for each page, and the model supplies the starting
 * tab and the red flags. The window redraws on the three answers that those flags belong to, while
 * the pages listen for their own data.
 */
import type { DisplayObject } from '#engine';
import type { GuideStep } from '#framework';
import { TabbedHub } from '#kit/hub/TabbedHub';
import { GiftType, tabType } from '../WelfareConst';
import { WelfareCtrl } from '../WelfareCtrl';
import { AdShareUi } from './AdShareUi';
import { GiftPackPage } from './GiftPackPage';
import { GrowUpFundUi } from './GrowUpFundUi';
import { MonthCardUi } from './MonthCardUi';
import { welfarePicture } from './pictures';
import { SignInUi } from './SignInUi';

/**
 * A function rather than a constant, so the controller is not fetched while the module loads but
 * each time the model is needed.
 */
const model = () => WelfareCtrl.gInst().model;

const TABS = [
  { id: tabType.signIn, caption: '签到', page: () => new SignInUi(), isRed: () => model().signInRedFlag },
  { id: tabType.monthCard, caption: '月卡', page: () => new MonthCardUi(), isRed: () => model().monthCardFlag },
  { id: tabType.giftWeek, caption: '每周礼包', page: () => new GiftPackPage(GiftType.week, welfarePicture('week')) },
  { id: tabType.giftMonth, caption: '每月礼包', page: () => new GiftPackPage(GiftType.month, welfarePicture('month')) },
  { id: tabType.growUpFund, caption: '成长基金', page: () => new GrowUpFundUi(), isRed: () => model().growUpFundFlag },
  { id: tabType.adShare, caption: '分享有礼', page: () => new AdShareUi() },
];

export class WelfareUi extends TabbedHub {
  constructor() {
    super('福利', TABS, model().m_cur_index);
    // These match the three tabs that have an isRed function: sign-in, month card and growth fund.
    for (const event of ['SCMD_30101', 'SCMD_30105', 'SCMD_30112'] as const)
      this.aDEvtLit(model(), event, this.refresh);
  }

  /**
   * Buying a month card here can unlock something in the funds window below, so its data is
   * requested on the way out.
   */
  override onHide(): void {
    WelfareCtrl.gInst().upDataFunds();
    super.onHide();
  }

  override guideProgress(step: GuideStep): void {
    // If the tutorial step starts as the window opens, the first tab's page does not exist yet. refresh() creates it.
    this.refresh();
    super.guideProgress(step);
  }

  protected override guideTarget({ targetPath }: GuideStep): DisplayObject | undefined {
    // The page may be missing or of another kind, so its type is checked before its grid is used.
    // Only the first day's cell can be a target.
    const page = this.pageAt(tabType.signIn);
    return targetPath === 'SignInUi_itemGroup_item1' && page instanceof SignInUi
      ? page.parts.itemGroup.rowAt(0)
      : undefined;
  }
}
