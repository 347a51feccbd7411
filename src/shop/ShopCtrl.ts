import { assign } from '#engine/assign';
import { CtrlBase, EFunOpenLevel, GlobalCtrl, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { moneyByLabel } from '#items/money';
import { itemConfigs } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { askQuantity } from './askQuantity';
import {
  isCoinBargain,
  limitsOf,
  type PriceTier,
  purchasesLeft,
  type RefreshGoods,
  type ShopGoods,
  tierAt,
  totalCost,
} from './goodsRules';
import { ASKED_SHOPS, KIT_MARKET_LEVEL, kfTabType, marketTab, refreshShopType, shopType, tabType } from './ShopConst';
import { type ShopEvents, ShopModel } from './ShopModel';
import { shopPort } from './shopPort';
import { goodsRows } from './tables';

const SHOP_FILES = ['shop.json'];

const roleLevel = () => RoleCtrl.gInst().getRoleInfo()?.lev ?? -1;

function isCrossShopOpen(tab: number): boolean {
  if (tab === kfTabType.kfLol) return shopPort.isLeagueOpen();
  if (tab === kfTabType.swd) return shopPort.isRingOpen();
  return tab !== kfTabType.dzr || roleLevel() >= EFunOpenLevel.dzr;
}

/** Controls all shops and the market. The server decides counters, limits and prices; this class mirrors them. */
export class ShopCtrl extends CtrlBase<ShopEvents> {
  override readonly model = new ShopModel();

  override regNetLit(): void {
    this.onReply(12100, this.mergeCounters);
    this.onReply(12101, this.bookPurchase);
    this.onReply(12110, (reply) => {
      this.model.updateRefreshShopList(reply);
      this.updateCityDot();
      this.sendEvent('REFRESH_SHOP_UPDATE', reply.type);
    });
    this.onAccepted(12111, this.markBought);
    this.onReply(12112, (reply) => this.refused(reply));
    this.onReply(12199, ({ code }) => GlobalCtrl.gInst().showErrorMsg(code));
  }

  override reqDataBeforeEnter(): void {
    for (const type of ASKED_SHOPS) this.snMsg(12100, { type });
    for (const type of Object.values(refreshShopType)) this.send12110(type);
  }

  override clearCtrlState(): void {
    this.model.clear();
  }

  /** The reason why the player can't open a tab of the cross-server shop; undefined if the tab is open. */
  crossShopRefusal(tab: number): string | undefined {
    return isCrossShopOpen(tab) ? undefined : '未开启';
  }

  /** The reason why the player can't open a tab of the market yet; undefined if the tab is open. */
  marketRefusal(tab: number): string | undefined {
    if (tab !== marketTab.Kit) return undefined;
    return RoleCtrl.gInst().levelRefusal(KIT_MARKET_LEVEL, `锦囊集市${KIT_MARKET_LEVEL}级解锁`);
  }

  openShopUi(tab: number = tabType.Normal): void {
    this.model.currentMain = tab;
    this.showView('shopUi', SHOP_FILES);
  }

  openShopKfUi(tab: number = kfTabType.warlords): void {
    if (this.turnsAway(this.crossShopRefusal(tab))) return;
    this.model.currentMain = tab;
    this.showView('shopKfUi', SHOP_FILES);
  }

  openMarketUi(tab: number = marketTab.Spirit): void {
    if (this.turnsAway(this.marketRefusal(tab))) return;
    this.model.marketTab = tab;
    this.showView('marketUi', ['market.json']);
  }

  /**
   * Whether the server is about to send drawn goods. Until then, the page may still show goods that are gone, or those
   * of another tab.
   */
  get isRefreshing(): boolean {
    return this.isUnderWay(12110, 12112);
  }

  /**
   * Opens the dialog that asks how many to buy. Does nothing while a pending request may change the good or its price.
   */
  openBchBuyUi(goods: ShopGoods | RefreshGoods): void {
    if ('pos' in goods) this.offerDrawn(goods);
    else this.offerListed(goods);
  }

  closeBchBuyUi(): void {
    this.closeView('shopBatchBuyUi');
  }

  openQuickBuyView(id: number, type: number): void {
    const goods = this.getGoodsDataById(id, type);
    if (goods) this.openBchBuyUi(goods);
    else this.showTips('不存在此商品！');
  }

  /** Buys a good immediately. The client doesn't check the price or the limits; the server does. */
  quickBuy(id: number, num = 1, useType = 0): void {
    const row = goodsRows.row(id);
    if (row) this.send12101(row.shop_type, id, num, useType);
    else this.showTips('不存在此商品！');
  }

  /** The goods of a shop, without those for which the role's level is too low. */
  getCfgShopList(type: number): ShopGoods[] {
    const level = roleLevel();
    return this.model.getShopConfig().filter(({ shop_type, lv_limit }) => shop_type === type && lv_limit <= level);
  }

  getGoodsDataById(id: number, type: number): ShopGoods | undefined {
    return this.getCfgShopList(type).find((goods) => goods.id === id);
  }

  /** The price tier for a purchase, if the player has bought the good `count` times before. */
  getLossConfig(type: number, id: number, count: number): PriceTier | undefined {
    return tierAt(this.getGoodsDataById(id, type)?.today_buy_loss ?? [], count);
  }

  /** Buys a good of a currency shop `num` times. */
  send12101(type: number, id: number, num: number, useType = 0): void {
    this.snMsg(12101, { type, id, num, use_type: useType });
  }

  /** Requests the current goods of a shop whose goods the server draws. */
  send12110(type: number): void {
    this.snMsg(12110, { type });
  }

  /** Buys a drawn good, by its position in the shop. */
  send12111(type: number, pos: number): void {
    this.snMsg(12111, { type, pos });
  }

  /** Asks the server to draw new goods for a shop. */
  send12112(type: number): void {
    this.snMsg(12112, { type });
  }

  private offerDrawn({ type, pos, base_id, num, lable, price }: RefreshGoods): void {
    if (this.isRefreshing || !this.isKnown(base_id)) return;
    const cost = { base_id: moneyByLabel(lable)?.base_id ?? 0, num: price };
    askQuantity({
      gives: [{ base_id, num }],
      most: 1,
      costsOf: () => [cost],
      buy: () => this.send12111(type, pos),
    });
  }

  private offerListed(goods: ShopGoods): void {
    const { base_id, num } = goods;
    const isPriceChanging = goods.today_buy_loss.length > 1 && this.isUnderWay(12101);
    if (isPriceChanging || !this.isKnown(base_id)) return;
    const most = purchasesLeft(goods);
    askQuantity({
      gives: [{ base_id, num }],
      most,
      left: limitsOf(goods).length > 0 ? most : undefined,
      costsOf: (purchases) => totalCost(goods, purchases),
      buy: (purchases) => this.send12101(goods.shop_type, goods.id, purchases),
    });
  }

  private isKnown(baseId: number): boolean {
    if (itemConfigs.row(baseId)) return true;
    this.showTips('不存在此商品！');
    return false;
  }

  private mergeCounters({ type, goods }: RecvRecord<12100>): void {
    const listed = this.getCfgShopList(type);
    this.model.redShops.delete(type);
    for (const counters of goods) {
      const row = listed.find(({ id }) => id === counters.id);
      if (row && isCoinBargain(assign(row, counters))) this.model.redShops.add(type);
    }
    this.updateCityDot();
    this.sendEvent('SHOP_DATA_UPDATE');
  }

  private bookPurchase(reply: RecvRecord<12101>): void {
    const { type, id, today_buy_count, total_buy_count, week_buy_count } = reply;
    this.sendEvent('bought', reply);
    // Ignore the counters in this reply for the dice game, whose purchase count comes with the game's state.
    if (type === shopType.dice) return;
    assign(this.getGoodsDataById(id, type), { today_buy_count, total_buy_count, week_buy_count });
    this.sendEvent('SHOP_DATA_SINGLE', reply);
  }

  private markBought({ type, pos }: RecvRecord<12111>): void {
    const list = this.model.getRefreshShopDataByType(type)?.list;
    if (!list) return;
    for (const goods of list) if (goods.pos === pos) goods.is_buy = 1;
    // When all goods of the hero shop are sold, the server restocks it, so request the new goods.
    if (type === refreshShopType.Hero && list.every(({ is_buy }) => is_buy)) this.send12110(type);
    else this.sendEvent('REFRESH_SHOP_SINGLE', pos);
  }

  private updateCityDot(): void {
    CityCtrl.gInst().setFuncBtnRed(EFuncType.shop, this.model.redShops.size > 0);
  }
}
