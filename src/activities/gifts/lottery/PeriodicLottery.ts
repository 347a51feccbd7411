import type { RecvRecord } from '#net/protocol';
import { GiftPart } from '../GiftPart';
import { TicketStatus } from '../tables';

/** The lottery. Players earn numbers through tasks, and the winning numbers are drawn at the end of each period. */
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

  /** Asks for the state of the lottery: its periods, prizes and tasks. */
  send19170(activity_id: number): void {
    this.snMsg(19170, { activity_id });
  }

  /** Claims all prizes that the player has won. */
  send19172(): void {
    this.snMsg(19172);
  }

  private setRecord(record: RecvRecord<19170>): void {
    const hasPrize = record.list.some(({ task_list }) => task_list.some(({ status }) => status === TicketStatus.won));
    this.lottery = record;
    if (this.calendar.markPage(record, hasPrize)) this.sendEvent('EVT9', record);
  }
}
