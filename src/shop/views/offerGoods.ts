import { ViewMgr } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { BASE_ID_HONOUR } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { type Amount, itemConfigs } from '#items/tables';
import type { RefreshGoods, ShopGoods } from '../goodsRules';
import { ShopCtrl } from '../ShopCtrl';

/** Opens the quantity dialog if the player can afford one purchase. Otherwise it shows where to get the money. */
export function offerGoods(goods: ShopGoods | RefreshGoods, { base_id, num }: Amount): void {
  if (PropsCtrl.gInst().getOwned(base_id) >= num) {
    ShopCtrl.gInst().openBchBuyUi(goods);
    return;
  }
  GetWayCtrl.gInst().showGetWayUi(base_id);
  ViewMgr.gInst().showTips(`${base_id === BASE_ID_HONOUR ? '荣誉值' : itemConfigs.row(base_id)?.name}不足`);
}
