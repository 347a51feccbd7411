/**
 * While `keepsFiles` is set, a file that the page has had before is there at once, with its picture decoded. Hours of
 * play pass in seconds here, and again and again the game lets go of its pictures and fetches them anew.
 */
import { assign } from '#engine/assign';

declare global {
  var keepsFiles: boolean | undefined;
}

interface KeptFile {
  bytes: ArrayBuffer;
  blob: Blob;
}

const files = new Map<string, KeptFile>();
const pictures = new WeakMap<Blob, Promise<ImageBitmap>>();
const { fetch, createImageBitmap } = globalThis;

const responseOf = ({ bytes, blob }: KeptFile) => assign(new Response(bytes), { blob: async () => blob });

globalThis.fetch = async (address, options) => {
  if (!globalThis.keepsFiles) return fetch(address, options);
  const key = String(address);
  const known = files.get(key);
  if (known) return responseOf(known);
  const response = await fetch(address, options);
  if (!response.ok || !new URL(response.url).pathname.startsWith('/resource/')) return response;
  const bytes = await response.arrayBuffer();
  const file = { bytes, blob: new Blob([bytes]) };
  files.set(key, file);
  return responseOf(file);
};

Object.assign(globalThis, {
  async createImageBitmap(source: ImageBitmapSource, options?: ImageBitmapOptions) {
    if (!globalThis.keepsFiles || !(source instanceof Blob)) return createImageBitmap(source, options);
    const picture = pictures.get(source) ?? createImageBitmap(source, options);
    pictures.set(source, picture);
    // The game closes what it frees. A copy shares the pixels, and costs nothing.
    return createImageBitmap(await picture, options);
  },
});
