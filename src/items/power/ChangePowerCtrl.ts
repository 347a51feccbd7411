import { CtrlBase, RoleCtrl } from '#framework';
import type { RoleEvents } from '#framework/role/RoleModel';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';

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
    const change = { cur_power: Number(value), last_power: Number(old) };
    // It arrives ahead of the fight or the draw that has brought it, and must not tell how that ends.
    NetMgr.gInst().whenAnswered(() => {
      const main = MainCtrl.gInst();
      if (main.isWatchingFight) main.tellAfterFight(() => this.show(change));
      else this.show(change);
    });
  }

  private show(change: ChangePowerEvents['SHOW_CHANGE_POWER_VIEW'][0]): void {
    this.closeUpView('changePowerUi');
    this.showUpView('changePowerUi');
    this.sendEvent('SHOW_CHANGE_POWER_VIEW', change);
  }
}
