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
  /** An exchange has arrived, or something of it has been bought. */
  SCMD_19024: [exchange: RecvRecord<19024>];
  /** The snap-up sale has arrived, or a pack of it has been bought. */
  SCMD_19026: [snapUp: RecvRecord<19026>];
  helpShop: [shop: HelpShop];
  /** The skins, those on sale first. */
  EVT13: [skins: SkinEntry[]];
}

const SKIN_PAUSE_SECONDS = 15;
/** Stands among the hub's pages for the day's help points, which light the city button but no tab. */
const HELP_VISIT = 0;

/** Whether the points pay for a ware of which every limit leaves one. */
export function canExchange({ point }: Pick<HelpShop, 'point'>, ware: HelpShop['list'][number]): boolean {
  const kinds = ['server', 'personal', 'daily'] as const;
  const inStock = kinds.every((kind) => ware[`${kind}_limit`] < 0 || ware[`${kind}_left`] > 0);
  return inStock && (ware.consume_list[0]?.num ?? 0) <= point;
}

const withCount = (list: RecvRecord<19026>['buy_list'], { shop_id, num }: (typeof list)[number]) => [
  ...list.filter((entry) => entry.shop_id !== shop_id),
  { shop_id, num },
];

/** What the hub sells: exchanges for tokens, snap-up packs, the help-point shop and skins. */
export class StallsCtrl extends CtrlBase<Events> {
  /** The exchange on whose tab the shop window opens. */
  shownExchange: number = LimitedActivity.exchange;
  private readonly exchanges = new Map<number, RecvRecord<19024>>();
  private snapUp: RecvRecord<19026> | undefined;
  private hasHelpShop = false;
  /** Server time. */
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
      // Somebody else may have bought the last one. A purchase is followed by the points that it took.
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

  /** Why no exchange's shop can be visited. */
  get shopRefusal(): string | undefined {
    return this.openExchange === undefined ? ACTIVITY_ENDED : undefined;
  }

  /** Opens the shop of an exchange, which outlasts its run; unless one is given, of whichever runs. */
  openCycleExchangeShopMainUi(activityId = this.openExchange): void {
    if (activityId === undefined || !CalendarCtrl.gInst().exists(activityId)) {
      this.showTips(ACTIVITY_ENDED);
      return;
    }
    this.shownExchange = activityId;
    this.showView('cycleExchangeShopUi')?.showTab(activityId);
  }

  /** Asks for an exchange shop and what has been bought there. */
  send19024(activity_id: number): void {
    this.snMsg(19024, { activity_id });
  }

  /** Exchanges goods. */
  send19025(activity_id: number, shop_id: number, num: number): void {
    this.snMsg(19025, { activity_id, shop_id, num });
  }

  /** Asks for the packs of the snap-up sale that have been bought. */
  send19026(): void {
    this.snMsg(19026, { activity_id: LimitedActivity.snapUp });
  }

  /** Asks for the help shop. */
  sd19096(): void {
    this.snMsg(19096, { activity_id: LimitedActivity.helpShop });
  }

  /** Buys in the help shop. */
  sd19097(id: number, num: number): void {
    this.snMsg(19097, { id, num });
  }

  /** Reports the visit, which brings the day's help points. */
  sd19098(): void {
    this.snMsg(19098);
  }

  /** The help points have changed. */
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
