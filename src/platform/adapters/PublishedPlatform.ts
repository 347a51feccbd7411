/*
 * Passes login, payment and role data to the native shell, and sends signed device reports to the
 * publisher over HTTP. Subclasses supply what differs between SDKs: pay and submitRoleInfo collect
 * the data, then sendPay and reportFields give it its final form. The device record that
 * executeDeviceInfo stores is needed for the step reports, which are skipped until it is there.
 * The local storage remembers which reports the publisher has confirmed.
 */
import { storage } from '#engine';
import { GlobalCtrl, type ProductInfo } from '#framework/global/GlobalCtrl';
import { timeLayout } from '#framework/util/timeText';
import { ViewMgr } from '#framework/view/ViewMgr';
import { LoginCtrl } from '../login/LoginCtrl';
import type { DeviceInfo, LoginMsgData, PayFields, PayRoleInfo, RoleFields, RoleReportInfo } from '../messages';
import { ACTIVATED_KEY, type ESubmitType, EVtNewStep, VT_GAME_NAME } from '../PlatformConst';
import { clientSeconds, get, publisherSettings, resolveAddress } from '../web/publisher';
import { ACTIVATION_PATH, type ReportReply, STEP_PATH } from '../web/replies';
import { uploadSign } from '../web/signs';
import { parseObject, query } from '../web/wire';
import { BasePlatform } from './BasePlatform';

/**
 * Renames the keys for the shell's messages, for example serverId to serverID and roleLv to
 * roleLevel. Payments and role reports share it, so a change here affects both.
 */
const roleFields = (role: RoleReportInfo | PayRoleInfo): RoleFields => ({
  serverID: role.serverId,
  serverName: role.serverName,
  roleID: role.roleId,
  roleName: role.roleName,
  roleLevel: role.roleLv,
});

/** The base of all platforms with a native SDK. The shell does login and payment, and reports go to the publisher. */
export abstract class PublishedPlatform extends BasePlatform {
  /** The `platform_name` of the reports. */
  protected abstract readonly platformName: string;
  /** The platform id under which `uploadUrlGroup` has the address for reports. */
  protected abstract readonly reportsAs: string;

  /** Translates the shell's channel id into the publisher's. */
  protected abstract channelName(channelId: string): string;
  /**
   * Takes over a successful login. Its result becomes that of executePfLogin.
   */
  protected abstract acceptLogin(message: LoginMsgData): boolean;
  protected abstract sendPay(fields: PayFields, product: ProductInfo, role: PayRoleInfo): void;
  /**
   * The creation time comes in Unix seconds. A subclass that reports another unit has to convert
   * it.
   */
  protected abstract reportFields(
    type: ESubmitType,
    createdAt: number,
  ): [dataType: string | number, time: string | number];

  protected loginFailed(tip: string): void {
    ViewMgr.gInst().showTips(tip);
  }

  /**
   * Called with the name of the report's handler when a reply can't be parsed. Does nothing unless
   * a subclass overrides it.
   */
  protected brokenReportReply(_handler: string): void {}

  protected get reportBase(): string {
    return resolveAddress(publisherSettings().uploadUrlGroup?.[this.reportsAs]);
  }

  /**
   * The argument must be the very text that the request sends as date_time, because the signature
   * is made from it.
   */
  protected getUploadSign(dateTime: string): string {
    return uploadSign(dateTime, publisherSettings().uploadKey ?? '');
  }

  login(): void {
    this.sendMsgToNative({ evtName: 'login' });
    // Without a device record this step is skipped, and the next login tries again.
    this.uploadNewPlayerGuide(EVtNewStep.sdkLogin);
  }

  override executePfLogin(message: LoginMsgData): boolean {
    if (message.isSuccess) return this.acceptLogin(message);
    this.loginFailed('登录失败，请重新登录');
    return false;
  }

  override quit(): void {
    this.sendMsgToNative({ evtName: 'quit' });
  }

  override pay(productId: number): void {
    const product = GlobalCtrl.gInst().getProductInfo(productId);
    const role = LoginCtrl.gInst().getPayRoleInfo();
    // There is no pay role until a server is selected and the account's role is known. Until then,
    // nothing is sent.
    if (!product || !role) return;
    const { id, name, describe, price } = product;
    const fields = { productId: id, productName: name, productDesc: describe, price, ...roleFields(role) };
    // Subclasses also get the product and the role themselves, for values that the fields lack,
    // such as mapId and payUrl.
    this.sendPay({ ...fields, vip: role.roleVip }, product, role);
  }

  override submitRoleInfo(type: ESubmitType, info: RoleReportInfo): void {
    const [dataType, roleCTime] = this.reportFields(type, info.roleCreateTime);
    this.sendMsgToNative({
      evtName: 'submitRoleInfo',
      dataType,
      ...roleFields(info),
      vipLevel: info.roleVip,
      roleCTime,
    });
  }

  override executeDeviceInfo(device: DeviceInfo): void {
    // Stored with the publisher's channel id, so uploadNewPlayerGuide must not translate it again.
    this.deviceInfo = { ...device, channelId: this.channelName(device.channelId) };
  }

  override activeDevice(): void {
    this.sendMsgToNative({ evtName: 'activeDevice' });
  }

  override executeActiveDevice(device: DeviceInfo): void {
    // This record still has the shell's channel id, so it is translated here. The stored
    // deviceInfo stays as it is.
    const values = this.deviceQuery({ ...device, channelId: this.channelName(device.channelId) });
    this.upload(`${ACTIVATION_PATH}?${values}`, ACTIVATED_KEY, 'recvUploadActionDevice');
  }

  override uploadNewPlayerGuide(step: EVtNewStep): void {
    if (storage.get(String(step)) || !this.deviceInfo) return;
    const values = `${this.deviceQuery(this.deviceInfo)}&step=${step}`;
    this.upload(`${STEP_PATH}?${values}`, String(step), 'recvUploadNewPlayerGuide');
  }

  private deviceQuery(device: DeviceInfo): string {
    // Read once, so that date_time and sign hold the same time.
    const now = timeLayout(clientSeconds());
    return query({
      device_id: device.deviceNum,
      device_type: device.deviceType,
      os: device.deviceOS,
      carrier: device.telephoneNet,
      network_type: device.connectWay,
      resolution: device.stageSize,
      product_name: VT_GAME_NAME,
      platform_name: this.platformName,
      channel_name: device.channelId,
      ip: device.ipAddress,
      date_time: now,
      sign: this.getUploadSign(now),
    });
  }

  /**
   * Sends a report. Once the publisher has confirmed it, `doneKey` is set in the local storage. Until then, the report
   * is sent again at the next occasion.
   */
  private upload(path: string, doneKey: string, handler: string): void {
    // The key is written only when the reply arrives. A reply that parses but reports no success
    // changes nothing.
    get(this.reportBase + path, (text) => {
      const reply = parseObject<ReportReply>(text);
      if (!reply) this.brokenReportReply(handler);
      else if (reply.success) storage.set(doneKey, 'true');
    });
  }
}
