/*
 * Turns the rows of the artifact shop into offers for the general exchange widget. `showShopItem`
 * builds the offers anew when the view opens and whenever the bag changes, because the held counts
 * and price tiers are worked out while an offer is built.
 */
import { ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { BASE_ID_ANCIENT_ICRON } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { artifactCompounds } from '#items/tables';
import { ExchangeShop } from '#kit/exchange/ExchangeShop';
import type { ExchangeGoods } from '#kit/exchange/offers';
import { nextTier, type ShopGoods } from '#shop/goodsRules';
import { shopType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { defineSkin, dialog, widget } from '#ui';

const skin = defineSkin(
  'godanimal/GALtShopSk',
  dialog(
    { title: '神器商城', width: 720, height: 960, padding: [80, 32, 44] },
    widget('shop', ExchangeShop, { width: 656, height: '100%' }),
  ),
);

/**
 * The note shows progress towards a compound: with 12 held and 30 needed it reads 12/30 with the
 * 12 in red, and from 30 on the number is plain. Goods that have no compound row get an empty
 * note, and a row without a next tier gets no costs.
 */
function goodsOf(row: ShopGoods): ExchangeGoods {
  const { base_id, num } = row;
  const needed = artifactCompounds.row(base_id)?.num;
  const held = PropsCtrl.gInst().findGoodsNum(base_id);
  return {
    gives: [{ base_id, num }],
    costs: nextTier(row)?.loss ?? [],
    note: needed ? `拥有：${held < needed ? `<font color='#ce4848'>${held}</font>` : held}/${needed}` : '',
    buy: (count) => ShopCtrl.gInst().send12101(row.shop_type, row.id, count),
  };
}

/** Sells fragments and materials for ancient iron. */
export class GALtShop extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', this.showShopItem);
    this.showShopItem();
  }

  /** Nothing to do: after a reconnect, the bag's `change` event updates the shop. */
  override onReconnect(): void {}

  private showShopItem(): void {
    const goods = ShopCtrl.gInst().getCfgShopList(shopType.GodAnimalLotto).map(goodsOf);
    this.parts.shop.show({ goods, money: BASE_ID_ANCIENT_ICRON });
  }
}
