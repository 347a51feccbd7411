import { moneyByLabel } from '#items/money';
import type { RefreshGoods } from '../goodsRules';
import { GoodsCell, labelIcon } from './GoodsCell';
import { offerGoods } from './offerGoods';
import { limitLine } from './ShopListItem';

/** The cell of a good in the hero shop or the treasure shop, where the player can buy each good once. */
export class ShopListItem2 extends GoodsCell<RefreshGoods> {
  protected override dataChanged(goods: RefreshGoods): void {
    const isSoldOut = goods.is_buy !== 0;
    this.draw({
      ...goods,
      moneyIcon: labelIcon(goods.lable),
      isSoldOut,
      note: limitLine('total', Number(isSoldOut), 1),
    });
  }

  protected override clickBuyBtn(goods: RefreshGoods): void {
    const money = moneyByLabel(goods.lable);
    if (money && goods.is_buy === 0) offerGoods(goods, { base_id: money.base_id, num: goods.price });
  }
}
