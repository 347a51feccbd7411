import { AlertCtrl, CtrlBase, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { FundsCtrl } from '../funds/FundsCtrl';
import { ShareRequest, ShareStatus, tabType } from './WelfareConst';
import { WelfareModel } from './WelfareModel';

/** Servers that opened before this time have the old kind of growth gifts. */
const NEW_GROWTH_GIFTS_FROM = new Date(2019, 8, 3).getTime() / 1000;

const FUND_DONE =
  '该档位下成长基金已全部领取完毕，成长基金已自动进入下一档，如需继续领取奖励，请重新购买下一档成长基金';

type Purchases = { gift_list: RecvRecord<30118>['gift_list'] };

function book<State extends Purchases>(state: State, { gift_id, buy_times }: RecvRecord<30109>): State {
  return { ...state, gift_list: [...state.gift_list.filter(({ id }) => id !== gift_id), { id: gift_id, buy_times }] };
}

/** Handles sign-in, month cards, packs, the growth fund, growth gifts, privileges and the share reward. */
export class WelfareCtrl extends CtrlBase {
  override readonly model = new WelfareModel();
  share: { url: string; qrUrl: string } | undefined;
  shareStatus: number = ShareStatus.unshared;
  /**
   * True on Android while the share page is open and the player has not shared yet. A player who then leaves the app
   * and returns counts as having shared.
   */
  reportsOnResume = false;

  override regNetLit(): void {
    const { model } = this;
    this.onReply(30101, (state) => {
      model.scmd30101Data = state;
      model.changed('SCMD_30101');
    });
    this.onSignInReply(30102, ({ cont_days, acc_days }) => ({
      is_sign: 1,
      cont_days: cont_days + 1,
      acc_days: acc_days + 1,
    }));
    this.onSignInReply(30103, () => ({ is_cont_award: 1 }));
    this.onSignInReply(30104, () => ({ is_crg_award: 1 }));

    this.onReply(30105, (state) => {
      model.scmd30105Data = state;
      model.changed('SCMD_30105');
    });
    this.onAccepted(30106, () => this.send30105());
    this.onReply(30107, (reply) => {
      const card = model.getMonthCardDataById(reply.card_id);
      if (this.refused(reply) || !card) return;
      card.is_award = 1;
      model.changed('SCMD_30105');
    });

    this.onReply(30108, this.setPacks);
    this.onAccepted(30109, (reply) => {
      if (model.scmd30108Data) this.setPacks(book(model.scmd30108Data, reply));
    });
    this.onAccepted(30115, () => {
      if (model.scmd30108Data) this.setPacks({ ...model.scmd30108Data, is_reward: 1 });
    });

    this.onReply(30112, (state) => {
      model.scmd30112Data = state;
      model.changed('SCMD_30112');
    });
    this.onAccepted(30113, () => this.send30112());
    this.onReply(30114, this.fundClaimed);

    this.onReply(30116, (state) => model.setOldGrowthGifts(state));
    this.onReply(30118, (state) => model.setGrowthGifts(state));
    this.onAccepted(30119, (reply) => {
      if (model.scmd30118Data) model.setGrowthGifts(book(model.scmd30118Data, reply));
    });

    this.onReply(31001, (state) => model.setPrivileges(state));
    this.onReply(31002, this.privilegeBought);
    this.onReply(31003, ({ privilege_id }) => model.sendEvent('SCMD_31003', privilege_id));
    this.onReply(31004, ({ privilege_id }) => model.sendEvent('SCMD_31004', privilege_id));
    this.onAccepted(31006, (reply) => {
      if (reply.status === this.shareStatus) return;
      this.shareStatus = reply.status;
      model.sendEvent('EVT2', reply.status);
    });
  }

  override reqDataBeforeEnter(): void {
    const growthGifts = NetMgr.gInst().getOpenServerTime() >= NEW_GROWTH_GIFTS_FROM ? 30118 : 30116;
    for (const id of [30101, 30105, 30108, 30112, growthGifts, 31001] as const) this.snMsg(id);
    this.send31006(ShareRequest.ask);
  }

  override clearCtrlState(): void {
    this.model.clear();
    this.share = undefined;
    this.shareStatus = ShareStatus.unshared;
    this.reportsOnResume = false;
  }

  openWelfareUi(tab: number = tabType.signIn): void {
    this.model.m_cur_index = tab;
    this.showView('welfareUi')?.showTab(tab);
  }

  /**
   * Updates the funds window if it is open beneath the welfare window. Called when the welfare window closes, since the
   * player may have got the month card that a fund requires.
   */
  upDataFunds(): void {
    if (ViewMgr.gInst().viewIsVisible('fundsUi')) FundsCtrl.gInst().send12303();
  }

  /** Requests the state of the monthly sign-in. */
  send30101(): void {
    this.snMsg(30101);
  }

  /** Signs in for today. */
  send30102(): void {
    this.snMsg(30102);
  }

  /** Claims the box for signing in on several days in a row. */
  send30103(): void {
    this.snMsg(30103);
  }

  /** Claims today's sign-in reward a second time, which a recharge allows. */
  send30104(): void {
    this.snMsg(30104);
  }

  /** Requests the month cards. */
  send30105(): void {
    this.snMsg(30105);
  }

  /** Claims a month card's daily reward. */
  send30107(card_id: number): void {
    this.snMsg(30107, { card_id });
  }

  /** Requests the daily, weekly and monthly packs. */
  send30108(): void {
    this.snMsg(30108);
  }

  /** Requests the growth fund. */
  send30112(): void {
    this.snMsg(30112);
  }

  /** Claims the reward for a level of the growth fund. */
  send30114(fund_id: number): void {
    this.snMsg(30114, { fund_id });
  }

  /** Claims the free daily gift. */
  send30115(): void {
    this.snMsg(30115);
  }

  /** Requests the growth gifts. */
  send30118(): void {
    this.snMsg(30118);
  }

  /** Buys a growth gift. */
  send30119(gift_id: number): void {
    this.snMsg(30119, { gift_id });
  }

  /** Requests the privileges that the player has. */
  send31001(): void {
    this.snMsg(31001);
  }

  /** Buys a privilege with gold. */
  send31002(gift_id: number): void {
    this.snMsg(31002, { gift_id });
  }

  /** Asks for the state of the share reward, reports a share, or claims the reward. `type` is a `ShareRequest`. */
  send31006(type: number): void {
    this.snMsg(31006, { type });
  }

  /** Keeps the share link that the platform has sent. */
  updShareUrl(url: string, qrUrl: string): void {
    this.share = { url, qrUrl };
    this.model.sendEvent('EVT1', url, qrUrl);
  }

  copyAdUrl(): void {
    if (this.share) PlatformMgr.gInst().copyText(this.share.url);
  }

  /** Shows the player's card, of which the player then takes a screenshot to share. */
  shareGame(): void {
    this.showUpView('adInfo');
    this.showTips('截图转发给好友一起体验游戏，尽享超多福利！');
  }

  /** Requests the share link and the state of the share reward. Called when the share page opens. */
  adShareShow(): void {
    if (!this.share) PlatformMgr.gInst().reqBagInfo();
    this.send31006(ShareRequest.ask);
  }

  /** Claims the share reward, or says how to earn it. Called for a tap on the reward's button. */
  exeState(): void {
    if (this.shareStatus === ShareStatus.claimable) this.send31006(ShareRequest.claim);
    else if (this.shareStatus === ShareStatus.unshared)
      this.showTips('请截图并切到QQ或微信分享，分享后即可领取丰厚奖励');
  }

  /** Reports a share if `reportsOnResume` is set. Called when the app returns to the foreground. */
  seeAdGain(): void {
    if (this.reportsOnResume) this.send31006(ShareRequest.report);
    this.reportsOnResume = false;
  }

  private onSignInReply(id: 30102 | 30103 | 30104, change: (state: RecvRecord<30101>) => Partial<RecvRecord<30101>>) {
    this.onReply(id, (reply) => {
      const state = this.model.scmd30101Data;
      if (this.refused(reply) || !state) return;
      Object.assign(state, change(state));
      this.model.changed('SCMD_30101');
    });
  }

  private setPacks(state: RecvRecord<30108>): void {
    this.model.scmd30108Data = state;
    this.model.changed('SCMD_30108');
  }

  private fundClaimed(reply: RecvRecord<30114>): void {
    const record = this.model.getFundDataById(reply.fund_id);
    if (this.refused(reply) || !record) return;
    if (reply.reward_all === 1) AlertCtrl.gInst().showAlert({ str: FUND_DONE, isSingle: true });
    record.is_reward = 1;
    this.model.changed('SCMD_30112');
    // When all rewards of a grade have been claimed, the server moves the fund to the next grade. Request the new
    // rewards.
    if (this.model.scmd30112Data?.fund_list.every(({ is_reward }) => is_reward === 1)) this.send30112();
  }

  private privilegeBought({ gift_id, expire_date, ...result }: RecvRecord<31002>): void {
    const list = this.model.scmd31001Data?.privilege_list;
    if (this.refused(result) || !list) return;
    list.push({ gift_id, expire_date });
    this.model.sendEvent('SCMD_31002', gift_id);
  }
}
