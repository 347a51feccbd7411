import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { activityStatus, CtrlBase, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import type { RecvRecord } from '#net/protocol';
import { HALF_YEAR_ACTIVITY } from './tables';

const RED_DOT_LEVEL = 50;

interface HalfYearEvents {
  /** The half-year gift has arrived, or the player has claimed it. */
  e1: [];
}

/** Controls the half-year gift. */
export class BnqdCtrl extends CtrlBase<HalfYearEvents> {
  gActInfo: RecvRecord<19360> | undefined;

  override regNetLit(): void {
    this.onReply(19360, this.keep);
    this.onAccepted(19361, () => {
      if (this.gActInfo) this.keep({ ...this.gActInfo, reward_status: 1 });
    });
  }

  override reqDataBeforeEnter(): void {
    this.send19360();
    RoleCtrl.gInst().whenLevel(RED_DOT_LEVEL, () => this.updateButton());
  }

  override clearCtrlState(): void {
    this.gActInfo = undefined;
  }

  get redStatus(): boolean {
    return this.gActInfo?.reward_status === 0 && RoleCtrl.gInst().level >= RED_DOT_LEVEL;
  }

  showBnqdUi(): void {
    this.showView('bnqdUi');
  }

  /** Asks for the half-year gift. */
  send19360(): void {
    this.snMsg(19360);
  }

  /** Claims the half-year gift. */
  send19361(): void {
    this.snMsg(19361);
  }

  /**
   * Shows the gift's button in the city while the gift can be claimed. Asks the calendar whether the activity is open:
   * once it is over, the server sends no reply about the gift.
   */
  updateButton(): void {
    const { gActInfo } = this;
    if (!gActInfo) return;
    const isOpen = CalendarCtrl.gInst().getActivityStatus(HALF_YEAR_ACTIVITY) === activityStatus.open;
    const look = { isRed: this.redStatus, until: gActInfo.end_time };
    CityCtrl.gInst().setActivityBtn(EActivityId.halfGift, isOpen && gActInfo.reward_status === 0, look);
  }

  private keep(info: RecvRecord<19360>): void {
    this.gActInfo = info;
    this.updateButton();
    this.sendEvent('e1');
  }
}
