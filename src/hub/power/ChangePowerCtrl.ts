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

/** Shows every change of the player's fighting power, whatever caused it. */
export class ChangePowerCtrl extends CtrlBase<ChangePowerEvents> {
  /** What the open notice tells. */
  private told: PowerChange | undefined;

  override regNetLit(): void {
    const { model } = RoleCtrl.gInst();
    model.off('update_role_attribute', this.attributeChanged, this);
    model.on('update_role_attribute', this.attributeChanged, this);
  }

  /** The notice has closed. */
  endNotice(): void {
    this.told = undefined;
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

  /** A change that comes while the last one is still to be told, or being told, is told with it. */
  private show({ last_power, cur_power }: PowerChange): void {
    const change = { last_power: this.told?.last_power ?? last_power, cur_power };
    this.closeUpView('changePowerUi');
    if (change.last_power === cur_power) return;
    this.told = change;
    this.showUpView('changePowerUi');
    this.sendEvent('SHOW_CHANGE_POWER_VIEW', change);
  }
}
