import { chargeProducts } from '#framework/global/tables';
import { PaidPackPage } from '#kit/pack/PaidPackPage';
import { SOLD_OUT } from '#kit/pack/paidPack';
import { bannerOf } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';

export class SwingGiftLimitTimeMarketUi extends PaidPackPage {
  private readonly ctrl = SwingGiftCtrl.gInst();

  constructor(private readonly activityId: number) {
    super(bannerOf(activityId));
    this.aDEvtLit(this.ctrl, 'SCMD_19301', ({ activity_id, good_list, end_time }) => {
      const packs = good_list.map(({ charge_id, left_times, items }) => ({
        ...{ contents: items, limit: `剩余：${left_times}`, closed: left_times <= 0 && SOLD_OUT },
        price: `${chargeProducts.row(charge_id)?.price ?? '?'}元`,
        buy: () => this.ctrl.packs.buy(activity_id, charge_id),
      }));
      this.showPacks(packs, end_time);
    });
  }

  override onShow(): void {
    this.ctrl.packs.send19301(this.activityId);
  }
}
