/*
 * Draws one good of the market and asks for confirmation before buying it. MarketUi hands in a
 * copy of each good, dataChanged turns it into a GoodsCell look plus marks for divine weapons, and
 * a tap on the price leads through an alert to ShopCtrl, which sends the purchase.
 */
import { AlertCtrl } from '#framework';
import { green } from '#framework/util/StringUtil';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { heroBases } from '#heroes/roster/tables';
import { getHeroBaseIdByShenBingBaseId } from '#heroes/weapon/weaponRules';
import { moneyByLabel } from '#items/money';
import { ItemGroup, SpecialItem } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import { playEffect } from '#render/playEffect';
import { priceText, type RefreshGoods } from '../goodsRules';
import { NEW_GOODS_EFFECT } from '../ShopConst';
import { ShopCtrl } from '../ShopCtrl';
import { GoodsCell, labelIcon } from './GoodsCell';

/** A good of the market. `isNew` is true until the cell has played the effect for new goods. */
export type MarketGoods = RefreshGoods & { isNew: boolean };

/** The cell of a good in the market. */
export class MarketItemUi extends GoodsCell<MarketGoods> {
  protected override dataChanged(goods: MarketGoods): void {
    const { item, nameLab, useMark } = this.parts;
    const { base_id } = goods;
    this.draw({ ...goods, moneyIcon: labelIcon(goods.lable), isSoldOut: goods.is_buy !== 0 });
    item.setFlag('commonGroup', base_id === SpecialItem.BASE_ID_COMMON_MAGICAL);

    const config = itemConfigs.row(base_id);
    const isWeapon = config?.group === ItemGroup.divineWeapon && config.type === 1;
    // For a weapon that belongs to a hero, the hero's name replaces the item name. This has to
    // follow draw, which writes the item name into the same label.
    const owner = isWeapon ? heroBases.row(getHeroBaseIdByShenBingBaseId(base_id) ?? 0) : undefined;
    if (owner) nameLab.text = `${owner.name}专属`;
    useMark.visible = isWeapon && HeroCtrl.gInst().weapon.getWeaponeHeroStatusById(base_id);

    if (goods.isNew) playEffect(this, NEW_GOODS_EFFECT, { x: 108, y: 92 });
    // Clearing the flag on the cell's data keeps the effect from playing again when the same good
    // is redrawn.
    goods.isNew = false;
  }

  protected override clickBuyBtn({ base_id, num, price, lable, type, pos }: MarketGoods): void {
    const name = itemConfigs.row(base_id)?.name;
    const owned = PropsCtrl.gInst().getOwned(base_id);
    // A purchase names only the shop type and the position, not the item, so none is started while
    // the goods are being redrawn.
    if (!name || ShopCtrl.gInst().isRefreshing) return;
    const money = itemConfigs.row(moneyByLabel(lable)?.base_id ?? 0)?.name ?? '';
    AlertCtrl.gInst().showAlert({
      str: `是否购买${green(`${name}x${num}`)}(拥有:${green(owned)})?\n价格：${green(priceText(price) + money)}`,
      backFun: () => ShopCtrl.gInst().send12111(type, pos),
    });
  }
}
