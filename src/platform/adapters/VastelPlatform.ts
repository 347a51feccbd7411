/*
 * Hands payments and account switches to the shell and accepts each login that the shell reports
 * as successful. Prices and creation times go out in the units in which they arrive.
 * VtTestPlatform builds on this with its own channel and platform name.
 */
import { LoginCtrl } from '../login/LoginCtrl';
import type { LoginMsgData, PayFields } from '../messages';
import { type ESubmitType, VASTEL_PF, VT_DEFAULT_PF } from '../PlatformConst';
import { payHostOf } from '../web/publisher';
import { OWN_PAY_PATH } from '../web/replies';
import { PublishedPlatform } from './PublishedPlatform';

/** The platform with the publisher's own SDK: no token check, prices in yuan, one payment at a time. */
export class VastelPlatform extends PublishedPlatform {
  protected readonly platformName: string = VT_DEFAULT_PF;
  protected readonly reportsAs = VASTEL_PF;

  switchAccount(): void {
    this.sendMsgToNative({ evtName: 'switchAccount' });
  }

  protected channelName(channelId: string): string {
    return channelId;
  }

  protected acceptLogin(message: LoginMsgData): boolean {
    // The id goes through channelName so that VtTestPlatform's override also applies to the login
    // data.
    this.loginData = { ...message, channelId: this.channelName(message.channelId), sign: '' };
    return true;
  }

  protected sendPay(fields: PayFields): void {
    const server = LoginCtrl.gInst().curSelectServerData;
    this.isPaying = true;
    // Without a selected server, payUrl is undefined, but the payment is still sent.
    this.sendMsgToNative({ evtName: 'pay', ...fields, payUrl: server && `http://${payHostOf(server)}${OWN_PAY_PATH}` });
  }

  protected reportFields(type: ESubmitType, createdAt: number): [number, number] {
    return [type, createdAt];
  }
}
