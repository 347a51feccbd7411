import { bridge, host, storage } from '#engine';
import { AlertCtrl } from '#framework/alert/AlertCtrl';
import { GameConfig } from '#framework/config/GameConfig';
import { VersionController } from '#framework/config/VersionController';
import { CtrlBase } from '#framework/core/CtrlBase';
import { callCtrlGroup } from '#framework/core/ctrlGroups';
import { GlobalCtrl } from '#framework/global/GlobalCtrl';
import { featuresPort } from '#framework/ports';
import { RoleCtrl } from '#framework/role/RoleCtrl';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { timeLayout } from '#framework/util/timeText';
import { ViewMgr } from '#framework/view/ViewMgr';
import { NetMgr } from '#net/NetMgr';
import { NNetConst } from '#net/NNetConst';
import type { int64, NetEvent } from '#net/protocol';
import type { LoginArt } from '../adapters/BasePlatform';
import type { PayRoleInfo, RoleReportInfo } from '../messages';
import { ESubmitType, EVtNewStep, VT_TEST_CHANNEL_ID } from '../PlatformConst';
import { PlatformMgr } from '../PlatformMgr';
import { publisherPort } from '../ports';
import { ESwitchType } from '../update/UpdateConst';
import { UpdateCtrl } from '../update/UpdateCtrl';
import { clientSeconds, payHostOf } from '../web/publisher';
import { CHANNEL_PAY_PATH, type ServerEntry, type ServerListData } from '../web/replies';
import { accountProblem } from './accountProblem';
import type { LoginEvents } from './LoginConst';
import { LoginModel } from './LoginModel';
import { Notices } from './Notices';
import { Reconnection } from './Reconnection';
import { ServerChoice } from './ServerChoice';
import { isMaintained } from './serverRules';

/** The account's role on the chosen server, as it was at the login. */
interface LoginRoleData {
  id: int64;
  name: string;
  level: number;
  /** When the role was created, in Unix seconds. */
  time: number;
}

const SUCCESS = NNetConst.errorCode.success;
const ACCOUNT_KEY = 'lastAccount';
const NAME_ATTEMPTS = 4;
const LOGIN_FAILED = '登陆服务器失败，请重新登陆';
const RESTART_HINT = '需要重启加载资源,重启时间大概5秒钟，可自行手动重启';

const isState = (state: EStateGroup) => StateMgr.gInst().isCurState(state);

/** Brings the player from the login screen into the game, and looks after the connection from then on. */
export class LoginCtrl extends CtrlBase<LoginEvents> {
  override readonly model = new LoginModel();
  readonly servers = new ServerChoice(this);
  readonly notices = new Notices(this);
  readonly reconnection = new Reconnection();
  /** The in-house account, as last typed. */
  account = storage.get(ACCOUNT_KEY) ?? '';
  /** Whether the player agrees to the channel's policies. */
  poyIsSlt = true;
  private role: LoginRoleData | undefined;
  /** True from the tap on the start button until the reply to the login. */
  private isLoginServer = false;
  /** True if the start button was tapped before the server list arrived. The login then begins when it arrives. */
  private startsWithList = false;
  /** True when the connection ends on purpose (a kick, a refusal, a logout), so that its end starts no reconnect. */
  private isCloseExpected = false;
  private namesTried = 0;

  constructor() {
    super();
    const net = NetMgr.gInst();
    net.setIsWss(PlatformMgr.gInst().isNeedWss());
    net.on('socketconnected', this.recvServerConnect, this);
    net.on('socketError', this.loginBrokeOff, this);
    net.on('socketclose', this.recvSocketClosed, this);
  }

  override regNetLit(): void {
    this.aNetLit(10000, this.recvLoginServer);
    this.aNetLit(10004, this.recvCreateRole);
    this.aNetLit(10006, this.recvEnterGame);
    this.aNetLit(10007, this.recvReEnterGame);
    this.aNetLit(12021, this.recvLogout);
  }

  get curSelectServerData(): ServerEntry | undefined {
    return this.servers.selected;
  }

  getRandomName(sex: number): string {
    return this.model.getRandomNamedNodeMap(sex);
  }

