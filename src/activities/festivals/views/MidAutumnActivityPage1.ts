/*
 * Shows a festival's tasks as rows that can be claimed. Opening the page requests record 19155,
 * and each entry of the reply goes through `claimOf`, which joins the server's progress and status
 * with the task's row in `festivalTasks`. A claim goes back to the server as 19156 with the task's
 * id.
 */
import { format, getTimeFormat3 } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { ClaimPage } from '#kit/claim/ClaimPage';
import type { Claim } from '#kit/claim/ClaimRow';
import { claimState } from '#kit/claim/claimState';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { festivalBanner } from '../MidAutumnActivityConst';
import { MidAutumnActivityCtrl } from '../MidAutumnActivityCtrl';
import { festivalTasks } from '../tables';

function claimOf({ id, value, target_value, status, end_time }: RecvRecord<19155>['list'][number]): Claim {
  const task = festivalTasks.row(id);
  const claim = () => MidAutumnActivityCtrl.gInst().send19156(id);
  // A task that the table doesn't have still gets a row, closed and blank, so one unknown id can't
  // break the whole page.
  if (!task) return { title: '', rewards: [], state: 'closed', claim };
  const ways = GetWayCtrl.gInst();
  const way = ways.getGetWayDataByKey(task.link);
  // Once the end has passed, the difference is negative, so it is held at 0.
  const left = getTimeFormat3(Math.max(0, end_time - NetMgr.gInst().getTime()));
  return {
    title: task.title,
    rewards: task.award,
    state: claimState(status),
    claim,
    note: format('[0]　剩余[1]', task.desc, left),
    progress: [value, target_value],
    go: way && (() => ways.getWayHandler(way)),
  };
}

/** The page with a festival's tasks. */
export class MidAutumnActivityPage1 extends ClaimPage {
  private readonly ctrl = MidAutumnActivityCtrl.gInst();

  constructor(private readonly activityId: number) {
    super(festivalBanner(activityId));
    this.aDEvtLit(this.ctrl, 'SCMD_19155', ({ activity_id, list, end_time }) => {
      // Replies for other activities are ignored, because this class serves more than one.
      // `toSorted` copies the list, so the reply that other listeners share keeps its order.
      if (activity_id === activityId) this.showClaims(list.toSorted((a, b) => a.id - b.id).map(claimOf), end_time);
    });
  }

  override onShow(): void {
    this.ctrl.send19155(this.activityId);
  }
}
