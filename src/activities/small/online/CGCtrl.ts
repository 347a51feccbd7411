import { Alarm, CtrlBase } from '#framework';
import { EHgRedType } from '#idle/HangupConst';
import { HangupCtrl } from '#idle/HangupCtrl';
import { type ClaimState, stateOf } from '#kit/claim/claimState';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { type OnlineGift, onlineGifts, thresholdOf } from './tables';

interface OnlineGiftEvents {
  /** The online gifts have arrived, or the state of one of them has changed. */
  SCMD_30110: [];
}

/** Controls the gifts for time spent online. */
export class CGCtrl extends CtrlBase<OnlineGiftEvents> {
  scmd_30110Data: RecvRecord<30110> | undefined;
  private readonly nextDue = new Alarm(() => this.changed());

  override regNetLit(): void {
    this.onReply(30110, (reply) => {
      this.scmd_30110Data = reply;
      this.changed();
    });
    this.onAccepted(30111, this.giftClaimed);
  }

  override reqDataBeforeEnter(): void {
    this.send30110();
  }

  override clearCtrlState(): void {
    this.nextDue.cancel();
    this.scmd_30110Data = undefined;
  }

  openCGUi(): void {
    this.showView('createGiftUi');
  }

  /** Asks for the gifts for time online. */
  send30110(): void {
    this.snMsg(30110);
  }

  /** Claims one of the online gifts. */
  send30111(ol_gift_id: number): void {
    this.snMsg(30111, { ol_gift_id });
  }

  /** The first gift that the player has not claimed yet. */
  get nextGift(): OnlineGift | undefined {
    return this.scmd_30110Data && onlineGifts.rows().find(({ id }) => this.stateOf(id) !== 'claimed');
  }

  /** The server time from which a gift can be claimed, if the player stays online. */
  dueTime(giftId: number): number {
    const state = this.scmd_30110Data;
    return state ? state.login_time + thresholdOf(giftId) - state.online_time : Number.POSITIVE_INFINITY;
  }

  stateOf(giftId: number): ClaimState {
    const isClaimed = this.scmd_30110Data?.reward_id_list.some(({ id }) => id === giftId) ?? false;
    return stateOf(this.dueTime(giftId) <= NetMgr.gInst().getTime(), isClaimed);
  }

  getRedStatus(): boolean {
    return this.stateOf(this.nextGift?.id ?? 0) === 'claimable' && this.nextGift !== undefined;
  }

  private giftClaimed(reply: RecvRecord<30111>): void {
    if (!this.scmd_30110Data) return;
    this.scmd_30110Data.reward_id_list.push({ id: reply.ol_gift_id });
    this.changed();
  }

  private changed(): void {
    const next = this.nextGift;
    // Set an alarm instead of relying on a view: the fight tab must get its red dot even while the campaign is closed.
    this.nextDue.set(next && this.dueTime(next.id));
    HangupCtrl.gInst().setHgRedVisible(EHgRedType.online, this.getRedStatus());
    if (!next) this.closeView('createGiftUi');
    this.sendEvent('SCMD_30110');
  }
}
