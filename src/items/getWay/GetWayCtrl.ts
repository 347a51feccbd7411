import { CtrlBase, openPlace, type Place } from '#framework';
import type { Entrance } from '#framework/places';
import { lookAround } from '#framework/view/lookAround';
import { NetMgr } from '#net/NetMgr';
import type { SendId } from '#net/protocol';
import type { TippedItem } from '../bag/BackpackConst';
import { BackpackCtrl } from '../bag/BackpackCtrl';
import { linkPort } from '../linkPort';
import { PropsCtrl } from '../PropsCtrl';
import { type Amount, type GetWayRow, getWays, type ItemConfig, itemConfigs } from '../tables';
import { closeAllTips } from '../tips/closeAllTips';
import { JUMPS } from './jumps';

/** The key in `JUMPS` that stands for timed activities in general. */
const EVENTS = 14;

/** Follows links from an item or a task to the place where it is obtained or done. */
export class GetWayCtrl extends CtrlBase {
  getGetWayDataByKey(key: number | string): GetWayRow | undefined {
    return getWays.row(key);
  }

  /**
   * Opens a place where an item can be obtained. First it closes the item tips, and calls `leave` to close whatever
   * else contains the link.
   */
  getWayHandler(row: Pick<GetWayRow, 'value'> | undefined, leave?: () => void): void {
    if (row?.value) this.follow(JUMPS[row.value], leave);
  }

  /**
   * Opens one of the places that an item's tips list. If `row` stands for timed activities in general, this opens an
   * activity that gives the item.
   */
  goFor({ base_id, events }: ItemConfig, row: GetWayRow | undefined): void {
    if (events && row?.value === EVENTS) this.follow(linkPort.pageOf(events, base_id));
    else this.getWayHandler(row);
  }

  private follow(place: Place | Entrance | undefined, leave?: () => void): void {
    openPlace(place, () => {
      closeAllTips();
      leave?.();
    });
  }

  /** Opens the item's tips with the list of places where it is obtained. */
  showGetWayUi(item: TippedItem | number): void {
    BackpackCtrl.gInst().showItemTips(item, true);
  }

  /**
   * Opens the tips of an item that the next step of a held button lacks. They say how much the player owns, so if steps
   * are pending, this waits until they are paid. `command` is the request that pays a step.
   */
  showLacking(item: number, command: SendId): void {
    if (!this.isUnderWay(command)) {
      this.showGetWayUi(item);
      return;
    }
    const lookBack = lookAround();
    NetMgr.gInst().whenAnswered(() => {
      const { isThere, isIdle } = lookBack();
      if (isThere && isIdle) this.showGetWayUi(item);
    });
  }

  /**
   * Whether the player can pay these costs. If not, a tip says what is missing, and the item's tips show where to get
   * it.
   */
  canAfford(costs: readonly Amount[]): boolean {
    const lacking = PropsCtrl.gInst().findLacking(costs);
    if (!lacking) return true;
    this.showTips(`${itemConfigs.row(lacking.base_id)?.name ?? '材料'}不足`);
    this.showGetWayUi(lacking.base_id);
    return false;
  }
}
