/**
 * While `keepsFiles` is set, a file that was there before is there at once. Hours of play pass in seconds here, and again
 * and again the game lets go of its files and fetches them anew. The page that has opened this one keeps them, if there is
 * one, so that the next page has them, too.
 */
import { assign } from '#engine/assign';

declare global {
  var keepsFiles: boolean | undefined;
  /** A picture's is a blob from the start: to make one later takes longer than a small download. */
  var keptFiles: Map<string, Blob | ArrayBuffer> | undefined;
}

/** It makes all that it keeps: one object of this page would hold the whole page with its pictures, even once it has closed. */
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
