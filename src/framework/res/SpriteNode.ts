import { Bitmap, type Texture } from '#engine';
import { ResMgr } from './ResMgr';

const fraction = (value: number): number => Math.min(Math.max(value, 0), 1);

/** A bitmap that knows its texture by name and is anchored by fractions of its size. */
export class SpriteNode extends Bitmap {
  /** The path of the remote texture that it waits for; empty for none. */
  preTextureName = '';
  private anchorShare = { x: 0, y: 0 };

  constructor(
    texture?: Texture,
    private shownName = '',
  ) {
    super(texture);
  }

  /** A key, or a path when it has a "/". A name that is not loaded changes nothing. */
  get textureName(): string {
    return this.shownName;
  }
  set textureName(name: string) {
    const texture = name ? ResMgr.gInst().getDefaultRes(name, name.includes('/')) : undefined;
    if (!texture) return;
    this.show(texture);
    this.shownName = name;
  }

  /** Shows the awaited texture at its own size. */
  switchPreTexture(texture: Texture): void {
    this.texture = texture;
    this.setSize(texture.width, texture.height);
    this.shownName = this.preTextureName;
    this.preTextureName = '';
  }

  /** Loads an image with no use count and shows it. */
  updateTextureByUrl(path: string): void {
    ResMgr.gInst().loadUrlRes(path, 'image', (texture) => {
      if (texture) this.show(texture);
    });
  }

  /** Anchors it at fractions of its width and height. */
  setAnthor(x: number, y: number): void {
    this.anchorShare = { x: fraction(x), y: fraction(y) };
    this.updateAnthor();
  }

  setSize(width: number, height: number): void {
    this.width = width;
    this.height = height;
    this.updateAnthor();
  }

  /** Back to no texture, shown or awaited. */
  resetTexStatus(): void {
    this.texture = undefined;
    this.shownName = '';
    this.preTextureName = '';
  }

  private show(texture: Texture): void {
    this.texture = texture;
    this.updateAnthor();
  }

  private updateAnthor(): void {
    if (!this.texture) return;
    this.anchorX = this.width * this.anchorShare.x;
    this.anchorY = this.height * this.anchorShare.y;
  }
}
