import { type Pixels, RIM } from '../display/Pixels';

export const SHELF_SIDE = 2048;
const SIZE_STEP = 12;
const MAX_WIDTH = 720;
/**
 * The height of the tallest images that are placed in rows: map tiles. Taller images get one of `LARGE_SLOTS` slots of
 * equal size, since rows for them would crowd out the texts.
 */
const MAX_ROW_HEIGHT = 132;
const LARGE_SIDE = 408;
const LARGE_SLOTS = 5;
/**
 * Until this share of the shelf is used, images that have left the screen keep their slots, because they often come
 * back.
 */
const ROOMY = 0.6;
/**
 * If the shelf fills up again within `QUICK_REFILL_FRAMES` of being cleared, it is too small for all the images in
 * sight. It is then cleared only once in this many frames.
 */
const FRAMES_BETWEEN_CLEARINGS = 600;
const QUICK_REFILL_FRAMES = 30;
/**
 * Images that have been out of sight for this many frames give up their slots first. The others are more likely to come
 * back.
 */
const FORGOTTEN_FRAMES = 1800;

/** Where an image lies on the shelf, not counting the rim around the image. */
export interface Slot {
  x: number;
  y: number;
  /** The id of the image in this slot; 0 for none. */
  holder: number;
  lastUse: number;
}

const roundUp = (size: number) => Math.ceil((size + 2 * RIM) / SIZE_STEP) * SIZE_STEP;

/**
 * One large texture that holds copies of the small images in sight: texts, icons and map tiles. Without it, each image
 * would have to be bound in every frame, and every fifteenth image would begin a new draw call. An image that `shrinks`
 * has a texture of its own, since this one has no smaller copies.
 */
export class Shelf {
  /** Images that have a slot but have not been copied there yet. */
  readonly arrivals: Pixels[] = [];
  /** All slots, by height and then by width. */
  private readonly slots = new Map<number, Map<number, Slot[]>>();
  /** The row that is being filled, for each height. */
  private readonly rows = new Map<number, { x: number; y: number }>();
  private usedHeight = 0;
  private frame = 0;
  private clearedAt = -FRAMES_BETWEEN_CLEARINGS;
  /** The frame in which the shelf ran out of room, if it has. */
  private fullAt: number | undefined;
  /**
   * The images of the last picture. Their quads may be copied into this frame without a call of `slotOf`, so their
   * slots count as used.
   */
  private unmarked: readonly (Pixels | undefined)[] = [];

  /**
   * Begins a frame, given the images of the last picture. Returns true if the shelf was full and has been cleared. The
   * last picture is then invalid.
   */
  startFrame(inSight: readonly (Pixels | undefined)[] = []): boolean {
    this.frame++;
    this.unmarked = inSight;
    if (this.fullAt === undefined) return false;
    const didNotHelp = this.fullAt - this.clearedAt < QUICK_REFILL_FRAMES;
    if (didNotHelp && this.frame - this.clearedAt <= FRAMES_BETWEEN_CLEARINGS) return false;
    this.clear();
    return true;
  }

  /** The slot of an image, which gets one if it has none. Undefined for an image that needs a texture of its own. */
  slotOf(pixels: Pixels): Slot | undefined {
    if (pixels.shrinks) return undefined;
    const slot = pixels.slot?.holder === pixels.id ? pixels.slot : this.admit(pixels);
    if (slot) slot.lastUse = this.frame;
    return slot;
  }

  clear(): void {
    for (const row of this.slots.values()) for (const slot of [...row.values()].flat()) slot.holder = 0;
    this.slots.clear();
    this.rows.clear();
    this.arrivals.length = 0;
    this.usedHeight = 0;
    this.fullAt = undefined;
    this.clearedAt = this.frame;
  }

  private admit(pixels: Pixels): Slot | undefined {
    const { width, height } = pixels;
    const isLarge = roundUp(height) > MAX_ROW_HEIGHT;
    const hasRoom = isLarge ? roundUp(Math.max(width, height)) <= LARGE_SIDE : width <= MAX_WIDTH;
    if (!hasRoom) return undefined;
    const size = isLarge ? ([LARGE_SIDE, LARGE_SIDE] as const) : ([roundUp(width), roundUp(height)] as const);
    const alike = this.slotsAlike(...size);
    const mayCut = !isLarge || alike.length < LARGE_SLOTS;
    let slot: Slot | undefined;
    if (!mayCut || this.usedHeight >= SHELF_SIDE * ROOMY) slot = this.spare(alike, isLarge);
    if (mayCut) slot ??= this.cut(alike, ...size) ?? this.borrow(...size);
    if (!slot) return undefined;
    slot.holder = pixels.id;
    pixels.slot = slot;
    this.arrivals.push(pixels);
    return slot;
  }

  private slotsAlike(width: number, height: number): Slot[] {
    const row = this.slots.get(height) ?? new Map<number, Slot[]>();
    const alike = row.get(width) ?? [];
    this.slots.set(height, row.set(width, alike));
    return alike;
  }

  /**
   * Finds a slot to reuse: the one that has been unused for the longest time, if its image is forgotten, and otherwise
   * the one that went out of use last. If the oldest were always taken, the images of a screen that comes back would
   * push each other out before they are drawn. A large image gets a texture of its own instead of the newest slot.
   */
  private spare(slots: readonly Slot[], isLarge: boolean): Slot | undefined {
    for (const pixels of this.unmarked) if (pixels?.slot) pixels.slot.lastUse = this.frame;
    this.unmarked = [];
    let oldest: Slot | undefined;
    let newest: Slot | undefined;
    for (const slot of slots) {
      if (slot.lastUse >= this.frame) continue;
      if (!oldest || slot.lastUse < oldest.lastUse) oldest = slot;
      if (!newest || slot.lastUse > newest.lastUse) newest = slot;
    }
    if (oldest && this.frame - oldest.lastUse > FORGOTTEN_FRAMES) return oldest;
    return isLarge ? undefined : newest;
  }

  private cut(alike: Slot[], width: number, height: number): Slot | undefined {
    let row = this.rows.get(height);
    if (!row || row.x + width > SHELF_SIDE) {
      if (this.usedHeight + height > SHELF_SIDE) return undefined;
      row = { x: 0, y: this.usedHeight };
      this.rows.set(height, row);
      this.usedHeight += height;
    }
    const slot = { x: row.x + RIM, y: row.y + RIM, holder: 0, lastUse: 0 };
    row.x += width;
    alike.push(slot);
    return slot;
  }
  /**
   * For a full shelf: finds a slot of the right height that is wider than needed. Of several, it takes the one that has
   * been unused for the longest time.
   */
  private borrow(width: number, height: number): Slot | undefined {
    let oldest: Slot | undefined;
    for (const [wide, slots] of this.slots.get(height) ?? []) {
      if (wide <= width) continue;
      for (const slot of slots) if (slot.lastUse < (oldest?.lastUse ?? this.frame)) oldest = slot;
    }
    if (!oldest) this.fullAt ??= this.frame;
    return oldest;
  }
}
