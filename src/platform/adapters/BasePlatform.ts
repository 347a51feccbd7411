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
  /** The name of a picture in a sheet or, with `isLogoAsync`, an address. */
  logoName: string;
  isLogoAsync?: boolean;
  logoPos?: { x: number; y: number };
  warningInfo?: readonly string[];
  /** The address of a background that replaces the game's own. */
  loginBgName?: string;
}

export const ownLoginArt = (): LoginArt => ({
  logoName: DEFAULT_LOGO,
  warningInfo: publisherSettings().publicationLines,
});

/**
 * What every platform does, unless its adapter overrides it. Methods whose names begin with `execute` handle answers of
 * the shell.
 */
export abstract class BasePlatform {
  loginData: LoginMsgData | undefined;
  deviceInfo: DeviceInfo | undefined;
  art: LoginArt = { logoName: '' };
  /** While true, the login background stays bare, because the channel's art has not arrived yet. */
  isForceWaitLoginInfo = false;
  isPaying = false;
  /** Whether to pay with the app store's product ids. */
  isMapPay = false;
  guidId = '';
  /** The last part of the version label. */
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

  /** Technical details that are added to a bug report. */
  getAddContent(): string {
    return '';
  }

  pay(_productId: number): void {
    this.isPaying = true;
  }

  /** Handles a successful login. Returns whether the account may ask for the server list now. */
  executePfLogin(message: LoginMsgData): boolean {
    this.loginData = message;
    return true;
  }

  /** Notes the account to which the player has switched in the shell. */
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

  /** Clears the folder for downloaded patches. By default this doesn't ask the shell, and only reports success. */
  clearDownDir(): void {
    this.answerSelf(0, { evtName: 'clearDir', isSuccess: true });
  }

  /** The query string for the server list. */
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

  /**
   * Answers a request in place of the shell. Even if `delay` is 0, the answer comes only after the call that made the
   * request has returned.
   */
  protected answerSelf(delay: number, answer: NativeAnswer): void {
    clock.after(delay, () => PlatformMgr.gInst().platformJaveToTs(JSON.stringify(answer)));
  }
}
