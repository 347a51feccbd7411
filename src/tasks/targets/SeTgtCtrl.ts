/*
 * Holds the state of the seven-day targets and keeps it in step with the server. Reply 30901
 * replaces the whole state; the other replies change single entries in place through update(),
 * which then refreshes the city button and sends `change` to the window. The state is requested
 * before the player enters, and claims alter it only once the server has accepted them.
 */
import { assign } from '#engine/assign';
import { CtrlBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import { ETaskState } from '../AcvConst';
import { targetBoxes, targetTasks } from './tables';
import { isDayRed, type SeTgtInfo } from './targetRules';

/**
 * Returns the entries of the state itself, not copies, so that writing to them changes `info`. The
 * search covers every day.
 */
const entriesOf = ({ day_list }: SeTgtInfo, id: number) =>
  day_list.flatMap(({ task_list }) => task_list).filter(({ task_id }) => task_id === id);

/** The seven-day targets. */
export class SeTgtCtrl extends CtrlBase<{ change: [] }> {
  /** The last reply; undefined while the activity is not running. */
  info: SeTgtInfo | undefined;

  override regNetLit(): void {
    this.onReply(30901, this.keepTargets);
    this.onReply(30902, ({ finish_num }) => this.update((info) => assign(info, { finish_num })));
    this.onReply(30903, ({ task_id, progress }) =>
      this.update((info) => {
        // With a `client_value` of 5, progress 4 gives 0 and 5 gives 1. A task that the table
        // lacks gets an infinite goal and so never counts as complete.
        const status = Number(progress >= (targetTasks.row(task_id)?.client_value ?? Infinity));
        // A claimed task is passed over, or a later progress message would make it claimable
        // again.
        for (const task of entriesOf(info, task_id))
          if (task.status !== ETaskState.gain) {
            task.progress = progress;
            task.status = status;
          }
      }),
    );
    this.onAccepted(30904, (reply) => {
      this.update((info) => {
        for (const task of entriesOf(info, reply.task_id)) task.status = ETaskState.gain;
      });
    });
    this.onAccepted(30905, (reply) => {
      this.update((info) => {
        // `treasure_list` is read by place, in the order of the table's rows, so the id must be
        // turned into a place first. Filling a later place can leave gaps before it, which readers
        // must treat as unclaimed.
        const place = targetBoxes.rows().findIndex(({ id }) => id === reply.treasure_id);
        if (place >= 0) info.treasure_list[place] = { id: reply.treasure_id };
      });
    });
    this.onAccepted(30906, (reply) => {
      this.update(({ day_list }) => {
        const gifts = day_list.flatMap(({ gift_list }) => gift_list);
        for (const gift of gifts) if (gift.gift_id === reply.gift_id) gift.remain_num = reply.remain_num;
      });
    });
  }

  override reqDataBeforeEnter(): void {
    this.send30901();
  }

  override clearCtrlState(): void {
    this.info = undefined;
  }

  openSevenTargetUi(): void {
    if (this.info) this.showView('seTgtUi');
    else this.showTips('活动已结束');
  }

  /** Requests the seven-day targets. */
  send30901(): void {
    this.snMsg(30901);
  }

  /** Claims the reward of one of the seven-day tasks. */
  send30904(task_id: number): void {
    this.snMsg(30904, { task_id });
  }

  /** Claims a box for completing seven-day tasks. */
  send30905(treasure_id: number): void {
    this.snMsg(30905, { treasure_id });
  }

  /** Buys one of the gifts that the seven-day targets offer. */
  send30906(gift_id: number): void {
    this.snMsg(30906, { gift_id });
  }

  private keepTargets(info: SeTgtInfo): void {
    // A reply whose end has already passed counts as no activity.
    this.info = info.end_time > NetMgr.gInst().getTime() ? info : undefined;
    this.changed();
  }

  /** Changes the state of the seven-day targets. If the client has no state yet, this requests it instead. */
  private update(change: (info: SeTgtInfo) => void): void {
    const { info } = this;
    if (!info) {
      // The change itself is dropped, as the full reply brings the whole state.
      this.send30901();
      return;
    }
    change(info);
    this.changed();
  }

  /**
   * Also runs when `info` is undefined: the city button is then switched off, and listeners still
   * get the event.
   */
  private changed(): void {
    const { info } = this;
    const isRed = info?.day_list.some(({ day }) => isDayRed(info, day));
    CityCtrl.gInst().setActivityBtn(EActivityId.sevenDayTarget, info !== undefined, { isRed, until: info?.end_time });
    this.sendEvent('change');
  }
}
