import type { IncomingMessage, ServerResponse } from 'node:http';
import sirv from 'sirv';

const RANGE = /^bytes=(\d+)-(\d*)$/;

/**
 * Lets browsers cache files named after their contents forever, and makes them check all others each time. Forbids
 * other sites to show the game in a frame, where they could cover its buttons.
 */
function setHeaders(response: ServerResponse, path: string, isFixed: boolean): void {
  const mayKeep = isFixed || /^\/js\/|\/[0-9a-f]{8}\.\w+$/.test(path);
  response.setHeader('Cache-Control', mayKeep ? 'public, max-age=31536000, immutable' : 'no-cache');
  response.setHeader('Content-Security-Policy', "frame-ancestors 'self'");
}

/** Serves the current files of a folder. Neither a bad request nor a failed read ends the process. */
export function staticFiles(folder: string, isFixed = false) {
  const files = sirv(folder, {
    dev: true,
    etag: true,
    gzip: true,
    brotli: true,
    setHeaders: (response, path) => setHeaders(response, path, isFixed),
  });
  return (request: IncomingMessage, response: ServerResponse, notFound: () => void): void => {
    const [, first, last] = RANGE.exec(request.headers.range ?? '') ?? [];
    if (last && Number(last) < Number(first)) {
      response.writeHead(416).end();
      return;
    }
    // Ignore any other form of range: the whole file is a valid answer.
    if (!Number.isSafeInteger(Number(first) + Number(last))) delete request.headers.range;
    response.on('pipe', (source) => source.on('error', () => response.destroy()));
    try {
      files(request, response, notFound);
    } catch {
      if (response.headersSent) response.destroy();
      else notFound();
    }
  };
}
