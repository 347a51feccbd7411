import type { ColorMatrix } from '../color';
import type { BlendMode } from '../display/DisplayObject';
import type { Pixels } from '../display/Pixels';
import type { Matrix } from '../Matrix';
import type { Vertex } from './clipping';
import type { Shelf } from './Shelf';

/** Place (2), place in the image (2), place in the mask (2), colour and opacity (1), switches (1). */
export const WORDS_PER_VERTEX = 8;
export const WORDS_PER_QUAD = 4 * WORDS_PER_VERTEX;
const NO_IMAGE = 255;

/** One draw call. */
export interface Batch {
  firstQuad: number;
  quads: number;
  images: (Pixels | Shelf)[];
  mask: Pixels | undefined;
  colorMatrix: ColorMatrix | undefined;
  erases: boolean;
}

/** How a polygon is filled. */
export interface Fill {
  image: Pixels | Shelf | undefined;
  tint: number;
  alpha: number;
  blendMode: BlendMode;
  colorMatrix: ColorMatrix | undefined;
  /** `lookup` leads from the target to shares of the mask's image. */
  mask: { pixels: Pixels; lookup: Matrix } | undefined;
}

const agree = <Value>(held: Value | undefined, wanted: Value | undefined) => !held || !wanted || held === wanted;

/**
 * One frame as vertices and draw calls. Adding, grey and masking are switches on the vertices, so that a draw call ends
 * only when it runs out of images or meets a second mask or colour matrix.
 */
export class DrawList {
  words = new Int32Array(256 * WORDS_PER_QUAD);
  batches: Batch[] = [];
  quads = 0;
  private floats = new Float32Array(this.words.buffer);

  constructor(private readonly imagesPerBatch: number) {}

  clear(): void {
    this.batches = [];
    this.quads = 0;
  }

  /** Adds a convex polygon, as a fan of quads. */
  add(polygon: readonly Vertex[], fill: Fill): void {
    const batch = this.batchFor(fill);
    const { tint, image, mask } = fill;
    const alpha = Math.round(Math.min(fill.alpha, 1) * 255);
    const color = (alpha << 24) | ((tint & 0xff) << 16) | (tint & 0xff00) | ((tint >> 16) & 0xff);
    const switches =
      (image ? batch.images.indexOf(image) : NO_IMAGE) |
      (fill.blendMode === 'add' ? 0xff00 : 0) |
      (fill.colorMatrix ? 0xff0000 : 0) |
      (mask ? 0xff << 24 : 0);
    for (let next = 1; next < polygon.length - 1; next += 2) {
      if ((this.quads + 1) * WORDS_PER_QUAD > this.words.length) this.grow();
      for (let corner = 0; corner < 4; corner++) {
        const vertex = polygon[corner === 0 ? 0 : Math.min(next + corner - 1, polygon.length - 1)];
        if (vertex) this.write((this.quads * 4 + corner) * WORDS_PER_VERTEX, vertex, mask?.lookup, color, switches);
      }
      this.quads++;
      batch.quads++;
    }
  }

  /** Whether the two would give the same picture. */
  equals(other: DrawList): boolean {
    if (this.quads !== other.quads || this.batches.length !== other.batches.length) return false;
    const [mine, theirs] = [this.words, other.words];
    for (let at = this.quads * WORDS_PER_QUAD - 1; at >= 0; at--) if (mine[at] !== theirs[at]) return false;
    return this.batches.every((batch, index) => {
      const twin = other.batches[index];
      return (
        batch.quads === twin?.quads &&
        batch.mask === twin.mask &&
        batch.colorMatrix === twin.colorMatrix &&
        batch.erases === twin.erases &&
        batch.images.every((image, slot) => image === twin.images[slot])
      );
    });
  }

  private write(at: number, { x, y, u, v }: Vertex, lookup: Matrix | undefined, color: number, switches: number): void {
    const { floats, words } = this;
    floats[at] = x;
    floats[at + 1] = y;
    floats[at + 2] = u;
    floats[at + 3] = v;
    floats[at + 4] = lookup ? lookup.a * x + lookup.c * y + lookup.tx : 0;
    floats[at + 5] = lookup ? lookup.b * x + lookup.d * y + lookup.ty : 0;
    words[at + 6] = color;
    words[at + 7] = switches;
  }

  private batchFor({ image, mask, colorMatrix, blendMode }: Fill): Batch {
    const erases = blendMode === 'erase';
    let batch = this.batches[this.batches.length - 1];
    if (
      batch?.erases !== erases ||
      !agree(batch.mask, mask?.pixels) ||
      !agree(batch.colorMatrix, colorMatrix) ||
      (image && batch.images.length === this.imagesPerBatch && !batch.images.includes(image))
    ) {
      batch = { firstQuad: this.quads, quads: 0, images: [], mask: undefined, colorMatrix: undefined, erases };
      this.batches.push(batch);
    }
    batch.mask ??= mask?.pixels;
    batch.colorMatrix ??= colorMatrix;
    if (image && !batch.images.includes(image)) batch.images.push(image);
    return batch;
  }

  private grow(): void {
    const words = new Int32Array(this.words.length * 2);
    words.set(this.words);
    this.words = words;
    this.floats = new Float32Array(words.buffer);
  }
}
