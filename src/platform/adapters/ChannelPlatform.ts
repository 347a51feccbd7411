/*
 * Logs a player in through a channel's SDK and has the publisher confirm the token. acceptLogin
 * stores the account, checkAuthorInfo posts its token, and checkAuthorSuccess adds the publisher's
 * user id and then asks for the server list. loginData is shared by these steps and may be
 * replaced or cleared between them, so the reply is matched against the account that it was
 * requested for. Separately, the device details trigger the loading of the channel's login art.
 */
import { clock, type Timer } from '#engine';
import type { ProductInfo } from '#framework/global/GlobalCtrl';
import { Http } from '#framework/http/Http';
import { EHPostType } from '#framework/http/HttpConst';
import { EResHttpItemType, EResHttpType } from '#framework/res/NResMgrConst';
import { ResMgr } from '#framework/res/ResMgr';
import { RoleCtrl } from '#framework/role/RoleCtrl';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { LoginCtrl } from '../login/LoginCtrl';
import type { DeviceInfo, LoginMsgData, PayFields } from '../messages';
import { ESubmitType, GL_DEFAULT_PF, QUORIN_MINI_PF } from '../PlatformConst';
import { PlatformMgr } from '../PlatformMgr';
import { ATTEMPTS, clientSeconds, publisherSettings, resolveAddress } from '../web/publisher';
import { CHANNEL_ART, type ChannelResInfo, TOKEN_CHECK_PATH, TOKEN_VALID, type TokenReply } from '../web/replies';
import { parseObject, toBase64 } from '../web/wire';
import { ownLoginArt } from './BasePlatform';
import { PublishedPlatform } from './PublishedPlatform';

/** The channel id to use for a login whose channel id is "0". */
const MAIN_CHANNEL = '200260102';

/**
 * Occasions without an entry, such as selectServer, get the fallback in reportFields.
 */
const REPORT_NAMES: Partial<Record<ESubmitType, string>> = {
  [ESubmitType.createRole]: 'createRole',
  [ESubmitType.login]: 'enterGame',
  [ESubmitType.upgrade]: 'upgrade',
  [ESubmitType.exit]: 'exitGame',
  [ESubmitType.service]: 'kf',
};

/**
 * A platform with the SDK of a distribution channel. The publisher checks the login token of the SDK, and the channel
 * may bring its own login art.
 */
export abstract class ChannelPlatform extends PublishedPlatform {
  /**
   * Stands in until the channel's art arrives, and stays if there is none.
   */
  override art = ownLoginArt();
  override isForceWaitLoginInfo = true;
  protected readonly platformName = GL_DEFAULT_PF;
  protected readonly reportsAs = QUORIN_MINI_PF;
  /** For how many milliseconds an unanswered login keeps a second one from starting. */
  protected abstract readonly loginPatience: number;
  /**
   * Its callback is empty; only whether it is still running matters.
   */
  private pendingLogin: Timer | undefined;

  /**
   * With a patience of 5000, for example, a second call after 2000 ms is dropped, unless a failure
   * or the publisher's reply has cancelled the timer by then.
   */
  override login(): void {
    if (this.pendingLogin?.isRunning) return;
    this.pendingLogin = clock.after(this.loginPatience, () => {});
    super.login();
  }

  switchAccount(): void {
    this.sendMsgToNative({ evtName: 'logout' });
  }

  override quit(): void {
    const report = LoginCtrl.gInst().getSubmitRoleInfo();
    const role = RoleCtrl.gInst().getRoleInfo();
    const live = role && { roleVip: String(role.vip_lev), roleLv: String(role.lev) };
    // The current VIP level and role level override those in the prepared report. Without role
    // info, the spread adds nothing.
    this.submitRoleInfo(ESubmitType.exit, { ...report, ...live });
    super.quit();
  }

  override adjustHairSize(): void {
    this.sendMsgToNative({ evtName: 'hairSize' });
  }

  override switchClientVer(isNormalVer: boolean): void {
    this.sendMsgToNative({ evtName: 'switchClient', isNormalVer });
  }

  override clearDownDir(): void {
    this.sendMsgToNative({ evtName: 'clearDir' });
  }

  override executeDeviceInfo(device: DeviceInfo): void {
    super.executeDeviceInfo(device);
    ResMgr.gInst().loadGameRemoteRes(CHANNEL_ART, EResHttpType.icon, EResHttpItemType.icon, this, (info) =>
      this.recvChannelResInfo(info as ChannelResInfo | undefined),
    );
  }

  protected channelName(channelId: string): string {
    return `qr${channelId}`;
  }

  /**
   * Ends the wait, so that the player can try again at once.
   */
  protected override loginFailed(tip: string): void {
    this.pendingLogin?.cancel();
    super.loginFailed(tip);
  }

