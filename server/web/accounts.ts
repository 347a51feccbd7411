import { publisher } from '#content/platform/settings';
import { TOKEN_VALID, type TokenReply } from '#platform/web/replies';
import { sign } from '#platform/web/signs';
import { parseObject } from '#platform/web/wire';

const seal = (userId: string) => sign(userId, publisher.gameKey);

/** The login token that a channel's app gives to one of its users. */
export const issueToken = (userId: string): string => Buffer.from(`${seal(userId)}${userId}`).toString('base64');

/** Answers a token check. The token in `body` is percent-encoded. */
export function checkToken(body: string): TokenReply {
  const encoded = parseObject<{ userToken?: unknown }>(body)?.userToken;
  const token = new URLSearchParams(`token=${encoded}`).get('token') ?? '';
  const userId = Buffer.from(token, 'base64').toString().slice(32);
  if (!userId || issueToken(userId) !== token) return { error: 1 };
  return { error: TOKEN_VALID, msg: { userId, sign: seal(userId), sdkUserId: `sdk-${userId}` } };
}
