import { hubRefusal } from '#calendar/activityPages';
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { activityStatus, CtrlBase, gLang } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import { rankRewards } from '#kit/rank/bands';
import type { RecvRecord } from '#net/protocol';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { ETaskState } from '#tasks/AcvConst';
import { BagStatus, type Devotion, LUCK_BEAST, RANK_REWARD_TEXT, rkType } from './PropitiousActivityConst';
import { bandsOf, beastActivities, devotionsLeft } from './tables';

interface LuckBeastEvents {
  /** The state of the luck beast has changed. */
  SCMD_19060: [];
  /** The lucky bag has changed. */
  SCMD_19063: [];
  /** The purchase counts in the luck beast's shop have changed. */
  SCMD_19066: [];
  /** The server has accepted or refused an offering. */
  SCMD_19062: [reply: RecvRecord<19062>];
  /** The first three places of each of the luck beast's rankings have arrived. */
  e75: [summary: RecvRecord<19175>];
  /** The luck beast's ranking of players has arrived. */
  e76: [ranks: RecvRecord<19176>];
  /** The luck beast's ranking of guilds has arrived. */
  e77: [ranks: RecvRecord<19177>];
}

/** Controls the luck-beast hub, and the luck beast itself, whose page is in the festival hub. */
export class PropitiousActivityCtrl extends CtrlBase<LuckBeastEvents> {
  scmd19060Data: RecvRecord<19060> | undefined;
  scmd19063Data: RecvRecord<19063> | undefined;
  scmd19066Data: RecvRecord<19066> | undefined;
  /** The ranking that the player opened last, as an `rkType`. */
  rankType: number = rkType.type1;
  /** How many offerings of each type have been sent, but not yet confirmed by the server. */
  private readonly given = new Map<number, number>();

  override regNetLit(): void {
    this.onReply(19060, this.keep);
    this.onReply(19061, this.change);
    this.onReply(19062, this.devoted);
    this.onReply(19063, this.keepBag);
    this.onAccepted(19064, this.bagGrabbed);
    this.onAccepted(19065, this.levelClaimed);
    this.onReply(19066, this.keepShop);
    this.onReply(19067, this.bought);
    this.onReply(19175, (reply) => this.sendEvent('e75', reply));
    this.onReply(19176, (reply) => this.sendEvent('e76', reply));
    this.onReply(19177, (reply) => this.sendEvent('e77', reply));
  }

  override reqDataBeforeEnter(): void {
    // After a reconnect, pending offerings get no reply any more, so stop counting them.
    this.given.clear();
  }

  override clearCtrlState(): void {
    this.given.clear();
    this.scmd19060Data = this.scmd19063Data = this.scmd19066Data = undefined;
    this.rankType = rkType.type1;
  }

  get hasAwardToClaim(): boolean {
    const { join_flag, buy_list = [] } = this.scmd19060Data ?? {};
    return join_flag === 1 && buy_list.some(({ treasure_status }) => treasure_status === ETaskState.finish);
  }

  get config() {
    return beastActivities.row(this.scmd19060Data?.unique_id ?? 0);
  }

  /** Why the luck beast's shop can't be opened, or undefined if it can. */
  get shopRefusal(): string | undefined {
    return CalendarCtrl.gInst().exists(LUCK_BEAST) ? undefined : '活动未开启';
  }

  get hubRefusal(): string | undefined {
    return this.hasEnded ? this.shopRefusal : hubRefusal(EEnterType.propi)();
  }

  private get hasEnded(): boolean {
    return this.scmd19060Data?.activity_status === activityStatus.end;
  }

  /**
   * Opens the luck-beast hub, on the given tab if there is one. Once the luck beast's run is over, opens its shop
   * instead.
   */
  selectTab(tab?: number): void {
    if (this.hasEnded) this.openPropitiousActivityShopMainUi();
    else {
      CalendarCtrl.gInst().hubs[EEnterType.propi].requestTab(tab);
      this.showView('propitiousActivityMainUi');
    }
  }

  openPropitiousActivityShopMainUi(): void {
    if (!this.turnsAway(this.shopRefusal)) this.showView('propitiousActivityShopMain');
  }

  openPropitiousActivityLuckyBagUi(): void {
    this.showView('propitiousActivityLuckyBagUi');
  }

  openRkView(rankType: number): void {
    this.rankType = rankType;
    this.showView(rankType === rkType.type2 ? 'kfGdRkView' : 'rankPropitious');
  }

  bandsOf(rankType: number) {
    return bandsOf(this.scmd19060Data?.unique_id ?? 0, rankType);
  }

