/*
 * Draws a good of a currency shop at the price of the player's next purchase, and passes a tap on
 * to the quantity dialog if a tier, the limits and the VIP level allow it.
 */
import { RoleCtrl, ViewMgr } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import { heroCompounds } from '#items/tables';
import { isCoinBargain, limitsOf, nextTier, purchasesLeft, type ShopGoods } from '../goodsRules';
import { GoodsCell, labelIcon } from './GoodsCell';
import { offerGoods } from './offerGoods';

const LIMIT_WORDS = { total: '限购', today: '每日限购：', week: '每周限购：' };

export const limitLine = (kind: keyof typeof LIMIT_WORDS, count: number, max: number) =>
  `${LIMIT_WORDS[kind]}<font color=#2f7516>${count}/${max}</font>个`;

/**
 * The first match wins: an unmet condition, then a purchase limit, then the fragment count. An
 * empty string still keeps the line's height.
 */
function noteOf(goods: ShopGoods): string {
  if (goods.check_cond === 0) return goods.shop_desc;
  // If a good has several limits, only the last one from limitsOf is shown.
  const limit = limitsOf(goods).at(-1);
  if (limit) return limitLine(limit.kind, limit.count, limit.max);
  const needed = heroCompounds.row(goods.base_id)?.num;
  if (goods.player_own !== 1 || !needed) return '';
  const held = PropsCtrl.gInst().findGoodsNum(goods.base_id);
  // With 20 of 50 fragments the line ends in 20/50 with the 20 in red; from 50 on, the number has
  // no colour of its own.
  return `拥有：${held < needed ? `<font color='#ce4848'>${held}</font>` : held}/${needed}`;
}

/** The cell of a good in a currency shop. */
export class ShopListItem extends GoodsCell<ShopGoods> {
  protected override dataChanged(goods: ShopGoods): void {
    const tier = nextTier(goods);
    const { label: money = '', num: price = 0 } = tier?.loss[0] ?? {};
    const isSoldOut = purchasesLeft(goods) === 0;
    this.draw({
      ...goods,
      moneyIcon: labelIcon(money),
      price,
      discount: tier?.discount ?? 0,
      isSoldOut,
      note: noteOf(goods),
    });
    this.parts.red.visible = tier !== undefined && isCoinBargain(goods, [tier]);
  }

  protected override clickBuyBtn(goods: ShopGoods): void {
    const price = nextTier(goods)?.loss[0];
    // Without a further tier there is no price, so the tap does nothing, just as for a sold-out
    // good.
    if (!price || purchasesLeft(goods) === 0) return;
    if ((RoleCtrl.gInst().getRoleInfo()?.vip_lev ?? 0) >= goods.vip_limit) offerGoods(goods, price);
    else ViewMgr.gInst().showTips(`VIP${goods.vip_limit}以上可购买`);
  }
}