  /**
   * What the platform is told about the role, as it was at the login. Each call returns a new record, which the caller
   * can complete with current values.
   */
  getSubmitRoleInfo(): RoleReportInfo {
    const { role, curSelectServerData: server } = this;
    return {
      serverId: String(server?.zone_id ?? ''),
      serverName: server?.zone_name ?? '',
      roleId: role?.id.dataStr ?? '',
      roleName: role?.name ?? '',
      roleLv: String(role?.level ?? ''),
      roleCreateTime: role?.time ?? 0,
      roleVip: '',
    };
  }

  getPayRoleInfo(): PayRoleInfo | undefined {
    const server = this.curSelectServerData;
    if (!server || !this.role) return undefined;
    const { serverId, serverName, roleId } = this.getSubmitRoleInfo();
    const role = RoleCtrl.gInst().getRoleInfo();
    const live = role && { roleName: role.name, roleLv: role.lev, roleVip: String(role.vip_lev) };
    return { serverId, serverName, roleId, payUrl: `https://${payHostOf(server)}${CHANNEL_PAY_PATH}`, ...live };
  }

  // The login screens

  showLoginBgUi(): void {
    if (ViewMgr.gInst().viewIsVisible('loginBgUi')) return;
    const platform = PlatformMgr.gInst();
    this.showView('loginBgUi');
    this.sendEvent('BR', `版本号：${VersionController.gInst().curVer}.${platform.brEx}`);
    const isArtToCome = platform.isOutside() && (platform.isForceWaitLoginInfo || !platform.channelId);
    if (!isArtToCome) this.showLoginArt(platform.loginArt);
  }

  showLoginArt(art: LoginArt): void {
    if (art.warningInfo) this.sendEvent('UPDATE_LOGIN_WARING_EVT', art.warningInfo);
    this.sendEvent('UPDATE_LOGO_EVT', art.logoName, art.isLogoAsync ?? false, art.logoPos);
    this.sendEvent('UPDATE_LOGIN_BG_EVT', art.loginBgName);
  }

  showLoginUi(): void {
    this.showLoginBgUi();
    this.showView('loginUi');
    this.sendEvent('UPDATE_LOGIN_EVT', PlatformMgr.gInst().isOutside());
  }

  startLogin(account: string): void {
    const platform = PlatformMgr.gInst();
    if (!platform.isOutside()) {
      // Refuse a bad account name here. The server would refuse it later, and there is no way back from the choice of a
      // server.
      const typed = account.trim();
      const problem = typed ? accountProblem(typed) : '请输入账号';
      if (problem) {
        this.showTips(problem);
        return;
      }
      this.account = typed;
      storage.set(ACCOUNT_KEY, this.account);
    }
    platform.login();
  }

  showSelectUi(): void {
    this.closeView('loginUi');
    this.showSelectView();
  }

  showSelectView(): void {
    const hasPolicy = this.model.isHavePoy(PlatformMgr.gInst().channelId);
    this.showView('selectServerUi');
    this.sendEvent('POYVIS', hasPolicy);
    if (hasPolicy) this.sendEvent('POYSLT', this.poyIsSlt);
  }

  /** Opens the channel's service agreement or, if `isService` is false, its privacy policy. */
  jumpPoy(isService: boolean): void {
    const platform = PlatformMgr.gInst();
    platform.openUrl(this.model.getPoyUrl(platform.channelId, isService));
  }

  updateServerListData(message: ServerListData | undefined): void {
    if (!message) return;
    this.servers.update(message);
    const isDue = this.startsWithList && ViewMgr.gInst().viewIsVisible('selectServerUi');
    this.startsWithList = false;
    if (isDue && this.servers.selected) this.connectServer();
  }

  clearServerList(): void {
    this.servers.clear();
    this.startsWithList = false;
  }

  // Connecting and entering

  connectServer(): void {
    const { selected: server, isWhiteAccount } = this.servers;
    const opensAt = Number(server?.open_time);
    if (!this.poyIsSlt) this.showTips('请先阅读下方用户政策并确认同意');
    else if (!server) {
      // Ask for the server list again, in case it could not be loaded. If it is already on its way, this does nothing.
      this.startsWithList = true;
      PlatformMgr.gInst().requestServerList();
      this.showTips('正在加载服务器');
    } else if (clientSeconds() < opensAt && !isWhiteAccount) {
      this.showTips(`服务器暂未开放，${timeLayout(opensAt)} 准时开服`);
    } else if (isMaintained(server) && !isWhiteAccount) this.notices.showGgUi();
    else if (this.isLoginServer) this.showTips('正在登录服务器');
    else {
      const branch = UpdateCtrl.gInst().getSwitchType(server.platform, server.zone_id);
      if (branch === ESwitchType.none) void this.openConnection(server);
      else this.checkSwitchClient(branch === ESwitchType.normal, server);
    }
  }

