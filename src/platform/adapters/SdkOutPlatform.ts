import type { ProductInfo } from '#framework/global/GlobalCtrl';
import type { PayFields } from '../messages';
import { ChannelPlatform } from './ChannelPlatform';

/**
 * A channel's platform that uses the build's own server list. It has no notices, and no address for payment callbacks.
 */
export class SdkOutPlatform extends ChannelPlatform {
  protected readonly loginPatience = 4000;

  protected sendPay(fields: PayFields, product: ProductInfo): void {
    this.sendMsgToNative({ evtName: 'pay', ...this.channelPayFields(fields, product) });
  }
}
