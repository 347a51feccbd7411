import { bridge, clock, host, storage } from '#engine';
import { report } from '#engine/report';
import { GameConfig } from '#framework/config/GameConfig';
import { Singleton } from '#framework/core/Singleton';
import { GlobalCtrl } from '#framework/global/GlobalCtrl';
import { LoadCtrl } from '#framework/state/LoadCtrl';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { BasePlatform, LoginArt } from './adapters/BasePlatform';
import { LoginCtrl } from './login/LoginCtrl';
import type { LoginMsgData, NativeAnswer, RoleReportInfo } from './messages';
import * as PlatformConst from './PlatformConst';
import type { PatchItem } from './update/patchRules';
import { UpdateCtrl } from './update/UpdateCtrl';
import { Directory } from './web/Directory';
import { publisherSettings, resolveAddress } from './web/publisher';
import { isWebAddress, parseObject } from './web/wire';

const { NONE_PF, INSIDE_PF, OUTSIDE_PF } = PlatformConst;

/** How long a channel's build waits for the native shell before it tells the player that there is none. */
const SHELL_PATIENCE_MS = 3000;

/**
 * The only way to the native shell and the publisher's services. It needs the dynamic configuration, so don't use it
 * before the resource group "preload" has loaded. Without an adapter, there is no login, payment or report.
 */
export class PlatformMgr extends Singleton {
  /** Adapter classes by platform id. The entry in `src/app/` sets them, because the adapters import this class. */
  static adapters: ReadonlyMap<string, new () => BasePlatform> = new Map();

  readonly id = GameConfig.gInst().getDynamicValue('platformEx') || NONE_PF;
  /** Whether this is the normal branch of the client, not the one for pioneer servers. */
  isNormalVersion = true;
  private readonly adapter: BasePlatform | undefined;
  private readonly directory = new Directory(this);
  private hasStarted = false;

  constructor() {
    super();
    const Adapter = PlatformMgr.adapters.get(this.id);
    this.adapter = Adapter && new Adapter();
    bridge.on('callTs', (text) => this.platformJaveToTs(text));
  }

  /** True on a channel's platform, false in-house. */
  isOutside(): boolean {
    return ![NONE_PF, INSIDE_PF, OUTSIDE_PF].includes(this.id);
  }

  isNeedWss(): boolean {
    return ![NONE_PF, INSIDE_PF].includes(this.id);
  }

  get deviceId(): string {
    return this.adapter?.deviceInfo?.deviceNum ?? '';
  }

  get channelId(): string {
    return this.adapter?.deviceInfo?.channelId ?? '';
  }

  get channelGuidId(): string {
    return this.adapter?.guidId ?? '';
  }

  /** The last part of the version label. */
  get brEx(): string {
    return this.adapter?.brEx ?? '';
  }

  get loginArt(): LoginArt {
    return this.adapter?.art ?? { logoName: '' };
  }

  get isForceWaitLoginInfo(): boolean {
    return this.adapter?.isForceWaitLoginInfo ?? false;
  }

  set isMapPay(isMapPay: boolean) {
    if (this.adapter) this.adapter.isMapPay = isMapPay;
  }

  getPlatformLoginData(): LoginMsgData | undefined {
    return this.adapter?.loginData;
  }

  /** Technical details that are added to a bug report. */
  getAddContent(): string {
    return this.adapter?.getAddContent() ?? '';
  }

  /**
   * Asks the shell for details of the device, and for the height of the screen's notch. When the answer about the notch
   * arrives, the game leaves its start state. An app may bring its shell late, so a channel's build keeps asking. In a
   * browser there never is a shell.
   */
  start(): void {
    this.reqDeviceInfo();
    this.adjustHairSize();
    if (!this.isOutside() || bridge.hasShell) return;
    clock.after(SHELL_PATIENCE_MS, () => {
      if (!bridge.hasShell) host.explainLoading('未找到渠道应用，请在应用内打开游戏');
      this.start();
    });
  }

  reqDeviceInfo(): void {
    this.adapter?.reqDeviceInfo();
  }

  /** Asks for the height of the screen's notch. When the answer arrives, the game leaves its start state. */
  adjustHairSize(): void {
    if (this.adapter) this.adapter.adjustHairSize();
    else this.finishStart(0, true);
  }

  activeDevice(): void {
    if (!storage.get(PlatformConst.ACTIVATED_KEY)) this.adapter?.activeDevice();
  }

  login(): void {
    this.adapter?.login();
  }

  switchAccount(): void {
    this.adapter?.switchAccount();
  }

  /** Makes the platform's SDK ask the player whether to leave the game. */
  quit(): void {
    this.adapter?.quit();
  }

  /** Quits the app. A browser's page can't quit, so it is loaded again. */
  shutDownGame(): void {
    if (bridge.hasShell) this.adapter?.gameToQuit();
    else host.reload();
  }

