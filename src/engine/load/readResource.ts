import type { Pixels } from '../display/Pixels';
import { Texture } from '../display/Texture';
import type { ResourceType, SheetFile } from '../formats';
import { download } from '../http';
import { BitmapFont } from '../text/BitmapFont';
import { Sound } from './Sound';
import { SpriteSheet } from './SpriteSheet';

/** What each type of file becomes when it is loaded. */
export interface Resources {
  text: string;
  json: unknown;
  image: Texture;
  bytes: ArrayBuffer;
  sound: Sound;
  sheet: SpriteSheet;
  font: BitmapFont;
}

export interface Loaded {
  value: unknown;
  /** The decoded picture of an image or a sheet. */
  pixels?: Pixels;
  dispose?(): void;
}

type AddressMap = (address: string) => string;

/**
 * Downloads and decodes a file, together with the image that a sheet or font names. `realAddress` maps each address to
 * the published one.
 */
export async function readResource(type: ResourceType, address: string, realAddress: AddressMap): Promise<Loaded> {
  const real = realAddress(address);
  switch (type) {
    case 'text':
      return { value: await (await download(real)).text() };
    case 'json':
      return { value: await (await download(real)).json() };
    case 'bytes':
      return { value: await (await download(real)).arrayBuffer() };
    case 'image': {
      const image = await readImage(real);
      return { value: image, pixels: image.pixels, dispose: () => image.destroy() };
    }
    case 'sound': {
      const sound = await Sound.load(real);
      return { value: sound, dispose: () => sound.destroy() };
    }
    case 'sheet':
    case 'font': {
      const file: SheetFile = await (await download(real)).json();
      const folder = address.slice(0, address.lastIndexOf('/') + 1);
      const image = await readImage(realAddress(folder + file.file), file.density);
      const dispose = () => image.destroy();
      if (type === 'font') return { value: new BitmapFont(file, image), dispose };
      return { value: new SpriteSheet(file, image), pixels: image.pixels, dispose };
    }
  }
}

async function readImage(address: string, density = 1): Promise<Texture> {
  const blob = await (await download(address)).blob();
  return Texture.fromImage(await createImageBitmap(blob, { premultiplyAlpha: 'premultiply' }), density);
}
