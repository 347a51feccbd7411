import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { activityStatus, CtrlPart, RoleCtrl } from '#framework';
import type { RecvId, RecvRecord } from '#net/protocol';
import type { GiftEvents } from './SwingGiftConst';

/** The ids of replies that say with `res` and `msg` whether a request has succeeded. */
type Answer = { [Id in RecvId]: RecvRecord<Id> extends { res: number; msg: string } ? Id : never }[RecvId];

/** Handles one family of activities for `SwingGiftCtrl`. */
export class GiftPart extends CtrlPart<GiftEvents> {
  protected get calendar(): CalendarCtrl {
    return CalendarCtrl.gInst();
  }

  /**
   * Whether an activity is open, but requires a higher level than the player has. If so, this requests the activity's
   * data again as soon as the player reaches that level.
   */
  protected waitsForLevel({
    activity_id,
    unique_id,
    status,
  }: Record<'activity_id' | 'unique_id' | 'status', number>): boolean {
    const role = RoleCtrl.gInst();
    const level = this.calendar.getAcCfg(unique_id)?.condition.lev ?? 0;
    if (status !== activityStatus.open || role.level >= level) return false;
    role.whenLevel(level, () => this.calendar.updateSingleActivity(activity_id));
    return true;
  }

  /**
   * Like `onReply`, but for requests that can be refused: it shows a refusal, and only calls the handler after a
   * success.
   */
  protected onDone<Id extends Answer>(id: Id, handler?: (record: RecvRecord<Id>) => void): void {
    this.onReply(id, (record) => {
      if (!this.refused(record as RecvRecord<Answer>)) handler?.call(this, record);
    });
  }
}
