/*
 * Fills the general points shop with the luck beast's goods, with the devote score as the balance.
 * SCMD_19066 brings the run, its end and what was bought.
 */
import { PointsShopUi } from '../../views/PointsShopUi';
import { PropitiousActivityCtrl } from '../PropitiousActivityCtrl';
import { beastWares } from '../tables';

export class PropitiousActivityShopMainUi extends PointsShopUi {
  private readonly ctrl = PropitiousActivityCtrl.gInst();

  constructor() {
    super({ title: '瑞兽商店', art: 'beast', balance: 'attr_assets_devote_score' });
    this.aDEvtLit(this.ctrl, 'SCMD_19066', this.draw);
  }

  protected override shelves() {
    const shop = this.ctrl.scmd19066Data;
    // Without a reply there is no run to pick goods for, so no shelves are given.
    if (!shop) return undefined;
    return {
      wares: beastWares.rows().filter(({ unique_id }) => unique_id === shop.id),
      end_time: shop.end_time,
      bought: (id: number) => shop.shop_list.find(({ shop_id }) => shop_id === id)?.buy_num ?? 0,
      buy: (id: number, count: number) => this.ctrl.send19067(id, count),
    };
  }
}
