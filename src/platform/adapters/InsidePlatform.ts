import { LoginCtrl } from '../login/LoginCtrl';
import { BasePlatform, ownLoginArt } from './BasePlatform';

/** The platform of in-house builds. They have no account SDK, so the account is the one typed on the login screen. */
export class InsidePlatform extends BasePlatform {
  override art = ownLoginArt();

  login(): void {
    this.answerSelf(30, { evtName: 'login', uid: LoginCtrl.gInst().account, channelId: '', sign: '' });
  }

  switchAccount(): void {
    this.answerSelf(30, { evtName: 'outSwitch' });
  }

  override adjustHairSize(): void {
    this.answerSelf(16, { evtName: 'hairSize', height: 0, isNormal: true });
  }

  override reqDeviceInfo(): void {
    this.updateLoginBgView();
  }
}
