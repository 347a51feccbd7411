import type { LoginMsgData } from '../messages';
import { VT_TEST_CHANNEL_ID, VT_TEST_DEFAULT_PF } from '../PlatformConst';
import { VastelPlatform } from './VastelPlatform';

/** The publisher's own SDK, but always on the test channel, whatever channel the shell names. */
export class VtTestPlatform extends VastelPlatform {
  protected override readonly platformName = VT_TEST_DEFAULT_PF;

  override executePfSwitch(message: LoginMsgData): void {
    super.executePfSwitch({ ...message, channelId: VT_TEST_CHANNEL_ID });
  }

  protected override channelName(): string {
    return VT_TEST_CHANNEL_ID;
  }

  protected override get accountSuffix(): string {
    return `_${this.loginData?.channelId}`;
  }
}