  /** Always returns false, because the server list must wait until the publisher has checked the token. */
  protected acceptLogin(message: LoginMsgData): boolean {
    // Unless a subclass overrides channelName, "0" becomes "qr200260102" and "77" becomes "qr77".
    const channelId = this.channelName(String(message.channelId) === '0' ? MAIN_CHANNEL : message.channelId);
    this.loginData = { ...message, channelId, timestamp: 0, token: encodeURIComponent(message.token ?? '') };
    // An account that arrives in the middle of a game must first bring the player back to the
    // login state. The token check waits for that, polled by a tick.
    if (StateMgr.gInst().isCurState(EStateGroup.main)) {
      LoginCtrl.gInst().switchHCloseConnect();
      clock.addTick(this.checkIsLogin, this);
    } else {
      this.checkAuthorInfo();
    }
    return false;
  }

  protected reportFields(type: ESubmitType, createdAt: number): [string, string] {
    return [REPORT_NAMES[type] ?? '', String(createdAt)];
  }

  /**
   * Completes the fields of a payment with the price in fen, and with the text that the SDK passes on to the publisher.
   */
  protected channelPayFields(fields: PayFields, product: ProductInfo): PayFields {
    const server = LoginCtrl.gInst().curSelectServerData;
    const channel = this.loginData?.channelId ?? '';
    // Rounding is needed because 19.99 * 100 gives 1998.9999999999998, which must become 1999.
    const price = Math.round(product.price * 100);
    // The joined text has eleven values without names, so their order carries the meaning. A
    // missing server still fills its two places, which keeps the later ones from shifting.
    const payer = [fields.roleID, server?.platform ?? '', server?.zone_id ?? 0, channel, '0', channel];
    const purchase = [product.id, product.name, product.rechargeType, price, clientSeconds()];
    return { ...fields, price, extension: toBase64([...payer, ...purchase].join('$$')) };
  }

  private checkIsLogin(): void {
    if (!StateMgr.gInst().isCurState(EStateGroup.login)) return;
    // Removes itself before the check, so one login posts its token once.
    clock.removeTick(this.checkIsLogin, this);
    this.checkAuthorInfo();
  }

  private checkAuthorInfo(): void {
    // May be gone by now, since a logout during the wait clears it.
    const account = this.loginData;
    if (!account) {
      this.loginFailed('登录信息缺失，请重新登录');
      return;
    }
    // Picks a host at random: with three hosts, a draw of 0.7 gives floor(2.1) = 2, the third.
    const hosts = publisherSettings().tokenHostGroup?.[PlatformMgr.gInst().id] ?? [];
    Http.gInst().httpPost(
      resolveAddress(hosts[Math.floor(Math.random() * hosts.length)]) + TOKEN_CHECK_PATH,
      ATTEMPTS,
      EHPostType.text,
      JSON.stringify({ userToken: account.token, cps: account.channelId }),
      (text) => this.checkAuthorSuccess(account, text),
      () => this.loginFailed('拉取用户信息失败，请重新登录'),
    );
  }

  private checkAuthorSuccess(account: LoginMsgData, text: string | undefined): void {
    // Any reply ends the wait, even one that is rejected below.
    this.pendingLogin?.cancel();
    const reply = parseObject<TokenReply>(text);
    if (!text) this.loginFailed('用户信息缺失，请重新登录');
    else if (!reply) this.loginFailed('解析用户信息失败，请重新登录');
    else if (Number(reply.error) !== TOKEN_VALID || !reply.msg) this.loginFailed('验证用户信息失败，请重新登录');
    // Ignore the result if the player has logged out, or in as somebody else, while the check was under way.
    else if (account === this.loginData) {
      // Must come before reqGameServer, because the server list's query is built from the uid in
      // loginData.
      this.loginData = { ...account, uid: reply.msg.userId, sign: reply.msg.sign, sdkUid: reply.msg.sdkUserId };
      PlatformMgr.gInst().reqGameServer();
    }
  }

  private recvChannelResInfo(info: ChannelResInfo | undefined): void {
    if (info) {
      ResMgr.gInst().removeGameRemoteRes(CHANNEL_ART, this);
      const { logoName, logoX: x, logoY: y } = info;
      // A position counts only if both coordinates are present; 0 is a valid one.
      const logoPos = x === undefined || y === undefined ? undefined : { x, y };
      if (logoName) this.art = { ...this.art, logoName, isLogoAsync: true, logoPos };
      if (info.isShowTips) this.art.warningInfo = [info.firstTips ?? '', info.secTips ?? ''];
      if (info.bgName) this.art.loginBgName = info.bgName;
    }
    // Cleared even when no info came, or the login background would stay bare. The redraw follows,
    // so that it sees the new state.
    this.isForceWaitLoginInfo = false;
    this.updateLoginBgView();
  }
}
