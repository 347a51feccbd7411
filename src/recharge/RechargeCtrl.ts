import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { CtrlBase, GlobalCtrl, RoleCtrl, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { int64, type RecvRecord } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { GmCtrl } from '#settings/developer/GmCtrl';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import type { Privilege } from '#tasks/welfare/WelfareConst';
import { FirstCharges } from './firstCharge/FirstCharges';
import { PURCHASE_COMMAND } from './products';
import { type DrawCapInfo, EDbgType, HALL_SHEET, posterOf, tabType } from './RechargeConst';
import { type DbGiftInfo, type RechargeEvents, RechargeModel, type ValueShopInfo } from './RechargeModel';

/** Handles every purchase, the recharge hall, and the offers for first charges. */
export class RechargeCtrl extends CtrlBase<RechargeEvents> {
  override readonly model = new RechargeModel();
  readonly firstCharges = new FirstCharges(this);
  valueShop: ValueShopInfo | undefined;
  private bonuses = new Map<number, number>();
  private heroGift: DbGiftInfo | undefined;

  override regNetLit(): void {
    const { firstCharges } = this;
    this.onReply(12406, this.recvRechargeGiftStatus);
    this.onReply(12390, this.upCjDt);
    this.onReply(12391, this.upCjDt);
    this.onAccepted(19328, this.keepSnapUps);
    this.onReply(12301, (reply) => firstCharges.take(reply));
    this.onAccepted(12302, () => this.send12301());
    this.onReply(19420, (reply) => firstCharges.takeLimited(reply));
    this.onAccepted(19421, (reply) => firstCharges.markClaimed(reply));
    this.onReply(12310, this.keepGiftOffer);
    this.onAccepted(12311, () => this.closeView('dbGiftUi'));
    this.onReply(19231, () => this.showView('sfResetUi', [posterOf('reset')]));
    RoleCtrl.gInst().model.on('update_role_attribute', this.updateMoney, this);
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(12406);
    this.send12301();
    this.snMsg(12390);
    this.sn19328();
  }

  override clearCtrlState(): void {
    this.bonuses = new Map();
    this.valueShop = this.heroGift = undefined;
    this.firstCharges.clear();
    this.model.m_cur_select_index = tabType.charge;
    this.model.soughtPrivilege = undefined;
  }

  /** Buys a product. There is no reply: the server credits the product and pushes what has changed. */
  rechargeMoney(productId: number): void {
    const platform = PlatformMgr.gInst();
    if (platform.isOutside()) platform.pay(productId);
    else GmCtrl.gInst().send10110Msg(`${PURCHASE_COMMAND} ${productId}`);
  }

  /** The daily limit of a kind of draw (an `ECjType`); undefined until the server has sent it. */
  getCjInfo(kind: number): DrawCapInfo | undefined {
    return RecruitCtrl.gInst().capOf(kind);
  }

  showRechargeView(tab: tabType = tabType.charge): void {
    this.model.m_cur_select_index = tab;
    this.model.soughtPrivilege = undefined;
    this.showView('rechargeHallUi', [HALL_SHEET])?.showTab(tab);
    if (tab === tabType.charge) this.snMsg(12406);
  }

  /** Opens the privilege shop and scrolls to this privilege. */
  showPrivilege(id: Privilege): void {
    this.showRechargeView(tabType.privilegeShop);
    this.model.soughtPrivilege = id;
    this.sendEvent('soughtPrivilege');
  }

  /** Opens the recharge hall: on the limited value shop while that is open, otherwise on the top-ups. */
  sRecharge(): void {
    this.showRechargeView(this.valueShop?.isOpen ? tabType.type4 : tabType.charge);
  }

  /**
   * Opens the limited value shop, or says that it is closed. Call this where the player needs a purchase in this shop,
   * and no other recharge counts.
   */
  openValueShop(): void {
    if (this.valueShop?.isOpen) this.showRechargeView(tabType.type4);
    else this.showTips(ACTIVITY_ENDED);
  }

  updateRechargeGift(): void {
    this.sendEvent('RECHARGE_EVT1', this.bonuses);
  }

  /** Requests the limited value shop. */
  sn19328(): void {
    this.snMsg(19328);
  }

  showDailyRechargeView(): void {
    if (this.firstCharges.isDailyOpen) this.showView('dailyRechargeUi', [posterOf('daily')]);
    else this.showTips('今日奖励已领取');
  }

  showRechargeSuperView(): void {
    if (this.firstCharges.isOfferOpen) this.showView('rechargeSuperUi');
  }

  /** Opens the window of the limited-time first charge. */
  showXsScUi(): void {
    if (this.firstCharges.limited) this.showView('xsscUi', [posterOf('limited')]);
  }

  /**
   * Updates the city's buttons for the first-charge offers, and requests the state of these offers. Call this when the
   * popup of the first-charge offer or of the daily first charge has been created.
   */
  exeFirstChargeUi(): void {
    this.firstCharges.update();
    this.send12301();
  }

  /** Requests the state of the first charges. */
  send12301(): void {
    this.snMsg(12301);
  }

  /** Claims a reward of a first charge. */
  send12302(type: number, rewardId: number): void {
    this.snMsg(12302, { type, reward_id: rewardId });
  }

  /** Requests the limited-time first charge. */
  sd19420(activityId: number): void {
    this.snMsg(19420, { activity_id: activityId });
  }

  /** Claims a reward of the limited-time first charge. */
  sd19421(type: number, id: number): void {
    this.snMsg(19421, { type, id });
  }

  /** Opens the hero gift, which the player earns by spending in the value shop. */
  showDbgUi(): void {
    // Open the popup without waiting for its poster to load. A purchase can open it, and if it appeared late, it would
    // cover the purchase's rewards.
    this.showView('dbGiftUi');
  }

  /** Fills the popup of the hero gift. Call this when `dbGiftUi` has been created. */
  exeDbgUi(): void {
    if (this.heroGift) this.sendEvent('EVT2', this.heroGift);
    else this.sd12310();
  }

  /** Requests the hero gift. */
  sd12310(): void {
    this.snMsg(12310);
  }

  /** Claims the hero gift. */
  sd12311(): void {
    this.snMsg(12311);
  }

  private updateMoney(field: string): void {
    if (field === 'money' || field === 'every_day_charge') this.firstCharges.update();
  }

  private recvRechargeGiftStatus({ reward_list }: RecvRecord<12406>): void {
    this.bonuses = new Map(reward_list.map(({ id }) => [id, GlobalCtrl.gInst().getProductGiftMoney(id)]));
    this.updateRechargeGift();
  }

  private upCjDt({ stat_list }: RecvRecord<12390>): void {
    RecruitCtrl.gInst().keepCaps(stat_list.map(({ type, today_num, max }) => ({ type, cur: today_num, max })));
  }

  private keepSnapUps(reply: RecvRecord<19328>): void {
    const gifts = reply.show_list.map((gift) => ({ ...gift, isAll: gift.buy_num >= gift.limit_num }));
    gifts.sort((a, b) => Number(a.isAll) - Number(b.isAll));
    const wasOpen = this.valueShop?.isOpen;
    this.valueShop = { isOpen: reply.stutas === 1, eTime: reply.end_time, gifts };
    if (wasOpen && !this.valueShop.isOpen && ViewMgr.gInst().getViewByName('rechargeHallUi')) {
      MainCtrl.gInst().selectMainFunc(funcGroup.city);
    }
    this.sendEvent('EVT0', this.valueShop);
  }

  private keepGiftOffer({ is_show, status, record_id, list, is_alert, end_time }: RecvRecord<12310>): void {
    const items = list.map(({ item_id, num }) => ({ base_id: item_id, num }));
    this.heroGift = { status, rId: int64.from(record_id), items, eTime: end_time };
    const isRed = status === EDbgType.act;
    CityCtrl.gInst().setActivityBtn(EActivityId.dbGift, is_show === 1, { isRed, until: end_time });
    if (is_alert === 1) this.showDbgUi();
    this.sendEvent('EVT2', this.heroGift);
  }
}
