/*
 * Cuts one image into a texture for each character and takes the tallest as the line height.
 */
import type { Texture } from '../display/Texture';
import type { FontFile } from '../formats';

/** A font that has a picture for each character. */
export class BitmapFont {
  readonly lineHeight: number;
  private readonly glyphs: Map<string, Texture>;

  constructor(
    file: FontFile,
    private readonly image: Texture,
  ) {
    this.glyphs = new Map(Object.entries(file.frames).map(([char, frame]) => [char, image.sub(frame, file.density)]));
    // The 0 gives a font without characters a height of 0, since the maximum of nothing is
    // -Infinity.
    this.lineHeight = Math.max(0, ...[...this.glyphs.values()].map((glyph) => glyph.height));
  }

  glyph(char: string): Texture | undefined {
    return this.glyphs.get(char);
  }

  destroy(): void {
    this.image.destroy();
  }
}
