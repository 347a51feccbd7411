/*
 * Opens the shops, the market and the recruiting screens, and lets the bag and the city trigger
 * recruiting notices. The places differ mainly in the tab they pass to `ShopCtrl`, which has one
 * method for the shop and one for the market. A place that can be locked also carries a `refusal`.
 */
import { RoleCtrl } from '#framework';
import { HeroConst } from '#heroes/roster/HeroConst';
import { CityCtrl } from '#hub/city/CityCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { RecruitDesUi } from '#shop/recruit/views/RecruitDesUi';
import { RecruitEffectUi } from '#shop/recruit/views/RecruitEffectUi';
import { RecruitGoldTips } from '#shop/recruit/views/RecruitGoldTips';
import { RecruitPointUi } from '#shop/recruit/views/RecruitPointUi';
import { RecruitUi } from '#shop/recruit/views/RecruitUi';
import { marketTab, tabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { MarketUi } from '#shop/views/MarketUi';
import { ShopKfUi } from '#shop/views/ShopKfUi';
import { ShopUi } from '#shop/views/ShopUi';
import type { Feature } from '../Feature';

const views = {
  recruitUi: RecruitUi,
  recruitEffectUi: RecruitEffectUi,
  recruitDesUi: RecruitDesUi,
  recruitPointUi: RecruitPointUi,
  recruitTipsUi: RecruitGoldTips,
  shopUi: ShopUi,
  shopKfUi: ShopKfUi,
  marketUi: MarketUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { RecruitCtrl, ShopCtrl },
  views,
  hooks: {
    // Recruiting has hooks for two views only. The shop and market views have no row here.
    recruitUi: () => RecruitCtrl.gInst().exeAfterRecruitView(),
    recruitEffectUi: () => RecruitCtrl.gInst().showGainHeroEffect(),
  },
  places: {
    recruit: () => RecruitCtrl.gInst().showRecruitView(),
    // `openShopUi` takes a tab from `tabType`, and `openMarketUi` one from `marketTab`. The two
    // sets are separate, so don't pass a tab of one to the other.
    shop: () => ShopCtrl.gInst().openShopUi(tabType.Normal),
    heroShop: () => ShopCtrl.gInst().openShopUi(tabType.Hero),
    expeditionShop: () => ShopCtrl.gInst().openShopUi(tabType.Expedition),
    arenaShop: () => ShopCtrl.gInst().openShopUi(tabType.Arena),
    guildShop: () => ShopCtrl.gInst().openShopUi(tabType.Guild),
    treasureShop: () => ShopCtrl.gInst().openShopUi(tabType.Treasure),
    horseShop: {
      open: () => ShopCtrl.gInst().openShopUi(tabType.hrs),
      // The horse shop depends on the player's level, so the role controller gives the answer, for
      // the function `HRS_SGC`.
      refusal: () => RoleCtrl.gInst().levelRefusal(HeroConst.HRS_SGC),
    },
    skinShop: () => ShopCtrl.gInst().openShopUi(tabType.Fashion),
    market: () => ShopCtrl.gInst().openMarketUi(marketTab.Spirit),
    weaponMarket: () => ShopCtrl.gInst().openMarketUi(marketTab.Weapon),
    silkMarket: {
      open: () => ShopCtrl.gInst().openMarketUi(marketTab.Kit),
      // Must name the same tab as `open`, or the check would be about another part of the market.
      refusal: () => ShopCtrl.gInst().marketRefusal(marketTab.Kit),
    },
  },
  wire() {
    // The bag reports that the roster is full, and the recruiting controller shows the alert. This
    // way the bag doesn't depend on the shop.
    BackpackCtrl.gInst().model.on('rosterFull', () => RecruitCtrl.gInst().showMaxAlert());
    // Refreshed on each showing of the city, so the red point is brought up to date whenever the
    // player returns there.
    CityCtrl.gInst().model.on('shown', () => RecruitCtrl.gInst().updateRedPoint());
  },
} satisfies Feature;
