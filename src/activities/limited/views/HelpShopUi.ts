/*
 * Feeds the help-point shop into the general shop page. Showing it sends two requests. When
 * `helpShop` fires, each ware gets a red mark according to `canExchange`, and purchases go out
 * through `sd19097`.
 */
import { ActivityShopPage } from '../../gifts/shop/views/YbShop';
import { LimitedActivity } from '../LimitedConst';
import { canExchange, StallsCtrl } from '../StallsCtrl';

/** The page of the help-point shop. */
export class HelpShopUi extends ActivityShopPage {
  private readonly ctrl = StallsCtrl.gInst();

  constructor() {
    super(LimitedActivity.helpShop);
    this.aDEvtLit(this.ctrl, 'helpShop', (shop) => {
      const list = shop.list.map((ware) => ({ ...ware, red: canExchange(shop, ware) }));
      this.show({ ...shop, list }, (id, num) => this.ctrl.sd19097(id, num));
    });
  }

  override onShow(): void {
    this.ctrl.sd19096();
    this.ctrl.sd19098();
  }
}
