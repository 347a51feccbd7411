/**
 * While `keepsFiles` is set, a file that was there before is there at once, with its picture decoded. Hours of play pass
 * in seconds here, and again and again the game lets go of its pictures and fetches them anew. The page that has opened
 * this one keeps them, if there is one, so that the next page has them, too.
 */
import { assign } from '#engine/assign';

interface KeptFile<Content = Blob | ArrayBuffer> {
  /** A picture's is a blob from the start: to make one later takes longer than a small download. */
  content: Content;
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

globalThis.fetch = async (address, options) => {
  const { href, pathname } = new URL(String(address), location.href);
  if (!keeper.keepsFiles || !pathname.startsWith('/resource/')) return fetch(address, options);
  let file = files.get(href);
  if (!file) {
    const response = await fetch(address, options);
    if (!response.ok) return response;
    const isPicture = response.headers.get('content-type')?.startsWith('image/');
    file = { content: await (isPicture ? response.blob() : response.arrayBuffer()) };
    files.set(href, file);
  }
  // In place of a blob the game gets the file itself, and hands it to the function below.
  return assign(new Response(file.content), { blob: async () => file as unknown as Blob });
};

Object.assign(globalThis, {
  async createImageBitmap(source: ImageBitmapSource | KeptFile<Blob>, options?: ImageBitmapOptions) {
    if (!('content' in source)) return createImageBitmap(source, options);
    source.picture ??= decode(source.content, options);
    // The game closes what it frees. A copy shares the pixels, and costs nothing.
    return createImageBitmap(await source.picture, options);
  },
});
