/*
 * Passes what the player types to LoginCtrl: a tap on the button and a submit in the field both
 * call startLogin with the current text.
 */
import { ViewUiBase } from '#framework/view/ViewUiBase';
import { LoginCtrl } from '../LoginCtrl';
import { skin } from './LoginUi.skin';

/** The login button and, in in-house builds, the account field. */
export class LoginUi extends ViewUiBase.of(skin) {
  override isMainDown = false;

  protected override onCreate(): void {
    const ctrl = LoginCtrl.gInst();
    const { accountInput, loginBtn } = this.parts;
    accountInput.text = ctrl.account;
    this.tap(loginBtn, () => ctrl.startLogin(accountInput.text));
    accountInput.on('submit', () => ctrl.startLogin(accountInput.text));
    // A channel build hides the field, but startLogin still receives its text.
    this.aDEvtLit(ctrl, 'UPDATE_LOGIN_EVT', (isChannelBuild) => {
      accountInput.visible = !isChannelBuild;
    });
  }
}
