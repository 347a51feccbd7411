/**
 * While `keepsFiles` is set, a file that was there before is there at once, with its picture decoded. Hours of play pass
 * in seconds here, and again and again the game lets go of its pictures and fetches them anew. The page that has opened
 * this one keeps them, if there is one, so that the next page has them, too.
 */
import { assign } from '#engine/assign';

interface KeptFile {
  bytes: ArrayBuffer;
  picture?: Promise<ImageBitmap>;
}

declare global {
  var keepsFiles: boolean | undefined;
  var keptFiles: Map<string, KeptFile> | undefined;
}

const { fetch, createImageBitmap } = globalThis;
const keeper: typeof globalThis = globalThis.opener ?? globalThis;
/** The keeper's own: what a closed page has begun to decode would never be ready. */
const decode = keeper.createImageBitmap.bind(keeper);
keeper.keptFiles ??= new Map();
const files = keeper.keptFiles;
/** What stands for a kept picture until it is decoded. */
const fileOf = new WeakMap<Blob, KeptFile>();

function blobOf(file: KeptFile): Blob {
  const blob = new Blob();
  fileOf.set(blob, file);
  return blob;
}

globalThis.fetch = async (address, options) => {
  const { href, pathname } = new URL(String(address), location.href);
  if (!keeper.keepsFiles || !pathname.startsWith('/resource/')) return fetch(address, options);
  let file = files.get(href);
  if (!file) {
    const response = await fetch(address, options);
    if (!response.ok) return response;
    file = { bytes: await response.arrayBuffer() };
    files.set(href, file);
  }
  return assign(new Response(file.bytes), { blob: async () => blobOf(file) });
};

Object.assign(globalThis, {
  async createImageBitmap(source: ImageBitmapSource, options?: ImageBitmapOptions) {
    const file = source instanceof Blob && fileOf.get(source);
    if (!file) return createImageBitmap(source, options);
    file.picture ??= decode(new Blob([file.bytes]), options);
    // The game closes what it frees. A copy shares the pixels, and costs nothing.
    return createImageBitmap(await file.picture, options);
  },
});
