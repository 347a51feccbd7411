import { INSIDE_PF, OUTSIDE_PF, QUORIN_MINI_PF, SDK_OUT_PF, VASTEL_PF, VT_TEST_PF } from '#platform/PlatformConst';
import { NOTICE_PATH, type PublisherSettings, type ServerEntry } from '#platform/web/replies';

/**
 * Settings that differ between builds, taken from the environment. By default, everything leads to the local server.
 */
const {
  GAME_PLATFORM = INSIDE_PF,
  GAME_SERVER = '',
  GAME_UTC_OFFSET,
  PUBLISHER_ORIGIN = '{origin}',
  PUBLISHER_PAY_HOST = '{host}',
  PUBLISHER_GAME_KEY = 'LocalGameKeyForDevelopmentOnly00000000000',
  PUBLISHER_UPLOAD_KEY = 'local-upload-key-for-development-only-0',
  PUBLISHER_SERVICE_ACCOUNT = '',
} = process.env;

/**
 * The name of the machine's time zone. If `TZ` is empty or invalid, the zone has no name that browsers know, and UTC
 * stands in.
 */
function machineZone(): string {
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
  return timeZone && timeZone !== 'Etc/Unknown' ? timeZone : 'UTC';
}

/** The time zone of the server. The local server runs on the machine that also makes the build. */
export const timeZone = GAME_UTC_OFFSET ? Number(GAME_UTC_OFFSET) : machineZone();

export const platformId = GAME_PLATFORM;

const forEach = <Value>(ids: string[], value: Value) => Object.fromEntries(ids.map((id) => [id, value]));
const withWebServices = [INSIDE_PF, VASTEL_PF, VT_TEST_PF, QUORIN_MINI_PF];

export const publisher: PublisherSettings = {
  gameKey: PUBLISHER_GAME_KEY,
  uploadKey: PUBLISHER_UPLOAD_KEY,
  loginUrlGroup: forEach(withWebServices, PUBLISHER_ORIGIN),
  uploadUrlGroup: forEach(withWebServices, `${PUBLISHER_ORIGIN}/index.php`),
  patchUrlGroup: forEach([INSIDE_PF, OUTSIDE_PF, QUORIN_MINI_PF, SDK_OUT_PF], `${PUBLISHER_ORIGIN}/patch/`),
  tokenHostGroup: { [QUORIN_MINI_PF]: [PUBLISHER_ORIGIN, PUBLISHER_ORIGIN], [SDK_OUT_PF]: [PUBLISHER_ORIGIN] },
  defaultNoticeUrl: PUBLISHER_ORIGIN + NOTICE_PATH,
  payHost: PUBLISHER_PAY_HOST,
  serviceAccount: PUBLISHER_SERVICE_ACCOUNT,
  publicationLines: [
    '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。',
    '适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。',
  ],
};

/** The version of the package that this build produces. The patches for this package have higher versions. */
export const packageVersion = '1.00.81';

const [, ip = '', port2 = ''] = /^([^/]+):(\d+)$/.exec(GAME_SERVER) ?? [];

export const homeServer: ServerEntry = {
  zone_id: 1,
  zone_name: '一区 桃园结义',
  platform: 'local',
  ip,
  port2,
  is_maintain: '0',
  isnew: 1,
  recomed: 1,
  roles: [],
  host: '',
};
