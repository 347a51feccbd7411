import { ActivityHubModel } from '#calendar/ActivityHubModel';
import { tabType } from '#calendar/DesenoActivityConst';
import { FightCtrl } from '#fight/FightCtrl';
import { CtrlBase, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import type { RecvRecord } from '#net/protocol';
import { drawLevels } from './tables';

export type XsFsnInfo = RecvRecord<20305> & {
  /** Whether the player can buy the offer: it is open, and not bought yet. */
  isOp: boolean;
};

interface Events {
  /** The one-off skin offer has arrived. */
  EVT0: [offer: XsFsnInfo];
}

function levelOf(tab?: number): number {
  const { pjSetis, charger, tgys } = drawLevels.value ?? {};
  const levels = { [tabType.pjSetis]: pjSetis, [tabType.charger]: charger, [tabType.tgys]: tgys };
  return new Map(Object.entries(levels)).get(String(tab)) ?? 0;
}

/**
 * Controls the limited-time hub and the one-off skin offer. The other controllers in this folder keep the data of the
 * hub's pages.
 */
export class DesenoActivityCtrl extends CtrlBase<Events> {
  /** The hub's visible pages and their red dots, by `tabType`. */
  readonly hub = new ActivityHubModel(EActivityId.LimitedTimeActivities);

  override regNetLit(): void {
    this.onAccepted(20305, this.keepOffer);
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(20305);
  }

  override clearCtrlState(): void {
    this.hub.clear();
  }

  /** Why a tab can't be opened, or undefined if it can. */
  refusalOf(tab: number): string | undefined {
    const level = levelOf(tab);
    const isLive = this.hub.getStatusById(tab);
    return RoleCtrl.gInst().levelRefusal(level, `${level}级开启`) ?? (isLive ? undefined : '活动未开启');
  }

  /** Opens the limited-time hub, on the given tab if there is one. If that tab can't be opened, a tip says why. */
  openDesenoActivityUi(tab?: number): void {
    if (tab !== undefined && this.turnsAway(this.refusalOf(tab))) return;
    this.hub.requestTab(tab);
    this.showView('desenoActivityUi');
  }

  opXsFsn(): void {
    this.showView('xsFsn');
  }

  /** Asks for the skin offer. This is called when its window opens. */
  exeXsFsn(): void {
    this.snMsg(20305);
  }

  /** Plays the sample fight with the skin on offer. */
  playVdo({ record_id }: XsFsnInfo): void {
    FightCtrl.gInst().lookRecord(record_id);
  }

  private keepOffer(reply: RecvRecord<20305>): void {
    const isOp = reply.is_open === 1 && reply.is_charge !== 1;
    this.sendEvent('EVT0', { ...reply, isOp });
    CityCtrl.gInst().setActivityBtn(EActivityId.xsFsn, isOp, { until: reply.end_time });
  }
}

/**
 * Shows or hides a tab of the limited-time hub, and its red dot. The controller of a page calls this after each reply.
 */
export const markTab = (tab: number, isLive: boolean, isRed = false): void =>
  DesenoActivityCtrl.gInst().hub.setPage(tab, isLive, isRed);

/**
 * Whether the activity in a reply is on the calendar. If so, its page keeps its tab in the hub. An activity stays on
 * the calendar for some time after its end.
 */
export const isListed = ({ status }: { status: number }): boolean => status !== 0;
