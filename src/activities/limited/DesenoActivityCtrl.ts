import { ActivityHubModel } from '#calendar/ActivityHubModel';
import { tabType } from '#calendar/DesenoActivityConst';
import { FightCtrl } from '#fight/FightCtrl';
import { CtrlBase, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import type { RecvRecord } from '#net/protocol';
import { drawLevels } from './tables';

export type XsFsnInfo = RecvRecord<20305> & {
  /** It runs, and is not bought. */
  isOp: boolean;
};

interface Events {
  /** The offer of a skin has arrived. */
  EVT0: [offer: XsFsnInfo];
}

function levelOf(tab?: number): number {
  const { pjSetis, charger, tgys } = drawLevels.value ?? {};
  const levels = { [tabType.pjSetis]: pjSetis, [tabType.charger]: charger, [tabType.tgys]: tgys };
  return new Map(Object.entries(levels)).get(String(tab)) ?? 0;
}

/** The limited-time hub and the limited-time offer. The pages' data is with the controllers beside it. */
export class DesenoActivityCtrl extends CtrlBase<Events> {
  /** The live pages and their dots, by `tabType`. */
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

  /** Why a tab can't be opened. */
  refusalOf(tab: number): string | undefined {
    const level = levelOf(tab);
    const isLive = this.hub.getStatusById(tab);
    return RoleCtrl.gInst().levelRefusal(level, `${level}级开启`) ?? (isLive ? undefined : '活动未开启');
  }

  /** Opens the hub, or switches it to the tab if it is open. */
  openDesenoActivityUi(tab?: number): void {
    if (tab !== undefined && this.turnsAway(this.refusalOf(tab))) return;
    this.hub.requestTab(tab);
    this.showView('desenoActivityUi');
  }

  opXsFsn(): void {
    this.showView('xsFsn');
  }

  /** After `xsFsn` is created. */
  exeXsFsn(): void {
    this.snMsg(20305);
  }

  /** Plays the fight that shows the offer's skin. */
  playVdo({ record_id }: XsFsnInfo): void {
    FightCtrl.gInst().lookRecord(record_id);
  }

  private keepOffer(reply: RecvRecord<20305>): void {
    const isOp = reply.is_open === 1 && reply.is_charge !== 1;
    this.sendEvent('EVT0', { ...reply, isOp });
    CityCtrl.gInst().setActivityBtn(EActivityId.xsFsn, isOp, { until: reply.end_time });
  }
}

/** What an owner says after each reply: whether the tab shows, and its dot. */
export const markTab = (tab: number, isLive: boolean, isRed = false): void =>
  DesenoActivityCtrl.gInst().hub.setPage(tab, isLive, isRed);

/** A run that has ended keeps its tab for as long as it is listed. */
export const isListed = ({ status }: { status: number }): boolean => status !== 0;
