import type { RecvRecord } from '#net/protocol';
import { GiftPart } from '../GiftPart';
import { TicketStatus } from '../tables';

/** Tasks earn numbers, and each period ends with a draw. */
export class PeriodicLottery extends GiftPart {
  private scmd19170Data: RecvRecord<19170> | undefined;

  override regNetLit(): void {
    this.onReply(19170, this.setRecord);
    this.onDone(19171);
    this.onDone(19172);
    this.onReply(19173, ({ list: [changed] }) => {
      const period = this.scmd19170Data?.list.find(({ loop }) => loop === changed?.loop);
      if (!this.scmd19170Data || !period || !changed) return;
      period.task_list = changed.task_list;
      this.setRecord(this.scmd19170Data);
    });
  }

  override clearCtrlState(): void {
    this.scmd19170Data = undefined;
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
    this.scmd19170Data = record;
    if (this.calendar.markPage(record, hasPrize)) this.sendEvent('EVT9', record);
  }
}
