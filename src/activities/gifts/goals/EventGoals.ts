import { EEnterType } from '#calendar/DesenoActivityConst';
import type { RecvRecord } from '#net/protocol';
import { ETaskState } from '#tasks/AcvConst';
import { GiftPart } from '../GiftPart';

type Goal = { status: number };

const hasClaim = (goals: readonly Goal[]) => goals.some(({ status }) => status === ETaskState.finish);

/** Sets the status of the goals for which `fits` returns true. Goals with a higher status keep theirs. */
function advance<Each extends Goal>(goals: readonly Each[], status: number, fits: (goal: Each) => boolean): void {
  for (const goal of goals) if (fits(goal)) goal.status = Math.max(goal.status, status);
}

/** The lists of goals: for logging in, recharging, spending gold, raising a hero's stars, and recruiting. */
export class EventGoals extends GiftPart {
  private days: RecvRecord<19033> | undefined;
  private charge: RecvRecord<19040> | undefined;
  private stars: RecvRecord<19081> | undefined;
  private spending: RecvRecord<19325> | undefined;
  private targets: RecvRecord<19370> | undefined;

  override regNetLit(): void {
    const { finish, gain } = ETaskState;
    this.onReply(19033, this.setDays);
    this.onDone(19034, ({ day }) => {
      advance(this.days?.list ?? [], gain, (goal) => goal.day === day);
      this.setDays(this.days);
    });

    this.onReply(19040, this.setCharge);
    this.onReply(19041, ({ activity_id, acc_charge }) => {
      if (this.charge?.activity_id !== activity_id) return;
      advance(this.charge.acc_list, finish, ({ money }) => money <= acc_charge);
      this.setCharge({ ...this.charge, acc_charge });
    });
    this.onDone(19042, ({ activity_id, money }) => {
      if (this.charge?.activity_id !== activity_id) return;
      advance(this.charge.acc_list, gain, (goal) => goal.money === money);
      this.setCharge(this.charge);
    });

    this.onReply(19081, this.setStars);
    this.onDone(19082, ({ id }) => {
      advance(this.stars?.list ?? [], gain, (goal) => goal.id === id);
      this.setStars(this.stars);
    });

    this.onReply(19325, this.setSpending);
    this.onReply(19326, ({ activity_id, total }) => {
      if (this.spending?.activity_id !== activity_id) return;
      advance(this.spending.acc_list, finish, ({ cost }) => cost <= total);
      this.setSpending({ ...this.spending, total });
    });
    this.onDone(19327, ({ cost }) => {
      advance(this.spending?.acc_list ?? [], gain, (goal) => goal.cost === cost);
      this.setSpending(this.spending);
    });

    this.onReply(19370, this.setTargets);
    this.onDone(19371, ({ target }) => {
      advance(this.targets?.task_list ?? [], gain, (goal) => goal.target === target);
      this.setTargets(this.targets);
    });
  }

  override clearCtrlState(): void {
    this.days = this.charge = this.stars = this.spending = this.targets = undefined;
  }

  /** Asks for the login goals. */
  send19033(activity_id: number): void {
    this.snMsg(19033, { activity_id });
  }

  /** Asks for the goals for recharging. */
  send19040(activity_id: number): void {
    this.snMsg(19040, { activity_id });
  }

  /** Claims the reward for having recharged `money` yuan. */
  send19042(activity_id: number, money: number): void {
    if (this.calendar.checkOpen(activity_id)) this.snMsg(19042, { activity_id, money });
  }

  /** Asks for the goals for a hero's stars. */
  send19081(): void {
    this.snMsg(19081);
  }

  /** Claims the reward for one of the star goals. */
  send19082(id: number): void {
    this.snMsg(19082, { id });
  }

  /** Asks for the goals for spending gold. */
  send19325(activity_id: number): void {
    this.snMsg(19325, { activity_id });
  }

  /** Claims the reward for having spent `cost` gold. */
  send19327(activity_id: number, cost: number): void {
    if (this.calendar.checkOpen(activity_id)) this.snMsg(19327, { activity_id, cost });
  }

  /** Asks for the goals for recruiting. */
  send19370(activity_id: number): void {
    this.snMsg(19370, { activity_id });
  }

  /** Claims the reward for having recruited `target` times. */
  send19371(target: number): void {
    this.snMsg(19371, { target });
  }

  /** Keeps the login goals. Their activity belongs to no hub, so the event gift hub has the red dot for them. */
  private setDays(record: RecvRecord<19033> | undefined): void {
    this.days = record;
    if (record) this.calendar.markPage({ ...record, entrance: EEnterType.swing }, hasClaim(record.list));
  }

  private setCharge(record: RecvRecord<19040>): void {
    this.charge = record;
    if (this.calendar.markPage(record, hasClaim(record.acc_list))) this.sendEvent('SCMD_19040', record);
  }

  private setStars(record: RecvRecord<19081> | undefined): void {
    this.stars = record;
    if (record && this.calendar.markPage(record, hasClaim(record.list))) this.sendEvent('SCMD_19081', record);
  }

  private setSpending(record: RecvRecord<19325> | undefined): void {
    this.spending = record;
    if (record && this.calendar.markPage(record, hasClaim(record.acc_list))) this.sendEvent('EVT24', record);
  }

  private setTargets(record: RecvRecord<19370> | undefined): void {
    this.targets = record;
    if (record && this.calendar.markPage(record, hasClaim(record.task_list))) this.sendEvent('EVT31', record);
  }
}
