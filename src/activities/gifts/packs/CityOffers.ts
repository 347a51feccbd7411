import { activityStatus, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { tabType as hallTab } from '#recharge/RechargeConst';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { tabType as welfareTab } from '#tasks/welfare/WelfareConst';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';
import { GiftPart } from '../GiftPart';
import { nextPurchase } from './rebateRules';

/** The limited shop and the recharge rebate. Each has its own button in the city. */
export class CityOffers extends GiftPart {
  /** The limited shop, while it is open. */
  private jzshInfo: RecvRecord<19074> | undefined;

  override regNetLit(): void {
    this.onReply(19074, this.setShop);
    this.onDone(19075, ({ charge_id, buy_times }) => {
      const pack = this.jzshInfo?.list.find((each) => each.charge_id === charge_id);
      if (pack) pack.buy_times = buy_times;
      if (this.jzshInfo) this.setShop(this.jzshInfo);
      else this.send19074();
    });
    this.onReply(19088, (offer) => {
      const isOn = offer.status === activityStatus.open && offer.end_time > NetMgr.gInst().getTime();
      CityCtrl.gInst().setActivityBtn(EActivityId.xrscAct, isOn, { until: offer.end_time });
      this.sendEvent('EVT22', offer);
    });
  }

  override clearCtrlState(): void {
    this.jzshInfo = undefined;
  }

  /** Asks for the limited shop. */
  send19074(): void {
    this.snMsg(19074);
  }

  /** Asks for the rebate offer. */
  sd19088(activity_id: number): void {
    this.snMsg(19088, { activity_id });
  }

  openLimitDtUi(): void {
    this.showView('limitDiscountUi');
  }

  openXrscActUi(): void {
    this.showView('xrscActUi');
  }

  /** Leads the player to a place to recharge or to buy a pack. Called by the button of the rebate offer. */
  btnBuy(offer: RecvRecord<19088>): void {
    if (!this.calendar.checkOpen(offer.activity_id)) return;
    const tab = nextPurchase(RoleCtrl.gInst().getRoleInfo()?.money ?? 0, offer);
    this.closeView('xrscActUi');
    if (tab === 'giftMonth' || tab === 'giftWeek') WelfareCtrl.gInst().openWelfareUi(welfareTab[tab]);
    else RechargeCtrl.gInst().showRechargeView(hallTab[tab]);
  }

  private setShop(shop: RecvRecord<19074>): void {
    const isOpen = shop.status === activityStatus.open;
    const hasStock = shop.list.some(({ buy_times, limit }) => buy_times < limit);
    this.jzshInfo = isOpen ? shop : undefined;
    CityCtrl.gInst().setActivityBtn(EActivityId.jingShop, isOpen && hasStock, { until: shop.end_time });
    this.sendEvent('EVT25', shop);
  }
}
