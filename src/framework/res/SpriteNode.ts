import { Bitmap, type Texture } from '#engine';
import { ResMgr } from './ResMgr';

const fraction = (value: number): number => Math.min(Math.max(value, 0), 1);

/** A bitmap that also knows its texture's name. Its anchor is set as a fraction of its size. */
export class SpriteNode extends Bitmap {
  /** The path of the remote texture that the sprite is waiting for; empty if none. */
  preTextureName = '';
  private anchorShare = { x: 0, y: 0 };

  constructor(
    texture?: Texture,
    private shownName = '',
  ) {
    super(texture);
  }

  /**
   * The picture's resource key, or its path if the name contains a "/". Setting a name that is not loaded does nothing.
   */
  get textureName(): string {
    return this.shownName;
  }
  set textureName(name: string) {
    const texture = name ? ResMgr.gInst().getDefaultRes(name, name.includes('/')) : undefined;
    if (!texture) return;
    this.show(texture);
    this.shownName = name;
  }

  /** Shows the texture that the sprite was waiting for, at the texture's own size. */
  switchPreTexture(texture: Texture): void {
    this.texture = texture;
    this.setSize(texture.width, texture.height);
    this.shownName = this.preTextureName;
    this.preTextureName = '';
  }

  /** Loads and shows an image. Its uses are not counted. */
  updateTextureByUrl(path: string): void {
    ResMgr.gInst().loadUrlRes(path, 'image', (texture) => {
      if (texture) this.show(texture);
    });
  }

  /** Sets the anchor, as fractions of the width and height. */
  setAnthor(x: number, y: number): void {
    this.anchorShare = { x: fraction(x), y: fraction(y) };
    this.updateAnthor();
  }

  setSize(width: number, height: number): void {
    this.width = width;
    this.height = height;
    this.updateAnthor();
  }

  /** Removes the texture, and stops waiting for another one. */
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
