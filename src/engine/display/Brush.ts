import type { Box } from '../formats';
import type { Rect } from '../geometry';
import type { Matrix } from '../Matrix';
import type { Pixels } from './Pixels';
import type { Texture } from './Texture';

/** Everything on the screen is made of these: a part of an image, stretched over a rectangle of a display object. */
export interface Patch {
  /** Absent for a plain patch of colour. */
  pixels?: Pixels;
  /** In pixels of the image. */
  from: Box;
  /** In the display object's own space. */
  to: Box;
}

/** What a display object paints itself with. */
export interface Brush {
  /** Screen pixels for each stage unit. */
  readonly resolution: number;
  /** `tint` multiplies the colours. A `crisp` patch is moved on to whole screen pixels when it is shown pixel for pixel. */
  patch(patch: Patch, tint?: number, alpha?: number, crisp?: boolean): void;
  /** A patch in a space of its own within the object's. */
  patchAt(place: Matrix, patch: Patch, alpha: number): void;
  /** False when nothing of that area of the object would show, so that costly content need not be made. */
  sees(area: Rect): boolean;
}

/** The patch that shows a texture with its untrimmed top left at (x, y). */
export function patchOf(texture: Texture, x = 0, y = 0): Patch {
  const { box, trim } = texture.frame;
  const unit = 1 / texture.density;
  return {
    pixels: texture.pixels,
    from: box,
    to: [x + (trim?.[0] ?? 0) * unit, y + (trim?.[1] ?? 0) * unit, box[2] * unit, box[3] * unit],
  };
}
