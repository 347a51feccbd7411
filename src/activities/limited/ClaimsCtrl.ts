import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { tabType } from '#calendar/DesenoActivityConst';
import { CtrlBase } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '#tasks/AcvConst';
import { isListed, markTab } from './DesenoActivityCtrl';
import { LevelGiftStatus, WeekendStatus } from './LimitedConst';

interface Events {
  /** The level gifts have arrived, or one of them has changed. */
  SCMD_19011: [levelGifts: RecvRecord<19011>];
  /** The weekend gifts have arrived, or one of them has changed. */
  SCMD_31501: [weekend: RecvRecord<31501>];
  /** The rewards of the consecutive charge have arrived, or one of them has changed. */
  SCMD_19150: [chargeRun: RecvRecord<19150>];
}

/** Controls the pages of the level gifts, the weekend gifts and the consecutive charge. */
export class ClaimsCtrl extends CtrlBase<Events> {
  private levels: RecvRecord<19011> | undefined;
  private weekend: RecvRecord<31501> | undefined;
  private chargeRun: RecvRecord<19150> | undefined;

  override regNetLit(): void {
    this.onReply(19011, this.takeLevels);
    this.onReply(19012, (reply) => {
      if (this.refused(reply)) {
        // Ask how many copies are left: another player may have taken the last one.
        this.send19011();
        return;
      }
      if (!this.levels) return;
      const gift = this.levels.list.find(({ lev }) => lev === reply.lev);
      if (gift) {
        gift.status = LevelGiftStatus.claimed;
        gift.left--;
      }
      this.takeLevels(this.levels);
    });

    this.onReply(31501, this.takeWeekend);
    this.onAccepted(31502, (reply) => {
      if (!this.weekend) return;
      for (const gift of this.weekend.gift_list) if (gift.id === reply.id) gift.status = WeekendStatus.claimed;
      this.takeWeekend(this.weekend);
    });

    this.onReply(19150, this.takeChargeRun);
    this.onReply(19151, (reply) => this.dayClaimed(reply, 'list'));
    this.onReply(19152, (reply) => this.dayClaimed(reply, 'tar_list'));
  }

  override reqDataBeforeEnter(): void {
    this.send19011();
    this.send31501();
  }

  override clearCtrlState(): void {
    this.levels = this.weekend = this.chargeRun = undefined;
  }

  /** Asks for the level gifts, and how many copies of each are left. */
  send19011(): void {
    this.snMsg(19011);
  }

  /** Claims a level gift. */
  send19012(lev: number): void {
    this.snMsg(19012, { lev });
  }

  /** Asks for the weekend gifts. */
  send31501(): void {
    this.snMsg(31501);
  }

  /** Claims a weekend gift. */
  send31502(id: number): void {
    this.snMsg(31502, { id });
  }

  /** Asks for the rewards of the consecutive charge. */
  send19150(): void {
    this.snMsg(19150);
  }

  /** Claims the consecutive charge's reward for a single day. */
  send19151(day: number): void {
    this.snMsg(19151, { day });
  }

  /** Claims the consecutive charge's extra reward for having reached a number of days. */
  send19152(day: number): void {
    this.snMsg(19152, { day });
  }

  private takeLevels(record: RecvRecord<19011>): void {
    this.levels = record;
    this.sendEvent('SCMD_19011', record);
    const isRed = record.list.some(({ status }) => status === LevelGiftStatus.claimable);
    markTab(tabType.upLevelGift, isListed(record), isRed);
  }

  private takeWeekend(record: RecvRecord<31501>): void {
    this.weekend = record;
    if (isListed(record)) this.sendEvent('SCMD_31501', record);
    const isRed = record.gift_list.some(({ status }) => status === WeekendStatus.claimable);
    markTab(tabType.weekendActivity, isListed(record), isRed);
  }

  private takeChargeRun(record: RecvRecord<19150>): void {
    this.chargeRun = record;
    this.sendEvent('SCMD_19150', record);
    const isRed = [...record.list, ...record.tar_list].some(({ status }) => status === ETaskState.finish);
    markTab(tabType.lckz, isListed(record), isRed);
    CalendarCtrl.gInst().markPage(record, isRed);
  }

  private dayClaimed(reply: RecvRecord<19151>, list: 'list' | 'tar_list'): void {
    if (this.refused(reply) || !this.chargeRun) return;
    for (const row of this.chargeRun[list]) if (row.day === reply.day) row.status = ETaskState.gain;
    this.takeChargeRun(this.chargeRun);
  }
}
