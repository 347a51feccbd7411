import { clock } from '#engine';
import { AlertCtrl } from '#framework/alert/AlertCtrl';
import { CtrlBase } from '#framework/core/CtrlBase';
import { GlobalCtrl } from '#framework/global/GlobalCtrl';
import { EResHttpItemType, EResHttpType } from '#framework/res/NResMgrConst';
import { ResMgr } from '#framework/res/ResMgr';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { PlatformMgr } from '../PlatformMgr';
import { get } from '../web/publisher';
import { isTamperProof, parseObject } from '../web/wire';
import { installed } from './installedVersions';
import { PatchDownload } from './PatchDownload';
import {
  type Branch,
  isPioneerServer,
  type PatchChain,
  type PatchInfo,
  planPatches,
  type VersionManifest,
} from './patchRules';
import { ESwitchType, type UpdateEvents, VERSION_MANIFEST } from './UpdateConst';

const goToLogin = () => StateMgr.gInst().setState(EStateGroup.login);

/** Whether the current channel is on one of the lists in the patch information. Undefined if there is no such list. */
const isListed = (channels: unknown): boolean | undefined =>
  Array.isArray(channels) ? channels.map(String).includes(PlatformMgr.gInst().channelId) : undefined;

/** The hot update of the native client: finds the patches that the device lacks and has the shell install them. */
export class UpdateCtrl extends CtrlBase<UpdateEvents> {
  private info: PatchInfo | undefined;
  private download: PatchDownload | undefined;

  /** Whether the settings offer the online customer service. */
  get isShowKf(): boolean {
    return !isListed(this.info?.kfb_channelids);
  }

  /** Whether the settings also show the contact lines of the customer service. */
  get isAllKf(): boolean {
    return !isListed(this.info?.akfb_channelids);
  }

  /** Whether the city may offer the channel's gift. Undefined while there is no patch information. */
  get sfGiftShow(): boolean | undefined {
    return this.info && this.info.xcopen === '1';
  }

  checkUpdate(): void {
    const address = PlatformMgr.gInst().getPatchInfoUrl();
    if (!address) {
      goToLogin();
      return;
    }
    this.info = undefined;
    this.showView('updateUi');
    this.sendEvent('UPDATE_PROGRESS_EVT', '检查版本信息', 0);
    // Refuse an address whose replies could be altered on the way, because patches contain code.
    if (!isTamperProof(address)) this.fail('更新地址不安全!');
    else this.fetchJson<PatchInfo>(address, '获取更新版本信息失败!', (info) => this.recvPatchInfo(info));
  }

  /** Handles what the shell reports about the patches. */
  exeUpdateEvent(code: number, params?: string): void {
    this.download?.hear(code, params);
  }

  recvClearResult(isSuccess: boolean, isReload = false): void {
    if (!isSuccess) {
      AlertCtrl.gInst().insist('整理版本资源失败，请确定再次尝试', () => this.checkUpdate());
      return;
    }
    this.readManifest((manifest) => {
      installed.resetTo(manifest);
      if (isReload) clock.after(50, () => GlobalCtrl.gInst().flushGame());
      else this.compare();
    });
  }

  /** The branch to which the client must switch for a server, if any. */
  getSwitchType(platform: string, zoneId: number | string): ESwitchType {
    if (!PlatformMgr.gInst().isOutside()) return ESwitchType.none;
    const isPioneer = isPioneerServer(this.info, platform, zoneId);
    if (this.branch === 'taste') return isPioneer ? ESwitchType.none : ESwitchType.normal;
    const normal = installed.version('normal');
    const taste = installed.version('taste');
    const isTasteAhead = normal && taste && (taste > normal || (this.info?.taste_res_version ?? '') > normal);
    return isPioneer && isTasteAhead ? ESwitchType.taste : ESwitchType.none;
  }

  /** Whether new players are still spread at random over the recommended servers. */
  isRdServer(platform: string, zoneId: number | string): boolean {
    return Number(this.info?.rd_channelids?.[platform]) >= Number(zoneId);
  }