  openPropitiousActivityRankAwardUi(rankType: number, rank: number): void {
    RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: gLang(RANK_REWARD_TEXT), rank, rwLs: this.bandsOf(rankType) }));
  }

  /**
   * Devotes one offering, without waiting for the reply to the previous one. Returns false if the player can't give any
   * more. A button that the player holds down then stops repeating.
   */
  devote(devotion: Devotion): boolean {
    const { config, scmd19060Data: state } = this;
    const { type, base_id } = devotion;
    const given = this.given.get(type) ?? 0;
    if (!config || !state || (given > 0 && given >= PropsCtrl.gInst().getOwned(base_id))) return false;
    const isAllowed = devotionsLeft(devotion, config, state) > given;
    if (!isAllowed) this.showTips(`${itemConfigs.row(base_id)?.name}已达捐献上限`);
    else if (this.snAgain(19062, { type, num: 1 })) this.given.set(type, given + 1);
    return isAllowed;
  }

  /** Asks for the state of the luck beast, and for what the player has devoted. */
  send19060(): void {
    this.snMsg(19060);
  }

  /** Asks for the lucky bag. */
  send19063(): void {
    this.snMsg(19063);
  }

  /** Grabs the lucky bag. */
  send19064(): void {
    this.snMsg(19064);
  }

  /** Claims the reward for one of the luck beast's levels. */
  send19065(lev: number): void {
    this.snMsg(19065, { lev });
  }

  /** Asks what the player has bought in the luck beast's shop. */
  send19066(activity_id: number): void {
    this.snMsg(19066, { activity_id });
  }

  /** Buys in the luck beast's shop. */
  send19067(shop_id: number, num: number): void {
    this.snMsg(19067, { shop_id, num });
  }

  /** Asks for the first three places of each of the luck beast's rankings. */
  send19175(): void {
    this.snMsg(19175);
  }

  /** Asks for the ranking of players. */
  send19176(): void {
    this.snMsg(19176, { rank_type: this.rankType });
  }

  /** Asks for the ranking of guilds. */
  send19177(): void {
    this.snMsg(19177, { rank_type: rkType.type2 });
  }

  /** Updates the luck beast's tab in the festival hub, and its red dot. Returns whether the tab is shown. */
  private markPage(): boolean {
    const status = this.scmd19060Data?.activity_status;
    const isLive = status === activityStatus.open || status === activityStatus.end;
    const isRed = this.hasAwardToClaim || this.scmd19063Data?.gift_status === BagStatus.open;
    CalendarCtrl.gInst().hubs[EEnterType.midm].setPage(LUCK_BEAST, isLive, isRed);
    return isLive;
  }

  private keep(state: RecvRecord<19060>): void {
    this.scmd19060Data = state;
    if (this.markPage()) this.sendEvent('SCMD_19060');
  }

  private change(changes: Partial<RecvRecord<19060>>): void {
    if (this.scmd19060Data) this.keep({ ...this.scmd19060Data, ...changes });
  }

  private devoted(reply: RecvRecord<19062>): void {
    const { type, devote_copper_num, devote_silver_num } = reply;
    // After a refusal, the server also refuses the offerings of this kind that are still pending, so stop counting
    // them.
    if (this.refused(reply)) this.given.delete(type);
    else {
      this.given.set(type, Math.max(0, (this.given.get(type) ?? 0) - 1));
      this.change({ devote_copper_num, devote_silver_num, join_flag: 1 });
    }
    this.sendEvent('SCMD_19062', reply);
  }

  private levelClaimed(reply: RecvRecord<19065>): void {
    const claimed = { lev: reply.lev, treasure_status: ETaskState.gain };
    this.change({ buy_list: this.scmd19060Data?.buy_list.map((level) => (level.lev === reply.lev ? claimed : level)) });
  }

  private keepBag(bag: RecvRecord<19063>): void {
    const { gift_status, gift_end_time: until } = bag;
    const isShown = until > 0 && gift_status !== BagStatus.grabbed;
    this.scmd19063Data = bag;
    CityCtrl.gInst().setActivityBtn(EActivityId.propitiousMoney, isShown, {
      until,
      isRed: gift_status === BagStatus.open,
    });
    this.markPage();
    this.sendEvent('SCMD_19063');
  }

  private bagGrabbed(reply: RecvRecord<19064>): void {
    this.closeView('propitiousActivityLuckyBagUi');
    this.keepBag({ ...reply, gift_status: BagStatus.grabbed });
  }

  private keepShop(shop: RecvRecord<19066>): void {
    this.scmd19066Data = shop;
    this.sendEvent('SCMD_19066');
  }

  private bought(reply: RecvRecord<19067>): void {
    const shop = this.scmd19066Data;
    if (this.refused(reply) || !shop) return;
    const others = shop.shop_list.filter(({ shop_id }) => shop_id !== reply.shop_id);
    this.keepShop({ ...shop, shop_list: [...others, { shop_id: reply.shop_id, buy_num: reply.num }] });
  }
}
