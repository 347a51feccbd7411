import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { CtrlPart } from '#framework';
import type { RecvId, RecvRecord } from '#net/protocol';
import type { GiftEvents } from './SwingGiftConst';

/** The replies that tell how a request went. */
type Answer = { [Id in RecvId]: RecvRecord<Id> extends { res: number; msg: string } ? Id : never }[RecvId];

/** One family of activities, of `SwingGiftCtrl`. */
export class GiftPart extends CtrlPart<GiftEvents> {
  protected get calendar(): CalendarCtrl {
    return CalendarCtrl.gInst();
  }

  /** `onReply` for a request that can be refused: a refusal is shown, and only a success reaches the handler. */
  protected onDone<Id extends Answer>(id: Id, handler?: (record: RecvRecord<Id>) => void): void {
    this.onReply(id, (record) => {
      if (!this.refused(record as RecvRecord<Answer>)) handler?.call(this, record);
    });
  }
}
