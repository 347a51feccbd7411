import type { Box } from '../formats';
import type { Rect } from '../geometry';
import type { Matrix } from '../Matrix';
import type { Pixels } from './Pixels';
import type { Texture } from './Texture';

/** A part of an image, stretched over a rectangle of a display object. Everything on the screen is drawn as patches. */
export interface Patch {
  /** Absent for a patch of plain colour. */
  pixels?: Pixels;
  /** The part of the image to show, in its pixels. */
  from: Box;
  /** The rectangle to fill, in the display object's own space. */
  to: Box;
}

/** Draws the content of a display object. The engine passes it to the object's `paint`. */
export interface Brush {
  /** Screen pixels for each stage unit. */
  readonly resolution: number;
  /**
   * Draws a patch. `tint` multiplies its colours. `crisp` aligns it with whole screen pixels if it is shown at its
   * exact pixel size.
   */
  patch(patch: Patch, tint?: number, alpha?: number, crisp?: boolean): void;
  /** Draws a patch that lies in a space of its own. `place` is the transform from that space to the object's. */
  patchAt(place: Matrix, patch: Patch, alpha: number): void;
  /** Whether any part of this area of the object is in sight. If not, you can skip making costly content for it. */
  sees(area: Rect): boolean;
}

/** The patch that shows a texture, with the top left corner of the untrimmed picture at (x, y). */
export function patchOf(texture: Texture, x = 0, y = 0): Patch {
  const { box, trim } = texture.frame;
  const unit = 1 / texture.density;
  return {
    pixels: texture.pixels,
    from: box,
    to: [x + (trim?.[0] ?? 0) * unit, y + (trim?.[1] ?? 0) * unit, box[2] * unit, box[3] * unit],
  };
}
