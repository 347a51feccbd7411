import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { VT_GAME_NAME } from '../PlatformConst';

/** The MD5 of the parts joined as they are. Signs cover the plain values, before any of them is encoded. */
export const sign = (...parts: string[]): string => bytesToHex(md5(utf8ToBytes(parts.join(''))));

/** Follows the platform's user id in the account of a server-list request. */
export const ACCOUNT_SUFFIX = '_qrsdk';

export const serverListSign = (channelId: string, dateTime: string, uid: string, gameKey: string): string =>
  sign(channelId, dateTime, uid, ACCOUNT_SUFFIX, gameKey);

/** Guards the reports and the share link. */
export const uploadSign = (dateTime: string, uploadKey: string): string => sign(VT_GAME_NAME, dateTime, uploadKey);
