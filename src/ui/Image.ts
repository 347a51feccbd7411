import { Bitmap, clock, loader, RETRY_MS, report, Texture, type Timer } from '#engine';
import type { Box } from '#engine/formats';
import { UiElement } from './UiElement';

let assetRoot = 'resource/';

/** Sets the folder for sources that begin with "assets/". */
export function setAssetRoot(root: string): void {
  assetRoot = root;
}

const nameOf = (source: string) => (source.startsWith('assets/') ? assetRoot + source : source);

/** A picture, at its own size or stretched. A nine-slice picture keeps its corners. */
export class Image extends UiElement {
  override touchChildren = false;
  private readonly bitmap = this.addChild(new Bitmap());
  private asked = '';
  private retry: Timer | undefined;

  constructor(source = '') {
    super();
    this.source = source;
  }

  /** A resource key, the name of a sheet's picture, or an address (which has a "/"). "" shows nothing. */
  get source(): string {
    return this.asked;
  }
  set source(source: string) {
    this.texture = source ? loader.getTexture(nameOf(source)) : undefined;
    this.asked = source;
    if (source && !this.texture) this.load();
  }

  get texture(): Texture | undefined {
    return this.bitmap.texture;
  }
  /** Setting a texture replaces the source, even one that is still loading. */
  set texture(texture: Texture | undefined) {
    this.asked = '';
    this.retry?.cancel();
    this.show(texture);
  }

  /** The part of a nine-slice picture that stretches. Overrides the picture's own. */
  get grid(): Box | undefined {
    return this.bitmap.grid;
  }
  set grid(grid: Box | undefined) {
    this.bitmap.grid = grid;
  }

  /** Repeats the picture instead of stretching it. */
  get tile(): boolean {
    return this.bitmap.tile;
  }
  set tile(tile: boolean) {
    this.bitmap.tile = tile;
  }

  get tint(): number {
    return this.bitmap.tint;
  }
  set tint(tint: number) {
    this.bitmap.tint = tint;
  }

  /** Lets touches on transparent pixels through. */
  get pixelHitTest(): boolean {
    return this.bitmap.pixelHitTest;
  }
  set pixelHitTest(exact: boolean) {
    this.bitmap.pixelHitTest = exact;
  }

  // An image that is stretched between two edges of its parent counts as 0 wide: a background must not decide its
  // parent's size.
  protected override measureWidth(): number {
    return this.left !== undefined && this.right !== undefined ? 0 : (this.texture?.width ?? 0);
  }

  protected override measureHeight(): number {
    return this.top !== undefined && this.bottom !== undefined ? 0 : (this.texture?.height ?? 0);
  }

  protected override arrange(width: number, height: number): void {
    this.bitmap.width = width;
    this.bitmap.height = height;
  }

  protected override stageChanged(onStage: boolean): void {
    super.stageChanged(onStage);
    // Load a picture again if it was freed during a long time off the stage, or if it could not be loaded before.
    if (!onStage) this.retry?.cancel();
    else if (this.asked && (!this.texture || this.texture.isDestroyed)) this.load();
  }

  private load(): void {
    const source = this.asked;
    const name = nameOf(source);
    void (source.includes('/') ? loader.loadUrl(name, 'image') : loader.load(name)).then((loaded) => {
      if (loaded !== undefined && !(loaded instanceof Texture)) report(`${source} is not a picture`);
      else if (this.asked === source) this.arrived(loaded);
    });
  }

  private arrived(texture: Texture | undefined): void {
    this.show(texture);
    this.retry?.cancel();
    if (!texture && this.onStage) this.retry = clock.after(RETRY_MS, this.load, this);
  }

  private show(texture: Texture | undefined): void {
    const before = this.texture;
    this.bitmap.texture = texture;
    if (texture?.width !== before?.width || texture?.height !== before?.height) this.invalidateLayout();
  }
}
