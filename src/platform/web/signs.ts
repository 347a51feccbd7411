import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { VT_GAME_NAME } from '../PlatformConst';

/** The MD5 of all parts joined together. Pass the plain values, before any of them is encoded for a URL. */
export const sign = (...parts: string[]): string => bytesToHex(md5(utf8ToBytes(parts.join(''))));

/** Appended to the platform's user id to form the account in a request for the server list. */
export const ACCOUNT_SUFFIX = '_qrsdk';

export const serverListSign = (channelId: string, dateTime: string, uid: string, gameKey: string): string =>
  sign(channelId, dateTime, uid, ACCOUNT_SUFFIX, gameKey);

/** The signature of reports and of requests for the share link. */
export const uploadSign = (dateTime: string, uploadKey: string): string => sign(VT_GAME_NAME, dateTime, uploadKey);
