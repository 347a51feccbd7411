/*
 * Fills the points shop with the wares of the current kit draw period. An accepted purchase
 * updates the counts in `KitDrawCtrl`, whose event redraws the shelves.
 */
import { PointsShopUi } from '../../views/PointsShopUi';
import { KitDrawCtrl } from '../KitDrawCtrl';
import { kitWares } from '../tables';

/** The kit draw's shop. */
export class MidAutumnActivityShopMainUi extends PointsShopUi {
  private readonly ctrl = KitDrawCtrl.gInst();

  constructor() {
    super({ title: '秘宝商店', art: 'kit', balance: 'attr_assets_secret' });
    this.aDEvtLit(this.ctrl, 'SCMD_19058', this.draw);
  }

  protected override shelves() {
    const { period, scmd19058Data: shop } = this.ctrl;
    if (!period || !shop) return undefined;
    return {
      wares: kitWares.rows().filter(({ unique_id }) => unique_id === period.unique_id),
      // The list has entries only for wares already bought, so a missing one counts as 0.
      bought: (id: number) => shop.buy_list.find(({ shop_id }) => shop_id === id)?.num ?? 0,
      buy: (id: number, count: number) => this.ctrl.send19059(id, count),
    };
  }
}
