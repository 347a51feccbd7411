/**
 * While `keepsFiles` is set, every file that was once loaded is available at once. Hours of play pass in seconds here,
 * in which the game releases and fetches its files again and again. If another page has opened this one, that page
 * keeps the files, so that the next page has them, too.
 */
import { assign } from '#engine/assign';

declare global {
  var keepsFiles: boolean | undefined;
  /** Pictures are kept as blobs. Creating a blob only when it is needed would take longer than a small download. */
  var keptFiles: Map<string, Blob | ArrayBuffer> | undefined;
}

/**
 * The page that keeps the files: the one that opened this page, or else this page. It must create all kept objects
 * itself. An object created by the opened page would keep that page in memory after it has closed.
 */
const keeper: typeof globalThis = globalThis.opener ?? globalThis;
keeper.keptFiles ??= new keeper.Map();
const files = keeper.keptFiles;
const { fetch } = globalThis;
const fetchForKeeper = keeper.fetch;

globalThis.fetch = async (address, options) => {
  const { href, pathname } = new URL(String(address), location.href);
  if (!keeper.keepsFiles || !pathname.startsWith('/resource/')) return fetch(address, options);
  let file = files.get(href);
  if (!file) {
    const response = await fetchForKeeper(href);
    if (!response.ok) return response;
    const isPicture = response.headers.get('content-type')?.startsWith('image/');
    file = await (isPicture ? response.blob() : response.arrayBuffer());
    files.set(href, file);
  }
  const content = file;
  return assign(new Response(content), { blob: async () => content as Blob });
};
