import { SiegeCtrl } from '#modes/siege/SiegeCtrl';
import { refreshShopType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';

/** Opens a shop that the player reaches from another feature's screen. */
export const openShop = (tab: number) => ShopCtrl.gInst().openShopUi(tab);
export const openCrossShop = (tab: number) => ShopCtrl.gInst().openShopKfUi(tab);
export const openQuickBuy = (id: number, type: number) => ShopCtrl.gInst().openQuickBuyView(id, type);
export const quickBuy = (id: number, num: number) => ShopCtrl.gInst().quickBuy(id, num);

/** Offers a real good with an item that no table has. */
export function offerUnknownItem(type: number): void {
  const [goods] = ShopCtrl.gInst().getCfgShopList(type);
  if (goods) ShopCtrl.gInst().openBchBuyUi({ ...goods, base_id: 999 });
}

/** Makes the silk-bag stall offer a red bag, which it seldom does. */
export function putOutRedSilkBag(): void {
  const { model } = ShopCtrl.gInst();
  const stall = model.getRefreshShopDataByType(refreshShopType.Kit);
  if (stall?.list[0]) stall.list[0].base_id = 9050010;
}

/** Changes the siege's status as the server would. */
export function setSiegeStatus(status: number): void {
  SiegeCtrl.gInst().opStatus = status;
}
