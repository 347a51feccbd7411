import { CtrlBase, openPlace } from '#framework';
import type { TippedItem } from '../bag/BackpackConst';
import { BackpackCtrl } from '../bag/BackpackCtrl';
import { PropsCtrl } from '../PropsCtrl';
import { type Amount, type GetWayRow, getWays, itemConfigs } from '../tables';
import { TipsCtrl } from '../tips/TipsCtrl';
import { JUMPS } from './jumps';

/** The links from an item or a task to the place where it is obtained or done. */
export class GetWayCtrl extends CtrlBase {
  getGetWayDataByKey(key: number | string): GetWayRow | undefined {
    return getWays.row(key);
  }

  /** Closes the tips and opens the row's place. */
  getWayHandler(row: GetWayRow | undefined): void {
    if (!row?.value) return;
    TipsCtrl.gInst().closeAllTips();
    openPlace(JUMPS[row.value]);
  }

  /** The item's tips, with its get-ways unfolded. */
  showGetWayUi(item: TippedItem | number): void {
    BackpackCtrl.gInst().showItemTips(item, true);
  }

  /** Whether the player can pay. If not, it says what is short and shows where to get it. */
  canAfford(costs: readonly Amount[]): boolean {
    const lacking = PropsCtrl.gInst().findLacking(costs);
    if (!lacking) return true;
    this.showTips(`${itemConfigs.row(lacking.base_id)?.name ?? '材料'}不足`);
    this.showGetWayUi(lacking.base_id);
    return false;
  }
}
