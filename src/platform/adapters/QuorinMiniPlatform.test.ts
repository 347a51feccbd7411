/*
 * Checks how the channel id decides the product and the service report, and when a share link is
 * handed on. Spies stand in for the bridge to the shell, the HTTP client and some methods of the
 * game's singletons, so the tests can read what the platform would have sent.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { bridge } from '#engine';
import { GlobalCtrl } from '#framework/global/GlobalCtrl';
import { Http } from '#framework/http/Http';
import { RoleCtrl } from '#framework/role/RoleCtrl';
import type { RoleInfo } from '#framework/role/RoleInfo';
import { LoginCtrl } from '../login/LoginCtrl';
import type { DeviceInfo } from '../messages';
import { ESubmitType } from '../PlatformConst';
import { publisherPort } from '../ports';
import { QuorinMiniPlatform } from './QuorinMiniPlatform';

// The spies sit on shared objects, so one left in place would affect the next test.
afterEach(() => vi.restoreAllMocks());

/**
 * The check for a store channel reads deviceInfo, while reqBagInfo reads loginData, so both get
 * the channel id.
 */
function onChannel(channelId: string): QuorinMiniPlatform {
  const platform = new QuorinMiniPlatform();
  platform.deviceInfo = { channelId } as DeviceInfo;
  platform.loginData = { uid: 'u', channelId, token: '', sign: '' };
  return platform;
}

test.each([
  ['qr12', '2', 'kf'],
  ['qr155', '9', '5wkf'],
])('channel %s pays for product %s and reports the service as %s', (channel, productId, dataType) => {
  const call = vi.spyOn(bridge, 'call').mockReturnValue();
  const login = LoginCtrl.gInst();
  const product = { id: '2', name: '元宝', describe: '元宝', price: 30, rechargeType: 0, mapId: '9' };
  vi.spyOn(GlobalCtrl.gInst(), 'getProductInfo').mockReturnValue(product);
  // Zone 3 has to match the serverId '3' below, or pay would stop with a tip and send nothing.
  vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo').mockReturnValue({ zone_id: 3 } as RoleInfo);
  vi.spyOn(login, 'getPayRoleInfo').mockReturnValue({ serverId: '3', serverName: '', roleId: '1', payUrl: '' });
  const platform = onChannel(channel);
  platform.pay(2);
  platform.submitRoleInfo(ESubmitType.service, login.getSubmitRoleInfo());

  // The payment was sent first, so its message comes first. The second argument of each call is
  // the JSON text.
  const [pay, report] = call.mock.calls.map(([, text]) => JSON.parse(text));
  expect([pay.productId, pay.price, report.dataType]).toEqual([productId, 3000, dataType]);
  // The publisher gets its own product id, even if the app store gets a different one.
  expect(atob(pay.extension).split('$$')[6]).toBe('2');
});

test('only a successful reply hands on the share link', () => {
  const get = vi.spyOn(Http.gInst(), 'httpGet').mockReturnValue();
  const shared = vi.spyOn(publisherPort, 'updShareUrl');
  onChannel('qr12').reqBagInfo();
  const [address, , answer] = get.mock.calls[0]!;
  expect(address).toMatch(/\/ChannelBag\/bag\?product_name=qoma&date_time=\d+&sign=[0-9a-f]{32}&channel_name=qr12$/);
  const message = { url: 'link', qrcode_url: 'picture' };
  // The replies are one that isn't JSON, one with success 0 and one with success 1. The last two
  // carry the same message, so success alone decides.
  for (const text of ['<html>', ...[0, 1].map((success) => JSON.stringify({ success, message }))]) answer?.(text);
  expect(shared.mock.calls).toEqual([['link', 'picture']]);
});
