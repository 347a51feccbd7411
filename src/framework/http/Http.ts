import { clock, type HttpOptions, http } from '#engine';
import { contain } from '#engine/report';
import { Singleton } from '../core/Singleton';
import { EHPostType } from './HttpConst';

/**
 * An attempt that takes longer than this counts as failed, so that a stalled web service can't block the start or the
 * login.
 */
const ATTEMPT_LIMIT = 30_000;
const NO_CACHE = { 'Cache-Control': 'no-cache' };
const CONTENT_TYPES = {
  [EHPostType.text]: 'text/plain',
  [EHPostType.kvalue]: 'application/x-www-form-urlencoded',
};

/** Gets the text of the response, or undefined if it is empty. */
type Success = (text?: string) => void;

/**
 * Sends requests to web services, each up to `times` times. With an empty address it sends nothing and never calls
 * back.
 */
export class Http extends Singleton {
  httpGet(url: string | undefined, times = 1, successCb?: Success, failCb?: () => void): void {
    if (url) void send(url, { method: 'GET', headers: NO_CACHE }, times, successCb, failCb);
  }

  httpPost(
    url: string | undefined,
    times = 1,
    postType = EHPostType.text,
    params?: string,
    successCb?: Success,
    failCb?: () => void,
  ): void {
    const headers = { ...NO_CACHE, 'Content-Type': CONTENT_TYPES[postType] };
    if (url) void send(url, { method: 'POST', headers, body: params || undefined }, times, successCb, failCb);
  }
}

async function send(url: string, options: HttpOptions, times: number, success?: Success, failure?: () => void) {
  let text = await attempt(url, options);
  for (let made = 1; text === undefined && made < times; made++) text = await attempt(url, options);
  // Leave the query out of the log: it can contain a login token.
  contain(`The receiver of ${url.split('?')[0]}`, () =>
    text === undefined ? failure?.() : success?.(text || undefined),
  );
}

async function attempt(url: string, options: HttpOptions): Promise<string | undefined> {
  const stall = new AbortController();
  const timer = clock.after(ATTEMPT_LIMIT, () => stall.abort());
  try {
    return await http.request(url, { ...options, signal: stall.signal });
  } catch {
    return undefined;
  } finally {
    timer.cancel();
  }
}
