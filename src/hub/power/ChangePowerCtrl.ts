import { CtrlBase, RoleCtrl } from '#framework';
import type { RoleEvents } from '#framework/role/RoleModel';
import { NetMgr } from '#net/NetMgr';
import { MainCtrl } from '../main/MainCtrl';

interface PowerChange {
  cur_power: number;
  last_power: number;
}

interface ChangePowerEvents {
  /** The player's power has changed. */
  SHOW_CHANGE_POWER_VIEW: [change: PowerChange];
}

/** Shows a notice whenever the player's power changes, whatever the cause. */
export class ChangePowerCtrl extends CtrlBase<ChangePowerEvents> {
  /** The change of power that the open notice shows. */
  private told: PowerChange | undefined;

  override regNetLit(): void {
    const { model } = RoleCtrl.gInst();
    model.off('update_role_attribute', this.attributeChanged, this);
    model.on('update_role_attribute', this.attributeChanged, this);
  }

  /**
   * Forgets the power change that the notice has shown, so that the next notice doesn't include it. Call this when the
   * notice has closed.
   */
  endNotice(): void {
    this.told = undefined;
  }

  private attributeChanged(...[field, value, old]: RoleEvents['update_role_attribute']): void {
    // Ignore the first power of a new role, since it is not a change.
    if (field !== 'fc' || !old || value === old) return;
    const change = { cur_power: Number(value), last_power: Number(old) };
    // Wait for the pending replies. The new power arrives before the record of the fight or draw that caused it, and
    // must not give away the outcome.
    NetMgr.gInst().whenAnswered(() => {
      const main = MainCtrl.gInst();
      if (main.isWatchingFight) main.tellAfterFight(() => this.show(change));
      else this.show(change);
    });
  }

  /** Shows a power change. If the last notice is still open or waiting, one notice shows both changes together. */
  private show({ last_power, cur_power }: PowerChange): void {
    const change = { last_power: this.told?.last_power ?? last_power, cur_power };
    this.closeUpView('changePowerUi');
    if (change.last_power === cur_power) return;
    this.told = change;
    this.showUpView('changePowerUi');
    this.sendEvent('SHOW_CHANGE_POWER_VIEW', change);
  }
}
