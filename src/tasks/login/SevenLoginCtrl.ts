import { activityStatus, CtrlBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { claimState, stateOf } from '#kit/claim/claimState';
import type { RecvRecord } from '#net/protocol';
import { captionOf, claimedDays, hasDayToClaim, type LoginRewardInfo } from './loginRules';
import { loginDaysOf } from './tables';

interface SevenLoginEvents {
  /** The login rewards have changed. */
  SCMD_30801: [];
  /** The city sign-in has changed. */
  EVT1: [];
}

/** The login rewards of a new player's first seven or eight days, and the city's sign-in, which is a timed activity. */
export class SevenLoginCtrl extends CtrlBase<SevenLoginEvents> {
  /** 1 if the role gets eight days of rewards, 0 for seven. */
  isNew = 0;
  info: LoginRewardInfo | undefined;
  signIn: (LoginRewardInfo & { sTime: number; eTime: number }) | undefined;

  override regNetLit(): void {
    this.onReply(30801, this.keepDays);
    this.onAccepted(30802, this.dayClaimed);
    this.onReply(19180, this.keepSignIn);
    this.onReply(19181, this.refused);
  }

  override reqDataBeforeEnter(): void {
    this.send30801();
  }

  override clearCtrlState(): void {
    this.isNew = 0;
    this.info = this.signIn = undefined;
  }

  openSevenLoginUi(): void {
    this.showView(this.isNew ? 'sevenLoginNewUi' : 'sevenLoginUi');
  }

  /** The reason why the city's sign-in cannot be opened; undefined if it can. */
  get refusal(): string | undefined {
    return this.signIn ? undefined : '活动未开启';
  }

  openQtLgnUi(): void {
    if (!this.turnsAway(this.refusal)) this.showView('qtLoginUi');
  }

  /** Requests the login rewards of the first days. */
  send30801(): void {
    this.snMsg(30801);
  }

  /** Claims the login reward of a day. */
  send30802(day: number): void {
    this.snMsg(30802, { day });
  }

  /** Requests the city's sign-in. */
  re19180(activity_id: number): void {
    this.snMsg(19180, { activity_id });
  }

  /** Claims a day of the city's sign-in. */
  re19181(day: number): void {
    this.snMsg(19181, { day });
  }

  private keepDays({ is_new, day, day_list: claimed }: RecvRecord<30801>): void {
    const isClaimed = (each: number) => claimed.some((row) => row.day === each);
    const days = loginDaysOf(is_new).rows();
    this.isNew = is_new;
    this.info = { day, day_list: days.map((row) => ({ ...row, state: stateOf(row.day <= day, isClaimed(row.day)) })) };
    this.show(this.info, day > days.length);
  }

  private dayClaimed(reply: RecvRecord<30802>): void {
    const row = this.info?.day_list.find(({ day }) => day === reply.day);
    if (row) row.state = 'claimed';
    if (this.info) this.show(this.info, true);
    else this.send30801();
  }

  /**
   * Updates the city's button for the login rewards. If `mayGo` is true, the button disappears once every day has been
   * claimed.
   */
  private show(info: LoginRewardInfo, mayGo: boolean): void {
    const city = CityCtrl.gInst();
    const button = this.isNew ? EActivityId.eightDays : EActivityId.sevenDays;
    city.addAcivityBtn(button);
    city.setActivyBtnDesc(button, captionOf(info, this.isNew));
    city.setAcivityBtnRed(button, hasDayToClaim(info));
    if (mayGo && claimedDays(info) === info.day_list.length) city.delAcivityBtn(button);
    this.sendEvent('SCMD_30801');
  }

  private keepSignIn({ status, day, start_time, end_time, list }: RecvRecord<19180>): void {
    const day_list = list.map((row) => ({ ...row, state: claimState(row.status), award: row.items }));
    day_list.sort((a, b) => a.day - b.day);
    const info = status === activityStatus.open ? { day, day_list, sTime: start_time, eTime: end_time } : undefined;
    const stays = info !== undefined && claimedDays(info) < list.length;
    this.signIn = info;
    CityCtrl.gInst().setActivityBtn(EActivityId.cityQd, stays, { isRed: stays && hasDayToClaim(info) });
    if (info) this.sendEvent('EVT1');
  }
}
