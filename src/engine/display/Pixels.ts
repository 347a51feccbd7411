import { assign } from '../assign';
import type { Slot } from '../screen/Shelf';

/**
 * A text or shape that is drawn again whenever its pixels are needed, because saving a copy of the pixels would take
 * longer.
 */
export interface Drawing {
  width: number;
  height: number;
  /**
   * Draws the text or shape, with a transparent rim, in the top left corner of a shared canvas. The next drawing may
   * overwrite it.
   */
  draw(): CanvasRenderingContext2D;
}

export type PixelSource = HTMLImageElement | HTMLCanvasElement | ImageBitmap | Drawing;

/**
 * Width in pixels of the margin around an image that is packed among others. It keeps neighbours from bleeding in when
 * the image is scaled.
 */
export const RIM = 1;

let count = 0;
let probe: CanvasRenderingContext2D | undefined;
let live = 0;

/** How many images have been made and not destroyed, for leak checks. */
export const livePixels = (): number => live;

/** How many images have ever been destroyed. */
export const destroyedPixels = (): number => count - live;

export function createCanvas(width: number, height: number, willReadFrequently = false): CanvasRenderingContext2D {
  const canvas = assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d', { willReadFrequently });
  if (!context) throw new Error('The browser gave no 2D canvas');
  return context;
}

/** The image behind one or more textures. It stays in memory, so a lost graphics context can be filled again. */
export class Pixels {
  readonly id = ++count;
  readonly width: number;
  readonly height: number;
  /** Whether the image is a text or shape. These are drawn at the size at which they are shown. */
  readonly isDrawing: boolean;
  /** Frees the renderer's copy of the image. The renderer sets this function when it makes the copy. */
  onDestroy: (() => void) | undefined;
  /**
   * Where this image's copy lies on the renderer's `Shelf`. Another image may have taken that place since. Set by the
   * shelf.
   */
  slot: Slot | undefined;
  /** Absent once destroyed. */
  source: PixelSource | undefined;
  /** How many bitmaps on the stage show this image, whether or not the player can see them. */
  shows = 0;
  /**
   * Whether any bitmap has shown this image since the loader last checked. A screen can open and close between two
   * checks.
   */
  wasShown = false;

  /**
   * Whether the graphics card also gets smaller copies of the image, because it is drawn much smaller than it is.
   * Without them the card would skip pixels, which leaves gaps in outlines. The painter sets this for an image that it
   * draws so small. Sheets set it from the start: a large image should not have to be uploaded twice.
   */
  shrinks = false;

  constructor(source: PixelSource) {
    this.source = source;
    this.width = source.width;
    this.height = source.height;
    this.isDrawing = 'draw' in source;
    live++;
  }

  /** The opacity of one pixel, 0 to 255. */
  alphaAt(x: number, y: number): number {
    if (!this.source) return 0;
    const image = 'draw' in this.source ? this.source.draw().canvas : this.source;
    probe ??= createCanvas(1, 1, true);
    probe.clearRect(0, 0, 1, 1);
    probe.drawImage(image, Math.floor(x), Math.floor(y), 1, 1, 0, 0, 1, 1);
    return probe.getImageData(0, 0, 1, 1).data[3] ?? 0;
  }

  destroy(): void {
    if (this.source) live--;
    this.onDestroy?.();
    this.onDestroy = undefined;
    // Free a decoded image at once: it is large, and the browser may be slow to collect it.
    if (this.source && 'close' in this.source) this.source.close();
    this.source = undefined;
  }
}
