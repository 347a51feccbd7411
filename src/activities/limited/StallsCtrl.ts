import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { ACTIVITY_ENDED, tabType } from '#calendar/DesenoActivityConst';
import { AlertCtrl, activityStatus, CtrlBase, gLang } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { isListed, markTab } from './DesenoActivityCtrl';
import { EXCHANGE_IDS, LimitedActivity, LimitedText } from './LimitedConst';

export type SkinEntry = RecvRecord<19336>['skin_list'][number];
type HelpShop = RecvRecord<19096>;

interface Events {
  /** The state of an exchange has arrived, or the player has bought something there. */
  SCMD_19024: [exchange: RecvRecord<19024>];
  /** The snap-up packs have arrived, or the player has bought one. */
  SCMD_19026: [snapUp: RecvRecord<19026>];
  helpShop: [shop: HelpShop];
  /** The skins have arrived. Those that the player can still buy come first. */
  EVT13: [skins: SkinEntry[]];
}

const SKIN_PAUSE_SECONDS = 15;
/**
 * The id of the red dot for the day's free help points. No tab has this id, so only the hub's button in the city shows
 * the dot.
 */
const HELP_VISIT = 0;

/** Whether the player can buy an item in the help-point shop: the points suffice, and no limit is reached. */
export function canExchange({ point }: Pick<HelpShop, 'point'>, ware: HelpShop['list'][number]): boolean {
  const kinds = ['server', 'personal', 'daily'] as const;
  const inStock = kinds.every((kind) => ware[`${kind}_limit`] < 0 || ware[`${kind}_left`] > 0);
  return inStock && (ware.consume_list[0]?.num ?? 0) <= point;
}

const withCount = (list: RecvRecord<19026>['buy_list'], { shop_id, num }: (typeof list)[number]) => [
  ...list.filter((entry) => entry.shop_id !== shop_id),
  { shop_id, num },
];

/** Controls what the limited-time hub sells: exchanges for tokens, snap-up packs, the help-point shop and skins. */
export class StallsCtrl extends CtrlBase<Events> {
  /** The exchange whose tab the shop window shows first. */
  shownExchange: number = LimitedActivity.exchange;
  private readonly exchanges = new Map<number, RecvRecord<19024>>();
  private snapUp: RecvRecord<19026> | undefined;
  private hasHelpShop = false;
  /** The server time from which the player may buy another skin. */
  private nextSkinPurchase = 0;

  override regNetLit(): void {
    this.onReply(19024, this.takeExchange);
    this.onReply(19025, (reply) => {
      const record = !this.refused(reply) && this.exchanges.get(reply.activity_id);
      if (!record) return;
      this.takeExchange({ ...record, item_num: reply.item_num, buy_list: withCount(record.buy_list, reply) });
    });
    this.onReply(19026, this.takeSnapUp);
    this.onReply(19027, (push) => {
      if (this.snapUp) this.takeSnapUp({ ...this.snapUp, buy_list: withCount(this.snapUp.buy_list, push) });
    });
    this.onReply(19096, this.takeHelpShop);
    this.onReply(19097, (reply) => {
      // After a refusal, ask for the shop again: another player may have bought the last copy. After a purchase,
      // `upBackAct` asks for it, because the points change.
      if (this.refused(reply)) this.sd19096();
    });
    this.onAccepted(19336, (reply) => {
      const skins = reply.skin_list.toSorted((a, b) => b.is_buy - a.is_buy || a.sort - b.sort);
      this.sendEvent('EVT13', skins);
    });
  }

  override clearCtrlState(): void {
    this.shownExchange = LimitedActivity.exchange;
    this.exchanges.clear();
    this.snapUp = undefined;
    this.hasHelpShop = false;
    this.nextSkinPurchase = 0;
  }

  /** Why the exchanges' shop can't be opened, or undefined if it can. */
  get shopRefusal(): string | undefined {
    return this.openExchange === undefined ? ACTIVITY_ENDED : undefined;
  }

  /**
   * Opens the shop of an exchange, by default of the one that is running. The shop stays open for some days after the
   * exchange has ended.
   */
  openCycleExchangeShopMainUi(activityId = this.openExchange): void {
    if (activityId === undefined || !CalendarCtrl.gInst().exists(activityId)) {
      this.showTips(ACTIVITY_ENDED);
      return;
    }
    this.shownExchange = activityId;
    this.showView('cycleExchangeShopUi')?.showTab(activityId);
  }

  /** Asks for the state of an exchange, with what the player has bought there. */
  send19024(activity_id: number): void {
    this.snMsg(19024, { activity_id });
  }

  /** Buys in the shop of an exchange. */
  send19025(activity_id: number, shop_id: number, num: number): void {
    this.snMsg(19025, { activity_id, shop_id, num });
  }

  /** Asks which of the snap-up packs the player has bought. */
  send19026(): void {
    this.snMsg(19026, { activity_id: LimitedActivity.snapUp });
  }

  /** Asks for the help-point shop. */
  sd19096(): void {
    this.snMsg(19096, { activity_id: LimitedActivity.helpShop });
  }

  /** Buys in the help-point shop. */
  sd19097(id: number, num: number): void {
    this.snMsg(19097, { id, num });
  }

  /** Tells the server that the player has visited the help-point shop. The first visit of a day earns some points. */
  sd19098(): void {
    this.snMsg(19098);
  }

  /**
   * Asks for the help-point shop again, since its red dots depend on the player's points. Called when the points
   * change.
   */
  upBackAct(): void {
    if (this.hasHelpShop) this.sd19096();
  }

  /** Asks for the skins on sale. */
  sd19336(): void {
    this.snMsg(19336);
  }

  buySkin({ gift_id, has_hero }: SkinEntry): void {
    const buy = () => RechargeCtrl.gInst().rechargeMoney(gift_id);
    const now = NetMgr.gInst().getTime();
    if (!has_hero) AlertCtrl.gInst().showAlert({ str: gLang(LimitedText.heroMissing), backFun: buy });
    else if (now < this.nextSkinPurchase) this.shLang(LimitedText.buyTooFast);
    else {
      this.nextSkinPurchase = now + SKIN_PAUSE_SECONDS;
      buy();
    }
  }

  private get openExchange(): number | undefined {
    const calendar = CalendarCtrl.gInst();
    const isRunning = (id: number) => calendar.getActivityStatus(id) === activityStatus.open;
    return EXCHANGE_IDS.find(isRunning) ?? EXCHANGE_IDS.find((id) => calendar.exists(id));
  }

  private takeExchange(record: RecvRecord<19024>): void {
    this.exchanges.set(record.activity_id, record);
    if (isListed(record)) this.sendEvent('SCMD_19024', record);
    if (record.activity_id === LimitedActivity.exchange) markTab(tabType.cycleExchange, isListed(record));
    else CalendarCtrl.gInst().markPage(record, false, isListed(record));
  }

  private takeSnapUp(record: RecvRecord<19026>): void {
    this.snapUp = record;
    this.sendEvent('SCMD_19026', record);
    markTab(tabType.giftBagSnapUp, isListed(record));
  }

  private takeHelpShop(shop: HelpShop): void {
    this.hasHelpShop = shop.status === 1 && shop.is_show_icon === 1;
    if (this.hasHelpShop) this.sendEvent('helpShop', shop);
    const isRed = shop.list.some((ware) => canExchange(shop, ware));
    markTab(tabType.backHelp, this.hasHelpShop, isRed);
    markTab(HELP_VISIT, this.hasHelpShop, !shop.is_get_today);
  }
}
