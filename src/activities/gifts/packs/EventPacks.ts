import type { RecvRecord } from '#net/protocol';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { GiftPart } from '../GiftPart';

type Market = RecvRecord<19031>;

const MARKETS = [
  [19031, 19032],
  [19301, 19302],
] as const;

/** For each kind of single gift: its reply, and the message after a purchase. */
const GIFTS = [
  [19035, 19038],
  [19076, 19077],
  [19083, 19084],
  [19091, 19092],
] as const;

/**
 * The markets and the single paid gifts. This part keeps the state of the markets only. Each gift's page keeps the
 * state of its gift.
 */
export class EventPacks extends GiftPart {
  private markets: { 19031?: Market; 19301?: Market } = {};

  override regNetLit(): void {
    for (const [reply, push] of MARKETS) {
      this.onReply(reply, (market) => this.setMarket(reply, market));
      this.onReply(push, ({ charge_id, left_times }) => {
        const market = this.markets[reply];
        const good = market?.good_list.find((each) => each.charge_id === charge_id);
        if (!market || !good) return;
        good.left_times = left_times;
        this.setMarket(reply, market);
      });
    }
    for (const [reply, push] of GIFTS) {
      this.onReply(reply, (gift) => {
        if (!this.waitsForLevel(gift) && this.calendar.markPage(gift)) this.sendEvent(`SCMD_${reply}`, gift);
      });
      this.onDone(push, (sale) => this.sendEvent(`SCMD_${push}`, sale));
    }
  }

  override clearCtrlState(): void {
    this.markets = {};
  }

  /** Asks for the packs of the `festivalMarket`. */
  send19031(activity_id: number): void {
    this.snMsg(19031, { activity_id });
  }

  /** Asks for the packs of the `market`. */
  send19301(activity_id: number): void {
    this.snMsg(19301, { activity_id });
  }

  /** Asks for the festival's paid gift. */
  send19035(activity_id: number): void {
    this.snMsg(19035, { activity_id });
  }

  /** Asks for the limited-time gift. */
  send19076(activity_id: number): void {
    this.snMsg(19076, { activity_id });
  }

  /** Asks for the paid gift that contains a skin. */
  send19083(activity_id: number): void {
    this.snMsg(19083, { activity_id });
  }

  /** Asks for the paid gift that contains jade. */
  send19091(activity_id: number): void {
    this.snMsg(19091, { activity_id });
  }

  /** Starts the payment for a pack, if its activity is open. */
  buy(activityId: number, chargeId: number): void {
    if (this.calendar.checkOpen(activityId)) RechargeCtrl.gInst().rechargeMoney(chargeId);
  }

  private setMarket(reply: 19031 | 19301, market: Market): void {
    if (this.waitsForLevel(market) || !this.calendar.markPage(market)) return;
    this.markets[reply] = market;
    this.sendEvent(`SCMD_${reply}`, market);
  }
}
