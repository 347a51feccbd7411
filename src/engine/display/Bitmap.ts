import type { Box } from '../formats';
import { type Rect, rectContains } from '../geometry';
import type { Brush, Patch } from './Brush';
import { DisplayObject } from './DisplayObject';
import { slice } from './slices';
import type { Texture } from './Texture';

/** Shows a texture, at its own size or filling the width and height that were set. */
export class Bitmap extends DisplayObject {
  /** The stretching centre of a nine-slice picture, in place of the texture's own. */
  grid: Box | undefined = undefined;
  /** Repeats the texture in place of stretching it. */
  tile = false;
  /** Multiplies the colours. */
  tint = 0xffffff;
  /** When true, touches on transparent pixels fall through. */
  pixelHitTest = false;
  private picture: Texture | undefined;
  private cut: { width: number; height: number; grid?: Box; tile: boolean; patches: Patch[] } | undefined = undefined;

  constructor(texture?: Texture) {
    super();
    this.picture = texture;
  }

  get texture(): Texture | undefined {
    return this.picture;
  }
  set texture(value: Texture | undefined) {
    const before = this.picture;
    if (value === before) return;
    this.picture = value;
    this.cut = undefined;
    if (value?.width !== before?.width || value?.height !== before?.height) this.changed('size');
  }

  override paint(brush: Brush): void {
    if (this.picture) for (const patch of this.patches(this.picture)) brush.patch(patch, this.tint);
  }

  protected override contentBounds(): Rect {
    return { x: 0, y: 0, width: this.picture?.width ?? 0, height: this.picture?.height ?? 0 };
  }

  protected override covers(x: number, y: number): boolean {
    if (!this.pixelHitTest || !this.picture) return super.covers(x, y);
    return this.patches(this.picture).some(({ pixels, from, to: [left, top, width, height] }) => {
      if (!pixels || !rectContains({ x: left, y: top, width, height }, x, y)) return false;
      return pixels.alphaAt(from[0] + ((x - left) / width) * from[2], from[1] + ((y - top) / height) * from[3]) > 0;
    });
  }

  private patches(texture: Texture): Patch[] {
    const { explicitWidth: width = texture.width, explicitHeight: height = texture.height, tile, cut } = this;
    const grid = this.grid ?? texture.grid;
    if (cut && cut.width === width && cut.height === height && cut.grid === grid && cut.tile === tile)
      return cut.patches;
    this.cut = { width, height, grid, tile, patches: slice(texture, width, height, grid, tile) };
    return this.cut.patches;
  }
}
