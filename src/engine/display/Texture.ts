import type { AtlasFrame, Box } from '../formats';
import { type PixelSource, Pixels } from './Pixels';

/** A picture: a whole image, or one frame of an atlas. */
export class Texture {
  /** The untrimmed size, in stage units. */
  readonly width: number;
  readonly height: number;

  protected constructor(
    readonly pixels: Pixels,
    readonly frame: AtlasFrame,
    /** Pixels for each stage unit. */
    readonly density: number,
  ) {
    const [, , width, height] = frame.trim ?? frame.box;
    this.width = width / density;
    this.height = height / density;
    if (density > 1) pixels.shrinks = true;
  }

  static fromImage(image: PixelSource, density = 1): Texture {
    return new Texture(new Pixels(image), { box: [0, 0, image.width, image.height] }, density);
  }

  /** The part that stretches, if this is a nine-slice picture. */
  get grid(): Box | undefined {
    return this.frame.grid;
  }

  /** The image, if the texture hides everything behind it. */
  get cover(): Pixels | undefined {
    return this.frame.isOpaque && this.pixels;
  }

  get isDestroyed(): boolean {
    return this.pixels.source === undefined;
  }

  /**
   * Makes a texture that shows one frame of this texture's image. Both textures share the image, and are destroyed
   * together.
   */
  sub(frame: AtlasFrame, density = this.density): Texture {
    return new Texture(this.pixels, frame, density);
  }

  /** Frees the image. Objects that still show it keep their size but draw nothing. */
  destroy(): void {
    this.pixels.destroy();
  }
}
