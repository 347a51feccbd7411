import { Bitmap, BitmapText, Container, loader, type Point, Tween } from '#engine';
import { GameConfig } from '#framework';
import type { FloatContent } from './NFightFloatConst';

/** The fonts are made for the total; at this size the floats of a stack stay legible. */
const NUMBER_SCALE = 0.82;

/** A word, a number or both, standing centred above its place. */
export class FightFloatNode extends Container {
  private readonly container = this.addChild(new Container());
  private readonly word = this.container.addChild(new Bitmap());
  private readonly number = this.container.addChild(Object.assign(new BitmapText(), { scale: NUMBER_SCALE }));
  private followed: Point = { x: 0, y: 0 };

  /** Pops in at the point, holds, and fades while it drifts up (`direction` -1) or down (1). */
  play(content: FloatContent, point: Point, direction: number, onEnd: () => void): void {
    this.fill(content);
    this.followed = point;
    Object.assign(this, point);
    const { container } = this;
    const rest = -container.anchorY;
    const speed = GameConfig.globalSpeed;
    Object.assign(container, { y: rest, scale: 2, alpha: 0 });
    Tween.of(container)
      .to({ alpha: 1, scale: 0.7, y: rest + 5 * direction }, 100 / speed)
      .to({ scale: 1 }, 80 / speed)
      .wait(1000 / speed)
      .to({ alpha: 0, y: rest + 25 * direction }, 300 / speed)
      .call(onEnd);
  }

  /** Follows its actor's point when that rises or stays level. */
  fixSpecialPos(point: Point): void {
    if (point.y > this.followed.y) return;
    this.x += point.x - this.followed.x;
    this.y += point.y - this.followed.y;
    this.followed = point;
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
    const numberHeight = number.textHeight * NUMBER_SCALE;
    const height = Math.max(word.height, numberHeight);
    word.y = (height - word.height) / 2;
    number.x = word.width;
    number.y = (height - numberHeight) / 2;
    container.anchorX = (word.width + number.textWidth * NUMBER_SCALE) / 2;
    container.anchorY = height / 2;
  }
}
