/*
 * Cuts an atlas image into named textures once, when constructed, so that later lookups only read
 * a map. An unknown name gives undefined.
 */
import type { Texture } from '../display/Texture';
import type { SheetFile } from '../formats';

/** The named pictures of one atlas image. */
export class SpriteSheet {
  readonly textures: ReadonlyMap<string, Texture>;

  constructor({ frames, density }: SheetFile, image: Texture) {
    this.textures = new Map(Object.entries(frames).map(([name, frame]) => [name, image.sub(frame, density)]));
  }

  getTexture(name: string): Texture | undefined {
    return this.textures.get(name);
  }
}
