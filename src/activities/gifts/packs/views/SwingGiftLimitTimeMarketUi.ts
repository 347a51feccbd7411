/*
 * Turns a market's goods into rows for `PaidPackPage`. `EventPacks` stores the market and sends
 * `SCMD_19031` or `SCMD_19301`, both for a reply and after a purchase, and the page redraws from
 * it. The subclass adds the request.
 */
import { chargeProducts } from '#framework/global/tables';
import { PaidPackPage } from '#kit/pack/PaidPackPage';
import { SOLD_OUT } from '#kit/pack/paidPack';
import { bannerOf } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';

/** The page of a market. It sells packs for money, and shows how many the player can still buy. */
export class MarketPage extends PaidPackPage {
  protected readonly ctrl = SwingGiftCtrl.gInst();

  /**
   * `reply` ties the page to one of the two markets, so news about the other does not redraw it.
   */
  constructor(banner: string, reply: 19031 | 19301) {
    super(banner);
    this.aDEvtLit(this.ctrl, `SCMD_${reply}`, ({ activity_id, good_list, end_time }) => {
      // The goods keep the order of the server. A product without a price in the table shows a
      // question mark.
      const packs = good_list.map(({ charge_id, left_times, items }) => ({
        contents: items,
        limit: `剩余：${left_times}`,
        closed: left_times <= 0 && SOLD_OUT,
        price: `${chargeProducts.row(charge_id)?.price ?? '?'}元`,
        buy: () => this.ctrl.packs.buy(activity_id, charge_id),
      }));
      this.showPacks(packs, end_time);
    });
  }
}

export class SwingGiftLimitTimeMarketUi extends MarketPage {
  constructor(private readonly activityId: number) {
    super(bannerOf(activityId), 19301);
  }

  override onShow(): void {
    this.ctrl.packs.send19301(this.activityId);
  }
}
