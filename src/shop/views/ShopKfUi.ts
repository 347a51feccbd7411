/*
 * Sets up the shared shop window with the cross-server pages. The siege tab appears only if the
 * player's level suffices and shopPort reports the siege shop open, both checked once, on
 * construction.
 */
import { RoleCtrl } from '#framework';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { kfTabType } from '../ShopConst';
import { shopPort } from '../shopPort';
import { ShopWindow } from './ShopWindow';
import { CROSS_SHOP_PAGES } from './shopPages';

/** The window with the shops of the cross-server modes. */
export class ShopKfUi extends ShopWindow {
  constructor() {
    const hasLevel = RoleCtrl.gInst().level >= (globalParam(GlobalParam.siegeLevel) ?? 0);
    const siegeIsOpen = hasLevel && shopPort.isSiegeOpen();
    super('跨服商店', CROSS_SHOP_PAGES, (tab) => tab !== kfTabType.siege || siegeIsOpen);
  }
}
