import { track } from './inFlight';

export interface HttpOptions {
  method?: 'GET' | 'POST';
  headers?: Record<string, string>;
  body?: string;
  signal?: AbortSignal;
  priority?: RequestPriority;
}

/** Even the largest file has arrived by then; a download that stalls must fail, so that it can be tried again. */
export const DOWNLOAD_LIMIT_MS = 120_000;

/**
 * Fetches an address; a status outside 2xx is a failure like any other. Files have to wait for what is asked of a service:
 * a browser fetches only six at a time, and a hundred that are fetched ahead would keep the player waiting for an answer.
 */
export async function download(address: string, options?: HttpOptions): Promise<Response> {
  const response = await fetch(address, {
    signal: AbortSignal.timeout?.(DOWNLOAD_LIMIT_MS),
    priority: 'low',
    ...options,
  });
  if (!response.ok) throw new Error(`HTTP status ${response.status}`);
  return response;
}

export const http = {
  /** One attempt, answered with the response's text. */
  request(address: string, options?: HttpOptions): Promise<string> {
    return track(download(address, { priority: 'high', ...options }).then((response) => response.text()));
  },
};
