import { track } from './inFlight';

export interface HttpOptions {
  method?: 'GET' | 'POST';
  headers?: Record<string, string>;
  body?: string;
  signal?: AbortSignal;
  priority?: RequestPriority;
}

/**
 * After this time a download counts as stalled and fails, so that it can be tried again. Even the largest file arrives
 * sooner.
 */
export const DOWNLOAD_LIMIT_MS = 120_000;

/** The server has no file at an address. */
export class NotFoundError extends Error {}

/**
 * Fetches an address, and rejects if the status is not 2xx. Downloads have a low priority by default: a browser fetches
 * only six files at a time, and a hundred files fetched in advance would hold up a request that the player is waiting
 * for.
 */
export async function download(address: string, options?: HttpOptions): Promise<Response> {
  const response = await fetch(address, {
    signal: AbortSignal.timeout?.(DOWNLOAD_LIMIT_MS),
    priority: 'low',
    ...options,
  });
  if (response.status === 404) throw new NotFoundError('HTTP status 404');
  if (!response.ok) throw new Error(`HTTP status ${response.status}`);
  return response;
}

export const http = {
  /** Sends a request, and returns the text of the response. A failed request is not sent again. */
  request(address: string, options?: HttpOptions): Promise<string> {
    return track(download(address, { priority: 'high', ...options }).then((response) => response.text()));
  },
};
