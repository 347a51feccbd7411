/*
 * Adjusts payments and reports to the kind of channel, and fetches share links from the publisher.
 * The device record tells whether it is a store channel, which changes both the product id in
 * sendPay and the service report in reportFields. The share link depends on the login data
 * instead, so it can't be requested before a login.
 */
import { bridge, clock, storage } from '#engine';
import type { ProductInfo } from '#framework/global/GlobalCtrl';
import { RoleCtrl } from '#framework/role/RoleCtrl';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { PayFields, PayRoleInfo } from '../messages';
import { ESubmitType, VT_GAME_NAME } from '../PlatformConst';
import { publisherPort } from '../ports';
import { VERSION_KEYS } from '../update/UpdateConst';
import { clientSeconds, get } from '../web/publisher';
import { SHARE_PATH, type ShareReply } from '../web/replies';
import { parseObject, query } from '../web/wire';
import { ownLoginArt } from './BasePlatform';
import { ChannelPlatform } from './ChannelPlatform';

const PAY_GUARD_MS = 1000;

/**
 * With || rather than ??, an empty string also becomes 'none'.
 */
const orNone = (value: string | undefined) => value || 'none';

/** A channel's platform that uses the publisher's server list, notices and share links. */
export class QuorinMiniPlatform extends ChannelPlatform {
  /**
   * LoginCtrl appends this to the version label, so version 1.2.3 shows as 1.2.3.4.
   */
  override readonly brEx = '4';
  protected readonly loginPatience = 2000;

  override resetLoginRes(): void {
    this.art = ownLoginArt();
    this.updateLoginBgView();
  }

  /**
   * A stored base version 1.0 and nothing else gives ":bv=1.0&cV=none". The device part follows
   * only if there is a device record.
   */
  override getAddContent(): string {
    const versions = `:bv=${orNone(storage.get(VERSION_KEYS.base))}&cV=${orNone(storage.get(VERSION_KEYS.normal))}`;
    if (!this.deviceInfo) return versions;
    const { deviceOS, connectWay, packageName } = this.deviceInfo;
    return `${versions}&os=and-${orNone(deviceOS)}&nw=${orNone(connectWay)}&pn=${orNone(packageName)}`;
  }

  override reqBagInfo(): void {
    if (!this.loginData) return;
    const now = String(clientSeconds());
    const signed = { product_name: VT_GAME_NAME, date_time: now, sign: this.getUploadSign(now) };
    get(`${this.reportBase}${SHARE_PATH}?${query({ ...signed, channel_name: this.loginData.channelId })}`, (text) => {
      const reply = parseObject<ShareReply>(text);
      if (reply?.success && reply.message) publisherPort.updShareUrl(reply.message.url, reply.message.qrcode_url);
    });
  }

  /**
   * Whether the channel runs through an app store, with its own products and customer service. The ids of such channels
   * end in "55".
   */
  private get isStoreChannel(): boolean {
    // 'qr155' counts as a store channel, 'qr12' doesn't. Without a device record the answer is
    // false.
    return this.deviceInfo?.channelId.endsWith('55') ?? false;
  }

  protected sendPay(fields: PayFields, product: ProductInfo, { serverId, payUrl }: PayRoleInfo): void {
    // A missing role record turns into the text 'undefined', which matches no server id, so the
    // payment is refused then, too.
    if (String(RoleCtrl.gInst().getRoleInfo()?.zone_id) !== serverId) {
      ViewMgr.gInst().showTips('区服支付失败，请稍后尝试或者重新登录');
      return;
    }
    const productId = this.isStoreChannel || this.isMapPay ? product.mapId : product.id;
    // productId has to come after the spread, so that it replaces the one from the fields.
    this.sendMsgToNative({ evtName: 'pay', ...this.channelPayFields(fields, product), productId, payUrl });
    this.isPaying = true;
    // The flag falls after one second, whether or not the shell has answered by then.
    clock.after(PAY_GUARD_MS, () => {
      this.isPaying = false;
    });
  }

  protected override reportFields(type: ESubmitType, createdAt: number): [string, string] {
    // The base class gets milliseconds: 1700000000 is passed on as 1700000000000.
    const [name, time] = super.reportFields(type, createdAt * 1000);
    if (type === ESubmitType.service && this.isStoreChannel) return ['5wkf', time];
    return [type === ESubmitType.community ? 'forum' : name, time];
  }

  protected override brokenReportReply(handler: string): void {
    bridge.call('@onJSError', `${handler} recv json error`);
  }
}
