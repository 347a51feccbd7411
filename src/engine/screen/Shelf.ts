import { type Pixels, RIM } from '../display/Pixels';

export const SHELF_SIDE = 2048;
const MAX_SIDE = 720;
const MAX_AREA = 130_000;
/** Until this share is used, what has left the screen keeps its slot: it often comes back. */
const ROOMY = 0.6;
/** A shelf that is too small for one screen must not be filled anew on every frame. */
const FRAMES_BETWEEN_CLEARINGS = 600;
const QUICK_REFILL_FRAMES = 30;

/** The place of an image on the shelf, within its rim. */
export interface Slot {
  x: number;
  y: number;
  /** The id of the image that it holds; 0 for none. */
  holder: number;
  lastUse: number;
}

const roundUp = (size: number, step: number) => Math.ceil((size + 2 * RIM) / step) * step;

/**
 * One large texture that holds copies of the small images in sight: texts, icons and map tiles. By themselves each would
 * have to be bound on every frame, and every fifteenth would end a draw call.
 */
export class Shelf {
  /** The images that have been given a slot, and are yet to be copied there. */
  readonly arrivals: Pixels[] = [];
  /** By width and height. */
  private readonly slots = new Map<string, Slot[]>();
  /** The row that is being filled, for each height. */
  private readonly rows = new Map<number, { x: number; y: number }>();
  private usedHeight = 0;
  private frame = 0;
  private clearedAt = -FRAMES_BETWEEN_CLEARINGS;
  /** The frame in which it ran out of room. */
  private fullAt: number | undefined;

  startFrame(): void {
    this.frame++;
    if (this.fullAt === undefined) return;
    const didNotHelp = this.fullAt - this.clearedAt < QUICK_REFILL_FRAMES;
    if (!didNotHelp || this.frame - this.clearedAt > FRAMES_BETWEEN_CLEARINGS) this.clear();
  }

  /** Nothing for an image that needs a texture of its own. */
  slotOf(pixels: Pixels): Slot | undefined {
    const slot = pixels.slot?.holder === pixels.id ? pixels.slot : this.admit(pixels);
    if (slot) slot.lastUse = this.frame;
    return slot;
  }

  clear(): void {
    for (const slot of [...this.slots.values()].flat()) slot.holder = 0;
    this.slots.clear();
    this.rows.clear();
    this.arrivals.length = 0;
    this.usedHeight = 0;
    this.fullAt = undefined;
    this.clearedAt = this.frame;
  }

  private admit(pixels: Pixels): Slot | undefined {
    const { width, height, shrinks } = pixels;
    if (shrinks || width > MAX_SIDE || height > MAX_SIDE || width * height > MAX_AREA) return undefined;
    const size = [roundUp(width, 12), roundUp(height, 12)] as const;
    const alike = this.slots.get(size.join()) ?? [];
    this.slots.set(size.join(), alike);
    const slot = (this.usedHeight < SHELF_SIDE * ROOMY ? undefined : this.idlest(alike)) ?? this.cut(alike, ...size);
    if (!slot) return undefined;
    slot.holder = pixels.id;
    pixels.slot = slot;
    this.arrivals.push(pixels);
    return slot;
  }

  private idlest(slots: readonly Slot[]): Slot | undefined {
    let found: Slot | undefined;
    // What the last frame showed may still be to come in this one.
    for (const slot of slots) if (slot.lastUse < (found?.lastUse ?? this.frame - 1)) found = slot;
    return found;
  }

  private cut(alike: Slot[], width: number, height: number): Slot | undefined {
    let row = this.rows.get(height);
    if (!row || row.x + width > SHELF_SIDE) {
      if (this.usedHeight + height > SHELF_SIDE) {
        this.fullAt ??= this.frame;
        return undefined;
      }
      row = { x: 0, y: this.usedHeight };
      this.rows.set(height, row);
      this.usedHeight += height;
    }
    const slot = { x: row.x + RIM, y: row.y + RIM, holder: 0, lastUse: 0 };
    row.x += width;
    alike.push(slot);
    return slot;
  }
}