  checkIsCreateRole(): void {
    this.namesTried = 0;
    if (this.role) this.reqEnterGame(this.role);
    else this.autoCreateRole();
  }

  /** Ends the connection, whatever is going on, and shows the login screen. */
  backToLogin(): void {
    this.isCloseExpected = true;
    this.markLogin(false);
    this.reconnection.end();
    NetMgr.gInst().resetSocket();
    StateMgr.gInst().setState(EStateGroup.login);
  }

  /** Returns to the login screen. Called when the platform has switched the account or logged it out. */
  switchHCloseConnect(): void {
    this.backToLogin();
  }

  private checkSwitchClient(toNormal: boolean, server: ServerEntry): void {
    AlertCtrl.gInst().showAlert({
      str: (toNormal ? '从先锋服切换回正式服' : `[${server.zone_name}]为先锋服，与其他服务器相互切换`) + RESTART_HINT,
      rightName: '确定',
      leftName: '取消',
      isEmptyClose: true,
      backFun: () => PlatformMgr.gInst().switchClientVer(toNormal),
    });
  }

  private async openConnection(server: ServerEntry): Promise<void> {
    this.markLogin(true);
    await featuresPort.ready();
    // Stop if the platform has logged the account out in the meantime.
    if (!this.isLoginServer) return;
    const net = NetMgr.gInst();
    const page = host.address;
    if (server.ip) net.setServerIpAndPort(server.ip, Number.parseInt(String(server.port2), 10));
    else net.setServerIpAndPort(page.hostname, Number(page.port) || (page.protocol === 'https:' ? 443 : 80));
    net.connectServer();
    PlatformMgr.gInst().uploadNewPlayerGuide(EVtNewStep.selectSercer);
  }

  /**
   * The account that logs in: the platform's in a channel's build, or the one that the player typed in an in-house
   * build.
   */
  private credentials() {
    const platform = PlatformMgr.gInst();
    const data = platform.isOutside() ? platform.getPlatformLoginData() : undefined;
    return {
      account: String(data?.uid ?? this.account),
      tstamp: data ? Number(data.timestamp ?? 0) : clientSeconds(),
      ticket: data?.token ?? '',
      channel_reg: String(data?.channelId ?? VT_TEST_CHANNEL_ID),
      sign: data?.sign ?? '',
    };
  }

  private get zone(): { platform: string; id: number } {
    return { platform: this.curSelectServerData?.platform ?? '', id: Number(this.curSelectServerData?.zone_id) };
  }

  private recvServerConnect(): void {
    this.isCloseExpected = false;
    this.snMsg(10000, {
      ...this.credentials(),
      pf: this.zone.platform,
      zoneid: this.zone.id,
      dispense: '',
      device_id: PlatformMgr.gInst().deviceId,
      device_type: 1,
      cli_ver: GlobalCtrl.gInst().baseClientVer,
    });
    if (!this.reconnection.isReconnecting) callCtrlGroup('regNetLit');
  }

  private loginBrokeOff(): void {
    if (this.isLoginServer) this.showTips('登录服务器失败');
    this.markLogin(false);
  }

  /**
   * Notes whether a login is under way. The start button shows it at once, because on a slow line a login takes
   * seconds.
   */
  private markLogin(isUnderWay: boolean): void {
    this.isLoginServer = isUnderWay;
    this.sendEvent('loggingIn', isUnderWay);
  }

  private recvSocketClosed(): void {
    // The player also counts as logged in when the next state is about to begin, because the connection may end in the
    // same frame that brings the login reply.
    const isLoggedIn = !isState(EStateGroup.login) || StateMgr.gInst().isNextState(EStateGroup.load);
    if (this.isLoginServer) this.loginBrokeOff();
    else if (!this.isCloseExpected && isLoggedIn) this.reconnection.connectionLost();
  }

