/*
 * Shows a picture by cutting it into patches, which are cached on the visual and serve both
 * drawing and pixel hit tests. A change of texture, size, grid or tiling drops the cache, and the
 * next paint or hit test cuts it afresh. While on the stage, the bitmap also stays counted on the
 * image behind its texture.
 */
import type { Box } from '../formats';
import { type Rect, rectContains } from '../geometry';
import type { Brush, Patch } from './Brush';
import { type Change, DisplayObject } from './DisplayObject';
import { slice } from './slices';
import type { Texture } from './Texture';

/** Shows a texture, at its own size or filling the width and height that were set. */
export class Bitmap extends DisplayObject {
  /** When true, touches on transparent pixels fall through. */
  pixelHitTest = false;
  private picture: Texture | undefined;
  private ownGrid: Box | undefined = undefined;
  private tiles = false;

  constructor(texture?: Texture) {
    super();
    this.picture = texture;
    this.visual.cover = texture?.cover;
  }

  get texture(): Texture | undefined {
    return this.picture;
  }
  set texture(value: Texture | undefined) {
    const before = this.picture;
    if (value === before) return;
    // The count goes down while `picture` is still the old texture, because `countShow` works on
    // the current one. The matching +1 has to wait until the field is replaced.
    if (this.onStage) this.countShow(-1);
    this.picture = value;
    this.visual.cover = value?.cover;
    if (this.onStage) this.countShow(1);
    this.forgetPatches();
    if (value?.width !== before?.width || value?.height !== before?.height) this.changed('size');
  }

  /** The part of a nine-slice picture that stretches. Overrides the `grid` of the texture. */
  get grid(): Box | undefined {
    return this.ownGrid;
  }
  set grid(value: Box | undefined) {
    this.ownGrid = value;
    this.forgetPatches();
  }

  /** Repeats the texture instead of stretching it. */
  get tile(): boolean {
    return this.tiles;
  }
  set tile(value: boolean) {
    this.tiles = value;
    this.forgetPatches();
  }

  /** A colour by which the picture's colours are multiplied. */
  get tint(): number {
    return this.visual.tint;
  }
  set tint(value: number) {
    this.visual.tint = value;
    // The patches carry no tint, since `paint` passes it along, so a redraw is enough and the
    // cache stays.
    this.visual.touch();
  }

  override paint(brush: Brush): void {
    for (const patch of this.patches()) brush.patch(patch, this.tint);
  }

  protected override stageChanged(onStage: boolean): void {
    this.countShow(onStage ? 1 : -1);
  }

  protected override changed(change: Change): void {
    if (change === 'size') this.forgetPatches();
    super.changed(change);
  }

  protected override contentBounds(): Rect {
    return { x: 0, y: 0, width: this.picture?.width ?? 0, height: this.picture?.height ?? 0 };
  }

  protected override covers(x: number, y: number): boolean {
    if (!this.pixelHitTest || !this.picture) return super.covers(x, y);
    return this.patches().some(({ pixels, from, to: [left, top, width, height] }) => {
      if (!pixels || !rectContains({ x: left, y: top, width, height }, x, y)) return false;
      // Maps the point back into the image. With `to` 20 wide from 10, and `from` 40 wide from
      // 100, x = 15 reads column 100 + 5 / 20 * 40 = 110.
      return pixels.alphaAt(from[0] + ((x - left) / width) * from[2], from[1] + ((y - top) / height) * from[3]) > 0;
    });
  }

  private countShow(change: 1 | -1): void {
    if (!this.picture) return;
    this.picture.pixels.shows += change;
    // Set on the way down too, so an image that leaves the stage still counts as shown at the next
    // check.
    this.picture.pixels.wasShown = true;
  }

  private forgetPatches(): void {
    this.visual.patches = undefined;
    this.visual.touch();
  }

  private patches(): readonly Patch[] {
    const { picture, visual } = this;
    // Without a texture the empty list is cached as well, until the texture setter drops it.
    visual.patches ??= picture ? slice(picture, this.width, this.height, this.grid ?? picture.grid, this.tile) : [];
    return visual.patches;
  }
}
