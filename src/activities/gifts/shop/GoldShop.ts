import { GiftPart } from '../GiftPart';
import { GiftActivity } from '../SwingGiftConst';

export class GoldShop extends GiftPart {
  override regNetLit(): void {
    this.onReply(19089, (shop) => {
      if (this.calendar.markPage(shop)) this.sendEvent('EVT1', shop);
    });
    this.onReply(19090, (reply) => {
      this.refused(reply);
      // Ask for the shop even after a refusal: another player may have bought the last copy of an item.
      this.sd19089(GiftActivity.goldShop[0]);
    });
  }

  /** Asks for the items in the gold shop. */
  sd19089(activity_id: number): void {
    this.snMsg(19089, { activity_id });
  }

  /** Buys in the gold shop. */
  sd19090(id: number, num = 1): void {
    this.snMsg(19090, { id, num });
  }
}
