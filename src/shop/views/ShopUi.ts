/*
 * Sets up the shared shop window with the regular pages, hiding the hrs tab below the level
 * HeroConst.HRS_SGC.
 */
import { RoleCtrl } from '#framework';
import { HeroConst } from '#heroes/roster/HeroConst';
import { tabType } from '../ShopConst';
import { ShopWindow } from './ShopWindow';
import { SHOP_PAGES } from './shopPages';

export class ShopUi extends ShopWindow {
  constructor() {
    const level = RoleCtrl.gInst().level;
    super('商店', SHOP_PAGES, (tab) => tab !== tabType.hrs || level >= HeroConst.HRS_SGC);
  }
}
