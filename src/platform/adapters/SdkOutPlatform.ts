import type { ProductInfo } from '#framework/global/GlobalCtrl';
import type { PayFields } from '../messages';
import { ChannelPlatform } from './ChannelPlatform';

/** The channel kit with the build's own server list, and without notices or a pay callback. */
export class SdkOutPlatform extends ChannelPlatform {
  protected readonly loginPatience = 4000;

  protected sendPay(fields: PayFields, product: ProductInfo): void {
    this.sendMsgToNative({ evtName: 'pay', ...this.channelPayFields(fields, product) });
  }
}