  private get branch(): Branch {
    return PlatformMgr.gInst().isNormalVersion ? 'normal' : 'taste';
  }

  private recvPatchInfo(info: PatchInfo | undefined): void {
    if (!info?.res_version) {
      this.fail('版本信息解析失败!');
      return;
    }
    this.info = info;
    this.applyChannelLists(info);
    this.readManifest((manifest) => {
      if (installed.belongsTo(manifest)) {
        installed.fillFrom(manifest);
        this.compare();
      } else {
        this.sendEvent('UPDATE_CONTENT_EVT', '正在整理版本资源');
        PlatformMgr.gInst().clearDownDir();
      }
    });
  }

  private applyChannelLists(info: PatchInfo): void {
    const platform = PlatformMgr.gInst();
    const { isLogoAsync, loginBgName } = platform.loginArt;
    if (isListed(info.res_channelids) === false && (isLogoAsync || loginBgName)) platform.resetLoginRes();
    platform.isMapPay = isListed(info.mpay_channelids) ?? false;
    GlobalCtrl.gInst().isScsmChannel = isListed(info.scsm_channelids) === false;
  }

  private readManifest(then: (manifest: VersionManifest) => void): void {
    const res = ResMgr.gInst();
    res.loadGameRemoteRes(VERSION_MANIFEST, EResHttpType.icon, EResHttpItemType.icon, this, (file) => {
      if (!file) return this.fail('获取本地版本信息失败!');
      res.removeGameRemoteRes(VERSION_MANIFEST, this);
      const manifest = file as VersionManifest;
      if (manifest.version && manifest.tasteVersion && manifest.baseVersion) then(manifest);
      else this.fail('本地版本信息解析失败!');
    });
  }

  private compare(): void {
    const { info, branch } = this;
    const platform = PlatformMgr.gInst();
    const base = installed.version('base');
    platform.submitOtherInfo('verToBugly', `c${installed.version('normal')}&t${installed.version('taste')}&p${base}`);
    if (!info) {
      this.fail('缺失更新版本信息，请点击重新获取!');
      return;
    }
    const [newest = '', time = ''] =
      branch === 'normal' ? [info.res_version, info.res_time] : [info.taste_res_version, info.taste_res_time];
    if ((info.parent_version ?? '') > base) {
      AlertCtrl.gInst().insist('游戏版本内容过低，需要重新下载新的安装包', () => platform.shutDownGame());
    } else if (isListed(info.ban_channelids) || installed.version(branch) >= newest) {
      goToLogin();
    } else {
      this.sendEvent('UPDATE_CONTENT_EVT', '正在准备更新版本');
      const address = platform.getPatchVerInfoUrl(newest, time);
      this.fetchJson<PatchChain>(address, '获取更新包信息失败!', (chain) => this.recvPatchChain(chain, newest));
    }
  }

  private recvPatchChain(chain: PatchChain | undefined, target: string): void {
    const { branch } = this;
    const isUnpacked = (version: string) => installed.isUnpacked(branch, version);
    const plan = chain ? planPatches(chain, installed.version(branch), target, isUnpacked) : '更新包信息解析失败!';
    if (typeof plan === 'string') this.fail(plan);
    else if (plan.patches.length === 0) goToLogin();
    else {
      this.sendEvent('UPDATE_CONTENT_EVT', '开始更新版本');
      this.download = new PatchDownload(this, plan, branch, target);
      this.download.start();
    }
  }

  /**
   * Fetches JSON. If there is no reply or an empty one, shows `failure`. If the reply is not JSON, `then` gets
   * undefined.
   */
  private fetchJson<Shape>(address: string, failure: string, then: (reply: Shape | undefined) => void): void {
    const receive = (text?: string) => (text ? then(parseObject<Shape>(text)) : this.fail(failure));
    get(address, receive, receive);
  }

  private fail(text: string): void {
    AlertCtrl.gInst().insist(`${text}\n请检查网络，确定重新尝试更新`, () => this.checkUpdate());
  }
}