  private recvLoginServer({ netData: reply }: NetEvent<10000>): void {
    this.markLogin(false);
    if (reply?.code !== SUCCESS) {
      this.showTips(reply?.msg || LOGIN_FAILED);
      this.isCloseExpected = true;
      this.reconnection.finishReconnect();
      NetMgr.gInst().closeSocket();
      return;
    }
    if (reply.version > GameConfig.forceVer) {
      this.isCloseExpected = true;
      // End the outage, too. Otherwise the offer to reconnect would soon cover the alert.
      this.reconnection.end();
      NetMgr.gInst().closeSocket();
      AlertCtrl.gInst().insist('有新版本需要更新，请您退出游戏，重新打开!', () => PlatformMgr.gInst().shutDownGame());
      return;
    }
    const [role] = reply.roles;
    this.role = role && { id: role.rid, name: role.name, level: role.lev, time: role.reg_time };
    if (this.reconnection.isReconnecting && isState(EStateGroup.main)) {
      this.checkIsCreateRole();
    } else {
      this.reconnection.end();
      StateMgr.gInst().setState(EStateGroup.load);
    }
    PlatformMgr.gInst().submitRoleInfo(ESubmitType.login, this.getSubmitRoleInfo());
  }

  private autoCreateRole(): void {
    const platform = PlatformMgr.gInst();
    const sdkuid = String(platform.getPlatformLoginData()?.sdkUid ?? '');
    const { platform: reg_pf, id: zone_id } = this.zone;
    this.namesTried++;
    this.sendEvent('creatingRole');
    this.snMsg(10004, { realm: 0, career: 0, sex: 0, name: this.getRandomName(1), reg_pf, zone_id, sdkuid });
    platform.uploadNewPlayerGuide(EVtNewStep.createRole);
  }

  private recvCreateRole({ netData: reply }: NetEvent<10004>): void {
    if (reply?.code !== SUCCESS) {
      this.showTips(reply?.msg || LOGIN_FAILED);
      if (this.namesTried < NAME_ATTEMPTS) this.autoCreateRole();
      else this.backToLogin();
      return;
    }
    this.role = { id: reply.id, name: reply.name, level: reply.lev, time: reply.time };
    this.reqEnterGame(this.role);
    PlatformMgr.gInst().submitRoleInfo(ESubmitType.createRole, this.getSubmitRoleInfo());
  }

  private reqEnterGame(role: LoginRoleData): void {
    const { tstamp: time, ticket } = this.credentials();
    const resumes = this.reconnection.isReconnecting && isState(EStateGroup.main);
    this.snMsg(resumes ? 10007 : 10006, { rid: role.id, time, ticket, currentpf: this.zone.platform });
  }

  private recvEnterGame({ netData: reply }: NetEvent<10006>): void {
    if (reply?.code !== SUCCESS) {
      this.showTips(reply?.msg || LOGIN_FAILED);
      this.backToLogin();
      return;
    }
    NetMgr.gInst().setTime(reply.timestamp);
    // Wait for the role's record. Without it the city would show no player, and everything would be locked.
    const roles = RoleCtrl.gInst();
    roles.forgetWaits();
    roles.whenLevel(0, () => this.enterMain());
  }

  private enterMain(): void {
    StateMgr.gInst().setState(EStateGroup.main);
    this.reconnection.prepare();
    publisherPort.backScsmData();
    this.notices.reqGg();
  }

  // Losing the connection

  private recvReEnterGame({ netData: reply }: NetEvent<10007>): void {
    if (reply?.code !== SUCCESS) {
      this.reconnection.finishReconnect();
      this.reconnection.showDisconnect();
      NetMgr.gInst().closeSocket();
      return;
    }
    NetMgr.gInst().setTime(reply.timestamp);
    this.reconnection.catchUp();
  }

  private recvLogout({ netData: kick }: NetEvent<12021>): void {
    this.isCloseExpected = true;
    this.reconnection.end();
    // Without a shell, the page can't quit. Return to the login screen instead, or the player would stay in a game that
    // has no connection.
    const quits = kick?.type === 0 && bridge.hasShell;
    AlertCtrl.gInst().insist(kick?.code || '您的账号已在其他设备登录，请检查账号安全性！', () =>
      quits ? PlatformMgr.gInst().shutDownGame() : this.backToLogin(),
    );
  }
}
