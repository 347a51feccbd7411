/*
 * Holds the levels and prices of the guild skills and decides when their red dots light. Requests
 * go out through GuildCtrl, and set takes in the reply, stores it and sends EVT30 to the views.
 */
import { RedCtrl } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import { GuildRed } from '../GuildConst';
import type { GuildCtrl } from '../GuildCtrl';
import { type CareerSkills, careersOf } from './skillRules';

/**
 * The length check matters because every is true for an empty list, which would light a dot for a
 * career with nothing left to buy.
 */
const isAffordable = ({ loss }: CareerSkills) =>
  loss.length > 0 && loss.every(({ base_id, num }) => PropsCtrl.gInst().getOwned(base_id) >= num);

/**
 * The guild skills. When the player has gained contribution, each career with an affordable skill gets a red dot, until
 * the player looks at it.
 */
export class Skills {
  careers: CareerSkills[] = [];
  /**
   * While true, further replies leave the dots alone, so a dot that the player has put out stays
   * out.
   */
  private areDotsSet = false;

  constructor(private readonly ctrl: GuildCtrl) {}

  clear(): void {
    this.careers = [];
    this.areDotsSet = false;
  }

  ask(): void {
    this.ctrl.request(18030);
  }

  contributionRose(): void {
    this.areDotsSet = false;
    this.ask();
  }

  set(reply: RecvRecord<18030>): void {
    this.careers = careersOf(reply);
    // The dots must come before the event: an open view answers the event by clearing the dot of
    // the career it shows.
    if (!this.areDotsSet) for (const each of this.careers) this.mark(each.career, isAffordable(each));
    this.areDotsSet = true;
    this.ctrl.sendEvent('EVT30', this.careers, reply.reset_count);
  }

  mark(career: number, isRed: boolean): void {
    RedCtrl.gInst().setRedDotState(GuildRed.career(career), GuildRed.skills, isRed);
    this.ctrl.setRed(GuildRed.skills, false);
  }

  raise(career: number): void {
    this.ctrl.request(18031, { career });
  }

  reset(career: number): void {
    this.ctrl.request(18032, { career });
  }
}
