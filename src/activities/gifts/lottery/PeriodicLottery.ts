import type { RecvRecord } from '#net/protocol';
import { GiftPart } from '../GiftPart';
import { TicketStatus } from '../tables';

/** Tasks earn numbers, and each period ends with a draw. */
export class PeriodicLottery extends GiftPart {
  private lottery: RecvRecord<19170> | undefined;

  override regNetLit(): void {
    this.onReply(19170, this.setRecord);
    this.onDone(19171);
    this.onDone(19172);
    this.onReply(19173, ({ list: [changed] }) => {
      const period = this.lottery?.list.find(({ loop }) => loop === changed?.loop);
      if (!this.lottery || !period || !changed) return;
      period.task_list = changed.task_list;
      this.setRecord(this.lottery);
    });
  }

  override clearCtrlState(): void {
    this.lottery = undefined;
  }

  /** Asks for the periodic lottery: its periods, prizes and tasks. */
  send19170(activity_id: number): void {
    this.snMsg(19170, { activity_id });
  }

  /** Claims every prize. */
  send19172(): void {
    this.snMsg(19172);
  }

  private setRecord(record: RecvRecord<19170>): void {
    const hasPrize = record.list.some(({ task_list }) => task_list.some(({ status }) => status === TicketStatus.won));
    this.lottery = record;
    if (this.calendar.markPage(record, hasPrize)) this.sendEvent('EVT9', record);
  }
}
