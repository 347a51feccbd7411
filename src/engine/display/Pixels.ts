import { assign } from '../assign';
import type { Slot } from '../screen/Shelf';

/** A text or shape that is drawn whenever its pixels are needed, since keeping them takes longer than drawing it again. */
export interface Drawing {
  width: number;
  height: number;
  /** Draws it, with a clear rim, in the top left corner of a canvas on which the next one will be drawn too. */
  draw(): CanvasRenderingContext2D;
}

export type PixelSource = HTMLImageElement | HTMLCanvasElement | ImageBitmap | Drawing;

/** Round an image that lies among others, so that no neighbour bleeds in when it is scaled. */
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
  /** Set by the renderer when it holds a copy. */
  onDestroy: (() => void) | undefined;
  /** Set by the renderer: where its shelf has, or last had, a copy. */
  slot: Slot | undefined;
  /** Absent once destroyed. */
  source: PixelSource | undefined;
  /** How many bitmaps on the stage show it, in sight or not. */
  shows = 0;
  /** Whether any has done so since the loader last looked: a screen can come and go in between. */
  wasShown = false;

  /** `shrinks` says that the image is often drawn much smaller than it is. */
  constructor(
    source: PixelSource,
    readonly shrinks = false,
  ) {
    this.source = source;
    this.width = source.width;
    this.height = source.height;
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
    // A decoded image is large, and the browser may be slow to collect it.
    if (this.source && 'close' in this.source) this.source.close();
    this.source = undefined;
  }
}
