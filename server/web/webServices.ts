/*
 * Answers the HTTP requests that a client makes to its publisher: server list, notices, token
 * check, statistics, share link, version and patches. `webServices` looks up a service by method
 * and path, reads the body, calls the service and turns its result into a response: a buffer
 * becomes a file, another object becomes JSON, and undefined a 404. The services do not touch the
 * response themselves, and nothing is kept between requests.
 */
import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import { notices } from '#content/platform/notices';
import { homeServer, packageVersion, publisher } from '#content/platform/settings';
import { report } from '#engine/report';
import type { PatchInfo } from '#platform/update/patchRules';
import {
  ACTIVATION_PATH,
  NOTICE_PATH,
  SERVER_LIST_PATH,
  type ServerEntry,
  type ServerListReply,
  SHARE_PATH,
  type ShareReply,
  STEP_PATH,
  TOKEN_CHECK_PATH,
} from '#platform/web/replies';
import { ACCOUNT_SUFFIX, serverListSign, uploadSign } from '#platform/web/signs';
import { checkToken } from './accounts';

export interface WebOptions {
  /**
   * Gets the account without its suffix. Entries for other zones may be included, since
   * `serverList` drops them.
   */
  rolesOf(account: string): { zoneId: number; level: number; loginTime: number }[];
  /**
   * The folder with "ver.json" and the patches. Each patch lies in a subfolder VERSION/TIME. Without this folder there
   * are no updates.
   */
  patchDir?: string;
}

interface WebRequest {
  /** The value of a query key, or an empty string. */
  get(key: string): string;
  host: string;
  body: string;
}

const MAX_BODY = 16 * 1024;
/**
 * Three numbers, a folder of word characters and a file name that begins with a word character.
 * `1.00.82/100/patch.zip` matches. A `..` part does not, and neither does `%2F`, since the path is
 * matched undecoded.
 */
const PATCH_FILE = /^\/patch\/(\d+\.\d+\.\d+\/\w+\/\w[\w.-]*)$/;

function serverList({ get, host }: WebRequest, { rolesOf }: WebOptions): ServerListReply {
  const account = get('account');
  const channelId = get('channelId');
  // Account names end with the channel's id or, on the test platform, with the platform's own id.
  const suffix = account.endsWith(ACCOUNT_SUFFIX) ? ACCOUNT_SUFFIX : `_${channelId}`;
  // With channel `qr1`, the account `bob_qr1` gives `bob`. The sign is computed over this
  // shortened name.
  const uid = account.slice(0, -suffix.length);
  // This stands before `rolesOf`, so that a request with a wrong sign looks up no roles.
  if (get('sign') !== serverListSign(channelId, get('date_time'), uid, publisher.gameKey)) return { success: 0 };

  const roles = rolesOf(uid)
    .filter((role) => role.zoneId === homeServer.zone_id)
    .map((role) => ({ lv: role.level, login_time: role.loginTime }));
  // No roles are sent as an empty array, but one or more as an object with keys from 0, such as `{
  // 0: { lv: 42, login_time: 7 } }`.
  const server: ServerEntry = {
    ...homeServer,
    host,
    roles: roles.length > 0 ? Object.fromEntries(roles.entries()) : [],
  };
  return { success: 1, message: { is_white: 0, default_zone: server, server_list: [server] } };
}

const isSigned = ({ get }: WebRequest) => get('sign') === uploadSign(get('date_time'), publisher.uploadKey);

/** Checks the signature of a statistics report and acknowledges it. Nothing is stored. */
const acknowledge = (request: WebRequest) => ({ success: isSigned(request) });

function shareLink(request: WebRequest): ShareReply {
  if (!isSigned(request)) return { success: false };
  return { success: true, message: { url: `http://${request.host}/`, qrcode_url: '' } };
}

const readPatchFile = async ({ patchDir }: WebOptions, path: string) =>
  patchDir ? readFile(join(patchDir, path)).catch(() => undefined) : undefined;

async function patchInfo(_: WebRequest, options: WebOptions): Promise<Buffer | PatchInfo> {
  // A missing folder or file gives the packaged version instead of a 404.
  return (await readPatchFile(options, 'ver.json')) ?? { res_version: packageVersion };
}

type Service = (request: WebRequest, options: WebOptions) => object | undefined | Promise<object | undefined>;

const services: Record<string, Service> = {
  [`GET ${SERVER_LIST_PATH}`]: serverList,
  [`GET ${NOTICE_PATH}`]: () => notices,
  [`POST ${TOKEN_CHECK_PATH}`]: ({ body }) => checkToken(body),
  [`GET /index.php${ACTIVATION_PATH}`]: acknowledge,
  [`GET /index.php${STEP_PATH}`]: acknowledge,
  [`GET /index.php${SHARE_PATH}`]: shareLink,
  'GET /patch/ver.php': patchInfo,
};

function findService(method: string | undefined, path: string): Service | undefined {
  const patchFile = PATCH_FILE.exec(path)?.[1];
  // A patch path wins over the table and is served whatever the method is.
  return patchFile ? (_, options) => readPatchFile(options, patchFile) : services[`${method} ${path}`];
}

async function readBody(request: IncomingMessage): Promise<string> {
  let body = '';
  for await (const chunk of request.setEncoding('utf8')) {
    body += chunk;
    // Checked after each chunk, so a long body is given up early. The length is in UTF-16 units,
    // not bytes, and exactly 16384 still pass.
    if (body.length > MAX_BODY) throw new Error('The body is too long');
  }
  return body;
}

/** The publisher's web services, as a middleware. All other requests go on to `next`. */
export function webServices(options: WebOptions) {
  return async (request: IncomingMessage, response: ServerResponse, next: () => void): Promise<void> => {
    const [path = '', search] = (request.url ?? '').split('?');
    const service = findService(request.method, path);
    // Decided before the body is read, so that `next` gets the stream untouched.
    if (!service) return next();
    const body = await readBody(request).catch(() => undefined);
    // An empty string is a valid body, as for a GET, so the comparison is with undefined.
    if (body === undefined) {
      // The rest of the body is left unread, so the connection cannot carry another request.
      response.writeHead(400, { Connection: 'close' }).end();
      return;
    }
    try {
      const values = new URLSearchParams(search);
      const get = (key: string) => values.get(key) ?? '';
      const reply = await service({ get, host: request.headers.host ?? '', body }, options);
      const isFile = Buffer.isBuffer(reply);
      response.writeHead(reply ? 200 : 404, {
        'Content-Type': isFile ? 'application/octet-stream' : 'application/json',
      });
      response.end(isFile ? reply : JSON.stringify(reply));
    } catch (error) {
      report(`The web service ${path} failed`, error);
      response.writeHead(500).end();
    }
  };
}
