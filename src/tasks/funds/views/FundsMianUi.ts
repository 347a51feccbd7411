/*
 * Joins the pages of the two funds as tabs of one window, and re-evaluates the tabs whenever
 * FundsCtrl reports a change.
 */
import { type HubTab, TabbedHub } from '#kit/hub/TabbedHub';
import { EFundIds } from '../FundsConst';
import { FundsCtrl } from '../FundsCtrl';
import { FundsUi } from './FundsUi';

const tabOf = (id: number, caption: string): HubTab => ({
  id,
  caption,
  page: () => new FundsUi(id),
  // FundsCtrl keeps no funds while they are closed, which hides both tabs.
  isShown: () => FundsCtrl.gInst().fundOf(id) !== undefined,
  isRed: () => FundsCtrl.gInst().getRedById(id),
});

export class FundsMianUi extends TabbedHub {
  constructor() {
    super('超值基金', [tabOf(EFundIds.fundId1, '超值基金'), tabOf(EFundIds.fundId2, '豪华基金')]);
    this.aDEvtLit(FundsCtrl.gInst(), 'EVT1', this.refresh);
  }
}
