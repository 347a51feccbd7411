import { ViewUiBase } from '#framework/view/ViewUiBase';
import { LoginCtrl } from '../LoginCtrl';
import { skin } from './DisconnectUi.skin';

/** Shown when reconnecting has failed. The player can try again or go back to the login screen. */
export class DisconnectUi extends ViewUiBase.of(skin) {
  protected override onCreate(): void {
    const ctrl = LoginCtrl.gInst();
    this.popup({ modal: true });
    this.tap(this.parts.loginBtn, () => ctrl.reconnection.reconnectServer());
    this.tap(this.parts.closeBtn, () => ctrl.backToLogin());
  }
}
