import type { ColorMatrix } from '../color';
import type { BlendMode } from '../display/DisplayObject';
import type { Pixels } from '../display/Pixels';
import type { Matrix } from '../Matrix';
import type { Vertex } from './clipping';

/**
 * How many numbers describe a vertex: its position (2), its position in the image (2) and in the mask (2), its colour
 * and opacity (1), and its switches (1).
 */
export const WORDS_PER_VERTEX = 8;
export const WORDS_PER_QUAD = 4 * WORDS_PER_VERTEX;
const SWITCHES = 7;
/**
 * The first switch of a vertex is the texture unit of its image: 0 for images on the `Shelf`. `finish` assigns the
 * other units.
 */
const ON_SHELF = 0;
const NO_IMAGE = 255;

/**
 * A draw call can have only one mask and one colour matrix, and erases with all its quads or with none. Most quads need
 * none of these.
 */
interface Effect {
  mask: Pixels | undefined;
  colorMatrix: ColorMatrix | undefined;
  erases: boolean;
}

const NO_EFFECT: Effect = { mask: undefined, colorMatrix: undefined, erases: false };

/** One draw call. */
export interface Batch extends Effect {
  firstQuad: number;
  quads: number;
  /** Images that are not on the shelf. They get the texture units after the shelf's. */
  images: Pixels[];
}

/** How a polygon is filled. */
export interface Fill {
  image: Pixels | undefined;
  /** Whether the vertices refer to the image's copy on the `Shelf`, and not to the image itself. */
  isOnShelf: boolean;
  tint: number;
  alpha: number;
  blendMode: BlendMode;
  colorMatrix: ColorMatrix | undefined;
  /** `lookup` turns a position on the target into one in the mask's image, from 0 to 1. */
  mask: { pixels: Pixels; lookup: Matrix } | undefined;
}

const agree = <Value>(held: Value | undefined, wanted: Value | undefined) => !held || !wanted || held === wanted;

/**
 * One frame as vertices and draw calls. Glow, colour matrix and mask are switches on the vertices, so few draw calls
 * are needed. A new draw call begins when the last one has run out of texture units, when a second mask or colour
 * matrix is needed, and where erasing begins or ends.
 */
export class DrawList {
  words = new Int32Array(256 * WORDS_PER_QUAD);
  quads = 0;
  /** The draw calls. Set by `finish`. */
  batches: Batch[] = [];
  /** The image of each quad. */
  readonly images: (Pixels | undefined)[] = [];
  private readonly effects: Effect[] = [];
  private floats = new Float32Array(this.words.buffer);

  /** A draw call can use `imagesPerBatch` images besides the shelf and a mask. */
  constructor(private readonly imagesPerBatch: number) {}

  clear(): void {
    this.quads = 0;
  }

  /** Adds a convex polygon, as a fan of quads. */
  add(polygon: readonly Vertex[], fill: Fill): void {
    const { tint, mask, colorMatrix, blendMode } = fill;
    const erases = blendMode === 'erase';
    const effect = mask || colorMatrix || erases ? { mask: mask?.pixels, colorMatrix, erases } : NO_EFFECT;
    const alpha = Math.round(Math.min(fill.alpha, 1) * 255);
    const color = (alpha << 24) | ((tint & 0xff) << 16) | (tint & 0xff00) | ((tint >> 16) & 0xff);
    const switches =
      (fill.isOnShelf ? ON_SHELF : NO_IMAGE) |
      (blendMode === 'add' ? 0xff00 : 0) |
      (colorMatrix ? 0xff0000 : 0) |
      (mask ? 0xff << 24 : 0);
    for (let next = 1; next < polygon.length - 1; next += 2) {
      this.makeRoom(1);
      for (let corner = 0; corner < 4; corner++) {
        const vertex = polygon[corner === 0 ? 0 : Math.min(next + corner - 1, polygon.length - 1)];
        if (vertex) this.write((this.quads * 4 + corner) * WORDS_PER_VERTEX, vertex, mask?.lookup, color, switches);
      }
      this.note(fill.image, effect);
    }
  }

  /** Copies quads from another list unchanged. */
  copy(from: DrawList, first: number, count: number): void {
    if (count === 0) return;
    this.makeRoom(count);
    const end = first + count;
    this.words.set(from.words.subarray(first * WORDS_PER_QUAD, end * WORDS_PER_QUAD), this.quads * WORDS_PER_QUAD);
    for (let quad = first; quad < end; quad++) this.note(from.images[quad], from.effects[quad] ?? NO_EFFECT);
  }

  /** Divides the quads into draw calls. */
  finish(): void {
    const { words, images, effects, quads } = this;
    images.length = quads;
    effects.length = quads;
    this.batches = [];
    for (let quad = 0; quad < quads; quad++) {
      const at = quad * WORDS_PER_QUAD + SWITCHES;
      const switches = words[at] ?? 0;
      const image = (switches & 0xff) === ON_SHELF ? undefined : images[quad];
      const batch = this.batchFor(quad, image, effects[quad] ?? NO_EFFECT);
      batch.quads++;
      if (!image) continue;
      const unit = batch.images.indexOf(image) + 1 || batch.images.push(image);
      for (let corner = 0; corner < 4; corner++) words[at + corner * WORDS_PER_VERTEX] = (switches & ~0xff) | unit;
    }
  }

  /** Whether both lists would draw the same picture. */
  equals(other: DrawList): boolean {
    if (this.quads !== other.quads || this.batches.length !== other.batches.length) return false;
    const mine = this.words;
    const theirs = other.words;
    for (let at = 0; at < this.quads * WORDS_PER_QUAD; at++) if (mine[at] !== theirs[at]) return false;
    return (
      this.images.every((image, quad) => image === other.images[quad]) &&
      this.batches.every(({ quads, mask, colorMatrix, erases }, index) => {
        const twin = other.batches[index];
        return (
          quads === twin?.quads && mask === twin.mask && colorMatrix === twin.colorMatrix && erases === twin.erases
        );
      })
    );
  }

  /** All images and masks that the list uses. */
  allImages(): Set<Pixels> {
    const all = [...this.images, ...this.batches.map(({ mask }) => mask)];
    return new Set(all.filter((image) => image !== undefined));
  }

  private note(image: Pixels | undefined, effect: Effect): void {
    this.images[this.quads] = image;
    this.effects[this.quads] = effect;
    this.quads++;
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
    words[at + SWITCHES] = switches;
  }

  private batchFor(quad: number, image: Pixels | undefined, { mask, colorMatrix, erases }: Effect): Batch {
    let batch = this.batches[this.batches.length - 1];
    if (
      batch?.erases !== erases ||
      !agree(batch.mask, mask) ||
      !agree(batch.colorMatrix, colorMatrix) ||
      (image && batch.images.length === this.imagesPerBatch && !batch.images.includes(image))
    ) {
      batch = { firstQuad: quad, quads: 0, images: [], mask, colorMatrix, erases };
      this.batches.push(batch);
    }
    batch.mask ??= mask;
    batch.colorMatrix ??= colorMatrix;
    return batch;
  }

  private makeRoom(quads: number): void {
    const needed = (this.quads + quads) * WORDS_PER_QUAD;
    if (needed <= this.words.length) return;
    const words = new Int32Array(needed * 2);
    words.set(this.words);
    this.words = words;
    this.floats = new Float32Array(words.buffer);
  }
}
