/*
 * Shows the goods of one realm at a time in a popup, with the player's jade balance beside the
 * tabs. Choosing a tab replaces the whole list with what the controller returns for that realm.
 */
import { ViewUiBase } from '#framework';
import { RealmTabs } from '#heroes/widgets/RealmTabs';
import { BASE_ID_JADE } from '#items/PropsConst';
import { MoneyBar } from '#items/widgets/MoneyBar';
import { ShopListItem } from '#shop/views/ShopListItem';
import { defineSkin, dialog, row, scrollList, spacer, widget } from '#ui';
import { GnrlCtrl } from '../GnrlCtrl';

const skin = defineSkin(
  'generaloffice/GnrlShopSk',
  dialog(
    { title: '召唤商店', width: 720, height: 1040, padding: [80, 32, 44], gap: 8 },
    row({ width: 640 }, widget('typeGroup', RealmTabs), spacer(), widget('moneyBar', MoneyBar)),
    scrollList('goodsList', ShopListItem, { width: 656, height: '100%', columns: 3, gap: 4 }),
  ),
);

/** Sells hero fragments for jade discs. */
export class GnrlShop extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, typeGroup, moneyBar, goodsList } = this.parts;
    this.popup({ close: closeBtn });
    moneyBar.show(BASE_ID_JADE);
    // Set before the select(0) below, so that the handler is in place for the first selection.
    // Scrolling to the top keeps the old realm's position from carrying over.
    typeGroup.onSelect = (realm) => {
      goodsList.items = GnrlCtrl.gInst().getShopDtByRlm(realm);
      goodsList.scrollToIndex(0);
    };
    typeGroup.select(0);
  }
}
