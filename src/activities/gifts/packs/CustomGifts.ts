import type { RecvRecord } from '#net/protocol';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { GiftPart } from '../GiftPart';
import { GiftActivity } from '../SwingGiftConst';
import { FREE_GIFT } from '../tables';

export type CustomGift = RecvRecord<19401>['gift_list'][number];

export const isOnSale = ({ buy_times, limit }: CustomGift): boolean => buy_times < limit;

export const isFreeToTake = (gift: CustomGift): boolean => gift.charge_id === FREE_GIFT && isOnSale(gift);

/**
 * The item of the chosen option, but without the option's `id`. The item tips would take this `id` for that of an item
 * in the bag.
 */
export function chosenIn(options: CustomGift['gird_list'][number]['option_list'], optionId: number) {
  const option = options.find(({ id }) => id === optionId);
  return option && { base_id: option.base_id, quantity: option.quantity };
}

/** The custom gifts: packs whose contents the player chooses. */
export class CustomGifts extends GiftPart {
  private record: RecvRecord<19401> | undefined;

  override regNetLit(): void {
    this.onReply(19401, this.setRecord);
    this.onReply(19402, ({ charge_id, buy_times }) => this.update(charge_id, { buy_times }));
    this.onReply(19403, ({ msg }) => this.showTips(msg));
    this.onReply(19404, ({ msg }) => {
      this.showTips(msg);
      if (this.record) this.send19401(this.record.activity_id);
    });
  }

  override clearCtrlState(): void {
    this.record = undefined;
  }

  /** Asks for the custom gifts. */
  send19401(activity_id: number): void {
    this.snMsg(19401, { activity_id });
  }

  /**
   * Saves the player's choice for a pack, and shows it without waiting for the reply. The player can even buy the pack
   * at once, as the server handles the purchase after the choice.
   */
  send19404(charge_id: number, gird_list: CustomGift['gird_list']): void {
    if (!this.snMsg(19404, { charge_id, gird_list })) return;
    // Close the window before the reply arrives. Otherwise the player could still change the choice, in vain.
    this.closeView('dzlbSelUi');
    this.update(charge_id, { gird_list });
  }

  showDzlbSelUi(gridNumber: number, gift: CustomGift): void {
    this.showView('dzlbSelUi')?.show(gridNumber, gift);
  }

  buy({ charge_id, gird_list }: CustomGift): void {
    if (gird_list.some(({ select_id }) => select_id === 0)) this.showTips('请先选择您心仪的道具！');
    else if (charge_id === FREE_GIFT) this.snMsg(19403);
    else if (this.calendar.checkOpen(GiftActivity.customGift[0])) RechargeCtrl.gInst().rechargeMoney(charge_id);
  }

  private update(chargeId: number, changes: Partial<CustomGift>): void {
    if (!this.record) return;
    const gift_list = this.record.gift_list.map((gift) =>
      gift.charge_id === chargeId ? { ...gift, ...changes } : gift,
    );
    this.setRecord({ ...this.record, gift_list });
  }

  private setRecord(record: RecvRecord<19401>): void {
    this.record = record;
    if (this.calendar.markPage(record, record.gift_list.some(isFreeToTake))) this.sendEvent('EVT38', record);
  }
}