  pay(productId: number): void {
    if (!this.adapter?.isPaying) this.adapter?.pay(productId);
  }

  submitRoleInfo(type: PlatformConst.ESubmitType, info: RoleReportInfo): void {
    this.adapter?.submitRoleInfo(type, info);
  }

  uploadNewPlayerGuide(step: PlatformConst.EVtNewStep): void {
    this.adapter?.uploadNewPlayerGuide(step);
  }

  submitOtherInfo(itemName: string, content?: string): void {
    if (itemName) this.adapter?.sendMsgToNative({ evtName: 'otherInfo', itemName, content: content || undefined });
  }

  /** Opens a web page. Ignores any other kind of address, since addresses come from mail and tables. */
  openUrl(url: string): void {
    if (!isWebAddress(url)) return;
    if (bridge.hasShell) this.submitOtherInfo('openUrl', url);
    else host.open(url);
  }

  copyText(text: string): void {
    if (!text) return;
    if (bridge.hasShell) this.submitOtherInfo('clipText', text);
    else host.copy(text, (isDone) => ViewMgr.gInst().showTips(isDone ? '已复制' : '浏览器不允许复制'));
  }

  /** Asks for the channel's share link. */
  reqBagInfo(): void {
    this.adapter?.reqBagInfo();
  }

  resetLoginRes(): void {
    this.adapter?.resetLoginRes();
  }

  /** Lets the player choose a server. Called when the platform has accepted the login. */
  reqGameServer(): void {
    this.requestServerList();
    LoginCtrl.gInst().showSelectUi();
    this.uploadNewPlayerGuide(PlatformConst.EVtNewStep.showServer);
  }

  requestServerList(): void {
    this.directory.requestServerList(this.adapter?.getLoginParams() ?? '');
  }

  reqNoticeContent(serverHost: string | undefined): void {
    this.directory.reqNoticeContent(serverHost);
  }

  /** The address below which all patches lie. Empty on a platform without hot update. */
  getPatchUrl(): string {
    return this.adapter ? resolveAddress(publisherSettings().patchUrlGroup?.[this.id]) : '';
  }

  getPatchInfoUrl(): string {
    return this.getPatchUrl() && `${this.getPatchUrl()}ver.php?${Math.floor(clock.date())}`;
  }

  getPatchVerInfoUrl(version: string, time: string): string {
    return this.getPatchUrl() && `${this.getPatchUrl()}${version}/${time}/patch-version.manifest`;
  }

  updatePatch(patches: PatchItem[]): void {
    this.adapter?.updatePatch(patches, this.getPatchUrl());
  }

  switchClientVer(isNormal: boolean): void {
    this.adapter?.switchClientVer(isNormal);
  }

  clearDownDir(): void {
    this.adapter?.clearDownDir();
  }

  /** Handles a message from the native shell. */
  platformJaveToTs(text: string): void {
    if (!this.adapter || !text) return;
    const message = parseObject<NativeAnswer>(text);
    // Keep the text out of the report, since it may contain a login token.
    if (message) this.dispatch(this.adapter, message);
    else report('The native shell sent a message that is not JSON');
  }

  private dispatch(adapter: BasePlatform, message: NativeAnswer): void {
    switch (message.evtName) {
      case 'login':
        if (adapter.executePfLogin(message)) this.reqGameServer();
        break;
      case 'switchAccount':
        adapter.executePfSwitch(message);
        LoginCtrl.gInst().switchHCloseConnect();
        break;
      case 'outSwitch':
      case 'logout':
        adapter.resetLoginMsgData();
        LoginCtrl.gInst().switchHCloseConnect();
        break;
      case 'quit':
        adapter.executePfQuit();
        break;
      case 'homeBack':
        this.quit();
        break;
      case 'pay':
        adapter.isPaying = false;
        break;
      case 'activeDevice':
        adapter.executeActiveDevice(message);
        break;
      case 'deviceInfo':
        adapter.executeDeviceInfo(message);
        break;
      case 'hairSize':
        this.finishStart(message.height ?? 0, message.isNormal ?? true);
        break;
      case 'updateZip':
        UpdateCtrl.gInst().exeUpdateEvent(Number(message.code), message.params);
        break;
      case 'switchClient':
        GlobalCtrl.gInst().flushGame();
        break;
      case 'clearDir':
        UpdateCtrl.gInst().recvClearResult(message.isSuccess, message.isReload);
        break;
      case 'sendGuid':
        adapter.guidId = message.guidId;
        break;
    }
  }

  /** Ends the start state, but only once: a second answer would throw a running game back to the login screen. */
  private finishStart(notchHeight: number, isNormal: boolean): void {
    this.isNormalVersion = isNormal;
    if (this.hasStarted) return;
    this.hasStarted = true;
    LoadCtrl.gInst().finishLoadGameRes(notchHeight);
  }
}
