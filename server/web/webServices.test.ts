/*
 * Runs the web services behind a real HTTP server on a free local port and checks their replies,
 * with `ask` for queries that return JSON and `send` for raw requests. The role lookup is a stub:
 * it knows one account, and `isSaveLocked` makes it throw. Patches come from a temporary folder
 * that is removed at the end. The token functions are also called directly, without HTTP.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { createServer, get } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { publisher } from '#content/platform/settings';
import { onReport } from '#engine/report';
import { TOKEN_CHECK_PATH } from '#platform/web/replies';
import { serverListSign, sign, uploadSign } from '#platform/web/signs';
import { query } from '#platform/web/wire';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { checkToken, issueToken } from './accounts';
import { webServices } from './webServices';

const USER = '玩家 1&2+3';
const folder = makeTempFolder();
let isSaveLocked = false;
const services = webServices({
  rolesOf(account) {
    if (isSaveLocked) throw new Error('database is locked');
    return account === USER ? [{ zoneId: 1, level: 42, loginTime: 7 }] : [];
  },
  patchDir: join(folder, 'patches'),
});
/**
 * A request that the middleware passes on is answered here with 404, so that it does not hang.
 */
const server = createServer((request, response) => services(request, response, () => response.writeHead(404).end()));
const port = () => (server.address() as AddressInfo).port;
const send = (path: string, options?: RequestInit) => fetch(`http://127.0.0.1:${port()}${path}`, options);
const ask = async (path: string, values: Record<string, string>) => (await send(`${path}?${query(values)}`)).json();
/**
 * The account is that of `USER` whatever `uid` is, and just the sign follows `uid`. So
 * `signedFor('another')` carries a well-formed sign for the wrong account.
 */
const signedFor = (uid: string) => ({
  account: `${USER}_qrsdk`,
  channelId: 'qr1',
  date_time: '99',
  sign: serverListSign('qr1', '99', uid, publisher.gameKey),
});

beforeAll(() => new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve)));
afterAll(() => {
  server.close();
  removeTempFolder(folder);
});

test('signs are the lower-case MD5 of their parts in the agreed order', () => {
  expect(sign('a', 'bc')).toBe('900150983cd24fb0d6963f7d28e17f72');
  expect(serverListSign('qr1', '99', 'u', 'key')).toBe(sign('qr199u_qrsdkkey'));
  expect(uploadSign('99', 'key')).toBe(sign('qoma99key'));
});

test('the server list shows roles only to a request that is signed for their account', async () => {
  const { message } = await ask('/index.php/server/lists', signedFor(USER));
  expect(message.server_list[0].roles).toEqual({ 0: { lv: 42, login_time: 7 } });
  expect(await ask('/index.php/server/lists', signedFor('another'))).toEqual({ success: 0 });
});

test("a fault of the server's own is reported and answered with 500", async () => {
  const problems: unknown[] = [];
  // `onReport` returns a function, which is run when the test finishes, even if an expectation
  // fails.
  onTestFinished(onReport(({ error }) => problems.push((error as Error).message)));
  isSaveLocked = true;
  const { status } = await send(`/index.php/server/lists?${query(signedFor(USER))}`);
  isSaveLocked = false;
  expect([status, problems]).toEqual([500, ['database is locked']]);
});

test.each([
  ['of 16 KB is read', 16 * 1024, 200],
  ['that is longer is refused', 16 * 1024 + 1, 400],
  ['of a megabyte is refused', 2 ** 20, 400],
])('a body %s', async (_, length, status) => {
  // A row of x is no JSON, yet the first case expects 200: `checkToken` answers with an error
  // object, not with an HTTP error. 16384 characters pass and 16385 do not.
  const body = 'x'.repeat(length);
  expect((await send(TOKEN_CHECK_PATH, { method: 'POST', body })).status).toBe(status);
});

test.each(['/device/activation', '/entry/step', '/ChannelBag/bag'])('%s checks its sign', async (path) => {
  const signedWith = (key: string) => ask(`/index.php${path}`, { date_time: '9', sign: uploadSign('9', key) });
  expect(await signedWith(publisher.uploadKey)).toMatchObject({ success: true });
  expect(await signedWith('guessed')).toEqual({ success: false });
});

test('only a token that the kit issued names a user', () => {
  const body = (token: string) => JSON.stringify({ userToken: encodeURIComponent(token) });
  expect(checkToken(body(issueToken(USER))).msg?.userId).toBe(USER);
  // The first token has the right shape, 32 characters and then a name, but it differs from the
  // one that `issueToken` makes for `admin`.
  for (const forged of [body(btoa(`${'0'.repeat(32)}admin`)), body(''), '{"userToken":"%"}', 'null', '{']) {
    expect(checkToken(forged)).toEqual({ error: 1 });
  }
});

test.each([
  ['1.00.82/100/patch.zip', 200],
  ['1.00.82/100/../../../secret', 404],
  ['1.00.82/100/..%2F..%2F..%2Fsecret', 404],
  ['../secret', 404],
])('the patch path %s gives %i', async (path, status) => {
  mkdirSync(join(folder, 'patches/1.00.82/100'), { recursive: true });
  for (const file of ['secret', 'patches/1.00.82/100/patch.zip']) writeFileSync(join(folder, file), 'data');
  // `fetch` would resolve the `..` parts before sending. `get` sends the path as it is written.
  const answered = new Promise((resolve) =>
    get({ host: '127.0.0.1', port: port(), path: `/patch/${path}` }, (response) =>
      resolve(response.resume().statusCode),
    ),
  );
  expect(await answered).toBe(status);
});
