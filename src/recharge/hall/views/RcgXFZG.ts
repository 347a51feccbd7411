/*
 * Lists the packs of the limited value shop by turning each gift into an entry of the shared pack
 * page. It draws from the controller's stored shop on opening and again whenever `EVT0` brings a
 * new one.
 */
import { PaidPackPage } from '#kit/pack/PaidPackPage';
import { SOLD_OUT } from '#kit/pack/paidPack';
import { RechargeCtrl } from '../../RechargeCtrl';
import type { ValueShopInfo } from '../../RechargeModel';

/** The page with the limited value shop. */
export class RcgXFZG extends PaidPackPage {
  private readonly ctrl = RechargeCtrl.gInst();

  constructor() {
    super('cz_banner_valueShop');
    this.aDEvtLit(this.ctrl, 'EVT0', this.upView);
  }

  override onShow(): void {
    // Draws the stored shop first, so the page needn't wait for the data requested next.
    if (this.ctrl.valueShop) this.upView(this.ctrl.valueShop);
    this.ctrl.sn19328();
  }

  private upView({ gifts, eTime }: ValueShopInfo): void {
    // Keeps the order of `gifts`, which has sold-out packs last. One of two bought reads
    // 限购2个(1/2).
    const packs = gifts.map(({ gift_id, gift_name, buy_num, limit_num, worth, cost, items, isAll }) => ({
      id: gift_id,
      name: gift_name,
      limit: `限购<font color=#448822>${limit_num}</font>个(${buy_num}/${limit_num})`,
      flag: `价值：${worth}元`,
      contents: items,
      price: `${cost}元`,
      closed: isAll && SOLD_OUT,
      buy: () => this.ctrl.rechargeMoney(gift_id),
    }));
    this.showPacks(packs, eTime);
  }
}
