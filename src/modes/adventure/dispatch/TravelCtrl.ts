import { selectTab } from '#fight/mainFrame';
import { Alarm, AlertCtrl, CtrlBase, RoleCtrl, ViewMgr } from '#framework';
import { buyAtRisingPrice, isPriceOld } from '#framework/util/risingPrice';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { MAX_TRAVEL_VALUE } from '#idle/HangupConst';
import { HangupCtrl } from '#idle/HangupCtrl';
import type { Amount } from '#items/tables';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { DISPATCH_SCENE, DISPATCH_SHEET } from '../paintings';
import { autoChoice, conditionsOf, costOf, Rarity, rarityOf, TRAVEL_OPEN_LEV } from './dispatchRules';
import { type Condition, type RarityRow, travelEvents } from './tables';

/** The server's refusal after a second tap on an event that has just been collected. It is not shown. */
const GONE = '事件不存在';

export interface TravelEvent {
  id: number;
  name: string;
  rarity: RarityRow;
  /** The price of a dispatch, in travel value. */
  cost: number;
  /** When the heroes return; 0 while nobody has been sent. */
  finish_time: number;
  reward: Amount | undefined;
  conditions: Condition[];
}

interface TravelInfo {
  events: TravelEvent[];
  /** The ids of the heroes who are away. */
  away: number[];
  freeRefreshes: number;
}

interface TravelEvents {
  /** The events on offer or under way have changed. */
  SCMD_30201: [info: TravelInfo];
  /** The heroes for an event have set out. */
  SCMD_30202: [eventId: number];
}

/** The hero dispatch, in which heroes travel to events. */
export class TravelCtrl extends CtrlBase<TravelEvents> {
  travelInfo: TravelInfo | undefined;
  private readonly nextReturn = new Alarm(() => this.updateRed());

  override regNetLit(): void {
    this.onReply(30201, this.setState);
    this.onReply(30202, this.setDispatched);
    this.onReply(30203, (reply) => {
      if (reply.msg !== GONE && !this.refused(reply)) this.send30201();
    });
    for (const id of [30204, 30205] as const) this.onAccepted(id, () => this.send30201());
  }

  override reqDataBeforeEnter(): void {
    this.send30201();
  }

  override clearCtrlState(): void {
    this.nextReturn.cancel();
    this.travelInfo = undefined;
  }

  /** Whether the travel value is full, or an event can be collected. */
  get TrlRed(): boolean {
    const role = RoleCtrl.gInst().getRoleInfo();
    const now = NetMgr.gInst().getTime();
    if (!role || !this.travelInfo) return false;
    const hasEnded = ({ finish_time }: TravelEvent) => finish_time > 0 && finish_time <= now;
    return role.travel >= MAX_TRAVEL_VALUE || this.travelInfo.events.some(hasEnded);
  }

  updateRed(): void {
    const events = this.travelInfo?.events ?? [];
    this.nextReturn.set(...events.map(({ finish_time }) => finish_time));
    HangupCtrl.gInst().setTravelRed(this.TrlRed);
  }

  /** Why the dispatch is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(TRAVEL_OPEN_LEV);
  }

  openTravelViewWithOut(): void {
    if (this.turnsAway(this.refusal)) return;
    selectTab('fight');
    this.showView('travelUi', [DISPATCH_SHEET, DISPATCH_SCENE]);
  }

  /** Asks for the events on offer and under way. */
  send30201(): void {
    this.snMsg(30201, {});
  }

  /** Handles an event's button: it opens the choice of heroes, speeds the event up, or collects the reward. */
  clickEvent(event: TravelEvent): void {
    // A refresh is under way and will replace this event.
    if (event.finish_time === 0 && isPriceOld()) return;
    if (event.finish_time === 0) ViewMgr.gInst().showView('travelDispatchUi')?.show(event);
    else this.snMsg(30203, { id: event.id });
  }

  /** Sends heroes to an event. */
  send30202(id: number, heroes: readonly { id: number }[]): void {
    if (heroes.length > 0) this.snMsg(30202, { id, hero_id_list: heroes.map((hero) => ({ id: hero.id })) });
  }

  /**
   * Refreshes the events. If a rare event would be lost, the player must confirm first. Does nothing while the previous
   * refresh still waits for its reply.
   */
  refresh(): void {
    if (isPriceOld()) return;
    const backFun = () => buyAtRisingPrice(() => this.snMsg(30204, {}));
    const isPrecious = ({ rarity, finish_time }: TravelEvent) => rarity.rare_id >= Rarity.epic && finish_time === 0;
    if (!this.travelInfo?.events.some(isPrecious)) backFun();
    else AlertCtrl.gInst().showAlert({ str: '有史诗以上的游历任务未执行，是否继续刷新？', backFun });
  }

  /** Collects the rewards of all events that have ended. */
  send30205(): void {
    this.snMsg(30205, {});
  }

  isAway({ id }: { id: number }): boolean {
    return this.travelInfo?.away.includes(id) ?? false;
  }

  /** Chooses heroes who meet the conditions, for the automatic choice. */
  getHeroList(conditions: readonly Condition[]) {
    const heroes = HeroCtrl.gInst().getHeroDataByRealm();
    const free = heroes.filter((hero) => !this.isAway(hero));
    return autoChoice(conditions, free);
  }

  private setState({ is_activity_open, left_ref_times, event_list, exe_id_list }: RecvRecord<30201>): void {
    const events = event_list.flatMap(({ id, base_id, finish_time, item_list: [reward], cond_list }) => {
      const name = travelEvents.row(base_id)?.event_name ?? '';
      const rarity = rarityOf(base_id);
      const conditions = conditionsOf(cond_list.map((condition) => condition.id));
      return rarity
        ? { id, name, rarity, cost: costOf(rarity, is_activity_open === 1), finish_time, reward, conditions }
        : [];
    });
    this.travelInfo = { events, away: exe_id_list.map(({ id }) => id), freeRefreshes: left_ref_times };
    this.updateRed();
    this.sendEvent('SCMD_30201', this.travelInfo);
  }

  private setDispatched(reply: RecvRecord<30202>): void {
    const info = this.travelInfo;
    if (this.refused(reply)) return;
    this.closeAsker('travelDispatchUi');
    if (!info) {
      this.send30201();
      return;
    }
    for (const event of info.events) if (event.id === reply.id) event.finish_time = reply.finish_time;
    info.away.push(...reply.hero_id_list.map(({ id }) => id));
    this.updateRed();
    this.sendEvent('SCMD_30202', reply.id);
  }
}
