import { CtrlBase, RoleCtrl } from '#framework';
import type { RoleEvents } from '#framework/role/RoleModel';

interface ChangePowerEvents {
  /** The player's power has changed. */
  SHOW_CHANGE_POWER_VIEW: [change: { cur_power: number; last_power: number }];
}

/** Shows every change of the player's fighting power, whatever caused it. */
export class ChangePowerCtrl extends CtrlBase<ChangePowerEvents> {
  override regNetLit(): void {
    const { model } = RoleCtrl.gInst();
    model.off('update_role_attribute', this.attributeChanged, this);
    model.on('update_role_attribute', this.attributeChanged, this);
  }

  private attributeChanged(...[field, value, old]: RoleEvents['update_role_attribute']): void {
    // The first power of a new role is no change.
    if (field !== 'fc' || !old || value === old) return;
    this.closeUpView('changePowerUi');
    this.showUpView('changePowerUi');
    this.sendEvent('SHOW_CHANGE_POWER_VIEW', { cur_power: Number(value), last_power: Number(old) });
  }
}
