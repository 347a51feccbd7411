import { Bitmap, BitmapText, Container, loader, type Point, Tween } from '#engine';
import { assign } from '#engine/assign';
import { GameConfig, GameWorld } from '#framework';
import type { FloatContent } from './NFightFloatConst';

const INKED_SHARE = 0.85;

/** A floating word, number or both, centred above its point. */
export class FightFloatNode extends Container {
  private readonly container = this.addChild(new Container());
  private readonly word = this.container.addChild(new Bitmap());
  private readonly number = this.container.addChild(new BitmapText());

  /** Pops in at the point, stays for a moment, then fades while drifting up (`direction` -1) or down (1). */
  play(content: FloatContent, point: Point, direction: number, onEnd: () => void): void {
    this.fill(content);
    const { container } = this;
    // Keeps a long number inside the window when the fighter stands at the edge.
    const reach = GameWorld.winWidth / 2 - container.anchorX;
    const x = Math.max(-reach, Math.min(reach, point.x));
    this.x = x;
    // Leave half the text's height free beneath it, so that the life bar stays visible.
    this.y = point.y - 2 * container.anchorY;
    this.scale = 1;
    const speed = GameConfig.globalSpeed;
    assign(container, { y: 0, scale: 2, alpha: 0 });
    Tween.of(container)
      .to({ alpha: 1, scale: 0.7, y: 5 * direction }, 100 / speed)
      .to({ scale: 1 }, 80 / speed)
      .wait(1000 / speed)
      .to({ alpha: 0, y: 25 * direction }, 300 / speed)
      .call(onEnd);
  }

  /** The height of the letters without their glow. */
  get lineHeight(): number {
    return 2 * this.container.anchorY * this.scaleY * INKED_SHARE;
  }

  stop(): void {
    Tween.remove(this.container);
    this.removeFromParent();
  }

  private fill(content: FloatContent): void {
    const { word, number, container } = this;
    word.texture = content.word ? loader.getTexture(content.word) : undefined;
    number.font = content.font ? loader.getFont(content.font) : undefined;
    number.text = content.number;
    const height = Math.max(word.height, number.textHeight);
    word.y = (height - word.height) / 2;
    number.x = word.width;
    number.y = (height - number.textHeight) / 2;
    container.anchorX = (word.width + number.textWidth) / 2;
    container.anchorY = height / 2;
  }
}
