import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { CtrlBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { FundsStatus } from './FundsConst';
import { type Fund, fundsOf } from './fundRules';

interface FundsEvents {
  /** The funds have changed. */
  EVT1: [];
  /** Fills the popup that lists a fund's rewards. */
  EVT3: [fund: Fund];
}

/** The two premium funds. The player buys one for a term and then gets a reward every day. */
export class FundsCtrl extends CtrlBase<FundsEvents> {
  /** The funds that the server has sent; empty while they are closed. */
  private funds: Fund[] = [];

  override regNetLit(): void {
    this.onReply(12303, this.keepFunds);
    this.onAccepted(12304, () => this.send12303());
  }

  override reqDataBeforeEnter(): void {
    this.send12303();
  }

  override clearCtrlState(): void {
    this.funds = [];
  }

  fundOf(id: number): Fund | undefined {
    return this.funds.find((fund) => fund.id === id);
  }

  getRedById(id: number): boolean {
    return this.fundOf(id)?.canClaim ?? false;
  }

  openFundsMainView(): void {
    if (this.funds.length > 0) this.showView('fundsUi', ['overFlowFunds.json']);
    else this.showTips(ACTIVITY_ENDED);
  }

  /** Requests the funds. Call this when `fundsUi` has been created. */
  exeFdsView(): void {
    this.send12303();
  }

  /** Opens the list of all daily rewards of a fund. */
  openFundsAwardView(fund: Fund): void {
    this.showView('fundsAwardUi');
    this.sendEvent('EVT3', fund);
  }

  /** Requests the funds. */
  send12303(): void {
    this.snMsg(12303);
  }

  /** Claims a day's reward. */
  send12304(rewardId: number): void {
    this.snMsg(12304, { reward_id: rewardId });
  }

  private keepFunds(reply: RecvRecord<12303>): void {
    const { status, buy_start_time, buy_end_time } = reply;
    const now = NetMgr.gInst().getTime();
    const isClaiming = status === FundsStatus.claiming;
    const isOpen = isClaiming || (status !== FundsStatus.closed && now >= buy_start_time && now < buy_end_time);
    this.funds = isOpen ? fundsOf(reply) : [];
    const isRed = this.funds.some(({ canClaim }) => canClaim);
    CityCtrl.gInst().setActivityBtn(EActivityId.premiumFund, isOpen, { isRed, until: isClaiming ? 0 : buy_end_time });
    this.sendEvent('EVT1');
  }
}
