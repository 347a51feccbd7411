/** The publisher's web services: their paths and the forms of their replies, shared with the local server. */

export const SERVER_LIST_PATH = '/index.php/server/lists';
export const NOTICE_PATH = '/api.php/local/local/notice/';
export const TOKEN_CHECK_PATH = '/api.php/pf/quorin/login';
export const CHANNEL_PAY_PATH = '/api.php/pf/quorin/pay';
export const OWN_PAY_PATH = '/api.php/pf/vt/pay/';
/**
 * The path for reporting a new installation. Like `STEP_PATH` and `SHARE_PATH`, it is relative to the address for
 * reports.
 */
export const ACTIVATION_PATH = '/device/activation';
export const STEP_PATH = '/entry/step';
export const SHARE_PATH = '/ChannelBag/bag';

/** Files that in-house builds read instead of asking the web services. */
export const LOCAL_SERVER_LIST = 'config/global/InsideListConfig.json';
export const LOCAL_NOTICES = 'config/global/notice.json';

/** The `error` of a token check that passed. */
export const TOKEN_VALID = 666;

/** One game server. The services send numbers as numbers or as text, so compare them by value. */
export interface ServerEntry {
  zone_id: number | string;
  zone_name: string;
  platform: string;
  /** The socket's host; empty for the host and port that the page came from. */
  ip: string;
  /** The socket's port. */
  port2: number | string;
  /** When the server opens, in Unix seconds. Absent or 0 if it is open. */
  open_time?: number | string;
  /** "0" unless the server is under maintenance. */
  is_maintain?: string;
  isnew?: number | string;
  /** 1 if the server is recommended. */
  recomed?: number | string;
  /** The account's roles on this server. An array instead of a record means that there are none. */
  roles?: Record<string, { lv: number | string; login_time: number | string }> | [];
  /** The host from which this server's notices come. */
  host: string;
}

export interface ServerListData {
  /** Whether the account may enter servers that are closed to others. */
  is_white?: number | boolean;
  default_zone?: ServerEntry;
  server_list?: ServerEntry[];
}

export interface ServerListReply {
  success: number | boolean;
  message?: ServerListData;
}

export interface NoticeReply {
  error: string;
  data?: { type: number | string; content: string }[];
}

export interface TokenReply {
  error: number | string;
  msg?: { userId: string; sign: string; sdkUserId: string };
}

export interface ReportReply {
  success: boolean;
}

export interface ShareReply {
  success: boolean;
  message?: { url: string; qrcode_url: string };
}

/**
 * The settings under the key "publisher" of the dynamic configuration. In addresses, "{origin}" stands for the page's
 * own origin.
 */
export interface PublisherSettings {
  gameKey: string;
  uploadKey: string;
  /** The hosts of the server list, by platform id. */
  loginUrlGroup: Record<string, string>;
  /** The addresses for reports, by platform id. */
  uploadUrlGroup: Record<string, string>;
  /** The addresses of the patches, by platform id. */
  patchUrlGroup: Record<string, string>;
  tokenHostGroup: Record<string, string[]>;
  /** Where notices come from when no server's host is known. */
  defaultNoticeUrl: string;
  /**
   * The host for a server's payments. "{zone}" and "{platform}" stand for those of the server, and "{host}" for the
   * page's own host.
   */
  payHost: string;
  /** The customer service's messaging account, for a channel that names no contact of its own. */
  serviceAccount: string;
  /** Two lines at the bottom of the login screen. */
  publicationLines: [string, string];
}

export const CHANNEL_ART = 'channelres/channelinfo.json';

/** A channel's own login art. Pictures are named by their paths. An empty path keeps the game's own picture. */
export interface ChannelResInfo {
  logoName?: string;
  logoX?: number;
  logoY?: number;
  /** Whether `firstTips` and `secTips` replace the publication lines. */
  isShowTips?: boolean;
  firstTips?: string;
  secTips?: string;
  bgName?: string;
}
