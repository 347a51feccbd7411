import { bridge, clock } from '#engine';
import { AlertCtrl } from '#framework/alert/AlertCtrl';
import { LoginCtrl } from '../login/LoginCtrl';
import type { DeviceInfo, LoginMsgData, NativeAnswer, NativeRequest, RoleReportInfo } from '../messages';
import { DEFAULT_LOGO, type ESubmitType, type EVtNewStep } from '../PlatformConst';
import { PlatformMgr } from '../PlatformMgr';
import type { PatchItem } from '../update/patchRules';
import { publisherSettings } from '../web/publisher';
import { ACCOUNT_SUFFIX, serverListSign } from '../web/signs';
import { query } from '../web/wire';

/** What the login background shows for a platform. */
export interface LoginArt {
  /** The name of a sheet picture, or with `isLogoAsync` an address. */
  logoName: string;
  isLogoAsync?: boolean;
  logoPos?: { x: number; y: number };
  warningInfo?: readonly string[];
  /** The address of a background in place of the game's own. */
  loginBgName?: string;
}

export const ownLoginArt = (): LoginArt => ({
  logoName: DEFAULT_LOGO,
  warningInfo: publisherSettings().publicationLines,
});

/** What every platform does unless its adapter says otherwise. The `execute` operations take the shell's answers. */
export abstract class BasePlatform {
  loginData: LoginMsgData | undefined;
  deviceInfo: DeviceInfo | undefined;
  art: LoginArt = { logoName: '' };
  /** The login background stays bare until the channel's art has arrived. */
  isForceWaitLoginInfo = false;
  isPaying = false;
  /** Pay with the store's product ids. */
  isMapPay = false;
  guidId = '';
  /** Ends the version label. */
  readonly brEx: string = '00';

  abstract login(): void;
  abstract switchAccount(): void;
  quit(): void {}
  submitRoleInfo(_type: ESubmitType, _info: RoleReportInfo): void {}
  activeDevice(): void {}
  executeActiveDevice(_device: DeviceInfo): void {}
  uploadNewPlayerGuide(_step: EVtNewStep): void {}
  adjustHairSize(): void {}
  switchClientVer(_isNormal: boolean): void {}
  resetLoginRes(): void {}
  reqBagInfo(): void {}

  /** Goes with a bug report. */
  getAddContent(): string {
    return '';
  }

  pay(_productId: number): void {
    this.isPaying = true;
  }

  /** True when the account is ready for the server list. */
  executePfLogin(message: LoginMsgData): boolean {
    this.loginData = message;
    return true;
  }

  /** Another account was chosen in the shell. */
  executePfSwitch(message: LoginMsgData): void {
    this.loginData = message;
  }

  resetLoginMsgData(): void {
    this.loginData = undefined;
    this.guidId = '';
  }

  reqDeviceInfo(): void {
    this.sendMsgToNative({ evtName: 'deviceInfo' });
  }

  executeDeviceInfo(device: DeviceInfo): void {
    this.deviceInfo = device;
  }

  executePfQuit(): void {
    const backFun = () => this.gameToQuit();
    AlertCtrl.gInst().showAlert({ str: '确认退出当前游戏！', leftName: '取 消', rightName: '退 出', backFun });
  }

  gameToQuit(): void {
    this.sendMsgToNative({ evtName: 'gameQuit' });
  }

  updatePatch(updateInfo: PatchItem[], patchUrl: string): void {
    this.sendMsgToNative({ evtName: 'updateZip', updateInfo, patchUrl });
  }

  /** A shell that is never asked would never answer, so the directory counts as cleared. */
  clearDownDir(): void {
    this.answerSelf(0, { evtName: 'clearDir', isSuccess: true });
  }

  /** The query of the server-list request. */
  getLoginParams(): string {
    if (!this.loginData) return '';
    const { uid, channelId } = this.loginData;
    const now = String(Math.floor(clock.date()));
    const sign = serverListSign(channelId, now, uid, publisherSettings().gameKey ?? '');
    return query({ account: uid + this.accountSuffix, channelId, date_time: now, sign });
  }

  sendMsgToNative(message: NativeRequest): void {
    bridge.call('callNative', JSON.stringify(message));
  }

  protected get accountSuffix(): string {
    return ACCOUNT_SUFFIX;
  }

  protected updateLoginBgView(): void {
    LoginCtrl.gInst().showLoginArt(this.art);
  }

  /** Plays the shell's part, after the call that asked has returned. */
  protected answerSelf(delay: number, answer: NativeAnswer): void {
    clock.after(delay, () => PlatformMgr.gInst().platformJaveToTs(JSON.stringify(answer)));
  }
}
